// What earns an achievement, and how it is shown.
#include "services/achievements.h"

#include <gtest/gtest.h>

#include "core/house.h"
#include "interface/ui.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

// Gives the names "0", "1" and so on up to count - 1, so Names(2) holds "0" and "1". A win called
// "1" then counts as an old one, while "bar" and "globe" are new in every case.
Value::List Names(int count) {
  Value::List names;
  for (int i = 0; i < count; ++i) names.push_back(std::to_string(i));
  return names;
}

TEST(CountSearchWin, EarnsWhatASearchIsWorth) {
  struct Case {
    const char* what;
    // Only names that are not yet in the list move this count on, so the case with 2 before and a
    // new name tests the third win.
    int won;  // searches without a hint before
    int row;  // quick ones in a row before
    Win win;
    Earned earned;
    int row_after;
  };
  // The count after the win decides: 2 + 1 = 3 earns not_skip_ho_1, 4 + 1 = 5 the second and 21 +
  // 1 = 22 the fourth. The limits differ at their edges: 180 seconds still belong to a row, but
  // exactly 60 are not yet less than a minute and exactly 600 not yet more than ten. A slower
  // search sets the row back to 0, whereas one without a time leaves it as it was, here at 2.
  const Case cases[] = {
      {"the third without a hint", 2, 0, {"bar", false, 200}, {"not_skip_ho_1"}, 0},
      {"the same one again", 2, 0, {"1", false, 200}, {}, 0},
      {"with a hint", 2, 0, {"bar", true, 200}, {}, 0},
      {"the last of all", 21, 0, {"bar", false, 200}, {"not_skip_ho_4"}, 0},
      {"the third quick one in a row, just in time", 5, 2, {"bar", true, 180}, {"ho_three_1"}, 3},
      {"a little too late", 5, 2, {"bar", true, 180.5}, {}, 0},
      {"in a minute", 5, 0, {"bar", true, 60}, {}, 1},
      {"in less", 5, 0, {"bar", true, 59.9}, {"ho_one_min"}, 1},
      {"in ten minutes", 5, 4, {"bar", true, 600}, {}, 0},
      {"in more", 5, 4, {"bar", true, 600.1}, {"ho_ten_min"}, 0},
      {"without a clock", 4, 2, {"bar", false, {}}, {"not_skip_ho_2"}, 2},
  };
  for (const Case& one : cases) {
    // The counters are made anew for each case, because the call below writes into them and one
    // case must not feed the next.
    Value counters = Value::Record{{"win_ho_names", Names(one.won)}, {"ho_3", one.row}};
    EXPECT_EQ(CountSearchWin(counters, one.win), one.earned) << one.what;
    // This has to be read after the call above, which changes the row in place.
    EXPECT_EQ(counters["ho_3"].Number(), one.row_after) << one.what;
  }
}

TEST(CountPuzzleWin, EarnsWhatAPuzzleIsWorth) {
  struct Case {
    const char* what;
    int won;
    Win win;
    Earned earned;
  };
  // Here exactly 60 seconds are enough, unlike for a search. A skipped puzzle earns nothing even
  // after 5 seconds, and "3" is already among the names "0" to "8", so it does not become the
  // tenth. One win can earn two things at once: 4 + 1 = 5 puzzles, and 10 seconds.
  const Case cases[] = {
      {"the tenth, not skipped", 9, {"globe", false, 90}, {"not_skip_mg_3"}},
      {"within a minute", 0, {"globe", false, 60}, {"mg_one_min_1"}},
      {"skipped", 9, {"globe", true, 5}, {}},
      {"solved in an earlier story", 9, {"3", false, 90}, {}},
      {"the fifth, and quick", 4, {"globe", false, 10}, {"not_skip_mg_2", "mg_one_min_1"}},
  };
  for (const Case& one : cases) {
    Value counters = Value::Record{{"win_mg_names", Names(one.won)}};
    EXPECT_EQ(CountPuzzleWin(counters, one.win), one.earned) << one.what;
  }
}

TEST(AreQuick, LooksAtTheLastFinds) {
  struct Case {
    const char* what;
    std::vector<double> finds;
    bool three;
  };
  // The last three finds are measured: 20 to 23 is exactly 3 seconds and passes, 20 to 23.1 does
  // not. Three finds that begin at 10.5 are refused although only 2.3 seconds lie between them;
  // with a fourth at 13.5 the last three span 2 seconds and count.
  const Case cases[] = {
      {"two are too few", {0.1, 0.2}, false},
      {"right at the beginning", {0.5, 1.5, 2.8}, true},
      {"the first three of a search that goes on", {10.5, 11.5, 12.8}, false},
      {"the next one", {10.5, 11.5, 12.8, 13.5}, true},
      {"exactly three seconds", {1, 20, 21, 23}, true},
      {"a little more", {1, 20, 21, 23.1}, false},
  };
  for (const Case& one : cases) EXPECT_EQ(AreQuick(one.finds, 3), one.three) << one.what;
}

// A house in which the attic can be searched.
struct Play {
  // The edition is chosen before the game starts, and the achievements are made last because they
  // take the popup's interface and the clock by reference. With a folder the same profile can be
  // opened by a second Play.
  explicit Play(std::filesystem::path data = {}, bool collectors = true) : program(std::move(data)) {
    program.platform.options.collectors = collectors;
    program.game.Start("level1");
    program.platform.Advance(1);
    ui.emplace(program.GetChapter());
    ui->Add({&ui->hud.achievement_popup});
    clock.emplace(program.GetChapter());
    achievements.emplace(program.GetChapter(), *ui, *clock);
    // An entry that a loaded profile already has is left as it is.
    program.game.profile.Current().events.try_emplace("win_attic");
  }
  std::string Shown() { return program.platform.scene["txt_int_achievements"].Text(); }

