// Wrong ideas that nearly everybody has get an answer of their own. Each can still be had when its item is at
// hand, and the item is kept.
#include "levels/visit.h"

namespace wendlecott {
namespace {

// Tries each wrong idea of a table in a visit of its own: opens the close-up if there is one,
// clicks the tutorial away, uses the item on the wrong place, and then compares the text on the
// black bar with the remark and looks for the item in the bar. A new idea needs only a new row.
struct Idea {
  const char* chapter;
  const char* room;
  // Not the use that is tried, but the step of the story at which the visit begins, when the item
  // is at hand.
  const char* right_use;
  // Empty when the place lies in the room itself, as the car does for the jack; then no close-up
  // is opened.
  const char* closeup;
  const char* item;
  const char* place;
  const char* remark;
};
constexpr Idea ideas[] = {
    {"level1", "rm_park", "use_magnet", "zz_roses", "inv_magnet", "obj_roses_use_rakes",
     "bbt_roses_magnet_wrong"},
    {"level1", "rm_park", "use_bentclip", "zz_gates", "inv_bentclip", "obj_gates_use_wendlecottssymbol",
     "bbt_gates_bentclip_wrong"},
    {"level1", "rm_wendlecottsmansion", "use_screwdriver", "zz_mansiondoor", "inv_screwdriver",
     "obj_mansiondoor_use_picklock", "bbt_mansiondoor_screwdriver_wrong"},
    {"level1", "rm_wendlecottsmansion", "use_picklock", "zz_packages", "inv_picklock",
     "obj_packages_use_boxtrianglularkey", "bbt_packages_picklock_wrong"},
    {"level1", "rm_conflagration", "use_pincers", "zz_rowboat", "inv_pincers", "obj_rowboat_use_wrench",
     "bbt_rowboat_pincers_wrong"},
    {"level2", "rm_backyard", "use_workinghorn", "zz_gazebo", "inv_workinghorn", "obj_gazebo_use_insectspray",
     "bbt_gazebo_horn_wrong"},
    {"level2", "rm_kitchen", "use_tongs", "zz_diningtable", "inv_tongs", "obj_diningtable_use_zipslider",
     "bbt_diningtable_tongs_wrong"},
    {"level2", "rm_gloomystreet", "use_jack", "", "inv_jack", "gzz_gloomystreet_car", "bbt_car_jack_wrong"},
};

TEST(CleverIdeas, AreAnswered) {
  for (const Idea& idea : ideas) {
    Visit visit(idea.chapter, idea.room, idea.right_use);
    const std::string closeup = idea.closeup;
    if (!closeup.empty()) visit.OpenCloseUp(closeup);
    while (visit.GetStory().ui.tutorial.IsActive()) visit.Click("obj_int_tutorial_buttons_right");
    visit.Use(idea.item, idea.place);
    // The expected text is looked up by its id, so the remark may be reworded without touching the
    // test.
    EXPECT_EQ(visit.Get("txt_int_blackbartext").Text(), visit.GetStory().platform.strings.Get(idea.remark));
    EXPECT_TRUE(visit.Bar().Has(idea.item)) << idea.item;
  }
}

}  // namespace
}  // namespace wendlecott
