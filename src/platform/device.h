// The screen, the cursor, and the services that only touch devices and stores have. Here those services
// write down what they were asked, so that the game's logic is the same everywhere.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/geometry.h"
#include "platform/signal.h"

namespace wendlecott {

class Object;

class Screen {
 public:
  static constexpr double field_width = 1024;
  static constexpr double field_height = 768;
  static constexpr double wide_width = 1366;
  static constexpr Vec middle = {field_width / 2, field_height / 2};
  static constexpr Vec wide_size = {wide_width, field_height};  // covers everything, whatever the mode

  // What the window can do; a window that refuses gives false. Without a window everything works.
  std::function<bool(bool)> set_fullscreen;

  // Saves what is on the screen now; false when that fails, and always without a window.
  std::function<bool(const std::filesystem::path&)> save_picture = [](const auto&) { return false; };
  // The same for one object with all below it, as large as the player's whole screen.
  std::function<bool(const Object&, const std::filesystem::path&)> save_object =
      [](const auto&, const auto&) { return false; };
  // How fast the window draws, and how many strokes the last picture took.
  double frames_per_second = 0;
  int strokes = 0;

  bool Fullscreen() const { return fullscreen_; }
  bool Wide() const { return wide_; }
  double Width() const { return wide_ ? wide_width : field_width; }
  // Field units that the interface reaches beyond the field on each side.
  double Margin() const { return (Width() - field_width) / 2; }
  // Both report the change, or that it was refused, before they return.
  void SetFullscreen(bool on);
  void SetWide(bool on);

  // (full screen could be changed, wide screen could be changed)
  Signal<bool, bool> mode_changed;

  double gamma = 0.5;  // 0 to 1; 0.5 leaves the colours as they are
  bool system_cursor = false;

 private:
  bool fullscreen_ = false;
  bool wide_ = true;
};

enum class CursorShape { None, Arrow, Hand, Up, Down, Left, Right, Loupe, Grab, Talk, Hammer };

// A drawing for a cursor, and the pixel of it that points.
struct CursorPicture {
  std::string picture;
  int x = 0;
  int y = 0;
};

// Answers of the services where a player or a store would give them.
class Device {
 public:
  struct Request {
    std::string service;
    std::string text;
  };

  // Writes a request down: "page", "rate", "keep_awake", "zoom" and so on.
  void Ask(std::string_view service, std::string_view text = "");
  const std::vector<Request>& Requests() const { return requests_; }

  CursorShape cursor = CursorShape::Arrow;
  std::map<CursorShape, CursorPicture> cursor_pictures;  // arrows need none
  bool start_allowed = true;                             // the store lets the game begin
  std::string data_pack = "ready";                       // or "download", "error"
  std::string loading_picture;  // on the loading screen, which is there while there is one
  // The window was put away, or is back.
  Signal<bool> paused;
  bool quit = false;  // the program ends after this step

 private:
  std::vector<Request> requests_;
};

}  // namespace wendlecott
