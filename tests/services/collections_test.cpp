// Coins, figurines and morphing items, taken by clicks, and the signs that slide in with them.
#include "services/collections.h"

#include "core/play.h"
#include "interface/ui.h"
#include "platform/folder.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// The tests refer to these by index: two coins, then the figurine, then the morphing item. The
// hall makes its steps, its objects and its subscribers in the same order, which is also the order
// in which Told() lists them when all are put away at the start.
const Trace things = {"get_collect2_obj_9", "get_collect2_obj_10", "get_collect_item_2_3",
                      "get_collect_morph_item_2_1"};

// A hall started under this name has no collectibles; under another name it has them.
constexpr const char* standard_edition = "level2";

// A hall in which one of each lies, and two coins. A close-up can be opened over it.
class Hall : public Chapter {
 public:
  // What is put away is written to a trace that the hall does not own. The edition is set here and
  // not in Start, so it is settled before anything is loaded.
  Hall(Game& its_game, std::string its_name, Trace& trace)
      : Chapter(its_game, std::move(its_name)), put_away_(trace) {
    platform.options.collectors = name != standard_edition;
  }
  // Load comes last, because things already taken in a saved game are put away through the
  // subscribers, and these must exist by then together with the objects they delete.
  void Start(const std::string& parameter) override {
    ui.Add({&ui.hud.coin_popup, &ui.hud.collectible_popup, &ui.hud.achievement_popup, &ui.hud.morph_popup});
    rooms.Define(std::make_unique<Room>("rm_hall"));
    closeups.Define("zz_desk");
    double x = 100;
    for (const std::string& event : things) {
      progress.steps.push_back({.event = event, .room = "rm_hall"});
      // A coin or figurine is named after its event, as in "spr_get_collect2_obj_9". The morphing
      // item has a fixed name of its own, the counterpart of the "replace" object below.
      const std::string thing =
          event.find("morph") == event.npos ? Join("spr_", event) : "obj_hall_collect_morph_item";
      // The position moves on by 100 before it is used, so the things lie at 200, 300, 400 and 500
      // and, being 60 wide, do not cover each other.
      scene["rm_hall"].Add({.name = thing,
                            .kind = Kind::Picture,
                            .at = {x += 100, 600},
                            .size = {60, 60},
                            .on_press = [this, event, thing] { Take(event, thing); }});
      // This runs when a thing has just been taken and also when a loaded game already has it, so
      // it must not depend on a click having come before.
      events.AddSubscriber(
          event,
          [this, event, thing] {
            scene[thing].Delete();
            put_away_.push_back(event);
          },
          "rm_hall");
    }
    // The other shape takes no input, so a press goes to the real item whichever of the two is
    // seen.
    scene["rm_hall"].Add({.name = "obj_hall_replace_morph_item", .kind = Kind::Picture, .input = false});
    Load(ProgressType::Std, "rm_hall", parameter);
  }
  void Take(const std::string& event, const std::string& thing) {
    // The prefix is 17 characters long, which leaves "9" or "10" as the number of the coin. Coins
    // have to be told apart first, as the next test only separates morphing items from the rest.
    if (event.starts_with("get_collect2_obj_")) {
      rules.collections.TakeCoin(std::stoi(event.substr(17)), thing);
    } else if (event.find("morph") == event.npos) {
      rules.collections.TakeFigurine(event, thing);
    } else {
      rules.collections.TakeMorphingItem(event, thing);
    }
  }

  Ui ui{*this};
  // The rules are built on the interface, so they must be declared after it.
  GameRules rules{*this, ui};

 private:
  Trace& put_away_;
};

// Tens and units are two separate texts; together they read "09" for nine.
std::string Digits(Play<Hall>& play) {
  return play.platform.scene["txt_int_button_collectibles2_tens"].Text() +
         play.platform.scene["txt_int_button_collectibles2_units"].Text();
}

