/*
 * Fades one close-up at a time in and out over the darkened room. Define parks the close-ups under
 * an object of the chapter; Open hangs one into back_, and Gone parks it again. closeup_ holds its
 * name from Open to Gone, while on_screen_ is true just between Opened and Close, and the two
 * together tell a moving panel from a standing one. The item's hooks have their turn before and
 * after the fade in, and before and after the fade out.
 */
#include "interface/item_panel.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.5;
constexpr double hover_time = 0.5;
constexpr double dim_alpha = 0.8;
constexpr Vec middle = {512, 318};  // of the room that the item bar leaves
constexpr Vec everywhere = {2 * Screen::wide_width, 2 * Screen::field_height};

constexpr FrameSize frame = {.border = {70, 70}, .least = {620, 440}, .most = {880, 490}};
constexpr double frame_depth = -10;  // below all that the close-up shows

constexpr double close_size = 60;
constexpr Vec close_beyond = {10, -10};  // the corner of the frame

constexpr Vec exit_at = {0, 263};
constexpr Vec exit_size = {420, 44};

}  // namespace

void ItemPanel::Build() {
  const Object content = root_.Add({.name = "obj_int_deploy_inv", .at = middle});
  const auto close = [this] { Close(); };
  AddPicture(content, "#000000", {}, everywhere, dim_alpha).SetDepth(-1);
  // As large as the dark picture, which takes no input itself, so a press beside the close-up
  // lands here.
  back_ =
      content.Add({.name = "spr_int_deploy_inv_back", .area = Rect::Centred(everywhere), .on_press = close});

  close_ = AddCloseButton(
      chapter_, content,
      {.name = "spr_int_deploy_inv_close", .size = {close_size, close_size}, .depth = 1, .on_press = close});
  LightUp(chapter_, close_, chapter_.scene["spr_int_deploy_inv_close_focus"], Cursor::Hand, hover_time);

  const Object exit = content.Add({.name = "int_deploy_inv_exit",
                                   .at = exit_at,
                                   .depth = 1,
                                   .area = Rect::Centred(exit_size),
                                   .on_press = close});
  const Object exit_light = exit.Add({.name = "int_deploy_inv_exit_focus", .alpha = 0, .input = false});
  exit_light
      .Add({.kind = Kind::Picture,
            .size = {exit_size.x, 2 * exit_size.y},
            .alpha = 0.4,
            .picture = "frame:glow"})
      .SetAdditive(true);
  exit_light.Add({.kind = Kind::Text, .depth = 1, .text = "str_item_panel_leave", .style = theme::button});
  LightUp(chapter_, exit, exit_light, Cursor::Down, hover_time);

  content_ = Transition(content);
  chapter_.answers.item_panel_is_open = [this] { return on_screen_; };
}

Object ItemPanel::Parking() const {
  const std::string name = Join(chapter_.name, "_inv_deploy");
  // The first call makes the object, later ones find it by its name, so that the parked close-ups
  // share one parent.
  const Object known = chapter_.scene.Find(name);
  return known ? known : chapter_.scene.Add({.name = name});
}

CloseUpHooks& ItemPanel::Define(std::string_view item) {
  const std::string name = Join("deploy_", item);
  const Object known = chapter_.scene.Find(name);
  const Object closeup = known ? known : chapter_.scene.Add({.name = name});
  closeup.SetActive(false).SetInput(false).AttachTo(Parking());
  // Defining an item again empties its hooks. The reference stays good when more items come, since
  // a std::map doesn't move its elements.
  return hooks_[std::string(item)] = {};
}

CloseUpHooks* ItemPanel::HooksOf(std::string_view item) {
  const auto found = hooks_.find(item);
  return found == hooks_.end() ? nullptr : &found->second;
}

void ItemPanel::Call(Callback CloseUpHooks::*hook) {
  // hooks_ goes by the item, while closeup_ has "deploy_" in front of it.
  const CloseUpHooks* hooks = HooksOf(GetObjectName(closeup_));
  if (hooks && hooks->*hook) chapter_.scene.Guard(Callback(hooks->*hook));
}

// Takes the presses beside what the close-up shows, which would otherwise close it.
void ItemPanel::AddFrame(Object closeup) const {
  const Vec size = frame.Around(closeup.Size());
  // All close-ups share this button, so it is placed at every opening, though the frame is made
  // once. A close-up of 600 by 400 gets a frame of 670 by 470, and the button goes to 345, -245.
  close_.SetPosition(Vec{size.x / 2, -size.y / 2} + close_beyond);
  const std::string name = Join("grd_", closeup.Name());
  if (chapter_.scene.Find(name)) return;
  closeup.Add(
      {.name = name, .kind = Kind::Picture, .size = size, .depth = frame_depth, .picture = "frame:panel"});
}

void ItemPanel::Open(std::string_view item) {
  // The name is still set while the last close-up fades out, so no other opens before Gone is
  // through.
  if (!IsAdded() || !closeup_.empty()) return;
  const Object closeup = chapter_.scene[Join("deploy_", item)];
  if (!closeup) return;
  // Set before the first hook, because Call finds the hooks by this name.
  closeup_ = closeup.Name();
  opening.Send();
  PlaySound("window_open");
  AddFrame(closeup);
  closeup.SetVisible(true).SetPosition({}).AttachTo(back_);
  Call(&CloseUpHooks::PreOpen);
  content_.Open({{Property::Alpha, {{0, evenly, 0}, {fade_time, softly, 1}}}}, false,
                chapter_.locks.Until([this] { Opened(); }));
}

void ItemPanel::Opened() {
  Call(&CloseUpHooks::Open);
  on_screen_ = true;
  chapter_.scene[closeup_].SetActive(true).SetInput(true);
}

void ItemPanel::Close() {
  // Refuses while the panel is still opening, and a second time while it closes.
  if (!on_screen_) return;
  on_screen_ = false;
  PlaySound("window_close");
  Call(&CloseUpHooks::PreClose);
  content_.Close({{Property::Alpha, {{0, evenly, 1}, {fade_time, softly, 0}}}},
                 chapter_.locks.Until([this] { Gone(); }));
  closing.Send(closeup_);
}

void ItemPanel::Gone() {
  Call(&CloseUpHooks::Close);
  closed.Send();
  chapter_.scene[closeup_].SetActive(false).SetInput(false).AttachTo(Parking());
  // Comes last, since Call and the lookup above need the name.
  closeup_.clear();
}

}  // namespace wendlecott
