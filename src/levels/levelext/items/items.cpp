// The complex items of the bonus chapter: a corked bottle, an axe, a ladder, an amulet, a brace, the crest of
// a submarine, a barrel of brass strips, and a saw.
#include <algorithm>
#include <numbers>

#include "levels/common/motions.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

// All eight panels share this size. Positions in them can be negative: the small signs of the
// barrel, at x -257 to -143, lie in the left half.
constexpr Vec panel_size = {700, 400};
// Used twice: Init gives this size to the picture of the ladder, and the pickup in ladder_ext has
// the same, so that the place to take it from covers what is seen.
constexpr Vec ladder_size = {150, 356};

constexpr const char* desk = "pictures/places/grounds/desk.svg";
constexpr const char* cloth = "pictures/places/grounds/cloth.svg";

// These lists stand above the rows that use them because objects at this level are built in the
// order of their definition.
const Names crest_parts = {"use_shark", "use_octopus"};
const Names saw_parts = {"use_lamb", "use_sawblade_ext"};
// While one sign is still to come, the strips and the signs of the closer view are seen. With the
// third, the inside takes their place and get_submarine becomes possible. The small signs on the
// whole barrel have no until, so they stay.
const Names cryptex_signs = {"use_cryptexelement1", "use_cryptexelement2", "use_cryptexelement3"};

// It moves with all its empty hollows.
const Answer barrel = {.things = {"spr_cryptex_strips", "obj_cryptex_use_cryptexelement1",
                                  "obj_cryptex_use_cryptexelement2", "obj_cryptex_use_cryptexelement3",
                                  "spr_cryptex_part1", "spr_cryptex_part2", "spr_cryptex_part3"},
                       .as_one = true};

// Each strip of the barrel has a mark. It opens when all marks stand in one line.
constexpr double strip_ends[] = {-82, -57, 5, -70, 5, 18, -57, -7, 18, -70, 5, -57, -7};
// Thirteen strips, each 28 wide, make a row of 364, which fits into the 400 of the barrel's
// inside.
constexpr Vec strip_size = {28, 200};
// The height at which all marks meet. AddStrips subtracts a strip's end when it places the mark:
// the first one sits at -32 + 82 = 50 on its strip, and when the strip has gone to -82 it stands
// at 50 - 82 = -32.
constexpr double marks_line = -32;
constexpr double strip_time = 0.3;
constexpr double strip_pause = 0.1;  // from one to the next

// AddStrips gives these names and OpenCryptex looks them up, so both have to count from 1.
std::string Strip(int number) {
  return Join("spr_deploy_inv_cryptex_strip", std::to_string(number));
}

// With the last sign the strips slide into line, one after the other, and vanish in the barrel.
void OpenCryptex(Story& story, const Callback& end) {
  // The strips begin to fade at 0.3 + 13 * 0.1 = 1.6. The last one starts at 1.2 and arrives at
  // 1.5, so the finished line is seen for a moment before it is gone at 2.2.
  constexpr double opens_at = strip_time + std::size(strip_ends) * strip_pause, gone_at = opens_at + 0.6;
  story.PlaySound("lock");
  // Each sign has a place and a picture of its own, and both have to go. They fade in the time
  // that the first strip takes to slide.
  for (const std::string number : {"1", "2", "3"}) {
    story.scene[Join("obj_cryptex_use_cryptexelement", number)].FadeTo(0, strip_time);
    story.scene[Join("spr_cryptex_part", number)].FadeTo(0, strip_time);
  }
  for (int i = 0; i < std::ssize(strip_ends); ++i) {
    const Object strip = story.scene[Strip(i + 1)];
    const double starts_at = i * strip_pause;
    // The slide begins at y 0, where AddStrips has put each strip, so nothing jumps when its turn
    // comes.
    strip.Animate(Property::Y, {{starts_at, evenly, 0}, {starts_at + strip_time, evenly, strip_ends[i]}});
    // These two times don't depend on i: the strips come one by one but vanish together.
    strip.Animate(Property::Alpha, {{opens_at, evenly, 1}, {gone_at, speeding_up, 0}});
  }
  HoldPlayer(story, gone_at, end);
}

// With both parts on the frame the nut is turned tight.
void TightenNut(Story& story, const Callback& end) {
  constexpr double turning_time = 1.2;
  story.PlaySound("screw");
  for (const char* place : {"obj_sawbow_use_lamb", "obj_sawbow_use_sawblade_ext"}) {
    story.scene[place].FadeTo(0, 0.3);
  }
  // Either part can be the last, and their rows name different pictures for the frame. Setting
  // bow_saw_loose here gives both orders the same start. The nut is a child of the frame, so its
  // position counts from there.
  const Object nut =
      story.scene["spr_sawbow_body"]
          .SetPicture("bow_saw_loose")
          .Add({.kind = Kind::Picture, .at = {96, 28}, .size = {62, 62}, .input = false, .picture = "lamb"});
  // Two full turns.
  nut.Animate(Property::Angle, {{0, softly, 0}, {turning_time, softly, 4 * std::numbers::pi}});
  HoldPlayer(story, turning_time, [nut, end] {
    // The nut is an extra picture for this show. It is deleted before end goes on with the story,
    // or it would stay on the finished saw.
    nut.Delete();
    end();
  });
}

