// The empty pool that the detective has fallen into, with all that others have thrown there. Twelve things
// have come apart; what is missing lies in the list and is put back. Then an umbrella makes the ladder long
// enough.
#include "interface/ui.h"
#include "levels/common/motions.h"
#include "levels/common/search_scene.h"
#include "levels/level2/level2.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// Runs a search scene in reverse: twelve pieces wait in a sliding strip and are dragged to their
// places in the picture. Build makes the strip, the hidden finished pieces and the drop targets,
// and Arrange brings them in line with what has been found. Each successful Put records its piece,
// removes the slot and lets MoveUp close the gap. The last one leads back to Arrange, which hands
// the player the umbrella, and UseUmbrella completes the search. The index into pieces is shared
// by slots, names and tasks.
constexpr int window = 5;  // pieces in view
// Both the distance between slots and the side of a piece's touch area, so neighbours meet without
// overlapping.
constexpr double step = 100;
constexpr double piece_size = 74;
// Shorter than put_time, so a piece is fully visible well before it comes to rest.
constexpr double appear_time = 0.3;
constexpr double put_time = 0.7;
constexpr double slide_time = 0.6;

// The umbrella, on the ladder's last rung.
constexpr Vec hooked = {760, 292};
constexpr double hooked_angle = 0.14;
constexpr double hook_time = 1.2;

// In the order of the list. Each slides into its place from a little way off.
struct Piece {
  // Also the name of the finished object in the scene and of the search task; UseOf and ItemOf
  // build the target's and the list item's names from it.
  const char* name;
  // Offset from the final place where the slide begins; {0, 0} makes the scissors fade in on the
  // spot.
  Vec from;
  const char* sound;
};
// Keep the size equal to the number of rows: a missing row would be filled with zeros and leave a
// null name.
constexpr std::array<Piece, 12> pieces = {{{"boatflag", {-50, -20}, "paper"},
                                           {"picture", {10, -20}, "wood"},
                                           {"horse", {0, -40}, "wood"},
                                           {"plate", {0, -40}, "stone"},
                                           {"flower", {0, -70}, "bush"},
                                           {"scissors", {0, 0}, "metal"},
                                           {"dollhead", {-50, -20}, "insert"},
                                           {"lockkey", {40, -70}, "key"},
                                           {"hammer", {-10, -20}, "insert"},
                                           {"amulet", {-20, 0}, "stone"},
                                           {"cover", {0, -60}, "metal_small"},
                                           {"harpoon", {-70, 0}, "wood"}}};

// The hint's area is a small part of the target's, x 721 to 791 within 686 to 826, and marks the
// spot at the ladder's lower end.
const SearchSceneTable pool = {
    .name = "swimmingpool",
    .host = "rm_backyard",
    .greeting = "bbt_phrase_after_opn_swimmingpool",
    .backdrop = "pictures/places/level2/swimmingpool.svg",
    .props = {{.name = "use_umbrella", .at = {756, 185, 140, 190}},
              {.name = "use_umbrella_hint", .at = {756, 256, 70, 34}}},
    .has_way_back = false,
    .barred = {"backyard", "gloomystreet"},
    .ambience = {"pool"},
};

class SwimmingPool : public SearchScene {
 public:
  explicit SwimmingPool(Story& story) : SearchScene(story, pool) {}

  bool EndsItself() override {
    story_.ui.films.show_hud(false);  // a film follows at once
    return SearchScene::EndsItself();
  }

 private:
  void Build() override {
    list_ = story_.scene.Add({.name = "obj_swimmingpool_pieces"});
    list_.Add({.kind = Kind::Text, .at = {0, -40}, .text = "str_swimmingpool_pieces", .style = theme::label});
    const Object strip = list_.Add({.name = "obj_swimmingpool_taskpanel_objects", .at = {0, 16}});
    // Cuts the strip to 500 by 100, so slots beyond the fifth exist but aren't seen.
    strip.SetCrop(Rect::Centred({window * step, step}));
    for (std::size_t i = 0; i < pieces.size(); ++i) AddPiece(strip, i);

    const Object place = Get("use_umbrella"), ladder = Get("ladder").SetInput(false);
    story_.ShowCursorOver(place, Cursor::Use);
    place.On(Touch::Press, [this, ladder] { Tap(ladder, "bbt_swimmingpool_use_umbrella", "wood"); });
    Get("use_umbrella_hint").SetInput(false);
    // The umbrella is in the picture from the start, but takes no input until Arrange finds every
    // piece in place.
    MakeTool(Get("umbrella").SetInput(false), Cursor::Get, [this] { return UseUmbrella(); });
  }

  static std::string UseOf(std::size_t i) { return Join("use_", pieces[i].name); }
  static std::string ItemOf(std::size_t i) { return Join("itm_swimmingpool_", pieces[i].name); }
  bool IsPut(std::size_t i) const { return IsFound(UseOf(i)); }

