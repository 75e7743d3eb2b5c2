/*
 * Queues the handlers of a fired event by scope and runs them in the order in which they were
 * queued. FireSoon only fills the queues. FireIn empties one scope's queue together with the
 * instant one, so other handlers wait until their own scope is served.
 */
#include "core/events.h"

namespace wendlecott {

namespace {

constexpr std::string_view instant = "instant";

}  // namespace

void Events::AddSubscriber(std::string_view event, Callback handler, std::string_view scope) {
  subscribers_[std::string(event)].push_back(
      std::make_shared<Subscriber>(Subscriber{std::string(scope), std::move(handler)}));
}

void Events::FireSoon(std::string_view event) {
  const auto found = subscribers_.find(event);
  if (found == subscribers_.end()) return;
  for (const auto& subscriber : found->second) {
    if (subscriber->place_in_queue > 0) continue;
    // Counting starts at 1, since 0 marks a handler that doesn't wait.
    subscriber->place_in_queue = ++queued_;
    queues_[subscriber->scope].push_back(subscriber);
  }
}

void Events::FireIn(std::string_view scope) {
  // Handlers may fire events themselves; what they queue is served here as well, in its order.
  Queue& here = queues_[std::string(scope)];
  Queue& everywhere = queues_[std::string(instant)];
  while (!here.empty() || !everywhere.empty()) {
    // The lower number goes first: with 3 and 5 here and 4 in the instant queue, they run as 3, 4,
    // 5.
    const bool is_next = everywhere.empty() ||
                         (!here.empty() && here.front()->place_in_queue < everywhere.front()->place_in_queue);
    Queue& next = is_next ? here : everywhere;
    const std::shared_ptr<Subscriber> subscriber = std::move(next.front());
    next.pop_front();
    // Cleared before the handler runs, so that one which fires its own event can queue again.
    subscriber->place_in_queue = 0;
    scene_.Guard(subscriber->handler);
  }
}

void Events::Fire(std::string_view event) {
  FireSoon(event);
  // With no open scope, even instant handlers stay queued.
  for (const std::string& scope : open_scopes()) FireIn(scope);
}

void Events::Fire(std::string_view event, std::string_view scope) {
  FireSoon(event);
  FireIn(scope);
}

}  // namespace wendlecott
