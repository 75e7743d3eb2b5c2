#include "levels/common/small_search.h"

#include "core/names.h"

namespace wendlecott {

SmallSearch::SmallSearch(Story& story, const Site& site, const Corner& corner, Presence& presence,
                         Callback ended)
    : story_(story),
      corner_(corner),
      place_(site.CloseUpOf(corner.name)),
      win_(Join("win_", corner.name)),
      things_(ThingsOf(Row(), corner)) {
  for (const SearchThing& thing : things_) {
    presence.Add(thing.object, {.after = Row().after});
    story_.scene[thing.object].On(Touch::Press, [this, &thing] { Find(thing); });
  }
  if (Row().strip > 0) {
    std::vector<std::string> objects;
    for (const SearchThing& thing : things_) objects.push_back(thing.object);
    strip_ = std::make_unique<PictureStrip>(story_, corner.name, std::move(objects),
                                            PictureStrip::Look{.window = Row().strip});
  }
  CloseUpHooks& hooks = *site.HooksOf(corner.name);
  hooks.Open = [this, open = hooks.Open] {
    if (open) open();
    GoOn();
  };
  hooks.MiniHoComplete = [this] { story_.rules.achievements.PassingHoWin(corner_.name); };
  hooks.MiniHoClosed = [this, ended = std::move(ended)] {
    story_.moved_on.Send();
    ended();
    Perform(story_, Row().then);
  };
  // What was found is gone after a load.
  story_.events.AddSubscriber(
      win_, [this] { story_.rules.searches.ProcessHoStart(corner_.name); }, place_);
  if (Row().gives.empty()) return;
  const std::string reward = corner.Thing("win");
  story_.scene[reward].Switch(false);
  story_.events.AddSubscriber(win_, [this, reward] {
    if (story_.Done(win_)) story_.ui.hud.inventory.InventoryItemAdd(Row().gives, reward);
  });
}

void SmallSearch::GoOn() {
  if (!story_.IsDue(win_) || story_.Done(win_)) return;
  Searches& searches = story_.rules.searches;
  if (!story_.Started(win_)) searches.InitHo(corner_.name);
  std::vector<HoTask> tasks;
  for (const auto& [task, object] : things_) {
    tasks.push_back({.name = task, .hint = {{.objects = {object}, .subroom = place_}}});
  }
  searches.TaskMiniPanelShow(place_, std::move(tasks), Row().list_at, {strip_ ? 0.0 : 220.0, 0});
  if (!strip_) return;
  strip_->Show();
  story_.ui.hud.task_mini_panel.ShowPictures(strip_->Name());
}

void SmallSearch::Find(const SearchThing& thing) {
  story_.rules.searches.MiniHoTaskFind(thing.object, thing.task, place_);
  if (!strip_) return;
  strip_->Found(thing.object);
  story_.locks.Lock(true);
  story_.timers.DelayFunc(PictureStrip::fade_time, [this] { story_.locks.Lock(false); });
}

}  // namespace wendlecott
