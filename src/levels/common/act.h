// What a scene of the story is told with: films, conversations, closer looks, remarks, goals, music. Rows of
// a place's table list them, and they come one after the other.
//
//   .shows = {Film("park_intro", "story", {ShotOf("park_intro_1"), ShotOf("park_intro_2")}),
//             LookCloser({.at = {512, 330}})},
//   .then = {Music("danger", 79), Lesson("tutorial_page_15"), Goal("enter_mansion")}
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "interface/video_dialog.h"
#include "levels/common/story.h"
#include "services/dialogues.h"

namespace wendlecott {

// One thing that the player sees or hears. A function of the story ends at once; one that also takes a
// callback calls it when the next act may begin.
class Act {
 public:
  template <typename Function>
  requires(!std::is_same_v<std::remove_cvref_t<Function>, Act>) Act(Function function) {
    if constexpr (std::is_invocable_v<Function&, Story&, Callback>) {
      run_ = std::move(function);
    } else {
      takes_time = false;
      run_ = [function = std::move(function)](Story& story, const Callback& end) {
        function(story);
        end();
      };
    }
  }
  void operator()(Story& story, Callback end) const { run_(story, std::move(end)); }

  bool takes_time = true;
  std::string_view told_by = {};  // a "film" or a "conversation", which the player only listens to
  bool hides_room = false;        // from its beginning on

 private:
  std::function<void(Story&, Callback)> run_;
};
using Acts = std::vector<Act>;

// What the player sees first; none when they are over at once.
const Act* FirstSeen(const Acts& acts);

// The acts must outlive the chapter, as those of the tables do.
void Perform(Story& story, const Acts& acts, Callback end = {});

// The sound with which it begins tells what music goes with it: "story", "story_2", "gears", "danger" or
// "danger_2".
Act Film(const std::string& name, std::string sound, std::vector<Shot> shots);
Act Talk(Conversation conversation);

// A line of text, from one time of a scene to the other.
struct Subtitle {
  std::string text = {};
  double from = 0;
  double until = 0;
};

struct Closer {
  Vec at = {};  // of the room; or an object in it
  std::string object = {};
  double scale = 1.2;
  double there = 0.4;  // how long the way takes
  double rests = 1.6;
  double back = 0.4;
  std::vector<std::string> sounds = {};  // beside those of the way
  std::string remark = {};               // when the player is there
  // It is told as a film is, without the buttons and to be skipped, and has such a sound and a voice.
  std::string film = {};
  std::string film_sound = {};
  Subtitle line = {};
};
Act LookCloser(Closer closer);
// The player can do nothing meanwhile.
Act Wait(double seconds);

// Only when all of these have happened: with the last one, whichever that is.
Act OnceAll(std::vector<std::string> done, Act act);

Act Say(std::string remark);
Act PlaySound(std::string sound);
// For so many seconds, or once to its end; the rotation when none is named.
Act Music(std::string piece = "", double seconds = 0);
// The rotation, unless music is playing. There is always some but in films.
void KeepMusic(Story& story);
Act Silence();  // no ambience; the room's own comes back after the scene

// The next act comes when the paper has left. A game that is stopped before forgets it.
Act Goal(std::string goal);
Act GoalDone(std::string goal, std::string next = "none");
Act DiaryPage(int page);
// It waits until nothing else is to be read, also over the end of the program.
Act Lesson(std::string page);

Act GoTo(std::string room);
Act OpenCloseUp(std::string name);  // "roses", as a click on the way to it
Act CloseCloseUp();                 // the next act comes when the room is seen again
// The next chapter begins there.
Act EndChapter(std::string next, std::string room);

}  // namespace wendlecott
