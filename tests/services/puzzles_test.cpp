// Visits to puzzles: one with a room of its own, one in a close-up, and one in an item.
#include "services/puzzles.h"

#include <gtest/gtest.h>

#include "core/play.h"
#include "interface/ui.h"
#include "platform/folder.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Plays a chapter whose puzzles write into a trace which object was told to reset or skip, and for
// which win event. A puzzle room enters the puzzle when it opens and leaves it before it closes,
// while the item with a puzzle does the same through its hooks and has the name passed along.
// Clicks on the buttons then go through the rules to the current room or, inside an item, to the
// object set for items. The tests compare that trace with the buttons, the messages and the saved
// progress.
class PuzzleRoom : public Room {
 public:
  PuzzleRoom(std::string name, GameRules& rules, Trace& trace)
      : Room(std::move(name)), rules_(rules), trace_(trace) {}
  void Open() override {
    if (GetObjectPrefix(Name()) == "mg") rules_.puzzles.Enter();
  }
  void PreClose() override {
    if (GetObjectPrefix(Name()) == "mg") rules_.puzzles.Leave();
  }
  void Reset(std::string_view win_event) override { trace_.push_back(Join(Name(), " resets ", win_event)); }
  void Skip(std::string_view win_event) override { trace_.push_back(Join(Name(), " skips ", win_event)); }

 private:
  GameRules& rules_;
  Trace& trace_;
};

class Manor : public Chapter {
 public:
  Manor(Game& its_game, std::string its_name, Trace& trace)
      : Chapter(its_game, std::move(its_name)), items_("items", rules, trace), trace_(trace) {}
  void Start(const std::string&) override {
    if (IsInMenu()) return;
    // In a replay the room is mg_dials_scr, and its win event becomes win_dials_scr with a record
    // of its own.
    const bool replay = name == "levelscr";
    const std::string dials = replay ? "mg_dials_scr" : "mg_dials";
    ui.Add(
        {&ui.text_dialog, &ui.hud.item_panel, &ui.hud.info_button, &ui.hud.inventory, &ui.hud.hint_button});
    if (!replay) ui.Add({&ui.hud.skip_button});
    progress.steps = {
        {.event = Join("win_", GetObjectName(dials))}, {.event = "win_scales"}, {.event = "win_wallet"}};
    for (const std::string& room : {std::string("rm_hall"), dials}) {
      rooms.Define(std::make_unique<PuzzleRoom>(room, rules, trace_));
    }
    ui.hud.inventory.DefineItem("inv_wallet", "wallet", true);
    CloseUpHooks& wallet = ui.hud.item_panel.Define("inv_wallet");
    wallet.Open = [this] { rules.puzzles.Enter("wallet"); };
    wallet.PreClose = [this] { rules.puzzles.Leave("wallet"); };
    // This object is in no list of rooms, so the rules reach it through this pointer alone.
    rules.puzzles.items = &items_;
    // Loading comes last, since it may open a saved puzzle room at once, and that needs its room,
    // steps and buttons.
    Load(replay ? ProgressType::Scr : ProgressType::Std, "rm_hall");
  }
  Ui ui{*this};
  GameRules rules{*this, ui};

 private:
  PuzzleRoom items_;
  Trace& trace_;
};

TEST(Puzzles, BringTheirButtonsAndTakeThemAlong) {
  Play<Manor> play;
  Hud& hud = play.GetChapter().ui.hud;
  play.GoTo("mg_dials");
  EXPECT_TRUE(hud.skip_button.IsShown());
  EXPECT_FALSE(hud.hint_button.IsShown() || hud.inventory.Root().Visible());

  play.ClickOn("spr_int_button_info");
  EXPECT_EQ(play.Message(), "ifo_dials");
  EXPECT_EQ(play.platform.scene["txt_int_button_info_text"].Text(), "ifo_dials");
  play.ClickOn("obj_int_button_reset_impl");
  EXPECT_EQ(play.Told(), (Trace{"mg_dials resets win_dials"}));

  // The win hides them and is marked then; leaving the room changes nothing more.
  play.GetChapter().rules.puzzles.Leave();
  play.GetChapter().progress.SetDone("win_dials");
  play.GoTo("rm_hall");
  EXPECT_FALSE(hud.skip_button.IsShown());
  EXPECT_TRUE(hud.hint_button.IsShown() && hud.inventory.Root().Visible() && hud.inventory.Root().Input());
}

