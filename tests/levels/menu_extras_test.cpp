// The rooms behind the main menu, played by clicks: extras, mystery room, collections and credits.
#include <gtest/gtest.h>
#include <stdlib.h>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/chapters.h"
#include "levels/common/story.h"
#include "levels/menu/credits.h"
#include "levels/menu/menu_rooms.h"
#include "platform/folder.h"
#include "platform/user_files.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// A chapter with one room, which shows the rooms of the menu to its guests.
class Visit : public Story {
 public:
  explicit Visit(Game& its_game) : Story(its_game, "level1") {}
  // The name of the room is ignored: a visit begins in the park. Load comes last because it enters
  // a room that has to be defined by then.
  void Start(const std::string&) override {
    ui.Add({&ui.hud.achievement_popup, &ui.hud.menu_button});
    rooms.Define(std::make_unique<Room>("rm_park"));
    rooms.Define(MakeAchievementsRoom(*this));
    rooms.Define(MakeCredits(*this));
    closeups.Define("zz_desk");
    scene["zz_desk"].SetSize({600, 400});
    Load(ProgressType::Std, "rm_park");
  }
};

// Runs a real game on a platform whose time moves only by Advance. GoTo and ClickOn both let some
// time pass, and those seconds count in the tests that measure time.
class BehindTheMenu : public testing::Test {
 protected:
  explicit BehindTheMenu(bool collectors = true) : platform(OptionsFor(collectors)) {
    // The profile has to exist before the game can adopt it.
    platform.profiles.Add("Ada");
    game.AdoptProfile();
  }
  // Any mistake logged during a test makes that test fail, even if its own checks passed.
  ~BehindTheMenu() override { EXPECT_EQ(platform.log.Mistakes(), std::vector<std::string>{}); }
  static Options OptionsFor(bool collectors) {
    Options options;
    options.collectors = collectors;
    // A fixed seed makes chance fall the same way in each run.
    options.seed = 1;
    return options;
  }

  void GoTo(std::string_view room) {
    // The menu is started only if no chapter runs yet. Later calls change the room within the
    // chapter that is there, so they add nothing to the list of chapters.
    if (!game.GetChapter()) {
      game.Start("menu", "game");
      platform.Advance(1);
    }
    game.GetChapter()->rooms.GoTo(room);
    platform.Advance(0.5);
  }
  Object operator[](std::string_view name) { return platform.scene[name]; }
  void ClickOn(std::string_view object, double seconds = 1) {
    platform.pointer.Click(platform.scene[object].OnField());
    platform.Advance(seconds);
  }
  std::string Room() { return game.GetChapter()->rooms.Current(); }
  // Gives an empty text when another dialog, or none, is on top, so old words in the common dialog
  // are not taken for a new message.
  std::string Message() {
    Dialogs& dialogs = StoryOf(game).ui.dialogs;
    return dialogs.OnTop() == &dialogs.common ? platform.scene["txt_dialog_common"].Text() : "";
  }
  ProgressTable& Progress(ProgressType type) { return game.profile.Of(type); }

  // The order of these members matters: the game refers to the platform, and its chapter maker
  // writes to the list, so both are built before it and destroyed after it.
  Platform platform;
  std::vector<std::string> chapters;  // that the player was sent to
  Game game{platform, [this](Game& its_game, const std::string& name) -> std::unique_ptr<Chapter> {
              // Each request is noted by its own name, but whatever is not level1 gets the menu. A
              // test can thus see that levelscr or levelext was asked for without running that
              // chapter.
              chapters.push_back(name);
              if (name == "level1") return std::make_unique<Visit>(its_game);
              return MakeChapter(its_game, "menu");
            }};
};

