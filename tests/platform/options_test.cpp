/*
 * Checks how the settings file and the command line become the options of a run, and what is told
 * when either is wrong. Each test writes settings.json into its own folder if it needs one, and
 * Read then hands the arguments to ReadOptions with that folder as both data and assets. A wrong
 * argument yields no options and one line of message; a wrong entry in the file is told and
 * replaced by its default, and the run goes on.
 */
#include "platform/options.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "platform/folder.h"

namespace wendlecott {
namespace {

// The framework makes a new fixture for every test, so each starts with an empty folder and no
// settings left by another.
struct OptionsOfARun : testing::Test {
  Folder folder;

  OptionsResult Read(std::vector<std::string> arguments) {
    // These go last, so that an option tested without its value is followed by another option and
    // not by the end of the list.
    arguments.insert(arguments.end(), {"--data", folder.path.string(), "--assets", folder.path.string()});
    return ReadOptions(arguments);
  }
};

TEST_F(OptionsOfARun, ComeFromTheSettingsFileAndTheCommandLineWins) {
  // The file sets more than the command line does, to show both sides: the platform, fullscreen
  // and the seed are overruled, while developer and the slots stay as the file has them.
  folder.Write(
      "settings.json",
      R"({"language": "en", "platform": "ios", "fullscreen": true, "developer": true, "inventory-slots": 3,
      "edition": "standard", "hint-casual": 47.5, "seed": 7, "bot.speed": 5, "volume": 0.5, "data": "/elsewhere"})");
  const auto [options, message, failed] =
      Read({"--platform", "android", "--no-fullscreen", "--seed", "4294967295", "--bot.allow_skip", "false"});
  // Stops the test here when there are no options, since the lines below reach into them.
  ASSERT_TRUE(options) << message;
  EXPECT_EQ(message, "");
  EXPECT_EQ(options->platform, "android");
  EXPECT_FALSE(options->fullscreen);
  EXPECT_TRUE(options->developer);
  EXPECT_FALSE(options->collectors);
  EXPECT_EQ(options->inventory_slots, 3);
  EXPECT_EQ(options->hint_seconds.casual, 47.5);
  // The largest number of 32 bits has to pass unchanged. A detour through a signed int would spoil
  // it.
  EXPECT_EQ(options->seed, 4294967295U);
  // Entries with a dot are kept as text: the number 5 in the file comes back as "5", and one that
  // nobody set as an empty text.
  EXPECT_EQ(options->Entry("bot.speed"), "5");
  EXPECT_EQ(options->Entry("bot.allow_skip"), "false");
  EXPECT_EQ(options->Entry("bot.start"), "");
  EXPECT_EQ(options->data, folder.path);
}

TEST_F(OptionsOfARun, EndTheProgramWithOneClearLineWhenTheyAreWrong) {
  // Each row has the arguments and the pieces that the message must contain, such as the option,
  // the refused value and what is allowed. "3x" starts like a number and "nan" is read as one by
  // the usual functions, yet neither may pass.
  const struct {
    std::vector<std::string> arguments;
    std::vector<std::string> told;
  } cases[] = {
      {{"--inventory-slots", "6"}, {"--inventory-slots", "\"6\"", "1 to 5"}},
      {{"--inventory-slots", "3x"}, {"--inventory-slots", "\"3x\""}},
      {{"--hint-casual", "nan"}, {"--hint-casual", "0 to 3600"}},
      {{"--seed", "-1"}, {"--seed", "\"-1\""}},
      {{"--platform", "toaster"}, {"--platform", "\"toaster\"", "desktop, ios or android"}},
      {{"--language", "--silent"}, {"--language needs a value"}},
      {{"--no-language", "en"}, {"--no-language"}},
      {{"--colour", "red"}, {"--colour", "--help"}},
      {{"picture.png"}, {"picture.png"}},
      {{"--edition", "standard", "--chapter", "levelscr"}, {"--chapter levelscr", "--edition collectors"}},
      {{"--assets", "/nowhere at all"}, {"--assets", "/nowhere at all"}},
  };
  for (const auto& [arguments, told] : cases) {
    // Read would add a good --assets behind the bad one, so that row goes to ReadOptions directly.
    const OptionsResult result = arguments[0] == "--assets" ? ReadOptions(arguments) : Read(arguments);
    EXPECT_TRUE(result.failed);
    EXPECT_FALSE(result.options);
    EXPECT_EQ(std::ranges::count(result.message, '\n'), 0) << result.message;
    for (const std::string& part : told)
      EXPECT_NE(result.message.find(part), std::string::npos) << result.message;
  }
}

TEST_F(OptionsOfARun, AreToldAndLeftOutWhenTheSettingsFileIsWrong) {
  // Three entries are wrong in value or kind and one is good. The two line breaks expected below
  // make three lines, and the good entry still counts.
  folder.Write("settings.json", R"({"language": "xx", "inventory-slots": [1], "seed": 1.5, "silent": true})");
  OptionsResult result = Read({});
  ASSERT_TRUE(result.options);
  EXPECT_EQ(std::ranges::count(result.message, '\n'), 2) << result.message;
  EXPECT_EQ(result.options->language, "en");
  EXPECT_EQ(result.options->inventory_slots, 5);
  EXPECT_FALSE(result.options->seed);
  EXPECT_TRUE(result.options->silent);

  // A file that breaks off is damaged as a whole, but the run still gets its options.
  folder.Write("settings.json", "{\"silent\": tr");
  result = Read({});
  ASSERT_TRUE(result.options);
  EXPECT_NE(result.message.find("damaged"), std::string::npos);
}

TEST_F(OptionsOfARun, TellWhenNothingCanBeSaved) {
  folder.Write("file", "");
  // A folder cannot be made below a plain file, whatever rights the user has, so this fails for
  // the administrator too. It is a warning and not a failure: the options are there.
  const OptionsResult result = ReadOptions({"--data", (folder.path / "file/data").string(), "--assets", "/"});
  ASSERT_TRUE(result.options);
  EXPECT_NE(result.message.find("will not be saved"), std::string::npos);
}

}  // namespace
}  // namespace wendlecott
