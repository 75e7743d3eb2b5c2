// The complex items of chapter 1: what can be done in their close-ups.
#include "levels/level1/level1.h"

namespace wendlecott {

const PlaceTable& Level1Items() {
  static const PlaceTable items = {
      .closeups = {{.name = "deploy_inv_wallet", .size = {700, 400}, .backdrop = "#5a4634 #2c2118"}},
  };
  return items;
}

}  // namespace wendlecott
