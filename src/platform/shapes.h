// What is seen of a thing within the square in which it is drawn, so that a press finds the thing that the
// player means.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/geometry.h"

namespace wendlecott {

// Where a picture lies among those that it was drawn with. The one at the back has the depth 1.
struct DrawnPlace {
  Rect frame;
  int depth = 0;
};

class Shapes {
 public:
  explicit Shapes(std::filesystem::path assets) : assets_(std::move(assets)) {}

  // Whether the picture covers a point, which is told from the middle of an object of that size. A finger's
  // breadth around it and what it encloses belong to it.
  bool Cover(const std::string& picture, Vec size, Vec point);
  // None for one that was drawn by itself.
  std::optional<DrawnPlace> DrawnAt(const std::string& picture) const;

 private:
  struct Shape {
    int width = 1;
    int height = 1;
    std::vector<char> covered = {1};
  };
  Shape Make(const std::string& picture, Vec size) const;

  std::filesystem::path assets_;
  std::unordered_map<std::string, Shape> shapes_;  // by picture and size
};

}  // namespace wendlecott
