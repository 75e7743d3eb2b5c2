// The park: where the chapter begins. A frightened man, a locked gate, and five places to look into.
#include "levels/common/clicks.h"
#include "levels/common/motions.h"
#include "levels/level1/level1.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// This name ties the parts of the scene together: the look in the park table is laid on it, the
// talk takes place in it, RunAway moves it and lesson page 13 points at it.
constexpr const char* man = "obj_park_clk_frightenedguy_pers";
constexpr Vec man_place = {512, 360};
constexpr double run_time = 1;  // in which he is gone

// Something runs across the lawn behind him, and is gone before anybody can say what it was.
void BeastRuns(Story& story) {
  // Pictures are placed by their middle, so at -260 the right edge of the beast is at -260 + 95 =
  // -165, still out of sight to the left.
  constexpr double from = -260, to = Screen::wide_width, y = 452, leap = 0.19, height = 26;
  constexpr int leaps = 8;
  constexpr Vec size = {190, 107};
  const Object beast = story.scene["rm_park"].Add({.kind = Kind::Picture,
                                                   .at = {from, y},
                                                   .size = size,
                                                   .depth = 3,
                                                   .input = false,
                                                   .picture = "running_beast"});
  std::vector<Key> leaping;
  // There are two keys to a leap: at even i the beast is on the ground at 452, at odd i it is 26
  // higher, at 426. The loop includes i = 16, so the last key puts it back on the ground after 8 *
  // 0.19 = 1.52 s.
  for (int i = 0; i <= 2 * leaps; ++i) leaping.push_back({i * leap / 2, softly, y - (i % 2) * height});
  beast.Animate(Property::Y, std::move(leaping));
  // The run across takes the same 1.52 s as the leaps, and its end removes the beast. The function
  // takes no callback, unlike RunAway, so it has no way to make the rest of the scene wait for the
  // beast.
  beast.Animate(Property::X, {{0, evenly, from}, {leaps * leap, evenly, to}}, [beast] { beast.Delete(); });
}

// The film has silenced it.
void HearPark(Story& story) {
  // This is the same sound as in the ambience of the park table, so the two have to be changed
  // together.
  story.audio.PlayAmbience({"night"}, 1);
}

void RunAway(Story& story, Callback end) {
  constexpr int steps = 5;
  std::vector<Key> bounce;
  for (int i = 0; i <= 2 * steps; ++i) {
    // The keys are 1 / 10 = 0.1 s apart: at even i he is at 360, at odd i at 344. As the last i is
    // 10, he comes down just as the run across ends.
    bounce.push_back({i * run_time / (2 * steps), softly, man_place.y - (i % 2) * 16.0});
  }
  story.scene[man]
      .SetPicture("frightened_man_runs")
      .Animate(Property::Y, std::move(bounce))
      .Animate(Property::X, {{0, evenly, man_place.x}, {run_time, speeding_up, Screen::wide_width}});
  // Both movements last run_time, and so does the hold. The end of this step is handed on rather
  // than called here, or the story would go on while he is still running.
  HoldPlayer(story, run_time, std::move(end));
}

// Pages are found by name, not by their place in this list. Page 1 leads to 13 and page 15 to 2
// through next, while pages 3, 5 and 8 are shown by ExplainBag, ExplainMagnet and ExplainWallet. A
// page that is renamed has to be renamed in those functions and in the Lesson entries of the
// tables below.
const std::vector<TutorialLesson> lessons = {
    {.page = "tutorial_page_1",
     .at = {512, 300},
     .always = true,
     .next = "tutorial_page_13",
     .is_question = true},
    {.page = "tutorial_page_13", .at = {212, 300}, .targets = {{man}}},
    {.page = "tutorial_page_15",
     .at = {512, 300},
     .targets = {{"obj_int_button_diary"}},
     .always = true,
     .next = "tutorial_page_2",
     .can_wait = true},
    {.page = "tutorial_page_2", .at = {412, 250}, .targets = {{"gzz_park_motorbike"}}, .until = "clk_bag"},
    {.page = "tutorial_page_3", .at = {212, 200}, .targets = {{"obj_motorbike_clk_bag"}}, .until = "clk_bag"},
    {.page = "tutorial_page_4", .at = {712, 250}, .targets = {{"gzz_park_gates"}}},
    {.page = "tutorial_page_5", .at = {212, 200}, .targets = {{"inv_magnet"}, {"obj_gates_use_magnet"}}},
    {.page = "tutorial_page_14", .at = {512, 200}, .targets = {{"gho_park_littlepicnic"}}},
    {.page = "tutorial_page_17",
     .at = {812, 300},
     .targets = {{"grm_park_wendlecottsmansion"}},
     .until = "opn_wendlecottsmansion"},
    {.page = "tutorial_page_8", .at = {512, 300}, .targets = {{"inv_wallet"}}},
};

