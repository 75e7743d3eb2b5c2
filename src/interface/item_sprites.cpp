/*
 * Builds the picture of an item with a number and a sign on it, and changes these two later.
 * Define has to come first for an item, because SetBadge and SetCount find their objects again by
 * names made from the item's. The sign lies in an outer object and shows when both are visible, so
 * that the game mode and the state of the item don't overwrite each other.
 */
#include "interface/item_sprites.h"

#include "core/names.h"
#include "interface/theme.h"

namespace wendlecott {

namespace {

constexpr Vec count_at = {38, 26};
constexpr Vec badge_at = {38, -28};
constexpr Vec badge_size = {38, 38};
constexpr Color dull = {0.5, 0.5, 0.5};

}  // namespace

ItemSprites::ItemSprites(Chapter& chapter) : chapter_(chapter) {
  mode_ = chapter.mode_changed.Subscribe([this](GameMode) {
    // Touches the outer objects alone, so the signs inside keep their state through a change of
    // mode.
    for (const Object badge : badges_) badge.SetVisible(Allows(chapter_.profile(), Help::PlusSign));
  });
}

Object ItemSprites::Define(std::string_view item, std::string_view picture, bool is_complex) {
  // Without a picture it is a tile with its name.
  const Object sprite = chapter_.scene.Add(
      {.name = std::string(item),
       .kind = Kind::Picture,
       .size = size,
       .picture = picture.empty() ? chapter_.platform.strings.Get(item) : std::string(picture)});

  TextStyle number = theme::button;
  number.size = 34;
  number.outline = true;
  sprite.Add({.name = Join("txt_", item, "_count"),
              .kind = Kind::Text,
              .at = count_at,
              .depth = 1,
              .style = number});
  // Needs the text object made above. With one copy the number is written but hidden.
  SetCount(item, 1);

  // The game mode shows or hides the outer object, the item's own state the inner one.
  const Object badge = sprite.Add({.name = Join("spr_", GetObjectName(item), "_plus"),
                                   .at = badge_at,
                                   .depth = 2,
                                   .visible = Allows(chapter_.profile(), Help::PlusSign),
                                   .input = false});
  // For "inv_lamp" this is "inv_lamp_plus", the name that SetBadge looks for.
  const Object sign = badge.Add({.name = Join(item, "_plus"),
                                 .kind = Kind::Picture,
                                 .size = badge_size,
                                 .input = false,
                                 .picture = "frame:knob"});
  TextStyle plus = theme::button;
  plus.size = 36;
  plus.color = theme::ink;
  sign.Add({.kind = Kind::Text, .at = {0, -2}, .text = "str_int_inventory_plus", .style = plus});
  // Kept for the subscription to the mode, which has to reach the badges made so far.
  badges_.push_back(badge);
  SetBadge(item, is_complex ? Badge::PlusNoact : Badge::None);
  return sprite;
}

void ItemSprites::SetBadge(std::string_view item, Badge badge) const {
  const Object sign = chapter_.scene[Join(item, "_plus")];
  // Plus has the plain colors and PlusNoact the dull ones; None is dull too, but hidden.
  sign.SetVisible(badge != Badge::None).SetTint(badge == Badge::Plus ? Color() : dull);
}

void ItemSprites::SetCount(std::string_view item, int count) const {
  const Object number = chapter_.scene[Join("txt_", item, "_count")];
  number.SetPlainText(std::to_string(count)).SetVisible(count > 1);
}

}  // namespace wendlecott
