// How the inventory bar comes and goes: open for a click or a new item, and closed by itself after a while.
#pragma once

#include <functional>
#include <string_view>

#include "core/chapter.h"

namespace wendlecott {

class InventorySlide {
 public:
  explicit InventorySlide(Chapter& chapter) : chapter_(chapter) {}

  // Takes over the closed bar. The lid lies over it, so that it opens wherever it is clicked.
  void Build(Object bar, Object lid);
  // Whether something is on its way in or out; the bar stays open for it.
  std::function<bool()> is_in_use;

  static constexpr double closed_height = 90;
  bool IsOpen() const { return open_; }
  bool IsOpening() const { return opening_; }
  // For a new item; it closes when that is there.
  void Open();
  // Somebody wants to see the bar: it stays for a while.
  void HoldOpen();
  // Nobody does any more.
  void LetGo();
  // Unless it is pinned, held open or in use.
  void CloseSoon();
  void Toggle();
  // What the player had in hand was used up: the bar waits for the next item, but not for ever.
  void WaitForNextItem();

  bool HidesItself() const { return hides_itself_; }
  void SetHidesItself(bool hides) { hides_itself_ = hides; }
  // Without sliding.
  void OpenAtOnce();

 private:
  void Slide(double height, Ease ease, std::string_view sound, Callback end = {}) const;
  void CloseInAWhile();

  Chapter& chapter_;
  Object bar_;
  Object lid_;
  bool hides_itself_ = true;
  bool open_ = false;
  bool opening_ = false;
  bool held_ = false;
};

}  // namespace wendlecott
