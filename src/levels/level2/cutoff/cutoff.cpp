// Between the walls of the death trap: whoever brings the balls of their machine in order stops it.
#include <cmath>
#include <numbers>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/level2/cutoff/ball_tracks.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

constexpr double push_time = 0.5;
constexpr double skip_time = 1;
constexpr double wedge_time = 0.3;
constexpr double stop_time = 1.6;  // until the machine is still
constexpr double turn_time = 8;    // of a gear

constexpr double pi = std::numbers::pi;
constexpr Vec middle = {512, 345};
constexpr double slot_distance = 70;  // on the lines, and from the middle; the ring is three of them away
constexpr Vec ball_size = {58, 58};
constexpr Vec wedge_at = {886, 464};
constexpr Vec wedge_size = {150, 75};

// Where a slot lies as seen from the middle: the direction in twelfths of a turn, and how many slots away.
constexpr struct {
  // Must agree with the tracks of BallTracks: the ring has one slot in each of the twelve
  // directions at distance 3, and the lines run along 5, -5 and 0 at distances from 1 to 5.
  int direction;
  int distance;
} slot_places[BallTracks::slots] = {{0, 5},  {0, 4},  {2, 3},  {1, 3}, {0, 3},  {-1, 3}, {-2, 3}, {3, 3},
                                    {0, 2},  {-3, 3}, {5, 1},  {0, 1}, {-5, 1}, {4, 3},  {5, 2},  {-5, 2},
                                    {-4, 3}, {5, 5},  {-5, 5}, {5, 4}, {5, 3},  {-5, 3}, {-5, 4}, {6, 3}};

Vec PlaceOf(int slot) {
  const auto [direction, distance] = slot_places[slot - 1];
  // Slot 3 has direction 2 and distance 3: 60 degrees and 210 away, so about {617, 163}. The sine
  // is negated below because y grows downwards.
  const double angle = direction * pi / 6;
  return middle + Vec{std::cos(angle), -std::sin(angle)} * (distance * slot_distance);
}

struct Part {
  const char* picture;
  Vec at;
  double size;
  double angle = 0;
};
constexpr const char* push = "machine_push";
// The order is that of the numbers BallTracks::Push takes: the upper and the lower line outwards,
// the same two inwards, the ring both ways, and the right line inwards and outwards.
constexpr Part arrows[BallTracks::arrows] = {{push, {230, 100}, 62, pi * 5 / 6},
                                             {push, {230, 590}, 62, -pi * 5 / 6},
                                             {push, {135.2, 165.6}, 62, -pi / 6},
                                             {push, {135.2, 524.4}, 62, pi / 6},
                                             {"machine_turn_right", {512, 233}, 72},
                                             {"machine_turn_left", {512, 457}, 72},
                                             {push, {928, 378}, 62, pi},
                                             {push, {928, 312}, 62}};
constexpr const char* gear = "machine_gear";
constexpr Part gears[] = {{gear, {890, 142}, 160}, {gear, {876, 546}, 176}, {gear, {142, 345}, 150}};

const char* PictureOf(BallTracks::Colour colour) {
  switch (colour) {
    case BallTracks::Colour::Yellow:
      return "machine_ball_yellow";
    case BallTracks::Colour::White:
      return "machine_ball_white";
    case BallTracks::Colour::Green:
      return "machine_ball_green";
    case BallTracks::Colour::Red:
      // Goes on to the return below, so that the function gives a picture on every path.
      break;
  }
  return "machine_ball_red";
}

// The rules are in BallTracks; here its slots become places on the screen. A picture belongs to a
// ball, not to a slot, so a move only sends pictures to new places.
class Cutoff : public BoardPuzzle<BallTracks> {
 public:
  explicit Cutoff(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    board_ = parent.Add({.name = "obj_cutoff_board"});
    for (const Part& part : gears) {
      gears_.push_back(Add("anm_cutoff_gears_", static_cast<int>(gears_.size()) + 1, part).SetInput(false));
    }
    for (int ball = 1; ball <= BallTracks::balls; ++ball) {
      // All start at one point, and Draw spreads them out. Balls of one colour share a picture,
      // which fits IsSolved, where they may change places.
      balls_.push_back(AddPicture(board_, PictureOf(BallTracks::ColourOf(ball)), {}, ball_size).SetDepth(1));
    }
    for (int arrow = 1; arrow <= BallTracks::arrows; ++arrow) AddArrow(arrow);
    wedge_ = AddPicture(board_, "machine_wedge", wedge_at, wedge_size);
    wedge_.SetDepth(2).SetAngle(0.5);
  }

