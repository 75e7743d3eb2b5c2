/*
 * Builds buttons, check boxes, sliders and dark surrounds out of scene objects, and gives them
 * their handlers. They share one way to light up: a child object with alpha 0 that LightUp fades
 * in and out through FadeFocus. ThingBelow and ButtonBelow look through a cover to what a press
 * would reach, and the second relies on the "_focus" names given here. Transition runs the
 * animations that open and close something and counts its requests, so that an outdated end
 * changes nothing. Handlers keep the chapter or its pointer by reference, so the chapter has to
 * outlive the objects.
 */
#include "interface/kit.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

// Each button has one.
std::string LightOf(std::string_view button) {
  return Join(button, "_focus");
}

Object AddGlow(Object under, std::string name, Vec size) {
  const Object glow = under.Add({.name = std::move(name),
                                 .kind = Kind::Picture,
                                 .size = size * 1.9,
                                 .depth = 1,
                                 .alpha = 0,
                                 .tint = {0.5, 0.5, 0.5},
                                 .input = false,
                                 .picture = "frame:glow"});
  return glow.SetAdditive(true);
}

}  // namespace

Object AddPicture(Object parent, std::string_view picture, Vec at, Vec size, double alpha, Color tint) {
  return parent.Add({.kind = Kind::Picture,
                     .at = at,
                     .size = size,
                     .alpha = alpha,
                     .tint = tint,
                     .input = false,
                     .picture = std::string(picture)});
}

double ReadingTime(std::string_view words) {
  // Up to 21 characters get the least time of 3.5; 42 characters get 2 + 3 = 5.
  return std::max(3.5, 2 + CharacterCount(words) / 14.0);
}

void FadeFocus(Object light, bool on, double full_time) {
  const double alpha = light.Alpha();
  // The part of the way that is left. A light at 0.25 that goes on has 0.75 to go, so with a full
  // time of 0.3 it takes 0.225 and doesn't jump when the pointer turns back.
  const double way = on ? 1 - alpha : alpha;
  light.Animate(Property::Alpha,
                {{0, evenly, alpha}, {way * full_time, on ? slowing_down : speeding_up, on ? 1.0 : 0.0}});
}

Object ThingBelow(const Chapter& chapter, Object cover) {
  const Object below = chapter.scene.TakerAt(chapter.platform.pointer.OnField(), cover);
  // Something that takes the pointer but has no handler for a press counts as nothing.
  return below.Get(Touch::Press) && !IsSurround(below) ? below : Object();
}

Object ButtonBelow(const Chapter& chapter, Object held) {
  const Object below = ThingBelow(chapter, held);
  // These count at once, without a light and wherever they hang.
  if (GetObjectPrefix(below.Name()) == "grm") return below;
  const std::string light = LightOf(below.Name());
  // A button is known by its light, a direct child called "<name>_focus". One built without that
  // name isn't found here.
  const bool is_button =
      std::ranges::any_of(below.Children(), [&light](const Object& child) { return child.Name() == light; });
  // What lies in the panel of an item isn't clicked: the one in the hand was tried on it.
  Object panel = below;
  while (panel && GetObjectPrefix(panel.Name()) != "deploy") panel = panel.Parent();
  return is_button && !panel ? below : Object();
}

void LightUp(const Chapter& chapter, Object object, Object light, Cursor cursor, double full_time) {
  // The light is kept as a handle in both handlers. Each fade starts from the alpha it finds, so a
  // quick leave after an enter needs no special case.
  object.On(Touch::Enter, [&chapter, light, cursor, full_time] {
    chapter.SetCursorAlways(cursor);
    FadeFocus(light, true, full_time);
  });
  object.On(Touch::Leave, [&chapter, light, full_time] {
    chapter.SetCursorAlways(Cursor::Default);
    FadeFocus(light, false, full_time);
  });
}

Vec FrameSize::Around(Vec content) const {
  // Goes for one axis at a time. With a border of 70 and bounds of 620 and 880, a content of 500
  // becomes 570 and then 620, and one of 900 becomes 970 and then 880. The upper bound is applied
  // last, so it wins if the two contradict each other.
  const auto one = [](double fixed_size, double size, double extra, double lowest, double highest) {
    if (fixed_size > 0) return fixed_size;
    size = std::max(size + extra, lowest);
    return highest > 0 ? std::min(size, highest) : size;
  };
  return {one(fixed.x, content.x, border.x, least.x, most.x),
          one(fixed.y, content.y, border.y, least.y, most.y)};
}

