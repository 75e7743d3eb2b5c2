// The coins: each is a piece of one of four pictures, which the player puts together here.
#include <cmath>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/collection_room.h"
#include "levels/menu/menu_rooms.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr int columns = 4;
constexpr int rows = 2;
constexpr int pieces = columns * rows;  // of each picture
// Whole division, so the number of coins has to be a multiple of 8. Otherwise the last coins would
// get no piece, though Refresh goes through all of them.
constexpr int pages = Collections::coin_count / pieces;

constexpr double side = 156;  // of a piece in its place
constexpr Vec picture_size = {columns * side, rows* side};
constexpr Vec picture_at = {512, 290};
constexpr double loose_scale = 0.6;
constexpr Vec loose_at = {120, 574};
constexpr double loose_distance = 112;
constexpr double reach = 50;  // the pointer may be this far from the middle of the place
constexpr double page_time = 0.3;
constexpr double dragged_depth = 26;
constexpr double shine_time = 2.5;

std::string PieceOf(int coin) {
  return Join("spr_collectibles2_collect", std::to_string(coin));
}
// Coins count from 1, and eight in a row share a picture. Coin 6 is piece 5, in column 1 of row 1,
// so it lies at {512 - 78, 290 + 78} = {434, 368}. The 2. keeps the halves: whole division would
// turn 1.5 columns into 1.
Vec TargetOf(int coin) {
  const int piece = (coin - 1) % pieces;
  return picture_at +
         Vec{(piece % columns - (columns - 1) / 2.) * side, (piece / columns - (rows - 1) / 2.) * side};
}
// Coins 1, 2, 3 and 4 go to spots 1, 4, 7 and 2 of the row, so neighbours in the picture don't lie
// side by side. A factor that shared a divisor with 8 would put two pieces on one spot. Coin 9 has
// the spot of coin 1 again, but on another page.
Vec LooseAt(int coin) {
  constexpr int shuffle = 3;  // has no divisor in common with the number of pieces
  return loose_at + Vec{((coin - 1) * shuffle + 1) % pieces * loose_distance, 0};
}

// Keeps no state of its own. The page and the placed coins are in the profile, Turn and Drop
// change them there, and Refresh sets all objects from that record. After a change to the record,
// Refresh has to run, or the screen shows the old state.
class CoinsRoom : public CollectionRoom {
 public:
  explicit CoinsRoom(Story& story)
      : CollectionRoom(story, {.name = "rm_collectibles2",
                               .heading = "str_collectibles2_heading",
                               .ambience = "cave",
                               .music = "puzzle"}) {}

  void Init() override;
  void PreOpen() override;

 private:
  Value& Record() const { return story_.profile().more["collectibles2"]; }
  Value& RecordOf(int coin) const { return Record()[Join(Collections::coin_event, std::to_string(coin))]; }
  int Page() const { return Record()["current_page"].Whole(1, pages, 1); }
  Object GetPage(int page) const { return scene_[Join("obj_collectibles2_page", std::to_string(page))]; }

  void AddPiece(Object page, int coin);
  void Turn(int way);
  void Drop(int coin);
  // True when the picture on show is whole.
  bool Refresh() const;
  void Shine() const;
};

void CoinsRoom::Init() {
  CollectionRoom::Init();
  room_.Add({.kind = Kind::Picture,
             .at = picture_at,
             .size = picture_size + Vec{16, 16},
             .input = false,
             .picture = "frame:slot"});
  for (int page = 1; page <= pages; ++page) {
    const Object object = room_.Add({.name = Join("obj_collectibles2_page", std::to_string(page))});
    // Numbers run on from page to page: page 2 gets coins 9 to 16. TargetOf, LooseAt and Refresh
    // rely on the same order.
    for (int piece = 1; piece <= pieces; ++piece) AddPiece(object, (page - 1) * pieces + piece);
  }
  room_.Add({.name = "txt_collectibles2_text", .kind = Kind::Text, .at = {512, 494}, .style = theme::label});
  room_.Add({.name = "txt_collectibles2_help", .kind = Kind::Text, .at = {512, 650}, .style = theme::label});
  AddArrow(story_, room_, "obj_collectibles2_btn_lft", {110, picture_at.y}, -1, [this] { Turn(-1); });
  AddArrow(story_, room_, "obj_collectibles2_btn_rgt", {914, picture_at.y}, 1, [this] { Turn(1); });
  story_.ui.hud.coin_popup.on_click = [this] { story_.rules.bonus_rooms.Enter(Name()); };
}

// The whole picture, of which only this piece is seen.
void CoinsRoom::AddPiece(Object page, int coin) {
  const Vec place = TargetOf(coin);
  // An empty slot at depth -1 stays behind the pieces, which Refresh puts at 0 or 1, and marks the
  // place while the piece is absent.
  page.Add({.kind = Kind::Picture,
            .at = place,
            .size = {side - 4, side - 4},
            .depth = -1,
            .alpha = 0.8,
            .input = false,
            .picture = "frame:slot"});
  const Rect area = Rect::Centred({side, side});
  const Object piece = page.Add({.name = PieceOf(coin), .area = area, .draggable = true});
  piece.SetCrop(area);
  // The offset puts the whole picture back where it belongs once the piece is in its place. Coin 1
  // belongs at {278, 212}, so its picture is shifted by {234, 78}, and the crop shows the upper
  // left part of it.
  piece.Add({.kind = Kind::Picture,
             .at = picture_at - place,
             .size = picture_size,
             .input = false,
             .picture = DrawnForMenu(Join("collectibles2_", std::to_string((coin - 1) / pieces + 1)))});

  story_.ShowCursorOver(piece, Cursor::Get);
  piece.On(Touch::DragStart, [this, piece] {
    // Full size lets the piece be compared with its slot, and the depth lifts it above the others.
    // Both are undone by the Refresh in Drop.
    piece.SetScale(1).SetDepth(dragged_depth);
    story_.audio.Play(AudioChannel::Effects, "lift");
  });
  piece.On(Touch::Drop, [this, coin] { Drop(coin); });
}

