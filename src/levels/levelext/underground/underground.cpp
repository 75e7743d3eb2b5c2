// Below the floor of the hall: a bee shows how the hatch opens, if somebody shows her the way to her hive.
#include <numbers>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/common/motions.h"
#include "levels/levelext/game_sounds.h"
#include "levels/levelext/levelext.h"
#include "levels/levelext/underground/bee_maze.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double step_time = 0.4;
constexpr double turn_time = 0.4;
constexpr double honey_time = 0.5;
constexpr double flight_time = 0.7;  // of the skip, to the honey and to the hive
constexpr double wing_time = 0.12;

constexpr double quarter = std::numbers::pi / 2;
constexpr Vec middle = {514.5, 362.5};
constexpr double cell_size = 65;
constexpr Vec bee_size = {62, 62};
constexpr Vec thing_size = {60, 60};
constexpr Vec grate_size = {564, 564};
constexpr double arrow_distance = 56;  // from the bee
constexpr double arrow_size = 46;
constexpr double turn_arrow_size = 104;
constexpr double turn_arrow_distance = 368;  // from the middle

// The arrow's picture points to the right at angle 0. Up is a quarter turn but row -1, since rows
// are counted downwards. Draw relies on the order of this list.
constexpr struct {
  const char* name;
  BeeMaze::Cell by;
  double angle;
} directions[] = {{"up", {-1, 0}, quarter},
                  {"down", {1, 0}, -quarter},
                  {"left", {0, -1}, 2 * quarter},
                  {"right", {0, 1}, 0}};

// To the left the angle grows, and the arrow stands at -368; to the right both are reversed.
constexpr struct {
  const char* name;
  BeeMaze::Side side;
  double sign;  // of the angle, and of the place beside the maze
} sides[] = {{"left", BeeMaze::Side::Left, 1}, {"right", BeeMaze::Side::Right, -1}};

// From the middle of the maze.
Vec PlaceOf(BeeMaze::Cell cell) {
  // The middle lies between cells 4 and 5, so this is 4.5. Cell 1, 1 is at -227.5, -227.5, and the
  // honey in row 4, column 7 at 162.5, -32.5.
  constexpr double half = (BeeMaze::size + 1) / 2.0;
  return Vec{cell.column - half, cell.row - half} * cell_size;
}

// A move changes maze_ at once and the pictures follow. The arrows are off in the meantime, and
// Arrived then decides between the end, the honey and the next move.
class Underground : public BoardPuzzle<BeeMaze> {
 public:
  explicit Underground(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    light_ = AddPicture(parent, "pictures/places/levelext/underground_light.svg", Screen::middle,
                        Screen::wide_size);
    board_ = parent.Add({.name = "obj_underground_game", .at = middle, .depth = 1});
    AddThing("spr_underground_hive", "bee_hive", PlaceOf(BeeMaze::hive), thing_size);
    honey_ = AddThing("spr_underground_honeycomb", "honeycomb", PlaceOf(BeeMaze::honey), thing_size);
    grate_ = AddThing("spr_underground_grate", "bee_grate", {}, grate_size);
    // Stands in the middle of the maze with the bee as its child, so turning it swings her round
    // in an arc.
    carrier_ = board_.Add({.name = "obj_underground_bee", .input = false});
    bee_ = carrier_.Add({.name = "spr_underground_bee"});
    wings_ = AddPicture(bee_, "bee_wings", {}, bee_size);
    body_ = AddPicture(bee_, "", {}, bee_size);
    for (const auto& [name, side, sign] : sides) {
      AddArrow(board_, Join("btn_underground_arrow_", name), Join("arrow_", name),
               Join("machine_turn_", name), {-sign * turn_arrow_distance, 0}, turn_arrow_size)
          .On(Touch::Press, [this, side = side, sign = sign] { Turn(side, sign); });
    }
    // The four arrows share a parent, which follows the bee and is switched off as one while she
    // moves.
    arrows_ = board_.Add({.name = "obj_underground_move_arrows", .depth = 1});
    for (const auto& [name, by, angle] : directions) {
      const std::string move = Join("arrow_move_", name);
      const Vec at = Vec{1.0 * by.column, 1.0 * by.row} * arrow_distance;
      // Added in the order of `directions`, so that Draw can find the step for each arrow by its
      // index.
      steps_.push_back(AddArrow(arrows_, Join("spr_underground_", move), move, "machine_push", at, arrow_size)
                           .SetAngle(angle)
                           .On(Touch::Press, [this, by = by] { Step(by); }));
    }
    // The hall is no longer what it was.
    left_ = story_.rooms.at_black.Subscribe([this] {
      // Both are needed: without them the music would also change in other rooms, or when the
      // player leaves before the win.
      if (story_.rooms.Current() != "mg_underground" || !story_.Done("win_underground")) return;
      story_.audio.PlayMusic("danger", 79);
    });
  }

  void Load(const Value& saved) override {
    BoardPuzzle::Load(saved);
    light_.Animate(Property::Alpha, unsteady_light, {}, {.loop = true});
    wings_.Animate(Property::ScaleX, {{0, evenly, 1}, {wing_time / 2, evenly, 0.75}, {wing_time, evenly, 1}},
                   {}, {.loop = true});
    // Draw leaves the grate alone, so Load and Reset have to put it straight.
    grate_.SetAngle(0);
  }

  void Reset() override {
    grate_.SetAngle(0);
    BoardPuzzle::Reset();
  }

