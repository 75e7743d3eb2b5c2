// A chapter with its widgets and its rules: the story's chapters, the replays and the menu.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/chapter.h"
#include "core/names.h"
#include "levels/common/plan.h"

namespace wendlecott {

struct GameRules;
class Ui;

class Story : public Chapter {
  // Rooms compile in half the time without all widgets and rules. Who uses one includes its header.
  const std::unique_ptr<Ui> ui_;
  const std::unique_ptr<GameRules> rules_;

 public:
  Story(Game& game, std::string name);
  ~Story() override;

  Ui& ui;
  GameRules& rules;
  Plan plan;

  bool Done(std::string_view event) const { return progress.IsDone(event); }
  bool AllDone(const std::vector<std::string>& these) const { return progress.AreAllDone(these); }
  bool Started(std::string_view event) const { return progress.IsStarted(event); }
  // None for an event that isn't on the chapter's list.
  const Step* StepOf(std::string_view event) const;
  // Whether all that must come before an event has happened.
  bool IsDue(std::string_view event) const;
  // Marks an event and fires it.
  void Finish(std::string_view event);
  // While the pointer is over a thing it shows what can be done with it, and a moment later what it is
  // called. The modes without this help do neither.
  void PointOut(Object thing, Cursor cursor, std::function<std::string()> called);
  void TellName(const std::string& called);
  // A sound, if one is named.
  void PlaySound(std::string_view sound) {
    if (!sound.empty()) audio.Play(AudioChannel::Effects, sound);
  }
  // A step of the story was taken: what can be done next may have changed.
  Signal<> moved_on;
};

// What is played now: all chapters of this game are stories.
inline Story& StoryOf(const Game& game) {
  return static_cast<Story&>(*game.GetChapter());
}

}  // namespace wendlecott