// The wallet needs all three of its buttons.
void ExplainWallet(Story& story) {
  // This runs after the wallet and after each of its three buttons, since they lie in two
  // close-ups and the last of them to be found may be any one. Until then the event is not due and
  // nothing is shown.
  if (story.IsDue("use_walletbutton")) story.rules.tutorial.Show("tutorial_page_8");
}

void ExplainMagnet(Story& story) {
  // Both tests are needed. The gates can be opened again after the magnet has done its work, and
  // being due does not by itself say that an event is still to be done.
  if (story.IsDue("use_magnet") && !story.Done("use_magnet")) {
    story.rules.tutorial.Show("tutorial_page_5");
  }
}

void ExplainBag(Story& story) {
  // The page comes back at each opening of the motorbike until the bag has been clicked.
  if (!story.Done("clk_bag")) story.rules.tutorial.Show("tutorial_page_3");
}

// With the hose in the tank and the vase below it the fuel runs.
void PourFuel(Story& story, Callback end) {
  // Both use_hose and use_vase lead here, in either order, and get_vasewithfuel needs both. If the
  // vase is placed first, the first call finds nothing due and the second one, after the hose,
  // pours. The early way out still has to call end, or whatever waits for this step would stay
  // waiting.
  if (!story.IsDue("get_vasewithfuel")) return end();
  constexpr double falls = 0.25, runs = 1.3, dries_up = 0.2;
  constexpr Vec spout = {130, 48}, size = {8, 50};
  story.PlaySound("pour");
  const Object closeup = story.scene["zz_motorbike"], full = story.scene["spr_motorbike_vasewithfuel"];
  // The parent stands at the spout and its picture hangs half its height below, at {0, 25}.
  // Stretching the parent from 0 to 1 therefore lets the fuel grow downwards from the spout and
  // not out of its own middle. A greater depth is nearer, so 0.01 less puts the stream behind the
  // glass of the vase.
  const Object fuel = closeup.Add({.at = spout, .depth = full.Depth() - 0.01, .input = false});
  fuel.Add({.kind = Kind::Picture, .at = {0, size.y / 2}, .size = size, .picture = "fuel"});
  fuel.Animate(Property::ScaleY, {{0, evenly, 0}, {falls, speeding_up, 1}});
  // The stream stays whole until 1.3 s and has faded at 1.5 s.
  fuel.Animate(Property::Alpha, {{0, evenly, 1}, {runs, evenly, 1}, {runs + dries_up, evenly, 0}});
  // The empty vase is seen until it is full.
  const Object empty = closeup.Add({.kind = Kind::Picture,
                                    .at = full.Position(),
                                    .size = full.Size(),
                                    .depth = full.Depth() + 0.01,
                                    .input = false,
                                    .picture = "vase"});
  // This copy lies 0.01 before the full vase and hides it. It begins to fade when the fuel arrives
  // at 0.25 s and is gone at 1.3 s, so the vase seems to fill.
  empty.Animate(Property::Alpha, {{0, evenly, 1}, {falls, evenly, 1}, {runs, evenly, 0}});
  // The wait of 1.5 s covers the longest of the three animations. The objects are captured by
  // value because the function has returned by then, and both are deleted before end lets the
  // story go on.
  HoldPlayer(story, runs + dries_up, [fuel, empty, end = std::move(end)] {
    fuel.Delete();
    empty.Delete();
    end();
  });
}

