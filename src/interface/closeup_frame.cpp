#include "interface/closeup_frame.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr FrameSize large = {.border = {60, 24}, .least = {308, 402}};
constexpr FrameSize small = {.border = {60, 24}, .least = {308, 250}};
constexpr Vec least_for_large = {300, 390};

constexpr double rail = 30;  // as wide as the frame reaches beyond the sides

constexpr double back_depth = -10;  // below all that the close-up shows
constexpr double under_depth = -5;
constexpr double over_depth = 100;
constexpr double button_depth = 101;
constexpr double button_size = 60;

// Four rails of wood, held together by brass studs.
void AddRails(Object frame, Vec size) {
  const Vec reach = {(size.x - rail) / 2, (size.y - rail) / 2};
  const auto add = [&](Vec at, Vec its_size, const char* picture, double depth) {
    frame.Add({.kind = Kind::Picture, .at = at, .size = its_size, .depth = depth, .picture = picture});
  };
  for (const double side : {-1.0, 1.0}) {
    add({side * reach.x, 0}, {rail, size.y}, "frame:plate", 0);
    add({0, side * reach.y}, {size.x, rail}, "frame:plate", 1);
    for (const double end : {-1.0, 1.0}) {
      add({side * reach.x, end * reach.y}, {rail * 0.7, rail * 0.7}, "frame:knob", 2);
    }
  }
}

}  // namespace

void CloseUpFrame::Build() {
  LightUp(chapter_, chapter_.scene["subroom_input"], {}, Cursor::Down);  // a click there leads back
  opening_ = chapter_.closeups.opening.Subscribe([this](const CloseUps::Opening& closeup) { Put(closeup); });
  closed_ = chapter_.closeups.closed.Subscribe([this](const std::string& closeup) {
    for (const char* part :
         {"int_frame_subroom_", "grd_int_frame_subroom_", "pnt_int_frame_subroom_rgt_top_"}) {
      chapter_.scene.Find(Join(part, closeup)).Delete();
    }
  });
}

void CloseUpFrame::Put(const CloseUps::Opening& closeup) const {
  const Vec size = closeup.object.Size();
  const bool is_small = size.x < least_for_large.x || size.y < least_for_large.y;
  const Vec outer = (is_small ? small : large).Around(size);

  // A small close-up always has a frame: alone it would be lost on the screen.
  if (is_small || closeup.frame != FrameMode::NotFrame) {
    // Takes the clicks on frame and background, which would otherwise close the close-up.
    closeup.object.Add({.name = Join("grd_int_frame_subroom_", closeup.name),
                        .kind = Kind::Picture,
                        .size = outer,
                        .depth = back_depth,
                        .picture = "frame:plate"});
    AddRails(closeup.object.Add({.name = Join("int_frame_subroom_", closeup.name),
                                 .depth = closeup.frame == FrameMode::UnderFrame ? under_depth : over_depth,
                                 .input = false}),
             outer);
  }

  const Object corner =
      closeup.object.Add({.name = Join("pnt_int_frame_subroom_rgt_top_", closeup.name),
                          .at = closeup.close_button.value_or(Vec{0.53 * size.x, -0.51 * size.y}),
                          .depth = button_depth});
  AddCloseButton(chapter_, corner,
                 {.name = CrossOf(closeup.name), .size = {button_size, button_size}, .on_press = [this] {
                    chapter_.closeups.Close();
                  }});
}

}  // namespace wendlecott
