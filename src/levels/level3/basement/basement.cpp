// The basement below the castle. The way on is up on a gallery without stairs; a skeleton, an apparatus and a
// door give what the rest of the chapter needs, and take what it has found.
#include "levels/common/motions.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

constexpr const char* room = "rm_basement";

// The names in this file's const tables are set up in the order they stand in, so these two lists
// must stay above the acts and the rows that read them.
const Names light_path = {"use_prism", "use_mirror"};
const Names lock_parts = {"use_doorhandle", "use_spring"};
// Prism and mirror may be put in either way round. That is why both uses carry this act: the one
// that comes second completes the list.
const Act device_opens = OnceAll(light_path, PlaySound("metal_slide"));
const Act door_opens = OnceAll(lock_parts, PlaySound("door_open"));

// Somebody moves on the gallery. The player looks up, and may look away again at once.
void LookUp(Story& story) {
  // The last time, 3.5, is also the length of the film that runs beside it in the table below: 1.9
  // + 1.3 + 0.3 seconds. Change one and the other has to follow.
  constexpr double scale = 1.35, there = 0.3, leaves = 3, back = 3.5;
  constexpr Vec gallery = {640, 200};
  // Keeps the gallery where it is while everything grows around it. The shift is 640 * -0.35 =
  // -224 and 200 * -0.35 = -70; the gallery's x then lands at 640 * 1.35 - 224 = 640 again.
  const Vec shift = gallery * (1 - scale);
  const Object place = story.scene[room];
  // Position and scale must share their times and both run evenly. Half way in, the scale is 1.175
  // and the shift -112, and 640 * 1.175 - 112 is still 640; with different curves the gallery
  // would drift on the way.
  place.Animate(Property::Position, {{0, evenly, 0, 0},
                                     {there, evenly, shift.x, shift.y},
                                     {leaves, evenly, shift.x, shift.y},
                                     {back, evenly, 0, 0}});
  place.Animate(Property::Scale, {{0, evenly, 1, 1},
                                  {there, evenly, scale, scale},
                                  {leaves, evenly, scale, scale},
                                  {back, evenly, 1, 1}});
  // One drags the other out by the door, pull by pull.
  constexpr double begins = 1, pull_time = 0.4, rest = 0.2, pull = -34;
  // Each pull gets two keys, and the first repeats the place where the last pull ended, so the
  // shadows stand still during the rest. The keys run 1 to 1.4 seconds (0 to -34), 1.6 to 2 (to
  // -68) and 2.2 to 2.6 (to -102).
  constexpr int pulls = 3;
  // The name comes from the scenery entry "zoom" of the basement's table. Whoever renames the
  // entry must rename it here too.
  const Object shadows = story.scene["spr_basement_zoom"];
  Keys way = {{0, evenly, 0}};
  for (int i = 0; i < pulls; ++i) {
    const double time = begins + i * (pull_time + rest);
    way.push_back({time, evenly, i * pull});
    way.push_back({time + pull_time, softly, (i + 1) * pull});
  }
  // Has to be read before the keys are moved into the animation in the next step. It is 2.6 here,
  // well before the view begins to go back at 3.
  const double at_door = way.back().time;
  shadows.Animate(Property::X, std::move(way), {}, {.offset = true});
  // They fade during the last pull, from 2.2 to 2.6 seconds, and so are gone when they reach the
  // door.
  shadows.Animate(Property::Alpha, {{0, evenly, 1}, {at_door - pull_time, evenly, 1}, {at_door, evenly, 0}});
}
// Sets the same rest that LookUp's last keys lead to, no shift and a scale of 1. After a full look
// it changes nothing to see; after a shorter one it keeps the room from staying enlarged or moving
// on.
void LookAway(Story& story) {
  story.scene[room].Stop(Property::Position).SetPosition({}).Stop(Property::Scale).SetScale({1, 1});
}

