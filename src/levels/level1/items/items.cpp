// The complex items of chapter 1: things with a close-up of their own, where other items go in and, at the
// end, a new one comes out.
#include "levels/level1/items/button_puzzle.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr Vec panel_size = {700, 400};
constexpr Vec letter_size = {330, 300};

constexpr const char* desk = "pictures/places/grounds/desk.svg";
constexpr const char* cloth = "pictures/places/grounds/cloth.svg";

// The item itself lies on the left. What comes after another thing takes its place.
const PlaceTable items =
    {
        .closeups =
            {
                {.name = "wallet",
                 .holds_things = true,
                 .size = panel_size,
                 .backdrop = desk,
                 .pickups = {{.event = "get_bentclip", .after = {"clk_wallet_note"}, .at = {240, 0, 90}}},
                 .uses = {{.event = "use_walletbutton",
                           .at = {130, 0, 150},
                           .sound = "level1/aud_use_walletbutton3_wallet",
                           .tap_sound = "wallet",
                           .becomes = "pictures/things/wallet_buttoned.svg",
                           .then = {Lesson("tutorial_page_10")}}},
                 .notes = {{.name = "bus_card",
                            .after = {"win_wallet"},
                            .at = {70, 0, 192, 120},
                            .text = "str_wallet_card",
                            .remark = "bbt_wallet_note",
                            .event = "clk_wallet_note"}},
                 .puzzles = {{.name = "wallet",
                              .after = {"use_walletbutton"},
                              .make = MakeBoard<ButtonPuzzle>,
                              .comes = true,
                              .at = {130, 0},
                              .becomes = "pictures/things/wallet_open.svg"}}},

                {.name = "lantern",
                 .size = panel_size,
                 .backdrop = desk,
                 .pickups =
                     {{.event = "get_brightlantern", .after = {"use_lighter"}, .object = "obj_lantern_lamp"}},
                 .uses = {{.event = "use_funnel",
                           .after = {"clk_lantern"},
                           .at = {50, 0, 136},
                           .tap_sound = "lamp",
                           .becomes = "pictures/things/lantern_with_funnel.svg"},
                          {.event = "use_vasewithfuel",
                           .after = {"use_funnel"},
                           .at = {50, 0, 136},
                           .tap_sound = "lamp",
                           .becomes = "pictures/things/lantern_filled.svg"},
                          {.event = "use_wick",
                           .after = {"clk_lantern"},
                           .at = {220, 0, 136},
                           .tap_sound = "lamp"},
                          {.event = "use_lighter",
                           .after = {"use_wick", "use_vasewithfuel"},
                           .at = {135, 0, 150},
                           .tap_sound = "lamp",
                           .becomes = "pictures/things/brightlantern.svg"}},
                 .looks = {{.event = "clk_lantern",
                            .at = {135, 0, 150},
                            .sound = "level1/aud_clk_lamp",
                            .becomes = "pictures/things/lantern_open.svg"}},
                 // The wick goes in before the fuel or after it.
                 .scenery = {{.name = "spr_lantern_wick_on",
                              .picture = "pictures/things/lantern_wick_in.svg",
                              .after = {"use_wick"},
                              .until = {"use_lighter"},
                              .at = {-200, 0, 240, Nearer{-4}}}}},

                {.name = "rope",
                 .size = panel_size,
                 .backdrop = cloth,
                 .pickups = {{.event = "get_handleonrope",
                              .after = {"use_canehandle"},
                              .object = "obj_rope_handleonrope"}},
                 .uses = {{.event = "use_canehandle",
                           .at = {130, 0, 150},
                           .tap_sound = "rope",
                           .becomes = "pictures/things/handleonrope.svg"}}},

                {.name = "brokenlittleman",
                 .size = panel_size,
                 .backdrop = cloth,
                 .pickups = {{.event = "get_littleman3",
                              .after = {"use_littlemanhalf"},
                              .object = "obj_brokenlittleman_littleman"}},
                 .uses = {{.event = "use_glue2",
                           .at = {130, 0, 150},
                           .item = "inv_glue",
                           .place = "obj_brokenlittleman_use_glue",
                           .sound = "level1/aud_use_glue_brokenlittleman",
                           .tap_sound = "glow_metal_short",
                           .remark = "bbt_brokenlittleman_use_glue"},
                          {.event = "use_littlemanhalf",
                           .after = {"use_glue2"},
                           .at = {130, 0, 150},
                           .tap_sound = "glow_metal_short",
                           .becomes = "pictures/things/figure_mended.svg"}}},

                {.name = "rustremover",
                 .size = panel_size,
                 .backdrop = cloth,
                 .pickups = {{.event = "get_openrustremover",
                              .after = {"use_corkscrew"},
                              .object = "obj_rustremover_openrustremover"}},
                 .uses = {{.event = "use_corkscrew",
                           .at = {130, 0, 150},
                           .tap_sound = "bottle",
                           .becomes = "pictures/things/openrustremover.svg"}}},

                {.name = "blackbox",
                 .holds_things = true,
                 .size = panel_size,
                 .backdrop = desk,
                 .pickups =
                     {{.event = "get_globepart", .after = {"clk_blackbox_note3"}, .at = {130, 0, 110}}},
                 .uses = {{.event = "use_spider",
                           .at = {130, 0, 150},
                           .tap_sound = "casket",
                           .becomes = "pictures/things/blackbox_open.svg"}},
                 // The letter is lifted out, unfolded and put away.
                 .looks = {{.event = "clk_blackbox_note1",
                            .after = {"use_spider"},
                            .at = {130, 0, 84},
                            .object = "spr_blackbox_letter",
                            .sound = "level1/aud_clk_mail"},
                           {.event = "clk_blackbox_note2",
                            .after = {"clk_blackbox_note1"},
                            .at = {130, 0, 180},
                            .object = "obj_blackbox_letter",
                            .sound = "level1/aud_clk_mail"},
                           {.event = "clk_blackbox_note3",
                            .after = {"clk_blackbox_note2"},
                            .object = "obj_blackbox_letter",
                            .sound = "level1/aud_clk_mail",
                            .remark = "bbt_blackbox_note_after"}},
                 .scenery = {{.name = "txt_blackbox_letter",
                              .picture = "frame:paper",
                              .after = {"clk_blackbox_note2"},
                              .until = {"clk_blackbox_note3"},
                              .at = {130, 0, letter_size.x, letter_size.y, Nearer{2}}}}},
            },
};

class Items : public StoryItems {
 public:
  explicit Items(Story& story) : StoryItems(story, items) {}

  void Init() override {
    StoryItems::Init();
    story_.scene["obj_blackbox_letter"].SetArea(Rect::Centred(letter_size));
    story_.scene["txt_blackbox_letter"].Add({.kind = Kind::Text,
                                             .depth = 1,
                                             .text = "str_blackbox_letter",
                                             .style = theme::Wrapped(theme::note, letter_size.x - 60)});
  }
};

}  // namespace

std::unique_ptr<StoryItems> MakeLevel1Items(Story& story) {
  return std::make_unique<Items>(story);
}

}  // namespace wendlecott
