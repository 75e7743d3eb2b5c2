// The park in winter, where the bonus chapter begins. A tree lies across the gate, a fox guards a piece of
// wood, and half a lock belongs to a chest in a wheelbarrow. The player comes back with things from the
// mansion and the hall.
#include "levels/common/motions.h"
#include "levels/common/puzzle.h"
#include "levels/levelext/levelext.h"
#include "levels/levelext/park_ext/path_board.h"

namespace wendlecott {

namespace {

// The middle of a longer chain at the spout. First use_freshfish sends the fox away, then the
// signs go in in any order, and with all three the cap slides off and the tap is seen. Once the
// bucket stands there too, clk_watersprout_tap can follow, and after it use_roughpieceintongs.
// Plate, cap, tap and the hint about the bucket all follow this list, but clk_watersprout_tap
// names the three signs itself and has to be changed along with it.
const Names signs = {"use_watersign1", "use_watersign2", "use_watersign3"};
// Both go into the basket on the icy shore, in any order. Each is seen alone until the other is
// in; then the cup swings open and get_freshfish becomes possible.
const Names catches = {"use_fish", "use_crab"};
// Shared by two searches, in the stroller and at the wheelbarrow, so a change in the number of
// names affects both.
const Names things = {"ho_task_1", "ho_task_2", "ho_task_3", "ho_task_4", "ho_task_5", "ho_task_6"};

// The wheelbarrow, and the chest that stands in it.
constexpr double way_aside = 1.2;
// Sends a large picture to the place where a small one then stands, shrunk to 0.4. The wheelbarrow
// goes from -40, 11 by -230, -145 to -270, -134, and its 536 by 402 become 214 by 161, just as the
// row "moved" has it. The chest goes from -60, -128 by -218, -62 to -278, -190, and 250 by 225
// become 100 by 90, as in "moved_chest". Whoever changes one side has to change the other, or the
// picture jumps at the end.
Movement GoesAside(Vec by) {
  // It doesn't fade, since the small picture takes over where it arrives. That one waits by
  // ComesAfter with the same way_aside, which keeps the change from leaving a gap or showing both.
  return {.by = by, .grows = {0.4, 0.4}, .seconds = way_aside, .fades = false};
}

// The fox carries its fish away.
void FoxLeaves(Story& story, const Callback& end) {
  constexpr double leaves_at = 0.3, gone_at = 1.3;
  constexpr Vec mouth = {-4, 10};
  const Object fox = story.scene["obj_waterspout_use_freshfish"];
  // The keys below hold whole positions, not distances, so the start is read first: a fox at x 244
  // ends at 334.
  const double x = fox.Position().x;
  // The fish is a child of the fox, placed at its mouth, so it runs and fades along and needs no
  // keys.
  AddPicture(fox, "freshfish", mouth, {90, 90});
  // Both animations begin at 0.3, which leaves a moment to see the fish before the fox goes, and
  // end together, so it is gone from sight when it stops.
  fox.Animate(Property::X, {{leaves_at, speeding_up, x}, {gone_at, speeding_up, x + 90}});
  fox.Animate(Property::Alpha, {{leaves_at, evenly, 1}, {gone_at, evenly, 0}});
  HoldPlayer(story, gone_at, end);
}

// Each half of the trunk falls to the ground where it was cut, and rolls out of the picture.
double PartTree(Object trunk) {
  // A half has fallen at 0.35, lies still until 0.6 and is out of the picture at 1.4. The tilt is
  // in radians.
  constexpr double down = 0.35, lies = 0.6, gone = 1.4, tilt = 0.2;
  constexpr Vec whole = {960, 600};  // with what is beside the picture at first
  // Here end is the far end of a half, counted from the middle of the trunk. The foot stands
  // there, and the picture hangs on it, shifted back by the same amount. For the left half that is
  // -420, -160 and then 420, 160, together 0: at first the half lies just where the trunk shows
  // it, yet it turns about its far end, so the cut side is the one that drops.
  const auto roll = [&](const char* half, Vec end, double side) {
    // side is -1 or 1 and decides two things: which way the half turns and on which side it
    // leaves, 500 across and 90 down.
    const Vec at = trunk.Position() + end, to = at + Vec{side * 500, 90};
    // The parent of the trunk is by now the cropped object that FellTree made, so the halves are
    // cut off at its edge. They can't hang on the trunk itself, which is hidden below.
    const Object foot = trunk.Parent().Add({.at = at, .input = false});
    AddPicture(foot, half, end * -1, whole);
    foot.Animate(Property::Angle, {{0, evenly, 0}, {down, speeding_up, side * tilt}});
    // The first two positions are equal, so the half stays in place while it falls and lies, and
    // moves from 0.6 on. This animation ends later than the turning, so it is the one that deletes
    // the foot.
    foot.Animate(Property::Position,
                 {{0, evenly, at.x, at.y}, {lies, evenly, at.x, at.y}, {gone, speeding_up, to.x, to.y}},
                 [foot] { foot.Delete(); });
  };
  roll("fir_left", {-420, -160}, -1);
  roll("fir_right", {400, 60}, 1);
  // Both halves are in place by now, so hiding the trunk leaves no hole. The notch is its child
  // and disappears with it.
  trunk.SetVisible(false);
  // The caller needs this time to hold the player until both halves are gone.
  return gone;
}

// The axe strikes until the trunk breaks.
void FellTree(Story& story, const Callback& end) {
  constexpr int strokes = 3;
  // Times within one stroke: the axe is up at 0.3, strikes at 0.45 and rests until 0.6. So the
  // second blow falls at 0.6 + 0.45 = 1.05, and three strokes take 1.8.
  constexpr double raised = 0.3, struck = 0.45, stroke_time = 0.6;
  constexpr Vec handle_end = {140, 116}, cut = {-5, -50};  // from the middle of the trunk
  // closeup has to be read here: after the next step the trunk's parent is the crop, and the axe
  // would be cut off with it.
  const Object trunk = story.scene["obj_tree_ext_use_lumbermansaxe"], closeup = trunk.Parent();
  // Neither it nor its halves are seen beside the picture.
  trunk.AttachTo(closeup.Add({.depth = trunk.Depth()}).SetCrop(Rect::Centred({800, 466})));
  // The picture is 110 high and hangs 55 below this point, so its upper edge lies on the cut. When
  // the notch is scaled, that edge stays and the rest grows downward.
  const Object notch = trunk.Add({.at = cut, .alpha = 0, .input = false});
  AddPicture(notch, "fir_notch", {0, 55}, {90, 110});
  // The object stands at the end of the handle with the picture above it, so turning it swings the
  // axe about the hand and not about its middle.
  const Object axe = closeup.Add({.at = trunk.Position() + handle_end, .depth = 50, .input = false});
  AddPicture(axe, "lumbermansaxe", {0, -105}, {230, 230});
  // All strokes go into one list for one animation of the angle, so the keys have to be added in
  // the order of their times.
  Keys swing = {{0, evenly, 0}};
  for (int stroke = 0; stroke < strokes; ++stroke) {
    const double begin = stroke * stroke_time;
    swing.push_back({begin + raised, slowing_down, -0.7});
    swing.push_back({begin + struck, speeding_up, 0.6});
    // The same angle as at the blow: the axe stays in the wood until the next stroke begins.
    swing.push_back({begin + stroke_time, evenly, 0.6});
    // Sound, notch and shaking wait for the moment of the blow. The depth is worked out now and
    // kept by value, because the loop has moved on by then. The 1.0 keeps the division from being
    // one of whole numbers, which would give 0, 0, 1 in place of 1/3, 2/3 and 1.
    story.timers.Delay(begin + struck, [&story, trunk, notch, deep = (stroke + 1.0) / strokes] {
      story.PlaySound("wood");
      // The notch was made with alpha 0, so nothing is seen of it before the first blow.
      notch.SetAlpha(1).SetScale(deep);
      Shake(story, trunk);
    });
  }
  axe.SetAlpha(0).FadeTo(1, 0.2).Animate(Property::Angle, std::move(swing));
  // This runs after FellTree has returned, so trunk, axe and end are copied into it. The story is
  // held by reference and has to outlive the show.
  HoldPlayer(story, strokes * stroke_time, [&story, trunk, axe, end] {
    story.PlaySound("wood_break");
    axe.FadeTo(0, 0.2);
    // PartTree is called first: it starts both halves at once and returns 1.4. The second hold
    // then lasts that long, and end comes when the ground is clear.
    HoldPlayer(story, PartTree(trunk), end);
  });
}

// The water comes down from the tap, and fills the bucket.
void FillBucket(Story& story, const Callback& end) {
  constexpr double down = 0.25, full = 1.4;
  // In their rows the water and the full bucket wait for clk_watersprout_tap, the event that this
  // show belongs to. So they are switched on here, to be there for the animation.
  const Object water = story.scene["spr_waterspout_water_loop"].SetActive(true).SetVisible(true);
  const Object bucket = story.scene["spr_waterspout_full_bucket"].SetActive(true).SetVisible(true);
  const double y = water.Position().y;
  story.PlaySound("pour");
  // Moving and stretching share times and pace, which keeps the upper edge at the tap. With y 6
  // and height 92 the water begins at -40 with no height; in the end its middle is at 6 and it
  // reaches from -40 to 52.
  water.Animate(Property::Y, {{0, speeding_up, y - water.Size().y / 2}, {down, speeding_up, y}});
  water.Animate(Property::ScaleY, {{0, speeding_up, 0}, {down, speeding_up, 1}});
  // The bucket stays unseen until the water has come down at 0.25, and then fills by fading in
  // until 1.4.
  bucket.Animate(Property::Alpha, {{0, evenly, 0}, {down, evenly, 0}, {full, evenly, 1}});
  HoldPlayer(story, full, end);
}

// The hot key hisses in the bucket, and has its colour when the steam has gone.
void Quench(Story& story, const Callback& end) {
  constexpr int puffs = 8;
  // 1.2 + 8 * 0.15 = 2.4. The last puff begins at 7 * 0.15 = 1.05 and is gone at 2.25, so no steam
  // is left when the hold ends.
  constexpr double steam_time = 1.2, between = 0.15, whole = steam_time + puffs * between;
  const Object place = story.scene["obj_waterspout_use_roughpieceintongs"], water = place.Parent();
  const Vec at = place.Position();
  // Everything in this show starts with alpha 0, so a puff isn't seen before its turn. The
  // pictures hang on the parent of the place and not on the place itself, so they don't depend on
  // whether that is still seen.
  const auto add = [&](const char* picture, Vec size, double depth) {
    return water.Add({.kind = Kind::Picture,
                      .at = at,
                      .size = size,
                      .depth = depth,
                      .alpha = 0,
                      .input = false,
                      .picture = picture});
  };
  // Both keys lie on the same spot and change between 1.2 and 1.68, half and 0.7 of the whole: one
  // fades out while the other fades in, behind the rising steam.
  const Object hot = add("roughpieceintongs", {90, 90}, 50);
  const Object cold = add("handmadekey", {100, 100}, 50);
  hot.Animate(Property::Alpha, {{0, evenly, 1}, {whole / 2, evenly, 1}, {whole * 0.7, evenly, 0}},
              [hot] { hot.Delete(); });
  // The last two keys hold it at full strength until 2.4, because it is deleted at the end of its
  // animation, and that mustn't come before the end of the show.
  cold.Animate(Property::Alpha, {{whole / 2, evenly, 0}, {whole * 0.7, evenly, 1}, {whole, evenly, 1}},
               [cold] { cold.Delete(); });
  for (int puff = 0; puff < puffs; ++puff) {
    // The remainder less 1 gives -1, 0, 1 in turn, so the puffs rise 34 to the left, in the middle
    // and 34 to the right, over and over.
    const double begin = puff * between, x = at.x + (puff % 3 - 1) * 34;
    // Depth 51 against the 50 of the keys, so that the steam covers their change of colour.
    const Object steam = add("steam", {150, 150}, 51);
    steam.Animate(Property::Position,
                  {{begin, evenly, x, at.y - 40}, {begin + steam_time, slowing_down, x, at.y - 220}});
    steam.Animate(Property::Scale, {{begin, evenly, 0.4, 0.4}, {begin + steam_time, slowing_down, 1.5, 1.5}});
    // Place, size and alpha of a puff all end at begin + 1.2, so it is enough that one of them
    // deletes it. Alpha is 0 by then, and nothing is seen to vanish.
    steam.Animate(Property::Alpha,
                  {{begin, evenly, 0}, {begin + 0.2, evenly, 0.9}, {begin + steam_time, evenly, 0}},
                  [steam] { steam.Delete(); });
  }
  HoldPlayer(story, whole, end);
}

// The fox sits before everything else. The tap lies behind the stone plate.
const CloseUpRow waterspout = {
    .name = "waterspout",
    .at = {160, 350, 190, 209},
    .seen = {{.name = "plate", .until = signs},
             {.name = "sign_1", .after = {"use_watersign1"}, .until = signs},
             {.name = "sign_2", .after = {"use_watersign2"}, .until = signs},
             {.name = "sign_3", .after = {"use_watersign3"}, .until = signs},
             {.name = "tap", .after = signs},
             {.name = "bucket_in", .after = {"use_bucket"}},
             {.name = "water", .after = {"clk_watersprout_tap"}},
             {.name = "fox", .until = {"use_freshfish"}}},
    .coin = {.number = 25, .at = {-190, 184, 50}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/levelext/park_waterspout.svg",
    .ambience = {{.track = "fox", .until = {"use_freshfish"}},
                 {.track = "water", .after = {"clk_watersprout_tap"}}},
    .pickups = {{.event = "get_awl_ext", .at = {-300, 110, 100}, .seen_at = {-74, 70, 42, Nearer{1}}},
                {.event = "get_axehandle",
                 .after = {"use_freshfish"},
                 .at = {246, 146, 140},
                 .seen_at = {80, 84, 42}},
                {.event = "get_handmadekey",
                 .after = {"use_roughpieceintongs"},
                 .at = {32, 30, 100, Nearer{3}}}},
    .uses = {{.event = "use_freshfish",
              .at = {244, 74, 240, Nearer{3}},
              .sound = "fox",
              .tap_sound = "fox",
              .refuses = {{"inv_fish", "bbt_waterspout_tin_fish"}, {"inv_crab", "bbt_waterspout_tin_fish"}},
              .shows = {FoxLeaves}},
             {.group = {{.event = "use_watersign1", .at = {-108, -83, 84, Nearer{3}}},
                        {.event = "use_watersign2", .at = {0, -83, 84, Nearer{3}}},
                        {.event = "use_watersign3", .at = {108, -83, 84, Nearer{3}}}},
              .after = {"use_freshfish"},
              .on = "spr_waterspout_cap",
              .sound = "metal_small",
              .tap_sound = "stone",
              .stays = true},
             {.event = "use_bucket",
              .needs = {"use_freshfish"},
              .at = {32, 124, 140, 110},
              .sound = "metal",
              .hollow = {0, -34, 130}},
             {.event = "use_roughpieceintongs",
              .after = {"clk_watersprout_tap"},
              .at = {32, 90, 130, Nearer{2}},
              .sound = "hiss",
              .opens_early = true,
              .with_it = {"get_handmadekey"},
              .shows = {Quench},
              .then = {Music("tension", 15)}}},
    // "sprout": saved games know the event by this name.
    .looks = {{.event = "clk_watersprout_tap",
               .after = {"use_watersign1", "use_watersign2", "use_watersign3", "use_bucket"},
               .at = {0, -84, 130},
               .object = "obj_waterspout_clk_tap",
               .sound = "metal_small",
               .remains = true,
               .shows = {FillBucket}}},
    .taps = {{.object = "obj_waterspout_guarded_plate",
              .remark = "bbt_waterspout_guarded_plate",
              .until = {"use_freshfish"},
              .at = {0, -86, 356, 206, Nearer{2}},
              .refuses = {{"inv_watersign1", "bbt_waterspout_guarded_plate"},
                          {"inv_watersign2", "bbt_waterspout_guarded_plate"},
                          {"inv_watersign3", "bbt_waterspout_guarded_plate"}}},
             {.object = "obj_waterspout_need_bucket",
              .remark = "bbt_waterspout_need_bucket",
              .after = signs,
              .until = {"use_bucket"},
              .at = {0, -84, 130, Nearer{1}}}},
    .scenery = {{.name = "guarded_handle",
                 .picture = "axehandle",
                 .until = {"use_freshfish"},
                 .at = {246, 186, 150, Tilted{-0.7}}},
                // The hollows are there from the start.
                {.name = "guarded_1",
                 .picture = "waterspout_use_watersign1",
                 .until = {"use_freshfish"},
                 .at = {-108, -83, 84, Nearer{3}}},
                {.name = "guarded_2",
                 .picture = "waterspout_use_watersign2",
                 .until = {"use_freshfish"},
                 .at = {0, -83, 84, Nearer{3}}},
                {.name = "guarded_3",
                 .picture = "waterspout_use_watersign3",
                 .until = {"use_freshfish"},
                 .at = {108, -83, 84, Nearer{3}}},
                {.name = "cap",
                 .picture = "stone_cap",
                 .until = signs,
                 .goes = SlidesInto(upper_edge, "stone_slide"),
                 .at = {0, -86, 356, 206, Nearer{2}}},
                {.name = "bucket",
                 .picture = "iron_bucket",
                 .after = {"use_bucket"},
                 .until = {"clk_watersprout_tap"},
                 .at = {32, 90, 130}},
                {.name = "full_bucket",
                 .picture = "bucket_of_water",
                 .after = {"clk_watersprout_tap"},
                 .at = {32, 90, 130}},
                {.name = "water_loop", .after = {"clk_watersprout_tap"}, .at = {34, 6, 64, 92, Nearer{1}}}},
};

// One use changes the whole park. With use_lumbermansaxe the trunk goes, both here and in the view
// from afar, the way to the mansion opens in the table below, and the goal to_mansion, set after
// the intro, is done. The rust remover has no after: it can be taken while the tree still lies
// there, and it has to be, since the axe depends on it by way of the chest in the wheelbarrow.
const CloseUpRow tree_ext = {
    .name = "tree_ext",
    .at = {530, 310, 300, 200, Nearer{2}},
    .seen = {{.name = "trunk",
              .picture = "fallen_fir",
              .until = {"use_lumbermansaxe"},
              .at = {10, -10, 380, 271, Nearer{1}}}},
    .backdrop = "pictures/places/levelext/park_tree_ext.svg",
    .pickups = {{.event = "get_rustremover_ext",
                 .at = {-270, 152, 120, Nearer{1}},
                 .object = "spr_tree_ext_rustremover",
                 .seen_at = {-96, 70, 42, Nearer{1}}}},
    .uses = {{.event = "use_lumbermansaxe",
              .at = {0, -25, 800, 450},
              .sound = "wood",
              .tap_sound = "wood",
              .with_it = {"get_rustremover_ext"},
              .shows = {FellTree},
              .then = {GoalDone("to_mansion")}}},
};

// The shovel can be taken at once, but the case stays shut until use_seal. That one event changes
// the view from afar from case to case_open, swings the lid up, brings the front picture and lets
// the search begin, which gives inv_bluelabel. So a change of its name has to be made in all of
// these places.
const CloseUpRow stroller = {
    .name = "stroller",
    .at = {320, 492, 164, 148, Nearer{2}},
    .seen = {{.name = "case", .until = {"use_seal"}}, {.name = "case_open", .after = {"use_seal"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/levelext/park_stroller.svg",
    .pickups = {{.event = "get_shovel_ext", .at = {-320, 120, 170}, .seen_at = {-88, 42, 42}}},
    .uses = {{.event = "use_seal",
              .at = {40, 16, 560, 400, Nearer{1}},
              .tap_sound = "leather",
              .refuses = {{"inv_lumbermansaxe", "bbt_stroller_axe"}},
              .goes = SwingsOpen(upper_edge),
              .hollow = {0, 0, 90}}},
    .scenery = {{.name = "front",
                 .picture = "pictures/places/levelext/park_stroller_front.svg",
                 .after = {"use_seal"}}},
    .search = SearchRow{.after = {"use_seal"},
                        .things = things,
                        .pictures = true,
                        .list_at = {-365, -80},
                        .gives = "inv_bluelabel"},
};

// Three pickups with different conditions: the chestpiece is free from the start, the freshfish
// needs both catches, and the turningelement needs the tweezers. The two uses are independent of
// each other. Fish and crab both come from the wheelbarrow, and the freshfish goes on to the fox
// at the spout, so this close-up is visited at least twice.
const CloseUpRow icyshore = {
    .name = "icyshore",
    .at = {880, 440, 230, 129},
    .seen = {{.name = "fish_in", .after = {"use_fish"}, .until = catches},
             {.name = "crab_in", .after = {"use_crab"}, .until = catches},
             {.name = "basket_open", .after = catches},
             {.name = "handle", .until = {"use_tweezers"}}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{201, -198},
    .size = {540, 480},
    .backdrop = "pictures/places/levelext/park_icyshore.svg",
    .pickups = {{.event = "get_chestpiece",
                 .at = {-170, 130, 92, Nearer{1}},
                 .seen_at = {48, 60, 36, Nearer{1}}},
                {.event = "get_freshfish",
                 .after = catches,
                 .at = {4, -72, 130, Nearer{1}},
                 .seen_at = {-49, 15, 42}},
                {.event = "get_turningelement", .after = {"use_tweezers"}, .at = {96, 130, 96, Nearer{3}}}},
    .uses = {{.group = {{.event = "use_fish", .at = {-64, -64, 110, Nearer{3}}},
                        {.event = "use_crab", .at = {74, -64, 110, Nearer{3}}}},
              .on = "spr_icyshore_cup",
              .sound = "metal_small",
              .tap_sound = "rope",
              .stays = true},
             {.event = "use_tweezers",
              .at = {96, 140, 116, 87, Nearer{2}},
              .on = "spr_icyshore_log",
              .sound = "metal_small",
              .tap_sound = "wood_creak",
              .refuses = {{"inv_awl_ext", "bbt_icyshore_awl"}, {"inv_lumbermansaxe", "bbt_icyshore_axe"}},
              .with_it = {"get_turningelement"}}},
    .scenery = {{.name = "cup",
                 .until = catches,
                 .goes = SwingsOpen(upper_edge, "rope"),
                 .at = {6, -70, 350, 220, Nearer{2}}},
                {.name = "log", .at = {90, 150, 270, 135, Nearer{1}}}},
};

// A chest stands in it, and something lies below it.
const CloseUpRow wheelbarrow = {
    .name = "wheelbarrow",
    .at = {716, 500, 200, 150, Nearer{3}},
    // On the bare earth. Mended, it moves aside.
    .seen =
        {{.name = "load", .until = {"win_wheelbarrow_mmg"}},
         {.name = "latch", .after = {"use_workingrustremover"}, .until = {"win_wheelbarrow_mmg"}},
         {.name = "lock", .after = {"use_chestpiece"}, .until = {"win_wheelbarrow_mmg"}},
         {.name = "load_open", .after = {"win_wheelbarrow_mmg"}, .until = {"clk_wheelbarrow_go"}},
         {.name = "broken", .until = {"use_wheelbarrowhandle"}},
         {.name = "mended", .after = {"use_wheelbarrowhandle"}, .until = {"clk_wheelbarrow_go"}},
         {.name = "away", .after = {"clk_wheelbarrow_go"}},
         {.name = "heap", .picture = "frozen_earth", .until = {"use_shovel_ext"}, .at = {124, 80, 94, 62}},
         {.name = "chest_aside",
          .picture = "barrow_chest_open",
          .after = {"clk_wheelbarrow_go"},
          .at = {-83, -93, 59, 53, Nearer{1}}},
         {.name = "aside",
          .picture = "wheelbarrow_mended",
          .after = {"clk_wheelbarrow_go"},
          .at = {-76, -54, 140, 105, Nearer{2}}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/levelext/park_wheelbarrow.svg",
    .pickups =
        {{.event = "get_axe_ext", .at = {250, 64, 96, Nearer{5}}, .seen_at = {98, 48, 42}},
         {.event = "get_hex_ext", .at = {350, 70, 70, Nearer{5}}, .seen_at = {142, 62, 42}},
         {.event = "get_fish", .after = {"use_shovel_ext"}, .at = {300, 160, 100}, .seen_at = {126, 78, 42}},
         {.event = "get_crab",
          .after = {"win_wheelbarrow_mmg"},
          .at = {-110, -128, 84, Nearer{1}},
          .seen_at = {-24, -54, 30, Nearer{2}}},
         {.event = "get_watersign1",
          .after = {"win_wheelbarrow_mmg"},
          .at = {-8, -128, 72, Nearer{1}},
          .seen_at = {8, -54, 28, Nearer{2}}}},
    .uses = {{.event = "use_shovel_ext",
              .at = {296, 146, 210, 137, Nearer{4}},
              .sound = "dig",
              .tap_sound = "dig",
              .with_it = {"get_axe_ext", "get_hex_ext"}},
             {.event = "use_workingrustremover",
              .at = {-60, -120, 92, Nearer{1}},
              .sound = "pour",
              .tap_sound = "leather",
              .also_on = {"spr_wheelbarrow_chest"},
              .refuses = {{"inv_awl_ext", "bbt_wheelbarrow_awl"}}},
             {.event = "use_chestpiece",
              .after = {"use_workingrustremover"},
              .at = {-60, -120, 92, Nearer{2}},
              .tap_sound = "wood",
              .tap_moves = {.things = {"spr_wheelbarrow_chest"}, .as_one = true},
              .also_on = {"spr_wheelbarrow_chest"},
              .stays_until = {"win_wheelbarrow_mmg"}},
             {.event = "use_wheelbarrowhandle",
              .after = {"win_wheelbarrow_mmg"},
              .at = {123, 61, 116, 75, Nearer{4}},
              .tap_sound = "metal_creak",
              .tap_moves = {.things = {"spr_wheelbarrow_static"}, .as_one = true},
              .also_on = {"spr_wheelbarrow_static"},
              .with_it = {"get_crab", "get_watersign1"}}},
    .looks = {{.event = "clk_wheelbarrow_go",
               .after = {"use_wheelbarrowhandle"},
               .at = {-40, 11, 536, 402, Nearer{2}},
               .object = "obj_wheelbarrow_clk",
               .sound = "wood_creak",
               .goes = GoesAside({-230, -145})}},
    .taps = {{.object = "spr_wheelbarrow_chest",
              .remark = "bbt_wheelbarrow_chest",
              .tap_sound = "wood",
              .until = {"win_wheelbarrow_mmg"}},
             {.object = "spr_wheelbarrow_static",
              .remark = "bbt_wheelbarrow_use_wheelbarrowhandle",
              .tap_sound = "metal_creak",
              .until = {"use_wheelbarrowhandle"},
              .refuses = {{"inv_axehandle", "bbt_wheelbarrow_axehandle"}}}},
    .scenery = {{.name = "chest", .until = {"win_wheelbarrow_mmg"}, .at = {-60, -128, 250, 225}},
                {.name = "plate",
                 .picture = "wheelbarrow_use_chestpiece",
                 .after = {"use_chestpiece"},
                 .until = {"win_wheelbarrow_mmg"},
                 .at = {-60, -120, 92, Nearer{2}}},
                {.name = "chest_open",
                 .picture = "barrow_chest_open",
                 .after = {"win_wheelbarrow_mmg"},
                 .until = {"clk_wheelbarrow_go"},
                 .replaces = {"spr_wheelbarrow_chest"},
                 .goes = GoesAside({-218, -62}),
                 .at = {-60, -128, 250, 225}},
                {.name = "static",
                 .picture = "wheelbarrow",
                 .until = {"use_wheelbarrowhandle"},
                 .at = {-40, 11, 536, 402, Nearer{3}}},
                {.name = "moved_chest",
                 .picture = "barrow_chest_open",
                 .after = {"clk_wheelbarrow_go"},
                 .comes = ComesAfter(way_aside),
                 .at = {-278, -190, 100, 90}},
                {.name = "moved",
                 .picture = "wheelbarrow_mended",
                 .after = {"clk_wheelbarrow_go"},
                 .comes = ComesAfter(way_aside),
                 .at = {-270, -134, 214, 161, Nearer{1}}},
                {.name = "front", .picture = "pictures/places/levelext/park_wheelbarrow_front.svg"}},
    .puzzles = {{.name = "wheelbarrow_mmg",
                 .after = {"use_chestpiece"},
                 .make = MakeBoard<PathBoard>,
                 .comes = true,
                 .at = {0, -26, 0, Nearer{10}}}},
    .search = SearchRow{.after = {"clk_wheelbarrow_go"},
                        .things = things,
                        .strip = 3,
                        .list_at = {420, -30},
                        .gives = "inv_nails6"},
};

// The close-ups feed one another until the way out opens. Awl from waterspout and rust remover
// from tree_ext make what the chest needs first; with the chestpiece from icyshore its puzzle can
// begin, and winning it gives the crab. The shovel from stroller brings up the fish. Fish and crab
// give the freshfish, which sends away the fox that guards the axehandle. Handle and axe become
// the lumbermansaxe, and that clears the one way listed here. If an event is renamed in just one
// place, the chain breaks and the player can't leave.
const PlaceTable park = {
    .closeups = {waterspout, tree_ext, stroller, icyshore, wheelbarrow},

    .scenes = {{.event = "see_intro_ext",
                .shows = {Film("intro_ext", "story",
                               {ShotOf("intro_ext_1"), ShotOf("intro_ext_2"), ShotOf("intro_ext_3")})},
                .then = {Say("bbt_phrase_after_intro_ext"), Music("danger", 79), Goal("to_mansion")}}},

    .ways = {{.to = "rm_wendlecottsmansion_ext", .after = {"use_lumbermansaxe"}, .at = {512, 308, 174, 192}}},

    .scenery = {{.name = "gate",
                 .picture = "park_gate_open",
                 .until = {"use_lumbermansaxe"},
                 .at = {512, 308, 174, 192}}},

    .morph = "get_collect_morph_item_4_6",
    .morph_at = {560, 536, 50, Nearer{1}},
    .backdrop = "pictures/places/levelext/park.svg",
    .flames = {{.at = {403, 213}, .size = 190}, {.at = {623, 213}, .size = 190}},
    .mist = true,
    .ambience = {{.track = "wind"}},
};

}  // namespace

// The park needs no class of its own: StoryRoom gets the table, and what is special here hangs in
// the rows as functions such as FellTree and Quench. The table is a constant of this file, so it
// outlives each room made from it.
std::unique_ptr<Room> MakeWinterPark(Story& story) {
  return std::make_unique<StoryRoom>(story, "rm_park_ext", park);
}

}  // namespace wendlecott
