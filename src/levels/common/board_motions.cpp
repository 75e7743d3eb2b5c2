/*
 * Moves the pieces and boards of puzzles. Turning follows the pointer through drag events until
 * the drop, while changing places and opening run on timed animations. The opening chains two
 * holds: one while the board shrinks, one after the sound has started.
 */
#include "levels/common/board_motions.h"

#include <cmath>
#include <string>

#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr double clicks_per_radian = 7;
constexpr Vec rise = {0, 70};

}  // namespace

void TurnByHand(Chapter& chapter, Object thing, Callback click, Callback let_go) {
  Pointer& pointer = chapter.platform.pointer;
  const auto hand = [&pointer, thing] {
    // The field's y grows downwards, so it is negated for the angle to grow counter-clockwise.
    const Vec arm = pointer.OnField() - thing.OnField();
    return std::atan2(-arm.y, arm.x);
  };
  thing.Stop(Property::Angle);
  // The pointer drags something unseen; the thing itself only turns.
  const Object handle = thing.Parent().Add({.input = false});
  // `from` keeps the difference between thing and hand at the press, so the thing doesn't jump to
  // the pointer. With the thing at 0.5 and the hand at 2.0 it is -1.5; a hand at 2.2 then gives
  // 0.7.
  handle.On(Touch::Drag, [thing, hand, from = thing.Angle() - hand(), click = std::move(click)] {
    const double before = thing.Angle(), now = from + hand();
    thing.SetAngle(now);
    // Clicks when the angle enters another seventh of a radian: from 0.5 to 0.7 the floor goes
    // from 3 to 4. A fast drag over several steps still clicks once.
    if (std::floor(clicks_per_radian * before) != std::floor(clicks_per_radian * now)) click();
  });
  handle.On(Touch::Drop, [let_go = std::move(let_go)](const Object& object) {
    object.Delete();
    let_go();
  });
  pointer.StartDrag(handle);
}

void ChangePlace(Object piece, Vec to, double begin, double unseen) {
  constexpr double rise_time = 0.4;
  const Vec from = piece.Position(), out = from - rise, in = to - rise;
  // With begin 0 and unseen 0.3 the piece is up at 0.4, starts down at 0.7 and lands at 1.1. A
  // second one begun at 0.3 lands at 1.4, which is change_time.
  const double risen = begin + rise_time, falls = risen + unseen;
  // Two keys share the time `falls`: the piece jumps across while its alpha is 0.
  piece.Animate(Property::Position, {{begin, evenly, from.x, from.y},
                                     {risen, evenly, out.x, out.y},
                                     {falls, evenly, out.x, out.y},
                                     {falls, evenly, in.x, in.y},
                                     {falls + rise_time, evenly, to.x, to.y}});
  piece.Animate(Property::Alpha, {{risen - rise_time / 2, evenly, 1},
                                  {risen, evenly, 0},
                                  {falls, evenly, 0},
                                  {falls + rise_time / 2, evenly, 1}});
}

void OpenBoard(Story& story, Object board, double seconds, std::string_view sound, Callback end,
               double opens_for) {
  board.Animate(Property::Scale, {{0, evenly, 1, 1}, {seconds, softly, 0, 0}});
  // The sound is copied into a string, since the view may no longer be valid when the hold ends.
  HoldPlayer(story, seconds, [=, &story, sound = std::string(sound), end = std::move(end)]() mutable {
    story.audio.Play(AudioChannel::Effects, sound);
    HoldPlayer(story, opens_for, std::move(end));
  });
}

}  // namespace wendlecott
