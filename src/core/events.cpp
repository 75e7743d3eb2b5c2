#include "core/events.h"

#include <algorithm>

namespace wendlecott {

void Events::AddSubscriber(std::string_view event, Callback handler, std::string_view scope) {
  subscribers_[std::string(event)].push_back(
      std::make_shared<Subscriber>(Subscriber{std::string(scope), std::move(handler)}));
}

void Events::AddSubscribersToQueue(std::string_view event) {
  const auto found = subscribers_.find(event);
  if (found == subscribers_.end()) return;
  for (const auto& subscriber : found->second) {
    if (subscriber->queued) continue;
    subscriber->queued = true;
    queue_.push_back(subscriber);
  }
}

void Events::CallRoomEventHandlers(std::string_view scope) {
  const std::string here(scope);  // a handler may change what the caller's text lies in
  const auto is_due = [&](const auto& subscriber) {
    return subscriber->scope == here || subscriber->scope == "instant";
  };
  // Looked up anew each time, as a handler may fire events itself and change the queue.
  for (auto due = std::find_if(queue_.begin(), queue_.end(), is_due); due != queue_.end();
       due = std::find_if(queue_.begin(), queue_.end(), is_due)) {
    const std::shared_ptr<Subscriber> subscriber = *due;
    queue_.erase(due);
    subscriber->queued = false;
    scene_.Guard(subscriber->handler);
  }
}

void Events::CallEventHandler(std::string_view event) {
  AddSubscribersToQueue(event);
  for (const std::string& scope : open_scopes()) CallRoomEventHandlers(scope);
}

void Events::CallEventHandler(std::string_view event, std::string_view scope) {
  AddSubscribersToQueue(event);
  CallRoomEventHandlers(scope);
}

}  // namespace wendlecott
