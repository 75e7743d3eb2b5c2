// The door of the gallery and the panel that ends the story.
#include "levels/boards.h"
#include "levels/level3/exit/drum_lock.h"
#include "levels/level3/switchoff/switch_grid.h"
#include "levels/loaded.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

// How often each drum is turned in a stage.
std::vector<int> LineTurns(int stage) {
  // The counts are read from the guide's own sentences, so the guide and the lock can't drift
  // apart unnoticed. Entry 0 belongs to drum 1, which is why callers ask for drum - 1.
  return GuideTells("level3", stage == 1 ? "Click the drums" : "Now it takes");
}

TEST(DrumLockTest, BothLinesAreJoinedByTheFewestTurns) {
  DrumLock lock;
  for (int stage = 1; stage <= DrumLock::stages; ++stage) {
    lock.BeginStage(stage);
    // Copied after BeginStage, so that Reset below is held to the beginning of this stage and not
    // to that of a new lock.
    const DrumLock start = lock;
    const std::vector<int> turns = LineTurns(stage);
    for (int drum = 1; drum <= DrumLock::drums; ++drum) {
      for (int turn = 0; turn < turns.at(drum - 1); ++turn) {
        // Checked before each turn: a drum that came right sooner than the guide says would fail
        // here, which makes the guide's count the smallest one. A count of 0 skips the loop, and
        // the drum must then be right from the start.
        EXPECT_FALSE(lock.IsRight(drum));
        EXPECT_FALSE(lock.IsLineWhole());
        lock.Turn(drum);
      }
      EXPECT_TRUE(lock.IsRight(drum)) << stage << ' ' << drum;
      // Saved and loaded after each drum, so half-finished lines are covered as well as whole
      // ones.
      EXPECT_EQ(Loaded<DrumLock>(lock.Save()), lock);
    }
    EXPECT_TRUE(lock.IsLineWhole());
    lock.Reset();
    EXPECT_EQ(lock, start);
  }
}

TEST(DrumLockTest, TakesOnlyPiecesOfItsStage) {
  DrumLock second;
  second.BeginStage(2);
  // Changes one field in a fresh save of the second stage. The rest stays valid, so a refusal can
  // only come from that field.
  const auto load = [&](const char* field, Value value) {
    Value saved = second.Save();
    saved[field] = std::move(value);
    return Loaded<DrumLock>(saved);
  };
  EXPECT_EQ(load("stage", 2), second);
  // The pieces are still those of stage 2, so naming stage 1 makes the save contradict itself.
  // What comes back is a new lock, not a mixture.
  EXPECT_EQ(load("stage", 1), DrumLock());
  EXPECT_EQ(load("stage", 3), DrumLock());
  // This list has five entries, and the next has 10 where this one has 2. Both end as a new lock.
  EXPECT_EQ(load("state", Value::List{7, 2, 9, 6, 8}), DrumLock());
  EXPECT_EQ(load("state", Value::List{7, 10, 9, 6}), DrumLock());
  EXPECT_EQ(Loaded<DrumLock>({}), DrumLock());
}

TEST(ExitTest, OpensInTwoStagesWithPausesOnTheWay) {
  Visit visit("level3", "mg_exit", "win_exit");
  // Reads the lock from the story's progress, not from the screen, and does so anew at each call
  // because the clicks change it.
  const auto saved = [&] { return Loaded<DrumLock>(visit.GetStory().progress.StateOf("win_exit")["state"]); };
  for (int stage = 1; stage <= DrumLock::stages; ++stage) {
    visit.Click("obj_exit_button");  // it jams
    const std::vector<int> turns = LineTurns(stage);
    for (int drum = 1; drum <= DrumLock::drums; ++drum) {
      for (int turn = 0; turn < turns.at(drum - 1); ++turn) {
        // The sprite's name holds both the drum and the piece it shows, such as
        // spr_exit_detail2_frame7 for piece 7 on drum 2. A turn changes the piece, so the name is
        // built again for each click.
        const std::string name = Join("spr_exit_detail", std::to_string(drum), "_frame");
        visit.Click(Join(name, std::to_string(saved().PieceOn(drum))), 0.4);
      }
      // The story is loaded again in the middle of both stages, and the drums after the third go
      // on from what was saved.
      if (drum == 3) visit.Reload();
    }
    // A whole line alone changes nothing: the stage moves on, or the game is won, only after the
    // button is clicked once more.
    EXPECT_EQ(saved().Stage(), stage);
    EXPECT_FALSE(visit.GetStory().Done("win_exit"));
    visit.Click("obj_exit_button", 4);
  }
  EXPECT_TRUE(visit.GetStory().Done("win_exit"));
  EXPECT_EQ(visit.Room(), "rm_basement");
}

