// A visit to one place of a chapter: all that must have happened before its win has happened. Played with the
// pointer, where the things are on the screen.
#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <string_view>

#include "interface/ui.h"
#include "levels/chapters.h"
#include "levels/common/story.h"
#include "platform/folder.h"
#include "services/rules.h"

namespace wendlecott {

class Visit {
 public:
  // Takes two launches: the first only makes the steps known, so that what the win needs can be
  // set done and saved with the room, and the second starts the chapter from that profile. With a
  // win that no step has, the chapter is left at its beginning.
  Visit(std::string chapter, std::string_view place, std::string_view win) : chapter_(std::move(chapter)) {
    Launch();
    game_->Start(chapter_);  // the steps are known now
    platform_->Advance(1);
    SetNeedsDone(win);
    GetStory().progress.Table().currentroom = place;
    game_->SaveProfile();
    // Without closing, since the profile has just been saved by hand.
    Reload(false);
  }
  ~Visit() {
    // This makes each test that uses a Visit fail on a mistake in the log, even if its own checks
    // pass.
    EXPECT_EQ(platform_->log.Mistakes(), std::vector<std::string>{});
    game_.reset();
  }

  // Ends the program and starts it again.
  void Reload(bool close = true) {
    if (close) game_->Close();
    // The game goes before the platform it was made on.
    game_.reset();
    platform_.reset();
    Launch();
    game_->Start(chapter_);
    platform_->Advance(1.5);
  }

  // What this and Get return belongs to the running game, so fetch it again after a Reload.
  Story& GetStory() { return StoryOf(*game_); }
  Object Get(std::string_view name) { return platform_->scene[name]; }
  const std::string& Room() { return GetStory().rooms.Current(); }
  bool Done(std::string_view event) { return GetStory().Done(event); }
  Inventory& Bar() { return GetStory().ui.hud.inventory; }
  void Wait(double seconds) { platform_->Advance(seconds); }

  void Click(Vec place, double seconds = 1.2) {
    platform_->pointer.Click(place);
    Wait(seconds);
  }
  void Click(std::string_view object, double seconds = 1.2) { Click(Get(object).OnField(), seconds); }
  void Drag(Vec from, Vec to, double seconds = 1.2) {
    Pointer& pointer = platform_->pointer;
    pointer.MoveTo(from);
    pointer.Press();
    pointer.MoveTo(to);
    pointer.Release();
    Wait(seconds);
  }
  void Drag(std::string_view object, std::string_view target, double seconds = 1.2) {
    // Both places are read before the pointer moves, so a target that shifts during the drag is
    // not followed.
    Drag(Get(object).OnField(), Get(target).OnField(), seconds);
  }
  void OpenCloseUp(std::string_view closeup) {
    GetStory().closeups.Open(closeup);
    Wait(1);
  }
  // From the bar, which shows the item first.
  void Use(std::string_view item, std::string_view place, double seconds = 1.2) {
    Bar().Open();
    Bar().BringIntoView(item);
    Wait(1);
    Drag(item, place, seconds);
  }

 private:
  void Launch() {
    Options options;
    // The folder stays the same over all launches, which is how a profile outlives a Reload.
    options.data = folder_.path;
    options.seed = 1;
    platform_ = std::make_unique<Platform>(options);
    game_ = std::make_unique<Game>(*platform_, MakeChapter);
    // Only the first launch finds no profile and makes one; later ones load what was saved.
    if (platform_->profiles.Current().empty()) {
      platform_->profiles.Add("Ada");
      game_->AdoptProfile();
      game_->profile.more["see_tutorial"]["state"]["no"] = -1;  // no tips
    } else {
      game_->LoadProfile();
    }
  }
  // Works backwards through the needs: if the win needs A and A needs B, both are set done but the
  // win is not. A need is set done before its own needs are followed, and done ones are skipped,
  // so shared needs are handled once.
  void SetNeedsDone(std::string_view event) {
    for (const Step& step : GetStory().progress.steps) {
      if (step.event != event) continue;
      for (const std::string& need : step.needs) {
        if (GetStory().Done(need)) continue;
        GetStory().progress.SetDone(need);
        SetNeedsDone(need);
      }
    }
  }

  // Declared first and so destroyed last, after the game and the platform that use it.
  Folder folder_;
  std::string chapter_;
  std::unique_ptr<Platform> platform_;
  std::unique_ptr<Game> game_;
};

}  // namespace wendlecott
