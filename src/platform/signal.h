// A list of listeners. They are called in the order in which they subscribed; one may unsubscribe itself
// or others, or subscribe new ones, while it is called.
#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace wendlecott {

// Keeps a listener subscribed for as long as it lives.
class Subscription {
 public:
  Subscription() = default;
  explicit Subscription(std::shared_ptr<void> listener) : listener_(std::move(listener)) {}
  Subscription(Subscription&&) = default;
  Subscription& operator=(Subscription&&) = default;
  void Cancel() { listener_.reset(); }

 private:
  std::shared_ptr<void> listener_;
};

template <typename... Args>
class Signal {
 public:
  using Listener = std::function<void(Args...)>;

  [[nodiscard]] Subscription Subscribe(Listener listener) {
    auto shared = std::make_shared<Listener>(std::move(listener));
    listeners_.push_back(shared);
    return Subscription(std::move(shared));
  }

  void Send(Args... args) {
    std::erase_if(listeners_, [](const auto& listener) { return listener.expired(); });
    const auto now = listeners_;
    for (const auto& entry : now) {
      if (const auto listener = entry.lock()) (*listener)(args...);
    }
  }

 private:
  std::vector<std::weak_ptr<Listener>> listeners_;
};

}  // namespace wendlecott
