#include "services/bonus_rooms.h"

#include "interface/ui.h"

namespace wendlecott {

void BonusRooms::EnterBonusRm(std::string_view room) const {
  if (chapter_.rooms.Find(room)) ui_.SetRoomsVisible(false);
  chapter_.rooms.GotoRoom(room, true);
}

void BonusRooms::ExitBonusRm() const {
  ui_.SetRoomsVisible(true);
}

}  // namespace wendlecott
