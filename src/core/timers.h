// Delays that outlive the place where they were started. They belong to the chapter.
#pragma once

#include <string_view>

#include "platform/scene.h"

namespace wendlecott {

class Timers {
 public:
  explicit Timers(Object level_layer) : parent_(level_layer.Add({.name = "cmn_timers", .input = false})) {}

  // Runs the operation once after the time, never before this call has returned. A delay with a name
  // replaces the one of that name that still runs.
  void Delay(double seconds, Callback operation, std::string_view name = "") const {
    if (name.empty()) {
      parent_.After(seconds, std::move(operation));
    } else {
      Named(name).Countdown(seconds, std::move(operation));
    }
  }
  void Cancel(std::string_view name) const { parent_.GetScene()->Find(name).StopCountdown(); }

  // The timer object of that name, made when it is missing.
  Object Named(std::string_view name) const {
    const Object known = parent_.GetScene()->Find(name);
    return known ? known : parent_.Add({.name = std::string(name), .input = false});
  }

 private:
  Object parent_;
};

}  // namespace wendlecott
