// The mystery room: the searches and puzzles of the story, to be played again.
#include "core/names.h"
#include "interface/place_view.h"
#include "levels/levelscr/levelscr.h"
#include "levels/menu/kit.h"
#include "levels/menu/menu.h"
#include "levels/menu/menu_rooms.h"

namespace wendlecott {

namespace {

constexpr double fade_time = 0.3;
constexpr std::string_view ambience = "hall";

constexpr Vec frame_at = {512, 386};
constexpr Vec frame_size = {640, 580};
constexpr Vec view_at = {0, -52};
constexpr Vec view_size = {500, 286};
constexpr double tab_y = -228;
constexpr double name_y = 116;
constexpr double count_y = 158;
constexpr double play_y = 226;

// The player knows them by "pop_<name>".
struct List {
  std::string_view type;
  // Filled from type, which must therefore stay declared before it. This runs while the globals
  // are set up, so whatever ReplaysOf reads has to be ready by then.
  std::vector<std::string_view> replays = ReplaysOf(type);
};
// Shown picks by position: 0 is "mg" and 1 is "ho". The entries are also told apart by their
// addresses, so they are passed by reference and never copied.
const List lists[] = {{"mg"}, {"ho"}};

// Lets the player leaf through two lists of replays, see each one in a small view and start it.
// The chosen list and the place in each list are read from the profile every time, so the room
// keeps no copy that could differ. Init builds the fixed parts, PreOpen takes in new wins and
// draws the view, and Turn and ChangeTo write the choice before Fade draws it anew.
class MysteryRoom : public Room {
 public:
  explicit MysteryRoom(Menu& menu) : Room("rm_mysteryroom"), menu_(menu) {}

  void Init() override;
  void PreOpen() override;
  void Open() override;
  void PreClose() override;

 private:
  // What the player chose is kept in the record of the replays.
  Value& Record() const { return menu_.profile().Of(ProgressType::Scr).more["mysteryroom"]; }
  // Whatever is not "ho" means the first list, so a profile without a choice begins there.
  const List& Shown() const { return lists[Record()["type"].Text() == "ho" ? 1 : 0]; }
  int Number() const;

  void TakeWins() const;
  void Turn(int way);
  void ChangeTo(const List& list);
  void Fade();
  void Show();
  // The player's, on the way into a replay.
  ProfileState RecordFor(std::string_view replay) const;
  void Play() const;

