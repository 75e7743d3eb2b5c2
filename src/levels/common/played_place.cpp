/*
 * Turns the rows of a site into live objects. The constructor takes the site over and tells its
 * plan. Init binds the rows by kind, gives the scenery to the presence, binds the close-ups with
 * their puzzles and searches, and only then starts the happenings and the presence. The handlers
 * made here keep references to the site's rows and to the puzzle hosts, so the place has to
 * outlive them.
 */
#include "levels/common/played_place.h"

#include <utility>

#include "levels/common/clicks.h"
#include "levels/common/pointing.h"
#include "levels/common/stage.h"
#include "levels/common/table_plan.h"
#include "levels/common/ways.h"
#include "services/rules.h"

namespace wendlecott {

PlayedPlace::PlayedPlace(std::unique_ptr<Site> site) : site_(std::move(site)), happenings_(*site_) {
  TellPlan(*site_);
}

void PlayedPlace::Init() {
  SetStage(*site_);
  BindWays(*site_);
  BindPickups(*site_);
  BindUses(*site_);
  BindClicks(*site_, happenings_);
  BindPointing(*site_);
  for (const Corner& corner : site_->corners) {
    for (const SceneryRow& row : corner.scenery) {
      site_->presence.AddScenery(corner.NameOf(row.name), row,
                                 row.covers ? Presence::Kind::Thing : Presence::Kind::Picture);
    }
    if (corner.closeup) BindCloseUp(corner);
  }
  happenings_.Init();
  // Start subscribes and shows only what has been added by now, so scenery and puzzle boards have
  // to come before it.
  site_->presence.Start();
}

void PlayedPlace::BindCloseUp(const Corner& corner) {
  const CloseUpRow& row = *corner.closeup;
  if (row.open) site_->HooksOf(row.name).Open = [this, &row] { row.open(site_->story); };
  for (const PuzzleRow& puzzle : row.puzzles) Bind(corner, puzzle);
  if (row.search) searches_.push_back(std::make_unique<SmallSearch>(*site_, corner));
  site_->BindWayTo(corner);
}

void PlayedPlace::Bind(const Corner& corner, const PuzzleRow& row) {
  Story& story = site_->story;
  // The host lies on the heap, so the references kept by the handlers below stay good when the
  // vector grows.
  puzzles_.push_back(std::make_unique<PuzzleHost>(story, row.name, row.make(story)));
  PuzzleHost& host = *puzzles_.back();
  const Object board = story.scene[row.comes ? BoardOf(row) : site_->CloseUpOf(corner.name)];
  host.Build(board);
  if (row.comes) site_->presence.Add(board.Name(), {row.after, {host.WinEvent()}});
  for (const std::string& event : row.comes ? row.after : Names()) {
    board.SetScale(0);  // what covers it may still be on its way
    // Each event in after has its own handler, but the board grows from 0 to 1 only when the win
    // is due.
    story.events.AddSubscriber(event, [&story, &host, board] {
      constexpr double board_time = 0.5;
      if (!story.IsDue(host.WinEvent())) return;
      if (story.IsLoading()) board.SetScale(1);
      if (board.Scale().x == 1) return;  // it was seen behind what has covered it
      board.Animate(Property::Scale, {{0, evenly, 0, 0}, {board_time, softly, 1, 1}});
    });
  }
  site_->AddHint(corner, host.WinEvent(), HintType::Win);
  host.gives_way = [this, &host] { site_->presence.ShowAhead(host.WinEvent()); };
  host.won = [&story, &row] { Perform(story, row.then); };

  CloseUpHooks& hooks = site_->HooksOf(corner.name);
  Append(hooks.PreOpen, [&host] { host.Load(); });
  Append(hooks.Open, [&host] { host.Enter(); });
  Append(hooks.PreClose, [&host] { host.Hide(); });
  // A puzzle that comes due while its close-up is already open gets its buttons here; Enter itself
  // turns away one that is solved or done.
  listens_.push_back(story.moved_on.Subscribe([this, &host, &corner, &row] {
    if (site_->IsOpen(corner.name) && site_->story.rules.puzzles.Current() != row.name) host.Enter();
  }));
}

PuzzleHost* PlayedPlace::FindPuzzle(std::string_view win_event) const {
  for (const auto& host : puzzles_) {
    if (host->WinEvent() == win_event) return host.get();
  }
  return nullptr;
}

}  // namespace wendlecott
