/*
 * Makes the buttons of the developer tools out of three objects: one that takes the pointer, and
 * below it a tinted white picture and a text. AddPlate sets the cursor and the tint for the
 * pointer and returns all three parts, so that callers can change them later.
 */
#include "cheater/plate.h"

#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double text_size = 15;
constexpr double margin = 4;  // at each side of the text

}  // namespace

const Plate& Plate::SetHeight(double height) const {
  // The area for presses grows together with the ground. Otherwise a tall button would answer only
  // in its middle.
  const Vec size = {ground.Size().x, height};
  ground.SetSize(size);
  button.SetArea(Rect::Centred(size));
  return *this;
}

Plate AddPlate(const Chapter& chapter, Object parent, PlateLooks looks) {
  Plate plate;
  plate.button = parent.Add({.name = looks.name, .at = looks.at, .area = Rect::Centred(looks.size)});
  plate.ground = plate.button.Add({.kind = Kind::Picture,
                                   .size = looks.size,
                                   .tint = looks.ground,
                                   .input = false,
                                   .picture = "#ffffff"});
  // In a plate 100 wide there is room for 92, so a text of width 184 gets the size 7.5 instead of
  // 15.
  const double width = TextWidth(looks.text, Font::Label, text_size), room = looks.size.x - 2 * margin;
  plate.text = plate.button.Add(
      {.name = Join("txt_", looks.name),
       .kind = Kind::Text,
       .depth = 1,
       .plain_text = looks.text,
       .style = {.size = width > room ? text_size * room / width : text_size, .color = looks.color}});
  plate.button.On(Touch::Enter, [&chapter, ground = plate.ground] {
    chapter.SetCursorAlways(Cursor::Hand);
    // Green and blue are read at the moment of the event, because others may have changed them
    // since. Red alone shows the pointer and comes back from the looks.
    const Color color = ground.Tint();
    ground.SetTint({0, color.g, color.b});
  });
  plate.button.On(Touch::Leave, [&chapter, ground = plate.ground, red = looks.ground.r] {
    chapter.SetCursorAlways(Cursor::Default);
    const Color color = ground.Tint();
    ground.SetTint({red, color.g, color.b});
  });
  if (looks.on_press) plate.button.On(Touch::Press, std::move(looks.on_press));
  return plate;
}

Object AddLine(Object parent, std::string name, Vec at, std::string_view text, double size) {
  return parent.Add({.name = std::move(name),
                     .kind = Kind::Text,
                     .at = at,
                     .plain_text = std::string(text),
                     .style = {.size = size, .align = Align::Left, .outline = true}});
}

}  // namespace wendlecott
