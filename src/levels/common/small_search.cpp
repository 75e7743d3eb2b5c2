/*
 * Runs a search inside a close-up, from its first opening to the reward. The constructor connects
 * it once: things and covers get their presses, and opening the close-up, progress in the story
 * and a load all lead back here. GoOn starts or resumes the search when it is due. A press on a
 * thing reports the find to the rules' searches, and a press on a cover slides it away. Whether
 * something is still covered is asked of those searches each time, so no second record of it is
 * kept here.
 */
#include "levels/common/small_search.h"

#include <algorithm>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

SmallSearch::SmallSearch(Site& site, const Corner& corner)
    : story_(site.story), corner_(corner), place_(site.SearchIn(corner.name)), win_(corner.SearchWin()) {
  // "ho_key" gives the task "key", but its object is still named after the whole entry "ho_key".
  for (const std::string& thing : Row().things)
    things_.push_back({thing.starts_with("ho_") ? thing.substr(3) : thing, corner.NameOf(thing)});
  site.AddHint(corner, win_, HintType::Win);
  for (const SearchThing& thing : things_) {
    site.presence.Add(thing.object, {.after = Row().after},
                      Row().in_sight ? Presence::Kind::Sleeper : Presence::Kind::Thing);
    // The press keeps a reference into things_, so that list must not change once this loop has
    // begun.
    story_.scene[thing.object].On(Touch::Press, [this, &thing] { Find(thing); });
  }
  for (const CoverRow& cover : Row().covers) {
    // A cover that is itself searched for already has its press as a thing, and goes away by being
    // found.
    if (SearchedCover(cover)) continue;
    const std::string object = corner.NameOf(cover.name);
    site.presence.Add(object, {.after = Row().after});
    story_.scene[object].On(Touch::Press, [this, &cover] { SlideAway(cover); });
  }
  if (Row().strip > 0) {
    std::vector<std::string> objects;
    for (const SearchThing& thing : things_) objects.push_back(thing.object);
    strip_ = std::make_unique<PictureStrip>(story_, corner.name, std::move(objects),
                                            PictureStrip::Look{.window = Row().strip});
    strip_->is_free = [this](std::string_view object) {
      const auto thing = std::ranges::find(things_, object, &SearchThing::object);
      return thing == things_.end() || !IsCovered(thing->task);
    };
  }
  const std::string in_list = Join("obj_", corner.name, "_taskpanel");
  if (story_.platform.strings.Has(TextForAll())) {
    line_ = story_.scene.Add({.name = in_list, .input = false})
                .Add({.kind = Kind::Text, .style = theme::Wrapped(theme::label, 180)});
  }
  if (Row().pictures) {
    sheet_ =
        story_.scene.Add({.name = in_list, .kind = Kind::Picture, .input = false, .picture = "frame:paper"});
    for (const SearchThing& thing : things_) AddPicture(sheet_, story_.scene[thing.object].Picture(), {}, {});
  }
  CloseUpHooks& hooks = site.HooksOf(corner.name);
  Append(hooks.Open, [this] { GoOn(); });
  // Progress made elsewhere can make the search due while its close-up is already open, so it must
  // not wait for the next opening.
  listens_ = story_.moved_on.Subscribe([this, &site] {
    if (site.IsOpen(corner_.name)) GoOn();
  });
  hooks.AllFound = [this] { story_.rules.achievements.SearchWon(corner_.name); };
  hooks.RewardTaken = [this, &site] {
    story_.moved_on.Send();
    site.Check(corner_);
    Perform(story_, Row().then);
  };
  // What was found is gone after a load.
  story_.events.AddSubscriber(
      win_,
      [this] {
        // The searches must be restored first, because ArrangeCovers asks them which covers are
        // away.
        story_.rules.searches.Restore(corner_.name, Tasks());
        ArrangeCovers();
      },
      place_);
  if (Row().gives.empty()) return;
  const std::string reward = corner.NameOf("win");
  story_.scene[reward].Switch(false);
  story_.events.AddSubscriber(win_, [this, reward] {
    if (story_.Done(win_)) story_.ui.hud.inventory.Add(Row().gives, reward);
  });
}

