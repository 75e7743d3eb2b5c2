/*
 * Turns each way of a place's table into a step for the hints and, unless the way opens by itself,
 * into a gate to press, with its cursor, tooltip and time of presence. A gate to a room stays once
 * it is open; one to a search or puzzle goes when its end event is done. Table order counts where
 * rows share an end.
 */
#include "levels/common/ways.h"

#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// It points to the side of the picture at which a way lies, or into it.
Cursor CursorAt(Vec way) {
  constexpr Rect middle = {180, 0, 664, 560};
  // The bottom is tested first: a way at (900, 593) gives Down, though it also lies right of 844.
  if (way.y > middle.h) return Cursor::Down;
  if (way.x < middle.x) return Cursor::Left;
  return way.x > middle.x + middle.w ? Cursor::Right : Cursor::Up;
}

void Bind(Site& site, const WayRow& row) {
  Story& story = site.story;
  const std::string_view target = GetObjectName(row.to);
  const std::string gate = GateOf(row, site.name), end = EndOf(row);
  Steps& steps = story.rules.steps;
  const bool leads_to_room = LeadsToRoom(row);
  // The step keeps a reference to the row, so the table has to outlive it.
  steps.AddWay(site.room, row.to, [&story, &row, stays = leads_to_room && !row.by_itself, end] {
    return story.AllDone(row.after) && (stays || !story.Done(end));
  });
  if (row.by_itself) return steps.AddHint(end, {.type = HintType::Win, .room = site.room});

  const Object way = story.scene[gate];
  way.On(Touch::Press, [&row, &story] { story.rules.gates.Leave(row.to); });
  story.rules.gates.BindHover(way, leads_to_room ? CursorAt(way.Position()) : Cursor::Up,
                              [&story, name = Join("pop_", target)] { story.ui.tooltip.Show(name); });
  if (!leads_to_room) {
    const Presence::Time open = {row.after, {end}};
    site.presence.Add(gate, open);
    site.presence.Add(story.rules.gates.AddSparkles(way), open, Presence::Kind::Picture);
    return steps.AddHint(end, {.type = HintType::Win, .room = site.room, .closeup = row.to, .gate = gate});
  }
  site.presence.Add(gate, {row.after});
  // Any of the events may be the last to happen, so each is watched.
  for (const std::string& event : row.after) {
    story.events.AddSubscriber(
        event,
        [&story, way] {
          if (way.Active()) story.rules.touch.LightExit(Join(way.Name(), "_focus"));
        },
        site.room);
  }
  // The first way that leads to a room is the one that a hint shows.
  if (!steps.HintOf(end)) steps.AddHint(end, {.type = HintType::Click, .room = site.room, .use_place = gate});
}

}  // namespace

void BindWays(Site& site) {
  for (const WayRow& row : site.table.ways) Bind(site, row);
}

}  // namespace wendlecott
