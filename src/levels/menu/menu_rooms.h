// The rooms of the menu. Some are visited from a chapter as well; those take any chapter.
#pragma once

#include <memory>

#include "core/room.h"

namespace wendlecott {

class Menu;
class Story;

std::unique_ptr<Room> MakeIntro(Menu& menu);               // rm_intro
std::unique_ptr<Room> MakeDataPack(Menu& menu);            // rm_obb
std::unique_ptr<Room> MakeMainMenu(Menu& menu);            // rm_menu
std::unique_ptr<Room> MakeMoreGames(Menu& menu);           // rm_moregames
std::unique_ptr<Room> MakeRatePrompt(Menu& menu);          // rm_sequel
std::unique_ptr<Room> MakeExtras(Menu& menu);              // rm_extra
std::unique_ptr<Room> MakeMysteryRoom(Menu& menu);         // rm_mysteryroom
std::unique_ptr<Room> MakeCredits(Story& story);           // rm_credits
std::unique_ptr<Room> MakeAchievementsRoom(Story& story);  // rm_achievements
std::unique_ptr<Room> MakeCoinsRoom(Story& story);         // rm_collectibles2
std::unique_ptr<Room> MakeFigurinesRoom(Story& story);     // rm_collectibles

}  // namespace wendlecott
