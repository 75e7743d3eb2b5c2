// The preparation room once more: the walls are coming. The player only sees it in films; what stops the
// walls is the puzzle between them.
#include "levels/level2/level2.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr const char* room = "rm_preparationroom2";
constexpr double lamp_time = 0.6;

// The room is dark but for the first picture of each film, in which it is seen itself.
void LightUp(Story& story) {
  story.scene[room].Animate(Property::Tint, {{0, evenly, 0, 0, 0}, {lamp_time, slowing_down, 1, 1, 1}});
}
void GoDark(Story& story) {
  story.scene[room].SetTint({0, 0, 0});
}

const PlaceTable death_trap = {
    .scenes = {{.event = "see_deathtrap2",
                .shows = {LightUp, Film("deathtrap2", {{.text = "sub_deathtrap2_1"},
                                                       ShotOf("deathtrap2_2"),
                                                       ShotOf("deathtrap2_3")})},
                .then = {GoTo("mg_cutoff"), Say("bbt_phrase_after_deathtrap2")}},
               {.event = "see_chase",
                .after = {"win_cutoff"},
                .shows = {LightUp, Film("preparationroom2_chase", {{.text = "sub_preparationroom2_chase_1"},
                                                                   ShotOf("preparationroom2_chase_2"),
                                                                   ShotOf("preparationroom2_chase_3"),
                                                                   ShotOf("preparationroom2_chase_4")})},
                .then = {GoDark, Music("aud_danger_moment_3_mus")}}},

    // Nobody can leave but by the story.
    .ways = {{.to = "mg_cutoff", .after = {"see_deathtrap2"}, .by_itself = true},
             {.to = "rm_gloomystreet", .after = {"see_chase"}, .by_itself = true}},

    // What the player still has in his pockets.
    .gifts = {{.event = "beg_level2", .items = {"inv_spring_lvl2", "inv_hypnotic_lvl2"}}},

    .dark_until = "see_chase",
    .backdrop = "pictures/places/level2/preparationroom2.svg",
    .ambience = {{"level1/aud_preparationroom_env"}},
};

class PreparationRoom2 : public StoryRoom {
 public:
  explicit PreparationRoom2(Story& story) : StoryRoom(story, room, death_trap) {}

  void Init() override {
    // The places of the last chapter are on the map, but no way leads back to them; also after a load.
    // The room itself comes last, because the player stands where the map was marked last.
    story_.events.AddSubscriber("opn_preparationroom2", [this] {
      for (const char* place : {"conflagration2", "villainbase2", "preparationroom2"}) {
        story_.rules.map_marks.VisitMapRoom(place);
        story_.rules.map_marks.LockMapRoom(place, true);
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
