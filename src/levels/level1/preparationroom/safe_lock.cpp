#include "levels/level1/preparationroom/safe_lock.h"

#include <algorithm>

namespace wendlecott {

SafeLock::Drag SafeLock::DraggedBy(int arm) {
  constexpr std::array<Drag, arms> drags = {{{1, -1}, {2, 1}, {0, 1}}};
  return drags[static_cast<std::size_t>(arm)];
}

void SafeLock::Turn(int arm) {
  const auto move = [this](int which, int step) {
    int& position = state_[static_cast<std::size_t>(which)];
    position = (position - 1 + step + positions) % positions + 1;
  };
  move(arm, 1);
  move(DraggedBy(arm).arm, DraggedBy(arm).step);
}

bool SafeLock::Load(const Value& saved) {
  const Value::List& items = saved.Items();
  if (items.size() != state_.size()) return false;
  State state;
  std::transform(items.begin(), items.end(), state.begin(),
                 [](const Value& item) { return item.Whole(1, positions, 0); });
  if (std::count(state.begin(), state.end(), 0) > 0) return false;
  // Every turn leaves this sum as it is, up to whole turns; any other one could never be opened.
  if ((state[0] + state[1] - state[2] - 1 + positions) % positions != 0) return false;
  state_ = state;
  return true;
}

}  // namespace wendlecott
