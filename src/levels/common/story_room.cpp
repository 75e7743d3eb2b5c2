#include "levels/common/story_room.h"

#include "core/names.h"

namespace wendlecott {

StoryRoom::StoryRoom(Story& story, std::string name, const PlaceTable& table)
    : Room(std::move(name)), story_(story), place_(story, table, Name()) {}

void StoryRoom::Init() {
  place_.Init();
  if (Name().empty()) return;
  const std::string short_name(GetObjectName(Name()));
  story_.events.AddSubscriber(Join("opn_", short_name),
                              [this, short_name] { story_.rules.map_marks.VisitMapRoom(short_name); });
}

void StoryRoom::PreOpen() {
  const std::string begun = Join("beg_", story_.name);
  if (!story_.Done(begun)) story_.Finish(begun);
  const std::string visited = Join("opn_", GetObjectName(Name()));
  if (!story_.Done(visited)) story_.progress.SetEventDone(visited);
  story_.events.CallEventHandler(visited);
  story_.moved_on.Send();
}

void StoryRoom::Open() {
  const PlaceTable& table = place_.Table();
  if (!table.ambience.empty()) story_.audio.EnvPlay(table.ambience, 1);
  if (table.open) table.open(story_);
}

bool StoryRoom::IsLookingAt(std::string_view closeup) const {
  return story_.ui.hud.item_panel.GetCurrentInv() == closeup ||
         (story_.closeups.GetCurrentSubRoom() == closeup && !story_.closeups.IsZooming());
}

PuzzleHost& StoryRoom::AddPuzzle(std::string name, std::string_view closeup, std::unique_ptr<Puzzle> puzzle) {
  puzzles_.push_back(std::make_unique<PuzzleHost>(story_, name, std::move(puzzle)));
  PuzzleHost& host = *puzzles_.back();
  const Object board = story_.scene.Find(Join("obj_", name, "_mmg"));
  host.Build(board ? board : story_.scene[closeup]);
  const auto add = [](Callback& hook, Callback call) {
    hook = [first = std::move(hook), call = std::move(call)] {
      if (first) first();
      call();
    };
  };
  CloseUpHooks& hooks = Name().empty() ? *story_.ui.hud.item_panel.HooksOf(GetObjectName(closeup))
                                       : *story_.closeups.HooksOf(closeup);
  place_.AddPuzzleHint(host.Win(), closeup);
  add(hooks.PreOpen, [&host] { host.Load(); });
  add(hooks.Open, [&host] { host.Enter(); });
  add(hooks.PreClose, [&host] { host.Hide(); });
  unlocked_.push_back(story_.moved_on.Subscribe([this, &host, name, closeup = std::string(closeup)] {
    if (IsLookingAt(closeup) && story_.rules.puzzles.Current() != name) host.Enter();
  }));
  return host;
}

PuzzleHost* StoryRoom::FindPuzzle(std::string_view win_event) const {
  for (const auto& host : puzzles_) {
    if (host->Win() == win_event) return host.get();
  }
  return nullptr;
}

void StoryRoom::Reset(std::string_view win_event) {
  if (PuzzleHost* host = FindPuzzle(win_event)) host->Reset();
}

void StoryRoom::Skip(std::string_view win_event) {
  if (PuzzleHost* host = FindPuzzle(win_event)) host->Skip();
}

}  // namespace wendlecott
