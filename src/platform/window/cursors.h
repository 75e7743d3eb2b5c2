// The shapes of the mouse cursor, drawn by the program or the system's own.
#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <utility>

#include "platform/device.h"

struct SDL_Cursor;

namespace wendlecott {

class Cursors {
 public:
  explicit Cursors(std::filesystem::path assets) : assets_(std::move(assets)) {}

  void Show(CursorShape shape, bool system);

 private:
  struct Free {
    void operator()(SDL_Cursor* cursor) const;
  };
  const std::filesystem::path assets_;
  std::map<std::pair<CursorShape, bool>, std::unique_ptr<SDL_Cursor, Free>> made_;
  std::pair<CursorShape, bool> shown_ = {CursorShape::Arrow, true};
};

}  // namespace wendlecott
