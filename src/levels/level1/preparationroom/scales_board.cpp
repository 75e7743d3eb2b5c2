/*
 * Shows a puzzle with two balances, four pans and twelve places for weights, and turns presses and
 * drops into moves of a Scales object that holds the real state. Build makes the slots first,
 * because the weights and the gaps hang in them. Lift and Drop change the state, ShowWeights then
 * puts the pictures where the state says, and Swing turns the beams and looks after a short rest
 * whether the scales are level. A missing weight can also arrive through BringWeights while the
 * board is there. GiveWay slides the drawer's doors apart.
 */
#include "levels/level1/preparationroom/scales_board.h"

#include "core/names.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double balance_x = 212;  // of each beam's middle, from the middle of the close-up
constexpr double balance_y = -62;
constexpr double pan_x = 104;
constexpr double pan_y = -24;  // above the end of its beam
constexpr double place_step = 62;
constexpr Vec slot_size = {58, 84};
constexpr double slot_y = -48;  // a weight stands on the pan

constexpr Vec drawer_at = {0, 168};
constexpr Vec drawer_size = {440, 124};

constexpr double swing_time = 0.3;
constexpr double rest_time = 0.4;
constexpr double return_time = 0.15;
constexpr double open_time = 0.6;
constexpr double rattle = 15;  // of the doors

// What has to meet a place when a weight is dropped: a thin strip, so that it never meets two.
constexpr Rect hand_area = {-1, -30, 2, 56};

std::string UseOf(int weight) {
  return weight == Scales::heavy_weight ? "heavyweight" : "lightweight";
}

}  // namespace

void ScalesBoard::Build(Object parent) {
  root_ = parent.Add({.name = "obj_scales_mmg", .depth = 1});
  for (int balance = 0; balance < 2; ++balance) BuildBalance(balance);
  for (int weight = 1; weight <= Scales::count; ++weight) BuildWeight(weight);
  // The gaps in the pans are where the missing weights go.
  for (const int weight : {Scales::heavy_weight, Scales::light_weight}) {
    const Object gap = story_.scene[Join("obj_scales_use_", UseOf(weight))];
    gap.DeleteChildren();
    gap.SetPicture("scales_gap")
        .SetSize(slot_size)
        .SetArea(Rect::Centred({56, 56}))
        .SetPosition({})
        .AttachTo(Slot(weight));
    // The press handler that the gap already has is taken into ask before On puts the new one in
    // its place, so the old answer is still given and the sway comes on top.
    gap.On(Touch::Press, [this, ask = gap.Get(Touch::Press)](const Object& place) {
      ask(place);
      Sway(rattle);
    });
  }
  BuildDrawer();
  brought_ = story_.moved_on.Subscribe([this] {
    if (!root_.IsLive() || !BringWeights()) return;
    ShowWeights();
    Swing(swing_time);
    moved();
  });
}

void ScalesBoard::BuildBalance(int balance) {
  const std::string number = std::to_string(balance + 1);
  const Vec at = {balance == 0 ? -balance_x : balance_x, balance_y};
  AddPicture(root_, "scales_stand", at + Vec{0, 79}, {150, 166}).SetDepth(-2);
  const auto index = static_cast<std::size_t>(balance);
  beams_[index] = root_.Add({.name = Join("obj_scales_base", number), .at = at});
  AddPicture(beams_[index], "scales_beam", {}, {2 * pan_x + 20, 40});
  for (int pan = 0; pan < 2; ++pan) {
    const Object cup =
        beams_[index].Add({.name = Join("obj_scales_", number, "_cup_", std::to_string(pan + 1)),
                           .at = {pan == 0 ? -pan_x : pan_x, 0},
                           .depth = 2});
    pans_[index][static_cast<std::size_t>(pan)] = cup;
    AddPicture(cup, "scales_pan", {0, pan_y + 15}, {3 * place_step + 4, 44});
    for (int i = 0; i < 3; ++i) {
      // Places count from 1 through both balances: the second balance, first pan, third place
      // gives 6 + 0 + 2 + 1 = 9. Bounce goes back from a place to its pan with Scales::BalanceOf
      // and PanOf, so these must follow the same order.
      const int place = balance * 6 + pan * 3 + i + 1;
      slots_[static_cast<std::size_t>(place - 1)] =
          cup.Add({.name = Join("obj_scales_slot_", std::to_string(place)),
                   .at = {(i - 1) * place_step, pan_y + slot_y},
                   .size = slot_size,
                   .depth = 1,
                   .area = Rect::Centred(slot_size)});
    }
  }
}

