// The luggage hold of the house on wheels. Twelve things of other people's are asked for, three of them not
// yet as they should be, and then the bedsheet that somebody has rolled up.
#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/level3/level3.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double whole_time = 0.3;
constexpr double sink_time = 0.6;
constexpr double sink_height = 30;

const SearchSceneTable luggage_room = {
    .name = "luggageroom",
    .host = "rm_shadowcastle",
    .reward = "inv_rolledbedsheet",
    .tasks = {"fingerprint", "cross", "knife", "loope", "whistle", "skull", "binoculars", "slingshot",
              "flashlight", "hat", "button", "rolledbedsheet"},
    .tools =
        {{.task = "flashlight", .name = "battery", .sound = "lamp", .remark = "bbt_luggageroom_use_battery"},
         {.task = "button", .name = "scissors", .sound = "cut", .remark = "bbt_luggageroom_use_scissors"}},
    .backdrop = "pictures/places/level3/luggageroom.svg",
    .way_back = {972, 452, 96, 89},
    .ambience = {"wind"},
};

class LuggageRoom : public SearchScene {
 public:
  explicit LuggageRoom(Story& story) : SearchScene(story, luggage_room) {}

 private:
  // The amulet lies here in two halves. Either can be put to the other one, which then is the whole amulet.
  static std::string Half(int half) { return Join("amulet", std::to_string(half)); }
  static int OtherHalf(int half) { return 3 - half; }
  Object Whole(int half) const { return Get(Join(Half(half), "_used")); }

  void Build() override {
    for (const int half : {1, 2}) {
      const Object object = Get(Half(half));
      Whole(half).SetAlpha(0).SetInput(false).AttachTo(object, true);
      MakeTool(object, Cursor::Get, [this, half] { return PutTogether(half); });
    }
  }

  void Begin() override {
    story_.rules.searches.Mark(search_, "amulet");
    Record()["amulet_used"] = 0;
  }

  bool PutTogether(int dropped) {
    const Object half = Get(Half(dropped)), whole = Whole(OtherHalf(dropped));
    if (!half.Hits(Get(Half(OtherHalf(dropped))))) return false;
    story_.PlaySound("metal_small");
    half.Delete();
    whole.FadeTo(1, whole_time);
    const double y = whole.Position().y;
    whole.Animate(Property::Y, {{0, evenly, y - sink_height}, {sink_time, evenly, y}});
    HoldPlayer(story_, sink_time, [this, dropped] {
      Record()["amulet_used"] = dropped;
      story_.rules.searches.Unmark(search_, "amulet");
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
    AskForLast("str_luggageroom_rolledbedsheet");
  }

  void FindAmulet(int whole) {
    story_.rules.searches.FindInScene(NameOf(Half(whole)), "amulet");
    Arrange();
  }

  void Found(const std::string&) override { Arrange(); }

  std::vector<SearchTask> Tasks() const override {
    std::vector<SearchTask> tasks = SearchScene::Tasks();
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
