#include "services/remarks.h"

#include "core/names.h"
#include "interface/ui.h"

namespace wendlecott {

namespace {

constexpr int remarks = 4;

}  // namespace

Remarks::Remarks(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {
  ui_.hud.inventory.on_wrong_use = [this] { RefuseItem(); };
  ui_.hud.inventory.on_pull_item = [this] { Show("bbt_opens_by_click"); };
  const auto leave = [this] { ui_.remark_bar.Hide(); };
  moves_.push_back(chapter.rooms.leaving.Subscribe([leave](const std::string&) { leave(); }));
  moves_.push_back(chapter.closeups.opening.Subscribe([this, leave](const CloseUps::Opening&) {
    if (!chapter_.platform.pointer.WasKept()) leave();  // it may have come just now
  }));
  moves_.push_back(ui_.hud.item_panel.opening.Subscribe(leave));
  ui_.films.on_begin = leave;
  ui_.hud.task_panel.on_show = leave;
  ui_.hud.task_mini_panel.on_show = leave;
}

void Remarks::Show(std::string_view text_id) {
  if (Allows(chapter_.profile(), Help::Remarks)) ui_.remark_bar.Show(text_id);
}

void Remarks::RefuseItem() {
  Value& last = chapter_.profile().more["wrongapply"]["bbt_wrongapply"];
  const int before = last.Whole(1, remarks, 0);
  // One of the others: from the last one on, around the circle.
  const int remark = before == 0 ? chapter_.platform.random.Whole(1, remarks)
                                 : (before + chapter_.platform.random.Whole(0, remarks - 2)) % remarks + 1;
  last = remark;
  Show(Join("bbt_wrongapply_", std::to_string(remark)));
  chapter_.audio.Play(AudioChannel::Effects, "wrong");
}

}  // namespace wendlecott
