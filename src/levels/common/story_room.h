// A room of the story that lives by its table.
#pragma once

#include "levels/common/table_place.h"

namespace wendlecott {

class StoryRoom : public Room {
 public:
  StoryRoom(Story& story, std::string name, const PlaceTable& table);

  void Init() override;
  void PreOpen() override;
  void Open() override;

  // True when something here takes the dropped item.
  virtual bool UseItem(const std::string& item, Object dragged) { return place_.UseItem(item, dragged); }

 protected:
  Story& story_;

 private:
  TablePlace place_;
};

}  // namespace wendlecott
