// Story events: who answers, where and when, and how a saved game comes back.
#include <gtest/gtest.h>

#include "core/play.h"
#include "core/player_settings.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

// Events with nothing around it but what it needs, each member built from those above it. No house
// is involved, so open alone says which places can answer.
struct Answers : testing::Test {
  Log log;
  Strings strings{log};
  Scene scene{log, strings};
  Events events{scene};
  // The order counts: answers come in the order of this list, not in the order in which they
  // subscribed.
  std::vector<std::string> open = {"zz_low", "zz_high", "rm_hall"};
  Trace trace;
  void SetUp() override {
    events.open_scopes = [this] { return open; };
  }
  void Answer(const std::string& event, const std::string& scope, const std::string& word) {
    events.AddSubscriber(
        event, [this, word] { trace.push_back(word); }, scope);
  }
};

// Hall subscribes first but answers last, since rm_hall is the last of the open places. The cellar
// and the box are not open, so their answers wait.
TEST_F(Answers, ComeFromTheOpenPlacesFromBelowAndWaitForTheOthers) {
  Answer("bell", "rm_hall", "hall");
  Answer("bell", "zz_high", "high");
  Answer("bell", "zz_low", "low");
  Answer("bell", "rm_cellar", "cellar");
  Answer("bell", "inv_box", "box");
  for (int ring = 0; ring < 3; ++ring) events.Fire("bell");
  EXPECT_EQ(trace, (Trace{"low", "high", "hall", "low", "high", "hall", "low", "high", "hall"}));
  trace.clear();
  events.FireIn("rm_cellar");
  // Nobody listens to "nothing". Naming the scope is enough to bring out the bell that still waits
  // in inv_box.
  events.Fire("nothing", "inv_box");
  EXPECT_EQ(trace, (Trace{"cellar", "box"})) << "once, however often it rang";
}

// The scope "instant" is not among the open places and is answered all the same, and so is the
// handler without a scope. The event fired inside b has its turn after c, so the answers to
// "first" are finished before d.
TEST_F(Answers, AreNeverSkippedWhenOneOfThemFiresEventsItself) {
  Answer("first", "instant", "a");
  events.AddSubscriber("first", [this] {
    trace.push_back("b");
    events.Fire("second");
    // The fault is caught and logged as one mistake, and c and d still run.
    throw std::runtime_error("a fault in one handler");
  });
  Answer("first", "instant", "c");
  Answer("second", "instant", "d");
  events.Fire("first");
  EXPECT_EQ(trace, (Trace{"a", "b", "c", "d"}));
  EXPECT_EQ(log.Mistakes().size(), 1U);
}

// The first block leaves one event done, one started with a state of its own, and the player in
// the cellar. Its end closes the program, and the second Play must build all of this again from
// the folder.
TEST(SavedGame, IsRebuiltFromItsEventsInTheMiddleOfTheStory) {
  Folder folder;
  {
    Play<> play(folder.path);
    House& house = play.GetChapter();
    house.progress.SetDone("get_key");
    house.events.Fire("get_key");
    house.progress.SetStarted("use_key");
    house.progress.StateOf("use_key")["turns"] = 3;
    house.rooms.GoTo("rm_cellar");
    play.platform.Advance(1);
  }
  Play<> play(folder.path);
  House& house = play.GetChapter();
  // The order is what is tested: a done event is fired after the Init of both rooms and before
  // their Load, while one that is only started follows after Load. The cellar opens directly,
  // without the hall before it.
  EXPECT_EQ(play.trace,
            (Trace{"0.00 start of level1 ", "0.00 rm_hall Init", "0.00 rm_cellar Init", "0.00 get_key",
                   "0.00 rm_hall Load", "0.00 rm_cellar Load", "0.00 use_key in rm_cellar", "0.00 black",
                   "0.00 rm_cellar PreOpen", "0.25 rm_cellar Open"}));
  // A fresh house has this key, so its absence shows that the effects of get_key came back along
  // with the record.
  EXPECT_FALSE(house.scene["spr_hall_key"].Exists());
  EXPECT_TRUE(house.progress.IsDone("get_key"));
  EXPECT_FALSE(house.progress.IsDone("use_key"));
  EXPECT_EQ(house.progress.StateOf("use_key")["turns"].Number(), 3);
}

TEST(SavedGame, IsOnTheDiskAfterEachStep) {
  Folder folder;
  Play<> play(folder.path);
  play.GetChapter().progress.SetDone("get_key");
  // A hundredth of a second is enough for the save. The first program stays alive to the end of
  // the test, so its closing cannot be what wrote the file.
  play.platform.Advance(0.01);
  Play<> crashed(folder.path);  // the other one is never closed
  EXPECT_TRUE(crashed.GetChapter().progress.IsDone("get_key"));
}

// Uses Program and not Play, whose end expects a log without mistakes.
TEST(SavedGame, ThatTheDiskRefusesIsToldOnceAndTriedAgain) {
  Folder folder;
  const std::filesystem::path data = folder.path / "data";
  Program program(data);
  int told = 0;
  const Subscription telling = program.game.save_refused.Subscribe([&] { ++told; });
  program.game.Start("level1");
  program.platform.Advance(1);
  std::filesystem::remove_all(data);
  // A plain file now bears the folder's name, so no record can be written below it until the file
  // is removed.
  folder.Write("data", "a file where the folder was");
  for (const char* event : {"get_key", "use_key"}) {
    program.GetChapter().progress.SetDone(event);
    program.platform.Advance(1);
  }
  // Two steps were taken while the disk refused, but the listener heard of it once.
  EXPECT_EQ(told, 1);
  std::filesystem::remove(data);
  // No step is taken here, so what reaches the disk comes from trying again as time passes. The
  // first program is still open when the second one reads the folder.
  program.platform.Advance(5);
  program.platform.Advance(5);
  Program crashed(data);
  crashed.game.Start("level1");
  EXPECT_TRUE(crashed.GetChapter().progress.IsDone("use_key"));
}

