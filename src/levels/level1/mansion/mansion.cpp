// The grounds before the mansion: the beast's attack, a locked front door, and five places to look into that
// wait for things from all over the chapter.
#include "levels/level1/level1.h"
#include "levels/level1/mansion/fountain.h"

namespace wendlecott {

namespace {

// The two uses don't wait for each other, so they can come in either order. use_lordemblem shows
// star_open and frees get_paintingelement4; use_monogram shows plate_open and frees the signet and
// the key to the box in packages. get_mechanismpart1 waits for nothing. The links are plain
// strings, so the compiler doesn't notice a misspelt event.
const CloseUpRow dog = {
    .name = "dog",
    .at = {190, 458, 142, 180, Nearer{1}},
    .seen = {{.name = "star_open", .after = {"use_lordemblem"}},
             {.name = "plate_open", .after = {"use_monogram"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/wendlecottsmansion_dog.svg",
    .pickups =
        {{.event = "get_mechanismpart1", .at = {240, -55, 80}, .seen_at = {33, 17, 20}},
         {.event = "get_paintingelement4",
          .after = {"use_lordemblem"},
          .at = {-150, 118, 84},
          .seen_at = {-23, 57, 20}},
         {.event = "get_signet", .after = {"use_monogram"}, .at = {92, 112, 80}, .seen_at = {8, 55, 20}},
         {.event = "get_boxtrianglularkey",
          .after = {"use_monogram"},
          .at = {200, 112, 84},
          .seen_at = {29, 55, 20}}},
    .uses = {{.event = "use_lordemblem",
              .at = {-150, 114, 190, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "metal"},
             {.event = "use_monogram",
              .at = {150, 115, 246, 162, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "stone",
              .hollow = {0, 0, 170}}},
};

// A box and a crate that open independently: use_boxtrianglularkey frees the button, the spring
// and coin 5, use_screwdriver frees the vase. lid and crate_open change at the same event, so one
// of them is seen at a time. The button and the spring name each other in with_it, so a change to
// one needs the same care on the other. The screwdriver lies in mansiondoor.
const CloseUpRow packages = {
    .name = "packages",
    .at = {300, 390, 160, 133},
    .seen = {{.name = "box_open", .after = {"use_boxtrianglularkey"}},
             {.name = "lid", .until = {"use_screwdriver"}},
             {.name = "crate_open", .after = {"use_screwdriver"}}},
    .coin = {.number = 5, .after = {"use_boxtrianglularkey"}, .at = {-106, 42, 50, Nearer{1}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/wendlecottsmansion_packages.svg",
    .pickups =
        {{.event = "get_vacuumcleaner",
          .at = {-20, 155, 116, Nearer{2}},
          .seen_at = {-10, 48, 34, Nearer{1}}},
         {.event = "get_lantern", .at = {140, -118, 104}, .seen_at = {30, -40, 38}},
         {.event = "get_vase", .after = {"use_screwdriver"}, .at = {160, 80, 110}, .seen_at = {27, 30, 34}},
         {.event = "get_button",
          .after = {"use_boxtrianglularkey"},
          .at = {-236, 40, 66, Nearer{1}},
          .seen_at = {-54, 12, 20},
          .with_it = {"get_spring"}},
         {.event = "get_spring",
          .after = {"use_boxtrianglularkey"},
          .at = {-170, 34, 76, Nearer{1}},
          .seen_at = {-32, 10, 22},
          .with_it = {"get_button"}}},
    .uses = {{.event = "use_boxtrianglularkey",
              .at = {-178, 65, 256, 203},
              .sound = "key",
              .tap_sound = "metal_small",
              .refuses = {{"inv_picklock", "bbt_packages_picklock_wrong"}}},
             {.event = "use_screwdriver",
              .at = {161, 62, 276, 198, Nearer{1}},
              .sound = "screw",
              .tap_sound = "wood",
              .with_it = {"get_vacuumcleaner", "get_lantern"}}},
    // It lies on the box, and falls down behind it when the box opens.
    .notes = {{.name = "note",
               .until = {"use_boxtrianglularkey"},
               .at = {-230, -46, 72, Nearer{1}},
               .seen_at = {-52, -9, 26},
               .text = "str_mansion_packages_note",
               .remark = "bbt_packages_note"}},
};

// Three states in a row, seen as lily, riddle and water: use_switchhandle brings the puzzle, and
// win_fountain brings the water and get_fleurdelis. The puzzle's code finds the scenery as
// spr_fountain_basin and spr_fountain_jets, so a new name for either has to be set there too. At
// -5.9 the jets lie just in front of the basin at -6.
const CloseUpRow fountain = {
    .name = "fountain",
    .at = {760, 478, 230, 190},
    .seen = {{.name = "lily", .until = {"use_switchhandle"}},
             {.name = "riddle", .after = {"use_switchhandle"}, .until = {"win_fountain"}},
             {.name = "water", .after = {"win_fountain"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/wendlecottsmansion_fountain.svg",
    .pickups = {{.event = "get_mechanismpart2", .at = {-180, 140, 84}, .seen_at = {-44, 44, 26}},
                {.event = "get_fleurdelis",
                 .after = {"win_fountain"},
                 .at = {0, -10, 104, Nearer{1}},
                 .seen_at = {0, -62, 36}}},
    .uses = {{.event = "use_switchhandle",
              .at = {0, -72, 214, 230},
              .sound = "lever",
              .tap_sound = "metal_slide",
              .refuses = {{"inv_vase", "bbt_fountain_dry"}, {"inv_hose", "bbt_fountain_dry"}},
              .with_it = {"get_mechanismpart2"}}},  // the board covers it
    .scenery = {{.name = "basin", .after = {"win_fountain"}, .at = {0, 0, 800, 500, Nearer{-6}}},
                {.name = "jets", .after = {"win_fountain"}, .at = {0, 0, 800, 500, Nearer{-5.9}}}},
    .puzzles = {{.name = "fountain", .after = {"use_switchhandle"}, .make = MakeFountain, .comes = true}},
};

// The backdrop is the dark shed; lit is a full picture that covers it from use_brightlantern on.
// The mitten and the wick can be taken in the dark, while get_meatchopper and coin 3 wait for the
// light. The lighter is refused with a remark of its own.
const CloseUpRow shed = {
    .name = "shed",
    .at = {920, 345, 210, Nearer{1}},
    .seen = {{.name = "light", .after = {"use_brightlantern"}}},
    .coin = {.number = 3, .after = {"use_brightlantern"}, .at = {270, 10, 52}, .seen_at = {4, 63}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/wendlecottsmansion_shed_dark.svg",
    .pickups = {{.event = "get_mitten", .at = {-210, 150, 88, Nearer{2}}, .seen_at = {-25, 65, 26}},
                {.event = "get_wick", .at = {190, 155, 84, Nearer{2}}, .seen_at = {4, 67, 24}},
                {.event = "get_meatchopper",
                 .after = {"use_brightlantern"},
                 .at = {-152, -70, 112},
                 .seen_at = {-29, 49, 22}}},
    .uses = {{.event = "use_brightlantern",
              .at = {0, -150, 128, Nearer{2}},
              .sound = "metal_small",
              .tap_sound = "metal",
              .refuses = {{"inv_lighter", "bbt_shed_lighter_wrong"}},
              .with_it = {"get_mitten", "get_wick"}}},
    .scenery = {{.name = "lit",
                 .picture = "pictures/places/level1/wendlecottsmansion_shed.svg",
                 .after = {"use_brightlantern"},
                 .at = {0, 0, 800, 500, Nearer{-6}}}},
};

// At use_picklock the leaf swings away at depth -1 and open appears behind it at -2. The lock is
// tied to the leaf by the name spr_mansiondoor_leaf, made from the close-up's name and the
// scenery's, so these change together. The same event ends the goal enter_house and, in the
// mansion table, opens the way to rm_hall.
const CloseUpRow mansiondoor = {
    .name = "mansiondoor",
    .at = {512, 320, 86, 164},
    .backdrop = "pictures/places/level1/wendlecottsmansion_mansiondoor.svg",
    .pickups = {{.event = "get_screwdriver", .at = {-250, 160, 84}, .seen_at = {-54, 70, 26}}},
    .uses = {{.event = "use_picklock",
              .at = {100, 40, 92, 143},
              .on = "spr_mansiondoor_leaf",
              .sound = "key",
              .tap_sound = "door_locked",
              .refuses = {{"inv_screwdriver", "bbt_mansiondoor_screwdriver_wrong"},
                          {"inv_meatchopper", "bbt_mansiondoor_meatchopper_wrong"}},
              .with_it = {"get_screwdriver"},
              .then = {GoalDone("enter_house")}}},
    .scenery = {{.name = "open", .after = {"use_picklock"}, .at = {0, 0, 800, 500, Nearer{-2}}},
                {.name = "leaf",
                 .until = {"use_picklock"},
                 .goes = StandsOpen(left_edge, "door_open"),
                 .at = {0, -32, 306, 436, Nearer{-1}}}},
};

// The place sleeps until the event of its one scene, whose last step sets the goal that the front
// door ends. The sound of water waits for win_fountain, as the water itself does. The five rows
// have to stand above, because objects in one source file are initialised from top to bottom.
const PlaceTable mansion = {
    .closeups = {dog, packages, fountain, shed, mansiondoor},

    .scenes = {{.event = "see_mysteriousmonsterattack",
                .shows = {Film(
                    "wendlecottsmansion_mysteriousmonsterattack", "danger",
                    {ShotOf("mansion_attack_1"), ShotOf("mansion_attack_2"), ShotOf("mansion_attack_3")})},
                .then = {Say("bbt_phrase_after_mysteriousmonsterattack"), Music("tension", 70), DiaryPage(2),
                         Lesson("tutorial_page_18"), Goal("enter_house")}}},

    .ways = {{.to = "rm_hall", .after = {"use_picklock"}, .behind = "mansiondoor"},
             {.to = "rm_park", .at = {79, 366, 128, 150}}},

    .asleep_until = "see_mysteriousmonsterattack",
    .morph = "get_collect_morph_item_1_2",
    .morph_at = {400, 545, 50, Nearer{1}},
    .backdrop = "pictures/places/level1/wendlecottsmansion.svg",
    .flames = {{.at = {437, 268}, .size = 130}, {.at = {580, 268}, .size = 130}},
    .mist = true,
    .ambience = {{"night"}, {"water", {"win_fountain"}}},
};

// The tables describe the place; the class adds a flash on the fountain's lily.
class Mansion : public StoryRoom {
 public:
  explicit Mansion(Story& story) : StoryRoom(story, "rm_wendlecottsmansion", mansion) {}

  void Init() override {
    StoryRoom::Init();
    // Comes after StoryRoom::Init, since the lily and its answer to a press have to exist before
    // they can be looked up and wrapped.
    MakeLilyFlash();
  }

 private:
  // Whenever a hand touches it.
  void MakeLilyFlash() {
    constexpr double brightest_at = 0.15, gone_at = 0.7;
    const Object lily = story_.scene["obj_fountain_use_switchhandle"];
    // A second copy of the lily's picture, as its child. It takes no input, so presses still reach
    // the lily.
    const Object light = lily.Add(
        {.kind = Kind::Picture, .size = lily.Size(), .alpha = 0, .input = false, .picture = lily.Picture()});
    // Its light is added to the picture below, so the lily brightens instead of being covered.
    light.SetAdditive(true);
    // The answer that the lily already has is fetched before the new one is set, and called first.
    // Without it a press would flash but no longer do what the table says.
    lily.On(Touch::Press, [light, answer = lily.Get(Touch::Press)](const Object& touched) {
      answer(touched);
      // Starts from 0 at each press, is brightest after 0.15 seconds and gone after 0.7.
      light.Animate(Property::Alpha, {{0, evenly, 0}, {brightest_at, slowing_down, 1}, {gone_at, softly, 0}});
    });
  }
};

}  // namespace

std::unique_ptr<Room> MakeMansion(Story& story) {
  return std::make_unique<Mansion>(story);
}

}  // namespace wendlecott
