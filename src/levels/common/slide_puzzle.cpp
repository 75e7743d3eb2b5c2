/*
 * Draws a sliding board on its lid and turns presses into moves. The board changes first and the
 * pieces then glide to the cells that it names, so the picture follows the rules and never decides
 * them. A skip goes the same way with the solved order, and both end in EndMove.
 */
#include "levels/common/slide_puzzle.h"

#include <utility>

#include "core/names.h"
#include "interface/kit.h"
#include "interface/theme.h"

namespace wendlecott {

namespace {

constexpr double slide_time = 0.4;
constexpr double number_size = 0.5;  // of its piece
constexpr double glow = 1.7;

}  // namespace

SlidePuzzle::SlidePuzzle(Story& story, SlideBoard board, const SlideLooks& looks)
    : BoardPuzzle(story, std::move(board)), looks_(looks) {}

void SlidePuzzle::Build(Object parent) {
  lid_ = parent;
  AddPicture(lid_, looks_.board, {}, Vec{1, 1} * looks_.board_size);
  for (int piece = 1; piece <= Board().Count(); ++piece) {
    // Printed on the board itself: cell 0 shows 1, cell 1 shows 2, and so on. The last cell gets
    // no number, since it must end up free.
    lid_.Add({.kind = Kind::Text,
              .at = looks_.cells[static_cast<std::size_t>(piece - 1)] + looks_.mark,
              .depth = 1,
              .plain_text = std::to_string(piece),
              .style = theme::button});
    AddPiece(piece);
  }
}

void SlidePuzzle::AddPiece(int piece) {
  TextStyle number = theme::button;
  number.size = looks_.piece_size * number_size;
  number.color = theme::ink;
  const std::string name = Join(looks_.name, std::to_string(piece));
  const Vec size = Vec{1, 1} * looks_.piece_size;
  const Object object = lid_.Add({.name = name, .depth = 2, .area = Rect::Centred(size)});
  // The light is wider than its piece and takes no input, so the pointer can't enter the piece by
  // way of its glow.
  const Object light = object.Add({.name = Join(name, "_add"),
                                   .kind = Kind::Picture,
                                   .size = size * glow,
                                   .alpha = 0,
                                   .input = false,
                                   .picture = "frame:glow"});
  AddPicture(object, looks_.piece, {}, size);
  object.Add({.kind = Kind::Text, .plain_text = std::to_string(piece), .style = number});
  object.On(Touch::Press, [this, piece] { Press(piece); });
  // Only what can move answers the pointer.
  object.On(Touch::Enter, [this, piece, light] {
    if (!Board().CanSlide(piece)) return;
    light.SetAlpha(1);
    story_.SetCursor(Cursor::Hand);
  });
  object.On(Touch::Leave, [this, light] {
    light.SetAlpha(0);
    story_.SetCursor(Cursor::Default);
  });
  // Piece() looks at index piece - 1, so pieces must be added in the order of their numbers.
  pieces_.push_back(object);
}

void SlidePuzzle::Draw() {
  for (int piece = 1; piece <= Board().Count(); ++piece) Piece(piece).SetPosition(PlaceOf(piece));
}

// Goes to the cell that the board names now, so the board must have changed before this is called.
void SlidePuzzle::Slide(int piece) const {
  const Vec to = PlaceOf(piece);
  Piece(piece).Animate(Property::Position, {{slide_time, softly, to.x, to.y}});
}

void SlidePuzzle::Press(int piece) {
  if (!Board().Slide(piece)) return;
  story_.audio.Play(AudioChannel::Effects, looks_.slide_sound);
  Slide(piece);
  EndMove(slide_time);
}

void SlidePuzzle::Skip() {
  story_.audio.Play(AudioChannel::Effects, looks_.slide_sound);
  Board().Solve();
  for (int piece = 1; piece <= Board().Count(); ++piece) Slide(piece);
  EndMove(looks_.skip_time);
}

void SlidePuzzle::GiveWay(Callback end) {
  OpenBoard(story_, lid_, looks_.fold_time, looks_.open_sound, std::move(end), looks_.opening_time);
}

}  // namespace wendlecott
