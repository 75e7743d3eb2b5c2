// What lives by its table in the story: its rooms, and the chapter's complex items.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/room.h"
#include "levels/common/place_table.h"

namespace wendlecott {

class PlayedPlace;
class Site;

class TableRoom : public Room {
 public:
  TableRoom(Story& story, std::string name, std::unique_ptr<Site> site);
  ~TableRoom() override;

  void Init() override;
  void Reset(std::string_view win_event) override;
  void Skip(std::string_view win_event) override;

  // True when something here takes the dropped item.
  virtual bool UseItem(const std::string& item, Object dragged);
  const PlaceTable& Table() const;

 protected:
  Story& story_;
  const std::unique_ptr<PlayedPlace> place_;
};

class StoryItems : public TableRoom {
 public:
  StoryItems(Story& story, const PlaceTable& table);
};

class StoryRoom : public TableRoom {
 public:
  StoryRoom(Story& story, const std::string& name, const PlaceTable& table);

  void Init() override;
  void PreOpen() override;
  void Open() override;
  bool CluesFound() override;
};

}  // namespace wendlecott
