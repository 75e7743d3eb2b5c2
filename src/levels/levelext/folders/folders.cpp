// The lord's folder about the docks: three sheets under one clip, with three things to find on each. What
// they tell is shown in the secret room: the last find leads back there, and the film begins.
#include <algorithm>

#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/levelext/levelext.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr int page_count = 3;
constexpr int tasks_on_page = 3;

constexpr double settle_time = 0.6;  // before the player can act, and before a sheet is turned
constexpr double turn_time = 0.8;
constexpr double fade_time = 0.2;
constexpr Vec clip = {512, 80};  // the sheets hang from it
constexpr Vec sheet_at = {0, 270};
constexpr Vec sheet_size = {940, 540};
constexpr Vec heading_at = {0, -230};  // from the middle of a sheet
// In the list.
constexpr double line_y = -30;
constexpr double line_step = 230;
constexpr double count_y = 42;
constexpr double count_rests = -20;
constexpr double count_drops = 70;  // below the screen

const SearchSceneTable folders = {
    .name = "folders",
    .host = "rm_secretroom_ext",
    .tasks = {"task1", "task2", "task3", "task4", "task5", "task6", "task7", "task8", "task9"},
    .backdrop = "pictures/places/levelext/folders.svg",
    .way_back = {972, 584, 88, 44},
    .ambience = {"room"},
    .replay_ambience = {{"cave"}},
};

std::string Numbered(std::string_view name, int index) {
  return Join(name, std::to_string(index + 1));
}

class Folders : public SearchScene {
 public:
  explicit Folders(Story& story) : SearchScene(story, folders) {}

  void Open() override {
    if (PageOnTop() != PageInPlay()) return TurnPage();
    HoldPlayer(story_, settle_time);
  }

  // A sheet that waits to be turned is turned when the player comes back.
  void PreClose() override {
    SearchScene::PreClose();
    story_.scene[Name()].StopCountdown();
  }

 private:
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

  // Each sheet was drawn as a search of its own. All on it hangs on it and turns with it.
  void SetProps() override {
    SearchScene::SetProps();
    for (int page = 0; page < page_count; ++page) {
      const Object hung = story_.scene[Name()].Add(
          {.name = Numbered("obj_folders_page", page), .at = clip, .depth = -1.0 - page});
      const std::string sheet = Join("pictures/places/levelext/", Numbered("folders_page", page), ".svg");
      AddPicture(hung, sheet, sheet_at, sheet_size);
      const std::string heading = Numbered("txt_folders_page", page);
      hung.Add({.name = heading,
                .kind = Kind::Text,
                .at = sheet_at + heading_at,
                .input = false,
                .text = heading,
                .style = theme::note});
      AddDrawn(sheet, hung);
    }
  }

  void Build() override {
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
    if (!story_.IsReplay()) story_.PlaySound("page");
    Page(PageInPlay()).SetActive(true).SetVisible(true);
    old.Animate(Property::ScaleY, {{0, speeding_up, 1}, {turn_time, speeding_up, 0}});
    // The count drops out of sight, and comes back with that of the new sheet.
    count_.Animate(Property::Y, {{0, evenly, count_rests},
                                 {0.3, evenly, count_drops},
                                 {2, evenly, count_drops},
                                 {2.3, evenly, count_rests}});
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
