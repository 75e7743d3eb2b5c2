// A plain frame that holds one item. No chapter adds it: ItemPanel shows the complex items.
#pragma once

#include <string>
#include <string_view>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class ComplexPanel : public Widget {
 public:
  explicit ComplexPanel(Chapter& chapter) : Widget(chapter, "int_complex_inv") {}

  void Show(std::string_view object);
  void Hide();
  // The last object that was shown.
  const std::string& GetCurrentName() const { return object_; }
  bool IsOnScreen() const { return IsAdded() && panel_.IsOpen(); }
  std::string Current() const { return IsOnScreen() ? object_ : std::string(); }

 private:
  void Build() override;

  Transition panel_;
  std::string object_;
};

}  // namespace wendlecott
