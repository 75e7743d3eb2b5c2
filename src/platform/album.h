// What things look like, by their names alone: "gates_crest" is drawn in pictures/level1/gates_crest.svg. The
// folders only keep the chapters apart; no two drawings have one name. What looks like another thing stands
// in pictures/alike.txt.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

#include "platform/log.h"

namespace wendlecott {

class Album {
 public:
  Album(const std::filesystem::path& assets, Log& log);

  // What the picture text of an object means: the name of a thing is its drawing, a file below the assets
  // folder. A path, a frame and a colour stay. A thing that isn't drawn is told by its name, and empty.
  std::string PictureOf(std::string_view thing) const;
  // The thing whose drawing it has: itself, mostly.
  std::string_view Twin(std::string_view thing) const;

 private:
  Log& log_;
  std::map<std::string, std::string, std::less<>> drawings_;
  std::map<std::string, std::string, std::less<>> twins_;
};

}  // namespace wendlecott
