// Visits to a puzzle: which buttons help there, its rules, starting anew and skipping it.
#pragma once

#include <string>
#include <string_view>

#include "core/chapter.h"
#include "services/play_clock.h"

namespace wendlecott {

class Ui;

class Puzzles {
 public:
  Puzzles(Chapter& chapter, Ui& ui, PlayClock& clock);

  // The player enters or leaves a puzzle, by its short name; without one it is the mini-game on screen.
  // Leaving it again changes nothing.
  void Enter(std::string_view name = "");
  void Leave(std::string_view name = "");
  // The puzzle whose buttons are on screen, or else the room's own.
  std::string Current() const;
  // The text id of its rules.
  std::string RulesText() const;

  // Solves the current one, whatever the button says.
  void Skip() { Tell(&Room::Skip); }

  // Who resets and skips the puzzles inside complex items: the chapter's items.
  Room* items = nullptr;

 private:
  void ClickInfo();
  void ClickReset();
  void ClickSkip();
  void Tell(void (Room::*what)(std::string_view win_event));
  void ShowButtons(bool shown);

  Chapter& chapter_;
  Ui& ui_;
  PlayClock& clock_;
  std::string current_mg_;
  Subscription leaving_;
};

}  // namespace wendlecott
