#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeCompartments(Story&) {
  return std::make_unique<Room>("mg_compartments");
}

}  // namespace wendlecott
