#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeRuin(Story&) {
  return std::make_unique<Room>("rm_conflagration");
}

}  // namespace wendlecott
