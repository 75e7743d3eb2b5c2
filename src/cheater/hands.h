// The hands of a player who finds things where they are on the screen: single acts with the pointer, and what
// to do next. Nothing here waits; who plays with them does.
#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "cheater/cheater.h"
#include "services/hints.h"

namespace wendlecott {

// What to do next: press a thing, or drag it to another one. Without a thing the game has to move first,
// unless the player has arrived or an obstacle stands in the way.
struct Move {
  Object thing = {};
  Object target = {};
  bool arrived = false;
  std::string obstacle = {};
};

class Hands {
 public:
  explicit Hands(Game& game) : game_(game) {}
  Story& Chapter() const { return StoryOf(game_); }

  // A point of the field where a press reaches the object, if there is one.
  std::optional<Vec> PointOn(Object object) const;
  // Why there is none.
  std::string ObstacleOn(Object object) const;
  // These two answer false when the object is out of reach.
  bool Press(Object object) const;
  // The thing stays in the hand, over that place.
  bool TakeTo(Object thing, Vec place) const;

  // Presses whatever asks for a click before the game goes on: films, conversations, tips, rewards, offers.
  bool Answer() const;
  // Whether the game does something that the player has to wait for, or to answer.
  bool IsBusy() const;

  // The next press towards a room and a close-up in it, or towards a complex item "deploy_inv_<item>". The
  // way leads through gates, as far as they can be seen to be open.
  Move Towards(std::string_view room, std::string_view closeup) const;
  // The same for an item in the bar, until it can be taken.
  Move TowardsItem(std::string_view item) const;

  // What the search on the screen asks for next.
  Move NextFind() const;
  // The event of the search or puzzle on the screen; empty when there is none.
  std::string OpenSearch() const;
  std::string OpenPuzzle() const;

  // The nearest step that a hint shows; none when there is none but these.
  const HintRecord* NextHint(const std::set<std::string, std::less<>>& but = {}) const;
  // What the hint for a step shows from here: `is_step` when it is the step itself, else a part of the way.
  struct Shown {
    Move move;
    bool is_step = false;
    std::string travel = {};  // the hint offers to travel to this room; the move is the way on foot
  };
  Shown Follow(const HintRecord& hint) const;

 private:
  Object Find(std::string_view name) const { return Chapter().scene.Find(name); }
  Move Reach(std::string_view name) const;
  Move TowardsRoom(std::string_view room) const;
  Whereabouts Here() const;

  Game& game_;
};

}  // namespace wendlecott
