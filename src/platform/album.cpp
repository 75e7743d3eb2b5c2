/*
 * Finds the drawing of a thing by its name. The constructor walks the folders below pictures once
 * and maps each SVG's bare name to its path, then reads the twins; PictureOf goes through Twin
 * first, so a twin's drawing stands in even for a thing with its own.
 */
#include "platform/album.h"

#include "platform/strings.h"

namespace wendlecott {

namespace fs = std::filesystem;

Album::Album(const fs::path& assets, Log& log) : log_(log) {
  const fs::path pictures = assets / "pictures";
  std::error_code none;
  for (const fs::directory_entry& folder : fs::directory_iterator(pictures, none)) {
    const std::string place = "pictures/" + folder.path().filename().string() + '/';
    for (const fs::directory_entry& file : fs::directory_iterator(folder, none)) {
      if (file.path().extension() != ".svg") continue;
      const std::string picture = place + file.path().filename().string();
      // emplace keeps the first entry, so a second drawing of the same name is logged and left
      // out.
      const auto [known, added] = drawings_.emplace(file.path().stem().string(), picture);
      if (!added) log.Mistake(picture + " has the name of " + known->second);
    }
  }
  ReadTable(pictures / "alike.txt", log, [this](std::string thing, std::string twin, const std::string&) {
    twins_.emplace(std::move(thing), std::move(twin));
  });
}

std::string Album::PictureOf(std::string_view thing) const {
  // These characters mark a path, a frame or a colour.
  if (thing.empty() || thing.find_first_of("/:#") != thing.npos) return std::string(thing);
  const auto drawing = drawings_.find(Twin(thing));
  if (drawing != drawings_.end()) return drawing->second;
  log_.Mistake("there is no drawing of " + std::string(Twin(thing)));
  return {};
}

std::string_view Album::Twin(std::string_view thing) const {
  const auto twin = twins_.find(thing);
  return twin == twins_.end() ? thing : twin->second;
}

}  // namespace wendlecott
