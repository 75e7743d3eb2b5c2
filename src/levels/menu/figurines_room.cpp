// The figurines: three for each chapter. One that was found can be looked at closely.
#include "core/names.h"
#include "interface/ui.h"
#include "levels/menu/collection_room.h"
#include "levels/menu/menu_rooms.h"
#include "services/rules.h"

namespace wendlecott {

namespace {

// The last chapter is the bonus chapter, whose finds are kept in the Ext progress; see IsFound.
constexpr int chapters = 4;
constexpr int each = 3;
constexpr std::string_view sounds[chapters][each] = {{"story", "car_horn", "pour"},
                                                     {"engine", "shot", "steps"},
                                                     {"splash", "fox", "key"},
                                                     {"clockwork", "hit", "bell"}};

constexpr double figurine_size = 196;
constexpr Vec touch_size = {150, 190};  // the niches are narrower than the pictures
constexpr Color in_the_dark = {0.16, 0.12, 0.1};
constexpr Vec cross_at = {990, 62};
constexpr double view_time = 0.3;
constexpr double view_depth = 100;

// In the niches of the cabinet; two chapters stand on each board.
Vec PlaceOf(int chapter, int number) {
  // Columns run from 0 to 5 along a board, and the second chapter on it is set off by 20 more.
  // Chapter 2, number 1 has column 3 and stands at x 102 + 480 + 20 = 602, y 250; chapter 4,
  // number 3 has column 5 and stands at 922, 518.
  const int column = (chapter - 1) % 2 * each + number - 1;
  return {102 + column * 160. + (column >= each ? 20 : 0), chapter <= 2 ? 250. : 518.};
}

class FigurinesRoom : public CollectionRoom {
 public:
  explicit FigurinesRoom(Story& story)
      : CollectionRoom(story, {.name = "rm_collectibles",
                               .heading = "str_collectibles_heading",
                               .ambience = "cave",
                               .music = "search",
                               .flames = {{{-87, 240}, 260}, {{1111, 240}, 260}}}) {}

  void Init() override;
  void PreOpen() override;
  void Close() override;

 private:
  void AddFigurine(int chapter, int number);
  void AddView();
  bool IsFound(int chapter, const std::string& key) const;
  void Look(const std::string& key, std::string_view sound);
  void PutBack();

