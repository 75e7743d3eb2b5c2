// Touch devices have a drag mode of their own. It is off as long as this lives, for boards on which a finger
// draws.
#pragma once

#include "platform/device.h"

namespace wendlecott {

class TouchDragOff {
 public:
  explicit TouchDragOff(Device& device) : device_(device) { device_.Ask("touch_drag", "off"); }
  ~TouchDragOff() { device_.Ask("touch_drag", "on"); }
  TouchDragOff(const TouchDragOff&) = delete;
  TouchDragOff& operator=(const TouchDragOff&) = delete;

 private:
  Device& device_;
};

}  // namespace wendlecott
