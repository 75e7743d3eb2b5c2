// The castle yard, where the moving house has stopped. The stairs to the door have come down, so the way in
// is a grate without its cable and its crank. What is missing lies behind owls, lions and an eye.
#include <numbers>

#include "levels/common/motions.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

constexpr const char* room = "rm_shadowcastle";

// The signs come from three close-ups: the first from grate3, the second from the search in the
// tree, the third from behind the lid in fence3. The slab cache3 in the niches and the crosskey
// behind it use this same list, so the key can be taken just when the slab goes.
const Names owls = {"use_owlsign1", "use_owlsign2", "use_owlsign3"};
// Frees the padlocked door: the slab cache2 goes, and the door and the use of the revolver begin
// with the same list.
const Names lions = {"use_lionsign1", "use_lionsign2"};
// Cable and crank each wait only for use_sharppieceofiron, so they can be put on in either order.
// clk_grate_1 needs both. Until then a crank that is already on its axle is shown by the scenery
// use_handle, which lies at the same spot and in the same size as the crank of clk_grate_1, so the
// change from one to the other doesn't show.
const Names winch = {"use_cable", "use_hoisthandle"};

// Inside the frame of a close-up.
constexpr Rect picture = {-400, -233, 800, 466};

// Once around its axle.
Act TurnsCrank(std::string name) {
  // The crank is looked up by name when the act is played, as the tables are built before there is
  // a story to look in. The act calls end itself, after the turn, so whatever waits for it follows
  // a finished turn.
  return [name = std::move(name)](Story& story, const Callback& end) {
    constexpr double turn_time = 1;
    const Object crank = story.scene[name], closeup = crank.Parent();
    // A holder at the crank's own depth, cropped to the picture, so the crank doesn't swing out
    // over the frame while it turns.
    const Object seen = closeup.Add({.depth = crank.Depth()}).SetCrop(picture);
    // The crank's picture has its middle at {306, -37}, which is 44 to the left of this point and
    // 45 above it. Turning the axle therefore swings the whole crank around its end; turning the
    // crank itself would spin it about its middle.
    const Object axle = seen.Add({.at = {350, 8}});
    crank.AttachTo(axle, true);
    // A full round ends in the position it began in, so the crank can go back to the close-up
    // without a jump.
    axle.Animate(Property::Angle, {{0, softly, 0}, {turn_time, softly, 2 * std::numbers::pi}});
    HoldPlayer(story, turn_time, [=] {
      // Has to leave the holder before the holder is deleted. The same crank is then back where
      // the close-up expects it.
      crank.AttachTo(closeup, true);
      seen.Delete();
      end();
    });
  };
}

// One grate at three heights. It rises behind the wall.
constexpr double half_up = 178, all_up = 225;
// The numbers are the middle and the size. y grows downwards, so a higher grate has a smaller y:
// 14 when closed, -164 halfway up and -211 at the top. Its depth of -6 puts it behind the front
// picture, which has -4.
Spot GrateAt(double height) {
  return {-150, 14 - height, 360, 382, Nearer{-6}};
}
// For a grate that comes: it starts lower than its place by this much and rises into it. The
// halfway grate starts 178 lower, just where the closed one was, and the raised one 225 - 178 = 47
// lower, where the halfway one was. It doesn't fade in, because it takes over from a grate that is
// already seen.
Movement Rises(double by) {
  return {.by = {0, by}, .seconds = 0.8, .fades = false};
}

// The door behind the lock.
constexpr double lock_falls = 0.6;
// The usual swing with a wait before it. The niches pass 0.8 of lock_falls, so the door starts
// after 0.48 seconds, while the lock is in the last part of its 0.6 second fall.
Movement OpensAfter(double seconds) {
  Movement opens = SwingsOpen(left_edge, "metal_door");
  opens.after = seconds;
  return opens;
}

