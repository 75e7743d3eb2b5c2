// Chapter 2: from the death trap to the house that moves.
#pragma once

#include <memory>

#include "levels/common/story_chapter.h"

namespace wendlecott {

extern const ChapterTable level2;

std::unique_ptr<StoryItems> MakeLevel2Items(Story& story);

// The places, each in a folder of its own.
std::unique_ptr<Room> MakePreparationRoom2(Story& story);
std::unique_ptr<Room> MakeCutoff(Story& story);
std::unique_ptr<Room> MakeGloomyStreet(Story& story);
std::unique_ptr<Room> MakeBackyard(Story& story);
std::unique_ptr<Room> MakeSwimmingPool(Story& story);
std::unique_ptr<Room> MakeKitchen(Story& story);
std::unique_ptr<Room> MakeImage(Story& story);
std::unique_ptr<Room> MakeHall2(Story& story);
std::unique_ptr<Room> MakeFight(Story& story);
std::unique_ptr<Room> MakePantry(Story& story);
std::unique_ptr<Room> MakeCompartment2(Story& story);
std::unique_ptr<Room> MakeDiningRoom(Story& story);

}  // namespace wendlecott
