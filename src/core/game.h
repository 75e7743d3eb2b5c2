// The whole run of the program: the player's record, and the chapter that is played now.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/profile.h"
#include "platform/platform.h"

namespace wendlecott {

class Chapter;

// A key that jumps to a chapter.
struct DeveloperKey {
  std::string chapter;
  std::string start_room;
  std::string stop_event = {};  // all steps before it are done; with none, nothing is
};

class Game {
 public:
  // Builds the chapter of that name; none when there is no such chapter.
  using Builder = std::function<std::unique_ptr<Chapter>(Game&, const std::string& name)>;

  Game(Platform& platform, Builder builder);
  ~Game();
  Game(const Game&) = delete;
  Game& operator=(const Game&) = delete;

  // The first launch has neither a point nor a parameter and starts the menu.
  void Start(const std::string& point = "", const std::string& parameter = "");
  // Ends the chapter and starts another one as soon as the running callback has returned.
  void SwitchTo(std::string_view chapter, std::string_view parameter = "");
  // Goes on with a record in a game of its own, which nobody sees or plays, up to where the player can act in
  // a place. After the look at that place it is gone. False when the record leads to no place.
  bool LookInto(ProfileState record, const std::function<void(Object place)>& look) const;
  // What the program does last: keeps the charges of the buttons and saves the player's record. False when
  // the disk refused it.
  bool Close();

  Chapter* GetChapter() const { return chapter_.get(); }
  Signal<Chapter&> chapter_started;  // it is loaded, and its first room comes
  Signal<> chapter_ends;             // all of it is still there
  // A chapter was asked for that there isn't; the menu tells it once.
  bool chapter_missing = false;
  // A chapter was asked for before there was any player. It begins when one has given a name.
  std::string chapter_waits;

  // Set by the developer tools.
  std::vector<DeveloperKey> developer_keys;
  // By the number of its key, from 1.
  const DeveloperKey* FindDeveloperKey(int number) const;

  // What this edition calls itself.
  std::string Title() const;

  Platform& platform;

  // The live record. It is the current player's from LoadProfile or AdoptProfile on.
  ProfileState profile;
  // Makes the current player's saved record the live one. False when it can't be read; nothing has changed
  // then.
  bool LoadProfile();
  // A new record in memory that belongs to nobody yet.
  void SetFreshProfile();
  // Gives the live record to the current player and saves it. What could not be read is kept aside.
  void AdoptProfile();
  // False when the disk refused. It is tried again from time to time, and told once.
  bool SaveProfile();
  // Something happened that must not be lost: the record is saved at the end of this frame.
  void SaveSoon() { unsaved_ = true; }
  Signal<> save_refused;

 private:
  void EndFrame();
  void EndChapter();

  Builder builder_;
  std::unique_ptr<Chapter> chapter_;
  Subscription frames_;
  bool switching_ = false;
  std::string wanted_chapter_;
  std::string wanted_parameter_;
  bool unsaved_ = false;
  bool refused_ = false;  // the last save, by the disk
  bool refusal_told_ = false;
  double next_save_ = 0;  // the game's time before which it is not tried again
};

}  // namespace wendlecott