// Both eyes glow, and the jaw drops.
void OpenJaw(Story& story, const Callback& end) {
  // The eyes glow alone until 0.8, the jaw falls until 1.1, and the open mouth is held until 1.4,
  // when the end is reported.
  constexpr double glows_for = 0.8, open_at = 1.1, seen_until = 1.4;
  constexpr double jaw = 28, falls = 16;  // the jaw begins below the middle of the skull
  const Object skull = story.scene["obj_skeleton_use_redeye"];
  // The picture changes before the likeness is made and the size is read, so that both halves are
  // cut from the two-eyed skull.
  skull.SetPicture("two_eyed_skull");
  const Object falling = skull.Parent().AddLikeness(skull);
  const Vec size = skull.Size();
  // The two crops meet at the jaw line and together cover the picture once. With a height of 170
  // the upper part takes 85 + 28 = 113 and the lower one 85 - 28 = 57. Both must use the same jaw
  // value, or a gap or a doubled strip appears.
  skull.SetCrop(Rect{-size.x / 2, -size.y / 2, size.x, size.y / 2 + jaw});
  falling.SetCrop(Rect{-size.x / 2, jaw, size.x, size.y / 2 - jaw});
  const double y = skull.Position().y;
  // Two keys with the same y hold the jaw in place while the eyes glow; only then does it drop by
  // 16.
  falling.Animate(Property::Y, {{0, evenly, y}, {glows_for, evenly, y}, {open_at, slowing_down, y + falls}});
  // The likeness exists for this motion only and has to go before the end is called, else the
  // loose jaw would stay over whatever is shown next.
  HoldPlayer(story, seen_until, [falling, end] {
    falling.Delete();
    end();
  });
}