TEST(SavedGame, OfARoomThatIsGoneBeginsInTheFirstOne) {
  Program program;
  // Set before Start, which reads the room from the record. The house has no rm_attic, and the
  // start falls back to rm_hall.
  program.game.profile.Current().currentroom = "rm_attic";
  program.game.Start("level1");
  program.platform.Advance(1);
  EXPECT_EQ(program.GetChapter().rooms.Current(), "rm_hall");
}

TEST(SavedGame, WithoutAPlayerLeadsBackToTheMenu) {
  Program program;
  // The test program comes with Ada as its player; without her, level1 gives way to the menu
  // without any time passing.
  program.platform.profiles.Delete("Ada");
  program.game.Start("level1");
  program.platform.Advance(0);
  EXPECT_EQ(program.game.GetChapter()->name, "menu");
}

TEST(Program, KeepsWhatWasSetJustBeforeItsEnd) {
  Folder folder;
  {
    Play<> play(folder.path);
    Set(play.platform, Dial::Music, 0.25);  // and the options are still open
    EXPECT_TRUE(play.game.Close());
  }
  // The temporary Play lends its options, which name the same folder, and ends with this
  // statement. So next is a bare platform without a game, and the dial is read after
  // RestorePlayerSettings.
  Platform next(Play<>(folder.path).platform.options);
  const Subscription settings = RestorePlayerSettings(next);
  EXPECT_EQ(Get(next, Dial::Music), 0.25);
}

TEST(Cursor, IsTheUsualOneAgainWhenAThingVanishesUnderIt) {
  Play<> play;
  House& house = play.GetChapter();
  const Object key = house.scene["spr_hall_key"];
  house.ShowCursorOver(key, Cursor::Hand);
  play.platform.pointer.MoveTo(key.OnField());
  EXPECT_EQ(play.platform.device.cursor, CursorShape::Hand);
  key.Delete();
  // The pointer has not moved since the key went, so it has to look again at what lies under it.
  play.platform.pointer.Refresh();
  EXPECT_EQ(play.platform.device.cursor, CursorShape::Arrow);
}

TEST(Record, KeepsEveryFieldAndRefusesWhatCannotBe) {
  ProfileState profile = FreshProfile();
  profile.gamemode = GameMode::Custom;
  profile.gamemode_custom.text = false;
  profile.gamemode_custom.hint_value = 48.5;
  profile.currentprogress = ProgressType::Ext;
  // The state has a "done" of its own, which must not be mixed up with the flag of the same name
  // in the record.
  profile.Current().events["win_safe"] = {
      .done = false, .start = true, .state = Value::Record{{"arms", 3}, {"done", Value::List{1}}}};
  profile.Current().more["diary"]["max"] = 2;
  profile.more["achievements"]["count"]["hard_mode"] = Value::List{2};
  const Value saved = ToValue(profile);
  // Compares the saved form after a full round trip, so a field that is written but not read back
  // shows as a difference.
  EXPECT_EQ(ToValue(ProfileFrom(saved)), saved);

  Value older = saved;
  // In this older form the state lies beside the flags. The reader takes out done and start and
  // keeps the rest, here arms with 3, as the state.
  older["progress"]["ext"]["events"]["win_safe"] =
      Value::Record{{"done", true}, {"start", true}, {"arms", 3}};
  const EventRecord safe = ProfileFrom(older).Current().events["win_safe"];
  EXPECT_TRUE(safe.done);
  EXPECT_EQ(safe.state, Value(Value::Record{{"arms", 3}}));

  // Each bad value falls back by itself and the rest is still read: mode 17 becomes Casual, a hint
  // value of -3 becomes 60, "moon" becomes Std, and a table that is only a text begins anew at
  // level1.
  Value broken = saved;
  broken["gamemode"] = 17;
  broken["gamemode_custom"]["hint_value"] = -3;
  broken["currentprogress"] = "moon";
  broken["progress"]["std"] = "gone";
  const ProfileState read = ProfileFrom(broken);
  EXPECT_EQ(read.gamemode, GameMode::Casual);
  EXPECT_EQ(read.gamemode_custom.hint_value, 60);
  EXPECT_EQ(read.currentprogress, ProgressType::Std);
  EXPECT_EQ(read.progress[0].chapter, "level1");
}

TEST(Record, AResetKeepsTheWinAndNothingElseOfTheStory) {
  ProfileState profile = FreshProfile();
  // A reference into the profile, so the checks below see the table as the reset left it.
  ProgressTable& story = profile.Of(ProgressType::Std);
  story.gamestart = story.gamewin = true;
  story.currentroom = "rm_hall";
  story.events["get_key"].done = true;
  profile.inventory_autohide = true;
  profile.more["see_tutorial"] = 3;
  ResetProgress(profile, ProgressType::Std, true);
  EXPECT_TRUE(story.gamewin);
  // The reset also reaches beyond the story's table, to the inventory setting and the tutorial
  // entry of the profile itself.
  EXPECT_FALSE(story.gamestart || profile.inventory_autohide);
  EXPECT_TRUE(story.events.empty() && story.currentroom.empty() && profile.more["see_tutorial"].IsNothing());
}

}  // namespace
}  // namespace wendlecott
