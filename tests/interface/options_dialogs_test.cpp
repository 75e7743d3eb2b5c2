// The player chooses how to play and how it looks and sounds, by clicks.
#include <gtest/gtest.h>

#include "core/house.h"
#include "core/player_settings.h"
#include "interface/dialogs/dialogs.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

// A chapter, or the menu, with windows only.
class Home : public Chapter {
 public:
  using Chapter::Chapter;
  void Start(const std::string& parameter) override {
    windows.Add(WindowStack::usual_depth);
    if (IsInMenu()) {
      came_back_with = parameter;
      dialogs.SetMenu(menu);
      return;
    }
    rooms.Define(std::make_unique<Room>("rm_park"));
    progress.steps = {{.event = "get_key", .room = "rm_park"}};
    Load(profile().currentprogress, "rm_park");
  }
  // Declared before dialogs, whose initialiser takes it.
  WindowStack windows{*this};
  Dialogs dialogs{*this, windows};
  MenuStart menu{*this};
  std::string came_back_with;
};

struct Player {
  explicit Player(const std::string& chapter = "menu", std::filesystem::path data = {})
      : platform(OptionsOf(std::move(data))) {
    settings = RestorePlayerSettings(platform);
    // Only the first start on a folder adds a profile; a second player on the same folder finds
    // it, as after a restart.
    if (platform.profiles.Current().empty()) {
      platform.profiles.Add("Ada");
      game.AdoptProfile();
    }
    game.Start(chapter);
    platform.Advance(3);
  }
  ~Player() { EXPECT_EQ(platform.log.Mistakes(), Trace{}); }

  // As the program itself begins, with the settings file of the folder.
  static Options OptionsOf(const std::filesystem::path& data) {
    Options options = *ReadOptions({"--data", data.string()}).options;
    options.seed = 1;
    return options;
  }

  // The cast holds because the game's factory makes a Home for every name, the menu included.
  Home& GetHome() { return static_cast<Home&>(*game.GetChapter()); }
  Dialogs& GetDialogs() { return GetHome().dialogs; }
  void Show(std::string_view dialog, std::string_view form = "") {
    GetDialogs().Show(dialog, form);
    platform.Advance(0.5);
  }
  void Click(std::string_view object) {
    platform.pointer.Click(platform.scene[object].OnField());
    platform.Advance(0.5);
  }
  // Presses a slider's track so far from its left end.
  void Slide(std::string_view slider, double x) {
    // Tracks are 225 long and begin at their own position, so an x of 90 means a value of 90 / 225
    // = 0.4. No time passes here: the value has to hold at once.
    platform.pointer.Click(platform.scene[Join(slider, "_scroll_slider_track")].OnField() + Vec{x, 0});
  }
  double KnobOf(std::string_view slider) {
    return platform.scene[Join(slider, "_scroll_slider")].Position().x;
  }
  bool IsTicked(std::string_view box) {
    return platform.scene[Join("spr_", box, "_check_light")].Alpha() == 1;
  }
  std::string OnTop() {
    const class Dialog* dialog = GetDialogs().OnTop();
    return dialog ? dialog->Name() : "";
  }

  // First, because the settings and the game both depend on it and have to be destroyed before it.
  Platform platform;
  Subscription settings;
  Game game{platform,
            [](Game& its_game, const std::string& name) { return std::make_unique<Home>(its_game, name); }};
};

