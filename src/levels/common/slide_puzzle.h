// A board on which numbered pieces slide, as the player sees it. It lies on a lid or a clasp, which opens
// when each piece has its place.
#pragma once

#include <string>
#include <vector>

#include "levels/common/board_motions.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/slide_board.h"

namespace wendlecott {

struct SlideLooks {
  std::string name;  // of a piece, before its number
  std::string board;
  double board_size;
  std::string piece;
  double piece_size;
  std::vector<Vec> cells;  // from the middle of the board
  Vec mark;                // from the middle of a cell: the number of the piece that belongs there
  std::string slide_sound;
  std::string open_sound;
  double fold_time;        // while it goes
  double skip_time = 0.7;  // from the skip until then
  double opening_time = opens_unseen;
};

class SlidePuzzle : public BoardPuzzle<SlideBoard> {
 public:
  void Build(Object parent) override;
  void Skip() override;
  void GiveWay(Callback end) override;

 protected:
  SlidePuzzle(Story& story, SlideBoard board, const SlideLooks& looks);

 private:
  void AddPiece(int piece);
  void Press(int piece);
  void Slide(int piece) const;
  void Draw() override;

  Object Piece(int piece) const { return pieces_[static_cast<std::size_t>(piece - 1)]; }
  Vec PlaceOf(int piece) const { return looks_.cells[static_cast<std::size_t>(Board().CellOf(piece))]; }

  const SlideLooks& looks_;
  Object lid_;
  std::vector<Object> pieces_;
};

}  // namespace wendlecott
