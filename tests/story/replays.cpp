/*
 * Walks a player through the two lists of the mystery room and plays each entry to a win twice.
 * PlayAll opens a list and gives each entry its running number; Play then goes through Begin,
 * Leave and Win, which act by presses on scene objects. A check that fails throws Stuck, which
 * ends the whole run. The running number is also how many secret names the profile must hold after
 * the win, so the run needs a profile that starts with none.
 */
#include "story/replays.h"

#include "core/names.h"
#include "platform/window/window.h"
#include "story/solutions.h"

namespace wendlecott {

namespace {

class Guest {
 public:
  explicit Guest(const StoryPlayer::Wishes& wishes) : player_(wishes), pictures_(wishes.pictures) {
    if (!pictures_.empty()) window_ = std::make_unique<Window>(player_.platform);
  }

  int PlayAll() {
    int count = 0;
    for (const auto& [list, replays] : {std::pair{"ho", 13}, std::pair{"mg", 12}}) {
      EnterMysteryRoom();
      Press(Join("obj_mysteryroom_button_", list));
      for (int i = 0; i < replays; ++i) {
        // The number runs on across the lists: 1 to 13 for "ho", 14 to 25 for "mg".
        Play(++count);
        Press("obj_mysteryroom_button_arrow_right");
      }
    }
    return count;
  }

 private:
  void EnterMysteryRoom() {
    player_.game.SwitchTo("menu", "mysteryroom");
    player_.Settle();
  }

  void Press(const std::string& name) {
    player_.Press(player_.platform.scene[name]);
    player_.Settle();
  }

  void Play(int wins) {
    Begin();
    const std::string replay = player_.Chapter().rooms.Current();
    try {
      if (window_) window_->SavePicture(pictures_ / Join(replay, ".png"));
      if (IsSearch()) FindOne();
      const std::size_t found = Found();
      Leave();
      Begin();
      Expect(Found() == found, "the finds are lost when the player comes back");
      Win(wins);
      Begin();
      Expect(Found() == 0, "it doesn't begin anew after a win");
      // The same number as for the first win, because winning a replay again must not add a second
      // name.
      Win(wins);
    } catch (const Stuck& stuck) {
      if (window_) window_->SavePicture(pictures_ / "stuck.png");
      throw Stuck(Join(replay, ": ", stuck.what()));
    }
  }

  void Begin() {
    Press("obj_mysteryroom_button_play");
    Expect(player_.Chapter().IsReplay(), "the replay doesn't begin");
  }

  void Leave() { Press("obj_replay_leave"); }

  void Win(int wins) {
    // Read before solving, since the win changes the current room.
    const std::string name(GetObjectName(player_.Chapter().rooms.Current()));
    if (IsSearch()) {
      player_.Search(Join("win_", name));
    } else {
      const auto solution = Solution::All().find(std::string(WithoutReplay(name)));
      Expect(solution != Solution::All().end(), "nobody knows how to solve it");
      solution->second(player_);
    }
    // The way back may take several rounds. After 20 the wait ends and the next check throws.
    for (int wait = 0; wait < 20 && player_.Chapter().IsReplay(); ++wait) player_.Settle();
    Expect(player_.Chapter().rooms.Current() == "rm_mysteryroom", "the win doesn't lead back");
    const Value& names = player_.game.profile.more["achievements"]["count"]["secret_names"];
    Expect(names.Items().size() == static_cast<std::size_t>(wins), "the win doesn't count once");
  }

  void FindOne() {
    const std::size_t before = Found();
    for (int tries = 0; tries < 20 && Found() == before; ++tries) {
      player_.SearchOnce();
      player_.Settle();
    }
    Expect(Found() > before, "nothing can be found");
  }

  bool IsSearch() { return player_.Chapter().rooms.Current().starts_with("ho_"); }
  std::size_t Found() {
    const std::string win = Join("win_", GetObjectName(player_.Chapter().rooms.Current()));
    return std::as_const(player_.Chapter().progress.StateOf(win))["found"].Items().size();
  }
  void Expect(bool holds, const char* otherwise) {
    if (!holds) throw Stuck(otherwise);
  }

  StoryPlayer player_;
  const std::filesystem::path pictures_;
  // Null when no picture folder was wished for, so each use tests it. Declared after player_, it
  // is destroyed before the platform it was built on.
  std::unique_ptr<Window> window_;
};

}  // namespace

int PlayReplays(const StoryPlayer::Wishes& wishes) {
  return Guest(wishes).PlayAll();
}

}  // namespace wendlecott
