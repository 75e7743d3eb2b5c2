/*
 * Keeps the screen's modes and the list of service requests; mode_changed is sent after the new
 * mode is stored, so listeners read the current one.
 */
#include "platform/device.h"

namespace wendlecott {

void Screen::SetFullscreen(bool on) {
  const bool changed = !set_fullscreen || set_fullscreen(on);
  if (changed) fullscreen_ = on;
  mode_changed.Send(changed, false);
}

void Screen::SetWide(bool on) {
  wide_ = on;
  mode_changed.Send(false, true);
}

void Device::Ask(std::string_view service, std::string_view text) {
  requests_.push_back({std::string(service), std::string(text)});
}

}  // namespace wendlecott
