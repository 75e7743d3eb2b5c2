// The backyard: a fall into an empty pool, then a house whose key is in the lock, on the wrong side.
#include "interface/ui.h"
#include "levels/common/motions.h"
#include "levels/level2/level2.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// A crowd that goes is seen to fly off to all sides.
Act FliesOff(std::string crowd, std::string picture, double size) {
  // The act runs after this function has returned, so it keeps its own copies of the names and the
  // size.
  return [=](Story& story) {
    constexpr int count = 8;
    constexpr double fly_time = 1;
    const Object gone = story.scene[crowd];
    for (int i = 0; i < count; ++i) {
      // Runs evenly from -1 to 1: with 8 of them the fourth gets 2.0 * 3 / 7 - 1, about -0.14. The
      // 2.0 keeps this from being a division of whole numbers.
      const double side = 2.0 * i / (count - 1) - 1;
      // Even ones start 50 below the crowd's position, odd ones 40 above, so they don't stand in
      // one line. As seen from there the first flies from {-170, 50} to {-350, -110}, the last
      // from {170, -40} to {350, -200}.
      const Vec from = gone.Position() + Vec{side * 170, i % 2 == 0 ? 50.0 : -40.0};
      const Vec to = from + Vec{side * 180, -160};
      const Object one = gone.Parent().Add({.kind = Kind::Picture,
                                            .at = from,
                                            .size = {size, size},
                                            .depth = 50,
                                            .input = false,
                                            .picture = picture});
      // Those on the left are mirrored. As the count is even, side is never 0 and four go each
      // way.
      one.SetScale({side < 0 ? -1.0 : 1.0, 1});
      one.Animate(Property::Position,
                  {{0, speeding_up, from.x, from.y}, {fly_time, speeding_up, to.x, to.y}});
      // The key at half the time keeps them opaque until then; without it they would fade from the
      // start. Alpha ends together with the flight, so each is deleted at the end of its way.
      one.Animate(Property::Alpha, {{0, evenly, 1}, {fly_time / 2, evenly, 1}, {fly_time, evenly, 0}},
                  [one] { one.Delete(); });
    }
  };
}

// It comes out from under the door with the key on it.
void PullPhotoBack(Story& story, Callback end) {
  // The photo lies at y 190 and is 104 high, so its upper edge comes to rest at 138, just where
  // the door ends. It starts 32 higher, and that strip is what the door hides. If the photo is
  // moved in the table, door_ends must follow.
  constexpr double door_ends = 138, hidden = 32;
  const Object under = story.scene["obj_housedoor_clk_photo"].SetVisible(false);
  // The crop belongs to this step and not to what moves in it, so the edge stays at the door while
  // the photo comes out. The step has no shift of its own, and the copies keep the coordinates of
  // the close-up.
  const Object step = under.Parent().Add({.depth = under.Depth()});
  step.SetCrop(Rect{-400, door_ends, 800, 200});
  const Object pulled = step.Add({.at = {0, -hidden}});
  for (const char* thing : {"spr_housedoor_photo", "spr_housedoor_key"}) {
    pulled.AddLikeness(story.scene[thing]).SetVisible(true).SetActive(true);
  }
  // The slide ends without a shift, where the copies lie just over the places of the originals.
  // The end is called before they are deleted; the other way round there could be a moment with
  // neither.
  Slide(story, pulled, {}, 0, [step, end = std::move(end)] {
    end();
    step.Delete();
  });
}

// All of it is in the lid now.
void ShowWholeSign(Story& story, Callback end) {
  AddPicture(story.scene["obj_bench_use_repairsign3"], "whole_sign", {0, 19}, {116, 116});
  HoldPlayer(story, 0.6, std::move(end));
}

// Everything here turns on use_insectspray: it ends the wasps and the sound of insects, and opens
// the search. Only get_hammerplus doesn't wait for it. The rows are tied by plain strings which
// the compiler doesn't compare, so an event must be renamed in all of them at once.
const CloseUpRow gazebo = {
    .name = "gazebo",
    .at = {222, 318, 262, 249, Nearer{1}},
    .seen = {{.name = "toys", .until = {"win_gazebo"}}, {.name = "wasps", .until = {"use_insectspray"}}},
    .backdrop = "pictures/places/level2/backyard_gazebo.svg",
    .ambience = {{.track = "insects", .until = {"use_insectspray"}}},
    .pickups = {{.event = "get_hammerplus", .at = {-316, 140, 110, 99}, .seen_at = {-78, 116, 38}}},
    .uses = {{.event = "use_insectspray",
              .at = {10, -36, 390, 364, Nearer{1}},
              .sound = "spray",
              .tap_sound = "bees",
              .refuses = {{"inv_workinghorn", "bbt_gazebo_horn_wrong"}},
              .then = {FliesOff("obj_gazebo_use_insectspray", "wasp", 60)}}},
    .scenery = {{.name = "lights_1", .at = {-242, -112, 200}},
                {.name = "lights_2", .at = {242, -112, 200}},
                {.name = "front", .picture = "pictures/places/level2/backyard_gazebo_front.svg"}},
    .search = SearchRow{.after = {"use_insectspray"},
                        .strip = 3,
                        .in_sight = true,
                        .list_at = {400, -72},
                        .gives = "inv_playdough"},
};

