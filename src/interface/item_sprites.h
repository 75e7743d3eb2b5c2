// The pictures of the items, each with the number of its copies and, on a complex item, a sign. They exist
// from the chapter's start on, in the bar or not.
#pragma once

#include <string_view>
#include <vector>

#include "core/chapter.h"

namespace wendlecott {

// The sign on an item with a close-up: something can be done there, nothing for now, or no sign.
enum class Badge { None, Plus, PlusNoact };

class ItemSprites {
 public:
  static constexpr Vec size = {82, 82};

  explicit ItemSprites(Chapter& chapter);

  // The new object "inv_<item>", not hung anywhere.
  Object Define(std::string_view item, std::string_view picture, bool is_complex);
  void SetBadge(std::string_view item, Badge badge) const;
  void SetCount(std::string_view item, int count) const;

 private:
  Chapter& chapter_;
  std::vector<Object> badges_;
  Subscription mode_;
};

}  // namespace wendlecott
