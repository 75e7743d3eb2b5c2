/*
 * Plays a chapter by hints and, after every twelfth one, saves the profile, damages a copy of it
 * and follows a few hints from there in a second game. The undamaged game then goes on as if
 * nothing had happened. One random generator serves all copies, so a seed repeats the whole run.
 */
#include "story/damage.h"

#include <algorithm>
#include <iterator>
#include <random>

#include "core/names.h"
#include "platform/files.h"
#include "platform/folder.h"
#include "story/hints.h"

namespace wendlecott {

namespace {

// What has happened stays true: any set of events that could not have happened is no game any more.
constexpr std::string_view kept[] = {"done", "start", "chapter", "currentprogress", "gamewin"};

// Records keep their shape and only their fields are damaged. List items are treated first; then
// the list itself, like any plain value, has one chance in four of being replaced by something of
// perhaps another type.
void Damage(Value& value, std::mt19937& random) {
  if (value.IsRecord()) {
    for (auto& [name, field] : value.MakeRecord()) {
      if (std::find(std::begin(kept), std::end(kept), name) == std::end(kept)) Damage(field, random);
    }
    return;
  }
  if (value.IsList()) {
    for (Value& item : value.MakeList()) Damage(item, random);
  }
  if (random() % 4 > 0) return;
  const Value others[] = {-1,   0,   1,    7,       0.5,           1e9,
                          1e18, "x", true, Value(), Value::List{}, Value::Record{{"a", 1}}};
  value = others[random() % std::size(others)];
}

void TryDamaged(StoryPlayer::Wishes wishes, Value record, std::mt19937& random) {
  constexpr int hints = 3;
  // The folder is declared before the player and so outlives the game that uses it.
  const Folder folder;
  wishes.data = folder.path;
  Damage(record["record"], random);
  WriteRecord(folder.path / "profile-1.json", record);
  StoryPlayer player(wishes);
  player.game.profile.gamemode = GameMode::Casual;
  player.Chapter().UpdateGameMode();
  HintFollower follower(player, false);
  for (int i = 0; i < hints && player.Chapter().name == wishes.chapter; ++i) follower.GoOn();
}

}  // namespace

int PlayDamaged(const StoryPlayer::Wishes& wishes, unsigned seed) {
  constexpr int distance = 12;  // hints from one copy to the next
  std::mt19937 random(seed);
  StoryPlayer player(wishes);
  HintFollower follower(player, false);
  int copies = 0;
  for (int step = 1; player.Chapter().name == wishes.chapter; ++step) {
    follower.GoOn();
    // In the credits there is nothing left to play.
    if (step % distance > 0 || player.Chapter().name != wishes.chapter || player.Chapter().rooms.IsGuest())
      continue;
    // Saved first, so that the copy shows the game as it stands after this hint.
    player.game.SaveProfile();
    try {
      TryDamaged(wishes, *ReadRecord(wishes.data / "profile-1.json"), random);
    } catch (const Stuck& stuck) {
      throw Stuck(Join("with damaged record ", std::to_string(copies + 1), ": ", stuck.what()));
    }
    ++copies;
  }
  return copies;
}

}  // namespace wendlecott
