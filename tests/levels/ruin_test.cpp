// The burnt ruin and the trap behind its door.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "core/house.h"
#include "levels/chapters.h"
#include "levels/common/story.h"
#include "levels/level1/trap/sign_stones.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

using Press = SignStones::Press;

TEST(SignStones, AreReadPageByPage) {
  struct Case {
    const char* what;
    std::vector<int> stones;
    Press last;
    int page;
    std::vector<int> pressed;  // after the trap, if it was sprung
  };
  const std::vector<int> first_page = {2, 17, 13, 11, 9, 6};
  const auto after = [](std::vector<int> stones, std::initializer_list<int> more) {
    stones.insert(stones.end(), more);
    return stones;
  };
  const Case cases[] = {
      {"half a symbol", {17}, Press::Half, 1, {17}},
      {"a symbol, in either order", {17, 2}, Press::Symbol, 1, {2, 17}},
      {"a stone of another page", {2, 17, 11, 5}, Press::Wrong, 1, {}},
      {"a whole page", first_page, Press::Page, 2, {2, 6, 9, 11, 13, 17}},
      {"a blind stone", after(first_page, {12, 8}), Press::Wrong, 2, {2, 6, 9, 11, 13, 17}},
      {"everything",
       after(first_page, {12, 4, 1, 20, 3, 21, 5, 15, 18, 10, 7, 22}),
       Press::Solved,
       3,
       {1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 12, 13, 15, 17, 18, 20, 21, 22}},
  };
  for (const Case& one : cases) {
    SignStones stones;
    Press last = {};
    for (const int stone : one.stones) last = stones.PressStone(stone);
    EXPECT_EQ(last, one.last) << one.what;
    if (last == Press::Wrong) stones.Reset();
    if (last != Press::Solved) stones = SignStones::Load(stones.Save());
    std::vector<int> pressed;
    for (int stone = 1; stone <= SignStones::stone_count; ++stone) {
      if (stones.IsPressed(stone)) pressed.push_back(stone);
    }
    EXPECT_EQ(pressed, one.pressed) << one.what;
    EXPECT_EQ(stones.Page(), one.page) << one.what;
  }
}

TEST(SignStones, WhatCantBeABoardStartsAnew) {
  const Value all(Value::List(SignStones::stone_count, true));
  const Value cases[] = {{},
                         "stones",
                         Value::Record{{"state", Value::List{true, true}}, {"stage", 2}},
                         Value::Record{{"state", all}, {"stage", 7}},
                         Value::Record{{"state", all}, {"stage", 1}}};
  for (const Value& saved : cases) {
    SignStones stones = SignStones::Load(saved);
    EXPECT_EQ(stones.Save(), SignStones().Save()) << ToJson(saved);
  }
}

// The lines of a sign, each from the lower dot to the higher one.
std::set<std::pair<char, char>> LinesOf(int stone) {
  const std::string_view sign = SignStones::SignOf(stone);
  std::set<std::pair<char, char>> lines;
  for (std::size_t i = 1; i < sign.size(); ++i) lines.insert(std::minmax(sign[i - 1], sign[i]));
  return lines;
}

TEST(SignStones, NoOtherStoneFitsIntoASymbol) {
  for (int symbol = 1; symbol <= SignStones::symbol_count; ++symbol) {
    const auto [first, second] = SignStones::StonesOf(symbol);
    std::set<std::pair<char, char>> drawn = LinesOf(first);
    drawn.merge(LinesOf(second));
    for (int stone = 1; stone <= SignStones::stone_count; ++stone) {
      const auto lines = LinesOf(stone);
      const bool fits = std::includes(drawn.begin(), drawn.end(), lines.begin(), lines.end());
      EXPECT_EQ(fits, stone == first || stone == second) << "stone " << stone << ", symbol " << symbol;
    }
  }
}

// Plays chapter 1 from the moment when the player comes to the ruin.
class RuinTest : public testing::Test {
 protected:
  void SetUp() override {
    Start();
    platform().profiles.Add("Ada");
    game().AdoptProfile();
    game().profile.gamemode = GameMode::Hardcore;  // no tutorial comes between
    game().Start("level1");
    Do({"beg_level1"});
    for (const Step& step : std::vector<Step>(story().progress.steps)) {
      if (step.event == "opn_conflagration") break;
      Do({step.event});
    }
  }
  void TearDown() override { EXPECT_EQ(platform().log.Mistakes(), Trace{}); }

  // Takes the story as told so far, and goes on in the ruin.
  void Do(std::initializer_list<std::string_view> events) {
    for (const std::string_view event : events) story().progress.SetEventDone(event);
  }
  void Reload(std::string_view room = "rm_conflagration") {
    story().progress.Table().currentroom = room;
    game().SaveProfile();
    program_.reset();
    Start();
    game().LoadProfile();
    game().Start("level1");
    Wait(2);
  }