Object AddButton(const Chapter& chapter, Object parent, ButtonLooks looks) {
  const Object button = parent.Add({.name = looks.name,
                                    .kind = Kind::Picture,
                                    .at = looks.at,
                                    .size = looks.size,
                                    .depth = looks.depth,
                                    .picture = Join("frame:", looks.frame),
                                    .on_press = std::move(looks.on_press)});
  const Object light = button.Add({.name = LightOf(looks.name),
                                   .kind = Kind::Picture,
                                   .size = looks.size,
                                   .alpha = 0,
                                   .input = false,
                                   .picture = Join("frame:", looks.frame, "_light")});
  Object picture, text;
  if (!looks.picture.empty()) {
    // Goes by the shorter side: a button of 230 by 60 gets a picture of 42 by 42.
    const double side = std::min(looks.size.x, looks.size.y) * 0.7;
    picture = AddPicture(button, looks.picture, {}, {side, side}).SetDepth(1);
  }
  if (!looks.text.empty()) {
    text = button.Add({.name = Join("txt_", looks.name),
                       .kind = Kind::Text,
                       .depth = 1,
                       .text = looks.text,
                       .style = looks.style});
  }
  if (picture && text) {
    constexpr double gap = 8;
    // Centres the two as one group. With a picture 42 wide and a text of 100, the picture goes to
    // -54 and the text to 25: together they reach from -75 to 75, with the gap of 8 between them.
    picture.SetX(-(text.Size().x + gap) / 2);
    text.SetX((picture.Size().x + gap) / 2);
  }
  LightUp(chapter, button, light);
  return button;
}

Object AddCross(Object parent, double size) {
  return parent.Add({.kind = Kind::Text,
                     .depth = 1,
                     .plain_text = "×",
                     .style = {.font = Font::Bold, .size = size, .color = theme::cream}});
}

Object AddCloseButton(const Chapter& chapter, Object parent, ButtonLooks looks) {
  // Read before looks is moved away in the next step. A button 60 high gets a cross of 48.
  const double size = looks.size.y * 0.8;
  const Object button = AddButton(chapter, parent, std::move(looks));
  AddCross(button, size);
  return button;
}

Object AddSurround(const Chapter& chapter, Object parent, std::string name, Vec middle, Callback close) {
  const Object around = parent.Add({.name = std::move(name),
                                    .kind = Kind::Picture,
                                    .at = middle,
                                    .size = Screen::wide_size,
                                    .alpha = 0.8,
                                    .picture = "#0c0705",
                                    .on_press = [&chapter, close = std::move(close)](const Object& pressed) {
                                      // Looked up before close() runs, since closing may change
                                      // what lies under the pointer.
                                      const bool is_on_button =
                                          ThingBelow(chapter, pressed).IsWithin(chapter.interface_hub);
                                      close();
                                      // It came while the hand was on its way elsewhere.
                                      Pointer& pointer = chapter.platform.pointer;
                                      // A press counts as meant for something else when it hit a
                                      // thing of the interface, or had been kept before. Other
                                      // presses do no more than close.
                                      const bool was_meant = is_on_button || pointer.WasKept();
                                      if (was_meant && pointer.GoesOnElsewhere()) pointer.KeepForLater();
                                    }});
  LightUp(chapter, around, {}, Cursor::Down);
  return around;
}

void EnableButton(Object button, bool enabled) {
  // The default color takes the grey away again, so a tint that the button had before is lost.
  button.SetInput(enabled).SetTint(enabled ? Color{} : Color{0.5, 0.5, 0.5});
}

CheckBox::CheckBox(const Chapter& chapter, Object parent, Looks looks) {
  const Vec size = {looks.size, looks.size};
  box_ = parent.Add(
      {.name = looks.name, .kind = Kind::Picture, .at = looks.at, .size = size, .picture = "frame:check"});
  tick_ = box_.Add({.name = Join("spr_", looks.name, "_check_light"),
                    .kind = Kind::Picture,
                    .size = size,
                    .alpha = 0,
                    .input = false,
                    .picture = "frame:check_on"});
  // Counted from the left edge of the box. With a size of 40 and a caption 100 wide, reach is 40 +
  // 100 + 10 = 150: the area begins at -20 and ends at 130, just where the caption does, which
  // starts at 30.
  double reach = size.x;
  if (!looks.text.empty()) {
    TextStyle style = theme::label;
    style.size = 24;
    style.align = Align::Left;
    const Object caption =
        box_.Add({.kind = Kind::Text, .at = {size.x * 0.75, 0}, .text = looks.text, .style = style});
    reach += caption.Size().x + size.x * 0.25;
  }
  box_.SetArea({-size.x / 2, -size.y / 2, reach, size.y});  // the caption can be pressed too
  // A double click would undo itself.
  box_.On(Touch::Press, [&pointer = chapter.platform.pointer, press = std::move(looks.on_press)] {
    if (press && !pointer.IsSecondClick()) press();
  });
  // Its rim shines; a light in its middle would look like a tick.
  const Object light = box_.Add({.name = Join(looks.name, "_focus"),
                                 .kind = Kind::Picture,
                                 .size = size,
                                 .depth = 1,
                                 .alpha = 0,
                                 .input = false,
                                 .picture = "frame:check"});
  LightUp(chapter, box_, light.SetAdditive(true));
}

void CheckBox::Set(bool on) const {
  tick_.SetAlpha(on ? 1 : 0);
}