// A photo under the door, the key pushed out onto it, the photo pulled back, the key in the
// lock.
const CloseUpRow housedoor = {
    .name = "housedoor",
    .at = {690, 316, 142, 262, Nearer{1}},
    .seen = {{.name = "photo_in", .after = {"use_photo"}, .until = {"clk_door_photo"}},
             {.name = "photo_out", .after = {"clk_door_photo"}}},
    .backdrop = "pictures/places/level2/backyard_housedoor.svg",
    .pickups = {{.event = "get_hammerhandle",
                 .at = {-318, 110, 130, Tilted{-0.3}},
                 .seen_at = {-82, 104, 40}},
                {.event = "get_rubberpiece", .at = {304, 172, 96, 86}, .seen_at = {84, 130, 34}}},
    .uses = {{.event = "use_photo",
              .at = {-40, 150, 300, 48, Nearer{4}},
              .sound = "photo",
              .tap_sound = "door_locked"},
             // The key is no item: it is dragged from the photo to the lock, over the blocked
             // one. The free keyhole can be looked at as soon as the key has fallen.
             {.event = "use_door_key",
              .after = {"use_awl"},
              .needs = {"clk_door_photo"},
              .at = {164, -70, 112, 157, Nearer{1}},
              .on = "spr_housedoor_leaf",
              .item = "spr_housedoor_key",
              .object = "obj_housedoor_use_key",
              .sound = "key",
              .tap_sound = "door_locked",
              .remark = "bbt_housedoor_use_key",
              .stays = true,
              .then = {GoalDone("enter_the_house")}}},
    .looks = {{.event = "clk_door_photo",
               .after = {"use_awl"},
               .at = {-40, 173, 220, 80, Nearer{2}},
               .object = "obj_housedoor_clk_photo",
               .sound = "metal_small",
               .shows = {PullPhotoBack}}},
    .taps = {{.object = "spr_housedoor_photo_under",
              .remark = "bbt_housedoor_photo_under",
              .tap_sound = "photo",
              .after = {"use_photo"},
              .until = {"use_awl"}},
             {.object = "obj_housedoor_mat",
              .remark = "bbt_housedoor_mat",
              .tap_sound = "cloth",
              .at = {0, 219, 368, 54}},
             {.object = "obj_housedoor_leaf",
              .remark = "bbt_housedoor_leaf",
              .tap_sound = "door_locked",
              .until = {"use_awl"},
              .at = {0, -56, 424, 388, Nearer{-0.5}},
              .refuses = {{"inv_workinghammer", "bbt_housedoor_hammer_wrong"}}}},
    .scenery = {{.name = "photo_under",
                 .after = {"use_photo"},
                 .until = {"use_awl"},
                 .at = {-40, 173, 220, 80, Nearer{1}}},
                {.name = "photo", .after = {"clk_door_photo"}, .at = {-40, 190, 216, 104, Nearer{1}}},
                {.name = "key",
                 .after = {"clk_door_photo"},
                 .until = {"use_door_key"},
                 .at = {-40, 186, 84, Nearer{5}},
                 .covers = true},
                {.name = "doorway", .after = {"use_door_key"}, .at = {0, -56, 424, 388, Nearer{0.4}}},
                {.name = "leaf",
                 .after = {"use_awl"},
                 .until = {"use_door_key"},
                 .goes = SwingsOpen(left_edge, "door_open"),
                 .at = {0, -56, 424, 388, Nearer{0.5}}},
                {.name = "door_key", .after = {"use_door_key"}, .at = {164, -52, 46, 64}}},
};

