// The developer panel and its keys, as they are used in a chapter.
#include <gtest/gtest.h>

#include "cheater/bot.h"
#include "cheater/cheater.h"
#include "cheater/story_runs.h"
#include "core/names.h"
#include "interface/ui.h"
#include "levels/chapters.h"

namespace wendlecott {
namespace {

// Drives the developer panel by key presses and clicks in a running game, then checks story,
// scene, speed and sound. The constructor brings a fresh profile into level1 and lets two seconds
// pass, so the tests begin inside a chapter. Platform, game and cheater are made in that order,
// because each later one takes an earlier one. Story and objects are looked up through the game
// and the scene at every use, since several tests switch chapters on the way.
class PanelTest : public testing::Test {
 protected:
  PanelTest() {
    platform_.profiles.Add("Ada");
    game_.SetFreshProfile();
    game_.AdoptProfile();
    game_.profile.more["see_tutorial"]["state"]["no"] = -1;  // no tips
    game_.Start("level1");
    platform_.Advance(2);
  }
  // The body runs before the members are destroyed, so the log can still be read here. A mistake
  // logged during a test fails it, even if its own checks pass.
  ~PanelTest() override { EXPECT_EQ(platform_.log.Mistakes(), std::vector<std::string>{}); }

  // Static, as it is called while platform_ is being made and needs nothing of the fixture. The
  // fixed seed makes chance fall the same way in each run.
  static Options DeveloperOptions() {
    Options options;
    options.developer = options.editor = true;
    options.seed = 1;
    return options;
  }
  // Call this again after a chapter switch: a reference kept from before belongs to the chapter
  // that has gone.
  Story& GetStory() { return StoryOf(game_); }
  Object Get(std::string_view name) { return platform_.scene[name]; }
  void Click(std::string_view object) {
    platform_.pointer.Click(Get(object).OnField());
    platform_.Advance(0.1);
  }
  // Counts the steps of the present chapter whose event is done, so numbers from before and after
  // a switch can't be compared.
  std::size_t DoneSteps() {
    const std::vector<Step>& steps = GetStory().progress.steps;
    return static_cast<std::size_t>(std::count_if(
        steps.begin(), steps.end(), [&](const Step& step) { return GetStory().Done(step.event); }));
  }