TEST(OptionsDialog, WhatIsSetHoldsAtOnceAndAfterARestart) {
  struct Row {
    const char* slider;
    Dial dial;
    double x;
  };
  // On a track of 225 these are the values 0.2, 0.4, 0, 0.8 and 1, all different, so a mixed-up
  // pair of dials shows.
  const Row rows[] = {{"mus", Dial::Music, 45},
                      {"voc", Dial::Voice, 90},
                      {"sfx", Dial::Effects, 0},
                      {"env", Dial::Ambience, 180},
                      {"gamma", Dial::Gamma, 225}};
  const char* const boxes[] = {"fullscreen", "widescreen", "cursor", "perfmode"};
  // In the order of boxes. The last two are turned round: the box for the cursor is ticked when
  // the system's isn't used, and that for perfmode when the device isn't weak.
  const auto is_on = [](const Platform& platform) {
    return std::vector{platform.screen.Fullscreen(), platform.screen.Wide(), !platform.screen.system_cursor,
                       !platform.options.weak_device};
  };
  const Folder folder;
  const std::vector before = {false, true, true, true}, after = {true, false, false, false};
  {
    // Lives in its own block, so it is gone before the second one starts from the same folder.
    Player player("level1", folder.path);
    player.Show("options", "game");
    EXPECT_EQ(player.KnobOf("dialog_options_gamma"), 112.5);
    for (const auto& [slider, dial, x] : rows) {
      player.Slide(Join("dialog_options_", slider), x);
      EXPECT_DOUBLE_EQ(Get(player.platform, dial), x / 225) << slider;
    }
    EXPECT_EQ(is_on(player.platform), before);
    for (std::size_t i = 0; i < std::size(boxes); ++i) {
      const std::string box = Join("dialog_options_", boxes[i]);
      EXPECT_EQ(player.IsTicked(box), before[i]) << box;
      player.Click(box);
      EXPECT_EQ(player.IsTicked(box), after[i]) << box;
    }
    EXPECT_EQ(is_on(player.platform), after);
    player.Click("dialog_options_button_right");
    EXPECT_EQ(player.OnTop(), "");
  }
  Player player("menu", folder.path);
  for (const auto& [slider, dial, x] : rows) EXPECT_DOUBLE_EQ(Get(player.platform, dial), x / 225) << slider;
  EXPECT_TRUE(player.platform.options.fullscreen) << "the window reads it when it opens";
  player.platform.screen.SetFullscreen(true);  // as the window does
  EXPECT_EQ(is_on(player.platform), after);
}

TEST(OptionsDialog, ASliderThatIsHeldStaysWhereItIsWhenTheDialogCloses) {
  Player player("level1");
  player.Show("options", "game");
  Pointer& pointer = player.platform.pointer;
  const Vec track = player.platform.scene["dialog_options_mus_scroll_slider_track"].OnField();
  pointer.MoveTo(track + Vec{90, 0});
  pointer.Press();
  pointer.MoveTo(track + Vec{180, 0});
  player.GetDialogs().CloseTop();
  // Half a second in small steps, so that moves fall into the time in which the dialog may still
  // be going away.
  for (int step = 0; step < 10; ++step) {
    player.platform.Advance(0.05);
    pointer.MoveTo(track + Vec{170.0 - step, 0});
  }
  // 180 / 225, where the slider stood when the dialog closed; the moves to 170 and less came too
  // late.
  EXPECT_DOUBLE_EQ(Get(player.platform, Dial::Music), 0.8);
}

TEST(OptionsDialog, FullScreenIsKeptWhenAKeySwitchesItToo) {
  const Folder folder;
  // A temporary, gone at the end of the line, so the next one reads what it has saved. The switch
  // comes from the screen and not from the dialog.
  Player("menu", folder.path).platform.screen.SetFullscreen(true);
  EXPECT_TRUE(Player("menu", folder.path).platform.options.fullscreen);
}

TEST(OptionsDialog, AScreenThatRefusesLeavesTheBoxAsItWas) {
  Player player("level1");
  player.platform.screen.set_fullscreen = [](bool) { return false; };
  player.Show("options", "game");
  player.Click("dialog_options_fullscreen");
  EXPECT_EQ(player.OnTop(), "togglescreen");
  player.Click("dialog_togglescreen_button_center");
  EXPECT_EQ(player.OnTop(), "options");
  EXPECT_FALSE(player.IsTicked("dialog_options_fullscreen"));
  EXPECT_TRUE(player.platform.settings["fullscreen"].IsNothing());
}

