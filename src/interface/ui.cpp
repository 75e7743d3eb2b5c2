/*
 * Joins the widgets of a chapter into one interface. The constructor lists them in a table and
 * connects those that must know of each other. Add and AddAllBut put rows of the table on the
 * screen, while SetHudVisible and SetRoomsVisible use its flags to take groups away and bring them
 * back. Each of these passes on who asks, so that a film, a way and a guest visit are told apart.
 * CloserOfTop compares the depths of what is open to find what a player would close first.
 */
#include "interface/ui.h"

#include <algorithm>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double top_depth = 665;
constexpr double fade_time = 0.3;

// On a phone with a notch low widgets end a little above the lower edge.
constexpr double squeezed_height = 0.96;

}  // namespace

// A row without a depth of its own gets its number in this list, so moving a row changes what it
// covers and what covers it. The numbers stay far below top_depth.
Ui::Ui(Chapter& its_chapter)
    : chapter(its_chapter),
      top(chapter.interface_hub.Add({.name = "int_top", .depth = top_depth})),
      rows_({{.widget = &travel_offer},
             {.widget = &hud.task_button, .is_hud = true},
             {.widget = &closeup_frame, .for_guests = true},
             {.widget = &hud.item_panel},
             {.widget = &hud.task_mini_panel},
             {.widget = &hud.task_panel, .is_low = true},
             {.widget = &hud.clue_search},
             {.widget = &hud.info_button, .is_low = true},
             {.widget = &hud.guide_button, .is_hud = true, .is_low = true, .is_extra = true},
             {.widget = &hud.inventory, .is_hud = true, .is_low = true},
             {.widget = &hud.lock_button, .for_guests = true},  // hangs in the bar
             {.widget = &hud.menu_button, .is_hud = true, .is_low = true},
             {.widget = &hud.hint_button, .is_hud = true, .is_low = true},
             {.widget = &hud.skip_button, .is_low = true},
             {.widget = &hud.map_button, .is_hud = true, .is_low = true},
             {.widget = &reward},
             {.widget = &tutorial},
             {.widget = &tooltip},
             {.widget = &hud.diary_button, .is_hud = true, .is_low = true},
             {.widget = &effects},
             {.widget = &text_dialog},
             {.widget = &objective_panel},
             {.widget = &hud.guide},
             {.widget = &hud.coin_popup, .is_low = true, .is_extra = true},
             {.widget = &hud.collectible_popup, .is_low = true, .is_extra = true},
             {.widget = &hud.achievement_popup, .is_low = true, .is_extra = true},
             {.widget = &hud.morph_popup, .is_low = true, .is_extra = true},
             {.widget = &conversation, .for_guests = true},
             {.widget = &films, .for_guests = true},
             {.widget = &hud.map},
             {.widget = &hud.diary},
             {.widget = &window, .depth = WindowStack::usual_depth, .for_guests = true},
             {.widget = &remark_bar, .depth = 1500, .for_guests = true},
             {.widget = &pause, .depth = 10000000, .for_guests = true}}) {
  chapter.platform.flights.SetCarrier(top);
  tooltip.taken = [this] {
    return std::vector{remark_bar.Place(), tutorial.IsActive() ? tutorial.Place() : Rect()};
  };
  remark_bar.on_come = [this] { tooltip.MakeWay(); };
  window.on_open = [this] {
    hud.inventory.LayBack();
    chapter.platform.pointer.Drop();
    remark_bar.Hide();  // no press took it away when a key opened the window
  };
  dialogs.common.AddType("notsaved", {.center = MessageBox::Answer{"ok"}});
  save_refused_ = chapter.game.save_refused.Subscribe([this] { dialogs.Show("common", "notsaved"); });
  Pointer& pointer = chapter.platform.pointer;
  pointer.button_below = [&chapter = chapter, &pointer] {
    // An item of the bar comes along, or flies home.
    const Object held = pointer.Dragged();
    return GetObjectPrefix(held.Name()) == "inv" ? Object() : ButtonBelow(chapter, held);
  };
  films.show_hud = [this](bool shown) { SetHudVisible(shown, "film"); };
  // There is nothing to do between a film and the place that it leads to.
  way_begins_ = chapter.rooms.leaving.Subscribe([this](const std::string&) {
    // Hiding a film already gives the hud back in the name of "film". If a room is left during
    // that fade, "way" holds the hud away until the next room opens.
    if (films.IsClosing()) SetHudVisible(false, "way");
  });
  // The film's alpha tells how far it hides the room: 0 not at all, 1 fully.
  chapter.rooms.hidden = [this] { return films.Root().Alpha(); };
  way_ends_ = chapter.rooms.opening.Subscribe([this](const std::string&) { SetHudVisible(true, "way"); });
  hud.guide.windows = &window;
  hud.guide_button.on_click = [this] {
    chapter.audio.Play(AudioChannel::Effects, "click");
    hud.guide.Show();
  };
  hud.task_button.Connect(objective, objective_panel);
  for (SlidePopup* notice : hud.notices) {
    notice->is_taken = [this](int edge) {
      return hud.task_mini_panel.StandsAt(edge) || objective_panel.StandsAt(edge);
    };
  }
  dialogs.options.film_runs = [this] { return films.IsPlaying(); };
}

