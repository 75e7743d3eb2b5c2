// Types a text letter by letter.
#pragma once

#include <string>
#include <string_view>

#include "platform/scene.h"

namespace wendlecott {

class Typewriter {
 public:
  Typewriter() = default;
  explicit Typewriter(Object text) : text_(text) {}

  // The first letter stands at once, the last one just before the time is over. A print that still runs is
  // dropped, and its end never comes.
  void PrintText(std::string_view id, double seconds = 3, Callback end = {});
  // Ends the print at once: the whole text stands, and the end is called.
  void ShowText();
  // Empties the paper. The end of a print that still runs never comes.
  void Clear();
  bool IsPrinting() const { return printing_; }

 private:
  void Step();

  Object text_;
  std::string id_;
  double seconds_ = 0;
  Callback end_;
  std::string letters_;
  int letter_count_ = 0;
  int typed_ = 0;
  bool printing_ = false;
};

}  // namespace wendlecott
