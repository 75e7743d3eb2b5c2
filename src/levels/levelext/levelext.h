// The bonus chapter: around the mansion once more, down to the docks and out of a submarine.
#pragma once

#include <memory>

#include "levels/common/story_chapter.h"

namespace wendlecott {

extern const ChapterTable levelext;

// Of a lamp whose current comes and goes.
inline const Keys unsteady_light = {{0, softly, 1},   {1.2, softly, 0.3}, {2.4, softly, 0.7},
                                    {3.7, softly, 1}, {6.2, softly, 0.4}, {8.9, softly, 1}};

std::unique_ptr<StoryItems> MakeLevelExtItems(Story& story);

// The places, each in a folder of its own.
std::unique_ptr<Room> MakeWinterPark(Story& story);
std::unique_ptr<Room> MakeWinterMansion(Story& story);
std::unique_ptr<Room> MakeWinterHall(Story& story);
std::unique_ptr<Room> MakeWinterSecretRoom(Story& story);
std::unique_ptr<Room> MakeDocks(Story& story);
std::unique_ptr<Room> MakeBooth(Story& story);
std::unique_ptr<Room> MakeSubmarine(Story& story);
std::unique_ptr<Room> MakeDeckHouse(Story& story);
std::unique_ptr<Room> MakeBedroom(Story& story);
std::unique_ptr<Room> MakeFolders(Story& story);
std::unique_ptr<Room> MakeConveyor(Story& story);
std::unique_ptr<Room> MakeMapTable(Story& story);
std::unique_ptr<Room> MakeUnderground(Story& story);
std::unique_ptr<Room> MakeHarbor(Story& story);
std::unique_ptr<Room> MakeTurningOn(Story& story);

}  // namespace wendlecott
