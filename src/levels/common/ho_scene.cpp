/*
 * Builds a hidden-object scene from its table and runs the search in it. Init lays out tools,
 * notes, things and clutter on free places of a grid, then lets a derived scene add its own.
 * PreOpen starts or resumes the search from the records and brings out what used tools had already
 * uncovered. A click on a thing goes through Find to the search service and then to Found; a tool
 * that is used on its place unmarks its task, uncovers the thing and calls Arrange.
 */
#include "levels/common/ho_scene.h"

#include <algorithm>
#include <random>

#include "core/names.h"
#include "levels/common/things.h"
#include "levels/common/variant.h"

namespace wendlecott {

namespace {

constexpr Rect field = {30, 36, 964, 564};
constexpr Vec cell = {80, 80};
constexpr double most_shift = 8;
constexpr double most_tilt = 0.35;
constexpr double clutter_size = 60;
constexpr double use_time = 0.8;
constexpr double shake_time = 0.4;
constexpr double held_depth = 1000;  // among the widgets
constexpr Vec way_back = {930, 550};
// Centred on way_back: 850 + 160 / 2 = 930 and 490 + 120 / 2 = 550. Move both together.
constexpr Rect way_back_area = {850, 490, 160, 120};
constexpr Vec note_place = {512, 320};

// Free places all over the field, in no order that a player could see. Each scene has its own, always the
// same.
class Places {
 public:
  Places(std::string_view scene, const std::vector<Rect>& kept_free) {
    // The name alone sets the seed, so a renamed scene gets a new layout. The cast gives the same
    // number whether char is signed or not.
    for (const char letter : scene) chance_.seed(chance_() + static_cast<unsigned char>(letter));
    // Centres run from 70 to 950 across and from 76 to 556 down, 12 by 7, so 84 places. The area
    // of the way back meets the columns 870 and 950 in the rows 476 and 556, which leaves 80.
    for (double y = field.y + cell.y / 2; y < field.y + field.h; y += cell.y) {
      for (double x = field.x + cell.x / 2; x < field.x + field.w; x += cell.x) {
        const auto meets = [&](const Rect& area) {
          return x + cell.x / 2 > area.x && x - cell.x / 2 < area.x + area.w && y + cell.y / 2 > area.y &&
                 y - cell.y / 2 < area.y + area.h;
        };
        if (std::none_of(kept_free.begin(), kept_free.end(), meets)) free_.push_back({x, y});
      }
    }
    // The engine is fixed by the standard and the swaps are written out, so the order is the same
    // with any library; std::shuffle doesn't promise that.
    for (std::size_t i = free_.size(); i > 1; --i) std::swap(free_[i - 1], free_[chance_() % i]);
  }

  bool AreLeft() const { return next_ < free_.size(); }
  Vec Take() {
    // When the places run out they are dealt again from the first, and things then overlap. With
    // no free place at all, the corner of the field is used.
    const Vec at = free_.empty() ? Vec{field.x, field.y} : free_[next_++ % free_.size()];
    return at + Vec{Between(most_shift), Between(most_shift)};
  }
  // A number from -most to most.
  double Between(double most) { return most * (static_cast<double>(chance_() % 201) / 100 - 1); }

