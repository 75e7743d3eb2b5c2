// Hints: which step they choose and what they light up, and how the button recharges.
#include "services/hints.h"

#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/ui.h"
#include "platform/folder.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Checks hints on two levels. The first test hands fixed records to FindNearest and ShowStep with
// no chapter running. The others build small games around Manor, a chapter whose steps depend on
// one another, and drive it through Hall with clicks and a clock moved on by hand. A request looks
// for a step that can be done now, lights its things or the way to it, and spends the charge when
// the things of the step itself are lit. Since the charge comes back with time, the waits between
// clicks are part of what is tested.
constexpr std::string_view close_desk = "obj_int_frame_subroom_button_zz_desk";

const HintRecord bell = {.room = "rm_hall", .use_place = "spr_bell", .event = "bell"};
const HintRecord pen = {.type = HintType::Get,
                        .room = "rm_hall",
                        .closeup = "zz_desk",
                        .gate = "gzz_hall_desk",
                        .get_obj = "spr_pen",
                        .event = "pen"};
// Two gates in a row: gzz_hall_desk leads from the hall to the desk, gzz_desk_drawer from the desk
// to the drawer. So the answer depends on how deep the player is: in the desk it is the inner
// gate, in the drawer the key and the lock.
const HintRecord drawer = {.type = HintType::Use,
                           .room = "rm_hall",
                           .closeup = "zz_desk",
                           .gate = "gzz_hall_desk",
                           .inner = "zz_drawer",
                           .inner_gate = "gzz_desk_drawer",
                           .inv_obj = "inv_key",
                           .use_place = "obj_lock",
                           .event = "drawer"};
const HintRecord clock_case = {.room = "rm_hall",
                               .closeup = "zz_clock",
                               .gate = "gzz_hall_clock",
                               .use_place = "spr_hand",
                               .event = "clock_case"};
const HintRecord attic = {.type = HintType::Win,
                          .room = "rm_hall",
                          .closeup = "ho_attic",
                          .gate = "gho_hall_attic",
                          .event = "attic"};
// An inventory item is treated like a room here: int_deploy_inv is the room, the item's panel the
// close-up and the item itself the gate.
const HintRecord wallet = {.room = "int_deploy_inv",
                           .closeup = "deploy_inv_wallet",
                           .gate = "inv_wallet",
                           .use_place = "spr_button",
                           .event = "wallet"};
const HintRecord barrel = {.room = "rm_cellar", .use_place = "spr_barrel", .event = "barrel"};

TEST(Hints, ShowTheNearestStepOrTheWayThere) {
  const Whereabouts hall = {.room = "rm_hall"}, desk = {.room = "rm_hall", .closeup = "zz_desk"},
                    in_drawer = {.room = "rm_hall", .closeup = "zz_drawer"},
                    in_wallet = {.room = "rm_hall", .item = "deploy_inv_wallet"};
  struct Case {
    const char* what;
    Whereabouts player;
    std::vector<const HintRecord*> steps;
    const char* event;
    HintAnswer answer;
  };
  // Between equally near steps the first in the list wins: the last two rows hold the same two
  // records in opposite order, and each expects its first. In a row such as "in the room" the
  // expected step stands last, so simply taking the first would fail. The flag after the names is
  // true just where the player already stands at the step's own place; a gate, a way out or a
  // journey leaves it false.
  const Case cases[] = {
      {"in the room", hall, {&barrel, &pen, &bell}, "bell", {{"spr_bell"}, true}},
      {"the first of two close-ups", hall, {&clock_case, &pen}, "clock_case", {{"gzz_hall_clock"}}},
      {"a close-up before a search", hall, {&attic, &pen}, "pen", {{"gzz_hall_desk"}}},
      {"a search before another room", hall, {&barrel, &attic}, "attic", {{"gho_hall_attic"}}},
      {"in the open close-up", desk, {&bell, &clock_case, &pen}, "pen", {{"spr_pen"}, true}},
      {"deeper in the close-up", desk, {&bell, &drawer}, "drawer", {{"gzz_desk_drawer"}}},
      {"down there", in_drawer, {&bell, &pen, &drawer}, "drawer", {{"inv_key", "obj_lock"}, true}},
      {"out of the close-up", desk, {&barrel, &clock_case}, "clock_case", {{std::string(close_desk)}}},
      {"out of it into the room", desk, {&barrel, &bell}, "bell", {{std::string(close_desk)}}},
      {"in the open item", in_wallet, {&barrel, &pen, &wallet}, "wallet", {{"spr_button"}, true}},
      {"in a closed item", hall, {&wallet, &barrel}, "wallet", {{"inv_wallet"}}},
      {"in another room", hall, {&barrel, &wallet}, "barrel", {.travel = "rm_cellar"}},
  };
  for (const Case& one : cases) {
    const HintRecord* step = FindNearest(one.steps, one.player);
    // A null step must end the test here, because the next lines dereference it.
    ASSERT_TRUE(step) << one.what;
    EXPECT_EQ(step->event, one.event) << one.what;
    EXPECT_EQ(ShowStep(*step, one.player), one.answer) << one.what;
  }
  // No steps give a null pointer, so a caller has to check before passing the result to ShowStep.
  EXPECT_FALSE(FindNearest({}, hall));
}

