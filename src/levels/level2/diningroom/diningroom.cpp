// The dining room: a table laid for guests who have been waiting for a while. Twelve things don't belong
// there, four can't decide what they are, and the last one is served under a silver cover.
#include "levels/common/changing_picture.h"
#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

constexpr std::size_t thing_count = 12;
constexpr std::size_t morph_count = 4;

constexpr std::array<const char*, morph_count> second_pictures = {"🐘", "🐣", "🐭", "🐷"};

const HoSceneTable dining_room = {
    .name = "diningroom",
    .host = "rm_pantry",
    .reward = "inv_staroflife",
    .tasks = {"wick", "whetstone", "rope", "pin", "pincenez", "canned_food", "fan", "keys", "bell",
              "hourglass", "bolt", "candlestick", "morph1", "morph2", "morph3", "morph4", "star_life"},
    .tools = {{.task = "canned_food",
               .name = "can_opener",
               .sound = "level2/aud_use_knife_can",
               .remark = "bbt_diningroom_use_can_opener",
               .remark_sound = "level2/aud_xx_metal"},
              {.task = "bolt",
               .name = "nut",
               .sound = "level2/aud_use_screw",
               .remark = "bbt_diningroom_use_nut",
               .remark_sound = "level2/aud_xx_metal"}},
    .backdrop = "pictures/places/level2/diningroom.svg",
    .props =
        {
            {"🎻", {-104, 170, 130, 130, -0.3}},
            {"🛡️", {1140, 150, 110}},
            {"🗡️", {1140, 270, 110, 110, 0.78}},
            {"🧑‍🍳", {312, 194, 78}, "morph4"},
            {"🫙", {30, 126, 66}},
            {"⏳", {142, 128, 74}, "hourglass"},
            {"🏺", {206, 122, 80}},
            {"pictures/things/food_can_open.svg", {56, 228, 72}, "canned_food"},
            {"pictures/things/food_can.svg", {56, 228, 72}, "use_can_opener"},
            {"🍯", {2, 234, 58}},
            {"🥣", {118, 238, 60}},
            {"☕", {168, 242, 54}},
            {"🍵", {212, 242, 48}},
            {"🫖", {112, 330, 88}, "morph1"},
            {"🧁", {194, 344, 56}},
            {"🍪", {40, 346, 54}},
            {"pictures/things/rope.svg", {766, 166, 84, 84, 0.3}, "rope"},
            {"🎩", {772, 92, 76, 76, -0.25}},
            {"🕰️", {1020, 212, 84}},
            {"🏆", {834, 214, 74}},
            {"pictures/things/brass_candlestick.svg", {896, 210, 84}, "candlestick"},
            {"♟️", {952, 220, 60}},
            {"pictures/things/key_ring.svg", {648, 160, 64}, "keys"},
            {"🧸", {328, 348, 124}},
            {"🦉", {700, 346, 122}},
            {"pictures/things/pince_nez.svg", {700, 330, 74}, "pincenez"},
            {"pictures/things/long_bolt_with_nut.svg", {180, 350, 88}, "bolt"},
            {"pictures/things/long_bolt.svg", {180, 350, 88}, "use_nut"},
            {"pictures/things/star_of_life.svg", {512, 408, 108}, "star_life"},
            {"pictures/things/silver_cloche.svg", {512, 378, 216}, "clk_cloche"},
            {"🪭", {762, 372, 76}, "fan"},
            {"🍗", {334, 440, 66}},
            {"🦞", {704, 440, 72}},
            {"🍞", {126, 498, 78}},
            {"pictures/things/whetstone.svg", {222, 482, 78}, "whetstone"},
            {"🧂", {288, 440, 50}},
            {"🧈", {128, 534, 56}},
            {"🥚", {414, 474, 50}, "morph2"},
            {"🌰", {318, 524, 46}},
            {"🥜", {352, 528, 50}},
            {"pictures/things/steel_nut.svg", {336, 508, 44}, "nut"},
            {"🌰", {364, 512, 40}},
            {"🛎️", {446, 506, 66}, "bell"},
            {"🍝", {590, 516, 90}},
            {"pictures/things/wick.svg", {592, 498, 64}, "wick"},
            {"🍇", {666, 520, 78}},
            {"🧀", {812, 484, 72}, "morph3"},
            {"🥧", {890, 520, 80}},
            {"pictures/things/can_opener.svg", {722, 520, 80, 80, -1.1}, "can_opener"},
            {"🧷", {300, 588, 58, 58, 0.5}, "pin"},
            {"🪵", {1132, 452, 96}},
            {"🪵", {1152, 498, 104, 104, 0.1}},
            {"🐈", {1112, 576, 140}},
            {"🥖", {-104, 486, 120, 120, 0.4}},
            {"🌂", {-44, 478, 110, 110, 0.2}},
            {"🧺", {-84, 560, 160}},
            {"🧶", {56, 596, 60}},
            {"pictures/places/level2/diningroom_light.svg", {512, 384, 1366, 768}},
        },
    .way_back = {960, 582, 112, 56},
    .ambience = {"common/audio/level2/aud_pantry_env"},
};

class DiningRoom : public HoScene {
 public:
  explicit DiningRoom(Story& story) : HoScene(story, dining_room) {}

 private:
  // All is there from the start. What comes later can't be touched yet.
  void Build() override {
    for (std::size_t i = 0; i < morph_count; ++i) {
      GiveSecondPicture(Get(Morph(i)).SetInput(false), second_pictures[i]);
    }
    Get("star_life").SetInput(false);
    cover_ = Get("clk_cloche");
    cover_.On(Touch::Press, [this] { Tap(cover_, "bbt_diningroom_clk_cloche", "level2/aud_xx_metal"); });
  }

  static std::string Morph(std::size_t i) { return Join("morph", std::to_string(i + 1)); }
  std::size_t FoundCount() const {
    return static_cast<std::size_t>(story_.rules.searches.FoundCount(search_));
  }

  void Arrange() override {
    const std::size_t found = FoundCount();
    if (found < thing_count) return;  // their names stand in the list
    if (found >= thing_count + morph_count) {
      cover_.Delete();
      Get("star_life").SetInput(true);
      return Ask("str_diningroom_star_life");
    }
    for (std::size_t i = 0; i < morph_count; ++i) {
      const Object morph = Get(Morph(i));
      if (IsFound(Morph(i)) || morph.Input()) continue;
      morph.SetInput(true);
      KeepChanging(story_, morph);
    }
    Ask("str_diningroom_morph", {std::to_string(thing_count + morph_count - found)});
  }

  void Found(const std::string& task) override {
    if (task == "star_life") return;
    if (FoundCount() < thing_count + morph_count) return Arrange();
    PlaySfx("level2/aud_open_metal");
    LiftAway(story_, cover_, [this] { Arrange(); });
  }

  Object cover_;
};

}  // namespace

std::unique_ptr<Room> MakeDiningRoom(Story& story) {
  return std::make_unique<DiningRoom>(story);
}

}  // namespace wendlecott
