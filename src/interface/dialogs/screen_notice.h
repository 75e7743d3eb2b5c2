// Says that wide screen ("wide") or full screen could not be changed. At the start of the program it stands
// between the player and the first checks, which go on when it closes.
#pragma once

#include "interface/dialogs/dialog.h"

namespace wendlecott {

class ScreenNotice : public Dialog {
 public:
  ScreenNotice(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "togglescreen") {}

  void Close() override;

 private:
  void Build() override;
  void Open(std::string_view form) override;

  Object text_;
  Object button_;
};

}  // namespace wendlecott
