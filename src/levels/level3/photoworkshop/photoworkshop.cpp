// The photo workshop below the castle. Somebody collects the detective: his face is on twelve things here,
// three of which have come apart. Behind them all hangs a negative.
#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/common/variant.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

constexpr int face_count = 12;

// The first question goes, and the second one comes.
constexpr double go_time = 0.3;
constexpr double come_time = 0.6;

const HoSceneTable workshop = {
    .name = "photoworkshop",
    .host = "rm_basement",
    .reward = "inv_negativewithcode",
    .tasks = {"obj1", "obj2", "obj3", "obj4", "obj5", "obj6", "obj7", "obj8", "obj9", "obj10", "obj11",
              "obj12", "obj_win"},
    .tools = {{.task = "obj10",
               .name = "arms",
               .sound = "level3/aud_use_rope_arms",
               .remark = "bbt_photoworkshop_use_arms"},
              {.task = "obj11",
               .name = "crank",
               .sound = "level3/aud_use_drawer_handle",
               .remark = "bbt_photoworkshop_use_crank"},
              {.task = "obj12",
               .name = "hook",
               .sound = "level3/aud_use_hanger_hook",
               .remark = "bbt_photoworkshop_use_hook"}},
    .backdrop = "pictures/places/level3/photoworkshop.svg",
    .props =
        {
            {"🕸️", {1120, 80, 130, 130, 0.2}},
            {"pictures/things/face_print.svg", {232, 150, 66, 88, 0.05}, "obj1"},
            {"pictures/things/code_negative.svg", {424, 150, 84}, "obj_win"},
            {"pictures/things/hanger_hook.svg", {572, 128, 38, 55}, "hook"},
            {"pictures/things/face_miniature.svg", {984, 198, 62, 78}, "obj5"},
            {"🛟", {880, 254, 84}},
            {"🪆", {60, 286, 64}},
            {"pictures/things/face_nesting_doll.svg", {106, 284, 42, 60}, "obj9"},
            {"🪆", {138, 292, 44}},
            {"🫙", {10, 376, 62}},
            {"🧪", {46, 186, 60}},
            {"⚗️", {98, 180, 70}},
            {"🕰️", {-40, 178, 74}},
            {"📻", {-110, 178, 78}},
            {"🗓️", {188, 252, 64, 64, 0.1}},
            {"🎨", {352, 266, 74}},
            {"pictures/things/face_target.svg", {262, 300, 92}, "obj4"},
            {"🧤", {306, 346, 62, 62, 0.2}},
            {"🕯️", {176, 378, 68}},
            {"📷", {362, 378, 80}},
            {"pictures/things/face_in_bath.svg", {122, 420, 104, 68}, "obj7"},
            {"pictures/things/face_mug.svg", {14, 418, 64, 60}, "obj2"},
            {"🫖", {-46, 408, 82}},
            {"🧴", {220, 390, 62}},
            {"pictures/things/face_negative.svg", {290, 402, 50, 59, 0.25}, "obj6"},
            {"🖌️", {330, 420, 60, 60, 0.4}},
            {"📸", {524, 392, 66}},
            {"pictures/things/face_in_camera.svg", {594, 318, 96}, "obj8"},
            {"🎩", {606, 216, 92, 92, 0.1}},
            {"pictures/things/face_puppet.svg", {700, 204, 102, 140}, "obj10"},
            {"pictures/things/face_puppet_armless.svg", {700, 204, 102, 140}, "use_arms"},
            {"🏴‍☠️", {858, 346, 78, 78, -0.1}},
            {"🐚", {684, 452, 62}},
            {"pictures/things/face_cushion.svg", {772, 474, 98, 88, 0.1}, "obj3"},
            {"🧸", {728, 480, 86, 86, 0.1}},
            {"🦀", {838, 452, 62, 62, -0.1}},
            {"📦", {44, 542, 90}},
            {"pictures/things/puppet_arms.svg", {40, 498, 66, 75, 0.5}, "arms"},
            {"🪀", {98, 560, 50}},
            {"pictures/things/face_apron.svg", {148, 522, 104, 125}, "obj12"},
            {"pictures/things/face_apron_hookless.svg", {148, 522, 104, 125}, "use_hook"},
            {"🧽", {262, 508, 50, 50, 0.2}},
            {"🧹", {312, 504, 90}},
            {"pictures/things/jack_in_the_box.svg", {436, 521, 114, 132}, "obj11"},
            {"pictures/things/jack_box_closed.svg", {436, 548, 114, 78}, "use_crank"},
            {"🎞️", {372, 560, 66, 66, -0.2}},
            {"🎭", {508, 480, 72, 72, 0.1}},
            {"🪴", {650, 568, 96}},
            {"pictures/things/box_crank.svg", {876, 570, 58, 54}, "crank"},
            {"🎣", {898, 470, 130}},
            {"🪣", {910, 566, 60}},
            {"pictures/places/level3/photoworkshop_light.svg", {512, 384, 1366, 768}},
        },
    .way_back = {984, 584, 124, 62},
    .ambience = {"common/audio/level3/aud_basement_env", "common/audio/level3/aud_photoworkshop_env"},
};

// While a tool is held, only its middle counts.
void UseByItsMiddle(Object tool) {
  const Handler lift = tool.Get(Touch::DragStart), drop = tool.Get(Touch::Drop);
  tool.On(Touch::DragStart, [lift](const Object& held) {
    lift(held);
    held.SetArea(Rect::Centred({1, 1}));
  });
  tool.On(Touch::Drop, [drop](const Object& dropped) {
    drop(dropped);
    dropped.ResetArea();
  });
}

class PhotoWorkshop : public HoScene {
 public:
  explicit PhotoWorkshop(Story& story) : HoScene(story, workshop) {}

  void PreOpen() override {
    const bool is_new = !story_.Started(win_);
    HoScene::PreOpen();
    if (is_new && !IsReplay(story_)) story_.rules.captions.ShowBbt("bbt_photoworkshop_open");
  }

 private:
  void Build() override {
    for (const HoTool& tool : table_.tools) UseByItsMiddle(Get(tool.name));
    Get("obj_win").SetInput(false);
  }

  int FacesLeft() const { return face_count - story_.rules.searches.FoundCount(search_); }

  void Arrange() override {
    if (FacesLeft() > 0) return Ask("str_photoworkshop_task1", {std::to_string(FacesLeft())});
    Get("obj_win").SetInput(true);
    Ask("str_photoworkshop_task2");
  }

  void Found(const std::string& task) override {
    if (task == "obj_win") return;
    if (FacesLeft() > 0) return Arrange();
    const Object question = story_.scene["obj_photoworkshop_taskpanel"];
    question.FadeTo(0, go_time, [this, question] {
      Arrange();
      question.FadeTo(1, come_time);
    });
    HoldPlayer(story_, go_time + come_time);
  }
};

}  // namespace

std::unique_ptr<Room> MakePhotoWorkshop(Story& story) {
  return std::make_unique<PhotoWorkshop>(story);
}

}  // namespace wendlecott
