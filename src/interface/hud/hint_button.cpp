/*
 * Sets up a recharge button for hints, with its times taken from the hint settings of the options
 * and of the custom mode. It shows itself at the end of its Build, because RechargeButton::Build
 * leaves it transparent.
 */
#include "interface/hud/hint_button.h"

#include "core/milestones.h"

namespace wendlecott {

HintButton::HintButton(Chapter& chapter)
    : RechargeButton(chapter, "int_button_hint",
                     {.object = "obj_int_button_hint_button",
                      .picture = "hint_sign",
                      .text = "str_int_button_hint",
                      .edge = 1,
                      .x = 1043},
                     {.help = Help::Hint,
                      .seconds = &Options::hint_seconds,
                      .custom_seconds = &CustomMode::hint_value,
                      .spent_sound = "hint",
                      .charged_sound = "hint"}) {}

void HintButton::Build() {
  RechargeButton::Build();
  const Object button = chapter_.scene["obj_int_button_hint_button"];
  // It lights up only while it can help.
  button.On(Touch::Enter, [this, light_up = button.Get(Touch::Enter)](const Object& entered) {
    // The handler that was there before is kept in light_up and still runs when charged; otherwise
    // only the cursor changes.
    IsCharged() ? light_up(entered) : chapter_.SetCursorAlways(Cursor::Hand);
  });
  Show();
}

void HintButton::Click() {
  // The report and the zoom reset come first, so they happen even when RechargeButton drops the
  // click.
  chapter_.platform.Report(Milestone::AskForHint);
  chapter_.platform.device.Ask("zoom", "reset");
  RechargeButton::Click();
}

}  // namespace wendlecott