// Masses are whole tenths: 25 is labelled 2.5 and gives a body 58.5 high and 52.75 wide. With the
// knob the picture is 74.5 high and fits the slot's 84; above a mass of 35 it would stick out at
// the top.
void ScalesBoard::BuildWeight(int number) {
  const int mass = Scales::masses[static_cast<std::size_t>(number - 1)];
  const double height = 36 + mass * 0.9, width = 44 + mass * 0.35, knob = 16;
  const std::string label = Join(std::to_string(mass / 10), ".", std::to_string(mass % 10));
  const Object weight = Slot(number).Add({.name = Join("spr_scales_weight_", std::to_string(number)),
                                          .size = slot_size,
                                          .area = Rect::Centred(slot_size)});
  const double middle = slot_size.y / 2 - height / 2;
  AddPicture(weight, "scales_weight", {0, middle - knob / 2}, {width, height + knob}).SetDepth(1);
  weight.Add(
      {.kind = Kind::Text, .at = {0, middle}, .depth = 2, .plain_text = label, .style = theme::button});
  story_.ShowCursorOver(weight, Cursor::Hand);
  weight.On(Touch::Press, [this, number] { Lift(number); });
  weight.On(Touch::Drop, [this, number] { Drop(number); });
  weights_[static_cast<std::size_t>(number - 1)] = weight;
}

void ScalesBoard::BuildDrawer() {
  const Object drawer = root_.Parent().Add(
      {.at = drawer_at, .size = drawer_size, .depth = 3, .area = Rect::Centred(drawer_size)});
  drawer.SetCrop(Rect::Centred(drawer_size));
  story_.PointOut(drawer, Cursor::Use, [this] { return story_.platform.strings.Get("thing_scales_drawer"); });
  drawer.On(Touch::Press, [this] {
    story_.PlaySound("metal");
    story_.rules.remarks.Show("bbt_scales_drawer");
    Sway(rattle);
  });
  root_.Parent().Add({.kind = Kind::Picture,
                      .at = drawer_at,
                      .size = drawer_size + Vec{16, 16},
                      .depth = -3,
                      .input = false,
                      .picture = "scales_drawer"});
  for (std::size_t i = 0; i < 2; ++i) {
    const double side = i == 0 ? -1 : 1;
    // A door's own position is 0 when closed, as its picture is set off by a quarter of the
    // drawer's width. Moved by half the width, 220, it lies wholly outside the drawer's crop.
    doors_[i] = drawer.Add({.name = Join("obj_scales_slot", std::to_string(i + 1))});
    doors_[i].Add({.kind = Kind::Picture,
                   .at = {side * drawer_size.x / 4, 0},
                   .size = {drawer_size.x / 2, drawer_size.y},
                   .input = false,
                   .picture = "scales_door"});
    doors_[i].Add({.kind = Kind::Picture,
                   .at = {side * 26, 0},
                   .size = {26, 26},
                   .depth = 1,
                   .input = false,
                   .picture = "frame:knob"});
  }
}

bool ScalesBoard::IsLive() const {
  return story_.IsDue("win_scales") && !story_.Done("win_scales");
}

void ScalesBoard::Load(const Value& saved) {
  scales_ = Scales();
  scales_.Load(saved);
  // The story may hold a use that the saved state lacks, so the weights are brought before
  // anything is drawn.
  BringWeights();
  Swing(0);
  ShowWeights();
  const double open = story_.Done("win_scales") ? drawer_size.x / 2 : 0;
  doors_[0].Parent().SetInput(open == 0);
  doors_[0].SetX(-open);
  doors_[1].SetX(open);
}

void ScalesBoard::Open() {
  ShowWeights();
  if (scales_.IsLevel()) solved();  // the game was left just then
}

bool ScalesBoard::BringWeights() {
  bool brought = false;
  for (const int weight : {Scales::heavy_weight, Scales::light_weight}) {
    if (!story_.Done(Join("use_", UseOf(weight))) || scales_.Has(weight)) continue;
    scales_.Bring(weight);
    brought = true;
  }
  return brought;
}

void ScalesBoard::ShowWeights() {
  for (int number = 1; number <= Scales::count; ++number) {
    if (scales_.IsLifted(number)) continue;
    const Object weight = Weight(number);
    const int place = scales_.PlaceOf(number);
    weight.SetVisible(place > 0).SetInput(place > 0 && IsLive());
    // Stop ends a glide from Drop that may still run, and ResetArea undoes the thin strip from
    // Lift.
    if (place > 0)
      weight.Stop(Property::Position).SetPosition({}).SetDepth(0).ResetArea().AttachTo(Slot(place));
  }
}

