// The trap's rules: each page asks for three symbols, and two stones bear the two halves of a symbol. A stone
// that doesn't belong to the page on top springs the trap.
#pragma once

#include <array>
#include <string_view>

#include "platform/value.h"

namespace wendlecott {

class SignStones {
 public:
  static constexpr int stone_count = 22;
  static constexpr int symbol_count = 9;
  static constexpr int page_count = 3;

  // Stones and symbols are counted from 1, as on the drawings.
  struct Symbol {
    int first;
    int second;
  };
  static Symbol StonesOf(int symbol);
  static int PageOf(int symbol) { return (symbol - 1) / 3 + 1; }
  // A stone's sign: a line through the dots of a grid of three by three, 0 to 8 row by row.
  static std::string_view SignOf(int stone);

  enum class Press { Wrong, Half, Symbol, Page, Solved };
  // A wrong stone changes nothing yet: the trap has to spring first, and Reset follows.
  Press PressStone(int stone);
  // The symbol of the page on top that a stone belongs to, or 0.
  int SymbolAt(int stone) const;

  // Turned pages keep their stones.
  void Reset();

  bool IsPressed(int stone) const { return pressed_[static_cast<std::size_t>(stone - 1)]; }
  bool IsDrawn(int symbol) const;
  int Page() const { return page_; }  // the one on top

  Value Save() const;
  // A fresh board when the value can't be one.
  void Load(const Value& saved);

 private:
  bool IsPageDone() const;
  void Set(int symbol, bool pressed);

  std::array<bool, stone_count> pressed_ = {};
  int page_ = 1;
};

}  // namespace wendlecott
