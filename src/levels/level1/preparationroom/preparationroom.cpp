#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakePreparationRoom(Story&) {
  return std::make_unique<Room>("rm_preparationroom");
}

}  // namespace wendlecott
