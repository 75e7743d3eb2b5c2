/*
 * Judges, saves and restores the four dials. Solved means locked, not merely pointing up, so
 * turning alone doesn't solve it.
 */
#include "levels/level1/compartments/dials.h"

#include <algorithm>

namespace wendlecott {

bool Dials::Connect() {
  // Sets the flag both ways, so a dial away from home would lose its lock.
  for (Dial& dial : dials) dial.locked = dial.IsHome();
  return IsSolved();
}

bool Dials::IsSolved() const {
  return std::all_of(dials.begin(), dials.end(), [](const Dial& dial) { return dial.locked; });
}

Value Dials::Save() const {
  Value saved;
  for (const Dial& dial : dials) {
    saved["state_big"].MakeList().push_back(dial.ring);
    saved["state_small"].MakeList().push_back(dial.disc);
    saved["middle_complete"].MakeList().push_back(dial.locked);
  }
  return saved;
}

void Dials::Load(const Value& saved) {
  Reset();
  const Value::List &rings = saved["state_big"].Items(), &discs = saved["state_small"].Items(),
                    &locked = saved["middle_complete"].Items();
  // Filled apart from the real lock, so that a bad entry leaves the fresh one from Reset() and not
  // a mixture.
  Dials loaded;
  const std::size_t count = loaded.dials.size();
  if (rings.size() != count || discs.size() != count || locked.size() != count) return;
  for (std::size_t i = 0; i < count; ++i) {
    Dial& dial = loaded.dials[i];
    dial = {rings[i].Whole(0, places - 1, -1), discs[i].Whole(0, places - 1, -1), locked[i].Flag()};
    // Refuses parts outside 0 to 7, which came back as -1, and a locked dial that isn't home.
    if (dial.ring < 0 || dial.disc < 0 || (dial.locked && !dial.IsHome())) return;
  }
  *this = loaded;
}

}  // namespace wendlecott
