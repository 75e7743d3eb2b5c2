/*
 * Lets the player drag arrows from clue to clue until all four are linked in order. A press on a
 * clue goes to Grab, which has the pointer carry drag_; its events redraw the arrow, and Drop
 * hands the link to ClueChain, whose answer leads to Win, to BreakChain or on to the next arrow.
 * chain_.current ties these steps together: it is the last linked clue and also the number of the
 * arrow being drawn. Load puts everything in place before Open plays the first appearance.
 */
#include "levels/common/mind_palace.h"

#include <cmath>
#include <utility>

#include "core/names.h"
#include "levels/common/mini_game.h"
#include "levels/common/motions.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double intro_time = 1.2;
constexpr double line_up_time = 1.5;
constexpr double conclusion_time = 1.7;
constexpr double redraw_time = 0.02;
constexpr double fade_time = 0.3;
constexpr double break_time = 0.8;  // in which the arrows of a broken chain go

constexpr double clue_size = 200;
constexpr double snap = 113;  // an arrow this close to a clue's middle belongs to it, and ends at its edge
constexpr double row_y = 430;
constexpr double row_x = 134;
constexpr double row_step = 252;
constexpr Vec conclusion_place = {512, 160};
constexpr Vec go_on_place = {512, 572};

constexpr double shaft_length = 100;
constexpr double head_size = 40;
constexpr Color gold = {1, 0.8, 0.36};

class MindPalace : public Puzzle {
 public:
  MindPalace(Story& story, MindPalaceTable table) : story_(story), table_(std::move(table)) {}

  void Build(Object parent) override {
    board_ = parent.Add({.name = Named("board")});
    arrows_ = board_.Add({.name = Named("arrows"), .depth = -1, .input = false});
    for (int i = 0; i < ClueChain::clues; ++i) {
      const std::string number = std::to_string(i + 1);
      const Object clue = AddCircle(number, ClueOf(i).at, ClueOf(i).picture);
      story_.ShowCursorOver(clue, Cursor::Hand);
      clue.On(Touch::Press, [this, i] { Grab(i + 1); });
      clues_[At(i)] = clue;
    }
    for (int i = 0; i < ClueChain::clues - 1; ++i) lines_[At(i)] = AddArrow(std::to_string(i + 1));
    conclusion_ = AddCircle("5", conclusion_place, table_.conclusion).SetScale(0).SetInput(false);
    story_.ShowCursorOver(conclusion_, Cursor::Hand);
    conclusion_.On(Touch::Press, [this] { GoOn(); });

    drag_ = board_.Add({.name = Named("drag"), .area = Rect::Centred({4, 4})}).SetInput(false);
    drag_.On(Touch::Drag, [this] { DrawLine(held_, drag_.OnField(), chain_.current); });
    drag_.On(Touch::Drop, [this] { Drop(); });

    go_on_ = AddButton(story_, board_,
                       {.name = Named("clk_win"),
                        .at = go_on_place,
                        .size = {260, 64},
                        .text = Join("str_", table_.name, "_go_on"),
                        .on_press = [this] { GoOn(); }});
    story_.rules.steps.AddHint(
        Join("clk_win_", table_.name),
        {.type = HintType::Click, .room = Join("mg_", table_.name), .use_place = go_on_.Name()});
  }

  void Load(const Value& saved) override {
    chain_ = ClueChain::Load(saved);
    const bool won = story_.Done(Join("win_", table_.name));
    if (won) chain_.current = ClueChain::clues;
    for (int i = 0; i < ClueChain::clues; ++i) {
      // Float's drifts loop without end, so they are stopped before a clue is put in its place.
      clues_[At(i)].Stop(Property::X).Stop(Property::Y);
      clues_[At(i)].SetPosition(won ? InRow(i) : ClueOf(i).at).SetScale(won || chain_.opened ? 1 : 0);
    }
    conclusion_.SetScale(won ? 1 : 0);
    OfferToGoOn(won);
    Draw();
    if (won || chain_.opened) Float();
  }

  void Open() override {
    if (chain_.opened) return;
    for (int i = 0; i < ClueChain::clues; ++i) {
      const Vec to = ClueOf(i).at, from = to + ClueOf(i).comes_from;
      clues_[At(i)].Animate(Property::Position,
                            {{0, evenly, from.x, from.y}, {intro_time, evenly, to.x, to.y}});
      clues_[At(i)].Animate(Property::Scale, {{0, evenly, 0, 0}, {intro_time, evenly, 1, 1}});
    }
    HoldPlayer(story_, intro_time, [this] {
      // Set only when the intro is over: a state saved earlier still has it false, and Open then
      // plays the intro again.
      chain_.opened = true;
      moved();
      Float();
    });
  }

