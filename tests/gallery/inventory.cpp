// The bar closed, filled, overfull, and with an item in the hand; "inventory_play" is there to play with.
#include <filesystem>
#include <fstream>

#include "core/names.h"
#include "gallery/gallery.h"

namespace wendlecott {
namespace {

struct Thing {
  const char* item;
  const char* name;
  const char* picture;
  bool is_complex = false;
};
// Fill takes from the front, so the order decides what each exhibit shows, and a count may be 7 at
// most.
constexpr Thing things[] = {
    {"inv_show_wallet", "Wallet", "wallet", true}, {"inv_show_button", "Wallet button", "walletbutton"},
    {"inv_show_rakes", "Rake", "rakes"},           {"inv_show_lantern", "Lantern", "lantern", true},
    {"inv_show_half", "Half of a little man", ""}, {"inv_show_glue", "Glue", "solvent"},
    {"inv_show_key", "Key", "boxtrianglularkey"},
};

// Gives the bar its items, their names and a remark for a wrong use, but leaves it empty. The
// names go through a small table in the temporary folder, since the strings are loaded from files.
Inventory& AddBar(Ui& ui) {
  // Names that only these exhibits know.
  const std::filesystem::path table = std::filesystem::temp_directory_path() / "wendlecott-exhibit";
  std::filesystem::create_directories(table / "en");
  std::ofstream names(table / "en" / "names.txt");
  for (const Thing& thing : things) names << thing.item << " = " << thing.name << '\n';
  // Closed before Load, so that the names are really in the file when it is read.
  names.close();
  ui.chapter.platform.strings.Load(table, "en");

  Inventory& bar = ui.hud.inventory;
  for (const Thing& thing : things) bar.DefineItem(thing.item, thing.picture, thing.is_complex);
  ui.Add({&bar, &ui.hud.lock_button});
  bar.SetBadge("inv_show_wallet", Badge::Plus);
  bar.on_wrong_use = [&ui] { ui.remark_bar.Show("That won't help here."); };
  return bar;
}

void Fill(Inventory& bar, int count) {
  for (int i = 0; i < count; ++i) bar.Add(things[i].item);
  // The button is already in the bar as the second thing, so this adds the same item once more.
  // With a count of 1 the bar holds the wallet alone.
  if (count > 1) bar.Add("inv_show_button");
}

const Exhibit closed("inventory_closed", [](Ui& ui) {
  Inventory& bar = AddBar(ui);
  Fill(bar, 3);
  bar.SetHidesItself(true, false);
  bar.Close();
});
const Exhibit open("inventory", [](Ui& ui) { Fill(AddBar(ui), 4); });
const Exhibit many("inventory_many", [](Ui& ui) { Fill(AddBar(ui), 7); });

const Exhibit dragged("inventory_drag", [](Ui& ui) {
  Fill(AddBar(ui), 5);
  Pointer& pointer = ui.chapter.platform.pointer;
  // Half a second passes before the pointer takes an item from the bar. The button is never
  // released, so the item stays in the hand over the room.
  ui.top.After(0.5, [&pointer] {
    pointer.MoveTo({512, 690});
    pointer.Press();
    pointer.MoveTo({420, 420});
  });
});

const Exhibit hover("inventory_hover", [](Ui& ui) {
  Fill(AddBar(ui), 5);
  ui.top.After(0.5, [&ui] { ui.chapter.platform.pointer.MoveTo({512, 690}); });
});

const Exhibit fly("inventory_fly", [](Ui& ui) {
  Inventory& bar = AddBar(ui);
  Fill(bar, 2);
  // The second argument of Add names the thing in the room from which the item comes, so that
  // thing must be in the scene first.
  for (const auto& [item, x] : {std::pair{"inv_show_lantern", 330.}, {"inv_show_glue", 800.}}) {
    const std::string thing = Join("spr_", item);
    ui.chapter.scene["rm_park"].Add({.name = thing,
                                     .kind = Kind::Picture,
                                     .at = {x, 200},
                                     .size = {130, 130},
                                     .picture = "wendlecottsmansion_packages"});
    bar.Add(item, thing);
  }
});

// Things of the room that can be taken; some are needed at the house.
const Exhibit play("inventory_play", [](Ui& ui) {
  Inventory& bar = AddBar(ui);
  const Object room = ui.chapter.scene["rm_park"];
  // An unseen area over the showroom's third picture, the shed at 430, 300. It takes no input,
  // since it only serves to test where an item is let go.
  const Object house = room.Add({.name = "obj_house", .at = {430, 300}, .size = {130, 130}, .input = false});
  double x = 120;
  for (const Thing& thing : things) {
    const std::string item = thing.item;
    room.Add({.name = Join("spr_", item),
              .kind = Kind::Picture,
              .at = {x += 100, 130},
              .size = {80, 80},
              .picture = thing.picture,
              .on_press = [&bar, item] { bar.Add(item, Join("spr_", item)); }});
  }
  // Returning false says that the item was of no use at that place, and it stays in the bar; over
  // the house it is used up.
  bar.on_use = [&bar, house](const std::string& item, Object in_hand) {
    if (!in_hand.Hits(house)) return false;
    bar.Remove(item);
    return true;
  };
});

}  // namespace
}  // namespace wendlecott
