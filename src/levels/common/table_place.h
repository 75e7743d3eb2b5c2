// Brings a table to life: sets the stage, binds clicks and drops, and tells the hints.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "levels/common/corner.h"
#include "levels/common/happenings.h"
#include "levels/common/presence.h"
#include "levels/common/puzzle.h"
#include "levels/common/site.h"

namespace wendlecott {

class TablePlace {
 public:
  // The room's name, or "" for the chapter's complex items.
  TablePlace(Story& story, const PlaceTable& table, std::string room);
  ~TablePlace();

  void Init();

  // True when something here takes the dropped item, or answers it.
  bool UseItem(const std::string& item, Object dragged);
  PuzzleHost* FindPuzzle(std::string_view win_event) const;

  const PlaceTable& Table() const { return table_; }
  Happenings& GetHappenings() { return happenings_; }

 private:
  bool HasRoom() const { return !room_.empty(); }

  void BindCloseUp(const Corner& corner);
  void BindWayTo(const Corner& corner);
  // A small copy in the room of what lies in a close-up.
  void BindCopy(const Corner& corner, const std::string& copy, Presence::Time time);
  void BindResults(const Corner& corner);
  void Bind(const Corner& corner, const PickupRow& row);
  void Bind(const Corner& corner, const UseRow& row);
  void Bind(const Corner& corner, const LookRow& row);
  void Bind(const Corner& corner, const NoteRow& row);
  void Bind(const Corner& corner, const PuzzleRow& row);
  void Bind(const TapRow& row);
  void Bind(const WayRow& row);
  void BindGifts(const std::string& event, const Names& items);
  void BindCoin(const Corner& corner);
  void BindCollectibles();
  void AddHint(const Corner& corner, const std::string& event, HintType type, std::string_view object,
               std::string_view item = "");

  // Where a dropped item leads: to this close-up, or to the one that it lies in.
  const CloseUpRow* WayUnder(Object dragged, const CloseUpRow* closeup) const;
  // A complex item looks different from an event on.
  void Become(const Corner& corner, const Names& events, const std::string& picture);

  // Takes a thing as a click on it would.
  void PickUp(std::string_view event);
  void PickUpAll(const Names& events);
  void GiveResult(const Corner& corner, const PickupRow& row);
  void Use(const Corner& corner, const UseRow& row, Object dragged);
  void LookAt(const Corner& corner, const LookRow& row);
  void Tap(Object thing, std::string_view sound, std::string_view remark);
  std::string RemarkFor(const Corner& corner, const UseRow& row) const;
  // Why an item that belongs here can't be used yet.
  void SayWhatIsMissing(const Corner& corner, const UseRow& row);
  // The first use in a close-up that another one there waits for.
  const UseRow* FirstMissing(const Corner& corner, const UseRow& row) const;
  bool TryWrongPlaces(const UseRow& row, Object dragged);
  // What a row shows, then its event and what comes along with it.
  template <class Row>
  void Finish(const Row& row);
  // A way that leads on at once, if this event has opened it.
  void TakeWay(const std::string& opened_by);

  // Nothing may be left to do in a close-up.
  void Check(const Corner& corner);
  Names WorkIn(const Corner& corner) const;

  Story& story_;
  const PlaceTable& table_;
  const std::string room_;
  const std::string short_name_;
  const std::unique_ptr<Site> site_;
  const std::vector<Corner> corners_;
  Presence presence_;
  Happenings happenings_;
  std::vector<std::unique_ptr<class SmallSearch>> searches_;
  std::vector<std::unique_ptr<PuzzleHost>> puzzles_;
  std::vector<Subscription> listens_;
};

}  // namespace wendlecott
