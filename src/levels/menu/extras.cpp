// The extras: pictures and music to keep, and the doors to the bonus chapter, the mystery room and the
// collections.
#include <array>

#include "core/names.h"
#include "interface/place_view.h"
#include "interface/ui.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu_rooms.h"
#include "levels/menu/music_player.h"
#include "platform/user_files.h"

namespace wendlecott {

namespace {

constexpr double picture_fade = 0.4;
constexpr std::string_view ambience = "rain";

constexpr Vec tab_size = {230, 60};
constexpr Vec first_tab = {142, 149};
constexpr Vec first_door = {882, 391};
// Buttons are 60 high, which leaves 16 between them: the tabs stand at y 149, 225, 301 and 377.
constexpr double row_distance = 76;
constexpr Vec frame_at = Screen::middle;
constexpr Vec frame_size = {470, 530};
constexpr Vec view_size = {430, 242};

// What the frame shows: a place of the story, as a new player finds it.
struct Motif {
  std::string_view chapter;
  std::string_view room;
};
// The name is also the tail of the tab's name, "btn_extra_<name>", by which ChangeTo finds the
// button to mark. Without pages a shelf has neither arrows nor a save button.
struct Shelf {
  std::string_view name;
  std::vector<Motif> motifs;
  bool has_pages = true;
};
// The order matters: `sketches` and `screensaver` are places in this table, the tabs pass 0 and 1
// as well, and numbers_ has one entry for each shelf. No shelf may be empty, for Chosen takes one
// of its motifs without asking.
const std::array<Shelf, 3> shelves = {{
    {"wallpapers",
     {{"level1", "rm_park"},
      {"level1", "rm_wendlecottsmansion"},
      {"level1", "rm_conflagration"},
      {"level1", "rm_villainbase"},
      {"level2", "rm_gloomystreet"},
      {"level2", "rm_backyard"},
      {"level2", "rm_kitchen"},
      {"level3", "rm_shadowcastle"},
      {"level3", "rm_lab"},
      {"levelext", "rm_submarine"}}},
    {"conceptart",
     {{"level1", "rm_hall"},
      {"level1", "rm_secretroom"},
      {"level1", "rm_preparationroom"},
      {"level2", "rm_hall2"},
      {"level2", "rm_pantry"},
      {"level3", "rm_basement"},
      {"level3", "rm_gloomyhall"},
      {"level3", "rm_ostrakanstudy"}}},
    {"screensaver", {{"level3", "rm_shadowcastle"}}, false},
}};
constexpr Motif bonus_door = {"levelext", "rm_submarine"};
constexpr std::size_t sketches = 1;
constexpr std::size_t screensaver = 2;

class Extras : public Room {
 public:
  explicit Extras(Menu& menu) : Room("rm_extra"), menu_(menu), dialogs_(menu.ui.dialogs) {}

  void Init() override;
  void PreOpen() override;
  void Close() override;

 private:
  // Buttons one below the other: "btn_extra_<name>" with the text "str_extra_<name>".
  void AddColumn(Vec at, std::initializer_list<std::pair<std::string_view, Callback>> buttons);
  void AddShelves();
  void AddDoors();
  void AddMessages();

  void ChangeTo(std::size_t shelf);
  void Turn(int way);
  void ShowPicture();
  Object ShowMotif(Object view, const Motif& motif) const;
  const Motif& Chosen() const;

  void Ask(std::string_view question) const { dialogs_.common.Show(question); }
  void SavePicture();
  // `kept` says what can be done with it now.
  void Tell(const Copy& copy, std::string_view kept = "extracopied");
  void EnterBonusChapter();

