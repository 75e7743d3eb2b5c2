/*
 * Offers the stories a player can begin or go on with, one panel each, and starts the one chosen.
 * Build makes both panels once; Open decides whether the second is shown and has Fill bring each
 * up to date from the profile. Play enters a story directly, but starting over only notes the type
 * in resetprogress and asks through the message box, and the game mode dialog does the wiping at
 * the end of that path.
 */
#include "interface/dialogs/play_choice.h"

#include "core/milestones.h"
#include "core/names.h"
#include "interface/dialogs/dialogs.h"
#include "interface/place_view.h"

namespace wendlecott {

namespace {

constexpr Vec one_panel = {480, 650};
constexpr Vec two_panels = {830, 650};
constexpr double panel_offset = 190;
constexpr double heading_y = -268;
constexpr double view_y = -130;
constexpr Vec view_size = {320, 200};
constexpr double chapter_y = 0;
constexpr double place_y = 32;
constexpr double play_y = 86;
constexpr double reset_y = 152;
constexpr double button_y = 250;

constexpr double play_size = 25;
constexpr double continue_size = 22;

// The names go into the object names and into the "finish" types of the message box, so they have
// to match those.
std::string_view NameOf(ProgressType type) {
  return progress_types[static_cast<std::size_t>(type)];
}

}  // namespace

void PlayChoice::Build() {
  window_.Add(
      {.kind = Kind::Text, .at = {0, heading_y}, .text = "str_dialog_playchoice", .style = theme::heading});
  // Open counts on this order: the standard story first, the extra one second.
  panels_ = {AddPanel(ProgressType::Std), AddPanel(ProgressType::Ext)};
  AddButton({.name = "dialog_playchoice_button_center",
             .at = {0, button_y},
             .text = "str_common_back",
             .on_press = [this] { Close(); }});
}

PlayChoice::Panel PlayChoice::AddPanel(ProgressType type) {
  const std::string name = Join("dialog_playchoice_", NameOf(type));
  Panel panel{.type = type, .root = window_.Add({.name = Join("obj_", name, "_buttons")})};
  panel.view = panel.root.Add({.name = Join("spr_", name, "_miniback"),
                               .kind = Kind::Picture,
                               .at = {0, view_y},
                               .size = view_size,
                               .input = false});
  panel.root.Add({.name = Join("txt_", name, "_chapter"),
                  .kind = Kind::Text,
                  .at = {0, chapter_y},
                  .style = theme::body});
  panel.place = panel.root.Add(
      {.name = Join("txt_", name, "_place"), .kind = Kind::Text, .at = {0, place_y}, .style = theme::label});
  const auto add = [&](const char* button, double y, const char* text, Callback press) {
    const Object object = AddButton({.name = Join(name, "_button_", button),
                                     .at = {0, y},
                                     .size = {250, 54},
                                     .text = text,
                                     .on_press = std::move(press)});
    // AddButton puts the button into the window; attached to the panel's root, it moves and
    // vanishes with the panel.
    return object.AttachTo(panel.root);
  };
  add("play", play_y, "str_dialog_playchoice_play", [this, type] { Play(type); });
  panel.reset = add("reset", reset_y, "str_dialog_playchoice_reset", [this, type] { Reset(type); });
  return panel;
}

void PlayChoice::Open(std::string_view) {
  // The second story needs both: an edition with the collectors option and a standard story that
  // has been won.
  const bool has_bonus =
      chapter_.platform.options.collectors && chapter_.profile().Of(ProgressType::Std).gamewin;
  SetFrame(has_bonus ? two_panels : one_panel);
  // A single panel stands in the middle of the narrow frame, two stand at -190 and 190 in the wide
  // one. All this is set at each opening, since the win may have come in between.
  panels_[0].root.SetX(has_bonus ? -panel_offset : 0);
  panels_[1].root.SetX(panel_offset).Switch(has_bonus);
  for (const Panel& panel : panels_) Fill(panel);
}

void PlayChoice::Fill(const Panel& panel) {
  const ProgressTable& story = chapter_.profile().Of(panel.type);
  const Strings& strings = chapter_.platform.strings;
  // A story that was won but not begun again is not new: its button says continue, and it can be
  // reset.
  const bool is_new = !story.gamestart && !story.gamewin;
  const std::string name = Join("txt_dialog_playchoice_", NameOf(panel.type));

  if (is_new) {
    ShowPlace(chapter_, panel.view, "");
  } else {
    // Works on a copy, because the picture is drawn for the current progress and each panel needs
    // its own type there. The player's profile keeps its current story until Play.
    ProfileState record = chapter_.profile();
    record.currentprogress = panel.type;
    ShowSaved(chapter_, panel.view, std::move(record));
  }
  chapter_.scene[Join(name, "_chapter")].SetText(Join("str_dialog_playchoice_", story.chapter));
  const std::string place = Join("pop_", GetObjectName(story.currentroom));
  // Not every room has a text for its name; without one the line is hidden, so no raw key shows.
  const bool is_known = !is_new && strings.Has(place);
  panel.place.SetVisible(is_known);
  if (is_known) panel.place.SetText(place);

  TextStyle style = theme::button;
  // The size goes with the caption: 25 for play, 22 for continue.
  style.size = is_new ? play_size : continue_size;
  chapter_.scene[Join(name, "_button_play")]
      .SetText(is_new ? "str_dialog_playchoice_play" : "str_dialog_playchoice_continue")
      .SetStyle(style);
  EnableButton(panel.reset, !is_new);
}

void PlayChoice::Play(ProgressType type) {
  ProgressTable& story = chapter_.profile().Of(type);
  // A finished story has nowhere to go on, so the player is asked whether to start again. This
  // dialog stays open beneath the question, and a "no" leads back to it.
  if (story.gamewin && !story.gamestart) return dialogs_.common.Show(Join("finish", NameOf(type)));
  Hide();
  chapter_.profile().currentprogress = type;
  // From now on the story counts as begun, so next time the panel offers to continue, even if the
  // player leaves at once.
  story.gamestart = true;
  chapter_.SetCursorAlways(Cursor::Default);
  chapter_.platform.Report(Milestone::BeginStory);
  chapter_.game.SwitchTo(story.chapter);
}

void PlayChoice::Reset(ProgressType type) {
  // Has to be set before the question is shown: its "yes" reads the type from here. A "no" leaves
  // the progress as it is.
  resetprogress = type;
  dialogs_.common.Show("reset");
}

}  // namespace wendlecott
