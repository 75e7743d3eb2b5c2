/*
 * Keeps the board as one list, cell by cell, of the piece that lies there, with 0 for the free
 * cell, so a move is a swap of two entries and the neighbour lists decide which moves exist.
 */
#include "levels/common/slide_board.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace wendlecott {

SlideBoard::SlideBoard(std::vector<int> start, std::vector<std::vector<int>> beside)
    : start_(std::move(start)), beside_(std::move(beside)), cells_(start_) {}

int SlideBoard::CellOf(int piece) const {
  return static_cast<int>(std::find(cells_.begin(), cells_.end(), piece) - cells_.begin());
}

std::optional<int> SlideBoard::FreeBeside(int piece) const {
  const std::vector<int>& beside = beside_[static_cast<std::size_t>(CellOf(piece))];
  const auto free = std::find(beside.begin(), beside.end(), CellOf(0));
  return free == beside.end() ? std::nullopt : std::optional(*free);
}

bool SlideBoard::Slide(int piece) {
  const std::optional<int> free = FreeBeside(piece);
  if (!free) return false;
  std::swap(cells_[static_cast<std::size_t>(CellOf(piece))], cells_[static_cast<std::size_t>(*free)]);
  return true;
}

void SlideBoard::Solve() {
  // With four cells this fills in 1 2 3 4, and the last entry then becomes 0, which gives 1 2 3 0.
  std::iota(cells_.begin(), cells_.end(), 1);
  cells_.back() = 0;
}

bool SlideBoard::IsSolved() const {
  return cells_.back() == 0 && std::is_sorted(cells_.begin(), cells_.end() - 1);
}

void SlideBoard::Load(const Value& saved) {
  std::vector<int> cells;
  for (const Value& piece : saved.Items()) cells.push_back(piece.Whole(0, Count(), -1));
  // The same numbers as at the start must occur, each as often, in whatever order. A list of
  // another length fails too.
  const bool fits = std::is_permutation(cells.begin(), cells.end(), start_.begin(), start_.end());
  cells_ = fits ? std::move(cells) : start_;
}

}  // namespace wendlecott
