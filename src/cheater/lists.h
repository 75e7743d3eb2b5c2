// A long list in columns. A few columns are seen at a time, and two arrows page by one of them.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "cheater/plate.h"

namespace wendlecott {

struct ListEntry {
  std::string text;
  std::string marks = {};  // letters before the text, on a ground of their own
  Color color = {0, 0, 0};
  Color ground = {1, 1, 1};
  Callback on_press = {};
};

class PagedList {
 public:
  // Where the entries lead up to each other, the pointer darkens all that lie before the one below it too.
  enum class Order { None, Leading };

  // The first entry stands with its upper left corner at `at`.
  PagedList(const Chapter& chapter, Object parent, std::string name, Order order, Vec at);
  PagedList(const PagedList&) = delete;
  PagedList& operator=(const PagedList&) = delete;

  // From the first column on.
  void Show(std::vector<ListEntry> entries);

 private:
  void Page(int columns);
  void Build();
  Object AddArrow(std::string_view side, std::string_view text, double x, int columns);
  void AddEntry(std::size_t number);
  void Darken(std::size_t last, bool dark) const;

  const Chapter& chapter_;
  const std::string name_;
  const Order order_;
  std::vector<ListEntry> entries_;
  std::size_t first_column_ = 0;
  Object frame_;
  Object records_;
  Object left_;
  Object right_;
  std::vector<Plate> shown_;
};

}  // namespace wendlecott