// A pen lies in the desk; with it the player signs the book in the hall, which opens the cellar.
class Manor : public Chapter {
 public:
  Manor(Game& its_game, std::string its_name, Trace&) : Chapter(its_game, std::move(its_name)) {}
  void Start(const std::string&) override {
    if (IsInMenu()) return;
    ui.Add({&ui.text_dialog, &ui.travel_offer, &ui.hud.inventory, &ui.hud.hint_button, &ui.closeup_frame});
    // The needs form a chain, so pen, book and barrel open one after another. see_end needs
    // nothing and is given no hint below, which makes it a step that is open but has nothing to
    // show.
    progress.steps = {{.event = "get_pen", .room = "rm_hall"},
                      {.event = "use_pen", .room = "rm_hall", .needs = {"get_pen"}},
                      {.event = "clk_barrel", .room = "rm_cellar", .needs = {"use_pen"}},
                      {.event = "see_end"}};
    for (const char* room : {"rm_hall", "rm_cellar"}) rooms.Define(std::make_unique<Room>(room));
    closeups.Define("zz_desk");
    const auto add = [this](const char* place, const char* thing, double x) {
      scene[place].Add({.name = thing, .kind = Kind::Picture, .at = {x, 200}, .size = {60, 60}});
    };
    scene["zz_desk"].SetSize({600, 400});
    add("zz_desk", "spr_pen", 0);
    add("rm_hall", "gzz_hall_desk", 200);
    add("rm_hall", "spr_book", 400);
    add("rm_cellar", "spr_barrel", 400);
    ui.hud.inventory.DefineItem("inv_pen", "pencil_sign");
    // The pen reaches the inventory through this subscriber, so marking get_pen as done is not
    // enough: the event must be fired too.
    events.AddSubscriber("get_pen", [this] { ui.hud.inventory.Add("inv_pen"); });

    Steps& steps = rules.steps;
    // The condition holds at every call, so this way is never barred.
    steps.AddWay("rm_cellar", "rm_hall", [] { return true; });
    steps.AddHint("get_pen", {.type = HintType::Get,
                              .room = "rm_hall",
                              .closeup = "zz_desk",
                              .gate = "gzz_hall_desk",
                              .get_obj = "spr_pen"});
    steps.AddHint("use_pen",
                  {.type = HintType::Use, .room = "rm_hall", .inv_obj = "inv_pen", .use_place = "spr_book"});
    steps.AddHint("clk_barrel", {.room = "rm_cellar", .use_place = "spr_barrel"});
    Load(ProgressType::Std, "rm_hall");
  }
  // The order matters: rules takes a reference to ui, and members are built in the order of
  // declaration and destroyed in reverse.
  Ui ui{*this};
  GameRules rules{*this, ui};
};

struct Hall : Play<Manor> {
  using Play::Play;
  HintButton& GetButton() { return GetChapter().ui.hud.hint_button; }
  // Completes a step as play would: SetDone opens the steps that need it, and Fire runs the
  // subscribers, such as the one that hands over inv_pen. The two seconds let the effects settle.
  void Do(std::string_view event) {
    GetChapter().progress.SetDone(event);
    GetChapter().events.Fire(event);
    platform.Advance(2);
  }
  void AskForHint() { ClickOn("obj_int_button_hint_button"); }
  // The light of a thing is a separate object, for example obj_hint_spr_pen for spr_pen. One that
  // is still fading has an alpha below 1 and does not count as lit.
  bool IsLit(std::string_view thing) {
    const Object light = platform.scene.Find(Join("obj_hint_", thing));
    return light.IsLive() && light.Alpha() == 1;
  }
};

