#include "services/tutorial.h"

#include <algorithm>
#include <string>
#include <utility>

#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double next_page_delay = 0.4;
constexpr double look_again_time = 0.2;

struct Page {
  std::string_view name;
  Vec at;
  std::vector<TutorialTarget> targets = {};
  bool always = false;         // also for a player who wants fewer
  std::string_view next = {};  // follows when this one is answered
};

const Page pages[] = {
    {.name = "tutorial_page_1", .at = {512, 300}, .always = true, .next = "tutorial_page_13"},
    {.name = "tutorial_page_2", .at = {412, 250}, .targets = {{"gzz_park_motorbike"}}},
    {.name = "tutorial_page_3", .at = {212, 200}, .targets = {{"obj_motorbike_clk_bag"}}},
    {.name = "tutorial_page_4", .at = {712, 250}, .targets = {{"gzz_park_gates"}}},
    {.name = "tutorial_page_5", .at = {212, 200}, .targets = {{"inv_magnet"}, {"obj_gates_use_magnet"}}},
    {.name = "tutorial_page_6", .at = {512, 300}, .targets = {{"spr_int_taskpanel"}}},
    {.name = "tutorial_page_7", .at = {512, 300}},
    {.name = "tutorial_page_8", .at = {512, 300}, .targets = {{"inv_wallet"}}},
    {.name = "tutorial_page_9",
     .at = {512, 300},
     .targets = {{"spr_int_button_collectibles_back", TutorialTarget::Side::Right}}},
    {.name = "tutorial_page_10",
     .at = {312, 200},
     .targets = {{"spr_int_button_info"}},
     .next = "tutorial_page_11"},
    {.name = "tutorial_page_11",
     .at = {512, 300},
     .targets = {{"obj_int_button_skip_button"}, {"obj_int_button_reset_impl"}}},
    {.name = "tutorial_page_12",
     .at = {512, 300},
     .targets = {{"spr_int_button_collectibles2_back", TutorialTarget::Side::Left}}},
    {.name = "tutorial_page_13", .at = {212, 300}, .targets = {{"obj_park_clk_frightenedguy_pers"}}},
    {.name = "tutorial_page_14", .at = {512, 200}, .targets = {{"gho_park_littlepicnic"}}},
    {.name = "tutorial_page_15",
     .at = {512, 300},
     .targets = {{"obj_int_button_diary"}},
     .always = true,
     .next = "tutorial_page_2"},
    {.name = "tutorial_page_16", .at = {712, 300}, .targets = {{"obj_int_button_hint_button"}}},
    {.name = "tutorial_page_17", .at = {812, 300}, .targets = {{"grm_park_wendlecottsmansion"}}},
    {.name = "tutorial_page_18",
     .at = {612, 300},
     .targets = {{"obj_int_button_map_button", TutorialTarget::Side::Right}}},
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

bool Wants(int wanted, const Page& page) {
  return wanted == all_pages || (wanted == few_pages && page.always);
}

}  // namespace

Tutorial::Tutorial(Chapter& chapter, Ui& ui) : chapter_(chapter), ui_(ui) {
  ui_.tutorial.on_answer = [this](std::string_view answer) { Tutorial_Click(answer); };
  Explain(ui_.hud.collectible_popup, "tutorial_page_9");
  Explain(ui_.hud.coin_popup, "tutorial_page_12");
  opening_ = chapter.rooms.opening.Subscribe([this](const std::string&) { ShowNext(); });
}

// The first popup of a kind stays until its page was read; leaving it counts as reading.
void Tutorial::Explain(SlidePopup& popup, const std::string& page) {
  popups_[page] = &popup;
  popup.explain = [this, page] {
    TutorialShow(page);
    return Waits(page);
  };
  popup.on_leaving = [this, page] {
    if (ui_.tutorial.IsActive() && Read()["currentpage"].Text() == page) ui_.tutorial.TutorialHide();
    TutorialSetShown(page);
  };
}