  Value Save() const override { return chain_.Save(); }

  void Reset() override {
    chain_.current = 1;
    held_ = 0;
    Draw();
    moved();
  }

  void Skip() override { Win(); }

  // The clues line up, and the conclusion comes.
  void GiveWay(Callback end) override {
    // The hold is as long as the last motion of Win, the conclusion's growth. The clues are in
    // their row by 1.5 seconds, so Float starts from there.
    HoldPlayer(story_, conclusion_time, [this, end = std::move(end)] {
      // Clicks made during the hold wait for its end. They are dropped before the conclusion takes
      // input, or an early one could already call GoOn.
      story_.platform.pointer.ForgetKept();  // nobody has read it yet
      OfferToGoOn(true);
      Float();
      end();
    });
  }

 private:
  static std::size_t At(int i) { return static_cast<std::size_t>(i); }
  static Vec InRow(int i) { return {row_x + i * row_step, row_y}; }
  const MindPalaceTable::Clue& ClueOf(int i) const { return table_.clues[At(i)]; }
  std::string Named(std::string_view part) const { return Join("obj_", table_.name, "_", part); }

  Object AddCircle(const std::string& number, Vec at, const std::string& picture) const {
    const Object circle = board_.Add({.name = Named(Join("circle", number)),
                                      .kind = Kind::Picture,
                                      .at = at,
                                      .size = {clue_size, clue_size},
                                      .picture = "thought"});
    circle.Add({.kind = Kind::Picture, .at = {0, -44}, .size = {66, 66}, .input = false, .picture = picture});
    circle.Add({.kind = Kind::Text,
                .at = {0, 30},
                .text = Join("str_", table_.name, "_clue_", number),
                .style = theme::Wrapped(theme::label, 160)});
    return circle;
  }

  // Shaft first, then head: DrawLine picks them by this order among the children, and stretches
  // the shaft from its 100 units.
  Object AddArrow(const std::string& number) const {
    const Object arrow = arrows_.Add({.name = Named(Join("arrow_", number))});
    arrow.Add({.kind = Kind::Picture,
               .size = {shaft_length, 16},
               .tint = gold,
               .input = false,
               .picture = "arrow_shaft"});
    arrow.Add({.kind = Kind::Picture,
               .size = {head_size, head_size},
               .tint = gold,
               .input = false,
               .picture = "arrow_head"});
    return arrow.SetAlpha(0);
  }

  // Each clue drifts a little around its place, and the arrows follow.
  void Float() {
    Random& random = story_.platform.random;
    for (const Object& clue : clues_) {
      // The present position becomes one end of the drift, so Float must run only while the clues
      // are at rest. A draw of 20 gives 2 seconds out and 4 for the whole round.
      const auto drift = [&](Property property, double from, int shortest, int longest) {
        const double time = random.Whole(shortest, longest) / 10.0, to = from + random.Whole(0, 10);
        clue.Animate(property, {{0, softly, from}, {time, softly, to}, {2 * time, softly, from}}, {},
                     {.loop = true});
      };
      drift(Property::X, clue.Position().x, 14, 25);
      drift(Property::Y, clue.Position().y, 10, 20);
    }
    Redraw();
  }

  void Redraw() {
    for (int i = 1; i < chain_.current; ++i) DrawLine(i, clues_[At(i)].OnField(), i);
    // It calls itself again every 0.02 seconds. Once the board is no longer live this ends, and
    // Float has to start it anew.
    if (board_.IsLive()) arrows_.Countdown(redraw_time, [this] { Redraw(); });
  }

  void Draw() const {
    for (int i = 0; i < ClueChain::clues; ++i) {
      // Clues already left behind take no press: with current at 3, only 3 and 4 do. An arrow from
      // 4 can be drawn, but Link refuses it.
      clues_[At(i)].SetInput(i + 1 >= chain_.current && !chain_.IsComplete());
      // Stop comes first, since a fade begun by Grab or BreakChain would otherwise go on over the
      // alpha set here.
      if (i + 1 < ClueChain::clues)
        lines_[At(i)].Stop(Property::Alpha).SetAlpha(i + 1 < chain_.current ? 1 : 0);
    }
  }

