// What happens in a room by itself: its light and its sounds, the scenes that come as soon as they are due
// and the player has nothing else to do, the ways that lead on, and the search for traces.
#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "levels/common/site.h"
#include "levels/common/traces.h"

namespace wendlecott {

class Happenings {
 public:
  // The room's name, or "" for the chapter's complex items.
  Happenings(Story& story, const PlaceTable& table, const Site& site, std::string room)
      : story_(story), table_(table), site_(site), room_(std::move(room)) {}

  void Init();
  // The player comes in.
  void PreOpen();
  void Open();
  // The next one, as soon as it may come.
  void GoOn();

  // Shows what belongs to an event. Nothing comes by itself meanwhile, and the same is not shown again.
  void Show(const std::string& event, const Acts& acts, Callback end);
  bool Shows(std::string_view event) const { return running_.contains(event); }

  // The close-up that is heard beside the room; none when the player leaves it.
  void ListenTo(const CloseUpRow* closeup);

 private:
  const SceneRow* NextScene() const;
  const WayRow* NextWay() const;
  void GoOnSoon();
  void PutAwayWhatIsRead() const;
  void Play(const SceneRow& scene);
  void Greet();
  void ShowLight();
  void PlayAmbience();
  void ListenAgain();

  Story& story_;
  const PlaceTable& table_;
  const Site& site_;
  const std::string room_;
  std::optional<Traces> traces_;
  const CloseUpRow* near_ = nullptr;            // the open close-up that has sounds of its own
  std::set<std::string, std::less<>> running_;  // events whose scenes the player sees now
  bool is_waiting_ = false;                     // for the player
  std::vector<Subscription> listens_;
};

}  // namespace wendlecott
