// The detective's diary: a book with two notes on each page, that the story writes one after the other.
#pragma once

#include <vector>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

// What the player's record says about it.
struct DiaryRecord {
  int written = 0;      // the notes from 1 to this one can be read
  int left_page = 0;    // where it was open last; 0 before it was first read
  bool unread = false;  // something was written since
};
DiaryRecord ReadDiary(const ProgressTable& progress);
// The pages that have notes.
int PagesOf(const DiaryRecord& record);
// Where it opens: at the newest note when that is unread.
int LeftPageOf(const DiaryRecord& record);

class Diary : public Widget {
 public:
  explicit Diary(Chapter& chapter) : Widget(chapter, "int_diary") {}

  void Show();  // or closes it, when it is open
  void Hide();
  bool IsClosed() const { return book_.IsClosed(); }
  bool IsMoving() const { return book_.IsMoving(); }

  // Called first at each opening: the close-up of an item must give way.
  Callback on_show;
  Callback on_closed;

 private:
  void Build() override;
  void AddPage(Object pages, int number);
  Object AddArrow(Object book, std::string_view side, int step);
  void Turn(int step);
  void Open(int left_page);

  Transition book_;
  std::vector<Object> pages_;
  std::vector<Object> notes_;
  Object left_;
  Object right_;
  int left_page_ = 0;
  int page_count_ = 0;
};

}  // namespace wendlecott
