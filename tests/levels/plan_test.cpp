// The plan of each chapter: whatever its tables say must fit together.
#include "levels/common/plan.h"

#include <gtest/gtest.h>

#include <set>

#include "levels/chapters.h"
#include "levels/common/story_room.h"

namespace wendlecott {
namespace {

// Starts the chapter named by the parameter, with a player but without playing. A mistake that the
// chapter logs while it is built fails each test here.
class ChapterPlan : public testing::TestWithParam<const char*> {
 protected:
  ChapterPlan() {
    platform.profiles.Add("Ada");
    game.AdoptProfile();
    game.Start(GetParam());
    EXPECT_EQ(platform.log.Mistakes(), std::vector<std::string>{});
  }

  // The game keeps to this platform, so the platform is declared first: it is built before the
  // game and destroyed after it.
  Platform platform{Options()};
  Game game{platform, MakeChapter};
};

// Goes through the steps again and again and marks those whose needs are all done, until a round
// adds nothing. A step listed before its need is caught in a later round. Two steps that wait for
// each other are never marked and get reported.
TEST_P(ChapterPlan, EveryStepCanBeReachedInTheOrderOfItsNeeds) {
  const std::vector<Step>& steps = StoryOf(game).progress.steps;
  std::set<std::string> done;
  // Starts at 1 only to differ from the empty set, or the loop would never begin.
  for (std::size_t before = 1; before != done.size();) {
    before = done.size();
    for (const Step& step : steps) {
      const auto is_done = [&](const std::string& need) { return done.contains(need); };
      if (std::all_of(step.needs.begin(), step.needs.end(), is_done)) done.insert(step.event);
    }
    if (done.size() == before) break;
  }
  for (const Step& step : steps) EXPECT_TRUE(done.contains(step.event)) << step.event << " can't happen";
}

// A saved game knows them by nothing else.
TEST_P(ChapterPlan, TheGreetingsOfARoomHaveNumbersOfTheirOwn) {
  for (const auto& room : StoryOf(game).rooms.All()) {
    const auto* place = dynamic_cast<const StoryRoom*>(room.get());
    // A room of another kind has no table of arrivals.
    if (!place) continue;
    std::set<int> numbers;
    for (const ArrivalRow& row : place->Table().arrivals)
      EXPECT_TRUE(numbers.insert(row.number).second) << place->Name() << " has two of number " << row.number;
  }
}

INSTANTIATE_TEST_SUITE_P(Story, ChapterPlan, testing::Values("level1", "level2", "level3", "levelext"));

TEST(Plan, TellsWhatCantBeTrue) {
  struct Case {
    Plan::Part part;
    const char* mistake;
  };
  const Case cases[] = {
      {{.event = "use_kye"}, "use_kye is not on the chapter's list of steps"},
      {{.event = "use_key", .items = {"inv_key2"}}, "use_key needs inv_key2, which nobody gives"},
      {{.event = "use_key", .after = {"clk_dor"}}, "use_key waits for clk_dor, which is no step"},
  };
  for (const Case& one : cases) {
    // A new plan for each case, because Add() collects. The two good parts give inv_key and know
    // both steps, so the part of the case is the only thing wrong, and exactly one mistake must
    // come out.
    Plan plan;
    plan.Add({.event = "get_key", .gives = {"inv_key"}});
    plan.Add({.event = "use_key"});
    plan.Add(one.part);
    std::vector<Step> steps = {{"get_key"}, {"use_key"}};
    EXPECT_EQ(plan.Complete(steps), std::vector<std::string>{one.mistake});
  }
  std::vector<Step> steps = {{"get_key"}};
  // The other way round: a step is on the list but no part tells of it.
  EXPECT_EQ(Plan().Complete(steps), std::vector<std::string>{"nobody tells anything about get_key"});
  Plan plan;
  plan.Add({.event = "get_key"});
  // Expect() names steps that something outside the parts relies on; a wrong name among them is
  // reported too.
  plan.Expect({"get_key", "get_kye"});
  EXPECT_EQ(plan.Complete(steps), std::vector<std::string>{"something depends on get_kye, which is no step"});
}

TEST(Plan, AnItemThatComesInPiecesNeedsAllOfThem) {
  Plan plan;
  plan.AddRoom("rm_hall");
  plan.Add({.event = "opn_hall"});
  plan.Add({.event = "get_piece1", .room = "rm_hall", .gives = {"inv_piece"}});
  plan.Add({.event = "get_piece2", .gives = {"inv_piece"}});
  plan.Add({.event = "use_piece", .after = {"get_piece1"}, .items = {"inv_piece"}});
  std::vector<Step> steps = {{"opn_hall"}, {"get_piece1"}, {"get_piece2"}, {"use_piece"}};
  EXPECT_TRUE(plan.Complete(steps).empty());
  // Comes from the room alone: a part in rm_hall can't happen before opn_hall.
  EXPECT_EQ(steps[1].needs, std::vector<std::string>{"opn_hall"});
  // Both parts that give inv_piece are needed. get_piece1 is also named by .after, and yet it is
  // listed once.
  EXPECT_EQ(steps[3].needs, (std::vector<std::string>{"get_piece1", "get_piece2"}));
}

}  // namespace
}  // namespace wendlecott
