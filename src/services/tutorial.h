// The tutorial: which page comes when, and what follows its answers. The player's record keeps which pages
// were asked for and which were shown, and whether more are wanted.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "interface/ui.h"

namespace wendlecott {

class Tutorial {
 public:
  Tutorial(Chapter& chapter, Ui& ui);

  // "tutorial_page_<n>". Shown once, and only in the modes that have a tutorial: asked for in another mode,
  // the tutorial is over for this story. A page waits until the player can press what it speaks of and no
  // other page is up, also over the end of the program.
  void TutorialShow(std::string_view page);
  bool TutorialIsShown(std::string_view page) const;
  void TutorialSetShown(std::string_view page);

 private:
  void Explain(SlidePopup& popup, const std::string& page);
  void Tutorial_Click(std::string_view answer);
  void ShowNext();
  void Close(std::string_view page);
  bool CanPress(std::string_view target) const;
  bool Waits(std::string_view page) const;  // asked for, and not shown yet
  const Value& Read() const;
  Value& Write();

  Chapter& chapter_;
  Ui& ui_;
  std::map<std::string, SlidePopup*, std::less<>> popups_;  // by the page that tells what they are
  Subscription opening_;
};

}  // namespace wendlecott
