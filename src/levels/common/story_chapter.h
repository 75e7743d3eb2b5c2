// A chapter of the story, told by its table: the places, the items and the order of the steps.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "interface/atlas.h"
#include "levels/common/story_room.h"

namespace wendlecott {

struct ChapterTable {
  std::string name;        // "level1"
  std::string start_room;  // "rm_park"
  // All that can happen. A saved game is rebuilt in this order, and among steps that are equally near a hint
  // chooses the first. What must come before a step stands with the rows of its place.
  std::vector<std::string> steps;
  // In the order in which the player comes to them.
  std::vector<std::unique_ptr<Room> (*)(Story&)> places;
  std::unique_ptr<StoryItems> (*items)(Story&);
  Atlas map;
  ProgressType type = ProgressType::Std;  // whose record of the player it goes on with
  bool has_diary = true;
  int music_tracks = 8;  // that take turns when nothing else is played
};

class StoryChapter : public Story {
 public:
  // The guest rooms are those of the menu that can be visited from the story.
  StoryChapter(Game& game, const ChapterTable& table, void (*add_guest_rooms)(Story&));
  void Start(const std::string& parameter) override;

 private:
  // What the bar knows.
  void SetItems();

  // Tries the uses in the room on screen, then those in the panel of a complex item.
  bool UseItem(const std::string& item, Object dragged);
  // A sign stands on each complex item that the player has: something can be done there now, or not yet.
  void UpdateBadges() const;

  const ChapterTable& table_;
  void (*const add_guest_rooms_)(Story&);
  std::unique_ptr<StoryItems> items_;
  std::vector<std::string> complex_items_;
  Subscription loaded_;
  Subscription moved_;
  Subscription walking_;
};

}  // namespace wendlecott
