#include "levels/common/story_room.h"

#include "core/names.h"

namespace wendlecott {

StoryRoom::StoryRoom(Story& story, std::string name, const PlaceTable& table)
    : Room(std::move(name)), story_(story), place_(story, table, Name()) {}

void StoryRoom::Init() {
  place_.Init();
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

}  // namespace wendlecott
