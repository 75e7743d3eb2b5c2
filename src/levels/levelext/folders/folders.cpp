// The lord's folder about the docks: three sheets under one clip, with three things to find on each. What
// they tell is shown in the secret room: the last find leads back there, and the film begins.
#include <algorithm>

#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/common/variant.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

constexpr int page_count = 3;
constexpr int tasks_on_page = 3;

constexpr double settle_time = 0.6;  // before the player can act, and before a sheet is turned
constexpr double turn_time = 0.8;
constexpr double fade_time = 0.2;
constexpr Vec clip = {512, 80};    // the sheets hang from it
constexpr double light_depth = 4;  // over the sheets, below the way back

constexpr Vec heading_at = {0, -230};  // from the middle of a sheet
// In the list.
constexpr double line_y = -30;
constexpr double line_step = 230;
constexpr double count_y = 42;
constexpr double count_rests = -20;
constexpr double count_drops = 70;  // below the screen

// The last sheet lies lowest. What follows a sheet lies on it.
const HoSceneTable folders =
    {
        .name = "folders",
        .host = "rm_secretroom_ext",
        .tasks = {"task1", "task2", "task3", "task4", "task5", "task6", "task7", "task8", "task9"},
        .backdrop = "pictures/places/levelext/folders.svg",
        .props =
            {
                {"pictures/places/levelext/folders_page3.svg", {512, 350, 940, 540}, "page3"},
                {"🕰️", {948, 512, 92, 92, -0.3}},
                {"🧶", {732, 584, 92, 92, 0.2}},
                {"🪀", {84, 296, 92, 92, 0.3}},
                {"🐚", {276, 224, 85, 85, 0.1}},
                {"👢", {576, 536, 83, 83, 0.1}},
                {"📯", {516, 404, 76, 76, 0.1}},
                {"🧦", {708, 428, 72, 72, -0.3}},
                {"♟️", {396, 260, 72, 72, -0.3}},
                {"🪙", {204, 260, 71, 71, 0.3}},
                {"🧵", {840, 212, 63, 63, 0.2}},
                {"🎀", {204, 404, 63, 63, -0.3}},
                {"🦋", {696, 512, 62, 62, 0.1}},
                {"🍇", {444, 464, 61, 61, 0.2}},
                {"🪛", {768, 320, 57, 57, -0.3}},
                {"📓", {144, 428, 57, 57, -0.3}},
                {"🧤", {732, 200, 56, 56, -0.3}},
                {"🛏️", {186, 180, 96}},
                {"🧸", {120, 222, 70}},
                {"🪟", {264, 152, 65}},
                {"🛋️", {368, 180, 101}},
                {"🖼️", {436, 172, 67}},
                {"🪴", {490, 226, 84}},
                {"🎹", {554, 184, 98}},
                {"🎻", {660, 172, 86, 86, 0.3}},
                {"🛁", {684, 256, 96}},
                {"🧼", {640, 292, 53}},
                {"📚", {176, 334, 91}},
                {"🪑", {248, 336, 84}},
                {"🐈", {122, 368, 74}},
                {"🚪", {310, 298, 74}},
                {"🧱", {446, 392, 68, 68, 0.08}, "task7"},
                {"🍽️", {376, 342, 89}},
                {"🍷", {434, 318, 65}},
                {"🏺", {540, 332, 79}},
                {"🧹", {618, 364, 101, 101, 0.3}},
                {"☂️", {556, 262, 82, 82, -0.4}},
                {"🕯️", {786, 256, 76}, "task8"},
                {"🪞", {880, 142, 101}},
                {"🎩", {790, 160, 79, 79, -0.1}},
                {"🗝️", {894, 262, 72, 72, 0.5}},
                {"🕸️", {708, 350, 74}},
                {"🦇", {850, 346, 79}},
                {"🔔", {906, 360, 70}},
                {"🪣", {364, 458, 84}},
                {"🪜", {590, 452, 84, 84, 0.35}, "task9"},
                {"🐀", {506, 484, 72}},
                {"⛏️", {412, 556, 98, 98, 0.2}},
                {"🪨", {500, 568, 86}},
                {"🥾", {284, 560, 86}},
                {"🔎", {98, 494, 94}},
                {"🪶", {190, 480, 84, 84, 0.3}},
                {"☕", {96, 582, 79}},
                {"🛶", {784, 494, 103}},
                {"🐡", {874, 448, 67}},
                {"🦑", {856, 556, 74}},
                {"🧦", {650, 560, 74}},
                {"🕷️", {660, 468, 55}},
                {"pictures/places/levelext/folders_page2.svg", {512, 350, 940, 540}, "page2"},
                {"⛵", {564, 356, 92, 92, 0.3}},
                {"🐠", {732, 284, 92, 92, 0.3}},
                {"📓", {372, 332, 92, 92, -0.3}},
                {"🧤", {204, 584, 92, 92, 0.3}},
                {"🪙", {828, 320, 90, 90, -0.3}},
                {"📻", {84, 212, 85, 85, -0.3}},
                {"🍾", {948, 176, 80, 80, -0.2}},
                {"🐙", {528, 236, 75, 75, -0.2}},
                {"🌂", {300, 296, 72, 72, -0.3}},
                {"🔔", {804, 236, 72, 72, 0.2}},
                {"🧳", {696, 416, 66, 66, 0.1}},
                {"📰", {456, 476, 63, 63, 0.2}},
                {"⌚", {948, 440, 61, 61, 0.3}},
                {"💼", {948, 512, 57, 57, 0.3}},
                {"🐌", {660, 284, 56, 56, 0.1}},
                {"🪵", {276, 428, 56, 56, 0.2}},
                {"⛵", {250, 220, 110}},
                {"🚢", {362, 226, 101}},
                {"🐦", {336, 164, 62}},
                {"🏗️", {168, 222, 88}, "task5"},
                {"🐋", {600, 258, 79}},
                {"pictures/things/mask_trinket.svg", {752, 196, 62, 62, 0.15}, "task4"},
                {"📷", {470, 164, 98, 98, -0.1}},
                {"🎞️", {470, 300, 91, 91, 0.3}},
                {"🪝", {84, 306, 86}},
                {"🚬", {572, 172, 67}},
                {"🎩", {866, 150, 96, 96, 0.1}},
                {"🔍", {888, 248, 101, 101, 0.3}},
                {"⚓", {80, 126, 79, 79, -0.2}},
                {"🛟", {106, 424, 96}},
                {"🐟", {208, 392, 79, 79, 0.2}},
                {"🦀", {300, 372, 72}},
                {"📦", {350, 466, 91}},
                {"🚚", {238, 496, 96}},
                {"🛢️", {164, 510, 72}},
                {"pictures/things/lighthouse.svg", {640, 396, 56, 90}, "task6"},
                {"🧭", {528, 454, 91}},
                {"📍", {668, 338, 55}},
                {"🎫", {446, 398, 82, 82, -0.4}},
                {"☎️", {906, 368, 96}},
                {"📮", {764, 376, 84}},
                {"✉️", {800, 458, 94, 94, -0.2}},
                {"🗝️", {722, 486, 74, 74, 0.5}},
                {"🕶️", {884, 478, 91, 91, 0.1}},
                {"🪢", {420, 546, 89}},
                {"🦪", {90, 566, 77}},
                {"🥃", {318, 572, 72}},
                {"🐚", {530, 564, 72}},
                {"🎣", {626, 548, 108}},
                {"🧣", {828, 566, 91}},
                {"🕰️", {732, 576, 77}},
                {"pictures/places/levelext/folders_page1.svg", {512, 350, 940, 540}, "page1"},
                {"📒", {408, 248, 92, 92, 0.2}},
                {"🪛", {948, 488, 92, 92, 0.3}},
                {"⚙️", {288, 248, 92, 92, 0.2}},
                {"🔌", {144, 452, 92, 92, 0.2}},
                {"☎️", {804, 344, 92, 92, 0.3}},
                {"🖍️", {660, 272, 82, 82, -0.2}},
                {"🛞", {204, 224, 82, 82, -0.2}},
                {"📜", {840, 416, 71, 71, 0.2}},
                {"🧷", {792, 584, 66, 66, -0.2}},
                {"💵", {756, 452, 65, 65, -0.3}},
                {"🔒", {348, 296, 65, 65, 0.2}},
                {"📓", {828, 260, 65, 65, 0.1}},
                {"🪝", {264, 176, 63, 63, -0.2}},
                {"🔗", {612, 500, 59, 59, -0.3}},
                {"📁", {480, 428, 58, 58, 0.3}},
                {"📐", {90, 150, 115, 115, 0.2}},
                {"🔧", {196, 140, 91, 91, -0.5}},
                {"⚙️", {116, 244, 91}},
                {"pictures/things/ship_propeller.svg", {186, 310, 86}, "task1"},
                {"⛓️", {96, 350, 91}},
                {"🔩", {244, 398, 74, 74, 0.4}},
                {"🪛", {272, 158, 94, 94, 0.9}},
                {"📎", {628, 152, 67, 67, 0.3}},
                {"🔦", {566, 220, 101, 101, 0.2}},
                {"🛢️", {600, 340, 96}},
                {"pictures/things/periscope.svg", {486, 330, 52, 84, -0.12}, "task2"},
                {"🧲", {422, 376, 79, 79, -0.4}},
                {"💡", {330, 372, 74, 74, 0.4}},
                {"🔋", {538, 400, 70, 70, -0.3}},
                {"🪙", {660, 196, 58}},
                {"🪙", {690, 210, 53}},
                {"💰", {902, 132, 94}},
                {"🧾", {900, 244, 86, 86, 0.2}},
                {"🖋️", {744, 262, 91, 91, 0.5}},
                {"🧮", {900, 362, 94}},
                {"pictures/things/porthole.svg", {720, 392, 78}, "task3"},
                {"🗜️", {640, 432, 91}},
                {"🔨", {300, 470, 103, 103, 0.2}},
                {"🪚", {414, 478, 110, 110, -0.2}},
                {"🧰", {92, 566, 113}},
                {"📏", {208, 550, 106, 106, 0.5}},
                {"✂️", {322, 576, 79, 79, -0.8}},
                {"🧤", {420, 578, 82}},
                {"☕", {824, 500, 94}},
                {"📌", {706, 492, 60}},
                {"🧯", {536, 534, 108}},
                {"🖇️", {628, 560, 65}},
                {"🔑", {724, 572, 74, 74, 0.6}},
                {"⏱️", {862, 584, 77}},
                {"pictures/places/levelext/folders_light.svg", {512, 384, 1366, 768}, "light"},
            },
        .way_back = {972, 584, 88, 44},
        .ambience = {"common/audio/levelext/aud_folders_env"},
        .replay_ambience = {{"common/audio/levelext/aud_secretroom_ext_env"}},
};

