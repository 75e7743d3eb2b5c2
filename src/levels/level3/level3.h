// Chapter 3: from the castle yard to the machine, and to the end of the story.
#pragma once

#include <memory>

#include "levels/common/story_chapter.h"

namespace wendlecott {

extern const ChapterTable level3;

std::unique_ptr<StoryItems> MakeLevel3Items(Story& story);

// The places, each in a folder of its own.
std::unique_ptr<Room> MakeCastleYard(Story& story);
std::unique_ptr<Room> MakeBasement(Story& story);
std::unique_ptr<Room> MakeLuggageRoom(Story& story);
std::unique_ptr<Room> MakeExit(Story& story);
std::unique_ptr<Room> MakeGloomyHall(Story& story);
std::unique_ptr<Room> MakePhotoWorkshop(Story& story);
std::unique_ptr<Room> MakeStudy(Story& story);
std::unique_ptr<Room> MakeDrawers(Story& story);
std::unique_ptr<Room> MakeMindPalace3(Story& story);
std::unique_ptr<Room> MakeRepairs(Story& story);
std::unique_ptr<Room> MakeLab(Story& story);
std::unique_ptr<Room> MakeSwitchOff(Story& story);

}  // namespace wendlecott
