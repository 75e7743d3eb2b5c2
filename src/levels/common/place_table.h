// The tables that places are made of. A table reads like its place's part of a walkthrough: what lies where,
// what goes where, and what must have happened before. From one row follow the click or the drop, the need of
// the step, when the thing is there, the hint, and what a loaded game shows again.
//
// What follows from the names is not written down. In the close-up "roses" of the room "rm_park"
//   the pickup "get_hose"   takes "spr_roses_hose" and gives "inv_hose";
//   the use    "use_mitten" puts "inv_mitten" on "obj_roses_use_mitten";
//                           a click on the empty place says "bbt_roses_use_mitten";
//   the look   "clk_bag"    is a click on "obj_roses_clk_bag".
// In the room itself the things are called "spr_park_...", and in the panel of a complex item
// "spr_wallet_...". A field is written for an exception only. A sound has the name of its
// recording; each kind of row has its usual one.
#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/closeups.h"
#include "levels/common/act.h"
#include "levels/common/air.h"
#include "levels/common/movement.h"

namespace wendlecott {

class Puzzle;
struct DrawnPlace;
using Deed = std::function<void(Story&)>;
using Names = std::vector<std::string>;

// Over what lies around it; the larger, the nearer. It adds to what these things have by their kind:
struct Nearer {
  double by = 0;

  static constexpr double each_drawn = 0.02;  // in a search, over the one before; 49 stay below Nearer{1}
  static constexpr double not_drawn = 1;      // what the table of a search adds to them
  static constexpr double way_behind = 1;     // a way that has the place of a close-up
  static constexpr double left_there = 1;     // an item that stays where it was used
  static constexpr double small_copy = 2;     // in the room, of what lies in a close-up
  static constexpr double way_to_room = 5;
};
// In radians, to the left.
struct Tilted {
  double by = 0;
};

// Where a thing stands: on the field, or from the middle of its close-up, or of the way to it. What isn't
// written is as usual: the thing is square, stands where it was drawn, or finds a place by itself.
//   {512, 290, 160, 231}                    from its middle: across, down, width and height
//   {-162, 60, 130, Tilted{0.2}, Nearer{1}}
struct Spot {
  std::optional<Vec> at = {};
  Vec size = {};
  double angle = 0;
  double depth = 0;

