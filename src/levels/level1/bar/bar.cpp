#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeBar(Story&) {
  return std::make_unique<Room>("ho_bar");
}

}  // namespace wendlecott
