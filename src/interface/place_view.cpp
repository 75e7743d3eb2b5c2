#include "interface/place_view.h"

#include <algorithm>
#include <filesystem>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double edge = 5;
constexpr Vec drawn_size = Screen::wide_size;

}  // namespace

std::string DrawingOf(const Chapter& chapter, std::string_view room) {
  // Later chapters come back to places that look as before; only the bonus chapter finds them in the snow.
  for (const std::string_view ending : {"", "2", "_ext"}) {
    std::string_view place = GetObjectName(room);
    if (place.empty() || !place.ends_with(ending)) continue;
    place.remove_suffix(ending.size());
    for (const std::string_view folder : story_chapters) {
      if (ending == "_ext" && folder != story_chapters.back()) continue;
      std::string file = Join("pictures/places/", folder, "/", place, ".svg");
      if (std::filesystem::exists(chapter.platform.options.assets / file)) return file;
    }
  }
  return "pictures/places/menu/menu.svg";
}

void ShowPlace(const Chapter& chapter, Object view, std::string_view room) {
  const Vec inside = view.Size() - Vec{2 * edge, 2 * edge};
  const double scale = std::max(inside.x / drawn_size.x, inside.y / drawn_size.y);
  view.DeleteChildren();
  view.SetPicture("frame:slot");
  const Object window = view.Add({.input = false});
  window.SetCrop(Rect::Centred(inside));
  AddPicture(window, DrawingOf(chapter, room), {}, drawn_size * scale);
}

}  // namespace wendlecott
