// The small parts that the game is put together with: signals, scopes and chance.
#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include "platform/platform.h"
#include "platform/random.h"
#include "platform/scope.h"
#include "platform/signal.h"

namespace wendlecott {
namespace {

TEST(PartsTest, ListenersAreCalledInOrderAndMayChangeTheListMeanwhile) {
  Signal<int> signal;
  std::string calls;
  Subscription first, second, third, late;
  // The listener goes on using what it captured after it has cancelled itself, so the signal must
  // keep a running function alive until it returns.
  first = signal.Subscribe([&](int) {
    calls += "1";
    first.Cancel();
    third.Cancel();
    late = signal.Subscribe([&](int number) { calls += std::to_string(number); });
  });
  second = signal.Subscribe([&](int) { calls += "2"; });
  third = signal.Subscribe([&](int) { calls += "3"; });
  signal.Send(7);
  // The third was cancelled before its turn and is skipped. The late one joined during this
  // sending and has to wait for the next.
  EXPECT_EQ(calls, "12");
  signal.Send(8);
  // On the second sending the second listener adds "2" and the late one the number it is sent, 8.
  EXPECT_EQ(calls, "1228");
}

TEST(PartsTest, AScopeTakesItsCallbacksAlong) {
  int calls = 0;
  Scope scope;
  const auto old = scope.Wrap([&](int by) { calls += by; });
  // The copy is made before the reset and must fall silent all the same.
  auto call = old;
  call(1);
  scope.Reset();
  call(10);
  auto fresh = scope.Wrap([&](int by) { calls += by; });
  fresh(100);
  // 1 before the reset and 100 from the new wrapping. Had the old call come through it would be
  // 111.
  EXPECT_EQ(calls, 101);
}

TEST(PartsTest, ChanceIsFairAndRepeatsWithItsSeed) {
  Random random(5), same(5);
  std::vector<int> counts(3);
  for (int i = 0; i < 3000; ++i) {
    const int drawn = random.Whole(-1, 1);
    EXPECT_EQ(drawn, same.Whole(-1, 1));
    // Drawn numbers from -1 to 1 become places 0 to 2, and at() throws for a number outside the
    // asked range.
    ++counts.at(static_cast<std::size_t>(drawn + 1));
  }
  // Each number is due about 1000 times. The seed is fixed, so the counts are the same on every
  // run and the test cannot fail by bad luck.
  EXPECT_GT(*std::min_element(counts.begin(), counts.end()), 900);
  EXPECT_EQ(random.Whole(4, 4), 4);

  std::vector<int> cards = {1, 2, 3, 4, 5, 6, 7, 8};
  const std::vector<int> sorted = cards;
  random.Shuffle(cards);
  // A fair shuffle leaves eight cards as they were once in 40320 times. With this seed the outcome
  // does not change from run to run.
  EXPECT_NE(cards, sorted);
  EXPECT_TRUE(std::is_permutation(cards.begin(), cards.end(), sorted.begin()));
}

TEST(Content, ThatIsMisspeltIsAMistake) {
  Options options;
  options.data.clear();
  Platform platform(options);
  const Object thing = platform.scene.Add({.picture = "pictures/level1/hose.svg"});
  platform.sound.Play(Channel::Effects, "metal");
  EXPECT_EQ(platform.log.Mistakes(), std::vector<std::string>{});
  // The same wrong picture is set twice but expected once in the list, so a mistake that is
  // repeated does not flood it.
  for (int i = 0; i < 2; ++i) thing.SetPicture("pictures/things/hoes.svg");
  platform.sound.Play(Channel::Effects, "sqeuak");
  EXPECT_EQ(platform.log.Mistakes(),
            (std::vector<std::string>{"there is no picture 'pictures/things/hoes.svg'",
                                      "there is no sound 'sqeuak'"}));
}

}  // namespace
}  // namespace wendlecott
