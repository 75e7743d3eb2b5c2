// The preparation room once more: the walls are coming. The player only sees it in films; what stops the
// walls is the puzzle between them.
#include "levels/level2/level2.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr const char* room = "rm_preparationroom2";

const PlaceTable death_trap = {
    .scenes = {{.event = "see_deathtrap2",
                .shows = {Film("deathtrap2", "danger_2",
                               {ShotOf("deathtrap2_1"), ShotOf("deathtrap2_2"), ShotOf("deathtrap2_3")})},
                .then = {GoTo("mg_cutoff"), Say("bbt_phrase_after_deathtrap2")}},
               {.event = "see_chase",
                .after = {"win_cutoff"},
                .shows = {Film("preparationroom2_chase", "danger",
                               {ShotOf("preparationroom2_chase_1"), ShotOf("preparationroom2_chase_2"),
                                ShotOf("preparationroom2_chase_3"), ShotOf("preparationroom2_chase_4")})},
                .then = {Music("moment", 26)}}},

    // Nobody can leave but by the story.
    .ways = {{.to = "mg_cutoff", .after = {"see_deathtrap2"}, .by_itself = true},
             {.to = "rm_gloomystreet", .after = {"see_chase"}, .by_itself = true}},

    // What the player still has in his pockets.
    .gifts = {{.event = "beg_level2", .items = {"inv_spring_lvl2", "inv_hypnotic_lvl2"}}},

    .dark_until = "opn_gloomystreet",
    .backdrop = "pictures/places/level2/preparationroom2.svg",
    .ambience = {{"cave"}},
};

class PreparationRoom2 : public StoryRoom {
 public:
  explicit PreparationRoom2(Story& story) : StoryRoom(story, room, death_trap) {}

  void Init() override {
    // The places of the last chapter are on the map, but no way leads back to them; also after a load.
    // The room itself comes last, because the player stands where the map was marked last.
    story_.events.AddSubscriber("opn_preparationroom2", [this] {
      for (const char* place : {"conflagration2", "villainbase2", "preparationroom2"}) {
        story_.rules.map_marks.Visit(place);
        story_.rules.map_marks.Bar(place, true);
      }
    });
    StoryRoom::Init();
  }
};

}  // namespace

std::unique_ptr<Room> MakePreparationRoom2(Story& story) {
  return std::make_unique<PreparationRoom2>(story);
}

}  // namespace wendlecott
