// Brings a table to life: sets the stage, binds clicks and drops, tells the hints and the chapter's plan, and
// lets the scenes come that come by themselves.
#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "levels/common/corner.h"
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
  // The player comes in.
  void PreOpen();
  void Open();
  // The next scene that comes by itself, as soon as the player has nothing else to do.
  void GoOn();

  // True when something here takes the dropped item, or answers it.
  bool UseItem(const std::string& item, Object dragged);
  PuzzleHost* FindPuzzle(std::string_view win_event) const;

  const PlaceTable& Table() const { return table_; }

 private:
  bool HasRoom() const { return !room_.empty(); }
  static std::string_view CloseUpName(const Corner& corner) {
    return corner.closeup ? std::string_view(corner.name) : std::string_view();
  }

  // The chapter's plan.
  void TellPlan();
  void TellStep(const Corner& corner, const std::string& event, const Names& after, std::string item = {},
                std::string gives = {});

  void BindCloseUp(const Corner& corner);
  void Bind(const Corner& corner, const PickupRow& row);
  void Bind(const Corner& corner, const UseRow& row);
  void Bind(const Corner& corner, const LookRow& row);
  void Bind(const Corner& corner, const NoteRow& row);
  void Bind(const Corner& corner, const TapRow& row);
  void Bind(const Corner& corner, const PuzzleRow& row);
  void Bind(const WayRow& row);
  void Bind(const GiftRow& row);
  void BindCoin(const Corner& corner);
  void BindCollectibles();
  void AddHint(const Corner& corner, const std::string& event, HintType type, std::string_view object,
               std::string_view item = "");

  // Where a dropped item leads: to this close-up, or to the one that it lies in.
  const CloseUpRow* WayUnder(Object dragged, const CloseUpRow* closeup) const;
  const std::string& SleepOfCloseUps() const {
    return table_.closeups_asleep_until.empty() ? table_.asleep_until : table_.closeups_asleep_until;
  }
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
  bool TryWrongPlaces(const UseRow& row, Object dragged);
  // What a row shows, then its event and what comes along with it.
  template <class Row>
  void Finish(const Row& row);
  std::string SoundOf(const Corner& corner, const std::string& own, const std::string& usual) const;

  // Nothing may be left to do in a close-up.
  void Check(const Corner& corner);
  Names WorkIn(const Corner& corner) const;

  // Scenes.
  const SceneRow* NextScene() const;
  const WayRow* NextWay() const;
  bool IsFree(std::string_view closeup) const;
  void Play(const SceneRow& scene);
  void Greet();
  void ShowLight();
  void PlayAmbience();
  // A way that leads on at once, if this event has opened it.
  void TakeWay(std::string_view opened_by);

  Story& story_;
  const PlaceTable& table_;
  const std::string room_;
  const std::string short_name_;
  const std::unique_ptr<Site> site_;
  const std::vector<Corner> corners_;
  Presence presence_;
  std::unique_ptr<class Traces> traces_;
  std::vector<std::unique_ptr<class SmallSearch>> searches_;
  std::vector<std::unique_ptr<PuzzleHost>> puzzles_;
  std::vector<Subscription> listens_;
  const CloseUpRow* near_ = nullptr;            // the open close-up that has sounds of its own
  std::set<std::string, std::less<>> running_;  // events whose scenes the player sees now
};

}  // namespace wendlecott
