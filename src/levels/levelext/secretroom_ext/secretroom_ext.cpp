// The secret room once more: a crow with a wine label, a wine collection that has lost two, and the folder
// for which the lord was carried off. What it tells leads to the docks.
//
// The film after the folders stands here alone (see_moving_docks). The folders' scene needs none of its own:
// on its last find it goes back to this room without a dialog, and the film begins.
#include "levels/common/motions.h"
#include "levels/common/puzzle.h"
#include "levels/levelext/levelext.h"
#include "levels/levelext/secretroom_ext/wine_board.h"

namespace wendlecott {

namespace {

// The crow can't eat and hold on to its label. It takes 2.7 s from the drop of the seed to the label.
void CrowEats(Story& story, const Callback& end) {
  constexpr double peck_time = 0.35;
  constexpr int pecks = 3;
  constexpr Vec beak = {-77, -34};
  // The object that took the feed turns into the fed crow. The scenery bird2_loop of the cage row
  // has the same picture and the same place, so the two look alike.
  const Object crow = story.scene["obj_cage_use_feed"];
  crow.SetPicture("crow_fed");
  const Object label = story.scene["spr_cage_redlabel"];
  // The resting place has to be read before the animation below puts the label at the beak.
  const Vec at = label.Position();
  label.SetActive(true).SetVisible(true).Animate(
      Property::Position, {{0, speeding_up, beak.x, beak.y}, {peck_time, speeding_up, at.x, at.y}});
  // The head is down at odd multiples of 0.35 s and up at even ones: 0.09 rad at 0.35, 1.05 and
  // 1.75, back to 0 at 0.7, 1.4 and 2.1. The label falls during the first of these nods.
  std::vector<Key> nods = {{0, evenly, 0}};
  for (int i = 0; i < pecks; ++i) {
    nods.push_back({peck_time * (2 * i + 1), softly, 0.09});
    nods.push_back({peck_time * (2 * i + 2), softly, 0});
  }
  crow.Animate(Property::Angle, nods);
  // 2 * 3 * 0.35 = 2.1 s is the time of the last key above, so the player is held until the crow
  // is still again.
  HoldPlayer(story, 2 * pecks * peck_time, end);
}

// One of the bottles that have their labels.
const Answer bottles = {
    .things = {"spr_winecollection_bottle_1", "spr_winecollection_bottle_2", "spr_winecollection_bottle_3",
               "spr_winecollection_bottle_4", "spr_winecollection_bottle_5"},
    .by_chance = 1,
    .hops = true};

// Everything here turns on use_feed: it frees the red label, ends the sight of it in the crow's
// hold and brings in the fed bird with its remark. CrowEats and the tap find their objects by
// names put together from this row, such as obj_cage_use_feed and spr_cage_bird2_loop, so a new
// name for the row or an entry has to be carried over there.
const CloseUpRow cage = {
    .name = "cage",
    .at = {740, 240, 112, 160},
    .seen = {{.name = "label", .until = {"use_feed"}}},
    .coin = {.number = 28, .at = {-320, 178, 50}},
    .backdrop = "pictures/places/levelext/secretroom_cage.svg",
    .pickups = {{.event = "get_secretamulet", .at = {188, -44, 104}, .seen_at = {36, -4, 42, Nearer{2}}},
                {.event = "get_redlabel", .after = {"use_feed"}, .at = {-112, 130, 84, Nearer{1}}}},
    .uses = {{.event = "use_feed",
              .at = {10, -6, 260},
              .sound = "bush",
              .tap_sound = "crow",
              .with_it = {"get_redlabel"},
              .shows = {CrowEats}}},
    .taps = {{.object = "spr_cage_bird2_loop",
              .remark = "bbt_cage_fed",
              .tap_sound = "crow",
              .after = {"use_feed"}}},
    .scenery = {{.name = "bird2_loop", .picture = "crow_fed", .after = {"use_feed"}, .at = {10, -6, 260}}},
};

// The two labels may come in either order, and each bare bottle refuses the other's label with a
// remark. The puzzle waits for both. The uses lie at x = 100 and x = -100 because WineBoard starts
// with bottle 2 in place 4 and bottle 4 in place 2; another mix there needs other places here. The
// panel stash stands almost where the sign does, (0, 158) against (0, 152), and covers it until
// the puzzle is won.
const CloseUpRow winecollection = {
    .name = "winecollection",
    .at = {905, 320, 216, 330},
    .seen = {{.name = "blue", .after = {"use_bluelabel"}},
             {.name = "red", .after = {"use_redlabel"}},
             {.name = "sorted", .after = {"win_winecollection"}}},
    .backdrop = "pictures/places/levelext/secretroom_winecollection.svg",
    .pickups = {{.event = "get_pawsymbol", .at = {-326, 148, 90}, .seen_at = {-81, 148, 42, Nearer{1}}},
                {.event = "get_arm", .at = {326, 150, 120}, .seen_at = {61, 150, 42, Nearer{1}}},
                {.event = "get_secretsign",
                 .after = {"win_winecollection"},
                 .at = {0, 152, 76},
                 .seen_at = {0, 58, 32}}},
    .uses = {{.event = "use_bluelabel",
              .at = {100, -64, 92, 240},
              .sound = "paper",
              .tap_sound = "glass",
              .tap_moves = bottles,
              .refuses = {{"inv_redlabel", "bbt_winecollection_other_bottle"}}},
             {.event = "use_redlabel",
              .at = {-100, -64, 92, 240},
              .sound = "paper",
              .tap_sound = "glass",
              .tap_moves = bottles,
              .refuses = {{"inv_bluelabel", "bbt_winecollection_other_bottle"}}}},
    .taps = {{.object = "spr_winecollection_stash",
              .remark = "bbt_winecollection_stash",
              .until = {"win_winecollection"}}},
    .scenery = {{.name = "stash", .until = {"win_winecollection"}, .at = {0, 158, 228, 96, Nearer{1}}}},
    .puzzles = {{.name = "winecollection",
                 .after = {"use_bluelabel", "use_redlabel"},
                 .make = MakeBoard<WineBoard>}},
};

// The amulet is accepted only after see_desired_folder, the look that sets the goal open_folder,
// so the goal exists before this use marks it done. The same event swings in the scenery open and,
// in the room's table, gives the way to ho_folders. The use is laid on spr_folder_cover, which is
// the scenery entry cover below, so the two names have to stay in step.
const CloseUpRow folder = {
    .name = "folder",
    .at = {548, 390, 130, 108},
    .seen = {{.name = "open", .after = {"use_assembledsecretamulet"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/levelext/secretroom_folder.svg",
    .pickups = {{.event = "get_brochure", .at = {-282, 110, 130}, .seen_at = {-96, 18, 42}}},
    .uses = {{.event = "use_assembledsecretamulet",
              .after = {"see_desired_folder"},
              .at = {24, -30, 206},
              .on = "spr_folder_cover",
              .sound = "metal_small",
              .tap_sound = "page",
              .refuses = {{"inv_secretsign", "bbt_folder_rose"}},
              .stays = true,
              .with_it = {"get_brochure"},
              .tap_takes = {"get_brochure"},
              .shows = {Wait(0.8)},
              .then = {GoalDone("open_folder")}}},
    .notes = {{.name = "note", .at = {-280, -110, 120}, .remark = "bbt_folder_note"}},
    .scenery = {{.name = "cover", .picture = "nothing", .at = {32, -10, 420, 400, Nearer{-1}}},
                {.name = "open",
                 .after = {"use_assembledsecretamulet"},
                 .comes = SwingsOpen(left_edge),
                 .at = {37, -7, 560, 466, Nearer{3}}}},
};

// The story runs through events that wait for each other: see_desired_folder lets the folder be
// opened, use_assembledsecretamulet leads to ho_folders, and win_folders starts the film and opens
// the way to the docks. The look and the scenery row share one place, and the row carries the
// remark for later taps. The close-up rows and bottles must stay defined above their users, since
// objects at namespace level are initialised in the order of their definitions within a file.
const PlaceTable secret_room = {
    .closeups = {cage, winecollection, folder},

    .scenes = {{.event = "see_moving_docks",
                .after = {"win_folders"},
                .shows = {Silence(), Film("secretroom_ext_movetothedocks", "story_2",
                                          {ShotOf("moving_docks_1"), ShotOf("moving_docks_2"),
                                           ShotOf("moving_docks_3")})},
                .then = {GoTo("rm_docks"), Say("bbt_phrase_after_moving_docks"), Music("tension", 70),
                         Goal("to_submarine")}}},

    .arrivals = {{.acts = {Say("bbt_phrase_secretroom_first_entry")}}},

    .ways = {{.to = "rm_hall_ext", .at = {122, 316, 190, 332}},
             {.to = "ho_folders", .after = {"use_assembledsecretamulet"}, .behind = "folder"},
             {.to = "rm_docks", .after = {"win_folders"}, .at = {346, 346, 176, 250}}},

    .looks = {{.event = "see_desired_folder",
               .at = {548, 218, 196, 106},
               .object = "obj_secretroom_ext_clk_desired_folder",
               .sound = "page",
               .remains = true,
               .shows = {LookCloser({.object = "gzz_secretroom_ext_folder",
                                     .scale = 3.6,
                                     .there = 0.8,
                                     .rests = 1.3,
                                     .back = 0.6,
                                     .film = "secretroom_ext_requiredfolder",
                                     .film_sound = "story",
                                     .line = {"sub_desired_folder", 0.8, 2.1}})},
               .then = {Say("bbt_phrase_after_desired_folder"), Music("danger"), Goal("open_folder")}}},

    .taps = {{.object = "spr_secretroom_ext_row",
              .remark = "bbt_secretroom_ext_row",
              .tap_sound = "page",
              .after = {"see_desired_folder"}}},
    .scenery = {{.name = "row",
                 .picture = "secretroom_ext_clk_desired_folder",
                 .after = {"see_desired_folder"},
                 .at = {548, 218, 196, 106, Nearer{-1}}}},

    .morph = "get_collect_morph_item_4_8",
    .morph_at = {250, 540, 50, Nearer{1}},
    .backdrop = "pictures/places/levelext/secretroom.svg",
    .ambience = {{.track = "cave"}},
};

class WinterSecretRoom : public StoryRoom {
 public:
  explicit WinterSecretRoom(Story& story) : StoryRoom(story, "rm_secretroom_ext", secret_room) {}

  // Before its close-up comes a first look at the folder, the same as from the gap that it has left.
  void Init() override {
    // Must come first: the objects looked up below and the press handler taken from the folder are
    // expected to be there already.
    StoryRoom::Init();
    const Object way = story_.scene["gzz_secretroom_ext_folder"];
    const Object gap = story_.scene["obj_secretroom_ext_clk_desired_folder"];
    // open takes the folder's present handler while the lambda is being made, before On sets the
    // new one. Fetched inside the lambda at the time of the press, it would be the lambda itself,
    // and the call would never end.
    way.On(Touch::Press, [this, gap, open = way.Get(Touch::Press)](const Object& touched) {
      // Until the look is done, a press on the folder is passed on as a press on the gap, with the
      // gap as the touched object. The gap's handler is fetched at each press, so it is the one
      // valid at that moment.
      story_.Done("see_desired_folder") ? open(touched) : gap.Get(Touch::Press)(gap);
    });
  }
};

}  // namespace

std::unique_ptr<Room> MakeWinterSecretRoom(Story& story) {
  return std::make_unique<WinterSecretRoom>(story);
}

}  // namespace wendlecott
