// The harbour master's booth. He counts on a picture of his harbour: it takes a slide and a lens to see it,
// and what he counted opens his safe. The tap runs hot, and a wooden sailor has lost his buttons.
//
// Both keys look alike, so each of them may be tried in either lock.
#include "levels/common/motions.h"
#include "levels/common/puzzle.h"
#include "levels/levelext/booth_ext/number_safe_board.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

// As .after this asks for both keys, and as .until it lasts until both have turned: a first key
// could otherwise never be seen waiting in its lock. The names stand above the tables because
// those read them while they are built, and such objects in one file are built from top to bottom.
const Names keys = {"use_key1", "use_key2"};
const Names buttons = {"use_button1", "use_button2", "use_button3"};

// The picture is sharp now, and the detective draws what he sees, line by line.
void DrawSketch(Story& story, const Callback& end) {
  constexpr double first_line = 0.3, line_time = 0.2, pencil_time = 1.8;
  constexpr Vec point = {18, 32};  // from the middle of the pencil
  // The blurred picture and the place of the lens take on the pictures that the table below shows
  // once "use_lens" is done, so the view is already sharp while the pencil moves.
  story.scene["spr_filmstripprojector_blurred"].SetPicture("picture_sharp");
  story.scene["obj_filmstripprojector_use_lens"].SetPicture("lens");
  const Object pencil = story.scene["spr_filmstripprojector_pencil"];
  const Object sketch = story.scene["spr_filmstripprojector_code_ext"];
  // Both places are read before anything moves. The pencil goes back to home at the end, and
  // middle is shifted by the point so that the tip runs over the sketch, not the middle of the
  // pencil.
  const Vec home = pencil.Position(), middle = sketch.Position() - point;
  Keys way;
  // Six points in a zigzag, left on even and right on odd ones, each 10 lower than the last: from
  // -28, -25 at 0.3 seconds to 28, 25 at 1.3. The way home then takes until 1.8.
  for (int i = 0; i < 6; ++i) {
    const Vec to = middle + Vec{i % 2 ? 28.0 : -28.0, i * 10 - 25.0};
    way.push_back({first_line + i * line_time, softly, to.x, to.y});
  }
  way.push_back({pencil_time, softly, home.x, home.y});
  pencil.Animate(Property::Position, way);
  // The sketch is switched on at once but stays clear until the pencil reaches the first point,
  // and is full at 0.3 + 5 * 0.2 = 1.3 seconds, as the last stroke ends. The 5 belongs to the six
  // points above and must change with them.
  sketch.SetActive(true).SetVisible(true).Animate(
      Property::Alpha, {{0, evenly, 0}, {first_line, evenly, 0}, {first_line + 5 * line_time, evenly, 1}});
  story.PlaySound("write");
  HoldPlayer(story, pencil_time, end);
}

// The slide comes first, since the lens needs it, and the sketch can be taken after both. Blurred
// and sharp picture share one place and take turns at "use_lens". DrawSketch finds the pencil, the
// sketch, the blurred picture and the lens by names that begin with this row's name, so a new name
// here needs one there.
const CloseUpRow filmstripprojector = {
    .name = "filmstripprojector",
    .at = {570, 344, 166, 126},
    .seen = {{.name = "slide_in", .after = {"use_slide"}}, {.name = "lens_in", .after = {"use_lens"}}},
    .backdrop = "pictures/places/levelext/booth_filmstripprojector.svg",
    .pickups = {{.event = "get_pliers", .at = {-310, 170, 88}, .seen_at = {116, 44, 42}},
                {.event = "get_code_ext",
                 .after = {"use_slide", "use_lens"},
                 .at = {206, 160, 104},
                 .seen_at = {172, 52, 36, Nearer{1}}}},
    .uses = {{.event = "use_slide", .at = {-212, -60, 140, 80}, .sound = "photo", .tap_sound = "metal_small"},
             {.event = "use_lens",
              .needs = {"use_slide"},
              .at = {-24, -6, 104},
              .sound = "glass",
              .tap_sound = "metal_small",
              .shows = {DrawSketch}}},
    .scenery = {{.name = "blurred",
                 .picture = "picture_blurred",
                 .after = {"use_slide"},
                 .until = {"use_lens"},
                 .at = {225, -90, 272, 200}},
                {.name = "sharp",
                 .picture = "picture_sharp",
                 .after = {"use_lens"},
                 .at = {225, -90, 272, 200, Nearer{1}}},
                {.name = "slide", .picture = "slide", .after = {"use_slide"}, .at = {-212, -92, 72}},
                {.name = "lens", .picture = "lens", .after = {"use_lens"}, .at = {-24, -6, 104}},
                {.name = "pencil", .picture = "desk_pencil", .at = {334, 192, 60, 88, Nearer{1}}}},
};

