// The panel that switches the machine off, and with it the end of the story.
#include <numbers>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/act.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/common/rearrange.h"
#include "levels/level3/level3.h"
#include "levels/level3/switchoff/switch_grid.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double slide_time = 0.4;
constexpr double move_time = 0.5;
constexpr double dark_time = 0.4;

constexpr Vec first_chip = {159, 235};
constexpr double distance = 100;
constexpr double chip_size = 96;
constexpr Vec middle = Screen::middle;
constexpr double row_button_size = 58;
constexpr double left_buttons_x = 62;
constexpr double right_buttons_x = 940;
constexpr double column_button_size = 66;
constexpr double column_buttons_y = 134;
constexpr double lamps_x = 994;
constexpr double alarm_y = 134;
constexpr double lamp_size = 60;
constexpr double half_turn = std::numbers::pi;

constexpr Color dark = {0, 0, 0};

// Of the buttons h1 to h4.
constexpr struct {
  int row;
  bool to_right;
} row_buttons[] = {{2, false}, {3, false}, {2, true}, {3, true}};

const Acts last_film = {Film("lab_outro", "story",
                             {ShotOf("switchoff_outro3_1"), ShotOf("switchoff_outro3_2"),
                              ShotOf("switchoff_outro3_3"), ShotOf("switchoff_outro3_4")})};

void RollCredits(Story& story) {
  // The last goal is reached, and no paper comes between the film and the credits.
  story.progress.Table().more["task_current"] = "none";
  story.rules.bonus_rooms.Enter("rm_credits");
}

// Counted from 1, as in the grid: row 2, column 3 lies at 159 + 200 = 359 across and 235 + 100 =
// 335 down. Buttons and row lamps line up with the chips because they ask here too.
Vec PlaceOf(int row, int column) {
  return first_chip + Vec{(column - 1) * distance, (row - 1) * distance};
}

std::string PictureOf(int sign) {
  return Join("switch_tile_", std::to_string(sign));
}

// The grid holds the state and the chips only show it. A push turns the grid at once, slides the
// chips, and ends in Arrived, where Draw sets each chip back to its own place with the picture of
// the sign that is now there. So a view belongs to a place on the panel, not to a sign.
class SwitchOff : public BoardPuzzle<SwitchGrid> {
 public:
  explicit SwitchOff(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    room_ = parent;
    board_ = parent.Add({.name = "obj_switchoff_board"});
    // Added before the panel picture, which is what puts it behind the window. The passing chip
    // that Push adds later goes into this layer as well, so it too slides in from behind the edge.
    chips_ = board_.Add({.name = "obj_switchoff_chips", .input = false});
    for (int row = 1; row <= SwitchGrid::rows; ++row) {
      for (int column = 1; column <= SwitchGrid::columns; ++column) {
        views_[row - 1][column - 1] =
            AddChip(Join("spr_switchoff_chip_", std::to_string(row), "_", std::to_string(column)));
      }
    }
    // It has a window, so chips come from behind its edges.
    AddPicture(board_, "pictures/places/level3/switchoff_panel.svg", middle, Screen::wide_size);
    for (int button = 1; button <= static_cast<int>(std::size(row_buttons)); ++button) AddRowButton(button);
    for (int column = 1; column <= SwitchGrid::columns; ++column) AddColumnButton(column);
    // The last row has no lamp: when the first three are right it is right too, and the alarm
    // going out tells of it.
    for (int row = 1; row < SwitchGrid::rows; ++row) {
      const std::string number = std::to_string(row);
      lamps_[row - 1] = AddLamp(Join("lamp", number), PlaceOf(row, 1).y, Join("lamp_", number));
    }
    alarm_ = AddLamp("lamp_top", alarm_y, "alarm");
    // A story that goes on after its end, as that of the standard edition does, tells the end once more.
    arrived_ = story_.rooms.opening.Subscribe([this](const std::string& room) {
      // The event names the room that opens, so others are passed over. Before the win is done
      // nothing plays from here, because TellEnd shows the film then.
      if (room != "mg_switchoff" || !story_.Done("win_switchoff")) return;
      Perform(story_, last_film, [this] { RollCredits(story_); });
    });
  }

