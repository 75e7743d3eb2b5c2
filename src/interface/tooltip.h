// A small text that comes up a moment after it is asked for. It stands beside the pointer as long as that
// rests on what it tells of; the names of ways stand above the item bar, and go by themselves.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "interface/kit.h"
#include "interface/widget.h"

namespace wendlecott {

class Tooltip : public Widget {
 public:
  explicit Tooltip(Chapter& chapter) : Widget(chapter, "int_popup") {}

  void Show(std::string_view text_id, std::vector<std::string> parameters = {});
  // What a thing is called, in plain words.
  void ShowName(std::string_view name);
  void Hide();

  // Places that it leaves free, also when something comes there later.
  std::function<std::vector<Rect>()> taken = [] { return std::vector<Rect>(); };
  void MakeWay() const;

 private:
  // Where it grows from, and how far up and down it must stay clear of what it tells of.
  struct Start {
    Vec at;
    double top;
    double bottom;
  };

  void Build() override;
  void Come(bool is_way);
  Start StartAtPointer() const;
  void Go();  // what is asked for comes all the same
  Vec PlaceBeside(const Start& start, Vec size) const;
  void Leave();

  Transition tip_;
  Start start_;
  Object plate_;
  Object text_;
  Object stay_;  // counts the time until the name of a way goes
  std::vector<Subscription> moves_;
};

}  // namespace wendlecott
