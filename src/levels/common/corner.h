// A corner of a place: one close-up with its rows, or the room itself. What the things of a row are called
// follows from the corner's name.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "levels/common/place_table.h"
#include "services/collections.h"

namespace wendlecott {

inline std::string ItemOf(const PickupRow& row) {
  return row.gives.empty() ? Join("inv_", GetObjectName(row.event)) : row.gives;
}
inline std::string ItemOf(const UseRow& row) {
  return row.item.empty() ? Join("inv_", GetObjectName(row.event)) : row.item;
}

struct Corner {
  const CloseUpRow* closeup = nullptr;  // none for the room itself
  std::string name;                     // "roses", "park"
  Names after;                          // nothing can be done there before
  const std::vector<PickupRow>& pickups;
  const std::vector<UseRow>& uses;
  const std::vector<LookRow>& looks;
  const std::vector<NoteRow>& notes;
  const std::vector<TapRow>& taps;
  const std::vector<SceneryRow>& scenery;

  std::string NameOf(std::string_view thing) const { return Join("spr_", name, "_", thing); }
  std::string ObjectOf(const PickupRow& row) const {
    return row.object.empty() ? NameOf(GetObjectName(row.event)) : row.object;
  }
  // It looks like the item that it gives.
  std::string ThingOf(const PickupRow& row) const {
    return std::string(GetObjectName(row.own_look ? ObjectOf(row) : ItemOf(row)));
  }
  std::string ObjectOf(const UseRow& row) const {
    return row.object.empty() ? Join("obj_", name, "_", row.event) : row.object;
  }
  std::string ObjectOf(const LookRow& row) const {
    return row.object.empty() ? Join("obj_", name, "_", row.event) : row.object;
  }
  std::string ObjectOf(const NoteRow& row) const { return NameOf(row.name); }
  // Each with what is on it.
  std::map<std::string, Names> Doors() const;
  std::string Coin() const { return NameOf("collect"); }
  // What the small search of a close-up ends with.
  std::string SearchWin() const { return Join("win_", name); }
  // What must be done in a close-up, beside taking things, before nothing is left to do there.
  Names Work() const;
};

inline std::string EventOf(const CoinRow& row) {
  return Join(Collections::coin_event, std::to_string(row.number));
}
inline std::string WinOf(const PuzzleRow& row) {
  return Join("win_", row.name);
}
inline bool LeadsToRoom(const WayRow& row) {
  return GetObjectPrefix(row.to) == "rm";
}
// The event that ends what lies behind a way: a room counts as seen, a scene or a puzzle as won.
inline std::string EndOf(const WayRow& row) {
  return Join(LeadsToRoom(row) ? "opn_" : "win_", GetObjectName(row.to));
}
inline std::string BeginOf(const ClueSearchRow& row) {
  return Join("see_start_cluesearchmode_", row.number);
}
inline std::string WinOf(const ClueSearchRow& row) {
  return Join("win_cluesearchmode_", row.number);
}

// Of a way that leads out of the room.
inline std::string GateOf(const WayRow& row, std::string_view room) {
  return Join("g", GetObjectPrefix(row.to), "_", room, "_", GetObjectName(row.to));
}

inline std::string BoardOf(const PuzzleRow& row) {
  return Join("obj_", row.name, row.name.ends_with("_mmg") ? "" : "_mmg");
}

// What shows from the room that a thing still lies in its close-up.
inline std::string CopyOf(const Corner& corner, std::string_view thing, std::string_view room) {
  return Join("spr_", room, "_", corner.name, "_", thing);
}

// The room itself comes first, under its short name; complex items lie in none.
std::vector<Corner> CornersOf(const PlaceTable& table, std::string_view room);

// All that must have happened before a use or a look: what brings its place, and what it needs beside that.
template <class Row>
Names NeedsOf(const Row& row) {
  Names events = row.after;
  events.insert(events.end(), row.needs.begin(), row.needs.end());
  return events;
}

// Of a use with its group.
Names EventsOf(const UseRow& row);

// Whether the item of a use is seen where it was put, and the picture that shows it there, by the name of its
// close-up.
inline bool Stays(const UseRow& row) {
  return row.stays || !row.stays_until.empty();
}
inline std::string PutThere(std::string_view closeup, std::string_view event) {
  return Join("spr_", closeup, "_", GetObjectName(event));
}

// An event that a table may leave out.
inline Names OneOrNone(const std::string& event) {
  return event.empty() ? Names() : Names{event};
}

}  // namespace wendlecott
