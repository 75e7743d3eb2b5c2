// The bot in a small story: a key lies in the hall and fits a door in the cellar, where a lamp is broken.
#include "cheater/bot.h"

#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Checks how the settings are read from text, then lets the bot play a story of four steps and
// looks at which events are done. The story holds steps that can be played, one in a room that no
// way leads to, and one on a lamp that doesn't react to a press. The tests vary the settings,
// handlers and locks around the same run, which moves the platform on by hand until the bot stops.
TEST(BotSettings, KeepTheirUsualValuesWhereTheEntriesMakeNoSense) {
  Options options;
  options.entries = {
      {"bot.speed", "fast"},       {"bot.allow_skip", "yes"}, {"bot.screenshot_steps_wait", "0"},
      {"bot.step_wait", "0.5"},    {"bot.start", "1e300"},    {"bot.hint_on_step", "true"},
      {"bot.use_place_clicks", ""}};
  const BotSettings settings = ReadBotSettings(options);
  EXPECT_EQ(settings.speed, 5);
  // "yes" doesn't switch a flag on, while "true" does for hint_on_step below.
  EXPECT_FALSE(settings.allow_skip);
  // Has no entry above, so this is its value without one.
  EXPECT_TRUE(settings.no_hint_skip);
  EXPECT_EQ(settings.screenshot_steps_wait, 0);
  EXPECT_EQ(settings.step_wait, 0.5);
  // A number can be well formed and still be refused: 1e300 leaves the start at 0.
  EXPECT_EQ(settings.start, 0);
  EXPECT_TRUE(settings.hint_on_step);
  EXPECT_EQ(settings.use_place_clicks, 1);
}

struct Cottage : Story {
  using Story::Story;
  void Start(const std::string& parameter) override {
    ui.Add({&ui.hud.inventory});
    // The unreachable step stands first, so the bot has to get past it to play the others.
    progress.steps = {{.event = "see_attic", .room = "rm_attic"},
                      {.event = "get_key", .room = "rm_hall"},
                      {.event = "use_key", .room = "rm_cellar", .needs = {"get_key"}},
                      {.event = "clk_lamp", .room = "rm_cellar", .needs = {"use_key"}}};
    // The rooms come before the things, because Put looks the room up in the scene.
    for (const char* room : {"rm_hall", "rm_cellar", "rm_attic"}) rooms.Define(std::make_unique<Room>(room));
    Put("rm_hall", "spr_key", {200, 300}).On(Touch::Press, [this] {
      ui.hud.inventory.Add("inv_key", "spr_key");
      Finish("get_key");
    });
    Put("rm_hall", "grm_hall_cellar", {700, 300}).On(Touch::Press, [this] { rooms.GoTo("rm_cellar"); });
    Put("rm_cellar", "obj_door", {300, 300});
    // Nothing here reacts to a press on the lamp, so clk_lamp can't be finished by playing unless
    // a test adds a touch.
    Put("rm_cellar", "obj_lamp", {600, 300});
    ui.hud.inventory.DefineItem("inv_key", "key3");
    // False means that the item was dropped elsewhere, and then it stays in the inventory. On the
    // door the key is taken away before the step is finished.
    ui.hud.inventory.on_use = [this](const std::string& item, Object dragged) {
      if (!LiesOn(dragged, scene["obj_door"], false)) return false;
      ui.hud.inventory.Remove(item);
      Finish("use_key");
      return true;
    };
    rules.steps.AddWay("rm_hall", "rm_cellar", [] { return true; });
    rules.steps.AddWay("rm_cellar", "rm_hall", [] { return true; });
    rules.steps.AddHint("see_attic", {.room = "rm_attic", .use_place = "obj_lamp"});
    rules.steps.AddHint("get_key", {.type = HintType::Get, .room = "rm_hall", .get_obj = "spr_key"});
    rules.steps.AddHint(
        "use_key",
        {.type = HintType::Use, .room = "rm_cellar", .inv_obj = "inv_key", .use_place = "obj_door"});
    rules.steps.AddHint("clk_lamp", {.room = "rm_cellar", .use_place = "obj_lamp"});
    Load(ProgressType::Std, "rm_hall", parameter);
  }
  Object Put(const char* room, const char* thing, Vec at) const {
    return scene[room].Add({.name = thing, .kind = Kind::Picture, .at = at, .size = {80, 80}});
  }
};

