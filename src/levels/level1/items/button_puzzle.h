// The puzzle on the wallet's clasp, as the player sees it.
#pragma once

#include "levels/common/puzzle.h"
#include "levels/level1/items/button_board.h"

namespace wendlecott {

class ButtonPuzzle : public Puzzle {
 public:
  explicit ButtonPuzzle(Story& story) : story_(story) {}

  void Build(Object parent) override;
  void Load(const Value& saved) override;
  Value Save() const override { return board_.Save(); }
  void Reset() override;
  void Skip() override;

 private:
  void Click(int button);
  void PlaceAll() const;
  void Slide(int button, int cell, Callback end = {}) const;
  void OpenClasp() const;

  Story& story_;
  ButtonBoard board_;
  Object clasp_;                                          // holds the board, and opens with it
  std::array<Object, ButtonBoard::buttons + 1> buttons_;  // the first one stays empty
};

}  // namespace wendlecott
