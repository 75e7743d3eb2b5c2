// The control panel of the submarine. Somebody has mixed up its buttons, and the engine starts only when each
// of them sits upright below its own sign.
#include <cmath>
#include <numbers>
#include <string>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/levelext/game_sounds.h"
#include "levels/levelext/levelext.h"
#include "levels/levelext/turningon/panel_buttons.h"

namespace wendlecott {

namespace {

constexpr double move_time = 0.4;  // of a turn and of a swap
// The skip in order: the buttons slide until 0.5, rest until 0.7, turn until 1.2, and the move
// ends at 1.3. The times have to keep rising.
constexpr double skip_home = 0.5;
constexpr double skip_turn_from = 0.7;
constexpr double skip_turn_to = 1.2;
constexpr double skip_time = 1.3;

constexpr double quarter = std::numbers::pi / 2;

// Two rows of sockets, the labels above and below them.
constexpr int in_row = 5;
constexpr Vec first_socket = {172, 222};
constexpr Vec distance = {170, 220};
constexpr double label_distance = 104;
constexpr double button_size = 116;
constexpr double sign_size = 58;
constexpr double label_sign_size = 46;
constexpr Vec lit_label_size = {120, 110};
constexpr double swap_size = 56;
constexpr double glow = 1.6;  // as large as what it lights up

Vec PlaceOf(int socket) {
  const int cell = socket - 1;
  // Socket 8 is cell 7: column 2, row 1, which gives 172 + 2 * 170 = 512 and 222 + 220 = 442. The
  // row relies on whole-number division.
  return first_socket + Vec{cell % in_row * distance.x, cell / in_row * distance.y};
}

// A press changes panel_ first, and the pictures then move to where the panel says. Draw puts them
// there without a movement.
class TurningOn : public BoardPuzzle<PanelButtons> {
 public:
  explicit TurningOn(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    board_ = parent.Add({.name = "obj_turningon_board"});
    for (int socket = 1; socket <= PanelButtons::buttons; ++socket) AddLabel(socket);
    for (int swap = 1; swap <= PanelButtons::swaps; ++swap) AddSwap(swap);
    for (int button = 1; button <= PanelButtons::buttons; ++button) AddButton(button);
  }

  void Skip() override {
    // First of all, since MoveHome and TurnsOf below have to read the solved panel.
    panel_.Solve();
    for (int button = 1; button <= PanelButtons::buttons; ++button) {
      // The angle it has now is set at 0 and again at 0.7, so that the button doesn't begin to
      // turn while it slides.
      const double angle = Button(button).Angle();
      MoveHome(button, skip_home, slowing_down);
      Button(button).Animate(Property::Angle, {{0, evenly, angle},
                                               {skip_turn_from, slowing_down, angle},
                                               {skip_turn_to, softly, panel_.TurnsOf(button) * quarter}});
    }
    EndMove(skip_time);
  }

 private:
  Object Button(int button) const { return buttons_[button - 1]; }

  static std::string SignOf(int button) { return Join("panel_sign_", std::to_string(button)); }

  void AddLabel(int socket) {
    // Sockets 1 to 5 have their labels above, 6 to 10 below, so that no label lies between the
    // rows, where the levers are.
    const Vec at = PlaceOf(socket) + Vec{0, socket <= in_row ? -label_distance : label_distance};
    lit_labels_[socket - 1] = AddPicture(board_, "panel_label_lit", at, lit_label_size);
    // The sign has the number of the socket, which is also that of the button that belongs there.
    AddPicture(board_, SignOf(socket), at, {label_sign_size, label_sign_size});
  }