TEST(Collections, WhatWasTakenNeverLiesInARoomAgain) {
  Folder folder;
  {
    Play<Hall> play(folder.path);
    play.ClickOn("spr_get_collect2_obj_9", 0.4);
    EXPECT_EQ(play.Told(), Trace{});  // it still fades
    // 0.4 + 0.2 seconds after the click the fade is over, and only then does the event reach the
    // subscriber.
    play.platform.Advance(0.2);
    play.ClickOn("spr_get_collect_item_2_3", 1);
    play.ClickOn("obj_hall_collect_morph_item", 1);
    EXPECT_EQ(play.Told(), (Trace{things[0], things[2], things[3]}));
    EXPECT_TRUE(play.GetChapter().rules.achievements.Has("get_collect2_1"));
    // Only the progress of the story is reset. The collection is kept apart from it, which is why
    // the second game below puts the same three things away.
    ResetProgress(play.game.profile, ProgressType::Std, false);  // the story starts anew
    play.game.Close();
  }
  Play<Hall> play(folder.path);
  EXPECT_EQ(play.Told(), (Trace{things[0], things[2], things[3]}));
  // Putting things away on a load is silent: no sign slides in for what was taken long ago.
  EXPECT_FALSE(play.GetChapter().ui.hud.coin_popup.IsShown() ||
               play.GetChapter().ui.hud.achievement_popup.IsShown());
  EXPECT_TRUE(play.GetChapter().rules.collections.HasCoin(9));
  EXPECT_FALSE(play.GetChapter().rules.collections.HasCoin(10));
  play.GetChapter().rules.collections.TakeCoin(9);  // once more
  play.ClickOn("spr_get_collect2_obj_10", 2);
  // Coin 9 was taken twice and coin 10 once. The repeat does not count, so the sign says 02 and
  // not 03.
  EXPECT_EQ(Digits(play), "02");
}

TEST(Collections, AreAbsentInTheStandardEditionAndBackInTheOther) {
  Folder folder;
  {
    Play<Hall> play(folder.path, standard_edition);
    EXPECT_EQ(play.Told(), things);
    // Nobody has taken this coin, but in this edition each coin asked for counts as there already,
    // so nothing waits for one that cannot be found.
    EXPECT_TRUE(play.GetChapter().rules.collections.HasCoin(10));
    play.game.Close();
  }
  Play<Hall> play(folder.path);
  // Being put away for the edition's sake is not written to the profile; otherwise this game would
  // start with an empty hall.
  EXPECT_EQ(play.Told(), Trace{});
}

TEST(Collections, AMorphingItemIsItselfWhenItIsTaken) {
  Play<Hall> play;
  const Object item = play.platform.scene["obj_hall_collect_morph_item"];
  const Object other = play.platform.scene["obj_hall_replace_morph_item"];
  play.platform.Advance(2.4);  // at most 2.8 seconds until it has changed, and it stays so for 3
  EXPECT_EQ(item.Alpha(), 0);
  EXPECT_EQ(other.Alpha(), 1);
  // No time passes after this click, so the true shape has to be back with the press itself. The
  // click finds the item even though it is fully transparent at that moment.
  play.ClickOn("obj_hall_collect_morph_item", 0);
  EXPECT_EQ(item.Alpha(), 1);
  EXPECT_EQ(other.Alpha(), 0);
  EXPECT_EQ(play.platform.scene["obj_hall_collect_morph_item_effect"].Alpha(), 1);
}

TEST(SlidePopup, CountsUpAndComesAgainForTheNextCoin) {
  Play<Hall> play;
  CoinPopup& popup = play.GetChapter().ui.hud.coin_popup;
  // The sign starts from the number before, 9, and turns to 10 while it is being looked at.
  popup.Show(10);
  play.platform.Advance(0.5);
  EXPECT_EQ(Digits(play), "09");
  play.platform.Advance(0.6);
  EXPECT_EQ(Digits(play), "10");
  // The first sign is still out, so the new number does not replace the old one at once: after 1.1
  // seconds it reads 10, and 11 only by 4.1.
  popup.Show(11);
  play.platform.Advance(1.1);  // it is still on its way
  EXPECT_EQ(Digits(play), "10");
  play.platform.Advance(3);
  EXPECT_EQ(Digits(play), "11");
  EXPECT_TRUE(popup.IsShown());
  play.platform.Advance(0.8);
  EXPECT_FALSE(popup.IsShown());
}