void ScalesBoard::Swing(double seconds) {
  for (std::size_t balance = 0; balance < 2; ++balance) {
    const double slant = scales_.Slant(static_cast<int>(balance));
    beams_[balance].Animate(Property::Angle, {{seconds, evenly, slant}});
    // The pans hang from the beam and would tilt with it; the opposite angle keeps them upright.
    for (const Object pan : pans_[balance]) pan.Animate(Property::Angle, {{seconds, evenly, -slant}});
  }
  // Load and Reset set the angles at once, without sound and without a look at the win.
  if (seconds == 0) return;
  story_.PlaySound("screw");
  // The rest of 0.4 s is longer than the swing of 0.3, so the beams are still before the win is
  // announced.
  root_.Countdown(rest_time, story_.locks.Until([this] {
    if (IsLive() && scales_.IsLevel()) solved();
  }));
}

void ScalesBoard::Bounce(int place) const {
  const Object pan = pans_[static_cast<std::size_t>(Scales::BalanceOf(place))]
                          [static_cast<std::size_t>(Scales::PanOf(place))];
  pan.Animate(Property::Y, {{0, evenly, 0}, {0.1, evenly, 4}, {0.2, evenly, 0}});
}

// The motion is added to the current angle and ends at 0, so a slanted beam returns to its slant.
// The beams tilt opposite ways. Doors that rattle by 15 stand 30 apart after 0.3 s and close
// again.
void ScalesBoard::Sway(double doors) const {
  constexpr double seconds = 0.6, tilt = 0.1;
  const auto move = [](Object part, Property property, double by) {
    part.Animate(property, {{0, evenly, 0}, {seconds / 2, evenly, by}, {seconds, evenly, 0}}, {},
                 {.offset = true});
  };
  for (std::size_t i = 0; i < 2; ++i) {
    const double side = i == 0 ? 1 : -1;
    move(beams_[i], Property::Angle, side * tilt);
    for (const Object pan : pans_[i]) move(pan, Property::Angle, side * tilt);
    if (doors > 0) move(doors_[i], Property::X, -side * doors);
  }
}

void ScalesBoard::Lift(int number) {
  const Object weight = Weight(number);
  story_.SetCursor(Cursor::Get);
  story_.PlaySound("metal");
  // Slots are 58 wide and 62 apart, which leaves 4 between them; a strip 2 wide cannot reach
  // across. Dropped right in that gap, the weight meets no slot.
  weight.AttachTo(root_, true).SetDepth(10).SetArea(hand_area);
  story_.platform.pointer.Carry(weight);
  scales_.Lift(number);  // the pans rest until it is put down, so that the hand finds its place
}

void ScalesBoard::Drop(int number) {
  const Object weight = Weight(number);
  story_.SetCursor(Cursor::Default);
  int place = 1;
  while (place <= Scales::count && !weight.Hits(Slot(place))) ++place;
  if (place > Scales::count) {
    place = 0;
    story_.rules.remarks.RefuseItem();
  }
  // Asked before Put, which changes who stands where.
  const int other = place > 0 ? scales_.WeightOn(place) : 0;
  scales_.Put(place);
  ShowWeights();
  // Even after a miss, where place is 0, the weight needs a place again here, because Bounce turns
  // it into array indexes.
  Bounce(scales_.PlaceOf(number));
  story_.PlaySound("metal");
  if (other > 0) {  // it glides to where the first one came from
    // ShowWeights has already hung the other weight in its new slot, so the glide starts at the
    // old slot as seen from there. With places 1 and 2 exchanged, the weight that left 2 starts at
    // x 62 and glides to 0.
    const Vec from = Slot(place).PositionIn(Weight(other).Parent());
    Weight(other).Animate(Property::Position, {{0, softly, from.x, from.y}, {return_time, softly, 0, 0}});
    Bounce(scales_.PlaceOf(other));
  }
  Swing(swing_time);
  moved();
}

void ScalesBoard::Reset() {
  scales_.Reset();
  ShowWeights();
  Swing(0);
  moved();
}

void ScalesBoard::Skip() {
  scales_.Solve();
  ShowWeights();
  // No call of solved is needed here: the timed Swing finds the scales level and makes it after
  // its rest.
  Swing(swing_time);
  moved();
}

void ScalesBoard::GiveWay(Callback end) {
  story_.PlaySound("metal");
  Sway();
  doors_[0].Parent().SetInput(false);
  for (const char* thing : {"spr_scales_lever", "spr_scales_safeknob", "spr_scales_collect"}) {
    story_.scene.Find(thing).SetVisible(true);
  }
  doors_[0].Animate(Property::X, {{open_time, evenly, -drawer_size.x / 2}});
  doors_[1].Animate(Property::X, {{open_time, evenly, drawer_size.x / 2}});
  HoldPlayer(story_, open_time, [this, end = std::move(end)] {
    end();
    // Asks IsLive again after end, so that the weights stop taking input once the win counts.
    ShowWeights();
  });
}

}  // namespace wendlecott
