/*
 * Runs one paper at a time through its states: it slides in, types its text and slides out, and
 * the end of each slide starts the next step. Requests go into a queue; a new one sends away the
 * paper that lies there, or waits until a slide has ended. When the panel is free, the last
 * request is shown, and those before it just have their `closed` called. A press beside the paper
 * or leaving the room can send it off as well.
 */
#include "interface/objective_panel.h"

#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double away = 400;  // so far out of view
constexpr double shown_x = 0;
constexpr double wait_time = 0.6;
constexpr double move_time = 0.6;
constexpr double hurry_time = 0.2;
constexpr double type_time = 1.5;  // for the whole text, however long it is
constexpr double reading_time = 2.5;

constexpr Vec paper_size = {370, 250};
// The paper's inner side lies 197 + 370 / 2 = 382 from the edge, so a shift of 400 puts it 18
// beyond.
constexpr double from_edge = 197, paper_y = 270;
constexpr double text_width = 310;

}  // namespace

void ObjectivePanel::Build() {
  panel_ = Root().Add({.name = "obj_int_dialog_task", .visible = false, .input = false});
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
  presses_ = chapter_.platform.pointer.pressed_anywhere.Subscribe([this] {
    if (state_ == State::Coming) return HurryIn();
    if (!chapter_.scene.TakerAt(chapter_.platform.pointer.OnField()).IsWithin(paper_)) GiveWay();
  });
  leaves_ = chapter_.rooms.leaving.Subscribe([this](const auto&) {
    // A paper that is already leaving must not start to leave again.
    if (state_ != State::Away && state_ != State::Leaving) SlideOut();
  });
}

void ObjectivePanel::PlaceForWidth() {
  paper_.SetPosition(PlaceAt(edge_));
}

Vec ObjectivePanel::PlaceAt(int edge) const {
  const double from_middle = Screen::field_width / 2 - from_edge + chapter_.platform.screen.Margin();
  return {Screen::middle.x + edge * from_middle, paper_y};
}

// From the right when it would lie over the way that the player has just opened.
void ObjectivePanel::ChooseEdge() {
  // Adds up how much of the paper, laid at that edge, would lie over the ways (grm) that are live
  // and take input. With 5000 at the left and 1200 at the right the paper comes from the right;
  // when both are equal it stays at the left.
  const auto covered = [this](int edge) {
    double area = 0;
    for (const Object thing : chapter_.scene.Find(chapter_.rooms.Current()).Children()) {
      if (GetObjectPrefix(thing.Name()) != "grm" || !thing.IsLive() || !thing.Input()) continue;
      const Rect way = thing.Area(), common = Common(Rect::Centred(paper_size, PlaceAt(edge)),
                                                     Rect::Centred({way.w, way.h}, thing.Position()));
      area += common.w * common.h;
    }
    return area;
  };
  edge_ = shown_.state == "done_task" && covered(-1) > covered(1) ? 1 : -1;
  PlaceForWidth();
}

void ObjectivePanel::Show(std::string_view task, std::string_view state, Callback closed) {
  if (!IsAdded()) {
    if (closed) closed();
    return;
  }
  waiting_.push_back({std::string(task), std::string(state), std::move(closed)});
  // While a paper slides in or out, Hide does nothing; Type or the end of SlideOut then finds the
  // request in the queue.
  IsShown() ? Hide() : ShowNext();
}

void ObjectivePanel::ShowNext() {
  if (IsShown() || waiting_.empty()) return;
  Paper next = std::move(waiting_.front());
  waiting_.pop_front();
  if (!waiting_.empty()) {
    // With A, B and C waiting, A and B are called here and C is shown. If such a call brings up a
    // paper itself, the check at the top ends this round.
    if (next.closed) next.closed();  // which may ask for another one
    return ShowNext();
  }
  shown_ = std::move(next);
  // Set before on_show runs, so that a Show made from there waits in the queue instead of starting
  // a second paper.
  state_ = State::Coming;
  if (on_show) on_show();
  ChooseEdge();
  panel_.SetX(edge_ * away);
  header_.SetText(Join("str_dialog_task_header_", shown_.state));
  description_.Clear();
  panel_.SetVisible(true);
  PlaySound("popup");
  if (chapter_.platform.pointer.HasKept()) return HurryIn();
  ComeIn({{0, slowing_down, edge_ * away},
          {wait_time, slowing_down, edge_ * away},
          {wait_time + move_time, slowing_down, shown_x}});
}

void ObjectivePanel::HurryIn() {
  // With Coming left behind, further presses don't start the quick slide anew.
  state_ = State::Hurrying;
  ComeIn({{hurry_time, slowing_down, shown_x}});
}

void ObjectivePanel::ComeIn(Keys keys) {
  panel_.Animate(Property::X, std::move(keys), chapter_.locks.Until([this] { Type(); }));
}

void ObjectivePanel::Type() {
  state_ = State::There;
  // What was pressed before is meant for what lies below.
  panel_.Countdown(hand::reaction, [this] { panel_.SetInput(state_ == State::There); });
  description_.PrintText(Join("str_dialog_task_", shown_.task), type_time);
  // What is done needs no answer.
  if (shown_.state == "done_task") paper_.Countdown(type_time + reading_time, [this] { GiveWay(); });
  // Comes after the countdown is set, because SlideOut stops it; otherwise it could send off the
  // next paper.
  if (!waiting_.empty()) Hide();
}

void ObjectivePanel::GiveWay() {
  if (state_ == State::There && !description_.IsPrinting()) SlideOut();
}

void ObjectivePanel::Hide() {
  if (state_ != State::There) return;
  // Held until the paper is out of view. GiveWay slides it out without this lock.
  leaving_ = chapter_.locks.Lock();
  SlideOut();
}

void ObjectivePanel::SlideOut() {
  paper_.StopCountdown();
  state_ = State::Leaving;
  PlaySound("window_close");
  panel_.Animate(Property::X, {{move_time, speeding_up, edge_ * away}}, [this] {
    leaving_.reset();
    state_ = State::Away;
    panel_.SetInput(false).SetVisible(false);
    // The state is Away and shown_ is emptied before the call, so `closed` may ask for a new paper
    // at once; ShowNext then finds that one shown and returns.
    if (const Callback closed = std::exchange(shown_, {}).closed) closed();
    ShowNext();
  });
}

}  // namespace wendlecott
