// Story events and who answers them. A handler belongs to a place, its scope: it runs at once when that place
// is open, otherwise when the player next comes there. A saved game is restored by the same road.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene.h"

namespace wendlecott {

class Events {
 public:
  explicit Events(Scene& scene) : scene_(scene) {}

  // The places that are open now, in the order in which they are served.
  std::function<std::vector<std::string>()> open_scopes;

  // The scope is a room, scene, puzzle or close-up, "inv_<item>" for the panel of a complex item, or
  // "instant".
  void AddSubscriber(std::string_view event, Callback handler, std::string_view scope = "instant");
  // A handler stands in the queue once, however often its event is fired meanwhile.
  void FireSoon(std::string_view event);
  // Runs what is queued for a scope, and all that is "instant".
  void FireIn(std::string_view scope);
  // Fires an event: for one scope, or for every place that is open.
  void Fire(std::string_view event);
  void Fire(std::string_view event, std::string_view scope);

 private:
  struct Subscriber {
    std::string scope;
    Callback handler;
    std::uint64_t place_in_queue = 0;  // none while it doesn't wait
  };
  using Queue = std::deque<std::shared_ptr<Subscriber>>;

  Scene& scene_;
  std::map<std::string, std::vector<std::shared_ptr<Subscriber>>, std::less<>> subscribers_;
  std::map<std::string, Queue, std::less<>> queues_;  // by scope
  std::uint64_t queued_ = 0;
};

}  // namespace wendlecott
