#include "interface/widget.h"

namespace wendlecott {

void SetShown(Object object, bool shown, double fade_seconds) {
  const double alpha = shown ? 1 : 0;
  if (fade_seconds <= 0) {
    object.Stop(Property::Alpha).SetVisible(shown).SetAlpha(alpha);
  } else {
    object.SetVisible(true).FadeTo(alpha, fade_seconds, [object, shown] { object.SetVisible(shown); });
  }
}

void Widget::Add(double depth) {
  if (IsAdded()) return;
  root_ = chapter_.interface_hub.Add({.name = name_, .depth = depth});
  Build();
  PlaceForWidth();
  width_ = chapter_.platform.screen.mode_changed.Subscribe([this](bool, bool) { PlaceForWidth(); });
}

double Widget::BesideEdge(int edge, double x) const {
  constexpr double wide_margin = (Screen::wide_width - Screen::field_width) / 2;
  return x - edge * (wide_margin - chapter_.platform.screen.Margin());
}

}  // namespace wendlecott
