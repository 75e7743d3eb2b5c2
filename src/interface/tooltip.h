// A small text that comes up a moment after it is asked for, and stays as long as the pointer rests on what
// it tells of. Names of places and items stand above the item bar, other texts beside the pointer.
#pragma once

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class Tooltip : public Widget {
 public:
  explicit Tooltip(Chapter& chapter) : Widget(chapter, "int_popup") {}

  void PopupShow(std::string_view text_id, std::vector<std::string> parameters = {});
  void PopupHide();

 private:
  void Build() override;
  void Come(const std::string& text_id, const std::vector<std::string>& parameters);
  Vec PlaceBeside(Vec start, Vec size) const;
  void Leave();

  Transition tip_;
  Object plate_;
  Object text_;
  Object stay_;  // counts the time until a name goes on a touch screen
  std::vector<Subscription> moves_;
};

}  // namespace wendlecott