// Lies at the very spot of the door where use_door_key waits later. Its one use is the middle of a
// chain: use_photo has to come before use_awl, use_awl before clk_door_photo, and that before
// use_door_key. The awl has a refusal of its own, for it may be tried before the photo is there.
const CloseUpRow keyhole = {
    .name = "keyhole",
    .at = {164, -70, 112, 157},
    .inside = "housedoor",
    .frame = FrameMode::NotFrame,
    .opens_at = Vec{641, 267},
    .close_button = Vec{295, -158},  // over that of the door
    .size = {520, 330},
    .backdrop = "pictures/places/level2/backyard_housedoor_keyhole.svg",
    // With nothing left to do it closes by itself, and the player is back at the door. The key
    // is seen there before the photo waits for it.
    .uses = {{.event = "use_awl",
              .needs = {"use_photo"},
              .at = {0, 14, 170, 204},
              .object = "obj_housedoor_use_awl",
              .sound = "metal_small",
              .tap_sound = "metal_small",
              .remark = "bbt_housedoor_use_awl",
              .refuses = {{"inv_awl", "bbt_housedoor_use_awl_wrong"}}}},
};

// The field of use_workinghorn covers most of the bench at Nearer{3}, over that of use_repairsign
// at Nearer{2}; get_sickleplus overlaps its edge at Nearer{4} and stays in reach. Wait(1) is as
// long as the flight in FliesOff, so the crows are gone before the close-up closes. The scene
// see_detectionrisk opens it again, and from then on the awl can be taken and the box be opened.
const CloseUpRow bench = {
    .name = "bench",
    .at = {450, 404, 190, 112},
    .seen = {{.name = "box_open", .after = {"use_repairsign"}},
             {.name = "bottle", .after = {"use_repairsign"}, .until = {"get_solvent"}},
             {.name = "crows", .until = {"use_workinghorn"}}},
    .backdrop = "pictures/places/level2/backyard_bench.svg",
    .pickups =
        {{.event = "get_gloveboxhandle", .at = {-318, 116, 96, 86}, .seen_at = {-76, 10, 32}},
         {.event = "get_sickleplus", .at = {326, 150, 116, Nearer{4}}, .seen_at = {90, 40, 40, Nearer{1}}},
         {.event = "get_awl", .after = {"see_detectionrisk"}, .at = {-110, 90, 110}, .seen_at = {-26, 6, 34}},
         {.event = "get_solvent", .after = {"use_repairsign"}, .at = {130, 20, 96, 91}}},
    .uses = {{.event = "use_workinghorn",
              .at = {30, 10, 572, 325, Nearer{3}},
              .sound = "car_horn",
              .tap_sound = "crow",
              .then = {FliesOff("obj_bench_use_workinghorn", "crow_flying", 150), Wait(1), CloseCloseUp()}},
             {.event = "use_repairsign",
              .needs = {"see_detectionrisk"},
              .at = {130, 18, 280, 200, Nearer{2}},
              .object = "obj_bench_use_repairsign3",
              .sound = "metal_small",
              .tap_sound = "metal",
              .remark = "bbt_bench_use_repairsign3",
              .with_it = {"get_awl"},
              .shows = {ShowWholeSign}}},
};

