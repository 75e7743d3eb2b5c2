/*
 * Each flight is a shared record, held by running_ and by the callbacks of its clock. Start sets
 * the scale and the arrival going, and Steer moves the object in short steps, each asking for the
 * next. Arrive takes the record out of running_, which is what ends the flight.
 */
#include "platform/flights.h"

#include <algorithm>

namespace wendlecott {

namespace {

constexpr double steer_time = 1.0 / 60;

}  // namespace

// The arrival is a countdown of its own, beside the carried object, so that it comes whatever happens to
// that.
struct Flights::Running {
  Object carried;
  Object target;
  Object clock;
  Callback arrived;
  double seconds = 0;
  double lift = 0;
  double began = 0;
  Vec from = {};  // under the carrier
};

void Flights::Start(Flight flight) {
  const Object carried = flight.carried;
  const auto running = std::make_shared<Running>(Running{.carried = carried,
                                                         .target = flight.target,
                                                         .clock = scene_.Add({}),
                                                         .arrived = std::move(flight.arrived),
                                                         .seconds = flight.seconds,
                                                         .lift = flight.lift,
                                                         .began = scene_.Now()});
  for (const auto& earlier : running_) {
    if (earlier->carried == carried) earlier->carried = {};  // it still arrives, without the object
  }
  running_.push_back(running);
  carried.Stop(Property::Position).Stop(Property::Scale);

  const Vec scale = carried.Scale() * flight.end_scale;
  carried.AttachTo(carrier_, true);
  // Read after AttachTo, since the steps are reckoned under the carrier.
  running->from = carried.Position();
  carried.Animate(Property::Scale, {{flight.seconds, evenly, scale.x, scale.y}});
  running->clock.After(flight.seconds, [this, running] { Arrive(running); });
  if (flight.target) Steer(running);
}

// Flies on for a moment, to where it should be then, seen from where the target is now.
void Flights::Steer(const std::shared_ptr<Running>& flight) {
  const double gone = scene_.Now() - flight->began, left = flight->seconds - gone;
  // Without a target the steps end, but the arrival has its own callback and still comes.
  if (left <= 0 || !flight->target) return;
  const double step = std::min(steer_time, left), way = (gone + step) / flight->seconds;
  const Vec whole = carrier_.FromField(flight->target.OnField()) - flight->from;
  // Starts and ends gently: a quarter of the time covers 0.16 of the way, half the time half of
  // it.
  const Vec next = flight->from + whole * (way * way * (3 - 2 * way));
  // The bend is 0 at both ends and the full lift at half time.
  flight->carried.Animate(Property::Position,
                          {{step, evenly, next.x, next.y - flight->lift * 4 * way * (1 - way)}});
  flight->clock.After(step, [this, flight] { Steer(flight); });
}

void Flights::Arrive(const std::shared_ptr<Running>& flight) {
  // Nothing is found after Reset, so a forgotten flight reports no arrival.
  if (std::erase(running_, flight) == 0) return;
  flight->clock.Delete();
  flight->carried.Stop(Property::Position).Stop(Property::Scale);
  // The last step aimed at where the target was then; this sets the object where it is now.
  if (flight->target) flight->carried.SetPosition(carrier_.FromField(flight->target.OnField()));
  // Comes last, when the flight is off the list and its object in place.
  if (flight->arrived) scene_.Guard(flight->arrived);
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
