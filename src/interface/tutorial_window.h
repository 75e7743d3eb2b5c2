// A page of the tutorial, with arrows to what it speaks of.
#pragma once

#include <functional>
#include <optional>

#include "interface/effects.h"
#include "interface/inventory.h"

namespace wendlecott {

// Points upwards at angle 0. With a target it keeps its distance to it and follows it; without one it has a
// place of its own.
struct TutorialArrow {
  Vec at = {};
  double angle = 0;
  std::string target = {};
};

struct TutorialPage {
  std::string text = {};  // a text id
  Vec at = {512, 384};
  std::vector<TutorialArrow> arrows = {};
  bool blocks_input = false;  // only an answer closes it; otherwise a click beside it will do
  bool offers_fewer = true;   // has the middle button
};

class TutorialWindow : public Widget {
 public:
  TutorialWindow(Chapter& chapter, const Effects& effects, Inventory& inventory)
      : Widget(chapter, "int_tutorial"), effects_(effects), inventory_(inventory) {}

  // A page that is still there closes first. Of several that wait for this, only the last one comes.
  void TutorialShow(TutorialPage page);
  // Only a page that has fully come up can be closed.
  void TutorialHide();
  bool IsActive() const { return !page_.IsClosed(); }
  // The back key answers as the left button would; false when no page is up.
  bool GetTutorialActive();

  // Called with "yes", "no" or "skipall" for the buttons from left to right, and with "empty" for a click
  // beside the page. Whoever answers also closes the page.
  std::function<void(std::string_view button)> on_answer;
  // The page has opened the item bar to point at an item.
  bool opened_bar = false;

 private:
  void Build() override;
  void Open(const TutorialPage& page);
  void AddArrow(std::size_t number, const TutorialArrow& arrow) const;
  void Answer(std::string_view button) const;

  const Effects& effects_;
  Inventory& inventory_;
  Object catcher_;  // takes every click beside the page
  Object box_;
  Object text_;
  Object left_;
  Object middle_;
  Object right_;
  Object arrows_;
  Transition page_;
  bool blocks_input_ = false;
  std::optional<TutorialPage> waiting_;
};

}  // namespace wendlecott