// Lays out the given credits as if they were the game's English texts. A page becomes one string
// with a space after each line, so a page with the single line A reads "A ", and one without lines
// is empty.
std::vector<std::string> PagesOf(const std::string& texts) {
  const Folder folder;
  folder.Write("en/credits.txt", texts);
  Log log;
  Strings strings(log);
  strings.Load(folder.path, "en");
  std::vector<std::string> pages;
  for (const CreditsPage& page : LayOutCredits(strings)) {
    pages.emplace_back();
    for (const CreditsPage::Line& line : page.lines) pages.back() += Join(strings.Get(line.id), " ");
  }
  return pages;
}

TEST(CreditsPages, BreakWhereAPageIsFull) {
  const auto section = [](const std::string& number, const std::string& name, int lines) {
    std::string text = Join("credits_subtitle_", number, " = ", name, "\ncredits_text_", number, " = .");
    // Starts at 1 because the text already has its first dot. The doubled backslash writes the two
    // characters \n into the file, so three lines become .\n.\n. on one row of it.
    for (int line = 1; line < lines; ++line) text += "\\n.";
    return text + "\n";
  };
  using Pages = std::vector<std::string>;
  EXPECT_EQ(PagesOf("# nothing\n"), Pages{});
  // Title 3 is absent, so the reading ends there and title 4 is never reached.
  EXPECT_EQ(PagesOf("credits_title_1 = A\ncredits_title_2 = B\ncredits_title_4 = D\n"), (Pages{"A ", "B "}));
  const Pages tall = PagesOf("credits_title_1 = A\n" + section("1_1", "small", 1) +
                             section("1_2", "tall", 40) + section("1_3", "last", 1));
  // The small section fits below the title. The one of 40 lines begins a page of its own and
  // leaves no room for the last, which makes three pages.
  ASSERT_EQ(tall.size(), 3U);
  EXPECT_TRUE(tall[0].starts_with("A small"));
  EXPECT_TRUE(tall[1].starts_with("tall"));
  EXPECT_TRUE(tall[2].starts_with("last"));
  const Pages with_sign = PagesOf(
      "credits_title_1 = A\ncredits_title_2 = B\ncredits_title_3 = C\ncredits_title_4 = D\ncredits_title_5 = "
      "E\n");
  // The page after the fourth title has no lines. It still counts as a page, so five titles give
  // six pages.
  EXPECT_EQ(with_sign, (Pages{"A ", "B ", "C ", "D ", "", "E "}));
}

TEST_F(BehindTheMenu, TheCreditsEndByThemselvesOrByTheirButtonOnce) {
  GoTo("rm_credits");
  ClickOn("obj_credits_btn_quit", 4);
  EXPECT_EQ(Room(), "rm_credits") << "the button comes after five seconds";
  // With the half second of GoTo and the four of the first click, six seconds have passed, and the
  // button now answers.
  platform.Advance(1.5);
  ClickOn("obj_credits_btn_quit", 2);
  EXPECT_EQ(Room(), "rm_menu");

  GoTo("rm_credits");
  // Each page takes five seconds, so three pages would roll for 15. The number comes from the same
  // layout that the room uses and follows any change of the texts.
  const double roll = 5. * static_cast<double>(LayOutCredits(platform.strings).size());
  platform.Advance(roll + 1.5);  // the room fades out for two seconds
  EXPECT_EQ(Room(), "rm_credits");
  // Escape arrives while the room is already fading out. The two ends must count as one, or the
  // second would pull the player out of the extras below.
  platform.pointer.button_pressed.Send(Button::Escape);
  platform.Advance(1.5);
  EXPECT_EQ(Room(), "rm_menu");
  GoTo("rm_extra");
  platform.Advance(3);
  EXPECT_EQ(Room(), "rm_extra") << "a late end must not pull the player back";
}

// The same fixture with the collectors' option turned off.
struct BehindTheStandardMenu : BehindTheMenu {
  BehindTheStandardMenu() : BehindTheMenu(false) {}
};

