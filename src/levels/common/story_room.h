// A room of the story that lives by its table. One without a name holds the chapter's complex items.
#pragma once

#include <vector>

#include "levels/common/puzzle.h"
#include "levels/common/table_place.h"

namespace wendlecott {

class StoryRoom : public Room {
 public:
  StoryRoom(Story& story, std::string name, const PlaceTable& table);

  void Init() override;
  void PreOpen() override;
  void Open() override;
  void Reset(std::string_view win_event) override;
  void Skip(std::string_view win_event) override;

  // True when something here takes the dropped item.
  virtual bool UseItem(const std::string& item, Object dragged) { return place_.UseItem(item, dragged); }
  const PlaceTable& Table() const { return place_.Table(); }

 protected:
  // Puts a puzzle into a close-up, after Init. When rows name its board "obj_<puzzle>_mmg", they say when the
  // board comes and goes.
  PuzzleHost& AddPuzzle(std::string name, std::string_view closeup, std::unique_ptr<Puzzle> puzzle);

  Story& story_;

 private:
  PuzzleHost* FindPuzzle(std::string_view win_event) const;
  bool IsLookingAt(std::string_view closeup) const;

  TablePlace place_;
  std::vector<std::unique_ptr<PuzzleHost>> puzzles_;
  std::vector<Subscription> unlocked_;
};

}  // namespace wendlecott
