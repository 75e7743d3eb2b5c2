// Where the corners of a table are: the close-ups of a room, or the panels of the chapter's complex items.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "levels/common/place_table.h"

namespace wendlecott {

class Site {
 public:
  virtual ~Site() = default;

  // By the corner's name; "" stands for the room itself.
  virtual std::string CloseUpOf(std::string_view corner) const = 0;  // "zz_roses", "deploy_inv_wallet"
  virtual std::string WayTo(std::string_view corner) const = 0;      // "gzz_park_roses", "inv_wallet"
  // A close-up inside another one has its way there.
  std::string GateTo(const CloseUpRow& row) const {
    return row.inside.empty() ? WayTo(row.name) : Join("gzz_", row.inside, "_", row.name);
  }
  // Sounds of what is done there end in it.
  virtual std::string SoundOf(std::string_view corner) const = 0;
  virtual CloseUpHooks& Define(std::string_view corner) const = 0;
  virtual CloseUpHooks* HooksOf(std::string_view corner) const = 0;

  // Whether a dropped item lies on a place there.
  virtual bool LiesOn(Object dragged, Object place, std::string_view corner) const = 0;
  // The name by which the rules know a search there.
  virtual std::string SearchIn(std::string_view corner) const = 0;

  // For hints, and for the plan of the chapter.
  virtual std::string HintRoom() const = 0;
  virtual std::string PlanRoom() const = 0;
};

// How a close-up opens.
inline Zoom ZoomOf(const CloseUpRow& row) {
  return {.frame = row.frame, .close_button = row.close_button};
}
// One more call of a hook, after those that it has.
void Append(Callback& hook, Callback call);

std::unique_ptr<Site> MakeRoomSite(Story& story, std::string room);
std::unique_ptr<Site> MakeItemSite(Story& story);

}  // namespace wendlecott
