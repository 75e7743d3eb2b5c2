// The tile picture in the kitchen, from near. Thirteen things are painted there twice; when all pairs are
// found, the tile in the middle opens.
#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

// The pairs are numbered from 2 on.
constexpr int first_pair = 2;
constexpr int last_pair = 14;
constexpr int pair_count = last_pair - first_pair + 1;

constexpr double mark_size = 44;
constexpr double mark_depth = 3;  // over all that is painted
constexpr double mark_time = 0.3;
constexpr double fade_time = 0.4;
constexpr double open_time = 1;
constexpr double open_width = 0.14;  // of the tile, seen from its edge

const HoSceneTable image = {
    .name = "image",
    .host = "rm_kitchen",
    .reward = "inv_saltcellar",
    .tasks = {"obj_15"},
    .backdrop = "pictures/places/level2/image.svg",
    .props =
        {
            {"pictures/things/salt_cellar.svg", {512, 318, 118}, "obj_15"},
            {"pictures/things/painted_salt_cellar.svg", {512, 321, 162}, "clk_stash"},
            {"pictures/things/painted_pretzel.svg", {980, 146, 80, 80, 3.14}, "obj_14_1"},
            {"pictures/things/painted_key.svg", {152, 148, 84}, "obj_9_1"},
            {"pictures/things/painted_fish.svg", {300, 160, 108, 108, 1.5}, "obj_4_1"},
            {"pictures/things/painted_spoon.svg", {86, 160, 104, 104, 3.2}, "obj_8_1"},
            {"pictures/things/painted_jug.svg", {688, 162, 100}, "obj_12_1"},
            {"pictures/things/painted_candlestick.svg", {134, 244, 94}, "obj_2_1"},
            {"pictures/things/painted_rooster.svg", {936, 244, 96}, "obj_5_1"},
            {"pictures/things/painted_cup.svg", {792, 252, 80}, "obj_3_1"},
            {"pictures/things/painted_tulip.svg", {54, 350, 94}, "obj_6_1"},
            {"pictures/things/painted_ship.svg", {196, 350, 92}, "obj_7_1"},
            {"pictures/things/painted_pear.svg", {718, 354, 80, 80, -0.2}, "obj_11_2"},
            {"pictures/things/painted_pear.svg", {324, 356, 78, 78, 0.1}, "obj_11_1"},
            {"pictures/things/painted_crab.svg", {874, 356, 86}, "obj_13_1"},
            {"pictures/things/painted_mouse.svg", {346, 418, 68, 68, 0.12}, "obj_10_2"},
            {"pictures/things/painted_ship.svg", {868, 462, 120}, "obj_7_2"},
            {"pictures/things/painted_candlestick.svg", {690, 468, 116}, "obj_2_2"},
            {"pictures/things/painted_rooster.svg", {424, 472, 110}, "obj_5_2"},
            {"pictures/things/painted_key.svg", {772, 474, 78, 78, 1.9}, "obj_9_2"},
            {"pictures/things/painted_jug.svg", {40, 476, 106}, "obj_12_2"},
            {"pictures/things/painted_crab.svg", {610, 492, 86, 86, 0.15}, "obj_13_2"},
            {"pictures/things/painted_cup.svg", {284, 548, 80, 80, -0.1}, "obj_3_2"},
            {"pictures/things/painted_fish.svg", {382, 552, 112, 112, 0.1}, "obj_4_2"},
            {"pictures/things/painted_tulip.svg", {84, 556, 92, 92, 1.3}, "obj_6_2"},
            {"pictures/things/painted_mouse.svg", {664, 556, 88}, "obj_10_1"},
            {"pictures/things/painted_pretzel.svg", {838, 560, 78, 78, 0.4}, "obj_14_2"},
            {"pictures/things/painted_spoon.svg", {226, 564, 90, 90, -1.3}, "obj_8_2"},
            {"pictures/places/level2/image_light.svg", {512, 384, 1366, 768}},
        },
    .way_back = {966, 572, 84},
    .ambience = {"common/audio/level2/aud_kitchen_env"},
};

class Image : public HoScene {
 public:
  explicit Image(Story& story) : HoScene(story, image) {}

 private:
  static std::string Pair(int pair) { return Join("obj_", std::to_string(pair)); }
  static std::string Member(int pair, int member) { return Join(Pair(pair), "_", std::to_string(member)); }
  Object Mark(int pair, int member) const { return Get(Join(Member(pair, member), "_done")); }

  void Build() override {
    tile_ = Get("clk_stash");
    tile_.On(Touch::Press, [this] { Tap(tile_, "bbt_image_clk_stash", "level2/aud_xx_stone"); });
    Get("obj_15").SetInput(false);
    marks_ = story_.scene[Name()].Add({.name = "obj_image_done", .depth = mark_depth, .input = false});
    for (int pair = first_pair; pair <= last_pair; ++pair) {
      for (const int member : {1, 2}) {
        const Object thing = Get(Member(pair, member));
        thing.On(Touch::Press, [this, pair, member] { FindPair(pair, member); });
        marks_.Add({.name = Join(thing.Name(), "_done"),
                    .kind = Kind::Picture,
                    .at = thing.Position(),
                    .size = {mark_size, mark_size},
                    .alpha = 0,
                    .picture = "pictures/things/pair_mark.svg"});
      }
    }
  }

  // Of each pair, by its number, the member that the player has clicked.
  void Begin() override {
    Record()["done"] = Value::List(last_pair, false);
    Record()["open"] = false;
  }

  void FindPair(int pair, int member) {
    if (IsFound(Member(pair, member))) return;
    for (const int one : {member, 3 - member}) {
      story_.rules.searches.HoTaskFind(NameOf(Member(pair, one)), Pair(pair));
    }
    Value::List& done = Record()["done"].MakeList();
    done.resize(last_pair, false);
    done[static_cast<std::size_t>(pair - 1)] = member;
    Mark(pair, member).FadeTo(1, mark_time);
    Count();
  }

  void Arrange() override {
    const Value::List& done = std::as_const(Record())["done"].Items();
    for (std::size_t i = 0; i < done.size(); ++i) {
      const int member = done[i].Whole(1, 2, 0);
      if (member > 0) Mark(static_cast<int>(i) + 1, member).SetAlpha(1);
    }
    Count();
  }

  void Count() {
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
      PlaySfx("level2/aud_hide_open_slide");
      tile_.Animate(Property::ScaleX, {{open_time, 3, open_width}});
      tile_.Animate(Property::X, {{open_time, 3, Hinge()}});
      HoldPlayer(story_, open_time, [this] {
        Record()["open"] = true;
        ShowOpen();
      });
    });
  }
  double Hinge() const { return Get("obj_15").Position().x + tile_.Size().x * (1 - open_width) / 2; }

  void ShowOpen() {
    marks_.SetAlpha(0);
    tile_.SetScale(Vec{open_width, 1}).SetX(Hinge());
    Get("obj_15").SetInput(true);
    Ask("str_image_lasttask");
  }

  std::vector<HoTask> Tasks() const override {
    std::vector<HoTask> tasks;
    for (int pair = first_pair; pair <= last_pair; ++pair) {
      tasks.push_back(
          {.name = Pair(pair), .count = 2, .hint = {{{NameOf(Member(pair, 1)), NameOf(Member(pair, 2))}}}});
    }
    tasks.push_back(HoScene::Tasks().front());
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
