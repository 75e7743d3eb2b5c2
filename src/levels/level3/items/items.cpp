// The complex items of chapter 3: a torch, a chest, a rope of sheets, a holster, a case, a chained box, and
// the villain's locket.
//
// The rope and the locket take their parts in any order, so `becomes` can't tell how they look: their parts
// lie on them, in the bar as well.
#include "core/names.h"
#include "levels/level3/items/chest_board.h"
#include "levels/level3/level3.h"

namespace wendlecott {

namespace {

// Describes the chapter's composite items as close-up rows, and adds in code what the rows can't
// express. In a row, `after` sets the order of the steps and `becomes` names the item's new
// picture. The class at the end passes the table to StoryItems and listens to story events: for
// the rope and the locket it lays part pictures on the item, and for the stained glass it chooses
// one picture by the pieces found so far.
constexpr Vec panel_size = {700, 400};
// Also the measure for Part: its places and sizes are meant for an item this wide, and AddTo
// scales them to the real one.
constexpr double item_size = 240;  // in its panel

constexpr const char* desk = "pictures/places/grounds/desk.svg";
constexpr const char* cloth = "pictures/places/grounds/cloth.svg";

// The item itself lies on the left. What comes after another thing takes its place.
const CloseUpRow torchplus = {
    .name = "torchplus",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_burningtorch", .after = {"use_matches"}}},
    .uses = {{.event = "use_tow",
              .at = {130, 0, 150},
              .sound = "rope",
              .tap_sound = "metal_small",
              .becomes = "torch_stuffed"},
             {.event = "use_matches",
              .after = {"use_tow"},
              .at = {130, 0, 150},
              .sound = "match",
              .tap_sound = "metal_small",
              .becomes = "burningtorch"}},
};

// The key makes way for the board, and both things inside wait for win_chestplus. They lie at x 50
// and 220, on either side of the place at 130 where the key and then the board were.
const CloseUpRow chestplus = {
    .name = "chestplus",
    .holds_things = true,
    .size = panel_size,
    .backdrop = desk,
    .pickups =
        {{.event = "get_hoisthandle", .after = {"win_chestplus"}, .at = {50, 0, 136}, .comes = ComesAfter(0)},
         {.event = "get_rolledtowel",
          .after = {"win_chestplus"},
          .at = {220, 0, 136},
          .comes = ComesAfter(0)}},
    .uses = {{.event = "use_crosskey", .at = {130, 0, 150}, .sound = "key", .tap_sound = "wood"}},
    .puzzles = {{.name = "chestplus",
                 .after = {"use_crosskey"},
                 .make = MakeBoard<ChestBoard>,
                 .comes = true,
                 .at = {130, 0},
                 .becomes = "cross_chest_open"}},
};

// Towel and sheet go on in any order.
const CloseUpRow bedsheetropeplus = {
    .name = "bedsheetropeplus",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_ropewithhook", .after = {"use_hook"}, .then = {Music("tension", 15)}}},
    .uses = {{.event = "use_rolledtowel",
              .at = {50, 0, 136},
              .sound = "cloth",
              .tap_sound = "rope",
              .also_on = {"obj_bedsheetropeplus_use_rolledbedsheet"}},
             {.event = "use_rolledbedsheet",
              .at = {220, 0, 136},
              .sound = "cloth",
              .tap_sound = "rope",
              .remark = "bbt_bedsheetropeplus_use_rolledtowel",
              .also_on = {"obj_bedsheetropeplus_use_rolledtowel"}},
             {.event = "use_hook",
              .after = {"use_rolledtowel", "use_rolledbedsheet"},
              .at = {130, 0, 150},
              .sound = "metal_small",
              .tap_sound = "rope",
              .becomes = "ropewithhook"}},
};

// The steps alternate between uses and looks, and each waits for the one before: arrow symbol,
// holster, cap, cartridge, and then the revolver can be taken. The cap changes the picture to
// "revolver_open" and the cartridge sets it back to "revolver".
const CloseUpRow holsterplus = {
    .name = "holsterplus",
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_revolver", .after = {"use_cartridge"}}},
    .uses =
        {{.event = "use_arrowsymbol", .at = {130, 0, 150}, .sound = "metal_small", .tap_sound = "leather"},
         {.event = "use_cartridge",
          .after = {"clk_holster_cap"},
          .at = {130, 0, 150},
          .sound = "lock",
          .tap_sound = "leather",
          .becomes = "revolver"}},
    .looks = {{.event = "clk_holster_holster",
               .after = {"use_arrowsymbol"},
               .at = {130, 0, 150},
               .object = "obj_holsterplus_clk_holster",
               .sound = "leather",
               .becomes = "revolver"},
              {.event = "clk_holster_cap",
               .after = {"clk_holster_holster"},
               .at = {130, 0, 150},
               .object = "obj_holsterplus_clk_cap",
               .sound = "metal_small",
               .becomes = "revolver_open"}},
};

// The button is the only step before the mirror can be taken.
const CloseUpRow caseplus = {
    .name = "caseplus",
    .holds_things = true,
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_mirror", .after = {"use_casebutton"}, .at = {130, 0, 160}}},
    .uses = {{.event = "use_casebutton",
              .at = {130, 0, 150},
              .sound = "button",
              .tap_sound = "leather",
              .refuses = {{"inv_signetdecoration", "bbt_caseplus_signetdecoration"}},
              .becomes = "leather_case_open"}},
};

// Two steps lead to the locket's third part: the saw removes the chain, then a click opens the
// box.
const CloseUpRow chainedboxplus = {
    .name = "chainedboxplus",
    .holds_things = true,
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_locketelement3", .after = {"clk_chainedboxplus"}, .at = {130, 0, 160}}},
    .uses = {{.event = "use_jabsaw",
              .at = {130, 0, 150},
              .sound = "saw",
              .tap_sound = "chain",
              .refuses = {{"inv_drawerkey", "bbt_chainedboxplus_use_jabsaw"}},
              .becomes = "unchained_box"}},
    .looks = {{.event = "clk_chainedboxplus",
               .after = {"use_jabsaw"},
               .at = {130, 0, 150},
               .sound = "wood_box",
               .becomes = "unchained_box_open"}},
};

// No part waits for another, and only the pickup asks for all three. The row has no `becomes`; the
// parts are drawn by Items from the table `parts`, so a new part needs an entry there too.
const CloseUpRow ostrakanlocketplus = {
    .name = "ostrakanlocketplus",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_ostrakanfulllocket",
                 .after = {"use_locketelement1", "use_locketelement2", "use_locketelement3"},
                 .then = {Music("tension", 27)}}},
    .uses = {{.group = {{.event = "use_locketelement1", .at = {215, -86, 128}},
                        {.event = "use_locketelement2", .at = {132, 86, 128}},
                        {.event = "use_locketelement3", .at = {50, -86, 128}}},
              .sound = "insert",
              .tap_sound = "metal"}},
};

