#include "levels/level1/trap/sign_stones.h"

namespace wendlecott {

namespace {

constexpr SignStones::Symbol symbols[] = {{2, 17}, {11, 13}, {9, 6},   {12, 4}, {1, 20},
                                          {3, 21}, {5, 15},  {18, 10}, {7, 22}};

// Two halves make a simple drawing: a house, a heart, a shield, an arrow, a gate. Lines never cross in one,
// for crossed lines with bent ends are a sign that nobody should meet here. No stone's sign lies in a symbol
// of another stone, so a symbol can be read in one way only.
constexpr std::string_view signs[] = {"1037", "3158", "4036", "3784", "4158", "4576", "0364", "2478",
                                      "4136", "1258", "4037", "3124", "4257", "1543", "4378", "1452",
                                      "3678", "1036", "3014", "1257", "4258", "2584"};

}  // namespace

SignStones::Symbol SignStones::StonesOf(int symbol) {
  return symbols[symbol - 1];
}

std::string_view SignStones::SignOf(int stone) {
  return signs[stone - 1];
}

int SignStones::SymbolAt(int stone) const {
  for (int symbol = 1; symbol <= symbol_count; ++symbol) {
    const auto [first, second] = StonesOf(symbol);
    if (PageOf(symbol) == page_ && (stone == first || stone == second)) return symbol;
  }
  return 0;
}

SignStones::Press SignStones::PressStone(int stone) {
  const int symbol = SymbolAt(stone);
  if (symbol == 0) return Press::Wrong;
  pressed_[static_cast<std::size_t>(stone - 1)] = true;
  if (!IsDrawn(symbol)) return Press::Half;
  if (!IsPageDone()) return Press::Symbol;
  if (page_ == page_count) return Press::Solved;
  ++page_;
  return Press::Page;
}

void SignStones::Reset() {
  for (int symbol = 1; symbol <= symbol_count; ++symbol) {
    if (PageOf(symbol) >= page_) Set(symbol, false);
  }
}

bool SignStones::IsDrawn(int symbol) const {
  const auto [first, second] = StonesOf(symbol);
  return IsPressed(first) && IsPressed(second);
}

bool SignStones::IsPageDone() const {
  for (int symbol = 1; symbol <= symbol_count; ++symbol) {
    if (PageOf(symbol) == page_ && !IsDrawn(symbol)) return false;
  }
  return true;
}

void SignStones::Set(int symbol, bool pressed) {
  const auto [first, second] = StonesOf(symbol);
  pressed_[static_cast<std::size_t>(first - 1)] = pressed_[static_cast<std::size_t>(second - 1)] = pressed;
}

Value SignStones::Save() const {
  return Value::Record{{"state", Value::List(pressed_.begin(), pressed_.end())}, {"stage", page_}};
}

void SignStones::Load(const Value& saved) {
  *this = {};
  const Value::List& pressed = saved["state"].Items();
  if (pressed.size() != stone_count) return;
  page_ = saved["stage"].Whole(1, page_count, 1);
  // The pages that were turned are done, and of the page on top only its own stones can be pressed.
  for (int symbol = 1; symbol <= symbol_count; ++symbol) {
    if (PageOf(symbol) < page_) Set(symbol, true);
  }
  for (std::size_t i = 0; i < pressed.size(); ++i) {
    if (pressed[i].Flag() && SymbolAt(static_cast<int>(i) + 1) != 0) pressed_[i] = true;
  }
  if (IsPageDone()) Reset();
}

}  // namespace wendlecott
