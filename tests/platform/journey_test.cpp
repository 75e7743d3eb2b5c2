// The same clicks at the same times give the same story, however large the steps of the game are.
#include <algorithm>
#include <functional>

#include "platform/stage.h"

namespace wendlecott {
namespace {

// One act of the hand at an exact game time in seconds. Play goes through a list of these once
// from front to back, so the times must not go down.
struct Input {
  double time;
  std::function<void(Pointer&)> act;
};

class JourneyTest : public Stage {
 protected:
  // A garden with a rake to drag, a gate that a clip opens, a lamp that flickers, and a cat that comes and
  // goes.
  void Build() {
    // Play builds the garden anew for each size of step, so nothing of the run before, its trace
    // included, may stay.
    Restart();
    const Object garden = field.Add({.name = "garden"});
    // The flights hang beside the garden, so the cat's pause does not hold them: the coin leaves
    // at 2, the garden rests from 2.2 to 2.37, and the coin still arrives at 2.45.
    flights.SetCarrier(scene.AddLayer("flights", 2));
    const Object lamp = Box(garden, "lamp", {500, 100});
    // A key's easing shapes the way to that key. At 0.8123 the lamp has gone 0.1123 of the 0.4
    // seconds from 1 down to 0.2, which gives 1 - 0.8 * 0.28075 = 0.7754.
    lamp.Animate(Property::Alpha, {{0, evenly, 0.2}, {0.7, speeding_up, 1}, {1.1, evenly, 0.2}},
                 Note("never"), {.loop = true});

    const Object rake = Box(garden, "rake", {100, 300});
    const Object leaves = Box(garden, "leaves", {300, 300});
    rake.SetDraggable(true).On(Touch::DragStart, Note("rake taken"));
    // While this runs the rake still lies where the hand let go, so Hits can tell the miss at x =
    // 200 from the hit at 295. Afterwards it is back at 100.
    rake.On(Touch::Drop, [=, this] {
      Write(rake.Hits(leaves) ? "leaves raked" : "rake back");
      if (!rake.Hits(leaves)) return;
      WriteValue("lamp", lamp.Alpha());
      // The fade runs on the garden's time: 0.8123 + 0.333 is 1.1453, and the cat's first visit
      // adds 0.17, hence 1.3153.
      leaves.FadeTo(0, 0.333, [=, this] {
        Write("leaves gone");
        leaves.Delete();
      });
    });
    leaves.On(Touch::DragEnter, Note("rake over the leaves"));

    // It lies under the leaves, so that the resting pointer meets it when they go.
    const Object coin = Box(garden, "coin", {300, 300}).SetDepth(-1);
    coin.On(Touch::Enter, Note("coin seen"));
    coin.On(Touch::Press, [=, this] {
      Write("coin flies");
      flights.Start({.carried = coin, .target = garden, .seconds = 0.45, .arrived = Note("coin caught")});
    });

    const Object gate = Box(garden, "gate", {700, 300});
    gate.AddClip({.name = "open", .seconds = 1.24});
    gate.On(Touch::Press, [=, this] {
      Write("gate pressed");
      // Input goes off before the clip starts, so the press at 2.5 does nothing. From 2.3 the clip
      // would end at 3.54, but the garden rests for 0.07 and 0.17 seconds of it, hence 3.78.
      gate.SetInput(false).Play("open", [=, this] {
        Write("gate open");
        // By 3.78 three visits have held the lamp up for 0.51 seconds. Its own time is 3.27, or
        // 1.07 into the third round, which gives 1 - 0.8 * 0.925 = 0.26.
        WriteValue("lamp", lamp.Alpha());
        gate.Countdown(0, Note("gate wide open"));
      });
    });
    gate.On(Touch::Enter, Note("gate entered"));
    gate.On(Touch::Leave, Note("gate left"));

    const Object bird = Box("bird", {600, 300});
    // The first key keeps the bird at 600 until 6.816. Then it moves 20 in each fiftieth of a
    // second and is at 684, 704 and 724 at 6.9, 6.92 and 6.94, with the pointer at 700.
    bird.Animate(Property::X, {{6.816, evenly, 600}, {7.016, evenly, 800}});
    bird.On(Touch::Enter, [=, this] {
      Write("bird over the hand");
      bird.SetTint({1, 0, 0});
    });
    bird.On(Touch::Leave, Note("bird gone"));

    // Every visit starts the next one, and the garden rests while the cat looks at it.
    const Object cat = scene.AddLayer("cat", 1);
    // The function knows itself through a weak pointer, as a shared one inside it would never let
    // it go. The waiting callbacks own it instead, and after the last visit nobody does.
    const auto visit = std::make_shared<std::function<void(int)>>();
    *visit = [=, this, next = std::weak_ptr(visit)](int left) {
      Write("cat");
      // A pause stops the garden's time but not its input: the gate takes a press at 2.3, in the
      // middle of the second visit.
      scene.Pause(garden, true);
      cat.After(0.17, [=, this] {
        Write("cat gone");
        scene.Pause(garden, false);
      });
      if (left > 0) cat.Countdown(1.3, [again = next.lock(), left] { (*again)(left - 1); });
    };
    cat.After(0.9, [visit] { (*visit)(2); });
  }

