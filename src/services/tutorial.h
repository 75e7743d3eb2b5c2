// The tutorial: which page comes when, and what follows its answers. The player's record keeps which pages
// were asked for and which were shown, and whether more are wanted.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "interface/tutorial_window.h"
#include "services/hint_effects.h"
#include "services/turn.h"

namespace wendlecott {

class SlidePopup;

// What is told when. The texts of the pages are "str_tutorial_page_<n>".
struct TutorialLesson {
  std::string_view page;  // "tutorial_page_<n>"
  Vec at;
  std::vector<TutorialTarget> targets = {};
  bool always = false;         // also for a player who wants fewer
  std::string_view next = {};  // follows when this one is answered
  bool is_question = false;
  bool can_wait = false;        // until nothing is open that it could hide
  std::string_view until = {};  // of no use once this has happened
};

class Tutorial {
 public:
  Tutorial(Chapter& chapter, Ui& ui, Turn& turn, const HintEffects& hints);

  // What a place teaches, in the order in which it is taught, and before what can be met everywhere.
  void AddLessons(const std::vector<TutorialLesson>& lessons);
  // "tutorial_page_<n>". Shown once, and only in the modes that have a tutorial: asked for in another mode,
  // the tutorial is over for this story. A page waits until the player can press what it speaks of and no
  // other page, paper or hint is up, also over the end of the program. It goes when he leaves the place that
  // it speaks of, or when a notice needs its room; one that he can't have read comes again.
  void Show(std::string_view page);
  bool IsShown(std::string_view page) const;
  void SetShown(std::string_view page);

 private:
  const TutorialLesson* Find(std::string_view page) const;
  bool IsOver(const TutorialLesson& lesson) const;
  void Explain(SlidePopup& popup, const std::string& page);
  void Answer(std::string_view answer);
  void ShowNext();
  void Close(std::string_view page);
  void Follow(std::string_view page);
  bool CanCome(const TutorialLesson& lesson) const;
  bool CanPress(std::string_view target) const;
  std::string Whereabouts() const;
  std::vector<Rect> Notices() const;  // the places of those that are up
  std::vector<Rect> KeepsFree() const;
  bool IsInTheWay() const;  // the page that is up
  bool IsRead(std::string_view page, std::string_view answer);
  bool Waits(std::string_view page) const;  // asked for, and not shown yet
  const Value& Read() const;
  Value& Write();

  Chapter& chapter_;
  Ui& ui_;
  const Turn& turn_;
  const HintEffects& hints_;
  std::vector<TutorialLesson> lessons_;
  std::map<std::string, SlidePopup*, std::less<>> popups_;  // by the page that tells what they are
  struct Unread {
    double seen_for = 0;
    double away_until = 0;
  };
  std::map<std::string, Unread, std::less<>> unread_;  // by the pages that went too early
  std::string shown_at_;                               // where the player was when the last page came
  Subscription looks_;
};

}  // namespace wendlecott