TEST_F(BehindTheMenu, AFinishedStoryIsWonInTheCredits) {
  struct Case {
    ProgressType type;
    const char* last_event;
    bool won;
  };
  for (const Case& story :
       {Case{ProgressType::Std, "win_trap", false}, Case{ProgressType::Std, "win_switchoff", true},
        Case{ProgressType::Ext, "see_outroext", true}}) {
    SCOPED_TRACE(story.last_event);
    game.profile.currentprogress = story.type;
    // Set by hand, so that the check below can see a win clear it.
    Progress(story.type).gamestart = true;
    Progress(story.type).events[story.last_event].done = true;
    GoTo("rm_credits");
    EXPECT_EQ(Progress(story.type).gamewin, story.won);
    EXPECT_EQ(Progress(story.type).gamestart, !story.won);
    // Counted after GoTo, which starts the menu in the first case, and compared as a difference
    // because the list grows from case to case.
    const std::size_t before = chapters.size();
    platform.pointer.button_pressed.Send(Button::Escape);
    platform.Advance(3);
    EXPECT_EQ(Room(), "rm_menu");
    EXPECT_EQ(chapters.size() - before, story.won ? 1U : 0U) << "the menu starts anew once";
    // The main menu may tell what is new.
    StoryOf(game).ui.dialogs.CloseTop();
    platform.Advance(1);
  }
}

TEST_F(BehindTheStandardMenu, TheStandardEditionHasNoWinToRemember) {
  Progress(ProgressType::Std).events["win_switchoff"].done = true;
  GoTo("rm_credits");
  EXPECT_FALSE(Progress(ProgressType::Std).gamewin);
  platform.pointer.button_pressed.Send(Button::Escape);
  platform.Advance(3);
  // The first entry is from GoTo and the second from leaving the credits: the menu starts anew
  // after the last event even though no win was recorded.
  EXPECT_EQ(chapters, (std::vector<std::string>{"menu", "menu"}));
}

TEST_F(BehindTheMenu, AGuestFromAChapterFindsEverythingAsItWas) {
  game.Start("level1");
  platform.Advance(1);
  auto& story = StoryOf(game);
  // Called directly, which saves the test from having to earn an achievement first.
  story.ui.hud.achievement_popup.on_click();
  platform.Advance(1);
  EXPECT_EQ(Room(), "rm_achievements");
  EXPECT_FALSE(story.ui.hud.menu_button.Root().Visible());
  ClickOn("obj_achievements_btn_exit");
  EXPECT_EQ(Room(), "rm_park");
  EXPECT_TRUE(story.ui.hud.menu_button.Root().Visible());

  story.closeups.Open("zz_desk");
  platform.Advance(1);
  story.rules.bonus_rooms.Enter("rm_credits");
  // Six seconds, because the button of the credits appears only after five.
  platform.Advance(6);
  EXPECT_FALSE(platform.scene["subroom"].Visible()) << "the close-up would cover the credits";
  ClickOn("obj_credits_btn_quit", 2);
  EXPECT_EQ(Room(), "rm_park");
  // The close-up was hidden, not closed, so it is there again when the guest returns.
  EXPECT_TRUE(platform.scene["subroom"].Visible());
  EXPECT_TRUE(story.closeups.IsAnyOpen());
}

TEST_F(BehindTheMenu, AnAchievementThatIsMissingStillTellsWhatItTakes) {
  GoTo("rm_achievements");
  // Resting the pointer on the picture is enough to show the window; moving it away fades the
  // window out.
  platform.pointer.MoveTo(platform.scene["spr_achievements_achiev_1"].OnField());
  platform.Advance(0.5);
  EXPECT_EQ((*this)["txt_achievements_window"].Text(), "Find all 32 coins.");
  EXPECT_EQ((*this)["obj_achievements_window"].Alpha(), 1);
  platform.pointer.MoveTo({512, 740});
  platform.Advance(0.5);
  EXPECT_EQ((*this)["obj_achievements_window"].Alpha(), 0);
}

