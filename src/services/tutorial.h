// The tutorial: which page comes when, and what follows its answers. The player's record keeps which pages
// were shown, and whether more are wanted.
#pragma once

#include <string_view>

#include "interface/ui.h"

namespace wendlecott {

class Tutorial {
 public:
  Tutorial(Chapter& chapter, Ui& ui);

  // "tutorial_page_<n>". Shown once, and only in the modes that have a tutorial: asked for in another mode,
  // the tutorial is over for this story.
  void TutorialShow(std::string_view page);
  bool TutorialIsShown(std::string_view page) const;
  void TutorialSetShown(std::string_view page);

 private:
  void Explain(SlidePopup& popup, const std::string& page);
  void Tutorial_Click(std::string_view answer);

  Chapter& chapter_;
  Ui& ui_;
};

}  // namespace wendlecott
