// What happens in a place: its light and its sounds, the steps that the player takes, the scenes that come as
// soon as they are due and he has nothing else to do, the ways that lead on, and the clue search.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "levels/common/pickups.h"
#include "levels/common/room_clues.h"
#include "services/rules.h"

namespace wendlecott {

class Happenings {
 public:
  explicit Happenings(Site& site) : site_(site), story_(site.story) {}

  void Init();
  // The player comes in.
  void PreOpen();
  void Open();
  // The next one, as soon as it may come.
  void GoOn();

  // The player has used or looked at something: what the row shows, then its event and all that follows.
  template <class Row>
  void Finish(const Row& row) {
    Show(row.event, row.shows, [this, &row] {
      if (story_.Done(row.event)) return;
      constexpr double result_seen_for = 0.8;
      story_.rules.gates.ShowDeed(result_seen_for);
      LetGo(row.event, [this, &row] {
        story_.Finish(row.event);
        Take(site_, row.with_it);
        Perform(story_, row.then);
        TakeWay(row.event);
      });
    });
  }
  bool Shows(std::string_view event) const { return story_.rules.steps.under_way.contains(event); }

 private:
  // Shows what belongs to an event. Nothing comes by itself meanwhile, and the same is not shown again.
  void Show(const std::string& event, const Acts& acts, Callback end);
  // An event counts once the cover that it opens has gone.
  void LetGo(const std::string& event, Callback end);
  // A way that leads on at once, if this event has opened it.
  void TakeWay(const std::string& opened_by);
  const SceneRow* NextScene() const;
  const WayRow* NextWay() const;
  void GoOnSoon();
  void PutAwayWhatIsRead() const;
  void Play(const SceneRow& scene);
  void Greet();
  // As it is once this event has happened.
  void ShowLight(std::string_view event = "", double seconds = 0);
  void SetLight(double light, double seconds = 0);
  // The close-up that is heard beside the room; none when the player leaves it.
  void ListenTo(const CloseUpRow* closeup);
  std::vector<std::string> Ambience() const;
  void PlayAmbience();
  void ListenAgain();

  Site& site_;
  Story& story_;
  std::optional<RoomClues> clues_;
  const CloseUpRow* near_ = nullptr;  // the open close-up that has sounds of its own
  bool waits_ = false;                // for the player, who is doing something else
  std::vector<Subscription> listens_;
};

}  // namespace wendlecott
