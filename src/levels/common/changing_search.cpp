/*
 * Runs a search whose stage follows from how many tasks are found: first the plain things, then
 * the changing ones, then the last task under a cover. Build prepares the pictures, Arrange sets
 * up the stage that is due, and Found calls it again when a find changes what is asked for. The
 * order of the task table decides which task belongs to which stage.
 */
#include "levels/common/changing_search.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr double change_time = 0.5;

}  // namespace

// With the tasks cup, key, morph1, morph2, coin first_count_ is 2, and the loops over changing
// things take the indexes 2 and 3. The last task is left out of them.
ChangingSearch::ChangingSearch(Story& story, const SearchSceneTable& table, std::string cover,
                               std::optional<PictureStrip::Look> strip)
    : SearchScene(story, table),
      cover_(std::move(cover)),
      look_(strip),
      first_count_(static_cast<std::size_t>(std::ranges::find(table.tasks, "morph1") - table.tasks.begin())) {
}

void ChangingSearch::Build() {
  if (look_) {
    std::vector<std::string> things;
    for (std::size_t i = 0; i < first_count_; ++i) things.push_back(NameOf(table_.tasks[i]));
    strip_ = std::make_unique<PictureStrip>(story_, search_, std::move(things), *look_);
  }
  // Two pictures lie on one spot. At first the thing looks as it always did.
  for (std::size_t i = first_count_; i < table_.tasks.size() - 1; ++i) {
    // Input stays off until the second stage; Arrange reads it to tell whether a thing has started
    // to change. The "_next" object only lends its picture and size plays no part.
    const Object thing = Get(table_.tasks[i]).SetInput(false), next = Get(Join(table_.tasks[i], "_next"));
    // The order of the two children matters: KeepChanging takes child 0 as the usual look and
    // child 1 as the other.
    AddPicture(thing, thing.Picture(), {}, thing.Size());
    AddPicture(thing, next.Picture(), {}, thing.Size(), 0);
    thing.SetPicture("");
    next.Delete();
  }
  Get(cover_).SetInput(false);
}

void ChangingSearch::Arrange() {
  if (AskForLast(Join("str_", table_.name, "_", Last()))) return Get(cover_).Delete();
  if (FoundCount() < first_count_) {
    if (!strip_) return;  // their names stand in the list
    strip_->Show();
    return ShowInList(strip_->Name());
  }
  for (std::size_t i = first_count_; i < table_.tasks.size() - 1; ++i) {
    const Object thing = Get(table_.tasks[i]);
    // A thing with input on is already changing. Starting it again would run two chains of fades
    // on the same pictures.
    if (IsFound(table_.tasks[i]) || thing.Input()) continue;
    KeepChanging(thing.SetInput(true));
  }
  AskForChanging();
}

void ChangingSearch::AskForChanging() const {
  Ask(Join("str_", table_.name, "_morph"), {std::to_string(LeftBeforeLast())});
}

void ChangingSearch::Found(const std::string& task) {
  if (task == Last()) return;
  // The count includes this find. With first_count_ 2, the first find updates the strip and
  // returns; the second waits for the strip to fade before the changing things start.
  const std::size_t found = FoundCount();
  if (strip_ && found <= first_count_) strip_->Found(NameOf(task));
  if (found < first_count_) return;
  // The last picture is seen to go.
  if (strip_ && found == first_count_)
    return HoldPlayer(story_, PictureStrip::fade_time, [this] { Arrange(); });
  if (LeftBeforeLast() > 0) return Arrange();
  // The request is brought up to date before the cover goes. Arrange asks for the last thing only
  // when TakeCover has ended.
  AskForChanging();
  TakeCover(Get(cover_), [this] { Arrange(); });
}

// Shows one of the two pictures for a while, and then the other, as long as the thing is there.
void ChangingSearch::KeepChanging(Object thing, bool is_first) const {
  if (!thing) return;
  // The usual look stays for 1.5 to 3 seconds, the other for 2 to 6.
  const double wait = story_.platform.random.Whole(is_first ? 15 : 20, is_first ? 30 : 60) / 10.0;
  const std::vector<Object> pictures = thing.Children();
  const auto fade = [&](Object picture, double from, Callback end) {
    picture.Animate(Property::Alpha,
                    {{0, evenly, from}, {wait, evenly, from}, {wait + change_time, evenly, 1 - from}},
                    std::move(end));
  };
  fade(pictures[0], is_first ? 1 : 0, {});
  // Both fades take equally long, so only one carries the callback; with two, each round would
  // start two more.
  fade(pictures[1], is_first ? 0 : 1, [this, thing, is_first] { KeepChanging(thing, !is_first); });
}

}  // namespace wendlecott
