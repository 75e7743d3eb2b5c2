// What a run of the program is told: by the settings file in the player's data folder, and by the command
// line, which wins.
#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace wendlecott {

std::string BuildVersion();
// Beside the program, or where it was built.
std::filesystem::path UsualAssetsFolder();
// Where a player's data lies when nothing else is said. Empty when the player has no home.
std::filesystem::path UsualDataFolder();

// The chapters of the story, the bonus chapter last. The folders of their places are called like them.
constexpr std::array<std::string_view, 4> story_chapters = {"level1", "level2", "level3", "levelext"};

// How long a button needs until it helps again, in seconds. The other game modes have times of their own.
struct RechargeTimes {
  double casual = 30;
  double advanced = 60;
};

struct Options {
  // The build.
  bool collectors = true;
  bool developer = false;
  bool editor = false;
  std::string platform = "desktop";  // or "ios", "android"
  bool IsTouch() const { return platform != "desktop"; }
  std::string device_model;
  // One phone keeps the lowest part of its screen for itself.
  bool HasNotch() const { return platform == "ios" && device_model == "iPhone X"; }
  bool tablet = false;
  std::string language = "en";
  std::string version = BuildVersion();

  // The game.
  RechargeTimes hint_seconds;
  RechargeTimes skip_seconds;
  int inventory_slots = 5;
  bool force_fullscreen = false;
  bool weak_device = false;  // heavy effects off
  std::optional<unsigned> seed;
  // Entries that a part of the game reads by name, such as "bot.speed"; empty when absent.
  std::string Entry(std::string_view name) const;
  std::map<std::string, std::string, std::less<>> entries;

  // The run.
  std::filesystem::path assets = UsualAssetsFolder();
  std::filesystem::path data;  // the player's; empty plays without saving
  bool fullscreen = false;
  int window_width = 1366;
  bool silent = false;
  std::filesystem::path picture;  // saved after picture_after seconds of the game; the program then ends
  double picture_after = 1;
  std::string chapter;  // to start in, for developers
};

struct OptionsResult {
  std::optional<Options> options = {};  // none: the program ends with the message
  std::string message = {};             // lines to show; with options they tell what could not be followed
  bool failed = false;
};

// Reads the command line without the program's name, and the settings file of the data folder that it names
// or the usual one. A wrong value on the command line ends the program; one in the settings file is told and
// left out.
OptionsResult ReadOptions(const std::vector<std::string>& arguments);
std::string HelpText();

}  // namespace wendlecott