  Menu& menu_;
  Dialogs& dialogs_;
  Object room_;
  Object view_;
  Object bonus_;
  // SavePicture writes this object to a file, so it must be what the player sees, sketch effect
  // included.
  Object picture_;  // in the view
  // Filled at the end of Init, when the room and its buttons are there. The buttons made earlier
  // touch it only when pressed.
  std::optional<MusicPlayer> player_;
  std::size_t shelf_ = 0;
  // The picture each shelf is turned to, counted from 1. They outlast a change of shelf, so the
  // player comes back to the same picture.
  std::array<int, 3> numbers_ = {1, 1, 1};
  // Where the last copy went. Tell sets it before a message reads it.
  std::string copied_to_;
};

void Extras::Init() {
  room_ = menu_.scene[Name()];
  AddBackdrop(menu_, room_);
  AddRoomTitle(room_, "str_extra_heading");
  AddShelves();
  AddDoors();
  AddMessages();
  // One button with two uses: it closes the music player if that is open, and leaves for the menu
  // only otherwise.
  AddBackButton(menu_, room_, "btn_extra_mainmenu",
                [this] { player_->IsOpen() ? player_->Close() : menu_.rooms.GoTo("rm_menu"); });
  player_.emplace(menu_, room_, [this] { Ask("savemusic"); });
}

// `at` is the function's own copy and moves down one row after each button.
void Extras::AddColumn(Vec at, std::initializer_list<std::pair<std::string_view, Callback>> buttons) {
  for (const auto& [name, press] : buttons) {
    AddMenuButton(menu_, room_,
                  {.name = Join("btn_extra_", name),
                   .at = at,
                   .size = tab_size,
                   .text = Join("str_extra_", name),
                   .on_press = press});
    at.y += row_distance;
  }
}

void Extras::AddShelves() {
  AddColumn(first_tab, {{"wallpapers", [this] { ChangeTo(0); }},
                        {"conceptart", [this] { ChangeTo(1); }},
                        {"music", [this] { player_->Open(); }},
                        {"screensaver", [this] { ChangeTo(screensaver); }}});

  const Object frame =
      room_.Add({.kind = Kind::Picture, .at = frame_at, .size = frame_size, .picture = "frame:panel"});
  view_ = frame.Add({.name = "spr_extra_window_picture",
                     .kind = Kind::Picture,
                     .at = {0, -95},
                     .size = view_size,
                     .depth = 1,
                     .input = false});
  frame.Add({.name = "txt_extra_picture",
             .kind = Kind::Text,
             .at = {0, 66},
             .depth = 1,
             .style = theme::Wrapped(theme::label, 420)});
  frame.Add({.name = "txt_extra_play",
             .kind = Kind::Text,
             .at = {0, 126},
             .depth = 1,
             .style = theme::Wrapped(theme::body, 420)});
  AddArrow(menu_, frame, "btn_extra_change_lft", {-120, 126}, -1, [this] { Turn(-1); });
  AddArrow(menu_, frame, "btn_extra_change_rgt", {120, 126}, 1, [this] { Turn(1); });
  const auto add_action = [&](const char* name, double x, const char* text, Callback press) {
    AddMenuButton(menu_, frame,
                  {.name = name,
                   .at = {x, 206},
                   .size = {190, 60},
                   .text = text,
                   .depth = 1,
                   .on_press = std::move(press)});
  };
  add_action("btn_extra_save", -104, "str_extra_save", [this] { Ask("saveart"); });
  // The question is chosen at the press and not here, because the same button serves all the
  // shelves.
  add_action("btn_extra_set", 104, "str_extra_set",
             [this] { Ask(shelf_ == screensaver ? "setscreensaver" : "setwallpaper"); });
}

void Extras::AddDoors() {
  // The picture and the button below it do the same.
  const Callback play = [this] { EnterBonusChapter(); };
  bonus_ = room_.Add({.name = "btn_extra_bonus_chapter",
                      .kind = Kind::Picture,
                      .at = {first_door.x, 191},
                      .size = {tab_size.x, 130},
                      .on_press = play});
  AddMenuButton(menu_, room_,
                {.name = "btn_extra_play",
                 .at = {first_door.x, 311},
                 .size = tab_size,
                 .text = "str_extra_bonus_chapter",
                 .on_press = play});

  // Only the pointer to the name is kept until the press, so pass string literals, which live as
  // long as the program.
  const auto go = [this](const char* room) { return [this, room] { menu_.rooms.GoTo(room); }; };
  // The mystery room opens once the bonus chapter is won.
  const Callback enter_mystery_room = [this] {
    if (!menu_.profile().Of(ProgressType::Ext).gamewin) return Ask("unlocksecret");
    menu_.rooms.GoTo("rm_mysteryroom");
  };
  AddColumn(first_door, {{"secretroom", enter_mystery_room},
                         {"achievements", go("rm_achievements")},
                         {"collectibles", go("rm_collectibles")},
                         {"collectibles_2", go("rm_collectibles2")}});
}

void Extras::AddMessages() {
  const auto question = [this](const char* type, Callback yes) {
    dialogs_.common.AddType(
        type, {.left = MessageBox::Answer{"yes", std::move(yes)}, .right = MessageBox::Answer{"no"}});
  };
  // Three questions lead to SavePicture. Which folder the picture goes to follows from the shelf,
  // not from the question.
  question("saveart", [this] { SavePicture(); });
  question("setwallpaper", [this] { SavePicture(); });
  question("savemusic", [this] { Tell(CopyTo(UserFolder::Documents, player_->Recording())); });
  question("setscreensaver", [this] { SavePicture(); });
  for (const char* notice : {"unlockextra", "unlocksecret", "extramissing", "extrarefused"}) {
    dialogs_.common.AddType(notice, {.center = MessageBox::Answer{"ok"}});
  }
  for (const char* kept : {"extracopied", "extrawatches"}) {
    // A callback, because the place is known only after something was copied, long after Init.
    dialogs_.common.AddType(kept,
                            {.center = MessageBox::Answer{"ok"}, .about = [this] { return copied_to_; }});
  }
}

void Extras::PreOpen() {
  menu_.audio.Play(AudioChannel::Ambience, ambience, true);
  // Shows the shelf of the last visit again, the wallpapers the first time.
  ChangeTo(shelf_);
  ShowMotif(bonus_, bonus_door);
  // Phones and tablets have none.
  menu_.scene["btn_extra_screensaver"].Switch(!menu_.platform.options.IsTouch());
}

void Extras::Close() {
  player_->Close();
  menu_.audio.Stop(AudioChannel::Ambience, ambience, 0.5);
}

// Marks the tab, fits the buttons to the shelf and draws its current picture. PreOpen calls it
// too, so it must also work for the shelf that is already chosen.
void Extras::ChangeTo(std::size_t shelf) {
  shelf_ = shelf;
  Scene& scene = menu_.scene;
  for (std::size_t other = 0; other < shelves.size(); ++other) {
    SetChosen(scene[Join("btn_extra_", shelves[other].name)], other == shelf);
  }
  const bool has_pages = shelves[shelf].has_pages;
  for (const char* button : {"btn_extra_change_lft", "btn_extra_change_rgt", "btn_extra_save"}) {
    scene[button].Switch(has_pages);
  }
  // Beside the save button it stands at 104; alone it moves to the middle of the frame.
  scene["btn_extra_set"].SetX(has_pages ? 104 : 0);
  scene["txt_btn_extra_set"].SetText(has_pages ? "str_extra_set_picture" : "str_extra_set");
  ShowPicture();
}

// The number changes at once, but the picture is swapped only when the old one has faded out, so
// the change is not seen. With 0.4 for each way the whole turn takes 0.8.
void Extras::Turn(int way) {
  int& number = numbers_[shelf_];
  // The result must stay between 1 and the number of motifs, for Chosen uses it as an index.
  number = StepAround(number, way, static_cast<int>(shelves[shelf_].motifs.size()));
  view_.Animate(Property::Alpha, {{0, evenly, 1}, {picture_fade, evenly, 0}}, menu_.locks.Until([this] {
    ShowPicture();
    view_.Animate(Property::Alpha, {{0, evenly, 0}, {picture_fade, speeding_up, 1}}, menu_.locks.Until());
  }));
}

// Draws the chosen motif into the view, as a sketch on the concept art shelf, and sets the texts
// below. The screensaver shows a drawing instead; its motif still gives SavePicture the name of
// the file.
void Extras::ShowPicture() {
  const Shelf& shelf = shelves[shelf_];
  const int number = numbers_[shelf_];
  const bool is_castle = shelf_ == screensaver;
  picture_ = is_castle ? ShowDrawing(view_, DrawnForMenu("extra_castle")) : ShowMotif(view_, Chosen());
  if (shelf_ == sketches) MakeSketch(picture_);
  menu_.scene["txt_extra_picture"].SetText(is_castle ? "str_extra_castle"
                                                     : Join("pop_", GetObjectName(Chosen().room)));
  // The third wallpaper gives "3" and "10".
  menu_.scene["txt_extra_play"].SetText(shelf.has_pages ? "str_extra_count" : "str_extra_play",
                                        {std::to_string(number), std::to_string(shelf.motifs.size())});
}

// Builds the place from a fresh profile, so the player's own progress is neither shown nor
// changed. The last of story_chapters is played with the Ext progress, the others with Std.
Object Extras::ShowMotif(Object view, const Motif& motif) const {
  const ProgressType story = motif.chapter == story_chapters.back() ? ProgressType::Ext : ProgressType::Std;
  return ShowSaved(menu_, view, GoingTo(FreshProfile(), story, motif.chapter, motif.room));
}

const Motif& Extras::Chosen() const {
  // Numbers count from 1 and the list from 0: number 3 is motifs[2].
  return shelves[shelf_].motifs[static_cast<std::size_t>(numbers_[shelf_] - 1)];
}

// What was put together from drawings becomes a picture that every desktop can show.
void Extras::SavePicture() {
  // The screensaver goes to the pictures folder and has its own message; the rest goes to the
  // documents.
  const bool keeps_watch = shelf_ == screensaver;
  const Copy copy =
      WriteTo(keeps_watch ? UserFolder::Pictures : UserFolder::Documents,
              Join(GetObjectName(Chosen().room), ".png"), [this](const std::filesystem::path& place) {
                return menu_.platform.screen.save_object(picture_, place);
              });
  Tell(copy, keeps_watch ? "extrawatches" : "extracopied");
}

void Extras::Tell(const Copy& copy, std::string_view kept) {
  // Must come before Ask, since the messages about a finished copy read it.
  copied_to_ = copy.place.string();
  switch (copy.result) {
    case CopyResult::Copied:
      // `kept` counts only here; the two failures have messages of their own.
      return Ask(kept);
    case CopyResult::NoSuchFile:
      return Ask("extramissing");
    case CopyResult::Refused:
      return Ask("extrarefused");
  }
}

void Extras::EnterBonusChapter() {
  ProfileState& profile = menu_.profile();
  const ProgressTable& bonus = profile.Of(ProgressType::Ext);
  // The bonus chapter opens when the main story is won, or when it is under way itself. A refusal
  // returns before the profile is touched.
  if (!profile.Of(ProgressType::Std).gamewin && !bonus.gamestart) return Ask("unlockextra");
  // From here on the profile stands on the bonus story, also when a dialog comes next.
  profile.currentprogress = ProgressType::Ext;
  // A chapter under way goes on where it stopped, even if it was won before, so gamestart has to
  // be asked first. With neither flag set the player chooses a mode for a new game.
  if (bonus.gamestart) {
    menu_.SetCursorAlways(Cursor::Default);
    menu_.game.SwitchTo(bonus.chapter);
  } else if (bonus.gamewin) {
    Ask("finishext");
  } else {
    dialogs_.gamemode.Show("newgame");
  }
}

}  // namespace

std::unique_ptr<Room> MakeExtras(Menu& menu) {
  return std::make_unique<Extras>(menu);
}

}  // namespace wendlecott
