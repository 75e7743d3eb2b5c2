// What lives by its table in the story: its rooms, and the chapter's complex items.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "levels/common/played_place.h"

namespace wendlecott {

class TableRoom : public Room {
 public:
  TableRoom(Story& story, std::string name, std::unique_ptr<Site> site)
      : Room(std::move(name)), story_(story), place_(std::move(site)) {}

  void Init() override { place_.Init(); }
  void Reset(std::string_view win_event) override;
  void Skip(std::string_view win_event) override;

  // True when something here takes the dropped item.
  virtual bool UseItem(const std::string& item, Object dragged) { return place_.UseItem(item, dragged); }
  const PlaceTable& Table() const { return place_.Table(); }

 protected:
  Story& story_;
  PlayedPlace place_;
};

class StoryItems : public TableRoom {
 public:
  StoryItems(Story& story, const PlaceTable& table) : TableRoom(story, "", MakeItemSite(story, table)) {}
};

class StoryRoom : public TableRoom {
 public:
  StoryRoom(Story& story, const std::string& name, const PlaceTable& table);

  void Init() override;
  void PreOpen() override;
  void Open() override { place_.GetHappenings().Open(); }
  bool ClueSearchModeComplete() override {
    place_.GetHappenings().GoOn();
    return true;
  }
};

}  // namespace wendlecott
