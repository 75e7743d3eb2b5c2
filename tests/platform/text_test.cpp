/*
 * Checks how text is measured, broken into lines, counted and put into small letters. The layout
 * tests compare LayOut with TextWidth, so both must measure alike, while one test pins the fonts
 * to fixed numbers. Characters are counted in UTF-8, never in bytes.
 */
#include "platform/text.h"

#include <gtest/gtest.h>

namespace wendlecott {
namespace {

using Lines = std::vector<std::string>;

TEST(Text, IsBrokenAtBlanksAndLosesNothing) {
  // Exactly as wide as the first line, so a line that just fits must not be broken.
  const double width = TextWidth("the old mill", Font::Story, 20);
  // Blanks at a break vanish, those at the start stay, and a slash stays on its line. A final line
  // break adds an empty line, but empty text has none.
  const struct {
    std::string text;
    Lines lines;
  } cases[] = {
      {"the old mill", {"the old mill"}},
      {"the old mill is shut", {"the old mill", "is shut"}},
      {"the old mill\nis shut\n", {"the old mill", "is shut", ""}},
      {"the old   mills", {"the old", "mills"}},
      {"  the old", {"  the old"}},
      {"/ada/mill/key.png", {"/ada/mill/", "key.png"}},
      {"", {}},
  };
  for (const auto& [text, lines] : cases) {
    EXPECT_EQ(LayOut(text, {.font = Font::Story, .size = 20, .wrap = width}).lines, lines) << text;
  }
}

TEST(Text, BreaksAWordThatIsTooWideBetweenCharacters) {
  const std::string word = "дверьзапертаŁódź𝄞𝄞𝄞";
  // A wrap of 1 is narrower than a character, so each gets its own line.
  for (const double wrap : {1.0, 30.0, 75.0}) {
    const TextLayout layout = LayOut("a " + word, {.wrap = wrap});
    std::string all;
    for (const std::string& line : layout.lines) {
      all += line;
      EXPECT_TRUE(TextWidth(line, Font::Label, 22) <= wrap || CharacterCount(line) == 1) << line;
    }
    // Only the blank after "a" is lost.
    EXPECT_EQ(all, "a" + word);
  }
}

TEST(Text, IsAsLargeAsItsLines) {
  const TextLayout layout = LayOut("Holmgren\nand a longer line", {.font = Font::Title, .size = 40});
  EXPECT_DOUBLE_EQ(layout.size.x, TextWidth("and a longer line", Font::Title, 40));
  EXPECT_DOUBLE_EQ(layout.size.y, 2 * layout.line_height);
  EXPECT_GT(layout.line_height, 40);
}

// Places are laid out for these sizes.
TEST(Text, IsMeasuredByItsOwnFont) {
  const struct {
    Font font;
    double width, line_height, ascent;
  } cases[] = {{Font::Label, 5796, 1200, 905},
               {Font::Bold, 5847, 1200, 905},
               {Font::Story, 5261, 1140, 894},
               {Font::Title, 5678, 1140, 894}};
  for (const auto& [font, width, line_height, ascent] : cases) {
    // At size 1000, small differences between fonts show.
    const TextLayout layout = LayOut("Дверь − café", {.font = font, .size = 1000});
    EXPECT_DOUBLE_EQ(layout.size.x, width) << static_cast<int>(font);
    EXPECT_DOUBLE_EQ(layout.line_height, line_height) << static_cast<int>(font);
    EXPECT_DOUBLE_EQ(layout.ascent, ascent) << static_cast<int>(font);
  }
}

TEST(Text, IsCountedInCharactersEvenWhenItIsBroken) {
  EXPECT_EQ(CharacterCount("Zoë 𝄞"), 5);
  EXPECT_EQ(FirstCharacters("Zoë 𝄞", 3), "Zoë");
  EXPECT_EQ(FirstCharacters("Zoë", 99), "Zoë");
  // Each byte of a broken character counts as one.
  EXPECT_EQ(CharacterCount("\xf0\x9f"), 2);
  EXPECT_EQ(CharacterCount("\xc3"), 1);
}

TEST(Text, IsMadeSmallInAllAlphabetsOfThePlayers) {
  // The × lies among the capitals of its block and must stay.
  EXPECT_EQ(LowerCase("ZOË ÀÞ× ĀŁÓDŹ ŸŽ ЁЖИК ß𝄞"), "zoë àþ× āłódź ÿž ёжик ß𝄞");
}

}  // namespace
}  // namespace wendlecott