  // An arrow from a clue to a point; near another clue it ends at that clue's edge.
  void DrawLine(int from, Vec end, int line) const {
    if (from == 0 || line >= ClueChain::clues) return;
    const Vec start = clues_[At(from - 1)].OnField();
    double length = Distance(start, end);
    for (int i = 1; i <= ClueChain::clues; ++i) {
      const Vec middle = clues_[At(i - 1)].OnField();
      if (i == from || Distance(middle, end) >= snap) continue;
      end = middle;
      length = Distance(start, end) - snap;
      break;
    }
    const Object arrow = lines_[At(line - 1)];
    // y grows downwards while angles turn to the left, hence start.y - end.y: a point straight
    // above gives a quarter turn to the left.
    arrow.SetPosition(start).SetAngle(std::atan2(start.y - end.y, end.x - start.x));
    const std::vector<Object> parts = arrow.Children();
    // The shaft runs to the middle of the head. With 400 between two clues, length is 287, the
    // shaft covers 0 to 267 and the head 247 to 287. The floor of 1 keeps the scale positive for a
    // very short arrow.
    const double shown = std::max(length - head_size / 2, 1.0);
    parts[0].SetPosition({shown / 2, 0}).SetScale({shown / shaft_length, 1});
    parts[1].SetPosition({length - head_size / 2, 0});
  }

  void Grab(int clue) {
    story_.PlaySound("button");
    held_ = clue;
    Pointer& pointer = story_.platform.pointer;
    drag_.SetPosition(pointer.OnField());
    DrawLine(held_, pointer.OnField(), chain_.current);
    lines_[At(chain_.current - 1)].FadeTo(1, fade_time);
    pointer.Carry(drag_);
  }

  void Drop() {
    int over = 0;
    for (int i = ClueChain::clues; i > 0; --i) {
      if (drag_.Hits(clues_[At(i - 1)])) over = i;
    }
    const int from = std::exchange(held_, 0);
    if (over != 0) story_.PlaySound("button");
    if (over == from) return Draw();  // thought better of it
    // Kept before Link, which sets current back to 1 on a wrong link. At 3, two arrows stand and a
    // third is in hand, so BreakChain has three to fade.
    const int drawn = chain_.current;
    // A drop on empty space leaves over at 0, which is never current + 1, so it breaks the chain
    // too.
    const bool is_right = chain_.Link(from, over);
    Draw();
    if (chain_.IsComplete()) return Win();
    // This must follow Draw, which hides the broken arrows at once: the other way round, Draw
    // would stop the fade.
    if (!is_right) BreakChain(drawn, over);
    moved();
  }

  // It is seen to go, and the clue that was wrong says no.
  void BreakChain(int arrows, int clue) const {
    for (int i = 0; i < arrows; ++i)
      lines_[At(i)].Animate(Property::Alpha, {{0, evenly, 1}, {break_time, speeding_up, 0}});
    if (clue == 0) return;
    story_.rules.remarks.Show("bbt_mindplace_wrong");
    Shake(story_, clues_[At(clue - 1)]);
  }

  void Win() {
    chain_.current = ClueChain::clues;
    Draw();
    Redraw();
    story_.PlaySound("line_up");
    for (int i = 0; i < ClueChain::clues; ++i) {
      const Vec to = InRow(i);
      clues_[At(i)].SetScale(1).Animate(Property::Position, {{line_up_time, softly, to.x, to.y}});
    }
    const double y = conclusion_place.y;
    // For the first second the conclusion waits at y 60 with scale 0 while the clues move. Then it
    // sinks to 160 by 1.5 seconds and grows until 1.7.
    conclusion_.Animate(Property::Y, {{0, softly, y - 100}, {1, softly, y - 100}, {line_up_time, softly, y}});
    conclusion_.Animate(Property::Scale,
                        {{0, softly, 0, 0}, {1, softly, 0, 0}, {conclusion_time, softly, 1, 1}});
    solved();
  }

  void OfferToGoOn(bool won) const {
    conclusion_.SetInput(won);
    go_on_.Switch(won);
  }
  void GoOn() const {
    story_.Finish(Join("clk_win_", table_.name));
    story_.rooms.GoTo(table_.host);
  }

  Story& story_;
  MindPalaceTable table_;
  ClueChain chain_;
  int held_ = 0;  // the clue from which an arrow is being drawn
  Object board_;
  Object arrows_;
  Object conclusion_;
  Object drag_;
  Object go_on_;
  std::array<Object, ClueChain::clues> clues_;
  std::array<Object, ClueChain::clues - 1> lines_;
};

}  // namespace

std::unique_ptr<Room> MakeMindPalace(Story& story, MindPalaceTable table) {
  story.plan.Add(
      {.event = Join("clk_win_", table.name), .room = table.host, .after = {Join("win_", table.name)}});
  // A won that does nothing still counts as set, so MiniGame::GoOn calls it and goes nowhere.
  // MindPalace::GoOn leads to the host instead.
  return MakeMiniGame(story,
                      {.name = table.name,
                       .host = table.host,
                       .has_way_back = false,
                       .barred = table.barred,
                       .backdrop = table.backdrop,
                       .won = [](Story&) {}},  // the player looks at the conclusion first
                      std::make_unique<MindPalace>(story, table));
}

}  // namespace wendlecott
