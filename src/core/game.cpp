#include "core/game.h"

#include <utility>

#include "core/chapter.h"
#include "core/names.h"

namespace wendlecott {

Game::Game(Platform& chosen, Builder builder)
    : platform(chosen), profile(FreshProfile()), builder_(std::move(builder)) {
  buttons_ = platform.pointer.button_pressed.Subscribe([this](Button button) { OnButton(button); });
}

Game::~Game() {
  Close();
}

void Game::Start(const std::string& point, const std::string& parameter) {
  for (const char* table : {"strings", "strings_ce", "strings_scr"}) {
    platform.strings.Load(platform.options.assets / table, platform.options.language);
  }
  if (platform.options.platform == "android" && platform.device.data_pack != "ready") {
    platform.log.Line(Join("the data pack is not there yet: ", platform.device.data_pack));
    platform.device.loading_screen = true;
    platform.device.Ask("zoom", "off");
    return;
  }
  const std::string name = point.empty() ? "menu" : point;
  chapter_ = builder_(*this, name);
  if (!chapter_) {
    platform.log.Line(Join("there is no chapter '", name, "'; back to the menu"));
    chapter_missing = true;
    if (name != "menu") Start("menu", "game");
    return;
  }
  platform.scene.Guard([&] { chapter_->Start(parameter); });
  platform.device.loading_screen = false;
}

void Game::LevelSwitch(std::string_view chapter, std::string_view parameter) {
  wanted_chapter_ = chapter;
  wanted_parameter_ = parameter;
  if (std::exchange(switching_, true)) return;
  platform.device.loading_screen = true;
  platform.scene.Later([this] {
    switching_ = false;
    chapter_.reset();
    platform.Clear();
    Start(std::exchange(wanted_chapter_, {}), std::exchange(wanted_parameter_, {}));
  });
}

void Game::Close() {
  if (!chapter_) return;
  chapter_->SaveInterfaceTimers();
  chapter_.reset();
  platform.Clear();
  SaveProfile();
}

bool Game::LoadProfile() {
  platform.profiles.Record() = ToValue(profile);
  if (!platform.profiles.Load()) return false;
  profile = ProfileFrom(platform.profiles.Record());
  return true;
}

void Game::SetFreshProfile() {
  profile = FreshProfile();
  profile.project_name =
      platform.strings.Get(platform.options.collectors ? "window_title_ce" : "window_title");
  profile.project_version = platform.options.version;
  platform.profiles.SetFresh(ToValue(profile));
}

void Game::AdoptProfile() {
  platform.profiles.Record() = ToValue(profile);
  platform.profiles.Adopt();
  SaveProfile();
}

bool Game::SaveProfile() {
  platform.profiles.Record() = ToValue(profile);
  return platform.profiles.Save();
}

void Game::OnButton(Button button) {
  if (!platform.options.developer || button < Button::F1 || button > Button::F12) return;
  const int number = static_cast<int>(button) - static_cast<int>(Button::F1) + 1;
  if (const DeveloperKey* key = FindDeveloperKey(number)) LevelSwitch(key->chapter, std::to_string(number));
}

}  // namespace wendlecott
