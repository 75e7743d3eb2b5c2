// Lines of the console in a running story: what fits is done, and of what doesn't fit nothing is. And what is
// typed into the tools.
#include "cheater/command_line.h"

#include <gtest/gtest.h>

#include "cheater/commands.h"
#include "cheater/console.h"
#include "cheater/review.h"
#include "core/play.h"
#include "interface/ui.h"
#include "levels/common/story.h"

namespace wendlecott {
namespace {

// Sends lines to the console of a small story and checks both the answers and what became of the
// story. Accepted lines run one after another in the same story, so later ones meet what earlier
// ones changed; refused lines are compared with a record of the state taken before them. The last
// two tests go through the screen instead, with clicks, drags and typed text, and check who gets
// the keyboard.
struct Cottage : Story {
  using Story::Story;
  void Start(const std::string& parameter) override {
    ui.Add({&ui.hud.inventory});
    // These events and rooms are the ones that a line can name: "get_kye" and "rm_attic" are
    // refused below because they aren't among them.
    progress.steps = {{.event = "get_key", .room = "rm_hall"}, {.event = "use_key", .room = "rm_cellar"}};
    for (const char* room : {"rm_hall", "rm_cellar"}) rooms.Define(std::make_unique<Room>(room));
    scene["rm_hall"].Add({.name = "spr_key", .kind = Kind::Picture, .at = {200, 300}, .size = {60, 60}});
    ui.hud.inventory.DefineItem("inv_key", "key3");
    Load(ProgressType::Std, "rm_hall", parameter);
  }
};

class ConsoleTest : public testing::Test {
 protected:
  // All that a line of these tests could change.
  std::string Look() {
    // Puts the state into one string, so that a single comparison finds a change. A new refused
    // line that aims at something else needs its value added here, or the change would go
    // unnoticed.
    const Object key = platform.scene["spr_key"];
    return Join(ToJson(ToValue(play.game.profile)), play.GetChapter().rooms.Current(), " ",
                ToJson(key.Alpha()), " ", ToJson(key.Position().x), " ", key.Text(), " ",
                play.GetChapter().ui.hud.inventory.Has("inv_key") ? "has it" : "", ToJson(platform.speed));
  }
  std::string Say(std::string_view line) { return RunCommandLine(play.game, line).answer; }
  // Reads the entry field of the console, so a Console has to have begun.
  std::string Line() { return platform.scene["ted_cheater_execute"].Children()[0].Text(); }
  // Goes in as keyboard input and Enter, so it reaches whichever field is listening. That is how
  // the test of the notes tells the two apart.
  void Type(const std::string& text) {
    platform.pointer.text_typed.Send(text);
    platform.pointer.button_pressed.Send(Button::Enter);
  }

