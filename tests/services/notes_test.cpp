// A letter in a desk and a photo in the hall, read by clicks.
#include <gtest/gtest.h>

#include "services/story.h"

namespace wendlecott {
namespace {

// Lays two papers in a scene, one inside a close-up and one in a room, each as a small picture
// with a big twin, and checks how they grow, open and are put back. The tests click a small
// picture, move the clock by hand and compare the state on the way and at the end. The paper in
// the desk can be clicked once its close-up is open. A counter raised by the callback of each note
// tells how often papers were read.
struct Reading : Play<StoryHouse> {
  Reading() {
    ui.Add({&ui.hud.item_panel, &ui.remark_bar, &ui.objective_panel, &ui.window});
    AddPaper("zz_desk", "letter");
    AddPaper("rm_hall", "photo");
    ui.hud.item_panel.Define("inv_box");
  }

  void AddPaper(std::string_view place, std::string_view name) {
    const Object parent = platform.scene[place];
    const Vec at = place == "rm_hall" ? Vec{700, 500} : Vec{100, 50};
    const std::string small = Join("spr_", name);
    parent.Add({.name = small, .kind = Kind::Picture, .at = at, .size = {60, 60}});
    parent.Add({.name = Join(small, "_big"), .kind = Kind::Picture, .at = {5, 7}, .size = {300, 400}});
    rules.notes.Add(small, "bbt_note", [this] { ++read; });
  }
  void OpenDesk() {
    house.closeups.Open("zz_desk");
    platform.Advance(1);
  }
  bool IsPutBack(std::string_view note) {
    // Growing moves the big picture, so its old place is checked along with alpha, input and the
    // lock.
    const Object small = platform.scene[note], big = platform.scene[Join(note, "_big")];
    return !rules.notes.IsOpen() && small.Alpha() == 1 && small.Input() && big.Alpha() == 0 && !big.Input() &&
           big.Position() == Vec{5, 7} && !house.locks.IsLocked();
  }

  StoryHouse& house = GetChapter();
  Ui& ui = house.ui;
  GameRules& rules = house.rules;
  int read = 0;
};

TEST(Notes, GrowFromTheirPlaceAndAPressAnywherePutsThemBack) {
  Reading reading;
  reading.OpenDesk();
  const Object big = reading.platform.scene["spr_letter_big"];
  reading.ClickOn("spr_letter", 0);
  EXPECT_EQ(big.Position(), (Vec{100, 50}));
  // The hand is held just while the paper grows: locked and not yet open at 0 seconds, open and
  // free after 0.5.
  EXPECT_TRUE(reading.house.locks.IsLocked() && !reading.rules.notes.IsOpen());
  reading.platform.Advance(0.5);
  EXPECT_EQ(big.Position(), (Vec{5, 7}));
  EXPECT_EQ(reading.platform.scene["txt_int_blackbartext"].Text(), "bbt_note");
  EXPECT_TRUE(reading.rules.notes.IsOpen() && !reading.house.locks.IsLocked());

  reading.platform.pointer.Click({30, 700});
  EXPECT_TRUE(reading.rules.notes.IsOpen());
  reading.platform.Advance(0.5);
  EXPECT_TRUE(reading.IsPutBack("spr_letter"));
  EXPECT_EQ(reading.read, 1);
  EXPECT_TRUE(reading.house.closeups.IsAnyOpen());
}

TEST(Notes, TheBackKeyReadsOneAndThePaperOverItAndLeavesTheirPlaceOpen) {
  Reading reading;
  const auto press_back = [&](double seconds) {
    reading.platform.pointer.button_pressed.Send(Button::Escape);
    reading.platform.Advance(seconds);
  };
  reading.OpenDesk();
  reading.ClickOn("spr_letter");
  reading.ui.objective.Set("enter_mansion");
  reading.platform.Advance(4);
  press_back(1);
  EXPECT_FALSE(reading.ui.objective_panel.IsShown());
  EXPECT_TRUE(reading.rules.notes.IsOpen());
  // This press starts the way back. The next one comes 0.1 seconds later and must neither close
  // the desk nor bring up the options.
  press_back(0.1);
  press_back(1);  // it is still on its way back
  EXPECT_TRUE(reading.IsPutBack("spr_letter"));
  EXPECT_EQ(reading.read, 1);
  EXPECT_TRUE(reading.house.closeups.IsAnyOpen());
  EXPECT_FALSE(reading.ui.window.Top());
}

TEST(Notes, LeftOpenCountAsReadAndGoBackWithTheirPlaceSoThatItemsWorkAgain) {
  Reading reading;
  const Object item = reading.ui.top.Add({.name = "item", .at = {300, 300}, .area = Rect{0, 0, 9, 9}});
  struct Case {
    const char* what;
    const char* note;
    std::function<void()> leave;
    double reading = 0.5;
  };
  // The journey stands last, because it leaves the hall where the photo lies and no case goes back
  // there.
  const Case cases[] = {
      {"its close-up closes", "spr_letter", [&] { reading.house.closeups.Close(); }},
      {"the panel of an item opens", "spr_photo", [&] { reading.rules.items.Open("inv_box"); }},
      {"its close-up closes while it still grows", "spr_letter", [&] { reading.house.closeups.Close(); },
       0.1},
      {"the player travels", "spr_photo", [&] { reading.house.rooms.GoTo("rm_cellar"); }},
  };
  int read = 0;
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    // The std::string makes this a comparison of the text; two const char* would be compared by
    // address.
    if (one.note == std::string("spr_letter")) reading.OpenDesk();
    reading.ClickOn(one.note, one.reading);
    // After 0.1 seconds the paper still grows and the item can still be used; after 0.5 it is open
    // and covers it.
    EXPECT_EQ(reading.house.LiesOn(item, item, {}), one.reading < 0.3);
    one.leave();
    reading.platform.Advance(1);
    EXPECT_TRUE(reading.IsPutBack(one.note));
    EXPECT_EQ(reading.read, ++read);
    EXPECT_TRUE(reading.house.LiesOn(item, item, {}));
    reading.rules.items.Close();
    reading.platform.Advance(1);
  }
}

}  // namespace
}  // namespace wendlecott
