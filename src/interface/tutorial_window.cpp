#include "interface/tutorial_window.h"

#include <algorithm>
#include <cmath>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr FrameSize box_size = {.fixed = {420, 0}, .border = {0, 50}, .least = {0, 200}};
constexpr double text_width = 356;
constexpr Vec button_size = {126, 50};
constexpr double button_gap = 8;
constexpr std::string_view first_page = "str_tutorial_page_1";  // asks a question

constexpr double arrow_size = 92;
constexpr double bob_way = 20;
constexpr double bob_time = 1.4;
constexpr double follow_time = 0.02;

// The arrow lies above everything, so that nothing hides it; that is why it doesn't hang on its target.
void Follow(Object arrow, Object target, Vec distance) {
  arrow.SetVisible(target.IsLive()).SetPosition(target.PlaceIn(arrow.Parent()) + distance);
  arrow.After(follow_time, [=] { Follow(arrow, target, distance); });
}

}  // namespace

void TutorialWindow::Build() {
  catcher_ = root_.Add({.name = "obj_int_tutorial_input",
                        .at = {Screen::field_width / 2, Screen::field_height / 2},
                        .size = {Screen::wide_width, Screen::field_height},
                        .input = false,
                        .on_press = [this] {
                          if (!blocks_input_) Answer("empty");
                        }});
  const Object page = root_.Add({.name = "obj_int_tutorial_page", .depth = 1});
  page_ = Transition(page);
  arrows_ = page.Add({.depth = 1, .input = false});
  box_ = page.Add({.name = "int_tutorial_impl", .kind = Kind::Picture, .picture = "frame:panel"});
  text_ = box_.Add({.name = "txt_int_tutorial",
                    .kind = Kind::Text,
                    .at = {0, -5},
                    .style = theme::Wrapped(theme::body, text_width)});

  TextStyle style = theme::button;
  style.size = 20;
  const auto add = [&](const char* place, const char* text, const char* answer) {
    return AddButton(chapter_, box_,
                     {.name = Join("obj_int_tutorial_buttons_", place),
                      .size = button_size,
                      .text = text,
                      .style = style,
                      .depth = 1,
                      .on_press = [this, answer] { Answer(answer); }});
  };
  left_ = add("left", "str_int_tutorial_ok", "yes");
  middle_ = add("mid", "str_int_tutorial_no", "no");
  right_ = add("right", "str_int_tutorial_skipall", "skipall");
}

void TutorialWindow::TutorialShow(TutorialPage page) {
  if (!IsAdded()) return;
  if (IsActive()) {
    waiting_ = std::move(page);
    TutorialHide();
  } else {
    Open(page);
  }
}

void TutorialWindow::Open(const TutorialPage& page) {
  const bool shows_item = std::any_of(page.arrows.begin(), page.arrows.end(), [](const TutorialArrow& arrow) {
    return arrow.target.find("inv_") != std::string::npos;
  });
  opened_bar = shows_item && inventory_.InventoryAutoHideGet();
  if (opened_bar) inventory_.InventoryOpen();

  text_.SetText(page.text);
  const Vec size = box_size.Around(text_.Size());
  box_.SetPosition(page.at).SetSize(size);
  chapter_.scene["txt_obj_int_tutorial_buttons_left"].SetText(
      page.text == first_page ? "str_int_tutorial_yes" : "str_int_tutorial_ok");
  // The buttons hang on the lower edge.
  const double step = button_size.x + button_gap, reach = page.offers_fewer ? step : step / 2;
  left_.SetPosition({-reach, size.y / 2 + 14});
  middle_.SetPosition({0, size.y / 2 + 14}).Switch(page.offers_fewer);
  right_.SetPosition({reach, size.y / 2 + 14});
  for (std::size_t i = 0; i < page.arrows.size(); ++i) AddArrow(i + 1, page.arrows[i]);

  blocks_input_ = page.blocks_input;
  catcher_.SetInput(true);
  chapter_.locks.Lock(true);
  page_.Open({{Property::Alpha, {{0, 0, 0}, {fade_time, 2, 1}}}}, false, [this] {
    chapter_.locks.Lock(false);
    if (waiting_) TutorialHide();
  });
}

void TutorialWindow::AddArrow(std::size_t number, const TutorialArrow& looks) const {
  const Object arrow = arrows_.Add({.name = Join("spr_int_tutorial_arrow_", std::to_string(number)),
                                    .kind = Kind::Picture,
                                    .at = looks.at,
                                    .size = {arrow_size, arrow_size},
                                    .angle = looks.angle,
                                    .picture = "👆"});
  const Vec away = Vec{std::sin(looks.angle), std::cos(looks.angle)} * bob_way;
  arrow.Animate(Property::Position, {{0, 3, 0, 0}, {bob_time / 2, 3, away.x, away.y}, {bob_time, 3, 0, 0}},
                {}, {.loop = true, .offset = true});
  if (looks.target.empty()) return;
  const Object target = chapter_.scene[looks.target];
  Follow(arrow, target, looks.at);
  effects_.HoHintShowAnim(target);
}

void TutorialWindow::TutorialHide() {
  if (!page_.IsOpen()) return;
  page_.Close({{Property::Alpha, {{0, 0, 1}, {fade_time, 2, 0}}}}, [this] {
    arrows_.DeleteChildren();
    catcher_.SetInput(false);
    if (const auto next = std::exchange(waiting_, {})) Open(*next);
  });
}

void TutorialWindow::Answer(std::string_view button) const {
  if (page_.IsOpen() && on_answer) on_answer(button);
}

bool TutorialWindow::GetTutorialActive() {
  if (!page_.IsOpen()) return false;
  Answer("yes");
  return true;
}

}  // namespace wendlecott