TEST(Puzzles, CanBeSkippedWhenTheButtonIsCharged) {
  Folder folder;
  {
    Play<Manor> play(folder.path);
    play.GoTo("mg_dials");
    play.ClickOn("obj_int_button_skip_button");
    EXPECT_EQ(play.Message(), play.platform.strings.Get("hnt_not_ready"));
    play.GoTo("rm_hall");
    play.platform.Advance(100);  // the charge of a puzzle waits for the player
    play.GoTo("mg_dials");
    // The value is the share of the wait that is left. Counted time takes it from about 0.9 to
    // about 0.4 in 13 seconds, so 100 counted seconds in the hall would have used it up.
    EXPECT_NEAR(play.GetChapter().ui.hud.skip_button.GetTime(), 0.9, 0.06);
    play.platform.Advance(13);
    play.game.Close();
  }
  // The second game has the same folder and goes on in the puzzle room without a GoTo, with the
  // charge where it stood.
  Play<Manor> play(folder.path);
  EXPECT_NEAR(play.GetChapter().ui.hud.skip_button.GetTime(), 0.4, 0.1);
  play.platform.Advance(15);
  play.ClickOn("obj_int_button_skip_button");
  EXPECT_EQ(play.Told(), (Trace{"mg_dials skips win_dials"}));
  EXPECT_TRUE(play.GetChapter().progress.StateOf("win_dials")["skip_clk"].Flag());
  EXPECT_FALSE(play.GetChapter().ui.hud.skip_button.IsCharged());

  play.SetMode(GameMode::Hardcore);
  // The button is charged again first, so that the refusal comes from the mode and not from a
  // missing charge.
  play.GetChapter().ui.hud.skip_button.Reload(0);
  play.platform.Advance(2);
  play.ClickOn("obj_int_button_skip_button");
  EXPECT_EQ(play.Message(), play.platform.strings.Get("str_skip_hardcore"));
  EXPECT_EQ(play.Told(), Trace{});
}

TEST(Puzzles, InsideAnItemAreLedByTheItems) {
  Play<Manor> play;
  Manor& manor = play.GetChapter();
  manor.ui.hud.inventory.Add("inv_wallet");
  manor.rules.items.Open("inv_wallet");
  play.platform.Advance(1);
  play.GetChapter().ui.hud.skip_button.Reload(0);
  play.ClickOn("obj_int_button_reset_impl");
  play.ClickOn("obj_int_button_skip_button");
  // Both calls go to the items, though the player stands in the hall, and the event is made from
  // the name given to Enter.
  EXPECT_EQ(play.Told(), (Trace{"items resets win_wallet", "items skips win_wallet"}));
  manor.rules.items.Close();
  play.platform.Advance(1);
  EXPECT_TRUE(play.GetChapter().ui.hud.hint_button.IsShown());
}

TEST(Puzzles, KeepTheirRulesInAReplay) {
  Play<Manor> play({}, "levelscr");
  play.GoTo("mg_dials_scr");
  // The rules text drops the ending of the replay: mg_dials_scr still reads ifo_dials.
  EXPECT_EQ(play.GetChapter().rules.puzzles.RulesText(), "ifo_dials");
  play.GoTo("rm_hall");
  // The replay adds no skip button, and the visit leaves the timer in the record at 1.
  EXPECT_EQ(play.GetChapter().progress.StateOf("win_dials_scr")["skiptimer"].Number(), 1);
}

}  // namespace
}  // namespace wendlecott