TEST_F(BehindTheMenu, ThePicturesOfTheExtrasGoRound) {
  GoTo("rm_extra");
  ClickOn("btn_extra_change_lft");
  // One step left from the first picture leads to the last, and one step right from there to the
  // first.
  EXPECT_EQ((*this)["txt_extra_play"].Text(), "10 / 10");
  ClickOn("btn_extra_change_rgt");
  EXPECT_EQ((*this)["txt_extra_play"].Text(), "1 / 10");
  ClickOn("btn_extra_conceptart");
  ClickOn("btn_extra_change_lft");
  ClickOn("btn_extra_wallpapers");
  ClickOn("btn_extra_conceptart");
  // The concept art was left at its last picture, and looking at the wallpapers in between has not
  // put it back to the first.
  EXPECT_EQ((*this)["txt_extra_play"].Text(), "8 / 8") << "each shelf keeps its place";
}

TEST_F(BehindTheMenu, WhatThePlayerSeesAndHearsIsCopiedToTheDocumentsOrTheReasonTold) {
  const Folder home;
  // Sends the copies to a temporary folder, so the documents of whoever runs the tests stay
  // untouched.
  setenv("XDG_DOCUMENTS_DIR", (home.path / "papers").c_str(), 1);
  GoTo("rm_extra");
  // Goes through the whole exchange: press the button, agree with the left one, read the answer,
  // then close it with the middle one. The text is read before closing, since Message looks only
  // at the dialog on top.
  const auto save = [this](std::string_view button = "btn_extra_save") {
    ClickOn(button);
    ClickOn("dialog_common_button_left");
    const std::string message = Message();
    ClickOn("dialog_common_button_center");
    return message;
  };
  EXPECT_EQ(save(), platform.strings.Get("str_dialog_common_extrarefused")) << "nothing can be drawn";
  // Stands in for the drawing. It writes "a place" only if the picture exists in the scene, so the
  // content of the file shows that the right kind of object was handed over.
  platform.screen.save_object = [&](const Object& picture, const std::filesystem::path& file) {
    home.Write(file.lexically_relative(home.path).string(), picture.Exists() ? "a place" : "nothing");
    return true;
  };
  EXPECT_NE(save().find("wendlecott-park.png"), std::string::npos);
  EXPECT_EQ(home.Read("papers/wendlecott-park.png"), "a place");
  // Now the two folders differ, and the screensaver has to land in the album, with the message
  // naming that place.
  setenv("XDG_PICTURES_DIR", (home.path / "album").c_str(), 1);
  ClickOn("btn_extra_screensaver");
  EXPECT_NE(save("btn_extra_set").find("album/wendlecott-shadowcastle.png"), std::string::npos);
  EXPECT_EQ(home.Read("album/wendlecott-shadowcastle.png"), "a place");
  unsetenv("XDG_PICTURES_DIR");
  ClickOn("btn_extra_music");
  EXPECT_EQ((*this)["txt_extra_music_message"].Text(), "") << "it is recorded";
  EXPECT_NE(save("btn_extra_music_save").find("wendlecott-gates.ogg"), std::string::npos);
  // No folder can be made where a file already lies, so the copy fails and the player gets the
  // same refusal as when nothing could be drawn.
  home.Write("full", "a file, and no folder");
  setenv("XDG_DOCUMENTS_DIR", (home.path / "full").c_str(), 1);
  EXPECT_EQ(save("btn_extra_music_save"), platform.strings.Get("str_dialog_common_extrarefused"));
  // The environment belongs to the whole process. Left set, this would reach later tests, such as
  // the one that expects Documents below HOME.
  unsetenv("XDG_DOCUMENTS_DIR");
}

