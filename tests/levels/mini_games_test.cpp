// The mini-games that fill the screen: their rules, and a visit to each.
#include <algorithm>

#include "levels/boards.h"
#include "levels/common/mind_palace.h"
#include "levels/level1/compartments/dials.h"
#include "levels/level1/superglobe/route.h"
#include "levels/loaded.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

// The board's room, the step that is told when it is won, and the room where the player is after a
// skip. The mind place names itself, because it is left only by a further click.
struct GameCase {
  const char* name;
  const char* win;
  const char* leads_to;
};
class MiniGameTest : public testing::TestWithParam<GameCase> {};

INSTANTIATE_TEST_SUITE_P(Chapter1, MiniGameTest,
                         testing::Values(GameCase{"mg_compartments", "win_compartments", "rm_park"},
                                         GameCase{"mg_mindplace_1", "win_mindplace_1", "mg_mindplace_1"},
                                         GameCase{"mg_superglobe", "win_superglobe", "rm_villainbase"}),
                         [](const auto& test) { return std::string(test.param.name); });

// A skipped board must end like a won one: its step is done, the player is led on, and no input
// lock is left behind.
TEST_P(MiniGameTest, IsSkippedOnceAndLeadsOn) {
  const GameCase& game = GetParam();
  Visit visit("level1", game.name, game.win);
  ASSERT_EQ(visit.Room(), game.name);
  // The skip button is clicked only after 61 seconds. The 15 after it leave time for the ending of
  // the board and the change of room.
  visit.Wait(61);
  visit.Click("obj_int_button_skip_button", 15);
  EXPECT_TRUE(visit.GetStory().Done(game.win));
  EXPECT_EQ(visit.Room(), game.leads_to);
  EXPECT_FALSE(visit.GetStory().locks.IsLocked());
}

TEST(LoadedGame, BeginsInAPuzzleOrSearchAsIfThePlayerHadWalkedThere) {
  const struct {
    const char* chapter;
    const char* place;
    const char* music;
    const char* on_the_map;  // the player has been further on
  } cases[] = {{"level1", "mg_compartments", "puzzle", "obj_map_screen_1_park"},
               {"level3", "ho_photoworkshop", "search", "obj_map_screen_3_basement"}};
  for (const auto& [chapter, place, music, on_the_map] : cases) {
    // The step follows from the place: "mg_compartments" loses its prefix and becomes
    // "win_compartments".
    Visit visit(chapter, place, Join("win_", GetObjectName(place)));
    ASSERT_EQ(visit.Room(), place);
    EXPECT_EQ(visit.GetStory().audio.Playing(AudioChannel::Rotation), std::vector<std::string>{music});
    visit.Click("obj_int_button_map_button");
    // The head of the detective is one of the pictures that hang on the sign of a place. It must
    // hang where the loaded game begins.
    const std::vector<Object> signs = visit.Get(on_the_map).Children();
    EXPECT_TRUE(std::ranges::any_of(signs, [](Object sign) {
      return sign.Picture().ends_with("/detective_head.svg");
    })) << place;
  }
}

TEST(DialsTest, LocksWhatPointsUpWhenThePiecesAreJoined) {
  Dials lock;
  // Nothing points up yet, so the attempt fails, and a failed attempt changes nothing.
  EXPECT_FALSE(lock.Connect());
  EXPECT_EQ(lock, Dials());
  // Those of the rings, then those of the discs.
  const std::vector<int> turns = GuideTells("level1", "Click the rings");
  ASSERT_EQ(turns.size(), 8u);
  // Numbers i and i + 4 belong to the same dial. The ring alone isn't enough; with the disc the
  // dial locks, though Connect() says true only for the fourth, when all are locked. Each state in
  // between must also survive saving.
  for (std::size_t i = 0; i < 4; ++i) {
    for (int turn = 0; turn < turns[i]; ++turn) Dials::Turn(lock.dials[i].ring);
    EXPECT_FALSE(lock.Connect());
    for (int turn = 0; turn < turns[i + 4]; ++turn) Dials::Turn(lock.dials[i].disc);
    EXPECT_EQ(lock.Connect(), i == 3);
    EXPECT_TRUE(lock.dials[i].locked);
    EXPECT_EQ(Loaded<Dials>(lock.Save()), lock);
  }
  Value damaged = lock.Save();
  // One bad number spoils the whole saved state: loading gives a fresh board and doesn't keep the
  // locked dials.
  damaged["state_big"].MakeList()[2] = 8;
  EXPECT_EQ(Loaded<Dials>(damaged), Dials());
}

