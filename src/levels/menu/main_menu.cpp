// The main menu: the way to the stories, the options, the players and the other rooms of the menu. A small
// button opens a plate with the small print.
#include <utility>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu.h"
#include "levels/menu/menu_rooms.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

constexpr double press_time = 0.5;  // so long a big step follows its press
constexpr double pressed_scale = 1.1;
constexpr double gear_turn = 0.785;  // an eighth of a full turn
constexpr double gear_turn_time = 1;
constexpr double gear_rest_time = 0.5;
constexpr double warning_time = 0.5;
constexpr double sound_fade_time = 1;

constexpr const char* ambience = "rain";
constexpr const char* music = "gates";

constexpr Vec middle = Screen::middle;
constexpr Vec play_place = {170, 292};
constexpr double row_step = 78;
constexpr Vec row_size = {250, 62};
constexpr Vec plate_size = {680, 600};

// Init() builds everything once, and PreOpen() sets what depends on the edition and the device
// each time the room opens. The buttons sit in a left and a right group, each with an inner group
// that is switched as a whole for the collector's edition. Big steps go through ActLater(), the
// others act at the press.
class MainMenu : public Room {
 public:
  explicit MainMenu(Menu& menu) : Room("rm_menu"), menu_(menu), options_(menu.platform.options) {}

  void Init() override;
  void PreOpen() override;
  void Open() override;
  void PreClose() override;

 private:
  void AddLogo(Object room);
  void AddLeft();
  void AddRight();
  void AddSubMenu(Object room);
  Object AddDelayedButton(Object parent, ButtonLooks looks, Callback act);
  void ActLater(Object button, Callback act);

  // Visible() on the plate is also what the back key asks to tell whether the plate is open.
  void ShowSubMenu(bool shown) { sub_menu_.Switch(shown).SetAlpha(shown ? 1 : 0); }
  void TurnGear();

  Menu& menu_;
  // A reference to the platform's options, so a change of weak_device during play is seen by the
  // handlers below.
  const Options& options_;
  Object logo_, edition_;
  // Takes over the moving layer of the evening, so that one SetActive() holds lights, mist and
  // bats still.
  Object motion_;
  Object left_, right_;
  Object left_ce_, right_ce_;  // what only the collector's edition has
  Object gear_, gear_timer_;
  Object sub_menu_, sub_menu_back_;
};

void MainMenu::Init() {
  const Object room = menu_.scene["rm_menu"];
  motion_ = room.Add({.name = "obj_menu_anim", .input = false});
  AddEvening(room).moving.AttachTo(motion_, true);
  AddLogo(room);
  // Both groups start unseen; PreOpen() gives them their alpha and their input. They must exist
  // before AddLeft() and AddRight(), which hang the buttons on them.
  left_ = room.Add({.name = "menu_objects_left", .depth = 2, .alpha = 0});
  right_ = room.Add({.name = "menu_objects_right", .depth = 2, .alpha = 0});
  left_ce_ = left_.Add({.name = "menu_ce_buttons_left"});
  right_ce_ = right_.Add({.name = "menu_ce_buttons_right"});
  AddLeft();
  AddRight();
  AddSubMenu(room);

  // Whoever changes weak_device has to fire this event for the change to show. PreOpen() does so
  // at each opening.
  menu_.events.AddSubscriber("update_performance_mode_menu", [this] {
    for (const Object moving : {motion_, logo_}) moving.SetActive(!options_.weak_device);
  });
  // With the plate open the key works like its back button, including the swelling and the delay;
  // otherwise it quits. The click is played here because ActLater() makes no sound.
  menu_.rules.back_key.in_room["rm_menu"] = [this] {
    if (!sub_menu_.Visible()) return menu_.start.Quit();
    PlayClick(menu_);
    ActLater(sub_menu_back_, [this] { ShowSubMenu(false); });
  };
}

