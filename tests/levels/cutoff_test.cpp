// The machine of the death trap.
#include "levels/level2/cutoff/ball_tracks.h"
#include "levels/loaded.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

// Checks the tracks first as a bare value and then as the machine in its room. These eleven pushes
// lead from a new board to the solved one, and both parts use them: once to compare the result
// with Solve(), once as clicks with a reload between them. Loading is tested along the way, as
// changed saves are either taken or give a new board.
constexpr int way_out[] = {5, 5, 1, 1, 2, 2, 8, 8, 5, 5, 5};

TEST(BallTracksTest, AnArrowNeedsRoomAtTheEndOfItsLine) {
  for (int arrow = 1; arrow <= BallTracks::arrows; ++arrow) {
    const bool is_blocked = arrow == 3 || arrow == 4 || arrow == 7;
    BallTracks tracks;
    EXPECT_EQ(tracks.Push(arrow), !is_blocked) << arrow;
    // A refused push leaves the board as it was, and one that goes must change it.
    EXPECT_EQ(tracks == BallTracks(), is_blocked) << arrow;
  }
}

TEST(BallTracksTest, ArrowsThatFaceEachOtherUndoEachOther) {
  // The first of each pair can go on a new board. 3, 4 and 7 can't, so they only come second, once
  // the push before has made room for them.
  constexpr int pairs[][2] = {{1, 3}, {2, 4}, {5, 6}, {6, 5}, {8, 7}};
  for (const auto& [there, back] : pairs) {
    BallTracks tracks;
    tracks.Push(there);
    EXPECT_TRUE(tracks.Push(back));
    EXPECT_EQ(tracks, BallTracks()) << there;
  }
}

TEST(BallTracksTest, IsSolvedByColours) {
  BallTracks tracks;
  for (const int arrow : way_out) {
    EXPECT_FALSE(tracks.IsSolved());
    EXPECT_TRUE(tracks.Push(arrow));
  }
  BallTracks solved;
  solved.Solve();
  EXPECT_EQ(tracks, solved);

  // Slots count from 1 here and the saved list from 0, hence the -1.
  const auto swapped = [&](std::size_t slot, std::size_t other) {
    Value saved = solved.Save();
    std::swap(saved.MakeList()[slot - 1], saved.MakeList()[other - 1]);
    return Loaded<BallTracks>(saved);
  };
  // The board is no longer the one Solve() gives, yet it is solved, since each slot still has its
  // colour.
  EXPECT_TRUE(swapped(1, 5).IsSolved());   // two yellow ones
  EXPECT_FALSE(swapped(1, 3).IsSolved());  // a yellow one and a red one
  EXPECT_FALSE(swapped(1, 9).IsSolved());  // a yellow one beside its place
}

TEST(BallTracksTest, TakesOnlyBoardsWithAllBalls) {
  BallTracks solved;
  solved.Solve();
  // Each pair writes one ball into one entry of a good save, with entries counted from 0. Since a
  // new board isn't solved, getting one back shows that the save was refused.
  for (const auto& [slot, ball] : {std::pair(0, 2), std::pair(0, 0), std::pair(8, 1), std::pair(4, 19)}) {
    Value saved = solved.Save();
    saved.MakeList()[static_cast<std::size_t>(slot)] = ball;
    EXPECT_EQ(Loaded<BallTracks>(saved), BallTracks()) << slot;
  }
  EXPECT_EQ(Loaded<BallTracks>({}), BallTracks());
}

TEST(CutoffTest, StopsTheWallsWithAPauseOnTheWayAndCannotBeLeft) {
  Visit visit("level2", "mg_cutoff", "win_cutoff");
  const auto push = [&](int arrow) { visit.Click(Join("obj_cutoff_arrow_", std::to_string(arrow))); };
  // Reads what the progress has stored, not what the screen shows.
  const auto saved = [&] {
    return Loaded<BallTracks>(visit.GetStory().progress.StateOf("win_cutoff")["state"]);
  };
  EXPECT_FALSE(visit.GetStory().scene.Find("grm_cutoff_preparationroom2"));
  push(1);
  visit.Click("obj_int_button_reset_impl");
  EXPECT_EQ(saved(), BallTracks());
  push(3);  // no room
  EXPECT_EQ(saved(), BallTracks());
  int pushes = 0;
  for (const int arrow : way_out) {
    EXPECT_FALSE(visit.GetStory().Done("win_cutoff"));
    push(arrow);
    // The reload comes after 5, 5, 1, 1, 2, 2. The other five pushes only lead to the win if the
    // board comes back just as it was.
    if (++pushes == 6) visit.Reload();
  }
  visit.Wait(4);
  EXPECT_TRUE(visit.GetStory().Done("win_cutoff"));
  EXPECT_EQ(visit.Room(), "rm_preparationroom2");
}

}  // namespace
}  // namespace wendlecott
