#include "cheater/keys.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double skip_pause = 1.5;
constexpr double slow_speed = 0.2;
constexpr Vec up = {0, -1}, down = {0, 1}, left = {-1, 0}, right = {1, 0};
constexpr double angle_step = 0.01;
constexpr double far = 10;  // times as far

constexpr std::array<std::string_view, 3> tracked_objects = {"int_tutorial_impl", "spr_int_tutorial_arrow_1",
                                                             "spr_int_tutorial_arrow_2"};

}  // namespace

HotKeys::HotKeys(Story& story, StoryRuns& runs, Panel& panel, Review& review, Bot& bot)
    : story_(story), panel_(panel), review_(review), rows_(Table(runs, review, bot)) {
  keys_ = story.platform.pointer.key_pressed.Subscribe([this](const KeyPress& key) { Press(key); });
}

std::vector<HotKeys::Row> HotKeys::Table(StoryRuns& runs, Review& review, Bot& bot) {
  const auto say = [this](std::string_view text) { story_.platform.log.Line(text); };
  const auto go = [this](std::string_view chapter) { story_.game.SwitchTo(chapter); };
  const auto change_steps = [this, say] {
    moves_far_ = !moves_far_;
    say(moves_far_ ? "track_shift_on" : "track_shift_off");
  };
  return {
      {"F1", For::Everyone, [this] { GoToChapter(1); }},
      {"F2", For::Everyone, [this] { GoToChapter(2); }},
      {"F3", For::Everyone, [this] { GoToChapter(3); }},
      {"F4", For::Everyone, [this] { GoToChapter(4); }},
      {"F9", For::Everyone, [this] { GoToRoom("rm_moregames"); }},  // no button leads to these two
      {"F10", For::Everyone, [this] { GoToRoom("rm_obb"); }},
      {"T", For::Everyone, [&bot] { bot.IsRunning() ? bot.Stop() : bot.Start(); }},
      {"Q", For::Everyone, [&runs] { runs.DoStep(); }},
      {"Return", For::Everyone, [&bot] { bot.FindNext(); }},
      {"H", For::Everyone, [this] { story_.ui.hud.hint_button.Reload(0); }},
      {"S", For::Everyone, [this] { Skip(); }},
      {"Space", For::Everyone,
       [this] {
         chooses_function_ = false;
         Solve();
       }},

      {"Alt+F1", For::Reviewers,
       [this] {
         chooses_function_ = false;
         panel_.Toggle();
       }},
      {"Pause", For::Reviewers, [&review] { review.Toggle(); }},
      {"F12", For::Reviewers, [&review] { review.Toggle(); }},
      {"+", For::Reviewers, [&review] { review.Resize(1); }},
      {"=", For::Reviewers, [&review] { review.Resize(1); }},
      {"Keypad +", For::Reviewers, [&review] { review.Resize(1); }},
      {"-", For::Reviewers, [&review] { review.Resize(-1); }},
      {"Keypad -", For::Reviewers, [&review] { review.Resize(-1); }},

      {"W", For::Designers, [this] { LeaveIntro(); }},
      {"PageUp", For::Designers, [&runs] { runs.UndoLast(); }},
      {"PageDown", For::Designers, [&runs] { runs.DoNext(); }},
      {"Delete", For::Designers, [&runs] { runs.RunToRoom(); }},
      {"Numlock", For::Designers, [this] { SlowDown(); }},
      {"End", For::Designers, [this, go] { go(story_.profile().Of(ProgressType::Std).chapter); }},
      {"Home", For::Designers, [go] { go("levelext"); }},
      {"ScrollLock", For::Designers, [this] { HideInterface(); }},
      {"C", For::Designers,
       [this, say] {
         tells_keys_ = !tells_keys_;
         say(tells_keys_ ? "keycodes_logging_on" : "keycodes_logging_off");
       }},
      {"Left Shift", For::Designers, change_steps},
      {"Right Shift", For::Designers, change_steps},
      {"Z", For::Designers, [this] { SelectNext(); }},
      {"X", For::Designers, [this] { TellTracked("||"); }},
      {"Keypad 9", For::Designers, [this] { Turn(-angle_step); }},
      {"Keypad 3", For::Designers, [this] { Turn(angle_step); }},
      {"Keypad 8", For::Designers, [this] { Move(up); }},
      {"Keypad 2", For::Designers, [this] { Move(down); }},
      {"Keypad 4", For::Designers, [this] { Move(left); }},
      {"Keypad 6", For::Designers, [this] { Move(right); }},
  };
}

