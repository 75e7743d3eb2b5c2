// The bedroom, upstairs in the mansion. Twelve things are asked for, four of them not to be had at once: one
// lies in a trunk, one under a hat, one is in two halves and one is sewn into a pillow. The thirteenth hangs
// in plain sight, and is asked for when the others are found.
#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/levelext/levelext.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr const char* covered[] = {"3", "11"};
constexpr double open_time = 0.3;
constexpr double fall_time = 1;

// The hat's way from the shelf to the pillow.
constexpr Vec hat_turns = {792, 147};
constexpr Vec hat_lies = {760, 404};

const SearchSceneTable bedroom = {
    .name = "bedroom_ext",
    .host = "rm_wendlecottsmansion_ext",
    .reward = "inv_wendlecottsamulet_ext",
    .tasks = {"item_1", "item_2", "item_3", "item_4", "item_5", "item_6", "item_7", "item_8", "item_9",
              "item_10", "item_11", "item_12", "item_13"},
    .tools = {{.task = "item_8", .name = "8", .sound = "cut", .remark = "bbt_bedroom_use_8", .is_half = true},
              {.task = "item_10", .name = "10", .sound = "cut", .remark = "bbt_bedroom_use_10"}},
    .later = {"item_3", "item_11"},
    .backdrop = "pictures/places/levelext/bedroom.svg",
    .props = {{"ladder", "window_ladder", {330, 394, 84, 119, Nearer{-1}}}},  // by which he came
    .way_back = {975, 634, 88, 44},
    .ambience = {"room"},
    .replay_ambience = {{"wind"}},
};

// In the replays the room has a shorter name and sounds of its own.
SearchSceneTable TableFor(const Chapter& chapter) {
  SearchSceneTable table = bedroom;
  if (!chapter.IsReplay()) return table;
  table.name = "bedroom";
  return table;
}

class Bedroom : public SearchScene {
 public:
  explicit Bedroom(Story& story) : SearchScene(story, TableFor(story)) {}

 private:
  // A click takes the cover "clk_3" off "item_3".
  static std::string Covered(std::string_view number) { return Join("item_", number); }
  Object Cover(std::string_view number) const { return Get(Join("clk_", number)); }
  bool IsOpen(std::string_view number) const {
    return story_.rules.searches.IsUnmarked(search_, Covered(number));
  }

  void Build() override {
    Get("over_item_3_done").SetInput(false).SetAlpha(0);
    for (const char* number : covered) story_.ShowCursorOver(Cover(number), Cursor::Hand);
    Cover("3").On(Touch::Press, [this] { OpenTrunk(); });
    Cover("11").On(Touch::Press, [this] { LiftHat(); });
  }

  void Begin() override {
    for (const char* number : covered) story_.rules.searches.Mark(search_, Covered(number));
  }

  void OpenTrunk() {
    story_.PlaySound("wood_box");
    Get("item_3").Switch(true).SetInput(false);
    Get("over_item_3_done").FadeTo(1, open_time);
    Cover("3").FadeTo(0, open_time);
    HoldPlayer(story_, open_time, [this] { Uncover("3"); });
  }

  void LiftHat() {
    story_.PlaySound("cloth");
    Get("item_11").Switch(true).SetInput(false);  // seen as soon as the hat rises
    const Object hat = Cover("11");
    const Vec from = hat.Position();
    hat.Animate(Property::Position, {{0, evenly, from.x, from.y},
                                     {fall_time / 2, evenly, hat_turns.x, hat_turns.y},
                                     {fall_time, evenly, hat_lies.x, hat_lies.y}});
    hat.Animate(Property::Angle, {{0, evenly, 0}, {fall_time / 2, evenly, -0.36}, {fall_time, evenly, 0}});
    hat.Animate(Property::Scale,
                {{0, evenly, 1, 1}, {fall_time / 2, evenly, 1.2, 1.2}, {fall_time, evenly, 1, 1}});
    HoldPlayer(story_, fall_time, [this] { Uncover("11"); });
  }

  void Uncover(std::string_view number) {
    story_.rules.searches.Unmark(search_, Covered(number));
    Arrange();
  }

  void Arrange() override {
    for (const char* number : covered) {
      if (IsOpen(number) && !IsFound(Covered(number))) Get(Covered(number)).Switch(true);
    }
    if (IsOpen("3")) {
      Cover("3").Delete();
      Get("over_item_3_done").SetAlpha(1);
    }
    if (IsOpen("11")) Cover("11").SetInput(false).SetPosition(hat_lies);
    if (!ToolFor("item_10")) Find("item_10");  // who cuts the pillow open has the letter

    AskForLast("str_bedroom_item_13");
  }

  void Found(const std::string&) override { Arrange(); }

  std::vector<SearchTask> Tasks() const override {
    std::vector<SearchTask> tasks = SearchScene::Tasks();
    for (SearchTask& task : tasks) {
      for (const char* number : covered) {
        if (task.name != Covered(number)) continue;
        task.marked = true;
        task.hint.insert(task.hint.begin(), {{NameOf(Join("clk_", number))}});
      }
    }
    return tasks;
  }
};

}  // namespace

std::unique_ptr<Room> MakeBedroom(Story& story) {
  return std::make_unique<Bedroom>(story);
}

}  // namespace wendlecott
