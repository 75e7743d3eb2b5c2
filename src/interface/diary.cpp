/*
 * Shows the notes written so far as a book of two facing pages, and keeps the place where it lies
 * open in the player's progress table. Build makes all pages and notes once, hidden; Show reads
 * the record, reveals the written notes and picks the left page. From then on Open decides which
 * pages and arrows can be seen, and Turn plays the movement between two openings and ends in Open.
 * Odd pages lie on the left and even ones on the right, and left_page_ is 0 while nothing is
 * written.
 */
#include "interface/diary.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 1;
constexpr double turn_time = 0.3;  // each half of the way

constexpr int notes_on_page = 2;
constexpr Vec middle = Screen::middle;
constexpr Vec cover_size = {1000, 728};
constexpr Vec page_size = {470, 690};
constexpr double text_width = 376;
constexpr double note_height = 318;
constexpr double first_note = -312;  // the upper edge
constexpr double number_height = 322;
constexpr Vec arrow_at = {464, 322};
constexpr Vec coffee_at = {404, 12};  // a cup stood there
constexpr Color coffee = {0.58, 0.42, 0.30};
constexpr Vec close_at = {478, -338};

constexpr double heading_height = 20;
constexpr double text_height = 46;  // the upper edge
constexpr Vec sketch_at = {0, 250};
constexpr Vec sketch_size = {300, 76};
constexpr double line_height = 289;

constexpr int most_notes = 8;

Object AddNote(Object page, int number, Vec at) {
  const std::string id = Join("str_diary_", std::to_string(number));
  const Object note = page.Add(
      {.name = Join("obj_int_diary_note_", std::to_string(number)), .at = at, .depth = 1, .input = false});
  TextStyle heading = theme::note_heading, words = theme::Wrapped(theme::note, text_width, Align::Left);
  heading.size = 30;
  words.size = 20;
  heading.align = Align::Left;
  const double left = -text_width / 2;
  note.Add(
      {.kind = Kind::Text, .at = {left, heading_height}, .text = Join(id, "_heading"), .style = heading});
  const Object text = note.Add({.kind = Kind::Text, .text = id, .style = words});
  // A text is placed by its middle, so half its height is added to keep the upper edge at 46 for
  // any length: a text 100 high goes to 96. It must have its words and style before it is
  // measured.
  text.SetPosition({left, text_height + text.Size().y / 2});
  AddPicture(note, Join("pictures/diary/", std::to_string(number), ".svg"), sketch_at, sketch_size);
  AddPicture(note, "#6b4a30", {0, line_height}, {text_width, 2}, 0.5);
  return note;
}

}  // namespace

DiaryRecord ReadDiary(const ProgressTable& progress) {
  const Value& record = progress.more["diary"];
  return {.written = record["max"].Whole(0, most_notes, 0),
          .left_page = record["current"].Whole(0, most_notes / notes_on_page, 0),
          .unread = record["new"].Flag()};
}

int PagesOf(const DiaryRecord& record) {
  // Rounds up, so that a half-filled page counts: 3 notes give (3 + 2 - 1) / 2 = 2 pages.
  return (record.written + notes_on_page - 1) / notes_on_page;
}

int LeftPageOf(const DiaryRecord& record) {
  const int last = PagesOf(record);
  // An unread note, or a saved page beyond the last one, leads to the last page; an even page is
  // then moved back to its left neighbour. With 7 notes unread the last page is 4, so the book
  // opens at 3. Page 0, the empty book, stays 0.
  const int page = record.unread || record.left_page > last ? last : record.left_page;
  return page % 2 == 0 && page > 0 ? page - 1 : page;
}

void Diary::Build() {
  const Object book = root_.Add({.name = "obj_int_diary", .at = middle});
  AddSurround(chapter_, book, "", {}, [this] { Hide(); });

  const Object cover =
      book.Add({.kind = Kind::Picture, .size = cover_size, .depth = 1, .picture = "frame:panel"});
  for (const int side : {-1, 1}) {
    // The outermost sheet is drawn first, 9 further out and 3 lower, and the last one lies exactly
    // where the real pages go, so the others show as a narrow edge.
    for (const double under : {9, 6, 3, 0}) {  // the pages that are still blank
      AddPicture(cover, "frame:paper", {side * (page_size.x / 2 + under), under / 3}, page_size);
    }
  }
  const Object pages = cover.Add({.depth = 1, .input = false});
  for (int i = 1; i <= most_notes / notes_on_page; ++i) AddPage(pages, i);
  // The shadow along the spine is made half as tall again as the page and then cropped to the
  // page's height. Depth 2 puts it over the pages and below the arrows.
  AddPicture(cover, "frame:glow", {}, {90, page_size.y * 1.5}, 0.45, {0.1, 0.05, 0})
      .SetDepth(2)
      .SetCrop(Rect{-45, -page_size.y / 2, 90, page_size.y});

  left_ = AddArrow(cover, "left", -1);
  right_ = AddArrow(cover, "right", 1);
  AddCloseButton(
      chapter_, cover,
      {.name = "spr_int_diary_close", .at = close_at, .size = {56, 56}, .depth = 3, .on_press = [this] {
         Hide();
       }});
  book_ = Transition(book);
}

