// What searches and puzzles that are places of their own have in common: the player comes from a room of the
// story, their host, and may go back there. In the replays they have names of their own, no way back and no
// reward, and a win leads to the menu's mystery room.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "levels/common/place_table.h"
#include "levels/common/story.h"
#include "services/rules.h"

namespace wendlecott {

// Of a search or a puzzle, in the records and as a place.
inline std::string NameIn(const Chapter& chapter, std::string_view name) {
  return chapter.IsReplay() ? AsReplay(name) : std::string(name);
}

// The stage behind it. A replay has no way back.
template <class Table>
PlaceTable StageOf(const Table& table, const Chapter& chapter, std::string way_back,
                   std::vector<NoteRow> notes = {}) {
  PlaceTable stage = {.notes = std::move(notes), .backdrop = table.backdrop};
  if (table.has_way_back && !chapter.IsReplay()) {
    stage.ways = {{.to = table.host, .at = table.way_back, .picture = std::move(way_back)}};
  }
  return stage;
}

// What is heard there.
template <class Table>
Names AmbienceOf(const Table& table, const Chapter& chapter) {
  const bool has_own = chapter.IsReplay() && table.replay_ambience;
  return has_own ? *table.replay_ambience : table.ambience;
}

// On the map the player stays with the host, also when a loaded game begins here. Some places are barred
// there until he leaves.
template <class Table>
void EnterOnMap(Story& story, const Table& table) {
  story.rules.map_marks.Visit(GetObjectName(table.host));
  for (const std::string& place : table.barred) story.rules.map_marks.Bar(place, true);
}
template <class Table>
void LeaveOnMap(Story& story, const Table& table) {
  for (const std::string& place : table.barred) story.rules.map_marks.Bar(place, false);
}

}  // namespace wendlecott