  void WriteValue(std::string_view what, double value) {
    char text[64];
    // The precision goes with the text because a string_view need not end in a zero. Nine decimals
    // let even a tiny drift between two step sizes show up.
    std::snprintf(text, sizeof text, "%.*s %.9f", static_cast<int>(what.size()), what.data(), value);
    Write(text);
  }

  Trace Play(const std::vector<Input>& inputs, double step, double end) {
    Build();
    std::size_t next = 0;
    double now = 0;
    for (int steps = 1; now < end; ++steps) {
      // The time of a picture is multiplied out, not added up, so rounding does not pile up over
      // thousands of steps. The last picture is cut to the end, which also ends the loop.
      const double picture = std::min(steps * step, end);
      // The scene is brought exactly to the time of each input before the input acts, so a step of
      // 10 seconds is split wherever the hand does something. An input at the very time of a
      // picture belongs to that picture.
      for (; next < inputs.size() && inputs[next].time <= picture; ++next) {
        scene.Advance(inputs[next].time - now);
        now = inputs[next].time;
        inputs[next].act(pointer);
      }
      scene.Advance(picture - now);
      now = picture;
    }
    return trace;
  }
};

TEST_F(JourneyTest, IsTheSameAtEveryFrameRate) {
  const auto move = [](double x, double y) { return [=](Pointer& hand) { hand.MoveTo({x, y}); }; };
  const auto press = [](Pointer& hand) { hand.Press(); };
  const auto release = [](Pointer& hand) { hand.Release(); };
  const std::vector<Input> inputs = {
      {0.1, move(100, 300)},
      {0.2, press},
      {0.25, move(200, 300)},
      {0.31, release},  // missed
      {0.5, move(100, 300)},
      {0.6, press},
      {0.7, move(295, 300)},
      {0.8123, release},
      {2, press},
      {2.001, release},
      {2.1, move(700, 300)},
      {2.3, press},
      {2.4, release},
      {2.5, press},
      {2.6, release},
      {12.5, move(100, 300)},
      {12.6, press},
      {12.7, move(150, 300)},
      {21, release},
  };
  const Trace expected = {
      "0.25 rake taken",
      "0.31 rake back",
      "0.7 rake taken",
      "0.7 rake over the leaves",
      "0.8123 leaves raked",
      "0.8123 lamp 0.775400000",
      "0.9 cat",
      "1.07 cat gone",
      "1.3153 leaves gone",
      "1.3153 coin seen",
      "2 coin flies",
      "2.1 gate entered",
      "2.2 cat",
      "2.3 gate pressed",
      "2.3 gate left",
      "2.37 cat gone",
      "2.45 coin caught",
      "3.5 cat",
      "3.67 cat gone",
      "3.78 gate open",
      "3.78 lamp 0.260000000",
      "3.78 gate wide open",
      "6.92 bird over the hand",  // what moves is looked at fifty times a second
      "6.94 bird gone",
      "12.7 rake taken",
      "21 rake back",
  };
  // The first run has just three pictures, at 10, 20 and 25. It is compared with the written
  // story, and the finer runs with it.
  const Trace journey = Play(inputs, 10, 25);
  EXPECT_EQ(journey, expected);
  EXPECT_EQ(Play(inputs, 1.0 / 30, 25), journey);
  EXPECT_EQ(Play(inputs, 1.0 / 144, 25), journey);
}

}  // namespace
}  // namespace wendlecott
