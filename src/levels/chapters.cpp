#include "levels/chapters.h"

#include "levels/level1/level1.h"
#include "levels/level2/level2.h"
#include "levels/level3/level3.h"
#include "levels/levelext/levelext.h"
#include "levels/menu/menu.h"

namespace wendlecott {

std::unique_ptr<Chapter> MakeChapter(Game& game, const std::string& name) {
  if (name == "menu") return std::make_unique<Menu>(game);
  for (const ChapterTable* chapter : {&level1, &level2, &level3, &levelext}) {
    if (name == chapter->name) return std::make_unique<StoryChapter>(game, *chapter);
  }
  return nullptr;
}

}  // namespace wendlecott