const Value& Tutorial::Read() const {
  return std::as_const(chapter_.profile().more)["see_tutorial"]["state"];
}
Value& Tutorial::Write() {
  return chapter_.profile().more["see_tutorial"]["state"];
}

void Tutorial::TutorialShow(std::string_view name) {
  const Page* page = FindPage(name);
  if (!page || TutorialIsShown(name) || !ui_.tutorial.IsAdded() ||
      chapter_.profile().currentprogress == ProgressType::Scr) {
    return;
  }
  if (!Allows(chapter_.profile(), Help::Tutorial)) Write()["no"] = no_pages;
  if (!Wants(Wanted(Read()), *page)) return;
  Write()["pages"][name]["asked"] = true;
  ShowNext();
}

// Of the pages that were asked for, the first one whose time has come.
void Tutorial::ShowNext() {
  if (!ui_.tutorial.IsAdded()) return;
  const int wanted = Allows(chapter_.profile(), Help::Tutorial) ? Wanted(Read()) : no_pages;
  bool waits = false;
  for (const Page& page : pages) {
    if (!Waits(page.name)) continue;
    if (!Wants(wanted, page)) {
      Close(page.name);
      continue;
    }
    waits = true;
    const auto can_press = [this](const TutorialTarget& target) { return CanPress(target.object); };
    if (ui_.tutorial.IsActive() || chapter_.locks.IsLocked() || chapter_.rooms.IsSwitching() ||
        !std::all_of(page.targets.begin(), page.targets.end(), can_press)) {
      continue;
    }
    Write()["currentpage"] = page.name;
    ui_.tutorial.TutorialShow({.text = Join("str_", page.name),
                               .at = page.at,
                               .targets = page.targets,
                               .blocks_input = page.name == "tutorial_page_1",
                               .offers_fewer = wanted == all_pages});
  }
  if (waits) {
    chapter_.timers.DelayFunc(
        look_again_time, [this] { ShowNext(); }, "tutorial_waits");
  }
}

// An item can be taken from a bar that hides itself as well, as long as nothing lies over that.
bool Tutorial::CanPress(std::string_view name) const {
  const bool is_item = GetObjectPrefix(name) == "inv";
  if (is_item && !ui_.hud.inventory.Has(name)) return false;
  const Object target = is_item ? ui_.hud.inventory.Root() : chapter_.scene.Find(name);
  const Object visible = is_item ? chapter_.scene.Find("spr_int_inventory_header") : target;
  return chapter_.scene.TakerAt(visible.Place()).IsWithin(target);
}

bool Tutorial::TutorialIsShown(std::string_view page) const {
  return Read()["pages"][page]["shown"].Flag();
}

bool Tutorial::Waits(std::string_view page) const {
  return Read()["pages"][page]["asked"].Flag() && !TutorialIsShown(page);
}

void Tutorial::TutorialSetShown(std::string_view page) {
  if (FindPage(page)) Write()["pages"][page]["shown"] = true;
}

// The popup that a page tells of goes with it.
void Tutorial::Close(std::string_view page) {
  TutorialSetShown(page);
  if (const auto popup = popups_.find(page); popup != popups_.end()) popup->second->Hide();
}

void Tutorial::Tutorial_Click(std::string_view answer) {
  if (std::exchange(ui_.tutorial.opened_bar, false)) ui_.hud.inventory.InventoryClose();
  ui_.tutorial.TutorialHide();

  const std::string name = Read()["currentpage"].Text();
  if (answer == "no") Write()["no"] = few_pages;
  if (answer == "skipall") Write()["no"] = no_pages;
  Close(name);

  const Page* page = FindPage(name);
  if (!page || page->next.empty()) return;
  chapter_.timers.DelayFunc(next_page_delay, [this, page] { TutorialShow(page->next); });
}

}  // namespace wendlecott
