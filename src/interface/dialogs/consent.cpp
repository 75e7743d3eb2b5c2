/*
 * Shows the privacy terms and stores the player's acceptance in the settings. Each Open chooses
 * the text, sizes the frame to it and then places heading and buttons by the frame's edges. The
 * policy and terms buttons only open a page; accepting is what stores the answer, tells the
 * listener and hides the window.
 */
#include "interface/dialogs/consent.h"

#include "interface/dialogs/dialogs.h"

namespace wendlecott {

namespace {

constexpr std::string_view setting = "consent";
constexpr double text_width = 760;
constexpr double heading_row = 90;
constexpr double button_row = 110;
constexpr FrameSize frame = {
    .fixed = {890, 0}, .border = {0, heading_row + button_row}, .least = {0, 540}, .most = {0, 768}};

}  // namespace

void Consent::Build() {
  heading_ = window_.Add({.kind = Kind::Text, .text = "str_gdpr_heading", .style = theme::heading});
  text_ = window_.Add({.name = "txt_dialog_gdpr",
                       .kind = Kind::Text,
                       .at = {0, (heading_row - button_row) / 2},
                       .style = theme::Wrapped(theme::body, text_width)});
  buttons_ = window_.Add({.name = "obj_dialog_gdpr_buttons"});
  const auto add = [this](const char* name, const char* text, double x, Callback act) {
    AddButton({.name = name, .at = {x, 0}, .text = text, .on_press = std::move(act)}).AttachTo(buttons_);
  };
  add("dialog_gdpr_policy", "str_gdpr_policy", -270, [this] { dialogs_.ShowPage("policy"); });
  add("dialog_gdpr_terms", "str_gdpr_terms", 0, [this] { dialogs_.ShowPage("terms"); });
  add("dialog_gdpr_accept", "str_gdpr_accept", 270, [this] { Accept(); });
}

void Consent::Open(std::string_view) {
  const Options& options = chapter_.platform.options;
  const bool is_ios = options.platform == "ios" && options.language == "en";
  text_.SetText(is_ios ? "str_gdpr_text_info_ios" : "str_gdpr_text_info");
  // Measured only after SetText, since the height follows from the chosen text. At a height of 600
  // the heading lands at -241.5 and the buttons at 239.5.
  const Vec size = frame.Around(text_.Size());
  SetFrame(size);
  heading_.SetY(-size.y / 2 + heading_row * 0.65);
  buttons_.SetY(size.y / 2 - button_row * 0.55);
}

void Consent::Accept() {
  // Stored before the callback, so a listener that asks IsGiven already gets yes.
  Keep(true);
  if (on_accept) on_accept();
  Hide();
}

bool Consent::IsGiven() const {
  return chapter_.platform.settings[setting].Flag();
}

void Consent::Keep(bool given) {
  chapter_.platform.settings.Set(setting, given);
  chapter_.platform.settings.Save();
}

}  // namespace wendlecott
