/*
 * Offers the player a way to one room, in a dialog that Build makes once and Show fills anew. Show
 * stores the room, sets its picture and name and fades the dialog in. The picture and the travel
 * button both lead to Travel, which goes to the stored room. The other button, a room being left
 * and a close-up being opened lead to Hide, which tells on_closed once the fade is over.
 */
#include "interface/travel_offer.h"

#include "core/names.h"
#include "interface/place_view.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr Vec middle = Screen::middle;
constexpr Vec frame_size = {560, 490};
// Places in the dialog count from its middle: at y -58 the picture reaches from -163 to 47,
// between the header at -195 and the room name at 82.
constexpr Vec picture_size = {350, 210};

}  // namespace

void TravelOffer::Build() {
  const Object dialog = Root().Add({.name = "obj_int_dialog_hint_impl", .at = middle});
  dialog.Add({.kind = Kind::Picture, .size = frame_size, .picture = "frame:panel"});
  dialog.Add({.kind = Kind::Text,
              .at = {0, -195},
              .depth = 1,
              .text = "str_dialog_hint_header",
              .style = theme::body});
  picture_ = dialog.Add({.name = "obj_int_dialog_hint_teleport",
                         .kind = Kind::Picture,
                         .at = {0, -58},
                         .size = picture_size,
                         .depth = 1,
                         .on_press = [this] { Travel(); }});
  LightUp(chapter_, picture_);
  title_ = dialog.Add({.name = "txt_int_dialog_hint_room_name",
                       .kind = Kind::Text,
                       .at = {0, 82},
                       .depth = 1,
                       .style = theme::heading});
  AddButton(chapter_, dialog,
            {.name = "obj_int_dialog_hint_teleport_button",
             .at = {-125, 170},
             .text = "str_dialog_hint_travel",
             .depth = 1,
             .on_press = [this] { Travel(); }});
  AddButton(chapter_, dialog,
            {.name = "obj_int_dialog_hint_stay_button",
             .at = {125, 170},
             .text = "str_dialog_hint_stay",
             .depth = 1,
             .on_press = [this] { Hide(); }});
  dialog_ = Transition(dialog);

  // The player has found something else to do.
  const auto leave = [this](const auto&) { Hide(); };
  moves_.push_back(chapter_.rooms.leaving.Subscribe(leave));
  moves_.push_back(chapter_.closeups.opening.Subscribe(leave));
}

void TravelOffer::Show(std::string_view room) {
  if (!IsAdded()) return;
  room_ = room;
  offered_ = true;
  ShowPlace(chapter_, picture_, room);
  title_.SetText(Join("pop_", GetObjectName(room)));
  PlaySound("zoom_in");
  dialog_.Open({{Property::Alpha, {{0, slowing_down, 0}, {fade_time, slowing_down, 1}}}}, true);
}

// IsShown turns false here at once, while Hide alone keeps it true until the fade is over.
void TravelOffer::Travel() {
  chapter_.rooms.GoTo(room_);
  Hide();
  offered_ = false;
  PlaySound("walk");
}

void TravelOffer::Hide() {
  if (!dialog_.IsUp()) return;
  // offered_ is cleared before on_closed is called, so the listener already finds IsShown false.
  dialog_.Close({{Property::Alpha, {{fade_time, slowing_down, 0}}}}, [this] {
    offered_ = false;
    if (on_closed) on_closed();
  });
}

}  // namespace wendlecott
