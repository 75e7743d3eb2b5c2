// The duel in the hall: the detective and the masked man take chains of chips from one board in turn.
#include <algorithm>
#include <cmath>
#include <optional>

#include "core/names.h"
#include "levels/common/mini_game.h"
#include "levels/common/touch_drag.h"
#include "levels/level2/fight/duel.h"
#include "levels/level2/level2.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

using Cell = ChipBoard::Cell;
using Chain = ChipBoard::Chain;

// How a move goes on.
constexpr double release_time = 0.202;  // the player's chain is let go
constexpr double choice_time = 0.502;   // the rival's is seen
constexpr double burst_time = 0.61;
constexpr double fall_time = 0.3;
constexpr double hurt_time = 0.7;
constexpr double bar_time = 0.4;
constexpr double deal_after = 0.1;
constexpr double deal_time = 0.8;
constexpr double loss_time = 0.6;
constexpr double dim_time = 0.1;
constexpr double light_time = 0.25;
constexpr double dark_begins = 0.3;
constexpr double dark_time = 0.7;

// The centre of the upper left chip.
constexpr Vec first_chip = {263, 175};
constexpr double distance = 100;
constexpr double chip_size = 94;
constexpr double glow_size = 128;
constexpr double link_width = 28;
constexpr double burst_size = 1.3;
constexpr double above_board = 275;  // where new chips come from, besides the rows that they fill
// Just the cells: the first centre less half a distance gives 213 and 125, and six columns by five
// rows of 100 give 600 by 500.
constexpr Rect panel = {213, 125, 600, 500};
constexpr Rect inside_frame = {190, 119, 646, 540};  // chips come from behind its upper edge
constexpr double dimmed = 0.5;

constexpr Vec bar_size = {182, 22};
constexpr double bar_scale = 0.77;
// Where the middle of the bar's picture lies in its groove. At 91, half its width of 182, it fills
// the groove; at -90 it is pushed out to the left but for a sliver.
constexpr double empty_bar = -90;
constexpr double full_bar = 91;

struct Look {
  const char* picture;
  Color glow;
  Vec bar;  // the left end of its groove
};
// In the order of the colours, from 1. The first three have their bars on the left, by the
// detective, and the last three by the rival, which must agree with Duel::HurtsPlayer.
constexpr Look looks[] = {
    {"chip_yellow", {1, 0.7, 0}, {49, 446}},  {"chip_green", {0.17, 1, 0}, {49, 486}},
    {"chip_purple", {0.82, 0, 1}, {49, 526}}, {"chip_orange", {1, 0.4, 0}, {871, 446}},
    {"chip_red", {1, 0, 0.01}, {871, 486}},   {"chip_blue", {0, 0, 1}, {871, 526}},
};
const Look& LookOf(int colour) {
  return looks[colour - 1];
}

Vec PlaceOf(Cell cell) {
  return first_chip + Vec{cell.column * distance, cell.row * distance};
}

const Acts film = {Film("hall2_unconsciousmarisova", "danger",
                        {ShotOf("hall2_unconsciousmarisova_1"), ShotOf("hall2_unconsciousmarisova_2"),
                         ShotOf("hall2_unconsciousmarisova_3")})};

// Shows the duel and leads it from step to step. A move starts with TakeChain for the player or
// with BeginTurn for the rival, then both go through Burst, Fall, Hurt and Decide, which begins
// the next turn or ends the duel. The rules stay in duel_, which changes only at certain steps;
// the objects are drawn from it.
class Fight : public Puzzle {
 public:
  explicit Fight(Story& story) : story_(story) {}

  void Build(Object parent) override {
    room_ = parent;
    detective_ = AddFighter("detective", "user", {106, 270}, {170, 295});
    rival_ = AddFighter("masked_man", "enemy", {918, 268}, {172, 298});
    board_ = parent.Add({.name = "obj_fight_panel", .area = panel});
    lights_ = board_.Add({.name = "obj_fight_chips_anims", .input = false});
    chips_ = board_.Add({.name = "obj_fight_chips", .depth = 1});
    chips_.SetCrop(inside_frame);
    for (int row = 0; row < ChipBoard::rows; ++row) {
      for (int column = 0; column < ChipBoard::columns; ++column) AddChip({row, column});
    }
    for (int colour = 1; colour <= ChipBoard::colours; ++colour) AddBar(colour);
    // A step still waiting must not run once the room is left, and a chain half drawn is given up.
    leaving_ = story_.rooms.leaving.Subscribe([this](const std::string&) {
      Stop();
      touch_drag_off_.reset();
    });
  }

