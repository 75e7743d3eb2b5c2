// Plays the game as a person would: with the pointer alone, at the places where the things are on the screen.
#pragma once

#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "cheater/hands.h"

namespace wendlecott {

// Something could not be done; the text says what and why.
struct Stuck : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Keeps the mistakes of a game's log when the game ends, however it ends.
class MistakeKeeper {
 public:
  explicit MistakeKeeper(const Log& log) : log_(log) {}
  ~MistakeKeeper() { All().insert(log_.Mistakes().begin(), log_.Mistakes().end()); }

  // Of all games that were played until now.
  static std::set<std::string>& All() {
    static std::set<std::string> all;
    return all;
  }

 private:
  const Log& log_;
};

class StoryPlayer {
 public:
  struct Wishes {
    std::filesystem::path data;  // the player's folder
    std::string chapter = "level1";
    bool collectors = true;
    GameMode mode = GameMode::Casual;
    std::filesystem::path pictures = {};  // where pictures are saved, if at all
    bool sounds = false;                  // tells each sound that is heard
    bool hasty = false;                   // clicks everything twice
    bool quick = false;                   // clicks before a close-up is fully there
  };
  // A new player begins the chapter; one who is known goes on.
  explicit StoryPlayer(const Wishes& wishes);

  // Goes where a thing is, through gates, close-ups and item panels.
  void GoTo(std::string_view room, std::string_view closeup);
  void Click(std::string_view object);
  void Drop(std::string_view item, std::string_view target);
  // Finds what the list of a search asks for until it is won.
  void Search(std::string_view win);
  // One press or one drop of it.
  void SearchOnce();
  // Waits for the skip button and presses it.
  void SkipPuzzle();
  // Does what the hint button would show now, and nothing else: one press, one drop, or a part of the way
  // there. The answer tells which step was hinted at; it is empty when there is none.
  std::string FollowHint();

  // Moves of a puzzle: a press on a thing, and a thing dragged to another or by a way on the screen.
  void Press(Object object);
  void Drag(Object thing, Object target);
  void DragBy(Object thing, const std::vector<Vec>& way);

  // Lets everything that runs by itself end, and answers what asks: films, conversations, tips, rewards.
  void Settle();
  bool IsDone(std::string_view event) { return Chapter().Done(event); }

  // The bar, what is seen of the room, and what takes the pointer.
  std::vector<std::string> Look();

  Story& Chapter() { return StoryOf(game); }
  double Time() const { return platform.scene.Now(); }

  Platform platform;
  const MistakeKeeper mistakes{platform.log};
  Game game;
  const Hands hands{game};

  static constexpr Vec beside_all = {-165, 5};  // nothing lies there

 private:
  const bool hasty_;
  const bool quick_;

  Object Find(std::string_view name);
  // A point where a press reaches the object.
  Vec PointOn(Object object);
  // Leaves the close-up and comes back, knowing where the thing lies.
  void PressOnTheWay(Object object);
  // Presses what comes next until the player has arrived.
  void GoOn(const std::function<Move()>& next);
};

}  // namespace wendlecott
