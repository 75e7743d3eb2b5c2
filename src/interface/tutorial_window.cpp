/*
 * Shows one tutorial page at a time, clear of its targets where that can be done, and turns
 * presses into answers for on_answer. Show first gathers the areas of the targets and their hands,
 * then measures the text and places the box. From then on Follow keeps the hands at their targets.
 * The buttons use Answer, while AnswerPress judges presses beside the page and those that come too
 * early. Hide removes the hands only after the fade.
 */
#include "interface/tutorial_window.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr FrameSize box_size = {.fixed = {420, 0}, .border = {0, 50}, .least = {0, 200}};
constexpr double text_width = 356;
constexpr Vec button_size = {126, 50};
constexpr double button_gap = 8;
constexpr double button_drop = 14;  // the buttons hang on the lower edge

constexpr double hand_size = 92;
constexpr double bob_way = 20;
constexpr double bob_time = 1.4;
constexpr double follow_time = 0.02;
constexpr double overlap = 14;  // a finger reaches so far into its target

// The part of the screen for a page, above the item bar.
constexpr Rect page_area = {8, 8, 1008, 590};
constexpr double page_step = 14;
constexpr double page_gap = 10;

// A page of this size, with its buttons.
Rect PageAt(Vec at, Vec size) {
  Rect page = Rect::Centred(size, at);
  // Only the lower edge moves, by 14 + 25 = 39: a box 200 high around 0 reaches from -100 to 139
  // with its buttons.
  page.h += button_drop + button_size.y / 2;
  return page;
}

struct Hand {
  Vec at;  // from the target
  double angle = 0;
};

Rect AreaOnField(Object object) {
  const Rect area = object.Area();
  const Vec place = object.OnField();
  // One field unit is measured in the object's own units and inverted: at half size it is 2 of
  // them, so a width of 100 becomes 50. The x axis serves for both, and the floor of 0.01 keeps
  // the division from zero.
  const double scale = 1 / std::max(0.01, object.FromField(place + Vec{1, 0}).x);
  return {place.x + area.x * scale, place.y + area.y * scale, area.w * scale, area.h * scale};
}

Hand HandFor(const TutorialTarget& target, const Rect& area) {
  // From the middle of the target to the middle of the hand: a half width of 50 gives 50 - 14 + 46
  // = 82. A half width of 14 or less gives 46, so the hand ends at the target's middle.
  const auto away = [](double half) { return std::max(half - overlap, 0.0) + hand_size / 2; };
  const double aside = away(area.w / 2);
  if (target.from == TutorialTarget::Side::Left) return {{-aside, 0}, -std::numbers::pi / 2};
  if (target.from == TutorialTarget::Side::Right) return {{aside, 0}, std::numbers::pi / 2};
  const double above = away(area.h / 2);
  // The hand must fit above even at the far end of its bob: the middle of a target 100 high must
  // lie below 82 + 46 + 20 = 148.
  const bool has_room = area.Middle().y - above - hand_size / 2 - bob_way > 0;
  return {{0, has_room ? -above : above}, has_room ? std::numbers::pi : 0};
}

// As near to where it wants to stand as it can while it hides nothing of these, or as little as possible.
Vec FindPlace(Vec wish, Vec size, const std::vector<Rect>& taken, double margin) {
  const Rect page = PageAt({}, size);
  const Rect box = {page.x - page_gap, page.y - page_gap, page.w + 2 * page_gap, page.h + 2 * page_gap};
  const auto covered_at = [&](Vec at) {
    double covered = 0;
    for (const Rect& other : taken) {
      const Rect common = Common({box.x + at.x, box.y + at.y, box.w, box.h}, other);
      covered += common.w * common.h;
    }
    return covered;
  };
  Vec best = wish;
  double least = covered_at(wish);
  if (least == 0) return wish;
  const double left = page_area.x - margin - box.x,
               right = page_area.x + page_area.w + margin - box.x - box.w;
  // The search starts with the box in the upper left corner of the area. A page of 420 by 200 has
  // a box of 440 by 259, so without a margin x stays within 228 and 796, and y within 118 and 449.
  for (double y = page_area.y - box.y; y + box.y + box.h <= page_area.y + page_area.h; y += page_step) {
    for (double x = left; x <= right; x += page_step) {
      const double covered = covered_at({x, y});
      // Less cover wins, and among equals the place nearer to the wish. If no place on the grid
      // covers less, the wish itself stays.
      if (covered > least || (covered == least && Distance({x, y}, wish) >= Distance(best, wish))) continue;
      best = {x, y};
      least = covered;
    }
  }
  return best;
}

// The hand lies above everything, so that nothing hides it; that is why it doesn't hang on its target.
void Follow(Object hand, Object target, Vec distance) {
  // The target may move, so its place is worked out anew at each step, in the coordinates of the
  // hand's parent; the distance stays as Show measured it.
  hand.SetVisible(target.IsLive()).SetPosition(target.PositionIn(hand.Parent()) + distance);
  hand.After(follow_time, [=] { Follow(hand, target, distance); });
}

}  // namespace