TEST(Hints, LeadFromStepToStep) {
  Hall play;
  Manor& manor = play.GetChapter();
  play.AskForHint();
  EXPECT_TRUE(play.IsLit("gzz_hall_desk"));
  EXPECT_TRUE(play.GetButton().IsCharged());  // only the way was shown

  // Going through the lit gate puts its light out.
  manor.closeups.Open("zz_desk");
  play.platform.Advance(0.6);
  EXPECT_FALSE(play.IsLit("gzz_hall_desk"));
  // Now the pen itself is lit, so this request spends the charge, and the one two seconds later
  // gets a message instead of a light.
  play.AskForHint();
  EXPECT_TRUE(play.IsLit("spr_pen"));
  EXPECT_FALSE(play.GetButton().IsCharged());
  play.platform.Advance(2);
  play.AskForHint();
  EXPECT_EQ(play.Message(), play.platform.strings.Get("hnt_not_ready"));
  play.platform.Advance(30);
  EXPECT_FALSE(play.platform.scene.Find("obj_hint_spr_pen"));

  // The desk is still open while the next step waits in the hall, so the button that closes the
  // desk is lit. That is just the way again, and the charge stays for the request after closing.
  play.Do("get_pen");
  play.AskForHint();
  EXPECT_TRUE(play.IsLit("obj_int_frame_subroom_button_zz_desk"));
  manor.closeups.Close();
  play.platform.Advance(1);
  play.AskForHint();
  // A step that uses an item lights both the item and the place it belongs to.
  EXPECT_TRUE(play.IsLit("inv_pen") && play.IsLit("spr_book"));
  play.platform.Advance(30);

  // The barrel is in another room, so the player is offered a journey instead of a light. The
  // offer spends nothing, which is why the next request, a second after it is accepted, can light
  // the barrel.
  play.Do("use_pen");
  play.AskForHint();
  EXPECT_TRUE(manor.ui.travel_offer.IsShown());
  play.ClickOn("obj_int_dialog_hint_teleport_button");
  play.platform.Advance(1);
  EXPECT_EQ(manor.rooms.Current(), "rm_cellar");
  play.AskForHint();
  EXPECT_TRUE(play.IsLit("spr_barrel"));
  play.platform.Advance(30);

  play.Do("clk_barrel");  // all that is left has no hint
  play.AskForHint();
  EXPECT_TRUE(play.GetButton().IsCharged());
}

TEST(Hints, AHastyHandAsksOnce) {
  Hall play;
  play.GetChapter().closeups.Open("zz_desk");
  play.platform.Advance(1);
  // Each number is the wait after a click, so the clicks fall at 0, 0.2 and 0.7 seconds. The first
  // lights the pen and spends the charge; the other two are ignored, or they would bring up the
  // message.
  for (const double seconds : {0.2, 0.5, 1.5}) play.ClickOn("obj_int_button_hint_button", seconds);
  EXPECT_FALSE(play.GetButton().IsCharged());
  EXPECT_EQ(play.Message(), "");
  // This pair starts 2.2 seconds after the first click. Its first click brings the message, and
  // its second, 0.35 seconds later, must not put it away.
  for (const double seconds : {0.35, 1.0}) play.ClickOn("obj_int_button_hint_button", seconds);
  EXPECT_EQ(play.Message(), play.platform.strings.Get("hnt_not_ready")) << "the second half closed it";
}

// The button of films stands where the lamp comes back.
TEST(Hints, WhoStillWantsToSkipAFilmDoesNotAskForOne) {
  Hall play;
  Manor& manor = play.GetChapter();
  manor.ui.Add({&manor.ui.films, &manor.ui.remark_bar});
  manor.ui.films.PlayFilm({{.text = "one", .seconds = 5}},
                          [&manor](bool) { manor.rules.remarks.Show("two"); });
  play.platform.Advance(1);
  // The place is read while the film still shows its button. The later clicks go to this spot on
  // the screen, whatever lies there by then.
  const Vec skip = play.platform.scene["obj_int_dialog_video_skip"].OnField();
  // The first click ends the film and brings up the remark. Those at 0.45 and 0.9 seconds must
  // neither close the remark nor reach the lamp.
  for (int click = 0; click < 3; ++click) {
    play.platform.pointer.Click(skip);
    play.platform.Advance(0.45);
  }
  EXPECT_TRUE(manor.ui.remark_bar.IsUp());
  EXPECT_FALSE(play.IsLit("gzz_hall_desk"));
  // With the wait at the end of the loop this makes 0.95 seconds without a click. The next one
  // counts, and it both closes the remark and asks for a hint.
  play.platform.Advance(0.5);
  play.platform.pointer.Click(skip);
  play.platform.Advance(0.5);
  EXPECT_FALSE(manor.ui.remark_bar.IsUp());
  EXPECT_TRUE(play.IsLit("gzz_hall_desk"));
}