class Folders : public HoScene {
 public:
  explicit Folders(Story& story) : HoScene(story, folders) {}

  void Open() override {
    if (PageOnTop() != PageInPlay()) return TurnPage();
    HoldPlayer(story_, settle_time);
  }

  // A sheet that waits to be turned is turned when the player comes back.
  void PreClose() override {
    HoScene::PreClose();
    story_.scene[Name()].StopCountdown();
  }

 private:
  static std::string Numbered(std::string_view name, int index) {
    return Join(name, std::to_string(index + 1));
  }
  const std::string& Task(int page, int i) const {
    return table_.tasks[static_cast<std::size_t>(page * tasks_on_page + i)];
  }
  Object Page(int page) const { return story_.scene[Numbered("obj_folders_page", page)]; }
  Object Line(const std::string& task) const { return story_.scene[Join("txt_folders_taskpanel_", task)]; }

  int FoundCount() const { return story_.rules.searches.FoundCount(search_); }
  int PageInPlay() const { return std::min(FoundCount() / tasks_on_page, page_count - 1); }
  // It is still the one before as long as that hasn't been turned.
  int PageOnTop() const {
    const int page = PageInPlay();
    return page > 0 && !std::as_const(Record())["show"].Flag() ? page - 1 : page;
  }

  void Build() override {
    HangPages();
    list_ = story_.scene.Add({.name = "obj_folders_panel", .input = false});
    for (int page = 0; page < page_count; ++page) {
      for (int i = 0; i < tasks_on_page; ++i) {
        const std::string& task = Task(page, i);
        list_.Add({.name = Join("txt_folders_taskpanel_", task),
                   .kind = Kind::Text,
                   .at = {(i - (tasks_on_page - 1) / 2.0) * line_step, line_y},
                   .text = Join("tsk_folders_", task),
                   .style = theme::body});
      }
    }
    count_ = list_.Add({.at = {0, count_y}})
                 .Add({.name = "txt_folders_tasks",
                       .kind = Kind::Text,
                       .at = {0, count_rests},
                       .style = theme::label});
  }