  void Load(const Value& saved) override {
    // First of all, or a step of the former duel would go on with the new one.
    Stop();
    duel_ = Duel::Load(saved, story_.platform.random);
    // TellEnd leaves the room black, so the tint is taken back here.
    room_.Stop(Property::Tint).SetTint({});
    ShowBars();
    Draw();
    if (story_.IsReplay()) touch_drag_off_.emplace(story_.platform.device);
    // A duel that is won gets no further turn; Open finishes it.
    if (duel_.IsWon()) return;
    ShowDeal();
    Then(deal_time, [this] { BeginTurn(); });
  }
  // One who left during the film of the win has won.
  void Open() override { duel_.IsWon() ? Win() : moved(); }
  Value Save() const override { return duel_.Save(); }

  // The player can begin while the chips still come.
  void Reset() override {
    Stop();
    duel_ = Duel::Begin(story_.platform.random);
    ShowBars();
    // Draw puts the chips at rest and stops what still moves them, so it has to come before
    // ShowDeal, which sets them moving again.
    Draw();
    ShowDeal();
    BeginTurn();
    moved();
  }

  void Skip() override {
    Stop();
    // The bars stay as they are. Only the turn goes back to the player, so that Save doesn't tell
    // of a rival about to move.
    if (duel_.IsRivalsTurn()) duel_.PassTurn();
    moved();
    Win();
  }

  void TellEnd(Callback end) override {
    // The film starts at once, while the room keeps its light for 0.3 seconds and is black at 0.7.
    room_.Animate(Property::Tint,
                  {{0, evenly, 1, 1, 1}, {dark_begins, evenly, 1, 1, 1}, {dark_time, evenly, 0, 0, 0}});
    Perform(story_, film, std::move(end));
  }

 private:
  struct Fighter {
    Object picture;
    Object pain;
  };
  // A view belongs to a cell and not to a chip. When chips fall, the views get the pictures of
  // their new chips and start from higher up.
  struct ChipView {
    Object chip;
    Object glow;
    Object link;  // to the next one of its chain
  };

  Fighter AddFighter(std::string_view name, std::string_view side, Vec at, Vec size) const {
    constexpr double breath = 4;
    const Object picture = room_.Add({.name = Join("spr_fight_", name),
                                      .kind = Kind::Picture,
                                      .at = at,
                                      .size = size,
                                      .input = false,
                                      .picture = std::string(name)});
    // The loop ends at the scale it begins with, so there is no jump between two breaths.
    picture.Animate(Property::Scale,
                    {{0, softly, 1, 1}, {breath / 2, softly, 1.01, 1.01}, {breath, softly, 1, 1}}, {},
                    {.loop = true});
    // Unseen until Hurt lets it flare up.
    const Object pain = room_.Add({.name = Join("spr_fight_damage_", side),
                                   .kind = Kind::Picture,
                                   .at = at - Vec{0, 28},
                                   .size = {200, 200},
                                   .depth = 1,
                                   .alpha = 0,
                                   .input = false,
                                   .picture = "fight_hurt"});
    return {picture, pain};
  }

  void AddBar(int colour) {
    const std::string number = std::to_string(colour);
    const Object groove = board_.Add({.name = Join("obj_fight_bar", number),
                                      .at = LookOf(colour).bar,
                                      .scale = {bar_scale, bar_scale},
                                      .input = false});
    // The bar slides inside the groove, and the crop hides what sticks out on the left. The crop
    // is in the groove's own measure, before bar_scale.
    groove.SetCrop(Rect{0, -bar_size.y / 2, bar_size.x, bar_size.y});
    bars_[colour - 1] = groove.Add({.name = Join("spr_fight_bar", number),
                                    .kind = Kind::Picture,
                                    .size = bar_size,
                                    .tint = LookOf(colour).glow,
                                    .picture = "fight_bar"});
  }

