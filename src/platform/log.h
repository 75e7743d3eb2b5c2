// The debug log. A mistake is a fault of the game's own content or code (an unknown name, a handler that
// threw): the game goes on, and tests fail on it.
#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace wendlecott {

class Log {
 public:
  explicit Log(std::function<void(std::string_view)> listener = {}) : sink(std::move(listener)) {}

  // Where the lines go; nowhere when it is empty.
  std::function<void(std::string_view)> sink;

  void Line(std::string_view text);
  // These two tell each text only the first time.
  void Once(std::string_view text);
  void Mistake(std::string_view text);

  const std::vector<std::string>& Mistakes() const { return mistakes_; }

 private:
  std::vector<std::string> mistakes_;
  std::set<std::string, std::less<>> told_;
};

}  // namespace wendlecott
