/*
 * Brings up tutorial pages one at a time and remembers in the profile which were asked for and
 * which were read. Show only files a request; ShowNext looks at each moment of Turn for a waiting
 * lesson whose conditions hold and puts it up. Answer takes it down, by the player's choice or
 * with "empty" when the page is in the way, and either closes it for good and asks for the next
 * page or leaves it waiting. The currentpage entry links the window to its lesson in between.
 */
#include "services/tutorial.h"

#include <algorithm>
#include <string>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

constexpr double away_for = 8;      // until an unread page comes again
constexpr double quick_part = 0.5;  // of the time that a slow reader needs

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
    {.page = "tutorial_page_16",
     .at = {712, 300},
     .targets = {{"obj_int_button_hint_button"}},
     .can_wait = true},
    {.page = "tutorial_page_18",
     .at = {612, 300},
     .targets = {{"obj_int_button_map_button", TutorialTarget::Side::Right}},
     .can_wait = true},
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

Tutorial::Tutorial(Chapter& chapter, Ui& ui, Turn& turn, const HintEffects& hints)
    : chapter_(chapter), ui_(ui), turn_(turn), hints_(hints), lessons_(common_lessons) {
  ui_.tutorial.on_answer = [this](std::string_view answer) { Answer(answer); };
  Explain(ui_.hud.collectible_popup, "tutorial_page_9");
  Explain(ui_.hud.coin_popup, "tutorial_page_12");
  looks_ = turn.each_moment.Subscribe([this] { ShowNext(); });
}

// The first popup of a kind stays until its page was read; leaving it counts as reading.
void Tutorial::Explain(SlidePopup& popup, const std::string& page) {
  popups_[page] = &popup;
  // Show may file no request, when the page was read or isn't wanted; Waits is then false and the
  // popup isn't held.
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
  // Put in front, so that added lessons come before the common ones in ShowNext and win over one
  // with the same page in Find. Pointers from Find don't survive this.
  lessons_.insert(lessons_.begin(), lessons.begin(), lessons.end());
}

const TutorialLesson* Tutorial::Find(std::string_view page) const {
  const auto lesson = std::ranges::find(lessons_, page, &TutorialLesson::page);
  return lesson == lessons_.end() ? nullptr : &*lesson;
}

void Tutorial::Show(std::string_view name) {
  const TutorialLesson* lesson = Find(name);
  if (!lesson || IsShown(name) || !ui_.tutorial.IsAdded()) return;
  // With tutorial help switched off the refusal is written down, so the request ends at the next
  // line and a popup isn't kept waiting for its page.
  if (!Allows(chapter_.profile(), Help::Tutorial)) Write()["no"] = no_pages;
  if (!Wants(Wanted(Read()), *lesson)) return;
  Write()["pages"][name]["asked"] = true;
}

// Of the pages that were asked for, the first one whose time has come.
void Tutorial::ShowNext() {
  if (!ui_.tutorial.IsAdded()) return;
  // Here "empty" means that nobody answered, so the page may return later if it was seen too
  // briefly.
  if (IsInTheWay()) return Answer("empty");
  // Checked again here, as the wishes may have changed since the page was asked for; an unwanted
  // page is closed as if read, together with its popup.
  const int wanted = Allows(chapter_.profile(), Help::Tutorial) ? Wanted(Read()) : no_pages;
  for (const TutorialLesson& lesson : lessons_) {
    if (!Waits(lesson.page)) continue;
    if (!Wants(wanted, lesson) || IsOver(lesson)) {
      Close(lesson.page);
      continue;
    }
    // A page that can't come yet is passed over, not waited for, so a later one may go first.
    if (!CanCome(lesson)) continue;
    Write()["currentpage"] = lesson.page;
    // IsInTheWay compares with this to notice that the player has moved on.
    shown_at_ = Whereabouts();
    ui_.tutorial.Show({.text = Join("str_", lesson.page),
                       .at = lesson.at,
                       .targets = lesson.targets,
                       .keeps_free = KeepsFree(),
                       .is_question = lesson.is_question,
                       .offers_fewer = wanted == all_pages});
  }
}

bool Tutorial::IsOver(const TutorialLesson& lesson) const {
  return !lesson.until.empty() && chapter_.progress.IsDone(lesson.until);
}

