// The recordings below the assets folder. A sound has the name of its recording, and each kind of sound a
// folder of its own.
#pragma once

#include <filesystem>
#include <string_view>

namespace wendlecott {

enum class Channel { Effects, Ambience, Music, Voice };
constexpr int sound_channel_count = 4;

class Recordings {
 public:
  Recordings() = default;
  explicit Recordings(std::filesystem::path assets) : assets_(std::move(assets)) {}

  // Empty when there is none.
  std::filesystem::path Find(Channel channel, std::string_view name) const;
  // 0 when there is none.
  static double SecondsOf(const std::filesystem::path& recording);

 private:
  std::filesystem::path assets_;
};

}  // namespace wendlecott
