/*
 * Hides the interface only for a guest room that exists; leaving it merely shows it again.
 */
#include "services/bonus_rooms.h"

#include "interface/ui.h"

namespace wendlecott {

void BonusRooms::Enter(std::string_view room) const {
  if (chapter_.rooms.Find(room)) ui_.SetRoomsVisible(false);
  chapter_.rooms.GoTo(room, true);
}

void BonusRooms::Leave() const {
  ui_.SetRoomsVisible(true);
}

}  // namespace wendlecott
