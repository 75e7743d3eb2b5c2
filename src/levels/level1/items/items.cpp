// The complex items of chapter 1: things with a close-up of their own, where other items go in and, at the
// end, a new one comes out.
#include "interface/ui.h"
#include "levels/level1/items/button_puzzle.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr Vec panel_size = {700, 400};
constexpr Vec letter_size = {330, 300};

// What things lie in comes to the middle when it opens, and they come with it.
constexpr double nearer_time = 0.5;
// Used by WithIt and by ComesNearer; the things stay in their place on the item only while both
// use the same value.
constexpr double nearer = 1.6;  // times its size

// Gives the movement of a thing that lies in an item, for its place once the item is open. It
// starts where it would lie on the small item at the left: for the letter at (0, 25) that is
// (-200, 0) + (0, 25) / 1.6 = (-200, 15.6), at 0.625 of its size. From there it grows into its
// place while the item does the same.
Movement WithIt(Vec at) {
  constexpr Vec closed_at = {-200, 0};
  return {
      .by = closed_at + at * (1 / nearer) - at, .grows = {1 / nearer, 1 / nearer}, .seconds = nearer_time};
}

// Places on the enlarged item, measured from the middle of the panel. A change of nearer moves the
// spots they have to match in the picture.
constexpr Vec card_at = {-4, -41}, clip_at = {62, -84}, letter_at = {0, 25};
// Shared by the clip as scenery and the clip as a pickup. The first goes and the second comes with
// clk_wallet_note, so the same spot keeps the clip from jumping at the change.
const Spot clip = {clip_at.x, clip_at.y, 74, Tilted{0.3}, Nearer{1}};
// Shared by the letter and its words, so that they fly off as one. 900 to the right is well clear
// of a panel that ends 350 from its middle.
const Movement tossed = {.by = {900, 0}, .turns = -0.6, .seconds = 0.4, .fades = false};

constexpr const char* desk = "pictures/places/grounds/desk.svg";
constexpr const char* cloth = "pictures/places/grounds/cloth.svg";

// The item itself lies on the left. What comes after another thing takes its place.
const CloseUpRow wallet = {
    .name = "wallet",
    .holds_things = true,
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_bentclip", .after = {"clk_wallet_note"}, .at = clip}},
    .uses = {{.event = "use_walletbutton",
              .at = {130, 0, 150},
              .sound = "button",
              .tap_sound = "leather",
              .becomes = "wallet_buttoned",
              .then = {Lesson("tutorial_page_10")}}},
    .notes = {{.name = "bus_card",
               .after = {"win_wallet"},
               .at = {card_at.x, card_at.y, 173, 99},
               .text = "str_wallet_card",
               .remark = "bbt_wallet_note",
               .event = "clk_wallet_note",
               .comes = WithIt(card_at)}},
    // It holds the card until that has been read.
    .scenery = {{.name = "clip",
                 .picture = "bentclip",
                 .after = {"win_wallet"},
                 .until = {"clk_wallet_note"},
                 .comes = WithIt(clip_at),
                 .at = clip}},
    .puzzles = {{.name = "wallet",
                 .after = {"use_walletbutton"},
                 .make = MakeBoard<ButtonPuzzle>,
                 .comes = true,
                 .at = {130, 0},
                 .becomes = "wallet_open"}},
};

