#include "levels/level1/items/button_puzzle.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr Vec cell_places[] = {{-122, 0}, {0, 0}, {124, 0}, {-122, -122}, {0, -122}, {123, -121}, {0, 124}};
constexpr Vec clasp_size = {400, 400};
constexpr double button_size = 86;
constexpr Vec corner = {-43, -41};
constexpr double slide_time = 0.4;
constexpr double skip_pause = 0.7;
constexpr double open_time = 0.4;
constexpr const char* slide_sound = "common/audio/level1/aud_chip_replace";
constexpr const char* open_sound = "common/audio/level1/aud_open_wallet";

}  // namespace

void ButtonPuzzle::Build(Object parent) {
  clasp_ = parent;
  TextStyle number = theme::button;
  number.size = 44;
  number.color = theme::ink;
  AddPicture(parent, "pictures/things/wallet_clasp.svg", {}, clasp_size);
  // Each cell says in its corner which button belongs there; the seventh stays free.
  for (int cell = 0; cell < ButtonBoard::buttons; ++cell) {
    parent.Add({.kind = Kind::Text,
                .at = cell_places[cell] + corner,
                .depth = 1,
                .plain_text = std::to_string(cell + 1),
                .style = theme::button});
  }
  for (int button = 1; button <= ButtonBoard::buttons; ++button) {
    const Object object = parent.Add({.name = Join("spr_wallet_mmg_part", std::to_string(button)),
                                      .kind = Kind::Picture,
                                      .size = {button_size, button_size},
                                      .depth = 2,
                                      .picture = "pictures/things/clasp_button.svg",
                                      .on_press = [this, button] { Click(button); },
                                      .on_enter = [this] { story_.SetCursor(Cursor::Hand); },
                                      .on_leave = [this] { story_.SetCursor(Cursor::Default); }});
    object.Add({.kind = Kind::Text, .depth = 1, .plain_text = std::to_string(button), .style = number});
    buttons_[static_cast<std::size_t>(button)] = object;
  }
}

void ButtonPuzzle::Load(const Value& saved) {
  board_.Load(saved);
  PlaceAll();
}

void ButtonPuzzle::PlaceAll() const {
  for (int button = 1; button <= ButtonBoard::buttons; ++button) {
    buttons_[static_cast<std::size_t>(button)].SetPosition(cell_places[board_.CellOf(button)]);
  }
}

void ButtonPuzzle::Slide(int button, int cell, Callback end) const {
  const Vec to = cell_places[cell];
  buttons_[static_cast<std::size_t>(button)].Animate(Property::Position, {{slide_time, 3, to.x, to.y}},
                                                     std::move(end));
}

void ButtonPuzzle::Click(int button) {
  if (!board_.Push(button)) return;
  story_.locks.Lock(true);
  story_.audio.PlayAudio(AudioChannel::Sfx, slide_sound);
  Slide(button, board_.CellOf(button), [this] {
    story_.locks.Lock(false);
    board_.IsSolved() ? OpenClasp() : moved();
  });
}

void ButtonPuzzle::OpenClasp() const {
  story_.locks.Lock(true);
  story_.audio.PlayAudio(AudioChannel::Sfx, open_sound);
  clasp_.Animate(Property::Scale, {{0, 0, 1, 1}, {open_time, 0, 0, 0}}, [this] {
    story_.locks.Lock(false);
    solved();
  });
}

void ButtonPuzzle::Reset() {
  board_.Reset();
  PlaceAll();
  moved();
}

void ButtonPuzzle::Skip() {
  story_.locks.Lock(true);
  story_.audio.PlayAudio(AudioChannel::Sfx, slide_sound);
  for (int button = 1; button <= ButtonBoard::buttons; ++button) Slide(button, button - 1);
  story_.timers.DelayFunc(skip_pause, [this] { OpenClasp(); });
}

}  // namespace wendlecott
