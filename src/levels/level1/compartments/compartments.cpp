// The lock of the safe in the abandoned truck.
#include <numbers>

#include "core/names.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/common/motions.h"
#include "levels/level1/compartments/dials.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr double turn_time = 0.3;
constexpr double slide_time = 0.5;
constexpr double win_time = 1.4;
constexpr double eighth = std::numbers::pi / 4;

// The dials stand at 146, 390, 634 and 878, centred on 512 like the button. Housings of 240 leave
// 4 between them.
constexpr double first_x = 146;
constexpr double distance = 244;
constexpr double dials_y = 290;
constexpr double housing_size = 240;
constexpr double ring_size = 212;
constexpr double disc_size = 112;
constexpr double gap = 12;  // by which the pieces of a disc stand apart
constexpr Vec button_place = {512, 520};

// A press or a joining changes lock_ at once, while the animation catches up during the time given
// to EndMove(). Draw() then needs nothing but lock_ to put each part at its exact angle and place.
class Compartments : public BoardPuzzle<Dials> {
 public:
  explicit Compartments(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    board_ = parent.Add({.name = "obj_compartments_circles"});
    for (int i = 0; i < 4; ++i) AddDial(i);
    AddButton(story_, board_,
              {.name = "obj_compartments_arrows",
               .at = button_place,
               .size = {300, 70},
               .text = "str_compartments_connect",
               .on_press = [this] { Connect(); }});
    // A child of the parent and not of the board, so that it stays bright when GiveWay() fades the
    // board.
    win_ = parent.Add({.kind = Kind::Picture,
                       .at = {512, 330},
                       .size = {260, 260},
                       .visible = false,
                       .input = false,
                       .picture = "open_lock"});
  }

  void Skip() override {
    story_.PlaySound("drawer");
    for (std::size_t i = 0; i < views_.size(); ++i) {
      // Locked dials already point up and are closed, so they stay as they are.
      if (lock_.dials[i].locked) continue;
      views_[i].ring.Animate(Property::Angle, {{turn_time, evenly, 0}});
      views_[i].disc.Animate(Property::Angle, {{turn_time, evenly, 0}});
      // The pieces wait until the turn is over, so a dial needs 0.3 + 0.5 = 0.8 seconds, the time
      // given to EndMove() below.
      Slide(views_[i], gap, 0, turn_time);
    }
    // Comes after the loop, which still has to tell locked dials from the others.
    lock_.Solve();
    EndMove(turn_time + slide_time);
  }

  void GiveWay(Callback end) override {
    story_.PlaySound("drawer");
    board_.FadeTo(0.25, slide_time);
    win_.SetVisible(true).Animate(Property::Scale,
                                  {{0, slowing_down, 0, 0}, {slide_time, slowing_down, 1, 1}});
    // The open lock has grown after 0.5 of the 1.4 seconds, and is seen at rest for the other 0.9.
    HoldPlayer(story_, win_time, std::move(end));
  }

 private:
  struct DialView {
    Object ring;  // these two turn, and what takes the presses doesn't: its corners would reach the next dial
    Object disc;
    Object ring_touch;
    Object disc_touch;
    std::array<Object, 8> pieces;
    Object done;
  };

  // The areas for ring and disc overlap in the middle. The disc's lies at depth 2 above the ring's
  // at 1, so a press there turns the disc.
  void AddDial(int i) {
    const std::string number = std::to_string(i + 1);
    const Object dial = board_.Add({.at = {first_x + i * distance, dials_y}});
    const auto add = [&](Object to, std::string name, double size, double depth, const char* picture) {
      return to.Add({.name = std::move(name),
                     .kind = Kind::Picture,
                     .size = {size, size},
                     .depth = depth,
                     .picture = picture});
    };
    DialView& view = views_[static_cast<std::size_t>(i)];
    add(dial, "", housing_size, 0, "dial_housing").SetInput(false);
    view.done = add(dial, "", housing_size * 1.5, -1, "frame:glow").SetInput(false);
    const auto add_touch = [&](std::string name, double size, double depth) {
      // An upright area is enough for a round part. If it turned with the ring, half its diagonal,
      // about 144, and half the next dial's area, about 102, would together pass the 244 between
      // the dials.
      return dial.Add(
          {.name = std::move(name), .depth = depth, .area = Rect::Centred(Vec{size, size} * 0.96)});
    };
    view.ring_touch = add_touch(Join("spr_compartments_circles_circle_big_", number), ring_size, 1);
    view.ring = add(view.ring_touch, "", ring_size, 0, "dial_ring").SetInput(false);
    view.disc_touch = add_touch(Join("spr_compartments_middle_light", number), disc_size, 2);
    view.disc = view.disc_touch.Add({.input = false});
    for (std::size_t j = 0; j < view.pieces.size(); ++j) {
      // The gold piece shows where the disc points, as the other seven look alike.
      view.pieces[j] = add(view.disc, "", disc_size, 0, j == 0 ? "dial_piece_gold" : "dial_piece")
                           .SetInput(false)
                           .SetAngle(static_cast<double>(j) * eighth);
    }
    const Object ring_light =
        add(dial, Join("spr_compartments_circle_light", number), ring_size * 1.5, 1.5, "frame:glow");
    const Object disc_light = add(dial, "", disc_size * 1.5, 3, "frame:glow");
    Bind(view.ring_touch, view.ring, ring_light, i, &Dials::Dial::ring, "safe_dial");
    Bind(view.disc_touch, view.disc, disc_light, i, &Dials::Dial::disc, "chip");
  }