// The order is kept by the events: clk_lantern opens it, then the funnel and the wick can go in,
// the fuel needs the funnel, and the lighter lists both the wick and the fuel. The wick has no
// .becomes, since it can come at more than one stage of the picture; it is drawn as scenery over
// the lantern until the lit lantern takes over.
const CloseUpRow lantern = {
    .name = "lantern",
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_brightlantern", .after = {"use_lighter"}, .object = "obj_lantern_lamp"}},
    .uses = {{.event = "use_funnel",
              .after = {"clk_lantern"},
              .at = {50, 0, 136},
              .sound = "metal_small",
              .tap_sound = "metal_small",
              .becomes = "lantern_with_funnel"},
             {.event = "use_vasewithfuel",
              .after = {"use_funnel"},
              .at = {50, 0, 136},
              .sound = "pour",
              .tap_sound = "metal_small",
              .becomes = "lantern_filled"},
             {.event = "use_wick",
              .after = {"clk_lantern"},
              .at = {220, 0, 136},
              .sound = "cloth",
              .tap_sound = "metal_small"},
             {.event = "use_lighter",
              .after = {"use_wick", "use_vasewithfuel"},
              .at = {135, 0, 150},
              .sound = "match",
              .tap_sound = "metal_small",
              .becomes = "brightlantern"}},
    .looks =
        {{.event = "clk_lantern", .at = {135, 0, 150}, .sound = "metal_small", .becomes = "lantern_open"}},
    // The wick goes in before the fuel or after it.
    .scenery = {{.name = "wick_on",
                 .after = {"use_wick"},
                 .until = {"use_lighter"},
                 .at = {-200, 0, 240, Nearer{-4}}}},
};

// The shortest kind of row. The use has no .after and so waits for nothing, its .becomes changes
// the picture, and the pickup is tied to the event of the use.
const CloseUpRow rope = {
    .name = "rope",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_handleonrope",
                 .after = {"use_canehandle"},
                 .object = "obj_rope_handleonrope"}},
    .uses = {{.event = "use_canehandle",
              .at = {130, 0, 150},
              .sound = "rope",
              .tap_sound = "rope",
              .becomes = "handleonrope"}},
};

// Both uses have the same spot, so the second has to wait for the first. The event of the glue
// ends in a 2 that its item and its object don't have, which is why both are written out. The glue
// changes no picture; only the missing half does.
const CloseUpRow brokenlittleman = {
    .name = "brokenlittleman",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_littleman3",
                 .after = {"use_littlemanhalf"},
                 .object = "obj_brokenlittleman_littleman"}},
    .uses = {{.event = "use_glue2",
              .at = {130, 0, 150},
              .item = "inv_glue",
              .object = "obj_brokenlittleman_use_glue",
              .sound = "glue",
              .tap_sound = "metal",
              .remark = "bbt_brokenlittleman_use_glue"},
             {.event = "use_littlemanhalf",
              .after = {"use_glue2"},
              .at = {130, 0, 150},
              .tap_sound = "metal",
              .becomes = "littleman3"}},
};

// Works like the rope: one use, a new picture, and then the pickup of what it has become.
const CloseUpRow rustremover = {
    .name = "rustremover",
    .size = panel_size,
    .backdrop = cloth,
    .pickups = {{.event = "get_openrustremover",
                 .after = {"use_corkscrew"},
                 .object = "obj_rustremover_openrustremover"}},
    .uses = {{.event = "use_corkscrew",
              .at = {130, 0, 150},
              .sound = "cork",
              .tap_sound = "glass",
              .becomes = "openrustremover"}},
};

// One chain of events: the spider opens the box, the first click lifts the letter out, the second
// is on the unfolded letter, the third tosses it away, and only then can the globe part be taken.
// It lies at letter_at too, so the letter has to be gone first. The last two clicks go to the same
// object, and the Nearer values rise from the folded letter to its words.
const CloseUpRow blackbox = {
    .name = "blackbox",
    .holds_things = true,
    .size = panel_size,
    .backdrop = desk,
    .pickups = {{.event = "get_globepart",
                 .after = {"clk_blackbox_note3"},
                 .at = {letter_at.x, letter_at.y, 112, 66}}},
    .uses = {{.event = "use_spider",
              .at = {130, 0, 150},
              .sound = "metal_small",
              .tap_sound = "wood",
              .becomes = "blackbox_open"}},
    // The letter is lifted out, unfolded and put away.
    .looks = {{.event = "clk_blackbox_note1",
               .after = {"use_spider"},
               .at = {letter_at.x, letter_at.y, 204, 68, Nearer{1}},
               .object = "spr_blackbox_letter",
               .sound = "paper",
               .comes = WithIt(letter_at)},
              {.event = "clk_blackbox_note2",
               .after = {"clk_blackbox_note1"},
               .at = {0, 0, 280, 160, Nearer{2}},
               .object = "obj_blackbox_letter",
               .sound = "paper",
               .comes = {.grows = {0, 0}, .seconds = 0.3, .fades = false}},
              {.event = "clk_blackbox_note3",
               .after = {"clk_blackbox_note2"},
               .object = "obj_blackbox_letter",
               .sound = "paper",
               .remark = "bbt_blackbox_note_after",
               .goes = tossed}},
    .scenery = {{.name = "letter_words",
                 .picture = "frame:paper",
                 .after = {"clk_blackbox_note2"},
                 .until = {"clk_blackbox_note3"},
                 .comes = {.grows = {0.85, 0.2}, .seconds = 0.3},
                 .goes = tossed,
                 .at = {0, 0, letter_size.x, letter_size.y, Nearer{3}}}},
};