// The second button lies within the place where the magnet is used, so it waits for use_magnet and
// is set nearer than that place. The symbol is what opens the way to the mansion: the ways of the
// park table wait for use_wendlecottssymbol.
const CloseUpRow gates = {
    .name = "gates",
    .at = {512, 308, 174, 192},
    .seen = {{.name = "crest"}},
    .backdrop = "pictures/places/level1/park_gates.svg",
    .pickups = {{.event = "get_walletbutton1",
                 .at = {235, 160, 64},
                 .gives = "inv_walletbutton",
                 .seen_at = {52, 88, 24},
                 .then = {ExplainWallet}},
                {.event = "get_walletbutton2",
                 .after = {"use_magnet"},
                 .at = {-230, 142, 64, Nearer{1}},
                 .gives = "inv_walletbutton",
                 .then = {ExplainWallet}}},
    .uses = {{.event = "use_magnet",
              .at = {-230, 148, 150, 110},
              .sound = "metal",
              .tap_sound = "metal_locked",
              .remark = "bbt_gates_use_rakes",  // this text and that of the rakes know each other's item
              .refuses = {{"inv_rakes", "bbt_gates_rakes_wrong"}},
              .with_it = {"get_walletbutton2"},
              .then = {Lesson("tutorial_page_16")}},
             {.event = "use_wendlecottssymbol",
              .at = {0, -75, 221, 235},
              .sound = "metal_small",
              .tap_sound = "metal_locked",
              .refuses = {{"inv_bentclip", "bbt_gates_bentclip_wrong"}},
              .then = {Lesson("tutorial_page_17"), GoalDone("enter_mansion")}}},
    .open = ExplainMagnet,
};

