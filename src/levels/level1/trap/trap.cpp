#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeTrap(Story&) {
  return std::make_unique<Room>("mg_trap");
}

}  // namespace wendlecott