TEST_F(BehindTheMenu, TheGuideIsThatOfTheStoryInPlay) {
  GoTo("rm_menu");
  // Joins the texts of the second entry in the guide's contents. It closes the guide with Escape,
  // so that the next call opens it afresh for the progress chosen by then.
  const auto second_chapter = [this] {
    ClickOn("menu_but_strguide");
    std::string line;
    for (const Object text : (*this)["obj_int_strategy_guide_toc_chapter_2"].Children()) {
      line += text.Text();
    }
    platform.pointer.button_pressed.Send(Button::Escape);
    platform.Advance(1);
    return line;
  };
  EXPECT_TRUE(second_chapter().starts_with("The Park"));
  game.profile.currentprogress = ProgressType::Ext;
  const std::string bonus = second_chapter();
  game.profile.currentprogress = ProgressType::Std;
  // Back in the main story but in another chapter: the same entry must differ from the bonus
  // chapter's and from that of the park.
  Progress(ProgressType::Std).chapter = "level3";
  const std::string third = second_chapter();
  EXPECT_NE(third, bonus);
  EXPECT_FALSE(third.starts_with("The Park") || third.empty() || bonus.empty());
}

TEST(UserFiles, TheDesktopSaysWhereThePlayersFilesLie) {
  const Folder home;
  // Kept as a copy, because setenv may overwrite what getenv pointed to. HOME may also be unset,
  // and a string can't be made from null.
  const std::string old_home = getenv("HOME") ? getenv("HOME") : "";
  setenv("HOME", home.path.c_str(), 1);
  setenv("XDG_CONFIG_HOME", (home.path / "settings").c_str(), 1);
  // The settings folder has no file yet, so the usual names below HOME are used.
  EXPECT_EQ(PlaceOf(UserFolder::Documents), home.path / "Documents");
  EXPECT_EQ(PlaceOf(UserFolder::Pictures), home.path / "Pictures");
  home.Write("settings/user-dirs.dirs",
             "# a comment\nXDG_DOCUMENTS_DIR=\"$HOME/Dokumente\"\nXDG_PICTURES_DIR=\"/album\"\n");
  // $HOME in the desktop's file is replaced by the player's home, while a path from the root, like
  // /album, is taken as it stands.
  EXPECT_EQ(PlaceOf(UserFolder::Documents), home.path / "Dokumente");
  EXPECT_EQ(PlaceOf(UserFolder::Pictures), "/album");
  unsetenv("XDG_CONFIG_HOME");
  setenv("HOME", old_home.c_str(), 1);
}

TEST_F(BehindTheMenu, TheBonusChapterOpensByWhatWasPlayed) {
  // What the player has done, and the name of what the button then opens: a dialog, a message, or
  // a chapter.
  struct Case {
    bool story_won, bonus_won, bonus_started;
    const char* opens;
  };
  for (const Case& player : {Case{false, false, false, "unlockextra"}, Case{true, false, false, "gamemode"},
                             Case{true, true, false, "finishext"}, Case{false, false, true, "levelext"}}) {
    SCOPED_TRACE(player.opens);
    GoTo("rm_extra");
    // Put back for each case, since the click itself may switch the progress to the bonus chapter.
    game.profile.currentprogress = ProgressType::Std;
    Progress(ProgressType::Std).gamewin = player.story_won;
    Progress(ProgressType::Ext).gamewin = player.bonus_won;
    Progress(ProgressType::Ext).gamestart = player.bonus_started;
    ClickOn("btn_extra_play");
    EXPECT_EQ(game.profile.currentprogress == ProgressType::Ext, player.opens != std::string("unlockextra"));
    // A bonus chapter already begun is entered at once, so there is no dialog to look at or to
    // hide.
    if (player.bonus_started) {
      EXPECT_EQ(chapters.back(), player.opens);
      continue;
    }
    Dialogs& dialogs = StoryOf(game).ui.dialogs;
    // Some answers are messages in the common dialog, others have a dialog of their own. The name
    // in the case serves for both: as the end of the text's id, or as the dialog's name.
    const bool is_message = dialogs.OnTop()->Name() == "common";
    EXPECT_TRUE(is_message ? Message() == platform.strings.Get(Join("str_dialog_common_", player.opens))
                           : dialogs.OnTop()->Name() == player.opens);
    dialogs.OnTop()->Hide();
    platform.Advance(1);
  }
}

