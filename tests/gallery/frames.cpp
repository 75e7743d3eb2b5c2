/*
 * Shows what is laid over or around a room: the tooltip, pages of the tutorial, a hint and the
 * frames of a closeup. The exhibits first put the things they point at into rm_park, then ask the
 * interface to show something about them by name. The closeups share one function and differ in
 * size and frame.
 */
#include "gallery/gallery.h"

namespace wendlecott {
namespace {

const Exhibit tooltip("tooltip", [](Ui& ui) { ui.tooltip.Show("pop_To the fountain behind the house"); });

const Exhibit tutorial("tutorial", [](Ui& ui) {
  // Any answer closes the page, since no story is there to go on with the next one.
  ui.tutorial.on_answer = [&ui](std::string_view) { ui.tutorial.Hide(); };
  const Object room = ui.chapter.scene["rm_park"];
  // Places without a picture, which only give the tutorial something to point at. They must exist
  // before Show names them.
  room.Add({.name = "gzz_park_car", .at = {770, 300}, .size = {130, 130}});
  room.Add({.name = "gzz_park_fountain", .at = {940, 500}, .size = {130, 130}});
  ui.tutorial.Show({.text = "Some places can be looked at closely. The pointer becomes a magnifying "
                            "glass over them. Click the car to see what is in it.",
                    .at = {412, 250},
                    .targets = {{"gzz_park_car"}, {"gzz_park_fountain"}}});
});

const Exhibit question("tutorial_question", [](Ui& ui) {
  ui.tutorial.on_answer = [&ui](std::string_view) { ui.tutorial.Hide(); };
  ui.tutorial.Show({.text = "Shall I show you around, detective?",
                    .at = {512, 300},
                    .is_question = true,
                    .offers_fewer = false});
});

const Exhibit hint("hint", [](Ui& ui) {
  const Object room = ui.chapter.scene["rm_park"];
  room.Add({.name = "spr_car", .at = {770, 300}, .size = {130, 130}});
  room.Add({.name = "spr_tree", .at = {90, 300}, .size = {130, 130}});
  ui.effects.ShowHint({"spr_car", "spr_tree"});
});

// The closeup must be defined before its object can be found in the scene, and is filled before it
// opens. Its contents are placed from the middle and follow the size: at 620 by 450 the key is at
// x -155 and the candlestick at 155, 155; at 380 by 300 they are at -95 and at 95, 80.
void ShowCloseUp(Ui& ui, Vec size, Zoom zoom) {
  ui.chapter.closeups.Define("zz_table");
  const Object closeup = ui.chapter.scene["zz_table"];
  closeup.SetSize(size);
  closeup.Add({.kind = Kind::Picture, .size = size, .picture = "#6d4a33 #3a2417"});
  closeup.Add(
      {.kind = Kind::Picture, .at = {-size.x / 4, 0}, .size = {120, 120}, .picture = "boxtrianglularkey"});
  closeup.Add({.kind = Kind::Picture,
               .at = {size.x / 4, size.y / 2 - 70},
               .size = {130, 130},
               .picture = "brass_candlestick"});
  ui.chapter.closeups.Open("zz_table", zoom);
}
const Exhibit over("closeup", [](Ui& ui) { ShowCloseUp(ui, {620, 450}, {}); });
const Exhibit under("closeup_under", [](Ui& ui) {
  ShowCloseUp(ui, {620, 450}, {.frame = FrameMode::UnderFrame});
});
const Exhibit bare("closeup_bare", [](Ui& ui) {
  ShowCloseUp(ui, {620, 450}, {.frame = FrameMode::NotFrame});
});
const Exhibit small("closeup_small", [](Ui& ui) { ShowCloseUp(ui, {380, 300}, {}); });

}  // namespace
}  // namespace wendlecott
