// The photo workshop below the castle. Somebody collects the detective: his face is on twelve things here,
// three of which have come apart. Behind them all hangs a negative.
#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

// The first question goes, and a moment later the second one comes.
constexpr double go_time = 0.3;
constexpr double pause = 0.3;
constexpr double come_time = 0.3;

constexpr double above_hanger = 40;  // so far up the hook may be put on it

const SearchSceneTable workshop = {
    .name = "photoworkshop",
    .host = "rm_basement",
    .reward = "inv_negativewithcode",
    .tasks = {"obj1", "obj2", "obj3", "obj4", "obj5", "obj6", "obj7", "obj8", "obj9", "obj10", "obj11",
              "obj12", "obj_win"},
    .tools =
        {{.task = "obj10", .name = "arms", .sound = "rope", .remark = "bbt_photoworkshop_use_arms"},
         {.task = "obj11", .name = "crank", .sound = "clockwork", .remark = "bbt_photoworkshop_use_crank"},
         {.task = "obj12", .name = "hook", .sound = "wood", .remark = "bbt_photoworkshop_use_hook"}},
    .greeting = "bbt_photoworkshop_open",
    .backdrop = "pictures/places/level3/photoworkshop.svg",
    .way_back = {984, 584, 124, 62},
    .ambience = {"cave", "lab"},
};

// While a tool is held, only its middle counts, and what lies so far below that. Where it lies, all around it
// does: a hook is a thin wire.
void UseByItsMiddle(Object tool, double below) {
  const Rect around = tool.Area();
  tool.SetArea(around);
  const Handler lift = tool.Get(Touch::DragStart), drop = tool.Get(Touch::Drop);
  tool.On(Touch::DragStart, [lift, below](const Object& held) {
    lift(held);
    held.SetArea({-0.5, -0.5, 1, 1 + below});
  });
  tool.On(Touch::Drop, [drop, around](const Object& dropped) {
    drop(dropped);
    dropped.SetArea(around);
  });
}

class PhotoWorkshop : public SearchScene {
 public:
  explicit PhotoWorkshop(Story& story) : SearchScene(story, workshop) {}

 private:
  void Build() override {
    for (const SearchTool& tool : table_.tools) {
      UseByItsMiddle(Get(tool.name), tool.name == "hook" ? above_hanger : 0);
    }
  }

  void Arrange() override {
    if (AskForLast("str_photoworkshop_task2")) return;
    Ask("str_photoworkshop_task1", {std::to_string(LeftBeforeLast())});
  }

  void Found(const std::string& task) override {
    if (task == "obj_win") return;
    if (LeftBeforeLast() > 0) return Arrange();
    const Object question = story_.scene["obj_photoworkshop_taskpanel"];
    question.FadeTo(0, go_time, [this, question] {
      Arrange();
      question.Animate(Property::Alpha, {{0, softly, 0}, {pause, softly, 0}, {pause + come_time, softly, 1}});
    });
    HoldPlayer(story_, go_time + pause + come_time);
  }
};

}  // namespace

std::unique_ptr<Room> MakePhotoWorkshop(Story& story) {
  return std::make_unique<PhotoWorkshop>(story);
}

}  // namespace wendlecott
