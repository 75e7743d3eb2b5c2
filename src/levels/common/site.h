// Where a table comes to life: in a room with its close-ups, or in the panels of the chapter's complex items.
// All that differs between the two stands in the two sites.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "levels/common/corner.h"
#include "levels/common/presence.h"
#include "services/steps.h"

namespace wendlecott {

class Site {
 public:
  Site(Story& its_story, const PlaceTable& its_table, std::string its_room);
  virtual ~Site() = default;

  Story& story;
  const PlaceTable& table;
  const std::string room;  // "rm_park"; none for items
  const std::string name;  // "park", and "bar" in its replay too
  const std::vector<Corner> corners;
  Presence presence;

  // By the name of a close-up:
  virtual std::string CloseUpOf(std::string_view closeup) const = 0;  // "zz_roses", "deploy_inv_wallet"
  virtual std::string WayTo(std::string_view closeup) const = 0;      // "gzz_park_roses", "inv_wallet"
  // The name by which the rules know a search there.
  virtual std::string SearchIn(std::string_view closeup) const = 0;
  // A close-up inside another one has its way there.
  std::string GateTo(const CloseUpRow& row) const {
    return row.inside.empty() ? WayTo(row.name) : GateToCloseUp(row.inside, row.name);
  }

  // Makes it, when the stage is set.
  virtual void Define(std::string_view closeup) const = 0;
  virtual CloseUpHooks& HooksOf(std::string_view closeup) const = 0;
  // Whether the player is there and can act.
  virtual bool IsOpen(std::string_view closeup) const = 0;
  // Whether what lies in the close-up is the item itself, beside all that its table names.
  virtual bool ShowsItem() const = 0;

  // How the player comes to a close-up, and what he leaves with.
  virtual void BindWayTo(const Corner& corner) = 0;
  // Nothing may be left to do in a close-up.
  virtual void Check(const Corner& corner) = 0;
  // The thing of a row comes to the player.
  virtual void Give(const Corner& corner, const PickupRow& row) = 0;
  // Whether a dropped item lies on a place, or on the way to a close-up, which is given then.
  virtual bool LiesOn(Object dragged, Object place, const Corner& corner) const = 0;
  virtual const CloseUpRow* WayUnder(Object dragged, const CloseUpRow* closeup) const = 0;
  virtual void Open(const CloseUpRow& closeup) const = 0;

  // By the name of a close-up; without one the room itself.
  const Corner& CornerOf(std::string_view closeup) const;
  void AddHint(const Corner& corner, const std::string& event, HintType type, std::string_view object = "",
               std::string_view item = "") const;
  // Tells the chapter's plan what must come before a step.
  void Tell(const Corner& corner, Plan::Part part) const;
  // A click that changes nothing.
  void Tap(Object thing, std::string_view sound, std::string_view remark, const Answer& answer) const;
  // What a press does once these have happened. Before, the table may have an answer to it.
  void OnPress(Object thing, const Names& after, Callback press);
  // A missing text or sound of a tap is told when the chapter starts, not when a player first clicks there.
  void AskFor(const std::string& text, std::string_view tap_sound = "") const;

 private:
  // Where a step happens.
  virtual HintRecord HintIn(const Corner& corner) const = 0;
  virtual void Locate(const Corner& corner, Plan::Part& part) const = 0;
};

// How a close-up opens.
inline Zoom ZoomOf(const CloseUpRow& row) {
  return {.frame = row.frame, .to = row.opens_at, .close_button = row.close_button};
}
// One more call of a hook, after those that it has.
void Append(Callback& hook, Callback call);

std::unique_ptr<Site> MakeRoomSite(Story& story, const PlaceTable& table, std::string room);
std::unique_ptr<Site> MakeItemSite(Story& story, const PlaceTable& table);

}  // namespace wendlecott
