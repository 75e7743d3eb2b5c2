// How things answer a hand: every act is seen before its result, and nothing else happens meanwhile.
#pragma once

#include <vector>

#include "levels/common/movement.h"
#include "levels/common/story.h"

namespace wendlecott {

// The player can do nothing for so long, and what he clicks meanwhile waits. Then the story goes on, whatever
// has become of the things.
void HoldPlayer(Story& story, double seconds, Callback end = {});
// The same for the pieces of a board on their way. Both halves of a double click count: they turn a piece
// twice.
void WaitForPieces(Story& story, double seconds, Callback arrived);

// The item slides to its place from where it was dropped, and is seen at work there.
struct AtWork {
  Vec at = {};  // from the middle of the place
  Vec size = {90, 90};
  bool stays = false;  // its own picture is seen there from then on
};
void ShowItemAtWork(Story& story, Object item, Object place, const AtWork& work, Callback end);
// The thing goes as the movement says, or comes back that way. The player's hand is free meanwhile, and the
// close-up stays open until then.
void ComeOrGo(Story& story, Object thing, const Movement& movement, bool comes, Callback end);
// The same while the player watches: the thing opens, and then the story goes on.
void OpenUp(Story& story, Object thing, const Movement& movement, Callback end);
// The thing is lifted and goes.
void LiftAway(Story& story, Object thing, Callback end);
// It slides to another place, and turns on the way.
void Slide(Story& story, Object thing, Vec to, double angle, Callback end = {});
// Two halves part, and what sat between them fades.
void SlideApart(Story& story, const std::vector<std::string>& halves, const std::vector<std::string>& between,
                Callback end);
// The thing breaks in the middle, and its halves go to the sides.
void BreakApart(Story& story, Object thing, Callback end);
// A press on the thing is one on the first of these places that is open; all of a door answers as its lock
// does. When none is, it only moves a little.
void AnswerAs(Story& story, Object thing, std::vector<std::string> places);
// They are seen in this part of their close-up alone: what rises behind a wall, or comes out of it.
void ShowWithin(Rect part, const std::vector<Object>& things);
// It only moves a little, or hops up and down.
void Shake(Story& story, Object thing, Callback end = {});
// What lies on the first of them moves with it.
void ShakeAsOne(Story& story, const std::vector<Object>& things);
void Hop(Story& story, Object thing, Callback end = {});

// A click that changes nothing: a sound, a remark, and the thing moves a little.
void AnswerTap(Story& story, Object thing, std::string_view remark, std::string_view sound);

// The light behind a thing that can be pressed, for LightUp or another way to show it.
Object AddLightBehind(Object thing, std::string name = {});

// The player can carry a thing from its place. It goes back there, unless `use` takes it where it was put
// down. `lifted` is called when it is in the hand.
void MakeDraggable(Story& story, Object thing, Cursor cursor, std::function<bool()> use,
                   Callback lifted = {});

}  // namespace wendlecott
