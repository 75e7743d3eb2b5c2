/*
 * Leads the player into the menu with a usable record. On the first launch the checks form a
 * chain: screen, sound, then player. Each either goes on to the next or opens a dialog and stops
 * there. Coming back from a chapter skips the screen and sound checks, and the record is checked
 * only if it failed to load.
 */
#include "core/menu_start.h"

#include <utility>

namespace wendlecott {

// Show does nothing until it is given a real function, so calling it early is harmless.
MenuStart::MenuStart(Chapter& chapter)
    : Show([](std::string_view, std::string_view) {}),
      chapter_(chapter),
      game_(chapter.game),
      profiles_(chapter.platform.profiles) {}

void MenuStart::Load(const std::string& parameter) {
  // Set first, because IsFromGame reads it.
  parameter_ = parameter;
  shows_screen_notice_ = sound_checked_ = IsFromGame();
  // A damaged record stays untouched until the player was told.
  const bool has_record = game_.LoadProfile();
  if (!has_record) game_.SetFreshProfile();
  chapter_.InitRooms();
  chapter_.SetCursorAlways(Cursor::Default);
  std::string first_room = "rm_menu";
  if (parameter == "mysteryroom") first_room = "rm_mysteryroom";
  if (!IsFromGame()) {
    first_room = "rm_intro";
    // The intro opens first, so this waits through other rooms until the menu itself opens. It has
    // to be subscribed before GoTo below.
    first_opening_ = chapter_.rooms.opening.Subscribe([this](const std::string& room) {
      if (room != "rm_menu") return;
      first_opening_.Cancel();
      shows_screen_notice_ = true;
      CheckForceFullScreen();
    });
  } else if (!has_record) {
    first_opening_ = chapter_.rooms.opening.Subscribe([this](const std::string&) {
      first_opening_.Cancel();
      CheckRecord();
    });
  }
  chapter_.rooms.GoTo(first_room);
}

void MenuStart::CheckForceFullScreen() {
  if (chapter_.platform.options.force_fullscreen && !IsFromGame()) {
    Show("togglescreen", "");
  } else {
    CheckSoundDevice();
  }
}

void MenuStart::ResumeAfterScreenNotice() {
  if (!sound_checked_) CheckSoundDevice();
}

void MenuStart::CheckSoundDevice() {
  // Marked before the dialog opens, so that a screen notice closed later doesn't start the check
  // again.
  sound_checked_ = true;
  if (!chapter_.platform.sound.has_device && !IsFromGame()) {
    // Held back while the sound dialog is up; SetPlayer allows it again.
    shows_screen_notice_ = false;
    Show("common", "noaudio");
  } else {
    SetPlayer(profiles_.Current());
  }
}

void MenuStart::SetPlayer(std::string_view name) {
  shows_screen_notice_ = true;
  // An empty name leaves the current player as he is.
  if (!name.empty()) profiles_.SetCurrent(name);
  CheckRecord();
  game_.SaveProfile();
}

void MenuStart::CheckRecord() {
  if (profiles_.GetState() == Profiles::State::None) {
    profile_changed.Send();
    // A damaged record is not loaded at all, and its dialog comes without profile_changed.
    Show("addprofile", "new");
  } else if (profiles_.GetState() == Profiles::State::Damaged || !game_.LoadProfile()) {
    Show("common", "corrupt");
  } else {
    chapter_.UpdateGameMode();
    chapter_.UpdatePerformanceMode();
    profile_changed.Send();
  }
}

bool MenuStart::CreatePlayer(std::string_view name) {
  game_.SaveProfile();  // the other player's game, before its record leaves the memory
  // A refused name leaves the current player in place.
  if (!profiles_.Add(name)) return false;
  profiles_.SetCurrent(name);
  GiveFreshRecord();
  // Emptied as it is used, so that the next new player isn't sent there as well.
  if (!game_.chapter_waits.empty()) game_.SwitchTo(std::exchange(game_.chapter_waits, {}));
  return true;
}

void MenuStart::GiveFreshRecord() {
  // The fresh record must be live before AdoptProfile hands it to the current player.
  game_.SetFreshProfile();
  game_.AdoptProfile();
  profile_changed.Send();
}

void MenuStart::Play() {
  const ProgressTable& story = game_.profile.Of(ProgressType::Std);
  // A story that is won counts as played even if gamestart is unset, so it gets the choice and not
  // the new game.
  const bool is_new = !story.gamestart && !story.gamewin;
  Show(is_new ? "gamemode" : "playchoice", is_new ? "newgame" : "");
}

void MenuStart::ShowOptions() {
  Show("options", "menu");
}
void MenuStart::Quit() {
  Show("common", "quit");
}
void MenuStart::ShowPlayers() {
  Show("profile", "");
}
void MenuStart::ShowExtras() {
  chapter_.rooms.GoTo("rm_extra");
}
void MenuStart::ShowSequel() {
  chapter_.rooms.GoTo("rm_sequel");
}

}  // namespace wendlecott
