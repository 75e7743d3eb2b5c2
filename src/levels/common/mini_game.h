// A puzzle that fills the screen as a place of its own, "mg_<name>". The player comes from a room of the
// story, may leave and go on later, and is sent on once the puzzle is solved.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "levels/common/place_table.h"
#include "levels/common/puzzle.h"

namespace wendlecott {

struct MiniGameTable {
  std::string name;           // "compartments"
  std::string host;           // "rm_park", with the gate "gmg_park_compartments"
  std::string leads_to = {};  // after the win; the host when left out

  // The way back before the win, "grm_compartments_park".
  bool has_way_back = true;
  Vec way_back = {930, 560};
  // Places that the map bars meanwhile, by their short names.
  std::vector<std::string> barred = {};

  std::string backdrop = "#3b3244 #17131f";
  bool is_dangerous = false;  // as its music tells, except in a replay
  // When left out, that of the room goes on.
  Names ambience = {};
  std::optional<Names> replay_ambience = {};  // the same when left out

  // What happens after the win, when the player is not sent on at once.
  Deed won = {};
};

// The same table and puzzle serve the replays.
std::unique_ptr<Room> MakeMiniGame(Story& story, MiniGameTable table, std::unique_ptr<Puzzle> puzzle);

}  // namespace wendlecott