// Two strands that don't wait for each other: use_gnome leads to get_bikeramulet, use_sharpsickle
// to get_kitchenamulet. Each amulet lies in the field of what hides it, as the second does with y
// from 69 to 179 in a field from -95 to 195, so they must be moved together.
const CloseUpRow flowerbed = {
    .name = "flowerbed",
    .at = {901, 442, 228, 169},
    .seen = {{.name = "cap", .until = {"use_gnome"}}, {.name = "flowers", .until = {"use_sharpsickle"}}},
    .coin = {.number = 11, .at = {336, 166, 56, Nearer{2}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level2/backyard_flowerbed.svg",
    .pickups = {{.event = "get_stashelement2",
                 .at = {-330, 150, 100, 80},
                 .seen_at = {-89, 66, 40, Nearer{1}}},
                {.event = "get_bikeramulet",
                 .after = {"use_gnome"},
                 .at = {-168, -92, 84, 82},
                 .seen_at = {-12, -22, 28}},
                {.event = "get_kitchenamulet",
                 .after = {"use_sharpsickle"},
                 .at = {170, 124, 110},
                 .seen_at = {51, 56, 34}}},
    .uses = {{.event = "use_gnome",
              .at = {-168, -141, 175, 172, Nearer{1}},
              .sound = "stone",
              .tap_sound = "stone",
              .goes = {.by = {-120, 60}, .turns = 1.2, .seconds = 0.8},
              .hollow = {2, -6, 98}},
             {.event = "use_sharpsickle",
              .at = {170, 50, 330, 290, Nearer{1}},
              .sound = "cut",
              .tap_sound = "bush"}},
};

// The close-ups are read while this table is initialised, so they stand above it. The way through:
// see_suddenfall leads to the pool by itself, win_swimmingpool brings see_gettingout, which wakes
// the place and sets the goal, and use_door_key in the close-up of the door fulfils that goal and
// opens the kitchen.
const PlaceTable backyard = {
    .closeups = {gazebo, housedoor, keyhole, bench, flowerbed},

    // The first begins as soon as the player comes; the pool follows, and from there he comes back to the
    // second.
    .scenes = {{.event = "see_suddenfall",
                .shows = {Silence(), Film("backyard_abruptfall", "danger_2",
                                          {ShotOf("backyard_suddenfall_1"), ShotOf("backyard_suddenfall_2"),
                                           ShotOf("backyard_suddenfall_3")})}},
               // The pool has nothing more to do than to bring the player here once it is won.
               {.event = "see_gettingout",
                .after = {"win_swimmingpool"},
                .shows = {Silence(),
                          Film("backyard_gettingout", "story",
                               {ShotOf("backyard_gettingout_1"), ShotOf("backyard_gettingout_2")})},
                .then = {Music("danger"), Say("bbt_phrase_after_see_gettingout"), Goal("enter_the_house")}},
               {.event = "see_detectionrisk",
                .after = {"use_workinghorn"},
                .shows = {Film("backyard_detectionrisk", "danger",
                               {ShotOf("backyard_detectionrisk_1"), ShotOf("backyard_detectionrisk_2"),
                                ShotOf("backyard_detectionrisk_3")})},
                .then = {Music("moment", 25), OpenCloseUp("bench"), Say("bbt_phrase_after_detectionrisk")}}},

    .ways = {{.to = "rm_gloomystreet", .at = {60, 353, 126, 189}},
             {.to = "rm_kitchen", .after = {"use_door_key"}, .behind = "housedoor"},
             {.to = "ho_swimmingpool", .after = {"see_suddenfall"}, .by_itself = true}},

    .asleep_until = "see_gettingout",
    .morph = "get_collect_morph_item_2_2",
    .morph_at = {330, 520, 56},
    .backdrop = "pictures/places/level2/backyard.svg",
    .flames = {{.at = {690, 160}, .size = 280}},
    .mist = true,
    .ambience = {{"night"}},
};

// StoryRoom plays the table. Added here is what its rows don't cover: a key that is dragged like
// an item without being one, and the flicker of two lamps.
class Backyard : public StoryRoom {
 public:
  explicit Backyard(Story& story) : StoryRoom(story, "rm_backyard", backyard) {}

  void Init() override {
    // Comes first, since the key and the lamps looked up below are scenery from the rows of the
    // table.
    StoryRoom::Init();
    const Object key = story_.scene["spr_housedoor_key"];
    // UseItem is given the key's own name, which is the item that use_door_key asks for. The bar
    // is tried only if that fails, so its remark isn't made when the lock has taken the key.
    MakeDraggable(story_, key, Cursor::Get,
                  [this, key] { return UseItem(key.Name(), key) || IsKeptFromBar(key); });
    story_.PointOut(key, Cursor::Get, [this] { return story_.platform.strings.Get("thing_housedoor_key"); });
    // The two lamps of the gazebo flicker, each at its own pace.
    Random& random = story_.platform.random;
    for (const char* lamp : {"spr_gazebo_lights_1", "spr_gazebo_lights_2"}) {
      constexpr double dips[] = {0.5, 0.6, 0.7, 0.8};
      const double period = random.Whole(4, 9), dip = dips[random.Whole(0, 3)];
      const double drift = random.Whole(-5, 5) / 10.0;
      // Begins and ends at 1, so the loop has no jump. With period 4, dip 0.6 and drift -0.5 a
      // lamp sinks to 0.6 at 4 seconds and is bright again at 7.5. As the period is at least 4 and
      // the drift at least -0.5, the last key stays behind the second.
      story_.scene[lamp].Animate(Property::Alpha,
                                 {{0, evenly, 1}, {period, softly, dip}, {2 * period + drift, softly, 1}}, {},
                                 {.loop = true});
    }
  }

 private:
  // It is no item: it only goes from the photo to the lock.
  bool IsKeptFromBar(Object key) const {
    const Object under = story_.scene.TakerAt(story_.platform.pointer.OnField(), key);
    // Anywhere but over the bar the drop is left unsettled and without a remark. The true below
    // settles it, though nothing is put in the bar.
    if (!under.IsWithin(story_.ui.hud.inventory.Root())) return false;
    story_.rules.remarks.Show("bbt_housedoor_key_in_bar");
    return true;
  }
};

}  // namespace

std::unique_ptr<Room> MakeBackyard(Story& story) {
  return std::make_unique<Backyard>(story);
}

}  // namespace wendlecott
