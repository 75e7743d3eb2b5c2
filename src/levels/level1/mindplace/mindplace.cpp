#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeMindPlace(Story&) {
  return std::make_unique<Room>("mg_mindplace_1");
}

}  // namespace wendlecott