// Goes through the table and not the argument: a widget named twice is added once, and one without
// a row is passed over. Unlike AddAllBut it adds an extra whatever the edition.
void Ui::Add(const std::vector<Widget*>& widgets) {
  for (const Row& row : rows_) {
    if (std::ranges::count(widgets, row.widget) > 0) AddRow(row);
  }
}

void Ui::AddAllBut(const std::vector<Widget*>& absent) {
  for (const Row& row : rows_) {
    const bool is_there = !row.is_extra || chapter.platform.options.collectors;
    if (is_there && std::ranges::count(absent, row.widget) == 0) AddRow(row);
  }
}

void Ui::AddRow(const Row& row) {
  // The number comes from the row's address, so the row must be an element of rows_ and not a
  // copy. The inventory, the tenth row, gets depth 9.
  row.widget->Add(row.depth > 0 ? row.depth : static_cast<double>(&row - rows_.data()));
  // The scale is set on the root after Add. What ends 700 below the root's origin then ends at
  // 672.
  if (row.is_low && chapter.platform.options.HasNotch()) row.widget->Root().SetScale({1, squeezed_height});
}

void Ui::SetHudVisible(bool visible, std::string_view who) {
  const double seconds = chapter.IsLoading() ? 0 : fade_time;
  const Object button = hud.hint_button.Root();
  const bool was_there = button.Input();
  for (const Row& row : rows_) {
    if (row.is_hud) row.widget->KeepAway(who, !visible, seconds);
  }
  // The hint button stands for the whole hud. If its input is as before, because the hud was
  // already there or somebody else still keeps it away, the ignored area stays as it is. This
  // needs KeepAway to switch the input at once and not after the fade.
  if (button.Input() == was_there) return;
  chapter.locks.StopIgnoring();
  // Late presses are ignored only when the hud comes back with a fade, not while the chapter
  // loads.
  if (!was_there && seconds > 0) IgnoreLateSkips();
}

void Ui::IgnoreLateSkips() const {
  constexpr Vec with_hint_button = {150, 90}, beside_it = {-10, 10};
  // The margin moves the area along with the skip button of the films. It reaches from 85 left to
  // 65 right of that place, and from 35 above to 55 below.
  const Vec at = skip_place + beside_it + Vec{chapter.platform.screen.Margin(), 0};
  chapter.locks.IgnoreLate(Rect::Centred(with_hint_button, at));
}

// Films and conversations are over before a player can be a guest, and windows belong to every place.
void Ui::SetRoomsVisible(bool visible) {
  for (const Row& row : rows_) {
    if (!row.for_guests) row.widget->KeepAway("guest", !visible, fade_time);
  }
}

Callback Ui::CloserOfTop(const Callback& close_note) {
  Callback closer;
  double topmost = 0;
  const auto add = [&](bool is_open, double depth, Callback close) {
    // The first open thing is taken at any depth, even a negative one; after that only a greater
    // depth wins, so among equals the earlier call stays.
    if (!is_open || (closer && depth <= topmost)) return;
    closer = std::move(close);
    topmost = depth;
  };
  const auto depth_of = [](const Widget& widget) { return widget.Root().Depth(); };
  const bool in_item = hud.item_panel.IsOnScreen();
  // A note in an open item lies half a step above it, still below the next row: item 3, note 3.5,
  // next row 4. A note in the room gets -1, so anything else that is open is closed before it.
  add(close_note != nullptr, in_item ? depth_of(hud.item_panel) + 0.5 : -1, close_note);
  add(in_item, depth_of(hud.item_panel), [this] { hud.item_panel.Close(); });
  add(travel_offer.IsShown(), depth_of(travel_offer), [this] { travel_offer.Hide(); });
  add(tutorial.IsActive(), depth_of(tutorial), [this] { tutorial.AnswerYes(); });  // answers it
  add(text_dialog.IsShown(), depth_of(text_dialog), [this] { text_dialog.Hide(); });
  add(objective_panel.IsShown(), depth_of(objective_panel), [this] { objective_panel.Hide(); });
  add(hud.guide.IsOpen(), depth_of(hud.guide), [this] { hud.guide.Hide(); });
  add(hud.map.IsOpen(), depth_of(hud.map), [this] { hud.map.Hide(); });
  add(!hud.diary.IsClosed(), depth_of(hud.diary), [this] { hud.diary.Hide(); });
  add(window.Top().Exists(), depth_of(window), [this] { dialogs.CloseTop(); });
  // Empty when nothing was open, so the caller has to check it before the call.
  return closer;
}

}  // namespace wendlecott
