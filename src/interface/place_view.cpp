/*
 * Fills a small framed view with a place: the room itself when the chapter has it, the room of a
 * saved game, or else a drawing found by the room's name. Each of these goes through one window
 * that scales the field down and crops it. MakeSketch can then reduce what is shown to lines.
 */
#include "interface/place_view.h"

#include <algorithm>
#include <filesystem>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double edge = 5;

// Below the assets folder.
std::string DrawingOf(const Chapter& chapter, std::string_view room) {
  // Later chapters come back to places that look as before; only the bonus chapter finds them in the snow.
  for (const std::string_view ending : {"", "2", "_ext"}) {
    // For a place called hall2, hall2.svg is sought in each chapter's folder first, then hall.svg.
    // A name that loses its _ext is sought in the last folder alone.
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

// A frame around the field, which is seen small.
Object AddWindow(Object view) {
  const Vec inside = view.Size() - Vec{2 * edge, 2 * edge};
  // The larger scale fills the whole inside, and the crop takes off what stands over. With 200 by
  // 100 inside and scales of 0.2 and 0.15, 0.2 is used, and 1000 by 500 of the field is seen
  // around its middle.
  const double scale = std::max(inside.x / Screen::wide_size.x, inside.y / Screen::wide_size.y);
  view.DeleteChildren();
  view.SetPicture("frame:slot");
  const Object window = view.Add({.at = Screen::middle * -scale, .scale = {scale, scale}, .input = false});
  const Vec seen = inside * (1 / scale), corner = Screen::middle - seen * 0.5;
  return window.SetCrop(Rect{corner.x, corner.y, seen.x, seen.y});
}

// Some places are dark until their first scene has run.
Object ShowRoom(Object view, Object room) {
  return AddWindow(view).AddLikeness(room).SetTint({1, 1, 1});
}

}  // namespace

void ShowPlace(const Chapter& chapter, Object view, std::string_view room) {
  if (chapter.rooms.Find(room)) {
    ShowRoom(view, chapter.scene[room]);
  } else {
    ShowDrawing(view, DrawingOf(chapter, room));
  }
}

Object ShowDrawing(Object view, std::string_view picture) {
  return AddPicture(AddWindow(view), picture, Screen::middle, Screen::wide_size);
}

Object ShowSaved(const Chapter& chapter, Object view, ProfileState record) {
  // Copied now, since the record is moved into LookInto below.
  const std::string room = record.Current().currentroom;
  Object shown;
  const auto look = [&](Object place) { shown = ShowRoom(view, place); };
  if (!chapter.game.LookInto(std::move(record), look)) ShowPlace(chapter, view, room);
  return shown;
}

void MakeSketch(Object shown) {
  const bool is_drawn = shown.Picture().starts_with("pictures/");
  // A picture from pictures/ becomes its sketch; others, such as frames and plain colours, are
  // taken away.
  shown.StopClip().SetPicture(is_drawn ? Join("sketch:", shown.Picture()) : "");
  for (const Object part : shown.Children()) MakeSketch(part);
}

}  // namespace wendlecott
