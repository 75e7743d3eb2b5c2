/*
 * Reads tables of texts and hands the texts out by id. Load goes through the folder for English
 * and then the one for the language, and each passes its lines from ReadTable to Add, so that a
 * later text replaces an earlier one. Get fills the parameters into a text when it is asked for.
 */
#include "platform/strings.h"

#include <algorithm>
#include <fstream>
#include <set>

namespace wendlecott {

namespace {

std::string_view Trim(std::string_view text) {
  const auto first = text.find_first_not_of(" \t\r");
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

// "\n" written out in a text starts a new line.
std::string WithLineEnds(std::string_view text) {
  std::string result;
  for (std::size_t at = text.find("\\n"); at != text.npos; at = text.find("\\n")) {
    result.append(text.substr(0, at)).push_back('\n');
    text.remove_prefix(at + 2);
  }
  return result.append(text);
}

}  // namespace

// The first "=" divides a line, so a text may hold more of them, and also a "#" or nothing at all.
// Blank lines and comments count in the number, which keeps the place true to the file.
void ReadTable(const std::filesystem::path& file, Log& log, const TakeLine& add) {
  std::ifstream in(file);
  std::string line;
  for (int number = 1; std::getline(in, line); ++number) {
    const std::string_view entry = Trim(line);
    if (entry.empty() || entry.front() == '#') continue;
    const auto sign = entry.find('=');
    const std::string_view id = Trim(entry.substr(0, sign));
    const std::string place = file.string() + ":" + std::to_string(number) + ": ";
    if (sign == entry.npos || id.empty()) {
      log.Mistake(place + "a line must be \"id = text\"");
    } else {
      add(std::string(id), WithLineEnds(Trim(entry.substr(sign + 1))), place);
    }
  }
}

void Strings::Load(const std::filesystem::path& table, std::string_view language) {
  // English first: it stays where a translation lacks a text.
  const bool english = LoadFolder(table / "en");
  const bool translated = language != "en" && LoadFolder(table / language);
  if (!english && !translated) log_.Mistake("There are no texts in " + table.string());
}

bool Strings::LoadFolder(const std::filesystem::path& folder) {
  // With the error code a folder that is not there gives no entries instead of an exception, and
  // Load decides whether that matters.
  std::error_code error;
  std::vector<std::filesystem::path> files;
  for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
    if (entry.path().extension() == ".txt") files.push_back(entry.path());
  }
  // A folder lists its files in no certain order. Sorted, the same text wins each time when two
  // files share an id.
  std::sort(files.begin(), files.end());

  // Starts empty for each folder: a translation may replace an English text, but an id that comes
  // twice within one folder is reported, and its later text stays.
  std::set<std::string, std::less<>> here;
  for (const auto& file : files) {
    ReadTable(file, log_, [&](const std::string& id, const std::string& text, const std::string& place) {
      if (!here.insert(id).second) log_.Mistake(place + id + " has a text already");
      Add(id, text);
    });
  }
  return !files.empty();
}

bool Strings::Has(std::string_view id) const {
  return texts_.contains(id);
}

std::string Strings::Get(std::string_view id, const std::vector<std::string>& parameters) const {
  const auto found = texts_.find(id);
  if (found == texts_.end()) {
    if (id.find('_') != id.npos) log_.Mistake("there is no text " + std::string(id));
    return std::string(id);
  }
  const std::string& text = found->second;
  std::string result;
  for (std::size_t at = 0; at < text.size(); ++at) {
    // A sign below "0" turns into a huge number here, so one comparison with 10 rules out all that
    // are no digits. A "%1" without a parameter stays as written, and "%10" is parameter 1 before
    // a "0". Parameters are not searched for "%" themselves.
    const std::size_t number =
        text[at] == '%' && at + 1 < text.size() ? static_cast<std::size_t>(text[at + 1] - '0') : 10;
    if (number < 10 && number < parameters.size()) {
      result += parameters[number];
      ++at;
    } else {
      result += text[at];
    }
  }
  return result;
}

}  // namespace wendlecott
