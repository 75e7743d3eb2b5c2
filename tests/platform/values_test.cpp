/*
 * Checks values that go to JSON text and back, and texts that are looked up by key in translated
 * files. The value tests need no files: they compare what is read with what was written, or ask a
 * value for a kind it isn't. The text tests write small files into a folder, load them and look at
 * both the texts and the mistakes in the log. Loading adds to what was loaded before, so the order
 * of the calls matters there.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "platform/folder.h"
#include "platform/strings.h"
#include "platform/value.h"

namespace wendlecott {
namespace {

TEST(Values, ComeBackFromTheirFileFormAsTheyWere) {
  Value value;
  value["text"] = "Zoë said \"no\"\n\t\\";
  value["fraction"] = 0.1;
  value["large"] = 1e300;
  value["whole"] = -12;
  value["flag"] = false;
  value["nothing"];
  value["list"] = Value::List{1, "two", Value::Record{{"three", 3}}, Value::List{}};
  EXPECT_EQ(FromJson(ToJson(value)), value);
}

TEST(Values, OfAnotherKindGiveTheFallback) {
  const Value text = "7", number = 7.5, large = 1e20;
  EXPECT_EQ(text.Number(3), 3);
  EXPECT_EQ(number.Text("none"), "none");
  EXPECT_TRUE(number.Flag(true));
  // Takes the lowest, the highest and the fallback. A fraction, a number too large for an int and
  // 11 all give the fallback 4, while the upper bound 10 itself is allowed.
  EXPECT_EQ(number.Whole(0, 10, 4), 4);
  EXPECT_EQ(large.Whole(0, 10, 4), 4);
  EXPECT_EQ(Value(11).Whole(0, 10, 4), 4);
  EXPECT_EQ(Value(10).Whole(0, 10, 4), 10);
  EXPECT_TRUE(text["field"]["of a field"].IsNothing());
}

TEST(Values, AreNotReadFromBrokenText) {
  // A reader that calls itself for each bracket without a limit would run out of stack here.
  const std::string deep(1'000'000, '[');
  for (const std::string& text : {std::string(), std::string("{\"a\": 1"), std::string("{\"a\": 1}}"), deep,
                                  std::string("1e999"), std::string("\"\xff\""), std::string("nan")}) {
    EXPECT_FALSE(FromJson(text)) << text.substr(0, 20);
  }
}

TEST(Values, ThatNoFileCanHoldAreWrittenAsNothing) {
  Value value;
  value["endless"] = INFINITY;
  value["no number"] = NAN;
  value["bytes"] = "\xff";
  Value* inner = &value["deep"];
  for (int depth = 0; depth < 1000; ++depth) inner = &(*inner)["deeper"];
  const auto read = FromJson(ToJson(value));
  ASSERT_TRUE(read);
  EXPECT_TRUE((*read)["endless"].IsNothing());
  EXPECT_TRUE((*read)["no number"].IsNothing());
}

struct Texts : testing::Test {
  Folder folder;
  // Stands before the strings, which are given it when they are made.
  Log log;
  Strings strings{log};
};

TEST_F(Texts, StayEnglishWhereATranslationLacksThem) {
  // Only the first sign divides a line, so the text keeps "Quit = end". The written \n becomes a
  // line break, and the carriage return at the end goes.
  folder.Write("main/en/a.txt", "# The menu\nplay = Play\nquit = Quit = end\n\nlines=one\\ntwo\r\n");
  folder.Write("main/de/a.txt", "play = Spielen\n");
  folder.Write("more/en/a.txt", "quit = Leave\n");
  strings.Load(folder.path / "main", "de");
  EXPECT_EQ(strings.Get("play"), "Spielen");
  EXPECT_EQ(strings.Get("quit"), "Quit = end");
  EXPECT_EQ(strings.Get("lines"), "one\ntwo");
  strings.Load(folder.path / "more", "de");
  EXPECT_EQ(strings.Get("quit"), "Leave");
  EXPECT_TRUE(log.Mistakes().empty());
}

TEST_F(Texts, TakeTheirParametersOnce) {
  folder.Write("en/a.txt", "found = %1 of %0, 100%, %7 %\n");
  strings.Load(folder.path, "en");
  // The "%1" put in for %0 is not filled in again with "2". Marks without a parameter stay as they
  // are.
  EXPECT_EQ(strings.Get("found", {"%1", "2"}), "2 of %1, 100%, %7 %");
}

TEST_F(Texts, ThatAreMissingAreMistakesAndWordsStandForThemselves) {
  EXPECT_EQ(strings.Get("A park"), "A park");
  EXPECT_TRUE(log.Mistakes().empty());
  EXPECT_EQ(strings.Get("pop_nowhere"), "pop_nowhere");
  EXPECT_EQ(log.Mistakes().size(), 1);
}

TEST_F(Texts, ThatAreMissingOrDoubleInTheirFilesAreMistakes) {
  strings.Load(folder.path / "nowhere", "en");
  folder.Write("en/a.txt", "play = Play\nno sign here\nplay = Go\n");
  strings.Load(folder.path, "en");
  // The folder that isn't there, the line without a sign and the second "play".
  EXPECT_EQ(log.Mistakes().size(), 3);
}

}  // namespace
}  // namespace wendlecott
