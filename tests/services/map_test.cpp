// The map: what it marks, where it leads, and what its button puts away first.
#include <gtest/gtest.h>

#include <set>

#include "levels/level1/level1.h"
#include "services/story.h"

namespace wendlecott {
namespace {

// Covers the map from its rules to its use. MarkersOf and FindWaiting are tried on tables of
// cases, without a chapter: one turns what is known of a place into markers, the other collects
// what is left in each room. The fixture Map then opens the real map in a chapter, presses and
// releases on places, and checks the room the player ends up in. A journey starts with the
// release, not the press, and the tests wait for it to finish.
TEST(MarkersOf, ShowWhatWaitsAtAPlaceAndWhetherItCanBeReached) {
  const struct {
    const char* what;
    MapRecord record;
    bool shows_tasks;
    MapMarkers markers;
  } cases[] = {
      {"unvisited", {.locked = true, .task = true, .coin = true}, true, {}},
      {"nothing waits", {.visited = true}, true, {.plain = true, .open = true}},
      {"a coin", {.visited = true, .coin = true}, true, {.plain = true, .coin = true, .open = true}},
      {"a task", {.visited = true, .task = true}, true, {.lit = true, .open = true}},
      {"both",
       {.visited = true, .task = true, .coin = true},
       true,
       {.lit = true, .coin = true, .open = true}},
      {"barred", {.visited = true, .locked = true, .task = true, .coin = true}, true, {.blocked = true}},
      {"without help", {.visited = true, .task = true, .coin = true}, false, {.open = true}},
      {"barred without help", {.visited = true, .locked = true}, false, {.blocked = true}},
  };
  // An unvisited place shows nothing, and a barred one shows that it is blocked and no more.
  // Otherwise a waiting task lights the place instead of the plain marker, and a coin is added to
  // either. Without help just open or blocked remains.
  for (const auto& one : cases) {
    EXPECT_EQ(MarkersOf(one.record, one.shows_tasks), one.markers) << one.what;
  }
}

TEST(FindWaiting, TellsForEachRoomWhetherAStepOrACoinIsLeft) {
  // The number at the end of a get_collect2_obj_ event is the coin's. use_wick has no room and so
  // adds no entry, but the hall has one even when nothing waits there.
  const std::vector<Step> steps = {{"get_key", "rm_park"},           {"use_key", "rm_hall", {"get_key"}},
                                   {"use_wick", "", {"get_key"}},    {"get_collect2_obj_8", "rm_park"},
                                   {"get_collect2_obj_9", "rm_lab"}, {"get_collect2_obj_12", "rm_lab"}};
  using Rooms = std::map<std::string, Waiting>;
  const struct {
    const char* what;
    std::vector<const Step*> open;
    std::set<int> coins;
    Rooms rooms;
  } cases[] = {
      {"the start", {&steps[0]}, {}, {{"rm_park", {true, true}}, {"rm_hall", {}}, {"rm_lab", {false, true}}}},
      {"one of two coins", {}, {8, 9}, {{"rm_park", {}}, {"rm_hall", {}}, {"rm_lab", {false, true}}}},
      {"steps inside an item are nowhere",
       {&steps[1], &steps[2]},
       {8, 9, 12},
       {{"rm_park", {}}, {"rm_hall", {true, false}}, {"rm_lab", {}}}},
  };
  for (const auto& one : cases) {
    EXPECT_EQ(FindWaiting(steps, one.open, [&](int coin) { return one.coins.contains(coin); }), one.rooms)
        << one.what;
  }
}

// The player stands in the hall and knows the park and the mansion; the mansion has no room here.
class Map : public StoryTest {
 protected:
  void SetUp() override {
    StoryTest::SetUp();
    house.rooms.Define(std::make_unique<Room>("rm_park"));
    house.progress.steps = {{"opn_park", "rm_park"}, {"opn_secretroom", "rm_park"}};
    // Indexing makes an entry in the table for each event.
    for (const Step& step : house.progress.steps) house.progress.Table().events[step.event];
    ui.Add({&ui.hud.menu_button, &ui.hud.map_button, &map, &ui.window});
    map.SetAtlas(level1.map);
    for (const char* place : {"park", "wendlecottsmansion", "hall"}) rules.map_marks.Visit(place);
  }
  void TearDown() override {
    StoryTest::TearDown();
    play.game.Close();  // while the interface is there to be asked
  }