// A page hangs on the spine, so that it turns when it gets narrow.
void Diary::AddPage(Object pages, int number) {
  const int side = number % 2 == 0 ? 1 : -1;
  const Object page = pages.Add(
      {.name = Join("obj_int_diary_page_", std::to_string(number)), .visible = false, .input = false});
  // The page's own origin stays on the spine and its contents are shifted by half a page. Scaling
  // the page in x therefore folds it towards the spine and not towards its own middle.
  const double x = side * page_size.x / 2;
  AddPicture(page, "frame:paper", {x, 0}, page_size);
  for (int i = 0; i < notes_on_page; ++i) {
    // Page 2 gets notes (2 - 1) * 2 + 1 = 3 and 4. Build adds the pages in rising order, so
    // notes_[i] is note i + 1 and pages_[i] is page i + 1; Show, Open and Turn count on that.
    const int note = (number - 1) * notes_on_page + i + 1;
    notes_.push_back(AddNote(page, note, {x, first_note + i * note_height}));
  }
  if (number == 2) AddPicture(page, "frame:ring", coffee_at, {150, 150}, 0.18, coffee);
  TextStyle style = theme::label;
  style.color = theme::faded;
  page.Add({.kind = Kind::Text,
            .at = {x, number_height},
            .depth = 1,
            .plain_text = std::to_string(number),
            .style = style});
  pages_.push_back(page);
}

Object Diary::AddArrow(Object book, std::string_view side, int step) {
  return AddButton(chapter_, book,
                   {.name = Join("spr_int_diary_arrow_", side),
                    .at = {step * arrow_at.x, arrow_at.y},
                    .size = {64, 56},
                    .text = Join("str_int_inventory_", side),
                    .style = {.font = Font::Bold, .size = 48, .color = theme::cream},
                    .depth = 3,
                    .on_press = [this, step] { Turn(step); }});
}

void Diary::Show() {
  if (!IsAdded()) return;
  if (!book_.IsClosed()) return Hide();
  if (on_show) on_show();
  const DiaryRecord record = ReadDiary(chapter_.progress.Table());
  for (std::size_t i = 0; i < notes_.size(); ++i) {
    notes_[i].SetVisible(static_cast<int>(i) < record.written);
  }
  // Open needs page_count_ to choose pages and arrows, so it is set first. The unread mark is
  // cleared in the callback of the opening movement, after the record above has served to pick the
  // page.
  page_count_ = PagesOf(record);
  Open(LeftPageOf(record));

  PlaySound("page");
  book_.Open({{Property::Alpha, {{0, evenly, 0}, {fade_time, slowing_down, 1}}}}, false,
             chapter_.locks.Until([this] { chapter_.progress.Table().more["diary"]["new"] = false; }));
}

void Diary::Hide() {
  if (!book_.IsOpen()) return;
  PlaySound("page");
  book_.Close({{Property::Alpha, {{fade_time, speeding_up, 0}}}}, chapter_.locks.Until(on_closed));
}

void Diary::Open(int left_page) {
  left_page_ = left_page;
  chapter_.progress.Table().more["diary"]["current"] = left_page;
  // Also undoes what Turn left behind in depth and scale. With 3 pages and left page 3, page 3 is
  // shown and the right side stays blank.
  for (int page = 1; page <= static_cast<int>(pages_.size()); ++page) {
    const bool open = left_page > 0 && (page == left_page || page == left_page + 1);
    pages_[static_cast<std::size_t>(page - 1)]
        .SetVisible(open && page <= page_count_)
        .SetDepth(0)
        .SetScale(1);
  }
  left_.Switch(left_page > 1);
  // The right arrow needs a page beyond the pair: from page 1 it works with 3 pages (2 < 3) but
  // not with 2.
  right_.Switch(left_page > 0 && left_page + 1 < page_count_);
}

void Diary::Turn(int step) {
  // The leaf that turns has the page that goes on its front, and the page that comes on its back. The other
  // new page lies under it already.
  const auto page = [this](int number) {
    return number <= page_count_ ? pages_[static_cast<std::size_t>(number - 1)] : Object();
  };
  // Forward from 1, next is 3: page 2 is the front, 3 the back and 4 lies under them. Backward
  // from 3, next is 1: page 3 is the front, 2 the back and 1 lies under. A number past page_count_
  // gives an empty Object. The arrows, as Open switches them, keep next at 1 or more.
  const int next = left_page_ + 2 * step;
  const Object front = page(step > 0 ? left_page_ + 1 : left_page_);
  const Object back = page(step > 0 ? next : next + 1);
  const Object under = page(step > 0 ? next + 1 : next);
  PlaySound("page");
  under.SetVisible(true).SetDepth(-1);
  // The front narrows to nothing on the spine, and its callback then widens the back from there on
  // the other side. Open(next) comes last, since it hides the old pages, which must stay in view
  // until the leaf has covered them.
  front.SetDepth(1).Animate(
      Property::ScaleX, {{turn_time, speeding_up, 0}}, chapter_.locks.Until([this, front, back, next] {
        front.SetVisible(false);
        back.SetVisible(true).SetDepth(1).Animate(Property::ScaleX,
                                                  {{0, evenly, 0}, {turn_time, slowing_down, 1}},
                                                  chapter_.locks.Until([this, next] { Open(next); }));
      }));
}

}  // namespace wendlecott