// The sketch has to be laid at the safe before the number puzzle can be played, and the win opens
// the way to the lever. The sketch and its hint are shown just between these two steps.
const CloseUpRow safe_ext = {
    .name = "safe_ext",
    .at = {896, 448, 208, 170},
    .seen = {{.name = "shut_door", .until = {"win_safe_ext"}},
             {.name = "sketch", .after = {"use_code_ext"}, .until = {"win_safe_ext"}}},
    .backdrop = "pictures/places/levelext/booth_safe_ext.svg",
    .pickups = {{.event = "get_button1", .at = {304, 24, 76}, .seen_at = {50, -96, 34}},
                {.event = "get_lever_ext",
                 .after = {"win_safe_ext"},
                 .at = {-106, -50, 130},
                 .seen_at = {-30, -18, 40}}},
    .uses = {{.event = "use_code_ext",
              .at = {-200, 76, 150, Nearer{3}},
              .sound = "paper",
              .tap_sound = "metal_locked",
              .also_on = {"obj_safe_ext_shut"},
              .refuses = {{"inv_key1", "bbt_safe_ext_key"}, {"inv_key2", "bbt_safe_ext_key"}},
              .tap_takes = {"get_button1"}}},
    .notes = {{.name = "note", .at = {290, -110, 110}, .remark = "bbt_safe_ext_note"}},
    .scenery = {{.name = "hint",
                 .picture = "code_ext",
                 .after = {"use_code_ext"},
                 .until = {"win_safe_ext"},
                 .at = {-190, 72, 200, Nearer{4}}}},
    .puzzles = {{.name = "safe_ext",
                 .after = {"use_code_ext"},
                 .make = MakeBoard<NumberSafeBoard>,
                 .then = {Music("tension", 32)}}},
};

// Two separate tasks share this view. The pliers end the steam and the sound of water and free the
// anchor and a button; the two keys open the cabinet with the lens. Both locks and both key
// pictures must keep the same size, because Booth::SwapLocks trades their places and nothing else.
const CloseUpRow sink = {
    .name = "sink",
    .at = {396, 436, 186, 183},
    .seen = {{.name = "cabinet_door", .until = keys},
             {.name = "cabinet_leaf", .after = keys},
             {.name = "key_in_1", .after = {"use_key1"}, .until = keys},
             {.name = "key_in_2", .after = {"use_key2"}, .until = keys},
             {.name = "steam", .until = {"use_pliers"}}},
    .coin = {.number = 30, .at = {-322, 180, 50}},
    .backdrop = "pictures/places/levelext/booth_sink.svg",
    .ambience = {{.track = "water_near", .until = {"use_pliers"}}},
    .pickups =
        {{.event = "get_seagull", .at = {-326, -34, 104}, .seen_at = {74, -62, 42, Nearer{2}}},
         {.event = "get_anchor", .after = {"use_pliers"}, .at = {-70, -56, 84}, .seen_at = {-24, -32, 34}},
         {.event = "get_button2", .after = {"use_pliers"}, .at = {76, -50, 66}, .seen_at = {26, -30, 26}},
         {.event = "get_lens", .after = keys, .at = {0, 103, 84}, .seen_at = {0, 30, 36}}},
    .uses = {{.event = "use_pliers",
              .at = {0, -128, 412, 259, Nearer{1}},
              .sound = "screw",
              .tap_sound = "metal"},
             {.event = "use_key1",
              .at = {-70, 98, 68, 95, Nearer{3}},
              .on = "spr_sink_door",
              .sound = "key",
              .tap_sound = "wood",
              .stays = true},
             {.event = "use_key2",
              .at = {70, 98, 68, 95, Nearer{3}},
              .on = "spr_sink_door",
              .sound = "key",
              .tap_sound = "wood",
              .remark = "bbt_sink_use_key1",
              .stays = true}},
    .scenery = {{.name = "door",
                 .picture = "cabinet_door",
                 .until = keys,
                 .goes = SwingsOpen(left_edge, "wood_box"),
                 .at = {0, 105, 368, 188, Nearer{1}}},
                {.name = "leaf",
                 .picture = "cabinet_leaf",
                 .after = keys,
                 .comes = OnceItIsOpen(right_edge),
                 .at = {-196, 105, 40, 216}},
                {.name = "key1",
                 .picture = "keyhole_with_key",
                 .after = {"use_key1"},
                 .at = {-70, 98, 68, 95, Nearer{2}}},
                {.name = "key2",
                 .picture = "keyhole_with_key",
                 .after = {"use_key2"},
                 .at = {70, 98, 68, 95, Nearer{2}}}},
};

