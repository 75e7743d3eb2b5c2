/*
 * Derives flat rows, corners and name lists from the tables of a place. UseRows splits a use with
 * a group into one row for each event of the group, so that later code meets single events.
 * CornersOf binds a corner to the row vectors of its table by reference, so the table must outlive
 * the corners. Work and Doors walk those vectors and build event and object names from them.
 */
#include "levels/common/corner.h"

#include "platform/shapes.h"

namespace wendlecott {

Spot::Spot(const DrawnPlace& drawn)
    : at(drawn.frame.Middle()), size{drawn.frame.w, drawn.frame.h}, depth(drawn.depth * Nearer::each_drawn) {}

UseRows::UseRows(std::initializer_list<UseRow> rows) {
  for (const UseRow& row : rows) {
    if (row.group.empty()) push_back(row);
    // A group of a, b and c becomes three rows; the one for b has its acts passed through OnceAll
    // with {a, c}. An empty group adds nothing here, as its row was copied above.
    for (const UseOfGroup& use : row.group) {
      UseRow& own = emplace_back(row);
      own.event = use.event;
      own.at = use.at;
      if (!use.sound.empty()) own.sound = use.sound;
      own.remark = use.remark;
      Names others = EventsOf(row);
      std::erase(others, use.event);
      for (Acts* acts : {&own.shows, &own.then}) {
        for (Act& act : *acts) act = OnceAll(others, act);
      }
    }
  }
}

Names EventsOf(const UseRow& row) {
  if (row.group.empty()) return {row.event};
  Names events;
  for (const UseOfGroup& use : row.group) events.push_back(use.event);
  return events;
}

Names Corner::Work() const {
  Names work;
  for (const UseRow& row : uses) work.push_back(row.event);
  for (const LookRow& row : looks) {
    if (!row.optional) work.push_back(row.event);
  }
  for (const NoteRow& row : notes) {
    if (!row.event.empty()) work.push_back(row.event);
  }
  // Only for a corner with a close-up: the pointer is null for the room itself.
  for (const PuzzleRow& row : closeup->puzzles) work.push_back(WinOf(row));
  if (closeup->search) work.push_back(SearchWin());
  return work;
}

std::map<std::string, Names> Corner::Doors() const {
  std::map<std::string, Names> doors;
  for (const UseRow& row : uses) {
    Names& things = doors[row.on];
    things.push_back(ObjectOf(row));
    if (Stays(row)) things.push_back(PutThere(name, row.event));
  }
  for (const LookRow& row : looks) doors[row.on].push_back(ObjectOf(row));
  for (const TapRow& row : taps) doors[row.on].push_back(row.object);
  // Rows that lie on nothing were gathered under the empty name.
  doors.erase("");
  return doors;
}

std::vector<Corner> CornersOf(const PlaceTable& table, std::string_view room) {
  std::vector<Corner> corners;
  const auto add = [&corners](const CloseUpRow* closeup, std::string_view name, Names after,
                              const auto& rows) {
    corners.push_back({closeup, std::string(name), std::move(after), rows.pickups, rows.uses, rows.looks,
                       rows.notes, rows.taps, rows.scenery});
  };
  if (!room.empty()) add(nullptr, room, {}, table);
  for (const CloseUpRow& row : table.closeups) {
    Names after = row.after;
    // Holds back the close-ups alone; the room's own corner has an empty list.
    if (!table.asleep_until.empty()) after.push_back(table.asleep_until);
    add(&row, row.name, std::move(after), row);
  }
  return corners;
}

}  // namespace wendlecott
