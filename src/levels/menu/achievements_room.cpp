/*
 * Shows every achievement as a medal place in a grid, with the earned ones lit up. Init builds the
 * slots once, and PreOpen sets their look from the rules at each opening, so what was earned in
 * between shows up. The two find each other through object names that carry the slot's number,
 * counted from 1. Touching a slot fills the shared info frame and places it beside the slot.
 */
#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/collection_room.h"
#include "levels/menu/menu_rooms.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr int columns = 7;
constexpr Vec first_at = {110, 206};
constexpr Vec distance = {134, 180};
constexpr double slot_size = 120;
// Wider than the distance of 134 between columns, so neighbouring medal pictures overlap by 16.
// The touch area is therefore cut to slot_size, which leaves 14 between two slots.
constexpr double medal_size = 150;  // with its ribbon
constexpr double picture_size = 62;
constexpr Color in_the_dark = {0.3, 0.4, 0.35};

class AchievementsRoom : public CollectionRoom {
 public:
  explicit AchievementsRoom(Story& story)
      : CollectionRoom(story, {.name = "rm_achievements",
                               .heading = "str_achievements_heading",
                               .ambience = "room",
                               .music = "search"}) {}

  void Init() override {
    CollectionRoom::Init();
    // Made after the base class has set room_, because the frame becomes a child of it.
    info_ = InfoFrame(story_, room_, "achievements");
    for (std::size_t slot = 0; slot < all_achievements.size(); ++slot) AddSlot(static_cast<int>(slot));
    // The popup keeps a pointer to this room, so the room has to live as long as the popup can be
    // clicked.
    story_.ui.hud.achievement_popup.on_click = [this] { story_.rules.bonus_rooms.Enter(Name()); };
  }

  void PreOpen() override {
    CollectionRoom::PreOpen();
    for (std::size_t slot = 0; slot < all_achievements.size(); ++slot) {
      const bool earned = story_.rules.achievements.Has(all_achievements[slot].name);
      const std::string number = std::to_string(slot + 1);
      scene_[Join("spr_achievements_achiev_", number)].SetTint(earned ? Color{} : in_the_dark);
      scene_[Join("spr_achievements_", number, "_add")].SetVisible(earned);
    }
  }

 private:
  void AddSlot(int slot) {
    const std::string_view achievement = all_achievements[static_cast<std::size_t>(slot)].name;
    const std::string number = std::to_string(slot + 1);
    // Whole division gives the row and the remainder the column. Slot 9 is in column 2 of row 1,
    // at {110 + 268, 206 + 180} = {378, 386}.
    const Vec at = first_at + Vec{slot % columns * distance.x, slot / columns * distance.y};
    const Object frame = room_.Add({.kind = Kind::Picture,
                                    .at = at,
                                    .size = {medal_size, medal_size},
                                    .area = Rect::Centred({slot_size, slot_size}),
                                    .picture = "medal_place"});
    const auto add = [&](std::string name, double size, const std::string& picture) {
      return frame.Add({.name = std::move(name),
                        .kind = Kind::Picture,
                        .size = {size, size},
                        .input = false,
                        .picture = picture});
    };
    add(Join("spr_achievements_", number, "_add"), medal_size, "medal");
    add(Join("spr_achievements_achiev_", number), picture_size, Join("achievements_", achievement));
    const Object light = add(Join("spr_achievements_add_", number), slot_size * 1.5, "frame:glow");
    light.SetAdditive(true).SetTint({0.5, 0.5, 0.5}).SetAlpha(0);
    frame.On(Touch::Enter, [this, achievement, at, light] {
      story_.SetCursorAlways(Cursor::Loupe);
      ShowInfo(achievement, at);
      FadeFocus(light, true);
    });
    frame.On(Touch::Leave, [this, light] {
      story_.SetCursorAlways(Cursor::Default);
      info_.Hide();
      FadeFocus(light, false);
    });
  }

  // Above the slot, or below it where the screen ends.
  void ShowInfo(std::string_view achievement, Vec slot) {
    // Fill comes first, because the height depends on the text. In the top row, at y 206, a frame
    // 140 high has its middle at 76 and fits above. One of 150 would begin at -4, so it goes
    // below, to y 341.
    const double height = info_
                              .Fill(Join("str_achievements_name_", achievement),
                                    Join("str_achievements_description_", achievement))
                              .y;
    const double away = (slot_size + height) / 2;
    const bool fits = slot.y - away - height / 2 >= 0;
    info_.Show({slot.x, fits ? slot.y - away : slot.y + away});
  }

  InfoFrame info_;
};

}  // namespace

std::unique_ptr<Room> MakeAchievementsRoom(Story& story) {
  return std::make_unique<AchievementsRoom>(story);
}

}  // namespace wendlecott
