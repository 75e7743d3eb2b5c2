// A small text that comes up a moment after it is asked for. Names of places and items stand above the item
// bar and go by themselves; other texts stand beside the pointer.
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
  Object stay_;  // counts the time until a name goes
  std::vector<Subscription> moves_;
};

}  // namespace wendlecott