  void AddChip(Cell cell) {
    const std::string number = Join(std::to_string(cell.row + 1), "_", std::to_string(cell.column + 1));
    const auto add = [&](Object to, std::string name, double size, double depth, std::string picture) {
      return to.Add({.name = std::move(name),
                     .kind = Kind::Picture,
                     .at = PlaceOf(cell),
                     .size = {size, size},
                     .depth = depth,
                     .input = false,
                     .picture = std::move(picture)});
    };
    ChipView& view = views_[cell.row][cell.column];
    view.glow =
        add(lights_, Join("spr_fight_chip_", number, "_state"), glow_size, 0, "chip_glow").SetAdditive(true);
    view.link = add(lights_, Join("anm_fight_chip_anims_", number), link_width, 1, "chip_link");
    // Without a picture until Draw gives it one by its colour.
    view.chip = add(chips_, Join("anm_fight_chip_", number), chip_size, 0, "");

    // The touch goes to a place of its own that stays put while the picture falls, grows or fades.
    // Places are as wide as the distance between chips, so they leave no gaps for the pointer to
    // slip through.
    const Object place = chips_.Add({.name = Join("obj_fight_chip_", number),
                                     .at = PlaceOf(cell),
                                     .depth = 1,
                                     .area = Rect::Centred({distance, distance}),
                                     .draggable = true});
    story_.ShowCursorOver(place, Cursor::Hand);
    place.On(Touch::DragStart, [this, cell] { BeginChain(cell); });
    place.On(Touch::DragEnter, [this, cell] { Reach(cell); });
    // Leaving the board gives the chain up, even if the pointer comes back before the drop.
    place.On(Touch::Drag, [this](const Object& dragged) {
      if (!dragged.Hits(board_)) LetGo();
    });
    place.On(Touch::Drop, [this] { TakeChain(); });
  }

  // The next step of the move or the deal under way. There is one at a time, and the player waits for it.
  void Then(double seconds, Callback step) const {
    board_.Countdown(seconds, story_.locks.Until(std::move(step)));
  }
  // Animations aren't stopped here. Load and Reset call Draw afterwards, which does that for the
  // chips.
  void Stop() {
    board_.StopCountdown();
    LetGo();
  }

  template <typename Function>
  void ForEach(Function&& show) const {
    for (int row = 0; row < ChipBoard::rows; ++row) {
      for (int column = 0; column < ChipBoard::columns; ++column) {
        show(views_[row][column], Cell{row, column});
      }
    }
  }

  void Draw() const {
    ForEach([this](const ChipView& view, Cell cell) {
      const Look& look = LookOf(duel_.Chips().ColourAt(cell));
      // An animation still running would overwrite the values set below.
      for (const Property property : {Property::Alpha, Property::Scale, Property::Y}) {
        view.chip.Stop(property);
      }
      view.chip.SetPicture(look.picture).SetAlpha(1).SetScale(1).SetPosition(PlaceOf(cell));
      view.glow.Stop(Property::Alpha).SetAlpha(0).SetTint(look.glow);
      // Halfway between the glow and white: yellow, {1, 0.7, 0}, becomes {1, 0.85, 0.5}.
      view.link.SetVisible(false).SetTint(
          {(1 + look.glow.r) / 2, (1 + look.glow.g) / 2, (1 + look.glow.b) / 2});
    });
  }

  void ShowBars() const {
    for (int colour = 1; colour <= ChipBoard::colours; ++colour) {
      bars_[colour - 1].Stop(Property::X).SetX(BarPlace(colour));
    }
  }
  double BarPlace(int colour) const {
    // With 10 of 20 chips this is -90 + 181 * 10 / 20 = 0.5, about the middle.
    return empty_bar + (full_bar - empty_bar) * duel_.Bar(colour) / Duel::full;
  }

  void ShowDeal() const {
    ForEach([](const ChipView& view, Cell cell) {
      const double y = PlaceOf(cell).y;
      view.chip.Animate(Property::Alpha, {{0, speeding_up, 0}, {0.4, speeding_up, 1}});
      // Each chip drops 100, lands at 0.5 seconds, hops up by 10 and is at rest at 0.8. The scale
      // below flattens it a little as it lands.
      view.chip.Animate(
          Property::Y,
          {{0, softly, y - 100}, {0.5, softly, y}, {0.65, slowing_down, y - 10}, {deal_time, softly, y}});
      view.chip.Animate(Property::Scale,
                        {{0, softly, 1, 1}, {0.5, softly, 1, 0.93}, {0.65, slowing_down, 1, 1}});
    });
  }

