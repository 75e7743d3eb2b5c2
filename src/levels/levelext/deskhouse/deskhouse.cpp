// The deck house, and the end of the bonus chapter. A pair of iron hands holds the helm, and one of them the
// part without which nothing starts. Once the engine runs the last film is told, and the credits follow.
#include "levels/levelext/levelext.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr const char* room = "rm_deskhouse";

void GoDark(Story& story) {
  story.scene[room].SetTint({0, 0, 0});
}

// The story is won before the credits open: a game that is stopped on the way has won it, too. The last goal
// is reached, and no paper comes between the film and the credits.
void RollCredits(Story& story) {
  ProgressTable& table = story.progress.Table();
  table.gamewin = true;
  table.gamestart = false;
  table.more["task_current"] = "none";
  story.rules.bonus_rooms.Enter("rm_credits");
}

const CloseUpRow controlpanel = {
    .name = "controlpanel",
    .at = {206, 432, 250, 212},
    .seen = {{.name = "starter", .after = {"use_sparepart"}}},
    .backdrop = "pictures/places/levelext/deskhouse_controlpanel.svg",
    .pickups = {{.event = "get_waterglass", .at = {-250, 82, 110}, .seen_at = {-94, -32, 42, Nearer{1}}},
                {.event = "get_sawbow", .at = {240, 90, 150}, .seen_at = {112, -32, 42, Nearer{1}}}},
    .uses = {{.event = "use_sparepart", .at = {0, -22, 124}, .tap_sound = "metal"}},
    .scenery = {{.name = "lit_socket", .after = {"use_sparepart"}, .at = {0, -22, 124}}},
};

const CloseUpRow hands = {
    .name = "hands",
    .at = {532, 410, 236, 272},
    .seen = {{.name = "mended", .after = {"use_gear_ext"}}},
    .coin = {.number = 32, .at = {196, 150, 56}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{201, -198},
    .size = {540, 480},
    .backdrop = "pictures/places/levelext/deskhouse_hands.svg",
    .pickups = {{.event = "get_mop", .at = {-205, 20, 120, 250}, .seen_at = {128, 76, 42}},
                {.event = "get_sparepart",
                 .after = {"use_gear_ext"},
                 .at = {0, 6, 96, Nearer{1}},
                 .seen_at = {68, -8, 26}}},
    .uses = {{.event = "use_gear_ext",
              .at = {0, 154, 90},
              .sound = "gears",
              .tap_sound = "metal",
              .tap_moves = {.things = {"spr_hands_fist"}, .as_one = true}}},
    .notes = {{.name = "note", .at = {196, -30, 96}, .remark = "bbt_hands_note"}},
    .taps = {{.object = "spr_hands_fist",
              .remark = "bbt_hands_use_gear_ext",
              .tap_sound = "metal",
              .until = {"use_gear_ext"}}},
    .scenery = {{.name = "fist", .until = {"use_gear_ext"}, .at = {0, -66, 300, 310}},
                {.name = "hznds", .after = {"use_gear_ext"}, .at = {0, -66, 300, 310}},
                {.name = "gear", .picture = "gear_ext", .after = {"use_gear_ext"}, .at = {0, 154, 90}}},
};

const PlaceTable deck_house = {
    .closeups = {controlpanel, hands},

    .scenes = {{.event = "see_devices",
                .shows = {Silence(), Film("deskhouse_devices", "gears",
                                          {ShotOf("devices_1"), ShotOf("devices_2"), ShotOf("devices_3")})},
                .then = {Say("bbt_phrase_after_devices"), Music("tension", 70)}},
               {.event = "see_outroext",
                .after = {"win_turningon"},
                .shows = {Silence(), Film("deskhouse_outro_ext", "story",
                                          {ShotOf("outroext_1"), ShotOf("outroext_2"), ShotOf("outroext_3"),
                                           ShotOf("outroext_4")})},
                .then = {GoDark, RollCredits}}},

    .ways = {{.to = "rm_submarine", .at = {936, 392, 150, 236}},
             {.to = "mg_turningon", .after = {"use_sparepart"}, .behind = "controlpanel"}},

    .asleep_until = "see_devices",
    .morph = "get_collect_morph_item_4_3",
    .morph_at = {750, 548, 50, Nearer{1}},
    .backdrop = "pictures/places/levelext/deskhouse.svg",
    .ambience = {{.track = "submarine"}},
};

class DeckHouse : public StoryRoom {
 public:
  explicit DeckHouse(Story& story) : StoryRoom(story, room, deck_house) {}

  // Nothing is seen any more once the engine runs: the last film follows, and then the credits, also after a
  // load.
  void PreOpen() override {
    StoryRoom::PreOpen();
    if (story_.Done("win_turningon")) GoDark(story_);
  }
  void Open() override {
    if (story_.Done("see_outroext")) return RollCredits(story_);
    StoryRoom::Open();
  }
};

}  // namespace

std::unique_ptr<Room> MakeDeckHouse(Story& story) {
  return std::make_unique<DeckHouse>(story);
}

}  // namespace wendlecott
