// The saved record of a player: how the game is set, and for each kind of progress which story events have
// happened. The scene is never saved; it is rebuilt from these events.
#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>

#include "platform/value.h"

namespace wendlecott {

// The main story, the bonus chapter and the replays.
enum class ProgressType { Std, Ext, Scr };
constexpr std::array<std::string_view, 3> progress_types = {"std", "ext", "scr"};

enum class GameMode { Casual, Advanced, Hardcore, Custom };

struct EventRecord {
  bool done = false;
  bool start = false;
  // What the owner of the event keeps there: a puzzle's board, found objects, a saved charge.
  Value state = {};
};

struct ProgressTable {
  bool gamestart = false;
  bool gamewin = false;  // outlives a reset
  std::string chapter;
  std::string currentroom;
  double hinttimer = 0;
  std::map<std::string, EventRecord, std::less<>> events;
  Value more;  // fields of the rules: the diary, the replays won
};

struct CustomMode {
  static constexpr double shortest_time = 15, longest_time = 90;  // of a recharge, in seconds
  bool skip = true;
  bool hint = true;
  bool cursor = true;
  bool plus_inv = true;
  bool sparkle_area = true;
  bool tutorial = true;
  bool tasks = true;
  bool text = true;
  double hint_value = 60;
  double skip_value = 60;
};

struct ProfileState {
  std::string project_name;
  std::string project_version;
  GameMode gamemode = GameMode::Casual;
  CustomMode gamemode_custom;
  bool inventory_autohide = false;
  ProgressType currentprogress = ProgressType::Std;
  std::array<ProgressTable, 3> progress;
  Value more;  // fields of the rules: achievements, collections, tutorial, objective

  ProgressTable& Of(ProgressType type) { return progress[static_cast<std::size_t>(type)]; }
  ProgressTable& Current() { return Of(currentprogress); }
};

// A new player's record.
ProfileState FreshProfile();
// The same record, on the way to a place.
ProfileState GoingTo(ProfileState record, ProgressType type, std::string_view chapter, std::string_view room);
// Starts one kind of progress anew. With `keep_win` a won game stays won.
void ResetProgress(ProfileState& profile, ProgressType type, bool keep_win);

Value ToValue(const ProfileState& profile);
// Every field is checked; what is missing or out of range gets its default.
ProfileState ProfileFrom(const Value& value);

}  // namespace wendlecott
