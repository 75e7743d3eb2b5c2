/*
 * Runs one chapter at a time and keeps the player's record between them. Start builds a chapter
 * through the builder, and SwitchTo puts the change off until the running callback is over. The
 * live record is copied into the platform's record before each save. SaveSoon and a refused save
 * both leave a mark that EndFrame picks up when a frame ends.
 */
#include "core/game.h"

#include <utility>

#include "core/chapter.h"
#include "core/names.h"

namespace wendlecott {

namespace {

constexpr double opening_time = 1;      // in which a puzzle is laid out
constexpr double save_again_time = 10;  // after a save that the disk refused
constexpr const char* loading_sign = "mantel_clock";

}  // namespace

Game::Game(Platform& chosen, Builder builder)
    : platform(chosen), profile(FreshProfile()), builder_(std::move(builder)) {
  for (const char* table : {"strings", "strings_ce", "strings_scr"}) {
    platform.strings.Load(platform.options.assets / table, platform.options.language);
  }
  platform.device.cursor_pictures = {{CursorShape::Hand, {"pointing_hand", 16, 2}},
                                     {CursorShape::Loupe, {"loupe_sign", 14, 14}},
                                     {CursorShape::Grab, {"open_hand", 20, 20}},
                                     {CursorShape::Talk, {"speech_bubble", 20, 20}},
                                     {CursorShape::Hammer, {"hammer_sign", 10, 10}}};
  frames_ = platform.frame_ended.Subscribe([this] { EndFrame(); });
}

// After an earlier Close there is no chapter left, so this one saves only the settings.
Game::~Game() {
  Close();
}

void Game::Start(const std::string& point, const std::string& parameter) {
  if (platform.options.platform == "android" && platform.device.data_pack != "ready") {
    platform.log.Line(Join("the data pack is not there yet: ", platform.device.data_pack));
    platform.device.loading_picture = loading_sign;
    platform.device.Ask("zoom", "off");
    return;
  }
  const std::string name = point.empty() ? "menu" : point;
  if (name != "menu" && platform.profiles.GetState() == Profiles::State::None) {
    // Only the name is kept, not the parameter; MenuStart::CreatePlayer switches to it. The word
    // "game" makes the menu skip its first-launch checks.
    chapter_waits = name;
    return Start("menu", "game");
  }
  chapter_ = builder_(*this, name);
  if (!chapter_) {
    platform.log.Line(Join("there is no chapter '", name, "'; back to the menu"));
    chapter_missing = true;
    // Without this test a missing menu would call itself forever.
    if (name != "menu") Start("menu", "game");
    return;
  }
  platform.scene.Guard([&] {
    platform.scene.Guard([&] { chapter_->Start(parameter); });
    // The pending switch will end this chapter, so the loading picture stays and nobody is told of
    // a start.
    if (switching_) return;  // it sent the player elsewhere
    platform.device.loading_picture.clear();
    chapter_started.Send(*chapter_);
  });
}

void Game::EndChapter() {
  // Sent before the reset, as listeners may still use the chapter.
  if (chapter_) chapter_ends.Send();
  chapter_.reset();
  platform.Clear();
}

void Game::SwitchTo(std::string_view chapter, std::string_view parameter) {
  wanted_chapter_ = chapter;
  wanted_parameter_ = parameter;
  // The last wish wins: asked for A and then B in one callback, the game starts only B, through
  // the one call already waiting.
  if (std::exchange(switching_, true)) return;
  platform.device.loading_picture = loading_sign;
  // The caller may belong to the chapter, which must not be destroyed under it.
  platform.scene.Later([this] {
    switching_ = false;
    EndChapter();
    // The wishes are moved out first, so a SwitchTo during Start can't change the strings that
    // Start is reading.
    Start(std::exchange(wanted_chapter_, {}), std::exchange(wanted_parameter_, {}));
  });
}

bool Game::LookInto(ProfileState record, const std::function<void(Object place)>& look) const {
  Options options = platform.options;
  options.data.clear();        // nothing is saved
  options.collectors = false;  // what is hidden there stays hidden
  // Declared before the game that refers to it, and so destroyed after it.
  Platform unseen(options);
  Game game(unseen, builder_);
  const std::string chapter = record.Current().chapter;
  // With no player at all, Start would turn to the menu instead of the chapter.
  unseen.profiles.Add("guest");
  game.profile = std::move(record);
  game.AdoptProfile();
  game.Start(chapter);
  unseen.Advance(opening_time);
  // A chapter that can't be built ends in the menu, whose name differs from the one wanted.
  if (!game.chapter_ || game.chapter_->name != chapter) return false;
  look(unseen.scene.Find(game.chapter_->rooms.Current()));
  return true;
}

bool Game::Close() {
  platform.settings.Save();  // the options may be open
  if (!chapter_) return !refused_;
  // The timers are read while the chapter exists, and the record is saved after its end, so that
  // changes made by chapter_ends listeners are kept too.
  chapter_->SaveInterfaceTimers();
  EndChapter();
  return SaveProfile();
}

bool Game::LoadProfile() {
  platform.profiles.Record() = ToValue(profile);
  if (!platform.profiles.Load()) return false;
  profile = ProfileFrom(platform.profiles.Record());
  return true;
}

std::string Game::Title() const {
  return platform.strings.Get(platform.options.collectors ? "window_title_ce" : "window_title");
}

void Game::SetFreshProfile() {
  profile = FreshProfile();
  profile.project_name = Title();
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
  // A refused save stays marked as unsaved, which makes EndFrame try again: refused at 30, it
  // waits until 40.
  refused_ = unsaved_ = !platform.profiles.Save();
  if (refused_) next_save_ = platform.scene.Now() + save_again_time;
  return !refused_;
}

void Game::EndFrame() {
  if (unsaved_ && (!refused_ || platform.scene.Now() >= next_save_)) SaveProfile();
  // The chapter has started by now, and has a window to tell it in.
  if (refused_ && !std::exchange(refusal_told_, true)) save_refused.Send();
}

const DeveloperKey* Game::FindDeveloperKey(int number) const {
  // Zero wraps round to the largest index and a negative number to a huge one, so both fail the
  // range test below, as does 3 with two keys.
  const auto index = static_cast<std::size_t>(number) - 1;
  return index < developer_keys.size() ? &developer_keys[index] : nullptr;
}

}  // namespace wendlecott
