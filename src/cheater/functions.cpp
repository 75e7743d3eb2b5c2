#include "cheater/functions.h"

#include <algorithm>
#include <array>
#include <string>
#include <utility>

#include "core/names.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr Vec entry_size = {470, 22};
constexpr double list_depth = 999;  // over the other lists
constexpr double list_x = Screen::field_width - entry_size.x;
constexpr double warp_speed = 2.5;
constexpr int wasted_rounds = 4'999'999;  // in each frame

constexpr std::array<std::string_view, 4> font_names = {"LABEL", "BOLD", "STORY", "TITLE"};

const std::vector<std::string_view> lights = {"gfx", "grm", "gho", "gmg", "gzz"};
const std::vector<std::string_view> all_effects = {"fx", "pfx", "gfx", "grm", "gho", "gmg", "gzz"};

void ForEachBelow(Object object, const std::function<void(Object)>& visit) {
  visit(object);
  for (const Object child : object.Children()) ForEachBelow(child, visit);
}

void WasteTime() {
  volatile int sum = 0;
  for (int i = 0; i < wasted_rounds; ++i) sum = sum + (i & 3);
}

}  // namespace

Functions::Functions(Story& story, const Readouts& readouts, Object place)
    : story_(story),
      readouts_(readouts),
      rows_({
          {"FPS_lower", "on/off: every frame takes much longer", [this] { LowerFps(); }},
          {"TimeWarp", "on/off: time runs faster", [this] { WarpTime(); }},
          {"ChangeFontForScreenObjs", "on/off: each text tells its font", [this] { ShowFontNames(); }},
          {"DisableFX_ALL", "hides all fx, pfx, gfx, grm, gho, gmg, gzz", [this] { Hide(all_effects); }},
          {"DisableFX_GFX_ONLY", "hides all gfx, grm, gho, gmg, gzz", [this] { Hide(lights); }},
          {"Show_count_ho_without_hint", "counts the searches won without a hint",
           [this] { TellCount("ho ws:all ", "win_ho_names"); }},
          {"Show_count_mg_without_skip", "counts the puzzles won without a skip",
           [this] { TellCount("mg ws:all ", "win_mg_names"); }},
          {"Get_all_collectibles", "gives all figurines", [this] { TakeAll("get_collect_item_"); }},
          {"Get_all_collectibles2", "gives all coins", [this] { TakeAll(Collections::coin_event); }},
          {"Get_all_morphings", "gives all morphing items", [this] { TakeAll("get_collect_morph_item_"); }},
      }) {
  list_ = place.Add({.at = {list_x, 0}, .depth = list_depth});
  for (std::size_t i = 0; i < rows_.size(); ++i) {
    const Row& row = rows_[i];
    const Plate plate =
        AddPlate(story, list_,
                 {.name = Join("spr_cheater_but_brisvane_", row.name),
                  .at = {entry_size.x / 2, entry_size.y * (static_cast<double>(i) + 0.5)},
                  .size = entry_size,
                  .text = Join(std::to_string(i + 1), ") ", row.name, " >> ", row.description),
                  .color = {1, 1, 1},
                  .ground = {0, 0, 0},
                  .on_press = row.run});
    plate.text.SetX((plate.text.Size().x - entry_size.x) / 2 + 6);
    plate.button.On(Touch::Enter, [&story, text = plate.text] {
      story.SetCursorAlways(Cursor::Hand);
      text.SetTint({1, 0, 1});
    });
    plate.button.On(Touch::Leave, [&story, text = plate.text] {
      story.SetCursorAlways(Cursor::Default);
      text.SetTint({});
    });
  }
  list_.Switch(false);
}

void Functions::ToggleList() const {
  list_.Switch(!list_.Visible());
}

void Functions::Run(int number) const {
  if (number > 0 && number <= static_cast<int>(rows_.size()))
    rows_[static_cast<std::size_t>(number) - 1].run();
}

void Functions::LowerFps() {
  if (std::exchange(is_slow_, !is_slow_)) return slow_.Cancel();
  slow_ = story_.platform.frame_ended.Subscribe(WasteTime);
}

void Functions::WarpTime() {
  double& speed = story_.platform.speed;
  speed = speed == warp_speed ? 1 : warp_speed;
}

void Functions::ShowFontNames() {
  if (!replaced_.empty()) {
    story_.platform.log.Line(">>>> ChangeFontForScreenObjs >>>> RETURN FONTS AND VALUES");
    for (const auto& [object, text] : replaced_) object.SetPlainText(text);
    return replaced_.clear();
  }
  story_.platform.log.Line(">>>> ChangeFontForScreenObjs");
  ForEachBelow(story_.level_layer, [this](Object object) {
    if (object.Text().empty()) return;
    replaced_.push_back({object, object.Text()});
    object.SetPlainText(Join("[", font_names[static_cast<std::size_t>(object.Style().font)], "]"));
  });
  story_.platform.log.Line("<<<< ChangeFontForScreenObjs");
}

void Functions::Hide(const std::vector<std::string_view>& kinds) const {
  story_.platform.log.Line(">>>> DisableFX_ALL");
  ForEachBelow(story_.level_layer, [&kinds](Object object) {
    if (std::ranges::find(kinds, GetObjectPrefix(object.Name())) != kinds.end()) object.SetVisible(false);
  });
  story_.platform.log.Line("<<<< DisableFX_ALL");
}

void Functions::TellCount(std::string_view words, std::string_view won) const {
  const Value& counters = std::as_const(story_.profile().more)["achievements"]["count"];
  readouts_.Tell(Join(words, std::to_string(counters[won].Items().size())));
}

void Functions::TakeAll(std::string_view kind) const {
  for (const auto& [event, record] : story_.progress.Table().events) {
    if (event.starts_with(kind)) story_.rules.collections.Give(event);
  }
}

}  // namespace wendlecott
