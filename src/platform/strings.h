// The string tables: every text that a player reads, by its id.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/log.h"

namespace wendlecott {

// Calls `add` with each line "id = text" of a table, and with its place in there; "\n" in a text starts a new
// line, "#" starts a comment line. A line that is none of these is a mistake.
using TakeLine = std::function<void(std::string id, std::string text, const std::string& place)>;
void ReadTable(const std::filesystem::path& file, Log& log, const TakeLine& add);

class Strings {
 public:
  explicit Strings(Log& log) : log_(log) {}

  // Adds the texts of a table, a folder with a subfolder for each language; a later table replaces the
  // texts of earlier ones. What a language lacks stays English.
  // Files end in .txt.
  void Load(const std::filesystem::path& table, std::string_view language);
  // One text, in place of the one that its id had.
  void Add(std::string_view id, std::string_view text) { texts_.insert_or_assign(std::string(id), text); }

  bool Has(std::string_view id) const;
  // The text with "%0" to "%9" replaced by the parameters. A missing id is a mistake of the content and gives
  // the id itself. Every id has an underscore; words without one are no id, and stand for themselves.
  std::string Get(std::string_view id, const std::vector<std::string>& parameters = {}) const;

 private:
  bool LoadFolder(const std::filesystem::path& folder);

  Log& log_;
  std::map<std::string, std::string, std::less<>> texts_;
};

}  // namespace wendlecott
