// The rules of a chapter: one of each service. A service uses only those above it; rooms use them by their
// names.
#pragma once

#include "services/achievements.h"
#include "services/back_key.h"
#include "services/bonus_rooms.h"
#include "services/collections.h"
#include "services/complex_items.h"
#include "services/dialogues.h"
#include "services/diary_pages.h"
#include "services/gates.h"
#include "services/hint_effects.h"
#include "services/hints.h"
#include "services/map_marks.h"
#include "services/notes.h"
#include "services/play_clock.h"
#include "services/puzzles.h"
#include "services/remarks.h"
#include "services/searches.h"
#include "services/steps.h"
#include "services/touch_layer.h"
#include "services/turn.h"
#include "services/tutorial.h"

namespace wendlecott {

struct GameRules {
  GameRules(Chapter& chapter, Ui& ui);

  Steps steps;
  Remarks remarks;
  Notes notes;
  Dialogues dialogues;
  Turn turn;
  PlayClock clock;
  Achievements achievements;
  Collections collections;
  HintEffects hint_effects;
  Gates gates;
  Searches searches;
  Puzzles puzzles;
  ComplexItems items;
  BonusRooms bonus_rooms;
  MapMarks map_marks;
  DiaryPages diary;
  Tutorial tutorial;
  Hints hints;
  TouchLayer touch;
  BackKey back_key;
};

}  // namespace wendlecott