  // It lies in a slot of its own, which moves up, so it always finds back.
  void AddPiece(Object strip, std::size_t i) {
    slots_[i] = strip.Add({});
    const Object item = slots_[i].Add({.name = ItemOf(i),
                                       .kind = Kind::Picture,
                                       .size = {piece_size, piece_size},
                                       .area = Rect::Centred({step, step}),
                                       .picture = Get(pieces[i].name).Picture()});
    MakeTool(item, Cursor::Get, [this, i] { return Put(i); });
    Get(pieces[i].name).SetInput(false).SetAlpha(0);
    const Object place = Get(UseOf(i));
    // What the piece belongs to stays when its place is gone.
    place.Parent().Add({.kind = Kind::Picture,
                        .at = place.Position(),
                        .size = place.Size(),
                        .depth = place.Depth(),
                        .input = false,
                        .picture = place.Picture()});
    // The target turns invisible but still takes presses; the copy made above is what the player
    // sees.
    place.SetAlpha(0);
    story_.ShowCursorOver(place, Cursor::Use);
    place.On(Touch::Press, [this, i] { story_.rules.remarks.Show(Join("bbt_swimmingpool_", UseOf(i))); });
  }

  void Arrange() override {
    bool is_whole = true;
    for (std::size_t i = 0; i < pieces.size(); ++i) {
      if (!IsPut(i)) {
        is_whole = false;
        continue;
      }
      slots_[i].Delete();
      Get(pieces[i].name).SetAlpha(1);
    }
    if (!is_whole) {
      // Zero seconds puts the slots in place at once, as Build leaves them all at the centre.
      MoveUp(0);
      return ShowInList(list_.Name());
    }
    Get("umbrella").SetInput(true);
    Get("use_umbrella_hint").SetInput(true);
    Ask("str_swimmingpool_umbrella");
  }

  // A piece's place follows from how many still lie before it. Those out of view can't be used yet.
  void MoveUp(double seconds) const {
    int before = 0;
    for (std::size_t i = 0; i < pieces.size(); ++i) {
      if (IsPut(i)) continue;
      // With a window of 5 this gives (before - 2) * 100: the first five lie at -200 to 200, and
      // the sixth at 300 starts just where the crop ends. The halving is in whole numbers, so only
      // an odd window stays centred.
      const double x = (before - (window - 1) / 2) * step;
      const bool in_view = before++ < window;
      story_.scene[ItemOf(i)].SetInput(in_view);
      Get(UseOf(i)).SetInput(in_view);
      // Slots ahead of the gap already stand right and are left alone.
      if (slots_[i].Position().x != x) slots_[i].Animate(Property::X, {{seconds, evenly, x}});
    }
  }

  bool Put(std::size_t i) {
    const Piece& piece = pieces[i];
    const Object item = story_.scene[ItemOf(i)], thing = Get(piece.name);
    if (!item.Hits(Get(UseOf(i)))) return false;
    story_.PlaySound(piece.sound);
    thing.FadeTo(1, appear_time);
    thing.Animate(Property::Position, {{0, evenly, piece.from.x, piece.from.y}, {put_time, evenly, 0, 0}}, {},
                  {.offset = true});
    // Has to come before MoveUp, which skips a piece only once IsPut says so; otherwise it would
    // reach for the item that goes with the deleted slot.
    story_.rules.searches.FindInScene(NameOf(UseOf(i)), piece.name, true);
    slots_[i].Delete();
    MoveUp(slide_time);
    // The umbrella is a thirteenth task but can't be used yet, so a count of 12 means that all
    // pieces are in.
    const bool is_last = story_.rules.searches.FoundCount(search_) == static_cast<int>(pieces.size());
    if (is_last) HoldPlayer(story_, put_time, [this] { Arrange(); });
    return true;
  }

  bool UseUmbrella() {
    const Object umbrella = Get("umbrella");
    if (!umbrella.Hits(Get("use_umbrella"))) return false;
    story_.PlaySound("cloth");
    umbrella.SetInput(false).SetPosition(hooked);
    constexpr double rest = hooked_angle;
    // Swings out around the resting angle: 0.64, -0.16, 0.29 and then 0.14, with 0.4 seconds
    // between them.
    umbrella.Animate(Property::Angle, {{0, softly, rest + 0.5},
                                       {hook_time / 3, softly, rest - 0.3},
                                       {hook_time * 2 / 3, softly, rest + 0.15},
                                       {hook_time, softly, rest}});
    // The find is recorded only after the swing, so that completing the search doesn't cut it
    // short.
    HoldPlayer(story_, hook_time,
               [this] { story_.rules.searches.FindInScene(NameOf("use_umbrella"), "umbrella", true); });
    return true;
  }

  std::vector<SearchTask> Tasks() const override {
    std::vector<SearchTask> tasks;
    for (std::size_t i = 0; i < pieces.size(); ++i) {
      // The name must match the one Put hands to FindInScene. The hint pairs the item in the strip
      // with its target.
      tasks.push_back({.name = pieces[i].name, .hint = {{{ItemOf(i), NameOf(UseOf(i))}}}});
    }
    tasks.push_back({.name = "umbrella", .hint = {{{NameOf("umbrella"), NameOf("use_umbrella_hint")}}}});
    return tasks;
  }

  Object list_;
  // Same index as pieces. A slot is gone once its piece is put, so ask IsPut before using it.
  std::array<Object, pieces.size()> slots_;
};

}  // namespace

std::unique_ptr<Room> MakeSwimmingPool(Story& story) {
  return std::make_unique<SwimmingPool>(story);
}

}  // namespace wendlecott
