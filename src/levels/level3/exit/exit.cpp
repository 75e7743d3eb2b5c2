// The door on the gallery: five drums and a start button hold it shut.
#include <array>
#include <numbers>

#include "core/names.h"
#include "interface/kit.h"
#include "levels/common/board_puzzle.h"
#include "levels/common/mini_game.h"
#include "levels/common/motions.h"
#include "levels/level3/exit/drum_lock.h"
#include "levels/level3/level3.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double turn_out_time = 0.1;
constexpr double turn_time = 0.3;
constexpr double skip_out_time = 0.3;
constexpr double skip_in_time = 0.6;
constexpr double look_time = 1;  // at the line that the skip has joined
constexpr double jam_time = 0.4;
constexpr double cover_time = 0.3;
constexpr double run_time = 2;
// A normal win leaves after 2 + 1 = 3 seconds, so the sound at 3.5 falls after that. See GiveWay
// before changing one of these times.
constexpr double door_opens_after = 3.5;  // of the last run; the player is in the basement again by then
constexpr double door_heard_for = 1.5;
constexpr double bolts_seen_for = 1;

constexpr Vec first_drum = {232, 362};
constexpr double drum_distance = 140;
constexpr Vec drum_size = {132, 170};
constexpr Color drum_light = {0.12, 0.12, 0.12};
constexpr Vec first_gear = {312, 167};
constexpr double gear_distance = 100;
constexpr double gear_size = 112;
constexpr int gears = 5;
// Hides the whole row of gears: they reach from 312 - 56 = 256 to 712 + 56 = 768, and the cover
// from 255 to 769.
constexpr Vec cover_at = {512, 167};
constexpr Vec cover_size = {514, 130};
constexpr Vec bolts[DrumLock::stages] = {{916, 232}, {916, 478}};  // one for each stage
constexpr Vec bolt_size = {150, 53};
constexpr double bolt_way = 60;
constexpr Vec button_at = {512, 540};
constexpr double button_size = 108;

// Shows the lock and passes the player's moves on to it. A press on a drum goes through Turn,
// which changes the lock first and then fades the pieces. A whole line does nothing by itself;
// only Start tests it, and either shows the wrong drums or lets Run draw back a bolt. Run begins
// the next stage or, after the last one, reports the puzzle solved.
class ExitDoor : public BoardPuzzle<DrumLock> {
 public:
  explicit ExitDoor(Story& story) : BoardPuzzle(story) {}

  void Build(Object parent) override {
    board_ = parent.Add({.name = "obj_exit_board"});
    for (int gear = 0; gear < gears; ++gear) {
      gears_[gear] = board_.Add({.name = Join("anm_exit_mechanism_", std::to_string(gear + 1)),
                                 .kind = Kind::Picture,
                                 .at = first_gear + Vec{gear * gear_distance, 0},
                                 .size = {gear_size, gear_size},
                                 .input = false,
                                 .picture = "machine_gear"});
    }
    cover_ = board_.Add({.name = "anm_exit_door",
                         .kind = Kind::Picture,
                         .at = cover_at,
                         .size = cover_size,
                         .input = false,
                         .picture = "exit_cover"});
    for (int stage = 1; stage <= DrumLock::stages; ++stage) {
      bolts_[stage - 1] = board_.Add({.name = Join("anm_exit_mechanism_bolt_", std::to_string(stage)),
                                      .kind = Kind::Picture,
                                      .at = bolts[stage - 1],
                                      .size = bolt_size,
                                      .input = false,
                                      .picture = "exit_bolt"});
    }
    for (int drum = 1; drum <= DrumLock::drums; ++drum) AddDrum(drum);
    AddStartButton();
    // Whoever gives up is heard to be in danger still.
    left_ = story_.rooms.at_black.Subscribe([this] {
      // Stays silent in other rooms and once the door is won.
      if (story_.rooms.Current() != "mg_exit" || story_.Done("win_exit")) return;
      story_.audio.PlayMusic("moment", 20);
    });
  }