TEST(OptionsDialog, TheStoryWaitsUntilTheyAreLeftByAnyRoad) {
  for (const char* road : {"dialog_options_button_right", "dialog_options_button_credits", "the back key"}) {
    SCOPED_TRACE(road);
    Player player("level1");
    Home& home = player.GetHome();
    // An object of the interface rather than of a room: its own timers have to wait as well as
    // those of the chapter.
    const Object hint = home.interface_hub.Add({.name = "int_button_hint"});
    int ticks = 0;
    bool credits = false;
    player.GetDialogs().options.on_credits = [&] { credits = true; };

    player.Show("options", "game");
    home.timers.Delay(0.1, [&] { ++ticks; });
    hint.After(0.1, [&] { ++ticks; });
    player.platform.Advance(5);
    EXPECT_EQ(ticks, 0);

    if (road == std::string("the back key")) {
      // Closes the dialog without any of its buttons.
      player.GetDialogs().options.Close();
    } else {
      player.Click(road);
    }
    // Time enough for both to run, now that the dialog is gone; each runs once.
    player.platform.Advance(0.5);
    EXPECT_EQ(player.OnTop(), "");
    EXPECT_EQ(ticks, 2);
    EXPECT_EQ(credits, road == std::string("dialog_options_button_credits"));
  }
}

TEST(OptionsDialog, TheWayToTheMenuKeepsTheChargeOfTheHint) {
  const Folder folder;
  {
    Player player("level1", folder.path);
    // Home has no hint button, so the test itself answers how far it is charged.
    player.GetHome().answers.hint_charge = [] { return 0.25; };
    player.Show("options", "game");
    player.Click("dialog_options_button_left");
    ASSERT_TRUE(player.GetHome().IsInMenu());
    EXPECT_EQ(player.GetHome().came_back_with, "game");
  }
  // A fresh start on the same folder, so the charge can only come from what was saved on the way
  // to the menu.
  Player player("menu", folder.path);
  ASSERT_TRUE(player.game.LoadProfile());
  EXPECT_EQ(player.game.profile.Of(ProgressType::Std).hinttimer, 0.25);
}

TEST(OptionsDialog, AVideoWaitsAndHidesTheCredits) {
  Player player("level1");
  const Object film = player.GetHome().interface_hub.Add({.name = "film"});
  bool ended = false;
  film.After(1, [&] { ended = true; });
  // Says that a video is under way. The click on the credits below then changes nothing, and the
  // options stay on top.
  player.GetDialogs().options.is_busy = [] { return true; };
  player.Show("options", "game");
  player.Click("dialog_options_button_credits");
  player.platform.Advance(5);
  EXPECT_EQ(player.OnTop(), "options");
  EXPECT_FALSE(ended);
  player.Click("dialog_options_button_right");
  player.platform.Advance(1);
  EXPECT_TRUE(ended);
}

TEST(OptionsDialog, ADialogueNeverChangesTheVolumesOfThePlayer) {
  Player player("level1");
  Sound& sound = player.platform.sound;
  Audio& audio = player.GetHome().audio;
  // Halves what is heard, not what the player chose, so the knob still stands at the full 225.
  audio.LowerMusic();
  player.Show("options", "game");
  EXPECT_EQ(player.KnobOf("dialog_options_mus"), 225);
  player.Slide("dialog_options_mus", 180);
  // While the options are open the music is heard at the chosen 0.8; back in the dialogue it is
  // half of that, 0.4.
  EXPECT_DOUBLE_EQ(sound.Volume(Channel::Music), 0.8);
  player.Click("dialog_options_button_right");
  EXPECT_DOUBLE_EQ(sound.Volume(Channel::Music), 0.4) << "the dialogue goes on";
  audio.RaiseMusic();
  EXPECT_DOUBLE_EQ(sound.Volume(Channel::Music), 0.8);
  EXPECT_EQ(player.platform.settings["volume-music"].Number(), 0.8);
}

