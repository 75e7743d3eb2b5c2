/*
 * Keeps a short list of named players and one live record, and moves each player's record between
 * memory and its file. The constructor joins the list file with the record files it finds. After
 * that Load or Adopt makes a record live for the current profile, and the one it displaces waits
 * in memory until Save. Everything is tied together by file number, so the owner of the live or of
 * a waiting record must be in the list.
 */
#include "platform/profiles.h"

#include <algorithm>

#include "platform/text.h"

namespace wendlecott {

namespace {

constexpr int highest_number = 99;  // of a record's file

}  // namespace

Profiles::Profiles(Log& log, std::filesystem::path folder) : log_(log), folder_(std::move(folder)) {
  if (folder_.empty()) return;
  std::error_code error;
  const auto list_file = ReadRecord(folder_ / "profiles.json");
  if (!list_file && std::filesystem::exists(folder_ / "profiles.json", error)) {
    damaged_ = true;
    log_.Line("The list of the players in " + folder_.string() + " can't be read; their files are.");
  }
  // Kept as it was read, so that SaveList can tell whether anything has changed.
  const Value list = list_on_disk_ = list_file.value_or(Value());

  // A profile is there as long as its file is. The list gives the order, and the names of damaged ones.
  for (const Value& entry : list["profiles"].Items()) {
    const int number = entry["number"].Whole(1, highest_number, 0);
    if (std::filesystem::exists(FileOf(number), error)) Enter(entry["name"].Text(), number);
  }
  for (int number = 1; number <= highest_number; ++number) {
    if (Find(number) || !std::filesystem::exists(FileOf(number), error)) continue;
    const Value file = ReadRecord(FileOf(number)).value_or(Value());
    if (Enter(file["name"].Text(), number)) continue;
    damaged_ = true;
    log_.Line(FileOf(number).string() + " can't be read and is left alone.");
  }
  // One unreadable file among good ones isn't the loss of everything: the flag stays only when no
  // profile at all was entered.
  damaged_ = damaged_ && profiles_.empty();

  current_ = list["current"].Whole(1, highest_number, 0);
  if (!Find(current_)) current_ = profiles_.empty() ? 0 : profiles_.front().number;
}

Profiles::State Profiles::GetState() const {
  if (!profiles_.empty()) return State::Good;
  return damaged_ ? State::Damaged : State::None;
}

std::vector<std::string> Profiles::Names() const {
  std::vector<std::string> names;
  for (const Profile& profile : profiles_) names.push_back(profile.name);
  return names;
}

std::string Profiles::Current() const {
  const Profile* profile = Find(current_);
  return profile ? profile->name : "";
}

// Takes the lowest free number: with profiles 1 and 3 and an unreadable file 2, the new one gets
// 4. No file is written here.
bool Profiles::Add(std::string_view name) {
  // A file that can't be read may be all that is left of a profile: its number stays taken.
  int number = 1;
  std::error_code error;
  while (Find(number) || std::filesystem::exists(FileOf(number), error)) ++number;
  if (number > highest_number || !Enter(name, number)) return false;
  damaged_ = false;
  if (current_ == 0) current_ = number;
  return true;
}

bool Profiles::Delete(std::string_view name) {
  const Profile* profile = Find(name);
  if (!profile) return false;
  // Copied, as the erase below makes the pointer invalid.
  const int number = profile->number;
  std::erase_if(profiles_, [&](const Profile& other) { return other.number == number; });
  if (current_ == number) current_ = profiles_.empty() ? 0 : profiles_.front().number;
  // Add can give out the number again. A record still tied to it would then go to the wrong
  // player, and until then SaveRecord would find no name for it.
  if (owner_ == number) owner_ = 0;
  unsaved_.erase(number);
  if (folder_.empty()) return true;

  std::error_code error;
  std::filesystem::remove(FileOf(number), error);
  SaveList();
  return true;
}

bool Profiles::SetCurrent(std::string_view name) {
  const Profile* profile = Find(name);
  if (profile) current_ = profile->number;
  return profile;
}

// Looks in three places, the newest first: the live record, then the one put away unsaved, and the
// file only when memory has neither. The file may be older than what was put away.
bool Profiles::Load() {
  if (current_ == 0) return false;
  if (owner_ == current_) return true;
  if (const auto unsaved = unsaved_.find(current_); unsaved != unsaved_.end()) {
    MakeLive(Value(unsaved->second));
    return true;
  }
  Value file = ReadRecord(FileOf(current_)).value_or(Value());
  // Checked before MakeLive, so that a failure leaves the live record and its owner untouched.
  if (!file["record"].IsRecord()) {
    log_.Line("The game of " + Current() + " can't be read from " + FileOf(current_).string());
    return false;
  }
  MakeLive(std::move(file["record"]));
  return true;
}

void Profiles::SetFresh(Value record) {
  PutAway();
  record_ = std::move(record);
}

void Profiles::Adopt() {
  // The copy is needed: with owner 2 and current 3, MakeLive first moves the live record away to
  // 2, and 3 then gets the copy.
  if (current_ != 0 && owner_ != current_) MakeLive(Value(record_));
}

// Keeps the live record for its owner until it is saved.
void Profiles::PutAway() {
  // Leaves the live record moved from; both callers fill it again at once.
  if (owner_ != 0) unsaved_[owner_] = std::move(record_);
  owner_ = 0;
}

void Profiles::MakeLive(Value record) {
  PutAway();
  record_ = std::move(record);
  owner_ = current_;
  // What still waits under this number is outdated now; so no number is both live and waiting.
  unsaved_.erase(current_);
}

bool Profiles::Save() {
  if (folder_.empty()) return true;
  bool saved = owner_ == 0 || SaveRecord(owner_, record_);
  // Each is tried even after a failure. What was written is dropped from memory, the rest waits
  // for the next Save.
  std::erase_if(unsaved_, [&](const auto& entry) {
    const bool written = SaveRecord(entry.first, entry.second);
    saved = saved && written;
    return written;
  });
  return saved && SaveList();
}

bool Profiles::SaveRecord(int number, const Value& record) {
  return Write(FileOf(number), Value::Record{{"name", Find(number)->name}, {"record", record}});
}

bool Profiles::SaveList() {
  Value::List entries;
  for (const Profile& profile : profiles_) {
    entries.push_back(Value::Record{{"name", profile.name}, {"number", profile.number}});
  }
  Value list = Value::Record{{"profiles", std::move(entries)}, {"current", current_}};
  if (list == list_on_disk_) return true;
  if (!Write(folder_ / "profiles.json", list)) return false;
  // Only after a write that worked, so that a list that failed is tried again.
  list_on_disk_ = std::move(list);
  return true;
}

bool Profiles::Write(const std::filesystem::path& file, const Value& record) {
  if (WriteRecord(file, record)) return true;
  log_.Once("The game can't be saved in " + folder_.string() + ". You can play on until you close it.");
  return false;
}

std::filesystem::path Profiles::FileOf(int number) const {
  if (folder_.empty()) return {};
  return folder_ / ("profile-" + std::to_string(number) + ".json");
}

// Names that differ only in the case of letters are one.
const Profiles::Profile* Profiles::Find(std::string_view name) const {
  const std::string wanted = LowerCase(name);
  const auto found = std::ranges::find(profiles_, wanted, [](const Profile& p) { return LowerCase(p.name); });
  return found == profiles_.end() ? nullptr : &*found;
}

const Profiles::Profile* Profiles::Find(int number) const {
  const auto found = std::ranges::find(profiles_, number, &Profile::number);
  return found == profiles_.end() ? nullptr : &*found;
}

bool Profiles::Enter(std::string_view name, int number) {
  const bool taken = Find(name) || Find(number);
  if (name.empty() || number == 0 || taken || std::ssize(profiles_) == most) return false;
  profiles_.push_back({std::string(name), number});
  return true;
}

}  // namespace wendlecott