// The item itself lies on the left. What comes after another thing takes its place.
const CloseUpRow rustremover_ext = {
    .name = "rustremover_ext",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_workingrustremover", .after = {"use_awl_ext"}}},
    .uses = {{.event = "use_awl_ext",
              .at = {130, 0, 150},
              .sound = "cork",
              .tap_sound = "glass",
              .remark = "bbt_rustremover_use_awl_ext",
              .becomes = "openrustremover"}},
};

// The pattern of the short items: a thing is used on the item, becomes names the picture that it
// has from then on, and the pickup waits for that use through after. Here use_axehandle brings
// lumbermansaxe, and get_lumbermansaxe can follow.
const CloseUpRow axe_ext = {
    .name = "axe_ext",
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_lumbermansaxe",
                 .after = {"use_axehandle"},
                 .object = "obj_axe_ext_get_axe",
                 .then = {Music("tension", 32)}}},
    .uses =
        {{.event = "use_axehandle", .at = {130, 0, 150}, .tap_sound = "metal", .becomes = "lumbermansaxe"}},
};

// Three uses in a fixed order, each waiting for the one before: planks, nails6, hammer_ext. They
// can share one spot because of that order. The picture goes along from ladder_with_planks to
// ladder_with_nails to woodenladder, and the pickup waits for the hammer alone, which implies the
// other two. The nails are what the search at the wheelbarrow in the park gives.
const CloseUpRow ladder_ext = {
    .name = "ladder_ext",
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_woodenladder",
                 .after = {"use_hammer_ext"},
                 .at = {0, 0, ladder_size.x, ladder_size.y},
                 .object = "obj_ladder_ext_get_ladder"}},
    .uses = {{.event = "use_planks",
              .at = {130, 0, 150},
              .sound = "wood",
              .tap_sound = "wood",
              .becomes = "ladder_with_planks"},
             {.event = "use_nails6",
              .after = {"use_planks"},
              .at = {130, 0, 150},
              .sound = "wood",
              .tap_sound = "wood",
              .remark = "bbt_ladder_ext_use_nails",
              .becomes = "ladder_with_nails"},
             {.event = "use_hammer_ext",
              .after = {"use_nails6"},
              .at = {130, 0, 150},
              .sound = "hammer",
              .tap_sound = "wood",
              .remark = "bbt_ladder_ext_use_hammer",
              .becomes = "woodenladder"}},
};

// One use and then the pickup, as with axe_ext: until use_secretsign is done,
// get_assembledsecretamulet is not to be had.
const CloseUpRow secretamulet = {
    .name = "secretamulet",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_assembledsecretamulet",
                 .after = {"use_secretsign"},
                 .then = {Music("tension", 27)}}},
    .uses = {{.event = "use_secretsign",
              .at = {130, 0, 150},
              .sound = "metal_small",
              .tap_sound = "metal_small",
              .becomes = "assembledsecretamulet"}},
};

const CloseUpRow brace = {
    .name = "brace",
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_workingbrace", .after = {"use_drill"}, .object = "obj_brace_get_drill"}},
    .uses = {{.event = "use_drill",
              .at = {130, 0, 150},
              .sound = "drill",
              .tap_sound = "metal",
              .becomes = "workingbrace"}},
};

// Shark and octopus go in in any order. In the bar the crest changes only when it is whole.
const CloseUpRow crest = {
    .name = "crest",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_submarinecrest", .after = crest_parts}},
    .uses =
        {{.event = "use_shark", .at = {50, 0, 136}, .sound = "metal_small", .tap_sound = "metal_small"},
         {.event = "use_octopus", .at = {220, 0, 136}, .sound = "metal_small", .tap_sound = "metal_small"}},
    .scenery = {{.name = "shark", .after = {"use_shark"}, .until = crest_parts, .at = {-200, 0, 240}},
                {.name = "octopus",
                 .picture = "crest_octopus",
                 .after = {"use_octopus"},
                 .until = crest_parts,
                 .at = {-162, 29, 84}}},
};

