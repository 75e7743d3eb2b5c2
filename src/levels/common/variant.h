// Mini-games and hidden-object scenes are played in their chapter, and once more in the replays. There they
// have names of their own, no way back and no reward, and a win leads to the menu's mystery room.
#pragma once

#include <string_view>

#include "levels/common/story.h"

namespace wendlecott {

inline bool IsReplay(const Chapter& chapter) {
  return chapter.name == "levelscr";
}
// Of the names of such a place and of its win event.
inline std::string_view EndingIn(const Chapter& chapter) {
  return IsReplay(chapter) ? "_scr" : "";
}

}  // namespace wendlecott