// The buttons may go in by any order, as none needs another. With all three in, the chest swings
// open, its tap remark ends and the second key can be taken.
const CloseUpRow sailor = {
    .name = "sailor",
    .at = {220, 408, 196, 233},
    .seen = {{.name = "button_1", .after = {"use_button1"}},
             {.name = "button_2", .after = {"use_button2"}},
             {.name = "button_3", .after = {"use_button3"}},
             {.name = "chest_open", .after = buttons}},
    .frame = FrameMode::NotFrame,
    .close_button = Vec{200, -198},
    .size = {540, 480},
    .backdrop = "pictures/places/levelext/booth_sailor.svg",
    .pickups =
        {{.event = "get_pigeon", .at = {-142, -62, 96, Nearer{1}}, .seen_at = {-62, -36, 42, Nearer{1}}},
         {.event = "get_key2", .after = buttons, .at = {0, 154, 68, Nearer{1}}, .seen_at = {0, 76, 30}}},
    .uses = {{.group = {{.event = "use_button1", .at = {-112, 42, 72, Nearer{1}}},
                        {.event = "use_button2", .at = {0, 66, 72, Nearer{1}}},
                        {.event = "use_button3", .at = {112, 42, 72, Nearer{1}}}},
              .sound = "button",
              .tap_sound = "wood",
              .tap_moves = {.things = {"spr_sailor_chest"}},
              .stays_until = {"get_key2", "get_pigeon"}}},
    .taps = {{.object = "spr_sailor_chest",
              .remark = "bbt_sailor_chest",
              .tap_sound = "wood",
              .until = buttons,
              .refuses = {{"inv_key1", "bbt_sailor_chest"}}}},
    .scenery = {{.name = "chest",
                 .until = buttons,
                 .goes = SwingsOpen(upper_edge, "wood_box"),
                 .at = {0, 156, 240, 88, Nearer{2}}}},
};

// The close-ups lean on each other: the pliers from the projector serve at the sink, a button from
// there helps to open the sailor's chest, the key in it helps to open the cabinet, and the lens
// from the cabinet goes back to the projector for the sketch that the safe asks for. A change to
// one condition can therefore block the whole room.
const PlaceTable booth = {
    .closeups = {filmstripprojector, safe_ext, sink, sailor},

    .arrivals = {{.acts = {Music("moment", 26)}}},

    .ways = {{.to = "rm_docks", .at = {62, 366, 130, 328}}},

    .taps = {{.object = "obj_booth_ext_clk_bell",
              .remark = "bbt_booth_ext_bell",
              .tap_sound = "bell",
              .at = {364, 176, 84, 106}}},

    // On the screen behind the projector.
    .scenery = {{.name = "zz_filmstripprojector_numbers",
                 .picture = "picture_blurred",
                 .after = {"use_slide"},
                 .until = {"use_lens"},
                 .at = {787, 169, 142, 98}},
                {.name = "zz_filmstripprojector_numbers2",
                 .picture = "picture_sharp",
                 .after = {"use_lens"},
                 .at = {787, 169, 142, 98, Nearer{1}}}},

    .collectible = "get_collect_item_4_3",
    .collectible_at = {766, 382, 46},
    .morph = "get_collect_morph_item_4_2",
    .morph_at = {716, 556, 50, Nearer{1}},
    .backdrop = "pictures/places/levelext/booth.svg",
    .ambience = {{.track = "harbour"}, {.track = "water", .until = {"use_pliers"}}},
};

