// The tables that places are made of. A row is the only place where a fact stands: from it follow the click
// or drop, the hint, what a loaded game shows again, and the things of the stage.
//
// In the tables of the chapter's complex items `in_room` and `in_closeup` are the same; `in_bar` is the place
// for the item's new picture.
//
// Names follow the house's custom: "spr_roses_hose" lies in the close-up "zz_roses", "spr_park_rake" in the
// room "rm_park", "obj_wallet_use_clip" in the panel of the item "inv_wallet". What must have happened before
// a step stands in the chapter's list of steps.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/closeups.h"
#include "core/names.h"
#include "levels/common/changes.h"

namespace wendlecott {

class Story;
// What is unique stands beside the table, in a function.
using Then = std::function<void(Story&)>;

// A clip of an object; a row plays its clips one after the other.
struct Play {
  std::string object;
  std::string clip;
  double seconds = 1;
};

struct CloseUpRow {
  std::string name;                           // "zz_roses", or "deploy_inv_wallet" for an item
  std::vector<std::string> finished_by = {};  // its gate goes, or the item's result is ready, after these
  int coin = 0;                               // lies in it as "spr_<closeup>_collect", and keeps it open
  FrameMode frame = FrameMode::OverFrame;
  std::optional<Vec> close_button = {};
  Vec size = {800, 500};
  std::string backdrop = "#3d4f45 #1d2a26";
  Then pre_open = {};
  Then open = {};
  Then pre_close = {};
  Then close = {};
};

inline std::string CoinOf(const CloseUpRow& closeup) {
  return Join("spr_", GetObjectName(closeup.name), "_collect");
}

struct PickupRow {
  std::string event;       // "get_hose"
  std::string object;      // "spr_roses_hose"; in the panel of an item it takes the item's place in the bar
  std::string gives = {};  // "inv_hose", the event's own name when left out
  Changes in_room = {};
  Changes in_closeup = {};
  std::vector<std::string> with_it = {};  // other pickups that come along
  bool takes_coin = false;                // that of its close-up comes along
  Then then = {};
};

struct WrongPlace {
  std::string place;
  std::string sound = {};
  std::vector<Play> plays = {};
  std::string remark;
};

struct UseRow {
  std::string event;      // "use_mitten"
  std::string item = {};  // "inv_mitten", the event's own name when left out
  std::string place;      // "obj_roses_use_mitten"
  std::vector<std::string> other_places = {};
  std::vector<WrongPlace> wrong = {};
  bool keeps_item = false;
  bool opens_early = false;  // dropped on the gate it opens the close-up even while the place isn't ready
  std::string sound = {};    // below "common/audio/"
  std::vector<Play> plays = {};
  Changes in_bar = {};
  Changes in_room = {};
  Changes in_closeup = {};
  std::vector<std::string> with_it = {};
  Then then = {};
  // A film comes first: `then` shows it and finishes the event at its end. A game that was stopped in between
  // starts before the use.
  bool finished_by_then = false;
};

// Something to look at: a click ends in an event.
struct LookRow {
  std::string event;  // "clk_bag"
  std::string object;
  std::string sound = {};
  std::vector<Play> plays = {};
  std::string remark = {};
  Changes at_once = {};  // before the clips
  Changes in_room = {};
  std::vector<std::string> with_it = {};  // pickups that come along
  Then then = {};
  bool finished_by_then = false;  // as of a use
  bool hinted = true;             // hints leave out what the story can do without
};

// Someone to talk to. The function tells the conversation, and finishes the event.
struct TalkRow {
  std::string event;   // "see_frightenedguy"
  std::string object;  // leaves with the event
  std::optional<Vec> at = {};
  Then talk;
};

// A click on a place where an item is still missing, or on a thing that only gives a remark.
struct TapRow {
  std::string place;
  std::string remark = {};
  std::string sound = {};
  std::vector<Play> plays = {};
  Then then = {};  // a remark that depends on the story
};

// A small note that can be read.
struct NoteRow {
  std::string object;  // "spr_truck_paper"
  std::string text;    // what stands on it
  std::string remark = {};
  std::string looked_at = {};             // the event that reading it completes
  std::vector<std::string> with_it = {};  // pickups that lie under it, taken as it is opened
  Then then = {};
};

// A small search in a close-up: it begins with an event, and its end gives something. The things are called
// "spr_<closeup>_ho_<n>", the tasks "<n>", and the reward flies from "spr_<closeup>_win".
struct SearchRow {
  std::string closeup;                  // "zz_motorbike"
  std::string begun_by;                 // "use_meatchopper"
  std::vector<std::string> or_by = {};  // others that may come last; it begins when all have happened
  int things = 6;
  std::vector<std::string> names = {};  // of tasks that have some; their things are "spr_<closeup>_<name>"
  int strip = 0;                        // asks by a strip of pictures, so many at a time
  Vec list_at = {-400, -100};           // from the middle of the field
  std::string gives = {};               // "inv_picklock"
  Changes in_room = {};
  Then then = {};  // when the player has put the reward away

  struct Thing {
    std::string task;
    std::string object;
  };
  std::vector<Thing> Things() const;
};

// A way to another room, a search or a puzzle: "grm_", "gho_", "gmg_" with the room's and the target's name.
struct GateRow {
  std::string gate;
  std::vector<std::string> opened_by = {};  // open from the start when empty
  std::string closed_by = {};
  std::optional<Vec> at = {};
  Cursor cursor = Cursor::Up;
};

struct PlaceTable {
  std::vector<CloseUpRow> closeups = {};
  std::vector<PickupRow> pickups = {};
  std::vector<UseRow> uses = {};
  std::vector<LookRow> looks = {};
  std::vector<TalkRow> talks = {};
  std::vector<TapRow> taps = {};
  std::vector<NoteRow> notes = {};
  std::vector<SearchRow> searches = {};
  std::vector<GateRow> gates = {};
  // What an event changes beside the rows above.
  struct AfterRow {
    std::string event;
    Changes in_room = {};
    std::string closeup = {};
    Changes in_closeup = {};
  };
  std::vector<AfterRow> after = {};
  // Where a thing stands when its place by itself isn't good; in a close-up from the middle.
  struct PlacedRow {
    std::string object;
    Vec at;
  };
  std::vector<PlacedRow> placed = {};

  std::string backdrop = "#2e4a66 #1a3328";
  std::vector<std::string> scenery = {};  // large pictures behind everything
  std::vector<std::string> ambience = {};
  Then open = {};                // each time the player comes in
  std::string collectible = {};  // "get_collect_item_1_1"
  std::string morph = {};        // "get_collect_morph_item_1_1"
};

}  // namespace wendlecott
