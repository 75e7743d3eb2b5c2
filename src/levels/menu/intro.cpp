// The first minute of the game: two notices, the privacy terms, and a film that leads to the main menu.
#include "core/milestones.h"
#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu.h"
#include "levels/menu/menu_rooms.h"
#include "platform/scope.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.8;
constexpr double hold_time = 1.5;
constexpr double ask_again_time = 1;  // until the store lets the game begin
constexpr double rest_time = 0.6;     // between the film and the menu
constexpr Vec middle = Screen::middle;
constexpr Vec screen_size = Screen::wide_size;

// Its scene is "intro_<name>", its text "str_intro_<name>".
struct Notice {
  std::string_view name;
  std::string_view picture;
};
constexpr Notice notices[] = {
    {.name = "eyes", .picture = "fingerprint_lens"},
    {.name = "sound", .picture = "headphones"},
};
constexpr int notice_count = std::size(notices);

constexpr const char* film_sound = "story_2";
// Four shots of this length and the title make 4 * 5.75 + 3.6 = 26.6 seconds of film.
constexpr double shot_time = 5.75;
constexpr double title_time = 3.6;
// The edition's name lights up after the title, and goes with its picture.
const Keys badge_light = {{0, evenly, 0}, {1, evenly, 0}, {1.3, evenly, 1}};

// Control passes from step to step through callbacks: the end of a fade, an accepted dialog or the
// end of the film calls the next method. PreClose() cuts these chains, and Close() puts the first
// notice and the dark scene back, ready for another opening.
class Intro : public Room {
 public:
  explicit Intro(Menu& menu) : Room("rm_intro"), menu_(menu), device_(menu.platform.device) {}

  void Init() override;
  void Open() override;
  void PreClose() override;
  void Close() override;

 private:
  void BeginWhenAllowed();
  void Prepare(int notice);
  void ShowNotice();
  void EndNotice();
  void ShowConsent();
  void Accepted();
  void PlayFilm();
  void ShowBadge();
  void EndFilm(bool skipped);

  Menu& menu_;
  Device& device_;
  Object permission_timer_;
  Object notice_;
  Object backdrop_, picture_, text_;
  Object motion_, waves_;
  Object city_;  // behind the privacy terms
  int number_ = 0;
  Scope stay_;  // what must not happen once the player has left
};

void Intro::Init() {
  SpareAndroids(menu_.platform);
  const Object room = menu_.scene["rm_intro"];
  permission_timer_ = room.Add({.name = "tmr_intro_gamecanstart"});
  city_ = AddEvening(room).root;
  city_.SetAlpha(0);

  notice_ = room.Add({.name = "obj_intro_logo", .at = middle, .area = Rect::Centred(screen_size)});
  notice_.On(Touch::Press, [this] { EndNotice(); });
  const auto add = [this](const char* name, Kind kind, double y, Vec size, TextStyle style = {}) {
    return notice_.Add(
        {.name = name, .kind = kind, .at = {0, y}, .size = size, .input = false, .style = style});
  };
  backdrop_ = add("spr_intro_logo_back", Kind::Picture, 0, screen_size);
  picture_ = add("spr_intro_logo", Kind::Picture, -64, {440, 440});
  TextStyle style = theme::heading;
  style.size = 44;
  text_ = add("txt_intro_logo", Kind::Text, 190, {}, style);

  // Inactive until the last notice is fully visible, so the notes don't move before that.
  motion_ = notice_.Add({.name = "obj_intro_anims", .active = false, .input = false});
  waves_ = motion_.Add({.name = "anm_intro_sound", .visible = false});
  // One note on each side, at x -280 and 280; each rises from y -80 to -96 and sinks back within a
  // second, over and over.
  for (const double side : {-1.0, 1.0}) {
    const Vec at = {side * 280, -80};
    waves_.Add({.kind = Kind::Picture, .at = at, .size = {64, 64}, .picture = "note_sign"})
        .Animate(Property::Y, {{0, softly, at.y}, {0.5, softly, at.y - 16}, {1, softly, at.y}}, {},
                 {.loop = true});
  }

  menu_.ui.dialogs.gdpr.on_accept = [this] { Accepted(); };
  Prepare(0);
  device_.Ask("level_loaded");
}

// Only touch devices wait for permission and report the milestone; elsewhere the first notice
// starts at once.
void Intro::Open() {
  if (!menu_.platform.options.IsTouch()) return ShowNotice();
  BeginWhenAllowed();
  menu_.platform.Report(Milestone::SeeLogos);
}

// Calls itself again through the timer after each second until start_allowed is set; PreClose()
// ends the waiting.
void Intro::BeginWhenAllowed() {
  if (device_.start_allowed) return ShowNotice();
  permission_timer_.Countdown(ask_again_time, [this] { BeginWhenAllowed(); });
}

