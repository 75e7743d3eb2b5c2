// Turns the picture text of an object into a bitmap of the size in which it is seen.
//
//   "#rrggbb"              a plain colour
//   "#rrggbb #rrggbb"      from the first colour above to the second one below
//   "frame:NAME"           one of the frames of frames.cpp
//   "FOLDER/NAME.svg"      a drawing, a file below the assets folder
//   "FOLDER/NAME.svg#2"    a layer of one that moves
//   "sketch:FOLDER/..."    the lines of such a drawing, on paper
//   anything else          a plain tile with the name on it
//
// A drawing keeps its shape and throws a shadow, unless it says that it is a part of a larger picture
// (drawings.h).
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "platform/window/canvas.h"
#include "platform/window/fonts.h"

namespace wendlecott {

// A picture in the size in which it is seen.
struct Print {
  Bitmap bitmap;
  int margin = 0;  // pixels around the object that belong to its picture
  bool opaque = false;
  std::string fault = {};  // why the picture's own file is not what is seen
  // Of a layer: where the bitmap lies, from the object's corner. Its colours are dimmed by the alpha.
  std::optional<Box> layer = {};
};

// A plain colour has the same one above and below.
struct Colors {
  Color top;
  Color bottom;
};
std::optional<Colors> ReadColors(std::string_view picture);

class Pictures {
 public:
  Pictures(Fonts& fonts, std::filesystem::path assets) : fonts_(fonts), assets_(std::move(assets)) {}

  // A tile with its name stands in for a missing picture.
  Print Draw(const std::string& picture, int width, int height, double unit);
  // A film with the name on it.
  Print DrawFilm(const std::string& name, int width, int height, double unit);
  Print DrawText(const TextLayout& layout, const TextStyle& style, Vec unit);

 private:
  // Empty when there is no such file; throws when it can't be read.
  Print DrawFile(std::string picture, int width, int height, double unit) const;
  // The name keeps away from the edge by the width of the border.
  Print DrawNamed(std::string_view frame, double border, const std::string& name, TextStyle style, int width,
                  int height, double unit);

  Fonts& fonts_;
  std::filesystem::path assets_;
};

}  // namespace wendlecott
