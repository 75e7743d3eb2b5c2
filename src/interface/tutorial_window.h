// A page of the tutorial, with hands that point at what it speaks of.
#pragma once

#include <functional>

#include "interface/effects.h"
#include "interface/inventory.h"

namespace wendlecott {

// The name of an object. A hand points at it from one side and follows it; where there is no room above, from
// below.
struct TutorialTarget {
  enum class Side { Above, Left, Right };
  std::string object;
  Side from = Side::Above;
};

struct TutorialPage {
  std::string text = {};  // a text id
  // Where the page stands, unless it would hide a target or a hand; it then makes way for them.
  Vec at = Screen::middle;
  std::vector<TutorialTarget> targets = {};
  bool is_question = false;  // to be answered with yes or no; otherwise a click beside it will do
  bool offers_fewer = true;  // has the middle button
};

class TutorialWindow : public Widget {
 public:
  TutorialWindow(Chapter& chapter, const Effects& effects, Inventory& inventory)
      : Widget(chapter, "int_tutorial"), effects_(effects), inventory_(inventory) {}

  // One at a time: nothing happens while another page is there.
  void Show(const TutorialPage& page);
  // Only a page that has fully come up can be closed.
  void Hide();
  bool IsActive() const { return !page_.IsClosed(); }
  // Answers the page as its left button would, for the back key; false when no page is up.
  bool AnswerYes();

  // Called with "yes", "no" or "skipall" for the buttons from left to right, and with "empty" for a click
  // beside the page. Whoever answers also closes the page.
  std::function<void(std::string_view button)> on_answer;
  // The page has opened the item bar to point at an item.
  bool opened_bar = false;

 private:
  void Build() override;
  void AddHand(std::size_t number, Object target, Vec distance, double angle) const;
  void Answer(std::string_view button) const;

  const Effects& effects_;
  Inventory& inventory_;
  Object catcher_;  // takes every click beside the page
  Object box_;
  Object text_;
  Object left_;
  Object middle_;
  Object right_;
  Object hands_;
  Transition page_;
  bool is_question_ = false;
  // A click on its way when the page came doesn't close it unread, and one by a hand that rested doesn't end
  // the lessons.
  bool is_new_ = false;
  Vec came_at_;  // where the pointer was
};

}  // namespace wendlecott