  // Joins the line of this stage only.
  void Skip() override {
    // Must be asked before the line is joined, for afterwards it is always whole. A line the
    // player has already joined needs no second of looking.
    const double time = lock_.IsLineWhole() ? turn_out_time : look_time;
    const DrumLock before = lock_;
    lock_.JoinLine();
    for (int drum = 1; drum <= DrumLock::drums; ++drum) {
      // Only drums that were wrong get a new piece. On a right one the old and the new piece are
      // the same picture, and Change would set two animations against each other on it.
      if (!before.IsRight(drum)) Change(drum, before, skip_out_time, skip_in_time);
    }
    HoldPlayer(story_, time, [this] { Start(); });
  }

  // The bolts are seen drawn back. A replay has no basement, so the door is heard here.
  void GiveWay(Callback end) override {
    // In a replay the player stays for 3.5 + 1.5 = 5 seconds, so that the door's sound, which Run
    // has set for 3.5, is heard out. Otherwise it is 3 seconds.
    const double left_after =
        story_.IsReplay() ? door_opens_after + door_heard_for : run_time + bolts_seen_for;
    HoldPlayer(story_, left_after, std::move(end));
  }

 private:
  // All ten pieces lie on each other in each drum, and Draw leaves one of them visible.
  struct DrumView {
    Object drum;
    Object light;
    std::array<Object, DrumLock::pieces> pieces;
  };

  void Shine(Object thing, Object light) const {
    thing.On(Touch::Enter, [this, light] {
      light.SetAlpha(1);
      story_.SetCursor(Cursor::Hand);
    });
    thing.On(Touch::Leave, [this, light] {
      light.SetAlpha(0);
      story_.SetCursor(Cursor::Default);
    });
  }

  void AddDrum(int number) {
    const std::string name = Join("exit_detail", std::to_string(number));
    // Drums and pieces count from 1 and the arrays from 0, hence the - 1 here and wherever a view
    // is fetched.
    DrumView& view = drums_[number - 1];
    view.drum =
        board_.Add({.name = Join("obj_", name), .at = first_drum + Vec{(number - 1) * drum_distance, 0}});
    // Gets its picture in Draw, that of the piece just shown, so the glow has the shape of the
    // line.
    view.light = AddPicture(view.drum, "", {}, drum_size, 0, drum_light).SetDepth(1).SetAdditive(true);
    for (int piece = 1; piece <= DrumLock::pieces; ++piece) {
      const std::string end = std::to_string(piece);
      const Object picture = view.drum.Add({.name = Join("spr_", name, "_frame", end),
                                            .kind = Kind::Picture,
                                            .size = drum_size,
                                            .picture = Join("exit_line_", end)});
      Shine(picture, view.light);
      picture.On(Touch::Press, [this, number] { Turn(number); });
      view.pieces[piece - 1] = picture;
    }
  }

  void AddStartButton() {
    const Object light = board_.Add({.name = "spr_exit_button_light",
                                     .kind = Kind::Picture,
                                     .at = button_at,
                                     .size = {200, 200},
                                     .alpha = 0,
                                     .input = false,
                                     .picture = "frame:glow"});
    const Object button = board_.Add({.name = "obj_exit_button",
                                      .kind = Kind::Picture,
                                      .at = button_at,
                                      .size = {button_size, button_size},
                                      .picture = "exit_button"});
    Shine(button, light);
    button.On(Touch::Press, [this] { Start(); });
  }

  // Takes the lock as an argument so that it can find the piece of an earlier state as well as
  // that of the present one.
  Object PieceOn(int drum, const DrumLock& lock) const {
    return drums_[drum - 1].pieces[lock.PieceOn(drum) - 1];
  }

  // One piece goes, and then the other comes.
  void Change(int drum, const DrumLock& before, double out_time, double in_time) const {
    // Expects lock_ to be changed already and "before" to be a copy from ahead of it. For a turn
    // the old piece is gone at 0.1, and the new one, unseen until then, is full at 0.3.
    PieceOn(drum, before).Animate(Property::Alpha, {{0, evenly, 1}, {out_time, softly, 0}});
    PieceOn(drum, lock_)
        .Animate(Property::Alpha, {{0, evenly, 0}, {out_time, softly, 0}, {in_time, softly, 1}});
  }

