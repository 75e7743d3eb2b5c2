// Remarks, cut-scenes and conversations, played by clicks.
#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/character_dialogue.h"
#include "interface/remark_bar.h"
#include "interface/video_dialog.h"

namespace wendlecott {
namespace {

// The three ways of telling a story, together on one house. What happens is written into the
// trace, so a test can compare order and number of events in one go.
struct Cutscenes : HouseTest {
  RemarkBar remark{house};
  VideoDialog video{house};
  CharacterDialogue dialogue{house};
  Trace trace;

  void SetUp() override {
    dialogue.Add(8);
    video.Add(26);
    remark.Add(1500);
  }

  double BarY() { return scene["obj_int_blackbartext"].Position().y; }
  void Note(std::string what) { trace.push_back(std::move(what)); }
  // Makes the callback for the end of a film. "film" becomes "film over" when it ran to its end
  // and "film skipped" when it was left. The name is copied, as the callback outlives the call.
  std::function<void(bool)> NoteEnd(std::string film) {
    return [this, film](bool skipped) { Note(film + (skipped ? " skipped" : " over")); };
  }
};

TEST_F(Cutscenes, AnyPressTakesARemarkAwayAndStillDoesItsOwnWorkBesideIt) {
  // What closes a close-up fills the screen.
  scene["rm_hall"].Add(
      {.at = Screen::middle, .size = Screen::wide_size, .on_press = [this] { Note("pressed"); }});
  // The first point lies on the bar when it rests at 86, the second one below it.
  constexpr Vec on_it = {300, 110}, beside_it = {300, 200};
  remark.Show("first");
  platform.Advance(0.2);
  platform.pointer.Click(on_it);
  platform.Advance(0.2);
  EXPECT_EQ(BarY(), 86) << "a press on its way in doesn't move it";
  platform.pointer.Click(on_it);
  platform.Advance(0.2);
  EXPECT_EQ(BarY(), 86) << "nor does the second half of a double click";
  // The press at 0.6 seconds is the first to count. The one at 0.8 finds the bar leaving and is
  // swallowed too, and by 0.91 the bar is at -40, outside the screen. None of the four presses
  // reached the room.
  platform.pointer.Click(on_it);
  platform.Advance(0.2);
  platform.pointer.Click(on_it);  // the second one of a double click
  platform.Advance(0.11);
  EXPECT_EQ(BarY(), -40);
  EXPECT_EQ(trace, Trace{});
  platform.Advance(0.8);
  platform.pointer.Click(on_it);
  EXPECT_EQ(trace, Trace{"pressed"});

  // Beside the bar a press does both: the remark goes and the room gets its press as well.
  remark.Show("second");
  platform.Advance(0.4);
  platform.pointer.Click(beside_it);
  platform.Advance(0.31);
  EXPECT_FALSE(scene["obj_int_blackbartext"].Visible());
  EXPECT_EQ(trace, (Trace{"pressed", "pressed"}));

  // The lock holds until the end of the test, yet a press still sends the remark away. Otherwise a
  // remark shown during a lock would stay in the player's way.
  const InputLock lock = house.locks.Lock();
  remark.Show("third");
  platform.Advance(0.4);
  platform.pointer.Click({20, 700});
  platform.Advance(0.31);
  EXPECT_FALSE(scene["obj_int_blackbartext"].Visible());
}

// Here the remark covers a small thing, not one that fills the screen. The press goes through to
// it at once, and the remark leaves all the same.
TEST_F(Cutscenes, AThingUnderARemarkTakesThePress) {
  const Vec at = {300, 100};
  scene["rm_hall"].Add({.at = at, .size = {40, 40}, .on_press = [this] { Note("found"); }});
  remark.Show("first");
  platform.Advance(1);
  platform.pointer.Click(at);
  EXPECT_EQ(trace, Trace{"found"});
  platform.Advance(0.31);
  EXPECT_FALSE(remark.IsUp());
}

// Same place and size as in the test before; what differs is the name, that of a way to another
// room. Such a press is spent on the remark, and it takes a second one to leave.
TEST_F(Cutscenes, WhoClicksARemarkAwayStaysInTheRoom) {
  const Vec at = {300, 100};
  scene["rm_hall"].Add(
      {.name = "grm_hall_attic", .at = at, .size = {40, 40}, .on_press = [this] { Note("left"); }});
  remark.Show("first");
  platform.Advance(1);
  platform.pointer.Click(at);
  platform.Advance(1);
  EXPECT_EQ(trace, Trace{});
  platform.pointer.Click(at);
  EXPECT_EQ(trace, Trace{"left"});
}

TEST_F(Cutscenes, ARemarkMakesRoomForABoard) {
  remark.Show("first");
  platform.Advance(1);
  const double above = BarY();
  remark.StandBelow(true);
  platform.Advance(1);
  EXPECT_EQ(Words("txt_int_blackbartext"), "first");
  EXPECT_GT(BarY(), 700);
  // The order matters: the remark is on its way out at the bottom when its place changes back. The
  // next one must start from above the top place, so a hundredth of a second later its y is still
  // smaller than the resting one.
  remark.Hide();
  platform.Advance(0.1);
  remark.StandBelow(false);
  remark.Show("second");
  platform.Advance(0.01);
  EXPECT_LT(BarY(), above) << "it doesn't cross the screen";
  platform.Advance(1);
  EXPECT_EQ(BarY(), above);
}

TEST_F(Cutscenes, OnlyTheLastOfSeveralWaitingRemarksComes) {
  remark.Show("first");
  platform.Advance(0.4);
  // All three arrive while "first" is up. It takes 0.3 seconds to leave and the next one as long
  // to come, so at 0.29 the old words still stand and at 0.61 "fourth" is at rest. The two between
  // are dropped.
  for (const char* text : {"second", "third", "fourth"}) remark.Show(text);
  platform.Advance(0.29);
  EXPECT_EQ(Words("txt_int_blackbartext"), "first");
  platform.Advance(0.32);
  EXPECT_EQ(Words("txt_int_blackbartext"), "fourth");
  EXPECT_EQ(BarY(), 86);

  // Hide clears the waiting remark too, or "fifth" would come up after "fourth" had gone.
  remark.Show("fifth");
  remark.Hide();
  platform.Advance(1);
  EXPECT_FALSE(scene["obj_int_blackbartext"].Visible()) << "sent away, with the one that waited";

  remark.Show("sixth");
  platform.Advance(0.4);
  remark.Hide();
  platform.Advance(0.1);
  // Taken while the bar is leaving. Showing another remark now must not make it jump, so the
  // position is compared before any time passes.
  const double halfway = BarY();
  remark.Show("seventh");
  EXPECT_EQ(BarY(), halfway) << "turns back from where it is";
  platform.Advance(0.31);
  EXPECT_EQ(Words("txt_int_blackbartext"), "seventh");
}

TEST_F(Cutscenes, AFilmTellsItsShotsAndEndsOnce) {
  // The second shot begins after 2 seconds and the film ends after 5. The voice in the trace
  // therefore tells whether the second shot was reached.
  const std::vector<Shot> film = {{.text = "one", .picture = "pictures/films/park_intro_1.svg", .seconds = 2},
                                  {.text = "two", .seconds = 3, .begins = [this] { Note("voice"); }}};
  struct Case {
    const char* name;
    double skip_at;  // 0: watched to the end
    Trace expected;
  };
  // Leaving at 1 comes before the voice, leaving at 4 after it. The watched case runs 0.1 + 4.95 =
  // 5.05 seconds, just past the end.
  for (const Case& film_case :
       {Case{"watched", 0, {"voice", "watched over"}}, Case{"left early", 1, {"left early skipped"}},
        Case{"left late", 4, {"voice", "left late skipped"}}}) {
    trace.clear();
    video.PlayFilm(film, NoteEnd(film_case.name));
    platform.Advance(0.1);
    EXPECT_EQ(Words("txt_int_dialog_video_subtitle"), "one");
    Click("obj_int_dialog_video_skip");  // too early
    EXPECT_TRUE(trace.empty()) << film_case.name;
    platform.Advance(film_case.skip_at > 0 ? film_case.skip_at - 0.1 : 4.95);
    if (film_case.skip_at > 0) {
      // The second click checks that a film which is being left doesn't report its end again.
      for (int click = 0; click < 2; ++click) Click("obj_int_dialog_video_skip");
    }
    // Long enough for the whole film to have run, so a late second ending would show up in the
    // trace.
    platform.Advance(10);
    EXPECT_EQ(trace, film_case.expected) << film_case.name;
    EXPECT_FALSE(video.Root().Visible());
  }
}

TEST_F(Cutscenes, APressGoesOnToTheNextPicture) {
  const auto press = [this] { platform.pointer.Click({500, 300}); };
  const auto line = [this] { return Words("txt_int_dialog_video_subtitle"); };
  const char* picture = "pictures/films/park_intro_1.svg";
  video.PlayFilm({{.text = "one", .picture = picture, .seconds = 6},
                  {.text = "two", .seconds = 6},  // in the room itself
                  {.text = "three", .picture = picture, .seconds = 6}},
                 NoteEnd("film"));
  platform.Advance(0.4);
  // Too soon after the start to count: at 1 second the first line still stands.
  press();
  platform.Advance(0.6);
  EXPECT_EQ(line(), "one") << "the second click on what began it";
  press();
  press();
  platform.Advance(1);
  EXPECT_EQ(line(), "two") << "after a double click";
  // A single press changes the line at once. From here "three" has its full 6 seconds, so after
  // 5.9 the film is still running.
  press();
  EXPECT_EQ(line(), "three");
  platform.Advance(5.9);
  EXPECT_EQ(trace, Trace{}) << "it has all its time";
  // Going on from the last picture ends the film as "over", not as "skipped", and two presses end
  // it once.
  press();
  press();
  platform.Advance(10);
  EXPECT_EQ(trace, Trace{"film over"});
}

TEST_F(Cutscenes, AClickWhileAFilmGoesCountsInTheRoom) {
  int clicks = 0;
  scene["rm_hall"].Add({.at = {500, 300}, .size = {80, 80}, .on_press = [&] { ++clicks; }});
  video.PlayFilm({{.text = "one", .picture = "pictures/films/park_intro_1.svg", .seconds = 2}},
                 NoteEnd("film"));
  platform.Advance(2.1);
  EXPECT_EQ(trace, Trace{"film over"});
  // The film is over, but its picture is still fading. The press is kept and handed to the room
  // afterwards: 0 clicks now, exactly 1 a second later.
  platform.pointer.Click({500, 300});
  EXPECT_EQ(clicks, 0);
  platform.Advance(1);
  EXPECT_EQ(clicks, 1);
}

TEST_F(Cutscenes, AFilmThatFollowsAnotherAtOnceIsShown) {
  const int objects = scene.ObjectCount();
  // The second film starts inside the callback that ends the first, while the dialog is closing.
  // It must stop that closing, hence the full alpha at 1.5 seconds, and both films must clear away
  // what they made.
  video.PlayFilm({{.text = "one", .seconds = 1}}, [this](bool) {
    Note("first");
    video.PlayFilm({{.text = "two", .picture = "pictures/films/park_intro_1.svg", .seconds = 1}},
                   NoteEnd("second"));
  });
  platform.Advance(1.5);
  EXPECT_EQ(Words("txt_int_dialog_video_subtitle"), "two");
  EXPECT_EQ(video.Root().Alpha(), 1);
  platform.Advance(1);
  EXPECT_EQ(trace, (Trace{"first", "second over"}));
  EXPECT_EQ(scene.ObjectCount(), objects);
}

TEST_F(Cutscenes, AChapterWithoutTheVideoDialogStillSeesTheEndOfAFilm) {
  // With no dialog to draw in, the film's time still runs and its callback still comes. Without
  // that, whatever waits for the end would wait for good.
  video.Root().Delete();
  video.PlayFilm({{.text = "one", .seconds = 1}}, NoteEnd("film"));
  platform.Advance(2);
  EXPECT_EQ(trace, Trace{"film over"});
}

TEST_F(Cutscenes, AVideoGoesBackToItsRoomAndASkippedOneNeverEnds) {
  const Object room = scene["rm_hall"];
  const Object holder = room.Add({.name = "obj_intro"});
  const Object film = holder.Add({.name = "vid_intro", .kind = Kind::Video});
  const auto show = [&] {
    // Show lends the holder to the dialog, and Hide starts its way home. Both ways out, the button
    // and the film's own end, call Hide.
    video.Show("obj_intro", [this] {
      Note("skipped");
      video.Hide();
    });
    film.Play("", [this] {
      Note("over");
      video.Hide();
    });
  };
  show();
  EXPECT_EQ(holder.Parent(), video.Root());
  // The dialog is busy, so this call changes nothing: the skip button still belongs to the first
  // callback.
  video.Show("", [this] { Note("wrong"); });  // one at a time
  platform.Advance(1);
  Click("obj_int_dialog_video_skip");
  platform.Advance(0.2);
  EXPECT_EQ(scene.TakerAt({100, 100}).Name(), "obj_int_dialog_video_input")
      << "the room is still out of reach";
  // Time enough for the skipped film to have ended by itself. No "over" is noted, so leaving has
  // stopped it, and the holder is back in its room for a second showing.
  platform.Advance(10);
  EXPECT_EQ(holder.Parent(), room);
  show();
  platform.Advance(10);
  EXPECT_EQ(trace, (Trace{"skipped", "over"}));
}

TEST_F(Cutscenes, TheSkipButtonCanComeLater) {
  // The last argument holds the button back. It is absent at 2.2 seconds, not yet ready for a
  // click at 2.5, and works at 2.7.
  video.Show(
      "", [this] { Note("skipped"); }, 2);
  video.ShowLine("a line");
  platform.Advance(2.2);
  EXPECT_FALSE(scene["obj_int_dialog_video_skip"].Visible());
  platform.Advance(0.3);
  Click("obj_int_dialog_video_skip");
  EXPECT_TRUE(trace.empty()) << "not before it is all there";
  platform.Advance(0.2);
  Click("obj_int_dialog_video_skip");
  EXPECT_EQ(trace, Trace{"skipped"});

  // Closed and opened again, because the dialog is used for one film after another and must start
  // without the old line.
  video.Hide();
  platform.Advance(1);
  video.Show("");
  platform.Advance(1);
  EXPECT_EQ(scene["txt_int_dialog_video_subtitle"].Alpha(), 0) << "no line is left from the last one";
}

// Adds a conversation with two looks of the guest and one of the cook. The base SetUp has to come
// first, as it puts the dialogue into the scene.
struct Conversations : Cutscenes {
  void SetUp() override {
    Cutscenes::SetUp();
    AddConversation(house, "hall", "guest",
                    {{"talk", "frightened_man_fear", "Guest"},
                     {"get", "frightened_man", "Guest"},
                     {"cook", "detective", "Cook"}});
    dialogue.Show("guest");
  }
};

TEST_F(Conversations, GoOnByAClickAnywhereAndCloseBehindThem) {
  // "talk" and "get" share the speaker "Guest" and so stand on the same spot, while the cook has
  // one of his own.
  EXPECT_EQ(scene["obj_hall_guest_talk"].OnField(), scene["obj_hall_guest_get"].OnField()) << "one person";
  EXPECT_NE(scene["obj_hall_guest_talk"].OnField(), scene["obj_hall_guest_cook"].OnField());
  dialogue.ChangePhrase("one", 1, true);
  EXPECT_EQ(Words("txt_int_dialog_character"), "one");
  // The click doesn't change the words straight away: the old box leaves first and the new one
  // comes after it. At 0.39 seconds "one" still stands, and at 0.81 "two" is there with its box
  // fully drawn.
  dialogue.SetClick([this] { dialogue.ChangePhrase("two", 2, true); });
  platform.Advance(1);
  platform.pointer.Click({500, 300});
  platform.Advance(0.39);
  EXPECT_EQ(Words("txt_int_dialog_character"), "one") << "until its box has gone";
  platform.Advance(0.42);
  EXPECT_EQ(Words("txt_int_dialog_character"), "two");
  EXPECT_EQ(scene["obj_int_dialog_character"].Alpha(), 1);

  Click("obj_int_dialog_character_skip");
  platform.Advance(1);
  EXPECT_FALSE(dialogue.Root().Active());
  // Closing gives up more than the view: the conversation no longer hangs in the scene.
  EXPECT_FALSE(scene["dlg_hall_guest"].Parent().Exists());
}

TEST_F(Conversations, ShowWhoSpeaks) {
  // Names those who are fully drawn and untinted. Whoever is listening is either tinted or faded
  // and drops out of the list.
  const auto lit = [this] {
    Trace names;
    for (const Object person : scene["obj_hall_guest_characters"].Children()) {
      if (person.Alpha() == 1 && person.Tint() == Color{}) names.push_back(person.Name());
    }
    return names;
  };
  // First with the others still in view, then with the speaker alone. The last round ends on
  // "get", so "talk", the same guest with another face, must have faded out.
  for (const bool only_one : {false, true}) {
    for (const std::string name : {"talk", "cook", "get"}) {
      dialogue.SetSpeaker(name, only_one);
      platform.Advance(0.3);
      if (!only_one) {
        EXPECT_EQ(lit(), Trace{"obj_hall_guest_" + name});
      }
      EXPECT_EQ(scene["obj_hall_guest_" + name].Alpha(), 1);
    }
  }
  EXPECT_EQ(scene["obj_hall_guest_talk"].Alpha(), 0);
}

TEST_F(Conversations, OfferAnswersAndTellWhichOneWasChosen) {
  // Answers are counted from 0 in the callback but from 1 in the names of their objects:
  // "choise_3" gives "answer 2".
  const auto ask = [this] {
    dialogue.ShowAnswers({{"yes", "check_sign"}, {"no"}, {"perhaps"}}, 2,
                         [this](std::size_t number) { Note("answer " + std::to_string(number)); });
  };
  ask();
  platform.Advance(1);
  platform.pointer.Click({300, 300});  // cuts the waiting short
  platform.Advance(0.51);
  platform.pointer.Click({300, 300});  // beside the answers
  // The first choice stands. The click on another answer right after it is ignored, and input
  // stays locked until the callback has been called.
  Click("spr_int_dialog_character_choise_3");
  Click("spr_int_dialog_character_choise_1");
  EXPECT_TRUE(house.locks.IsLocked());
  platform.Advance(5);
  EXPECT_EQ(trace, Trace{"answer 2"});
  EXPECT_FALSE(house.locks.IsLocked());

  ask();
  platform.Advance(1.7);
  // Hiding in the middle of the slide must release the lock without reporting an answer, so the
  // trace keeps its one entry.
  dialogue.Hide();  // while the answers slide in
  platform.Advance(5);
  EXPECT_FALSE(house.locks.IsLocked());
  EXPECT_EQ(trace.size(), 1U);
}

}  // namespace
}  // namespace wendlecott
