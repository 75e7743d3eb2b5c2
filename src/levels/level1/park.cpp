/*
 * Makes a plain StoryRoom for rm_park from a static, empty table.
 */
#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakePark(Story& story) {
  static const PlaceTable park = {};
  return std::make_unique<StoryRoom>(story, "rm_park", park);
}

}  // namespace wendlecott
