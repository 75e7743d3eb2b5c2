// What the chapters of the story have in common: their widgets, the rooms of the menu that can be visited
// from them, and their complex items.
#pragma once

#include <memory>
#include <string>

#include "levels/common/story_room.h"

namespace wendlecott {

class StoryChapter : public Story {
 public:
  StoryChapter(Game& game, std::string name);

 protected:
  void AddWidgets();
  void AddGuestRooms();
  // The items of the chapter: what the bar knows, and the close-ups of the complex ones.
  void SetItems(std::unique_ptr<StoryRoom> items);

 private:
  // Tries the uses in the room on screen, then those in the panel of a complex item.
  bool UseItem(const std::string& item, Object dragged);
  // A sign stands on each complex item that the player has: something can be done there now, or not yet.
  void UpdateBadges() const;

  std::unique_ptr<StoryRoom> items_;
  std::vector<std::string> complex_items_;
  Subscription moved_;
};

}  // namespace wendlecott
