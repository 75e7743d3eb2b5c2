// What the map of a chapter shows: one or two parts, of which the one where the player is gets drawn.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "platform/geometry.h"

namespace wendlecott {

struct MapPlace {
  std::string name;  // its room without "rm_"
  Vec at = {};
  std::string road_from = {};  // another place of the same part
};

struct MapPart {
  std::string title;  // a text id
  std::string land;   // a picture as large as the paper
  std::vector<MapPlace> places;

  // None for what lies elsewhere.
  const MapPlace* Find(std::string_view place) const {
    const auto found = std::ranges::find(places, place, &MapPlace::name);
    return found == places.end() ? nullptr : &*found;
  }
};

struct Atlas {
  int screen = 0;  // its objects are named after this number
  std::vector<MapPart> parts = {};
};

}  // namespace wendlecott
