/*
 * Connects rooms and complex items to the place that plays their table. TableRoom hands set-up,
 * puzzle calls and dropped items to its PlayedPlace, while StoryRoom adds what happens when a room
 * is entered: the steps are marked, then the place's happenings run.
 */
#include "levels/common/story_room.h"

#include "core/names.h"
#include "levels/common/played_place.h"
#include "services/rules.h"

namespace wendlecott {

TableRoom::TableRoom(Story& story, std::string name, std::unique_ptr<Site> site)
    : Room(std::move(name)), story_(story), place_(std::make_unique<PlayedPlace>(std::move(site))) {}

TableRoom::~TableRoom() = default;

void TableRoom::Init() {
  place_->Init();
}

void TableRoom::Reset(std::string_view win_event) {
  // A win event that belongs to no puzzle here is ignored.
  if (PuzzleHost* host = place_->FindPuzzle(win_event)) host->Reset();
}

void TableRoom::Skip(std::string_view win_event) {
  if (PuzzleHost* host = place_->FindPuzzle(win_event)) host->Skip();
}

bool TableRoom::UseItem(const std::string& item, Object dragged) {
  return place_->UseItem(item, dragged);
}

const PlaceTable& TableRoom::Table() const {
  return place_->Table();
}

StoryItems::StoryItems(Story& story, const PlaceTable& table)
    : TableRoom(story, "", MakeItemSite(story, table)) {}

StoryRoom::StoryRoom(Story& story, const std::string& name, const PlaceTable& table)
    : TableRoom(story, name, MakeRoomSite(story, table, name)) {
  story.plan.AddRoom(name);
}

void StoryRoom::Init() {
  TableRoom::Init();
  const std::string short_name(GetObjectName(Name()));
  story_.events.AddSubscriber(Join("opn_", short_name),
                              [this, short_name] { story_.rules.map_marks.Visit(short_name); });
}

// The chapter's beginning is finished once, and only if the chapter lists it. The visit is marked
// once too, but its event and moved_on go out on each entry, so their subscribers must bear
// repeats. Marking comes first, so they find the visit done.
void StoryRoom::PreOpen() {
  const std::string begun = Join("beg_", story_.name), visited = Join("opn_", GetObjectName(Name()));
  if (story_.StepOf(begun) && !story_.Done(begun)) story_.Finish(begun);
  if (!story_.Done(visited)) story_.progress.SetDone(visited);
  story_.events.Fire(visited);
  story_.moved_on.Send();
  place_->GetHappenings().PreOpen();
}

void StoryRoom::Open() {
  place_->GetHappenings().Open();
}

bool StoryRoom::CluesFound() {
  place_->GetHappenings().GoOn();
  return true;
}

}  // namespace wendlecott
