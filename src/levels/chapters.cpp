#include "levels/chapters.h"

#include "levels/level1/level1.h"
#include "levels/menu/menu.h"

namespace wendlecott {

std::unique_ptr<Chapter> MakeChapter(Game& game, const std::string& name) {
  if (name == "menu") return std::make_unique<Menu>(game);
  if (name == "level1") return std::make_unique<Level1>(game);
  return nullptr;
}

}  // namespace wendlecott