void CoinsRoom::PreOpen() {
  CollectionRoom::PreOpen();
  // The result is ignored on purpose of the order here: Shine belongs to a drop, and a picture
  // finished earlier shouldn't celebrate again at each opening.
  Refresh();
}

bool CoinsRoom::Refresh() const {
  const int page = Page();
  // The alpha is reset for every page because Turn leaves the old one faded out at 0.
  for (int other = 1; other <= pages; ++other) GetPage(other).SetAlpha(1).Switch(other == page);
  scene_["txt_collectibles2_text"].SetText("str_collectibles2_page",
                                           {std::to_string(page), std::to_string(pages)});
  int placed = 0, loose = 0, elsewhere = 0;  // the last: a page on which a piece waits
  for (int coin = 1; coin <= Collections::coin_count; ++coin) {
    const bool is_placed = RecordOf(coin)["is_used"].Flag();
    // Loose means found but not yet placed. A coin that is neither stays hidden, and only loose
    // ones take input, so a placed piece can't be dragged out again.
    const bool is_loose = !is_placed && story_.rules.collections.HasCoin(coin);
    scene_[PieceOf(coin)]
        .SetVisible(is_placed || is_loose)
        .SetInput(is_loose)
        .SetDepth(is_loose ? 1 : 0)
        .SetPosition(is_placed ? TargetOf(coin) : LooseAt(coin))
        .SetScale(is_placed ? 1 : loose_scale);
    const int own_page = (coin - 1) / pieces + 1;
    // Keeps the first page with a loose piece, and 0 while there is none.
    if (is_loose && elsewhere == 0) elsewhere = own_page;
    // Pieces of all pages have been set by now, but only those of the page on show count for its
    // text and its result.
    if (own_page != page) continue;
    placed += is_placed;
    loose += is_loose;
  }
  const bool is_whole = placed == pieces;
  // The order matters: a whole picture says so even if pieces wait elsewhere, and another page is
  // named only when this one has nothing left to place.
  scene_["txt_collectibles2_help"].SetText(is_whole        ? "str_collectibles2_whole"
                                           : loose > 0     ? "str_collectibles2_help"
                                           : elsewhere > 0 ? "str_collectibles2_elsewhere"
                                                           : "str_collectibles2_missing",
                                           {std::to_string(elsewhere)});
  return is_whole;
}

void CoinsRoom::Shine() const {
  story_.audio.Play(AudioChannel::Effects, "win");
  const Object light = room_.Add({.at = picture_at, .depth = 2, .input = false});
  light.Add({.kind = Kind::Picture, .size = picture_size * 1.3, .alpha = 0.45, .picture = "frame:glow"})
      .SetAdditive(true);
  light.Add({.kind = Kind::Particles, .size = picture_size, .depth = 1});
  // The light belongs to no page and deletes itself when its 2.5 seconds are over, so Shine leaves
  // nothing to clean up.
  light.Animate(
      Property::Alpha,
      {{0, evenly, 0}, {0.4, slowing_down, 1}, {shine_time / 2, evenly, 1}, {shine_time, speeding_up, 0}},
      [light] { light.Delete(); });
}

void CoinsRoom::Turn(int way) {
  const int page = StepAround(Page(), way, pages);
  // Page() still gives the old page here, because the record changes only when the new page has
  // faded in. Until then both are visible and blend into each other.
  GetPage(Page()).FadeTo(0, page_time);
  GetPage(page).SetActive(true).SetVisible(true).SetAlpha(0).FadeTo(1, page_time,
                                                                    story_.locks.Until([this, page] {
                                                                      Record()["current_page"] = page;
                                                                      Refresh();
                                                                    }));
}

void CoinsRoom::Drop(int coin) {
  // Measures from the pointer, not from the middle of the piece. Exactly 50 away already counts as
  // a miss.
  const Vec away = story_.platform.pointer.OnField() - TargetOf(coin);
  if (std::abs(away.x) < reach && std::abs(away.y) < reach) {
    RecordOf(coin)["is_used"] = true;
    story_.audio.Play(AudioChannel::Effects, "coin");
  } else {
    story_.audio.Play(AudioChannel::Effects, "wrong");
  }
  // Runs after a miss too, to send the piece back to its loose spot at its small size. It can't
  // set off Shine then, as the piece just missed keeps the count below 8.
  if (Refresh()) Shine();
}

}  // namespace

std::unique_ptr<Room> MakeCoinsRoom(Story& story) {
  return std::make_unique<CoinsRoom>(story);
}

}  // namespace wendlecott