// The flash still fades when the lock falls.
void ShootLock(Story& story, const Callback& end) {
  constexpr double flash_time = 0.5;
  const Object lock = story.scene["obj_niches_use_revolver"];
  story.PlaySound("shot");
  // Put into the lock's own parent, so that the lock's position holds for the flash too. The
  // parent is asked for here because Init hangs the lock elsewhere.
  const Object flash = lock.Parent().Add({.kind = Kind::Picture,
                                          .at = lock.Position(),
                                          .size = {420, 420},
                                          .depth = 60,
                                          .input = false,
                                          .picture = "frame:glow"});
  // The flash deletes itself, since the act is over long before it has faded.
  flash.SetAdditive(true).Animate(Property::Alpha, {{0, evenly, 1}, {flash_time, speeding_up, 0}},
                                  [flash] { flash.Delete(); });
  // Ends the act after 0.125 of the flash's 0.5 seconds, so the lock begins to fall while the
  // light is still bright.
  HoldPlayer(story, flash_time / 4, end);
}

// The iron rod opens the lid, and with that the way to ho_luggageroom in the yard table, which
// waits for the same event. The rod itself has to be sawn off in fence3 first. Matches and
// chestplus don't wait for the lid. The lid reaches down to y 104 and the chestplus begins at 27,
// so the two overlap; the chestplus lies nearer, and tap_takes names it for a tap on the lid.
const CloseUpRow trunk = {
    .name = "trunk",
    .at = {104, 376, 190, 164},
    .seen = {{.name = "open", .after = {"use_ironrod"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level3/shadowcastle_trunk.svg",
    .pickups = {{.event = "get_matches", .at = {-232, 114, 84, Nearer{1}}, .seen_at = {-68, 72, 42}},
                {.event = "get_chestplus", .at = {190, 92, 150, 130, Nearer{1}}, .seen_at = {72, 70, 42}}},
    .uses = {{.event = "use_ironrod",
              .at = {0, -40, 468, 288},
              .sound = "wood_creak",
              .tap_sound = "door_locked",
              .refuses = {{"inv_sharppieceofiron", "bbt_trunk_too_short"},
                          {"inv_hoisthandle", "bbt_trunk_too_short"},
                          {"inv_crosskey", "bbt_trunk_crosskey"}},
              .goes = SwingsOpen(upper_edge),
              .tap_takes = {"get_chestplus"}}},
};

// Two things here wait for a tool. The rasp saws off the rod that opens the trunk, and with_it
// ties get_ironrod to that use, while the picture keeps its rod until the rod is taken. The
// blackwings, which come from the tree, move the lid at the upper right by 70 upwards. The third
// owl sign is 84 large at {227, -146} and lies wholly behind that lid, which is 212 by 157 at
// nearly the same middle, so its pickup has to wait for use_blackwings.
const CloseUpRow fence3 = {
    .name = "fence3",
    .at = {750, 408, 172, 139},
    .seen = {{.name = "rod", .until = {"get_ironrod"}}, {.name = "lid", .until = {"use_blackwings"}}},
    .coin = {.number = 18, .at = {96, 188, 50}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level3/shadowcastle_fence3.svg",
    .pickups = {{.event = "get_ironrod", .after = {"use_rasp"}, .at = {-162, 60, 130, Nearer{1}}},
                {.event = "get_sharppieceofiron", .at = {-310, 150, 84}, .seen_at = {-70, 64, 42}},
                {.event = "get_cable", .at = {36, 46, 150}, .seen_at = {2, 12, 42}},
                {.event = "get_owlsign3",
                 .after = {"use_blackwings"},
                 .at = {227, -146, 84},
                 .seen_at = {48, -44, 28}}},
    .uses = {{.event = "use_blackwings",
              .at = {227, -144, 212, 157, Nearer{1}},
              .tap_sound = "stone",
              .goes = SlidesOff({0, -70}),
              .hollow = {0, -8, 133, 100}},
             {.event = "use_rasp",
              .at = {-162, -16, 58, 387},
              .sound = "saw",
              .tap_sound = "metal_creak",
              .refuses = {{"inv_sharppieceofiron", "bbt_fence3_sharp_iron"}},
              .with_it = {"get_ironrod"}}},
};

// The cable is seen from the drum to the arch, the crank on its axle.
const CloseUpRow grate3 = {
    .name = "grate3",
    .at = {540, 396, 216, 167, Nearer{1}},
    .seen = {{.name = "cable", .after = {"use_cable"}},
             {.name = "crank", .after = {"use_hoisthandle"}},
             {.name = "half", .after = {"clk_grate_1"}},
             {.name = "tarpaulin", .until = {"use_sharppieceofiron"}}},
    .backdrop = "pictures/places/level3/shadowcastle_grate3.svg",
    .pickups = {{.event = "get_owlsign1", .at = {-264, 171, 84, Nearer{1}}, .seen_at = {-78, 62, 42}},
                {.event = "get_tow",
                 .after = {"use_sharppieceofiron"},
                 .at = {190, 164, 100},
                 .seen_at = {60, 66, 34}}},
    .uses = {{.event = "use_sharppieceofiron",
              .at = {246, -22, 352, 348, Nearer{2}},
              .sound = "cut",
              .tap_sound = "cloth",
              .goes = SlidesOff({0, 130})},
             {.event = "use_cable",
              .after = {"use_sharppieceofiron"},
              .at = {231, 8, 162, 95},
              .sound = "rope",
              .tap_sound = "metal"},
             {.event = "use_hoisthandle",
              .after = {"use_sharppieceofiron"},
              .at = {344, 8, 70, 62},
              .sound = "lever",
              .tap_sound = "metal"}},
    .looks = {{.event = "clk_grate_1",
               .after = winch,
               .at = {306, -37, 130, Tilted{1.57}, Nearer{4}},
               .object = "obj_grate3_clk_1",
               .sound = "lever",
               .shows = {TurnsCrank("obj_grate3_clk_1")}},
              {.event = "clk_grate_2",
               .after = {"clk_grate_1"},
               .at = {306, -37, 130, Tilted{1.57}, Nearer{5}},
               .object = "obj_grate3_clk_2",
               .sound = "lever",
               .shows = {TurnsCrank("obj_grate3_clk_2")},
               .then = {Music("moment", 20), GoalDone("castle")}}},
    // Halfway up, the gap below it answers too.
    .taps = {{.object = "obj_grate3_grate",
              .remark = "bbt_grate3_grate_hh",
              .tap_sound = "metal_locked",
              .until = {"clk_grate_1"},
              .at = GrateAt(0)},
             {.object = "obj_grate3_halfway",
              .remark = "bbt_grate3_halfway",
              .tap_sound = "metal_locked",
              .tap_moves = {.things = {"spr_grate3_click2"}},
              .after = {"clk_grate_1"},
              .until = {"clk_grate_2"},
              .at = GrateAt(0)}},
    .scenery = {{.name = "front",
                 .picture = "pictures/places/level3/shadowcastle_grate3_front.svg",
                 .at = {0, 0, 800, 500, Nearer{-4}}},
                {.name = "use_wire", .after = {"use_cable"}, .at = {70, -60, 560, 320, Nearer{1}}},
                {.name = "use_handle",
                 .picture = "hoisthandle",
                 .after = {"use_hoisthandle"},
                 .until = winch,
                 .at = {306, -37, 130, Tilted{1.57}, Nearer{3}}},
                {.name = "click2",
                 .picture = "grate3_grate",
                 .after = {"clk_grate_1"},
                 .until = {"clk_grate_2"},
                 .replaces = {"obj_grate3_grate"},
                 .comes = Rises(half_up),
                 .at = GrateAt(half_up)},
                {.name = "raised",
                 .picture = "grate3_grate",
                 .after = {"clk_grate_2"},
                 .replaces = {"spr_grate3_click2"},
                 .comes = Rises(all_up - half_up),
                 .at = GrateAt(all_up)},
                {.name = "handle",
                 .picture = "hoisthandle",
                 .after = {"clk_grate_2"},
                 .at = {306, -37, 130, Tilted{1.57}, Nearer{3}}}},
};

// Three hiding places, each closed in its own way: owl signs, eye, and lion signs with a padlocked
// door behind their slab. The signs stay and are tied by on to their slab, so they go down with
// it. Depths keep the order at the right: door 1, lock 1.5, slab 2, lion signs 3. A lock at 2 or
// more would no longer be behind the slab. What lies behind a slab or door waits for the same
// event that removes it, as the ring does for use_revolver.
const CloseUpRow niches = {
    .name = "niches",
    .at = {922, 374, 188, 162},
    .seen = {{.name = "owl1", .after = {"use_owlsign1"}},
             {.name = "owl2", .after = {"use_owlsign2"}},
             {.name = "owl3", .after = {"use_owlsign3"}},
             {.name = "owls_open", .after = owls},
             {.name = "lion1", .after = {"use_lionsign1"}},
             {.name = "lion2", .after = {"use_lionsign2"}},
             {.name = "padlock", .after = lions},
             {.name = "lions_open", .after = {"use_revolver"}},
             {.name = "eye_open", .after = {"use_allseeingeye"}}},
    .coin = {.number = 17, .at = {330, 188, 50}},
    .backdrop = "pictures/places/level3/shadowcastle_niches.svg",
    .pickups = {{.event = "get_torchplus", .at = {-356, -14, 170}, .seen_at = {-84, -12, 42}},
                {.event = "get_crosskey", .after = owls, .at = {5, 60, 130}, .seen_at = {0, 16, 38}},
                {.event = "get_decorativestapleremover",
                 .after = {"use_allseeingeye"},
                 .at = {-208, 82, 104},
                 .seen_at = {-57, 22, 32}},
                {.event = "get_diamondring",
                 .after = {"use_revolver"},
                 .at = {218, 86, 86},
                 .seen_at = {57, 24, 28, Nearer{1}}}},
    .uses = {{.group = {{.event = "use_owlsign1", .at = {-43, -72, 76, Nearer{2}}},
                        {.event = "use_owlsign2", .at = {53, -72, 76, Nearer{2}}},
                        {.event = "use_owlsign3", .at = {5, 34, 76, Nearer{2}}}},
              .on = "spr_niches_cache3",
              .sound = "metal_small",
              .tap_sound = "stone",
              .stays = true},
             {.event = "use_allseeingeye",
              .at = {-208, 14, 146, 268, Nearer{1}},
              .tap_sound = "stone",
              .goes = SlidesInto(lower_edge, "stone_slide"),
              .hollow = {0, 6, 112}},
             {.group = {{.event = "use_lionsign1", .at = {218, -36, 80, Nearer{3}}},
                        {.event = "use_lionsign2", .at = {218, 72, 80, Nearer{3}}}},
              .on = "spr_niches_cache2",
              .sound = "metal_small",
              .tap_sound = "stone",
              .stays = true},
             {.event = "use_revolver",
              .after = lions,
              .at = {218, 42, 86, 122, Nearer{1.5}},
              .on = "spr_niches_door",
              .sound = "metal_small",
              .tap_sound = "lock",
              .tap_moves = {.things = {"spr_niches_door", "obj_niches_use_revolver"}},
              .goes = {.by = {20, 300}, .turns = -0.7, .seconds = lock_falls, .fades = false},
              .shows = {ShootLock}}},
    .scenery = {{.name = "door",
                 .after = lions,
                 .until = {"use_revolver"},
                 .goes = OpensAfter(0.8 * lock_falls),
                 .at = {218, 14, 146, 268, Nearer{1}}},
                {.name = "cache3",
                 .until = owls,
                 .goes = SlidesInto(lower_edge, "stone_slide"),
                 .at = {5, -16, 196, 326, Nearer{1}}},
                {.name = "cache2",
                 .until = lions,
                 .goes = SlidesInto(lower_edge, "stone_slide"),
                 .at = {218, 14, 146, 268, Nearer{2}}}},
};

// Nothing can be found in the dark.
const CloseUpRow tree = {
    .name = "tree",
    .at = {300, 348, 184, 254},
    .seen = {{.name = "lit", .after = {"use_burningtorch"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level3/shadowcastle_tree.svg",
    .ambience = {{.track = "fire", .after = {"use_burningtorch"}}},
    .pickups = {{.event = "get_blackwings", .at = {-318, 96, 124, Nearer{2}}, .seen_at = {-74, -14, 42}}},
    .uses = {{.event = "use_burningtorch",
              .at = {9, -2, 284, 382, Nearer{2}},
              .sound = "bat",
              .tap_sound = "bat",
              .refuses = {{"inv_matches", "bbt_tree_matches"}}}},
    .scenery =
        {{.name = "back_dark", .until = {"use_burningtorch"}, .at = {0, 0, 800, 500, Nearer{-6}}},
         {.name = "torch", .picture = "burningtorch", .after = {"use_burningtorch"}, .at = {-316, -76, 210}},
         {.name = "front",
          .picture = "pictures/places/level3/shadowcastle_tree_front.svg",
          .after = {"use_burningtorch"}}},
    .search = SearchRow{.after = {"use_burningtorch"},
                        .things = {"1", "2", "3", "4", "5", "6"},
                        .strip = 3,
                        .list_at = {361, -40},
                        .gives = "inv_owlsign2"},
};

// Marisova's plan comes first, the sabotage after it, and until see_sabotage the yard is asleep
// and dark. That scene also sets the goal "castle", which the second turn of the crank in grate3
// completes. Two close-ups turn into ways once they are solved: the trunk after use_ironrod, the
// grate after clk_grate_2. An event renamed in a close-up has to be renamed here as well, since
// the two are tied only by these strings.
const PlaceTable yard = {
    .closeups = {trunk, fence3, grate3, niches, tree},

    .scenes = {{.event = "see_marisovaplan",
                .shows = {Talk({.object = "marisovaplan",
                                .speakers = {{"talk", "marisova_standing", "str_marisova"}},
                                .phrases = std::vector<Phrase>(3),
                                .backdrop = "pictures/places/level3/shadowcastle_arrival.svg"})}},
               {.event = "see_sabotage",
                .after = {"see_marisovaplan"},
                .shows = {Film("shadowcastle_sabotage", "danger_2",
                               {ShotOf("shadowcastle_sabotage_1"), ShotOf("shadowcastle_sabotage_2"),
                                ShotOf("shadowcastle_sabotage_3")})},
                .then = {Say("bbt_phrase_after_sabotage"), Music("danger"), Goal("castle")}}},

    .arrivals = {{.after = {"win_luggageroom"}, .acts = {Music("cellar", 89)}}},

    .ways = {{.to = "ho_luggageroom", .after = {"use_ironrod"}, .behind = "trunk"},
             {.to = "rm_basement", .after = {"clk_grate_2"}, .behind = "grate3"}},

    // What the player still has in his pockets.
    .gifts = {{.event = "beg_level3", .items = {"inv_spring3", "inv_soporific"}}},

    .taps = {{.object = "spr_shadowcastle_stairs",
              .remark = "bbt_shadowcastle_stairs",
              .tap_sound = "stone",
              .at = {892, 518, 224, 98, Nearer{-1}}}},

    .asleep_until = "see_sabotage",
    .dark_until = "see_sabotage",
    .collectible = "get_collect_item_3_1",
    .collectible_at = {436, 496, 54},
    .morph = "get_collect_morph_item_3_1",
    .morph_at = {690, 540, 46},
    .backdrop = "pictures/places/level3/shadowcastle.svg",
    .flames = {{.at = {-63, 262}, .size = 300}},
    .mist = true,
    .ambience = {{.track = "wind"}},
};

// The tables above describe the whole yard. The class adds just what they don't say: within which
// part of the picture some moving things may be seen.
class CastleYard : public StoryRoom {
 public:
  explicit CastleYard(Story& story) : StoryRoom(story, room, yard) {}

  void Init() override {
    // Has to come first, because the objects looked up below are those of the tables.
    StoryRoom::Init();
    // A corner and a size, unlike the places in the tables, which give the middle. It spans x from
    // -330 to 30, just the width of the grate, and y from -150 to 210. The closed grate reaches
    // from -177 to 205, so its top is cut off. Fully raised it ends at -20, and only its lowest
    // 130 still show under the top of the arch. If the grate's place or heights change, this has
    // to change with them.
    constexpr Rect arch = {-330, -150, 360, 360};
    // All three heights need it, as each is an object of its own: click2 replaces the closed
    // grate, and raised replaces click2. Without the arch, a rising grate would slide up over
    // whatever is above the opening.
    ShowWithin(arch, {story_.scene["obj_grate3_grate"], story_.scene["spr_grate3_click2"],
                      story_.scene["spr_grate3_raised"]});
    // It falls out of the picture, and the door opens behind it.
    ShowWithin(picture, {story_.scene["obj_niches_use_revolver"].AttachTo(story_.scene["zz_niches"], true)});
  }
};

}  // namespace

std::unique_ptr<Room> MakeCastleYard(Story& story) {
  return std::make_unique<CastleYard>(story);
}

}  // namespace wendlecott
