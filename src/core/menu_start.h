// How the menu begins: a usable player's record, the right first room, and on the first launch the checks of
// the screen, the sound and the player. Also what the buttons of the main menu do.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/chapter.h"

namespace wendlecott {

class MenuStart {
 public:
  explicit MenuStart(Chapter& chapter);

  // Opens a dialog by its name, with a word that tells it what for.
  std::function<void(std::string_view dialog, std::string_view form)> Show;

  // The menu's rooms are defined. "game" is the way back from a chapter, "mysteryroom" from a replay; the
  // first launch has none.
  void Load(const std::string& parameter);

  // The first launch's checks, one after the other. A notice that interrupts them goes on with the next one
  // when it is closed.
  void CheckForceFullScreen();
  void CheckSoundDevice();
  void ResumeAfterScreenNotice();  // only when the sound was not checked yet

  // Makes a player current and loads the record; where that fails a dialog says so and helps.
  void SetPlayer(std::string_view name);
  void CheckRecord();
  // A new player with a fresh record, current from now on. False when the name can't be taken.
  bool CreatePlayer(std::string_view name);
  // Gives a player whose record is damaged a fresh one; the damaged file is kept aside.
  void GiveFreshRecord();
  Signal<> profile_changed;

  void Play();
  void ShowOptions();
  void Quit();
  void ShowExtras();
  void ShowPlayers();
  void ShowSequel();

  bool IsFromGame() const { return !parameter_.empty(); }
  // Whether a screen mode that can't be set is told now.
  bool ShowsScreenNotice() const { return shows_screen_notice_; }

 private:
  Chapter& chapter_;
  Game& game_;
  Profiles& profiles_;
  std::string parameter_;
  bool shows_screen_notice_ = false;
  bool sound_checked_ = false;
  Subscription first_opening_;
};

}  // namespace wendlecott
