#include "interface/objective_panel.h"

#include <cmath>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double rest_x = -400;  // out of view
constexpr double shown_x = 0;
constexpr double move_time = 0.6;
constexpr double type_time = 1.5;  // for the whole text, however long it is

constexpr Vec paper_size = {370, 250};
constexpr Vec paper_at = {197, 235};  // from the left edge of the screen
constexpr double text_width = 310;

}  // namespace

void ObjectivePanel::Build() {
  panel_ = Root().Add({.name = "obj_int_dialog_task", .at = {rest_x, 0}, .visible = false, .input = false});
  paper_ = panel_.Add(
      {.name = "spr_int_task_show", .kind = Kind::Picture, .size = paper_size, .picture = "frame:paper"});
  header_ = paper_.Add({.name = "txt_int_dialog_task_header",
                        .kind = Kind::Text,
                        .at = {0, -82},
                        .style = theme::note_heading});
  description_ = Typewriter(paper_.Add({.name = "txt_int_dialog_task_description",
                                        .kind = Kind::Text,
                                        .at = {-text_width / 2, 22},
                                        .style = theme::Wrapped(theme::note, text_width, Align::Left)}));
  paper_.On(Touch::Press, [this] { description_.IsPrinting() ? description_.ShowText() : Hide(); });
  LightUp(chapter_, paper_);
}

void ObjectivePanel::PlaceForWidth() {
  paper_.SetPosition(paper_at - Vec{chapter_.platform.screen.Margin(), 0});
}

void ObjectivePanel::Show(std::string_view task, std::string_view state, Callback closed) {
  if (!IsAdded()) return;
  if (on_show) on_show();
  header_.SetText(Join("str_dialog_task_header_", state));
  description_.Clear();
  task_ = task;
  closed_ = std::move(closed);
  shown_ = leaving_ = false;

  Lock(true);
  panel_.SetVisible(true);
  PlaySfx("common/audio/aud_achievement_show");
  // First back to its rest, then in.
  const double x = panel_.Position().x;
  const double back_time = std::abs(shown_x - x) * move_time / (shown_x - rest_x);
  Keys way = {{back_time, 2, rest_x}, {back_time + move_time, 2, shown_x}};
  if (back_time > 0) way.insert(way.begin(), {0, 2, x});
  panel_.Animate(Property::X, way, [this] { Type(); });
}

void ObjectivePanel::Type() {
  Lock(false);
  panel_.SetInput(true);
  description_.PrintText(Join("str_dialog_task_", task_), type_time, [this] { shown_ = true; });
}

void ObjectivePanel::Hide() {
  if (!shown_ || leaving_) return;
  leaving_ = true;
  PlaySfx("common/audio/aud_achievement_hide");
  Lock(true);
  panel_.Animate(Property::X, {{move_time, 1, rest_x}}, [this] {
    Lock(false);
    shown_ = leaving_ = false;
    panel_.SetInput(false).SetVisible(false);
    if (const Callback closed = std::exchange(closed_, {})) closed();
  });
}

}  // namespace wendlecott