TEST(SlidePopup, StaysUnderThePointerAndWithItsTutorial) {
  Play<Hall> play;
  CollectiblePopup& popup = play.GetChapter().ui.hud.collectible_popup;
  const Object sign = play.platform.scene["spr_int_button_collectibles_back"];
  popup.Show("2_3");
  play.platform.Advance(1);
  // The place is taken after a second, when the sign has slid in; before that it would be
  // somewhere else.
  play.platform.pointer.MoveTo(sign.OnField());
  play.platform.Advance(20);
  EXPECT_TRUE(popup.IsShown());
  play.platform.pointer.MoveTo({500, 500});
  // The stay begins anew when the pointer leaves: the sign is still there after 2.5 seconds and
  // gone after 3.5, although it had been out for more than 20.
  play.platform.Advance(2.5);
  EXPECT_TRUE(popup.IsShown());
  play.platform.Advance(1);
  EXPECT_FALSE(popup.IsShown());

  // While this answers yes, time alone does not send the sign away. It takes a call to Hide.
  popup.explain = [] { return true; };
  popup.Show("2_3");
  play.platform.Advance(60);
  EXPECT_TRUE(popup.IsShown());
  popup.Hide();
  play.platform.Advance(1);
  EXPECT_FALSE(popup.IsShown());
}

TEST(SlidePopup, LeavesThePressesAloneThatWereMeantForWhatItCovers) {
  Play<Hall> play;
  Hud& signs = play.GetChapter().ui.hud;
  int pressed = 0;
  // This lies under the whole field and counts each press that a sign lets through.
  play.platform.scene["rm_hall"].Add(
      {.at = {512, 384}, .area = Rect::Centred(Screen::wide_size), .on_press = [&] { ++pressed; }});
  signs.coin_popup.Show(1);
  signs.morph_popup.Show(1);
  // The signs have only just come, so a press now was aimed at what lay there before, and both
  // clicks go through to the room.
  play.platform.Advance(0.8);
  for (const char* sign : {"spr_int_button_collectibles2_back", "spr_int_button_morph_back"}) {
    play.ClickOn(sign, 0);
  }
  EXPECT_EQ(pressed, 2);
  play.platform.Advance(0.2);
  // After one second the signs could answer. The morph sign still passes its press on, which makes
  // three, while the coin sign keeps the next one for itself.
  play.ClickOn("spr_int_button_morph_back", 0);
  EXPECT_EQ(pressed, 3) << "it leads nowhere";
  play.ClickOn("spr_int_button_collectibles2_back", 0);
  EXPECT_EQ(pressed, 3);
}

TEST(SlidePopup, OpensWhatItTellsOfAlsoWhereItCoversAThing) {
  Play<Hall> play;
  Hud& signs = play.GetChapter().ui.hud;
  std::string answered;
  signs.coin_popup.on_click = [&] { answered += "popup "; };
  signs.coin_popup.Show(1);
  play.platform.Advance(2);
  const Vec at = play.platform.scene["spr_int_button_collectibles2_back"].OnField();
  // The thing lies exactly under the middle of the sign. The string would show if both had
  // answered, and in which order.
  play.platform.scene["rm_hall"].Add({.at = at, .size = {60, 60}, .on_press = [&] { answered += "thing "; }});
  play.ClickOn("spr_int_button_collectibles2_back", 1);
  EXPECT_EQ(answered, "popup ");
}

TEST(SlidePopup, LeadsToItsRoomWhenTheCloseUpsAreClosed) {
  Play<Hall> play;
  Hall& hall = play.GetChapter();
  bool closeup_gone = false;
  // The state is recorded inside the callback, since the rule is that it is called after the zoom
  // has finished and not merely at some time after the click.
  hall.ui.hud.coin_popup.on_click = [&] { closeup_gone = !hall.closeups.IsZooming(); };
  hall.closeups.Open("zz_desk");
  hall.ui.hud.coin_popup.Show(1);
  play.platform.Advance(1);
  play.ClickOn("spr_int_button_collectibles2_back", 1);
  EXPECT_TRUE(closeup_gone);
  EXPECT_FALSE(hall.ui.hud.coin_popup.IsShown());
}

}  // namespace
}  // namespace wendlecott