// The two keys look alike, and so do their locks. Each turns in the one where the player has put it. A game
// remembers that as soon as the first of them has turned.
class Booth : public StoryRoom {
 public:
  explicit Booth(Story& story) : StoryRoom(story, "rm_booth_ext", booth) {}

  void Init() override {
    StoryRoom::Init();
    // From near, and from the room.
    for (const Object steam : {AddSteam(story_.scene["obj_sink_use_pliers"], {0, 70}, 290),
                               AddSteam(story_.scene["spr_booth_ext_sink_steam"], {0, -20}, 120)}) {
      SpareWeakDevices(story_, story_.scene["rm_booth_ext"], steam);
    }
    // Either key may be the first to turn, so both are listened to, but they share one flag, kept
    // with "use_key1". The second key writes the same value again, since UseItem swaps nothing
    // once a key has turned.
    for (const std::string& key : keys) {
      story_.events.AddSubscriber(key, [this] {
        Value& swapped = story_.progress.StateOf("use_key1")["swapped"];
        // While a game loads, the flag is read and the locks are put as they were; in play it is
        // written instead. The cast to void gives both branches the same type.
        story_.IsLoading() ? SwapLocks(swapped.Flag()) : void(swapped = are_swapped_);
      });
    }
  }

  bool UseItem(const std::string& item, Object dragged) override {
    // Each key has its own event and so its own lock. If the first key is dropped on the other's
    // lock, the locks trade places under it, and StoryRoom::UseItem then finds the right one
    // there. Key 1 dropped at 70, 98 thus brings "obj_sink_use_key1" to that spot. After one key
    // has turned, the lock left over is the right one for the other key.
    const bool is_first = !story_.Done("use_key1") && !story_.Done("use_key2");
    for (const auto& [key, other_lock] :
         {std::pair{"inv_key1", "obj_sink_use_key2"}, std::pair{"inv_key2", "obj_sink_use_key1"}}) {
      if (item != key || !is_first || !story_.LiesOn(dragged, story_.scene[other_lock], true)) continue;
      SwapLocks(!are_swapped_);
    }
    return StoryRoom::UseItem(item, dragged);
  }

 private:
  void SwapLocks(bool swapped) {
    // A swap undoes itself when done twice, so a call that asks for the present state must do
    // nothing. This happens on loading when both keys have turned and each of them reports.
    if (std::exchange(are_swapped_, swapped) == swapped) return;
    for (const char* part : {"obj_sink_use_key", "spr_sink_key"}) {
      const Object one = story_.scene[Join(part, "1")], two = story_.scene[Join(part, "2")];
      const Vec at = one.Position();
      one.SetPosition(two.Position());
      two.SetPosition(at);
    }
    // Seen from the room, the keys trade pictures and not places. Each still appears with its own
    // event, but looks like a key in the lock where it really is.
    const Object one = story_.scene["spr_booth_ext_sink_key_in_1"],
                 two = story_.scene["spr_booth_ext_sink_key_in_2"];
    const std::string picture = one.Picture();
    one.SetPicture(two.Picture());
    two.SetPicture(picture);
  }

  // Tells how the scene stands now, and starts with each lock where the sink's table puts it. Only
  // SwapLocks may change it, or it would no longer agree with the places.
  bool are_swapped_ = false;
};

}  // namespace

std::unique_ptr<Room> MakeBooth(Story& story) {
  return std::make_unique<Booth>(story);
}

}  // namespace wendlecott
