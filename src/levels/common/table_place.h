// Brings a table to life: sets the stage, binds clicks and drops, subscribes to the events, and tells the
// hints.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "levels/common/place_table.h"
#include "levels/common/story.h"

namespace wendlecott {

class TablePlace {
 public:
  // The room's name, or "" for the chapter's complex items.
  TablePlace(Story& story, const PlaceTable& table, std::string room);

  void Init();
  // True when a row takes the dropped item.
  bool UseItem(const std::string& item, Object dragged);
  // Takes a thing as a click on it would.
  void PickUp(std::string_view event);
  // Hints lead to a puzzle in a close-up.
  void AddPuzzleHint(const std::string& win_event, std::string_view closeup);

  const PlaceTable& Table() const { return table_; }

 private:
  // Where a scene object lies, by its name.
  struct Spot {
    const CloseUpRow* closeup = nullptr;  // none: in the room itself
    std::string gate = {};                // what leads to the close-up
    std::string scope;                    // of the events' handlers
  };
  Spot Find(std::string_view object) const;
  std::string_view NameOf(const CloseUpRow& row) const;
  bool IsItem() const { return room_.empty(); }

  void AddCloseUpGate(const CloseUpRow& row);
  void AddResult(const CloseUpRow& row);
  void GiveResult(const PickupRow& row, const Spot& spot);
  void AddPickup(const PickupRow& row);
  void AddUse(const UseRow& row);
  void AddLook(const LookRow& row);
  void AddTalk(const TalkRow& row);
  void AddTap(const TapRow& row);
  void AddNote(const NoteRow& row);
  void AddSearch(const SearchRow& row);
  void AddGate(const GateRow& row);
  void AddAfter(const PlaceTable::AfterRow& row);
  void AddCoins();
  void AddHint(const std::string& event, HintType type, std::string_view object, const Spot& spot,
               std::string_view item = "");

  // What an event changes in the room and in its close-up, when it is replayed.
  void Subscribe(const std::string& event, const std::string& closeup, const Changes& in_room,
                 const Changes& in_closeup);
  bool LiesOn(Object dragged, std::string_view place, const Spot& spot) const;
  bool TryWrongPlaces(const UseRow& row, Object dragged, const Spot& spot);
  // What a row shows, then its event and what comes to the player along with it.
  template <class Row>
  void Perform(const Row& row, Callback end);
  void Use(const UseRow& row, Object dragged);
  void LookAt(const LookRow& row);
  void Check(const std::string& event) const;
  void ShowSearch(const SearchRow& row) const;
  void PlayAll(const std::vector<Play>& plays, std::size_t first, Callback end) const;

  Story& story_;
  const PlaceTable& table_;
  std::string room_;
  std::string short_name_;
  std::vector<Subscription> sparkles_;
  std::map<std::string, Callback, std::less<>> begins_;  // searches, by the event that begins them
};

}  // namespace wendlecott
