// What is drawn on the map: places, the roads between them, and the land around. A chapter has one screen of
// the map with one or two parts; the part where the player is gets shown.
#pragma once

#include <span>
#include <string_view>

#include "platform/geometry.h"

namespace wendlecott {

struct MapPlace {
  std::string_view name;  // its room without "rm_"
  int screen = 1;
  int part = 1;
  Vec at = {};
  std::string_view road_from = {};  // a place of the same part
};
extern const std::span<const MapPlace> map_places;
const MapPlace* FindMapPlace(std::string_view name);

struct Scenery {
  const char* picture = "";  // without one it is a wash of colour
  Vec at = {};
  Vec size = {};
  Color tint = {};
};

struct MapPart {
  int screen = 1;
  int part = 1;
  const char* title = "";  // a text id
  std::span<const Scenery> scenery = {};
};
const MapPart& FindMapPart(int screen, int part);

}  // namespace wendlecott