TEST(CompartmentsTest, KeepsTheBoardOnLeavingAndAcrossAReload) {
  Visit visit("level1", "mg_compartments", "win_compartments");
  const Object ring = visit.Get("spr_compartments_circles_circle_big_2");
  for (int turn = 0; turn < 3; ++turn) {
    // Clicks 92 beside the middle of the circle, since what is to be turned doesn't lie in the
    // middle itself.
    visit.Click(ring.OnField() + Vec{0, 92});
  }
  // The arrows join the pieces. Circle 2 is right after its three turns and takes no more input,
  // while circle 1 remains free.
  visit.Click("obj_compartments_arrows", 2);
  visit.Click("grm_compartments_park", 1.5);
  EXPECT_EQ(visit.Room(), "rm_park");
  visit.Click("gmg_park_compartments", 1.5);
  ASSERT_EQ(visit.Room(), "mg_compartments");
  EXPECT_FALSE(visit.Get("spr_compartments_circles_circle_big_2").Input());
  visit.Reload();
  // The objects are looked up again by name, because those from before the reload belong to the
  // old game.
  EXPECT_FALSE(visit.Get("spr_compartments_circles_circle_big_2").Input());
  EXPECT_TRUE(visit.Get("spr_compartments_circles_circle_big_1").Input());
}

TEST(ClueChainTest, BreaksAtAWrongLink) {
  ClueChain chain;
  EXPECT_TRUE(chain.Link(1, 2));
  EXPECT_TRUE(chain.Link(2, 3));
  EXPECT_EQ(ClueChain::Load(chain.Save()).current, 3);
  // The chain has come to 3, so a link that starts at 2 is wrong and sends it back to 1.
  EXPECT_FALSE(chain.Link(2, 4));
  EXPECT_EQ(chain.current, 1);
}

TEST(MindPlaceTest, IsWonByArrowsAndLeftByAClick) {
  Visit visit("level1", "mg_mindplace_1", "win_mindplace_1");
  const auto link = [&](int from, int to) {
    visit.Drag(Join("obj_mindplace_1_circle", std::to_string(from)),
               Join("obj_mindplace_1_circle", std::to_string(to)));
  };
  visit.Wait(1);
  link(1, 2);
  // 4 doesn't follow 2, so the chain has to begin again with 1 and 2.
  link(2, 4);  // all is lost
  link(1, 2);
  // Letting go on the circle where the drag began is no wrong link: the next one goes on from 2.
  link(2, 2);  // thought better of it
  link(2, 3);
  visit.Reload();
  link(3, 4);
  visit.Wait(3);
  EXPECT_TRUE(visit.GetStory().Done("win_mindplace_1"));
  visit.Reload();
  // Winning doesn't leave the place; this click does. Its step is told within 0.3 seconds, before
  // the room changes.
  visit.Click("obj_mindplace_1_clk_win", 0.3);
  EXPECT_TRUE(visit.GetStory().Done("clk_win_mindplace_1"));
  visit.Wait(0.4);
  EXPECT_EQ(visit.Room(), "rm_secretroom");
}

TEST(SuperGlobeTest, IsWonByItsRouteAndForgivesAWrongTown) {
  Visit visit("level1", "mg_superglobe", "win_superglobe");
  const auto dot = [](int town) { return Join("obj_superglobe_dot_", std::to_string(town)); };
  // A wrong way at the start costs nothing, for the route below still has its full number of legs.
  visit.Drag(dot(19), dot(26));
  for (std::size_t leg = 0; leg < Route::legs; ++leg) {
    EXPECT_FALSE(visit.GetStory().Done("win_superglobe"));
    // There is one town more than there are legs, so leg + 1 is valid for the last leg too.
    visit.Drag(dot(Route::towns[leg]), dot(Route::towns[leg + 1]));
    // The third leg is done by now, and the reload must keep the way so far.
    if (leg == 2) visit.Reload();
    // The map is dragged to the left by a free place of it.
    if (leg + 1 < Route::legs) visit.Drag(Vec{700, 60}, Vec{310, 60});
  }
  visit.Wait(2);    // the whole route is seen for a while
  visit.Wait(2.5);  // the finished way is seen for a while
  EXPECT_TRUE(visit.GetStory().Done("win_superglobe"));
}

}  // namespace
}  // namespace wendlecott
