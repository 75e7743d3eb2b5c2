// The buttons of the submarine's control panel. Each belongs in its own socket, turned until its sign
// stands upright. Levers between the sockets swap what is in them.
#pragma once

#include "levels/common/swap_board.h"
#include "levels/common/turn_board.h"

namespace wendlecott {

class PanelButtons {
 public:
  static constexpr int buttons = 10;  // and as many sockets; all are counted from 1
  static constexpr int swaps = 9;
  struct Link {
    int from;
    int to;
  };
  static Link LinkOf(int swap);

  PanelButtons();

  int SocketOf(int button) const { return sockets_.PlaceOf(button); }
  int ButtonIn(int socket) const { return sockets_.PieceOn(socket); }
  int TurnsOf(int button) const { return turns_.PositionOf(button); }  // quarters, from 0 to 3
  bool IsRight(int button) const { return SocketOf(button) == button && turns_.IsRight(button); }
  void Swap(int swap);
  void Turn(int button) { turns_.Turn(button); }
  void Reset() { *this = {}; }
  void Solve();
  bool IsSolved() const { return sockets_.IsSolved() && turns_.IsSolved(); }

  Value Save() const;
  // What can't be such a panel gives a new one.
  void Load(const Value& saved);

 private:
  SwapBoard sockets_;
  TurnBoard turns_;
};

}  // namespace wendlecott
