#include "services/tutorial.h"

#include <numbers>
#include <string>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double next_page_delay = 0.4;
constexpr double down = std::numbers::pi, left = std::numbers::pi / 2;

struct Page {
  std::string_view name;
  Vec at;
  std::vector<TutorialArrow> arrows = {};
  bool always = false;         // also for a player who wants fewer
  std::string_view next = {};  // follows when this one is answered
};

const Page pages[] = {
    {.name = "tutorial_page_1", .at = {512, 300}, .always = true, .next = "tutorial_page_13"},
    {.name = "tutorial_page_2", .at = {412, 250}, .arrows = {{{0, -50}, down, "gzz_park_motorbike"}}},
    {.name = "tutorial_page_3", .at = {212, 200}, .arrows = {{{0, -100}, down, "obj_motorbike_clk_bag"}}},
    {.name = "tutorial_page_4", .at = {712, 250}, .arrows = {{{0, -50}, down, "gzz_park_gates"}}},
    {.name = "tutorial_page_5",
     .at = {212, 200},
     .arrows = {{{0, -70}, down, "inv_magnet"}, {{0, -70}, down, "obj_gates_use_magnet"}}},
    {.name = "tutorial_page_6", .at = {512, 300}, .arrows = {{{0, -100}, down, "spr_int_taskpanel"}}},
    {.name = "tutorial_page_7", .at = {512, 300}},
    {.name = "tutorial_page_8", .at = {512, 300}, .arrows = {{{0, -70}, down, "inv_wallet"}}},
    {.name = "tutorial_page_9",
     .at = {512, 300},
     .arrows = {{{200, 0}, left, "spr_int_button_collectibles_back"}}},
    {.name = "tutorial_page_10",
     .at = {312, 200},
     .arrows = {{{0, -100}, down, "spr_int_button_info"}},
     .next = "tutorial_page_11"},
    {.name = "tutorial_page_11",
     .at = {512, 300},
     .arrows = {{{0, -100}, down, "obj_int_button_skip_button"},
                {{0, -100}, down, "obj_int_button_reset_impl"}}},
    {.name = "tutorial_page_12",
     .at = {512, 300},
     .arrows = {{{-200, 0}, -left, "spr_int_button_collectibles2_back"}}},
    {.name = "tutorial_page_13",
     .at = {212, 300},
     .arrows = {{{0, -130}, down, "obj_park_clk_frightenedguy_pers"}}},
    {.name = "tutorial_page_14", .at = {512, 200}, .arrows = {{{0, -100}, down, "gho_park_littlepicnic"}}},
    {.name = "tutorial_page_15",
     .at = {512, 300},
     .arrows = {{{0, -100}, down, "obj_int_button_diary"}},
     .always = true,
     .next = "tutorial_page_2"},
    {.name = "tutorial_page_16",
     .at = {712, 300},
     .arrows = {{{0, -100}, down, "obj_int_button_hint_button"}}},
    {.name = "tutorial_page_17",
     .at = {712, 300},
     .arrows = {{{0, -70}, down, "grm_park_wendlecottsmansion"}}},
    {.name = "tutorial_page_18", .at = {612, 300}, .arrows = {{{110, 0}, left, "obj_int_button_map_button"}}},
};

const Page* FindPage(std::string_view name) {
  for (const Page& page : pages) {
    if (page.name == name) return &page;
  }
  return nullptr;
}

// What a player still wants to see, as the record keeps it.
constexpr int all_pages = 0, few_pages = 1, no_pages = -1;

int Wanted(const Value& state) {
  return state["no"].Whole(no_pages, few_pages, all_pages);
}

}  // namespace

Tutorial::Tutorial(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {
  ui_.tutorial.on_answer = [this](std::string_view answer) { Tutorial_Click(answer); };
  ui_.hud.diary.on_closed = [this] {
    if (TutorialIsShown("tutorial_page_15")) TutorialShow("tutorial_page_2");
  };
  Explain(ui_.hud.collectible_popup, "tutorial_page_9");
  Explain(ui_.hud.coin_popup, "tutorial_page_12");
}

// The first popup of a kind stays until its page was read; leaving it counts as reading.
void Tutorial::Explain(SlidePopup& popup, const std::string& page) {
  const auto is_up = [this, page] {
    const std::string current =
        std::as_const(chapter_.profile().more)["see_tutorial"]["state"]["currentpage"].Text();
    return ui_.tutorial.IsActive() && current == page;
  };
  popup.explain = [this, page, is_up] {
    TutorialShow(page);
    return is_up();
  };
  popup.on_leaving = [this, page, is_up] {
    if (is_up()) ui_.tutorial.TutorialHide();
    TutorialSetShown(page);
  };
}

void Tutorial::TutorialShow(std::string_view name) {
  const Page* page = FindPage(name);
  if (!page || !ui_.tutorial.IsAdded() || chapter_.profile().currentprogress == ProgressType::Scr) return;
  Value& state = chapter_.profile().more["see_tutorial"]["state"];
  if (Wanted(state) == no_pages) return;
  if (!Allows(chapter_.profile(), Help::Tutorial)) {
    state["no"] = no_pages;
    return;
  }
  const bool wants_all = Wanted(state) == all_pages;
  const bool is_up = ui_.tutorial.IsActive() && state["currentpage"].Text() == name;
  if ((!wants_all && !page->always) || is_up || TutorialIsShown(name)) return;
  state["currentpage"] = name;
  ui_.tutorial.TutorialShow({.text = Join("str_", name),
                             .at = page->at,
                             .arrows = page->arrows,
                             .blocks_input = name == "tutorial_page_1",
                             .offers_fewer = wants_all});
}

bool Tutorial::TutorialIsShown(std::string_view page) const {
  return std::as_const(chapter_.profile().more)["see_tutorial"]["state"]["pages"][page]["shown"].Flag();
}

void Tutorial::TutorialSetShown(std::string_view page) {
  if (FindPage(page)) chapter_.profile().more["see_tutorial"]["state"]["pages"][page]["shown"] = true;
}

void Tutorial::Tutorial_Click(std::string_view answer) {
  if (std::exchange(ui_.tutorial.opened_bar, false)) ui_.hud.inventory.InventoryClose();
  ui_.tutorial.TutorialHide();

  Value& state = chapter_.profile().more["see_tutorial"]["state"];
  const std::string name = state["currentpage"].Text();
  TutorialSetShown(name);
  if (answer == "no") state["no"] = few_pages;
  if (answer == "skipall") state["no"] = no_pages;
  if (name == "tutorial_page_9") ui_.hud.collectible_popup.Hide();
  if (name == "tutorial_page_12") ui_.hud.coin_popup.Hide();

  const Page* page = FindPage(name);
  if (!page || page->next.empty()) return;
  chapter_.timers.DelayFunc(next_page_delay, [this, page] {
    // A player who reads the diary first gets the next page after it.
    if (ui_.hud.diary.IsClosed()) TutorialShow(page->next);
  });
}

}  // namespace wendlecott