  void OpenMap() {
    ClickOn("obj_int_button_map_button");
    EXPECT_TRUE(map.IsOpen());
  }
  // Leaves the button down; the caller decides where to release it.
  void PressPark() {
    platform.pointer.MoveTo(platform.scene["obj_map_screen_1_park"].OnField());
    platform.pointer.Press();
  }

  GameMap& map = ui.hud.map;
  // A reference, so it follows the player and can be read after a journey.
  const std::string& room = house.rooms.Current();
};

TEST_F(Map, TakesThePlayerToAVisitedPlaceOnRelease) {
  OpenMap();
  PressPark();
  platform.Advance(3);  // as long as the player likes to look
  EXPECT_TRUE(map.IsOpen());
  platform.pointer.Release();
  platform.Advance(2);
  EXPECT_FALSE(map.IsOpen());
  EXPECT_EQ(room, "rm_park");
}

TEST_F(Map, StaysOpenWhenThePlayerSlidesOffThePlace) {
  OpenMap();
  PressPark();
  // Neither the place pressed nor the one under the release may take the player.
  platform.pointer.MoveTo(platform.scene["obj_map_screen_1_hall"].OnField());
  platform.pointer.Release();
  platform.Advance(2);
  EXPECT_TRUE(map.IsOpen());
  EXPECT_EQ(room, "rm_hall");
}

TEST_F(Map, RefusesPlacesThatCantBeReached) {
  rules.map_marks.Bar("park", true);
  OpenMap();
  // Three different reasons to refuse: the park is barred, the mansion has no room, and the secret
  // room was never visited.
  for (const char* place : {"park", "wendlecottsmansion", "secretroom"}) {
    ClickOn(Join("obj_map_screen_1_", place), 2);
    EXPECT_TRUE(map.IsOpen()) << place;
    EXPECT_EQ(room, "rm_hall") << place;
  }
  ClickOn("obj_map_btn_close");
  rules.map_marks.Bar("park", false);
  OpenMap();
  ClickOn("obj_map_screen_1_park", 2);
  EXPECT_EQ(room, "rm_park");
}

TEST_F(Map, ClosesAtThePlayersOwnPlaceWithoutLeavingIt) {
  OpenMap();
  house.RestartClock();
  ClickOn("obj_map_screen_1_hall", 2);
  EXPECT_FALSE(map.IsOpen());
  // The empty trace shows that the hall was not left and entered again.
  EXPECT_EQ(play.trace, Trace{});
}

TEST_F(Map, PutsCloseUpsAwayAndHoldsTheRoomStill) {
  const Object key = platform.scene["spr_hall_key"];
  house.closeups.Open("zz_desk");
  platform.Advance(1);
  OpenMap();
  EXPECT_FALSE(house.closeups.IsAnyOpen());
  // The fade begins while the map is open and is held at 1, though it would be over in half a
  // second. It runs to its end after closing.
  key.FadeTo(0, 0.5);
  platform.Advance(1);
  EXPECT_EQ(key.Alpha(), 1);
  Click({-150, 300});  // beside the map
  EXPECT_FALSE(map.IsOpen());
  EXPECT_EQ(key.Alpha(), 0);
}

TEST_F(Map, LetsTheCloudsOverAPlaceGoOnce) {
  house.progress.SetDone("opn_park");
  for (const bool first : {true, false}) {
    ClickOn("obj_int_button_map_button", 0.5);
    // On the first opening the clouds are still going after 0.5 seconds and hold the lock, which
    // is gone by 0.7. The second opening has nothing to play and is free at the same moment.
    EXPECT_EQ(house.locks.IsLocked(), first);
    platform.Advance(0.2);
    EXPECT_FALSE(house.locks.IsLocked());
    ClickOn("obj_map_btn_close");
  }
}

TEST_F(Map, LeavesTheOptionsToTheButtonBesideIt) {
  ClickOn("obj_int_button_menu");
  EXPECT_EQ(ui.dialogs.OnTop(), &ui.dialogs.options);
  EXPECT_FALSE(map.IsOpen());
}

}  // namespace
}  // namespace wendlecott
