// A hall with a desk, whose gate leaves for good when all in it is done.
#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/ui.h"
#include "platform/folder.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Halls started under this name are without collectibles, so no coin can hold a close-up open in
// them.
constexpr const char* standard_edition = "level2";

class Hall : public Chapter {
 public:
  Hall(Game& its_game, std::string its_name) : Chapter(its_game, std::move(its_name)) {
    platform.options.collectors = name != standard_edition;
  }
  void Start(const std::string&) override {
    // In the menu no rooms, gates or rules of the hall are set up.
    if (IsInMenu()) return;
    ui.Add({&ui.tooltip, &ui.closeup_frame});
    progress.steps = {{.event = "get_pen"}, {.event = "get_ink"}, {.event = "get_collect2_obj_3"}};
    for (const char* room : {"rm_hall", "rm_cellar"}) rooms.Define(std::make_unique<Room>(room));
    for (const char* closeup : {"zz_desk", "zz_drawer"}) {
      closeups.Define(closeup);
      scene[closeup].SetSize({600, 400});
    }
    const Object hall = scene["rm_hall"];
    // Each gate has a light of the same name with "_focus" added. It takes no input, so the
    // pointer and the presses reach the gate below it.
    for (const auto& [gate, x] : {std::pair{"gzz_hall_desk", 200.}, {"gzz_hall_drawer", 600.}}) {
      hall.Add({.name = gate, .at = {x, 300}, .area = Rect::Centred({100, 100})});
      hall.Add({.name = Join(gate, "_focus"), .at = {x, 300}, .input = false});
      // The callback runs when the gate under the pointer tells what it is, and the count shows
      // how often.
      rules.gates.BindHover(scene[gate], Cursor::Loupe, [this] { ++told; });
    }
    // The desk is finished when pen and ink are done and the coin, if one is set, is no longer
    // missing. The drawer gets no such list and so never counts as finished.
    rules.gates.SetWork("zz_desk", {"get_pen", "get_ink"}, coin);
    for (const char* event : {"get_pen", "get_ink"}) {
      // Subscribed before Load, so that a saved game in which both are done also removes the gate.
      events.AddSubscriber(
          event, [this] { rules.gates.CheckCloseUp("rm_hall", "zz_desk"); }, "rm_hall");
    }
    Load(ProgressType::Std, "rm_hall");
  }
  // Lets a second pass after the event. Times that a test measures after this call therefore start
  // one second late.
  void Do(std::string_view event) {
    Finish(event);
    platform.Advance(1);
  }
  void Finish(std::string_view event) {
    // The step must be done before its event is fired, as the subscriber looks at what is done to
    // decide whether the desk is finished.
    progress.SetDone(event);
    events.Fire(event);
  }
  Ui ui{*this};
  GameRules rules{*this, ui};
  // The hall is built by Play, out of a test's reach, so the coin is shared by all halls. It has
  // to be set before a visit begins and put back to 0 afterwards.
  static inline int coin = 0;
  int told = 0;  // what a gate is
};

struct Visit : Play<Hall> {
  using Play::Play;
  // Takes the name without its prefix: "desk" opens "zz_desk".
  void Open(std::string_view closeup) {
    GetChapter().rules.gates.OpenCloseUp(closeup);
    platform.Advance(1);
  }
};

TEST(Gates, SparkleInTheModesThatSaySo) {
  Visit play;
  Scene& scene = play.platform.scene;
  const Object sparkles = scene[play.GetChapter().rules.gates.AddSparkles(scene["gzz_hall_desk"])];
  // The group around the sparkles is what is shown or hidden, so the parent is asked.
  const auto shine_in = [&](GameMode mode) {
    play.SetMode(mode);
    return sparkles.Parent().Visible();
  };
  EXPECT_TRUE(shine_in(GameMode::Hardcore));
  EXPECT_TRUE(shine_in(GameMode::Custom));
  // The setting belongs to the custom mode alone, and choosing the mode again applies it; casual
  // play keeps its sparkles.
  play.game.profile.gamemode_custom.sparkle_area = false;
  EXPECT_FALSE(shine_in(GameMode::Custom));
  EXPECT_TRUE(shine_in(GameMode::Casual));
}

