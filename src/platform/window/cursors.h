// The shapes of the mouse cursor, drawn by the program or the system's own.
#pragma once

#include <map>
#include <memory>
#include <utility>

#include "platform/platform.h"

struct SDL_Cursor;

namespace wendlecott {

class Cursors {
 public:
  explicit Cursors(Platform& platform) : platform_(platform) {}

  // The one that the game wants now.
  void Show();

 private:
  struct Free {
    void operator()(SDL_Cursor* cursor) const;
  };
  Platform& platform_;
  std::map<std::pair<CursorShape, bool>, std::unique_ptr<SDL_Cursor, Free>> made_;
  std::pair<CursorShape, bool> shown_ = {CursorShape::Arrow, true};
};

}  // namespace wendlecott
