// Players come, go and choose who they are, by clicks and by the keyboard.
#include <gtest/gtest.h>

#include <fstream>

#include "core/house.h"
#include "interface/dialogs/dialogs.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

// The menu with one player, Ada.
struct Menu {
  // The members are built before this body runs, so the menu chapter has already started when the
  // windows are added to it. The dialogs need the start object for choosing and creating players.
  explicit Menu(std::filesystem::path data = {}) : program(std::move(data)) {
    windows.Add(WindowStack::usual_depth);
    dialogs.SetMenu(start);
  }
  // The members still live here, so each test also checks, on its way out, that nothing was logged
  // as a mistake.
  ~Menu() { EXPECT_EQ(platform.log.Mistakes(), Trace{}); }

  // The click goes through the pointer at the place of the object, as a player's would. The half
  // second lets a dialog open or close before the test looks again.
  void Click(std::string_view object) {
    platform.pointer.Click(platform.scene[object].OnField());
    platform.Advance(0.5);
  }
  void Type(const std::string& name) {
    platform.pointer.text_typed.Send(name);
    platform.pointer.button_pressed.Send(Button::Enter);
    platform.Advance(0.5);
  }
  void Show(std::string_view dialog, std::string_view form = "") {
    dialogs.Show(dialog, form);
    platform.Advance(0.5);
  }
  // Gives an empty name when no dialog is open, so that tests can compare both cases in the same
  // way.
  std::string OnTop() {
    const Dialog* dialog = dialogs.OnTop();
    return dialog ? dialog->Name() : "";
  }

  // The order of the members matters: the references and the objects below are bound to this
  // program, so it has to be built first and destroyed last.
  Program program;
  Platform& platform = program.platform;
  Game& game = program.game;
  // The comma makes the game start "menu" before its chapter is asked for and dereferenced.
  Chapter& chapter = (game.Start("menu"), *game.GetChapter());
  WindowStack windows{chapter};
  Dialogs dialogs{chapter, windows};
  MenuStart start{chapter};
};

TEST(Players, TheFirstOneTypesANameWithTheMouse) {
  Menu menu;
  menu.platform.profiles.Delete("Ada");
  menu.start.SetPlayer("");
  menu.platform.Advance(0.5);
  EXPECT_EQ(menu.OnTop(), "addprofile");
  // The dialog can be closed, but without a player it comes straight back.
  EXPECT_TRUE(menu.dialogs.CloseTop());
  menu.platform.Advance(0.5);
  EXPECT_EQ(menu.OnTop(), "addprofile") << "nobody plays without a name";
  menu.Click("wnd_dialog_addprofile_backspace");
  menu.Click("dialog_addprofile_button_left");
  EXPECT_EQ(menu.OnTop(), "common") << "the first erasing empties the field";
  menu.Click("dialog_common_button_center");
  // The keys give "add", then "ad", then "ada", and the player is stored as "Ada".
  for (const char* key : {"a", "d", "d", "backspace", "a"}) menu.Click(Join("wnd_dialog_addprofile_", key));
  menu.Click("dialog_addprofile_button_left");
  EXPECT_EQ(menu.OnTop(), "");
  EXPECT_EQ(menu.platform.profiles.Current(), "Ada");
}

TEST(Players, ANameIsTrimmedCutAndTakenOnce) {
  struct Case {
    const char* typed;
    const char* dialog;  // that is open then
    Trace names;
  };
  // Spaces around a name are cut off, and ten letters are kept: "Bartholomew" has eleven and loses
  // one. "Ærøskøbing" has ten letters but more bytes and stays whole, so letters are counted. A
  // name of spaces is refused, and so is "aDA ", which is Ada again when trimmed and compared
  // without regard to case.
  for (const Case& each : {Case{"  Bob ", "", {"Ada", "Bob"}}, Case{"Bartholomew", "", {"Ada", "Bartholome"}},
                           Case{"Ærøskøbing", "", {"Ada", "Ærøskøbing"}}, Case{"   ", "common", {"Ada"}},
                           Case{"aDA ", "common", {"Ada"}}}) {
    SCOPED_TRACE(each.typed);
    Menu menu;
    menu.Show("addprofile", "add");
    menu.Type(each.typed);
    EXPECT_EQ(menu.OnTop(), each.dialog);
    EXPECT_EQ(menu.platform.profiles.Names(), each.names);
    // A new player stands last in the list and plays at once. After a refusal the last name is
    // still Ada.
    EXPECT_EQ(menu.platform.profiles.Current(), each.names.back());
  }
}

TEST(Players, AreChosenInTheListWithTheirOwnGame) {
  Menu menu;
  for (const char* name : {"Bob", "Cleo", "Dan", "Eve"}) {
    menu.start.CreatePlayer(name);
    // A created player becomes the current one, so this line writes to his own profile. Bob alone
    // plays Hardcore, which shows below that his profile was loaded.
    menu.game.profile.gamemode = name == std::string("Bob") ? GameMode::Hardcore : GameMode::Casual;
  }
  menu.Show("profile");
  EXPECT_EQ(menu.dialogs.profile.Selected(), "Eve");
  menu.Click("dialog_profile_button_center");
  menu.Type("Finn");
  EXPECT_EQ(menu.dialogs.profile.Selected(), "Finn");
  // Ada, the four from the loop and Finn fill six places, so this click must not open the dialog
  // for a name.
  menu.Click("dialog_profile_button_center");
  EXPECT_EQ(menu.OnTop(), "profile") << "there is no seventh place";
  // The rows are counted from 1 and Ada has the first, so this is Bob. Choosing a row only selects
  // it; the left button makes him the current player.
  menu.Click("obj_dialog_profile_names_2");
  menu.Click("dialog_profile_button_left");
  EXPECT_EQ(menu.OnTop(), "");
  EXPECT_EQ(menu.platform.profiles.Current(), "Bob");
  EXPECT_EQ(menu.game.profile.gamemode, GameMode::Hardcore);
}