// Three uses, independent of each other, each free one thing: the staple the hook, the eye the
// study key, the signet the door handle. Where a picture is swapped, the same event stands in the
// "until" of the old one and the "after" of the new one, so exactly one of the two is seen. The
// stone and the holster wait for nothing.
const CloseUpRow skeleton = {
    .name = "skeleton",
    .at = {252, 366, 150, 200},
    .seen = {{.name = "stapled_hook", .until = {"use_decorativestapleremover"}},
             {.name = "fist", .until = {"use_signetdecoration"}},
             {.name = "hand", .after = {"use_signetdecoration"}},
             {.name = "teeth", .until = {"use_redeye"}},
             {.name = "mouth", .after = {"use_redeye"}}},
    .coin = {.number = 19, .at = {148, 190, 46}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{199, -197},
    .backdrop = "pictures/places/level3/basement_skeleton.svg",
    .pickups = {{.event = "get_stone", .at = {-36, 178, 70}, .seen_at = {-66, 108, 42}},
                {.event = "get_holsterplus", .at = {50, 152, 92, 102, Nearer{2}}, .seen_at = {32, 48, 42}},
                {.event = "get_hook", .after = {"use_decorativestapleremover"}, .at = {-124, 104, 96}},
                {.event = "get_studykey",
                 .after = {"use_redeye"},
                 .at = {4, -88, 86},
                 .object = "anm_skeleton_key",
                 .seen_at = {0, -25, 24}},
                {.event = "get_doorhandle", .after = {"use_signetdecoration"}, .at = {124, 84, 104, 68}}},
    .uses = {{.event = "use_decorativestapleremover",
              .at = {-122, 84, 106, 139, Nearer{1}},
              .tap_sound = "metal",
              .refuses = {{"inv_ironrod", "bbt_skeleton_brute_force"},
                          {"inv_rasp", "bbt_skeleton_brute_force"}},
              .with_it = {"get_hook"}},
             {.event = "use_redeye",
              .at = {0, -138, 130, 170, Nearer{1}},
              .tap_sound = "stone",
              .refuses = {{"inv_allseeingeye", "bbt_skeleton_allseeingeye"}},
              .shows = {OpenJaw}},
             {.event = "use_signetdecoration",
              .at = {120, 60, 130, Nearer{1}},
              .tap_sound = "stone",
              .with_it = {"get_doorhandle"}}},
};

// Two separate threads meet here. Prism and mirror together open the apparatus, which frees the
// drawer key and the locket element and ends the remark on its closed front; the amulet alone
// opens the toolbox with the jabsaw. The mirror without the prism gives no light, since light2
// waits for both.
const CloseUpRow device = {
    .name = "device",
    .at = {792, 420, 228, 200},
    .seen = {{.name = "open", .after = light_path},
             {.name = "prism", .after = {"use_prism"}},
             {.name = "mirror", .after = {"use_mirror"}},
             {.name = "toolbox", .after = {"use_toolamulet"}}},
    .coin = {.number = 20, .at = {356, 188, 48}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level3/basement_device.svg",
    .pickups =
        {{.event = "get_allseeingeye", .at = {-200, 172, 84}, .seen_at = {-86, 66, 42}},
         {.event = "get_lionsymbol1", .at = {70, 172, 84}, .gives = "inv_lionsign1", .seen_at = {82, 68, 42}},
         {.event = "get_drawerkey", .after = light_path, .at = {-40, -76, 100}, .seen_at = {-2, -15, 26}},
         {.event = "get_locketelement1", .after = light_path, .at = {-40, 50, 92}, .seen_at = {-2, 17, 24}},
         {.event = "get_jabsaw", .after = {"use_toolamulet"}, .at = {260, 80, 130}, .seen_at = {82, 26, 34}}},
    .uses = {{.event = "use_prism",
              .at = {-288, -110, 124},
              .sound = "glass",
              .tap_sound = "metal",
              .refuses = {{"inv_allseeingeye", "bbt_device_allseeingeye"}},
              .then = {device_opens}},
             {.event = "use_mirror",
              .at = {-288, 80, 122, 142},
              .sound = "glass",
              .tap_sound = "metal",
              .then = {device_opens}},
             {.event = "use_toolamulet",
              .at = {260, 42, 232, 250, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "wood",
              .goes = SwingsOpen(upper_edge),
              .hollow = {0, 33, 108}}},
    .taps = {{.object = "anm_device_device",
              .remark = "bbt_device_device",
              .tap_sound = "metal",
              .until = light_path,
              .goes = SwingsOpen(upper_edge),
              .at = {-39, -9, 250, 270, Nearer{1}}}},
    // The prism lights the apparatus, and the mirror sends the light on.
    .scenery = {{.name = "light1", .after = {"use_prism"}, .at = {0, 0, 800, 500, Nearer{-1}}},
                {.name = "light2", .after = light_path, .at = {0, 0, 800, 500, Nearer{-1}}}},
};

// Handle and spring may come in either order, and what follows waits for both: the open picture
// replaces the door on the same condition, and the way to the photo workshop in the basement's
// table uses that list too. Both uses sit on "spr_castle_door", which the scenery entry "door"
// gives its name, so that entry has to keep it.
const CloseUpRow castle = {
    .name = "castle",
    .at = {556, 386, 146, 201},
    .seen = {{.name = "handle", .after = {"use_doorhandle"}},
             {.name = "spring", .after = {"use_spring"}},
             {.name = "open", .after = lock_parts}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level3/basement_castle.svg",
    .pickups = {{.event = "get_bedsheetropeplus", .at = {-120, -10, 210, 200}, .seen_at = {-20, 38, 42}}},
    .uses = {{.event = "use_doorhandle",
              .at = {138, -42, 190, 122},
              .on = "spr_castle_door",
              .tap_sound = "door_locked",
              .with_it = {"get_bedsheetropeplus"},
              .tap_takes = {"get_bedsheetropeplus"},
              .then = {door_opens}},
             {.event = "use_spring",
              .at = {136, 121, 186, 70},
              .on = "spr_castle_door",
              .item = "inv_spring3",
              .sound = "clockwork",
              .tap_sound = "lock",
              .with_it = {"get_bedsheetropeplus"},
              .tap_takes = {"get_bedsheetropeplus"},
              .then = {door_opens}}},
    .scenery =
        {{.name = "door", .picture = "nothing", .until = lock_parts, .at = {0, 0, 600, 500, Nearer{-1}}},
         {.name = "open",
          .picture = "pictures/places/level3/basement_castle_open.svg",
          .after = lock_parts,
          .at = {0, 0, 800, 500, Nearer{12}}}},
};

// The stone knocks the stuck rasp down. It flies from (274, -120) by (-24, 280) and so ends at
// (250, 160), just where the rasp can be picked up, and the rasp comes after the same 0.4 seconds
// that the flight takes. Move one of these and the others must follow. The rope is independent of
// it and is shown twice: here, and as rope_down in the room.
const CloseUpRow secondgrowth = {
    .name = "secondgrowth",
    .at = {768, 238, 272, 114, Nearer{2}},
    .seen = {{.name = "stuck_rasp", .until = {"use_stone"}},
             // From the railing down to the floor.
             {.name = "rope_down",
              .picture = "hanging_sheets",
              .after = {"use_ropewithhook"},
              .at = {-104, 88, 62, 250, Nearer{3}}}},
    .backdrop = "pictures/places/level3/basement_secondgrowth.svg",
    .pickups =
        {{.event = "get_rasp", .after = {"use_stone"}, .at = {250, 160, 110}, .comes = ComesAfter(0.4)}},
    .uses = {{.event = "use_stone",
              .at = {274, -120, 150, 158},
              .sound = "stone",
              .tap_sound = "metal",
              .goes = {.by = {-24, 280}, .turns = 1.5, .seconds = 0.4, .fades = false},
              .with_it = {"get_rasp"}},
             {.event = "use_ropewithhook",
              .at = {101, -11, 170, 110},
              .sound = "metal_small",
              .tap_sound = "bush",
              .refuses = {{"inv_hook", "bbt_secondgrowth_hook"},
                          {"inv_rolledtowel", "bbt_secondgrowth_linen"},
                          {"inv_rolledbedsheet", "bbt_secondgrowth_linen"}}}},
    .taps = {{.object = "obj_secondgrowth_door",
              .remark = "bbt_basement_exit_door_close",
              .tap_sound = "door_locked",
              .at = {-150, -75, 190, 240, Nearer{-1}}}},
    .scenery = {{.name = "rope",
                 .picture = "hanging_sheets",
                 .after = {"use_ropewithhook"},
                 .at = {84, 102, 84, 336, Nearer{1}}}},
};

// The chapter's path through this room: the shadows wake it and set the goal "upstairs", the rope
// opens the way to the door's puzzle, and the won puzzle opens the way to the hall and closes the
// goal on arrival. Puzzle and hall lie on the same spot. After the win both conditions hold, so
// the hall must stay the nearer one, 2 against 1, to get the pointer.
const PlaceTable basement = {
    .closeups = {skeleton, device, castle, secondgrowth},

    .scenes = {{.event = "see_shadowsabove",
                .shows = {LookUp, Film("basement_shadowsabove", "danger",
                                       {{.seconds = 1.9},
                                        {.text = "sub_shadowsabove_1", .seconds = 1.3},
                                        {.seconds = 0.3}})},
                .then = {LookAway, Say("bbt_phrase_after_shadowsabove"), Music("tension", 70),
                         Goal("upstairs")}}},

    .arrivals = {{.after = {"win_exit"}, .acts = {GoalDone("upstairs")}}},

    .ways = {{.to = "rm_shadowcastle", .at = {96, 360, 168, 224}},
             {.to = "ho_photoworkshop", .after = lock_parts, .behind = "castle"},
             {.to = "mg_exit", .after = {"use_ropewithhook"}, .at = {571, 190, 112, 146, Nearer{1}}},
             {.to = "rm_gloomyhall", .after = {"win_exit"}, .at = {571, 190, 112, 146, Nearer{2}}}},

    .taps = {{.object = "spr_basement_exit_door_close",
              .remark = "bbt_basement_exit_door_close",
              .tap_sound = "door_locked",
              .until = {"win_exit"}}},

    .scenery = {{.name = "zoom", .until = {"see_shadowsabove"}, .at = {660, 194, 200, 131, Nearer{1}}},
                {.name = "exit_door_close",
                 .picture = "gallery_door",
                 .until = {"win_exit"},
                 .at = {571, 190, 112, 146}}},

    .asleep_until = "see_shadowsabove",
    .morph = "get_collect_morph_item_3_2",
    .morph_at = {436, 516, 46},
    .backdrop = "pictures/places/level3/basement.svg",
    .mist = true,
    .ambience = {{.track = "cave"}},
};

// Adds to the table what it can't express: the rope hanging in the room acts for a way that
// changes with the story.
class Basement : public StoryRoom {
 public:
  explicit Basement(Story& story) : StoryRoom(story, room, basement) {}

  void Init() override {
    // Must come first, since the rope and the ways below are looked up by name among the things
    // that the table describes.
    StoryRoom::Init();
    // It answers as the way through the door above it: to its puzzle first, later to the room behind it.
    const Object rope = story_.scene["spr_basement_secondgrowth_rope_down"].SetInput(true);
    for (const Touch touch : {Touch::Enter, Touch::Leave, Touch::Press}) {
      rope.On(touch, [this, touch] {
        // The way is chosen at each touch and not once at the start, because the door may be won
        // while these handlers live on. The rope then calls the way's own handler with the way
        // itself, so cursor and press behave as if the door had been touched. Rope and puzzle way
        // appear with the same event, use_ropewithhook.
        const Object way =
            story_.scene[story_.Done("win_exit") ? "grm_basement_gloomyhall" : "gmg_basement_exit"];
        way.Get(touch)(way);
      });
    }
  }
};

}  // namespace

std::unique_ptr<Room> MakeBasement(Story& story) {
  return std::make_unique<Basement>(story);
}

}  // namespace wendlecott