TEST(Hints, ThatLightNothingAreNotSpent) {
  Hall play;
  play.GetChapter().closeups.Open("zz_desk");
  play.platform.Advance(1);
  // The step is still found, but its object is gone and no light can be made, so the charge must
  // remain.
  play.platform.scene["spr_pen"].Delete();
  play.AskForHint();
  EXPECT_TRUE(play.GetButton().IsCharged());
}

TEST(Hints, NeverLeadWhereNothingCanBeDone) {
  Hall play;
  Steps& steps = play.GetChapter().rules.steps;
  // The one step is get_pen. see_end is open as well but has no hint, so it is not counted.
  EXPECT_EQ(steps.OpenSteps().size(), 1);
  steps.is_finished = [](std::string_view closeup) { return closeup == "zz_desk"; };
  EXPECT_TRUE(steps.OpenSteps().empty());
  // Without this reset the list would stay empty because of the finished close-up, and the check
  // of the missing gate would prove nothing.
  steps.is_finished = {};
  play.platform.scene["gzz_hall_desk"].Delete();
  EXPECT_TRUE(steps.OpenSteps().empty());
}

TEST(Hints, AreRefusedInTheHardMode) {
  Hall play;
  play.SetMode(GameMode::Hardcore);
  play.AskForHint();
  EXPECT_EQ(play.Message(), play.platform.strings.Get("hnt_hardcore"));
  EXPECT_FALSE(play.platform.scene.Find("obj_hint_gzz_hall_desk"));
}

// Reload takes the part of the charge that is missing, from 0 to 1, and the mode turns it into
// seconds. Parts of a second are dropped: a full Custom charge of 47.5 takes 47, 20.4 in Advanced
// takes 20, and 0.01 of 60 is 0.6, so the button is ready at once. With its own hint setting off,
// Custom takes 60.
TEST(HintButton, RechargesAsTheGameModeSays) {
  Hall play;
  HintButton& button = play.GetButton();
  CustomMode& custom = play.game.profile.gamemode_custom;
  custom.hint_value = 47.5;
  struct Case {
    GameMode mode;
    bool custom_hint;
    double fraction;
    double seconds;
  };
  const Case cases[] = {{GameMode::Casual, true, 1, 30},    {GameMode::Casual, true, 0.5, 15},
                        {GameMode::Advanced, true, 1, 60},  {GameMode::Advanced, true, 20.4 / 60, 20},
                        {GameMode::Hardcore, true, 1, 60},  {GameMode::Custom, true, 1, 47},
                        {GameMode::Custom, true, 0.5, 23},  {GameMode::Custom, false, 1, 60},
                        {GameMode::Advanced, true, 0.01, 0}};
  for (const Case& one : cases) {
    // Empties what is left first, since a change of mode carries the remaining part over.
    button.Reload(0);
    custom.hint = one.custom_hint;
    play.SetMode(one.mode);
    button.Reload(one.fraction);
    if (one.seconds > 0) {
      play.platform.Advance(one.seconds - 0.01);
      EXPECT_FALSE(button.IsCharged()) << one.seconds;
      play.platform.Advance(0.02);
    }
    EXPECT_TRUE(button.IsCharged()) << one.seconds;
    EXPECT_EQ(button.GetTime(), 0);
  }

  // A change of the mode keeps the part that is left.
  play.SetMode(GameMode::Advanced);
  // Half of the 60 seconds pass, so 0.5 is left. In Casual that half is worth 15 seconds, and
  // GetTime gives the part, not the seconds.
  button.Reload(1);
  play.platform.Advance(30);
  play.SetMode(GameMode::Casual);
  EXPECT_NEAR(button.GetTime(), 0.5, 1e-6);
  play.platform.Advance(15.01);
  EXPECT_TRUE(button.IsCharged());
}

TEST(HintButton, KeepsItsChargeOverASave) {
  // The folder stands outside the inner block, so it outlives the first game and the second finds
  // the save in it.
  Folder folder;
  {
    Hall play(folder.path);
    play.GetButton().Reload(1);
    play.platform.Advance(10);
    play.game.Close();
  }
  Hall play(folder.path);  // a second has passed
  // Ten of 30 seconds passed before closing, and one more has passed since: 19 are left. The time
  // between the two games does not count.
  EXPECT_NEAR(play.GetButton().GetTime(), 19.0 / 30, 1e-6);
}

}  // namespace
}  // namespace wendlecott
