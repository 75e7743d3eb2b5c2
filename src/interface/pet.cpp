/*
 * Shows a pet at the side, lets the player carry it by the pointer, and plays its clips. Build
 * makes the figures of both pets; Define chooses the current one, and SetStyle switches on the
 * click area that fits its state. A press picks the pet up, and a drop runs what was given to
 * OnUse, which may send it off with Fly and later Return, or keep it in hand with DoNotDrop. While
 * it is busy a blocker takes the presses, and Act gives input back and returns to Idle.
 */
#include "interface/pet.h"

#include "core/names.h"

namespace wendlecott {

namespace {

struct Kin {
  std::string_view name;
  const char* picture;
};
constexpr std::array<Kin, 2> pets = {{{"raccoon", "pet_raccoon"}, {"falcon", "pet_falcon"}}};
// In the order of Pet::Style, whose value is the index here; each name ends that of a click area.
constexpr std::array<std::string_view, 3> style_names = {"normal", "lock", "none"};

constexpr std::string_view voice = "bird";

constexpr double height = 600;
constexpr Vec size = {110, 110};
constexpr Color locked = {0.4, 0.4, 0.4};
constexpr double shadow_from = 0.4;
constexpr double shadow_to = 0.8;

std::size_t IndexOf(std::string_view pet) {
  // A name other than the first pet's counts as the second, also an empty or unknown one.
  return pet == pets[0].name ? 0 : 1;
}

}  // namespace

void Pet::Build() {
  area_ = root_.Add({.name = "obj_int_pet", .at = {0, height}});
  const auto add = [this](const char* name, double depth, double alpha, const char* picture) {
    return area_.Add({.name = name,
                      .kind = Kind::Picture,
                      .size = size * 1.4,
                      .depth = depth,
                      .alpha = alpha,
                      .input = false,
                      .picture = picture});
  };
  light_ = add("anm_int_pet_1_focus", 0, 0, "frame:glow");
  shadow_ = add("spr_int_pet_shadow", 1, 1, "frame:ring");
  freeze_ = add("spr_int_pet_freeze", 8, 0.5, "snowflake").SetVisible(false);
  // Lies above the figure (depth 9 over 2) and is switched on by Input(false), so that presses end
  // here and not at the pet.
  blocker_ = area_.Add({.name = "obj_int_pet_input_dummy", .depth = 9, .area = Rect::Centred(size)});
  blocker_.SetActive(false);
  carried_ = root_.Add({.name = "obj_int_pet_use", .depth = 10, .area = Rect::Centred(size * 0.5)});
  for (const Kin& kin : pets) {
    const Object figure = chapter_.scene.Add({.name = Join("obj_int_pet_", kin.name),
                                              .kind = Kind::Picture,
                                              .size = size,
                                              .depth = 2,
                                              .picture = kin.picture});
    for (const char* clip :
         {"static", "static2", "ready", "ready2", "use", "return", "cancel", "wrong", "signal"}) {
      // A clip here is just a name and a second of time; its end is what calls back in Act, Fly
      // and Idle.
      figure.AddClip({.name = clip, .seconds = 1});
    }
    for (const Style style : {Style::Normal, Style::Lock, Style::None}) {
      const std::string_view style_name = style_names[static_cast<std::size_t>(style)];
      // The three areas of a pet lie on the same spot, and SetStyle leaves one of them switched
      // on.
      figure.Add({.name = Join("obj_", kin.name, "_clk_", style_name), .area = Rect::Centred(size)});
      SetUsualClick(kin.name, style);
    }
    carried_.Add({.name = Join("spr_", kin.name, "_cursor"),
                  .kind = Kind::Picture,
                  .size = size,
                  .visible = false,
                  .input = false,
                  .picture = kin.picture});
  }
}

Object Pet::Figure(std::string_view pet) const {
  return chapter_.scene.Find(Join("obj_int_pet_", pet));
}

Object Pet::ClickArea(std::string_view pet, Style style) const {
  return chapter_.scene.Find(Join("obj_", pet, "_clk_", style_names[static_cast<std::size_t>(style)]));
}

void Pet::Define(std::string_view pet, Style style) {
  if (!IsAdded()) return;
  Figure(pet_).StopClip().Park();
  // Changed before SetStyle, which starts Idle for the current pet alone. Input is given back
  // because the pet before may have been away in Fly.
  pet_ = pet;
  Input(true);
  Figure(pet_).AttachTo(area_);
  SetStyle(pet, style);
}

void Pet::SetStyle(std::string_view pet, Style style) {
  if (!IsAdded()) return;
  styles_[IndexOf(pet)] = style;
  for (const Style other : {Style::Normal, Style::Lock, Style::None}) {
    ClickArea(pet, other).Switch(other == style);
  }
  Figure(pet).SetTint(style == Style::Normal ? Color() : locked).SetAlpha(style == Style::None ? 0 : 1);
  if (pet == pet_) Idle();
}

void Pet::Input(bool on) const {
  blocker_.SetActive(!on);
}

void Pet::SetClick(std::string_view pet, Style style, Callback click) const {
  ClickArea(pet, style).On(Touch::Press, std::move(click));
}

void Pet::SetUsualClick(std::string_view pet, Style style) {
  const Object click = ClickArea(pet, style);
  const bool can_be_taken = style == Style::Normal;
  // For a locked falcon this gives "bbt_falcon_lock". A Normal pet gets an id too, but a press
  // picks it up before the id could be said.
  const std::string remark = Join("bbt_", pet, style == Style::Lock ? "_lock" : "_none");
  click.On(Touch::Press, [this, can_be_taken, remark] {
    if (can_be_taken) return PickUp();
    if (say) say(remark);
  });
  for (const bool enters : {true, false}) {
    click.On(enters ? Touch::Enter : Touch::Leave, [this, enters, can_be_taken] {
      // A carried pet hides the cursor, and passing over the click area must not bring it back.
      if (in_hand_) return;
      chapter_.SetCursorAlways(enters ? Cursor::Hand : Cursor::Default);
      if (can_be_taken) FadeFocus(light_, enters);
    });
  }
}

// Now and then it does something else.
void Pet::Idle() {
  const bool special = chapter_.platform.random.Whole(1, 4) == 1;
  Figure(pet_).Play(special ? "static2" : "static", [this] { Idle(); });
}

// Nothing else can be asked of it until it is done.
void Pet::Act(std::string_view clip, Callback end) {
  Input(false);
  Figure(pet_).Play(clip, [this, end = std::move(end)] {
    // Input and Idle come before `end`, so that a clip which `end` starts, as with Fly, isn't
    // replaced by Idle.
    Input(true);
    Idle();
    if (end) end();
  });
}

void Pet::Carry(bool on) {
  in_hand_ = on;
  chapter_.scene.Find(Join("spr_", pet_, "_cursor")).SetVisible(on);
  chapter_.SetCursorAlways(on ? Cursor::Null : Cursor::Default);
  if (!on) return;
  Pointer& pointer = chapter_.platform.pointer;
  pointer.StopDrag();  // it may have been dropped just now
  // Put under the pointer first, in the root's own coordinates, so that the drag begins there.
  carried_.SetPosition(root_.FromField(pointer.OnField()));
  pointer.StartDrag(carried_);
}

void Pet::PickUp() {
  if (in_hand_) return;
  Carry(true);
  Input(false);
  // Presses are blocked for the length of this clip; then the pet stays in ready2 until something
  // else is played.
  Figure(pet_).Play("ready", [this] {
    Input(true);
    Figure(pet_).Play("ready2");
  });
  PlaySound(voice);
  FadeFocus(light_, false);
}

void Pet::OnUse(Callback used) {
  carried_.On(Touch::Drop, [this, used = std::move(used)] {
    // Must come before `used`, which may take the pet in hand again through DoNotDrop.
    Carry(false);
    chapter_.audio.Stop(AudioChannel::Effects, voice);
    if (used) used();
  });
}

void Pet::DoNotDrop() {
  if (!IsAdded()) return;
  Carry(true);
  Figure(pet_).Play("ready2");
}

void Pet::Fly(Callback end) {
  if (!IsAdded()) return;
  Input(false);  // it is away until it returns
  // Played without Act, so neither Input nor Idle comes back by itself; Return brings both.
  Figure(pet_).Play("use", std::move(end));
  // The clip takes one second; the shadow stays until 0.4 and has gone by 0.8. Return runs this
  // the other way round.
  shadow_.Animate(Property::Alpha, {{0, evenly, 1}, {shadow_from, evenly, 1}, {shadow_to, evenly, 0}});
}

void Pet::Return(Callback end) {
  if (!IsAdded()) return;
  PlaySound(voice);
  Act("return", std::move(end));
  shadow_.Animate(Property::Alpha, {{0, evenly, 0}, {shadow_from, evenly, 0}, {shadow_to, evenly, 1}});
}

void Pet::Disturb(std::string_view pet, Callback end) {
  // A call that comes at the wrong time is dropped, and its `end` isn't called. signalling_ keeps
  // repeated calls from starting the clip again.
  if (!IsAdded() || pet != pet_ || in_hand_ || signalling_) return;
  signalling_ = true;
  PlaySound(voice);
  Act("signal", [this, end = std::move(end)] {
    signalling_ = false;
    if (end) end();
  });
}

void Pet::CallPlayer(std::string_view pet) {
  const std::string who(pet.empty() ? pet_ : pet);
  // A pet that is locked or not to be had stays silent, and Disturb passes over one that isn't the
  // current pet.
  if (styles_[IndexOf(who)] == Style::Normal) Disturb(who);
}

// Laid back to its place it was not meant for anything.
void Pet::RefuseItem() {
  if (!IsAdded()) return;
  in_hand_ = false;
  PlaySound(voice);
  // Dropped on its own place it ends with the cancel clip; anywhere else wrong_item is called and
  // the wrong sound is played as well.
  if (carried_.Hits(ClickArea(pet_, Style::Normal))) return Act("cancel");
  if (wrong_item) wrong_item();
  PlaySound("wrong");
  Act("wrong");
}

}  // namespace wendlecott
