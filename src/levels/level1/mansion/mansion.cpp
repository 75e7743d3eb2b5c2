#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeMansion(Story&) {
  return std::make_unique<Room>("rm_wendlecottsmansion");
}

}  // namespace wendlecott
