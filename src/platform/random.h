// The one source of chance. A seed makes a run repeatable.
#pragma once

#include <random>
#include <utility>
#include <vector>

namespace wendlecott {

class Random {
 public:
  explicit Random(unsigned seed) : engine_(seed) {}

  // A whole number from lowest to highest, both included. The same on every machine.
  int Whole(int lowest, int highest) {
    const auto span = static_cast<unsigned>(highest - lowest) + 1U;
    const unsigned limit = ~0U / span * span;  // beyond it some numbers would come more often
    unsigned drawn = limit;
    while (drawn >= limit) drawn = static_cast<unsigned>(engine_());
    return lowest + static_cast<int>(drawn % span);
  }
  // From 0 to below 1.
  double Fraction() { return static_cast<double>(engine_()) / 4294967296.0; }

  template <typename T>
  void Shuffle(std::vector<T>& items) {
    for (int last = static_cast<int>(items.size()) - 1; last > 0; --last) {
      std::swap(items[static_cast<std::size_t>(last)], items[static_cast<std::size_t>(Whole(0, last))]);
    }
  }

 private:
  std::mt19937 engine_;
};

}  // namespace wendlecott