// The three signs go in in any order, on a closer view of the barrel. The last one opens it.
const CloseUpRow cryptex = {
    .name = "cryptex",
    .holds_things = true,
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_submarine", .after = cryptex_signs, .at = {130, 14, 160, Nearer{2}}}},
    .uses = {{.group = {{.event = "use_cryptexelement1", .at = {10, 26, 104, Nearer{2}}},
                        {.event = "use_cryptexelement2", .at = {130, 26, 104, Nearer{2}}},
                        {.event = "use_cryptexelement3", .at = {250, 26, 104, Nearer{2}}}},
              .sound = "lock",
              .tap_sound = "lock",
              .tap_moves = barrel,
              .becomes = "cryptex_filled",
              .shows = {OpenCryptex}}},
    .scenery =
        {{.name = "inside", .after = cryptex_signs, .at = {130, 26, 400, 230}},
         {.name = "strips", .picture = "cryptex_inside", .until = cryptex_signs, .at = {130, 26, 400, 230}},
         {.name = "part1",
          .picture = "cryptexelement1",
          .after = {"use_cryptexelement1"},
          .until = cryptex_signs,
          .at = {10, 26, 104, Nearer{2}}},
         {.name = "part2",
          .picture = "cryptexelement2",
          .after = {"use_cryptexelement2"},
          .until = cryptex_signs,
          .at = {130, 26, 104, Nearer{2}}},
         {.name = "part3",
          .picture = "cryptexelement3",
          .after = {"use_cryptexelement3"},
          .until = cryptex_signs,
          .at = {250, 26, 104, Nearer{2}}},
         // The same on the whole barrel.
         {.name = "small1",
          .picture = "cryptexelement1",
          .after = {"use_cryptexelement1"},
          .at = {-257, 6, 58}},
         {.name = "small2",
          .picture = "cryptexelement2",
          .after = {"use_cryptexelement2"},
          .at = {-200, 6, 58}},
         {.name = "small3",
          .picture = "cryptexelement3",
          .after = {"use_cryptexelement3"},
          .at = {-143, 6, 58}}},
};

// Blade and nut go on in any order.
const CloseUpRow sawbow = {
    .name = "sawbow",
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_workingsaw_ext", .after = saw_parts, .object = "obj_sawbow_get_saw"}},
    .uses = {{.event = "use_lamb",
              .at = {220, 0, 136},
              .sound = "screw",
              .tap_sound = "metal",
              .becomes = "saw_bow_with_nut",
              .shows = {OnceAll({"use_sawblade_ext"}, TightenNut)}},
             {.event = "use_sawblade_ext",
              .at = {50, 0, 136},
              .sound = "metal_small",
              .tap_sound = "metal",
              .becomes = "bow_saw_loose",
              .shows = {OnceAll({"use_lamb"}, TightenNut)}}},
};

// A row reaches StoryItems through this table, so a new item has to be listed here as well as
// defined above.
const PlaceTable items = {
    .closeups = {rustremover_ext, axe_ext, ladder_ext, secretamulet, brace, crest, cryptex, sawbow},
};

// Hands the table to StoryItems and adds what the rows don't say: the size of the ladder, the
// strips of the barrel, and the last picture of two items whose parts go in in any order.
class Items : public StoryItems {
 public:
  explicit Items(Story& story) : StoryItems(story, items) {}

  void Init() override {
    // This comes first, because the steps below look up objects by the names of the rows, and
    // these have to be in the scene by then.
    StoryItems::Init();
    story_.scene["spr_ladder_ext_body"].SetSize(ladder_size);
    AddStrips();
    // The uses of the crest have no becomes, so its picture changes here. After the shark alone
    // AllDone is false and nothing happens; the octopus then brings submarinecrest, and the other
    // order ends the same.
    BecomesWhole("crest", crest_parts, "submarinecrest");
    // Each use of the saw names a half-finished picture in its row. This one makes both orders end
    // in workingsaw_ext.
    BecomesWhole("sawbow", saw_parts, "workingsaw_ext");
  }

 private:
  void AddStrips() {
    const Object strips = story_.scene["spr_cryptex_strips"];
    // Centres the row: the first strip is at -28 * 12 / 2 = -168, the thirteenth at 168.
    const double first_x = -strip_size.x * (std::size(strip_ends) - 1) / 2;
    for (int i = 0; i < std::ssize(strip_ends); ++i) {
      // The second Add is called on the new strip, not on the row. So the mark is the strip's
      // child, its height counts from the strip, and it slides and fades along without keys of its
      // own.
      strips
          .Add({.name = Strip(i + 1),
                .kind = Kind::Picture,
                .at = {first_x + i * strip_size.x, 0},
                .size = strip_size,
                .input = false,
                .picture = "cryptex_strip"})
          .Add({.kind = Kind::Picture,
                .at = {0, marks_line - strip_ends[i]},
                .size = {24, 12},
                .input = false,
                .picture = "cryptex_mark"});
    }
  }

  // The item in the bar and the one in its panel, whichever part was the last.
  void BecomesWhole(const char* item, const Names& parts, const char* picture) {
    for (const std::string& part : parts) {
      // The subscriber outlives this call but keeps parts by reference and the two names as
      // pointers. So pass lists and literals that last as long as the program, as Init does.
      story_.events.AddSubscriber(part, [this, item, &parts, picture] {
        // Called after each part, and passed when the last one is in, whichever that is.
        if (!story_.AllDone(parts)) return;
        story_.scene[Join("inv_", item)].SetPicture(picture);
        story_.scene[Join("spr_", item, "_body")].SetPicture(picture);
      });
    }
  }
};

}  // namespace

// Items is known in this file alone, so callers get it as its base.
std::unique_ptr<StoryItems> MakeLevelExtItems(Story& story) {
  return std::make_unique<Items>(story);
}

}  // namespace wendlecott
