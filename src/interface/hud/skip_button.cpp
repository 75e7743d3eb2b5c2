/*
 * Hands the recharge button its object, picture and text names, and pointers to the members that
 * hold its charging time, so that the base class reads the values itself.
 */
#include "interface/hud/skip_button.h"

namespace wendlecott {

SkipButton::SkipButton(Chapter& chapter)
    : RechargeButton(chapter, "int_button_skip",
                     {.object = "obj_int_button_skip_button",
                      .picture = "skip_sign",
                      .text = "str_int_button_skip",
                      .edge = 1,
                      .x = 1043},
                     {.help = Help::Skip,
                      .seconds = &Options::skip_seconds,
                      .custom_seconds = &CustomMode::skip_value}) {}

}  // namespace wendlecott
