// A field that takes what is typed, with the real keys or with others that call Type and Backspace.
#pragma once

#include <string>
#include <string_view>

#include "core/chapter.h"

namespace wendlecott {

class TextField {
 public:
  struct Looks {
    std::string name;
    Vec at = {};
    Vec size = {};
    std::string picture = "frame:slot";
    TextStyle style = {};  // lines are broken where the field ends, if it wraps at all
    int longest = 100;     // characters
  };
  TextField(Chapter& chapter, Object parent, Looks looks);
  TextField(const TextField&) = delete;
  TextField& operator=(const TextField&) = delete;

  const std::string& Text() const { return text_; }
  // A proposal is shown pale, and the first key replaces it.
  void SetText(std::string_view text, bool is_proposal = false);
  bool IsProposal() const { return is_proposal_; }
  void Type(std::string_view text);
  void Backspace();
  // The keyboard belongs to this field, for as long as it can be touched. So does a press on it.
  void TakeKeyboard() const { pointer_.AddTextField(field_); }

  Object GetObject() const { return field_; }
  // Of the lines; an empty field has one.
  double Height() const;

  // Either may end the field's life.
  Callback on_enter = [] {};
  Callback on_change = [] {};

 private:
  Pointer& pointer_;
  Object field_;
  Object letters_;
  Object caret_;
  std::string text_;
  int longest_;
  bool is_proposal_ = false;
  Subscription typing_, pressing_;
};

}  // namespace wendlecott
