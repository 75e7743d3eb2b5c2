// What all widgets share, and the small ones: the tooltip, the tutorial page, the light of a hint, and the
// frame around a close-up.
#include <gtest/gtest.h>

#include "core/house.h"
#include "interface/ui.h"

namespace wendlecott {
namespace {

// Holds a running level and a set of widgets, none of them added yet: each test adds those it
// needs. The phone is a pair of platform and model, and an empty list leaves the options alone.
// The options are set before the level starts, and the widgets are made after it, because they
// need its chapter; that is why they are optional until then.
struct Widgets {
  explicit Widgets(const std::vector<const char*>& phone = {}) {
    if (!phone.empty()) {
      platform.options.platform = phone[0];
      platform.options.device_model = phone[1];
    }
    program.game.Start("level1");
    platform.Advance(1);
    ui.emplace(program.GetChapter());
  }
  ~Widgets() { EXPECT_EQ(platform.log.Mistakes(), Trace{}); }

  // Goes through Find, so a test can also ask whether something that has gone still exists.
  Object operator[](const char* name) { return platform.scene.Find(name); }

  Program program;
  Platform& platform = program.platform;
  std::optional<Ui> ui;
};

TEST(Widget, IsSqueezedOnlyOnThePhoneWhoseSystemNeedsTheRoom) {
  // Platform and model must both fit: an older iPhone keeps its full height, and so does an
  // Android device that bears the same model name.
  const struct {
    std::vector<const char*> phone;
    double menu;
  } cases[] = {{{"ios", "iPhone X"}, 0.96}, {{"ios", "iPhone 8"}, 1}, {{"android", "iPhone X"}, 1}};
  for (const auto& [phone, menu] : cases) {
    Widgets test(phone);
    test.ui->Add({&test.ui->hud.menu_button, &test.ui->tooltip});
    EXPECT_EQ(test.ui->hud.menu_button.Root().Scale(), (Vec{1, menu})) << phone[0] << phone[1];
    // The squeeze belongs to single widgets: the tooltip keeps its scale on the same phone.
    EXPECT_EQ(test.ui->tooltip.Root().Scale(), (Vec{1, 1}));
  }
}

// Two things at the edges, and one in the middle.
class Corners : public Widget {
 public:
  explicit Corners(Chapter& chapter) : Widget(chapter, "int_corners") {}
  std::vector<double> places;

