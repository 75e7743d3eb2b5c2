// The burnt ruin: somewhere in it is the way down into the lair. The player comes here twice, the second time
// with tools from below.
#include <string_view>

#include "levels/common/motions.h"
#include "levels/level1/level1.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// The wall of the pellorin close-up falls once all three of these are done. The list stands in the
// conditions of that close-up and in BreakWall, so a figure added here also needs its own use in
// the group there.
const Names figures = {"use_littleman1", "use_littleman2", "use_littleman3"};

// The third figure brings the wall down, with all three. Behind it lies what the search asks for.
void BreakWall(Story& story) {
  story.PlaySound("stones_fall");
  // This is a copy of the wall, laid over the close-up at depth 55. The scenery wall has the same
  // picture and the same 800 by 500, and goes when the figures are done; the copy covers that
  // change, so the two must stay alike.
  const Object wall =
      story.scene["zz_pellorin"].Add({.kind = Kind::Picture,
                                      .size = {800, 500},
                                      .depth = 55,
                                      .input = false,
                                      .picture = "pictures/places/level1/conflagration_pellorin.svg"});
  // The figures are drawn again as children of the copy, so that they shake and fade with it.
  for (const std::string& event : figures) {
    const Object figure = story.scene[Join("spr_pellorin_", GetObjectName(event))];
    wall.Add({.kind = Kind::Picture,
              .at = figure.Position(),
              .size = figure.Size(),
              .input = false,
              .picture = figure.Picture()});
  }
  wall.Animate(Property::Position,
               {{0, evenly, 0, 0}, {0.1, evenly, 8, -4}, {0.2, evenly, -8, 4}, {0.3, evenly, 5, 0}, {0.4}});
  wall.Animate(Property::Alpha, {{0, evenly, 1}, {0.4, evenly, 1}, {1.4, slowing_down, 0}},
               [wall] { wall.Delete(); });
}

// The boat comes to the jetty, with all that lies in it.
void PullBoatIn(Story& story, Callback end) {
  // Two pictures of the boat pass into each other. The far one travels for 1.5 s, grows to 2.4
  // times its size and fades out from 1.25 to 1.5. The near one fades in from 1.0 to 1.5 and grows
  // from 0.7 to full size until 2.0, when end is called.
  constexpr double way_time = 1.5, turn_time = 0.5, grows = 2.4;
  constexpr Vec jetty = {0, 30};
  const Object closeup = story.scene["zz_rowboat"], far_away = story.scene["obj_rowboat_use_handleonrope"];
  const Vec from = far_away.Position();
  // Ruin::Init lets the boat rock in Y and Angle without end. Both loops are stopped here, or they
  // would go on moving the boat while it travels, and the angle is set straight because a loop can
  // stop halfway.
  far_away.Stop(Property::Y).Stop(Property::Angle).SetAngle(0).SetInput(false);
  far_away.Animate(Property::Position, {{0, evenly, from.x, from.y}, {way_time, softly, jetty.x, jetty.y}});
  far_away.Animate(Property::Scale, {{0, evenly, 1, 1}, {way_time, softly, grows, grows}});
  far_away.Animate(Property::Alpha,
                   {{0, evenly, 1}, {way_time - turn_time / 2, evenly, 1}, {way_time, evenly, 0}});
  // From above one sees what is in it.
  const Object near = closeup.Add({.depth = 1, .alpha = 0, .input = false});
  for (const std::string_view thing : {"spr_rowboat_boat", "spr_rowboat_pickaxe",
                                       "obj_rowboat_use_openrustremover", "obj_rowboat_use_wrench"}) {
    near.AddLikeness(story.scene[thing]).SetVisible(true);
  }
  near.Animate(Property::Alpha, {{0, evenly, 0}, {way_time - turn_time, evenly, 0}, {way_time, evenly, 1}});
  near.Animate(Property::Scale, {{0, evenly, 0.7, 0.7},
                                 {way_time - turn_time, evenly, 0.7, 0.7},
                                 {way_time + turn_time, slowing_down, 1, 1}});
  // The likeness is deleted after end, so it stays on the screen until the real things have had
  // their chance to appear.
  HoldPlayer(story, way_time + turn_time, [near, end = std::move(end)] {
    end();
    near.Delete();
  });
}

