// Two balances side by side, with twelve weights that must level them. Each balance has two pans with three
// places; places and weights are numbered from 1, the places from left to right.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class Scales {
 public:
  static constexpr int count = 12;
  // The weights that the player brings; at first their places are empty.
  static constexpr int heavy_weight = 4;
  static constexpr int light_weight = 11;
  // In tenths, so that sums are exact.
  static constexpr std::array<int, count> masses = {30, 12, 13, 25, 14, 20, 22, 19, 18, 23, 16, 8};

  static constexpr int BalanceOf(int place) { return place <= count / 2 ? 0 : 1; }
  static constexpr int PanOf(int place) { return (place - 1) / 3 % 2; }

  int WeightOn(int place) const { return places_[static_cast<std::size_t>(place - 1)]; }
  int PlaceOf(int weight) const;  // 0 when it stands nowhere
  bool IsLifted(int weight) const { return lifted_ == weight; }
  bool Has(int weight) const { return PlaceOf(weight) > 0 || IsLifted(weight); }

  // Each weight that is there goes to the place of its own number.
  void Reset();
  void Solve();
  void Bring(int weight);
  void Lift(int weight);
  // The lifted weight takes a place, and what stood there goes where it came from. With no place (0) it goes
  // back.
  void Put(int place);

  // How far a beam hangs to its heavier side, in radians; to the left above 0.
  double Slant(int balance) const;
  // A weight in the player's hand does not count.
  bool IsLevel() const { return Difference(0) == 0 && Difference(1) == 0; }

  Value Save() const;
  // False, and nothing has changed, when this can't be a saved arrangement.
  bool Load(const Value& saved);

 private:
  using Places = std::array<int, count>;
  int& At(int place) { return places_[static_cast<std::size_t>(place - 1)]; }
  int Difference(int balance) const;

  Places places_ = {1, 2, 3, 0, 5, 6, 7, 8, 9, 10, 0, 12};
  int lifted_ = 0;
  int home_ = 0;
};

}  // namespace wendlecott
