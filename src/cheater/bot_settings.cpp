/*
 * Starts from the usual values and overwrites those for which the options have an entry that can
 * be read. The type of each field picks the Read that parses its text.
 */
#include "cheater/bot_settings.h"

#include <charconv>
#include <cmath>

#include "core/names.h"

namespace wendlecott {

namespace {

void Read(const std::string& text, bool& field) {
  field = text == "true";
}
void Read(const std::string& text, std::filesystem::path& field) {
  field = text;
}
// The whole text must be a finite number: "2.5" is taken, while "2s" leaves the field as it was.
void Read(const std::string& text, double& field) {
  double number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error == std::errc() && end == text.data() + text.size() && std::isfinite(number)) field = number;
}
void Read(const std::string& text, int& field) {
  constexpr double most = 1e9;
  // Starts as the field, so a text that can't be read writes the same value back. Fractions are
  // cut off, 2.9 to 2, and the bound keeps the cast within the range of an int.
  double number = field;
  Read(text, number);
  if (std::abs(number) <= most) field = static_cast<int>(number);
}

}  // namespace

BotSettings ReadBotSettings(const Options& options) {
  BotSettings settings;
  const auto read = [&](std::string_view name, auto& field) {
    const std::string text = options.Entry(Join("bot.", name));
    if (!text.empty()) Read(text, field);
  };
  read("no_hint_skip", settings.no_hint_skip);
  read("step_wait", settings.step_wait);
  read("clicks_before_stop", settings.clicks_before_stop);
  read("game_lock_check_max", settings.game_lock_check_max);
  read("game_prg_repiats_count", settings.game_prg_repiats_count);
  read("use_place_clicks", settings.use_place_clicks);
  read("allow_skip", settings.allow_skip);
  read("screenshot_steps_wait", settings.screenshot_steps_wait);
  read("hint_on_step", settings.hint_on_step);
  read("hint_screenshot_time", settings.hint_screenshot_time);
  read("all_objs_touch", settings.all_objs_touch);
  read("speed", settings.speed);
  read("start", settings.start);
  read("pictures", settings.pictures);
  return settings;
}

}  // namespace wendlecott
