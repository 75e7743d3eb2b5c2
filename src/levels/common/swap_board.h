// The rules of a board on which two pieces at a time change places until each stands on its own. Pieces and
// places are counted from 1; piece 1 belongs on place 1.
#pragma once

#include <vector>

#include "platform/value.h"

namespace wendlecott {

class SwapBoard {
 public:
  // The place of each piece at the start. A fixed piece stands on its own place and stays there.
  explicit SwapBoard(std::vector<int> start, std::vector<int> fixed = {});

  int Count() const { return static_cast<int>(places_.size()); }
  int PlaceOf(int piece) const { return places_[static_cast<std::size_t>(piece - 1)]; }
  int PieceOn(int place) const;
  bool IsFixed(int piece) const;

  void Swap(int piece, int other);
  void Reset() { places_ = start_; }
  void Solve();
  bool IsSolved() const;

  // A list of places, piece by piece.
  Value Save() const;
  // What can't be this board gives the start.
  void Load(const Value& saved);

 private:
  std::vector<int> start_;
  std::vector<int> fixed_;
  std::vector<int> places_;
};

}  // namespace wendlecott
