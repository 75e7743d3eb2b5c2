/*
 * Shows the state of the game as lines of text on a dark ground. The speed and the lock are read
 * again every 0.2 seconds, as Update sets the countdown for its own next call. The room, the
 * close-up and the steps done wait for events instead. Add finds the lines of a group by name, so
 * they must be made and filled under the same names, those of LineOf.
 */
#include "cheater/readouts.h"

#include <cstdio>

#include "cheater/plate.h"
#include "core/names.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr Vec corner = {872, 50};
constexpr double line_height = 20;
constexpr double update_time = 0.2;
constexpr double closeup_delay = 0.625;  // a close-up is told when it has opened
constexpr Color locked = {1, 0, 0};
constexpr Color open = {0, 1, 0};

constexpr std::string_view steps_done = "ActionsDone";

std::string LineOf(std::string_view group, int line) {
  return Join("txt_cheater_soundhelper_", group, "_", std::to_string(line));
}

}  // namespace

Readouts::Readouts(Story& story, Object panel) : story_(story), panel_(panel) {
  // The position is the middle of the picture: it reaches from 866, 40 to 1178, 470 and so leaves
  // a small edge around the first line.
  panel.Add({.kind = Kind::Picture,
             .at = corner + Vec{150, 205},
             .size = {312, 430},
             .depth = -1,
             .alpha = 0.6,
             .input = false,
             .picture = "#000000"});
  const auto line = [&](std::string name, int number, std::string_view text = "") {
    return AddLine(panel, std::move(name), corner + Vec{0, line_height * number}, text);
  };
  line("txt_cheater_current_version", 0,
       Join("ver: ", BuildVersion(), " / ",
            story.profile().project_version.empty() ? "unknown" : story.profile().project_version));
  speed_ = line("txt_cheater_current_fps", 1);
  room_ = line("txt_cheater_current_room", 2, story.rooms.Current());
  closeup_ = line("txt_cheater_current_subroom", 3);
  lock_ = panel.Add({.name = "spr_cheater_current_lock",
                     .kind = Kind::Picture,
                     .at = corner + Vec{140, 0},
                     .size = {16, 16},
                     .input = false,
                     .picture = "#ffffff"});
  AddGroups();
  // Needs speed_ and lock_, and starts the chain of updates.
  Update();

  const auto tell_closeup = [this](std::string name) {
    closeup_.Countdown(closeup_delay, [this, name = std::move(name)] { closeup_.SetPlainText(name); });
  };
  listens_.push_back(story.rooms.leaving.Subscribe([this](const std::string& room) {
    room_.SetPlainText(room);
    // A name that still waits for its close-up to open must not appear after the room was left.
    closeup_.StopCountdown().SetPlainText("");
  }));
  listens_.push_back(story.closeups.opening.Subscribe(
      [tell_closeup](const CloseUps::Opening& opening) { tell_closeup(opening.name); }));
  listens_.push_back(
      story.closeups.closing.Subscribe([tell_closeup](const std::string&) { tell_closeup(""); }));
}

void Readouts::AddGroups() {
  groups_ = panel_.Add({.name = "obj_cheater_soundhelper", .at = corner + Vec{0, 5 * line_height}});
  // The first heading stands at 0 with its lines at 20 to 100, the second at 130, and the third at
  // 260. Until something is told, a line shows its group and number, such as 2_1.
  double y = 0;
  int number = 0;
  for (const Group& group : {Group{"AnimPlay", 5}, Group{steps_done, 5}, Group{"UsePlace", 1}}) {
    ++number;
    AddLine(groups_, LineOf(group.name, 0), {0, y}, group.name);
    for (int i = 1; i <= group.lines; ++i) {
      y += line_height;
      AddLine(groups_, LineOf(group.name, i), {12, y}, Join(std::to_string(number), "_", std::to_string(i)));
    }
    y += line_height * 1.5;
  }
  // Only steps with a hint are told. The callback refers to the step in the progress table, which
  // must therefore stay in place.
  for (const Step& step : story_.progress.steps) {
    if (!story_.rules.steps.HintOf(step.event)) continue;
    story_.events.AddSubscriber(step.event, [this, &step] { Add(steps_done, step.event); });
  }
}

void Readouts::Add(std::string_view group, std::string_view text) const {
  // The number of lines isn't kept but counted by looking for the next name.
  int last = 1;
  while (story_.scene.Find(LineOf(group, last + 1))) ++last;
  // Goes from the bottom up, so that each text is copied before it is overwritten: a, b, c becomes
  // new, a, b, and c is gone. A group of one line skips this.
  for (int i = last; i > 1; --i) {
    story_.scene[LineOf(group, i)].SetPlainText(std::string(story_.scene[LineOf(group, i - 1)].Text()));
  }
  story_.scene[LineOf(group, 1)].SetPlainText(text);
}

void Readouts::Update() const {
  const Screen& screen = story_.platform.screen;
  char text[64];
  std::snprintf(text, sizeof text, "fps: %.1f; draws: %d;", screen.frames_per_second, screen.strokes);
  speed_.SetPlainText(text);
  lock_.SetTint(story_.locks.IsLocked() ? locked : open);
  speed_.Countdown(update_time, [this] { Update(); });
}

void Readouts::Tell(std::string_view text) const {
  // The last message goes first, so that two don't lie over each other and the name stays unique.
  story_.scene.Find("txt_cheater_text_ho_count").Delete();
  const Object line =
      AddLine(panel_, "txt_cheater_text_ho_count", corner + Vec{0, 20 * line_height}, text, 18);
  // The line is fully seen from 0.2 to 3 seconds and has faded at 4.
  line.Animate(Property::Alpha, {{0, evenly, 0}, {0.2, speeding_up, 1}, {3, evenly, 1}, {4, evenly, 0}});
}

}  // namespace wendlecott
