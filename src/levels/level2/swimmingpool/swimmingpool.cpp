// The empty pool that the detective has fallen into, with all that others have thrown there. Twelve things
// have come apart; what is missing lies in the list and is put back. Then an umbrella makes the ladder long
// enough.
#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/common/variant.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

constexpr int window = 5;  // pieces in view
constexpr double step = 100;
constexpr double piece_size = 74;
constexpr double appear_time = 0.3;
constexpr double put_time = 0.7;
constexpr double slide_time = 0.6;

const Place hooked = {774, 250, 116, 116, -0.75};  // the umbrella, on the ladder's last rung
constexpr double hook_time = 1.2;

// In the order of the list. Each slides into its place from a little way off.
struct Piece {
  const char* name;
  Vec from;
  const char* sound;
};
constexpr std::array<Piece, 12> pieces = {{{"boatflag", {-50, -20}, "level2/aud_use_paper_flag"},
                                           {"picture", {10, -20}, "level2/aud_use_photo_to_frame"},
                                           {"horse", {0, -40}, "level2/aud_use_wood_horse"},
                                           {"plate", {0, -40}, "level2/aud_use_tile"},
                                           {"flower", {0, -70}, "level2/aud_use_flower_dirt"},
                                           {"scissors", {0, 0}, "level2/aud_use_metal_med"},
                                           {"dollhead", {-50, -20}, "level2/aud_use_doll_head"},
                                           {"lockkey", {40, -70}, "level2/aud_use_key"},
                                           {"hammer", {-10, -20}, "level2/aud_use_wood_handle"},
                                           {"amulet", {-20, 0}, "level2/aud_use_stone"},
                                           {"cover", {0, -60}, "level2/aud_use_can_cap"},
                                           {"harpoon", {-70, 0}, "level2/aud_use_arrow"}}};

const HoSceneTable pool = {
    .name = "swimmingpool",
    .host = "rm_backyard",
    .backdrop = "pictures/places/level2/swimmingpool.svg",
    .props =
        {
            {"pictures/things/boat_flag.svg", {106.5, 305.7, 57, 57, -0.05}, "boatflag"},
            {"pictures/things/summer_photo.svg", {404, 344, 77.9, 77.9, 0.1}, "picture"},
            {"pictures/things/wooden_horse.svg", {366, 445.3, 139.4}, "horse"},
            {"pictures/things/fish_tile.svg", {305.3, 241.3, 50.4}, "plate"},
            {"pictures/things/pot_flower.svg", {969.3, 514, 76.8}, "flower"},
            {"pictures/things/scissors.svg", {253, 581.8, 79.4}, "scissors"},
            {"pictures/things/doll_head.svg", {506, 444, 80}, "dollhead"},
            {"pictures/things/padlock_key.svg", {885.9, 444.7, 72.2}, "lockkey"},
            {"pictures/things/toy_hammer.svg", {215.8, 351.5, 81.9, 81.9, 0.12}, "hammer"},
            {"pictures/things/sun_amulet.svg", {536, 379.4, 57}, "amulet"},
            {"pictures/things/can_lid.svg", {664, 305.1, 75}, "cover"},
            {"pictures/things/harpoon.svg", {611.3, 565.2, 109.2, 109.2, 0.17}, "harpoon"},
            {"", {82, 372, 150}, "use_boatflag"},
            {"", {404, 344, 118}, "use_picture"},
            {"", {366, 464, 170}, "use_horse"},
            {"", {306, 242, 144}, "use_plate"},
            {"", {968, 546, 128}, "use_flower"},
            {"", {258, 552, 124}, "use_scissors"},
            {"", {506, 484, 138}, "use_dollhead"},
            {"", {858, 448, 164}, "use_lockkey"},
            {"", {212, 352, 128}, "use_hammer"},
            {"", {536, 326, 178}, "use_amulet"},
            {"", {664, 356, 134}, "use_cover"},
            {"", {650, 560, 156}, "use_harpoon"},
            {"pictures/things/pool_ladder.svg", {756, 196, 150, 204}, "ladder"},
            {"", {756, 190, 160, 200}, "use_umbrella"},
            {"", {756, 318, 70, 34}, "use_umbrella_hint"},
            {"🛟", {884, 262, 108}},
            {"🧹", {1050, 330, 170, 170, 0.1}},
            {"🪁", {-40, 250, 130, 130, 0.2}},
            {"🪑", {752, 372, 130, 130, -0.16}},
            {"🧸", {-68, 410, 140, 140, 0.1}},
            {"🎾", {472, 406, 48}},
            {"🏐", {596, 420, 62}},
            {"📻", {876, 366, 84}},
            {"🧢", {548, 236, 84, 84, 0.1}},
            {"🥾", {150, 556, 92, 92, 0.2}},
            {"🤿", {420, 576, 84, 84, -0.2}},
            {"🦆", {580, 532, 84}},
            {"🐌", {714, 470, 56}},
            {"🛞", {1108, 452, 170}},
            {"🪵", {1110, 596, 130, 130, 0.3}},
            {"🏺", {-104, 600, 130, 130, 0.8}},
            {"🩴", {352, 588, 60, 60, 0.5}},
            {"🌂", {752, 560, 116, 116, -0.35}, "umbrella"},
            {"pictures/places/level2/swimmingpool_light.svg", {512, 384, 1366, 768}},
        },
    .has_way_back = false,
    .barred = {"backyard", "gloomystreet"},
    .ambience = {"common/audio/level2/aud_swimmingpool_env"},
};

