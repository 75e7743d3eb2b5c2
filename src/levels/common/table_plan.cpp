/*
 * Hands the chapter's plan two sorts of entries for a place: steps, which carry an event, what
 * must come before it and what it takes or gives, and bare expectations that an event happens at
 * some time. The corners come first, their steps told through the site; then the rows of the table
 * itself go straight to the plan.
 */
#include "levels/common/table_plan.h"

#include <utility>

namespace wendlecott {

namespace {

void TellCorner(const Site& site, const Corner& corner) {
  const auto tell = [&](Plan::Part part) { site.Tell(corner, std::move(part)); };
  for (const PickupRow& row : corner.pickups) {
    tell({.event = row.event, .after = row.after, .gives = {ItemOf(row)}});
  }
  for (const UseRow& row : corner.uses) {
    // Just names with "inv_" count as needed items: "inv_rope" is listed, while "rope" gives an
    // empty list.
    const std::string item = ItemOf(row);  // or a thing that lies there
    tell({.event = row.event,
          .after = NeedsOf(row),
          .items = item.starts_with("inv_") ? Names{item} : Names()});
  }
  for (const LookRow& row : corner.looks) tell({.event = row.event, .after = NeedsOf(row)});
  for (const NoteRow& row : corner.notes) {
    // A note without an event is no step, but Expect still names its times.
    if (!row.event.empty()) tell({.event = row.event, .after = row.after});
  }
  if (!corner.closeup) return;
  const CloseUpRow& closeup = *corner.closeup;
  for (const PuzzleRow& row : closeup.puzzles) tell({.event = WinOf(row), .after = row.after});
  if (closeup.search) {
    tell({.event = corner.SearchWin(),
          .after = closeup.search->after,
          .gives = OneOrNone(closeup.search->gives)});
  }
  // A number of 0 means that no coin lies here.
  if (closeup.coin.number > 0) tell({.event = EventOf(closeup.coin), .after = closeup.coin.after});
}

// What is no need of a step, and yet must happen some time.
void Expect(Plan& plan, const Corner& corner) {
  for (const PickupRow& row : corner.pickups) plan.Expect(row.with_it);
  for (const UseRow& row : corner.uses) {
    for (const Names* events : {&row.stays_until, &row.with_it, &row.tap_takes}) plan.Expect(*events);
  }
  for (const LookRow& row : corner.looks) plan.Expect(row.with_it);
  for (const NoteRow& row : corner.notes) {
    // Pickups pass their needs on with their step; a note may have no step, so its after is
    // expected here as well.
    for (const Names* events : {&row.after, &row.until, &row.with_it}) plan.Expect(*events);
  }
  const auto expect_times = [&plan](const auto& rows) {
    for (const auto& row : rows) plan.Expect(row.after), plan.Expect(row.until);
  };
  expect_times(corner.taps);
  expect_times(corner.scenery);
  if (!corner.closeup) return;
  expect_times(corner.closeup->seen);
  expect_times(corner.closeup->ambience);
}

}  // namespace

void TellPlan(const Site& site) {
  Plan& plan = site.story.plan;
  const PlaceTable& table = site.table;
  const std::string& room = site.room;
  for (const Corner& corner : site.corners) {
    TellCorner(site, corner);
    Expect(plan, corner);
  }
  for (const ArrivalRow& row : table.arrivals) plan.Expect(row.after);
  for (const TrackRow& row : table.ambience) plan.Expect(row.after), plan.Expect(row.until);
  plan.Expect(OneOrNone(table.asleep_until));
  plan.Expect(OneOrNone(table.dark_until));
  // Either name may be empty and is then left out; both wait for asleep_until.
  for (const std::string& event : {table.collectible, table.morph}) {
    if (!event.empty()) plan.Add({.event = event, .room = room, .after = OneOrNone(table.asleep_until)});
  }
  for (const SceneRow& row : table.scenes) {
    plan.Add({.event = row.event, .room = room, .after = row.after, .gives = row.gives});
  }
  for (const GiftRow& row : table.gifts) plan.Add({.event = row.event, .gives = row.items});
  for (const WayRow& row : table.ways) {
    // Such a way makes two steps with the same needs: "ho_attic" adds "opn_attic" before the way's
    // own end.
    if (GetObjectPrefix(row.to) == "ho") {
      plan.AddWay({.event = Join("opn_", GetObjectName(row.to)), .room = room, .after = row.after});
    }
    plan.AddWay({.event = EndOf(row), .room = room, .after = row.after});
  }
  if (table.clue_search) {
    // The win waits just for the beginning, and through it for the needs of the search.
    const std::string begin = BeginOf(*table.clue_search);
    plan.Add({.event = begin, .room = room, .after = table.clue_search->after});
    plan.Add({.event = WinOf(*table.clue_search), .room = room, .after = {begin}});
  }
}

}  // namespace wendlecott