bool Tutorial::CanCome(const TutorialLesson& lesson) const {
  const auto unread = unread_.find(lesson.page);
  if (unread != unread_.end() && chapter_.scene.Now() < unread->second.away_until) return false;
  const bool is_covered = chapter_.closeups.IsAnyOpen() || !ui_.hud.item_panel.Current().empty();
  // Each target must be open to a press; a lesson without targets passes this test.
  return !(lesson.can_wait && is_covered) && !ui_.tutorial.IsActive() && !ui_.objective_panel.IsShown() &&
         !hints_.Shines() && turn_.IsPlayers() &&
         std::ranges::all_of(lesson.targets, [this](const auto& target) { return CanPress(target.object); });
}

// An item can be taken from a bar that hides itself as well, as long as nothing lies over that.
bool Tutorial::CanPress(std::string_view name) const {
  const bool is_item = GetObjectPrefix(name) == "inv";
  if (is_item && !ui_.hud.inventory.Has(name)) return false;
  const Object target = is_item ? ui_.hud.inventory.Root() : chapter_.scene.Find(name);
  // For an item the test is made at the header of the bar: whatever takes a press there must
  // belong to the bar, or something lies over it.
  const Object visible = is_item ? chapter_.scene.Find("spr_int_inventory_header") : target;
  return chapter_.scene.TakerAt(visible.OnField()).IsWithin(target);
}

std::string Tutorial::Whereabouts() const {
  return Join(chapter_.rooms.Current(), " ", chapter_.closeups.Current(), " ", ui_.hud.item_panel.Current());
}

std::vector<Rect> Tutorial::Notices() const {
  std::vector<Rect> places;
  for (const SlidePopup* notice : ui_.hud.notices) {
    if (notice->IsShown()) places.push_back(notice->Place());
  }
  return places;
}

std::vector<Rect> Tutorial::KeepsFree() const {
  constexpr Rect board = {250, 110, 524, 420};    // of most puzzles
  constexpr Rect in_item = {440, 110, 400, 420};  // beside the item itself
  std::vector<Rect> places = Notices();
  if (ui_.hud.info_button.IsShown()) places.push_back(ui_.hud.item_panel.Current().empty() ? board : in_item);
  return places;
}

bool Tutorial::IsInTheWay() const {
  const TutorialLesson* lesson = Find(Read()["currentpage"].Text());
  if (!ui_.tutorial.IsOpen() || !lesson || lesson->is_question) return false;
  // What the player has in hand goes along with him.
  const auto stays_behind = [this](const TutorialTarget& target) {
    // A target in the interface follows the player from room to room, so only the others make a
    // change of place matter.
    return !chapter_.scene.Find(target.object).IsWithin(chapter_.interface_hub);
  };
  const auto is_hidden_by = [this](const Rect& notice) {
    return !Common(ui_.tutorial.Place(), notice).Empty();
  };
  return IsOver(*lesson) ||
         (Whereabouts() != shown_at_ && std::ranges::any_of(lesson->targets, stays_behind)) ||
         std::ranges::any_of(Notices(), is_hidden_by);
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
  // Whoever reaches for an item still needs the bar, which closes by itself.
  const Object pressed = chapter_.scene.TakerAt(chapter_.platform.pointer.OnField());
  const bool needs_bar = pressed.IsWithin(ui_.hud.inventory.Root());
  if (std::exchange(ui_.tutorial.opened_bar, false) && !needs_bar) ui_.hud.inventory.Close();

  const std::string name = Read()["currentpage"].Text();
  const bool is_read = IsRead(name, answer);
  ui_.tutorial.Hide();
  // The request stays filed, and ShowNext can bring the page again after the pause set in IsRead.
  if (!is_read) return;
  // Written before Follow, so that Show judges the next page by the new wish: after "no" it is
  // asked for only if marked `always`.
  if (answer == "no") Write()["no"] = few_pages;
  if (answer == "skipall") Write()["no"] = no_pages;
  Close(name);
  Follow(name);
}

// Whoever answers it has read it, and a popup doesn't wait for its page. All others need some time, but not
// all at once.
bool Tutorial::IsRead(std::string_view page, std::string_view answer) {
  if (answer != "empty" || popups_.contains(page)) return true;
  Unread& unread = unread_[std::string(page)];
  // Times seen add up over several showings. With a reading time of 10 the page needs 5: seen for
  // 3, it stays away for 8, and 2 more make it read.
  unread.seen_for += ui_.tutorial.SeenFor();
  unread.away_until = chapter_.scene.Now() + away_for;
  return unread.seen_for >= ReadingTime(chapter_.platform.strings.Get(Join("str_", page))) * quick_part;
}

void Tutorial::Follow(std::string_view page) {
  // Show drops a name without a lesson, so an empty `next` ends the chain.
  if (const TutorialLesson* lesson = Find(page)) Show(lesson->next);
}

}  // namespace wendlecott