class SwimmingPool : public HoScene {
 public:
  explicit SwimmingPool(Story& story) : HoScene(story, pool) {}

  void PreOpen() override {
    const bool is_new = !story_.Started(win_);
    HoScene::PreOpen();
    if (is_new && !IsReplay(story_)) story_.rules.captions.ShowBbt("bbt_phrase_after_opn_swimmingpool");
  }

 private:
  void Build() override {
    list_ = story_.scene.Add({.name = "obj_swimmingpool_pieces"});
    list_.Add({.kind = Kind::Text, .at = {0, -40}, .text = "str_swimmingpool_pieces", .style = theme::label});
    const Object strip = list_.Add({.name = "obj_swimmingpool_taskpanel_objects", .at = {0, 16}});
    strip.SetCrop(Rect::Centred({window * step, step}));
    for (std::size_t i = 0; i < pieces.size(); ++i) AddPiece(strip, i);

    const Object place = Get("use_umbrella"), ladder = Get("ladder").SetInput(false);
    story_.ShowCursorOver(place, Cursor::Use);
    place.On(Touch::Press,
             [this, ladder] { Tap(ladder, "bbt_swimmingpool_use_umbrella", "level2/aud_xx_ladder"); });
    Get("use_umbrella_hint").SetInput(false);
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
    story_.ShowCursorOver(place, Cursor::Use);
    place.On(Touch::Press, [this, i] { story_.rules.captions.ShowBbt(Join("bbt_swimmingpool_", UseOf(i))); });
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
      const double x = (before - (window - 1) / 2) * step;
      const bool in_view = before++ < window;
      story_.scene[ItemOf(i)].SetInput(in_view);
      Get(UseOf(i)).SetInput(in_view);
      if (slots_[i].Position().x != x) slots_[i].Animate(Property::X, {{seconds, 0, x}});
    }
  }

  bool Put(std::size_t i) {
    const Piece& piece = pieces[i];
    const Object item = story_.scene[ItemOf(i)], thing = Get(piece.name);
    if (!item.Hits(Get(UseOf(i)))) return false;
    item.SetAlpha(0);
    PlaySfx(piece.sound);
    thing.FadeTo(1, appear_time);
    thing.Animate(Property::Position, {{0, 0, piece.from.x, piece.from.y}, {put_time, 0, 0, 0}}, {},
                  {.offset = true});
    HoldPlayer(story_, put_time, [this, i] {
      story_.rules.searches.HoTaskFind(NameOf(UseOf(i)), pieces[i].name, true);
      slots_[i].Delete();
      if (story_.rules.searches.FoundCount(search_) == static_cast<int>(pieces.size())) return Arrange();
      MoveUp(slide_time);
      HoldPlayer(story_, slide_time);
    });
    return true;
  }

  bool UseUmbrella() {
    const Object umbrella = Get("umbrella");
    if (!umbrella.Hits(Get("use_umbrella"))) return false;
    PlaySfx("level2/aud_use_umbrella");
    umbrella.SetInput(false).SetPosition(*hooked.at);
    const double rest = hooked.angle;
    umbrella.Animate(Property::Angle, {{0, 3, rest + 0.5},
                                       {hook_time / 3, 3, rest - 0.3},
                                       {hook_time * 2 / 3, 3, rest + 0.15},
                                       {hook_time, 3, rest}});
    HoldPlayer(story_, hook_time,
               [this] { story_.rules.searches.HoTaskFind(NameOf("use_umbrella"), "umbrella", true); });
    return true;
  }

  std::vector<HoTask> Tasks() const override {
    std::vector<HoTask> tasks;
    for (std::size_t i = 0; i < pieces.size(); ++i) {
      tasks.push_back({.name = pieces[i].name, .hint = {{{ItemOf(i), NameOf(UseOf(i))}}}});
    }
    tasks.push_back({.name = "umbrella", .hint = {{{NameOf("umbrella"), NameOf("use_umbrella_hint")}}}});
    return tasks;
  }

  Object list_;
  std::array<Object, pieces.size()> slots_;
};

}  // namespace

std::unique_ptr<Room> MakeSwimmingPool(Story& story) {
  return std::make_unique<SwimmingPool>(story);
}

}  // namespace wendlecott