TEST(Gates, TellWhereAnExitLeadsAndLeaveItsLightAlone) {
  Visit play;
  const Object hall = play.platform.scene["rm_hall"];
  // The light of an exit is not for the hover to switch, unlike that of a gate to a close-up,
  // though both are named the same way.
  const Object exit = hall.Add({.name = "grm_hall_cellar", .at = {400, 300}, .size = {60, 60}});
  const Object light = hall.Add({.name = "grm_hall_cellar_focus", .input = false});
  bool is_told = false;
  play.GetChapter().rules.gates.BindHover(exit, Cursor::Left, [&] { is_told = true; });
  play.platform.pointer.MoveTo(exit.OnField());
  play.platform.Advance(1);
  EXPECT_TRUE(is_told);
  EXPECT_EQ(play.platform.device.cursor, CursorShape::Left);
  EXPECT_EQ(light.Alpha(), 0) << "it glows by itself";
}

TEST(Gates, AFinishedCloseUpClosesAndItsGateLeavesForGood) {
  Folder folder;
  {
    Visit play(folder.path);
    play.Open("desk");
    play.GetChapter().Do("get_pen");
    EXPECT_EQ(play.GetChapter().closeups.Current(), "zz_desk");
    // Asks for time to see the deed before the close-up goes. Do already uses one second, so the
    // close-up still stands at 1.9 seconds after the ink and is gone at 2.6.
    play.GetChapter().rules.gates.ShowDeed(1);
    play.GetChapter().Do("get_ink");
    play.platform.Advance(0.9);
    EXPECT_FALSE(play.GetChapter().closeups.IsZooming());  // what was done is seen
    play.platform.Advance(0.7);
    EXPECT_FALSE(play.GetChapter().closeups.IsAnyOpen());
    // Gate and light must both go, or a light without a gate would be left in the room.
    EXPECT_FALSE(play.platform.scene["gzz_hall_desk"] || play.platform.scene["gzz_hall_desk_focus"]);
    play.game.Close();
  }
  Visit play(folder.path);
  // The gate is removed again from the saved steps, and only this one: the drawer has no finished
  // work.
  EXPECT_FALSE(play.platform.scene["gzz_hall_desk"]);
  EXPECT_TRUE(play.platform.scene["gzz_hall_drawer"]);
}

TEST(Gates, APressBesideAFinishedCloseUpReachesTheRoom) {
  constexpr Vec on_lamp = {60, 700};
  // Do has already let one second pass, so the clicks come 1.2, 1.7 and 2.2 seconds after the last
  // deed.
  for (const double later : {0.2, 0.7, 1.2}) {  // while the deed is seen, and while the close-up goes
    Visit play;
    int presses = 0;
    play.platform.scene["rm_hall"].Add(
        {.at = on_lamp, .area = Rect::Centred({80, 80}), .on_press = [&] { ++presses; }});
    play.Open("desk");
    play.platform.pointer.Click(on_lamp);
    play.platform.Advance(1);
    EXPECT_FALSE(play.GetChapter().closeups.IsAnyOpen());
    // This first press was beside a desk with work left, and all it did was close it.
    EXPECT_EQ(presses, 0) << "it only closes one that is not finished";
    play.Open("desk");
    play.GetChapter().Do("get_pen");
    play.GetChapter().rules.gates.ShowDeed(2);
    play.GetChapter().Do("get_ink");
    play.platform.Advance(later);
    play.platform.pointer.Click(on_lamp);
    play.platform.Advance(1);
    // On a finished close-up the same press is not used up by the closing, so the lamp gets it
    // exactly once.
    EXPECT_EQ(presses, 1) << later;
  }
}

// The first one has done the last thing there.
TEST(Gates, OneMoreClickAtTheSamePlaceDoesNotReachTheRoom) {
  constexpr Vec on_lamp = {60, 700}, beside_it = {90, 700};
  // A second click on the same spot is taken for a repeat of the first and swallowed up to 0.8
  // seconds later; from 1.1 on it counts. The place matters too: 30 to the side, still on the
  // lamp, which reaches from 20 to 100, it counts after 0.5.
  const struct {
    double later;
    Vec place;
    int presses;
  } cases[] = {{0.2, on_lamp, 0}, {0.5, on_lamp, 0}, {0.8, on_lamp, 0},
               {1.1, on_lamp, 1}, {1.4, on_lamp, 1}, {0.5, beside_it, 1}};
  for (const auto& [later, place, expected] : cases) {
    Visit play;
    int presses = 0;
    play.platform.scene["rm_hall"].Add(
        {.at = on_lamp, .area = Rect::Centred({80, 80}), .on_press = [&] { ++presses; }});
    play.Open("desk");
    play.GetChapter().Do("get_pen");
    // The ink lies above everything at the place of the lamp. Its press uses Finish and not Do, so
    // that time does not move inside the press and the delays below start from the click.
    const Object ink = play.platform.scene["int_top"].Add(
        {.at = on_lamp, .size = {80, 80}, .on_press = [&] { play.GetChapter().Finish("get_ink"); }});
    play.platform.pointer.Click(on_lamp);
    // With the ink gone, only the rule about repeated clicks can keep the next one from the lamp.
    ink.Delete();
    play.platform.Advance(later);
    play.platform.pointer.Click(place);
    play.platform.Advance(2);
    EXPECT_FALSE(play.GetChapter().closeups.IsAnyOpen());
    EXPECT_EQ(presses, expected) << later << " at " << place.x;
  }
}