  Play<Cottage> play;
  // Refers into play and therefore has to stay below it.
  Platform& platform = play.platform;
};

TEST_F(ConsoleTest, RunsWhatFits) {
  // Only a part that reads a value adds to the answer; assignments and the calls that act add
  // nothing. Spaces around names and a last semicolon are allowed, and a semicolon inside quotes
  // doesn't split the line.
  const std::pair<const char*, const char*> lines[] = {
      {"room", R"(room = "rm_hall")"},
      {"spr_key.alpha = 0.5; spr_key.alpha", "spr_key.alpha = 0.5"},
      {" spr_key . x=-20.5 ;spr_key.x;", "spr_key.x = -20.5"},
      {R"(spr_key.text = "a \"b\" \\; c"; spr_key.text)", R"(spr_key.text = "a \"b\" \\; c")"},
      {"spr_key.visible = false; spr_key.visible", "spr_key.visible = false"},
      {"IsEventDone('get_key')", "IsEventDone = false"},
      {R"(SetEventDone("get_key"); IsEventDone("get_key"))", "IsEventDone = true"},
      {R"(GotoRoom("rm_cellar"))", ""},
      {R"(InventoryItemAdd("inv_key"))", ""},
      {"speed = 2; music = 0.25; speed; music", "speed = 2; music = 0.25"},
  };
  for (const auto& [line, answer] : lines) {
    const CommandResult result = RunCommandLine(play.game, line);
    EXPECT_TRUE(result.done) << line;
    EXPECT_EQ(result.answer, answer) << line;
    // Gives a change of room time to finish before the next line.
    platform.Advance(1);
  }
  // The call itself answered with nothing, so its effect is asked for here.
  EXPECT_EQ(Say("room"), R"(room = "rm_cellar")");
  EXPECT_TRUE(play.GetChapter().ui.hud.inventory.Has("inv_key"));
}

TEST_F(ConsoleTest, ChangesNothingWhenAnyPartDoesNotFit) {
  const std::string before = Look();
  // Well formed apart from its length: the value alone has as many characters as a line may have,
  // and the rest adds 17.
  const std::string too_long = "spr_key.text = '" + std::string(longest_command_line, 'a') + "'";
  // Several lines begin with a part that would work alone. Its alpha of 0.5 must not stay when a
  // later part is wrong, so the whole line has to be checked before anything is done.
  for (const std::string line : {
           "",
           ";",
           "nothing",
           "spr_key",
           "spr_key.alpha = 0.5 spr_key.x = 1",
           "spr_key.alpha = 0.5; nowhere.x = 1",
           "spr_key.alpha = 0.5; GotoRoom('rm_attic')",
           "spr_key.alpha = 0.5; GotoRoom('rm_cellar'",
           "spr_key.alpha = 2",
           "spr_key.alpha = '1'",
           "spr_key.x = nan",
           "spr_key.x = 1e999",
           "spr_key.x = 12a",
           "spr_key.x = -inf",
           "spr_key.x =",
           "spr_key.parent = 'rm_cellar'",
           "spr_key.colour = 1",
           "spr_key.text = 'open",
           "spr_key.text = 'open\\",
           "GotoRoom()",
           "GotoRoom(1)",
           "GotoRoom('rm_cellar', 1)",
           "gotoroom('rm_cellar')",
           "SetEventDone('get_kye')",
           "InventoryItemAdd('spr_key')",
           "InventoryItemAdd('inv_nothing')",
           "room = 'rm_cellar'",
           "speed = 0",
           too_long.c_str(),
       }) {
    // The bare name of an object is the one line here that is accepted: it tells about the object
    // and changes nothing.
    const bool only_tells = line == "spr_key";
    const CommandResult result = RunCommandLine(play.game, line);
    EXPECT_EQ(result.done, only_tells) << line;
    if (!only_tells) {
      EXPECT_EQ(result.answer, Join("ERROR console can't execute '", line, "'"));
    }
    // The state is compared after a second, so that a change that sets in late is found too.
    platform.Advance(1);
    EXPECT_EQ(Look(), before) << line;
  }
}

TEST_F(ConsoleTest, IsTypedWithKeysOnTheScreen) {
  Console console(play.game, platform.scene.AddLayer("cheater_execute_list", 1e4));
  console.Begin();
  play.ClickOn("spr_cheater_console_keyboard");
  // The keys are named by row and place in the row: "1_4" is the fourth of the first row, an r.
  const auto press = [&](std::initializer_list<const char*> keys) {
    for (const char* key : keys) play.ClickOn(Join("spr_cheater_console_keyboard_keys_", key), 0.1);
  };
  // Shift and a give "A", the next a is small again, and the two shifts after it cancel each
  // other, so the last is small too.
  press({"3_1", "2_1", "2_1", "3_1", "3_1", "2_1"});
  EXPECT_EQ(Line(), "Aaa") << "a shift holds for one character";
  // 4_1 changes to the signs and later back to the letters. 2_2 gives a slash, and after a shift a
  // backslash. The characters of 1_1 and 4_3 are taken off again by 1_11 pressed twice, and the
  // last 1_1 is a q.
  press({"4_1", "2_2", "3_1", "2_2", "2_2", "1_1", "4_3", "1_11", "1_11", "4_1", "1_1"});
  EXPECT_EQ(Line(), "Aaa/\\/q");
  play.ClickOn("spr_cheater_console_clear");
  // 1_11 on an empty line does no harm. The last key, 3_9, runs the line: the answer appears and
  // the keys close, but the text stays in the field.
  press({"1_11", "1_4", "1_9", "1_9", "3_8", "3_9"});
  EXPECT_EQ(Line(), "room");
  EXPECT_EQ(platform.scene["txt_cheater_console_answer"].Text(), "room = \"rm_hall\"");
  EXPECT_FALSE(platform.scene["cheater_console_keyboard_keys"].Visible());
}

TEST_F(ConsoleTest, NotesStayUntilTheirPictureIsSaved) {
  int asked = 0;
  bool works = false;
  // Stands in for the saving and lets the test decide whether it works. It also looks at the scene
  // at that very moment, when the empty note must already be gone.
  platform.screen.save_picture = [&](const auto&) {
    ++asked;
    EXPECT_TRUE(platform.scene.Find("txt_cheater_review_field_text_1"));
    EXPECT_FALSE(platform.scene.Find("spr_cheater_review_field_mark_2")) << "a note without a text is none";
    return works;
  };
  Console console(play.game, platform.scene.AddLayer("cheater_execute_list", 1e4));
  console.Begin();
  Review review(play.game);
  review.Toggle();
  platform.pointer.Click({600, 300});
  platform.pointer.Click({100, 100});
  Type("Too dark");
  EXPECT_EQ(Line(), "") << "what is typed into a note is not for the console";
  const Object mark = platform.scene["spr_cheater_review_field_mark_1"];
  const Object back = platform.scene["spr_cheater_review_field_back_1"];
  EXPECT_EQ(back.Position(), (Vec{414, 300}));

  Pointer& pointer = platform.pointer;
  // The mark is gripped 10 beside the place where it was set, and its size is changed while it is
  // held. After the next move it must stand at the pointer itself, at 500 and not 490.
  pointer.MoveTo({610, 300});
  pointer.Press();
  pointer.MoveTo({700, 400});
  review.Resize(1);
  pointer.MoveTo({500, 500});
  EXPECT_EQ(mark.OnField(), (Vec{500, 500}));
  pointer.Release();
  // With the button up, a change of size must leave the mark where it is.
  review.Resize(1);
  EXPECT_EQ(mark.OnField(), (Vec{500, 500}));
  EXPECT_DOUBLE_EQ(mark.Scale().x, 1.1);

  platform.pointer.Click({100, 100});
  EXPECT_TRUE(platform.scene.Find("spr_cheater_review_field_mark_2"));
  // The first attempt to leave fails with the saving, so the review stays on and the note isn't
  // lost. Only the second, when saving works, ends it.
  review.Toggle();
  EXPECT_TRUE(review.IsOn());
  works = true;
  review.Toggle();
  EXPECT_FALSE(review.IsOn());
  // The chapter has to be running again once the review is over.
  EXPECT_TRUE(play.GetChapter().level_layer.Active());
  EXPECT_EQ(asked, 2);
  Type("room");
  EXPECT_EQ(Line(), "room") << "the console has the keyboard again";
}

}  // namespace
}  // namespace wendlecott
