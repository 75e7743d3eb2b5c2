// The map table of the submarine. Twelve figures are drawn on it, one for each stop of the voyage, and are
// asked for in the order of the course. Then four anchors are weighed, in any order.
#include "core/names.h"
#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/levelext/levelext.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr std::size_t stop_count = 12;  // the tasks before the anchors
constexpr Vec map_at = {512, 356};      // inside its frame
constexpr Vec map_size = {1056, 564};
constexpr double reward_size = 230;
constexpr double look_time = 0.5;  // at what lies in the table

const SearchSceneTable map_table = {
    .name = "cartographic",
    .host = "rm_submarine",
    .reward = "inv_doorknob",
    .tasks = {"pinguin", "raccoon", "palm_tree", "rose", "kengaroo", "ship", "jerboa", "sphinx", "airballoon",
              "spruce", "giraffe", "volcano", "anchor1", "anchor2", "anchor3", "anchor4"},
    .backdrop = "pictures/places/levelext/cartographic.svg",
    .props = {{"light", "frame:glow", {40, 66, 330}}, {"light_red", "alarm_glow", {984, 66, 270}}},
    .way_back = {968, 588, 88, 44},
    .ambience = {"submarine"},
    .replay_ambience = Names(),
};

class MapTable : public SearchScene {
 public:
  explicit MapTable(Story& story) : SearchScene(story, map_table) {}

  void PreOpen() override {
    SearchScene::PreOpen();
    // The ship's light is unsteady, and an alarm goes.
    const Motion forever = {.loop = true};
    Get("light").Animate(Property::Alpha, unsteady_light, {}, forever);
    Get("light_red")
        .Animate(Property::Alpha, {{0, softly, 0.2}, {0.7, softly, 1}, {1.4, softly, 0.2}}, {}, forever);
  }

  // The map parts in the middle, with all that lies on it.
  void GiveWay(Callback end) override {
    story_.rules.searches.HideList();
    story_.scene.Find("grm_cartographic_submarine").SetVisible(false);
    const Object table = story_.scene[Name()].Add({.at = map_at, .depth = 2, .input = false});
    table.SetCrop(Rect::Centred(map_size));
    AddPicture(table, "map_table_inside", {}, map_size);
    AddPicture(table, GetObjectName(table_.reward), {}, {reward_size, reward_size});
    const Object map = table.Add({.size = map_size});
    AddPicture(map, table_.backdrop, Screen::middle - map_at, Screen::wide_size);
    const Object front = Get("cartographic_front");
    map.AddLikeness(front).SetPosition(front.PositionIn(map));
    story_.PlaySound("drawer");
    BreakApart(story_, map, [this, end = std::move(end)] { HoldPlayer(story_, look_time, end); });
  }

 private:
  void Build() override {
    for (const char* light : {"light", "light_red"}) Get(light).SetInput(false);
  }

  void Found(const std::string& /*task*/) override { Arrange(); }

  // Only what is asked for can be clicked, so a hint shows nothing else either.
  void Arrange() override {
    const auto found = static_cast<std::size_t>(story_.rules.searches.FoundCount(search_));
    const bool at_anchor = found >= stop_count;
    for (std::size_t i = 0; i < table_.tasks.size(); ++i) {
      const std::string& task = table_.tasks[i];
      Get(task).SetInput(i < stop_count ? i == found : at_anchor && !IsFound(task));
    }
    if (!at_anchor) return Ask(Join("str_cartographic_", table_.tasks[found]));
    Ask("str_cartographic_anchors", {std::to_string(table_.tasks.size() - found)});
  }
};

}  // namespace

std::unique_ptr<Room> MakeMapTable(Story& story) {
  return std::make_unique<MapTable>(story);
}

}  // namespace wendlecott
