// Ostrakan's study: his desk, his books and his own portrait. Marisova comes here with news, and then with a
// plan.
#include "levels/common/motions.h"
#include "levels/level3/level3.h"
#include "levels/level3/ostrakanstudy/book_swap.h"
#include "levels/level3/ostrakanstudy/sliding_blocks.h"

namespace wendlecott {

namespace {

// The mind palace names this room as its host, so the two have to stay the same.
constexpr const char* room = "rm_ostrakanstudy";

// These are the full names of the scenery rows mmg_door_1 and mmg_door_2 in the stash. A tap on
// the closed doors moves them and PartDoors slides them, so renaming a row means renaming it here
// as well.
const Names stash_doors = {"spr_stash_mmg_door_1", "spr_stash_mmg_door_2"};
// BookSwap::Build makes these names out of a prefix and the number of the book. They have to be
// changed in both places together.
const Answer two_books = {.things = {"spr_bookshelf_book_1", "spr_bookshelf_book_2", "spr_bookshelf_book_3",
                                     "spr_bookshelf_book_4", "spr_bookshelf_book_5", "spr_bookshelf_book_6",
                                     "spr_bookshelf_book_7", "spr_bookshelf_book_8"},
                          .by_chance = 2};

// The small plate comes nearer.
void DoorsComeNearer(Story& story) {
  // The doors together are 382 wide, from -191 to 191, and 382 * 0.56 is about 214, the size of
  // the plate they replace. So they start exactly as large as the plate was.
  constexpr double seconds = 0.5, small = 0.56;  // as the plate
  for (const char* part : {"spr_stash_mmg_door_1", "spr_stash_mmg_door_2", "obj_stash_use_stashelement"}) {
    const Object object = story.scene[part];
    // The place is read before anything moves, since it is also where the movement has to end.
    const Vec at = object.Position();
    object.Animate(Property::Scale, {{0, softly, small, small}, {seconds, softly, 1, 1}});
    // Each part is scaled around its own middle, so its distance from the centre has to shrink as
    // well. A door at 95 starts at about 53 with half its width at about 54, and the two still
    // meet in the middle. The height needs no key, because the doors and the plate all lie at 20.
    object.Animate(Property::X, {{0, softly, at.x * small}, {seconds, softly, at.x}});
  }
}
// The blocks are behind them.
void PartDoors(Story& story, const Callback& end) {
  // The blocks are made visible and active before the doors move, so that they are already there
  // when the first gap opens.
  story.scene["obj_stash_mmg"].SetScale(1).SetVisible(true).SetActive(true);
  // The caller's end goes on to SlideApart, so that whatever follows waits for the doors.
  SlideApart(story, stash_doors, {"obj_stash_use_stashelement"}, end);
}

// Marisova takes two things out of her cloak. They stay in sight while she tells what they are for.
void HandOver(Story& story, Callback go_on) {
  constexpr double seconds = 0.8;
  constexpr Vec cloak = {512, 470}, beside_her = {240, -130};
  story.PlaySound("lift");
  double side = -1;
  for (const char* thing : {"elevatorelement2", "ostrakanlocketplus"}) {
    // The side mirrors the way across but not the way up: from the cloak at 512, 470 the first
    // thing goes to 272, 340 and the second to 752, 340.
    const Vec to = cloak + Vec{side * beside_her.x, beside_her.y};
    // Both are children of the dialogue, so they belong to it and not to the room. They take no
    // input, and side serves as their depth too, one below zero and one above.
    const Object shown = story.scene["dlg_ostrakanstudy_newplan"].Add(
        {.kind = Kind::Picture, .size = {150, 150}, .depth = side, .input = false, .picture = thing});
    shown.Animate(Property::Position, {{0, softly, cloak.x, cloak.y}, {seconds, softly, to.x, to.y}});
    shown.Animate(Property::Scale, {{0, softly, 0.2, 0.2}, {seconds, softly, 1, 1}});
    // This is enough for two things. A third would land on top of the second.
    side = 1;
  }
  // The talk goes on only when both have arrived, and the player is held for that long.
  HoldPlayer(story, seconds, std::move(go_on));
}
void TellNewPlan(Story& story, Callback end) {
  // The talk is put together when it is run and not in the table, because the end of its first
  // phrase needs the story. That phrase hands its go_on to HandOver, so the second one, with the
  // speaker "get", waits until the things are out.
  const Act talk =
      Talk({.object = "newplan",
            .speakers = {{"talk", "marisova_mocking", "str_marisova"},
                         {"get", "marisova_laughing", "str_marisova"}},
            .phrases = {{.ends = [&story](Callback go_on) { HandOver(story, std::move(go_on)); }},
                        {.character = "get"}},
            .in_room = "spr_ostrakanstudy_velkar"});
  talk(story, std::move(end));
}

// Shared by the way into the drawer and by the picture of the open drawer, so that the picture
// lies just where the player used to click.
const Spot drawer = {875, 423, 124, 52, Nearer{1}};  // of the desk

// The two missing books can be put in in either order, and the puzzle comes when both are there.
// Their spots are slots 5 and 4 of BookSwap: -204 + 229 = 25 and -204 + 179 = -25, each as large
// as a book. The picture open_books is 56 wide around -176, so its left edge is at -204, the hinge
// on which BookSwap folds its shelf. What lies behind can be taken only after win_bookshelf,
// though GiveWay already shows the locket element and the symbol while the books swing.
const CloseUpRow bookshelf = {
    .name = "bookshelf",
    .at = {252, 306, 188, 330},
    .seen = {{.name = "blue", .after = {"use_bluebook"}},
             {.name = "red", .after = {"use_redbook"}},
             {.name = "open", .after = {"win_bookshelf"}}},
    .coin = {.number = 23, .at = {-134, 172, 52}, .seen_at = {-68, 46}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{199, -197},
    .backdrop = "pictures/places/level3/ostrakanstudy_bookshelf.svg",
    .pickups = {{.event = "get_stainedglassshard2",
                 .at = {-142, -164, 80},
                 .gives = "inv_stainedglassshard3",
                 .seen_at = {-56, -106, 28},
                 .own_look = true},
                {.event = "get_locketelement2",
                 .after = {"win_bookshelf"},
                 .at = {-84, 4, 110},
                 .seen_at = {-18, -34, 36}},
                {.event = "get_reanimationsymbol",
                 .after = {"win_bookshelf"},
                 .at = {84, 0, 116},
                 .seen_at = {40, -36, 38}}},
    .uses = {{.group = {{.event = "use_redbook",
                         .at = {25, -6, 50, 190, Nearer{1}},
                         .remark = "bbt_bookshelf_use_book1"},
                        {.event = "use_bluebook",
                         .at = {-25, -6, 50, 190, Nearer{1}},
                         .remark = "bbt_bookshelf_use_book2"}},
              .sound = "page",
              .tap_sound = "page",
              .tap_moves = two_books}},
    .scenery = {{.name = "open_books", .after = {"win_bookshelf"}, .at = {-176, -5, 56, 194}}},
    .puzzles = {{.name = "bookshelf", .after = {"use_redbook", "use_bluebook"}, .make = MakeBoard<BookSwap>}},
};

// The key is used here, but its effect is in the room: use_drawerkey opens the way to ho_drawersho
// in the table of the study. Winning there brings Marisova in, so the story of this room cannot go
// on without this row.
const CloseUpRow workdesk = {
    .name = "workdesk",
    .at = {875, 426, 276, 254},
    .backdrop = "pictures/places/level3/ostrakanstudy_workdesk.svg",
    .pickups = {{.event = "get_stainedglassshard3",
                 .at = {176, -36, 116, Tilted{1.1}},
                 .seen_at = {121, -53, 26},
                 .own_look = true}},
    .uses = {{.event = "use_drawerkey", .at = {0, 150, 460, 128}, .sound = "key", .tap_sound = "wood"}},
    .notes = {{.name = "note", .at = {-170, -46, 130}, .remark = "bbt_workdesk_note"}},
    .taps = {{.object = "obj_workdesk_photo", .remark = "bbt_workdesk_photo", .at = {42, -160, 140, 150}}},
};

// Behind the picture a plate, behind the plate two doors, behind the doors the blocks.
const CloseUpRow stash = {
    .name = "stash",
    .at = {430, 216, 116, 145},
    .seen = {{.name = "bared", .after = {"clk_stash_picture"}},
             {.name = "blocks", .after = {"use_stashelement"}},
             {.name = "emptied", .after = {"win_stash"}}},
    .backdrop = "pictures/places/level3/ostrakanstudy_stash.svg",
    .pickups = {{.event = "get_prism",
                 .after = {"win_stash"},
                 .at = {0, 26, 120, Nearer{-2}},  // below the cap
                 .seen_at = {0, 4, 40},
                 .comes = ComesAfter(0)},
                {.event = "get_patternedfragment", .after = {"clk_stash_picture"}, .at = {86, -106, 60}}},
    .uses = {{.event = "use_stashelement",
              .after = {"clk_stash_mmg"},
              .at = {0, 20, 190},
              .on = "spr_stash_doors",
              .tap_sound = "stone",
              .tap_moves = {.things = stash_doors},
              .refuses = {{"inv_stashelement", "bbt_stash_early"}},
              .shows = {Wait(0.4), PartDoors}}},
    .looks = {{.event = "clk_stash_picture",
               .at = {0, -10, 272, 340, Nearer{3}},
               .object = "obj_stash_clk_picture",
               .sound = "board_fall",
               .with_it = {"get_patternedfragment"},
               .goes = SlidesOff({0, 120})},
              {.event = "clk_stash_mmg",
               .after = {"clk_stash_picture"},
               .at = {0, 20, 214, Nearer{2}},
               .object = "obj_stash_clk_mg",
               .sound = "stone_slide",
               .shows = {DoorsComeNearer}}},
    // The cap stays below the board.
    .scenery = {{.name = "cap",
                 .after = {"use_stashelement"},
                 .until = {"win_stash"},
                 .at = {0, 20, 200, Nearer{-1}}},
                {.name = "mmg_door_1",
                 .after = {"clk_stash_mmg"},
                 .until = {"use_stashelement"},
                 .at = {-95, 20, 192, 382, Nearer{1}}},
                {.name = "mmg_door_2",
                 .after = {"clk_stash_mmg"},
                 .until = {"use_stashelement"},
                 .at = {95, 20, 192, 382, Nearer{1}}},
                {.name = "doors",
                 .picture = "nothing",
                 .after = {"clk_stash_mmg"},
                 .until = {"use_stashelement"},
                 .at = {0, 20, 380, Nearer{2}}},
                {.name = "light1", .picture = "candle_light", .at = {-290, -96, 190}},
                {.name = "light2", .picture = "candle_light", .at = {290, -96, 190}}},
    // Its middle is that of the field, where the pointer is measured.
    .puzzles = {{.name = "stash",
                 .after = {"use_stashelement"},
                 .make = MakeBoard<SlidingBlocks>,
                 .comes = true,
                 .at = {0, 20},
                 .then = {Music("moment", 26)}}},
};

// One link in a chain across two rooms. The symbol from behind the books opens the locker in the
// laboratory, the search there gives inv_star6, the star slides off the lid here, and the master
// switch below it goes back into the machine. The lid lies in front of the switch with Nearer{1},
// and the switch can't be taken before use_star6. Breaking any of these names stops the ending.
const CloseUpRow windowsill = {
    .name = "windowsill",
    .at = {629, 248, 196, 290},
    .seen = {{.name = "lid", .until = {"use_star6"}}},
    .coin = {.number = 22, .at = {54, 152, 52}, .seen_at = {39, 121}},
    .backdrop = "pictures/places/level3/ostrakanstudy_windowsill.svg",
    .pickups = {{.event = "get_bluebook", .at = {-272, 118, 116}, .seen_at = {-45, 122, 30}},
                {.event = "get_chainedboxplus", .at = {-90, 108, 160}, .seen_at = {1, 118, 38}},
                {.event = "get_masterswitch",
                 .after = {"use_star6"},
                 .at = {210, -44, 120},
                 .seen_at = {50, 62, 34}}},
    .uses = {{.event = "use_star6",
              .at = {210, -70, 168, Nearer{1}},
              .sound = "metal_small",
              .tap_sound = "stone",
              .refuses = {{"inv_casebutton", "bbt_windowsill_casebutton"}},
              .goes = SlidesOff({0, -70}),
              .hollow = {0, 15, 92},
              .with_it = {"get_chainedboxplus"}}},
};

// The scenes form one line: win_drawersho brings see_marisovaappearance, that brings see_newinfo,
// which opens the mind palace by itself, and its win leads to see_newplan. Marisova's picture
// stands in the room from the first scene to the last, and both talks refer to it as
// spr_ostrakanstudy_velkar, so the row has to keep its name. The two things she brings are shown
// from win_mindpalace_3 on and bear the names of the items that see_newplan gives.
const PlaceTable study = {
    .closeups = {bookshelf, workdesk, stash, windowsill},

    .scenes = {{.event = "see_marisovaappearance",
                .after = {"win_drawersho"},
                .shows = {Film("ostrakanstudy_marisovaappearance", "danger_2",
                               {ShotOf("ostrakanstudy_marisovaappearance_1"),
                                ShotOf("ostrakanstudy_marisovaappearance_2")})}},
               {.event = "see_newinfo",
                .after = {"see_marisovaappearance"},
                .shows = {Talk({.object = "newinfo",
                                .speakers = {{"talk", "marisova_dusty", "str_marisova"}},
                                .phrases = std::vector<Phrase>(2),
                                .in_room = "spr_ostrakanstudy_velkar"}),
                          DiaryPage(8), Silence(),
                          Film("mindplace_3", "story",
                               {ShotOf("ostrakanstudy_mind_1"), ShotOf("ostrakanstudy_mind_2")})}},
               {.event = "see_newplan",
                .after = {"win_mindpalace_3", "clk_win_mindpalace_3"},
                .shows = {TellNewPlan, PlaySound("steps")},
                .gives = {"inv_elevatorelement2", "inv_ostrakanlocketplus"},
                .then = {Say("bbt_phrase_after_newplan"), Music("danger", 79)}}},

    .arrivals = {{.acts = {Music("cellar", 89)}}},

    .ways = {{.to = "rm_gloomyhall", .at = {80, 326, 132, 288}},
             {.to = "ho_drawersho", .after = {"use_drawerkey"}, .at = drawer},
             {.to = "mg_mindpalace_3", .after = {"see_newinfo"}, .by_itself = true}},

    // When nothing is left to be searched, the drawer stays open.
    .scenery = {{.name = "workdesk_drawers",
                 .picture = "desk_drawer_open",
                 .after = {"win_drawersho"},
                 .at = drawer},
                {.name = "velkar",
                 .picture = "marisova_standing",
                 .after = {"see_marisovaappearance"},
                 .until = {"see_newplan"},
                 .at = {530, 432, 250, Nearer{1}}},
                // What she has brought. It flies into the bar.
                {.name = "elevatorelement2", .after = {"win_mindpalace_3"}, .at = {506, 414, 30, Nearer{2}}},
                {.name = "ostrakanlocketplus",
                 .after = {"win_mindpalace_3"},
                 .at = {534, 416, 32, Nearer{2}}}},

    .morph = "get_collect_morph_item_3_4",
    .morph_at = {430, 402, 46},
    .backdrop = "pictures/places/level3/ostrakanstudy.svg",
    .flames = {{.at = {780, 330}, .size = 420}},
    .ambience = {{.track = "room"}},
};

// The table covers everything but the two candle lights of the stash, which need a movement that
// never ends. This class adds only that.
class Study : public StoryRoom {
 public:
  explicit Study(Story& story) : StoryRoom(story, room, study) {}

  void Init() override {
    // The base goes first, because the lights are looked up by name in the scene and have to be
    // there by then.
    StoryRoom::Init();
    // The first and last keys are both 1, so the loop starts again without a jump. This light
    // takes 8.9 seconds and the other one 7, so they soon fall out of step and don't look like one
    // lamp; they start together again only after 623 seconds.
    Flicker("spr_stash_light1", {{0, softly, 1},
                                 {1.2, softly, 0.2},
                                 {2.4, softly, 0.7},
                                 {3.7, softly, 1},
                                 {6.2, softly, 0.3},
                                 {8.9, softly, 1}});
    // Its low points are 0.4 and 0.5, brighter than the 0.2 and 0.3 of the first light, so it
    // flickers more gently.
    Flicker("spr_stash_light2", {{0, softly, 1},
                                 {1.2, softly, 0.4},
                                 {2.2, softly, 0.6},
                                 {3.4, softly, 1},
                                 {5.1, softly, 0.5},
                                 {7, softly, 1}});
  }

 private:
  // The keys are times in seconds from the start of a round, not steps from one key to the next.
  // They have to rise, and the last one sets the length of the round.
  void Flicker(std::string_view light, std::vector<Key> keys) {
    story_.scene[light].Animate(Property::Alpha, std::move(keys), {}, {.loop = true});
  }
};

}  // namespace

// Study itself stays hidden in this file; the rest of the chapter knows it only as a Room, through
// this function.
std::unique_ptr<Room> MakeStudy(Story& story) {
  return std::make_unique<Study>(story);
}

}  // namespace wendlecott
