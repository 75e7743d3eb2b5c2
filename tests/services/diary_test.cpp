// The diary is written by the story and read by clicks; and what a visit to a bonus room puts away.
#include "services/story.h"

namespace wendlecott {
namespace {

class TheDiary : public StoryTest {
 protected:
  // The parts are added once for all tests of the class; a test that needs the objective connects
  // it itself.
  TheDiary() {
    ui.Add(
        {&ui.hud.map_button, &ui.hud.diary_button, &ui.hud.diary, &ui.hud.task_button, &ui.objective_panel});
  }
  // The notes that can be read now.
  std::vector<int> Notes() {
    std::vector<int> notes;
    for (int note = 1; note <= 8; ++note) {
      const Object object = platform.scene["obj_int_diary_note_" + std::to_string(note)];
      // A note can be visible in itself while the page it stands on is turned away, so both are
      // asked.
      if (object.Visible() && object.Parent().Visible()) notes.push_back(note);
    }
    return notes;
  }
  bool HasArrow(std::string_view side) { return platform.scene[Join("spr_int_diary_arrow_", side)].Input(); }
};

// Two pages are open at a time, so a left page is 1 or 3, or 0 while nothing is written. An unread
// note wins over the page left open: 5 written and left at 1 opens at 3. Without one the old place
// is kept, but within what is written, so 1 written and left at 3 gives 1, and it is moved to a
// left page, so 4 gives 3.
TEST(DiaryRecords, OpenAtTheNewestNoteOrWhereTheyWereLeft) {
  const struct {
    DiaryRecord record;
    int left_page;
  } cases[] = {
      {{.written = 0, .unread = false}, 0}, {{.written = 1, .unread = true}, 1},
      {{.written = 3, .unread = true}, 1},  {{.written = 5, .left_page = 1, .unread = true}, 3},
      {{.written = 8, .unread = true}, 3},  {{.written = 8, .left_page = 1}, 1},
      {{.written = 1, .left_page = 3}, 1},  {{.written = 8, .left_page = 4}, 3},
  };
  for (const auto& [record, left_page] : cases) {
    EXPECT_EQ(LeftPageOf(record), left_page) << record.written << " written, left at " << record.left_page;
  }
}

TEST_F(TheDiary, ShowsWhatTheStoryHasWrittenTwoPagesAtATime) {
  ClickOn("obj_int_button_diary", 2);
  EXPECT_EQ(Notes(), std::vector<int>());
  ClickOn("spr_int_diary_close", 2);

  // The number says how far the diary is written, not which single note is added: 5 brings notes 1
  // to 5, and the 2 after it takes nothing back.
  rules.diary.Add(5);
  rules.diary.Add(2);
  ClickOn("obj_int_button_diary", 2);
  // The fifth note is the newest and stands alone on the second pair of pages, with nothing
  // further to the right.
  EXPECT_EQ(Notes(), std::vector<int>{5});
  EXPECT_FALSE(HasArrow("right"));
  ClickOn("spr_int_diary_arrow_left");
  EXPECT_EQ(Notes(), (std::vector<int>{1, 2, 3, 4}));
  EXPECT_FALSE(HasArrow("left"));
  ClickOn("spr_int_diary_close", 2);
  EXPECT_TRUE(ui.hud.diary.IsClosed());
  ClickOn("obj_int_button_diary", 2);
  // Nothing new has been written since, so the diary opens where it was closed.
  EXPECT_EQ(Notes(), (std::vector<int>{1, 2, 3, 4}));
  ClickOn("spr_int_diary_arrow_right");
  EXPECT_EQ(Notes(), std::vector<int>{5});
  EXPECT_FALSE(house.locks.IsLocked());
}

TEST_F(TheDiary, ButtonGlowsUntilTheNoteIsReadAlsoAfterALoad) {
  const Object light = platform.scene["anm_int_button_diary_signal"];
  rules.diary.Add(1);
  platform.Advance(3);
  EXPECT_GT(light.Alpha(), 0);
  ClickOn("obj_int_button_diary", 2);
  EXPECT_EQ(light.Alpha(), 0);
  ClickOn("spr_int_diary_close", 2);
  rules.diary.Add(2);
  // No time is given between writing and opening, so the glow is still to come when the note is
  // read, and reading must call it off.
  ClickOn("obj_int_button_diary", 2);
  EXPECT_EQ(light.Alpha(), 0) << "read while the pencil was still writing";
  // A load sets the button from the saved table alone. The note was read, so it stays dark; with
  // "new" set by hand below it glows.
  house.progress_loaded.Send();
  EXPECT_EQ(light.Alpha(), 0);
  house.progress.Table().more["diary"]["new"] = true;
  house.progress_loaded.Send();
  EXPECT_GT(light.Alpha(), 0);
}

TEST_F(TheDiary, ButtonBesideItTellsTheGoalWhenThereIsOne) {
  Objective objective(house, ui.objective_panel);
  ui.hud.task_button.Connect(objective, ui.objective_panel);
  objective.Update();
  // With no current task the button opens nothing.
  ClickOn("obj_int_button_task", 3);
  EXPECT_FALSE(ui.objective_panel.IsShown());
  house.progress.Table().more["task_current"] = "enter_house";
  // The objective does not notice a change in the table by itself here; Update makes it read the
  // task.
  objective.Update();
  ClickOn("obj_int_button_task", 3);
  EXPECT_TRUE(ui.objective_panel.IsShown());
  EXPECT_EQ(platform.scene["txt_int_dialog_task_description"].Text(),
            platform.strings.Get("str_dialog_task_enter_house"));
  ClickOn("obj_int_button_task", 3);
  EXPECT_FALSE(ui.objective_panel.IsShown());
  // The second click comes after 0.7 seconds, while the panel is still on its way. It must not
  // count as closing it, as a click on the open panel above does.
  for (const double seconds : {0.7, 3.0}) ClickOn("obj_int_button_task", seconds);  // it is slow to come
  EXPECT_TRUE(ui.objective_panel.IsShown());
}

TEST_F(TheDiary, ButtonAndAllOthersAreAwayInABonusRoom) {
  // This reason for being away is the test's own. Leaving the bonus room lifts only what the room
  // put away, so the diary button stays hidden at the end.
  ui.hud.diary_button.KeepAway("test", true);
  const Object map = ui.hud.map_button.Root();
  rules.bonus_rooms.Enter("rm_cellar");
  rules.searches.HideClues();  // whatever ends meanwhile must not bring the bar back
  platform.Advance(3);
  EXPECT_FALSE(map.Visible() || map.Input());
  // A bonus room is a visit: the player still counts as being in the room he came from.
  EXPECT_EQ(house.rooms.PlayersRoom(), "rm_hall");
  rules.bonus_rooms.Leave();
  platform.Advance(1);
  EXPECT_TRUE(map.Visible() && map.Input());
  EXPECT_FALSE(ui.hud.diary_button.Root().Visible());
}

}  // namespace
}  // namespace wendlecott
