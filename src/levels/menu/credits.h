// The credits, laid out on pages.
#pragma once

#include <string>
#include <vector>

#include "platform/strings.h"
#include "platform/text.h"

namespace wendlecott {

struct CreditsPage {
  struct Line {
    std::string id;
    TextStyle style;
    double y = 0;  // of its middle, from the top of the page
  };
  std::vector<Line> lines;  // the page without any shows the game's sign
  double height = 0;
};

// Titles "credits_title_1", 2 and so on, each on a page of its own with its sections "credits_subtitle_1_1"
// and "credits_text_1_1". Sections that do not fit go on without the title.
std::vector<CreditsPage> LayOutCredits(const Strings& strings);

}  // namespace wendlecott
