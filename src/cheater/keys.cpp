#include "cheater/keys.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double skip_pause = 1.5;
constexpr double slow_speed = 0.2;
constexpr double turn = 0.01;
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
  const auto go = [this](std::string_view chapter) { story_.game.LevelSwitch(chapter); };
  return {
      {"Pause", For::Everyone, [&review] { review.Toggle(); }},
      {"F12", For::Everyone, [&review] { review.Toggle(); }},
      {"T", For::Everyone, [&bot] { bot.IsRunning() ? bot.Stop() : bot.Start(); }},
      {"Q", For::Everyone, [&runs] { runs.DoStep(); }},
      {"Return", For::Everyone, [&bot] { bot.StepHo(); }},
      {"S", For::Everyone, [this] { SkipVideo(); }},

      {"W", For::Designers, [this] { LeaveIntro(); }},
      {"Space", For::Designers, [this] { story_.rules.puzzles.Skip(); }},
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
      {"Left Shift", For::Designers,
       [this, say] {
         moves_far_ = !moves_far_;
         say(moves_far_ ? "track_shift_on" : "track_shift_off");
       }},
      {"Z", For::Designers, [this] { SelectNext(); }},
      {"X", For::Designers, [this] { TellTracked("||"); }},
      {"Keypad 9", For::Designers, [this] { Move({}, -turn); }},
      {"Keypad 3", For::Designers, [this] { Move({}, turn); }},
      {"Keypad 8", For::Designers,
       [this] {
         Move({0, -1}, 0);
       }},
      {"Keypad 2", For::Designers,
       [this] {
         Move({0, 1}, 0);
       }},
      {"Keypad 4", For::Designers,
       [this] {
         Move({-1, 0}, 0);
       }},
      {"Keypad 6", For::Designers,
       [this] {
         Move({1, 0}, 0);
       }},
  };
}

void HotKeys::Press(const KeyPress& key) {
  if (key.name == "F1" && key.alt) {
    chooses_function_ = false;
    return panel_.Toggle();
  }
  const bool is_designer = story_.platform.options.editor;
  if (is_designer && tells_keys_) story_.platform.log.Line(Join("key ", key.name));
  const auto row = std::ranges::find(rows_, key.name, &Row::key);
  const bool has_row = row != rows_.end() && (row->who == For::Everyone || is_designer);
  // While notes are written, only the key that ends them counts.
  const bool ends_review = key.name == "Pause" || key.name == "F12";
  if (review_.IsOn() && !ends_review) return;
  if (is_designer && !(has_row && row->who == For::Everyone) && ChooseFunction(key.name)) return;
  if (has_row) row->act();
}

bool HotKeys::ChooseFunction(const std::string& key) {
  if (key == "Left Alt" || key == "Right Alt") {
    chooses_function_ = !chooses_function_;
    return true;
  }
  if (!std::exchange(chooses_function_, false) || key.size() != 1 || key < "1" || key > "9") return false;
  panel_.GetFunctions().Run(key[0] - '0');
  return true;
}

void HotKeys::SkipVideo() {
  const double now = story_.scene.Now();
  if (now < next_skip_) return;
  next_skip_ = now + skip_pause;
  panel_.SkipVideo();
}

void HotKeys::LeaveIntro() {
  if (story_.rooms.GetCurrentRoom() != "rm_intro") return;
  story_.ui.dialog_video.DialogVideoHide();
  story_.rooms.GotoRoom("rm_menu");
}

void HotKeys::SlowDown() {
  is_slow_ = !is_slow_;
  story_.platform.speed = is_slow_ ? slow_speed : 1;
  story_.platform.log.Line(is_slow_ ? "SlowMotion speed >> 0.2" : "SlowMotion disabled");
}

void HotKeys::HideInterface() {
  hides_interface_ = !hides_interface_;
  SetShown(story_.interface_hub, !hides_interface_, widget_fade_time);
}

void HotKeys::SelectNext() {
  tracked_ = tracked_ % tracked_objects.size() + 1;
  const std::string_view name = tracked_objects[tracked_ - 1];
  if (story_.scene.Find(name)) return TellTracked(">>");
  story_.platform.log.Line(Join("Error: no such object <<", name, ">> press Z again"));
}

void HotKeys::TellTracked(std::string_view sign) const {
  const Object object = tracked_ == 0 ? Object() : story_.scene.Find(tracked_objects[tracked_ - 1]);
  if (!object) return;
  char place[96];
  std::snprintf(place, sizeof place, " pos_x:%g pos_y:%g ang:%.2f", object.Position().x, object.Position().y,
                object.Angle());
  story_.platform.log.Line(Join(sign, " ", object.Name(), " @ ", object.Parent().Name(), place));
}

void HotKeys::Move(Vec way, double angle) const {
  if (tracked_ == 0) return;
  const Object object = story_.scene.Find(tracked_objects[tracked_ - 1]);
  const double factor = moves_far_ ? far : 1;
  object.SetPosition(object.Position() + way * factor).SetAngle(object.Angle() + angle * factor);
}

}  // namespace wendlecott