  void Load(const Value& saved) override {
    grid_.Load(saved);
    const bool is_over = story_.Done("win_switchoff");
    // Once the win is done, the panel is shown solved whatever was saved.
    if (is_over) grid_.Solve();
    // TellEnd may have left a fade on the tint, so that is stopped before a fixed tint is set.
    // Without a win the room gets its plain color back, which matters when an earlier game is
    // loaded after the end.
    room_.Stop(Property::Tint).SetTint(is_over ? dark : Color());
    Draw();
  }
  // One who left before the end was told has solved it.
  void Open() override {
    if (grid_.IsSolved()) solved();
  }

  void Skip() override {
    // Solved before the chips move, because the Draw handed to Rearrange reads the grid.
    // Afterwards Arrived takes the same way as after a push.
    grid_.Solve();
    Wait(Rearrange(chips_, [this] { Draw(); }), [this] { Arrived(); });
  }

  void TellEnd(Callback end) override {
    room_.Animate(Property::Tint, {{0, evenly, 1, 1, 1}, {dark_time, evenly, 0, 0, 0}});
    Perform(story_, last_film, std::move(end));
  }

 private:
  struct ColumnButton {
    Object button;
    Object back;  // shown while the next press brings the skull back down
  };

  Object AddChip(std::string name) const {
    return chips_.Add({.name = std::move(name), .kind = Kind::Picture, .size = {chip_size, chip_size}});
  }

  Object AddLamp(std::string_view name, double y, std::string_view picture) const {
    return board_.Add({.name = Join("spr_switchoff_lights_add_", name),
                       .kind = Kind::Picture,
                       .at = {lamps_x, y},
                       .size = {lamp_size, lamp_size},
                       .alpha = 0,
                       .input = false,
                       .picture = Join("switch_", picture)});
  }

  Object AddArrow(const std::string& name, Vec at, double size, Callback press) const {
    const Object button = board_.Add({.name = Join("obj_switchoff_button_", name),
                                      .kind = Kind::Picture,
                                      .at = at,
                                      .size = {size, size},
                                      .depth = 1,
                                      .picture = "machine_push",
                                      .on_press = std::move(press)});
    LightUp(story_, button, AddLightBehind(button, Join("spr_switchoff_button_", name, "_add")));
    return button;
  }

  // The number counts row_buttons from 1. So h1 pushes row 2 to the left and stands at 62, 335,
  // while h4 pushes row 3 to the right and stands at 940, 435. The arrow picture points right at
  // angle 0. A row's direction never changes, so the angle is set once here, unlike that of the
  // column buttons, which Draw sets.
  void AddRowButton(int number) {
    const auto [row, to_right] = row_buttons[number - 1];
    const Vec at = {to_right ? right_buttons_x : left_buttons_x, PlaceOf(row, 1).y};
    AddArrow(Join("h", std::to_string(number)), at, row_button_size, [this, number] {
      PushRow(number);
    }).SetAngle(to_right ? 0 : half_turn);
  }

  void AddColumnButton(int column) {
    const std::string name = Join("v", std::to_string(column));
    const Vec at = {PlaceOf(1, column).x, column_buttons_y};
    ColumnButton& view = columns_[column - 1];
    view.button = AddArrow(name, at, column_button_size, [this, column] { PushColumn(column); });
    view.back = board_.Add({.name = Join("spr_switchoff_button_", name, "_back"),
                            .kind = Kind::Picture,
                            .at = at,
                            .size = {column_button_size, column_button_size},
                            .depth = 1,
                            .input = false,
                            .picture = "machine_turn_left"});
  }