  Platform platform_{DeveloperOptions()};
  Game game_{platform_, MakeChapter};
  Cheater cheater_{game_};
};

TEST_F(PanelTest, OpensByAltF1AndRunsTheStoryByItsList) {
  EXPECT_FALSE(Get("cheater").Visible());
  // F1 without the second value must leave the panel hidden; the true in the next press stands for
  // Alt.
  platform_.pointer.PressKey({"F1"});
  EXPECT_FALSE(Get("cheater").Visible());
  platform_.pointer.PressKey({"F1", true});
  ASSERT_TRUE(Get("cheater").Visible());

  Click("spr_cheater_progress_back");
  ASSERT_TRUE(Get("cheater_progress_list").Visible());
  const std::size_t before = DoneSteps();
  Click("cheater_progress_20");
  // Entry 20 has to add at least twenty done steps to those counted before the click, and its list
  // closes by itself.
  EXPECT_GE(DoneSteps(), before + 20);
  EXPECT_FALSE(Get("cheater_progress_list").Visible());

  Click("spr_cheater_room_back");
  // The entry is declared in the condition, so the loop ends at the first number without a text
  // and needs no count of the rooms.
  for (int i = 1; const Object entry = platform_.scene.Find(Join("txt_cheater_room_", std::to_string(i)));
       ++i) {
    EXPECT_NE(entry.Text(), "rm_credits");  // who jumps there has won the game
  }
  Click("cheater_room_2");
  platform_.Advance(1);
  // Entries count from 1 and the rooms from 0, so entry 2 must lead to All()[1].
  EXPECT_EQ(GetStory().rooms.Current(), GetStory().rooms.All()[1]->Name());
}

TEST_F(PanelTest, KeysGoAnywhereAndFinishWhatIsThere) {
  // Eight seconds pass after the key, so that what it sets off can come to its end.
  const auto press = [this](const char* key) {
    platform_.pointer.PressKey({key});
    platform_.Advance(8);
  };
  for (const char* place : {"ho_littlepicnic", "mg_compartments"}) {
    GetStory().rooms.GoTo(place);
    platform_.Advance(1);
    press("Space");
    // The prefix is taken off to get the event: mg_compartments is won by win_compartments.
    EXPECT_TRUE(GetStory().Done(Join("win_", GetObjectName(place)))) << place;
  }
  // These pointers go into the HUD of the present story, so they must be used before F2 below
  // replaces the chapter.
  const std::pair<const char*, RechargeButton*> buttons[] = {{"H", &GetStory().ui.hud.hint_button},
                                                             {"S", &GetStory().ui.hud.skip_button}};
  for (const auto& [key, button] : buttons) {
    button->Reload(1);
    press(key);
    EXPECT_TRUE(button->IsCharged()) << key;
  }
  press("F2");
  EXPECT_EQ(GetStory().name, "level2");
  game_.SwitchTo("menu", "game");
  platform_.Advance(1);
  press("F9");
  EXPECT_EQ(GetStory().rooms.Current(), "rm_moregames");
}

TEST_F(PanelTest, AChapterBegunAnewLooksAsAtFirst) {
  // Two signs stand for the whole chapter: one object by whether it is seen, the other by whether
  // it can be touched.
  const auto look = [this] {
    return std::pair{Get("obj_park_clk_frightenedguy_pers").Visible(),
                     Get("obj_lantern_clk_lantern").Input()};
  };
  const auto at_first = look();
  StoryRuns runs(GetStory());
  runs.RunTo(runs.Steps().size() / 2);
  platform_.Advance(8);
  // Without this check the last one would prove little: half the story must have changed at least
  // one of the two signs.
  EXPECT_NE(look(), at_first);
  // F1 alone begins the chapter anew; with Alt it shows or hides the panel.
  platform_.pointer.PressKey({"F1"});
  platform_.Advance(8);
  EXPECT_EQ(look(), at_first);
}

TEST_F(PanelTest, KeysInATextFieldAreNoHotKeys) {
  const std::size_t before = DoneSteps();
  platform_.pointer.PressKey({"F1", true});
  Click("spr_cheater_execute_back");
  ASSERT_TRUE(platform_.pointer.TextField());
  // The text field is open, so Q must do no step. Alt+F1 still works then, and once the field has
  // gone the same Q does at least one step more.
  platform_.pointer.PressKey({"Q"});
  EXPECT_EQ(DoneSteps(), before);
  platform_.pointer.PressKey({"F1", true});
  ASSERT_FALSE(platform_.pointer.TextField()) << "the console goes with the panel";
  platform_.pointer.PressKey({"Q"});
  EXPECT_GT(DoneSteps(), before);
}

TEST_F(PanelTest, APlaceJumpedToBeginsProperly) {
  auto& events = GetStory().progress.Table().events;
  // Each place is entered twice, once with its arrival event not yet done and once with it done;
  // it must begin either way.
  for (const bool counts_as_seen : {false, true}) {
    for (const auto& room : GetStory().rooms.All()) {
      const std::string_view kind = GetObjectPrefix(room->Name()), name = GetObjectName(room->Name());
      if (kind != "ho" && kind != "mg") continue;
      const std::string arrival = Join("opn_", name), win = Join("win_", name);
      // Only a place that has an arrival event gets the flag; the others are left without one.
      if (events.contains(arrival)) events[arrival].done = counts_as_seen;
      // The win is cleared before the jump, so that nothing left from the first round can pass for
      // a start or an end.
      events[win] = {};
      GetStory().rooms.GoTo(room->Name());
      platform_.Advance(1.5);
      EXPECT_TRUE(GetStory().Started(win)) << room->Name();
      EXPECT_FALSE(GetStory().Done(win)) << room->Name();
    }
  }
}

TEST_F(PanelTest, TheBotPlaysReplaysToo) {
  for (const char* replay : {"ho_image_scr", "mg_trap_scr"}) {
    // The room is chosen through the profile and has to be set before the switch, as levelscr
    // opens where this record points.
    game_.profile.Of(ProgressType::Scr).currentroom = replay;
    game_.SwitchTo("levelscr");
    platform_.Advance(2);
    ASSERT_EQ(GetStory().rooms.Current(), replay);
    platform_.pointer.PressKey({"T"});
    // Waits at most 400 * 0.25 = 100 seconds, and stops as soon as the replay has led back to the
    // menu.
    for (int i = 0; i < 400 && !GetStory().IsInMenu(); ++i) platform_.Advance(0.25);
    EXPECT_EQ(GetStory().rooms.Current(), "rm_mysteryroom") << replay;
    platform_.pointer.PressKey({"T"});
  }
}

TEST_F(PanelTest, TheBotGoesOnAfterAPuzzleThatItGaveUp) {
  platform_.options.entries = {{"bot.clicker.win_compartments", "by hand"},
                               {"bot.game_prg_repiats_count", "3"}};
  // A bot of the test's own, started and stopped by calls and not by the T key. Its options are
  // entered before it is made.
  Bot bot(game_);
  GetStory().rooms.GoTo("mg_compartments");
  platform_.Advance(2);
  bot.Start();
  // Gives the bot up to 200 * 0.25 = 50 seconds to leave the puzzle; the checks below then tell a
  // win from a mere timeout.
  for (int i = 0; i < 200 && GetStory().rooms.Current() == "mg_compartments"; ++i) platform_.Advance(0.25);
  EXPECT_TRUE(GetStory().Done("win_compartments"));
  EXPECT_EQ(GetStory().rooms.Current(), "rm_park");
  bot.Stop();
}

TEST_F(PanelTest, AStepDoneByKeyInAnOpenCloseUpBringsItsSearch) {
  StoryRuns runs(GetStory());
  // The position of the step in the list; the run first goes to meat - 1, so that this step is the
  // next one to be done.
  const auto meat = std::ranges::find(runs.Steps(), "use_meatchopper", &Step::event) - runs.Steps().begin();
  runs.RunTo(static_cast<std::size_t>(meat - 1));
  platform_.Advance(1);
  GetStory().closeups.Open("zz_motorbike");
  platform_.Advance(1);
  EXPECT_FALSE(GetStory().ui.hud.task_mini_panel.IsShown());
  runs.RunTo(static_cast<std::size_t>(meat));
  // No time passes between the run and this check, so the panel has to come with the step itself.
  EXPECT_TRUE(GetStory().ui.hud.task_mini_panel.IsShown());
}

TEST_F(PanelTest, TheToolsComeWithEachChapterAndTheMenuHasNoLists) {
  platform_.pointer.PressKey({"F1", true});
  platform_.pointer.PressKey({"Home"});
  platform_.Advance(1);
  EXPECT_EQ(GetStory().name, "levelext");
  // The panel was open in level1, yet the chapter reached by Home begins with its own panel
  // hidden.
  EXPECT_FALSE(Get("cheater").Visible());
  game_.SwitchTo("menu", "game");
  platform_.Advance(1);
  platform_.pointer.PressKey({"F1", true});
  EXPECT_TRUE(Get("cheater").Visible());
  // Asked with Find, which gives an empty object for a name that isn't in the scene.
  EXPECT_FALSE(platform_.scene.Find("cheater_progress_list"));
}

TEST_F(PanelTest, WhatWasSlowedDownOrMutedIsSetRightInAnotherChapter) {
  // The same inputs are sent in both chapters: the first time they slow down and mute, the second
  // time they must undo it, though the panel there is a new one.
  const auto press = [this] {
    platform_.pointer.PressKey({"Numlock"});
    platform_.pointer.PressKey({"F1", true});
    Click("spr_cheater_sound_back");
  };
  press();
  EXPECT_EQ(platform_.speed, 0.2);
  EXPECT_EQ(platform_.sound.Volume(Channel::Music), 0);
  game_.SwitchTo("levelext");
  platform_.Advance(5);
  press();
  EXPECT_EQ(platform_.speed, 1);
  EXPECT_GT(platform_.sound.Volume(Channel::Music), 0);
}

TEST_F(PanelTest, FunctionsTellAndWarpAndOneKeyBringsTheUsualTimeBack) {
  // Two names in this list make the 2 in the text that function 6 shows.
  game_.profile.more["achievements"]["count"]["win_ho_names"] = Value::List{"bar", "bedroom"};
  // Left Alt opens the choice of functions and the next key picks one of them.
  const auto run = [this](const char* number) {
    platform_.pointer.PressKey({"Left Alt"});
    platform_.pointer.PressKey({number});
  };
  run("6");
  EXPECT_EQ(Get("txt_cheater_text_ho_count").Text(), "ho ws:all 2");
  run("2");
  EXPECT_EQ(platform_.speed, 2.5);
  platform_.pointer.PressKey({"Numlock"});
  EXPECT_EQ(platform_.speed, 1);
  run("W");  // a key that ends no choice
  // No Left Alt comes before this 2: the choice is still open after W, so the speed goes to 2.5
  // again.
  platform_.pointer.PressKey({"2"});
  EXPECT_EQ(platform_.speed, 2.5);
}

}  // namespace
}  // namespace wendlecott
