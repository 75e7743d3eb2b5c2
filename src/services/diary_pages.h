// What the story writes into the diary.
#pragma once

#include "core/chapter.h"
#include "services/complex_items.h"

namespace wendlecott {

class Ui;

class DiaryPages {
 public:
  DiaryPages(Chapter& chapter, Ui& ui, ComplexItems& items);

  // Writes a note, and any before it that are missing. The button shows it until the player has read it.
  void Add(int note);

 private:
  Chapter& chapter_;
  Ui& ui_;
  Subscription loaded_;
};

}  // namespace wendlecott
