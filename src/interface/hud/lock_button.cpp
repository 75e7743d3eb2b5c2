/*
 * Switches the inventory bar between staying open and hiding itself, and shows the choice by the
 * angle and tint of a pin. A click tells the inventory, stores the choice in the profile and then
 * moves the bar. Changes reported by the inventory reach the pin through on_autohide.
 */
#include "interface/hud/lock_button.h"

#include "interface/kit.h"

namespace wendlecott {

namespace {

constexpr Vec size = {42, 42};
// A pin that holds the bar stands upright; a loose one lies there.
constexpr double holding_angle = 0.7;
constexpr double loose_angle = -0.6;
constexpr Color loose_tint = {0.55, 0.55, 0.55};

}  // namespace

LockButton::LockButton(Chapter& chapter, Inventory& inventory)
    : Widget(chapter, "int_button_lock"), inventory_(inventory) {
  inventory.on_autohide = [this](bool autohide) { SetLock(autohide); };
}

void LockButton::Build() {
  // Without a bar there is nothing to pin, and the button stays out of sight.
  root_.AttachTo(chapter_.scene.Find("obj_int_inventory_lock"));
  const Object button =
      AddButton(chapter_, root_, {.name = "obj_int_button_lock", .size = size, .on_press = [this] {
                                    // The second click of a pair would undo the first, so it is
                                    // left out.
                                    if (!chapter_.platform.pointer.IsSecondClick()) Click();
                                  }});
  button.SetPicture("frame:knob");
  chapter_.scene["obj_int_button_lock_focus"].SetPicture("frame:glow").SetAdditive(true);
  // On a touch screen empty handlers take the place of those for a pointer that comes and goes.
  if (chapter_.platform.options.IsTouch()) button.On(Touch::Enter, {}).On(Touch::Leave, {});
  pin_ = button.Add({.name = "spr_int_button_lock",
                     .kind = Kind::Picture,
                     .size = size * 0.7,
                     .depth = 1,
                     .input = false,
                     .picture = "pin_sign"});
  // Needs pin_, so it comes last; the pin starts in the state the inventory already has.
  SetLock(inventory_.HidesItself());
}

void LockButton::SetLock(bool autohide) const {
  pin_.SetAngle(autohide ? loose_angle : holding_angle).SetTint(autohide ? loose_tint : Color());
}

void LockButton::Click() {
  // True means loose: a click on a pinned bar gives true, and the bar closes below.
  const bool autohide = !inventory_.HidesItself();
  inventory_.SetHidesItself(autohide, false);
  chapter_.profile().inventory_autohide = autohide;
  PlaySound("lock");
  // The bar follows at once, so the player sees what the pin has done.
  autohide ? inventory_.Close() : inventory_.Open();
}

}  // namespace wendlecott