TEST(OptionsDialog, ADragPlaysOneSampleUntilItEnds) {
  Player player("level1");
  player.Show("options", "game");
  Pointer& pointer = player.platform.pointer;
  // Finds the sample of the slider in DialRows and counts how often it is among the sounds
  // started. The result of the search is used unchecked, so a slider has to be listed there.
  const auto playing = [&](std::string_view slider) {
    const std::string_view sample = std::ranges::find(DialRows(), slider, &DialRow::name)->sample;
    return std::ranges::count(player.platform.sound.Started(), sample, &Sound::Playing::name);
  };
  Audio& audio = player.GetHome().audio;
  // Already playing on the channel that the env slider governs, so its sample must neither replace
  // nor stop it.
  audio.PlayAmbience({"water"});
  for (const char* slider : {"mus", "voc", "env", "gamma"}) {
    const Vec knob = player.platform.scene[Join("dialog_options_", slider, "_scroll_slider")].OnField();
    pointer.MoveTo(knob);
    pointer.Press();
    EXPECT_EQ(playing(slider), 0);
    // Four moves in a row must not start the sample four times.
    for (int step = 1; step < 5; ++step) pointer.MoveTo(knob - Vec{10. * step, 0});
    // Gamma is about light, so no sample is expected.
    EXPECT_EQ(playing(slider), slider == std::string("gamma") ? 0 : 1) << slider;
    pointer.Release();
    EXPECT_EQ(playing(slider), 0) << slider;
  }
  EXPECT_EQ(audio.Playing(AudioChannel::Ambience), Trace{"water"}) << "that of the room goes on";
}

TEST(GameModeDialog, TheOptionsNameTheChosenMode) {
  Player player("level1");
  player.Show("options", "game");
  player.Click("dialog_options_button_gamemode");
  player.Click("dialog_gamemode_hardcore");
  // The right button leaves without choosing, so the dialog opens again with casual ticked and not
  // hardcore. The left one, further down, takes the choice over.
  player.Click("dialog_gamemode_button_right");
  EXPECT_EQ(player.game.profile.gamemode, GameMode::Casual) << "cancelled";
  player.Click("dialog_options_button_gamemode");
  EXPECT_TRUE(player.IsTicked("dialog_gamemode_casual"));
  player.Click("dialog_gamemode_advanced");
  player.Click("dialog_gamemode_button_left");
  EXPECT_EQ(player.game.profile.gamemode, GameMode::Advanced);
  EXPECT_EQ(player.OnTop(), "options");
  EXPECT_EQ(player.platform.scene["txt_dialog_options_button_gamemode_mode"].Text(), "Advanced");
}

TEST(GameModeDialog, ANewGameBeginsInTheChosenMode) {
  Player player;
  player.GetHome().menu.Play();
  player.platform.Advance(0.5);
  player.Click("dialog_gamemode_hardcore");
  player.Click("dialog_gamemode_button_center");
  EXPECT_EQ(player.GetHome().name, "level1");
  EXPECT_EQ(player.game.profile.gamemode, GameMode::Hardcore);
  EXPECT_TRUE(player.game.profile.Of(ProgressType::Std).gamestart);
}

TEST(CustomModeDialog, KeepsItsSwitchesAndTimesAtOnce) {
  Player player("level1");
  player.Show("gamemode", "options");
  player.Click("dialog_gamemode_custom");
  ASSERT_EQ(player.OnTop(), "gamemode_custom");
  // Refers into the profile, so the checks below see the switches as the dialog changes them.
  const CustomMode& mode = player.game.profile.gamemode_custom;
  EXPECT_EQ(player.KnobOf("dialog_gamemode_custom_hint"), 135);
  // The track of 225 covers 15 to 90 seconds: 100 gives 15 + 75 * 100 / 225 = 48 1/3, and the knob
  // at 135 above stood for 60.
  for (const auto& [x, seconds] : {std::pair{0., 15.}, {100., 48 + 1. / 3}, {225., 90.}}) {
    player.Slide("dialog_gamemode_custom_hint", x);
    EXPECT_DOUBLE_EQ(mode.hint_value, seconds);
  }
  EXPECT_EQ(mode.skip_value, 60);
  player.Click("dialog_gamemode_custom_tutorial");
  EXPECT_FALSE(mode.tutorial);
  EXPECT_FALSE(player.IsTicked("dialog_gamemode_custom_tutorial"));
  int told = 0;
  // Subscribed only now, so just the closing of the dialog is counted.
  const auto telling = player.GetHome().mode_changed.Subscribe([&](GameMode) { ++told; });
  player.Click("dialog_gamemode_custom_button_center");
  EXPECT_EQ(told, 1);
  // Cancelling the choice of mode keeps Casual but doesn't undo the switches, which were stored as
  // they were clicked.
  player.Click("dialog_gamemode_button_right");
  EXPECT_EQ(player.game.profile.gamemode, GameMode::Casual);
  EXPECT_FALSE(mode.tutorial) << "the switches stay as they were set";
}