void HotKeys::Press(const KeyPress& key) {
  const bool is_chord = key.alt && key.name.size() > 1 && key.name.starts_with('F');
  const std::string name = Join(is_chord ? "Alt+" : "", key.name);
  const bool is_designer = story_.platform.options.editor;
  if (is_designer && tells_keys_) story_.platform.log.Line(Join("key ", name));
  const auto row = std::ranges::find(rows_, name, &Row::key);
  const bool has_row = row != rows_.end() && (row->who != For::Designers || is_designer);
  if (review_.IsOn() && !(has_row && row->who == For::Reviewers)) return;
  if (is_designer && !(has_row && row->who != For::Designers) && ChooseFunction(name)) return;
  if (has_row) row->act();
}

bool HotKeys::ChooseFunction(const std::string& key) {
  if (key == "Left Alt" || key == "Right Alt") {
    chooses_function_ = !chooses_function_;
    return true;
  }
  if (key == "W") return false;  // the choice stays open
  if (!std::exchange(chooses_function_, false) || key.size() != 1 || key < "1" || key > "9") return false;
  panel_.GetFunctions().Run(key[0] - '0');
  return true;
}

void HotKeys::GoToChapter(int number) const {
  if (const DeveloperKey* key = story_.game.FindDeveloperKey(number)) {
    story_.game.SwitchTo(key->chapter, std::to_string(number));
  }
}

void HotKeys::GoToRoom(std::string_view room) const {
  if (story_.rooms.Find(room)) story_.rooms.GoTo(room);
}

// A film goes at once, and a puzzle as soon as the player likes.
void HotKeys::Skip() {
  story_.ui.hud.skip_button.Reload(0);
  const double now = story_.scene.Now();
  if (now < next_skip_) return;
  next_skip_ = now + skip_pause;
  panel_.SkipFilm();
}

// The search on the screen, and for designers the puzzle too.
void HotKeys::Solve() const {
  story_.rules.searches.FindAll();
  if (story_.platform.options.editor) story_.rules.puzzles.Skip();
}

void HotKeys::LeaveIntro() {
  if (story_.rooms.Current() != "rm_intro") return;
  story_.ui.films.Hide();
  story_.rooms.GoTo("rm_menu");
}

void HotKeys::SlowDown() {
  double& speed = story_.platform.speed;
  const bool slows = speed == 1;  // else it ends any haste as well
  speed = slows ? slow_speed : 1;
  story_.platform.log.Line(slows ? "SlowMotion speed >> 0.2" : "SlowMotion disabled");
}

void HotKeys::HideInterface() {
  story_.platform.log.Line(hides_interface_ ? "interface 0" : "interface 1");  // how it was
  hides_interface_ = !hides_interface_;
  SetShown(story_.interface_hub, !hides_interface_, widget_fade_time);
  story_.ui.pause.Root().SetVisible(!hides_interface_);  // at once
}

void HotKeys::SelectNext() {
  tracked_ = tracked_ % tracked_objects.size() + 1;
  if (Tracked()) return TellTracked(">>");
  story_.platform.log.Line(
      Join("Error: no such object <<", tracked_objects[tracked_ - 1], ">> press Z again"));
}

Object HotKeys::Tracked() const {
  return tracked_ == 0 ? Object() : story_.scene.Find(tracked_objects[tracked_ - 1]);
}

void HotKeys::TellTracked(std::string_view sign) const {
  const Object object = Tracked();
  if (!object) return;
  char place[96];
  std::snprintf(place, sizeof place, " pos_x:%g pos_y:%g ang:%.2f", object.Position().x, object.Position().y,
                object.Angle());
  story_.platform.log.Line(Join(sign, " ", object.Name(), " @ ", object.Parent().Name(), place));
}

void HotKeys::Move(Vec way) const {
  Tracked().SetPosition(Tracked().Position() + way * (moves_far_ ? far : 1));
}

void HotKeys::Turn(double angle) const {
  Tracked().SetAngle(Tracked().Angle() + angle * (moves_far_ ? far : 1));
}

}  // namespace wendlecott
