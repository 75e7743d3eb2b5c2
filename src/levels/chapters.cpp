/*
 * Turns a name into a chapter: the menu and the replays have classes of their own, the others are
 * a StoryChapter made from a table. The same tables give the developer keys.
 */
#include "levels/chapters.h"

#include "levels/level1/level1.h"
#include "levels/level2/level2.h"
#include "levels/level3/level3.h"
#include "levels/levelext/levelext.h"
#include "levels/levelscr/levelscr.h"
#include "levels/menu/menu.h"
#include "levels/menu/menu_rooms.h"

namespace wendlecott {

namespace {

// Both functions below walk this list, so a table added here can be made by its name and gets a
// key, in this order.
const ChapterTable* const tables[] = {&level1, &level2, &level3, &levelext};

void AddGuestRooms(Story& story) {
  story.rooms.Define(MakeCredits(story));
  // The credits are there with or without this option.
  if (!story.platform.options.collectors) return;
  story.rooms.Define(MakeCoinsRoom(story));
  story.rooms.Define(MakeFigurinesRoom(story));
  story.rooms.Define(MakeAchievementsRoom(story));
}

}  // namespace

std::unique_ptr<Chapter> MakeChapter(Game& game, const std::string& name) {
  if (name == "menu") return std::make_unique<Menu>(game);
  if (name == "levelscr") return std::make_unique<Replays>(game);
  for (const ChapterTable* chapter : tables) {
    if (name == chapter->name) return std::make_unique<StoryChapter>(game, *chapter, AddGuestRooms);
  }
  return nullptr;
}

std::vector<DeveloperKey> MakeDeveloperKeys() {
  std::vector<DeveloperKey> keys;
  for (const ChapterTable* chapter : tables) keys.push_back({chapter->name, chapter->start_room});
  return keys;
}

}  // namespace wendlecott