TEST(PlayChoice, OffersWhatThePlayerCanPlay) {
  struct Case {
    const char* what;
    bool collectors;
    bool won;
    bool bonus_started;
    bool has_bonus;
  };
  for (const Case& each : {Case{"still in the main story", true, false, false, false},
                           Case{"the standard edition", false, true, false, false},
                           Case{"the bonus chapter is new", true, true, false, true},
                           Case{"the bonus chapter is begun", true, true, true, true}}) {
    SCOPED_TRACE(each.what);
    Player player;
    // All of it is set before Show, because the dialog chooses its buttons from it.
    player.platform.options.collectors = each.collectors;
    ProgressTable& story = player.game.profile.Of(ProgressType::Std);
    story.gamestart = true;
    story.gamewin = each.won;
    player.game.profile.Of(ProgressType::Ext).gamestart = each.bonus_started;
    player.Show("playchoice");
    Scene& scene = player.platform.scene;
    // The bonus needs both collectors and a won story. Without it the buttons of the main story
    // stand at 0; with it they move 190 to the left to make room.
    EXPECT_EQ(scene["obj_dialog_playchoice_std_buttons"].Position().x, each.has_bonus ? -190 : 0);
    EXPECT_EQ(scene["obj_dialog_playchoice_ext_buttons"].Visible(), each.has_bonus);
    EXPECT_EQ(scene["dialog_playchoice_ext_button_reset"].Input(), each.bonus_started);
    EXPECT_EQ(scene["txt_dialog_playchoice_ext_button_play"].Text(),
              each.bonus_started ? "Continue" : "Begin");
    if (!each.has_bonus) continue;
    player.Click("dialog_playchoice_ext_button_play");
    EXPECT_EQ(player.GetHome().name, "levelext");
    EXPECT_EQ(player.game.profile.currentprogress, ProgressType::Ext);
  }
}

TEST(PlayChoice, AStoryGoesOnlyWhenTheNewOneBegins) {
  Player player;
  player.game.profile.Of(ProgressType::Std).gamestart = true;
  player.Show("playchoice");
  player.Click("dialog_playchoice_std_button_reset");
  // Left says yes to the question, but the old story must outlast even that, until a mode is
  // chosen.
  player.Click("dialog_common_button_left");
  player.Click("dialog_gamemode_button_right");  // not now
  ASSERT_EQ(player.OnTop(), "playchoice");
  EXPECT_TRUE(player.game.profile.Of(ProgressType::Std).gamestart);
}

TEST(PlayChoice, AWonStoryIsOnlyPlayedAnew) {
  Player player;
  // The table in the profile itself, so the last line reads what the new game left in it.
  ProgressTable& story = player.game.profile.Of(ProgressType::Std);
  story.gamewin = true;
  // A chapter other than the first, so that level1 at the end proves a new beginning.
  story.chapter = "level3";
  player.Show("playchoice");
  // Play can't go on in a won story, so it asks first; a no on the right button leads back.
  player.Click("dialog_playchoice_std_button_play");
  ASSERT_EQ(player.OnTop(), "common");
  player.Click("dialog_common_button_right");
  EXPECT_EQ(player.OnTop(), "playchoice");
  player.Click("dialog_playchoice_std_button_reset");
  player.Click("dialog_common_button_left");
  ASSERT_EQ(player.OnTop(), "gamemode");
  player.Click("dialog_gamemode_button_center");
  EXPECT_EQ(player.GetHome().name, "level1");
  EXPECT_TRUE(story.gamewin) << "it stays won";
}

}  // namespace
}  // namespace wendlecott