// Only rows listed here reach StoryItems.
const PlaceTable items = {
    .closeups = {torchplus, chestplus, bedsheetropeplus, holsterplus, caseplus, chainedboxplus,
                 ostrakanlocketplus},
};

// What stays to be seen on an item, whichever came first: where it lies on the item in its panel.
struct Part {
  // The story event that adds the part; it must be the event of a use in the item's row.
  const char* event;
  // The name of the close-up row. AddTo's callers put "inv_" before it for the bar, and "spr_"
  // before and "_body" after it for the panel.
  const char* item;
  const char* picture;
  // Measured from the item's own origin; the linen keeps the default and covers the whole item.
  Vec at = {};
  double size = item_size;
};
constexpr Part parts[] = {
    {"use_rolledtowel", "bedsheetropeplus", "rope_with_towel"},
    {"use_rolledbedsheet", "bedsheetropeplus", "rope_with_sheet"},
    {"use_locketelement1", "ostrakanlocketplus", "locketelement1", {34.8, -10.5}, 182},
    {"use_locketelement2", "ostrakanlocketplus", "locketelement2", {0, 49.8}, 182},
    {"use_locketelement3", "ostrakanlocketplus", "locketelement3", {-34.8, -10.5}, 182},
};

// One piece of glass is seen as what it is, and all three as a heap.
constexpr const char* glass[] = {"1", "2", "3"};

// All pieces share the one object inv_stainedglassshard3. With some of them found, the one with
// the highest number is shown: 1 and 2 give "glass_shard_2", in whatever order they came. With
// none found the picture is left alone.
void ShowGlass(Story& story) {
  std::string picture;
  bool is_whole = true;
  for (const char* number : glass) {
    const bool is_there = story.Done(Join("get_stainedglassshard", number));
    if (is_there) picture = Join("glass_shard_", number);
    is_whole = is_whole && is_there;
  }
  if (is_whole) picture = "stainedglassshard3";
  if (!picture.empty()) story.scene["inv_stainedglassshard3"].SetPicture(picture);
}

// Draws afresh from what the story records as done, and keeps only the linen itself, because that
// has to be hidden later.
class Items : public StoryItems {
 public:
  explicit Items(Story& story) : StoryItems(story, items) {}

  void Init() override {
    StoryItems::Init();
    for (const char* number : glass) {
      story_.events.AddSubscriber(Join("get_stainedglassshard", number), [this] { ShowGlass(story_); });
    }
    for (const Part& part : parts) {
      // The reference to `part` outlives the loop, since `parts` is a constant array of this file.
      story_.events.AddSubscriber(part.event, [this, &part] {
        // The event alone doesn't prove that the step is done, so the story is asked before
        // anything is added.
        if (!story_.Done(part.event)) return;
        // On the item in the bar, and on the one in the panel.
        AddTo(story_.scene[Join("inv_", part.item)], part);
        AddTo(story_.scene[Join("spr_", part.item, "_body")], part);
      });
    }
    // With its hook the rope is one picture.
    story_.events.AddSubscriber("use_hook", [this] {
      // Follows the story both ways: the linen is hidden once the hook is on, and shown if the
      // event comes while it isn't.
      for (const Object& linen : linen_) linen.SetVisible(!story_.Done("use_hook"));
    });
  }

 private:
  void AddTo(Object item, const Part& part) {
    // Place and size shrink alike. On an item 60 wide the scale is 0.25, so the first locket part,
    // 182 wide at 34.8, -10.5, becomes 45.5 wide at 8.7, -2.625.
    const double scale = item.Size().x / item_size;
    const Object seen = AddPicture(item, part.picture, part.at * scale, Vec{part.size, part.size} * scale);
    // The string_view makes this compare the text; two plain pointers would be compared by
    // address.
    if (part.item == std::string_view("bedsheetropeplus")) linen_.push_back(seen);
  }

  // Two pictures for each piece of linen, one in the bar and one in the panel.
  std::vector<Object> linen_;  // on the rope
};

}  // namespace

std::unique_ptr<StoryItems> MakeLevel3Items(Story& story) {
  return std::make_unique<Items>(story);
}

}  // namespace wendlecott