TEST(Gates, AnotherOpenCloseUpStaysOpen) {
  Visit play;
  play.Open("drawer");
  play.GetChapter().Do("get_pen");
  play.GetChapter().Do("get_ink");
  EXPECT_EQ(play.GetChapter().closeups.Current(), "zz_drawer");
  // The desk was not open when its work was finished. Its gate leaves all the same, and the drawer
  // that is open is not touched.
  EXPECT_FALSE(play.platform.scene["gzz_hall_desk"]);
  play.GetChapter().rules.gates.CheckCloseUp("rm_hall", "zz_drawer");  // nothing says when it is finished
  EXPECT_TRUE(play.platform.scene["gzz_hall_drawer"]);
}

TEST(Gates, ACoinKeepsItsCloseUpOpenInTheCollectorsEditionOnly) {
  Hall::coin = 3;
  for (const bool collectors : {true, false}) {
    Visit play({}, collectors ? "level1" : standard_edition);
    play.GetChapter().Do("get_pen");
    play.GetChapter().Do("get_ink");
    // With pen and ink done the coin alone keeps the gate, and only where coins exist.
    EXPECT_EQ(play.platform.scene["gzz_hall_desk"].Exists(), collectors);
    play.GetChapter().rules.collections.TakeCoin(3);
    // Taking the coin does not reach the check by itself in this hall, so it is called by hand. In
    // the standard edition the gate is gone by now, and the check has to bear that.
    play.GetChapter().rules.gates.CheckCloseUp("rm_hall", "zz_desk");
    EXPECT_FALSE(play.platform.scene["gzz_hall_desk"]);
  }
  Hall::coin = 0;
}

TEST(Gates, LightUpUnderThePointerFromWhereTheLightIs) {
  Visit play;
  const Object light = play.platform.scene["gzz_hall_desk_focus"];
  play.platform.pointer.MoveTo({200, 300});
  play.platform.Advance(0.4);
  EXPECT_EQ(light.Alpha(), 1);
  EXPECT_EQ(play.platform.device.cursor, CursorShape::Loupe);
  EXPECT_EQ(play.GetChapter().told, 1);
  play.platform.pointer.MoveTo({400, 600});
  // Away for 0.15 seconds, the light is dimmer but not out. It brightens from there and not from
  // nothing, so 0.16 seconds are enough to make it full again.
  play.platform.Advance(0.15);
  EXPECT_GT(light.Alpha(), 0);
  play.platform.pointer.MoveTo({200, 300});
  play.platform.Advance(0.16);
  EXPECT_EQ(light.Alpha(), 1);
}

TEST(Gates, LeadToRoomsThatExist) {
  Visit play;
  play.GetChapter().rules.gates.GoTo("rm_cellar");
  play.platform.Advance(1);
  EXPECT_EQ(play.GetChapter().rooms.Current(), "rm_cellar");
}

TEST(Gates, AFilmThatLeadsElsewhereLeavesNoRoomToBeSeenBetween) {
  Visit play;
  Hall& hall = play.GetChapter();
  hall.ui.Add({&hall.ui.films});
  // The room is changed from the callback at the film's end, so the film's fading and the
  // darkening of the room overlap.
  hall.ui.films.PlayFilm({{.text = "", .picture = "pictures/films/park_intro_1.svg", .seconds = 1}},
                         [&](bool) { hall.rules.gates.GoTo("rm_cellar"); });
  play.platform.Advance(0.9);
  double seen = 0;
  // Looks every hundredth of a second until the room has changed, and keeps the worst moment. What
  // is seen of the hall is what both covers let through: with the film at 0.3 and the dark at 0.5
  // that would be 0.7 * 0.5 = 0.35.
  for (; hall.rooms.Current() == "rm_hall"; play.platform.Advance(0.01)) {
    const double dark = play.platform.scene["spr_room_black_screen"].Alpha();
    seen = std::max(seen, (1 - hall.ui.films.Root().Alpha()) * (1 - dark));
  }
  EXPECT_LT(seen, 0.01);
}

}  // namespace
}  // namespace wendlecott