  void Draw() override {
    for (int row = 1; row <= SwitchGrid::rows; ++row) {
      for (int column = 1; column <= SwitchGrid::columns; ++column) {
        views_[row - 1][column - 1]
            .SetPosition(PlaceOf(row, column))
            .SetPicture(PictureOf(grid_.SignAt(row, column)));
      }
    }
    for (int row = 1; row < SwitchGrid::rows; ++row) {
      const Object lamp = lamps_[row - 1];
      const bool burns = grid_.IsRowRight(row);
      // The old alpha is read before the new one is set, so the sound comes when a lamp goes from
      // out to lit, and not at each Draw while it burns.
      if (burns && lamp.Alpha() == 0) story_.PlaySound("lamp");
      lamp.SetAlpha(burns ? 1 : 0);
    }
    alarm_.SetAlpha(grid_.IsSolved() ? 0 : 1);  // the machine runs
    // A solved panel takes no more pushes, or one could undo it while the end is told. Loading an
    // unsolved one opens it again through the same line.
    board_.SetInput(!grid_.IsSolved());
    for (int column = 1; column <= SwitchGrid::columns; ++column) {
      const ColumnButton& view = columns_[column - 1];
      view.button.SetAngle(grid_.GoesDown(column) ? -half_turn / 2 : half_turn / 2);
      view.back.SetAlpha(grid_.SignAt(1, column) == SwitchGrid::skull ? 1 : 0);
    }
  }

  void PushRow(int button) {
    const auto [row, to_right] = row_buttons[button - 1];
    const auto& line = views_[row - 1];
    grid_.TurnRow(row, to_right);
    Push({line.begin(), line.end()}, {distance, 0}, to_right);
  }

  void PushColumn(int column) {
    std::vector<Object> line;
    for (const auto& row : views_) line.push_back(row[column - 1]);
    // Asked before the grid turns, because the turn changes the answer. Column 1 of a new panel is
    // 3, 1, 1, 4: the skull at the bottom sends it down to 4, 3, 1, 1. Asked afterwards, it would
    // find a 1 there and slide the chips up.
    const bool down = grid_.GoesDown(column);
    grid_.TurnColumn(column);
    Push(line, {0, distance}, down);
  }

  // What is pushed out at one end comes in at the other.
  void Push(const std::vector<Object>& line, Vec step, bool forward) {
    story_.PlaySound("button");
    const Vec way = forward ? step : step * -1;
    const Object& leaves = forward ? line.back() : line.front();
    const Object& next = forward ? line.front() : line.back();
    // A copy of the leaving chip starts one step outside the line. When row 2 goes right, the chip
    // at 859 slides out to 959, while its copy starts at 59 and comes in to 159. It takes the
    // leaving chip's picture, as the views still show the old signs although the grid has already
    // turned.
    const Object comes =
        AddChip("spr_switchoff_chip_tmp").SetPicture(leaves.Picture()).SetPosition(next.Position() - way);
    const auto slide = [way](const Object& chip) {
      const Vec to = chip.Position() + way;
      chip.Animate(Property::Position, {{slide_time, softly, to.x, to.y}});
    };
    for (const Object& chip : line) slide(chip);
    slide(comes);
    const auto arrived = [this, comes] {
      comes.Delete();
      Arrived();
    };
    // A column goes back with the next push, which the second half of a double click isn't meant to be.
    step.x == 0 ? HoldPlayer(story_, move_time, arrived) : Wait(move_time, arrived);
  }

  // The solved panel is saved too: whoever stops the last film sees it the next time.
  void Arrived() {
    Draw();
    moved();
    if (grid_.IsSolved()) solved();
  }

  SwitchGrid& grid_ = Board();
  Object room_;
  Object board_;
  Object chips_;
  Object alarm_;
  std::array<std::array<Object, SwitchGrid::columns>, SwitchGrid::rows> views_;
  std::array<Object, SwitchGrid::rows - 1> lamps_;
  std::array<ColumnButton, SwitchGrid::columns> columns_;
  Subscription arrived_;
};

}  // namespace

std::unique_ptr<Room> MakeSwitchOff(Story& story) {
  return MakeMiniGame(story,
                      {.name = "switchoff",
                       .host = "rm_lab",
                       .way_back = {966, 620},
                       .backdrop = "pictures/places/level3/switchoff.svg",
                       .won = RollCredits},
                      std::make_unique<SwitchOff>(story));
}

}  // namespace wendlecott
