/*
 * Finds the recording for a sound that the game names. Recordings reads the names.txt of each
 * channel's folder once, when it is built, into lines sorted by their letters. Its Find tries a
 * file with the sound's own name first, then takes the file of the first line whose words all fit.
 * Voices skip the tables.
 */
#include "platform/sound_names.h"

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <fstream>

#include "platform/files.h"

namespace wendlecott {

namespace fs = std::filesystem;

namespace {

// By the channels of the mixer.
constexpr std::array<std::string_view, sound_channel_count> folders = {"sounds", "sounds/ambience", "music",
                                                                       "sounds"};

bool IsDigit(char sign) {
  return sign >= '0' && sign <= '9';
}

// Never gives an empty word, which Fits relies on when it looks at the first sign: a new word
// begins only behind one that has signs, and an empty last one is dropped. "door12_key" gives
// "door", "12" and "key".
std::vector<std::string> Words(std::string_view text) {
  std::vector<std::string> words(1);
  for (const char sign : text) {
    std::string& word = words.back();
    const bool is_gap = sign == '_' || sign == ' ' || sign == '\t' || sign == '\r';
    if (!word.empty() && (is_gap || IsDigit(word.back()) != IsDigit(sign))) words.emplace_back();
    // Not through word, as emplace_back may have moved the words.
    if (!is_gap) words.back() += sign;
  }
  if (words.back().empty()) words.pop_back();
  return words;
}

// A number has to match as a whole, or else "1" would fit "11".
bool Fits(std::string_view word, std::string_view part_of_name) {
  return IsDigit(word.front()) ? part_of_name == word : part_of_name.ends_with(word);
}

// Voices are not recorded, their text speaks. Only their volume has a sample.
bool IsVoice(std::string_view name) {
  return name.find("_voc") != name.npos && !name.ends_with("temp_voc");
}

}  // namespace

SoundNames::SoundNames(std::istream& table) {
  for (std::string text; std::getline(table, text);) {
    text.resize(std::min(text.find('#'), text.size()));
    const std::size_t sign = text.find('=');
    if (sign == text.npos) continue;
    std::string file = text.substr(sign + 1);
    std::erase_if(file, [](char letter) { return letter == ' ' || letter == '\t' || letter == '\r'; });
    Line line{Words(std::string_view(text).substr(0, sign)), 0, std::move(file)};
    // Without words a line fits every name, and its 0 letters sort it behind all lines with words.
    if (line.words == std::vector<std::string>{"*"}) line.words.clear();
    for (const std::string& word : line.words) line.letters += word.size();
    lines_.push_back(std::move(line));
  }
  // Stable, so that lines with equally many letters keep the order of the table and LineFor can
  // take the first that fits.
  std::ranges::stable_sort(lines_, std::ranges::greater(), &Line::letters);
}

const SoundNames::Line* SoundNames::LineFor(std::string_view name) const {
  const std::vector<std::string> parts = Words(name.substr(name.rfind('/') + 1));
  const auto fits = [&parts](const Line& line) {
    return std::ranges::all_of(line.words, [&parts](const std::string& word) {
      return std::ranges::any_of(parts, [&word](const std::string& part) { return Fits(word, part); });
    });
  };
  const auto line = std::ranges::find_if(lines_, fits);
  return line == lines_.end() ? nullptr : &*line;
}

std::string_view SoundNames::Find(std::string_view name) const {
  const Line* line = LineFor(name);
  return line ? line->file : std::string_view();
}

Recordings::Recordings(fs::path assets) : assets_(std::move(assets)) {
  for (std::size_t channel = 0; channel < folders.size(); ++channel) {
    std::ifstream table(assets_ / folders[channel] / "names.txt");
    names_[channel] = SoundNames(table);
  }
}

// The stem is compared because Find prefers a recording with the sound's own name, and such a
// sound is not unknown even when no other line fits it.
bool Recordings::IsUnknown(Channel channel, std::string_view name) const {
  const SoundNames::Line* line = IsVoice(name) ? nullptr : NamesOf(channel).LineFor(name);
  return line && line->words.empty() && Find(channel, name).stem() == line->file;
}

fs::path Recordings::Find(Channel channel, std::string_view name) const {
  const auto file = [this](std::string_view folder, std::string_view recording) {
    fs::path path = assets_ / folder / recording;
    return fs::exists(path += ".ogg") ? path : fs::path();
  };
  // Voices get this far too, so one with a file of its own is found.
  if (fs::path own = file("", name); !own.empty()) return own;
  const std::string_view found = IsVoice(name) ? "" : NamesOf(channel).Find(name);
  return found.empty() ? fs::path() : file(folders[static_cast<std::size_t>(channel)], found);
}

// The first page of an OGG file tells the samples of a second, the last one how many there are up to its end.
double Recordings::SecondsOf(const fs::path& recording) {
  constexpr std::size_t rate_at = 40, count_at = 6;
  const std::string bytes = ReadWhole(recording);
  const std::size_t last = bytes.rfind("OggS");
  std::uint32_t rate = 0;
  std::int64_t count = 0;
  // Covers both copies below: 8 bytes behind the start of the last page and 4 bytes at the rate.
  // With a rate of 44100, a count of 88200 gives 2 seconds.
  if (last == bytes.npos || bytes.size() < std::max(last + count_at + sizeof count, rate_at + sizeof rate))
    return 0;
  std::memcpy(&rate, &bytes[rate_at], sizeof rate);
  std::memcpy(&count, &bytes[last + count_at], sizeof count);
  return rate > 0 && count > 0 ? static_cast<double>(count) / rate : 0;
}

}  // namespace wendlecott