void MainMenu::AddLogo(Object room) {
  logo_ = room.Add({.name = "menu_objects_logo", .at = {middle.x, 108}, .depth = 1, .input = false});
  // The glow behind the title breathes: its alpha goes from 0.3 down to 0.2 and back in 6 seconds,
  // without end.
  logo_.Add({.kind = Kind::Picture, .size = {1000, 330}, .alpha = 0.3, .picture = "frame:glow"})
      .Animate(Property::Alpha, {{0, softly, 0.3}, {3, softly, 0.2}, {6, softly, 0.3}}, {}, {.loop = true});
  logo_.Add({.kind = Kind::Picture, .size = {1000, 170}, .picture = "game_title"});
  TextStyle title = theme::heading;
  title.size = 74;
  title.outline = true;
  logo_.Add({.kind = Kind::Text, .depth = 1, .text = "window_title", .style = title});
  // Hidden until PreOpen() has looked at the edition.
  edition_ = logo_.Add({.name = "spr_menu_logo_ce",
                        .kind = Kind::Picture,
                        .at = {0, 76},
                        .size = {280, 46},
                        .depth = 1,
                        .visible = false,
                        .picture = "frame:plate"});
  edition_.Add({.kind = Kind::Text, .text = "str_menu_edition", .style = theme::label});
}

// The button swells under the press, and every other click is swallowed until it acts.
void MainMenu::ActLater(Object button, Callback act) {
  button.SetScale(pressed_scale);
  menu_.rules.touch.TapDown(press_time, [button, act = std::move(act)] {
    // The size goes back before the action, which may lead out of the room, so the button isn't
    // left swollen for the next visit.
    button.SetScale(1);
    act();
  });
}

// Whatever on_press the looks bring is overwritten, so the action has to come as act. The click
// sounds at the press, since AddMenuButton() wraps this handler, and the action follows half a
// second later. Each press passes on a copy of act, which keeps the button usable again and again.
Object MainMenu::AddDelayedButton(Object parent, ButtonLooks looks, Callback act) {
  looks.on_press = [this, act = std::move(act)](const Object& button) { ActLater(button, act); };
  return AddMenuButton(menu_, parent, std::move(looks));
}

void MainMenu::AddLeft() {
  TextStyle large = theme::button;
  large.size = 34;
  AddDelayedButton(
      left_,
      {.name = "menu_but_play", .at = play_place, .size = {290, 84}, .text = "str_menu_play", .style = large},
      [this] { menu_.start.Play(); });

  // Rows are counted from 1 below the play button: row 1 lies at y = 292 + 14 + 78 = 384, row 4 at
  // 618. The act may be left out for a button that goes through AddDelayedButton().
  const auto row = [](const char* name, const char* text, int number, Callback act = {}) {
    const Vec at = play_place + Vec{0, 14 + number * row_step};
    return ButtonLooks{.name = name, .at = at, .size = row_size, .text = text, .on_press = std::move(act)};
  };
  // The last Add() returns the picture, so gear_ is the sign on the button and not the button
  // itself; TurnGear() turns the sign alone.
  gear_ = AddMenuButton(menu_, left_,
                        row("menu_but_options", "str_options", 1, [this] { menu_.start.ShowOptions(); }))
              .Add({.name = "spr_menu_but_gear",
                    .kind = Kind::Picture,
                    .at = {-88, 0},
                    .size = {40, 40},
                    .depth = 1,
                    .input = false,
                    .picture = "menu_sign"});
  AddMenuButton(menu_, left_,
                row("menu_but_profile", "str_menu_players", 2, [this] { menu_.start.ShowPlayers(); }));
  AddMenuButton(menu_, left_, row("menu_but_credits", "str_options_credits", 3, [this] {
                  menu_.rules.bonus_rooms.Enter("rm_credits");
                }));
  // Menu::Start() defines the room of extras only for the collector's edition, so its button
  // belongs in the group that is hidden in the other one.
  AddDelayedButton(left_ce_, row("menu_but_extra", "str_menu_extras", 4),
                   [this] { menu_.start.ShowExtras(); });
  // The quit button has to stay last here, because touch devices leave the method at this point.
  // They can still quit with the back key.
  if (options_.IsTouch()) return;
  AddMenuButton(menu_, left_,
                {.name = "menu_but_quit",
                 .at = {play_place.x, 718},
                 .size = {row_size.x, 44},
                 .text = "str_menu_escape",
                 .style = theme::label,
                 .on_press = [this] { menu_.start.Quit(); }});
}

