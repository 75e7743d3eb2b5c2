// What the map looks like: the land, the roads, the places with their signs, and the legend. What a press
// does is up to the map.
#pragma once

#include <vector>

#include "interface/atlas.h"
#include "interface/kit.h"

namespace wendlecott {

// What stands beside a place, and whether the player can travel there.
struct MapMarkers {
  bool plain = false;
  bool lit = false;
  bool coin = false;
  bool blocked = false;
  bool open = false;
  friend bool operator==(const MapMarkers&, const MapMarkers&) = default;
};

// The paper lies here; the land is drawn on it.
constexpr Vec map_paper_at = {512, 346};
constexpr Vec map_paper_size = {976, 656};

void DrawLand(Object drawing, const MapPart& part);
void DrawLegend(Object drawing, bool shows_tasks, bool shows_coins);
void DrawRoad(Object drawing, Vec from, Vec to, bool known);
// A place that the player knows, and its light under the pointer, which is returned.
Object DrawKnownPlace(const Chapter& chapter, Object site, const MapPlace& place, const MapMarkers& markers);
// One that is unknown is only a shadow.
void DrawUnknownPlace(Object site);
Object DrawPlayer(Object site);
// The clouds that hide a place.
std::vector<Object> DrawClouds(Object drawing, const MapPlace& place);

}  // namespace wendlecott
