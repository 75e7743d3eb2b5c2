/*
 * Keeps the panel as two boards, one for the sockets of the buttons and one for their quarter
 * turns, and both have to be right. A lever is known by its two sockets, so Swap first asks which
 * buttons are in them. Save and Load turn the list of sockets around, because the saved one runs
 * by socket and not by button.
 */
#include "levels/levelext/turningon/panel_buttons.h"

namespace wendlecott {

namespace {

// From the socket of each button to the button in each socket, and back.
Value Turned(const Value& list) {
  Value::List turned(PanelButtons::buttons);
  int number = 0;
  for (const Value& item : list.Items()) {
    const int other = item.Whole(1, PanelButtons::buttons, 0);
    if (other == 0) return {};
    // Sockets {3, 1, 2} would become {2, 3, 1}. A socket named twice keeps the later button and
    // leaves another place empty.
    turned[static_cast<std::size_t>(other - 1)] = ++number;
  }
  return turned;
}

}  // namespace

PanelButtons::Link PanelButtons::LinkOf(int swap) {
  static constexpr Link links[swaps] = {{1, 6}, {1, 7}, {2, 7}, {3, 7}, {3, 8},
                                        {3, 9}, {4, 9}, {5, 9}, {5, 10}};
  return links[swap - 1];
}

PanelButtons::PanelButtons()
    : sockets_({3, 5, 7, 1, 8, 10, 2, 9, 4, 6}),
      turns_({0, 3}, {1, 3, 0, 1, 2, 0, 0, 3, 1, 2}, {1, 0, 2, 2, 3, 2, 3, 0, 1, 0}) {}

void PanelButtons::Swap(int swap) {
  const auto [from, to] = LinkOf(swap);
  sockets_.Swap(ButtonIn(from), ButtonIn(to));
}

void PanelButtons::Solve() {
  sockets_.Solve();
  turns_.Solve();
}

Value PanelButtons::Save() const {
  Value saved;
  saved["cell_state"] = Turned(sockets_.Save());
  saved["button_state"] = turns_.Save();
  return saved;
}

void PanelButtons::Load(const Value& saved) {
  sockets_.Load(Turned(saved["cell_state"]));
  turns_.Load(saved["button_state"]);
  // Whatever a board didn't take over as saved shows here as a difference, and then both start
  // anew, not just one.
  if (Save() != saved) Reset();
}

}  // namespace wendlecott