TEST_F(BehindTheMenu, TheMusicPlayerGoesRoundAndStopsWhenItIsClosed) {
  // Names the first sound in the music channel, or gives an empty text when the channel is silent.
  const auto music = [this] {
    for (const Sound::Playing& sound : platform.sound.Started()) {
      if (sound.channel == Channel::Music) return sound.name;
    }
    return std::string();
  };
  GoTo("rm_extra");
  // So near the top that the step up has to stop at 1 exactly, which the check below relies on.
  platform.sound.SetVolume(Channel::Music, 0.95);
  ClickOn("btn_extra_music");
  EXPECT_EQ(music(), "");
  ClickOn("obj_extra_gramophone");
  ClickOn("obj_extra_gramophone");  // it plays and is silent again, and leads nowhere
  ClickOn("btn_extra_music_prev_track");
  // The first piece is gates, so going back from it leads round to castle at the end, and going on
  // from there leads to gates again.
  EXPECT_EQ(music(), "castle");
  ClickOn("btn_extra_music_next_track");
  EXPECT_EQ(music(), "gates");
  ClickOn("btn_extra_music_1");
  EXPECT_EQ(music(), "") << "the piece that plays is paused by its own button";
  ClickOn("btn_extra_music_3");
  EXPECT_EQ(music(), "street");

  ClickOn("btn_extra_music_volume_up");
  EXPECT_EQ(platform.sound.Volume(Channel::Music), 1);
  EXPECT_EQ((*this)["txt_extra_music_track_num"].Text(), "Volume 100%");
  EXPECT_FALSE((*this)["btn_extra_music_volume_up"].Input());
  // Twelve presses bring the volume from 1 to 0. Those that come after it has reached 0 must not
  // take it lower.
  for (int press = 0; press < 12; ++press) ClickOn("btn_extra_music_volume_down", 0.1);
  EXPECT_EQ(platform.sound.Volume(Channel::Music), 0);
  EXPECT_TRUE((*this)["btn_extra_music_volume_up"].Input());

  // The first Escape closes only the player. The room stays, and the music ends with the player.
  platform.pointer.button_pressed.Send(Button::Escape);
  platform.Advance(1);
  EXPECT_EQ(Room(), "rm_extra");
  EXPECT_EQ(music(), "");
}

TEST_F(BehindTheMenu, AReplayThatWasWonCanBePlayedAgain) {
  Progress(ProgressType::Scr).events["win_fight_scr"] = {.done = true, .start = true};
  GoTo("rm_mysteryroom");
  // Read again from the disk, so what follows shows that entering the room also saved its changes.
  game.LoadProfile();  // what the disk has
  EXPECT_FALSE(Progress(ProgressType::Scr).events["win_fight_scr"].done);
  // The win moves from the event to the room's own list. With the event no longer done the replay
  // can be won again, and the list still remembers it.
  const Value::List won = Progress(ProgressType::Scr).more["mysteryroom"]["state"].Items();
  EXPECT_EQ(won, Value::List{"mg_fight_scr"});

  ClickOn("obj_mysteryroom_button_arrow_left");
  EXPECT_EQ((*this)["txt_mysteryroom_button_count"].Text(), "12 of 12");
  ClickOn("obj_mysteryroom_button_ho");
  // Four steps from the first hidden object scene lead to the fifth, which is the one played
  // below.
  for (int press = 0; press < 4; ++press) ClickOn("obj_mysteryroom_button_arrow_right");
  ClickOn("obj_mysteryroom_button_mg");
  EXPECT_EQ((*this)["txt_mysteryroom_button_count"].Text(), "12 of 12") << "each list keeps its place";
  ClickOn("obj_mysteryroom_button_ho");
  ClickOn("obj_mysteryroom_button_play");
  // The maker of chapters has noted the name, though it answers with the menu. The room to play is
  // passed on through the profile.
  EXPECT_EQ(chapters.back(), "levelscr");
  EXPECT_EQ(Progress(ProgressType::Scr).currentroom, "ho_diningroom_scr");
  EXPECT_EQ(game.profile.currentprogress, ProgressType::Scr);
}

