#include "platform/flights.h"

#include <algorithm>

namespace wendlecott {

// The arrival is a countdown of its own, beside the carried object, so that it comes whatever happens to
// that.
struct Flights::Running {
  Object carried;
  Object target;
  Object clock;
  Callback arrived;
};

void Flights::Start(Flight flight) {
  const Object carried = flight.carried;
  const auto running =
      std::make_shared<Running>(Running{carried, flight.target, scene_.Add({}), std::move(flight.arrived)});
  for (const auto& earlier : running_) {
    if (earlier->carried == carried) earlier->carried = {};  // it still arrives, without the object
  }
  running_.push_back(running);
  carried.Stop(Property::Position).Stop(Property::Scale);

  const Vec end = carrier_.FromField(flight.target ? flight.target.Place() : carried.Place());
  const Vec scale = carried.Scale() * flight.end_scale;
  carried.AttachTo(carrier_, true);
  carried.Animate(Property::Position, {{flight.seconds, 3, end.x, end.y}});
  carried.Animate(Property::Scale, {{flight.seconds, 0, scale.x, scale.y}});
  running->clock.After(flight.seconds, [this, running] { Arrive(running); });
}

void Flights::Arrive(const std::shared_ptr<Running>& flight) {
  if (std::erase(running_, flight) == 0) return;
  flight->clock.Delete();
  flight->carried.Stop(Property::Position).Stop(Property::Scale);
  if (flight->target) flight->carried.SetPosition(carrier_.FromField(flight->target.Place()));
  if (flight->arrived) scene_.Guard(flight->arrived);
}

void Flights::Finish(Object carried) {
  const auto flight = std::find_if(running_.begin(), running_.end(),
                                   [&](const auto& running) { return running->carried == carried; });
  if (flight != running_.end()) Arrive(std::shared_ptr(*flight));
}

std::vector<Object> Flights::Carried() const {
  std::vector<Object> carried;
  for (const auto& flight : running_) {
    if (flight->carried) carried.push_back(flight->carried);
  }
  return carried;
}

void Flights::Reset() {
  running_.clear();
}

}  // namespace wendlecott
