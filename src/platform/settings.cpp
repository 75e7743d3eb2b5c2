/*
 * Reads the settings once, at construction, and writes them only when Save is called; without a
 * folder, Save succeeds and writes nothing.
 */
#include "platform/settings.h"

#include "platform/files.h"

namespace wendlecott {

Settings::Settings(Log& log, std::filesystem::path folder) : log_(log) {
  if (folder.empty()) return;
  file_ = folder / settings_file;
  values_ = ReadRecord(file_).value_or(Value::Record());
}

bool Settings::Save() {
  if (file_.empty() || WriteRecord(file_, values_)) return true;
  log_.Once("The settings can't be saved in " + file_.string());
  return false;
}

}  // namespace wendlecott
