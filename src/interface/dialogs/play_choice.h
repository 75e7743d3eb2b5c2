// Go on with a story, or start it anew. The bonus chapter appears here when the main story is won.
#pragma once

#include <array>

#include "interface/dialogs/dialog.h"

namespace wendlecott {

class PlayChoice : public Dialog {
 public:
  PlayChoice(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "playchoice") {}

  // The story that waits for the answer whether to start it anew.
  ProgressType resetprogress = ProgressType::Std;

 private:
  struct Panel {
    ProgressType type = ProgressType::Std;
    Object root = {};
    Object view = {};
    Object place = {};
    Object reset = {};
  };
  void Build() override;
  void Open(std::string_view) override;
  Panel AddPanel(ProgressType type);
  void Fill(const Panel& panel);
  void Play(ProgressType type);
  void Reset(ProgressType type);

  std::array<Panel, 2> panels_;  // the main story, the bonus chapter
};

}  // namespace wendlecott