  void BeginTurn() {
    const bool is_rivals = duel_.IsRivalsTurn();
    SetInLight(detective_, !is_rivals);
    SetInLight(rival_, is_rivals);
    chips_.SetInput(!is_rivals);
    if (!is_rivals) return;
    // There is a chain to choose, since Load, Deal and Hurt don't let a turn begin without one.
    // Fall relies on that when it looks at the first chip.
    const ChipBoard::Choice choice = duel_.Chips().Choose();
    // Chips that were considered but not taken stay bright too, so the rival seems to weigh them
    // up.
    Dim([&](Cell cell) { return std::ranges::find(choice.considered, cell) == choice.considered.end(); });
    Then(choice_time, [this, chain = choice.chain] { Burst(chain); });
  }

  // Whose turn it is.
  static void SetInLight(const Fighter& fighter, bool is_lit) {
    const double light = is_lit ? 1 : 0.5;
    fighter.picture.Animate(Property::Tint, {{light_time, evenly, light, light, light}});
  }

  template <typename Function>
  void Dim(Function&& is_dim) const {
    ForEach([&](const ChipView& view, Cell cell) { view.chip.FadeTo(is_dim(cell) ? dimmed : 1, dim_time); });
  }

  void BeginChain(Cell cell) {
    chain_ = {cell};
    // Kept for TakeChain, which compares it with the place of the drop.
    begun_at_ = story_.platform.pointer.OnField();
    const int colour = duel_.Chips().ColourAt(cell);
    Dim([&](Cell other) { return duel_.Chips().ColourAt(other) != colour; });
    ViewOf(cell).glow.SetAlpha(1);
    story_.PlaySound("chip");
  }

  void Reach(Cell cell) {
    // The pointer may still enter places after the chain was given up.
    if (chain_.empty()) return;
    // A copy, taken before Link puts another chip at the end.
    const Cell end = chain_.back();
    if (!duel_.Chips().Link(chain_, cell)) return;
    if (chain_.size() == 2) {
      story_.audio.Play(AudioChannel::Effects, "arc", true);
    }
    ViewOf(cell).glow.SetAlpha(1);
    // The link lies midway between both chips, turned towards the second. Straight it is 110 long,
    // slanting about 151. The vertical part is negated for the angle because y grows downwards.
    const Vec from = PlaceOf(end), way = PlaceOf(cell) - from;
    ViewOf(end)
        .link.SetPosition(from + way * 0.5)
        .SetSize({std::hypot(way.x, way.y) + 10, link_width})
        .SetAngle(std::atan2(-way.y, way.x))
        .SetVisible(true);
  }

  // The chain is given up.
  void LetGo() {
    if (chain_.empty()) return;
    // Cleared before the drag is stopped, so that a drop that might follow from it finds no chain
    // to take.
    chain_.clear();
    story_.platform.pointer.StopDrag();
    story_.audio.Stop(AudioChannel::Effects, "arc");
    Dim([](Cell) { return false; });
    ForEach([](const ChipView& view, Cell) {
      view.glow.SetAlpha(0);
      view.link.SetVisible(false);
    });
  }

  void TakeChain() {
    // A copy, since LetGo empties chain_. LetGo runs in any case, so a chain that is too short
    // just goes dark.
    const Chain chain = chain_;
    const bool is_put_back = story_.platform.pointer.OnField() == begun_at_;  // by Escape
    LetGo();
    if (is_put_back || chain.size() < ChipBoard::shortest_chain) return;
    // No second chain can be begun during the move. BeginTurn allows input again when it is the
    // player's turn.
    chips_.SetInput(false);
    Then(release_time, [this, chain] { Burst(chain); });
  }

  void Burst(const Chain& chain) {
    story_.PlaySound("chip_burst");
    // Dim sets the alpha of every chip going, so it comes before the chain's own fading. The duel
    // itself doesn't change until Fall.
    Dim([](Cell) { return false; });
    for (const Cell cell : chain) {
      const ChipView& view = ViewOf(cell);
      view.chip.Animate(Property::Scale,
                        {{0, slowing_down, 1, 1}, {burst_time, slowing_down, burst_size, burst_size}});
      view.chip.Animate(Property::Alpha, {{0, speeding_up, 1}, {burst_time, speeding_up, 0}});
      view.glow.Animate(Property::Alpha,
                        {{0, evenly, 0}, {dim_time, evenly, 1}, {burst_time, speeding_up, 0}});
    }
    Then(burst_time, [this, chain] { Fall(chain); });
  }