// Both leaves of the door swing into the dark, each with its half of the hound.
void OpenPassage(Story& story, Callback end) {
  // The times follow one another: 0.3 s before the leaves move, 0.9 for the swing and 0.3 to look
  // into the dark, 1.5 in all. A leaf ends at 0.14 of its width, about 24 of 171.
  constexpr double clicks = 0.3, swings = 0.9, seen_for = 0.3, from_the_side = 0.14;
  const Object closeup = story.scene["zz_secretpassage"];
  const Object lock = story.scene["obj_secretpassage_use_beaglesymbol"];
  const Object hound = story.scene["spr_secretpassage_beaglesymbol"];
  AddPicture(closeup, "passage_dark", {0, -44}, {344, 416}).SetDepth(-3);
  // Each leaf hangs from a hinge at its outer edge, with its middle 85.5 further in. The left one
  // covers -171 to 0, and the two meet at 0. Scaling the hinge then narrows the leaf towards its
  // outer edge rather than its middle.
  for (const double side : {-1.0, 1.0}) {
    const Object hinge = closeup.Add({.at = {side * 171, -44}, .depth = 0.5, .input = false});
    const char* leaf = side < 0 ? "passage_leaf_left" : "passage_leaf_right";
    AddPicture(hinge, leaf, {side * -85.5, 0}, {171, 416});
    for (const Object& part : {lock, hound}) {
      const Vec size = part.Size();
      const Object half = hinge.AddLikeness(part).SetVisible(true).SetDepth(1);
      // Undoes the place of the hinge, so that the likeness lies where the original does: the lock
      // at y -14 gets -14 + 44 = 30 under a hinge at -44. The crop then leaves each leaf its own
      // half.
      half.SetPosition({side * -171, part.Position().y + 44});
      half.SetCrop(Rect{side < 0 ? -size.x / 2 : 0, -size.y / 2, size.x / 2, size.y});
    }
    hinge.Animate(Property::ScaleX,
                  {{0, evenly, 1}, {clicks, evenly, 1}, {clicks + swings, softly, from_the_side}});
  }
  // The originals would hang still in the air while the leaves turn, so they become invisible once
  // both leaves have their likenesses.
  for (const Object& part : {lock, hound}) part.SetAlpha(0);
  story.scene["gmg_conflagration_trap"].SetActive(true).SetVisible(true);  // the room agrees
  HoldPlayer(story, clicks + swings + seen_for, std::move(end));
}

// Stands above secretpassage because that row takes it in, and such constants of one file are set
// up in the order they are written. The same holds for figures and for the close-ups that the
// place table takes in.
const Act way_down = Film("conflagration_entrance", "danger_2",
                          {ShotOf("conflagration_entrance_1"), ShotOf("conflagration_entrance_2")});

