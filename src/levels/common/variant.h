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
// "bar" of "ho_bar", and of "ho_bar_scr" in the replays: its things have the same names in both.
inline std::string_view PlaceName(const Chapter& chapter, std::string_view room) {
  std::string_view name = GetObjectName(room);
  if (const std::string_view ending = EndingIn(chapter); name.ends_with(ending))
    name.remove_suffix(ending.size());
  return name;
}

}  // namespace wendlecott