  void Fall(const Chain& chain) {
    story_.PlaySound("chip_slide");
    // Read before Take, which puts other chips in these cells.
    const int colour = duel_.Chips().ColourAt(chain.front());
    const ChipBoard::Grid fallen = duel_.Take(chain, story_.platform.random);
    // The views show the new board from here on; the loop below only moves them back up to let
    // them fall.
    Draw();
    ForEach([&](const ChipView& view, Cell cell) {
      const int down = fallen[cell.row][cell.column];
      if (down == 0) return;
      // A chip from row 2 that fell to row 4 starts at 575 - 200 = 375, its old place. New chips
      // get above_board as well: the lowest new one in a column starts at -200 however many were
      // taken, well hidden behind the frame.
      const double to = PlaceOf(cell).y, from = to - down * distance - (down > cell.row ? above_board : 0);
      view.chip.Animate(Property::Y, {{0, speeding_up, from}, {fall_time, speeding_up, to}});
    });
    Then(fall_time, [this, colour] { Hurt(colour); });
  }

  void Hurt(int colour) {
    const bool is_player = Duel::HurtsPlayer(colour);
    const Fighter& hurt = is_player ? detective_ : rival_;
    story_.PlaySound(is_player ? "hurt" : "hurt_rival");
    hurt.pain.Animate(Property::Alpha, {{0, softly, 0}, {0.4, slowing_down, 1}, {hurt_time, speeding_up, 0}});
    // The shaking is an offset from where the fighter stands and ends at 0, so it leaves no shift
    // behind.
    hurt.picture.Animate(
        Property::X,
        {{0, softly, 0}, {0.2, softly, 8}, {0.35, softly, -8}, {0.5, softly, 5}, {hurt_time, softly, 0}}, {},
        {.offset = true});
    const Object bar = bars_[colour - 1];
    // Take has already counted the chips; the bar only catches up with them here.
    bar.Animate(Property::X, {{0, evenly, bar.Position().x}, {bar_time, evenly, BarPlace(colour)}});
    // If the chips that fell leave no chain, a new board is dealt under the same bars. The waits
    // of 0.1 and 0.6 seconds add up to hurt_time, so Decide comes at the same moment either way.
    if (duel_.Chips().HasChain()) return Then(hurt_time, [this] { Decide(); });
    Then(deal_after, [this] {
      duel_.DealAnew(story_.platform.random);
      Draw();
      ShowDeal();
      Then(hurt_time - deal_after, [this] { Decide(); });
    });
  }

  void Decide() {
    // The turn passes before moved() is called, so that Save, if called from there, tells whose
    // move comes next. A duel saved when lost begins anew in Duel::Load.
    duel_.PassTurn();
    moved();
    if (duel_.IsLost()) return Lose();
    duel_.IsWon() ? Win() : BeginTurn();
  }

  void Lose() {
    // A flash of red, then black, then light again. The new duel is dealt when the light is back.
    room_.Animate(Property::Tint, {{0, evenly, 1, 1, 1},
                                   {0.15, evenly, 1, 0.5, 0.5},
                                   {0.3, evenly, 0, 0, 0},
                                   {loss_time, evenly, 1, 1, 1}});
    Then(loss_time, [this] {
      Reset();
      story_.rules.remarks.Show("bbt_fight_lost");
    });
  }

  // Reached from Decide, Open and Skip. After Skip the bars need not be full.
  void Win() {
    chips_.SetInput(false);
    solved();
  }

  const ChipView& ViewOf(Cell cell) const { return views_[cell.row][cell.column]; }

  Story& story_;
  Duel duel_;
  Chain chain_;  // that the player draws
  Vec begun_at_;
  Object room_;
  Object board_;
  Object lights_;
  Object chips_;
  Fighter detective_;
  Fighter rival_;
  std::array<std::array<ChipView, ChipBoard::columns>, ChipBoard::rows> views_;
  std::array<Object, ChipBoard::colours> bars_;
  Subscription leaving_;
  // Held from Load until the room is left, and only in a replay.
  std::optional<TouchDragOff> touch_drag_off_;
};

}  // namespace

// The mini game takes over the Fight. Both work on the same story, which has to outlive them.
std::unique_ptr<Room> MakeFight(Story& story) {
  return MakeMiniGame(story,
                      {.name = "fight",
                       .host = "rm_hall2",
                       .has_way_back = false,
                       .barred = {"kitchen", "hall2", "backyard", "gloomystreet"},
                       .backdrop = "pictures/places/level2/fight.svg",
                       .is_dangerous = true},
                      std::make_unique<Fight>(story));
}

}  // namespace wendlecott
