/*
 * Once and Mistake share told_, so a text that either has told is passed over by both afterwards.
 */
#include "platform/log.h"

namespace wendlecott {

void Log::Line(std::string_view text) {
  if (sink) sink(text);
}

void Log::Once(std::string_view text) {
  if (told_.emplace(text).second) Line(text);
}

void Log::Mistake(std::string_view text) {
  if (!told_.emplace(text).second) return;
  mistakes_.emplace_back(text);
  Line("Mistake: " + std::string(text));
}

}  // namespace wendlecott
