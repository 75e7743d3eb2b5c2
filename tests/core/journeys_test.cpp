// The journeys of a player through rooms, close-ups and chapters: every hook at its time, in its order.
#include <gtest/gtest.h>

#include "core/play.h"

namespace wendlecott {
namespace {

// Plays short journeys through the House chapter and compares the trace it writes, line by line
// and with times. Time moves only when a test advances the platform, so the times are exact: a
// room takes 0.25 seconds to close and as long to open, a close-up 0.5 for either. The later tests
// look at what must hold afterwards: input given back, locks released, and a player's record that
// survives a change of chapter.
TEST(Journeys, AChapterStartsInItsFirstRoom) {
  Play<> play;
  EXPECT_EQ(play.trace,
            (Trace{"0.00 start of level1 ", "0.00 rm_hall Init", "0.00 rm_cellar Init", "0.00 rm_hall Load",
                   "0.00 rm_cellar Load", "0.00 black", "0.00 rm_hall PreOpen", "0.25 rm_hall Open"}));
}

TEST(Journeys, ARoomIsLeftThroughBlackAndTheEventsOfTheNextOneComeFirst) {
  Play<> play;
  House& house = play.GetChapter();
  // SetDone marks the step in the progress and Fire calls the subscribers; the next line clears
  // what the hall told of it. The subscriber of the cellar hasn't been reached yet, and so it
  // comes first when the player leaves.
  house.progress.SetDone("use_key");
  house.events.Fire("use_key");
  house.RestartClock();
  house.rooms.GoTo("rm_cellar");
  // The room changes only at black, so the hall is still the current one right after the call.
  EXPECT_EQ(house.rooms.Current(), "rm_hall");
  house.rooms.GoTo("rm_hall");  // waits
  // Just past the black at 0.25: the cellar is current but not open before 0.50, and only then
  // does the waiting call lead back.
  play.platform.Advance(0.3);
  EXPECT_EQ(house.rooms.Current(), "rm_cellar");
  play.platform.Advance(10);
  EXPECT_EQ(play.trace,
            (Trace{"0.00 use_key in rm_cellar", "0.00 rm_hall PreClose", "0.25 rm_hall Close", "0.25 black",
                   "0.25 rm_cellar PreOpen", "0.50 rm_cellar Open", "0.50 rm_cellar PreClose",
                   "0.75 rm_cellar Close", "0.75 black", "0.75 rm_hall PreOpen", "1.00 rm_hall Open"}));
}

TEST(Journeys, CloseUpsOpenInsideEachOtherAndCloseInOrder) {
  Play<> play;
  House& house = play.GetChapter();
  house.RestartClock();
  house.closeups.Open("zz_desk");
  play.platform.Advance(1);
  house.closeups.Open("zz_drawer");
  play.platform.Advance(1);
  // Reaches both close-ups and the hall beneath them, but not the cellar, where the player isn't.
  house.events.Fire("use_key");
  EXPECT_FALSE(house.scene["rm_hall"].Input());
  house.closeups.Close();
  // The desk is current at once, although the drawer tells its Close only half a second later.
  EXPECT_EQ(house.closeups.Current(), "zz_desk");
  play.platform.Advance(1);
  // One close-up is still open, so the dark behind it has to stay.
  EXPECT_DOUBLE_EQ(house.scene["spr_subroom_black_screen"].Alpha(), 0.8);
  house.closeups.Close();
  play.platform.Advance(1);
  EXPECT_EQ(play.trace, (Trace{"0.00 zz_desk PreOpen", "0.50 zz_desk Open", "1.00 zz_drawer PreOpen",
                               "1.50 zz_drawer Open", "2.00 use_key in zz_desk", "2.00 use_key in zz_drawer",
                               "2.00 use_key in rm_hall", "2.00 zz_drawer PreClose", "2.50 zz_drawer Close",
                               "3.00 zz_desk PreClose", "3.50 zz_desk Close"}));
  EXPECT_TRUE(house.scene["rm_hall"].Input());
  EXPECT_FALSE(house.locks.IsLocked());
}

// However the calls fall over each other, the stack stays whole and the room is given back.
TEST(Journeys, HastyCallsLeaveTheStackWhole) {
  struct Case {
    const char* name;
    std::function<void(CloseUps&, Platform&)> calls;
  };
  const Case cases[] = {
      {"closed twice",
       [](CloseUps& closeups, Platform&) {
         closeups.Close();
         closeups.Close();
       }},
      {"closed while it opens",
       [](CloseUps& closeups, Platform& platform) {
         // The drawer is closed while still opening, and the second call then closes the desk
         // below it.
         closeups.Open("zz_drawer");
         platform.Advance(0.2);
         closeups.Close();
         closeups.Close();
       }},
      {"opened twice",
       [](CloseUps& closeups, Platform&) {
         closeups.Open("zz_desk");
         closeups.CloseAll();
       }},
      {"opened again on its way out",
       [](CloseUps& closeups, Platform& platform) {
         closeups.Close();
         platform.Advance(0.2);
         // The desk is 0.2 seconds into its closing, which takes 0.5; it opens again and needs a
         // Close of its own.
         closeups.Open("zz_desk");
         platform.Advance(1);
         closeups.Close();
       }},
      {"another one opened while it closes",
       [](CloseUps& closeups, Platform& platform) {
         closeups.Close();
         closeups.Open("zz_drawer");
         platform.Advance(1);
         closeups.CloseAll();
       }},
      {"all closed at once", [](CloseUps& closeups, Platform&) { closeups.CloseAll(); }},
  };
  // Each case gets a new program and starts with the desk fully open, so nothing left over from
  // one can hide a fault in the next.
  for (const Case& hasty : cases) {
    Play<> play;
    House& house = play.GetChapter();
    house.closeups.Open("zz_desk");
    play.platform.Advance(1);
    hasty.calls(house.closeups, play.platform);
    // Time enough for the closings that are still under way to end before the state is checked.
    play.platform.Advance(2);
    EXPECT_FALSE(house.closeups.IsAnyOpen()) << hasty.name;
    EXPECT_FALSE(house.locks.IsLocked()) << hasty.name;
    EXPECT_TRUE(house.scene["rm_hall"].Input()) << hasty.name;
    EXPECT_TRUE(house.scene["rm_hall"].Active()) << hasty.name;
    EXPECT_FALSE(house.scene["subroom"].Active()) << hasty.name;
    EXPECT_FALSE(house.scene["zz_desk"].IsLive()) << hasty.name;
  }
}

TEST(Journeys, ThePlayerIsFreeWhenAllHaveGivenTheirLocksBack) {
  Play<> play;
  House& house = play.GetChapter();
  const auto is_locked = [&] { return house.locks.IsLocked(); };
  InputLock lock = house.locks.Lock();
  // Until gives back only its own lock; the one held by the test still stands when the callback
  // runs.
  house.timers.Delay(1, house.locks.Until([&] { EXPECT_TRUE(is_locked()) << "by the first one"; }));
  play.platform.Advance(1);
  lock.reset();
  EXPECT_FALSE(is_locked());

  bool was_free = false;
  // Now no other lock is held, and the callback must find the player already free: the lock is
  // given back before the call, not after it.
  house.timers.Delay(1, house.locks.Until([&] { was_free = !is_locked(); }));
  EXPECT_TRUE(is_locked());
  play.platform.Advance(1);
  EXPECT_TRUE(was_free);

  const Object lamp = house.scene["rm_hall"].Add({});
  lamp.FadeTo(0, 1, house.locks.Until());
  EXPECT_TRUE(is_locked());
  // The fade can't end any more, so its callback is never called. The lock has to go when the
  // callback is thrown away with the lamp.
  lamp.Delete();
  EXPECT_FALSE(is_locked()) << "what never ends can't hold the player";
}

TEST(Journeys, AChapterSwitchWaitsForTheRunningCallbackAndKeepsThePlayersRecord) {
  Play<> play;
  // This pointer may be used only until the switch is carried out, hence only inside the callback
  // and before the Advance that runs it.
  House* first = &play.GetChapter();
  first->scene["rm_hall"].After(0.5, [&] {
    // The switch is only noted here. Were it done at once, the two lines below would work on a
    // chapter that has gone.
    play.game.SwitchTo("level2", "hello");
    first->profile().more["objective"] = "castle";  // the chapter still stands
    first->Tell("callback ends");
  });
  // Due 0.1 seconds after the switch, so the Advance by 2 below would call it if the old timers
  // were still alive.
  first->scene["rm_hall"].After(0.6, [&] { ADD_FAILURE() << "a timer outlived its chapter"; });
  first->RestartClock();
  play.platform.Advance(0.5);
  ASSERT_GE(play.trace.size(), 2U);
  EXPECT_EQ(play.trace[0], "0.50 callback ends");
  // The time is 0.00 again because the new house starts its own clock, while the trace goes on.
  EXPECT_EQ(play.trace[1], "0.00 start of level2 hello");
  play.platform.Advance(2);
  // Written through the old chapter and read from the game, so the record doesn't go with the
  // chapter.
  EXPECT_EQ(play.game.profile.more["objective"].Text(), "castle");
  EXPECT_EQ(play.GetChapter().rooms.Current(), "rm_hall");
}

}  // namespace
}  // namespace wendlecott
