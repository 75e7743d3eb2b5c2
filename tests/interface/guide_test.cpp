// The strategy guide as a player reads it, and its files.
#include "interface/guide.h"

#include <gtest/gtest.h>

#include "core/house.h"
#include "platform/folder.h"

namespace wendlecott {
namespace {

// Two chapters hold three pages in all, hence the /3 in the tests; the contents page counts as
// none of them.
constexpr const char* small_guide = R"(<guide title="Contents">
  <cover things="pictures/things/guide_cover_1.svg">The cover</cover>
  <chapter title="The hall">
    <page><step>Take the
        key.</step><step>Open the door.</step></page>
    <page><step>Look.</step><picture things="pictures/things/key.svg + pictures/things/door.svg">The door</picture></page>
  </chapter>
  <chapter title="The cellar"><page><step>Go down.</step></page></chapter>
</guide>)";

// The folder comes first and so is destroyed last, after the program that may read guide files
// from it.
struct GuideBook : testing::Test {
  Folder folder;
  Program program;
  Platform& platform = program.platform;
  House* house = nullptr;
  std::unique_ptr<WindowStack> windows;
  std::unique_ptr<StrategyGuide> guide;

  // Starts the chapter with these words in its guide, or with the game's own.
  void Begin(const char* words = nullptr) {
    program.game.Start("level1");
    platform.Advance(1);
    if (words) {
      folder.Write("guide/en/level1.xml", words);
      for (const char* thing : {"guide_cover_1", "key", "door"}) {
        folder.Write(Join("pictures/things/", thing, ".svg"), "");
      }
      // Set only after the chapter has started from the assets it had; what is read from here on
      // comes from the folder, which holds nothing but the guide and its three pictures.
      platform.options.assets = folder.path;
    }
    house = &program.GetChapter();
    windows = std::make_unique<WindowStack>(*house);
    guide = std::make_unique<StrategyGuide>(*house);
    guide->windows = windows.get();
    guide->Add(21);
    windows->Add(WindowStack::usual_depth);
  }
  void TearDown() override {
    // The guide goes before the stack it points to, and both before the log is checked, so that a
    // mistake reported while they are destroyed counts too.
    guide.reset();
    windows.reset();
    EXPECT_EQ(platform.log.Mistakes(), Trace{});
  }
  void Click(std::string_view button) {
    platform.pointer.Click(house->scene[Join("btn_int_strategy_guide_button_", button)].OnField());
    platform.Advance(0.5);
  }
  // What stands above the text and below the pictures.
  std::string Shown() {
    // The contents page has no count, so its result ends in a space: "Contents ".
    return Join(house->scene["txt_int_strategy_guide_title"].Text(), " ",
                house->scene["txt_int_strategy_guide_count"].Text());
  }
};

TEST_F(GuideBook, IsReadInACircleAndOpensWhereItWasLeft) {
  Begin(small_guide);
  guide->Show();
  EXPECT_TRUE(guide->IsOpen());
  EXPECT_FALSE(house->scene["rm_hall"].Active());
  platform.Advance(1);
  Trace read = {Shown()};
  // Four steps forward pass the last page and reach the contents; one back from there lands on
  // page 3, so both ends of the circle are crossed.
  for (const char* button : {"next", "next", "next", "next", "prev", "toc", "next", "next"}) {
    Click(button);
    read.push_back(Shown());
  }
  EXPECT_EQ(read, (Trace{"Contents ", "The hall 1/3", "The hall 2/3", "The cellar 3/3", "Contents ",
                         "The cellar 3/3", "Contents ", "The hall 1/3", "The hall 2/3"}));
  Click("close");
  EXPECT_FALSE(guide->IsOpen());
  EXPECT_TRUE(house->scene["rm_hall"].Active());
  platform.Advance(1);

  // Kept under the chapter's name. Show without a page then opens at it.
  EXPECT_EQ(house->profile().more["strategy_guide_page"]["level1"], Value(2));
  guide->Show();
  EXPECT_EQ(Shown(), "The hall 2/3");
}

TEST_F(GuideBook, TurnsToTheLastPageThatWasAskedFor) {
  Begin(small_guide);
  guide->Show(StrategyGuide::contents);
  platform.Advance(1);
  platform.pointer.Click(house->scene["obj_int_strategy_guide_toc_chapter_2"].OnField());
  platform.Advance(0.1);
  // Only 0.1 seconds after chapter 2 was asked for: back from its page 3 gives 2, whereas back
  // from the contents would give 3.
  platform.pointer.Click(house->scene["btn_int_strategy_guide_button_prev"].OnField());
  platform.Advance(1);
  EXPECT_EQ(Shown(), "The hall 2/3");
}

TEST_F(GuideBook, APictureIsEnlargedAndFliesBack) {
  Begin(small_guide);
  guide->Show(2);
  platform.Advance(1);
  const Object picture = house->scene["obj_int_strategy_guide_page_image_1"];
  platform.pointer.Click(picture.OnField());
  platform.Advance(0.5);
  EXPECT_EQ(windows->Top(), house->scene["wnd_int_strategy_guide_image"]);
  platform.pointer.Click({512, 384});
  platform.Advance(0.1);
  // A tenth of a second is enough for the window to leave the stack. The click closes the picture
  // alone and not the guide.
  EXPECT_FALSE(windows->Top());
  platform.Advance(0.5);
  EXPECT_TRUE(guide->IsOpen());
}

TEST_F(GuideBook, SaysWhenItCannotBeRead) {
  std::string told;
  // Set before Begin, so that no moment of reading escapes it. TearDown still expects no Mistakes,
  // so the report reaches the sink without counting as one.
  platform.log.sink = [&told](std::string_view line) { told += line; };
  Begin("<guide><chapter title='The hall'><page>");
  guide->Show();
  platform.Advance(1);
  EXPECT_NE(told.find("level1.xml can't be read"), std::string::npos) << told;
  EXPECT_EQ(Shown(), "Strategy Guide ");
  // Without a page to turn to, next must do no harm and close must still close.
  Click("next");
  Click("close");
  EXPECT_FALSE(guide->IsOpen());
}

TEST(GuideFiles, AreRefusedWhenTheyAreDamaged) {
  const Folder folder;
  const auto mistake = [&](const std::string& words) {
    folder.Write("guide.xml", words);
    // An empty mistake means that the file was accepted.
    return ReadGuide(folder.path / "guide.xml").mistake;
  };
  const auto times = [](int count, const std::string& text) {
    std::string all;
    while (count-- > 0) all += text;
    return all;
  };
  const std::string page = "<chapter title='A'><page><step>Go.</step></page></chapter>";
  EXPECT_EQ(mistake("<guide>" + times(10, page) + "</guide>"), "");
  EXPECT_NE(mistake("<guide>" + times(11, page) + "</guide>"), "");
  EXPECT_NE(
      mistake("<guide><chapter title='A'><page>" + times(7, "<picture/>") + "</page></chapter></guide>"), "");
  EXPECT_NE(mistake("<guide/>"), "");
  EXPECT_NE(mistake("<other>" + page + "</other>"), "");
  EXPECT_NE(mistake("<guide>" + page), "");
  EXPECT_NE(ReadGuide(folder.path / "nowhere.xml").mistake, "");
}

TEST_F(GuideBook, OfTheGameHasRoomForItsWords) {
  Begin();
  guide->Show(1);
  int pages = 0;
  // Runs until next leads round from the last page to the contents, whose count has no slash.
  for (platform.Advance(1); Shown().find('/') != std::string::npos; Click("next"), ++pages) {
    for (const Object& text : house->scene["obj_int_strategy_guide_page"].Children()) {
      // OnField gives the middle of the text, so half its height is added to find its lower edge.
      EXPECT_LT(text.OnField().y + text.Size().y / 2, 640) << Shown() << ": " << text.Text();
    }
  }
  // Without a page the loop would check nothing and pass.
  EXPECT_GT(pages, 0);
}

}  // namespace
}  // namespace wendlecott
