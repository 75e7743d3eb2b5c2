// The gloomy street: a car, a bicycle, a drain, a phone booth, and the gate behind which two muddy fellows
// went. The player comes back with tools from the yard and the house.
#include "levels/common/puzzle.h"
#include "levels/level2/gloomystreet/bicycle_board.h"
#include "levels/level2/gloomystreet/phonebooth_board.h"
#include "levels/level2/level2.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr const char* room = "rm_gloomystreet";
constexpr const char* fellows = "obj_gloomystreet_clk_muddytypes";

// The two fellows, from nearer: they look about and slip under the gate.
constexpr double zoom_time = 0.3;
constexpr double zoom = 1.3;
constexpr double look_about_time = 3.4;
constexpr double slip_away_time = 1;
constexpr double watch_time = 5.7;

void ComeNearer(Story& story) {
  const Object men = story.scene[fellows];
  // Keeps the fellows in place on the screen while the room grows around its origin. At x = 100
  // they would move to 130; the shift of 100 * (1 - 1.3) = -30 brings them back to 100.
  const Vec shift = men.Position() * (1 - zoom);
  // The view is near from 0.3 to 5.4, and wide again at 5.7.
  const double back = watch_time - zoom_time;
  story.scene[room]
      .Animate(Property::Scale, {{0, evenly, 1, 1},
                                 {zoom_time, evenly, zoom, zoom},
                                 {back, evenly, zoom, zoom},
                                 {watch_time, evenly, 1, 1}})
      .Animate(Property::Position, {{0, evenly, 0, 0},
                                    {zoom_time, evenly, shift.x, shift.y},
                                    {back, evenly, shift.x, shift.y},
                                    {watch_time}});
  // They fade between 3.4 and 4.4, well before the view draws back at 5.4, so the player sees them
  // go from nearby.
  men.Animate(Property::Scale, {{0, evenly, 1, 1},
                                {look_about_time, evenly, 1, 1},
                                {look_about_time + slip_away_time, speeding_up, 0.8, 0.8}})
      .Animate(
          Property::Alpha,
          {{0, evenly, 1}, {look_about_time, evenly, 1}, {look_about_time + slip_away_time, speeding_up, 0}});
}

// Also when the player didn't want to see all of it.
void StepBack(Story& story) {
  // The animations are stopped first, or they would go on to overwrite the scale and position set
  // here.
  story.scene[room].Stop(Property::Scale).Stop(Property::Position).SetScale(1).SetPosition({});
}

// One list for the plate, the closed look, the board's look and the puzzle, so that these change
// over together once both are in place.
const Names both_bats = {"use_stashelement1", "use_stashelement2"};

