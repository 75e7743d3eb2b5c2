// Small functions for developers, in a list that hangs from a button of the panel. Each has a number.
#pragma once

#include <string_view>
#include <vector>

#include "cheater/plate.h"
#include "cheater/readouts.h"
#include "levels/common/story.h"

namespace wendlecott {

class Functions {
 public:
  // The list hangs from the upper edge of this object, at the right.
  Functions(Story& story, const Readouts& readouts, Object place);
  Functions(const Functions&) = delete;
  Functions& operator=(const Functions&) = delete;

  void ToggleList() const;
  // From 1; another number runs nothing.
  void Run(int number) const;

 private:
  struct Row {
    std::string_view name;
    std::string_view description;
    Callback run;
  };

  void LowerFps();
  void WarpTime();
  void ShowFontNames();
  void Hide(const std::vector<std::string_view>& kinds) const;
  void TellCount(std::string_view words, std::string_view won) const;
  void TakeAll(std::string_view kind) const;

  struct Replaced {
    Object object;
    std::string text;
  };

  Story& story_;
  const Readouts& readouts_;
  const std::vector<Row> rows_;
  Object list_;
  std::vector<Replaced> replaced_;  // the texts behind the names of their fonts
  bool is_slow_ = false;
  Subscription slow_;
};

}  // namespace wendlecott