  void Skip() override {
    // No arrow may start a step while she flies.
    arrows_.Switch(false);
    // With the honey she goes straight home, otherwise by way of it. Only pictures move here, over
    // closed cells too; maze_ isn't asked.
    if (maze_.HasHoney()) return FlyHome();
    Fly(BeeMaze::honey, [this] { TakeHoney([this] { FlyHome(); }); });
  }

 private:
  Object AddThing(std::string name, std::string_view picture, Vec at, Vec size) const {
    return board_.Add({.name = std::move(name),
                       .kind = Kind::Picture,
                       .at = at,
                       .size = size,
                       .input = false,
                       .picture = std::string(picture)});
  }

  Object AddArrow(Object parent, std::string name, std::string_view light_name, std::string_view picture,
                  Vec at, double size) const {
    const Object arrow = parent.Add({.name = std::move(name),
                                     .kind = Kind::Picture,
                                     .at = at,
                                     .size = {size, size},
                                     .depth = 1,
                                     .picture = std::string(picture)});
    LightUpAloud(story_, arrow, AddLightBehind(arrow, Join("spr_underground_", light_name, "_add")));
    return arrow;
  }

  void Draw() override {
    const Vec at = PlaceOf(maze_.Bee());
    // After a turn the carrier and the bee still have their angles. Both go back to 0 as she is
    // placed in her new cell, which looks the same but lets the next step run along straight axes
    // again.
    carrier_.SetAngle(0);
    bee_.SetAngle(0).SetPosition(at);
    body_.SetPicture(maze_.HasHoney() ? "bee_with_honey" : "bee");
    // TakeHoney has shrunk it to nothing, so its size is set back too, or it would be missing
    // after a reset.
    honey_.SetScale(1).SetAlpha(maze_.HasHoney() ? 0 : 1);
    arrows_.SetPosition(at).Switch(true);
    // On a closed cell all four go, and just the two arrows for turning are left.
    for (std::size_t i = 0; i < steps_.size(); ++i) steps_[i].Switch(maze_.CanStep(directions[i].by));
  }

  void Step(BeeMaze::Cell by) {
    // Asked before the step, because the maze takes the honey at once. Arrived needs to know
    // whether it is new.
    const bool had_honey = maze_.HasHoney();
    if (!maze_.Step(by)) return;
    arrows_.Switch(false);
    story_.PlaySound("chip_slide");
    const Vec to = PlaceOf(maze_.Bee());
    bee_.Animate(Property::Position, {{step_time, evenly, to.x, to.y}});
    Wait(step_time, [this, had_honey] { Arrived(had_honey); });
  }

  // The grate carries the bee, who stays upright.
  void Turn(BeeMaze::Side side, double sign) {
    const bool had_honey = maze_.HasHoney();
    maze_.Turn(side);
    arrows_.Switch(false);
    story_.PlaySound("button");
    const double angle = sign * quarter;
    // The grate adds up its turns, while the carrier below starts from 0 each time, as Draw has
    // left it.
    grate_.Animate(Property::Angle, {{turn_time, softly, grate_.Angle() + angle}});
    carrier_.Animate(Property::Angle, {{0, evenly, 0}, {turn_time, softly, angle}});
    // The same time and ease as the carrier but the opposite angle, so she is upright all the way
    // and not only at the end.
    bee_.Animate(Property::Angle, {{0, evenly, 0}, {turn_time, softly, -angle}});
    Wait(turn_time, [this, had_honey] { Arrived(had_honey); });
  }

  void Arrived(bool had_honey) {
    // Before anything else, so that the arrows don't come back after the last move.
    if (maze_.IsSolved()) return solved();
    const auto go_on = [this] {
      Draw();
      moved();
    };
    // Only on the move that fetched it. The arrows stay off until the honey has gone, since go_on
    // is what draws them.
    if (maze_.HasHoney() && !had_honey) {
      story_.PlaySound("glue");
      return TakeHoney(go_on);
    }
    // With honey the game would have ended above, so here she has come to the hive without it.
    if (maze_.Bee() == BeeMaze::hive) story_.rules.remarks.Show("bbt_underground_need_honey");
    go_on();
  }

  void TakeHoney(Callback end) const {
    // Swells by a hundredth for 0.2 seconds, then shrinks to nothing in the 0.3 that are left.
    honey_.Animate(Property::Scale,
                   {{0, evenly, 1, 1}, {0.2, evenly, 1.01, 1.01}, {honey_time, evenly, 0, 0}});
    HoldPlayer(story_, honey_time, std::move(end));
  }

  void Fly(BeeMaze::Cell cell, Callback end) const {
    const Vec to = PlaceOf(cell);
    bee_.Animate(Property::Position, {{flight_time, softly, to.x, to.y}});
    HoldPlayer(story_, flight_time, std::move(end));
  }
  // Hands over `solved` itself, so the game ends when the flight does.
  void FlyHome() const { Fly(BeeMaze::hive, solved); }

  // Refers to the board that BoardPuzzle holds, so what happens here is also what is saved.
  BeeMaze& maze_ = Board();
  Object light_;
  Object board_;
  Object honey_;
  Object grate_;
  Object carrier_;  // turns about the middle of the maze
  Object bee_;
  Object wings_;
  Object body_;
  Object arrows_;
  std::vector<Object> steps_;
  Subscription left_;
};

}  // namespace

std::unique_ptr<Room> MakeUnderground(Story& story) {
  return MakeMiniGame(story,
                      {.name = "underground",
                       .host = "rm_hall_ext",
                       .backdrop = "pictures/places/levelext/underground.svg",
                       .ambience = {"cave"},
                       .replay_ambience = Names()},
                      std::make_unique<Underground>(story));
}

}  // namespace wendlecott