class BotTest : public testing::Test {
 protected:
  // Until it stops by itself.
  void Run() {
    bot->Start();
    // At most 2000 steps of 0.25 s, so 500 s of play: a bot that never stops fails the test
    // instead of hanging it.
    for (int i = 0; i < 2000 && bot->IsRunning(); ++i) play.platform.Advance(0.25);
    EXPECT_FALSE(bot->IsRunning());
    // Whatever speed the bot plays at, it has to leave the platform at the normal one.
    EXPECT_EQ(play.platform.speed, 1);
  }
  void Set(const char* name, const char* value) {
    play.platform.options.entries[name] = value;
    // Builds a new bot under the changed entry. Handlers added to the old one are lost, so Set
    // comes before them.
    bot.emplace(play.game);
  }
  bool Done(const char* event) { return play.GetChapter().Done(event); }

  // Declared before the bot, which refers to its game and so has to be destroyed first.
  Play<Cottage> play;
  std::optional<Bot> bot{std::in_place, play.game};
};

TEST_F(BotTest, PlaysWhatItCanAndMarksTheRestDone) {
  Run();
  EXPECT_TRUE(Done("get_key") && Done("use_key") && Done("clk_lamp"));
  // The story takes the key away only when it is used on the door, so this shows that the step was
  // played and not just marked.
  EXPECT_FALSE(play.GetChapter().ui.hud.inventory.Has("inv_key"));
  EXPECT_FALSE(Done("see_attic"));  // no way leads there
}

TEST_F(BotTest, StopsAtAStepThatItMayNotSkipAndCanStartAgain) {
  Set("bot.allow_skip", "false");
  Run();
  EXPECT_TRUE(Done("use_key"));
  EXPECT_FALSE(Done("clk_lamp"));
  // Gives the lamp the touch that it lacked. The same bot then picks up at the step where it
  // stopped.
  play.GetChapter().scene["obj_lamp"].On(Touch::Press, [this] { play.GetChapter().Finish("clk_lamp"); });
  Run();
  EXPECT_TRUE(Done("clk_lamp"));
}

TEST_F(BotTest, LeavesAStepToItsHandler) {
  const auto mend = [this] {
    play.GetChapter().Finish("clk_lamp");
    return true;
  };
  // Runs once for each kind of handler. The first handler declines with false, and the step must
  // pass on to the second.
  for (const auto add : {&Bot::AddStackHandler, &Bot::AddForceHandler, &Bot::AddActionHandler}) {
    // Makes the lamp undone again, since the turn before finished it; the earlier steps stay done.
    play.GetChapter().progress.Table().events["clk_lamp"] = {};
    Set("bot.allow_skip", "false");
    ((*bot).*add)("clk_lamp", [] { return false; });
    ((*bot).*add)("clk_lamp", mend);
    Run();
    EXPECT_TRUE(Done("clk_lamp"));
  }
}

TEST_F(BotTest, BeginsTheChapterAgainForAHandler) {
  // Put in by the test and not by Start, so its absence afterwards proves that the chapter was
  // built anew.
  play.GetChapter().Put("rm_hall", "spr_footprint", {500, 600});
  bot->AddForceHandler("use_key", [this] {
    bot->RestartChapter();
    // True counts the step as dealt with although use_key isn't finished, so it must still be open
    // after the restart, while get_key is kept.
    return true;
  });
  Run();
  play.platform.Advance(1);
  EXPECT_FALSE(play.platform.scene.Find("spr_footprint"));
  EXPECT_TRUE(Done("get_key"));
  EXPECT_FALSE(Done("use_key"));
}

TEST_F(BotTest, GivesUpALockedGameUnlessAHandlerOpensIt) {
  // As long as this lock is held, a run has to end by itself with nothing played.
  InputLock storm = play.GetChapter().locks.Lock();
  Run();
  EXPECT_FALSE(Done("get_key"));
  // Reaches the lock by reference and opens it; the run then goes on to the steps behind it.
  bot->AddLockHandler("", [&] {
    storm.reset();
    return true;
  });
  Run();
  EXPECT_TRUE(Done("use_key"));
}

}  // namespace
}  // namespace wendlecott
