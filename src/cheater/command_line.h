// What a developer types into the console, as commands. Several stand in one line, parted by ";":
//   GotoRoom("rm_hall")     calls a function
//   spr_hall_key.alpha = 1  sets a property of an object, or one of the game
//   spr_hall_key.alpha      tells what it is
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/value.h"

namespace wendlecott {

struct Command {
  enum class Kind { Call, Set, Tell };
  Kind kind = Kind::Tell;
  std::string owner = {};  // the object of a property; none when it is the game's own
  std::string name = {};   // of the function or the property
  std::vector<Value> values = {};

  friend bool operator==(const Command&, const Command&) = default;
};

constexpr std::size_t longest_command_line = 200;

// Nothing when any part of the line isn't written as a command.
std::optional<std::vector<Command>> ReadCommandLine(std::string_view line);

}  // namespace wendlecott