// The bush is cleared in layers: rakes, then mitten, then signet. Each picture in seen ends with
// the event that begins the next, so one of the four is shown at a time: after use_rakes and
// before use_mitten it is the thorns. The three places of use overlap around {110, 90}, and their
// Nearer falls from 2 to 1 to none, which keeps the layer that is next to go on top. A new layer
// has to fit into both rows.
const CloseUpRow roses = {
    .name = "roses",
    .at = {140, 382, 204},
    .seen = {{.name = "leaves", .until = {"use_rakes"}},
             {.name = "thorns", .after = {"use_rakes"}, .until = {"use_mitten"}},
             {.name = "box", .after = {"use_mitten"}, .until = {"use_signet"}},
             {.name = "box_open", .after = {"use_signet"}}},
    .coin = {.number = 8, .at = {310, 160, 46}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/park_roses.svg",
    .pickups = {{.event = "get_wallet",
                 .at = {-300, 90, 104},
                 .seen_at = {-74, 80, 36},
                 .with_it = {"get_paintingelement1", "get_collect2_obj_8"},
                 .then = {ExplainWallet}},
                {.event = "get_paintingelement1",
                 .at = {-190, 145, 92},
                 .gives = "inv_paintingelement4",
                 .seen_at = {-34, 86, 30},
                 .with_it = {"get_wallet"}},
                {.event = "get_walletbutton3",
                 .after = {"use_rakes"},
                 .at = {-55, 160, 60},
                 .gives = "inv_walletbutton",
                 .then = {ExplainWallet}},
                {.event = "get_hose", .after = {"use_mitten"}, .at = {290, 50, 110}, .seen_at = {76, 32, 32}},
                {.event = "get_lockpart",
                 .after = {"use_signet"},
                 .at = {110, 84, 66, Nearer{3}},
                 .seen_at = {29, 76, 22}}},
    .uses = {{.event = "use_rakes",
              .at = {110, 82, 282, 200, Nearer{2}},
              .sound = "dig",
              .tap_sound = "bush",
              .remark = "bbt_roses_use_magnet",
              .refuses = {{"inv_magnet", "bbt_roses_magnet_wrong"}},
              .with_it = {"get_walletbutton3"}},
             {.event = "use_mitten",
              .after = {"use_rakes"},
              .at = {110, 92, 258, 172, Nearer{1}},
              .sound = "cloth",
              .tap_sound = "bush"},
             {.event = "use_signet",
              .after = {"use_mitten"},
              .at = {110, 90, 134},
              .sound = "metal_small",
              .tap_sound = "wood",
              .refuses = {{"inv_screwdriver", "bbt_roses_use_signet"},
                          {"inv_meatchopper", "bbt_roses_use_signet"}}}},
    .scenery = {{.name = "moonlight", .at = {0, 0, 800, 500, Nearer{-6}}}},
};

// The rakes can be taken from the start, before the honey is used. The honey drives the picture
// from ants to honey and opens the way to the search ho_littlepicnic; winning that search shows
// the basket open.
const CloseUpRow basketpicnic = {
    .name = "basketpicnic",
    .at = {300, 492, 176, 143},
    .seen = {{.name = "ants", .until = {"use_honey"}},
             {.name = "honey", .after = {"use_honey"}},
             {.name = "open", .after = {"win_littlepicnic"}}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{372, -214},
    .backdrop = "pictures/places/level1/park_basketpicnic.svg",
    .ambience = {{"insects"}},
    .pickups = {{.event = "get_rakes", .at = {-290, 40, 170}, .seen_at = {-86, 14, 44}}},
    .uses = {{.event = "use_honey",
              .at = {105, 108, 240, 180},
              .sound = "glue",
              .refuses = {{"inv_rakes", "bbt_basketpicnic_rakes_wrong"},
                          {"inv_hypnotic", "bbt_basketpicnic_hypnotic_wrong"}},
              .then = {Lesson("tutorial_page_14")}}},
    .taps = {{.object = "obj_basketpicnic_basket",
              .remark = "bbt_basketpicnic_basket",
              .tap_sound = "rope",
              .at = {108, -89, 292, 266, Nearer{-2}}}},
    .scenery = {{.name = "lured", .after = {"use_honey"}, .at = {0, 0, 800, 500, Nearer{-1}}}},
};

// The bag takes this long to go, and the badge below waits as long before it comes, so the badge
// does not appear over a bag that is still there.
constexpr double bag_opens = 0.4;

// All that the big bag has held comes out of it.
void EmptyBag(Story& story, Callback end) {
  constexpr double falls = 0.7, in_bag = 0.3;
  constexpr Vec bag = {252, 0};
  for (const char* number : {"1", "2", "3", "4", "5", "6"}) {
    const Object thing = story.scene[Join("spr_motorbike_ho_", number)];
    // The resting place is read before the animation starts, because the first key moves the thing
    // into the bag. Each thing then goes from {252, 0} to its own place and grows from 0.3 to full
    // size in the same 0.7 s.
    const Vec to = thing.Position();
    thing.Animate(Property::Position, {{0, softly, bag.x, bag.y}, {falls, softly, to.x, to.y}});
    thing.Animate(Property::Scale, {{0, softly, in_bag, in_bag}, {falls, softly, 1, 1}});
  }
  HoldPlayer(story, falls, std::move(end));
}

// Three lines of events run side by side here. The bag leads to the badge, the newspaper, and then
// the magnet and the hypnotic. The cap has to come off before the hose goes in, while the vase may
// be placed at any time; both together give the vase with fuel. The chopper opens the big bag, and
// its search gives the picklock. Cap and hose share the place {-91, -157}, with the cap nearer, so
// it is met first.
const CloseUpRow motorbike = {
    .name = "motorbike",
    .at = {745, 505, 200, 127, Nearer{1.5}},
    .seen = {{.name = "bag", .until = {"clk_bag"}},
             {.name = "bag_open", .after = {"clk_bag"}},
             {.name = "report", .after = {"clk_badge"}},
             {.name = "cap", .until = {"clk_cap"}},
             {.name = "drip", .until = {"use_vase"}},
             {.name = "vase_below", .after = {"use_vase"}, .until = {"get_vasewithfuel"}},
             {.name = "hose_in", .after = {"use_hose"}, .until = {"get_vasewithfuel"}},
             {.name = "open", .after = {"use_meatchopper"}},
             {.name = "things", .after = {"use_meatchopper"}, .until = {"win_motorbike"}}},
    .frame = FrameMode::UnderFrame,
    .backdrop = "pictures/places/level1/park_motorbike.svg",
    .pickups = {{.event = "get_magnet",
                 .after = {"clk_newspaper"},
                 .at = {-112, 150, 70},
                 .with_it = {"get_hypnotic"}},
                {.event = "get_hypnotic",
                 .after = {"clk_newspaper"},
                 .at = {-15, 146, 76},
                 .with_it = {"get_magnet"}},
                {.event = "get_vasewithfuel",
                 .after = {"use_hose", "use_vase"},
                 .at = {130, 130, 92, Nearer{1}}}},
    .uses = {{.event = "use_hose",
              .after = {"clk_cap"},
              .at = {-91, -157, 80, Nearer{1}},
              .sound = "rope",
              .tap_sound = "metal",
              .refuses = {{"inv_funnel", "bbt_motorbike_funnel_wrong"},
                          {"inv_lighter", "bbt_motorbike_lighter_wrong"}},
              .then = {PourFuel}},
             {.event = "use_vase",
              .at = {130, 135, 130, 111},
              .sound = "vase",
              .tap_sound = "splash",
              .also_on = {"obj_motorbike_use_hose"},
              .refuses = {{"inv_funnel", "bbt_motorbike_funnel_wrong"},
                          {"inv_lighter", "bbt_motorbike_lighter_wrong"}},
              .stays_until = {"use_hose"},
              .then = {PourFuel}},
             {.event = "use_meatchopper",
              .at = {252, -20, 228, 198},
              .sound = "cut",
              .tap_sound = "leather",
              .then = {EmptyBag}}},
    .looks = {{.event = "clk_bag", .at = {-290, 120, 92}, .sound = "bag", .goes = {.seconds = bag_opens}},
              {.event = "clk_cap",
               .at = {-91, -157, 74, Nearer{2}},
               .goes = {.by = {0, -24}, .seconds = 0.4}},
              // Another copy hides what comes to light when the first one has been read.
              {.event = "clk_newspaper",
               .after = {"clk_badge"},
               .at = {-63, 148, 176, 97, Nearer{2}},
               .object = "spr_motorbike_newspaper_small",
               .sound = "page",
               .optional = true}},
    .notes = {{.name = "badge",
               .after = {"clk_bag"},
               .at = {-290, 130, 80, Nearer{1}},
               .text = "str_park_badge",
               .is_paper = false,
               .remark = "bbt_motorbike_badge",
               .event = "clk_badge",
               .comes = ComesAfter(bag_opens)},
              {.name = "newspaper",
               .after = {"clk_badge"},
               .at = {-200, 140, 84},
               .text = "str_park_newspaper",
               .remark = "bbt_motorbike_newspaper",
               .event = "clk_newspaper",
               .with_it = {"get_magnet"}}},
    .taps = {{.object = "spr_motorbike_vase",
              .remark = "bbt_motorbike_vase",
              .tap_sound = "splash",
              .after = {"use_vase"},
              .until = {"use_hose"}}},
    .scenery = {{.name = "pouch",
                 .picture = "tool_pouch_open",
                 .after = {"clk_bag"},
                 .at = {-290, 112, 112, 88, Nearer{-0.5}}},
                {.name = "tank",
                 .picture = "motorbike_use_hose",
                 .after = {"use_hose"},
                 .at = {-91, -157, 80}},
                {.name = "siphon",
                 .after = {"use_hose"},
                 .until = {"get_vasewithfuel"},
                 .at = {25, -55, 260, 310, Nearer{1.5}}},
                {.name = "front",
                 .picture = "pictures/places/level1/park_motorbike_front.svg",
                 .after = {"use_meatchopper"}}},
    .search = SearchRow{.after = {"use_meatchopper"},
                        .gives = "inv_picklock",
                        .then = {Music("tension", 15), CloseCloseUp()}},
    .open = ExplainBag,
};

// The locked door is 508 wide around x = 40, so it reaches from -214 to 294 and, being nearer,
// covers the honey and the safe. The funnel at -318 ends at -270, outside it, and can be taken
// while the truck is locked. After the bent clip the two wheels may go in in either order; both
// open the way to mg_compartments, and winning that brings see_open_trucksafe, which takes the
// wheels away and gives access to the lighter and the paper.
const CloseUpRow truck = {
    .name = "truck",
    .at = {850, 372, 300, 184},
    .seen = {{.name = "open", .after = {"use_bentclip"}},
             {.name = "wheel1", .after = {"use_mechanismpart1"}, .until = {"see_open_trucksafe"}},
             {.name = "wheel2", .after = {"use_mechanismpart2"}, .until = {"see_open_trucksafe"}},
             {.name = "safe_open", .after = {"see_open_trucksafe"}}},
    .always_open = true,
    .backdrop = "pictures/places/level1/park_truck.svg",
    .pickups =
        {{.event = "get_funnel", .at = {-318, -20, 96}, .seen_at = {-36, 2, 28}},
         {.event = "get_honey", .after = {"use_bentclip"}, .at = {-72, 0, 80}, .seen_at = {20, -22, 26}},
         {.event = "get_lighter",
          .after = {"see_open_trucksafe"},
          .at = {92, 44, 78, Nearer{2}},
          .seen_at = {76, -10, 24}}},
    .uses = {{.event = "use_bentclip",
              .at = {40, -23, 508, 377, Nearer{3}},
              .sound = "key",
              .tap_sound = "door_locked",
              .with_it = {"get_funnel"}},
             {.group = {{.event = "use_mechanismpart1", .at = {118, -6, 72, Nearer{1}}},
                        {.event = "use_mechanismpart2", .at = {118, 78, 72, Nearer{1}}}},
              .after = {"use_bentclip"},
              .on = "spr_truck_safedoor",
              .sound = "insert",
              .tap_sound = "metal_locked",
              .stays = true,
              .shows = {Wait(1)}}},
    .notes = {{.name = "paper",
               .after = {"see_open_trucksafe"},
               .at = {182, 50, 62, Nearer{1}},
               .text = "str_park_paper",
               .remark = "bbt_truck_paper"}},
    .scenery = {{.name = "safedoor",
                 .until = {"see_open_trucksafe"},
                 .goes = SwingsOpen(left_edge, "metal_door"),
                 .at = {136, 40, 200, Nearer{3}}},
                {.name = "safeleaf",
                 .after = {"see_open_trucksafe"},
                 .comes = OnceItIsOpen(right_edge),
                 .at = {20, 40, 36, 232}}},
};

// The chapter starts with see_intro, after which the man can be spoken to; the place stays asleep
// until see_frightenedguy is done. In his look RunAway has to come last in shows, since it takes
// the man out of the room in which the talk is held. The new goal, enter_mansion, is ended by the
// symbol in the gates. The way to the compartments hides the truck's close-up behind it and is
// taken at once, so the second wheel leads straight on.
const PlaceTable park = {
    .closeups = {gates, roses, basketpicnic, motorbike, truck},

    .scenes = {{.event = "see_intro",
                .shows = {Silence(),
                          Film("park_intro", "story",
                               {ShotOf("park_intro_1"), ShotOf("park_intro_2"), ShotOf("park_intro_3")}),
                          HearPark, Music("danger", 79), BeastRuns,
                          LookCloser({.at = man_place, .sounds = {"cat"}})},
                .then = {Lesson("tutorial_page_1")}},
               {.event = "see_open_trucksafe",
                .after = {"win_compartments"},
                .closeup = "truck",
                .shows = {}}},  // the door is seen to open

    .arrivals = {{.after = {"win_littlepicnic"}, .acts = {Music("tension", 27)}}},

    .ways = {{.to = "rm_wendlecottsmansion", .after = {"use_wendlecottssymbol"}, .behind = "gates"},
             {.to = "ho_littlepicnic", .after = {"use_honey"}, .behind = "basketpicnic"},
             {.to = "mg_compartments",
              .after = {"use_mechanismpart1", "use_mechanismpart2"},
              .behind = "truck",
              .hides_it = true,
              .at_once = true}},

    .looks = {{.event = "see_frightenedguy",
               .needs = {"see_intro"},
               .at = {man_place.x, man_place.y, 150, 300, Nearer{4}},
               .object = man,
               .person = true,
               .shows = {Talk({.object = "frightenedguy",
                               .speakers = {{"talk", "frightened_man_fear", "str_frightenedguy"}},
                               .phrases = std::vector<Phrase>(3),
                               .in_room = man}),
                         PlaySound("steps"), RunAway},
               .then = {Say("bbt_phrase_after_frightenedguy"), DiaryPage(1), Lesson("tutorial_page_15"),
                        Goal("enter_mansion")}}},

    .scenery = {{.name = "drain", .until = {"use_magnet"}, .at = {464, 436, 52, 22}}},

    .asleep_until = "see_frightenedguy",
    .asleep_says = "bbt_park_for_later",
    .collectible = "get_collect_item_1_1",
    .collectible_at = {291, 290, 72},
    .morph = "get_collect_morph_item_1_1",
    .morph_at = {880, 556, 56},
    .backdrop = "pictures/places/level1/park.svg",
    .flames = {{.at = {403, 213}, .size = 190}, {.at = {623, 213}, .size = 190}},
    .mist = true,
    .ambience = {{"night"}},
};

// Most of the park is in the table. This class adds what belongs to two places at once, the drain
// and the gates, and the two pictures that do not simply follow an event.
class Park : public StoryRoom {
 public:
  explicit Park(Story& story) : StoryRoom(story, "rm_park", park) {}

  // StoryRoom::Init comes first, because the objects looked up by name here are made from the
  // tables. The moonlight goes from 1 to 0 and back to 1 in 6 s; equal values at both ends let it
  // repeat without a jump.
  void Init() override {
    StoryRoom::Init();
    // The drain is outside the part of the gates that can be clicked: the gates end at 308 + 96 =
    // 404, and the drain begins at 436 - 11 = 425. A click on it is therefore led to the gates.
    LeadAlong(story_, "spr_park_drain", "gzz_park_gates");
    // Clouds go by.
    story_.scene["spr_roses_moonlight"].SetAdditive(true).Animate(
        Property::Alpha, {{0, evenly, 1}, {3, softly, 0}, {6, evenly, 1}}, {}, {.loop = true});
  }

  // A magnet dropped on the drain is first offered to the gates' close-up. If BringAlong declines,
  // or the item is another one, the usual handling has its turn, so the magnet still works where
  // the tables place it.
  bool UseItem(const std::string& item, Object dragged) override {
    return (item == "inv_magnet" && BringAlong(story_, dragged, "spr_park_drain", "gates")) ||
           StoryRoom::UseItem(item, dragged);
  }

  // The basket is seen open before its search is won.
  void PreOpen() override {
    constexpr int things_on_it = 12;
    StoryRoom::PreOpen();
    // The base has set the pictures by the events by now, and this goes over its result. With 11
    // things found that result stands; with 12 the open basket is shown although win_littlepicnic
    // may still be missing.
    if (story_.rules.searches.FoundCount("littlepicnic") < things_on_it) return;
    story_.scene.Find("spr_park_littlepicnic_open").SetVisible(true).SetActive(true);
  }
};

}  // namespace

std::unique_ptr<Room> MakePark(Story& story) {
  // The lessons are handed over before the room is made, as its scenes and close-ups name them by
  // page.
  story.rules.tutorial.AddLessons(lessons);
  return std::make_unique<Park>(story);
}

}  // namespace wendlecott
