// How the menu receives a player: first launch, way back from a chapter, players on disk.
#include <gtest/gtest.h>

#include <fstream>

#include "core/house.h"
#include "core/menu_start.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

// The menu's rooms, with the dialogs written down instead of shown.
class TestMenu : public Chapter {
 public:
  TestMenu(Game& its_game, Trace& trace) : Chapter(its_game, "menu"), trace_(trace) {}
  // Show and the rooms are set before Load, because Load may at once ask for a dialog or a room.
  // An empty form leaves a space at the end, as in "dialog togglescreen ".
  void Start(const std::string& parameter) override {
    start.Show = [this](std::string_view dialog, std::string_view form) {
      trace_.push_back(Join("dialog ", dialog, " ", form));
    };
    for (const char* room : {"rm_intro", "rm_menu", "rm_mysteryroom"}) {
      rooms.Define(std::make_unique<TracedRoom>(room, [this](std::string what) {
        // The blank before Open matters: it keeps a line such as "rm_menu PreOpen" out of the
        // trace.
        if (what.ends_with(" Open")) trace_.push_back(std::move(what));
      }));
    }
    start.Load(parameter);
  }
  MenuStart start{*this};

 private:
  Trace& trace_;
};

// The factory builds a TestMenu whatever chapter is asked for and notes the name in built, so the
// cast in Menu() holds even after "level1". A chapter must have been started before Menu() is
// called. The traces and the platform stand before game because the chapters write to them, and so
// they also outlive it.
struct MenuProgram {
  explicit MenuProgram(const std::filesystem::path& data) : platform(Program::OptionsFor(data)) {}
  TestMenu& Menu() { return static_cast<TestMenu&>(*game.GetChapter()); }
  void EnterMenu() {
    // The first second lets the opening of the room before finish, the second one that of rm_menu.
    platform.Advance(1);
    Menu().rooms.GoTo("rm_menu");
    platform.Advance(1);
  }

  Trace trace;
  Trace built;
  Platform platform;
  Game game{platform, [this](Game& its_game, const std::string& name) {
              built.push_back(name);
              return std::make_unique<TestMenu>(its_game, trace);
            }};
};

TEST(Menu, TheFirstLaunchAsksForAPlayerOnlyWhenTheMenuOpens) {
  Folder folder;
  MenuProgram program(folder.path);
  program.game.Start();
  program.EnterMenu();
  EXPECT_EQ(program.trace, (Trace{"rm_intro Open", "dialog addprofile new", "rm_menu Open"}));
  EXPECT_TRUE(program.Menu().start.CreatePlayer("Ada"));
  program.EnterMenu();
  // Three lines from before and one more opening of rm_menu make 4; a dialog that came again would
  // make it longer.
  EXPECT_EQ(program.trace.size(), 4U) << "the checks run once";
}

TEST(Menu, NoticesOfTheFirstLaunchWaitForEachOther) {
  Folder folder;
  MenuProgram program(folder.path);
  program.platform.options.force_fullscreen = true;
  program.platform.sound.has_device = false;
  program.game.Start();
  program.EnterMenu();
  // Each of these two calls answers the notice on the screen and so lets the next one come. The
  // room itself opens behind the first notice without waiting for an answer.
  program.Menu().start.ResumeAfterScreenNotice();
  program.Menu().start.SetPlayer("");
  EXPECT_EQ(program.trace, (Trace{"rm_intro Open", "dialog togglescreen ", "rm_menu Open",
                                  "dialog common noaudio", "dialog addprofile new"}));
}

TEST(Menu, TheWayBackFromAChapterRunsNoChecks) {
  Folder folder;
  MenuProgram program(folder.path);
  // With a player at hand nobody has to be asked for a name, so each parameter leads straight to
  // its room, without rm_intro.
  program.platform.profiles.Add("Ada");
  program.game.AdoptProfile();
  program.game.Start("menu", "game");
  program.platform.Advance(1);
  program.game.Start("menu", "mysteryroom");
  program.platform.Advance(1);
  EXPECT_EQ(program.trace, (Trace{"rm_menu Open", "rm_mysteryroom Open"}));
}

