// The dining room: a table laid for guests who have been waiting for a while. Twelve things don't belong
// there, four can't decide what they are, and the last one is served under a silver cover.
#include "levels/common/changing_search.h"
#include "levels/common/motions.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

const SearchSceneTable dining_room = {
    .name = "diningroom",
    .host = "rm_pantry",
    .reward = "inv_staroflife",
    .tasks = {"wick", "whetstone", "rope", "pin", "pincenez", "canned_food", "fan", "keys", "bell",
              "hourglass", "bolt", "candlestick", "morph1", "morph2", "morph3", "morph4", "star_life"},
    .tools = {{.task = "canned_food",
               .name = "can_opener",
               .sound = "cut",
               .remark = "bbt_diningroom_use_can_opener",
               .remark_sound = "metal"},
              {.task = "bolt",
               .name = "nut",
               .sound = "screw",
               .remark = "bbt_diningroom_use_nut",
               .is_half = true}},
    .backdrop = "pictures/places/level2/diningroom.svg",
    .way_back = {960, 582, 112, 56},
    .ambience = {"room"},
};

class DiningRoom : public ChangingSearch {
 public:
  explicit DiningRoom(Story& story) : ChangingSearch(story, dining_room, "clk_cloche") {}

 private:
  void Build() override {
    ChangingSearch::Build();
    const Object cloche = Get("clk_cloche").SetInput(true);
    cloche.On(Touch::Press, [=, this] { Tap(cloche, "bbt_diningroom_clk_cloche", "metal"); });
  }

  void TakeCover(Object cloche, Callback end) override {
    story_.PlaySound("metal");
    LiftAway(story_, cloche, std::move(end));
  }
};

}  // namespace

std::unique_ptr<Room> MakeDiningRoom(Story& story) {
  return std::make_unique<DiningRoom>(story);
}

}  // namespace wendlecott