  Spot() = default;
  Spot(Vec where) : at(where) {}
  Spot(const DrawnPlace& drawn);
  Spot(double x, double y, double width = 0, Nearer near = {}) : Spot(x, y, width, width, near) {}
  Spot(double x, double y, double width, Tilted tilted, Nearer near = {})
      : Spot(x, y, width, width, tilted, near) {}
  Spot(double x, double y, double width, double height, Nearer near = {})
      : Spot(x, y, width, height, Tilted(), near) {}
  Spot(double x, double y, double width, double height, Tilted tilted, Nearer near = {})
      : at(Vec{x, y}), size{width, height}, angle(tilted.by), depth(near.by) {}
};

// What is heard in a place from some event on.
struct TrackRow {
  std::string track;
  Names after = {};
  Names until = {};
};

// A thing that the player takes.
struct PickupRow {
  std::string event;  // "get_hose"
  Names after = {};
  Spot at = {};
  std::string object = {};
  std::string gives = {};
  Spot seen_at = {};      // a small one on the way to its close-up shows from afar that it is there
  bool own_look = false;  // a drawing of its own name; otherwise it looks like the item
  Movement comes = {};
  Names with_it = {};  // pickups and coins that come along
  Acts then = {};
};

// What moves when a click changes nothing: the touched place itself, or all of its door, unless these answer
// for it.
struct Answer {
  Names things = {};
  int by_chance = 0;    // so many of those that are there; all when nothing is said
  bool hops = false;    // it shakes otherwise
  bool as_one = false;  // the touched place moves too, and all as one thing around the middle of the first
};

// An item that is dropped where it doesn't belong, or not yet, though one could think so.
struct WrongItem {
  std::string item;
  std::string remark;
};

// One of several uses that belong together.
struct UseOfGroup {
  std::string event;
  Spot at = {};
  std::string sound = {};  // that of the group when left out
  std::string remark = {};
};

// An item that is put to use.
struct UseRow {
  std::string event = {};  // "use_mitten"
  // Or several, and the row says what they share. Their remarks come in order, whichever is done first; what
  // the row shows and does comes with the last of them.
  std::vector<UseOfGroup> group = {};
  Names after = {};  // since when its place is there, and answers
  Names needs = {};  // what else must have happened before the item fits
  Spot at = {};
  // The door, lid or cover that has its place, and takes it along. All of that takes the item too, and a
  // press there is one on the first place on it that is open.
  std::string on = {};
  std::optional<Rect> area = {};  // that answers, from its middle; otherwise all that is seen of it
  std::string item = {};
  std::string object = {};
  std::string sound = "insert";
  std::string tap_sound = {};  // of a click on the empty place
  Answer tap_moves = {};
  std::string remark = {};
  Names also_on = {};  // other things that take the item for it
  std::vector<WrongItem> refuses = {};
  bool keeps_item = false;   // for a later use; otherwise it is gone
  bool opens_early = false;  // dropped on the way it opens the close-up even before it fits there
  bool stays = false;        // what was put there is seen from then on
  Names stays_until = {};    // or until all of these have happened
  Movement comes = {};       // of its place
  Movement goes = {};        // the same, where that is a lid or a cover
  Spot hollow = {};          // on that, from its middle: there the item fits, and goes along
  std::string becomes = {};  // the picture of the complex item once this use and its group are done
  Names with_it = {};
  Names tap_takes = {};  // pickups that a click on the empty place takes along
  Acts shows = {};       // before the event counts: a game that is stopped meanwhile starts before the use
  Acts then = {};
};

// Here each use of a group has a row of its own.
struct UseRows : std::vector<UseRow> {
  UseRows() = default;
  UseRows(std::initializer_list<UseRow> rows);
};

// Something to look at: a click ends in an event. One thing may have several, one after the other.
struct LookRow {
  std::string event;  // "clk_bag"
  Names after = {};   // as of a use
  Names needs = {};
  Spot at = {};
  std::string on = {};            // as of a use
  std::optional<Rect> area = {};  // as of a use
  std::string object = {};
  std::string sound = "metal_small";
  std::string remark = {};
  bool person = false;       // someone to talk to
  bool remains = false;      // the thing is still there afterwards
  bool optional = false;     // the story can do without it, and no hint leads there
  std::string becomes = {};  // as of a use
  Names with_it = {};
  Movement comes = {};
  Movement goes = {};  // in place of being lifted away
  Acts shows = {};     // as of a use
  Acts then = {};
};

// A small note that can be read, or a thing that is looked at; its words are the text "str_<room>_<note>".
struct NoteRow {
  std::string name;  // "paper" of "spr_truck_paper"
  Names after = {};
  Names until = {};
  Spot at = {};
  Spot seen_at = {};  // as of a pickup
  std::string text = {};
  bool is_paper = true;  // otherwise the thing itself comes close, with the words below it
  std::string remark = {};
  std::string event = {};  // that reading it completes
  Names with_it = {};      // pickups that lie under it, taken once it has been read
  Movement comes = {};
  Acts then = {};
};

// A thing that only gives a remark.
struct TapRow {
  std::string object;
  std::string remark;
  std::string tap_sound = {};  // as of a use
  Answer tap_moves = {};
  Names after = {};
  Names until = {};
  Movement goes = {};
  Spot at = {};
  std::string on = {};  // as of a use
  std::vector<WrongItem> refuses = {};
};

// A picture that comes and goes with the story.
struct SceneryRow {
  std::string name;          // "open" of "spr_<closeup>_open"
  std::string picture = {};  // the drawing of its name when left out
  Names after = {};
  Names until = {};
  Names replaces = {};  // things that are gone at once when it comes; all others fade, or go as they say
  Movement comes = {};
  Movement goes = {};
  Spot at = {};
  bool covers = false;  // what lies behind it can't be touched
};

// A puzzle in a close-up or in the panel of an item.
struct PuzzleRow {
  std::string name;  // its win is "win_<name>", its board "obj_<name>_mmg"
  Names after = {};
  std::function<std::unique_ptr<Puzzle>(Story&)> make = {};
  bool comes = false;  // its board is there only while it can be played
  Spot at = {};
  std::string becomes = {};  // as of a use
  Acts then = {};
};

// What lies over things of a search. A click slides it away for good; a thing that is searched itself goes
// when it is found.
struct CoverRow {
  std::string name;  // "spr_<closeup>_<name>"; of a thing that is searched, its task
  Names over;        // tasks
  Vec slides = {0, 60};
};

// A small search in a close-up or in the panel of an item. Each thing is the task of its name, without "ho_".
// With a text "str_<closeup>_left" the list asks by that line for all together; %0 of them are left.
struct SearchRow {
  Names after;
  Names things = {"ho_1", "ho_2", "ho_3", "ho_4", "ho_5", "ho_6"};  // "spr_<closeup>_ho_1"
  std::vector<CoverRow> covers = {};
  int strip = 0;               // asks by a strip of pictures, so many at a time
  bool pictures = false;       // of the things, beside their names
  bool in_sight = false;       // the things are seen before they can be touched
  Vec list_at = {-400, -100};  // from the middle of the field
  std::string gives = {};      // flies from "spr_<closeup>_win"
  Acts then = {};              // when the player has put the reward away
};

// A collector's coin; it lies in its close-up as "spr_<closeup>_collect".
struct CoinRow {
  int number = 0;
  Names after = {};
  Spot at = {};
  Spot seen_at = {};      // of the small one on the way, when it doesn't stand there as in the close-up
  bool optional = false;  // the player can be done with the close-up without it
};

struct CloseUpRow {
  std::string name;               // "roses" of "zz_roses", or "wallet" of the item "inv_wallet"
  Spot at = {};                   // of the way to it, in the room
  std::optional<Rect> area = {};  // as of a use
  Names after = {};               // nothing can be done there before
  std::string inside = {};        // the way to it lies in another close-up
  // What shows from the room that something has happened there. The row "open" of the close-up "safe" is the
  // drawing "safe_open", drawn on the same ground as the safe itself and laid over it. The safe is called
  // "thing_safe_open" meanwhile; either may be left out. A search or a puzzle that takes the close-up's place
  // shows the same, but the picture of a door that opens is drawn whole. A row with a place lies in the room,
  // so far from the middle of the safe.
  std::vector<SceneryRow> seen = {};
  CoinRow coin = {};
  bool always_open = false;             // the player can come back even when nothing is left to do there
  std::vector<WrongItem> refuses = {};  // dropped on the way to it
  bool holds_things = false;            // an item in which others lie; any other one turns into its result
  FrameMode frame = FrameMode::OverFrame;
  std::optional<Vec> opens_at = {};  // on the field; all others open in its middle
  std::optional<Vec> close_button = {};
  Vec size = {800, 500};
  std::string backdrop = "#3d4f45 #1d2a26";
  std::vector<TrackRow> ambience = {};  // beside that of the room

