// The bedroom, upstairs in the mansion. Twelve things are asked for, four of them not to be had at once: one
// lies in a trunk, one under a hat, one is in two halves and one is sewn into a pillow. The thirteenth hangs
// in plain sight, and is asked for when the others are found.
#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/common/variant.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

constexpr int thing_count = 12;  // before the amulet
constexpr const char* covered[] = {"3", "11"};
constexpr double open_time = 0.3;
constexpr double fall_time = 1;

// The hat's way from the shelf to the pillow.
constexpr Vec hat_turns = {792, 147};
constexpr Vec hat_lies = {760, 404};

const HoSceneTable bedroom = {
    .name = "bedroom_ext",
    .host = "rm_wendlecottsmansion_ext",
    .reward = "inv_wendlecottsamulet_ext",
    .tasks = {"item_1", "item_2", "item_3", "item_4", "item_5", "item_6", "item_7", "item_8", "item_9",
              "item_10", "item_11", "item_12", "item_13"},
    .tools = {{.task = "item_8",
               .name = "8",
               .sound = "levelext/aud_use_part_scissors",
               .remark = "bbt_bedroom_use_8"},
              {.task = "item_10",
               .name = "10",
               .sound = "levelext/aud_use_scissors",
               .remark = "bbt_bedroom_use_10"}},
    .later = {"item_3", "item_11"},
    .backdrop = "pictures/places/levelext/bedroom.svg",
    .props =
        {
            {"🧥", {-138, 246, 120, 120, 0.05}},
            {"🪴", {-140, 422, 100}},
            {"👘", {1150, 428, 130, 130, 0.05}},
            {"🦉", {412, 352, 54}},
            {"📦", {34, 172, 76}},
            {"👒", {42, 132, 70, 70, -0.1}},
            {"👜", {154, 172, 70}},
            {"pictures/things/mask_trinket.svg", {112, 170, 68, 68, -0.15}, "item_12"},
            {"🥾", {36, 494, 64}},
            {"🧶", {158, 498, 54}},
            {"👠", {92, 492, 66}, "item_9"},
            {"pictures/things/jack_box_closed.svg", {142, 554, 66, 45}},
            {"🧸", {50, 552, 78}},
            {"🎀", {222, 312, 46}},
            {"🧣", {496, 326, 74}},
            {"📚", {570, 194, 68}},
            {"pictures/things/old_photo.svg", {782, 190, 70, 70, -0.08}},
            {"pictures/things/music_box.svg", {632, 178, 68, 83}, "item_1"},
            {"🐇", {706, 188, 66}, "item_11"},
            {"🪆", {832, 190, 64}, "item_2"},
            {"🎩", {710, 177, 108}, "clk_11"},
            {"pictures/things/family_amulet.svg", {664, 326, 70, 84}, "item_13"},
            {"pictures/things/sealed_envelope.svg", {588, 390, 78, 45, -0.15}, "item_10"},
            {"pictures/things/pillow_seam.svg", {588, 398, 118, 66, -0.05}, "use_10"},
            {"📖", {690, 476, 92, 92, 0.1}},
            {"🐈", {822, 468, 100}},
            {"pictures/things/drawer_key.svg", {704, 470, 50, 50, 0.7}, "item_7"},
            {"🪭", {538, 478, 84, 84, -0.2}},
            {"pictures/things/handkerchief.svg", {606, 482, 70, 70, 0.2}, "item_6"},
            {"pictures/things/scissors_half_1.svg", {752, 502, 70, 70, 0.6}, "8"},
            {"🧤", {484, 496, 62, 62, 0.4}},
            {"📿", {944, 186, 70, 70, 0.2}},
            {"💄", {950, 344, 46}},
            {"🕯️", {1064, 334, 74}},
            {"🧴", {1030, 338, 60}},
            {"⏰", {990, 340, 62}, "item_4"},
            {"🧦", {1058, 414, 56, 56, 0.5}},
            {"pictures/things/scissors.svg", {1006, 410, 70, 70, -1.2}, "item_8"},
            {"pictures/things/scissors_half_2.svg", {1006, 410, 70, 70, -1.2}, "use_8"},
            {"pictures/things/straight_razor.svg", {944, 410, 84, 32, 0.7}, "10"},
            {"pictures/things/open_drawer_front.svg", {996, 448, 196, 60}},
            {"🧺", {998, 556, 116}},
            {"🧶", {1010, 536, 56}},
            {"pictures/things/old_trunk_open.svg", {284, 554, 156, 141}, "over_item_3_done"},
            {"🩰", {284, 528, 64}, "item_3"},
            {"pictures/things/old_trunk.svg", {284, 554, 156, 141}, "clk_3"},
            {"🎻", {426, 540, 124, 124, -0.9}},
            {"🌂", {394, 574, 100, 100, 0.4}, "item_5"},
            {"🎁", {902, 560, 74}},
            {"👢", {936, 574, 76}},
            {"🥿", {520, 586, 56}},
            {"🧦", {208, 600, 52, 52, 0.3}},
            {"pictures/places/levelext/bedroom_light.svg", {512, 384, 1366, 768}},
        },
    .way_back = {330, 394, 84, 119},
    .ambience = {"common/audio/levelext/aud_bedroom_ext_env"},
};

