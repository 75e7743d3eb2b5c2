// The lists of the searches, with things to find.
#include <memory>

#include "core/names.h"
#include "gallery/gallery.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// One thing to find. The name serves twice: as the task's name and as the end of the object's
// name. A marked thing passes its mark on to its task.
struct Thing {
  std::string name;
  std::string picture;
  bool marked = false;
};

// The three panels of the searches go into the interface before a search is shown, as each exhibit
// below calls this ahead of its list.
Searches& SetUp(Ui& ui) {
  ui.Add({&ui.hud.task_mini_panel, &ui.hud.task_panel, &ui.hud.clue_search});
  return RulesOf(ui).searches;
}

using FindThing = std::function<void(const std::string& object, const std::string& task)>;

// Puts the things into a room, and makes tasks of them.
std::vector<SearchTask> Scatter(Object room, const std::vector<Thing>& things, std::string_view search,
                                const FindThing& find) {
  std::vector<SearchTask> tasks;
  for (std::size_t i = 0; i < things.size(); ++i) {
    const std::string task = things[i].name, object = Join("spr_", search, "_", task);
    // A grid of six to a row, 150 apart across and 160 down. The eighth thing has i = 7, so column
    // 1 and row 1, and lands at {290, 290}.
    const Vec at = {140 + static_cast<double>(i % 6) * 150, 130 + static_cast<double>(i / 6) * 160};
    // The press copies find, object and task, because the loop's strings and the caller's function
    // are gone by the time somebody clicks.
    room.Add({.name = object,
              .kind = Kind::Picture,
              .at = at,
              .size = {80, 80},
              .depth = 5,
              .picture = things[i].picture,
              .on_press = [=] { find(object, task); }});
    // A ring for the thing, named after it with "_light". It is larger, lies one depth below,
    // starts out transparent and lets presses through, so it can't be seen or clicked at first.
    room.Add({.name = Join(object, "_light"),
              .kind = Kind::Picture,
              .at = at,
              .size = {110, 110},
              .depth = 4,
              .alpha = 0,
              .input = false,
              .picture = "frame:ring"});
    // The hint holds the one object that this task can be found by.
    tasks.push_back({.name = task, .marked = things[i].marked, .hint = {{{object}}}});
  }
  return tasks;
}

// A whole scene: find everything, and come back to the park.
class Picnic : public Room {
 public:
  explicit Picnic(Ui& ui) : Room("ho_littlepicnic"), ui_(ui) {}
  // Fills the room and then shows the list. It has to run before Open, which finds two of the
  // things made here.
  void PreOpen() override {
    const std::vector<Thing> things = {{"pie", "pictures/things/littlepicnic/pie.svg"},
                                       {"garnet", "pictures/things/littlepicnic/garnet.svg"},
                                       {"pretzel", "pictures/things/littlepicnic/pretzel.svg"},
                                       {"cake", "pictures/things/littlepicnic/cake.svg"},
                                       {"pepper", "pictures/things/littlepicnic/pepper.svg"},
                                       {"fungus", "pictures/things/littlepicnic/fungus.svg"},
                                       {"garlic", "pictures/things/littlepicnic/garlic.svg"},
                                       {"egg", "pictures/things/littlepicnic/egg.svg"},
                                       {"umbrella", "pictures/things/littlepicnic/umbrella.svg"},
                                       {"book", "pictures/things/littlepicnic/book.svg", true},
                                       {"apple", "pictures/things/littlepicnic/apple.svg", true},
                                       {"grapes", "pictures/things/littlepicnic/grapes.svg"}};
    Searches& searches = RulesOf(ui_).searches;
    const Object place = ui_.chapter.scene[Name()];
    place.Add({.kind = Kind::Picture, .at = {512, 384}, .size = {1366, 768}, .picture = "#7a5a3c #31402a"});
    // The prize waits unseen in the room until the search is won.
    place.Add({.name = "spr_littlepicnic_win",
               .kind = Kind::Picture,
               .size = {90, 90},
               .visible = false,
               .picture = "wendlecottssymbol"});
    // Scatter keeps copies of this function in the objects, and they are called long after PreOpen
    // has returned. That works because it reaches the searches through the room's own ui_ and uses
    // no local.
    std::vector<SearchTask> tasks = Scatter(
        place, things, "littlepicnic",
        [&](const auto& object, const auto& task) { RulesOf(ui_).searches.FindInScene(object, task); });
    // Index 1 is the garnet, so the order of the list above matters here. As the second thing in
    // the grid it lies at {290, 130}, the same position the two extra garnets get below.
    tasks[1].count = 3;  // so that a number shows; the other two lie below the first
    for (const char* more : {"spr_littlepicnic_garnet2", "spr_littlepicnic_garnet3"}) {
      // Depth 4 puts both under the first garnet, at 5, so they can be clicked once that one is
      // out of the way. Each has a name of its own but reports the same task, "garnet", which
      // brings the count to three.
      place.Add({.name = more,
                 .kind = Kind::Picture,
                 .at = {290, 130},
                 .size = {80, 80},
                 .depth = 4,
                 .picture = "pictures/things/littlepicnic/garnet.svg",
                 .on_press = [this, more] { RulesOf(ui_).searches.FindInScene(more, "garnet"); }});
    }
    // The list comes last, when every object that a task refers to is in the room and the garnet
    // has its count.
    searches.ShowList(tasks);
  }
  // Brings the list into a mixed state at once: one thing found with the extra flag, one found
  // without it, and a hint showing.
  void Open() override {
    Searches& searches = RulesOf(ui_).searches;
    searches.FindInScene("spr_littlepicnic_pretzel", "pretzel", true);
    searches.FindInScene("spr_littlepicnic_cake", "cake");
    ui_.hud.task_panel.ShowHint();
  }