  // Everything on a sheet hangs on it and turns with it.
  void HangPages() {
    const Object light = Get("light").SetInput(false);
    Object page;
    for (const Object& thing : story_.scene[Name()].Children()) {
      if (thing == light) break;
      for (int i = 0; i < page_count; ++i) {
        if (thing == Get(Numbered("page", i))) page = AddPage(i, thing);
      }
      const bool is_way_back = GetObjectPrefix(thing.Name()) == "grm";
      if (page && !is_way_back) thing.AttachTo(page, true);
    }
    light.SetDepth(light_depth);
  }
  Object AddPage(int index, Object sheet) const {
    const std::string heading = Numbered("txt_folders_page", index);
    sheet.SetInput(false).Add(
        {.name = heading, .kind = Kind::Text, .at = heading_at, .text = heading, .style = theme::note});
    return sheet.Parent().Add({.name = Numbered("obj_folders_page", index),
                               .at = clip,
                               .depth = static_cast<double>(page_count - index)});
  }

  void Begin() override { Record()["show"] = false; }

  void Arrange() override {
    const int top = PageOnTop();
    for (int page = 0; page < page_count; ++page) {
      Page(page).Switch(page == top).SetScale(1);
      for (int i = 0; i < tasks_on_page; ++i) {
        const std::string& task = Task(page, i);
        const bool is_wanted = page == top && !IsFound(task);
        Get(task).SetInput(is_wanted);
        Line(task).SetAlpha(is_wanted ? 1 : 0);
      }
    }
    Count();
    ShowInList(list_.Name());
  }

