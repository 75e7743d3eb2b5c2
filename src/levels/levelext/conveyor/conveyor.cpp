// The sorting hall behind the docks' conveyor. Twelve things are asked for by their pictures, then four that
// can't decide what they are, and then the octopus in the crate.
#include "levels/common/changing_search.h"
#include "levels/common/motions.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

const SearchSceneTable conveyor = {
    .name = "conveying",
    .host = "rm_docks",
    .reward = "inv_octopus",
    .tasks = {"magnet", "axe", "shell_g", "binoc", "fish", "pop", "anchor", "shell", "bell", "opener", "oar",
              "seahorse", "morph1", "morph2", "morph3", "morph4", "octopus"},
    .backdrop = "pictures/places/levelext/conveying.svg",
    .way_back = {964, 378, 104, 52},
    .ambience = {"machine"},
    .replay_ambience = Names(),
};

class Conveyor : public ChangingSearch {
 public:
  explicit Conveyor(Story& story)
      : ChangingSearch(story, conveyor, "cover",
                       PictureStrip::Look{.window = 6, .step = {100, 0}, .picture = 74}) {}

 private:
  void TakeCover(Object lid, Callback end) override { LiftAway(story_, lid, std::move(end)); }
};

}  // namespace

std::unique_ptr<Room> MakeConveyor(Story& story) {
  return std::make_unique<Conveyor>(story);
}

}  // namespace wendlecott
