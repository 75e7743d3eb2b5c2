// Chapter 1: from the park to the death trap.
#pragma once

#include <memory>

#include "levels/common/story_chapter.h"

namespace wendlecott {

extern const ChapterTable level1;

std::unique_ptr<StoryItems> MakeLevel1Items(Story& story);

// What belongs to a close-up and hangs beside the way to it leads there too, under its own name.
void LeadAlong(Story& story, std::string_view thing, std::string_view way);
// So does an item that is brought to it: true when it has opened the close-up.
bool BringAlong(Story& story, Object dragged, std::string_view thing, std::string_view closeup);

// The places, each in a folder of its own.
std::unique_ptr<Room> MakePark(Story& story);
std::unique_ptr<Room> MakeMansion(Story& story);
std::unique_ptr<Room> MakeHall(Story& story);
std::unique_ptr<Room> MakeSecretRoom(Story& story);
std::unique_ptr<Room> MakeRuin(Story& story);
std::unique_ptr<Room> MakeVillainBase(Story& story);
std::unique_ptr<Room> MakePreparationRoom(Story& story);
std::unique_ptr<Room> MakeLittlePicnic(Story& story);
std::unique_ptr<Room> MakePaintingsRoom(Story& story);
std::unique_ptr<Room> MakeBar(Story& story);
std::unique_ptr<Room> MakeCompartments(Story& story);
std::unique_ptr<Room> MakeMindPlace(Story& story);
std::unique_ptr<Room> MakeTrap(Story& story);
std::unique_ptr<Room> MakeSuperGlobe(Story& story);

}  // namespace wendlecott