// Has to stand below the rows: objects like these in one file are set up from top to bottom, and
// the table is filled from them.
const PlaceTable items = {
    .closeups = {wallet, lantern, rope, brokenlittleman, rustremover, blackbox},
};

// Adds what the rows can't express: the two items that come to the middle when they open, and the
// text on the letter.
class Items : public StoryItems {
 public:
  explicit Items(Story& story) : StoryItems(story, items) {}

  void Init() override {
    // The base goes first, because the lines below look up objects of the close-ups by name and
    // this class doesn't make them.
    StoryItems::Init();
    // These are the events that the rows name for the things inside: the card and the clip come
    // after win_wallet, the folded letter after use_spider. With another event here, they would
    // move without their item.
    ComesNearer("spr_wallet_body", "win_wallet");
    ComesNearer("spr_blackbox_body", "use_spider");
    story_.scene["spr_blackbox_letter"].SetPicture("letter_in_box");
    // The whole sheet takes the click, 330 by 300, rather than the 280 by 160 that the row gives.
    const Object letter = story_.scene["obj_blackbox_letter"].SetArea(Rect::Centred(letter_size));
    // Its name doesn't lie over what it says.
    story_.events.AddSubscriber("clk_blackbox_note2", [this, letter] {
      story_.ui.tooltip.Hide();
      story_.PointOut(letter, Cursor::Hand, [] { return std::string(); });
    });
    // The text hangs on the paper from the scenery, so it unfolds and flies off with it. Lines
    // wrap at 330 - 60 = 270, which leaves a margin.
    story_.scene["spr_blackbox_letter_words"].Add({.kind = Kind::Text,
                                                   .depth = 1,
                                                   .text = "str_blackbox_letter",
                                                   .style = theme::Wrapped(theme::note, letter_size.x - 60)});
  }

 private:
  void ComesNearer(std::string_view item, std::string_view opened) const {
    // The name is copied into the callback, since a view might not last until the event comes. The
    // body is looked up now, so it has to be in the scene before this is called.
    story_.events.AddSubscriber(opened, [this, opened = std::string(opened), body = story_.scene[item]] {
      if (!story_.Done(opened)) return;  // a loaded puzzle has only begun
      // A loaded game shows the end state at once. It has to be the same as where the animations
      // below end: the middle, at 1.6 times the size.
      if (story_.IsLoading()) {
        body.SetPosition({}).SetScale(nearer);
      } else {
        // Place and size take nearer_time, as the movement from WithIt does, so the things inside
        // arrive together with the item.
        body.Animate(Property::Position, {{nearer_time, softly, 0, 0}});
        body.Animate(Property::Scale, {{nearer_time, softly, nearer, nearer}});
      }
    });
  }
};

}  // namespace

// The caller owns the result and knows it only as StoryItems; the class itself can't be named
// outside this file.
std::unique_ptr<StoryItems> MakeLevel1Items(Story& story) {
  return std::make_unique<Items>(story);
}

}  // namespace wendlecott
