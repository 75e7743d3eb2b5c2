/*
 * Slides a panel up from below the screen with the start of a puzzle's rules and two tools, for
 * information and for a reset. Show fits the text before the panel opens, and a new width fits it
 * again while the panel is up. Each time the text is set afresh from rules_text, so a cut made for
 * a narrow panel does not last.
 */
#include "interface/hud/info_button.h"

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double slide_time = 0.4;
constexpr double hidden_y = 64;
constexpr double shown_y = -37;
// The lower part of the panel lies below the screen.
constexpr double height = 150;
// With the panel at hidden_y its middle lies 75 below the lower edge of the screen, so its top
// just touches that edge. At shown_y the top has risen by 101, and 49 of its height of 150 stay
// below.
constexpr Vec place = {Screen::field_width / 2, Screen::field_height - hidden_y + height / 2};
constexpr double content_y = -14;

constexpr Vec tool_size = {86, 74};
constexpr Vec tool_picture_size = {36, 36};
constexpr double tool_margin = 72;  // from the edge to the middle of a tool
constexpr double text_margin = 126;
constexpr std::size_t most_lines = 3;

}  // namespace

void InfoButton::Build() {
  root_.SetPosition(place);
  const Object panel = root_.Add({.name = "obj_int_button_info", .at = {0, hidden_y}});
  back_ = panel.Add({.kind = Kind::Picture, .picture = "frame:panel"});
  text_ =
      panel.Add({.name = "txt_int_button_info_text", .kind = Kind::Text, .at = {0, content_y}, .depth = 1});
  info_ = AddTool("spr_int_button_info", "question_sign", "str_int_button_info", &InfoButton::on_info);
  reset_ = AddTool("obj_int_button_reset_impl", "reset_sign", "str_int_button_reset", &InfoButton::on_reset);
  panel_ = Transition(panel);
}

Object InfoButton::AddTool(std::string name, const char* picture, const char* text,
                           Callback InfoButton::*click) {
  // The panel is found by its name, so Build must add it before the first tool.
  const Object tool =
      AddButton(chapter_, chapter_.scene["obj_int_button_info"],
                {.name = std::move(name), .size = tool_size, .depth = 1, .on_press = [=, this] {
                   // The callback is looked up at the press, not when the tool is made, so it can
                   // be set or changed after Build; an empty one does nothing.
                   if (this->*click) (this->*click)();
                 }});
  AddPicture(tool, picture, {0, -12}, tool_picture_size).SetDepth(1);
  tool.Add({.kind = Kind::Text, .at = {0, 22}, .depth = 1, .text = text, .style = theme::label});
  return tool;
}

void InfoButton::PlaceForWidth() {
  const double width = BottomWidth();
  back_.SetSize({width, height});
  // Places count from the middle of the panel: at a width of 1000 the tool stands at 72 - 500 =
  // -428.
  info_.SetPosition({tool_margin - width / 2, content_y});
  reset_.SetPosition({width / 2 - tool_margin, content_y});
  text_.SetStyle(theme::Wrapped(theme::label, width - 2 * text_margin));
  // Has to follow the new style, since the line breaks are worked out from it.
  if (panel_.IsUp()) UpdateText();
}

void InfoButton::Show() {
  if (!IsAdded()) return;
  UpdateText();
  panel_.Open({{Property::Y, {{0, slowing_down, hidden_y}, {slide_time, slowing_down, shown_y}}}}, false);
}

void InfoButton::Hide() {
  if (panel_.IsUp()) panel_.Close({{Property::Y, {{slide_time, speeding_up, hidden_y}}}});
}

void InfoButton::UpdateText() const {
  if (!IsAdded() || !rules_text) return;
  text_.SetText(rules_text());
  // The first paragraph stands below the board; the button tells all.
  const std::string rules = text_.Text();
  // The cut has to be made on the text as shown, because rules_text gives only an id.
  if (const std::size_t end = rules.find("\n\n"); end != rules.npos) text_.SetPlainText(rules.substr(0, end));
  const std::vector<std::string> lines = LayOut(text_.Text(), text_.Style()).lines;
  if (lines.size() <= most_lines) return;
  std::string start;
  for (std::size_t i = 0; i < most_lines; ++i) start += Join(i == 0 ? "" : "\n", lines[i]);
  // Cuts at the last space or line break, so no word is broken and the dots have room. If the
  // third line is a single word, all of it goes, and the dots end the second line.
  text_.SetPlainText(start.substr(0, start.find_last_of(" \n")) + " …");
}

}  // namespace wendlecott
