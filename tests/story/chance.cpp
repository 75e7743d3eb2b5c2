#include "story/chance.h"

#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double pauses[] = {0, 0.02, 0.05, 0.1, 0.2, 0.4, 0.7, 1.5};

}  // namespace

// Rather on something that answers than on the bare ground.
Vec ChancePlayer::AnyPlace() {
  Vec place;
  for (int look = 0; look < 8; ++look) {
    place = {-170.0 + Whole(1364), Whole(768) * 1.0};
    const Object taker = player_.platform.scene.TakerAt(place);
    if (taker.Draggable() || taker.Get(Touch::Press)) break;
  }
  return place;
}

void ChancePlayer::Drag() {
  Pointer& pointer = player_.platform.pointer;
  pointer.MoveTo(AnyPlace());
  pointer.Press();
  for (int moves = 1 + Whole(4); moves > 0; --moves) {
    pointer.MoveTo(AnyPlace());
    player_.platform.Advance(pauses[Whole(5)]);
  }
  if (Whole(8) > 0) pointer.Release();  // or the button stays down
}

void ChancePlayer::Act() {
  Pointer& pointer = player_.platform.pointer;
  const int what = Whole(20);
  if (what < 12) {
    pointer.Click(AnyPlace());
    if (Whole(3) == 0) {  // and once more, before anything has come to rest
      player_.platform.Advance(pauses[Whole(6)]);
      pointer.Click(pointer.OnField());
    }
  } else if (what < 16) {
    Drag();
  } else if (what < 19) {
    for (int presses = 1 + Whole(3); presses > 0; --presses) {
      pointer.button_pressed.Send(Button::Escape);
      player_.platform.Advance(pauses[Whole(4)]);
    }
  } else {
    pointer.LeaveWindow();
  }
  player_.platform.Advance(pauses[Whole(static_cast<int>(std::size(pauses)))]);
}

// What a person puts down, closes or leaves who wants to go on. False when there is nothing.
bool ChancePlayer::PutAwaySomething() {
  Pointer& pointer = player_.platform.pointer;
  if (pointer.Dragged()) {
    pointer.MoveTo(StoryPlayer::beside_all);
    pointer.Drop();
    return true;
  }
  Story& chapter = player_.Chapter();
  if (!chapter.ui.CloserOfTop(chapter.rules.notes.Closer()) && !chapter.rooms.IsGuest()) return false;
  pointer.button_pressed.Send(Button::Escape);
  return true;
}

void ChancePlayer::ComeToRest() {
  constexpr int patience = 200;
  Platform& platform = player_.platform;
  if (platform.pointer.IsPressed()) platform.pointer.Release();
  for (int tries = 0; tries < patience; ++tries) {
    platform.Advance(0.7);
    if (PutAwaySomething()) continue;
    player_.Settle();
    if (!PutAwaySomething()) return;
  }
  throw Stuck("what is open can't be closed");
}

}  // namespace wendlecott