Slider::Slider(Chapter& chapter, Object parent, Looks looks) {
  constexpr double track_height = 14, knob_size = 34;
  const Object track = parent.Add({.name = Join(looks.name, "_track"), .at = looks.at});
  // Half a knob wider than the track at either end, so that the knob can be taken by its whole
  // width at 0 and at 1 too.
  track.SetArea({-knob_size / 2, -knob_size / 2, width + knob_size, knob_size});
  AddPicture(track, "frame:track", {width / 2, 0}, {width, track_height});
  knob_ = track.Add({.name = looks.name,
                     .kind = Kind::Picture,
                     .size = {knob_size, knob_size},
                     .depth = 1,
                     .input = false,
                     .picture = "frame:knob"});
  // The track listens, because the knob takes no input, but the glow hangs on the knob and so
  // moves along with it.
  LightUp(chapter, track, AddGlow(knob_, Join(looks.name, "_focus"), {knob_size, knob_size}));

  // The knob follows the pointer along the track only, so it is moved here; the platform drags an empty grip.
  const Object grip = track.Add({.input = false});
  Pointer& pointer = chapter.platform.pointer;
  struct Hold {
    double at = 0;  // where the knob is held, from its middle
    bool dragging = false;
  };
  // Shared by the handlers of the track and the grip, which run after this constructor has
  // returned. They hold handles and this pointer instead of the Slider itself, so the Slider may
  // be copied or moved.
  const auto hold = std::make_shared<Hold>();
  const auto follow = [&pointer, knob = knob_, track, hold, change = std::move(looks.on_change)] {
    // Taken along the track, with the hold taken off. A pointer at 130 that holds the knob 10
    // right of its middle puts it at 120, and the report is 120 / 225, about 0.53.
    const double x = std::clamp(track.FromField(pointer.OnField()).x - hold->at, 0.0, width);
    knob.SetX(x);
    if (change) change(x / width);
  };
  track.On(Touch::Press, [&pointer, knob = knob_, track, grip, hold, follow] {
    const double from_knob = track.FromField(pointer.OnField()).x - knob.Position().x;
    // Taken within 17 of its middle, the knob keeps that distance and doesn't jump. A press
    // elsewhere brings its middle to the pointer and reports the new value at once. Either way
    // dragging starts as false again.
    const bool on_knob = std::abs(from_knob) <= knob_size / 2;
    *hold = {.at = on_knob ? from_knob : 0};
    if (!on_knob) follow();
    pointer.StartDrag(grip);
  });
  grip.On(Touch::Drag, [&chapter, hold, follow, grabbed = std::move(looks.on_grab)] {
    chapter.SetCursorAlways(Cursor::Hand);
    follow();
    // The exchange answers with the old value, so on_grab comes once for a press, at the first
    // drag, and after the value of that drag was reported.
    if (!std::exchange(hold->dragging, true) && grabbed) grabbed();
  });
  grip.On(Touch::Drop, [dropped = std::move(looks.on_drop)] {
    if (dropped) dropped();
  });
}

void Slider::Set(double value) const {
  // Values beyond 0 and 1 end at the ends of the track; 0.5 puts the knob at 112.5.
  knob_.SetX(std::clamp(value, 0.0, 1.0) * width);
}

// Sets the state before the animations start and leaves the rest to the end of the first one.
// There has to be at least one way: without any, nothing would bring the state to at_the_end. Put
// the longest first, since the ends of the others aren't waited for.
void Transition::Run(State on_the_way, State at_the_end, const std::vector<Way>& ways, Callback end) {
  progress_->state = on_the_way;
  const int request = ++progress_->request;
  // Holds the shared progress and not this, so it still works when the Transition was copied or is
  // gone. Copies share one state and one count.
  const Callback ended = [progress = progress_, request, at_the_end, object = object_, end = std::move(end)] {
    // If Close comes while request 1 still opens, the count goes to 2. Should the end of request 1
    // arrive after that, it stops here and can't mark the object as open.
    if (progress->request != request) return;
    progress->state = at_the_end;
    // State and input are settled before end() is called, so end may start the next request
    // itself.
    at_the_end == State::Open ? object.SetInput(true) : object.Switch(false);
    if (end) end();
  };
  for (const Way& way : ways) {
    object_.Animate(way.property, way.keys, &way == &ways.front() ? ended : Callback());
  }
}

void Transition::Open(const std::vector<Way>& ways, bool input_at_once, Callback opened) {
  // Without input_at_once, input comes when the end is reached, and presses during the way in are
  // not taken.
  object_.SetActive(true).SetVisible(true).SetInput(input_at_once);
  Run(State::Opening, State::Open, ways, std::move(opened));
}

void Transition::Close(const std::vector<Way>& ways, Callback closed) {
  // Input goes at the start, so nothing can be pressed on the way out. The object itself is
  // switched off at the end, when it has been seen to go.
  object_.SetInput(false);
  Run(State::Closing, State::Closed, ways, std::move(closed));
}

}  // namespace wendlecott