  // The members are destroyed in reverse order, so the achievements go before the clock, the
  // interface and the program they were built on.
  Program program;
  std::optional<Ui> ui;
  std::optional<PlayClock> clock;
  std::optional<Achievements> achievements;
};

TEST(Achievements, CountAtOnceAndAreShownOneAfterTheOther) {
  Play play;
  play.achievements->Reach("get_collect", 1);
  play.achievements->Reach("get_collect2", 1);
  play.achievements->Reach("win_ho", 3);
  // The same goal reached a second time must not be shown again.
  play.achievements->Reach("get_collect", 1);
  EXPECT_TRUE(play.achievements->Has("not_skip_ho_1"));
  // Four looks at three signs: the last name stands twice because nothing follows it. If the
  // repeated "get_collect" had been queued, the fourth look would find its name there instead.
  for (const char* name : {"get_collect_1", "get_collect2_1", "not_skip_ho_1", "not_skip_ho_1"}) {
    EXPECT_EQ(play.Shown(), play.program.platform.strings.Get(Join("str_achievements_name_", name)));
    play.program.platform.Advance(4.6);
  }
  play.program.platform.Advance(5);
  EXPECT_FALSE(play.ui->hud.achievement_popup.IsShown());
  // Once the queue has run empty, the next achievement is shown without any waiting.
  play.achievements->Reach("win_mg", 3);
  EXPECT_TRUE(play.ui->hud.achievement_popup.IsShown());
}

TEST(Achievements, ComeWhenTheWinHasBeenHeardAndThePlayerIsFree) {
  Play play;
  bool is_free = false;
  play.achievements->is_free = [&] { return is_free; };
  // Each call lets time pass before it looks, so the seconds of the checks below add up and their
  // order matters.
  const auto is_shown = [&](double seconds) {
    play.program.platform.Advance(seconds);
    return play.ui->hud.achievement_popup.IsShown();
  };
  for (const char* puzzle : {"wallet", "safe", "scales"}) play.achievements->PuzzleWon(puzzle);
  EXPECT_TRUE(play.achievements->Has("not_skip_mg_1"));
  // The achievement is counted already, but its sign waits as long as is_free answers no, however
  // much time goes by.
  EXPECT_FALSE(is_shown(5)) << "he takes his reward";
  is_free = true;
  EXPECT_TRUE(is_shown(0.5));
  EXPECT_FALSE(is_shown(8));
  // Two more puzzles make five, which earns the next one. Now the player is free, and only the
  // pause after the win holds the sign back: it is still away at 1.9 seconds and there at 2.1.
  for (const char* puzzle : {"globe", "bicycle"}) play.achievements->PuzzleWon(puzzle);
  EXPECT_FALSE(is_shown(1.9));
  EXPECT_TRUE(is_shown(0.2));
}

TEST(Achievements, AreAbsentInTheStandardEdition) {
  Play play({}, false);
  play.achievements->Reach("get_collect", 1);
  EXPECT_FALSE(play.achievements->Has("get_collect_1"));
  EXPECT_FALSE(play.ui->hud.achievement_popup.IsShown());
}

TEST(Achievements, WhatIsFoundAtOneStrokeIsOneQuickFind) {
  Play play;
  play.clock->Start("attic");
  // The finds come at 0, 0, 0 and 1 seconds. Those are four things but only two strokes, and a
  // quick three needs three of them; the fifth thing at 2 seconds brings the third stroke.
  for (const double wait : {0.0, 0.0, 0.0, 1.0}) {
    play.program.platform.Advance(wait);
    play.achievements->ThingFound("attic");
  }
  EXPECT_FALSE(play.achievements->Has("ho_three_obj_three"));
  play.program.platform.Advance(1);
  play.achievements->ThingFound("attic");
  EXPECT_TRUE(play.achievements->Has("ho_three_obj_three"));
}

TEST(Achievements, ASearchGoesOnCountingItsTimeInASavedGame) {
  // The folder outlives both games, and the inner block ends the first one before the second reads
  // what it left.
  Folder folder;
  {
    Play play(folder.path);
    play.clock->Start("attic");
    play.program.platform.Advance(30);
    play.clock->Stop("attic");
    play.program.platform.Advance(100);  // elsewhere
    play.clock->Start("attic");
    play.program.platform.Advance(25);
    // The clock is still running here, so its 25 seconds have to be kept without a call to Stop.
    play.program.game.Close();  // in the middle of it
  }
  Play play(folder.path);
  play.clock->Start("attic");
  play.program.platform.Advance(10);
  play.achievements->SearchWon("attic");
  // 30 + 25 + 10 = 65 seconds, which is over a minute; the 100 spent elsewhere do not count. Had
  // the load lost the earlier time, 10 seconds would remain and this would be earned.
  EXPECT_FALSE(play.achievements->Has("ho_one_min"));
  // The win has already ended the clock for this search, so ending it once more gives nothing.
  EXPECT_FALSE(play.clock->End("attic"));
}

}  // namespace
}  // namespace wendlecott