void MainMenu::AddRight() {
  const Object rate = AddMenuButton(
      menu_, right_, {.name = "menu_but_sequel", .at = {826, 606}, .size = {356, 96}, .on_press = [this] {
                        menu_.start.ShowSequel();
                      }});
  rate.Add({.kind = Kind::Picture,
            .at = {-138, 0},
            .size = {46, 46},
            .depth = 1,
            .input = false,
            .picture = "heart_sign"});
  const Strings& strings = menu_.platform.strings;
  // The caption is a child text because it is put together with the game's title at run time,
  // while the button's own text is given as a string key.
  rate.Add({.name = "txt_menu_but_sequel",
            .kind = Kind::Text,
            .at = {26, 0},
            .depth = 1,
            .plain_text = Join(strings.Get("str_btn_sneakpeak_like"), menu_.game.Title(), "?"),
            .style = theme::Wrapped(theme::label, 264)});

  AddMenuButton(menu_, right_ce_,
                {.name = "menu_but_strguide",
                 .at = {860, 700},
                 .size = {74, 66},
                 .picture = "guide_sign",
                 .on_press = [this] { menu_.ui.hud.guide.Show(); }});
  AddDelayedButton(right_,
                   {.name = "menu_but_gear", .at = {954, 700}, .size = {74, 66}, .picture = "info_sign"},
                   [this] { ShowSubMenu(true); });
  // Nothing to see: it only counts the rests between two turns of the gear.
  gear_timer_ = right_.Add({.name = "tmr_gear", .input = false});
}

void MainMenu::AddSubMenu(Object room) {
  // Depth 10 puts the plate above the button groups, which have depth 2.
  sub_menu_ = room.Add({.name = "menu_port_hub_sub_menu", .at = middle, .depth = 10});
  sub_menu_.Add({.kind = Kind::Picture, .size = Screen::wide_size, .alpha = 0.7, .picture = "#000000"});
  sub_menu_.Add({.kind = Kind::Picture, .size = plate_size, .picture = "frame:panel"});

  const Strings& strings = menu_.platform.strings;
  const auto add_text = [&](const char* name, double y, const std::string& text, const TextStyle& style) {
    sub_menu_.Add({.name = name,
                   .kind = Kind::Text,
                   .at = {0, y},
                   .depth = 1,
                   .plain_text = text,
                   .style = theme::Wrapped(style, plate_size.x - 100)});
  };
  add_text("txt_menu_sub_menu_info_txt", -175,
           Join(strings.Get("txt_sub_menu_info_1"), menu_.game.Title(), strings.Get("txt_sub_menu_info_2")),
           theme::body);
  add_text("txt_menu_sub_menu_version_txt", -62,
           Join(strings.Get("txt_sub_menu_version"), " ", options_.version), theme::label);

  // The counter places the buttons in two columns: 0 and 1 at x -140 and 140 with y 0, 2 and 3 at
  // the same x with y 74. The fifth, number 4, stands alone in the middle at y 148. A sixth would
  // fall into the right column beside it, so the rule for 4 must change with the count.
  int number = 0;
  const auto add = [&](const char* name, const char* text, Callback act) {
    const double x = number == 4 ? 0 : number % 2 == 0 ? -140 : 140;
    // The division is meant to be whole: 2 / 2 and 3 / 2 both give row 1.
    const Vec at = {x, 74.0 * (number / 2)};
    ++number;
    AddMenuButton(
        menu_, sub_menu_,
        {.name = name, .at = at, .size = {260, 60}, .text = text, .depth = 1, .on_press = std::move(act)});
  };
  Dialogs& dialogs = menu_.ui.dialogs;
  add("menu_but_personaldata", "str_menu_personaldata", [&dialogs] { dialogs.common.Show("personaldata"); });
  add("menu_but_privacy", "str_gdpr_policy", [&dialogs] { dialogs.ShowPage("policy"); });
  add("menu_but_terms", "str_gdpr_terms", [&dialogs] { dialogs.ShowPage("terms"); });
  add("menu_but_support", "str_menu_support", [&dialogs] { dialogs.ShowPage("support"); });
  // The message must be known before it can be shown. OpenShop() in more_games.cpp shows the same
  // type without adding it.
  dialogs.common.AddType("moregames", {.center = MessageBox::Answer{"ok"}});
  add("menu_but_moregames", "str_menu_moregames", [this, &dialogs] {
    menu_.platform.device.Ask("more_games");
    dialogs.common.Show("moregames");
  });
  // Kept in a field so that the back key can make the same button swell.
  sub_menu_back_ = AddDelayedButton(sub_menu_,
                                    {.name = "spr_menu_but_back_button",
                                     .at = {0, 238},
                                     .size = {200, 60},
                                     .text = "str_common_back",
                                     .depth = 1},
                                    [this] { ShowSubMenu(false); });
}