 private:
  std::minstd_rand chance_;
  std::vector<Vec> free_;
  std::size_t next_ = 0;
};

Rect Around(Vec at, double size) {
  return {at.x - size / 2, at.y - size / 2, size, size};
}

}  // namespace

// The base is built first and reads the name before the table is moved from. The members follow in
// the order of their declaration: win_ needs search_, and place_ needs stage_.
HoScene::HoScene(Story& story, HoSceneTable table)
    : Room(Join("ho_", table.name, EndingIn(story))),
      story_(story),
      table_(std::move(table)),
      search_(Join(table_.name, EndingIn(story))),
      win_(Join("win_", search_)),
      stage_(StageOf(table_, IsReplay(story))),
      place_(story, stage_, Name()) {}

PlaceTable HoScene::StageOf(const HoSceneTable& table, bool is_replay) {
  PlaceTable stage = {.notes = table.notes, .backdrop = table.backdrop};
  // A replay has no gate back to the host room.
  if (!is_replay) {
    stage.gates = {{.gate = Join("grm_", table.name, "_", GetObjectName(table.host)),
                    .at = way_back,
                    .cursor = Cursor::Down}};
  }
  return stage;
}

void HoScene::Init() {
  // Comes first, because the notes of the stage are looked up by name below and in SetField.
  place_.Init();
  for (const NoteRow& note : table_.notes) {
    story_.scene[Join("spr_", GetObjectName(note.object), "_big")].SetPosition(note_place);
  }
  SetField();
  line_ = story_.scene.Add({.name = Join("obj_", table_.name, "_taskpanel"), .input = false})
              .Add({.kind = Kind::Text, .style = theme::Wrapped(theme::body, 700)});
  // By now the table's things and the line for Ask are there, so a derived scene may use them.
  Build();

  story_.rules.searches.SetExitRoom(Name(), table_.host);
  story_.rules.steps.AddHint(win_, {.type = HintType::Win,
                                    .room = table_.host,
                                    .zz = Name(),
                                    .zz_gate = Join("gho_", GetObjectName(table_.host), "_", table_.name)});
  // A replay gives no reward, so it needs neither the picture nor the subscriber.
  if (IsReplay(story_)) return;
  story_.scene[Name()].Add(
      {.name = NameOf("win"),
       .kind = Kind::Picture,
       .size = {100, 100},
       .visible = false,
       .input = false,
       .picture = LookUpThing(story_.platform.strings, GetObjectName(table_.reward)).picture});
  story_.events.AddSubscriber(win_, [this] {
    if (story_.Done(win_)) story_.ui.hud.inventory.InventoryItemAdd(table_.reward, NameOf("win"));
  });
}

void HoScene::SetField() {
  const Object room = story_.scene[Name()];
  std::vector<Rect> kept_free = table_.kept_free;
  kept_free.push_back(way_back_area);
  for (const HoThing& thing : table_.things) {
    // A thing of size 64 at (100, 100) covers 68 to 132 both ways and so takes the four places at
    // x 70 and 150, y 76 and 156.
    if (thing.at) kept_free.push_back(Around(*thing.at, thing.size));
  }
  Places places(table_.name, kept_free);

  std::map<std::string, Vec> hidden_at;  // things that come out of other ones
  // All draws come from one sequence: tools, notes, things, then clutter. A new row therefore
  // shifts the places of what is drawn after it.
  for (const HoTool& tool : table_.tools) {
    hidden_at[tool.task] = places.Take();
    AddTool(tool, places.Take(), hidden_at[tool.task]);
  }
  for (const NoteRow& note : table_.notes) story_.scene[note.object].SetPosition(places.Take()).SetDepth(2);
  for (const HoThing& thing : table_.things) {
    const bool hidden = hidden_at.contains(thing.task);
    // A thing that a tool brings out lies where the tool is used, even if its row names a place of
    // its own.
    const Vec at = hidden ? hidden_at[thing.task] : thing.at ? *thing.at : places.Take();
    room.Add({.name = NameOf(thing.task),
              .kind = Kind::Picture,
              .at = at,
              .size = {thing.size, thing.size},
              .depth = 2,
              .angle = hidden || thing.at ? 0 : places.Between(most_tilt),
              .picture = thing.picture,
              .on_press = [this, task = thing.task] { Find(task); }})
        .Switch(!hidden && !thing.later);
  }
  // Clutter only fills what is left, and so never lies on a place that was dealt before.
  for (std::size_t i = 0; i < table_.clutter.size() && places.AreLeft(); ++i) {
    room.Add({.kind = Kind::Picture,
              .at = places.Take(),
              .size = {clutter_size, clutter_size},
              .angle = places.Between(most_tilt),
              .input = false,
              .picture = table_.clutter[i]});
  }
}

void HoScene::AddTool(const HoTool& tool, Vec tool_at, Vec place_at) {
  const Object room = story_.scene[Name()];
  const Object place = room.Add({.name = Join("obj_", table_.name, "_use_", tool.name),
                                 .kind = Kind::Picture,
                                 .at = place_at,
                                 .size = {tool.place_size, tool.place_size},
                                 .depth = 2,
                                 .picture = tool.place_picture});
  story_.ShowCursorOver(place, Cursor::Use);
  place.On(Touch::Press, [this, place, &tool] { Tap(place, tool.remark, tool.remark_sound); });

  const Object object = room.Add({.name = NameOf(tool.name),
                                  .kind = Kind::Picture,
                                  .at = tool_at,
                                  .size = {68, 68},
                                  .depth = 3,
                                  .picture = tool.picture});
  // The callbacks keep a reference to the tool's row, which holds because table_ is const and
  // lives as long as the scene. Returning false makes MakeTool report a wrong use.
  MakeTool(object, Cursor::Get, [this, object, place, &tool] {
    if (!object.Hits(place)) return false;
    story_.locks.Lock(true);
    PlaySfx(tool.sound);
    object.SetInput(false).SetPosition(place.Position());
    // Swings to 0.4 at 0.2, to -0.4 at 0.6 and back to 0 at 0.8. Input stays locked until then, so
    // nothing else can be tapped before the thing is out.
    object.Animate(Property::Angle,
                   {{0, 3, 0}, {use_time / 4, 3, 0.4}, {use_time * 3 / 4, 3, -0.4}, {use_time, 3, 0}},
                   [this, &tool] {
                     story_.locks.Lock(false);
                     // This record is what PreOpen reads to uncover the thing again on a later
                     // visit.
                     story_.rules.searches.UnmarkTask(search_, tool.task);
                     Reveal(tool);
                     Arrange();
                   });
    return true;
  });
}

void HoScene::MakeTool(Object tool, Cursor cursor, std::function<bool()> use) const {
  // Parent, depth and position are read now and restored after a drag, so the tool must already be
  // in its place when this is called.
  const Object home = tool.Parent();
  const double depth = tool.Depth();
  tool.SetDraggable(true);
  story_.ShowCursorOver(tool, cursor);
  // It is held over the list too.
  tool.On(Touch::DragStart, [this](const Object& object) {
    object.AttachTo(story_.interface_hub, true).SetDepth(held_depth);
    PlaySfx("aud_get");
  });
  tool.On(Touch::Drop, [this, home, depth, at = tool.Position(), use = std::move(use)](const Object& object) {
    object.AttachTo(home, true).SetPosition(at).SetDepth(depth);
    if (!use()) return story_.rules.captions.WrongApply();
    story_.SetCursor(Cursor::Default);  // what is gone by now is never left
  });
}

void HoScene::Reveal(const HoTool& tool) const {
  Get(tool.name).Delete();
  story_.scene[Join("obj_", table_.name, "_use_", tool.name)].Delete();
  // On a return the thing may have been found already, and then it must not show again.
  if (!IsFound(tool.task)) Get(tool.task).Switch(true);
}

void HoScene::PreOpen() {
  Searches& searches = story_.rules.searches;
  if (!story_.Started(win_)) {
    searches.InitHo(search_);
    // Marks the tasks that need a tool first; the loop below takes a task that is no longer marked
    // as one whose tool was used.
    for (const HoTool& tool : table_.tools) searches.SetMarkedTask(search_, tool.task);
    if (!IsReplay(story_)) story_.progress.SetEventDone(Join("opn_", table_.name));
    Begin();
  }
  searches.ProcessHoStart(search_);
  for (const HoTool& tool : table_.tools) {
    if (searches.IsUnmarkedTask(search_, tool.task)) Reveal(tool);
  }
  searches.TaskPanelShow(Tasks());
  // After Reveal and the list, so that a derived scene finds both as they should be.
  Arrange();
  story_.audio.PlayMusEnv("common/audio/aud_ho_mus", true);
  story_.audio.EnvPlay(table_.ambience, 1);
}

void HoScene::PreClose() {
  story_.rules.searches.TaskPanelHide();
}

void HoScene::Close() {
  story_.audio.PlayMusEnv();
}

void HoScene::HoComplete() {
  Achievements& achievements = story_.rules.achievements;
  IsReplay(story_) ? achievements.PassingSecretWin() : achievements.PassingHoWin();
}

std::vector<HoTask> HoScene::Tasks() const {
  std::vector<HoTask> tasks;
  for (const HoThing& thing : table_.things) {
    HoTask task = {.name = thing.task};
    for (const HoTool& tool : table_.tools) {
      if (tool.task != thing.task) continue;
      task.marked = true;
      // The step with the tool goes in front of the thing itself. In a scene "pond", a task "ring"
      // with the tool "net" gives {spr_pond_net, obj_pond_use_net}, then {spr_pond_ring}.
      task.hint.push_back({{NameOf(tool.name), Join("obj_", table_.name, "_use_", tool.name)}});
    }
    task.hint.push_back({{NameOf(thing.task)}});
    tasks.push_back(std::move(task));
  }
  return tasks;
}

void HoScene::Find(const std::string& task, bool no_animation) {
  // Keeps a second click from calling Found again for the same task.
  if (IsFound(task)) return;
  story_.rules.searches.HoTaskFind(NameOf(task), task, no_animation);
  Found(task);
}

bool HoScene::IsFound(std::string_view task) const {
  return story_.rules.searches.HoTaskIsFound(search_, NameOf(task));
}

void HoScene::Ask(std::string_view text, std::vector<std::string> parameters) const {
  line_.SetText(text, std::move(parameters));
  // The list shows a whole group by its name, so the line's parent is passed, not the line.
  ShowInList(line_.Parent().Name());
}

void HoScene::PlaySfx(std::string_view sound) const {
  // An empty name means no sound, so tables may leave it out.
  if (!sound.empty()) story_.audio.PlayAudio(AudioChannel::Sfx, Join("common/audio/", sound));
}

void HoScene::Tap(Object object, std::string remark, std::string sound) const {
  story_.locks.Lock(true);
  PlaySfx(sound);
  if (!remark.empty()) story_.rules.captions.ShowBbt(remark);
  // Shakes about the thing's own tilt: from 0.2 it goes to 0.3, to 0.1 and back to 0.2. The lock
  // keeps a second tap from reading an angle in mid-shake as the one to return to.
  const double rest = object.Angle();
  object.Animate(Property::Angle,
                 {{0, 3, rest},
                  {shake_time / 3, 3, rest + 0.1},
                  {shake_time * 2 / 3, 3, rest - 0.1},
                  {shake_time, 3, rest}},
                 [this] { story_.locks.Lock(false); });
}

}  // namespace wendlecott
