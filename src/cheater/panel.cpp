/*
 * Builds the panel as a row of buttons, with the lists and the console that some of them open. The
 * constructor hangs everything below root_ and leaves it hidden until Toggle. The button of a
 * section closes what is open, fills its own list or begins the console, and then shows it, so a
 * list is as fresh as its last opening. Choosing an entry closes the lists before it moves the
 * story. In the menu there are no steps, rooms or bot button, and the members for the lists stay
 * empty.
 */
#include "cheater/panel.h"

#include <algorithm>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double panel_depth = 5000;  // over the whole interface
constexpr double low_button = 20;
constexpr double tall_button = 60;  // for fingers
constexpr double gap = 4;
constexpr double console_depth = 2;  // over the other lists
// Leaves room for the left arrow, which is 30 wide and stands before the first column.
constexpr Vec list_at = {40, 0};
constexpr double usual_volume = 0.7;

struct KindColor {
  std::string_view kind;
  Color open;
  Color done;
};
// The row with the empty kind takes whatever the others don't, so it must stay last.
constexpr KindColor kind_colors[] = {
    {"use", {1, 0.8, 0.8}, {0.6, 0.4, 0.4}},         {"get", {0.8, 1, 0.8}, {0.4, 0.6, 0.4}},
    {"see", {0.85, 0.55, 0.35}, {0.45, 0.15, 0.35}}, {"opn", {0, 0, 0}, {0, 0, 0}},
    {"win", {0.9, 0.3, 0.9}, {0.5, 0.3, 0.5}},       {"", {1, 1, 1}, {0.6, 0.6, 0.6}},
};

Color ColorOf(std::string_view event, bool is_done) {
  const std::string_view kind = GetObjectPrefix(event);
  // The result needs no check against the end, because the last row fits any kind.
  const auto* color = std::ranges::find_if(
      kind_colors, [kind](const KindColor& row) { return row.kind == kind || row.kind.empty(); });
  return is_done ? color->done : color->open;
}

Color ColorOfRoom(std::string_view room) {
  const std::string_view kind = GetObjectPrefix(room);
  return {1, kind == "ho" ? 1 : 0.85, kind == "mg" ? 1 : 0.85};
}

}  // namespace

// Buttons stand from left to right in the order in which they are added here. Their callbacks may
// name members that are filled further down, such as functions_, because they run on a press and
// not now.
Panel::Panel(Story& story, StoryRuns& runs, Review& review, Bot& bot)
    : story_(story),
      runs_(runs),
      root_(story.scene.AddLayer("cheater", panel_depth)),
      close_(root_.Add({.name = "cheater_close",
                        .at = {Screen::field_width / 2, Screen::field_height / 2},
                        .depth = -1,
                        .input = false,
                        .area = Rect::Centred(Screen::wide_size),
                        .on_press = [this] { Close(); }})),
      below_(root_.Add({.depth = 1})) {
  const auto add = [this](std::string_view name, std::string_view text, double width, Callback on_press) {
    return AddButton(name, text, width, std::move(on_press));
  };
  if (!story.IsInMenu()) {
    steps_ = AddSection("progress", "progress", below_, [this] { ListSteps(); });
    const Object rooms = AddSection("room", "rooms", below_, [this] { ListRooms(); });
    step_list_.emplace(story, steps_, "progress", PagedList::Order::Leading, list_at);
    room_list_.emplace(story, rooms, "room", PagedList::Order::None, list_at);
    add("spr_cheater_progress_step", "step", 60, [this] { runs_.DoStep(); });
    // The list is built again only while it is in sight. Otherwise the next opening does it with
    // the new setting.
    done_button_ = add("spr_cheater_progress_check_back", "show done", 90, [this] {
      shows_done_ = !shows_done_;
      done_button_.text.SetPlainText(shows_done_ ? "hide done" : "show done");
      if (steps_.Visible()) ListSteps();
    });
  }
  // The console hangs on root_ and not on below_, so ChangeHeight doesn't move it as it moves the
  // lists.
  console_.emplace(story.game, AddSection("execute", "console", root_, [this] {
                                 console_->Begin();
                               }).SetDepth(console_depth));
  add("spr_cheater_review", "review", 70, [this, &review] {
    Close();
    review.Toggle();
  });
  if (!story.IsInMenu()) {
    add("spr_cheater_bot", "bot", 50, [&bot] { bot.IsRunning() ? bot.Stop() : bot.Start(); });
  }
  add("spr_cheater_mode_back", "size", 50, [this] { ChangeHeight(); });
  add("spr_cheater_skip_back", "skip film", 80, [this] { SkipFilm(); });
  add("spr_cheater_sound_back", "sound", 60, [this] { SwitchSound(); });
  add("spr_cheater_but", "functions", 90, [this] { functions_->ToggleList(); });
  readouts_.emplace(story, root_);
  // The functions get the readouts by reference, so those must be there first.
  functions_.emplace(story, *readouts_, below_);
  // Comes after the last button, since it goes through buttons_. It gives them their first height,
  // 20, and moves them down from y 0, where AddButton has put them.
  ChangeHeight();
  root_.Switch(false);
}

void Panel::Toggle() {
  root_.Switch(!root_.Visible());
}

