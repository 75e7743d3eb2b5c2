// What a saved game shows of its place, without being played.
#include <gtest/gtest.h>

#include <set>

#include "interface/place_view.h"
#include "levels/visit.h"

namespace wendlecott {
namespace {

void AddSeen(Object object, std::set<std::string>& pictures) {
  // Leaves before the children are looked at, so whatever lies inside a hidden object counts as
  // hidden too.
  if (!object.Active() || !object.Visible()) return;
  const std::string& file = object.Picture();
  // Keeps the file name alone. Without a slash, rfind gives npos, and npos + 1 is 0, so the whole
  // name stays.
  pictures.insert(file.substr(file.rfind('/') + 1));
  for (const Object part : object.Children()) AddSeen(part, pictures);
}

TEST(SavedPlace, ShowsWhatWasDoneButNothingHiddenAndLeavesThePlayerAlone) {
  Visit visit("level1", "rm_park", "win_littlepicnic");
  Story& story = visit.GetStory();
  const auto look = [&](ProfileState record) {
    std::set<std::string> pictures;
    AddSeen(ShowSaved(story, story.interface_hub.Add({.size = {300, 200}}), std::move(record)), pictures);
    return pictures;
  };
  // The player's own record as text, compared again at the end: looking at a saved place must not
  // write into the story that is being played.
  const std::string before = ToJson(ToValue(story.profile()));

  const std::set<std::string> fresh = look(GoingTo(FreshProfile(), ProgressType::Std, "level1", "rm_park"));
  // The same room with two records, so the ants can be missing only because of what the record
  // says.
  const std::set<std::string> now = look(story.profile());
  EXPECT_TRUE(fresh.contains("basketpicnic_ants.svg"));
  EXPECT_FALSE(now.contains("basketpicnic_ants.svg")) << "the honey has led them away";
  for (const char* hidden : {"strange_coin.svg", "figurine_1_1.svg", "butterfly.svg"}) {
    EXPECT_FALSE(fresh.contains(hidden)) << hidden;
  }
  EXPECT_EQ(ToJson(ToValue(story.profile())), before);
}

}  // namespace
}  // namespace wendlecott
