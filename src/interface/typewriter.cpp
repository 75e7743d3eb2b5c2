#include "interface/typewriter.h"

#include <algorithm>
#include <utility>

namespace wendlecott {

void Typewriter::PrintText(std::string_view id, double seconds, Callback end) {
  text_.SetText(id);
  // The lines are broken as they will be in the end, so that no word jumps to the next one while it is typed.
  letters_.clear();
  for (const std::string& line : LayOut(text_.Text(), text_.Style()).lines) letters_ += line + '\n';
  if (!letters_.empty()) letters_.pop_back();

  id_ = id;
  seconds_ = seconds;
  end_ = std::move(end);
  letter_count_ = CharacterCount(letters_);
  typed_ = 0;
  printing_ = true;
  text_.SetStopwatch(0, true);
  Step();
}

void Typewriter::Step() {
  if (typed_ == letter_count_) return ShowText();
  const std::string_view typed = FirstCharacters(letters_, ++typed_);
  // The lines to come are there already, empty: the text keeps its height and stays where it is.
  const auto lines_to_come = std::count(letters_.begin() + typed.size(), letters_.end(), '\n');
  text_.SetPlainText(std::string(typed).append(lines_to_come, '\n'));
  text_.Countdown(seconds_ * typed_ / letter_count_ - text_.Stopwatch(), [this] { Step(); });
}

void Typewriter::ShowText() {
  if (!printing_) return;
  printing_ = false;
  text_.StopCountdown().SetText(id_);
  if (const Callback end = std::exchange(end_, {})) end();
}

void Typewriter::Clear() {
  printing_ = false;
  end_ = {};
  text_.StopCountdown().SetPlainText("");
}

}  // namespace wendlecott
