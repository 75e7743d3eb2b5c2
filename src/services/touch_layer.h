// What makes the game handy, with a finger too: an answer to every tap, a short rest after one that changes
// the scene, and exits that glow by themselves instead of under a pointer.
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "services/turn.h"

namespace wendlecott {

class TouchLayer {
 public:
  TouchLayer(Chapter& chapter, Ui& ui, const Turn& turn);

  // Takes every click for a while, then acts. Of several rests the first one to end gives the clicks back.
  void TapDown(double seconds = 0.7, Callback after = {});
  void TapDownEnd() { rests_.reset(); }

  // An exit glows as long as the player can take it, from the entry into its room on. This one has just
  // opened: "grm_hall_secretroom_focus" glows at once.
  void LightExit(std::string_view glow);
  // This one never glows by itself.
  void KeepDark(std::string_view exit) { dark_exits_.emplace(exit); }

 private:
  // What has no answer of its own to a press in the play field gives a soft knock; where nothing lies at all,
  // there is dust.
  void Answer(Object pressed) const;
  void LightExits(std::string_view room);
  void Pulse(Object exit, Object glow);
  // Two fingers zoom a hidden-object scene when nothing lies over it, and on a tablet any search.
  void Scale(bool enable);
  void FixUi();

  Chapter& chapter_;
  const Ui& ui_;
  const Turn& turn_;
  InputLock rests_;
  std::set<std::string, std::less<>> dark_exits_;
  std::vector<Subscription> moves_;
  Subscription presses_;
};

}  // namespace wendlecott
