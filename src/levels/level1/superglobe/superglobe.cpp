#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeSuperGlobe(Story&) {
  return std::make_unique<Room>("mg_superglobe");
}

}  // namespace wendlecott