  void Draw() override {
    for (int drum = 1; drum <= DrumLock::drums; ++drum) {
      const DrumView& view = drums_[drum - 1];
      // Clears all ten and then turns on one. Change moves only the alpha, so without this step
      // after a turn the new piece would be seen but could not be pressed.
      for (const Object& piece : view.pieces) piece.SetAlpha(0).SetInput(false);
      const Object shown = PieceOn(drum, lock_).SetAlpha(1).SetInput(true);
      view.light.SetPicture(shown.Picture());
    }
    for (int stage = 1; stage <= DrumLock::stages; ++stage) {
      // Bolts of finished stages stay back: in stage 2 the first stands at 916 - 60 = 856 and the
      // second still at 916.
      bolts_[stage - 1].SetPosition(bolts[stage - 1] - Vec{stage < lock_.Stage() ? bolt_way : 0, 0});
    }
    cover_.SetAlpha(1);
  }

  void Turn(int drum) {
    story_.PlaySound("metal_small");
    const DrumLock before = lock_;
    lock_.Turn(drum);
    Change(drum, before, turn_out_time, turn_time);
    WaitForPieces(story_, turn_time, [this] {
      // Draw settles the pieces before the move is reported, so whatever follows finds a finished
      // picture.
      Draw();
      moved();
    });
  }

  void Start() {
    story_.PlaySound("button");
    if (lock_.IsLineWhole()) return Run();
    story_.PlaySound("lamp");
    for (int drum = 1; drum <= DrumLock::drums; ++drum) {
      // Right drums stay as they are, so the red flash tells which ones to turn.
      if (lock_.IsRight(drum)) continue;
      drums_[drum - 1].drum.Animate(Property::Tint, {{0, evenly, 1, 1, 1},
                                                     {0.1, evenly, 1, 1, 1},
                                                     {0.2, evenly, 1, 0, 0},
                                                     {0.3, evenly, 1, 0, 0},
                                                     {0.4, evenly, 1, 1, 1}});
    }
    cover_.Animate(
        Property::X,
        {{0, softly, 0}, {0.1, softly, 6}, {0.2, softly, -6}, {0.3, softly, 4}, {jam_time, softly, 0}}, {},
        {.offset = true});
    // No callback is given: a failed start leaves the lock as it was, and the player goes on from
    // there.
    HoldPlayer(story_, jam_time);
  }

  // The works are seen, and draw back one bolt.
  void Run() {
    story_.PlaySound("gears");
    cover_.FadeTo(0, cover_time);
    const int stage = lock_.Stage();
    const bool is_last = stage == DrumLock::stages;
    double way = 2 * std::numbers::pi;
    for (const Object& gear : gears_) {
      gear.Animate(Property::Angle, {{0, softly, 0}, {is_last ? door_opens_after : run_time, softly, way}},
                   {}, {.offset = true});
      // Neighbouring gears turn against each other. Each makes one full turn, so it ends looking
      // as it began.
      way = -way;
    }
    // Moves between 0.3 and 1.7 seconds, after the cover has faded, and ends where Draw puts the
    // bolt of a finished stage.
    bolts_[stage - 1].Animate(Property::X, {{cover_time, softly, bolts[stage - 1].x},
                                            {run_time - cover_time, softly, bolts[stage - 1].x - bolt_way}});
    if (is_last) {
      story_.timers.Delay(door_opens_after, [this] { story_.PlaySound("metal_door"); });
      // Returns before the next stage is begun, since there is none after the last.
      return solved();
    }
    HoldPlayer(story_, run_time, [this, stage] {
      // The stage begins only when the gears have stopped. Draw then shows the new pieces and
      // brings back the cover that was faded out above.
      lock_.BeginStage(stage + 1);
      Draw();
      story_.rules.remarks.Show("bbt_exit_next_bolt");
      moved();
    });
  }

  // A reference to the board that the base holds, not a copy, so turns made here change the base's
  // lock directly.
  DrumLock& lock_ = Board();
  Object board_;
  Object cover_;
  std::array<Object, gears> gears_;
  std::array<Object, DrumLock::stages> bolts_;
  std::array<DrumView, DrumLock::drums> drums_;
  Subscription left_;
};

}  // namespace

std::unique_ptr<Room> MakeExit(Story& story) {
  return MakeMiniGame(story,
                      {.name = "exit",
                       .host = "rm_basement",
                       .way_back = {70, 488},
                       .backdrop = "pictures/places/level3/exit.svg",
                       .ambience = {"cave"}},
                      std::make_unique<ExitDoor>(story));
}

}  // namespace wendlecott
