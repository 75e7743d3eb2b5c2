// The close-up of a complex item, a note, and gates under the pointer; "items_play" has them all to play
// with.
#include <filesystem>
#include <fstream>

#include "core/names.h"
#include "gallery/gallery.h"
#include "services/rules.h"

namespace wendlecott {
namespace {

// Texts that only these exhibits know.
constexpr const char* texts = R"(inv_show_lamp = Lantern
inv_show_tin = Tin
inv_show_wick = Wick
bbt_show_letter = I know this handwriting.
txt_show_letter = Meet me in the old park at midnight.\nBring the lantern, and tell nobody.\n\nW.
)";

// An item that opens needs both a definition in the bar and a panel under "deploy_" plus its name.
// The loop defines those panels, so it has to run before the lines below that hang pictures on
// them.
void AddItems(Ui& ui, GameRules& rules) {
  Inventory& bar = ui.hud.inventory;
  bar.DefineItem("inv_show_lamp", "lantern", true);
  bar.DefineItem("inv_show_tin", "food_can", true);
  bar.DefineItem("inv_show_wick", "wick");
  for (const char* item : {"inv_show_lamp", "inv_show_tin", "inv_show_wick"}) {
    // The std::string on the right makes this compare the texts and not two pointers. The wick is
    // the plain item: it gets no panel, and its definition goes without the true of the others.
    if (item != std::string("inv_show_wick")) ui.hud.item_panel.Define(item);
    bar.Add(item);
  }
  bar.SetHidesItself(false, true);

  Scene& scene = ui.chapter.scene;
  const Object lamp = scene["deploy_inv_show_lamp"].SetSize({700, 380});
  lamp.Add({.kind = Kind::Picture, .size = {300, 300}, .input = false, .picture = "lantern"});
  const Object place = lamp.Add({.at = {0, 20}, .area = Rect::Centred({120, 120})});
  scene["deploy_inv_show_tin"].Add({.kind = Kind::Picture, .size = {180, 180}, .picture = "food_can"});
  // Decides what an item dropped on the close-up does. False comes back before anything changes,
  // so a miss leaves the bar as it was; a hit on the place in the lamp takes the item out and
  // gives true. The bar and the rules are held by reference and must outlive this function, while
  // the place is copied, being a local.
  bar.on_use = [&bar, &rules, place](const std::string& item, Object dropped) {
    if (!rules.items.LiesOn(dropped, place, "inv_show_lamp")) return false;
    bar.Remove(item);
    return true;
  };
}

// Builds the close-up and the gate that leads to it. The scene knows it as "zz_show", but
// OpenCloseUp takes the bare "show", so both have to be renamed together.
void AddDesk(Ui& ui, GameRules& rules) {
  Scene& scene = ui.chapter.scene;
  ui.chapter.closeups.Define("zz_show");
  const Object desk = scene["zz_show"].SetSize({600, 400});
  desk.Add({.kind = Kind::Picture, .size = {600, 400}, .picture = "#6b4a2f #3a2416"});
  desk.Add({.name = "spr_show_letter",
            .kind = Kind::Picture,
            .at = {-150, 60},
            .size = {100, 100},
            .picture = "sealed_envelope"});
  desk.Add({.name = "spr_show_letter_big",
            .kind = Kind::Picture,
            .size = {560, 420},
            .picture = "frame:paper"})
      .Add({.kind = Kind::Text, .text = "txt_show_letter", .style = theme::Wrapped(theme::note, 460)});
  // Both pictures of the letter exist by now: the small one on the desk, and the sheet whose name
  // is the same with "_big" behind it.
  rules.notes.Add("spr_show_letter", "bbt_show_letter");

  const Object gate = scene["rm_park"].Add({.name = "gzz_park_show",
                                            .at = {430, 300},
                                            .depth = 5,
                                            .area = Rect::Centred({150, 150}),
                                            .on_press = [&rules] { rules.gates.OpenCloseUp("show"); }});
  // The glow reaches beyond the gate, 260 against 150, but lies one depth below it and takes no
  // input, so the pointer still meets the gate.
  scene["rm_park"]
      .Add({.name = "gzz_park_show_focus",
            .kind = Kind::Picture,
            .at = {430, 300},
            .size = {260, 260},
            .depth = 4,
            .input = false,
            .picture = "frame:glow"})
      .SetAdditive(true);
  rules.gates.BindHover(gate, Cursor::Loupe, [&ui] { ui.tooltip.Show("pop_hall"); });
}

GameRules& SetUp(Ui& ui) {
  const std::filesystem::path table = std::filesystem::temp_directory_path() / "wendlecott-exhibit-items";
  std::filesystem::create_directories(table / "en");
  // The stream is a temporary, closed at the end of this statement, so the texts are on the disk
  // before Load reads them.
  std::ofstream(table / "en" / "names.txt") << texts;
  ui.chapter.platform.strings.Load(table, "en");
  ui.Add({&ui.hud.item_panel, &ui.hud.inventory, &ui.hud.lock_button});
  GameRules& rules = RulesOf(ui);
  AddItems(ui, rules);
  AddDesk(ui, rules);
  return rules;
}

const Exhibit play("items_play", [](Ui& ui) { SetUp(ui); });
const Exhibit large("item_panel", [](Ui& ui) { SetUp(ui).items.Open("inv_show_lamp"); });
const Exhibit small("item_panel_small", [](Ui& ui) {
  SetUp(ui).items.Open("inv_show_tin");
  ui.top.After(0.6, [&ui] { ui.chapter.platform.pointer.MoveTo({512, 581}); });
});
const Exhibit note("note", [](Ui& ui) {
  GameRules& rules = SetUp(ui);
  // Opens from the gate's own position, as if the player had pressed there.
  rules.gates.OpenCloseUp("show", {.from = Vec{430, 300}});
  // The letter's position is asked for inside the callback, after the wait, and so belongs to the
  // opened close-up.
  ui.top.After(0.6,
               [&ui] { ui.chapter.platform.pointer.Click(ui.chapter.scene["spr_show_letter"].OnField()); });
});
const Exhibit gate("gate", [](Ui& ui) {
  SetUp(ui);
  // This is the middle of the gate from AddDesk, so its hover cursor and tooltip come into play.
  ui.chapter.platform.pointer.MoveTo({430, 300});
});
const Exhibit wrong("wrong_item", [](Ui& ui) { SetUp(ui).remarks.RefuseItem(); });

}  // namespace
}  // namespace wendlecott
