// Names of scene objects and events: a kind, an underscore, and the name itself, which may hold more of them.
#pragma once

#include <string>
#include <string_view>

namespace wendlecott {

// "rm" of "rm_park"; empty when there is no underscore.
inline std::string_view GetObjectPrefix(std::string_view name) {
  const std::size_t line = name.find('_');
  return line == std::string_view::npos ? std::string_view() : name.substr(0, line);
}

// "inv_wallet" of "deploy_inv_wallet"; empty when there is no underscore.
inline std::string_view GetObjectName(std::string_view name) {
  const std::size_t line = name.find('_');
  return line == std::string_view::npos ? std::string_view() : name.substr(line + 1);
}

// Names are put together from texts of all kinds.
template <typename... Parts>
std::string Join(const Parts&... parts) {
  std::string whole;
  (whole.append(std::string_view(parts)), ...);
  return whole;
}

// "bar_scr": what the replay of "bar" is called.
constexpr std::string_view replay_ending = "_scr";
inline std::string AsReplay(std::string_view name) {
  return Join(name, replay_ending);
}
// "bar" of both.
inline std::string_view WithoutReplay(std::string_view name) {
  return name.ends_with(replay_ending) ? name.substr(0, name.size() - replay_ending.size()) : name;
}

// "gzz_park_roses": of the way to a close-up, which lies in a room or in another close-up.
inline std::string GateToCloseUp(std::string_view place, std::string_view closeup) {
  return Join("gzz_", place, "_", closeup);
}

// The button in the corner of each close-up that closes it.
inline std::string CrossOf(std::string_view closeup) {
  return Join("obj_int_frame_subroom_button_", closeup);
}

}  // namespace wendlecott
