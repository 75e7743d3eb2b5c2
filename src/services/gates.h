// The ways out of a room: to other rooms, searches, puzzles and close-ups.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "services/collections.h"
#include "services/hint_effects.h"

namespace wendlecott {

class Gates {
 public:
  Gates(Chapter& chapter, Ui& ui, HintEffects& effects, Collections& collections);

  // To a room, a search or a puzzle, "rm_<n>", "ho_<n>" or "mg_<n>".
  void GoTo(std::string_view name);
  // The same by a press. One beside a close-up that has just closed by itself was to leave that.
  void Leave(std::string_view name);
  // Opens a close-up, by its short name.
  void OpenCloseUp(std::string_view closeup, Zoom zoom = {});
  // The open one closes by itself.
  void CloseCloseUp();
  // It has just done so: who leaves now means that, not the room.
  bool MeansCloseUp() const { return chapter_.scene.Now() < closed_at_ + hand::glance; }

  // Gives a gate its light and cursor under the pointer, and tells what it is. The light is "<gate>_focus",
  // or the gate itself when there is none.
  void BindHover(Object gate, Cursor cursor, Callback tells);

  // Sparkles on a gate, in the modes that have them. Gives the name of what shows them; whoever knows when
  // the gate can be taken shows and hides it.
  std::string AddSparkles(Object gate);

  // The events that finish a close-up, and the coin that lies in it (0 for none). The coin matters in the
  // collector's edition only.
  void SetWork(std::string_view closeup, std::vector<std::string> events, int coin = 0);
  bool IsFinished(std::string_view closeup) const;
  // Takes the gate of a finished close-up out of its room. When that close-up is open, it closes as soon as
  // the player has seen what he did there. A press beside it is meant for the room, and reaches it there.
  void CheckCloseUp(std::string_view room, std::string_view closeup);
  // What the player has done there is seen for so long from now on.
  void ShowDeed(double seconds);

 private:
  struct Work {
    std::vector<std::string> events;
    int coin = 0;
  };
  Object LightOf(Object gate) const;
  void LeaveSoon(const std::string& closeup);

  Chapter& chapter_;
  Ui& ui_;
  HintEffects& effects_;
  Collections& collections_;
  std::map<std::string, Work, std::less<>> work_;
  std::vector<Object> sparkles_;
  std::string left_;        // the close-up that closed last
  Rect closed_area_;        // of the last one that has closed by itself,
  double closed_at_ = -10;  // and when
  Subscription mode_;
  Subscription closing_;
  Subscription presses_;
};

}  // namespace wendlecott
