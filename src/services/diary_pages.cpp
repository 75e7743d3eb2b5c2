/*
 * Keeps the number of the last note written, with a flag for a new one, and joins the diary, its
 * button and the item panel through callbacks.
 */
#include "services/diary_pages.h"

#include "interface/ui.h"

namespace wendlecott {

DiaryPages::DiaryPages(Chapter& chapter, Ui& ui, ComplexItems& items) : chapter_(chapter), ui_(ui) {
  ui_.hud.diary.on_show = [&items] { items.Close(); };
  ui_.hud.diary_button.on_click = [this] { ui_.hud.diary.Show(); };
  loaded_ = chapter_.progress_loaded.Subscribe([this] {
    if (ReadDiary(chapter_.progress.Table()).unread) ui_.hud.diary_button.Shine();
  });
}

void DiaryPages::Add(int note) {
  // When 5 is written, Add(3) and Add(5) change nothing.
  if (note <= ReadDiary(chapter_.progress.Table()).written) return;
  Value& record = chapter_.progress.Table().more["diary"];
  record["max"] = note;
  record["new"] = true;
  ui_.hud.diary_button.Write();
}

}  // namespace wendlecott