  // Serves ring and disc alike: `place` is the member of the dial that a press advances, `part`
  // the object that turns with it.
  void Bind(Object touch, Object part, Object light, int i, int Dials::Dial::*place, const char* sound) {
    light.SetInput(false).SetAlpha(0).SetAdditive(true).SetTint({0.5, 0.5, 0.5});
    touch.On(Touch::Enter, [this, light] {
      light.SetAlpha(1);
      story_.SetCursor(Cursor::Hand);
    });
    touch.On(Touch::Leave, [this, light] {
      light.SetAlpha(0);
      story_.SetCursor(Cursor::Default);
    });
    touch.On(Touch::Press, [this, part, i, place, sound] {
      story_.PlaySound(sound);
      // Adds to the angle shown, so the turn from 7 eighths runs on to a full circle and not back.
      // Turn() wraps the same step to 0, and Draw() can set that angle without a visible jump.
      part.Animate(Property::Angle, {{turn_time, evenly, part.Angle() + eighth}});
      Dials::Turn(lock_.dials[static_cast<std::size_t>(i)].*place);
      EndMove(turn_time);
    });
  }

  // Piece 0 moves straight up, and piece 2 by 12 goes to (-12, 0), to the left. The direction has
  // to agree with the angle set in AddDial().
  static Vec Outward(std::size_t piece, double by) {
    const double angle = static_cast<double>(piece) * eighth;
    return {-std::sin(angle) * by, -std::cos(angle) * by};
  }

  void Slide(const DialView& view, double from, double to, double after = 0) const {
    for (std::size_t j = 0; j < view.pieces.size(); ++j) {
      const Vec start = Outward(j, from), end = Outward(j, to);
      // The second key holds the pieces at their start until `after` has passed.
      view.pieces[j].Animate(Property::Position, {{0, evenly, start.x, start.y},
                                                  {after, evenly, start.x, start.y},
                                                  {after + slide_time, softly, end.x, end.y}});
    }
  }

  void Draw() override {
    for (std::size_t i = 0; i < views_.size(); ++i) {
      const Dials::Dial& dial = lock_.dials[i];
      const DialView& view = views_[i];
      view.ring.SetAngle(dial.ring * eighth);
      view.disc.SetAngle(dial.disc * eighth);
      // A locked dial can't be turned away from home any more, so it still passes when Connect()
      // judges all dials again.
      view.ring_touch.SetInput(!dial.locked);
      view.disc_touch.SetInput(!dial.locked);
      view.done.SetVisible(dial.locked);
      for (std::size_t j = 0; j < view.pieces.size(); ++j) {
        view.pieces[j].SetPosition(Outward(j, dial.locked ? 0 : gap));
      }
    }
  }

  void Connect() {
    story_.PlaySound("insert");
    // Has to run before lock_.Connect(): a dial that locks in this try still counts as open here,
    // and so its pieces close too.
    for (std::size_t i = 0; i < views_.size(); ++i) {
      if (!lock_.dials[i].locked) Slide(views_[i], gap, 0);
    }
    if (lock_.Connect()) return EndMove(slide_time);
    // The result is shown when the pieces have met: locked dials glow and stay closed, the others
    // open again. Both slides take a second together, hence the doubled time below.
    board_.After(slide_time, [this] {
      story_.PlaySound("button");
      for (std::size_t i = 0; i < views_.size(); ++i) {
        views_[i].done.SetVisible(lock_.dials[i].locked);
        if (!lock_.dials[i].locked) Slide(views_[i], 0, gap);
      }
    });
    EndMove(2 * slide_time);
  }

  Dials& lock_ = Board();
  Object board_;
  Object win_;
  std::array<DialView, 4> views_;
};

}  // namespace

std::unique_ptr<Room> MakeCompartments(Story& story) {
  return MakeMiniGame(
      story,
      {.name = "compartments", .host = "rm_park", .backdrop = "pictures/places/level1/compartments.svg"},
      std::make_unique<Compartments>(story));
}

}  // namespace wendlecott
