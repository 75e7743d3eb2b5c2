// The books of the study: eight, and the golden castle across their backs is in disorder.
#pragma once

#include <array>

#include "levels/common/swap_puzzle.h"

namespace wendlecott {

SwapBoard MixedBooks();

class BookSwap : public SwapPuzzle {
 public:
  explicit BookSwap(Story& story);

  void Build(Object parent) override;

 private:
  static constexpr int count = 8;
  Object Book(int book) const { return books_[static_cast<std::size_t>(book - 1)]; }
  Object LightOf(int book) const;

  void Draw() override;
  void ShowChoice(int book) override;
  double ShowSwap(int chosen, int other) override;
  double ShowSolution() override;
  void GiveWay(Callback end) override;

  Object shelf_;
  std::array<Object, count> books_;
};

}  // namespace wendlecott