  void Load(const Value& saved) override {
    BoardPuzzle::Load(saved);
    wedge_.SetVisible(false);
    // The sign changes from wheel to wheel, so the second turns against the other two. A full
    // round ends where it began, and the loop shows no jump.
    double way = 2 * pi;
    for (const Object& wheel : gears_) {
      wheel.Animate(Property::Angle, {{0, evenly, 0}, {turn_time, evenly, way}}, {}, {.loop = true});
      way = -way;
    }
  }

  void Skip() override {
    tracks_.Solve();
    // The balls jump to their places without a slide; EndMove then gets a whole second in which
    // they can be seen.
    Draw();
    EndMove(skip_time);
  }

  // The gears bite on a wedge, and the walls stand.
  void GiveWay(Callback end) override {
    story_.PlaySound("gears");
    wedge_.SetVisible(true).Animate(Property::X,
                                    {{0, evenly, wedge_at.x + 300}, {wedge_time, speeding_up, wedge_at.x}});
    for (const Object& wheel : gears_) {
      // Starts from the angle the wheel has just now, so it doesn't jump out of its turning. It
      // goes on by 0.1 until the wedge is in at 0.3, springs back, and jolts once more by 0.08;
      // all is over at 0.7, well within stop_time.
      const double angle = wheel.Angle();
      wheel.Animate(Property::Angle, {{0, evenly, angle},
                                      {wedge_time, evenly, angle + 0.1},
                                      {wedge_time + 0.1, slowing_down, angle},
                                      {wedge_time + 0.3, speeding_up, angle + 0.08},
                                      {wedge_time + 0.4, slowing_down, angle}});
    }
    HoldPlayer(story_, stop_time, std::move(end));
  }

 private:
  Object Add(std::string_view name, int number, const Part& part) const {
    return board_.Add({.name = Join(name, std::to_string(number)),
                       .kind = Kind::Picture,
                       .at = part.at,
                       .size = {part.size, part.size},
                       .angle = part.angle,
                       .picture = part.picture});
  }

  void AddArrow(int number) {
    const Part& part = arrows[number - 1];
    const Object arrow = Add("obj_cutoff_arrow_", number, part).SetDepth(1);
    LightUp(story_, arrow, AddLightBehind(arrow));
    // The number is captured by value, as the press comes long after this call has ended.
    arrow.On(Touch::Press, [this, number] { Push(number); });
  }

  void Push(int arrow) {
    story_.PlaySound("chip");
    // A line with a ball in its last slot doesn't give way: the press is heard, but nothing has
    // changed, and no move is ended.
    if (!tracks_.Push(arrow)) return;
    story_.PlaySound("chip_slide");
    ForEachBall([](const Object& ball, Vec to) {
      // The board has moved on already, so the target is the new place. Balls off the track are
      // there now and get no animation.
      if (Distance(ball.Position(), to) > 1)
        ball.Animate(Property::Position, {{push_time, softly, to.x, to.y}});
    });
    EndMove(push_time);
  }

  void Draw() override {
    ForEachBall([](const Object& ball, Vec at) { ball.SetPosition(at); });
  }
  template <typename Function>
  void ForEachBall(Function function) const {
    for (int slot = 1; slot <= BallTracks::slots; ++slot) {
      const int ball = tracks_.BallIn(slot);
      if (ball != 0) function(balls_[static_cast<std::size_t>(ball - 1)], PlaceOf(slot));
    }
  }

  // A reference to the board that the base class holds, not a copy, so a push made here is seen
  // there too. The base is built before the members, so it can be bound here.
  BallTracks& tracks_ = Board();
  Object board_;
  Object wedge_;
  std::vector<Object> gears_;
  std::vector<Object> balls_;
};

}  // namespace

// Nobody leaves before the walls stand still; the map stays barred as the start room has left it.
std::unique_ptr<Room> MakeCutoff(Story& story) {
  // Cutoff can't be named outside this file; the caller gets it wrapped as a Room and owns it.
  return MakeMiniGame(story,
                      {.name = "cutoff",
                       .host = "rm_preparationroom2",
                       .has_way_back = false,
                       .backdrop = "pictures/places/level2/cutoff.svg",
                       .is_dangerous = true,
                       .ambience = {"machine"},
                       .replay_ambience = {{"machine"}}},
                      std::make_unique<Cutoff>(story));
}

}  // namespace wendlecott
