// The iron box on the docks: its lock is a chart of the harbour, and every chip has to find its berth.
#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/common/motions.h"
#include "levels/levelext/game_sounds.h"
#include "levels/levelext/harbor/harbor_chart.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

constexpr double move_time = 0.3;
constexpr double step_time = 0.2;  // each step makes it longer by so much
constexpr double pulse_time = 1.2;

constexpr Vec chip_size = {84, 84};
constexpr Vec light_size = {104, 104};

// In the order of the chart's place numbers, from 1. A missing entry would still compile and leave
// the last place at Vec's default.
constexpr Vec places[HarborChart::places] = {{400, 122}, {336, 194}, {271, 266}, {630, 122}, {694, 194},
                                             {760, 265}, {630, 603}, {694, 531}, {759, 459}, {270, 459},
                                             {335, 531}, {399, 604}, {415, 313}, {514, 313}, {613, 313},
                                             {415, 415}, {514, 415}, {613, 415}};
Vec Middle(int place) {
  return places[place - 1];
}

// The chart is the truth and the objects follow it. Pressing a chip chooses it and lights the ends
// of its ways; pressing a light moves the chip in the chart at once, while the picture slides
// after it.
class Harbor : public BoardPuzzle<HarborChart> {
 public:
  explicit Harbor(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    board_ = parent.Add({.name = "obj_harbor_chips"});
    // A single mark serves for whichever chip is chosen. It is 20 wider than a chip, so 10 shows
    // on each side.
    mark_ = AddPicture(board_, "harbor_chosen", {}, light_size);
    for (int chip = 1; chip <= HarborChart::chips; ++chip) {
      // Added in order of number, because Chip looks them up with chip - 1. The picture goes by
      // the chip's sign instead.
      chips_.push_back(board_.Add({.name = Join("spr_harbor_chip_", std::to_string(chip)),
                                   .kind = Kind::Picture,
                                   .size = chip_size,
                                   .depth = 1,
                                   .picture = Join("harbor_chip_", std::to_string(HarborChart::SignOf(chip))),
                                   .on_press = [this, chip] { Press(chip); }}));
      story_.ShowCursorOver(chips_.back(), Cursor::Hand);
    }
  }

  // The chips find their berths unseen.
  void Skip() override {
    // The chart is solved at once, but the chips are redrawn at 0.4, when the board has faded out;
    // it stays so until 0.5. It is back at 0.9, which leaves 0.4 to look at the result.
    constexpr double unseen = 0.4, seen_again = 0.9, whole = 1.3;
    chart_.Solve();
    board_.Animate(Property::Alpha,
                   {{0, evenly, 1}, {unseen, evenly, 0}, {0.5, evenly, 0}, {seen_again, evenly, 1}});
    board_.After(unseen, [this] { Draw(); });
    EndMove(whole);
  }

 private:
  Object Chip(int chip) const { return chips_[static_cast<std::size_t>(chip - 1)]; }

  void Draw() override {
    for (int chip = 1; chip <= HarborChart::chips; ++chip) {
      // A chip may still be sliding. Its slide is stopped so that it can't pull the chip off its
      // place, and the input that Move took away is given back.
      Chip(chip).Stop(Property::Position).SetPosition(Middle(chart_.PlaceOf(chip))).SetInput(true);
    }
    HideWays();
    Choose(0);
  }

  void Press(int chip) {
    story_.PlaySound("chip");
    HideWays();
    if (chosen_.IsLetGoBy(chip, story_.platform.pointer)) return Choose(0);
    // A chip that can't go anywhere isn't chosen.
    if (chart_.WaysOf(chip).empty()) return;
    Choose(chip);
    ShowWays();
  }
  void Choose(int chip) {
    mark_.SetVisible(chip > 0);
    if (chip > 0 && chip != chosen_) {  // else it goes along with the chip
      mark_.Stop(Property::Position).SetPosition(Middle(chart_.PlaceOf(chip)));
    }
    chosen_ = chip;
  }

  void ShowWays() {
    // Only the last place of a way gets a light. The handler keeps its own copy of the way, since
    // this one is gone after the loop.
    for (const HarborChart::Way& way : chart_.WaysOf(chosen_)) {
      const std::string number = std::to_string(ways_.size() + 1);
      const Object light = board_.Add({.name = Join("spr_harbor_cell_light_", number),
                                       .kind = Kind::Picture,
                                       .at = Middle(way.back()),
                                       .size = light_size,
                                       .picture = "harbor_way",
                                       .on_press = [this, way] { Move(way); }});
      // Begins and ends at 1, so the loop has no jump.
      light.Animate(Property::Alpha, {{0, softly, 1}, {pulse_time / 2, softly, 0.7}, {pulse_time, softly, 1}},
                    {}, {.loop = true});
      story_.ShowCursorOver(light, Cursor::Hand);
      ways_.push_back(light);
    }
  }
  void HideWays() {
    for (const Object& way : ways_) way.Delete();
    ways_.clear();
  }

  // The next chip can be chosen while this one is still on its way.
  void Move(const HarborChart::Way& way) {
    const double count = static_cast<double>(way.size()), seconds = move_time + count * step_time;
    Keys keys;
    for (const int place : way) {
      const Vec at = Middle(place);
      // The places share the time evenly: for three in 0.9 seconds the keys fall at 0.3, 0.6 and
      // 0.9.
      keys.push_back({seconds * static_cast<double>(keys.size() + 1) / count, evenly, at.x, at.y});
    }
    // On its way it takes no press that is meant for a place below it.
    const Object chip = Chip(chosen_).SetInput(false);
    chip.Animate(Property::Position, keys, [chip] { chip.SetInput(true); });
    mark_.Animate(Property::Position, keys);
    story_.PlaySound("chip_slide");
    // Comes before HideWays, which deletes the light whose handler holds this way.
    chart_.Move(chosen_, way.back());
    HideWays();
    // The last move makes no new lights: the player is held until the chip has arrived, and then
    // the win is reported.
    if (chart_.IsSolved()) return HoldPlayer(story_, seconds, solved);
    moved();
    chosen_.HasMoved();
    // The chart already has the chip in its new place, so these ways start from there though the
    // slide is still running.
    ShowWays();
  }

  HarborChart& chart_ = Board();
  Object board_;
  Object mark_;
  std::vector<Object> chips_;
  std::vector<Object> ways_;
  ChosenPiece chosen_;
};

}  // namespace

std::unique_ptr<Room> MakeHarbor(Story& story) {
  return MakeMiniGame(story,
                      {.name = "harbor",
                       .host = "rm_docks",
                       .backdrop = "pictures/places/levelext/harbor.svg",
                       .ambience = {"harbour"},
                       .replay_ambience = Names()},
                      std::make_unique<Harbor>(story));
}

}  // namespace wendlecott
