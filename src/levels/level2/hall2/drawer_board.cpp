/*
 * Shows the order of seven folders, which the player changes by swapping two at a time. The board
 * knows the place of each folder, and a place gives both a height and a depth, so Draw and Move
 * start from PlaceOf. Draw sets the folders at rest, while ShowChoice, ShowSwap and ShowSolution
 * animate them. Two folders are missing until the story has them, and BringFolders looks for them
 * whenever the story moves on.
 */
#include "levels/level2/hall2/drawer_board.h"

#include <string>

#include "core/names.h"
#include "levels/common/board_motions.h"
#include "levels/common/motions.h"

namespace wendlecott {

namespace {

constexpr int blue = 3;
constexpr int red = 5;
constexpr int villains = 6;  // the folder that matters

constexpr double x = -292;
constexpr double heights[] = {140, 124, 95, 70, 33, -1, -42};  // from the front to the back
constexpr Vec folder_size = {190, 150};
// The picture reaches from -75 to 75, but its top 6 units take no press.
constexpr Rect folder_area = {-95, -69, 190, 144};
constexpr double lift = 12;
constexpr double air = 70;  // above the drawer
// Half a folder's height is 75, so the raised one has its top at -135. The folder in the fifth
// place hides it from 33 - 75 = -42 on. The 93 units between are where clk_drawer_folder is
// pressed.
constexpr double raised_height = -60;

constexpr double lift_time = 0.1;
constexpr double rise_time = 0.4;
constexpr double raise_time = 0.3;
constexpr double skip_time = 1.2;

double HeightOf(int place) {
  return heights[place - 1];
}

}  // namespace

SwapBoard MixedFolders() {
  // Folders 3 and 5 stand in places 3 and 5, which is why BringFolders can use their number as
  // their place.
  return SwapBoard({4, 7, 3, 6, 5, 1, 2}, {blue, red});
}

DrawerBoard::DrawerBoard(Story& story) : SwapPuzzle(story, MixedFolders()) {}

void DrawerBoard::Build(Object parent) {
  for (int folder = 1; folder <= count; ++folder) {
    const std::string number = std::to_string(folder);
    const Object object = parent.Add({.name = Join("spr_drawer_folder_", number),
                                      .kind = Kind::Picture,
                                      .at = {x, 0},
                                      .size = folder_size,
                                      .area = folder_area,
                                      .picture = Join("drawer_folder_", number)});
    MakePressable(folder, object);
    folders_[static_cast<std::size_t>(folder - 1)] = object;
  }
  brought_ = story_.moved_on.Subscribe([this] { BringFolders(); });
}

bool DrawerBoard::IsThere(int folder) const {
  if (folder == villains) return !story_.Done("win_drawer");  // then it stands out, as a thing of its own
  return (folder != blue || story_.Done("use_bluefolder")) && (folder != red || story_.Done("use_redfolder"));
}

void DrawerBoard::Draw() {
  const bool is_live = story_.IsDue("win_drawer") && !story_.Done("win_drawer");
  for (int folder = 1; folder <= count; ++folder) {
    const int place = Board().PlaceOf(folder);
    Folder(folder)
        .Stop(Property::Position)
        .Stop(Property::Alpha)
        .SetY(HeightOf(place) - (folder == Chosen() ? lift : 0))
        .SetAlpha(1)
        .SetDepth(10 - place)
        .SetVisible(IsThere(folder))
        .SetInput(is_live);
  }
}

void DrawerBoard::BringFolders() {
  for (const int folder : {blue, red}) {
    if (!IsThere(folder) || Folder(folder).Visible()) continue;
    // Draw makes the folder visible but also stops its movements, so it must come before the
    // animations.
    Draw();
    const double height = HeightOf(folder);
    Folder(folder).Animate(Property::Y, {{0, evenly, height - air}, {rise_time, slowing_down, height}});
    Folder(folder).Animate(Property::Alpha, {{0, evenly, 0}, {rise_time / 2, evenly, 1}});
  }
}

void DrawerBoard::ShowChoice(int folder) {
  const bool is_chosen = Chosen() == folder;
  story_.PlaySound("page");
  Folder(folder).Animate(
      Property::Y, {{lift_time, slowing_down, HeightOf(Board().PlaceOf(folder)) - (is_chosen ? lift : 0)}});
}

void DrawerBoard::Move(int folder, double begin) const {
  const Object object = Folder(folder);
  const int place = Board().PlaceOf(folder);
  ChangePlace(object, {x, HeightOf(place)}, begin);
  object.After(change_time / 2, [object, place] { object.SetDepth(10 - place); });
}

double DrawerBoard::ShowSwap(int chosen, int other) {
  story_.PlaySound("page");
  Move(other, 0);
  Move(chosen, second_begins);
  return change_time;
}

double DrawerBoard::ShowSolution() {
  for (int folder = 1; folder <= count; ++folder) {
    // A folder that is still lifted as the chosen one is 12 above its place, and so it moves too.
    const bool is_home = Folder(folder).Position().y == HeightOf(Board().PlaceOf(folder));
    if (!is_home) Move(folder, 0);
  }
  return skip_time;
}

void DrawerBoard::GiveWay(Callback end) {
  story_.PlaySound("drawer");
  Folder(villains).Animate(Property::Y, {{raise_time, evenly, raised_height}});
  HoldPlayer(story_, raise_time, [this, end = std::move(end)] {
    // Draw asks the story what is done, so it has to wait until end has run.
    end();
    Draw();
  });
}

}  // namespace wendlecott
