/*
 * Lays a search for clues over the picture of a room. The constructor adds the clues as a
 * transparent layer that takes no input, and handlers that bring back an earlier state. GoOn
 * begins with a remark, steps closer and then shows the strip, or shows the strip at once when the
 * search was begun before. PutAway removes the layer after the win and sets the picture back,
 * unless the row keeps its light.
 */
#include "levels/common/room_clues.h"

#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double zoom_time = 0.3;
constexpr double close_scale = 1.05;
constexpr Vec close_place = {-20, -20};
constexpr double clues_depth = 3;  // above the things of the room
constexpr double hidden_alpha = 0.55;
constexpr Vec usual_size = {64, 64};

}  // namespace

// The row is kept by reference, also in the press handlers, so it has to outlive this. room_ and
// picture_ stand before clues_ in the class because clues_ is made from them.
RoomClues::RoomClues(Story& story, const ClueSearchRow& row, const std::string& room)
    : story_(story),
      row_(row),
      room_(GetObjectName(room)),
      begun_(BeginOf(row)),
      win_(WinOf(row)),
      picture_(story.scene[room]),
      clues_(picture_.Add({.name = Join("obj_", room_, "_cluesearchmode"),
                           .depth = clues_depth,
                           .alpha = 0,
                           .input = false})) {
  AddClues();
  story_.rules.steps.AddHint(begun_, {.type = HintType::Click, .room = room});
  story_.rules.steps.AddHint(win_, {.type = HintType::Win, .room = room});
  story_.events.AddSubscriber(
      begun_,
      [this] {
        // No time for the zoom: a search begun earlier is shown as it was left, unless it is won
        // and keeps no light.
        if (row_.keeps_light || !story_.Done(win_)) StepCloser(0);
      },
      room);
  story_.events.AddSubscriber(
      win_,
      [this] {
        const std::string_view search = GetObjectName(win_);
        story_.rules.searches.Restore(search, Tasks());
        for (const ClueRow& clue : row_.clues) {
          if (!story_.rules.searches.IsFound(search, ObjectOf(clue))) continue;
          // The light of a clue starts at alpha 0 in AddClue; here the ones found before get it
          // back.
          story_.scene[Join(ObjectOf(clue), "_light")].SetAlpha(1);
        }
      },
      room);
}

void RoomClues::AddClues() {
  clues_.Add({.name = Join("spr_", room_, "_cluesearchmode_over"),
              .kind = Kind::Picture,
              .at = Screen::middle,
              .size = Screen::wide_size,
              .depth = -1,
              .alpha = 0.4,
              .input = false,
              .picture = "#0c1420"});
  for (const ClueRow& clue : row_.clues) AddClue(clue);
}

void RoomClues::AddClue(const ClueRow& clue) {
  const std::string object = ObjectOf(clue);
  Looks looks = {.name = object,
                 .kind = Kind::Picture,
                 .at = clue.at.at.value_or(Vec()),
                 .size = clue.at.size.x > 0 ? clue.at.size : usual_size,
                 .angle = clue.at.angle,
                 .alpha = hidden_alpha,
                 .picture = std::string(GetObjectName(object))};
  clues_.Add(looks).On(Touch::Press,
                       [this, object, &clue] { story_.rules.searches.FindClue(object, TaskOf(clue), win_); });
  // Once it is found it stays in the light.
  looks.name += "_light";
  looks.alpha = 0;
  looks.input = false;
  clues_.Add(looks).Add(
      {.kind = Kind::Picture, .size = looks.size * 2, .depth = -1, .input = false, .picture = "frame:glow"});
}

void RoomClues::GoOn() {
  if (story_.Done(begun_)) return ShowStrip();
  story_.rules.remarks.Show(Join("bbt_phrase_", GetObjectName(win_)));
  story_.PlaySound("story");
  Perform(story_, row_.shows, [this] {
    story_.PlaySound("zoom_in");
    StepCloser(zoom_time);
    HoldPlayer(story_, zoom_time, [this] {
      // Finished only after the zoom, so a search that is broken off before starts from the remark
      // again.
      story_.Finish(begun_);
      ShowStrip();
      Perform(story_, row_.then);
    });
  });
}

void RoomClues::StepCloser(double seconds) const {
  clues_.SetInput(true).FadeTo(1, seconds);
  picture_.Animate(Property::Position, {{seconds, evenly, close_place.x, close_place.y}});
  picture_.Animate(Property::Scale, {{seconds, evenly, close_scale, close_scale}});
}

std::vector<SearchTask> RoomClues::Tasks() const {
  std::vector<SearchTask> tasks;
  for (const ClueRow& clue : row_.clues) {
    // Only the last task is compared, so clues of one task have to be neighbours in the table:
    // knife, print, print gives knife 1 and print 2, but print, knife, print gives three tasks.
    if (tasks.empty() || tasks.back().name != TaskOf(clue))
      tasks.push_back({.name = TaskOf(clue), .count = 0});
    ++tasks.back().count;
    tasks.back().hint.push_back({.objects = {ObjectOf(clue)}});
  }
  return tasks;
}

void RoomClues::ShowStrip() {
  story_.rules.searches.ShowClues(win_, Tasks());
  story_.audio.PlayMusic("puzzle", Audio::forever);
}

void RoomClues::PutAway() {
  if (row_.keeps_light || !story_.Done(win_) || !clues_) return;
  clues_.Delete();
  // A zoom that still runs would move the picture again, so it is stopped first.
  picture_.Stop(Property::Position).Stop(Property::Scale).SetPosition({}).SetScale(1);
}

}  // namespace wendlecott
