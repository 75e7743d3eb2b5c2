#include "services/map_marks.h"

#include <cstdlib>

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

std::map<std::string, Waiting> FindWaiting(const std::vector<Step>& steps,
                                           const std::vector<const Step*>& open_steps,
                                           const std::function<bool(int)>& has_coin) {
  std::map<std::string, Waiting> rooms;
  for (const Step& step : steps) {
    Waiting& waiting = rooms[step.room];
    if (step.event.starts_with(Collections::coin_event)) {
      waiting.coin |= !has_coin(std::atoi(step.event.c_str() + Collections::coin_event.size()));
    }
  }
  for (const Step* step : open_steps) rooms[step->room].task = true;
  rooms.erase("");  // steps inside complex items are nowhere on the map
  return rooms;
}

MapMarks::MapMarks(Chapter& chapter, Ui& ui, Steps& steps, Collections& collections, ComplexItems& items,
                   BonusRooms& bonus_rooms)
    : chapter_(chapter), ui_(ui), steps_(steps), collections_(collections), items_(items) {
  ui_.hud.map_button.on_click = [this] { Click(); };
  ui_.hud.map.on_bonus_room = [&bonus_rooms](const std::string& room) { bonus_rooms.Enter(room); };
}

void MapMarks::Visit(std::string_view location) {
  ui_.hud.map.Visit(location);
}

void MapMarks::Bar(std::string_view location, bool barred) {
  ui_.hud.map.Bar(location, barred);
}

void MapMarks::MarkTasks() {
  const bool collectors = chapter_.platform.options.collectors;
  const auto has_coin = [&](int coin) { return !collectors || collections_.HasCoin(coin); };
  for (const auto& [room, waiting] : FindWaiting(chapter_.progress.steps, steps_.OpenSteps(), has_coin)) {
    ui_.hud.map.MarkTask(GetObjectName(room), waiting.task);
    ui_.hud.map.MarkCollectible(GetObjectName(room), waiting.coin);
  }
}

void MapMarks::Click() {
  chapter_.audio.Play(AudioChannel::Effects, "page");
  chapter_.closeups.CloseAll();
  items_.Close();
  MarkTasks();
  ui_.hud.map.Show();
}

}  // namespace wendlecott