// Two strands run here. The debris goes in order, first clk_secretpassage_debris1 and then
// clk_secretpassage_debris2, and after that the door accepts use_beaglesymbol. Apart from this,
// use_lightsign opens the way to get_littlemanhalf and get_key1. The event get_key1 gives
// inv_key3, while the rowboat has an event called get_key3, so look for both when changing a key.
// The leaves are there as the area of 344 by 448 on which the beagle symbol is used, not for their
// picture.
const CloseUpRow secretpassage = {
    .name = "secretpassage",
    .at = {512, 290, 160, 231, Nearer{2}},
    .seen = {{.name = "board1", .until = {"clk_secretpassage_debris1"}},
             {.name = "board2", .until = {"clk_secretpassage_debris2"}}},
    .backdrop = "pictures/places/level1/conflagration_secretpassage.svg",
    .pickups = {{.event = "get_littleman1", .at = {-290, 128, 120}, .seen_at = {-96, 98, 44}},
                {.event = "get_littlemanhalf",
                 .after = {"use_lightsign"},
                 .at = {264, -14, 72},
                 .seen_at = {117, 22, 20},
                 .with_it = {"get_key1"}},
                {.event = "get_key1",
                 .after = {"use_lightsign"},
                 .at = {320, -84, 50},
                 .gives = "inv_key3",
                 .seen_at = {131, 8, 18}}},
    .uses = {{.event = "use_lightsign",
              .at = {292, -52, 172, 222, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "metal_small"},
             // What the player sees on the way down belongs to the use, so a game that was
             // stopped on the way starts before the door again.
             {.event = "use_beaglesymbol",
              .needs = {"clk_secretpassage_debris2"},
              .at = {0, -14, 144},
              .on = "spr_secretpassage_leaves",
              .sound = "metal_small",
              .tap_sound = "door_locked",
              .opens_early = true,
              .stays = true,
              .shows = {OpenPassage, CloseCloseUp(), way_down},
              .then = {GoTo("mg_trap"), Say("bbt_phrase_after_entrance")}}},
    .looks = {{.event = "clk_secretpassage_debris1",
               .at = {10, -78, 330, 155, Tilted{0.16}, Nearer{2}},
               .object = "obj_secretpassage_clk_debris1",
               .sound = "wood"},
              {.event = "clk_secretpassage_debris2",
               .needs = {"clk_secretpassage_debris1"},
               .at = {-10, 66, 330, 155, Tilted{-0.14}, Nearer{1}},
               .object = "obj_secretpassage_clk_debris2",
               .sound = "wood"}},
    .scenery = {{.name = "leaves",
                 .picture = "nothing",
                 .until = {"use_beaglesymbol"},
                 .at = {0, 0, 344, 448, Nearer{-1}}}},
};

// The conditions set the order: the first board, the second board, the three figures in whichever
// order the player likes, then the wall. The figures form one group, so their needs, their sounds
// and BreakWall are written once. The search behind the wall gives inv_beaglesymbol for the door
// in secretpassage. Two of the figures are picked up in other close-ups, get_littleman1 in
// secretpassage and get_littleman2 in debris.
const CloseUpRow pellorin = {
    .name = "pellorin",
    .at = {762, 314, 210, 182},
    .seen = {{.name = "board1", .until = {"clk_littleman_board1"}},
             {.name = "board2", .until = {"clk_littleman_board2"}},
             {.name = "standing", .after = {"use_littleman1"}},
             {.name = "kneeling", .after = {"use_littleman2"}},
             {.name = "mended", .after = {"use_littleman3"}},
             {.name = "broken", .after = figures}},
    .backdrop = "pictures/places/level1/conflagration_pellorin_behind.svg",
    .pickups = {{.event = "get_rope", .at = {310, 146, 96}, .seen_at = {96, 72, 42, Nearer{1}}}},
    .uses = {{.group = {{.event = "use_littleman1", .at = {-170, 18, 134, 194, Nearer{1}}},
                        {.event = "use_littleman2", .at = {0, 18, 134, 194, Nearer{1}}},
                        {.event = "use_littleman3", .at = {170, 18, 134, 194, Nearer{1}}}},
              .needs = {"clk_littleman_board2"},
              .sound = "insert",
              .tap_sound = "metal",
              .stays_until = figures,
              .shows = {Wait(1)},
              .then = {BreakWall}}},
    .looks = {{.event = "clk_littleman_board1",
               .at = {-10, -56, 500, 106, Tilted{0.1}, Nearer{3}},
               .object = "obj_pellorin_clk_board1",
               .sound = "board_fall"},
              {.event = "clk_littleman_board2",
               .needs = {"clk_littleman_board1"},
               .at = {20, 66, 500, 106, Tilted{-0.07}, Nearer{2}},
               .object = "obj_pellorin_clk_board2",
               .sound = "board_fall",
               .with_it = {"get_rope"}}},
    .scenery = {{.name = "wall",
                 .picture = "pictures/places/level1/conflagration_pellorin.svg",
                 .until = figures,
                 .at = {0, 0, 800, 500, Nearer{-1}}},
                {.name = "front",
                 .picture = "pictures/places/level1/conflagration_pellorin_behind_front.svg",
                 .after = figures}},
    .search = SearchRow{.after = figures,
                        .things = {"bird", "violin", "heart", "feather", "fleur_de_lis", "simvol_gonchey"},
                        .strip = 3,
                        .list_at = {320, -20},
                        .gives = "inv_beaglesymbol",
                        .then = {Music("tension", 32)}},
};

// Apart from get_lightsign, all events here wait for use_handleonrope, which shows PullBoatIn.
// From there two strands run side by side: use_wrench gives access to coin 2 and get_key3, and
// use_openrustremover to the latch, behind which are get_metalhacksaw and get_blackbox. The rust
// remover and the latch share one place, 166 by 124 at {205, -16}, and the latch's condition keeps
// it back until the remover has been used.
const CloseUpRow rowboat = {
    .name = "rowboat",
    .at = {108, 448, 200, 113},
    .seen = {{.name = "away", .until = {"use_handleonrope"}},
             {.name = "moored", .after = {"use_handleonrope"}},
             {.name = "open", .after = {"use_wrench"}},
             {.name = "latch", .after = {"use_openrustremover"}, .until = {"clk_rowboat_latch"}},
             {.name = "hatch", .after = {"clk_rowboat_latch"}}},
    .coin = {.number = 2, .after = {"use_wrench"}, .at = {-152, -38, 52, Nearer{2}}, .seen_at = {-42, -18}},
    .backdrop = "pictures/places/level1/conflagration_rowboat.svg",
    .pickups = {{.event = "get_lightsign", .at = {-264, 168, 84}, .seen_at = {124, 36, 40}},
                {.event = "get_pickaxe",
                 .after = {"use_handleonrope"},
                 .at = {0, -10, 120, Nearer{2}},
                 .seen_at = {-1, -6, 34}},
                {.event = "get_key3",
                 .after = {"use_wrench"},
                 .at = {-216, -38, 52, Nearer{2}},
                 .seen_at = {-61, -17, 18}},
                {.event = "get_metalhacksaw",
                 .after = {"clk_rowboat_latch"},
                 .at = {160, -20, 80, Nearer{2}},
                 .seen_at = {44, -8, 20}},
                {.event = "get_blackbox",
                 .after = {"clk_rowboat_latch"},
                 .at = {252, -20, 78, Nearer{2}},
                 .seen_at = {59, -4, 18}}},
    .uses =
        {{.event = "use_handleonrope", .at = {-40, -50, 250, 142}, .sound = "rope", .shows = {PullBoatIn}},
         {.event = "use_openrustremover",
          .after = {"use_handleonrope"},
          .at = {205, -16, 166, 124, Nearer{4}},
          .sound = "pour",
          .tap_sound = "latch",
          .refuses = {{"inv_pickaxe", "bbt_rowboat_use_openrustremover"},
                      {"inv_pincers", "bbt_rowboat_use_openrustremover"}}},
         {.event = "use_wrench",
          .after = {"use_handleonrope"},
          .at = {-184, -18, 144, 118, Nearer{3}},
          .sound = "screw",
          .tap_sound = "metal",
          .refuses = {{"inv_pincers", "bbt_rowboat_pincers_wrong"}}}},
    .looks = {{.event = "clk_rowboat_latch",
               .after = {"use_openrustremover"},
               .at = {205, -16, 166, 124, Nearer{3}},
               .object = "obj_rowboat_clk_latch",
               .sound = "latch",
               .then = {Music("tension", 27)}}},
    .scenery = {{.name = "boat", .after = {"use_handleonrope"}, .at = {0, -6, 700, 308, Nearer{1}}},
                {.name = "box", .after = {"use_wrench"}, .at = {-184, -40, 156, Nearer{1.5}}}},
};

// One strand with two tools: use_pickaxe clears the stones and uncovers get_littleman2, then
// use_pincers leads to get_knuckles. The pickaxe lies in the boat, so this close-up depends on the
// rowboat. get_cobblestone has no condition; giving it one would hold up the statue as well.
const CloseUpRow debris = {
    .name = "debris",
    .at = {900, 474, 220, 147},
    .seen = {{.name = "stones", .until = {"use_pickaxe"}},
             {.name = "board", .after = {"use_pickaxe"}, .until = {"use_pincers"}}},
    .backdrop = "pictures/places/level1/conflagration_debris.svg",
    .pickups = {{.event = "get_cobblestone", .at = {-264, 150, 90}, .seen_at = {-120, 66, 40}},
                {.event = "get_littleman2",
                 .after = {"use_pickaxe"},
                 .at = {-100, 86, 110},
                 .seen_at = {-24, 26, 36}},
                {.event = "get_knuckles",
                 .after = {"use_pincers"},
                 .at = {108, 136, 84, Tilted{0.25}},
                 .seen_at = {22, 39, 26}}},
    .uses = {{.event = "use_pickaxe",
              .at = {-10, 16, 350, 247, Nearer{2}},
              .sound = "stones_fall",
              .tap_sound = "stone",
              .with_it = {"get_cobblestone"}},
             {.event = "use_pincers",
              .after = {"use_pickaxe"},
              .at = {112, 130, 250, 78, Tilted{0.06}, Nearer{1}},
              .sound = "screw",
              .tap_sound = "wood"}},
    .scenery = {{.name = "pit", .after = {"use_pickaxe"}, .at = {-5, 142, 420, 110, Nearer{-1}}}},
};

// The two uses do not depend on each other: use_cobblestone removes the cane and leads to
// get_canehandle, use_pipe removes the fist and leads to get_skull. Coin 4 and get_brokenlittleman
// need nothing first, unlike coin 2 in the boat, which waits for the wrench.
const CloseUpRow statue = {
    .name = "statue",
    .at = {292, 322, 140, 233},
    .seen = {{.name = "cane", .until = {"use_cobblestone"}}, {.name = "fist", .until = {"use_pipe"}}},
    .coin = {.number = 4, .at = {310, 160, 64}, .seen_at = {32, 59}},
    .backdrop = "pictures/places/level1/conflagration_statue.svg",
    .pickups = {{.event = "get_brokenlittleman", .at = {-334, 143, 96}, .seen_at = {-46, 48, 28, Nearer{1}}},
                {.event = "get_canehandle", .after = {"use_cobblestone"}, .at = {-204, 50, 90}},
                {.event = "get_skull", .after = {"use_pipe"}, .at = {112, 34, 76}}},
    .uses = {{.event = "use_cobblestone",
              .at = {-204, 86, 150, 195, Nearer{1}},
              .sound = "stone",
              .tap_sound = "stone",
              .refuses = {{"inv_glue", "bbt_statue_glue_wrong"}},
              .with_it = {"get_canehandle"}},
             {.event = "use_pipe",
              .at = {126, 44, 170, 153, Nearer{1}},
              .tap_sound = "stone",
              .refuses = {{"inv_dagger", "bbt_statue_dagger_wrong"},
                          {"inv_pickaxe", "bbt_statue_blow_wrong"},
                          {"inv_pincers", "bbt_statue_pincers_wrong"}},
              .with_it = {"get_skull"}}},
};

// Both ways lie behind the secretpassage close-up: use_beaglesymbol opens the one to mg_trap, and
// win_trap, which no row here brings about, the one to rm_villainbase. The lamp and the lit lamp
// share one place and hang on the same event, one until it and the other after it, so a change of
// place has to be made in both.
const PlaceTable ruin = {
    .closeups = {secretpassage, pellorin, rowboat, debris, statue},

    .arrivals = {{.acts = {Music("tension", 70)}}},

    .ways = {{.to = "mg_trap", .after = {"use_beaglesymbol"}, .behind = "secretpassage"},
             {.to = "rm_villainbase", .after = {"win_trap"}, .behind = "secretpassage"}},

    .looks = {{.event = "clk_conflagration_debris",
               .at = {350, 500, 96},
               .object = "obj_conflagration_clk_debris",
               .sound = "cloth",
               .optional = true},
              {.event = "clk_zzsecretpassagezoom",
               .at = {650, 446, 84},
               .sound = "wood",
               .remark = "bbt_conflagration_zzsecretpassagezoom",
               .remains = true,
               .optional = true}},

    // The lamp hangs beside the door, and is there when the door has opened.
    .scenery =
        {{.name = "lamp", .picture = "wall_lantern", .until = {"use_lightsign"}, .at = {636, 300, 50, 65}},
         {.name = "lamp_lit", .after = {"use_lightsign"}, .at = {636, 300, 50, 65}}},

    .morph = "get_collect_morph_item_1_4",
    .morph_at = {560, 540, 60},
    .backdrop = "pictures/places/level1/conflagration.svg",
    .flames = {{.at = {697, 516}, .size = 110}, {.at = {1000, 597}, .size = 110}},
    .mist = true,
    .ambience = {{"fire"}},
};

class Ruin : public StoryRoom {
 public:
  explicit Ruin(Story& story) : StoryRoom(story, "rm_conflagration", ruin) {}

  // The boat rocks on the water until it is pulled in.
  void Init() override {
    StoryRoom::Init();
    const Object boat = story_.scene["obj_rowboat_use_handleonrope"];
    const Motion rocking = {.loop = true, .offset = true};
    // The two loops last 3.2 and 2.4 s, so the rocking repeats as a whole only after 9.6 s.
    // PullBoatIn stops just these two properties; a third one moved here has to be stopped there
    // as well.
    boat.Animate(Property::Y, {{0, softly, 0}, {1.6, softly, -2}, {3.2, softly, 0}}, {}, rocking);
    boat.Animate(Property::Angle, {{0, softly, 0}, {1.2, softly, -0.02}, {2.4, softly, 0}}, {}, rocking);
    LeadAlong(story_, "spr_conflagration_lamp", "gzz_conflagration_secretpassage");
  }

  // The lamp is lit from close by, and a sign that is brought to it leads there.
  bool UseItem(const std::string& item, Object dragged) override {
    // Being led to the close-up counts as an answer to the item. If BringAlong returns false, or
    // the item is another one, StoryRoom gets its turn.
    return (item == "inv_lightsign" &&
            BringAlong(story_, dragged, "spr_conflagration_lamp", "secretpassage")) ||
           StoryRoom::UseItem(item, dragged);
  }
};

}  // namespace

// Ruin has no name outside this file, so other files get the room through this function.
std::unique_ptr<Room> MakeRuin(Story& story) {
  return std::make_unique<Ruin>(story);
}

}  // namespace wendlecott
