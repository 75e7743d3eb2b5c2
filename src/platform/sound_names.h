// The game names far more sounds than there are recordings: tables find one by the words of the name.
#pragma once

#include <array>
#include <filesystem>
#include <istream>
#include <string>
#include <string_view>
#include <vector>

namespace wendlecott {

enum class Channel { Effects, Ambience, Music, Voice };
constexpr int sound_channel_count = 4;

// Each line of a table is "words = file", "* = file" is for the rest, and "#" begins a remark. A name is
// split at "_" and between letters and digits; its folders do not count. A line fits when each of its words
// is one of the name's or ends one: "key" fits "use_doorkey". The line with the most letters wins, of equals
// the first.
class SoundNames {
 public:
  struct Line {
    std::vector<std::string> words;
    std::size_t letters;
    std::string file;
  };

  SoundNames() = default;
  explicit SoundNames(std::istream& table);

  // Null when nothing fits.
  const Line* LineFor(std::string_view name) const;
  // Empty when nothing fits.
  std::string_view Find(std::string_view name) const;

 private:
  std::vector<Line> lines_;
};

// The recordings below the assets folder, each kind of sound with a folder and a table of its own.
class Recordings {
 public:
  Recordings() = default;
  explicit Recordings(std::filesystem::path assets);

  // Empty when there is none.
  std::filesystem::path Find(Channel channel, std::string_view name) const;
  // Whether only the line for the rest fits.
  bool IsUnknown(Channel channel, std::string_view name) const;
  const SoundNames& NamesOf(Channel channel) const { return names_[static_cast<std::size_t>(channel)]; }
  // 0 when there is none.
  static double SecondsOf(const std::filesystem::path& recording);

 private:
  std::filesystem::path assets_;
  std::array<SoundNames, sound_channel_count> names_;
};

}  // namespace wendlecott
