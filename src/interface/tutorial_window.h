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
  // Where the page stands, unless it would hide a target, a hand or one of these places; it then makes way.
  Vec at = Screen::middle;
  std::vector<TutorialTarget> targets = {};
  std::vector<Rect> keeps_free = {};
  bool is_question = false;  // keeps the player until he has answered with yes or no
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
  bool IsOpen() const { return page_.IsOpen(); }
  double SeenFor() const { return chapter_.scene.Now() - came_; }  // in seconds
  Rect Place() const;                                              // on the field, with its buttons
  // Answers the page as its left button would, for the back key; false when no page is up.
  bool AnswerYes();

  // Called with "yes", "no" or "skipall" for the buttons from left to right, and with "empty" for a page that
  // was left without an answer. A press beside the page does its own work first; where the page points it
  // answers "yes". Whoever answers also closes the page.
  std::function<void(std::string_view button)> on_answer;
  // The page has opened the item bar to point at an item.
  bool opened_bar = false;

 private:
  void Build() override;
  void AddHand(std::size_t number, Object target, Vec distance, double angle) const;
  void Answer(std::string_view button) const;
  void AnswerPress(Object pressed);
  bool WasOnItsWay() const;

  const Effects& effects_;
  Inventory& inventory_;
  Object catcher_;  // takes every press beside a question
  Object box_;
  Object text_;
  Object left_;
  Object middle_;
  Object right_;
  Object hands_;
  Transition page_;
  std::vector<Object> targets_;
  std::vector<Subscription> presses_;
  bool is_question_ = false;
  bool counts_later_ = false;  // the press, as the player must wait
  double came_ = 0;
};

}  // namespace wendlecott
