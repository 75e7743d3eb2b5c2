/*
 * Tells from films, talk, rewards, locks and room changes whose turn it is, and holds back
 * callbacks while the story is told. Look runs every 0.2 seconds by setting its own timer again;
 * it works through the queue first and then sends each_moment.
 */
#include "services/turn.h"

#include <utility>

#include "interface/ui.h"

namespace wendlecott {

Turn::Turn(Chapter& chapter, Ui& ui, const Notes& notes, const Dialogues& dialogues)
    : chapter_(chapter), ui_(ui), notes_(notes), dialogues_(dialogues) {
  ui.dialogs.options.is_busy = [this] { return !IsPlayers(); };
  Look();
}

bool Turn::IsStorys() const {
  return ui_.films.IsPlaying() || dialogues_.IsTalking() || ui_.reward.IsShown();
}

bool Turn::IsPlayers() const {
  return !IsStorys() && !chapter_.locks.IsLocked() && !chapter_.rooms.IsSwitching();
}

bool Turn::IsNobodys(std::string_view closeup) const {
  return IsPlayers() && !chapter_.platform.pointer.Dragged() && chapter_.closeups.Current() == closeup &&
         !ui_.CloserOfTop(notes_.Closer()) && !ui_.remark_bar.IsUp();
}

void Turn::WhenNobodyTells(Callback begin) {
  if (!IsStorys()) return begin();
  waiting_.push_back(std::move(begin));
}

void Turn::Look() {
  constexpr double moment = 0.2;
  chapter_.timers.Delay(moment, [this] { Look(); });
  // Asked again before each callback, since one may start a film that the rest must wait for.
  while (!waiting_.empty() && !IsStorys()) {
    // Taken out before the call, because the callback may add to waiting_ itself.
    const Callback next = std::move(waiting_.front());
    waiting_.erase(waiting_.begin());
    next();
  }
  each_moment.Send();
}

}  // namespace wendlecott
