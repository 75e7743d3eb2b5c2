/*
 * Splits the numbered texts of the credits into pages and plays them one after another in a room.
 * Init lays the pages out once and keeps them; Open starts at the first, and ShowNextPage then
 * calls itself through the end of each page's animation until none is left. The end of the roll
 * and the quit button both come to Leave, which goes to the menu after a finished story and back
 * from a visit otherwise. PreOpen has to run before each showing, for it clears the mark that lets
 * Leave work once.
 */
#include "levels/menu/credits.h"

#include "core/names.h"
#include "interface/theme.h"
#include "interface/ui.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu_rooms.h"

namespace wendlecott {

namespace {

constexpr double page_height = 400;
constexpr double text_width = 860;
constexpr double title_gap = 14;
constexpr double section_gap = 22;
// The sign goes in before the search for title 5, so it also closes a roll of exactly four titles.
constexpr std::size_t titles_before_sign = 4;

constexpr Vec middle = {512, 372};
constexpr double page_out_time = 0.9;
constexpr double roll_out_time = 2;

constexpr std::string_view music = "end";
constexpr std::string_view ambience = "day";

constexpr TextStyle title_style =
    theme::Wrapped({.font = Font::Title, .size = 50, .color = theme::brass}, text_width);
constexpr TextStyle subtitle_style =
    theme::Wrapped({.font = Font::Label, .size = 23, .color = theme::faded}, text_width);
constexpr TextStyle text_style =
    theme::Wrapped({.font = Font::Story, .size = 33, .color = theme::cream}, text_width);

double HeightOf(const Strings& strings, const std::string& id, const TextStyle& style) {
  return LayOut(strings.Get(id), style).size.y;
}

}  // namespace

std::vector<CreditsPage> LayOutCredits(const Strings& strings) {
  std::vector<CreditsPage> pages;
  // Stacks a line under what the page holds and notes where its middle is. A title 60 high on a
  // new page gets y 30 and leaves the height at 74; a subtitle 30 high then gets y 89.
  const auto add = [&](const std::string& id, const TextStyle& style, double gap) {
    CreditsPage& page = pages.back();
    const double height = HeightOf(strings, id, style);
    page.lines.push_back({id, style, page.height + height / 2});
    page.height += height + gap;
  };
  for (std::size_t title = 1;; ++title) {
    if (title == titles_before_sign + 1) pages.emplace_back();
    const std::string number = std::to_string(title);
    const std::string title_id = Join("credits_title_", number);
    // The first number without a title ends the roll, so the numbers must run on without a gap.
    // Sections work the same way, and are looked for by their subtitle alone.
    if (!strings.Has(title_id)) return pages;
    pages.emplace_back();
    add(title_id, title_style, title_gap);
    for (int section = 1;; ++section) {
      const std::string end = Join(number, "_", std::to_string(section));
      const std::string subtitle = Join("credits_subtitle_", end), text = Join("credits_text_", end);
      if (!strings.Has(subtitle)) break;
      // Subtitle and text are measured together so that a page break never parts them. With 300
      // used, a section of 90 still fits, for 390 is within 400; with its gap the page is then 412
      // high, and the next section starts a new one.
      const double height = HeightOf(strings, subtitle, subtitle_style) + HeightOf(strings, text, text_style);
      if (pages.back().height + height > page_height) pages.emplace_back();
      add(subtitle, subtitle_style, 0);
      add(text, text_style, section_gap);
    }
  }
}

namespace {

class Credits : public Room {
 public:
  explicit Credits(Story& story) : Room("rm_credits"), story_(story) {}

  void Init() override;
  void PreOpen() override;
  void Open() override;
  void Close() override;

 private:
  bool IsStoryFinished() const;
  void ShowNextPage();
  void FillPage(const CreditsPage& page) const;
  void Quit();
  void Leave();