  Menu& menu_;
  Object frame_;
  Object view_;
};

void MysteryRoom::Init() {
  const Object room = menu_.scene[Name()];
  AddBackdrop(menu_, room);
  AddRoomTitle(room, "str_mysteryroom_heading");
  frame_ = room.Add({.kind = Kind::Picture, .at = frame_at, .size = frame_size, .picture = "frame:panel"});
  double x = -130;
  // The sign of x flips after each tab, which puts them at -130 and 130; a third would land on the
  // first. The callback may keep a reference to list, as the lists last as long as the program.
  for (const List& list : lists) {
    AddMenuButton(menu_, frame_,
                  {.name = Join("obj_mysteryroom_button_", list.type),
                   .at = {x, tab_y},
                   .text = Join("str_mysteryroom_", list.type),
                   .depth = 1,
                   .on_press = [this, &list] { ChangeTo(list); }});
    x = -x;
  }
  const auto add_text = [&](const char* name, double y, const TextStyle& style) {
    frame_.Add({.name = name, .kind = Kind::Text, .at = {0, y}, .depth = 1, .style = style});
  };
  add_text("txt_mysteryroom_name", name_y, theme::heading);
  add_text("txt_mysteryroom_button_count", count_y, theme::label);
  AddArrow(menu_, frame_, "obj_mysteryroom_button_arrow_left", {-190, play_y}, -1, [this] { Turn(-1); });
  AddArrow(menu_, frame_, "obj_mysteryroom_button_arrow_right", {190, play_y}, 1, [this] { Turn(1); });
  AddMenuButton(menu_, frame_,
                {.name = "obj_mysteryroom_button_play",
                 .at = {0, play_y},
                 .text = "str_mysteryroom_play",
                 .depth = 1,
                 .on_press = [this] { Play(); }});
  AddBackButton(menu_, room, "obj_mysteryroom_button_menu", [this] { menu_.rooms.GoTo("rm_extra"); });
}

void MysteryRoom::PreOpen() {
  // Before Show, since the view is drawn from a record made out of the profile, whose events this
  // changes.
  TakeWins();
  // Show adds a new view without removing the one of the last visit.
  view_.Delete();
  Show();
}

void MysteryRoom::Open() {
  menu_.audio.PlayAmbience({std::string(ambience)}, 1);
}

void MysteryRoom::PreClose() {
  menu_.audio.Stop(AudioChannel::Ambience, ambience, 0.5);
  menu_.audio.StopMusic();
}

// A replay that was won can be played again from its start.
void MysteryRoom::TakeWins() const {
  auto& events = menu_.profile().Of(ProgressType::Scr).events;
  bool is_new = false;
  for (const List& list : lists) {
    for (const std::string_view replay : list.replays) {
      const auto win = events.find(Join("win_", AsReplay(GetObjectName(replay))));
      if (win == events.end() || !win->second.done) continue;
      // Clearing done makes each win count once here, and lets the next one be noticed.
      win->second.done = win->second.start = false;
      Value::List& won = Record()["state"].MakeList();
      const Value module = AsReplay(replay);
      // A replay won a second time is not listed twice, yet is_new is set all the same, because
      // the cleared event has to be saved too.
      if (std::find(won.begin(), won.end(), module) == won.end()) won.push_back(module);
      is_new = true;
    }
  }
  if (is_new) menu_.game.SaveProfile();
}

int MysteryRoom::Number() const {
  const List& list = Shown();
  // Counts from 1, as the player sees it; Show and Play take 1 off for the index. Each list has a
  // number of its own under its type, so changing lists loses neither place.
  return Record()["current"][list.type].Whole(1, static_cast<int>(list.replays.size()), 1);
}

void MysteryRoom::Turn(int way) {
  const List& list = Shown();
  Record()["current"][list.type] = StepAround(Number(), way, static_cast<int>(list.replays.size()));
  Fade();
}

void MysteryRoom::ChangeTo(const List& list) {
  Record()["type"] = list.type;
  Fade();
}

void MysteryRoom::Fade() {
  // The callback keeps its own handle to the old view, because Show puts the new one into view_
  // before the fade ends. Deleting view_ there would remove the wrong one.
  view_.FadeTo(0, fade_time, [old = view_] { old.Delete(); });
  Show();
  // It starts slowly, which gives its many drawings time to be made.
  view_.Animate(Property::Alpha, {{0, evenly, 0}, {fade_time, speeding_up, 1}}, menu_.locks.Until());
}

void MysteryRoom::Show() {
  Scene& scene = menu_.scene;
  const List& shown = Shown();
  for (const List& list : lists) {
    // Compares addresses, which works because Shown returns a reference into lists.
    SetChosen(scene[Join("obj_mysteryroom_button_", list.type)], &list == &shown);
  }
  const std::string_view replay = shown.replays[static_cast<std::size_t>(Number() - 1)];
  scene["txt_mysteryroom_name"].SetText(Join("pop_", GetObjectName(replay)));
  scene["txt_mysteryroom_button_count"].SetText(
      "str_mysteryroom_count", {std::to_string(Number()), std::to_string(shown.replays.size())});
  // Overwrites the handle, so the caller must have dealt with the old view first: PreOpen deletes
  // it, Fade hands it to its callback.
  view_ = frame_.Add({.kind = Kind::Picture, .at = view_at, .size = view_size, .depth = 2, .input = false});
  ShowSaved(menu_, view_, RecordFor(replay));
}

ProfileState MysteryRoom::RecordFor(std::string_view replay) const {
  return GoingTo(menu_.profile(), ProgressType::Scr, "levelscr", AsReplay(replay));
}

void MysteryRoom::Play() const {
  // The record that the view was drawn from becomes the profile's, and it must be in place before
  // the switch, so that the chapter finds it.
  menu_.profile() = RecordFor(Shown().replays[static_cast<std::size_t>(Number() - 1)]);
  menu_.SetCursorAlways(Cursor::Default);
  menu_.game.SwitchTo("levelscr");
}

}  // namespace

std::unique_ptr<Room> MakeMysteryRoom(Menu& menu) {
  return std::make_unique<MysteryRoom>(menu);
}

}  // namespace wendlecott
