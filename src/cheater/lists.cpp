/*
 * Lays entries out as plates in columns of 35 and keeps five columns in sight. Show takes a new
 * list and returns to its start, Page moves by a column, and both end in Build, which deletes the
 * plates and makes those in sight anew. What is seen therefore follows from entries_ and
 * first_column_, while shown_ counts the plates by their place in the page, not by their number in
 * the list.
 */
#include "cheater/lists.h"

#include <algorithm>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr std::size_t rows = 35;  // of a column
constexpr std::size_t columns_seen = 5;
constexpr Vec entry_size = {160, 20};
constexpr Vec arrow_size = {30, 90};
constexpr double mark_width = 10;  // of a letter
constexpr Color mark_ground = {0.65, 0.65, 1};
constexpr double darker = 0.2;

}  // namespace

// AddArrow reads chapter_, name_ and frame_, so these must stay declared before left_ and right_.
PagedList::PagedList(const Chapter& chapter, Object parent, std::string name, Order order, Vec at)
    : chapter_(chapter),
      name_(std::move(name)),
      order_(order),
      frame_(parent.Add({.name = Join("cheater_", name_, "_names"), .at = at})),
      records_(frame_.Add({})),
      left_(AddArrow("left", "<", -arrow_size.x / 2, -1)),
      right_(AddArrow("right", ">", entry_size.x * columns_seen + arrow_size.x / 2, 1)) {}

Object PagedList::AddArrow(std::string_view side, std::string_view text, double x, int columns) {
  return AddPlate(chapter_, frame_,
                  {.name = Join("obj_cheater_", name_, "_arrow_", side),
                   .at = {x, entry_size.y * rows / 2},
                   .size = arrow_size,
                   .text = std::string(text),
                   .on_press = [this, columns] { Page(columns); }})
      .button;
}

void PagedList::Show(std::vector<ListEntry> entries) {
  entries_ = std::move(entries);
  first_column_ = 0;
  Build();
}

void PagedList::Page(int columns) {
  // A step of -1 becomes the largest std::size_t, and the sum wraps round: 3 goes to 2. At column
  // 0 this would go wrong, which is why Build switches the left arrow off there.
  first_column_ += static_cast<std::size_t>(columns);
  // The arrow that was pressed may go with the page.
  chapter_.SetCursorAlways(Cursor::Default);
  Build();
}

void PagedList::Build() {
  records_.DeleteChildren();
  shown_.clear();
  // With first_column_ at 2, the page holds the entries 70 to 244, and the right arrow needs more
  // than 245 entries.
  const std::size_t first = first_column_ * rows, end = first + columns_seen * rows;
  for (std::size_t i = first; i < std::min(end, entries_.size()); ++i) AddEntry(i);
  left_.Switch(first_column_ > 0);
  right_.Switch(entries_.size() > end);
}

void PagedList::AddEntry(std::size_t number) {
  const ListEntry& entry = entries_[number];
  const std::size_t place = shown_.size();
  // The half moves from the corner of a cell to its middle. Place 36 is column 1, row 1, so it
  // stands at 240, 30.
  const Vec at = {entry_size.x * (static_cast<double>(place / rows) + 0.5),
                  entry_size.y * (static_cast<double>(place % rows) + 0.5)};
  const Plate plate = AddPlate(chapter_, records_,
                               {.name = Join("cheater_", name_, "_", std::to_string(number + 1)),
                                .at = at,
                                .size = entry_size,
                                .text = Join(entry.marks, entry.marks.empty() ? "" : " ", entry.text),
                                .color = entry.color,
                                .ground = entry.ground,
                                .on_press = entry.on_press});
  // Two marks make a ground 20 wide at -70, which reaches from the left edge at -80 to -60.
  if (!entry.marks.empty()) {
    const double width = mark_width * static_cast<double>(entry.marks.size());
    plate.button.Add({.kind = Kind::Picture,
                      .at = {(width - entry_size.x) / 2, 0},
                      .size = {width, entry_size.y},
                      .tint = mark_ground,
                      .input = false,
                      .picture = "#ffffff"});
  }
  // From the left edge, so that equal beginnings stand below each other.
  plate.text.SetX((plate.text.Size().x - entry_size.x) / 2 + 2);
  // The handlers keep the place in the page, since Darken counts through shown_ from 0.
  if (order_ == Order::Leading) {
    plate.button.On(Touch::Enter, [this, place] {
      chapter_.SetCursorAlways(Cursor::Hand);
      Darken(place, true);
    });
    plate.button.On(Touch::Leave, [this, place] {
      chapter_.SetCursorAlways(Cursor::Default);
      Darken(place, false);
    });
  }
  shown_.push_back(plate);
}

void PagedList::Darken(std::size_t last, bool dark) const {
  for (std::size_t i = 0; i <= last && i < shown_.size(); ++i) {
    // Starts from the entry's own ground, not from the present tint, so that darkening twice adds
    // nothing and `dark` false brings back the exact colour.
    const Color own = entries_[first_column_ * rows + i].ground;
    const double less = dark ? darker : 0;
    shown_[i].ground.SetTint(
        {std::max(own.r - less, 0.0), std::max(own.g - less, 0.0), std::max(own.b - less, 0.0)});
  }
}

}  // namespace wendlecott