  // What is left on the sheet on top.
  void Count() const {
    const int top = PageOnTop();
    count_.SetText(Numbered("txt_folders_task", top),
                   {std::to_string((top + 1) * tasks_on_page - FoundCount())});
  }

  void Found(const std::string& task) override {
    Line(task).FadeTo(0, fade_time);
    const int found = FoundCount();
    const bool is_page_done = found % tasks_on_page == 0 && found < page_count * tasks_on_page;
    if (is_page_done) {
      Record()["show"] = false;
      story_.scene[Name()].Countdown(settle_time, [this] { TurnPage(); });
    }
    Count();
  }

  void TurnPage() {
    const Object old = Page(PageOnTop());
    Record()["show"] = true;
    if (!IsReplay(story_)) PlaySfx("levelext/aud_turn_page");
    Page(PageInPlay()).SetActive(true).SetVisible(true);
    old.Animate(Property::ScaleY, {{0, 1, 1}, {turn_time, 1, 0}});
    // The count drops out of sight, and comes back with that of the new sheet.
    count_.Animate(Property::Y,
                   {{0, 0, count_rests}, {0.3, 0, count_drops}, {2, 0, count_drops}, {2.3, 0, count_rests}});
    HoldPlayer(story_, turn_time, [this] { Arrange(); });
  }

  Object list_;
  Object count_;
};

}  // namespace

std::unique_ptr<Room> MakeFolders(Story& story) {
  return std::make_unique<Folders>(story);
}

}  // namespace wendlecott
