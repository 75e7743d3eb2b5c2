// The rules of the bicycle's basket: nine fields, each with a large sign and a small one inside it. Fields
// and signs count from 1.
#pragma once

#include <array>

#include "platform/value.h"

namespace wendlecott {

class SignFields {
 public:
  static constexpr int count = 9;  // three rows of three
  static constexpr int signs = 3;

  struct Field {
    int large = 0;  // 0 for none; without a large sign there is no small one
    int small = 0;
    friend bool operator==(const Field&, const Field&) = default;
  };
  const Field& At(int field) const { return fields_[static_cast<std::size_t>(field - 1)]; }

  // An empty field takes the sign as the large one, then one as the small one. On a full field the small sign
  // grows, and the new one comes inside it.
  void Paint(int field, int sign);
  void Clean(int field) { fields_[static_cast<std::size_t>(field - 1)] = {}; }

  bool IsSolved() const { return fields_ == solved; }
  void Solve() { fields_ = solved; }
  void Reset() { fields_ = {}; }

  Value Save() const;
  // What can't be such a board gives an empty one.
  void Load(const Value& saved);

 private:
  using Fields = std::array<Field, count>;
  static const Fields solved;
  Fields fields_ = {};
};

}  // namespace wendlecott
