// Waits until the device has fetched the data pack, then begins with the intro. The game itself waits for the
// pack before it starts, so nothing leads here yet.
#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu.h"
#include "levels/menu/menu_rooms.h"

namespace wendlecott {

namespace {

constexpr double look_again_time = 1;
constexpr double cover_time = 0.1;
constexpr Vec middle = Screen::middle;
constexpr Vec screen_size = Screen::wide_size;

class DataPack : public Room {
 public:
  explicit DataPack(Menu& menu) : Room("rm_obb"), menu_(menu) {}

  void Init() override;
  void PreOpen() override { Look(); }
  void PreClose() override;

 private:
  void Look();
  void HandOver();

  Menu& menu_;
  Object cover_;
  Object text_;   // for the player
  // Filled only when the developer option is on.
  Object state_;  // what the device says, for developers
  Object timer_;
};

void DataPack::Init() {
  const Object room = menu_.scene["rm_obb"];
  SpareWeakDevices(menu_, room, AddEvening(room, 0.7).moving);
  const Object progress = room.Add({.name = "obj_obb_progress", .at = {middle.x, Screen::field_height}});
  TextStyle style = theme::heading;
  style.outline = true;
  text_ = progress.Add({.name = "txt_obb_progress", .kind = Kind::Text, .at = {0, -90}, .style = style});
  state_ = progress.Add(
      {.name = "txt_obb_progress_download", .kind = Kind::Text, .at = {0, -40}, .style = theme::label});
  // Black over the whole screen, but at alpha 0 until HandOver uses it.
  cover_ = room.Add({.name = "obj_obb_hub",
                     .kind = Kind::Picture,
                     .at = middle,
                     .size = screen_size,
                     .depth = 1,
                     .alpha = 0,
                     .picture = "#000000"});
  timer_ = room.Add({.name = "tmr_obb_progress", .input = false});
  // The only answer asks the device to quit; there is no way on from here without the pack.
  menu_.ui.dialogs.common.AddType(
      "obberror", {.center = MessageBox::Answer{"leave", [this] { menu_.platform.device.quit = true; }}});
}

// Looks at the state and, while it is neither "ready" nor "error", sets the timer to look again
// after 1. Both of those return before the countdown, so the checking ends with them.
void DataPack::Look() {
  const std::string& state = menu_.platform.device.data_pack;
  if (state == "ready") return HandOver();
  if (state == "error") return menu_.ui.dialogs.common.Show("obberror");
  text_.SetText("str_rm_obb_progress");
  if (menu_.platform.options.developer) {
    // A state "waiting" would be looked up as "str_rm_obb_progress_waiting"; without such a text
    // the bare word is shown.
    const std::string told = Join("str_rm_obb_progress_", state);
    state_.SetPlainText(menu_.platform.strings.Has(told) ? menu_.platform.strings.Get(told) : state);
  }
  timer_.Countdown(look_again_time, [this] { Look(); });
}

void DataPack::HandOver() {
  text_.SetPlainText("");
  state_.SetPlainText("");
  // The cover starts at a faint 0.1 and clears within 0.1. The change of room hangs on the end of
  // this animation, so it must run to its end.
  cover_.SetInput(false).Animate(Property::Alpha, {{0, evenly, 0.1}, {cover_time, evenly, 0}},
                                 [this] { menu_.rooms.GoTo("rm_intro"); });
}

void DataPack::PreClose() {
  // Both could still act after the room is left: the timer would look again, and the cover would
  // go to the intro.
  timer_.StopCountdown();
  cover_.Stop(Property::Alpha);
}

}  // namespace

std::unique_ptr<Room> MakeDataPack(Menu& menu) {
  return std::make_unique<DataPack>(menu);
}

}  // namespace wendlecott
