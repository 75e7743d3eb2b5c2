// The lock of the truck's safe: four dials, each a ring and a disc that turn in eighths. A dial locks when
// both point up at the moment in which the pieces are joined.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

struct Dials {
  static constexpr int places = 8;
  struct Dial {
    int ring = 0;
    int disc = 0;
    bool locked = false;
    bool IsHome() const { return ring == 0 && disc == 0; }
    friend bool operator==(const Dial&, const Dial&) = default;
  };
  std::array<Dial, 4> dials = {{{1, 1}, {5, 0}, {3, 4}, {7, 2}}};

  static void Turn(int& part) { part = (part + 1) % places; }
  // Locks the dials that are home; true when that are all of them.
  bool Connect();

  bool IsSolved() const;
  void Solve() { dials.fill({.locked = true}); }
  void Reset() { *this = {}; }
  Value Save() const;
  // What can't be such a lock gives a new one.
  void Load(const Value& saved);
  friend bool operator==(const Dials&, const Dials&) = default;
};

}  // namespace wendlecott