  InfoFrame info_;
  // Its state decides what Look, PutBack and Escape may do.
  Transition view_;
  Object looked_at_;  // its place on the board is empty meanwhile
  // The sound of the figurine in view. It starts only when the view is up, and PutBack needs the
  // name to stop it.
  std::string sound_;
};

void FigurinesRoom::Init() {
  CollectionRoom::Init();
  for (int chapter = 1; chapter <= chapters; ++chapter) {
    // The heading hangs below the middle one of the three: for chapter 1 at 262, 355.
    room_.Add({.kind = Kind::Text,
               .at = PlaceOf(chapter, 2) + Vec{0, 105},
               .text = Join("str_collectibles_chapter_", std::to_string(chapter)),
               .style = theme::label});
    for (int number = 1; number <= each; ++number) AddFigurine(chapter, number);
  }
  AddCross(AddMenuButton(story_, room_,
                         {.name = "obj_collectibles_btn_close",
                          .at = cross_at,
                          .size = {56, 56},
                          .on_press = [this] { Leave(); }}),
           44);
  info_ = InfoFrame(story_, room_, "collectibles");
  AddView();
  // Escape puts a figurine back first; the back key of a touch device leaves at once.
  if (!story_.platform.options.IsTouch()) {
    Callback& escape = story_.rules.back_key.in_room[Name()];
    // The room's earlier callback is copied into `leave` before it is replaced; a reference would
    // end up calling itself. While the view is still moving it is not closed, so Escape goes to
    // PutBack, which then does nothing.
    escape = [this, leave = escape] { view_.IsClosed() ? leave() : PutBack(); };
  }
  // A click on the popup for a new find leads to this room.
  story_.ui.hud.collectible_popup.on_click = [this] { story_.rules.bonus_rooms.Enter(Name()); };
}

void FigurinesRoom::AddFigurine(int chapter, int number) {
  const std::string key = Join(std::to_string(chapter), "_", std::to_string(number));
  const Vec at = PlaceOf(chapter, number);
  // The niches are 160 apart and the pictures 196 wide, so neighbours overlap. The area of 150
  // leaves 10 between them, and the pointer is on one figurine at a time.
  const Object figurine = room_.Add({.name = Join("spr_collectibles_collect_", key),
                                     .kind = Kind::Picture,
                                     .at = at,
                                     .size = {figurine_size, figurine_size},
                                     .area = Rect::Centred(touch_size),
                                     .picture = Join("figurine_", key)});
  figurine.On(Touch::Enter, [this, key, at] {
    story_.SetCursorAlways(Cursor::Loupe);
    info_.Fill(Join("str_collectibles_name_", key));
    // Points at the top edge of the picture, 98 above its middle.
    info_.Show(at - Vec{0, figurine_size / 2});
  });
  figurine.On(Touch::Leave, [this] {
    story_.SetCursorAlways(Cursor::Default);
    info_.Hide();
  });
  const std::string_view sound = sounds[chapter - 1][number - 1];
  // `sound` points into the constant table above and so stays valid for as long as the callback.
  figurine.On(Touch::Press, [this, key, sound] { Look(key, sound); });
}

// Builds the close view once, unseen at alpha 0 and in front of the cabinet. Look fills in the
// picture and the texts by name, so the names here and there must agree.
void FigurinesRoom::AddView() {
  const Object screen =
      room_.Add({.name = "obj_collectibles_screen", .at = Screen::middle, .depth = view_depth, .alpha = 0});
  const Object back = screen.Add({.name = "spr_collectibles_black_back",
                                  .kind = Kind::Picture,
                                  .size = Screen::wide_size,
                                  .alpha = 0.88,
                                  .picture = "#000000",
                                  .on_press = [this] { PutBack(); }});
  story_.ShowCursorOver(back, Cursor::Down);
  // These parts take no input, which leaves the press to the back, and that puts the figurine
  // away.
  const auto add = [&](std::string name, Vec at, Vec size, const char* picture) {
    return screen.Add({.name = std::move(name),
                       .kind = Kind::Picture,
                       .at = at,
                       .size = size,
                       .depth = 1,
                       .input = false,
                       .picture = picture});
  };
  add("", {0, -110}, {760, 620}, "frame:glow").SetAlpha(0.35);
  add("anm_collectibles_current_item", {0, -110}, {360, 360}, "");
  const Object plate = add("spr_collectibles_collect_text", {0, 200}, {640, 190}, "frame:paper");
  plate.Add({.name = "txt_collectibles_view_name",
             .kind = Kind::Text,
             .at = {0, -50},
             .style = theme::note_heading});
  plate.Add({.name = "txt_collectibles_view_text",
             .kind = Kind::Text,
             .at = {0, 28},
             .style = theme::Wrapped(theme::note, 570)});
  view_ = Transition(screen);
}

// The chapter's own progress says it; a chapter marks what the player has when it starts.
bool FigurinesRoom::IsFound(int chapter, const std::string& key) const {
  // The third figurine of chapter 2 is the event "get_collect_item_2_3" in the Std progress. An
  // event that is not in the table counts as not found.
  const ProgressType story = chapter == chapters ? ProgressType::Ext : ProgressType::Std;
  const auto& events = story_.profile().Of(story).events;
  const auto found = events.find(Join("get_collect_item_", key));
  return found != events.end() && found->second.done;
}

void FigurinesRoom::PreOpen() {
  CollectionRoom::PreOpen();
  for (int chapter = 1; chapter <= chapters; ++chapter) {
    for (int number = 1; number <= each; ++number) {
      const std::string key = Join(std::to_string(chapter), "_", std::to_string(number));
      const bool found = IsFound(chapter, key);
      // Set anew at each opening, since figurines may have been found meanwhile. One not found
      // stays dark and takes no input, so it shows neither its name nor the close view; Color{}
      // takes the dark tint off again.
      scene_[Join("spr_collectibles_collect_", key)].SetInput(found).SetTint(found ? Color{} : in_the_dark);
    }
  }
}

void FigurinesRoom::Look(const std::string& key, std::string_view sound) {
  // Nothing happens while another figurine is in view or still on its way back, or looked_at_
  // would be lost and its place stay empty.
  if (!view_.IsClosed()) return;
  info_.Hide();
  looked_at_ = scene_[Join("spr_collectibles_collect_", key)];
  looked_at_.FadeTo(0, view_time);
  sound_ = sound;
  const Object figurine = scene_["anm_collectibles_current_item"];
  // The swaying loops and PutBack does not end it, so the last figurine's is stopped here and the
  // picture set straight.
  figurine.SetPicture(looked_at_.Picture()).Stop(Property::Angle).SetAngle(0);
  scene_["txt_collectibles_view_name"].SetText(Join("str_collectibles_name_", key));
  scene_["txt_collectibles_view_text"].SetText(Join("str_collectibles_text_", key));
  story_.audio.Play(AudioChannel::Effects, "zoom_in");
  // The sound and the swaying wait until the view is fully there. One sway takes 2 and goes 0.07
  // to each side, ending at 0 where it began, so the loop has no jump.
  view_.Open({{Property::Alpha, {{0, evenly, 0}, {view_time, evenly, 1}}}}, false, [this, figurine] {
    story_.audio.Play(AudioChannel::Effects, sound_, false, 1);
    figurine.Animate(Property::Angle,
                     {{0, softly, 0}, {0.5, softly, 0.07}, {1.5, softly, -0.07}, {2, softly, 0}}, {},
                     {.loop = true});
  });
}

void FigurinesRoom::PutBack() {
  // Close and Escape may call this at any time, so it acts only on a view that is up. It undoes
  // Look: the figurine returns to its board as the view fades, both in 0.3.
  if (!view_.IsUp()) return;
  looked_at_.FadeTo(1, view_time);
  story_.audio.Stop(AudioChannel::Effects, sound_);
  story_.audio.Play(AudioChannel::Effects, "zoom_out");
  view_.Close({{Property::Alpha, {{0, evenly, 1}, {view_time, evenly, 0}}}});
}

void FigurinesRoom::Close() {
  // First, so that the figurine is back in its place and its sound stopped before the room closes.
  PutBack();
  CollectionRoom::Close();
}

}  // namespace

std::unique_ptr<Room> MakeFigurinesRoom(Story& story) {
  return std::make_unique<FigurinesRoom>(story);
}

}  // namespace wendlecott