TEST(Players, AreDeletedAfterAQuestion) {
  struct Case {
    const char* row;
    const char* answer;
    Trace left;
    const char* current;
  };
  // Ada, Bob and Cleo have rows 1 to 3, and Cleo plays. A "right" answer keeps Bob. Deleting him
  // leaves Cleo playing, but deleting Cleo herself hands the game to Ada.
  for (const Case& each :
       {Case{"2", "right", {"Ada", "Bob", "Cleo"}, "Cleo"}, Case{"2", "left", {"Ada", "Cleo"}, "Cleo"},
        Case{"3", "left", {"Ada", "Bob"}, "Ada"}}) {
    Menu menu;
    for (const char* name : {"Bob", "Cleo"}) menu.start.CreatePlayer(name);
    menu.Show("profile");
    menu.Click(Join("obj_dialog_profile_names_", each.row));
    menu.Click("dialog_profile_button_right");
    menu.Click(Join("dialog_common_button_", each.answer));
    EXPECT_EQ(menu.OnTop(), "profile");
    EXPECT_EQ(menu.platform.profiles.Names(), each.left);
    EXPECT_EQ(menu.platform.profiles.Current(), each.current);
  }
}

TEST(Players, AfterTheLastOneANewOneIsAskedFor) {
  Menu menu;
  menu.game.profile.gamemode = GameMode::Hardcore;
  menu.Show("profile");
  menu.Click("dialog_profile_button_right");
  menu.Click("dialog_common_button_left");
  EXPECT_EQ(menu.OnTop(), "addprofile");
  menu.Type("Ada");
  EXPECT_EQ(menu.OnTop(), "profile");
  EXPECT_EQ(menu.dialogs.profile.Selected(), "Ada");
  // The new Ada has the name of the deleted one but must not inherit her Hardcore profile.
  EXPECT_EQ(menu.game.profile.gamemode, GameMode::Casual);
}

TEST(Players, ADamagedGameIsReplacedOnlyAfterTheNotice) {
  Folder folder;
  { Menu first(folder.path); }
  // The first menu is closed by now, so it can't write over this. The stream is a temporary and
  // closes its file at the end of the line, before the next menu reads it. A lone brace is not
  // valid JSON.
  std::ofstream(folder.path / "profile-1.json") << "{";
  Menu menu(folder.path);
  menu.start.SetPlayer("Ada");
  menu.platform.Advance(0.5);
  EXPECT_EQ(menu.OnTop(), "common");
  EXPECT_FALSE(std::filesystem::exists(folder.path / "profile-1.damaged-1.json"));
  menu.dialogs.CloseTop();  // or its OK
  menu.platform.Advance(0.5);
  EXPECT_EQ(menu.OnTop(), "");
  EXPECT_TRUE(std::filesystem::exists(folder.path / "profile-1.damaged-1.json"));
  // Another program on the same folder finds Ada again, and its destructor checks that the
  // replaced game loads without a logged mistake.
  EXPECT_EQ(Menu(folder.path).platform.profiles.Current(), "Ada");
}

TEST(Players, StartAWonStoryAgainAndKeepTheWin) {
  for (const std::string form : {"finishext", "reset"}) {
    SCOPED_TRACE(form);
    Folder folder;
    Menu menu(folder.path);
    ProgressTable& bonus = menu.game.profile.Of(ProgressType::Ext);
    bonus.gamewin = bonus.gamestart = true;
    bonus.currentroom = "rm_docks";
    // Both forms ask about the story named here, which the test sets itself because it opens the
    // question directly.
    menu.dialogs.playchoice.resetprogress = ProgressType::Ext;
    menu.Show("common", form);
    menu.Click("dialog_common_button_left");
    EXPECT_EQ(menu.OnTop(), "gamemode");
    EXPECT_EQ(bonus.currentroom, "rm_docks") << "he can still change his mind";
    menu.Click("dialog_gamemode_button_center");
    // The choice of a mode is what starts the story again: the room is cleared, but the win stays.
    EXPECT_TRUE(bonus.gamewin && bonus.currentroom.empty());
  }
}

TEST(Players, AcceptTheTermsAfterReadingThem) {
  Menu menu;
  bool accepted = false;
  menu.dialogs.gdpr.on_accept = [&] { accepted = true; };
  menu.Show("gdpr");
  for (const char* page : {"dialog_gdpr_policy", "dialog_gdpr_terms"}) {
    menu.Click(page);
    EXPECT_EQ(menu.OnTop(), "common");
    menu.Click("dialog_common_button_center");
    EXPECT_EQ(menu.OnTop(), "gdpr");
  }
  // Reading both pages and closing them must not count as consent.
  EXPECT_FALSE(accepted);
  menu.Click("dialog_gdpr_accept");
  EXPECT_TRUE(accepted);
  EXPECT_EQ(menu.OnTop(), "");
}

}  // namespace
}  // namespace wendlecott
