// What becomes of a solved board, whatever its rules are.
#include "levels/common/puzzle.h"

#include "levels/visit.h"

namespace wendlecott {
namespace {

using Trace = std::vector<std::string>;

class Box : public Puzzle {
 public:
  explicit Box(Trace& trace) : trace_(trace) {}
  void Build(Object) override {}
  void Load(const Value& saved) override { turns = static_cast<int>(saved.Number()); }
  void Open() override {
    if (turns == 2) solved();  // the game was stopped just then
  }
  Value Save() const override { return turns; }
  void Reset() override {}
  void Skip() override {}
  void GiveWay(Callback end) override {
    trace_.push_back("opens");
    gone = std::move(end);
  }
  int turns = 0;
  Callback gone;

 private:
  Trace& trace_;
};

TEST(PuzzleHostTest, ASolvedBoardGivesWayAndIsWonOnce) {
  Visit visit("level1", "rm_park", "win_wallet");
  Story& story = visit.GetStory();
  const auto saved = [&] { return static_cast<int>(story.progress.StateOf("win_wallet")["state"].Number()); };
  Trace trace;
  auto made = std::make_unique<Box>(trace);
  Box& box = *made;
  PuzzleHost host(story, "wallet", std::move(made));
  host.won = [&] { trace.push_back("won"); };
  host.Load();
  host.Enter();
  box.turns = 1;
  box.moved();
  box.turns = 2;
  box.solved();
  host.Enter();  // something else has happened in the room
  box.solved();
  EXPECT_EQ(trace, Trace{"opens"});
  EXPECT_FALSE(story.Done("win_wallet"));
  EXPECT_EQ(saved(), 1);  // a game that is stopped now asks for the last turn
  box.gone();
  EXPECT_EQ(trace, (Trace{"opens", "won"}));
  EXPECT_TRUE(story.Done("win_wallet"));
  EXPECT_EQ(saved(), 2);
}

}  // namespace
}  // namespace wendlecott
