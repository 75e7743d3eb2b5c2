// A room of the story that lives by its table.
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

 protected:
  // Puts a puzzle into a close-up, after Init: it shows and hides with it.
  PuzzleHost& AddPuzzle(std::string name, std::string_view closeup, std::unique_ptr<Puzzle> puzzle);

  Story& story_;

 private:
  PuzzleHost* FindPuzzle(std::string_view win_event) const;

  TablePlace place_;
  std::vector<std::unique_ptr<PuzzleHost>> puzzles_;
};

}  // namespace wendlecott