  std::vector<PickupRow> pickups = {};
  UseRows uses = {};
  std::vector<LookRow> looks = {};
  std::vector<NoteRow> notes = {};
  std::vector<TapRow> taps = {};
  std::vector<SceneryRow> scenery = {};
  std::vector<PuzzleRow> puzzles = {};
  std::optional<SearchRow> search = {};

  Deed open = {};  // each time the player comes there
};

// A scene that comes by itself as soon as it is due and the player is in the room with nothing else to do;
// also after a load. Those that follow one another begin at once.
struct SceneRow {
  std::string event;  // "see_intro"
  Names after = {};
  std::string closeup = {};  // it plays there; the close-up opens by itself if need be
  Acts shows;
  Names gives = {};  // items that come to the player with the event
  Acts then = {};
};

// What comes to the player with an event that has no row of its own.
struct GiftRow {
  std::string event;
  Names items;
};

// Once, when the player comes in after these events.
struct ArrivalRow {
  int number = 1;  // of those in the room, for saved games
  Names after = {};
  Acts acts;
};

// A clue search in the picture of the room. Its events are "see_start_cluesearchmode_<number>" and
// "win_cluesearchmode_<number>".
struct ClueRow {
  std::string name;  // its object is "spr_<room>_cluesearchmode_<name>"
  Spot at;
  std::string task = {};  // several clues can share one; its own name when left out
};
struct ClueSearchRow {
  std::string number;
  Names after = {};
  std::vector<ClueRow> clues;
  Acts shows;                // while the detective looks around
  bool keeps_light = false;  // what was found is seen in it on every later visit
  Acts then = {};            // once it has begun; not when the player only comes back to it
};

// A way to another room, scene or puzzle.
struct WayRow {
  std::string to;  // "rm_hall", "ho_bar", "mg_trap"; those of scenes and puzzles close with the win
  Names after = {};
  Spot at = {};
  std::string picture = {};  // as of scenery
  std::string behind = {};   // the close-up that opens it, and whose place it has
  bool hides_it = false;     // the close-up is gone until the way has been won
  bool at_once = false;      // the player goes there as soon as it opens
  bool by_itself = false;    // takes the player there until it is won, or was seen once
};

struct PlaceTable {
  std::vector<CloseUpRow> closeups = {};
  std::vector<SceneRow> scenes = {};
  std::vector<ArrivalRow> arrivals = {};
  std::optional<ClueSearchRow> clue_search = {};
  std::vector<WayRow> ways = {};
  std::vector<GiftRow> gifts = {};

  // What lies in the room itself.
  std::vector<PickupRow> pickups = {};
  UseRows uses = {};
  std::vector<LookRow> looks = {};
  std::vector<NoteRow> notes = {};
  std::vector<TapRow> taps = {};
  std::vector<SceneryRow> scenery = {};

  std::string asleep_until = {};  // close-ups and collectors' things are of no interest before this event
  std::string asleep_says = {};   // to a click on what still waits; in most rooms it can't be touched
  std::string dark_until = {};    // its light comes with a scene; before a film it is dark anyway
  std::string collectible = {};   // "get_collect_item_1_1"
  Spot collectible_at = {};
  std::string morph = {};  // "get_collect_morph_item_1_1"
  Spot morph_at = {};

  std::string backdrop = "#2e4a66 #1a3328";
  std::vector<Flame> flames = {};
  bool mist = false;
  std::vector<TrackRow> ambience = {};
  Deed open = {};  // each time the player comes in
};

}  // namespace wendlecott