// In the replays the room has a shorter name and sounds of its own.
HoSceneTable TableFor(const Chapter& chapter) {
  HoSceneTable table = bedroom;
  if (!IsReplay(chapter)) return table;
  table.name = "bedroom";
  table.tools[0].sound = "levelext/aud_use_use_8";
  table.tools[1].sound = "levelext/aud_use_use_10";
  table.ambience = {"common/audio/levelext/aud_wendlecottsmansion_ext_env"};
  return table;
}

class Bedroom : public HoScene {
 public:
  explicit Bedroom(Story& story) : HoScene(story, TableFor(story)) {}

 private:
  // A click takes the cover "clk_3" off "item_3".
  static std::string Covered(std::string_view number) { return Join("item_", number); }
  Object Cover(std::string_view number) const { return Get(Join("clk_", number)); }
  bool IsOpen(std::string_view number) const {
    return story_.rules.searches.IsUnmarkedTask(search_, Covered(number));
  }

  void Build() override {
    Get("item_13").SetInput(false);
    Get("over_item_3_done").SetInput(false).SetAlpha(0);
    for (const char* number : covered) story_.ShowCursorOver(Cover(number), Cursor::Hand);
    Cover("3").On(Touch::Press, [this] { OpenTrunk(); });
    Cover("11").On(Touch::Press, [this] { LiftHat(); });
  }

  void Begin() override {
    for (const char* number : covered) story_.rules.searches.SetMarkedTask(search_, Covered(number));
  }

  void OpenTrunk() {
    PlaySfx(IsReplay(story_) ? "levelext/aud_clk_3" : "levelext/aud_clk_wide");
    Get("item_3").Switch(true).SetInput(false);
    Get("over_item_3_done").FadeTo(1, open_time);
    Cover("3").FadeTo(0, open_time);
    HoldPlayer(story_, open_time, [this] { Uncover("3"); });
  }

  void LiftHat() {
    PlaySfx(IsReplay(story_) ? "levelext/aud_clk_11" : "levelext/aud_clk_hat");
    Get("item_11").Switch(true).SetInput(false);  // seen as soon as the hat rises
    const Object hat = Cover("11");
    const Vec from = hat.Position();
    hat.Animate(Property::Position, {{0, 0, from.x, from.y},
                                     {fall_time / 2, 0, hat_turns.x, hat_turns.y},
                                     {fall_time, 0, hat_lies.x, hat_lies.y}});
    hat.Animate(Property::Angle, {{0, 0, 0}, {fall_time / 2, 0, -0.36}, {fall_time, 0, 0}});
    hat.Animate(Property::Scale, {{0, 0, 1, 1}, {fall_time / 2, 0, 1.2, 1.2}, {fall_time, 0, 1, 1}});
    HoldPlayer(story_, fall_time, [this] { Uncover("11"); });
  }

  void Uncover(std::string_view number) {
    story_.rules.searches.UnmarkTask(search_, Covered(number));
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

    if (story_.rules.searches.FoundCount(search_) != thing_count) return;
    Get("item_13").SetInput(true);
    Ask("str_bedroom_item_13");
  }

  void Found(const std::string&) override { Arrange(); }

  std::vector<HoTask> Tasks() const override {
    std::vector<HoTask> tasks = HoScene::Tasks();
    for (HoTask& task : tasks) {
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
