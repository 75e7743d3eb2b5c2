// The player profiles on disk.
//
// The folder holds a file "profile-N.json" for each profile, with its name and record, and "profiles.json"
// with their order and the current one. What the list lacks is found by the files.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/files.h"
#include "platform/log.h"
#include "platform/value.h"

namespace wendlecott {

class Profiles {
 public:
  static constexpr int most = 6;

  // Reads the list. An empty folder name keeps everything in memory only.
  Profiles(Log& log, std::filesystem::path folder);

  // Damaged: there were profiles, and not one of them can be read any more. Add starts anew.
  enum class State { Good, None, Damaged };
  State GetState() const;
  std::vector<std::string> Names() const;
  // The current profile's name; empty when there is none.
  std::string Current() const;

  // A new profile, last in the list; it gets its record by Adopt. False when there are six already or the
  // name is empty or taken, whatever its case.
  bool Add(std::string_view name);
  // False for an unknown name. Its file goes too; after the current one the first of the others becomes
  // current.
  bool Delete(std::string_view name);
  bool SetCurrent(std::string_view name);

  // The one live record, always the same object. It belongs to the current profile from Load or Adopt on; a
  // fresh record that is only being looked at belongs to nobody and is never saved.
  Value& Record() { return record_; }
  const Value& Record() const { return record_; }
  // Makes the current profile's record the live one, with all that happened to it since it was last saved.
  // False when there is none or it can't be read; the live record is then as it was.
  bool Load();
  // Puts a fresh record in memory that belongs to no profile yet.
  void SetFresh(Value record);
  // Gives the live record to the current profile, in place of the one that it had.
  void Adopt();
  // Writes what is not on the disk yet. False when the disk refused, which is told once; nothing is lost as
  // long as the program runs.
  bool Save();

 private:
  struct Profile {
    std::string name;
    int number;  // of its file
  };

  std::filesystem::path FileOf(int number) const;
  const Profile* Find(std::string_view name) const;
  const Profile* Find(int number) const;
  bool Enter(std::string_view name, int number);
  void PutAway();
  void MakeLive(Value record);
  bool SaveRecord(int number, const Value& record);
  bool SaveList();
  bool Write(const std::filesystem::path& file, const Value& record);

  Log& log_;
  std::filesystem::path folder_;
  std::vector<Profile> profiles_;
  int current_ = 0;  // the number of a profile, 0 for none
  int owner_ = 0;    // of the live record, 0 for nobody
  Value record_;
  std::map<int, Value> unsaved_;  // records that were live before, by number
  Value list_on_disk_;
  bool damaged_ = false;  // there were profiles, and none is left
};

}  // namespace wendlecott
