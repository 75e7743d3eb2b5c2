// The map table of the submarine. Twelve figures stand on it, one for each stop of the voyage, and are asked
// for in the order of the course. Then four anchors are weighed, in any order.
#include "levels/common/ho_scene.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

constexpr std::size_t stop_count = 12;  // the tasks before the anchors

const HoSceneTable map_table = {
    .name = "cartographic",
    .host = "rm_submarine",
    .reward = "inv_doorknob",
    .tasks = {"pinguin", "raccoon", "palm_tree", "rose", "kengaroo", "ship", "jerboa", "sphinx", "airballoon",
              "spruce", "giraffe", "volcano", "anchor1", "anchor2", "anchor3", "anchor4"},
    .backdrop = "pictures/places/levelext/cartographic.svg",
    .props =
        {
            {"🦀", {40, 528, 56}},
            {"🪼", {190, 404, 52}},
            {"🦫", {296, 166, 50}},
            {"🍍", {306, 392, 46}},
            {"🍄", {700, 138, 46}},
            {"🦛", {548, 434, 58}},
            {"🍌", {530, 372, 46}},
            {"🦏", {614, 282, 58}},
            {"🎋", {836, 232, 58}},
            {"⏳", {30, 588, 62, 62, 0.2}},
            {"🖋️", {178, 580, 66}},
            {"⛸️", {440, 580, 52}},
            {"🧊", {40, 128, 55}},
            {"🦅", {120, 118, 68}},
            {"🐻", {186, 150, 75}},
            {"🦌", {252, 136, 73}},
            {"🦬", {226, 212, 79}},
            {"🗽", {316, 218, 79}},
            {"🌽", {186, 268, 53}},
            {"🌵", {214, 308, 68}},
            {"🦃", {268, 262, 59}},
            {"🐋", {70, 300, 99}},
            {"🐢", {118, 368, 68}},
            {"🐙", {62, 448, 88}},
            {"🐚", {150, 452, 48}},
            {"🦜", {318, 322, 66}},
            {"🐆", {352, 364, 73}},
            {"🦙", {330, 430, 79}},
            {"🐸", {286, 344, 48}},
            {"🦋", {384, 318, 48}},
            {"🦈", {222, 482, 86}},
            {"🧭", {250, 398, 73}},
            {"🐬", {438, 410, 79}},
            {"🦑", {420, 300, 59}},
            {"🦭", {390, 134, 73}},
            {"🗿", {160, 516, 68}},
            {"🏰", {494, 180, 73}},
            {"🎡", {548, 192, 68}},
            {"🐂", {506, 238, 62}},
            {"🎻", {556, 244, 59}},
            {"🐺", {604, 138, 68}},
            {"🦔", {606, 196, 53}},
            {"🐪", {500, 284, 73}},
            {"🦁", {556, 332, 77}},
            {"🐘", {574, 382, 90}},
            {"🦓", {598, 432, 73}},
            {"🦩", {626, 318, 62}},
            {"🪘", {500, 334, 53}},
            {"🕌", {628, 244, 68}},
            {"🐯", {690, 186, 73}},
            {"🪆", {660, 136, 62}},
            {"🫖", {702, 246, 62}},
            {"🐫", {752, 176, 75}},
            {"🐉", {794, 238, 92}},
            {"🐼", {784, 128, 73}},
            {"🦚", {730, 288, 70}},
            {"🏯", {866, 174, 79}},
            {"🪭", {842, 282, 59}},
            {"🦧", {826, 340, 66}},
            {"🪷", {776, 336, 53}},
            {"🦞", {690, 372, 68}},
            {"🐡", {742, 410, 64}},
            {"🐠", {960, 306, 62}},
            {"🌊", {986, 370, 70}},
            {"🐨", {918, 428, 68}},
            {"🪃", {858, 446, 55}},
            {"🪸", {800, 486, 64}},
            {"🐊", {880, 486, 68}},
            {"🦦", {930, 216, 64}},
            {"🧜", {700, 468, 84}},
            {"⛄", {380, 584, 73}},
            {"🐳", {574, 518, 84}},
            {"🛷", {690, 588, 70}},
            {"🧊", {250, 590, 62}},
            {"🦭", {820, 584, 66}},
            {"🔍", {86, 572, 92, 92, 0.3}},
            {"📐", {986, 488, 81, 81, 0.4}},
            {"🐧", {500, 570, 62}, "pinguin"},
            {"🦝", {756, 232, 56}, "raccoon"},
            {"🌴", {262, 436, 66}, "palm_tree"},
            {"🌹", {540, 290, 54}, "rose"},
            {"🦘", {144, 214, 66}, "kengaroo"},
            {"🚢", {452, 488, 72}, "ship"},
            {"pictures/things/jerboa.svg", {652, 402, 58}, "jerboa"},
            {"pictures/things/sphinx.svg", {890, 380, 70, 60}, "sphinx"},
            {"pictures/things/hot_air_balloon.svg", {446, 222, 72}, "airballoon"},
            {"🌲", {362, 478, 62}, "spruce"},
            {"🦒", {838, 126, 74}, "giraffe"},
            {"🌋", {934, 132, 70}, "volcano"},
            {"⚓", {46, 220, 50, 50, -0.2}, "anchor1"},
            {"⚓", {322, 536, 50, 50, 0.5}, "anchor2"},
            {"⚓", {752, 528, 50, 50, -0.4}, "anchor3"},
            {"⚓", {990, 244, 50, 50, 0.2}, "anchor4"},
            {"pictures/places/levelext/cartographic_light.svg", {512, 384, 1366, 768}},
            {"pictures/things/lamp_glow.svg", {40, 66, 330}, "light"},
            {"pictures/things/alarm_glow.svg", {984, 66, 270}, "light_red"},
        },
    .way_back = {968, 588, 88, 44},
    .ambience = {"common/audio/levelext/aud_submarine_env"},
    .replay_ambience = std::vector<std::string>(),
};

class MapTable : public HoScene {
 public:
  explicit MapTable(Story& story) : HoScene(story, map_table) {}

  void PreOpen() override {
    HoScene::PreOpen();
    // The ship's light is unsteady, and an alarm goes.
    const Motion forever = {.loop = true};
    Get("light").Animate(Property::Alpha,
                         {{0, 3, 1}, {1.2, 3, 0.3}, {2.4, 3, 0.7}, {3.7, 3, 1}, {6.2, 3, 0.4}, {8.9, 3, 1}},
                         {}, forever);
    Get("light_red").Animate(Property::Alpha, {{0, 3, 0.2}, {0.7, 3, 1}, {1.4, 3, 0.2}}, {}, forever);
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
