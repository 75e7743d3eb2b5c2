// The tile picture in the kitchen, from near. Thirteen things are painted there twice; when all pairs are
// found, the tile in the middle opens.
#include <algorithm>

#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/level2/level2.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// The pairs are numbered from 2 on.
constexpr int first_pair = 2;
constexpr int last_pair = 14;
constexpr int pair_count = last_pair - first_pair + 1;
constexpr int lookalikes = 14;

constexpr double mark_size = 44;
constexpr double mark_depth = 3;  // over all that is painted
constexpr double mark_time = 0.3;
constexpr double light_size = 150;
constexpr double light_time = 1.5;
constexpr double fade_time = 0.4;
constexpr double open_time = 1;
constexpr double open_width = 0.14;  // of the tile, seen from its edge

const SearchSceneTable image = {
    .name = "image",
    .host = "rm_kitchen",
    .reward = "inv_saltcellar",
    .tasks = {"obj_15"},
    .backdrop = "pictures/places/level2/image.svg",
    .props = {{"obj_15", "saltcellar", {512, 318, 118, Nearer{-1}}}},
    .way_back = {966, 572, 84},
    .ambience = {"room"},
};

// A press on a painted thing goes to FindPair, which records both members and calls Count. When no
// pair is left, Count opens the tile: with the movement of OpenStash, or at once with ShowOpen if
// the record already has it open. Arrange puts the marks back from the record and then calls the
// same Count, so a scene that is entered again goes on from where it stood.
class Image : public SearchScene {
 public:
  explicit Image(Story& story) : SearchScene(story, image) {}

 private:
  static std::string Pair(int pair) { return Join("obj_", std::to_string(pair)); }
  static std::string Member(int pair, int member) { return Join(Pair(pair), "_", std::to_string(member)); }
  Object Mark(int pair, int member) const { return Get(Join(Member(pair, member), "_done")); }

  void Build() override {
    tile_ = Get("clk_stash");
    tile_.On(Touch::Press, [this] { Tap(tile_, "bbt_image_clk_stash", "stone"); });
    // The saltcellar lies behind the tile and must not be found through it; ShowOpen turns it on.
    Get("obj_15").SetInput(false);
    for (int i = 1; i <= lookalikes; ++i) {
      const Object thing = Get(Join("like_", std::to_string(i)));
      thing.On(Touch::Press, [this, thing] { Tap(thing, "bbt_image_like", "stone"); });
    }
    marks_ = story_.scene[Name()].Add({.name = "obj_image_done", .depth = mark_depth, .input = false});
    for (int pair = first_pair; pair <= last_pair; ++pair) {
      for (const int member : {1, 2}) {
        const Object thing = Get(Member(pair, member));
        thing.On(Touch::Press, [this, pair, member] { FindPair(pair, member); });
        // The name is that of the thing with _done after it, and Mark looks for it under this
        // name.
        marks_.Add({.name = Join(thing.Name(), "_done"),
                    .kind = Kind::Picture,
                    .at = thing.Position(),
                    .size = {mark_size, mark_size},
                    .alpha = 0,
                    .picture = "pair_mark"});
      }
    }
  }

  void Begin() override { Record()["open"] = false; }

  void FindPair(int pair, int member) {
    if (IsFound(Member(pair, member))) return;
    // The pressed member is recorded first, because Arrange takes the first entry of a pair for
    // the pressed one and marks only that. 3 - member turns 1 into 2 and 2 into 1.
    for (const int one : {member, 3 - member}) {
      story_.rules.searches.FindInScene(NameOf(Member(pair, one)), Pair(pair));
      LightUp(Mark(pair, one).Position());
    }
    Mark(pair, member).FadeTo(1, mark_time);
    Count();
  }

  // One click finds both, and both places are seen.
  void LightUp(Vec place) const {
    const Object light = marks_.Add({.kind = Kind::Picture,
                                     .at = place,
                                     .size = {light_size, light_size},
                                     .depth = -1,
                                     .picture = "frame:glow"});
    light.Animate(Property::Alpha, {{0, evenly, 1}, {light_time, speeding_up, 0}},
                  [light] { light.Delete(); });
  }

  void Arrange() override {
    const Value::List& found = std::as_const(Record())["found"].Items();
    for (int pair = first_pair; pair <= last_pair; ++pair) {
      // The member that the player clicked was found first.
      const auto clicked =
          std::ranges::find(found, Pair(pair), [](const Value& find) { return find["task"].Text(); });
      if (clicked == found.end()) continue;
      const int member = (*clicked)["object"].Text() == NameOf(Member(pair, 1)) ? 1 : 2;
      Mark(pair, member).SetAlpha(1);
    }
    Count();
  }

  void Count() {
    // A pair makes two finds, so after twelve pairs 13 - 24 / 2 = 1 is left. The division drops an
    // odd find, such as the saltcellar's: 13 - 27 / 2 is still 0.
    const int left = pair_count - story_.rules.searches.FoundCount(search_) / 2;
    if (left > 0) return Ask("str_image_pairs", {std::to_string(left)});
    tile_.SetInput(false);
    Record()["open"].Flag() ? ShowOpen() : OpenStash();
  }

  // The tile swings open like a small door.
  void OpenStash() {
    marks_.FadeTo(0, fade_time);
    HoldPlayer(story_, fade_time, [this] {
      Ask("str_image_lasttask");
      story_.PlaySound("drawer");
      tile_.Animate(Property::ScaleX, {{open_time, softly, open_width}});
      tile_.Animate(Property::X, {{open_time, softly, Hinge()}});
      HoldPlayer(story_, open_time, [this] {
        // This is set only when the tile has finished swinging. If the scene is left before that,
        // Count plays the opening again the next time.
        Record()["open"] = true;
        ShowOpen();
      });
    });
  }
  // The tile narrows around its middle, so it must also shift to keep its right edge still. With a
  // full width of 100, 14 are left, and 43 + 14 / 2 = 50. The middle is read from the saltcellar,
  // because the tile's own x changes.
  double Hinge() const { return Get("obj_15").Position().x + tile_.Size().x * (1 - open_width) / 2; }

  void ShowOpen() {
    marks_.SetAlpha(0);
    tile_.SetScale(Vec{open_width, 1}).SetX(Hinge());
    Get("obj_15").SetInput(true);
    Ask("str_image_lasttask");
  }

  std::vector<SearchTask> Tasks() const override {
    std::vector<SearchTask> tasks;
    for (int pair = first_pair; pair <= last_pair; ++pair) {
      tasks.push_back(
          {.name = Pair(pair), .count = 2, .hint = {{{NameOf(Member(pair, 1)), NameOf(Member(pair, 2))}}}});
    }
    // The base class supplies the table's one task, obj_15, which comes after the thirteen pairs.
    tasks.push_back(SearchScene::Tasks().front());
    return tasks;
  }

  Object tile_;
  Object marks_;
};

}  // namespace

std::unique_ptr<Room> MakeImage(Story& story) {
  return std::make_unique<Image>(story);
}

}  // namespace wendlecott