 private:
  Ui& ui_;
};

const Exhibit scene("task_panel", [](Ui& ui) {
  if (ui.chapter.rooms.Find("ho_littlepicnic")) return;  // the player is back
  // The bare index is enough to make the entry, so the search has an event to win.
  ui.chapter.progress.Table().events["win_littlepicnic"];
  ui.chapter.rooms.Define(std::make_unique<Picnic>(ui));
  // The panels and the way out must be ready before GoTo, because entering the room runs PreOpen,
  // which shows the list.
  SetUp(ui).SetExitRoom("ho_littlepicnic", "rm_park");
  ui.chapter.rooms.GoTo("ho_littlepicnic");
});

// The small list, with its things laid straight into the park. The tasks are called "1" to "6", so
// the third object is "spr_motorbike_3".
const Exhibit small("task_mini_panel", [](Ui& ui) {
  Searches& searches = SetUp(ui);
  ui.chapter.progress.Table().events["win_motorbike"];
  const std::vector<Thing> things = {{"1", "mantel_clock"},
                                     {"2", "pictures/things/littlepicnic/book.svg"},
                                     {"3", "achievements_not_skip_ho_1"},
                                     {"4", "boxtrianglularkey"},
                                     {"5", "foldingknife"},
                                     {"6", "mirror"}};
  ui.chapter.scene["rm_park"].Add({.name = "spr_motorbike_win",
                                   .kind = Kind::Picture,
                                   .size = {90, 90},
                                   .visible = false,
                                   .picture = "boxtrianglularkey"});
  searches.ShowSmallList("zz_motorbike",
                         Scatter(ui.chapter.scene["rm_park"], things, "motorbike",
                                 [&searches](const std::string& object, const std::string& task) {
                                   // Capturing searches by reference is fine after the exhibit has
                                   // returned: it stands for the object inside the rules, not for
                                   // a local.
                                   searches.FindInCloseUp(object, task, "zz_motorbike");
                                 }),
                         Vec{-400, 60}, {220, 0});
  // Finds one thing soon after the list has come, so that the exhibit shows a found entry among
  // open ones.
  ui.chapter.level_layer.After(
      0.3, [&searches] { searches.FindInCloseUp("spr_motorbike_3", "3", "zz_motorbike", true); });
});

// The clues lie in the park but carry "hall" in their names, since Scatter takes that word from
// its search argument: "spr_hall_footprint". The event's name is passed both to the list and to
// each find, and the two must agree.
const Exhibit clues("clue_search", [](Ui& ui) {
  Searches& searches = SetUp(ui);
  ui.chapter.progress.Table().events["win_cluesearchmode_1"];
  const std::vector<Thing> things = {{"rag", "hall_cluesearchmode_rag"},
                                     {"footprint", "clue_footprint"},
                                     {"handprint", "hall_cluesearchmode_handprint"},
                                     {"broken_vase", "clue_vase"}};
  searches.ShowClues("win_cluesearchmode_1",
                     Scatter(ui.chapter.scene["rm_park"], things, "hall",
                             [&searches](const std::string& object, const std::string& task) {
                               searches.FindClue(object, task, "win_cluesearchmode_1");
                             }));
  ui.chapter.level_layer.After(
      0.5, [&searches] { searches.FindClue("spr_hall_footprint", "footprint", "win_cluesearchmode_1"); });
});

}  // namespace
}  // namespace wendlecott
