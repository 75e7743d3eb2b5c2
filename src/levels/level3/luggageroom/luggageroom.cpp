// The luggage hold of the house on wheels. Twelve things of other people's are asked for, three of them not
// yet as they should be, and then the bedsheet that somebody has rolled up.
#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

constexpr int thing_count = 12;  // before the bedsheet

constexpr double whole_time = 0.3;
constexpr double sink_time = 0.6;
constexpr double sink_height = 30;

const HoSceneTable luggage_room = {
    .name = "luggageroom",
    .host = "rm_shadowcastle",
    .reward = "inv_rolledbedsheet",
    .tasks = {"fingerprint", "cross", "knife", "loope", "whistle", "skull", "binoculars", "slingshot",
              "flashlight", "hat", "button", "rolledbedsheet"},
    .tools = {{.task = "flashlight",
               .name = "battery",
               .sound = "level3/aud_use_battery",
               .remark = "bbt_luggageroom_use_battery"},
              {.task = "button",
               .name = "scissors",
               .sound = "level3/aud_use_scissors",
               .remark = "bbt_luggageroom_use_scissors"}},
    .backdrop = "pictures/places/level3/luggageroom.svg",
    .props =
        {
            {"🎸", {-62, 306, 150, 150, 0.3}},
            {"💀", {408, 150, 52}, "skull"},
            {"pictures/things/birdcage.svg", {408, 128, 96, 117}},
            {"pictures/things/rolled_bedsheet.svg", {286, 156, 116, 63}, "rolledbedsheet"},
            {"🧣", {566, 290, 84}},
            {"🎩", {566, 182, 96, 96, -0.06}, "hat"},
            {"🔍", {340, 276, 70}, "loope"},
            {"🪁", {664, 296, 104, 104, 0.5}},
            {"pictures/things/round_button.svg", {104, 388, 46}, "button"},
            {"pictures/things/sewn_button.svg", {104, 388, 46}, "use_scissors"},
            {"🧸", {772, 250, 92}},
            {"pictures/things/police_whistle.svg", {778, 270, 50, 35}, "whistle"},
            {"pictures/things/fingerprint_tag.svg", {736, 352, 42, 56, 0.2}, "fingerprint"},
            {"🪆", {668, 150, 66}},
            {"🧴", {712, 154, 60}},
            {"🔋", {750, 160, 52}, "battery"},
            {"🍶", {790, 154, 64}},
            {"⏰", {838, 156, 56}},
            {"🌂", {462, 420, 110, 110, 0.5}},
            {"pictures/things/slingshot.svg", {494, 428, 66, 82, -0.1}, "slingshot"},
            {"pictures/things/moon_amulet_half_1.svg", {256, 390, 64, 64, 0.3}, "amulet1"},
            {"🪭", {352, 384, 64}},
            {"🧤", {306, 410, 56, 56, 0.3}},
            {"🧶", {232, 446, 52}},
            {"pictures/things/scissors.svg", {296, 452, 68, 68, -0.3}, "scissors"},
            {"🧦", {376, 450, 60, 60, 0.3}},
            {"pictures/things/binoculars.svg", {566, 352, 84, 71}, "binoculars"},
            {"pictures/things/brass_cross.svg", {14, 524, 46, 66}, "cross"},
            {"🎒", {40, 356, 88}},
            {"🪗", {-96, 368, 84}},
            {"📯", {728, 484, 66}},
            {"pictures/things/flashlight_lit.svg", {802, 482, 92, 50, 0.2}, "flashlight"},
            {"pictures/things/flashlight_empty.svg", {802, 482, 92, 50, 0.2}, "use_battery"},
            {"🔪", {868, 470, 72, 72, -1.3}, "knife"},
            {"🥾", {658, 576, 80}},
            {"pictures/things/moon_amulet_half_2.svg", {606, 570, 64, 64, 0.2}, "amulet2"},
            {"⛸️", {150, 574, 84}},
            {"🎳", {906, 580, 84}},
            {"🦆", {428, 588, 68}},
            {"pictures/places/level3/luggageroom_light.svg", {512, 384, 1366, 768}},
        },
    .way_back = {972, 452, 96, 89},
    .ambience = {"common/audio/level3/aud_shadowcastle_env"},
};

class LuggageRoom : public HoScene {
 public:
  explicit LuggageRoom(Story& story) : HoScene(story, luggage_room) {}

 private:
  // The amulet lies here in two halves. Either can be put to the other one, which then is the whole amulet.
  static std::string Half(int half) { return Join("amulet", std::to_string(half)); }
  static int OtherHalf(int half) { return 3 - half; }
  Object Whole(int half) const { return Get(Join(Half(half), "_used")); }

  void Build() override {
    Get("rolledbedsheet").SetInput(false);
    for (const int half : {1, 2}) {
      const Object object = Get(Half(half));
      object.Add({.name = NameOf(Join(Half(half), "_used")),
                  .kind = Kind::Picture,
                  .size = object.Size(),
                  .alpha = 0,
                  .input = false,
                  .picture = "pictures/things/moon_amulet.svg"});
      MakeTool(object, Cursor::Get, [this, half] { return PutTogether(half); });
    }
  }

  void Begin() override {
    story_.rules.searches.SetMarkedTask(search_, "amulet");
    Record()["amulet_used"] = 0;
  }

  bool PutTogether(int dropped) {
    const Object half = Get(Half(dropped)), whole = Whole(OtherHalf(dropped));
    if (!half.Hits(Get(Half(OtherHalf(dropped))))) return false;
    PlaySfx("level3/aud_ins_amu");
    half.Delete();
    whole.FadeTo(1, whole_time);
    whole.Animate(Property::Y, {{0, 0, -sink_height}, {sink_time, 0, 0}});
    HoldPlayer(story_, sink_time, [this, dropped] {
      Record()["amulet_used"] = dropped;
      story_.rules.searches.UnmarkTask(search_, "amulet");
      Arrange();
    });
    return true;
  }

  void Arrange() override {
    // The half that was put to the other one.
    if (const int used = std::as_const(Record())["amulet_used"].Whole(1, 2, 0); used > 0) {
      const int whole = OtherHalf(used);
      Get(Half(used)).Delete();
      Whole(whole).SetAlpha(1);
      Get(Half(whole)).SetDraggable(false).On(Touch::Enter, {}).On(Touch::Press, [this, whole] {
        FindAmulet(whole);
      });
    }
    if (story_.rules.searches.FoundCount(search_) != thing_count) return;
    Get("rolledbedsheet").SetInput(true);
    Ask("str_luggageroom_rolledbedsheet");
  }

  void FindAmulet(int whole) {
    story_.rules.searches.HoTaskFind(NameOf(Half(whole)), "amulet");
    Arrange();
  }

  void Found(const std::string&) override { Arrange(); }

  std::vector<HoTask> Tasks() const override {
    std::vector<HoTask> tasks = HoScene::Tasks();
    tasks.insert(tasks.begin(),
                 {.name = "amulet", .marked = true, .hint = {{{NameOf(Half(1)), NameOf(Half(2))}}}});
    return tasks;
  }
};

}  // namespace

std::unique_ptr<Room> MakeLuggageRoom(Story& story) {
  return std::make_unique<LuggageRoom>(story);
}

}  // namespace wendlecott
