/*
 * Holds what the rooms of the collections have in common. InfoFrame is a plate with a title and a
 * text: Fill sets the words and fits the plate around them, and Show then uses that size to keep
 * it on the screen. CollectionRoom puts up the backdrop, title and back button in Init and starts
 * the sound in PreOpen. Derived rooms call both first and add their own things afterwards.
 */
#include "levels/menu/collection_room.h"

#include <algorithm>

#include "core/names.h"
#include "interface/theme.h"

namespace wendlecott {

namespace {

constexpr FrameSize info_frame = {.border = {50, 36}, .least = {110, 54}};
constexpr double info_width = 400;
constexpr double info_gap = 6;
constexpr double info_in_time = 0.2;
constexpr double info_out_time = 0.03;
constexpr double info_depth = 50;

}  // namespace

// The plate is a child of the frame, so frame_ has to be initialised before plate_. Everything
// starts at alpha 0 and takes no input, so the frame can't come between the pointer and a slot.
InfoFrame::InfoFrame(Story& story, Object room, std::string_view name)
    : screen_(&story.platform.screen),
      frame_(
          room.Add({.name = Join("obj_", name, "_window"), .depth = info_depth, .alpha = 0, .input = false})),
      plate_(frame_.Add({.kind = Kind::Picture, .input = false, .picture = "frame:plate"})) {
  TextStyle heading = theme::button;
  heading.color = theme::brass;
  title_ = frame_.Add(
      {.name = Join("txt_", name, "_window_title"), .kind = Kind::Text, .depth = 1, .style = heading});
  text_ = frame_.Add({.name = Join("txt_", name, "_window"),
                      .kind = Kind::Text,
                      .depth = 1,
                      .style = theme::Wrapped(theme::label, info_width)});
}

Vec InfoFrame::Fill(const std::string& title, const std::string& text) {
  title_.SetText(title);
  text_.SetText(text);
  const Vec upper = title_.Size(), lower = text_.Size();
  const double gap = text.empty() ? 0 : info_gap;
  const double height = upper.y + gap + lower.y;
  // Both are centred around 0 as one block. With heights 30 and 40 the block is 76 high: the title
  // goes to -23 and the text to 18, which leaves the gap of 6 between them.
  title_.SetY((upper.y - height) / 2);
  text_.SetY((height - lower.y) / 2);
  plate_.SetSize(info_frame.Around({std::max(upper.x, lower.x), height}));
  return plate_.Size();
}

void InfoFrame::Show(Vec at) const {
  const Vec half = plate_.Size() * 0.5;
  at.x = std::min(at.x, Screen::field_width + screen_->Margin() - half.x);
  // Comes after the limit on the right, so a plate too wide for both keeps its left edge on the
  // screen. The top has no limit here, and the caller has to choose a fitting height.
  at.x = std::max(at.x, half.x + 10);
  at.y = std::min(at.y, Screen::field_height - half.y);
  frame_.SetPosition(at).FadeTo(1, info_in_time);
}

void InfoFrame::Hide() const {
  frame_.FadeTo(0, info_out_time);
}

CollectionRoom::CollectionRoom(Story& story, const Looks& looks)
    : Room(std::string(looks.name)), story_(story), scene_(story.scene), looks_(looks) {}

void CollectionRoom::Init() {
  room_ = scene_[Name()];
  AddBackdrop(story_, room_, looks_.flames);
  AddRoomTitle(room_, std::string(looks_.heading));
  AddBackButton(story_, room_, Join("obj_", GetObjectName(Name()), "_btn_exit"), [this] { Leave(); });
}

void CollectionRoom::PreOpen() {
  story_.audio.PlayMusic(looks_.music, Audio::forever);
  story_.audio.PlayAmbience({std::string(looks_.ambience)}, 0.5);
}

void CollectionRoom::Close() {
  EndVisit(story_, looks_.ambience);
}

void CollectionRoom::Leave() {
  LeaveVisit(story_, "rm_extra");
}

}  // namespace wendlecott
