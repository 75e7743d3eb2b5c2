// Files, read and written whole. Each file of a player's data holds one record, and a crash at any moment
// leaves the old or the new one.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "platform/value.h"

namespace wendlecott {

// Empty when there is no such file.
std::string ReadWhole(const std::filesystem::path& file);
// Writes a file beside the old one, waits until it is on the disk, and puts it in its place. False when that
// failed; the old file is then untouched.
bool WriteWhole(const std::filesystem::path& file, std::string_view text);

// Nothing when there is no such file, or when it is none that this game could have written.
std::optional<Value> ReadRecord(const std::filesystem::path& file);
// The same as WriteWhole, but an old file that can't be read is kept under another name.
bool WriteRecord(const std::filesystem::path& file, const Value& record);

// Whether a folder, or the nearest one above it that exists, can be written to.
bool CanWriteIn(const std::filesystem::path& folder);

// Keeps a folder for this program alone, for as long as the claim lives.
class FolderClaim {
 public:
  explicit FolderClaim(const std::filesystem::path& folder);
  ~FolderClaim();
  FolderClaim(const FolderClaim&) = delete;
  FolderClaim& operator=(const FolderClaim&) = delete;

  // False when another program has it. A folder that can't be made or claimed at all is no reason to stop.
  bool IsGranted() const { return granted_; }

 private:
  int folder_;
  bool granted_;
};

}  // namespace wendlecott
