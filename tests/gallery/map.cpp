// The map in its states; "map_play" is there to play with.
#include <algorithm>
#include <memory>

#include "core/names.h"
#include "gallery/gallery.h"
#include "levels/level1/level1.h"
#include "levels/level2/level2.h"
#include "levels/level3/level3.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {
namespace {

// One state of the map, written with designated initialisers, which must keep the order of these
// fields. Places go by their bare names; Show puts "rm_" or "opn_" before them. The chapter is a
// reference, so it has to be a table that outlives the stage, as the level tables do.
struct Stage {
  const ChapterTable& chapter = level1;
  std::vector<const char*> visited;  // the player is at the last one
  std::vector<const char*> tasks = {};
  std::vector<const char*> coins = {};
  std::vector<const char*> locked = {};
  std::vector<const char*> hidden = {};  // under clouds, which leave when it was visited
  GameMode mode = GameMode::Casual;
};

// Brings the interface into the state of the stage and returns the map still closed, so that a
// caller can change the screen first or leave the map for the player to open.
GameMap& Show(Ui& ui, const Stage& stage) {
  ui.Add({&ui.hud.menu_button, &ui.hud.guide_button, &ui.hud.inventory, &ui.hud.map_button, &ui.hud.map});
  Chapter& chapter = ui.chapter;
  chapter.profile().gamemode = stage.mode;
  chapter.profile().currentprogress = stage.chapter.type;
  // Every place on the map gets a room, since the gallery doesn't load the chapter's own. Rooms
  // that are there already are kept.
  for (const MapPart& part : stage.chapter.map.parts) {
    for (const MapPlace& place : part.places) {
      const std::string room = Join("rm_", place.name);
      if (!chapter.rooms.Find(room)) chapter.rooms.Define(std::make_unique<Room>(room));
    }
  }
  // The atlas goes in before the places are visited and marked, as those calls refer to its places
  // by name.
  ui.hud.map.SetAtlas(stage.chapter.map);
  // Each hidden place gets a step and an event of the same name. In "map_play" the park is both
  // hidden and visited, so "opn_park" is done; "opn_secretroom" stays undone. The string_view
  // makes count compare texts, not pointers.
  for (const char* place : stage.hidden) {
    chapter.progress.steps.push_back({.event = Join("opn_", place)});
    chapter.progress.Table().events[Join("opn_", place)].done =
        std::ranges::count(stage.visited, std::string_view(place)) > 0;
  }
  GameMap& map = ui.hud.map;
  // Visits run in the order of the list, which is why the last one is where the player ends up.
  for (const char* place : stage.visited) map.Visit(place);
  for (const char* place : stage.tasks) map.MarkTask(place, true);
  for (const char* place : stage.coins) map.MarkCollectible(place, true);
  for (const char* place : stage.locked) map.Bar(place, true);
  return map;
}

// The map stays closed here: what counts is the row of buttons.
const Exhibit buttons("hud_buttons", [](Ui& ui) { Show(ui, {.visited = {"park"}}); });
const Exhibit play("map_play", [](Ui& ui) {
  Show(ui, {.visited = {"wendlecottsmansion", "hall", "park"}, .hidden = {"park", "secretroom"}});
});
// The clouds over the mansion leave, on a narrow screen.
const Exhibit narrow("map_narrow", [](Ui& ui) {
  GameMap& map = Show(ui, {.visited = {"park", "wendlecottsmansion"},
                           .tasks = {"wendlecottsmansion"},
                           .hidden = {"wendlecottsmansion", "hall", "secretroom"}});
  // The screen turns narrow before the map opens, so the map is laid out for that width from its
  // first moment.
  ui.chapter.platform.screen.SetWide(false);
  map.Show();
});
const Exhibit estate("map_estate", [](Ui& ui) {
  Show(ui, {.visited = {"park", "wendlecottsmansion", "hall"},
            .tasks = {"park", "hall"},
            .coins = {"park"},
            .hidden = {"secretroom"}})
      .Show();
});
const Exhibit pressed("map_pressed", [](Ui& ui) {
  Show(ui, {.visited = {"park", "hall", "secretroom", "wendlecottsmansion"}, .locked = {"hall"}}).Show();
  // Waits for the map to be open, then presses without letting go, so the pressed look stays on
  // the screen.
  ui.top.After(0.6, [&ui] {
    ui.chapter.platform.pointer.MoveTo({840, 260});
    ui.chapter.platform.pointer.Press();
  });
});
// No chapter is named, so this is level1. Neither hidden place was visited, and both of their
// events stay undone.
const Exhibit ruin("map_ruin", [](Ui& ui) {
  Show(ui, {.visited = {"conflagration"},
            .tasks = {"conflagration"},
            .hidden = {"villainbase", "preparationroom"}})
      .Show();
});
const Exhibit town("map_town", [](Ui& ui) {
  Show(ui, {.chapter = level2,
            .visited = {"gloomystreet", "backyard", "hall2", "pantry", "kitchen"},
            .tasks = {"pantry"},
            .coins = {"backyard", "pantry"}})
      .Show();
});
const Exhibit castle("map_castle_hardcore", [](Ui& ui) {
  Show(ui, {.chapter = level3,
            .visited = {"shadowcastle", "basement", "gloomyhall"},
            .tasks = {"basement"},
            .hidden = {"lab", "ostrakanstudy"},
            .mode = GameMode::Hardcore})
      .Show();
});
// The docks and the booth are visited as well as locked, which shows a bar on places the player
// knows already.
const Exhibit harbour("map_harbour", [](Ui& ui) {
  Show(ui, {.chapter = levelext,
            .visited = {"docks", "booth_ext", "submarine"},
            .tasks = {"submarine"},
            .locked = {"docks", "booth_ext"},
            .hidden = {"deskhouse"}})
      .Show();
});

}  // namespace
}  // namespace wendlecott
