/*
 * Finds the player's folder and puts a file there under a prefixed name. Copying an existing file
 * is a case of writing a new one: CopyTo hands WriteTo a writer that copies, and WriteTo asks
 * PlaceOf for the folder, lets the writer fill a ".part" file and renames that at the end.
 * Failures come back as a CopyResult, as the file system calls here report through an error code.
 */
#include "platform/user_files.h"

#include <cstdlib>
#include <fstream>
#include <string>

namespace wendlecott {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view copy_prefix = "wendlecott-";  // no file of the player's own is called so

std::string FromEnvironment(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

// The desktop's name for it, and its own where the desktop says nothing.
struct FolderName {
  std::string variable;
  const char* usual;
};
const FolderName folder_names[] = {{"XDG_DOCUMENTS_DIR", "Documents"}, {"XDG_PICTURES_DIR", "Pictures"}};

// The desktop keeps it in lines like  XDG_DOCUMENTS_DIR="$HOME/Documents"
fs::path ReadUserDirs(const fs::path& home, const std::string& variable) {
  const std::string config = FromEnvironment("XDG_CONFIG_HOME");
  std::ifstream file((config.empty() ? home / ".config" : fs::path(config)) / "user-dirs.dirs");
  const std::string begin = variable + "=\"";
  constexpr std::string_view home_sign = "$HOME/";
  for (std::string line; std::getline(file, line);) {
    const std::size_t end = line.rfind('"');
    // A line whose only quote is the opening one has its last quote at begin.size() - 1, so it is
    // passed over instead of giving a negative length.
    if (!line.starts_with(begin) || end < begin.size()) continue;
    const std::string folder = line.substr(begin.size(), end - begin.size());
    return folder.starts_with(home_sign) ? home / folder.substr(home_sign.size()) : fs::path(folder);
  }
  return {};
}

}  // namespace

fs::path PlaceOf(UserFolder folder) {
  const auto& [variable, usual] = folder_names[static_cast<std::size_t>(folder)];
  // The environment goes before the desktop's file, and that before the usual name. A relative
  // path counts as no answer in both.
  if (const fs::path told = FromEnvironment(variable.c_str()); told.is_absolute()) return told;
  const fs::path home = FromEnvironment("HOME");
  if (home.empty()) return {};
  const fs::path chosen = ReadUserDirs(home, variable);
  return chosen.is_absolute() ? chosen : home / usual;
}

Copy CopyTo(UserFolder folder, const fs::path& file) {
  std::error_code error;
  if (!fs::is_regular_file(file, error)) return {CopyResult::NoSuchFile};
  return WriteTo(folder, file.filename(), [&](const fs::path& place) {
    return fs::copy_file(file, place, fs::copy_options::overwrite_existing, error);
  });
}

Copy WriteTo(UserFolder wanted, const fs::path& name, const Writer& write) {
  const fs::path folder = PlaceOf(wanted);
  if (folder.empty()) return {CopyResult::Refused};
  const fs::path place = folder / (std::string(copy_prefix) + name.string());
  // The half file lies in the same folder, so the rename stays within one file system and replaces
  // an earlier copy in one step.
  fs::path half = place;
  half += ".part";
  std::error_code error;
  // An error here is not looked at: without the folder the writer can't open its file, and the
  // answer is Refused.
  fs::create_directories(folder, error);
  // A full disk must not leave half a picture under the real name.
  if (write(half)) {
    fs::rename(half, place, error);
    if (!error) return {CopyResult::Copied, place};
  }
  fs::remove(half, error);
  return {CopyResult::Refused, place};
}

}  // namespace wendlecott
