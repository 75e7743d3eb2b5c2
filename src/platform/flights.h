// Carries objects across the screen: from the scene into the bar, from the bar to the cursor and back. An
// arrival is always reported, also when the object or its room has gone meanwhile.
#pragma once

#include <memory>
#include <vector>

#include "platform/scene.h"

namespace wendlecott {

struct Flight {
  Object carried;
  Object target;  // where its place is; it may move meanwhile
  double seconds = 0.5;
  double end_scale = 1;  // of the carried object, by its scale at the start
  double lift = 0;       // how far the way bends upwards
  Callback arrived;
};

class Flights {
 public:
  explicit Flights(Scene& scene) : scene_(scene) {}

  // The layer over which things fly; asked for when a flight starts.
  void SetCarrier(Object carrier) { carrier_ = carrier; }

  // Hangs the object under the carrier, at its place on the screen, and moves it to its target.
  void Start(Flight flight);
  std::vector<Object> Carried() const;
  // Forgets all flights of a scene that was cleared.
  void Reset();

 private:
  struct Running;
  void Steer(const std::shared_ptr<Running>& flight);
  void Arrive(const std::shared_ptr<Running>& flight);

  Scene& scene_;
  Object carrier_;
  std::vector<std::shared_ptr<Running>> running_;
};

}  // namespace wendlecott
