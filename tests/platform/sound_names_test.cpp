/*
 * Checks how a table of words and files turns the name of a sound into a recording, and that the
 * tables of the game name recordings that exist. The first test feeds a small table from a string,
 * the second reads the real ones from the assets.
 */
#include "platform/sound_names.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "platform/options.h"

namespace wendlecott {
namespace {

TEST(SoundNames, TheMostFittingWordsWin) {
  std::istringstream table(
      "# things\n"
      "* = quiet\n"
      "key = key  # turned\r\n"
      "metal = clang\n"
      "metal door = iron_door\n"
      "door = door\n"
      "track1 = march\n"
      "track 11 = waltz\n"
      "ring = jingle\n"
      "spring=boing\n"
      "silence =\n");
  const SoundNames names(table);
  // Folders don't count, so door/aud_lamp stays quiet. A word may end a longer one, as key does in
  // doorkey3, but not begin it, as in keyhole. The star catches the rest.
  const struct {
    const char* name;
    const char* file;
  } cases[] = {
      {"levels/common/audio/level1/aud_use_doorkey3_kitchen", "key"},
      {"aud_keyhole", "quiet"},
      {"door/aud_lamp", "quiet"},
      {"aud_xx_door_metal1", "iron_door"},
      {"aud_key_metal", "clang"},
      {"aud_key_box_ring_door", "door"},
      {"aud_use_spring_basement", "boing"},
      {"mus_env/aud_track11_mus_env", "waltz"},
      {"track_1", "march"},
      {"track_111", "quiet"},
      {"aud_silence", ""},
      {"", "quiet"},
  };
  for (const auto& one : cases) EXPECT_EQ(names.Find(one.name), one.file) << one.name;
  // Without a table there is no star either.
  EXPECT_EQ(SoundNames().Find("aud_door"), "");
}

TEST(SoundNames, EveryLineOfTheGamesTablesHasItsRecording) {
  const std::filesystem::path assets = Options().assets;
  for (const char* folder : {"sounds", "sounds/ambience", "music"}) {
    std::ifstream table(assets / folder / "names.txt");
    int lines = 0;
    for (std::string line; std::getline(table, line);) {
      line.resize(std::min(line.find('#'), line.size()));
      std::string file;
      if (const auto sign = line.find('='); sign != line.npos)
        std::istringstream(line.substr(sign + 1)) >> file;
      // Passes over comments and sounds meant to be silent.
      if (file.empty()) continue;
      ++lines;
      EXPECT_GT(Recordings::SecondsOf(assets / folder / (file + ".ogg")), 0) << line;
    }
    // A missing table would otherwise pass unnoticed.
    EXPECT_GT(lines, 0) << folder;
  }
}

}  // namespace
}  // namespace wendlecott
