// The strategy guide: a book with contents, the pages of a walkthrough, and pictures that can be enlarged.
// Each chapter of the story has a guide of its own; the menu shows that of the story in play.
#pragma once

#include <optional>

#include "interface/kit.h"
#include "interface/widget.h"
#include "interface/window_stack.h"
#include "platform/guide_file.h"

namespace wendlecott {

class StrategyGuide : public Widget {
 public:
  explicit StrategyGuide(Chapter& chapter) : Widget(chapter, "int_strategy_guide") {}

  // Where pictures are enlarged.
  WindowStack* windows = nullptr;

  // Pages count from 1; this one lists the chapters.
  static constexpr int contents = -1;
  // Without a page it opens where it was left.
  void Show(std::optional<int> page = {});
  void Hide();
  // From the start of its opening to the start of its closing.
  bool IsOpen() const { return book_.IsUp(); }
  bool IsMoving() const { return book_.IsMoving(); }

 private:
  void Build() override;
  std::string StoryInPlay() const;
  void Load();
  int PageCount() const { return static_cast<int>(guide_.pages.size()); }
  Value& SavedPage() const;

  void TurnTo(int page);
  void TurnBy(int step);
  void Fill();
  void FillContents(Object leaf);
  void FillPage(Object leaf, const Guide::Page& page);
  void Enlarge(const Guide::Picture& picture, Object from);

  Guide guide_;
  std::string name_of_guide_;  // empty until it is read
  int page_ = contents;

  Object catcher_;  // takes every click beside the book
  Transition book_;
  Transition leaf_;
  Object title_;
  Object count_;
  Object window_;
};

}  // namespace wendlecott