TEST(ExitTest, IsSkippedStageByStage) {
  Visit visit("level3", "mg_exit", "win_exit");
  Room& room = *visit.GetStory().rooms.OnScreen();
  room.Skip("win_exit");
  visit.Wait(4);
  DrumLock second;
  second.BeginStage(2);
  // The first skip leaves the lock at the untouched beginning of stage 2, and only the second one
  // wins.
  EXPECT_EQ(Loaded<DrumLock>(visit.GetStory().progress.StateOf("win_exit")["state"]), second);
  EXPECT_FALSE(visit.GetStory().Done("win_exit"));
  room.Skip("win_exit");
  visit.Wait(4);
  EXPECT_TRUE(visit.GetStory().Done("win_exit"));
}

TEST(ExitTest, AReplayEndsWhenItsDoorHasBeenHeard) {
  Visit visit("level3", "mg_exit", "win_exit");
  // Set before the switch, so that the replay's chapter finds the room it has to open.
  visit.GetStory().profile().Of(ProgressType::Scr).currentroom = "mg_exit_scr";
  visit.GetStory().game.SwitchTo("levelscr");
  visit.Wait(2);
  for (int stage = 1; stage <= DrumLock::stages; ++stage) {
    visit.GetStory().rooms.OnScreen()->Skip("win_exit_scr");
    visit.Wait(5.5);  // the works have run for 3.5 s, and the door has creaked for one
  }
  // Together with the next wait this sets bounds: the menu comes later than 5.5 seconds after the
  // last skip, but within 7.
  EXPECT_EQ(visit.GetStory().name, "levelscr");
  visit.Wait(1.5);
  EXPECT_EQ(visit.GetStory().name, "menu");
}

TEST(ExitTest, IsLeftUnsolvedWithMusicOfDanger) {
  Visit visit("level3", "mg_exit", "win_exit");
  visit.Click("grm_exit_basement");
  EXPECT_EQ(visit.Room(), "rm_basement");
  EXPECT_EQ(visit.GetStory().audio.Playing(AudioChannel::Rotation), std::vector<std::string>{"moment"});
}

// The way from the start to the end: "h2" is a row's button, "v2" a column's.
constexpr const char* way_out[] = {"v1", "v4", "h1", "v1", "v3", "v5", "v8", "h4", "h1", "v7",
                                   "v8", "h4", "v4", "v3", "h1", "v4", "v7", "h4", "v4", "v2"};

TEST(SwitchGridTest, SkullsAtTheBottomTurnAColumnRound) {
  SwitchGrid grid;
  const auto column = [&](int number) {
    std::array<int, SwitchGrid::rows> signs = {};
    for (int row = 1; row <= SwitchGrid::rows; ++row) signs[row - 1] = grid.SignAt(row, number);
    return signs;
  };
  using Column = std::array<int, SwitchGrid::rows>;
  // The signs move down by one and the lowest goes to the top: 3, 1, 1, 4 becomes 4, 3, 1, 1. The
  // lowest sign is then 1 instead of 4, and the same call moves the column up again, back to where
  // it began.
  EXPECT_EQ(column(1), (Column{3, 1, 1, 4}));
  grid.TurnColumn(1);
  EXPECT_EQ(column(1), (Column{4, 3, 1, 1}));
  grid.TurnColumn(1);
  EXPECT_EQ(grid, SwitchGrid());
  grid.TurnRow(2, false);
  // The saved list counts rows from 0, so item 1 is row 2. The flag of TurnRow picks the
  // direction, and the opposite flag undoes the move.
  EXPECT_EQ(grid.Save().Items()[1], Value(Value::List{1, 2, 3, 1, 1, 3, 2, 1}));
  grid.TurnRow(2, true);
  EXPECT_EQ(grid, SwitchGrid());
}

