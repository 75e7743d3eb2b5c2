#include "platform/recordings.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <cstring>

#include "platform/files.h"

namespace wendlecott {

namespace fs = std::filesystem;

namespace {

// By the channels of the mixer. Voices aren't recorded, their text speaks.
constexpr std::array<std::string_view, sound_channel_count> folders = {"sounds", "sounds/ambience", "music",
                                                                       "sounds"};

}  // namespace

fs::path Recordings::Find(Channel channel, std::string_view name) const {
  if (name.empty()) return {};
  fs::path file = assets_ / folders[static_cast<std::size_t>(channel)] / name;
  return fs::exists(file += ".ogg") ? file : fs::path();
}

// The first page of an OGG file tells the samples of a second, the last one how many there are up to its end.
double Recordings::SecondsOf(const fs::path& recording) {
  constexpr std::size_t rate_at = 40, count_at = 6;
  const std::string bytes = ReadWhole(recording);
  const std::size_t last = bytes.rfind("OggS");
  std::uint32_t rate = 0;
  std::int64_t count = 0;
  if (last == bytes.npos || bytes.size() < std::max(last + count_at + sizeof count, rate_at + sizeof rate))
    return 0;
  std::memcpy(&rate, &bytes[rate_at], sizeof rate);
  std::memcpy(&count, &bytes[last + count_at], sizeof count);
  return rate > 0 && count > 0 ? static_cast<double>(count) / rate : 0;
}

}  // namespace wendlecott