TEST(Menu, AChapterThatIsAskedForWaitsForAPlayersName) {
  Folder folder;
  MenuProgram program(folder.path);
  // No player exists yet, so the menu is built in place of level1. The wish is remembered, and
  // CreatePlayer leads on to it.
  program.game.Start("level1");
  program.platform.Advance(1);
  EXPECT_EQ(program.trace, (Trace{"dialog addprofile new", "rm_menu Open"}));
  EXPECT_TRUE(program.Menu().start.CreatePlayer("Ada"));
  program.platform.Advance(1);
  EXPECT_EQ(program.built, (Trace{"menu", "level1"}));
}

TEST(Menu, EachPlayerKeepsTheirOwnGame) {
  Folder folder;
  {
    MenuProgram program(folder.path);
    program.game.Start();
    MenuStart& start = program.Menu().start;
    EXPECT_TRUE(start.CreatePlayer("Ada"));
    // This goes into Ada's record. Creating Bob changes the current player, whose own record
    // begins without an objective.
    program.game.profile.more["objective"] = "castle";
    EXPECT_TRUE(start.CreatePlayer("Bob"));
    EXPECT_TRUE(program.game.profile.more["objective"].IsNothing());
    // Names that differ only in upper and lower case count as the same, and a refusal leaves Bob
    // as the current player.
    EXPECT_FALSE(start.CreatePlayer("ADA"));
    EXPECT_EQ(program.platform.profiles.Current(), "Bob");
    // Nothing is saved by hand here: the end of the block closes the program, and the next one has
    // to find the mode on the disk.
    program.game.profile.gamemode = GameMode::Hardcore;
  }
  MenuProgram program(folder.path);
  program.game.Start();
  EXPECT_EQ(program.game.profile.gamemode, GameMode::Hardcore);
  program.Menu().start.SetPlayer("Ada");
  EXPECT_EQ(program.game.profile.more["objective"].Text(), "castle");
}

TEST(Menu, ADamagedRecordIsToldAndKeptAside) {
  Folder folder;
  {
    MenuProgram program(folder.path);
    program.game.Start();
    program.Menu().start.CreatePlayer("Ada");
    program.Menu().start.CreatePlayer("Bob");
  }
  // Bob was created second, so his record is profile-2.json. The text breaks off in the middle of
  // a key, and the temporary stream closes the file before the next program reads it.
  std::ofstream(folder.path / "profile-2.json") << "{\"record\": {\"game";
  {
    MenuProgram program(folder.path);
    program.game.Start("menu", "game");  // where a chapter leads that can't load it
    program.platform.Advance(1);
    EXPECT_EQ(program.trace, (Trace{"dialog common corrupt", "rm_menu Open"}));
  }
  MenuProgram program(folder.path);
  program.game.Start();
  program.EnterMenu();
  EXPECT_EQ(program.trace[1], "dialog common corrupt");
  // A save while the question is still unanswered must leave the broken text in place. The program
  // before this one has also come and gone without touching it.
  program.game.SaveProfile();
  std::string left;
  std::getline(std::ifstream(folder.path / "profile-2.json"), left);
  EXPECT_EQ(left, "{\"record\": {\"game") << "nothing may be written before the player was asked";
  program.Menu().start.GiveFreshRecord();
  EXPECT_TRUE(std::filesystem::exists(folder.path / "profile-2.damaged-1.json"));
  program.Menu().start.SetPlayer("Ada");
  // The three lines are rm_intro, the notice and rm_menu; changing to Ada adds no dialog.
  EXPECT_EQ(program.trace.size(), 3U) << "the other player is untouched";
}

}  // namespace
}  // namespace wendlecott
