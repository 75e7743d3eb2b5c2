// The shapes of the mouse cursor, drawn by the program or the system's own.
#pragma once

#include <map>
#include <memory>
#include <utility>

#include "platform/device.h"
#include "platform/window/fonts.h"

struct SDL_Cursor;

namespace wendlecott {

class Cursors {
 public:
  explicit Cursors(Fonts& fonts) : fonts_(fonts) {}

  void Show(CursorShape shape, bool system);

 private:
  struct Free {
    void operator()(SDL_Cursor* cursor) const;
  };
  Fonts& fonts_;
  std::map<std::pair<CursorShape, bool>, std::unique_ptr<SDL_Cursor, Free>> made_;
  std::pair<CursorShape, bool> shown_ = {CursorShape::Arrow, true};
};

}  // namespace wendlecott
