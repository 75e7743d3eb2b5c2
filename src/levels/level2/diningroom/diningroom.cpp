// The dining room: a table laid for guests who have been waiting for a while. Twelve things don't belong
// there, four can't decide what they are, and the last one is served under a silver cover.
#include "levels/common/changing_picture.h"
#include "levels/common/ho_scene.h"
#include "levels/common/motions.h"
#include "levels/level2/level2.h"

namespace wendlecott {

namespace {

constexpr std::size_t thing_count = 12;
constexpr std::size_t morph_count = 4;

const HoSceneTable dining_room = {
    .name = "diningroom",
    .host = "rm_pantry",
    .reward = "inv_staroflife",
    .tasks = {"wick", "whetstone", "rope", "pin", "pincenez", "canned_food", "fan", "keys", "bell",
              "hourglass", "bolt", "candlestick", "morph1", "morph2", "morph3", "morph4", "star_life"},
    .tools = {{.task = "canned_food",
               .name = "can_opener",
               .sound = "level2/aud_use_knife_can",
               .remark = "bbt_diningroom_use_can_opener",
               .remark_sound = "level2/aud_xx_metal"},
              {.task = "bolt",
               .name = "nut",
               .sound = "level2/aud_use_screw",
               .remark = "bbt_diningroom_use_nut",
               .is_half = true}},
    .backdrop = "pictures/places/level2/diningroom.svg",
    .props = {"hourglass",  "canned_food", "use_can_opener", "morph1", "morph4",
              "keys",       "candlestick", "pincenez",       "fan",    "star_life",
              "clk_cloche", "bolt",        "use_nut",        "rope",   "bell",
              "whetstone",  "nut",         "morph2",         "wick",   "morph3",
              "can_opener", "pin",         "front"},
    .way_back = {960, 582, 112, 56},
    .ambience = {"common/audio/level2/aud_pantry_env"},
};

class DiningRoom : public HoScene {
 public:
  explicit DiningRoom(Story& story) : HoScene(story, dining_room) {}

 private:
  // All is there from the start. What comes later can't be touched yet.
  void Build() override {
    for (std::size_t i = 0; i < morph_count; ++i) {
      GiveSecondPicture(Get(Morph(i)).SetInput(false),
                        Join("pictures/things/diningroom/", Morph(i), "_second.svg"));
    }
    Get("star_life").SetInput(false);
    cover_ = Get("clk_cloche");
    cover_.On(Touch::Press, [this] { Tap(cover_, "bbt_diningroom_clk_cloche", "level2/aud_xx_metal"); });
  }

  static std::string Morph(std::size_t i) { return Join("morph", std::to_string(i + 1)); }
  std::size_t FoundCount() const {
    return static_cast<std::size_t>(story_.rules.searches.FoundCount(search_));
  }

  void Arrange() override {
    const std::size_t found = FoundCount();
    if (found < thing_count) return;  // their names stand in the list
    if (found >= thing_count + morph_count) {
      cover_.Delete();
      Get("star_life").SetInput(true);
      return Ask("str_diningroom_star_life");
    }
    for (std::size_t i = 0; i < morph_count; ++i) {
      const Object morph = Get(Morph(i));
      if (IsFound(Morph(i)) || morph.Input()) continue;
      morph.SetInput(true);
      KeepChanging(story_, morph);
    }
    Ask("str_diningroom_morph", {std::to_string(thing_count + morph_count - found)});
  }

  void Found(const std::string& task) override {
    if (task == "star_life") return;
    if (FoundCount() < thing_count + morph_count) return Arrange();
    PlaySfx("level2/aud_open_metal");
    LiftAway(story_, cover_, [this] { Arrange(); });
  }

  Object cover_;
};

}  // namespace

std::unique_ptr<Room> MakeDiningRoom(Story& story) {
  return std::make_unique<DiningRoom>(story);
}

}  // namespace wendlecott
