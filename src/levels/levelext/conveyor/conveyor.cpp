// The sorting hall behind the docks' conveyor. Twelve things are asked for by their pictures, then four that
// can't decide what they are, and then the octopus in the crate.
#include "levels/common/picture_search.h"
#include "levels/levelext/levelext.h"

namespace wendlecott {

namespace {

const HoSceneTable conveyor = {
    .name = "conveying",
    .host = "rm_docks",
    .reward = "inv_octopus",
    .tasks = {"magnet", "axe", "shell_g", "binoc", "fish", "pop", "anchor", "shell", "bell", "opener", "oar",
              "seahorse", "morph1", "morph2", "morph3", "morph4", "octopus"},
    .backdrop = "pictures/places/levelext/conveying.svg",
    .props =
        {
            {"🪢", {-120, 250, 110}},
            {"🧥", {1130, 230, 130}},
            {"🛢️", {1146, 350, 110}},
            {"🥁", {-128, 352, 100}},
            {"🫖", {-20, 140, 70}},
            {"🐚", {44, 142, 66}, "shell"},
            {"📻", {126, 136, 76}},
            {"🦜", {206, 136, 80}, "morph3"},
            {"🏺", {-22, 246, 84}},
            {"🧭", {34, 254, 68}},
            {"🦀", {232, 590, 62}},
            {"pictures/things/food_can.svg", {84, 254, 60}},
            {"pictures/things/can_opener.svg", {138, 252, 70, 70, 0.3}, "opener"},
            {"🍾", {194, 246, 78}},
            {"🥫", {230, 256, 56}},
            {"🛟", {334, 252, 112}},
            {"🪓", {404, 252, 92, 92, 0.2}, "axe"},
            {"pictures/things/rope.svg", {484, 250, 92}},
            {"pictures/things/ships_bell.svg", {560, 244, 70, 88}, "bell"},
            {"pictures/things/oar.svg", {630, 286, 190, 190, 0.45}, "oar"},
            {"🌵", {688, 162, 66}},
            {"🪆", {742, 162, 68}, "morph2"},
            {"⏳", {808, 160, 66}},
            {"pictures/things/lantern.svg", {690, 262, 92}},
            {"pictures/things/binoculars.svg", {800, 264, 84, 71}, "binoc"},
            {"📦", {40, 348, 110}},
            {"📦", {140, 358, 94, 94, 0.05}},
            {"🧲", {90, 376, 66, 66, 0.6}, "magnet"},
            {"🧸", {216, 362, 96}},
            {"🎺", {300, 382, 84}},
            {"🧳", {374, 352, 116}},
            {"pictures/things/crest_octopus.svg", {524, 362, 100}, "octopus"},
            {"pictures/things/crate_lid.svg", {524, 366, 184, 116}, "cover"},
            {"🪣", {664, 368, 100}},
            {"🐡", {664, 330, 74}, "morph1"},
            {"🧰", {752, 376, 92}},
            {"🍭", {806, 374, 72, 72, 0.4}, "pop"},
            {"🍍", {856, 366, 80}},
            {"🥾", {66, 482, 72}},
            {"🐢", {140, 480, 80}},
            {"pictures/things/seahorse.svg", {104, 470, 80, 80, 0.2}, "seahorse"},
            {"🦈", {286, 470, 96, 96, -0.6}},
            {"🐟", {430, 520, 76, 76, 0.2}},
            {"🦞", {494, 512, 84, 84, 0.2}, "morph4"},
            {"pictures/things/painted_fish.svg", {562, 518, 86, 86, -0.2}, "fish"},
            {"🪸", {700, 540, 120}},
            {"⚓", {726, 560, 90, 90, 0.3}, "anchor"},
            {"pictures/things/golden_scallop.svg", {660, 584, 58, 58, -0.2}, "shell_g"},
            {"🧽", {866, 484, 70}},
            {"🦑", {944, 486, 84, 84, 0.2}},
            {"🥥", {1010, 590, 60}},
            {"pictures/places/levelext/conveyor_light.svg", {512, 384, 1366, 768}},
        },
    .way_back = {964, 378, 104, 52},
    .ambience = {"common/audio/levelext/aud_conveying_env"},
    .replay_ambience = std::vector<std::string>(),
};

class Conveyor : public PictureSearch {
 public:
  explicit Conveyor(Story& story)
      : PictureSearch(story, conveyor, {"🏐", "🐧", "🦉", "🦂"},
                      {.window = 6, .step = {100, 0}, .picture = 74}) {}

 private:
  void TakeCover(Object lid, Callback end) override { LiftAway(story_, lid, std::move(end)); }
};

}  // namespace

std::unique_ptr<Room> MakeConveyor(Story& story) {
  return std::make_unique<Conveyor>(story);
}

}  // namespace wendlecott
