#include "services/diary_pages.h"

#include "interface/ui.h"

namespace wendlecott {

DiaryPages::DiaryPages(Chapter& chapter, Ui& ui, ComplexItems& items) : chapter_(chapter), ui_(ui) {
  ui_.hud.diary.on_show = [&items] { items.HideDeployInv(); };
  ui_.hud.diary_button.on_click = [this] { ui_.hud.diary.DiaryShow(); };
  loaded_ = chapter_.progress_loaded.Subscribe([this] {
    if (ReadDiary(chapter_.progress.Table()).unread) ui_.hud.diary_button.DiarySignal();
  });
}

void DiaryPages::AddPageDiary(int note) {
  if (note <= ReadDiary(chapter_.progress.Table()).written) return;
  Value& record = chapter_.progress.Table().more["diary"];
  record["max"] = note;
  record["new"] = true;
  ui_.hud.diary_button.DiaryWriting();
}

}  // namespace wendlecott
