// The signs that slide in with something new. Coins, a figurine and a morphing item can be taken.
#include "core/names.h"
#include "gallery/gallery.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Both the signs alone and the things to be taken need the four popups in the interface before one
// of them is shown.
void AddPopups(Ui& ui) {
  ui.Add({&ui.hud.coin_popup, &ui.hud.collectible_popup, &ui.hud.achievement_popup, &ui.hud.morph_popup});
}

const Exhibit popups("popups", [](Ui& ui) {
  AddPopups(ui);
  // Without the pages of the tutorial that come with them.
  for (SlidePopup* popup : std::initializer_list<SlidePopup*>{
           &ui.hud.coin_popup, &ui.hud.collectible_popup, &ui.hud.achievement_popup, &ui.hud.morph_popup}) {
    popup->explain = {};
  }
  ui.hud.achievement_popup.ShowAchievements("mg_one_min_1");
  ui.hud.coin_popup.Show(10);
  ui.hud.morph_popup.Show(7);
  ui.hud.collectible_popup.Show("1_1");
});

// All that can be earned and found, with its texts.
const Exhibit achievements("achievements", [](Ui& ui) {
  // Places on the wall are counted from its middle, which is why the columns begin at a negative
  // x.
  const Object wall =
      ui.top.Add({.kind = Kind::Picture, .at = {512, 384}, .size = {1366, 768}, .picture = "frame:panel"});
  int place = 0;
  const auto add = [&](std::string_view kind, std::string_view name, std::string_view text,
                       std::string picture) {
    // Seven to a row, 195 apart, with rows 145 apart. Place 9 is column 2 of row 1, so it stands
    // at -585 + 390 = -195 and -325 + 145 = -180.
    const Vec at = {-585. + place % 7 * 195, -325. + place / 7 * 145};
    ++place;
    wall.Add({.kind = Kind::Picture, .at = at, .size = {60, 60}, .picture = std::move(picture)});
    // Two texts go with each picture, the name 40 and the description 76 from its middle. Both
    // pairs must have the same type, hence data(); this needs a text that ends in a zero, so pass
    // literals to add.
    for (const auto& [id, y] : {std::pair{"_name_", 40.}, std::pair{text.data(), 76.}}) {
      wall.Add({.kind = Kind::Text,
                .at = at + Vec{0, y},
                .text = Join("str_", kind, id, name),
                .style = theme::Wrapped({.size = 14}, 185)});
    }
  };
  for (const Achievement& achievement : all_achievements) {
    add("achievements", achievement.name, "_description_", Join("achievements_", achievement.name));
  }
  for (int figurine = 0; figurine < 12; ++figurine) {
    // Four groups of three, both counted from 1: figurine 0 is "1_1", 5 is "2_3" and 11 is "4_3".
    const std::string name = Join(std::to_string(figurine / 3 + 1), "_", std::to_string(figurine % 3 + 1));
    add("collectibles", name, "_text_", Join("figurine_", name));
  }
});

const Exhibit taken("collections", [](Ui& ui) {
  AddPopups(ui);
  Collections& collections = RulesOf(ui).collections;
  const Object room = ui.chapter.scene["rm_park"];
  const auto add = [&](const std::string& name, const char* picture, Vec at, Callback press) {
    room.Add({.name = name,
              .kind = Kind::Picture,
              .at = at,
              .size = {90, 90},
              .depth = 5,
              .picture = picture,
              .on_press = std::move(press)});
  };
  auto& events = ui.chapter.progress.Table().events;
  for (int coin = 1; coin <= 4; ++coin) {
    const std::string name = Join("spr_coin_", std::to_string(coin));
    // The assignment puts an empty record in place of whatever a loaded game left there, so the
    // exhibit begins the same way each time.
    events[Join("get_collect2_obj_", std::to_string(coin))] = {};
    add(name, "coin_sign", {250. + coin * 110, 100},
        [&collections, coin, name] { collections.TakeCoin(coin, name); });
  }
  events["get_collect_item_1_1"] = {};
  add("spr_park_collect", "figurine_1_1", {300, 620},
      [&collections] { collections.TakeFigurine("get_collect_item_1_1", "spr_park_collect"); });
  events["get_collect_morph_item_1_1"] = {};
  add("obj_park_replace_morph_item", "femalecat", {600, 620}, {});
  // The second cat stands at the same place as the one that can be taken, and is invisible at
  // first.
  ui.chapter.scene["obj_park_replace_morph_item"].SetAlpha(0);
  add("obj_park_collect_morph_item", "malecat", {600, 620}, [&collections] {
    collections.TakeMorphingItem("get_collect_morph_item_1_1", "obj_park_collect_morph_item");
  });
});

}  // namespace
}  // namespace wendlecott
