// A room of the story that lives by its table. One without a name holds the chapter's complex items.
#pragma once

#include <string>

#include "levels/common/table_place.h"

namespace wendlecott {

class StoryRoom : public Room {
 public:
  StoryRoom(Story& story, std::string name, const PlaceTable& table);

  void Init() override;
  void PreOpen() override;
  void Open() override { place_.GetHappenings().Open(); }
  void Reset(std::string_view win_event) override;
  void Skip(std::string_view win_event) override;
  bool ClueSearchModeComplete() override {
    place_.GetHappenings().GoOn();
    return true;
  }

  // True when something here takes the dropped item.
  virtual bool UseItem(const std::string& item, Object dragged) { return place_.UseItem(item, dragged); }
  const PlaceTable& Table() const { return place_.Table(); }

 protected:
  Story& story_;

 private:
  TablePlace place_;
};

}  // namespace wendlecott
