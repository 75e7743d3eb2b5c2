// What a touch device is told of the player, by the numbers that it knows.
#pragma once

namespace wendlecott {

enum class Milestone : int {
  SeeLogos = 2,
  LeaveIntro = 3,  // skipped: "yes" or "no"
  OpenNewPlayer = 4,
  AddPlayer = 5,
  BeginStory = 6,
  ChooseMode = 7,
  BeginCutScene = 11,
  LeaveCutScene = 12,  // skipped: "yes" or "no"
  ReachPlace = 13,
  WinSearch = 14,
  WinPuzzle = 15,  // and " yes" or " no": skipped
  TakeItem = 16,
  OpenGuide = 17,
  LookAtGoal = 18,
  AskForHint = 19,
};

}  // namespace wendlecott