Plate Panel::AddButton(std::string_view name, std::string_view text, double width, Callback on_press) {
  // The place is the middle of the button: the first, 90 wide, stands at 4 + 45 = 49, and the next
  // begins at 98.
  const Plate button = AddPlate(story_, root_,
                                {.name = std::string(name),
                                 .at = {next_x_ + width / 2, 0},
                                 .size = {width, low_button},
                                 .text = std::string(text),
                                 .on_press = std::move(on_press)});
  next_x_ += width + gap;
  buttons_.push_back(button);
  return button;
}

// The lists

// The button of the one that is open is yellow.
void Panel::Section::Show(bool is_open) const {
  list.Switch(is_open);
  // Only blue tells whether the section is open. Red and green are kept as they are, because the
  // plate takes red away while the pointer is on it and gives it back later.
  const Color color = button.ground.Tint();
  button.ground.SetTint({color.r, color.g, is_open ? 0 : PlateLooks().ground.b});
}

Object Panel::AddSection(std::string_view name, std::string_view text, Object place, Callback open) {
  const Object list = place.Add({.name = Join("cheater_", name, "_list")});
  list.Switch(false);
  // The callback keeps a number and no reference, because sections_ may move its elements when
  // another section is added.
  const std::size_t number = sections_.size();
  const auto toggle = [this, number, open = std::move(open)] {
    const Section& section = sections_[number];
    // Must be asked before Close, which hides every list. A press on the button of an open section
    // thus only closes it.
    const bool opens = !section.list.Visible();
    Close();
    if (!opens) return;
    open();
    section.Show(true);
    // This wide area lies below the buttons and lists and takes presses only while a section is
    // open, so that a press beside them closes it.
    close_.SetInput(true);
  };
  sections_.push_back({list, AddButton(Join("spr_cheater_", name, "_back"), text, 90, toggle)});
  return list;
}

void Panel::Close() {
  for (const Section& section : sections_) section.Show(false);
  close_.SetInput(false);
}

void Panel::ListSteps() {
  std::vector<ListEntry> entries;
  // The entry keeps i, the number in Steps(), since places in the list differ from it as soon as a
  // done step is left out.
  for (std::size_t i = 0; i < runs_.Steps().size(); ++i) {
    const std::string& event = runs_.Steps()[i].event;
    const bool is_done = runs_.IsDone(i);
    if (is_done && !shows_done_) continue;
    // White letters for this kind, whose ground is black, and black letters for the others.
    const double letters = GetObjectPrefix(event) == "opn" ? 1 : 0;
    entries.push_back({.text = event,
                       .marks = MarksOf(event),
                       .color = {letters, letters, letters},
                       .ground = ColorOf(event, is_done),
                       .on_press = [this, i] {
                         Close();
                         runs_.RunTo(i);
                       }});
  }
  step_list_->Show(std::move(entries));
}

// D stands for a step in a complex item, M for an item that is used more than once.
std::string Panel::MarksOf(std::string_view event) const {
  // A step without a hint gets no marks. The count includes the step itself, so an item needs a
  // second step for its M. Without the check for an empty inv_obj, all steps that use no item
  // would count as sharing one. A step in a complex item whose object is used twice gets "DM".
  const Steps& steps = story_.rules.steps;
  const HintRecord* hint = steps.HintOf(event);
  if (!hint) return {};
  const auto uses = std::ranges::count_if(runs_.Steps(), [&](const Step& step) {
    const HintRecord* other = steps.HintOf(step.event);
    return other && other->inv_obj == hint->inv_obj;
  });
  return Join(hint->room == HintRecord::in_item ? "D" : "", !hint->inv_obj.empty() && uses > 1 ? "M" : "");
}

void Panel::ListRooms() {
  std::vector<ListEntry> entries;
  const auto& events = story_.progress.Table().events;
  for (const auto& room : story_.rooms.All()) {
    // In the others, those of the menu, the player is only a guest.
    const std::string_view name = GetObjectName(room->Name());
    // A room is listed if the events of the chapter tell of its opening or its winning.
    if (!events.contains(Join("opn_", name)) && !events.contains(Join("win_", name))) continue;
    // The callback refers to the room's own name and doesn't copy it, so the room must outlive its
    // entry.
    entries.push_back(
        {.text = room->Name(), .ground = ColorOfRoom(room->Name()), .on_press = [this, &name = room->Name()] {
           Close();
           story_.rooms.GoTo(name);
         }});
  }
  room_list_->Show(std::move(entries));
}

// The options

void Panel::ChangeHeight() {
  // The exchange gives the height for this call and leaves the other for the next one. The middle
  // of a button goes to half its height, so its upper edge stays at 0. The lists then begin at 24
  // or 64.
  const double height = std::exchange(is_tall_, !is_tall_) ? tall_button : low_button;
  for (const Plate& button : buttons_) button.SetHeight(height).button.SetY(height / 2);
  below_.SetY(height + gap);
}

void Panel::SkipFilm() const {
  if (story_.ui.films.IsPlaying()) story_.ui.films.SkipClick();
}

void Panel::SwitchSound() {
  constexpr Channel channels[] = {Channel::Effects, Channel::Ambience, Channel::Music, Channel::Voice};
  Sound& sound = story_.platform.sound;
  // One channel that is heard is enough to silence all four. If only the music plays, the first
  // press sets everything to 0, and the second sets everything to 0.7, whatever the volumes were
  // before.
  const bool is_heard =
      std::ranges::any_of(channels, [&](Channel channel) { return sound.Volume(channel) > 0; });
  for (const Channel channel : channels) sound.SetVolume(channel, is_heard ? 0 : usual_volume);
}

}  // namespace wendlecott
