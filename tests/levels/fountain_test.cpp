/*
 * Plays the fountain puzzle first on its bare model and then with clicks in the mansion's
 * close-up. A table of steps is fed through one helper, which either turns the wheel or takes up a
 * chip and moves it. The same helper brings the track into the positions whose free places are
 * checked. Saving and loading is tested between the steps of the solution and with damaged values,
 * which must give a fresh track. The last test follows which chip is chosen, seen by whether a way
 * is visible.
 */
#include "levels/level1/mansion/fountain_track.h"
#include "levels/loaded.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

// A chip goes to a place; for chip 0 the wheel turns instead.
struct Step {
  int chip;
  // For a chip this is the place it goes to, where 0 is the wheel. For chip 0 it is the direction
  // of the turn, 1 or -1.
  int to;
};
// The order is binding: each step relies on the places freed and the turns made before it.
constexpr Step solution[] = {{2, 0}, {5, 9},  {0, 1},  {8, 7}, {6, 3}, {7, 2},  {2, 1},  {0, 1}, {8, 0},
                             {0, 1}, {8, 13}, {0, -1}, {6, 7}, {6, 0}, {5, 3},  {3, 4},  {1, 5}, {4, 6},
                             {6, 7}, {6, 11}, {4, 8},  {1, 7}, {1, 0}, {4, 10}, {3, 9},  {5, 8}, {7, 7},
                             {2, 2}, {0, -1}, {1, 1},  {0, 1}, {7, 0}, {5, 3},  {3, 4},  {4, 5}, {6, 6},
                             {7, 7}, {7, 12}, {6, 11}, {4, 8}, {3, 7}, {3, 0},  {4, 10}, {5, 9}, {3, 7},
                             {3, 3}, {5, 7},  {5, 0},  {4, 4}, {5, 7}, {5, 10}};

// A turn can't fail and counts as done. A chip must be free to be taken up before its move is
// tried, as a player would have to do it.
bool Take(FountainTrack& track, Step step) {
  if (step.chip == 0) {
    track.Turn(step.to);
    return true;
  }
  return track.CanTakeUp(step.chip) && track.Move(step.chip, step.to);
}

TEST(FountainTrack, IsSolvedByItsRulesAlsoWhenSavedAndLoadedOnTheWay) {
  FountainTrack track;
  for (const Step step : solution) {
    EXPECT_FALSE(track.IsSolved());
    ASSERT_TRUE(Take(track, step)) << step.chip << " to " << step.to;
    // The play goes on with the loaded track, so anything lost in saving would spoil a later step.
    // The last step is loaded too, which shows that a solved track stays solved.
    track = Loaded<FountainTrack>(track.Save());
  }
  EXPECT_TRUE(track.IsSolved());
}

TEST(FountainTrack, OffersAChipTheFreePlacesThatItsStepsReach) {
  // With {2, 0} chip 2 sits on the wheel. A turn by 1 brings it before a taken cell, where it is
  // stuck, and one by -1 before the free cells 5 to 9. In the last case a place is listed although
  // the chip can't be taken up, so the two answers are checked separately.
  const struct {
    const char* what;
    std::vector<Step> steps;
    int chip;
    bool can_take_up;
    std::vector<int> places;
  } cases[] = {
      {"at the dock", {}, 2, true, {FountainTrack::wheel}},
      {"beside free cells", {}, 5, true, {5, 6, 7, 8, 9}},
      {"hemmed in", {}, 8, false, {}},
      {"at an end without the wheel", {}, 7, false, {}},
      {"at an end with the wheel", {{0, 1}}, 7, true, {FountainTrack::wheel}},
      {"the wheel is taken", {{2, 0}, {0, 1}}, 7, false, {}},
      {"on the wheel, before a taken cell", {{2, 0}, {0, 1}}, 2, false, {}},
      {"on the wheel, before free cells", {{2, 0}, {0, -1}}, 2, true, {5, 6, 7, 8, 9}},
      {"free cells before the wheel", {{0, -1}}, 5, true, {FountainTrack::wheel, 5, 6, 7, 8, 9}},
      {"hemmed in at the dock", {{5, 7}, {8, 6}, {3, 8}, {0, -1}}, 5, false, {FountainTrack::wheel}},
  };
  for (const auto& [what, steps, chip, can_take_up, places] : cases) {
    FountainTrack track;
    for (const Step step : steps) ASSERT_TRUE(Take(track, step)) << what;
    EXPECT_EQ(track.CanTakeUp(chip), can_take_up) << what;
    EXPECT_EQ(track.PlacesFor(chip), places) << what;
  }
}

TEST(FountainTrack, RefusesAMoveAgainstTheRules) {
  FountainTrack track;
  const Value before = track.Save();
  EXPECT_FALSE(track.Move(5, 10));  // where one lies
  EXPECT_FALSE(track.Move(6, 5));   // past another chip
  EXPECT_FALSE(track.Move(5, FountainTrack::wheel));
  // A refused move must leave no trace in the state.
  EXPECT_EQ(track.Save(), before);
}

TEST(FountainTrack, StartsAnewFromWhatCantBeATrack) {
  const Value fresh = FountainTrack().Save();
  const auto with = [&](const char* field, Value value) {
    Value saved = fresh;
    saved[field] = std::move(value);
    return saved;
  };
  const Value::List& cells = fresh["state"].Items();
  Value::List twice = cells;
  // Chip 7 now stands in two cells. The other bad values are an angle and a circle that can't be,
  // and a list that is one cell short.
  twice[4] = 7;
  for (const Value& bad : {Value(), Value("chips"), with("angle", 4), with("circle", 7), with("state", twice),
                           with("state", Value::List(cells.begin(), cells.end() - 1))}) {
    EXPECT_EQ(Loaded<FountainTrack>(bad).Save(), fresh) << ToJson(bad);
  }
}

TEST(FountainTest, AChipThatHasMovedIsChosenByTheNextClickAndLetGoByOneMore) {
  Visit visit("level1", "rm_wendlecottsmansion", "win_fountain");
  visit.OpenCloseUp("zz_fountain");
  const auto can_go_to = [&](const char* way) { return visit.Get(way).Visible(); };
  visit.Click("spr_fountain_mmg_part_5");
  visit.Click("obj_fountain_way_7");
  // The move itself ends the choice, so the first click on the chip chooses it again and the next
  // lets it go. The way to place 6 serves as the sign, being visible only while the chip is
  // chosen.
  for (const bool is_chosen : {true, false, true, false}) {
    visit.Click("spr_fountain_mmg_part_5");
    EXPECT_EQ(can_go_to("obj_fountain_way_6"), is_chosen);
  }
  visit.Click("spr_fountain_mmg_part_5");
  visit.Click("obj_fountain_way_5");
  visit.Click("spr_fountain_mmg_part_3");  // another one meanwhile
  // Chip 3 has been chosen in between, so this click chooses chip 5 anew and does not let it go.
  visit.Click("spr_fountain_mmg_part_5");
  EXPECT_TRUE(can_go_to("obj_fountain_way_6"));
  visit.Click("spr_fountain_mmg_part_5");
  EXPECT_FALSE(can_go_to("obj_fountain_way_6"));
}

}  // namespace
}  // namespace wendlecott