  Story& story_;
  Object room_;
  Object page_;
  Object quit_;
  std::vector<CreditsPage> pages_;
  // Equals the number of pages once the last one is up.
  std::size_t next_page_ = 0;
  // Set by the first call of Leave, cleared in PreOpen.
  bool left_ = false;
};

void Credits::Init() {
  room_ = story_.scene[Name()];
  AddBackdrop(story_, room_);
  if (story_.platform.options.collectors) {
    room_.Add({.name = "spr_credits_collectorsedition",
               .kind = Kind::Text,
               .at = {512, 60},
               .text = "credits_collectors",
               .style = theme::label});
  }
  quit_ = AddBackButton(story_, room_, "obj_credits_btn_quit", [this] { Quit(); });
  pages_ = LayOutCredits(story_.platform.strings);
}

// The last thing that happens in the story that is played now.
bool Credits::IsStoryFinished() const {
  // Indexed by the value of currentprogress, so the entries must keep the order of ProgressType.
  constexpr std::string_view last_events[] = {"win_switchoff", "see_outroext", ""};
  return story_.Done(last_events[static_cast<std::size_t>(story_.profile().currentprogress)]);
}

void Credits::PreOpen() {
  left_ = false;
  // The button stays unseen and deaf until the animation in Open has brought it up.
  quit_.SetAlpha(0).SetInput(false);
  // What the last puzzle has earned can be told nowhere else.
  if (IsStoryFinished()) story_.ui.hud.achievement_popup.KeepAway("guest", false);
  const bool counts_as_won =
      story_.platform.options.collectors || story_.profile().currentprogress == ProgressType::Ext;
  if (IsStoryFinished() && counts_as_won) {
    ProgressTable& table = story_.profile().Current();
    // Both flags change together: the extras look at gamestart before gamewin, and would take a
    // chapter with gamestart still set for one under way.
    table.gamewin = true;
    table.gamestart = false;
  }
}

void Credits::Open() {
  next_page_ = 0;
  ShowNextPage();
  quit_.Animate(Property::Alpha, {{0, evenly, 0}, {4, evenly, 0}, {5, evenly, 1}},
                [this] { quit_.SetInput(true); });
  story_.audio.StopAllMusic();
  story_.audio.PlayMusic(music);
  story_.audio.PlayAmbience({std::string(ambience)}, 1);
}

void Credits::ShowNextPage() {
  // The callback holds its own copy of the handle, because page_ already stands for the next page
  // when the fade ends. The old page is gone at 0.9 and the new one stays unseen until 1, so the
  // two never overlap.
  page_.Animate(Property::Alpha, {{0, evenly, 1}, {page_out_time, softly, 0}},
                [page = page_] { page.Delete(); });
  if (next_page_ == pages_.size()) {
    room_.Animate(Property::Alpha, {{0, evenly, 1}, {roll_out_time, evenly, 0}}, [this] { Leave(); });
    return;
  }
  const CreditsPage& page = pages_[next_page_++];
  // Moves the page up by half its height to centre it. The sign's page has height 0 and so starts
  // at the middle itself.
  page_ = room_.Add({.at = middle - Vec{0, page.height / 2}, .alpha = 0, .input = false});
  FillPage(page);
  page_.Animate(Property::Alpha, {{0, evenly, 0}, {1, evenly, 0}, {2, softly, 1}, {5, evenly, 1}},
                [this] { ShowNextPage(); });
}

void Credits::FillPage(const CreditsPage& page) const {
  for (const CreditsPage::Line& line : page.lines) {
    page_.Add({.kind = Kind::Text, .at = {0, line.y}, .text = line.id, .style = line.style});
  }
  if (!page.lines.empty()) return;
  page_.Add({.kind = Kind::Picture, .size = {620, 620}, .alpha = 0.4, .picture = "frame:glow"});
  page_.Add({.name = "spr_credits_logo_8",
             .kind = Kind::Picture,
             .size = {340, 340},
             .depth = 1,
             .picture = "game_sign"});
}

void Credits::Quit() {
  if (!room_.Input()) return;  // on the way out already
  room_.SetInput(false);
  quit_.Animate(Property::Alpha, {{0.5, evenly, quit_.Alpha()}, {0.8, evenly, 0}}, [this] { Leave(); });
}

// The end of the roll and the button may both lead here.
void Credits::Leave() {
  if (left_) return;
  left_ = true;
  story_.audio.StopAllMusic();
  if (IsStoryFinished()) {
    // Saved before the switch, so that the win marked in PreOpen is kept.
    story_.game.SaveProfile();
    story_.platform.settings.Save();
    story_.SetCursorAlways(Cursor::Default);
    story_.game.SwitchTo("menu", "game");
    return;
  }
  LeaveVisit(story_, "rm_menu");
}

void Credits::Close() {
  // The ends of these animations lead to ShowNextPage and Leave, which must not run once the room
  // is closed.
  page_.Delete();
  room_.Stop(Property::Alpha);
  quit_.Stop(Property::Alpha);
  EndVisit(story_, ambience);
}

}  // namespace

std::unique_ptr<Room> MakeCredits(Story& story) {
  return std::make_unique<Credits>(story);
}

}  // namespace wendlecott