  struct Running {
    explicit Running(const std::filesystem::path& data) : platform(Program::OptionsFor(data)) {}
    Platform platform;
    Game game{platform, MakeChapter};
  };
  void Start() { program_ = std::make_unique<Running>(folder_.path); }

  Platform& platform() { return program_->platform; }
  Game& game() { return program_->game; }
  Story& story() { return static_cast<Story&>(*game().GetChapter()); }
  Object operator[](std::string_view name) { return platform().scene.Find(name); }
  void Wait(double seconds) { platform().Advance(seconds); }
  void ClickOn(std::string_view object, double seconds = 1) {
    platform().pointer.Click(platform().scene[object].Place());
    Wait(seconds);
  }
  void Open(std::string_view closeup) {
    story().closeups.GotoSubRoom(closeup);
    Wait(1);
  }
  // Drops an item from the bar on its place. True when it is taken.
  bool Use(std::string_view item, std::string_view place) {
    const Object dropped =
        platform().scene["rm_conflagration"].Add({.kind = Kind::Picture, .size = {20, 20}, .input = false});
    dropped.SetPosition(platform().scene[place].PlaceIn(dropped.Parent()));
    const bool taken = story().ui.hud.inventory.on_use(std::string(item), dropped);
    dropped.Delete();
    Wait(0.7);
    return taken;
  }

 private:
  Folder folder_;
  std::unique_ptr<Running> program_;
};

TEST_F(RuinTest, TheWallBreaksWithTheLastFigureAndAsksForThreeThingsAtATime) {
  Do({"clk_littleman_board1", "clk_littleman_board2", "get_littleman1", "get_littleman2", "get_littleman3",
      "get_rope", "use_littleman3"});
  Reload();
  Open("zz_pellorin");
  EXPECT_TRUE(Use("inv_littleman1", "obj_pellorin_use_littleman1"));
  EXPECT_FALSE(story().Started("win_pellorin"));
  EXPECT_TRUE(Use("inv_littleman2", "obj_pellorin_use_littleman2"));
  Wait(2);

  const std::vector<std::string> things = {"bird",    "violin",       "heart",
                                           "feather", "fleur_de_lis", "simvol_gonchey"};
  const auto can_be_found = [&] {
    std::string all;
    for (const std::string& thing : things) {
      if ((*this)["spr_pellorin_" + thing].Input()) all += thing + " ";
    }
    return all;
  };
  EXPECT_EQ(can_be_found(), "bird violin heart ");
  ClickOn("spr_pellorin_violin", 0.65);
  ClickOn("spr_pellorin_bird", 2);  // while the strip still moves
  EXPECT_EQ(can_be_found(), "heart feather fleur_de_lis ");

  Reload();
  Open("zz_pellorin");
  EXPECT_EQ(can_be_found(), "heart feather fleur_de_lis ");
  for (const char* thing : {"fleur_de_lis", "simvol_gonchey", "heart", "feather"}) {
    ClickOn(Join("spr_pellorin_", thing), 2);
  }
  platform().pointer.Click({20, 20});
  Wait(3);
  EXPECT_TRUE(story().ui.hud.inventory.Has("inv_beaglesymbol"));
  EXPECT_FALSE((*this)["gzz_conflagration_pellorin"]);
  EXPECT_FALSE(story().closeups.IsInSubRoom());
}

TEST_F(RuinTest, TheDoorStaysShutUntilTheWayDownWasSeen) {
  Do({"get_littleman1", "clk_secretpassage_debris1", "clk_secretpassage_debris2", "use_littleman1",
      "use_littleman2", "use_littleman3", "win_pellorin"});
  Reload();
  Open("zz_secretpassage");
  EXPECT_TRUE(Use("inv_beaglesymbol", "obj_secretpassage_use_beaglesymbol"));
  EXPECT_FALSE(story().Done("use_beaglesymbol"));
  Reload();
  EXPECT_TRUE(story().ui.hud.inventory.Has("inv_beaglesymbol"));
  Open("zz_secretpassage");
  EXPECT_TRUE(Use("inv_beaglesymbol", "obj_secretpassage_use_beaglesymbol"));
  Wait(60);
  EXPECT_TRUE(story().Done("use_beaglesymbol"));
  EXPECT_EQ(story().rooms.GetCurrentRoom(), "mg_trap");

  for (const int stone : {2, 17, 11, 13, 9, 6, 12, 4, 8}) {
    ClickOn(Join("spr_trap_stone_", std::to_string(stone)), 2);
  }
  Reload("mg_trap");
  for (const int stone : {12, 4, 1, 20, 3, 21, 5, 15, 18, 10, 7, 22}) {
    ClickOn(Join("spr_trap_stone_", std::to_string(stone)), 2);
  }
  Wait(4);
  EXPECT_EQ(story().rooms.GetCurrentRoom(), "rm_villainbase");
}

}  // namespace
}  // namespace wendlecott
