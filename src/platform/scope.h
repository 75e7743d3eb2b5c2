// What a cut-scene, a puzzle move or a widget has started and must not outlive it. A callback wrapped by a
// scope does nothing once the scope has gone or was reset.
#pragma once

#include <memory>
#include <utility>

namespace wendlecott {

class Scope {
 public:
  Scope() = default;
  Scope(const Scope&) = delete;
  Scope& operator=(const Scope&) = delete;

  template <typename Function>
  auto Wrap(Function function) const {
    return [alive = std::weak_ptr<char>(alive_), function = std::move(function)](auto&&... args) mutable {
      if (!alive.expired()) function(std::forward<decltype(args)>(args)...);
    };
  }

  void Reset() { alive_ = std::make_shared<char>(); }

 private:
  std::shared_ptr<char> alive_ = std::make_shared<char>();
};

}  // namespace wendlecott
