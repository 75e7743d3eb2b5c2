#include "services/tutorial.h"

#include <algorithm>
#include <string>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

// What can be met in any place.
const std::vector<TutorialLesson> common_lessons = {
    {.page = "tutorial_page_6", .at = {512, 300}, .targets = {{"spr_int_taskpanel"}}},
    {.page = "tutorial_page_7", .at = {512, 300}},
    {.page = "tutorial_page_9",
     .at = {512, 300},
     .targets = {{"spr_int_button_collectibles_back", TutorialTarget::Side::Right}}},
    {.page = "tutorial_page_10",
     .at = {312, 200},
     .targets = {{"spr_int_button_info"}},
     .next = "tutorial_page_11"},
    {.page = "tutorial_page_11",
     .at = {512, 300},
     .targets = {{"obj_int_button_skip_button"}, {"obj_int_button_reset_impl"}}},
    {.page = "tutorial_page_12",
     .at = {512, 300},
     .targets = {{"spr_int_button_collectibles2_back", TutorialTarget::Side::Left}}},
    {.page = "tutorial_page_16", .at = {712, 300}, .targets = {{"obj_int_button_hint_button"}}},
    {.page = "tutorial_page_18",
     .at = {612, 300},
     .targets = {{"obj_int_button_map_button", TutorialTarget::Side::Right}}},
};

// What a player still wants to see, as the record keeps it.
constexpr int all_pages = 0, few_pages = 1, no_pages = -1;

int Wanted(const Value& state) {
  return state["no"].Whole(no_pages, few_pages, all_pages);
}

bool Wants(int wanted, const TutorialLesson& lesson) {
  return wanted == all_pages || (wanted == few_pages && lesson.always);
}

}  // namespace

Tutorial::Tutorial(Chapter& chapter, Ui& ui, Turn& turn)
    : chapter_(chapter), ui_(ui), turn_(turn), lessons_(common_lessons) {
  ui_.tutorial.on_answer = [this](std::string_view answer) { Answer(answer); };
  Explain(ui_.hud.collectible_popup, "tutorial_page_9");
  Explain(ui_.hud.coin_popup, "tutorial_page_12");
  looks_ = turn.each_moment.Subscribe([this] { ShowNext(); });
}

// The first popup of a kind stays until its page was read; leaving it counts as reading.
void Tutorial::Explain(SlidePopup& popup, const std::string& page) {
  popups_[page] = &popup;
  popup.explain = [this, page] {
    Show(page);
    return Waits(page);
  };
  popup.on_leaving = [this, page] {
    if (ui_.tutorial.IsActive() && Read()["currentpage"].Text() == page) ui_.tutorial.Hide();
    SetShown(page);
  };
}

const Value& Tutorial::Read() const {
  return std::as_const(chapter_.profile().more)["see_tutorial"]["state"];
}
Value& Tutorial::Write() {
  return chapter_.profile().more["see_tutorial"]["state"];
}

void Tutorial::AddLessons(const std::vector<TutorialLesson>& lessons) {
  lessons_.insert(lessons_.begin(), lessons.begin(), lessons.end());
}

const TutorialLesson* Tutorial::Find(std::string_view page) const {
  const auto lesson = std::ranges::find(lessons_, page, &TutorialLesson::page);
  return lesson == lessons_.end() ? nullptr : &*lesson;
}

void Tutorial::Show(std::string_view name) {
  const TutorialLesson* lesson = Find(name);
  if (!lesson || IsShown(name) || !ui_.tutorial.IsAdded()) return;
  if (!Allows(chapter_.profile(), Help::Tutorial)) Write()["no"] = no_pages;
  if (!Wants(Wanted(Read()), *lesson)) return;
  Write()["pages"][name]["asked"] = true;
}

// Of the pages that were asked for, the first one whose time has come.
void Tutorial::ShowNext() {
  if (!ui_.tutorial.IsAdded()) return;
  const int wanted = Allows(chapter_.profile(), Help::Tutorial) ? Wanted(Read()) : no_pages;
  for (const TutorialLesson& lesson : lessons_) {
    if (!Waits(lesson.page)) continue;
    if (!Wants(wanted, lesson)) {
      Close(lesson.page);
      continue;
    }
    const auto can_press = [this](const TutorialTarget& target) { return CanPress(target.object); };
    if (ui_.tutorial.IsActive() || ui_.objective_panel.IsShown() || !turn_.IsPlayers() ||
        !std::all_of(lesson.targets.begin(), lesson.targets.end(), can_press)) {
      continue;
    }
    Write()["currentpage"] = lesson.page;
    ui_.tutorial.Show({.text = Join("str_", lesson.page),
                       .at = lesson.at,
                       .targets = lesson.targets,
                       .is_question = lesson.is_question,
                       .offers_fewer = wanted == all_pages});
  }
}

// An item can be taken from a bar that hides itself as well, as long as nothing lies over that.
bool Tutorial::CanPress(std::string_view name) const {
  const bool is_item = GetObjectPrefix(name) == "inv";
  if (is_item && !ui_.hud.inventory.Has(name)) return false;
  const Object target = is_item ? ui_.hud.inventory.Root() : chapter_.scene.Find(name);
  const Object visible = is_item ? chapter_.scene.Find("spr_int_inventory_header") : target;
  return chapter_.scene.TakerAt(visible.OnField()).IsWithin(target);
}

bool Tutorial::IsShown(std::string_view page) const {
  return Read()["pages"][page]["shown"].Flag();
}

bool Tutorial::Waits(std::string_view page) const {
  return Read()["pages"][page]["asked"].Flag() && !IsShown(page);
}

void Tutorial::SetShown(std::string_view page) {
  if (Find(page)) Write()["pages"][page]["shown"] = true;
}

// The popup that a page tells of goes with it.
void Tutorial::Close(std::string_view page) {
  SetShown(page);
  if (const auto popup = popups_.find(page); popup != popups_.end()) popup->second->Hide();
}

void Tutorial::Answer(std::string_view answer) {
  if (std::exchange(ui_.tutorial.opened_bar, false)) ui_.hud.inventory.Close();
  ui_.tutorial.Hide();

  const std::string name = Read()["currentpage"].Text();
  if (answer == "no") Write()["no"] = few_pages;
  if (answer == "skipall") Write()["no"] = no_pages;
  Close(name);
  Follow(name);
}

void Tutorial::Follow(std::string_view page) {
  if (const TutorialLesson* lesson = Find(page)) Show(lesson->next);
}

}  // namespace wendlecott
