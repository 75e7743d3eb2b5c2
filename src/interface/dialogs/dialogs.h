// The game's dialogs, and the way by which they find each other.
#pragma once

#include <string_view>

#include "core/menu_start.h"
#include "interface/dialogs/consent.h"
#include "interface/dialogs/custom_mode.h"
#include "interface/dialogs/game_mode.h"
#include "interface/dialogs/message_box.h"
#include "interface/dialogs/new_profile.h"
#include "interface/dialogs/options.h"
#include "interface/dialogs/play_choice.h"
#include "interface/dialogs/profile_list.h"
#include "interface/dialogs/screen_notice.h"
#include "interface/window_stack.h"

namespace wendlecott {

class Dialogs {
 public:
  Dialogs(Chapter& chapter, WindowStack& windows);

  // The menu hands itself in, and its dialogs open here from now on.
  void SetMenu(MenuStart& its_menu);

  WindowStack& windows;
  // Only the menu has one: profiles are chosen there.
  MenuStart* menu = nullptr;

  MessageBox common;
  Consent gdpr;
  NewProfile addprofile;
  ProfileList profile;
  PlayChoice playchoice;
  GameModeDialog gamemode;
  CustomModeDialog gamemode_custom;
  OptionsDialog options;
  ScreenNotice togglescreen;

  // By its name, as "common" or "options"; none for an unknown one.
  Dialog* Find(std::string_view name);
  void Show(std::string_view name, std::string_view form = "");
  // Shows the player a page: "policy", "terms" or "support".
  void ShowPage(std::string_view page);
  // The dialog of the top window; none when that window belongs to no dialog.
  Dialog* OnTop();
  // What the back key does first. False when no window is open.
  bool CloseTop();

 private:
  Chapter& chapter_;
  const std::array<Dialog*, 9> all_;
  Subscription screen_;
};

}  // namespace wendlecott
