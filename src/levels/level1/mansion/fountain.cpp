/*
 * Shows the fountain's puzzle and turns presses into moves on a FountainTrack, which holds the
 * state and the rules. Draw sets the chips, the wheel and the lights from the track, whatever an
 * animation has left. A press on a chip goes to TakeUp, which lights the ways; a press on a way
 * goes to Move, which changes the track at once and lets the chip slide after it. Moved follows
 * when a slide or a turn has ended, but a slide that solves the track leads to Win.
 */
#include "levels/level1/mansion/fountain.h"

#include <array>
#include <cmath>
#include <numbers>
#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "interface/theme.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/motions.h"
#include "levels/level1/mansion/fountain_track.h"

namespace wendlecott {

namespace {

constexpr double pi = std::numbers::pi;

constexpr double step_time = 0.2;
constexpr double next_step_time = 0.07;  // once it is on its way
constexpr double turn_time = 0.3;
constexpr double fade_time = 0.4;
constexpr double solved_time = 0.6;  // in which all lights are seen
constexpr double shrink_time = 0.4;

constexpr double chip_size = 60;
constexpr double spacing = 68;
constexpr Vec wheel_middle = {2.5, 77};
// 202.5 is the distance from the wheel's middle to cells 1 and 13, so a chip on the wheel stands
// 134.5 from the middle, one spacing short of the docked cell.
constexpr double wheel_reach = 202.5 - spacing;  // its room for a chip lies beside the docked cell
constexpr double wheel_size = 334;
// Indexed by place - 1: up the left side, over the top, down the right. Cells 1, 7 and 13 are
// docks and have to fit the wheel's reach.
constexpr Vec cells[] = {{-200, 77},  {-200, 9}, {-200, -58}, {-200, -126}, {-133, -126},
                         {-63, -126}, {3, -126}, {70, -126},  {137, -126},  {205, -126},
                         {205, -58},  {205, 9},  {205, 77}};
constexpr Vec middle = {0, -38};  // of all this in the close-up

// Both belong to the close-up's scenery in the mansion's tables. LetWaterRun relies on the order,
// basin first.
constexpr std::array waters = {"spr_fountain_basin", "spr_fountain_jets"};

// Dock 1 gives pi (left), dock 2 pi / 2 (top) and dock 3 gives 0 (right): angles grow
// anticlockwise, while the docks are numbered clockwise.
double AngleOf(int dock) {
  return pi / 2 * (FountainTrack::dock_count - dock);
}

class Fountain : public BoardPuzzle<FountainTrack> {
 public:
  explicit Fountain(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override;
  void Skip() override;
  void GiveWay(Callback end) override;

 private:
  void AddTrack();
  void AddWheel();
  void AddChip(int chip);
  void AddTurnButton(std::string name, Vec at, int docks);

  Vec PointOf(int place) const;
  Object ChipAt(int chip) const { return chips_[static_cast<std::size_t>(chip - 1)]; }
  void Draw() override;
  void LightChips() const;
  // A chip that has been taken up goes to the next place that is pressed.
  void TakeUp(int chip);
  void ShowWays() const;
  void HideWays() const {
    for (const Object way : ways_) way.Switch(false);
  }
  void Move(int place);
  void Moved();
  void Turn(int docks);
  void DockWheel() const;
  void Win();
  void LetWaterRun(Callback end) const;

  FountainTrack& track_ = Board();
  // 0 while no chip is taken up.
  ChosenPiece taken_;

  Object board_;  // grows and shrinks
  Object field_;  // where the cells lie
  Object wheel_;
  Object room_;  // for a chip on the wheel; turns against it, so that the number stays upright
  Object shine_;
  std::array<Object, FountainTrack::chip_count> chips_;
  std::array<Object, FountainTrack::cell_count + 1> ways_;
};

void Fountain::Build(Object parent) {
  board_ = parent.SetDepth(20);
  board_.Add({.kind = Kind::Picture, .size = {640, 470}, .depth = -10, .picture = "fountain_board"});
  field_ = board_.Add({.at = middle});
  AddTrack();
  AddWheel();
  for (int chip = 1; chip <= FountainTrack::chip_count; ++chip) AddChip(chip);
  for (int place = 0; place <= FountainTrack::cell_count; ++place) {
    // The glow is 108 wide but takes presses only in a square of 60, because neighbouring cells
    // are about 68 apart and their glows overlap.
    ways_[static_cast<std::size_t>(place)] =
        field_.Add({.name = Join("obj_fountain_way_", std::to_string(place)),
                    .kind = Kind::Picture,
                    .size = {chip_size * 1.8, chip_size * 1.8},
                    .depth = 10,
                    .area = Rect::Centred({chip_size, chip_size}),
                    .picture = "frame:glow",
                    .on_press = [this, place] { Move(place); }});
  }
  shine_ = board_.Add({.kind = Kind::Picture,
                       .size = {900, 700},
                       .depth = 20,
                       .alpha = 0,
                       .input = false,
                       .picture = "frame:glow"});
  Draw();
}

void Fountain::AddTrack() {
  // The board has its cells; each chip's number stands beside the cell where it belongs.
  for (int chip = 1; chip <= FountainTrack::chip_count; ++chip) {
    // The goals lie on the two sides, so the sign of x tells which way is outwards: chip 5 belongs
    // to cell 10, at x 205, and has its number at 257.
    const Vec cell = PointOf(FountainTrack::GoalOf(chip));
    field_.Add({.kind = Kind::Text,
                .at = cell + Vec{cell.x < 0 ? -52.0 : 52.0, 0},
                .plain_text = std::to_string(chip),
                .style = theme::button});
  }
}

void Fountain::AddWheel() {
  wheel_ = field_.Add({.name = "spr_fountain_mmg_wheel",
                       .kind = Kind::Picture,
                       .at = wheel_middle,
                       .size = {wheel_size, wheel_size},
                       .depth = -4,
                       .picture = "fountain_wheel"});
  room_ = wheel_.Add({.at = {wheel_reach, 0}});
  AddTurnButton("obj_fountain_arrow_lft", {-232, 184}, 1);
  AddTurnButton("obj_fountain_arrow_rgt", {237, 184}, -1);
}

void Fountain::AddTurnButton(std::string name, Vec at, int docks) {
  const Object button = AddButton(
      story_, field_,
      {.name = std::move(name), .at = at, .size = {76, 66}, .on_press = [this, docks] { Turn(docks); }});
  button.Add({.kind = Kind::Picture,
              .size = {52, 52},
              .depth = 2,
              .scale = {docks * 1.0, 1},  // an arrow that turns clockwise, or its mirror image
              .input = false,
              .picture = "turn"});
}

void Fountain::AddChip(int chip) {
  const Object object = field_.Add({.name = Join("spr_fountain_mmg_part_", std::to_string(chip)),
                                    .kind = Kind::Picture,
                                    .size = {chip_size, chip_size},
                                    .picture = "fountain_chip",
                                    .on_press = [this, chip] { TakeUp(chip); }});
  story_.ShowCursorOver(object, Cursor::Hand);
  // LightChips looks it up by this name, so both have to change together.
  object.Add({.name = Join("spr_fountain_mmg_right_", std::to_string(chip)),
              .kind = Kind::Picture,
              .size = {chip_size * 2, chip_size * 2},
              .depth = -1,
              .input = false,
              .picture = "frame:glow"});
  object.Add({.kind = Kind::Text, .plain_text = std::to_string(chip), .style = theme::note_heading});
  chips_[static_cast<std::size_t>(chip - 1)] = object;
}

Vec Fountain::PointOf(int place) const {
  if (place != FountainTrack::wheel) return cells[place - 1];
  const double angle = AngleOf(track_.Dock());
  // The sine is negated because y grows downwards. At dock 2 the point is 2.5, 77 - 134.5 = -57.5,
  // just below cell 7.
  return wheel_middle + Vec{std::cos(angle), -std::sin(angle)} * wheel_reach;
}

void Fountain::Draw() {
  taken_ = 0;
  DockWheel();
  for (int chip = 1; chip <= FountainTrack::chip_count; ++chip) {
    const int place = track_.PlaceOf(chip);
    const bool rides = place == FountainTrack::wheel;
    ChipAt(chip).AttachTo(rides ? room_ : field_).SetPosition(rides ? Vec() : PointOf(place));
  }
  LightChips();
  ShowWays();
}

void Fountain::LightChips() const {
  for (int chip = 1; chip <= FountainTrack::chip_count; ++chip) {
    // A chip on the wheel is never right: its place is 0, and the goals are cells.
    const bool is_right = track_.PlaceOf(chip) == FountainTrack::GoalOf(chip);
    story_.scene.Find(Join("spr_fountain_mmg_right_", std::to_string(chip))).SetAlpha(is_right ? 1 : 0);
  }
}

void Fountain::TakeUp(int chip) {
  story_.PlaySound("chip");
  // The chip already taken isn't tested again, since pressing it is a matter of letting go. A
  // refused chip also drops the one taken before.
  const bool is_refused = chip != taken_ && !track_.CanTakeUp(chip);
  taken_ = is_refused || taken_.IsLetGoBy(chip, story_.platform.pointer) ? 0 : chip;
  ShowWays();
}

void Fountain::ShowWays() const {
  HideWays();
  for (int chip = 1; chip <= FountainTrack::chip_count; ++chip)
    ChipAt(chip).SetScale(chip == taken_ ? 1.15 : 1);
  if (taken_ == 0) return;
  for (const int place : track_.PlacesFor(taken_)) {
    // Placed anew each time, because the wheel's point moves with its dock.
    ways_[static_cast<std::size_t>(place)].SetPosition(PointOf(place)).Switch(true);
  }
}

void Fountain::Move(int place) {
  const Object chip = ChipAt(taken_);
  // Read before the track changes: afterwards the chip already lies at place, and the route would
  // be empty. The ways are on only while a chip is taken up, so taken_ isn't 0 here.
  const std::vector<int> route = track_.RouteTo(taken_, place);
  if (!track_.Move(taken_, place)) return;
  story_.PlaySound("chip_slide");
  HideWays();
  // PointOf answers in the coordinates of field_, so a chip that rode on the wheel has to leave
  // room_ for the slide. Draw hangs it there again if it ends on the wheel.
  chip.AttachTo(field_, true);
  Keys keys;
  // Starts at 0.13, so that the first key falls at 0.2 and the others follow 0.07 apart; a route
  // of four places ends at 0.41.
  double seconds = step_time - next_step_time;
  for (const int passed : route) {
    const Vec at = PointOf(passed);
    keys.push_back({seconds += next_step_time, evenly, at.x, at.y});
  }
  chip.Animate(Property::Position, std::move(keys));
  Wait(seconds, [this] {
    if (!track_.IsSolved()) return Moved();
    Draw();
    Win();
  });
}

// The chip stays taken up while it can go on.
void Fountain::Moved() {
  moved();
  // Kept here because Draw sets taken_ to 0.
  const int taken = taken_;
  Draw();
  taken_ = track_.PlacesFor(taken).empty() ? 0 : taken;
  taken_.HasMoved();
  ShowWays();
}

void Fountain::Turn(int docks) {
  track_.Turn(docks);
  story_.PlaySound("safe_dial");
  HideWays();
  // Each button turns in one direction, also on the long way below.
  double angle = AngleOf(track_.Dock());
  // From dock 3 to dock 1 with docks = 1 the wheel stands at 0 and the new angle is pi. Less 2 *
  // pi that is -pi, so it goes clockwise through the bottom instead of back over the top.
  if (docks > 0 && angle > wheel_.Angle()) angle -= 2 * pi;
  if (docks < 0 && angle < wheel_.Angle()) angle += 2 * pi;
  room_.Animate(Property::Angle, {{turn_time, evenly, -angle}});
  wheel_.Animate(Property::Angle, {{turn_time, evenly, angle}});
  WaitForPieces(story_, turn_time, [this] { Moved(); });
}

// Brings the angle back to between 0 and pi after a turn that may have ended at -pi or 2 * pi.
// Turn corrects by one full turn at most, so it needs such a start.
void Fountain::DockWheel() const {
  const double angle = AngleOf(track_.Dock());
  wheel_.SetAngle(angle);
  room_.SetAngle(-angle);
}

void Fountain::Skip() {
  for (const Object chip : chips_) chip.FadeTo(0, fade_time);
  HoldPlayer(story_, fade_time, [this] {
    // Done while the chips are faded out, so their jump isn't seen. The wheel keeps its dock, and
    // its room is empty because the goal has no chip there.
    track_.Solve();
    Draw();
    for (const Object chip : chips_) chip.FadeTo(1, fade_time);
    HoldPlayer(story_, fade_time, [this] { Win(); });
  });
}

void Fountain::Win() {
  shine_.Animate(Property::Alpha, {{0, evenly, 0}, {fade_time, evenly, 1}, {3 * fade_time, softly, 0.2}});
  // Called at once, without waiting the 1.2 seconds that the glow takes to settle.
  solved();
}

void Fountain::GiveWay(Callback end) {
  story_.PlaySound("pour");
  for (const char* water : waters) story_.scene[water].SetVisible(false);  // until the board has gone
  board_.Animate(Property::Scale,
                 {{0, evenly, 1, 1}, {solved_time, evenly, 1, 1}, {solved_time + shrink_time, softly, 0, 0}});
  // The board is gone after 0.6 + 0.4 = 1 second. Then end is passed on to LetWaterRun, which
  // holds it back for another 1.2 seconds.
  HoldPlayer(story_, solved_time + shrink_time, [this, end = std::move(end)] { LetWaterRun(end); });
}

// It rises from the spout, and fills the basin.
void Fountain::LetWaterRun(Callback end) const {
  constexpr double fills = 0.8, rises = 1.2, spout = 42;
  const Object basin = story_.scene[waters[0]], jets = story_.scene[waters[1]];
  basin.SetVisible(true).SetAlpha(0).FadeTo(1, fills);
  jets.SetVisible(true);
  // Height and shift run over the same time, so the jets seem to grow out of the spout. The basin
  // is full after 0.8 seconds, and end waits for the longer 1.2.
  jets.Animate(Property::ScaleY, {{0, evenly, 0}, {rises, softly, 1}});
  jets.Animate(Property::Y, {{0, evenly, spout}, {rises, softly, 0}});
  HoldPlayer(story_, rises, std::move(end));
}

}  // namespace

std::unique_ptr<Puzzle> MakeFountain(Story& story) {
  return std::make_unique<Fountain>(story);
}

}  // namespace wendlecott
