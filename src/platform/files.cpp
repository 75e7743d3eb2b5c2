/*
 * Texts are written to a new file that is renamed over the old one once it is on disk. Records
 * build on that: WriteRecord asks ReadRecord whether the old file is readable, and moves it aside
 * if not. FolderClaim holds a lock on an open folder until its destructor closes it.
 */
#include "platform/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <fstream>
#include <sstream>
#include <string>

namespace wendlecott {

namespace fs = std::filesystem;

namespace {

constexpr std::uintmax_t largest_record = 16 << 20;  // a finished game takes some 100 KB

bool WriteToDisk(int file, std::string_view text) {
  while (!text.empty()) {
    // May take only a part of the text; the loop goes on with the rest.
    const ssize_t written = write(file, text.data(), text.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    text.remove_prefix(static_cast<std::size_t>(written));
  }
  // Must come before the rename, or a crash could leave the new name on a file without its text.
  return fsync(file) == 0;
}

// "profile-2.json" becomes "profile-2.damaged-1.json".
bool KeepAside(const fs::path& file) {
  std::error_code error;
  fs::path kept;
  int number = 0;
  do {
    kept = file.parent_path() / (file.stem().string() + ".damaged-" + std::to_string(++number) + ".json");
  } while (fs::exists(kept, error));
  fs::rename(file, kept, error);
  return !error;
}

}  // namespace

std::string ReadWhole(const fs::path& file) {
  std::ostringstream text;
  text << std::ifstream(file, std::ios::binary).rdbuf();
  return text.str();
}

bool WriteWhole(const fs::path& file, std::string_view text) {
  // In the same folder, so that the rename stays within one file system and replaces the file in
  // one step.
  const fs::path fresh = file.string() + ".new";
  std::error_code error;
  fs::create_directories(file.parent_path(), error);

  const int out = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  if (out < 0) return false;
  const bool on_disk = WriteToDisk(out, text);
  const bool closed = close(out) == 0;
  // A rename that succeeds clears `error`, so an earlier one from create_directories doesn't
  // count.
  if (on_disk && closed) fs::rename(fresh, file, error);
  if (!on_disk || !closed || error) {
    fs::remove(fresh, error);
    return false;
  }
  return true;
}

std::optional<Value> ReadRecord(const fs::path& file) {
  std::error_code error;
  if (!fs::is_regular_file(file, error) || fs::file_size(file, error) > largest_record || error) return {};
  std::optional<Value> value = FromJson(ReadWhole(file));
  if (!value || !value->IsRecord()) return {};
  return value;
}

bool WriteRecord(const fs::path& file, const Value& record) {
  std::error_code error;
  // If the unreadable file can't be moved aside, nothing is written over it.
  if (fs::exists(file, error) && !ReadRecord(file) && !KeepAside(file)) return false;
  return WriteWhole(file, ToJson(record, 1));
}

bool CanWriteIn(const fs::path& folder) {
  std::error_code error;
  fs::path nearest = fs::absolute(folder);
  while (!fs::exists(nearest, error) && nearest.has_relative_path()) nearest = nearest.parent_path();
  return fs::is_directory(nearest, error) && access(nearest.c_str(), W_OK | X_OK) == 0;
}

FolderClaim::FolderClaim(const fs::path& folder) {
  std::error_code error;
  fs::create_directories(folder, error);
  folder_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  // Only a lock held elsewhere refuses the claim; other failures grant it.
  granted_ = folder_ < 0 || flock(folder_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

FolderClaim::~FolderClaim() {
  if (folder_ >= 0) close(folder_);
}

}  // namespace wendlecott
