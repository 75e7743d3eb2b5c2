// Sound, screen, cursor, game mode and credits. Opened from the menu ("menu") or in a chapter ("game"), where
// the story waits until it is closed.
#pragma once

#include <functional>
#include <vector>

#include "core/player_settings.h"
#include "interface/dialogs/dialog.h"

namespace wendlecott {

class OptionsDialog : public Dialog {
 public:
  OptionsDialog(Chapter& chapter, Dialogs& dialogs) : Dialog(chapter, dialogs, "options") {}

  // What is heard of a film waits too.
  std::function<bool()> film_runs = [] { return false; };
  // Whether the story would go on without a player who watches the credits.
  std::function<bool()> is_busy = [] { return false; };
  // Whether the scene may be zoomed with two fingers.
  std::function<void(bool)> allow_zoom = [](bool) {};
  Callback on_credits;

  // Back to where the player was.
  void Close() override;
  // Names the present game mode.
  void ShowGameMode() const;

 private:
  void Build() override;
  void Open(std::string_view form) override;
  void AddSliders();
  void AddToggles();
  void ShowToggles() const;
  // Everything of the story waits, and what is heard of a video.
  void HoldStory(bool in_game);
  void Pause(bool paused) const;
  void ReleaseStory();
  void GoToMenu();
  void ShowCredits();

  std::vector<Slider> sliders_;
  std::vector<CheckBox> toggles_;
  Object mode_;
  Object credits_;
  Object to_menu_;
  Object to_game_;
  Object done_;
  Object version_;
  Subscription screen_;

  bool was_lowered_ = false;  // the music was lowered under a dialogue
  bool film_waits_ = false;
};

}  // namespace wendlecott
