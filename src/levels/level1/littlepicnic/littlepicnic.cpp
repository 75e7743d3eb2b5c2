#include "levels/level1/level1.h"

namespace wendlecott {

std::unique_ptr<Room> MakeLittlePicnic(Story&) {
  return std::make_unique<Room>("ho_littlepicnic");
}

}  // namespace wendlecott