// The way in is a chain: use_specialsignet, use_handkerchief, clk_car_door, and then the glove box
// and the trinket in either order. The looks in seen hand over at the same events, so no two show
// at once. The locked door and the door that opens share a rectangle and change places at
// use_handkerchief. Depth matters: the glass, at 3 and 4, lies within the door at 2 and must be
// before it, while the car's side at 1.5 covers the glove box and the trinket at 1 and stays
// behind the door.
const CloseUpRow car = {
    .name = "car",
    .at = {228, 488, 330, 171, Nearer{1}},
    .seen = {{.name = "broken", .after = {"use_specialsignet"}, .until = {"use_handkerchief"}},
             {.name = "window_gone", .after = {"use_handkerchief"}, .until = {"clk_car_door"}},
             {.name = "open", .after = {"clk_car_door"}}},
    .coin = {.number = 9, .after = {"clk_car_door"}, .at = {70, 178, 58}, .seen_at = {45, 24}},
    .always_open = true,
    .refuses = {{"inv_jack", "bbt_car_jack_wrong"}},
    .backdrop = "pictures/places/level2/gloomystreet_car.svg",
    .pickups = {{.event = "get_backpackplus", .at = {-212, 128, 124, Nearer{2}}, .seen_at = {-54, 50, 42}},
                {.event = "get_backpackelement2",
                 .after = {"clk_car_door"},
                 .at = {-70, 168, 80},
                 .gives = "inv_backpackelement",
                 .seen_at = {18, 18, 30}},
                {.event = "get_adhesivetape", .after = {"use_gloveboxhandle"}, .at = {122, 24, 72}},
                {.event = "get_tongs", .after = {"use_trinket"}, .at = {338, 110, 76}}},
    .uses = {{.event = "use_specialsignet",
              .at = {20, -106, 300, 164, Nearer{3}},
              .sound = "glass_break",
              .tap_sound = "door_locked"},
             {.event = "use_handkerchief",
              .after = {"use_specialsignet"},
              .at = {20, -106, 300, 164, Nearer{4}},
              .sound = "cloth",
              .tap_sound = "glass"},
             {.event = "use_gloveboxhandle",
              .after = {"clk_car_door"},
              .at = {164, 44, 200, 146, Nearer{1}},
              .tap_sound = "metal",
              .goes = SwingsOpen(lower_edge),
              .hollow = {0, 2, 110}},
             {.event = "use_trinket",
              .after = {"clk_car_door"},
              .at = {338, 112, 114, 86, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "wood",
              .goes = SwingsOpen(lower_edge),
              .hollow = {0, 0, 62}}},
    .looks = {{.event = "clk_car_door",
               .after = {"use_handkerchief"},
               .at = {20, -23, 352, 374, Nearer{2}},
               .object = "obj_car_clk_door",
               .sound = "latch",
               .with_it = {"get_backpackplus"}}},
    .notes =
        {{.name = "note", .after = {"use_gloveboxhandle"}, .at = {206, 24, 62}, .remark = "bbt_car_note"}},
    .taps = {{.object = "obj_car_locked_door",
              .remark = "bbt_car_locked_door",
              .tap_sound = "door_locked",
              .until = {"use_handkerchief"},
              .at = {20, -23, 352, 374, Nearer{2}}},
             {.object = "obj_car_clk_wheel",
              .remark = "",
              .tap_sound = "car_horn",
              .after = {"clk_car_door"},
              .at = {-250, 56, 236}}},
    // The car's side lies over its inside until the door is open.
    .scenery = {{.name = "side",
                 .picture = "pictures/places/level2/gloomystreet_car_side.svg",
                 .until = {"clk_car_door"},
                 .at = {0, 0, 800, 500, Nearer{1.5}}}},
};

// Two threads that don't wait for each other. use_coin loosens the horn, whose pickup has the same
// place and size and so must wait for that event. use_bikeramulet opens the basket and brings the
// puzzle; win_bicycle, which no row here raises itself, then frees the picture fragment. Lid,
// board and tile follow one another in seen, while the horn shows beside them until it is taken.
// The spot for use_bikeramulet lies inside the basket's rectangle and needs its greater depth to
// be reached.
const CloseUpRow bicycle = {
    .name = "bicycle",
    .at = {690, 452, 172, 112, Nearer{1.5}},
    .seen = {{.name = "lid", .until = {"use_bikeramulet"}},
             {.name = "board", .after = {"use_bikeramulet"}, .until = {"win_bicycle"}},
             {.name = "tile", .after = {"win_bicycle"}, .until = {"get_picturefragment2"}},
             {.name = "horn", .until = {"get_hornplus"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level2/gloomystreet_bicycle.svg",
    .pickups = {{.event = "get_handkerchief", .at = {338, -66, 104}, .seen_at = {4, -26, 42}},
                {.event = "get_hornplus",
                 .after = {"use_coin"},
                 .at = {-326, -148, 108},
                 .then = {Music("tension", 15)}},
                {.event = "get_picturefragment2", .after = {"win_bicycle"}, .at = {0, -74, 96}}},
    .uses = {{.event = "use_coin",
              .at = {-326, -148, 108, Nearer{1}},
              .sound = "screw",
              .tap_sound = "metal_creak"},
             {.event = "use_bikeramulet",
              .at = {0, -62, 92, 86, Nearer{2}},
              .on = "obj_bicycle_clk_basket",
              .sound = "metal_small",
              .tap_sound = "metal_locked",
              .stays = true}},
    .taps = {{.object = "obj_bicycle_clk_basket",
              .remark = "bbt_bicycle_use_bikeramulet",
              .tap_sound = "metal_small",
              .until = {"use_bikeramulet"},
              .goes = SwingsOpen(upper_edge),
              .at = {0, -52, 456, 123, Nearer{1}}}},
    .puzzles = {{.name = "bicycle",
                 .after = {"use_bikeramulet"},
                 .make = MakeBoard<BicycleBoard>,
                 .comes = true,
                 .at = {0, 20, 0, Nearer{2}}}},
};

// The order is use_hex, clk_grid, use_repairedladle. The locked grid and the grid that can be
// clicked have the same rectangle and change places at use_hex. The bolt's spot lies within it,
// hence Nearer{2} against 1. Opening the grid frees one backpack element and the place for the
// ladle; the other element can be had from the start, and both give the same item as the one in
// the car. The use names its scenery as "spr_drainpipe_" and the row's name, so a new name for
// locked_grid has to be changed in both.
const CloseUpRow drainpipe = {
    .name = "drainpipe",
    .at = {330, 276, 92, 346, Nearer{1.5}},  // its grate lies before the car
    .seen = {{.name = "segment", .after = {"clk_grid"}, .until = {"get_backpackelement3"}},
             {.name = "tile", .after = {"clk_grid"}, .until = {"use_repairedladle"}},
             {.name = "grating", .until = {"clk_grid"}},
             {.name = "bolt", .until = {"use_hex"}}},
    .coin = {.number = 10, .at = {318, -40, 58}, .seen_at = {48, 134}},
    .backdrop = "pictures/places/level2/gloomystreet_drainpipe.svg",
    .pickups = {{.event = "get_backpackelement1",
                 .at = {-300, 120, 92},
                 .gives = "inv_backpackelement",
                 .seen_at = {58, 166, 42}},
                {.event = "get_backpackelement3",
                 .after = {"clk_grid"},
                 .at = {-80, 62, 78},
                 .gives = "inv_backpackelement"},
                {.event = "get_picturefragment1", .after = {"use_repairedladle"}, .at = {80, 100, 110}}},
    .uses = {{.event = "use_hex",
              .at = {156, 144, 86, Nearer{2}},
              .on = "spr_drainpipe_locked_grid",
              .sound = "screw",
              .tap_sound = "metal_locked"},
             {.event = "use_repairedladle",
              .after = {"clk_grid"},
              .at = {80, 100, 180, 154, Nearer{1}},
              .sound = "splash",
              .tap_sound = "metal",
              .with_it = {"get_picturefragment1"}}},
    .looks = {{.event = "clk_grid",
               .after = {"use_hex"},
               .at = {20, 62, 420, 292, Nearer{1}},
               .sound = "metal_creak",
               .with_it = {"get_backpackelement1"}}},
    .scenery = {{.name = "locked_grid", .until = {"use_hex"}, .at = {20, 62, 420, 292, Nearer{1}}}},
};

// The coin box and the plate are apart from each other: use_workinghammer frees the coin that
// use_coin asks for at the bicycle, and the two stash elements, in either order, open the plate.
// Their spots lie side by side on it, the left one ending at 62 + 67 = 129 and the right one
// beginning at 200 - 69 = 131. The puzzle comes where the plate was, and win_phonebooth leaves the
// photo there. The telephone is put at -1 because its lower end, at 112, reaches into the coin
// box, which begins at 45.
const CloseUpRow phonebooth = {
    .name = "phonebooth",
    .at = {890, 404, 134, 289},
    .seen = {{.name = "coin_box", .until = {"use_workinghammer"}},
             {.name = "closed", .until = both_bats},
             {.name = "board", .after = both_bats, .until = {"win_phonebooth"}},
             {.name = "snapshot", .after = {"win_phonebooth"}, .until = {"get_photo"}}},
    .backdrop = "pictures/places/level2/gloomystreet_phonebooth.svg",
    .pickups =
        {{.event = "get_hex", .at = {-82, 174, 72}, .seen_at = {-4, 94, 42}},
         {.event = "get_coin", .after = {"use_workinghammer"}, .at = {-238, 112, 66}, .own_look = true},
         {.event = "get_photo", .after = {"win_phonebooth"}, .at = {130, 14, 160, 127}}},
    .uses = {{.event = "use_workinghammer",
              .at = {-238, 107, 190, 124},
              .sound = "hammer",
              .tap_sound = "metal_small"},
             {.group = {{.event = "use_stashelement1", .at = {62, 10, 134, Nearer{1}}},
                        {.event = "use_stashelement2", .at = {200, 10, 138, Nearer{1}}}},
              .on = "spr_phonebooth_plate",
              .sound = "insert",
              .tap_sound = "metal_small",
              .stays = true}},
    .taps = {{.object = "obj_phonebooth_clk_telephone",
              .remark = "bbt_phonebooth_telephone",
              .tap_sound = "metal_small",
              .at = {-252, -54, 252, 332, Nearer{-1}}}},
    .scenery = {{.name = "plate",
                 .until = both_bats,
                 .goes = SlidesInto(lower_edge, "metal_slide"),
                 .at = {130, 10, 320, 308}}},
    .puzzles = {{.name = "phonebooth",
                 .after = both_bats,
                 .make = MakeBoard<PhoneBoothBoard>,
                 .comes = true,
                 .at = {130, -5, 0, Nearer{2}}}},
};

// use_jack is what the rest of the street's way out hangs on: it removes the gate, completes the
// goal past_fence, and opens the way to the yard in the street's table. Neither pickup waits for
// it. One of them, the signet, starts the chain at the car, and the other is half of what the
// phone booth's plate needs.
const CloseUpRow fence = {
    .name = "fence",
    .at = {529, 308.5, 340, 200},
    .backdrop = "pictures/places/level2/gloomystreet_fence.svg",
    .pickups = {{.event = "get_specialsignet", .at = {-256, 164, 92}, .seen_at = {-87, 105.5, 42}},
                {.event = "get_stashelement1", .at = {304, 158, 88, 113}, .seen_at = {52, 108, 42}}},
    // The jack goes into the gap below the gate, wherever the player holds it.
    .uses = {{.event = "use_jack",
              .at = {6, 133, 150, 126, Nearer{1}},
              .on = "spr_fence_clk_gate",
              .sound = "screw",
              .tap_sound = "metal_creak",
              .with_it = {"get_specialsignet", "get_stashelement1"},
              .then = {GoalDone("past_fence")}}},
    .scenery = {{.name = "clk_gate", .until = {"use_jack"}, .at = {0, -43, 430, 414}}},
};

// Stands below the rows it is built from, since constants in one file are initialised in the order
// of their definition. The scene with the fellows wakes the street: asleep_until names its event,
// and its last step sets the goal that the fence completes. In shows the order counts: ComeNearer
// starts the movement, the film runs for the same 5.7, and StepBack then puts the view right.
const PlaceTable street = {
    .closeups = {car, bicycle, drainpipe, phonebooth, fence},

    .arrivals = {{.acts = {Say("bbt_phrase_after_opn_gloomystreet")}}},

    .ways = {{.to = "rm_backyard", .after = {"use_jack"}, .behind = "fence"}},

    .looks = {{.event = "see_muddytypes",
               .at = {521, 365, 176},
               .object = fellows,
               .person = true,
               .shows = {ComeNearer,
                         Film("gloomystreet_strangeguys", "story_2",
                              {{.text = "sub_muddytypes", .seconds = watch_time}}),
                         StepBack},
               .then = {Say("bbt_phrase_after_muddytypes"), Music("danger", 79), Goal("past_fence")}}},

    .asleep_until = "see_muddytypes",
    .asleep_says = "bbt_gloomystreet_for_later",
    .collectible = "get_collect_item_2_1",
    .collectible_at = {982, 508, 54},
    .morph = "get_collect_morph_item_2_1",
    .morph_at = {560, 548, 56},
    .backdrop = "pictures/places/level2/gloomystreet.svg",
    .flames = {{.at = {801, 160}, .size = 280}},
    .mist = true,
    .ambience = {{"street"}},
};

// Runs the street from its table and adds in Init what the table doesn't say. Those changes look
// things up by name, so they come after StoryRoom::Init.
class GloomyStreet : public StoryRoom {
 public:
  explicit GloomyStreet(Story& story) : StoryRoom(story, room, street) {}

  void Init() override {
    StoryRoom::Init();
    // The note from the glove box shows the signs of the bicycle's basket, below its words.
    const Object note = story_.scene["spr_car_note_big"];
    // Moved before the pattern is added: afterwards it would be among the children, and would be
    // shifted to -150 with the words. At 38 and 270 high it reaches up to -97, below them.
    for (const Object words : note.Children()) words.SetY(-150);
    AddPicture(note, "sign_pattern", {0, 38}, {270, 270});
    // The collectors' coins go by the same name, and look different.
    story_.scene["inv_coin"].SetPicture("phone_token");
    // He may take the backpack at any time, and is told of the handkerchief first.
    Steps& steps = story_.rules.steps;
    // A copy, to be changed and handed back under the same name. The hint must exist, as the
    // result is used without a test; so the event's name here has to match the one in the car's
    // table.
    HintRecord backpack = *steps.HintOf("get_backpackplus");
    // This touches the hint alone. The pickup's own row has no condition, so the backpack can
    // still be taken first.
    backpack.after = {"get_handkerchief"};
    steps.AddHint("get_backpackplus", backpack);
  }
};

}  // namespace

// The class can't be named from outside, so this is the way to get the room.
std::unique_ptr<Room> MakeGloomyStreet(Story& story) {
  return std::make_unique<GloomyStreet>(story);
}

}  // namespace wendlecott
