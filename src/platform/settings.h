// What the player has set for all profiles: volumes, screen and cursor. Kept in "settings.json" of the data
// folder, beside the options that a player may write there by hand.
#pragma once

#include <filesystem>
#include <string_view>

#include "platform/log.h"
#include "platform/value.h"

namespace wendlecott {

constexpr const char* settings_file = "settings.json";

class Settings {
 public:
  // An empty folder name keeps everything in memory only.
  Settings(Log& log, std::filesystem::path folder);

  const Value& operator[](std::string_view name) const { return values_[name]; }
  void Set(std::string_view name, Value value) { values_[name] = std::move(value); }
  // False when the disk refused; it is told once.
  bool Save();

 private:
  Log& log_;
  std::filesystem::path file_;
  Value values_;
};

}  // namespace wendlecott