void SmallSearch::GoOn() {
  if (!story_.IsDue(win_) || story_.Done(win_)) return;
  Searches& searches = story_.rules.searches;
  // When the list already shows this search, another call, such as one from moved_on, changes
  // nothing.
  if (story_.ui.hud.task_mini_panel.IsShown() && searches.SmallSearch() == win_) return;
  if (!story_.Started(win_)) searches.StartAnew(corner_.name);
  ArrangeCovers();
  searches.ShowSmallList(place_, Tasks(), Row().list_at, strip_ ? Vec{0, 350} : Vec{220, 0});
  AskForTheRest();
  if (sheet_) story_.ui.hud.task_mini_panel.ShowSheet(sheet_.Name());
  if (!strip_) return;
  strip_->Show();
  story_.ui.hud.task_mini_panel.ShowPictures(strip_->Name());
}

void SmallSearch::AskForTheRest() const {
  if (!line_) return;
  // With five things and two of them found, the text is given 3.
  const int left = static_cast<int>(things_.size()) - story_.rules.searches.FoundCount(corner_.name);
  line_.SetText(TextForAll(), {std::to_string(left)});
  story_.ui.hud.task_mini_panel.ShowPictures(line_.Parent().Name());
}

// Puts the covers over a thing before the thing in its hints: a key under one cover gets two
// entries, first the cover and then the key.
std::vector<SearchTask> SmallSearch::Tasks() const {
  std::vector<SearchTask> tasks;
  for (const auto& [task, object] : things_) {
    SearchTask entry = {.name = task};
    for (const CoverRow& cover : Row().covers) {
      const bool lies_over = std::find(cover.over.begin(), cover.over.end(), task) != cover.over.end();
      const SearchThing* searched = SearchedCover(cover);
      if (lies_over) {
        entry.hint.push_back(
            {.objects = {searched ? searched->object : corner_.NameOf(cover.name)}, .closeup = place_});
      }
    }
    entry.hint.push_back({.objects = {object}, .closeup = place_});
    tasks.push_back(std::move(entry));
  }
  return tasks;
}

const SmallSearch::SearchThing* SmallSearch::SearchedCover(const CoverRow& cover) const {
  const auto thing = std::find_if(things_.begin(), things_.end(),
                                  [&](const SearchThing& other) { return other.task == cover.name; });
  return thing == things_.end() ? nullptr : &*thing;
}

// A searched cover is away once it has been found. Any other is away once the first thing under it
// is unmarked, the same one that SlideAway unmarks, so its list of things must not be empty.
bool SmallSearch::IsAway(const CoverRow& cover) const {
  const Searches& searches = story_.rules.searches;
  const SearchThing* thing = SearchedCover(cover);
  return thing ? searches.IsFound(corner_.name, thing->object)
               : searches.IsUnmarked(corner_.name, cover.over.front());
}

// One cover still in place is enough: a thing under two covers stays covered until both are away.
bool SmallSearch::IsCovered(std::string_view task) const {
  return std::any_of(Row().covers.begin(), Row().covers.end(), [&](const CoverRow& cover) {
    return !IsAway(cover) && std::find(cover.over.begin(), cover.over.end(), task) != cover.over.end();
  });
}

void SmallSearch::SlideAway(const CoverRow& cover) {
  const Object object = story_.scene[corner_.NameOf(cover.name)];
  // Must come before the motion ends, since ArrangeCovers then deletes the cover only if IsAway
  // holds for it.
  story_.rules.searches.Unmark(corner_.name, cover.over.front());
  story_.PlaySound("chip_slide");
  object.FadeTo(0, 0.4);
  Slide(story_, object.SetInput(false), object.Position() + cover.slides, object.Angle(),
        [this] { ArrangeCovers(); });
}

void SmallSearch::ArrangeCovers() const {
  if (Row().covers.empty()) return;
  for (const CoverRow& cover : Row().covers) {
    if (!SearchedCover(cover) && IsAway(cover)) story_.scene.Find(corner_.NameOf(cover.name)).Delete();
  }
  // The strip asks is_free, which leads back to IsCovered. Without a strip the things themselves
  // lose their input while something lies over them.
  if (strip_) return strip_->Show();
  for (const SearchThing& thing : things_) story_.scene.Find(thing.object).SetInput(!IsCovered(thing.task));
}

void SmallSearch::Find(const SearchThing& thing) {
  // The find is reported first, because both the count of what is left and the state of the covers
  // are read from the searches.
  story_.rules.searches.FindInCloseUp(thing.object, thing.task, place_);
  AskForTheRest();
  if (!strip_) return ArrangeCovers();
  strip_->Found(thing.object);
}

}  // namespace wendlecott