TEST(SwitchGridTest, TakesOnlyPanelsWithAllSigns) {
  SwitchGrid solved;
  solved.Solve();
  EXPECT_TRUE(solved.IsSolved());
  EXPECT_EQ(Loaded<SwitchGrid>(solved.Save()), solved);
  // A 2 does occur on the panel, so looking at the sign alone would not refuse it, as it might 0
  // and 5. One changed sign is enough to get a new grid back.
  for (const int sign : {0, 2, 5}) {
    Value saved = solved.Save();
    saved.MakeList()[0].MakeList()[3] = sign;
    EXPECT_EQ(Loaded<SwitchGrid>(saved), SwitchGrid()) << sign;
  }
  EXPECT_EQ(Loaded<SwitchGrid>({}), SwitchGrid());
}

// Plays the panel by clicks. The test framework builds a new fixture for each test, so each has a
// visit of its own.
class SwitchOffTest : public testing::Test {
 protected:
  void Solve() {
    int presses = 0;
    for (const char* button : way_out) {
      // The film starts when the panel is solved, so its absence before each of the twenty presses
      // shows that no shorter part of the way solves it.
      EXPECT_FALSE(IsFilm()) << button;
      visit_.Click(Join("obj_switchoff_button_", button), 0.6);
      // The last eleven presses have to work on the panel as it was saved after the ninth.
      if (++presses == 9) visit_.Reload();
    }
    visit_.Wait(0.5);
  }
  bool IsFilm() { return visit_.GetStory().ui.films.IsPlaying(); }
  bool IsWon() { return visit_.GetStory().Done("win_switchoff"); }
  void SkipFilm() { visit_.Click("obj_int_dialog_video_skip", 2); }

  Visit visit_{"level3", "mg_switchoff", "win_switchoff"};
};

TEST_F(SwitchOffTest, LeadsThroughTheLastFilmToTheCreditsAndTheMenu) {
  Solve();
  EXPECT_TRUE(IsFilm());
  // The win is recorded when the film is over, not when the panel is solved. A player who leaves
  // during the film therefore gets it again.
  EXPECT_FALSE(IsWon());
  visit_.Reload();  // the solved panel and the film are there again
  visit_.Wait(0.5);
  EXPECT_TRUE(IsFilm());
  EXPECT_FALSE(IsWon());
  SkipFilm();
  EXPECT_TRUE(IsWon());
  EXPECT_EQ(visit_.Room(), "rm_credits");
  visit_.Wait(5);
  visit_.Click("obj_credits_btn_quit", 3);
  EXPECT_EQ(visit_.GetStory().name, "menu");
  EXPECT_TRUE(visit_.GetStory().profile().Of(ProgressType::Std).gamewin);
}

// As it is for those whose edition doesn't remember the end.
TEST_F(SwitchOffTest, TellsTheEndAgainWhenTheStoryGoesOn) {
  visit_.GetStory().rooms.OnScreen()->Skip("win_switchoff");
  visit_.Wait(2.1);
  SkipFilm();
  ASSERT_TRUE(IsWon());
  visit_.Reload();
  // The event is already done here, yet loading leads back to the panel and its film instead of to
  // an empty room.
  EXPECT_EQ(visit_.Room(), "mg_switchoff");
  EXPECT_TRUE(IsFilm());
  SkipFilm();
  EXPECT_EQ(visit_.Room(), "rm_credits");
}

}  // namespace
}  // namespace wendlecott