void TutorialWindow::Build() {
  catcher_ = root_.Add({.name = "obj_int_tutorial_input",
                        .at = Screen::middle,
                        .size = Screen::wide_size,
                        .input = false,
                        .on_press = [this] {
                          // While the page fades in or out the press is kept, and it is done when
                          // the fade ends.
                          if (!page_.IsOpen()) chapter_.platform.pointer.KeepForLater();
                        }});
  Pointer& pointer = chapter_.platform.pointer;
  // AnswerPress reads this note, so it has to be taken before the same press is reported by
  // pressed.
  presses_.push_back(
      pointer.pressed_anywhere.Subscribe([this] { counts_later_ = chapter_.locks.IsLocked(); }));
  presses_.push_back(pointer.pressed.Subscribe([this](Object pressed) { AnswerPress(pressed); }));
  const Object page = root_.Add({.name = "obj_int_tutorial_page", .depth = 1});
  page_ = Transition(page);
  hands_ = page.Add({.depth = 1, .input = false});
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

void TutorialWindow::Show(const TutorialPage& page) {
  if (!IsAdded() || IsActive()) return;
  opened_bar = false;
  std::vector<Rect> taken = page.keeps_free;
  targets_.clear();
  for (const TutorialTarget& target : page.targets) {
    if (GetObjectPrefix(target.object) == "inv") {
      inventory_.BringIntoView(target.object);
      opened_bar = inventory_.HidesItself();
      if (opened_bar) inventory_.Open();
    }
    const Object object = chapter_.scene[target.object];
    const Rect area = AreaOnField(object);
    const Hand hand = HandFor(target, area);
    const Vec at = area.Middle() + hand.at;
    // Half of a square that holds the hand through its whole bob, whichever way it points: 46 + 20
    // = 66.
    const double reach = hand_size / 2 + bob_way;
    taken.push_back(area);
    taken.push_back({at.x - reach, at.y - reach, 2 * reach, 2 * reach});
    targets_.push_back(object);
    AddHand(targets_.size(), object, at - object.OnField(), hand.angle);
  }

  // The text must be set before its size is asked, and the size is needed to find the place.
  text_.SetText(page.text);
  const Vec size = box_size.Around(text_.Size());
  box_.SetPosition(FindPlace(page.at, size, taken, chapter_.platform.screen.Margin())).SetSize(size);
  // The label is looked up by name, so it depends on the name that Build gives the left button.
  chapter_.scene["txt_obj_int_tutorial_buttons_left"].SetText(page.is_question ? "str_int_tutorial_yes"
                                                                               : "str_int_tutorial_ok");
  // A step is 126 + 8 = 134: three buttons stand at -134, 0 and 134, two at -67 and 67.
  const double step = button_size.x + button_gap, reach = page.offers_fewer ? step : step / 2;
  const double buttons_y = size.y / 2 + button_drop;
  left_.SetPosition({-reach, buttons_y});
  middle_.SetPosition({0, buttons_y}).Switch(page.offers_fewer);
  right_.SetPosition({reach, buttons_y});

  is_question_ = page.is_question;
  came_ = chapter_.scene.Now();
  catcher_.SetInput(is_question_);
  page_.Open({{Property::Alpha, {{0, evenly, 0}, {fade_time, slowing_down, 1}}}}, false,
             [this] { chapter_.platform.pointer.DoKept(); });
}

void TutorialWindow::AddHand(std::size_t number, Object target, Vec distance, double angle) const {
  const Object hand = hands_.Add({.name = Join("spr_int_tutorial_arrow_", std::to_string(number)),
                                  .kind = Kind::Picture,
                                  .size = {hand_size, hand_size},
                                  .angle = angle,
                                  .picture = "pointing_hand"});
  // The hand backs off from its target and returns: above a target the angle is pi, which gives a
  // way of {0, -20}. The animation is an offset, so it adds to the place that Follow keeps
  // setting.
  const Vec away = Vec{std::sin(angle), std::cos(angle)} * bob_way;
  hand.Animate(Property::Position,
               {{0, softly, 0, 0}, {bob_time / 2, softly, away.x, away.y}, {bob_time, softly, 0, 0}}, {},
               {.loop = true, .offset = true});
  Follow(hand, target, distance);
  effects_.ShineOn(target);
}

void TutorialWindow::Hide() {
  if (!page_.IsOpen()) return;
  for (const Object target : targets_) effects_.StopShining(target);
  page_.Close({{Property::Alpha, {{0, evenly, 1}, {fade_time, slowing_down, 0}}}}, [this] {
    hands_.DeleteChildren();
    // Until here the catcher of a question stays on, so that presses during the fade are kept.
    catcher_.SetInput(false);
    chapter_.platform.pointer.DoKept();
  });
}

Rect TutorialWindow::Place() const {
  return PageAt(box_.OnField(), box_.Size());
}

void TutorialWindow::Answer(std::string_view button) const {
  // Nobody has read it sooner. But a quick "yes" to the question only asks for tips.
  const bool counts = SeenFor() >= hand::glance || (is_question_ && button == "yes");
  if (page_.IsOpen() && on_answer && counts) on_answer(button);
}

void TutorialWindow::AnswerPress(Object pressed) {
  const bool is_on_page = pressed.IsWithin(root_);
  if (is_on_page && WasOnItsWay()) {
    Pointer& pointer = chapter_.platform.pointer;
    pointer.KeepForLater();
    // Answer would refuse so early a press, so the listener is called directly.
    if (on_answer) on_answer("empty");
    Hide();
    return chapter_.timers.Delay(0, [&pointer] { pointer.DoKept(); });
  }
  // Presses on the page are left to its buttons, a question accepts nothing but a button, and a
  // press made under a lock gives no answer.
  if (is_on_page || is_question_ || counts_later_) return;
  const bool follows = std::ranges::any_of(targets_, [&](Object target) { return pressed.IsWithin(target); });
  Answer(follows ? "yes" : "empty");
}

// The press was meant for what lies below the page.
bool TutorialWindow::WasOnItsWay() const {
  return page_.IsOpen() && !is_question_ && SeenFor() < hand::glance;
}

// Passes over the time check in Answer, so the key works as soon as the page has fully come up;
// during a fade it returns false.
bool TutorialWindow::AnswerYes() {
  if (!page_.IsOpen()) return false;
  if (on_answer) on_answer("yes");
  return true;
}

}  // namespace wendlecott