// It turns, rests and turns again as long as the room is open.
void MainMenu::TurnGear() {
  // Each turn starts from the present angle, so the gear goes on without a jump even after
  // PreClose() stopped it halfway. A turn and a rest take 1.5 seconds, so a full circle of eight
  // turns takes 12.
  const double angle = gear_.Angle();
  gear_.Animate(Property::Angle, {{0, evenly, angle}, {gear_turn_time, evenly, angle + gear_turn}},
                [this] { gear_timer_.Countdown(gear_rest_time, [this] { TurnGear(); }); });
}

void MainMenu::PreOpen() {
  for (const Object group : {left_ce_, right_ce_}) group.Switch(options_.collectors);
  edition_.SetVisible(options_.collectors);
  menu_.audio.Play(AudioChannel::Ambience, ambience, true);
  menu_.audio.Play(AudioChannel::Music, music, true);
  // The plate may still be open from the last visit; each visit starts with it closed.
  ShowSubMenu(false);
  TurnGear();
  // Has to come before the event is fired at the end, whose handler reads weak_device to decide
  // whether the scene and the logo move.
  SpareAndroids(menu_.platform);
  if (options_.platform == "ios") {
    menu_.timers.Delay(
        warning_time, [this] { menu_.platform.device.Ask("performance_warning"); }, "tmr_menu_performance");
  }
  for (const Object group : {left_, right_}) group.SetAlpha(1).SetInput(true);
  menu_.events.Fire("update_performance_mode_menu");
}

void MainMenu::Open() {
  // A question of the first launch comes first; the news can wait until the player is here again.
  if (!options_.collectors || menu_.ui.window.Top()) return;
  // Shows a notice and returns true if that story is won, its gamestart is not set and the notice
  // hasn't been given yet. The mark goes into the profile and is saved at once, so the notice
  // isn't repeated after a restart.
  const auto tell = [this](ProgressType type, const char* notice) {
    ProfileState& profile = menu_.profile();
    const ProgressTable& story = profile.Of(type);
    if (!story.gamewin || story.gamestart || profile.more[notice].Flag()) return false;
    menu_.ui.dialogs.common.Show(notice);
    profile.more[notice] = true;
    menu_.game.SaveProfile();
    return true;
  };
  // At most one notice for each opening: if the first is shown, the second has to wait until the
  // room opens again.
  if (!tell(ProgressType::Std, "bonusunlock")) tell(ProgressType::Ext, "secretunlock");
}

void MainMenu::PreClose() {
  // The gear is either turning or resting, and the end of each calls for the other, so both have
  // to be stopped to break the circle.
  gear_.Stop(Property::Angle);
  gear_timer_.StopCountdown();
  menu_.audio.Stop(AudioChannel::Ambience, ambience, sound_fade_time);
  menu_.audio.Stop(AudioChannel::Music, music, sound_fade_time);
}

}  // namespace

std::unique_ptr<Room> MakeMainMenu(Menu& menu) {
  return std::make_unique<MainMenu>(menu);
}

}  // namespace wendlecott
