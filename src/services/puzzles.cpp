#include "services/puzzles.h"

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

Puzzles::Puzzles(Chapter& chapter, Ui& ui, PlayClock& clock) : chapter_(chapter), ui_(ui), clock_(clock) {
  Hud& hud = ui.hud;
  hud.info_button.rules_text = [this] { return RulesText(); };
  hud.info_button.on_info = [this] { ClickInfo(); };
  hud.info_button.on_reset = [this] { ClickReset(); };
  hud.skip_button.on_click = [this] { ClickSkip(); };
  // What is said on the way to a mini-game stays to be read there.
  leaving_ = chapter.rooms.leaving.Subscribe([this](const std::string& room) {
    const bool is_puzzle = GetObjectPrefix(room) == "mg";
    ui_.remark_bar.StandBelow(is_puzzle && !chapter_.progress.IsDone(Join("win_", GetObjectName(room))));
  });
  chapter.answers.skip_charge = [&hud] { return hud.skip_button.GetTime(); };
}

std::string Puzzles::Current() const {
  return current_mg_.empty() ? std::string(GetObjectName(chapter_.rooms.Current())) : current_mg_;
}

std::string Puzzles::RulesText() const {
  return Join("ifo_", WithoutReplay(Current()));
}

void Puzzles::Enter(std::string_view name) {
  // A mini-game of its own has its own sound.
  if (!name.empty()) chapter_.audio.Play(AudioChannel::Effects, "puzzle_start");
  current_mg_ = name.empty() ? GetObjectName(chapter_.rooms.Current()) : name;
  clock_.Start(current_mg_);
  const std::string win = Join("win_", current_mg_);
  Value& record = chapter_.progress.StateOf(win);
  if (!chapter_.progress.IsStarted(win)) {
    chapter_.progress.SetStarted(win);
    record["skiptimer"] = 1;
  }
  ShowButtons(true);
  ui_.hud.skip_button.Reload(record["skiptimer"].Number());
}

void Puzzles::Leave(std::string_view name) {
  const std::string puzzle(name.empty() ? GetObjectName(chapter_.rooms.Current()) : name);
  if (puzzle != current_mg_) return;
  clock_.Stop(puzzle);
  // The replays have no skip button.
  if (ui_.hud.skip_button.IsAdded()) {
    chapter_.progress.StateOf(Join("win_", puzzle))["skiptimer"] = ui_.hud.skip_button.GetTime();
  }
  ShowButtons(false);
  current_mg_.clear();
}

void Puzzles::ShowButtons(bool shown) {
  Hud& hud = ui_.hud;
  hud.inventory.KeepAway("puzzle", shown);
  ui_.remark_bar.StandBelow(shown);  // the board must be seen
  if (shown) {
    hud.hint_button.Hide();
    hud.info_button.Show();
    hud.skip_button.Show();
  } else {
    hud.info_button.Hide();
    hud.skip_button.Hide();
    hud.hint_button.Show();
    ui_.text_dialog.Hide();  // it may show the rules
  }
}

void Puzzles::Tell(void (Room::*what)(std::string_view win_event)) {
  Room* owner = ui_.hud.item_panel.Current().empty() ? chapter_.rooms.OnScreen() : items;
  if (owner) (owner->*what)(Join("win_", Current()));
}

void Puzzles::ClickInfo() {
  ui_.text_dialog.Show(RulesText());
  chapter_.audio.Play(AudioChannel::Effects, "window_open");
}

void Puzzles::ClickReset() {
  chapter_.audio.Play(AudioChannel::Effects, "whoosh");
  Tell(&Room::Reset);
}

void Puzzles::ClickSkip() {
  if (!Allows(chapter_.profile(), Help::Skip)) return ui_.text_dialog.Show("str_skip_hardcore");
  if (!ui_.hud.skip_button.IsCharged()) return ui_.text_dialog.Show("hnt_not_ready");
  chapter_.audio.Play(AudioChannel::Effects, "whoosh");
  // Some achievements are only for those who did without.
  chapter_.progress.StateOf(Join("win_", Current()))["skip_clk"] = true;
  if (chapter_.IsReplay()) chapter_.progress.Table().more["hint_clk"] = true;
  ui_.hud.skip_button.Spend();
  ui_.IgnoreLateSkips();
  Skip();
}

}  // namespace wendlecott
