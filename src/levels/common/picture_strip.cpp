/*
 * Shows the pictures of the things still to be found, and lets the player touch only those things
 * whose pictures are in view. things_ and pictures_ run in parallel: a deleted picture keeps its
 * index as an empty object. Show drops what was found earlier and sets the rest in place at once;
 * Found fades one picture, then lets the others slide. Both end in Arrange, which works out every
 * place anew.
 */
#include "levels/common/picture_strip.h"

#include "core/names.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr Color covered_tint = {0.4, 0.58, 1};  // blue, as the names in a list that need something first
constexpr Color shape = {0.09, 0.07, 0.06};
constexpr Color covered_shape = {0.12, 0.3, 0.72};

}  // namespace

PictureStrip::PictureStrip(Story& story, std::string search, std::vector<std::string> things, Look look)
    : story_(story), search_(std::move(search)), things_(std::move(things)), look_(look) {
  // With the usual look the step is {0, 90} and the window 3, so the crop is 270 high; across,
  // where the step is 0, it is 66 * 1.3 = 85.8 wide.
  const Vec all = look_.step * look_.window;
  const double across = look_.picture * 1.3;
  strip_ = story_.scene.Add({.name = Join("obj_", search_, "_picture_strip"), .input = false});
  const Vec seen = {std::max(all.x, across), std::max(all.y, across)};
  strip_.SetCrop(Rect::Centred(seen));
  if (look_.shapes_only) AddPicture(strip_, "frame:paper", {}, seen);  // the list itself is dark
  for (const std::string& thing : things_) {
    pictures_.push_back(strip_.Add({.kind = Kind::Picture,
                                    .size = {look_.picture, look_.picture},
                                    .input = false,
                                    .picture = story_.scene[thing].Picture()}));
  }
}

void PictureStrip::Show() const {
  for (std::size_t i = 0; i < things_.size(); ++i) {
    if (story_.rules.searches.IsFound(search_, things_[i])) pictures_[i].Delete();
  }
  Arrange(true);
}

void PictureStrip::Found(std::string_view thing) const {
  for (std::size_t i = 0; i < things_.size(); ++i) {
    if (things_[i] != thing) continue;
    const Object picture = pictures_[i];
    // Stays full for 0.4 seconds and is gone at 0.6. Until then it still counts as standing, so
    // the later ones don't move up under it.
    picture.Animate(Property::Alpha, {{0, evenly, 1}, {fade_time - 0.2, evenly, 1}, {fade_time, evenly, 0}},
                    [this, picture] {
                      picture.Delete();
                      Arrange(false);
                    });
  }
}

void PictureStrip::Arrange(bool at_once) const {
  int place = 0;
  for (std::size_t i = 0; i < things_.size(); ++i) {
    const Object picture = pictures_[i];
    if (!picture) continue;
    const bool free = is_free(things_[i]);
    picture.SetTint(look_.shapes_only ? (free ? shape : covered_shape) : (free ? Color{} : covered_tint));
    // In a window of 3 the places 0, 1 and 2 lie at -1, 0 and 1 steps from the middle. Place 3
    // lies at 2 steps, or 180, beyond the crop's edge at 135.
    const Vec at = look_.step * (place - (look_.window - 1) / 2.0);
    const bool in_view = place++ < look_.window;
    const bool found = story_.rules.searches.IsFound(search_, things_[i]);
    // A found thing whose picture is still fading holds its place in the window, but can't be
    // touched again.
    story_.scene.Find(things_[i]).SetInput(in_view && !found && free);
    if (at_once) {
      picture.Stop(Property::Position).SetPosition(at);  // it may have been left on its way
    } else if (picture.Position() != at) {
      picture.Animate(Property::Position, {{slide_time, softly, at.x, at.y}});
    }
  }
}

}  // namespace wendlecott
