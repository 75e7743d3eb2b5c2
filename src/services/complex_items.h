// Items with a close-up of their own: opening and closing it, and taking what comes out when all is done.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/chapter.h"
#include "services/hint_effects.h"
#include "services/puzzles.h"

namespace wendlecott {

class Ui;

class ComplexItems {
 public:
  ComplexItems(Chapter& chapter, Ui& ui, HintEffects& effects, Puzzles& puzzles);

  // When its panel closes, in whatever way, and all events are done, the result is taken by itself.
  struct Outcome {
    std::string item;                 // without "inv_"
    std::vector<std::string> events;  // that complete it
    std::string result = {};          // the event of taking it
    Callback take = {};
  };
  void Add(Outcome outcome) { outcomes_.push_back(std::move(outcome)); }

  // Opens the panel of "inv_<item>", or only closes the one that is open.
  bool Open(std::string_view item);
  void Close() const;

  // Whether a dropped item lies on its place in the open panel of "inv_<item>".
  bool LiesOn(Object dropped, Object place, std::string_view item) const;

 private:
  void Leave(std::string_view item);
  void TakeResult(std::string_view item) const;

  Chapter& chapter_;
  Ui& ui_;
  HintEffects& effects_;
  Puzzles& puzzles_;
  std::vector<Outcome> outcomes_;
  Subscription closing_;
};

}  // namespace wendlecott
