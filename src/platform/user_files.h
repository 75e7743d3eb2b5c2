// Gives the player a picture or a piece of music of the game, as a file among their own documents.
#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

namespace wendlecott {

// Where the player keeps documents, as the desktop says. Empty when the player has no home.
std::filesystem::path DocumentsFolder();

// The file of that name below a folder, whatever its ending. Empty when there is none.
std::filesystem::path FindFile(const std::filesystem::path& folder, std::string_view name);

enum class CopyResult { Copied, NoSuchFile, Refused };
struct Copy {
  CopyResult result;
  std::filesystem::path place = {};  // of the copy, or where it should have gone
};
// An earlier copy of the same file is replaced.
Copy CopyToDocuments(const std::filesystem::path& file);
// The same for a file that is only made now; `write` puts it where it is told, and answers whether that went
// well.
using Writer = std::function<bool(const std::filesystem::path& place)>;
Copy WriteToDocuments(const std::filesystem::path& name, const Writer& write);

}  // namespace wendlecott
