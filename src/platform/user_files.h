// Gives the player a picture or a piece of music of the game, as a file in a folder of their own.
#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

namespace wendlecott {

// Screensavers and wallpapers look for pictures in the one for pictures.
enum class UserFolder { Documents, Pictures };
// Where it lies, as the desktop says. Empty when the player has no home.
std::filesystem::path PlaceOf(UserFolder folder);

enum class CopyResult { Copied, NoSuchFile, Refused };
struct Copy {
  CopyResult result;
  std::filesystem::path place = {};  // of the copy, or where it should have gone
};
// An earlier copy of the same file is replaced.
Copy CopyTo(UserFolder folder, const std::filesystem::path& file);
// The same for a file that is only made now; `write` puts it where it is told, and answers whether that went
// well.
using Writer = std::function<bool(const std::filesystem::path& place)>;
Copy WriteTo(UserFolder folder, const std::filesystem::path& name, const Writer& write);

}  // namespace wendlecott