// Fills the one set of objects with the given notice while it is unseen. ShowNotice() relies on
// number_ and on the alpha of 0 set here, so this must run before it.
void Intro::Prepare(int notice) {
  number_ = notice;
  const auto& [name, picture] = notices[notice];
  backdrop_.SetPicture(DrawnForMenu(Join("intro_", name)));
  picture_.SetPicture(picture);
  text_.SetText(Join("str_intro_", name));
  notice_.SetInput(false).SetAlpha(0);
}

void Intro::ShowNotice() {
  const bool about_sound = notices[number_].name == "sound";
  waves_.SetVisible(about_sound);
  if (about_sound) menu_.audio.Play(AudioChannel::Effects, "bell");
  // Input comes on only after the fade-in, so a press can't cut it short and EndNotice() can begin
  // its own fade at alpha 1.
  notice_.Animate(Property::Alpha, {{0, evenly, 0}, {fade_time, evenly, 1}}, [this] {
    if (number_ == notice_count - 1) motion_.SetActive(true);
    notice_.SetInput(true);
    // From 1 to 1 nothing changes to the eye: this animation is the clock for the hold. It uses
    // the same property as the fade in EndNotice(), which is how a press replaces it.
    notice_.Animate(Property::Alpha, {{0, evenly, 1}, {hold_time, evenly, 1}}, [this] { EndNotice(); });
  });
}

// By itself or by a press; whichever comes first replaces the other.
void Intro::EndNotice() {
  // Off at once, or a second press would start the fade again.
  notice_.SetInput(false);
  notice_.Animate(Property::Alpha, {{0, evenly, 1}, {fade_time, evenly, 0}}, [this] {
    // With two notices, 0 + 1 < 2 prepares notice 1; then 1 + 1 < 2 fails and the terms or the
    // film follow. Terms that were accepted earlier are not shown again.
    if (number_ + 1 < notice_count) {
      Prepare(number_ + 1);
      ShowNotice();
    } else if (menu_.ui.dialogs.gdpr.IsGiven()) {
      PlayFilm();
    } else {
      ShowConsent();
    }
  });
}

void Intro::ShowConsent() {
  city_.FadeTo(1, fade_time);
  menu_.ui.dialogs.gdpr.Show();
}

// Init() sets this as the dialog's on_accept; it continues where EndNotice() stopped to ask.
void Intro::Accepted() {
  city_.FadeTo(0, fade_time);
  if (menu_.platform.options.platform == "android") menu_.ui.pause.Hide();
  PlayFilm();
}

void Intro::PlayFilm() {
  VideoDialog& dialog = menu_.ui.films;
  menu_.scene.Find("spr_intro_logo_ce").Delete();  // of an earlier showing
  std::vector<Shot> shots;
  for (const char* name : {"preintro_1", "preintro_2", "preintro_3", "preintro_4"}) {
    shots.push_back(ShotOf(name, shot_time));
  }
  // The badge must appear with the title, so it hangs on the start of this shot and not on a timer
  // of its own.
  shots.push_back({.text = "window_title",
                   .picture = "pictures/films/preintro_title.svg",
                   .seconds = title_time,
                   .begins = [this] { ShowBadge(); }});
  dialog.PlayFilm(shots, stay_.Wrap([this](bool skipped) { EndFilm(skipped); }));
  menu_.audio.PlayFilm(film_sound, "preintro_voice");
}

void Intro::ShowBadge() {
  if (!menu_.platform.options.collectors) return;
  const Object badge = menu_.ui.films.Root().Add({.name = "spr_intro_logo_ce",
                                                  .kind = Kind::Picture,
                                                  .at = {middle.x, 560},
                                                  .size = {330, 60},
                                                  .depth = 1,
                                                  .input = false,
                                                  .picture = "frame:plate"});
  badge.Add({.kind = Kind::Text, .text = "str_menu_edition", .style = theme::button});
  badge.Animate(Property::Alpha, badge_light);
}

// Silences the film and goes to the menu after 0.6 seconds. That step is tied to stay_, so it
// lapses if the player leaves during the rest.
void Intro::EndFilm(bool skipped) {
  menu_.audio.StopFilm();
  menu_.timers.Delay(rest_time, stay_.Wrap([this] { menu_.rooms.GoTo("rm_menu"); }), "tmr_intro_videoend");
  if (!menu_.platform.options.IsTouch()) return;
  menu_.platform.Report(Milestone::LeaveIntro, skipped ? "yes" : "no");
  device_.Ask("loading_may_show");
}

void Intro::PreClose() {
  // Before Hide(), so that the film's end callback is already cut off when the dialog goes.
  stay_.Reset();
  permission_timer_.StopCountdown();
  // The fade's callback would otherwise bring the next notice, the terms or the film after the
  // player has left.
  notice_.Stop(Property::Alpha);
  menu_.ui.films.Hide();
  menu_.audio.StopFilm();
}

void Intro::Close() {
  waves_.SetVisible(false);
  city_.SetAlpha(0);
  Prepare(0);
}

}  // namespace

std::unique_ptr<Room> MakeIntro(Menu& menu) {
  return std::make_unique<Intro>(menu);
}

}  // namespace wendlecott