TEST_F(BehindTheMenu, APieceOfACoinPictureStaysWhereItBelongs) {
  Value& coins = game.profile.more["collectibles2"];
  coins["get_collect2_obj_1"]["done"] = true;
  GoTo("rm_collectibles2");
  const Object piece = (*this)["spr_collectibles2_collect1"];
  EXPECT_FALSE((*this)["spr_collectibles2_collect2"].Visible());
  // Drags with the bare pointer and waits half a second, long enough for the piece to settle or to
  // go back.
  const auto drag_to = [&](Vec place) {
    platform.pointer.MoveTo(piece.OnField());
    platform.pointer.Press();
    platform.pointer.MoveTo(place);
    platform.pointer.Release();
    platform.Advance(0.5);
  };
  const Vec start = piece.OnField(), target = {278, 212};
  drag_to(target + Vec{50, 0});
  EXPECT_EQ(piece.OnField(), start);
  // Each direction is measured by itself: 49 and 49 are accepted although the piece is about 69
  // away, while 50 in one direction alone was too far. An accepted piece lands on the target
  // exactly and can't be taken up again.
  drag_to(target + Vec{-49, 49});
  EXPECT_EQ(piece.OnField(), target);
  EXPECT_FALSE(piece.Input());
  EXPECT_EQ((*this)["txt_collectibles2_help"].Text(), platform.strings.Get("str_collectibles2_missing"));

  game.profile.more["collectibles2"]["get_collect2_obj_9"]["done"] = true;
  ClickOn("obj_collectibles2_btn_lft");
  EXPECT_EQ((*this)["txt_collectibles2_text"].Text(), "Picture 4 of 4");
  // Piece 9 has no place on the picture in view, so the help tells where to look for it.
  EXPECT_EQ((*this)["txt_collectibles2_help"].Text(), "A piece that you have found belongs to picture 2.");
  ClickOn("obj_collectibles2_btn_exit");
  GoTo("rm_collectibles2");
  // The page is kept in the profile when the room is left, so it opens where the player was.
  EXPECT_EQ((*this)["txt_collectibles2_text"].Text(), "Picture 4 of 4");
  ClickOn("obj_collectibles2_btn_exit");
  game.profile.more["collectibles2"]["current_page"] = 1;  // as another player has left it
  GoTo("rm_collectibles2");
  EXPECT_EQ((*this)["obj_collectibles2_page1"].Alpha(), 1);
}

TEST_F(BehindTheMenu, AFigurineThatWasFoundCanBeLookedAt) {
  Progress(ProgressType::Ext).events["get_collect_item_4_2"].done = true;
  GoTo("rm_collectibles");
  // This figurine was not found, so the click must open nothing. The next one was found in the
  // bonus chapter's progress.
  ClickOn("spr_collectibles_collect_1_1");
  EXPECT_FALSE((*this)["obj_collectibles_screen"].Visible());
  ClickOn("spr_collectibles_collect_4_2");
  EXPECT_TRUE((*this)["obj_collectibles_screen"].Visible());
  EXPECT_EQ((*this)["txt_collectibles_view_name"].Text(), "The Sportsman");
  // Escape goes back one step at a time: first from the figurine to its shelf, then from the shelf
  // to the extras.
  for (const char* room : {"rm_collectibles", "rm_extra"}) {
    platform.pointer.button_pressed.Send(Button::Escape);
    platform.Advance(1);
    EXPECT_EQ(Room(), room);
  }
  GoTo("rm_collectibles");
  ClickOn("spr_collectibles_collect_4_2");
  // The room is left while the figurine is still in view. On return the view is closed and the
  // figurine stands fully visible on its shelf.
  GoTo("rm_extra");
  GoTo("rm_collectibles");
  EXPECT_FALSE((*this)["obj_collectibles_screen"].Visible());
  EXPECT_EQ((*this)["spr_collectibles_collect_4_2"].Alpha(), 1);
}

}  // namespace
}  // namespace wendlecott
