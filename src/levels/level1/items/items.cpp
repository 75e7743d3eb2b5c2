// The complex items of chapter 1: things with a close-up of their own, where other items go in and, at the
// end, a new one comes out.
#include "levels/level1/items/button_puzzle.h"
#include "levels/level1/level1.h"

namespace wendlecott {

namespace {

constexpr Vec middle = {130, 0};
constexpr Vec left = {50, 0};
constexpr Vec right = {220, 0};
constexpr Vec letter_size = {330, 300};

CloseUpRow Panel(std::string item, std::string finished_by, Then open = {}) {
  return {.name = "deploy_inv_" + item,
          .finished_by = {std::move(finished_by)},
          .size = {700, 400},
          .open = std::move(open)};
}

// The same picture in the bar and in the panel.
Changes Becomes(const std::string& item, const std::string& picture) {
  return {Picture("inv_" + item, picture), Picture("spr_" + item + "_body", picture)};
}

void ExplainPuzzle(Story& story) {
  if (!story.Done("use_walletbutton") || story.Done("win_wallet")) return;
  Tutorial& tutorial = story.rules.tutorial;
  tutorial.TutorialShow("tutorial_page_10");
  if (tutorial.TutorialIsShown("tutorial_page_10")) tutorial.TutorialShow("tutorial_page_11");
}

const PlaceTable items = {
    .closeups = {Panel("wallet", "clk_wallet_note", ExplainPuzzle), Panel("lantern", "use_lighter"),
                 Panel("rope", "use_canehandle"), Panel("brokenlittleman", "use_littlemanhalf"),
                 Panel("rustremover", "use_corkscrew"), Panel("blackbox", "clk_blackbox_note3")},

    .pickups =
        {
            {.event = "get_bentclip", .object = "spr_wallet_bentclip"},
            {.event = "get_brightlantern", .object = "obj_lantern_lamp"},
            {.event = "get_handleonrope", .object = "obj_rope_handleonrope"},
            {.event = "get_littleman3", .object = "obj_brokenlittleman_littleman"},
            {.event = "get_openrustremover", .object = "obj_rustremover_openrustremover"},
            {.event = "get_globepart", .object = "spr_blackbox_globepart"},
        },

    .uses =
        {
            {.event = "use_walletbutton",
             .place = "obj_wallet_use_walletbutton",
             .sound = "level1/aud_use_walletbutton3_wallet",
             .in_closeup = {Enable("obj_wallet_mmg"), Delete("obj_wallet_use_walletbutton")},
             .then = [](Story& story) { story.rules.tutorial.TutorialShow("tutorial_page_10"); }},

            {.event = "use_funnel",
             .place = "obj_lantern_use_funnel",
             .sound = "level1/aud_use_funnel_lantern",
             .in_closeup = {Enable("obj_lantern_use_vasewithfuel"), Delete("obj_lantern_use_funnel")}},
            {.event = "use_vasewithfuel",
             .place = "obj_lantern_use_vasewithfuel",
             .sound = "level1/aud_use_vasewithfuel_lantern",
             .in_closeup = {If("use_wick", Enable("obj_lantern_use_lighter")),
                            Delete("obj_lantern_use_vasewithfuel")}},
            {.event = "use_wick",
             .place = "obj_lantern_use_wick",
             .sound = "level1/aud_use_wick_lantern",
             .in_closeup = {If("use_vasewithfuel", Enable("obj_lantern_use_lighter")),
                            Delete("obj_lantern_use_wick")}},
            {.event = "use_lighter",
             .place = "obj_lantern_use_lighter",
             .sound = "level1/aud_use_lighter_lantern",
             .in_bar = Becomes("lantern", "🪔"),
             .in_closeup = {Enable("obj_lantern_lamp"), Delete("obj_lantern_use_lighter")}},

            {.event = "use_canehandle",
             .place = "obj_rope_use_canehandle",
             .sound = "level1/aud_use_canehandle_rope",
             .in_bar = Becomes("rope", "🪝"),
             .in_closeup = {Enable("obj_rope_handleonrope"), Delete("obj_rope_use_canehandle")}},

            {.event = "use_glue2",
             .item = "inv_glue",
             .place = "obj_brokenlittleman_use_glue",
             .sound = "level1/aud_use_glue_brokenlittleman",
             .in_closeup = {Enable("obj_brokenlittleman_use_littlemanhalf"),
                            Delete("obj_brokenlittleman_use_glue")}},
            {.event = "use_littlemanhalf",
             .place = "obj_brokenlittleman_use_littlemanhalf",
             .sound = "level1/aud_use_littlemanhalf_brokenlittleman",
             .in_bar = Becomes("brokenlittleman", "🕴️"),
             .in_closeup = {Enable("obj_brokenlittleman_littleman"),
                            Delete("obj_brokenlittleman_use_littlemanhalf")}},

            {.event = "use_corkscrew",
             .place = "obj_rustremover_use_corkscrew",
             .sound = "level1/aud_use_corkscrew_rustremover",
             .in_bar = Becomes("rustremover", "🍾"),
             .in_closeup = {Enable("obj_rustremover_openrustremover"),
                            Delete("obj_rustremover_use_corkscrew")}},

            {.event = "use_spider",
             .place = "obj_blackbox_use_spider",
             .sound = "level1/aud_use_spider_blackbox",
             .in_bar = Becomes("blackbox", "🗃️"),
             .in_closeup = {Enable("spr_blackbox_letter"), Delete("obj_blackbox_use_spider")}},
        },

    .looks =
        {
            {.event = "clk_lantern",
             .object = "obj_lantern_clk_lantern",
             .sound = "level1/aud_clk_lamp",
             .in_room = {Enable("obj_lantern_use_funnel"), Enable("obj_lantern_use_wick"),
                         Delete("obj_lantern_clk_lantern")}},
            // The letter is lifted out, unfolded and put away.
            {.event = "clk_blackbox_note1",
             .object = "spr_blackbox_letter",
             .sound = "level1/aud_clk_mail",
             .in_room = {Enable("obj_blackbox_letter"), Delete("spr_blackbox_letter")}},
            {.event = "clk_blackbox_note2",
             .object = "obj_blackbox_letter",
             .sound = "level1/aud_clk_mail",
             .in_room = {Enable("obj_blackbox_letter"), Show("txt_blackbox_letter")}},
            {.event = "clk_blackbox_note3",
             .object = "obj_blackbox_letter",
             .sound = "level1/aud_clk_mail",
             .remark = "bbt_blackbox_note_after",
             .in_room = {Enable("spr_blackbox_globepart"), Delete("obj_blackbox_letter")}},
        },

    .taps =
        {
            {.place = "obj_wallet_use_walletbutton",
             .remark = "bbt_wallet_use_walletbutton",
             .sound = "level1/aud_xx_wallet"},
            {.place = "obj_lantern_use_funnel",
             .remark = "bbt_lantern_use_funnel",
             .sound = "level1/aud_xx_lamp"},
            {.place = "obj_lantern_use_wick",
             .remark = "bbt_lantern_use_wick",
             .sound = "level1/aud_xx_lamp"},
            {.place = "obj_lantern_use_vasewithfuel",
             .remark = "bbt_lantern_use_vasewithfuel",
             .sound = "level1/aud_xx_lamp"},
            {.place = "obj_lantern_use_lighter",
             .remark = "bbt_lantern_use_lighter",
             .sound = "level1/aud_xx_lamp"},
            {.place = "obj_rope_use_canehandle",
             .remark = "bbt_rope_use_canehandle",
             .sound = "level1/aud_xx_rope"},
            {.place = "obj_brokenlittleman_use_glue",
             .remark = "bbt_brokenlittleman_use_glue",
             .sound = "level1/aud_xx_glow_metal_short"},
            {.place = "obj_brokenlittleman_use_littlemanhalf",
             .remark = "bbt_brokenlittleman_use_littlemanhalf",
             .sound = "level1/aud_xx_glow_metal_short"},
            {.place = "obj_rustremover_use_corkscrew",
             .remark = "bbt_rustremover_use_corkscrew",
             .sound = "level1/aud_xx_bottle"},
            {.place = "obj_blackbox_use_spider",
             .remark = "bbt_blackbox_use_spider",
             .sound = "level1/aud_xx_casket"},
        },

    .notes = {{.object = "spr_wallet_bus_card",
               .text = "str_wallet_card",
               .remark = "bbt_wallet_note",
               .looked_at = "clk_wallet_note"}},

    .after =
        {
            {.event = "win_wallet",
             .in_room = {If("win_wallet", Enable("spr_wallet_bus_card")),
                         If("win_wallet", Delete("obj_wallet_mmg"))}},
            {.event = "clk_wallet_note",
             .in_room = {Enable("spr_wallet_bentclip"), Disable("spr_wallet_bus_card")}},
        },

    // Beside the item, which lies on the left. What comes after another thing takes its place.
    .placed =
        {
            {"obj_wallet_use_walletbutton", middle},
            {"obj_wallet_mmg", middle},
            {"spr_wallet_bus_card", left},
            {"spr_wallet_bentclip", right},
            {"obj_lantern_clk_lantern", middle},
            {"obj_lantern_use_funnel", left},
            {"obj_lantern_use_vasewithfuel", left},
            {"obj_lantern_use_wick", right},
            {"obj_lantern_use_lighter", middle},
            {"obj_lantern_lamp", middle},
            {"obj_rope_use_canehandle", middle},
            {"obj_rope_handleonrope", middle},
            {"obj_brokenlittleman_use_glue", middle},
            {"obj_brokenlittleman_use_littlemanhalf", middle},
            {"obj_brokenlittleman_littleman", middle},
            {"obj_rustremover_use_corkscrew", middle},
            {"obj_rustremover_openrustremover", middle},
            {"obj_blackbox_use_spider", middle},
            {"spr_blackbox_letter", middle},
            {"obj_blackbox_letter", middle},
            {"spr_blackbox_globepart", middle},
        },
};

class Items : public StoryRoom {
 public:
  explicit Items(Story& story) : StoryRoom(story, "", items) {}

  void Init() override {
    StoryRoom::Init();
    AddPuzzle("wallet", "deploy_inv_wallet", std::make_unique<ButtonPuzzle>(story_));

    const Object letter = story_.scene["obj_blackbox_letter"];
    letter.SetArea(Rect::Centred(letter_size));
    const Object paper = story_.scene["txt_blackbox_letter"].AttachTo(letter).SetDepth(1);
    paper.Add({.kind = Kind::Picture, .size = letter_size, .input = false, .picture = "frame:paper"});
    paper.Add({.kind = Kind::Text,
               .depth = 1,
               .text = "str_blackbox_letter",
               .style = theme::Wrapped(theme::note, letter_size.x - 60)});
  }
};

}  // namespace

std::unique_ptr<StoryRoom> MakeLevel1Items(Story& story) {
  return std::make_unique<Items>(story);
}

}  // namespace wendlecott