  void AddSwap(int number) {
    const auto [from, to] = PanelButtons::LinkOf(number);
    const Vec way = PlaceOf(to) - PlaceOf(from);
    const Object swap = AddControl(Join("obj_turningon_swap_", std::to_string(number)), swap_size,
                                   [this, number] { Swap(number); });
    AddPicture(swap, "panel_swap", {}, swap.Size());
    // Halfway between its sockets and along the line that joins them. Lever 1 joins sockets 1 and
    // 6, so it sits at 172, 332, a quarter turn from level. The minus is there because y grows
    // downwards while angles grow the other way round.
    swap.SetPosition(PlaceOf(from) + way * 0.5).SetAngle(-std::atan2(way.y, way.x));
  }

  // Its face is set askew, so that the sign stands upright after the turns that the button needs.
  void AddButton(int number) {
    // A second panel, solved at once, just to learn how many turns each button needs; the one in
    // play isn't touched.
    PanelButtons right;
    right.Solve();
    const Object button = AddControl(Join("spr_turningon_button_", std::to_string(number)), button_size,
                                     [this, number] { Turn(number); });
    const Object face = AddPicture(button, "panel_button", {}, button.Size());
    // A button that needs 3 quarters has its face at -3 quarters, and the two cancel out when it
    // is right.
    face.SetAngle(-right.TurnsOf(number) * quarter);
    AddPicture(face, SignOf(number), {}, {sign_size, sign_size});
    buttons_[number - 1] = button;
  }

  // With its light, on which the picture is still to come.
  Object AddControl(std::string name, double size, Callback press) {
    const Vec whole = {size, size};
    const Object control = board_.Add({.name = std::move(name),
                                       .size = whole,
                                       .depth = 1,
                                       .area = Rect::Centred(whole),
                                       .on_press = std::move(press)});
    const Object light = AddPicture(control, "frame:glow", {}, whole * glow, 0);
    LightUpAloud(story_, control, light);
    return control;
  }

  void Draw() override {
    for (int button = 1; button <= PanelButtons::buttons; ++button) {
      Button(button)
          .SetPosition(PlaceOf(panel_.SocketOf(button)))
          .SetAngle(panel_.TurnsOf(button) * quarter)
          .SetDepth(1);
      // The label is found by the number of the button: when a button is right, it is in the
      // socket of the same number.
      lit_labels_[button - 1].SetVisible(panel_.IsRight(button));
    }
  }

  void MoveHome(int button, double seconds, Ease ease) const {
    const Vec to = PlaceOf(panel_.SocketOf(button));
    // Depth 2 lifts it over the resting buttons and the levers, which have 1. Draw sets it back.
    Button(button).SetDepth(2).Animate(Property::Position, {{seconds, ease, to.x, to.y}});
  }

  void Turn(int button) {
    story_.PlaySound("chip");
    panel_.Turn(button);
    // Goes on from the angle in view. TurnsOf falls from 3 back to 0, and with it the last quarter
    // would run backwards through three.
    Button(button).Animate(Property::Angle, {{move_time, softly, Button(button).Angle() + quarter}});
    EndMove(move_time);
  }

  void Swap(int swap) {
    story_.PlaySound("chip_slide");
    panel_.Swap(swap);
    const auto [from, to] = PanelButtons::LinkOf(swap);
    // The panel has already swapped, so ButtonIn gives the button that is to arrive in each
    // socket, and MoveHome takes it there.
    for (const int socket : {from, to}) MoveHome(panel_.ButtonIn(socket), move_time, softly);
    EndSwap(move_time);
  }

  // The board that BoardPuzzle holds, under a shorter name; it isn't a copy.
  PanelButtons& panel_ = Board();
  Object board_;
  Object buttons_[PanelButtons::buttons];
  Object lit_labels_[PanelButtons::buttons];
};

}  // namespace

std::unique_ptr<Room> MakeTurningOn(Story& story) {
  return MakeMiniGame(story,
                      {.name = "turningon",
                       .host = "rm_deskhouse",
                       .way_back = {956, 556},
                       .backdrop = "pictures/places/levelext/turningon.svg",
                       .ambience = {"submarine"},
                       .replay_ambience = Names()},
                      std::make_unique<TurningOn>(story));
}

}  // namespace wendlecott
