// The room behind the painting: twelve details, four pictures that can't decide what they are, and a
// monogram.
#include "levels/common/changing_search.h"
#include "levels/common/motions.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr double fall_time = 1;
constexpr double fall_depth = 4;  // before everything else

// The prop bears the name of the last task, "monogram", which joins the two; rename both together.
const SearchSceneTable paintings = {
    .name = "paintingsroom",
    .host = "rm_hall",
    .reward = "inv_monogram",
    .tasks = {"detail_1", "detail_2", "detail_3", "detail_4", "detail_5", "detail_6", "detail_7", "detail_8",
              "detail_9", "detail_10", "detail_11", "detail_12", "morph1", "morph2", "morph3", "morph4",
              "monogram"},
    .backdrop = "pictures/places/level1/paintingsroom.svg",
    .props = {{"monogram", "monogram", {512, 300, 120, Nearer{-1}}}},
    .way_back = {930, 565, 150, 75},
    .ambience = {"hall"},
};

class PaintingsRoom : public ChangingSearch {
 public:
  // Neighbouring pictures of 80 at a step of 108 stand 28 apart, and six of them take 5 * 108 + 80
  // = 620 across.
  explicit PaintingsRoom(Story& story)
      : ChangingSearch(
            story, paintings, "cover",
            PictureStrip::Look{.window = 6, .step = {108, 0}, .picture = 80, .shapes_only = true}) {}

 private:
  // The turn and the fall share fall_time with HoldPlayer, which is given end, so the search goes
  // on when the portrait is gone.
  void TakeCover(Object portrait, Callback end) override {
    story_.PlaySound("board_fall");
    portrait.SetDepth(fall_depth)
        .Animate(Property::Angle, {{0, speeding_up, 0}, {fall_time, speeding_up, -0.9}});
    // The portrait's own height is added so that it ends wholly below the field, whatever its
    // size.
    portrait.Animate(Property::Y, {{fall_time, speeding_up, Screen::field_height + portrait.Size().y}});
    HoldPlayer(story_, fall_time, std::move(end));
  }
};

}  // namespace

std::unique_ptr<Room> MakePaintingsRoom(Story& story) {
  return std::make_unique<PaintingsRoom>(story);
}

}  // namespace wendlecott