 private:
  void Build() override {}
  // The first argument names the edge: -1 the left one, 1 the right one, and 0 none. The second is
  // the place on a wide screen.
  void PlaceForWidth() override { places = {BesideEdge(-1, -100), BesideEdge(0, 512), BesideEdge(1, 934)}; }
};

TEST(Widget, KeepsItsDistanceToTheEdgeOfTheScreen) {
  Widgets test;
  Corners corners(test.program.GetChapter());
  corners.Add(0);
  EXPECT_EQ(corners.places, (std::vector<double>{-100, 512, 934}));
  test.platform.screen.SetWide(false);
  // The field is 1366 wide, or 1024 when narrow, so each edge moves in by 171: -100 becomes 71,
  // 934 becomes 763, and the middle stays. The places are worked out again when the width changes,
  // not just when the widget is added.
  EXPECT_EQ(corners.places, (std::vector<double>{71, 512, 763}));
}

TEST(Widget, TheListOfASearchLeavesTheButtonsBesideItFree) {
  for (const bool wide : {true, false}) {
    Widgets test;
    Hud& hud = test.ui->hud;
    // The width is set before the widgets are added, so they are placed for it from the start.
    test.platform.screen.SetWide(wide);
    test.ui->Add({&hud.map_button, &hud.hint_button, &hud.task_panel, &hud.clue_search});
    for (TaskList* list : std::initializer_list<TaskList*>{&hud.task_panel, &hud.clue_search}) {
      list->Show({{.name = "tsk_bar_obj1"}});
      // Both lists need time to arrive, as a list still on its way could miss the buttons by
      // chance.
      test.platform.Advance(1);
      const Object panel = test.platform.scene[Join("spr_", list->Name())];
      for (const char* button : {"obj_int_button_map_button", "obj_int_button_hint_button"}) {
        EXPECT_FALSE(panel.Hits(test[button])) << list->Name() << " lies under " << button;
      }
    }
  }
}

// Whoever needs it away first or last, and in whichever order they give it back.
TEST(Widget, IsThereOnlyWhileNobodyNeedsItAway) {
  Widgets test;
  Widget& widget = test.ui->tooltip;
  // Requests made before the widget is added must leave nothing behind that would hide it later.
  widget.KeepAway("film", true);  // absent: nothing happens
  widget.KeepAway("film", false);
  widget.Add(0);
  const Object root = widget.Root();
  widget.KeepAway("film", true);
  EXPECT_FALSE(root.Input()) << "what fades can't be pressed any more";
  test.platform.Advance(0.3);
  // Half of the light is gone after 0.3 s, so the whole fade takes 0.6 s.
  EXPECT_NEAR(root.Alpha(), 0.5, 1e-6);
  widget.KeepAway("guest", true);
  // Asking twice under one name counts once, so the single release further down is enough.
  // Releasing "film" here changes nothing, because "guest" still needs it away.
  widget.KeepAway("guest", true);
  widget.KeepAway("film", false);
  test.platform.Advance(1);
  EXPECT_FALSE(root.Visible() || root.Input());
  widget.KeepAway("puzzle", false);  // which never asked for it
  EXPECT_FALSE(root.Visible());
  widget.KeepAway("guest", false);
  EXPECT_TRUE(root.Visible() && root.Input());
  // A time of 0 hides it at once, while the fade in from the line above has only begun. The second
  // that follows would let a forgotten fade show itself.
  widget.KeepAway("film", true, 0);  // the fade on its way must not bring it back
  test.platform.Advance(1);
  EXPECT_FALSE(root.Visible());
}

TEST(Tooltip, StandsWhereItHasRoom) {
  const std::vector<const char*> phone = {"android", "Pixel"};
  const struct {
    const char* text;
    Vec pointer;
    bool wide;
    Vec from;    // where the measures below start
    Vec halves;  // of the tooltip, between that and its middle
    Vec apart;
    // On a phone the tooltip ignores the pointer and stands above {512, 645}. Elsewhere it is
    // centred with its lower edge 40 above the pointer. Near a side it keeps 20 from the edge of
    // the screen, which is at -171 and 1195 when wide and at 1024 when narrow. Near the top it
    // goes below the pointer instead, to the right of it or to the left.
    std::vector<const char*> device = {};
  } cases[] = {
      {"pop_park", {30, 30}, true, {512, 645}, {0, -1}, {0, -40}, phone},
      {"inv_key", {30, 30}, false, {512, 645}, {0, -1}, {0, -40}, phone},
      {"pop_park", {300, 400}, true, {300, 400}, {0, -1}, {0, -40}},
      {"A chair", {300, 400}, true, {300, 400}, {0, -1}, {0, -40}},
      {"A chair", {-160, 400}, true, {-171, 400}, {1, -1}, {20, -40}},
      {"A chair", {1190, 400}, true, {1195, 400}, {-1, -1}, {-20, -40}},
      {"A chair", {1020, 400}, false, {1024, 400}, {-1, -1}, {-20, -40}},
      {"A chair", {-160, 10}, true, {-160, 10}, {1, 1}, {52, 40}},
      {"A chair", {600, 10}, true, {600, 10}, {-1, 1}, {-20, 40}},
  };
  for (const auto& [text, pointer, wide, from, halves, apart, device] : cases) {
    Widgets test(device);
    test.ui->Add({&test.ui->tooltip});
    test.platform.screen.SetWide(wide);
    test.platform.pointer.MoveTo(pointer);
    test.ui->tooltip.Show(text);
    test.platform.Advance(0.6);
    // The size is read from the tooltip itself, so the expected place holds for texts of different
    // length. For "A chair" at {300, 400} the middle is at x 300 and at y 360 less half the
    // height.
    const Vec size = test["grd_int_popup"].Size(), place = test["obj_int_popup_impl"].Position();
    EXPECT_NEAR(place.x, from.x + halves.x * size.x / 2 + apart.x, 1e-6) << text << pointer.x;
    EXPECT_NEAR(place.y, from.y + halves.y * size.y / 2 + apart.y, 1e-6) << text << pointer.y;
  }
}

TEST(Tooltip, LeavesASmallThingFree) {
  Widgets test;
  test.ui->Add({&test.ui->tooltip});
  const Object chair = test["rm_hall"].Add({.at = {500, 400}, .size = {80, 120}});
  // The chair reaches from y 340 to 460. Keeping 40 from the pointer alone would put the lower
  // edge at 410, on the chair, so ShowName has to measure the thing as well and stay above 340.
  test.platform.pointer.MoveTo({510, 450});
  test.ui->tooltip.ShowName("A chair");
  test.platform.Advance(0.6);
  const Object name = test["grd_int_popup"];
  EXPECT_LT(name.OnField().y + name.Size().y / 2, chair.OnField().y - chair.Size().y / 2);
}

TEST(Tooltip, IsReadBesideARemark) {
  Widgets test;
  test.ui->Add({&test.ui->tooltip, &test.ui->remark_bar});
  const Object name = test["grd_int_popup"], bar = test["obj_int_blackbartext"];
  const Object lamp = test["rm_hall"].Add({.at = {500, 190}, .size = {60, 60}});
  const auto tell_name = [&] {
    test.platform.pointer.MoveTo(lamp.OnField());
    test.ui->tooltip.ShowName("A lamp");
    test.platform.Advance(0.6);
  };
  // Free means that it does not touch the bar and that its upper edge is still on the field.
  const auto is_free = [&] { return !name.Hits(bar) && name.OnField().y > name.Size().y / 2; };
  bar.ResetArea();
  tell_name();
  EXPECT_LT(name.OnField().y, lamp.OnField().y);
  // The name is already up when the remark comes, so it has to move. In the loop below the remark
  // is there first, and the lamp climbs to where there is less and less room above it.
  test.ui->remark_bar.Show("A remark that comes later");
  test.platform.Advance(0.4);
  EXPECT_TRUE(is_free()) << "it makes way";
  for (const double y : {190, 100, 60}) {
    lamp.SetY(y);
    tell_name();
    EXPECT_TRUE(is_free()) << y;
  }
}

TEST(Tooltip, OnAPhoneComesLateAndTheNameOfAWayGoesByItself) {
  Widgets test({"android", "Pixel"});
  test.ui->Add({&test.ui->tooltip});
  Tooltip& popup = test.ui->tooltip;
  const Object tip = test["obj_int_popup_impl"], text = test["txt_int_popup"];
  // The text is asked for only while the tooltip is visible, as the object may still hold the old
  // words when hidden.
  const auto seen_after = [&](double seconds) {
    test.platform.Advance(seconds);
    return tip.Visible() ? text.Text() : "";
  };
  popup.Show("pop_park");
  EXPECT_EQ(seen_after(0.3), "");
  popup.Hide();  // the pointer only passed over it
  EXPECT_EQ(seen_after(1), "");

  // A second name before the first has appeared takes its place. It is absent at 0.3 s and there
  // at 0.4 s. The name of a way is still up at 1.9 s and gone by 2.7 s.
  popup.Show("pop_park");
  popup.Show("pop_hall");
  EXPECT_EQ(seen_after(0.4), "The Hall");
  EXPECT_EQ(seen_after(1.5), "The Hall");
  EXPECT_EQ(seen_after(0.8), "");

  popup.Show("pop_park");
  EXPECT_EQ(seen_after(2.2), "The Park");
  popup.Hide();  // from a way on to a thing, just before the time of the way is over
  popup.ShowName("A chair");
  // The time of the way must end with its name. If it ran on, it would take the chair away a
  // moment later.
  EXPECT_EQ(seen_after(10), "A chair");
  test.program.GetChapter().closeups.Open("zz_desk");
  EXPECT_EQ(seen_after(0.3), "");
}

// Collects what a click sets off, in order: the answers of the page by name, and "behind" from an
// object that fills the wide field under it. An empty result means that the click was swallowed.
// The callbacks hold a pointer to this object, so it must not be copied or moved.
struct TutorialPages : Widgets {
  TutorialPages() {
    ui->Add({&ui->effects, &ui->tutorial});
    ui->tutorial.on_answer = [this](std::string_view button) { answers += Join(button, " "); };
    Object room = platform.scene["rm_hall"];
    room.Add({.name = "obj_behind", .at = {512, 384}, .size = {1366, 768}, .on_press = [this] {
                answers += "behind ";
              }});
  }
  // Clears the answers first, so the result is what this one click caused at once. What comes
  // later can be read from answers.
  std::string Click(const char* object) {
    answers.clear();
    platform.pointer.Click((*this)[object].OnField());
    return answers;
  }
  std::string ClickBeside() {
    answers.clear();
    platform.pointer.Click({20, 700});
    return answers;
  }
  TutorialWindow& tutorial = ui->tutorial;
  std::string answers;
};

TEST(TutorialPage, APageTakesAnswersOnlyWhileItIsFullyThere) {
  TutorialPages test;
  EXPECT_FALSE(test.tutorial.AnswerYes());
  test.tutorial.Show({.text = "A page"});
  test.platform.Advance(0.15);
  EXPECT_EQ(test.Click("obj_int_tutorial_buttons_left") + test.ClickBeside(), "behind behind ");
  // A page that is still arriving ignores Hide: it answers as usual at 1.05 s.
  test.tutorial.Hide();  // too early
  test.platform.Advance(0.3);
  EXPECT_EQ(test.ClickBeside(), "behind ") << "a click meant for what was there before";
  test.platform.Advance(0.6);
  EXPECT_EQ(test.Click("obj_int_tutorial_buttons_left"), "yes ");
  EXPECT_EQ(test.Click("obj_int_tutorial_buttons_mid"), "no ");
  EXPECT_EQ(test.Click("obj_int_tutorial_buttons_right"), "skipall ");
  EXPECT_EQ(test.Click("txt_int_tutorial"), "");
  // A click beside an ordinary page does two things: it reaches what lies there and is reported as
  // "empty". One on the text does neither.
  EXPECT_EQ(test.ClickBeside(), "behind empty ");
  EXPECT_TRUE(test.tutorial.AnswerYes());
  // AnswerYes goes the same way as the button. It doesn't pass through Click, so its answer is
  // added to the two before it.
  EXPECT_EQ(test.answers, "behind empty yes ");
  test.tutorial.Hide();
  test.platform.Advance(0.15);
  EXPECT_EQ(test.Click("obj_int_tutorial_buttons_left") + test.ClickBeside(), "behind behind ");
  test.platform.Advance(0.2);
  EXPECT_FALSE(test.tutorial.IsActive());
  EXPECT_EQ(test.ClickBeside(), "behind ");
}

TEST(TutorialPage, ASecondClickDoesNotEndTheLessons) {
  TutorialPages test;
  test.tutorial.Show({.text = "A page"});
  test.platform.Advance(1);
  EXPECT_EQ(test.Click("obj_int_tutorial_buttons_right"), "skipall ");
  test.tutorial.Hide();
  test.platform.Advance(1);
  test.tutorial.Show({.text = "A page"});
  test.platform.Advance(0.8);
  // The button to skip everything ends the lessons for good, so a page that is just back doesn't
  // take it yet. At 0.8 s the click is "empty", whereas at 1 s the first page took it.
  EXPECT_EQ(test.Click("obj_int_tutorial_buttons_right"), "empty ") << "it comes again";
}

TEST(TutorialPage, MakesWayForAPressThatWasOnItsWay) {
  TutorialPages test;
  test.tutorial.Show({.text = "A page"});
  test.platform.Advance(0.5);
  test.Click("obj_int_tutorial_buttons_right");
  test.platform.Advance(0.4);
  // The press comes at 0.5 s, too early for the button. The page reports "empty" and withdraws,
  // and then the press is handed on to what lies below, so it isn't lost.
  EXPECT_EQ(test.answers, "empty behind ");
  EXPECT_FALSE(test.tutorial.IsActive());
}

TEST(TutorialPage, ADoubleClickOnItsButtonDoesNothingBelow) {
  TutorialPages test;
  test.tutorial.on_answer = [&test](std::string_view) { test.tutorial.Hide(); };
  test.tutorial.Show({.text = "A page"});
  test.platform.Advance(2);
  const Vec button = test["obj_int_tutorial_buttons_left"].OnField();
  // The first click answers and hides the page. The others follow at 0.15 and 0.3 s, when it is
  // fading or barely gone, and must not reach the object below, although clicks on a fading page
  // otherwise do.
  for (int click = 0; click < 3; ++click) {
    test.platform.pointer.Click(button);
    test.platform.Advance(0.15);
  }
  EXPECT_EQ(test.answers, "");
  test.platform.Advance(0.8);
  test.platform.pointer.Click(button);
  EXPECT_EQ(test.answers, "behind ") << "after a pause it is a click of its own";
}

TEST(TutorialPage, APressWhereItPointsIsAnAnswer) {
  TutorialPages test;
  test["spr_hall_key"].SetDepth(1).On(Touch::Press, [&test] { test.answers += "key "; });
  test.tutorial.Show({.text = "Take it", .targets = {{"spr_hall_key"}}});
  test.platform.Advance(2);
  // The press works on the key first and then counts as a yes, so the player need not also press
  // the button.
  EXPECT_EQ(test.Click("spr_hall_key"), "key yes ");
}

TEST(TutorialPage, ABlockingPageWantsAnAnswer) {
  TutorialPages test;
  test.tutorial.Show({.text = "str_tutorial_page_1", .is_question = true, .offers_fewer = false});
  test.platform.Advance(0.4);
  // Neither "behind" nor "empty": a question lets nothing through and is not ended by a click
  // beside it. Without the offer of fewer lessons the middle button is dead too.
  EXPECT_EQ(test.ClickBeside(), "");
  EXPECT_EQ(test.Click("obj_int_tutorial_buttons_mid"), "");
  EXPECT_EQ(test["txt_obj_int_tutorial_buttons_left"].Text(),
            test.platform.strings.Get("str_int_tutorial_yes"));
}

TEST(TutorialPage, LeavesItsTargetsAndTheirHandsInSight) {
  TutorialPages test;
  const Object key = test["spr_hall_key"];
  key.SetSize({90, 70});
  // Places are those of the middle, so half the size is taken off to get the corner. The extra is
  // shared by both sides: 40 more reach 20 further on each.
  const auto on_field = [](Object object, double more = 0) {
    const Vec at = object.OnField(), size = object.Size() + Vec{more, more};
    return Rect{at.x - size.x / 2, at.y - size.y / 2, size.x, size.y};
  };
  const auto meet = [](Rect a, Rect b) { return !Common(a, b).Empty(); };
  // The first place is the very one that the page asks for, so the page has to give way. The
  // others push page and hand towards the edges.
  for (const Vec at : {Vec{512, 300}, {60, 40}, {980, 60}, {300, 560}, {700, 330}, {512, 90}}) {
    key.SetPosition(at);
    test.tutorial.Show({.text = "Take it", .at = {512, 300}, .targets = {{"spr_hall_key"}}});
    test.platform.Advance(0.7);  // the hand is as far away as it goes
    const Object hand = test["spr_int_tutorial_arrow_1"];
    const Rect page = on_field(test["int_tutorial_impl"]);
    EXPECT_FALSE(meet(page, on_field(key)) || meet(page, on_field(hand))) << at.x;
    EXPECT_FALSE(meet(on_field(test["obj_int_tutorial_buttons_left"]), on_field(hand))) << at.x;
    // Touching when widened by 20 on each side means that the hand still clearly points at the
    // key.
    EXPECT_TRUE(meet(on_field(hand, 40), on_field(key))) << at.x;
    EXPECT_GT(page.x, 0);
    EXPECT_LT(page.x + page.w, 1024);
    test.tutorial.Hide();
    // The old page has to be gone before the next one is shown, or the hand found would be that of
    // the last place.
    test.platform.Advance(0.4);
  }
}

TEST(TutorialPage, AHandFollowsItsTargetAndOpensTheBarForAnItem) {
  TutorialPages test;
  const Object key = test["spr_hall_key"];
  test.tutorial.Show({.text = "Take it", .targets = {{"spr_hall_key"}}});
  const Object hand = test["spr_int_tutorial_arrow_1"];
  const Vec distance = hand.OnField() - key.OnField();
  EXPECT_FALSE(test.tutorial.opened_bar);
  key.SetPosition({600, 300});
  // The hand swings and is farthest away after 0.7 s, so after 1.4 s it is back where it began.
  // Only then can its distance be compared with the one measured at the start.
  test.platform.Advance(1.4);
  EXPECT_NEAR(Distance(hand.OnField(), key.OnField() + distance), 0, 1e-3);
  test.tutorial.Hide();
  test.platform.Advance(0.4);
  EXPECT_FALSE(hand.Exists());
  test.platform.scene["rm_hall"].Add({.name = "inv_key"});
  test.tutorial.Show({.text = "Use it", .targets = {{"inv_key"}}});
  // The item lies in the bar, so pointing at it opens the bar already in Show. The key in the room
  // did not.
  EXPECT_TRUE(test.tutorial.opened_bar);
}

TEST(HintLight, ShinesThreeSecondsFromTheLastHintOn) {
  Widgets test;
  test.ui->effects.ShowHint({"spr_hall_key"});  // absent: nothing happens
  test.ui->Add({&test.ui->effects});
  const Object key = test["spr_hall_key"];
  test.ui->effects.ShowHint({"spr_hall_key", "rm_hall"});
  const Object light = test["anm_int_effects_ho_hint_spr_hall_key"];
  test.platform.Advance(2);
  key.SetPosition({700, 700});
  // At 2 s the key gets 3 s more, so its light ends at 5 s. Naming it twice makes no second light,
  // and the room, not named again, goes dark at 3 s.
  test.ui->effects.ShowHint({"spr_hall_key", "spr_hall_key"});
  test.platform.Advance(1.1);
  EXPECT_FALSE(test["anm_int_effects_ho_hint_rm_hall"].Exists());
  test.platform.Advance(1.8);
  // This is 4.9 s. The light stays where it was lit, although the key has moved in the meantime.
  EXPECT_EQ(light.OnField(), (Vec{200, 300}));
  test.platform.Advance(0.2);
  EXPECT_FALSE(light.Exists());
}

TEST(CloseUpFrame, FitsTheCloseUp) {
  // The frame is 60 wider and 24 higher than the close-up, 600 by 450 giving 660 by 474, but at
  // least 308 by 250. NotFrame leaves out the frame of the large close-up, while the one of 250 by
  // 300 still gets its own. Unless a place is given, the button stands at 0.53 of the width and
  // 0.51 of the height from the middle: 318 and -229.5. It follows the close-up even where the
  // frame is at its smallest.
  const struct {
    Vec closeup;
    FrameMode mode;
    std::optional<Vec> close_button;
    Vec frame;  // none when 0
    Vec button;
  } cases[] = {
      {{600, 450}, FrameMode::OverFrame, {}, {660, 474}, {318, -229.5}},
      {{600, 450}, FrameMode::UnderFrame, Vec{201, -195}, {660, 474}, {201, -195}},
      {{600, 450}, FrameMode::NotFrame, {}, {0, 0}, {318, -229.5}},
      {{300, 390}, FrameMode::OverFrame, {}, {360, 414}, {159, -198.9}},
      {{250, 300}, FrameMode::NotFrame, {}, {310, 324}, {132.5, -153}},
      {{260, 380}, FrameMode::OverFrame, {}, {320, 404}, {137.8, -193.8}},
      {{100, 100}, FrameMode::OverFrame, {}, {308, 250}, {53, -51}},
  };
  for (const auto& [closeup, mode, close_button, frame, button] : cases) {
    Widgets test;
    test.ui->Add({&test.ui->closeup_frame});
    // The size must be set before opening, which is when the frame is measured.
    test["zz_desk"].SetSize(closeup);
    test.program.GetChapter().closeups.Open("zz_desk", {.frame = mode, .close_button = close_button});
    EXPECT_EQ(test["grd_int_frame_subroom_zz_desk"].Size(), frame) << closeup.x;
    const Vec place = test["pnt_int_frame_subroom_rgt_top_zz_desk"].Position();
    EXPECT_NEAR(Distance(place, button), 0, 1e-6) << closeup.x;
  }
}

TEST(CloseUpFrame, ItsButtonClosesTheTopCloseUpAndTheFrameGoesWithIt) {
  Widgets test;
  test.ui->Add({&test.ui->closeup_frame});
  CloseUps& closeups = test.program.GetChapter().closeups;
  // Gives the names of what is still open once the closing has had time to finish.
  const auto click = [&](Vec place) {
    test.platform.pointer.Click(place);
    test.platform.Advance(0.6);
    return closeups.AllOpen();
  };
  closeups.Open("zz_desk");
  closeups.Open("zz_drawer");
  test.platform.Advance(0.6);
  // 320 from the middle is still on the frame and closes nothing. 340 is past its edge, and there
  // the cursor announces that a click closes the close-up.
  EXPECT_EQ(click({512 + 320, 364}).size(), 2);  // on the frame
  EXPECT_EQ(click(test["obj_int_frame_subroom_button_zz_drawer"].OnField()), Trace{"zz_desk"});
  EXPECT_FALSE(test["int_frame_subroom_zz_drawer"].Exists());
  EXPECT_TRUE(test["int_frame_subroom_zz_desk"].Exists());
  test.platform.pointer.MoveTo({512 + 340, 364});  // beside it
  EXPECT_EQ(test.platform.device.cursor, CursorShape::Down);
  EXPECT_EQ(click({512 + 340, 364}), Trace{});
  EXPECT_FALSE(test["obj_int_frame_subroom_button_zz_desk"].Exists());
}

}  // namespace
}  // namespace wendlecott
