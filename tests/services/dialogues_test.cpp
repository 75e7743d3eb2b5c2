// Conversations in the hall, played by clicks.
#include "services/story.h"

namespace wendlecott {
namespace {

// A click here moves the talk on; it hits neither a reply nor the skip button.
constexpr Vec anywhere = {512, 300};

class Dialogues : public StoryTest {
 protected:
  // Each text is its own key, so a test can read from the screen which phrase or reply is shown.
  // The numbers 1 to 9 cover more phrases than the longest conversation here has.
  Dialogues() {
    ui.Add({&ui.hud.menu_button, &ui.hud.inventory, &ui.conversation});
    for (int phrase = 1; phrase <= 9; ++phrase) {
      const std::string text = Join("str_hall_stranger_", std::to_string(phrase));
      platform.strings.Add(text, text);
      for (const char* reply : {"_question_1", "_question_2", "_question_3"}) {
        platform.strings.Add(Join(text, reply), Join(text, reply));
      }
    }
  }

  void Start(std::vector<Phrase> phrases) {
    rules.dialogues.Start({.object = "stranger",
                           .speakers = {{"talk", "#602020"}, {"shout", "#206020"}},
                           .phrases = std::move(phrases),
                           .end = [this] { Ended(); }});
  }
  void Ended() {
    ++ended;
    // Checked at each end: the locks are open and the buttons back before the story is told,
    // because the story may start the next conversation at once.
    EXPECT_FALSE(house.locks.IsLocked());
    EXPECT_TRUE(ui.hud.menu_button.Root().Visible());
    // The callback is taken out before it is called. If it stayed, the end of the conversation it
    // starts would call it again.
    if (const Callback next = std::exchange(then, {})) next();
  }
  // What is said now, without the part that all texts share.
  std::string Said() {
    // The words stay in the object when their box is hidden, so a box with no opacity counts as
    // silence. For "str_hall_stranger_2" the rest after the prefix is "2".
    const Object words = (*this)["txt_int_dialog_character"];
    return words.Parent().Alpha() == 0 ? "" : words.Text().substr(std::string("str_hall_stranger_").size());
  }

  int ended = 0;
  Callback then;
};

TEST_F(Dialogues, GoOnByClicksAndEndOnceWithEverythingPutAway) {
  Start({{}, {.character = "shout"}, {}});
  platform.Advance(1);
  EXPECT_FALSE(ui.hud.menu_button.Root().Visible());
  EXPECT_EQ(Said(), "1");
  Click(anywhere);
  EXPECT_EQ(Said(), "2");
  EXPECT_EQ((*this)["obj_hall_stranger_talk"].Alpha(), 0);
  EXPECT_EQ((*this)["obj_hall_stranger_shout"].Alpha(), 1);
  Click(anywhere);
  EXPECT_EQ(Said(), "3");
  EXPECT_EQ(ended, 0);
  Click(anywhere);
  // One click more than there are phrases: the end must not come a second time.
  Click(anywhere);
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(rules.dialogues.IsTalking() || house.audio.IsLowered() || ui.conversation.IsShown());
}

TEST_F(Dialogues, TakeTheirPictureAway) {
  const auto is_seen = [this] {
    return std::ranges::any_of(ui.conversation.Stage().Children(), [](const Object& part) {
      return part.Picture() == "#102030" && part.Alpha() == 1;
    });
  };
  // Without phrases the conversation still opens with its picture and waits for a click.
  rules.dialogues.Start({.object = "stranger", .speakers = {{"talk", "#602020"}}, .backdrop = "#102030"});
  platform.Advance(1);
  EXPECT_TRUE(is_seen());
  Click(anywhere);
  // The stage is used again by a conversation that has no picture, so one left over from before
  // would show here.
  Start({{}});
  platform.Advance(1);
  EXPECT_FALSE(is_seen());
}

TEST_F(Dialogues, CanBeginWhenAnotherHasJustEnded) {
  then = [this] { Start({{}, {}}); };
  Start({{}});
  platform.Advance(1);
  Click(anywhere, 2);
  EXPECT_EQ(ended, 1);
  EXPECT_TRUE(ui.conversation.IsShown());
  // The first conversation is put away while the second begins, and that must not hide the speaker
  // they share.
  EXPECT_EQ((*this)["dlg_hall_stranger"].Alpha(), 1);
  Click(anywhere);
  EXPECT_EQ(Said(), "2");
  ClickOn("obj_int_dialog_character_skip");
  EXPECT_EQ(ended, 2);
}

TEST_F(Dialogues, WaitForWhatThePlayerIsToSee) {
  Callback go_on;
  // The phrase hands out the callback that leads on and stays until it is called, so the two
  // clicks below change nothing.
  Start({{.ends = [&](Callback next) { go_on = std::move(next); }}, {}});
  platform.Advance(1);
  Click(anywhere);
  Click(anywhere);
  EXPECT_EQ(Said(), "1");
  go_on();
  platform.Advance(1);
  EXPECT_EQ(Said(), "2");
  ClickOn("obj_int_dialog_character_skip");
  // This is still the callback of the first phrase, called after the talk was skipped. It must
  // neither bring the conversation back nor end it twice.
  go_on();
  platform.Advance(1);
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(ui.conversation.IsShown());
}

TEST_F(Dialogues, LetThePlayerHandleSomethingBeforeTheyGoOn) {
  int begun = 0;
  // The second phrase has no words, only a part to be handled. Clicks do not lead past it; the
  // talk can go on after EndAttached.
  Start({{}, {.attached = true, .begins = [&] { ++begun; }}, {}});
  platform.Advance(1);
  Click(anywhere);
  EXPECT_EQ(begun, 1);
  EXPECT_EQ(Said(), "");
  Click(anywhere);
  EXPECT_TRUE((*this)["obj_hall_stranger_mmg"].IsLive());
  rules.dialogues.EndAttached();
  Click(anywhere);
  EXPECT_FALSE((*this)["obj_hall_stranger_mmg"].IsLive());
  EXPECT_EQ(Said(), "3");
}

TEST_F(Dialogues, OfferTheRepliesThatAreLeftAndThenThoseOfTheNextQuestion) {
  // Phrases are numbered from 1 by their place in this list. The replies lead to 2 and 3, which
  // both answer 1, and when none are left the talk goes to 4. That one only passes on to the
  // question in 5, whose single reply is 6, and then comes 7.
  Start({{.next = 4, .replies = {{.phrase = 2}, {.phrase = 3}}},
         {.answers = 1},
         {.answers = 1},
         {.answers = 5},  // is not said, but leads to the next question
         {.next = 7, .replies = {{.phrase = 6}}},
         {.answers = 5},
         {}});
  platform.Advance(3);
  const auto choose = [&](int reply) {
    ClickOn("spr_int_dialog_character_choise_" + std::to_string(reply), 4);
  };
  choose(1);
  EXPECT_EQ(Said(), "2");
  // The replies left over move up, so what was the second is now in first place and is chosen with
  // 1 again.
  EXPECT_EQ((*this)["txt_spr_int_dialog_character_choise_1"].Text(), "str_hall_stranger_1_question_2");
  choose(1);
  EXPECT_EQ(Said(), "3");
  EXPECT_EQ((*this)["txt_spr_int_dialog_character_choise_1"].Text(), "str_hall_stranger_5_question_1");
  choose(1);
  EXPECT_EQ(Said(), "6");
  Click(anywhere);
  EXPECT_EQ(Said(), "7");
  Click(anywhere);
  EXPECT_EQ(ended, 1);
}

}  // namespace
}  // namespace wendlecott
