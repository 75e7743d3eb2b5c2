// Brings a table to life: sets its stage and hands its rows to those who know their kind.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "levels/common/puzzle.h"
#include "levels/common/small_search.h"
#include "levels/common/uses.h"

namespace wendlecott {

class PlayedPlace {
 public:
  explicit PlayedPlace(std::unique_ptr<Site> site);

  void Init();

  bool UseItem(const std::string& item, Object dragged) {
    return TryUses(*site_, happenings_, item, dragged);
  }
  PuzzleHost* FindPuzzle(std::string_view win_event) const;

  const PlaceTable& Table() const { return site_->table; }
  Happenings& GetHappenings() { return happenings_; }

 private:
  void BindCloseUp(const Corner& corner);
  void Bind(const Corner& corner, const PuzzleRow& row);

  const std::unique_ptr<Site> site_;
  Happenings happenings_;
  std::vector<std::unique_ptr<SmallSearch>> searches_;
  std::vector<std::unique_ptr<PuzzleHost>> puzzles_;
  std::vector<Subscription> listens_;
};

}  // namespace wendlecott
