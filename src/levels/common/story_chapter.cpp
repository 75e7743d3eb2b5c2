/*
 * Builds a chapter from its table and keeps it running. Start lists the steps, makes the items and
 * places, has the plan completed, fills the bar and then loads the player's record. After that,
 * signals drive it: loaded progress sets up the items, each moved_on redraws the badges, and an
 * item dropped from the bar comes to UseItem.
 */
#include "levels/common/story_chapter.h"

#include <algorithm>

#include "core/names.h"
#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

StoryChapter::StoryChapter(Game& its_game, const ChapterTable& table, void (*add_guest_rooms)(Story&))
    : Story(its_game, table.name), table_(table), add_guest_rooms_(add_guest_rooms) {
  audio.rotation_pieces = table.music_tracks;
  ui.hud.inventory.on_use = [this](const std::string& item, Object dragged) {
    return UseItem(item, dragged);
  };
  // The subscription is made before items_ exists; Start fills items_ before it calls Load.
  loaded_ = progress_loaded.Subscribe([this] { items_->Init(); });
  moved_ = moved_on.Subscribe([this] { UpdateBadges(); });
  walking_ = rooms.moving.Subscribe([this](const std::string& next) {
    if (IsLoading() || rooms.IsGuest()) return;  // nobody walks to the extras and back
    const std::string_view kind = GetObjectPrefix(next);
    PlaySound(kind == "ho" ? "search_start" : kind == "mg" ? "puzzle_start" : "walk");
  });
}

void StoryChapter::Start(const std::string& parameter) {
  for (const std::string& event : table_.steps) progress.steps.push_back({event});
  for (const std::string& begun : {Join("beg_", name), Join("opn_", GetObjectName(table_.start_room))}) {
    if (StepOf(begun)) plan.AddWay({.event = begun, .room = table_.start_room});
  }
  ui.hud.map.SetAtlas(table_.map);
  ui.AddAllBut(table_.has_diary ? std::vector<Widget*>()
                                : std::vector<Widget*>{&ui.hud.diary_button, &ui.hud.diary});
  items_ = table_.items(*this);
  for (const auto make : table_.places) rooms.Define(make(*this));
  // The plan is completed after the places are made, because a StoryRoom adds itself to the plan
  // in its constructor. SetItems then reads the item names from the plan, so it has to follow.
  for (const std::string& mistake : plan.Complete(progress.steps)) platform.log.Mistake(mistake);
  SetItems();
  add_guest_rooms_(*this);
  audio.PlayMusic();  // until the first place has its own
  Load(table_.type, table_.start_room, parameter);
  UpdatePerformanceMode();
  ui.objective.Update();
}

void StoryChapter::SetItems() {
  rules.puzzles.items = items_.get();
  for (const CloseUpRow& row : items_->Table().closeups) complex_items_.push_back(Join("inv_", row.name));
  for (const std::string& item : plan.Items()) {
    const bool is_complex =
        std::find(complex_items_.begin(), complex_items_.end(), item) != complex_items_.end();
    ui.hud.inventory.DefineItem(item, GetObjectName(item), is_complex);
  }
}

bool StoryChapter::UseItem(const std::string& item, Object dragged) {
  if (!rules.turn.IsPlayers()) return true;  // it goes back without a word
  if (auto* room = dynamic_cast<StoryRoom*>(rooms.OnScreen()); room && room->UseItem(item, dragged))
    return true;
  return items_->UseItem(item, dragged);
}

void StoryChapter::UpdateBadges() const {
  const std::vector<const Step*> open = rules.steps.OpenSteps();
  for (const std::string& item : complex_items_) {
    // An item gets the plus when an open step has it as its gate and the item needed there, if
    // there is one, is in the bar.
    const bool can_act = std::any_of(open.begin(), open.end(), [&](const Step* step) {
      const HintRecord* hint = rules.steps.HintOf(step->event);
      return hint->gate == item && (hint->inv_obj.empty() || ui.hud.inventory.Has(hint->inv_obj));
    });
    ui.hud.inventory.SetBadge(item, can_act ? Badge::Plus : Badge::PlusNoact);
  }
}

}  // namespace wendlecott
