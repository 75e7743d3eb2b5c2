/*
 * Runs a room in which the things of a list are looked for, some of them only after a tool has
 * been used. Init makes the props and binds presses and tools. PreOpen begins anew or restores the
 * search, frees what used tools have opened, and then shows the list. A press leads to Find, which
 * tells the searches service and then calls Found. Whether a tool is still needed lies in the
 * marks of the search: BeginAnew sets them, a use takes one away, and ToolFor reads them.
 */
#include "levels/common/search_scene.h"

#include <algorithm>
#include <set>
#include <utility>

#include "core/names.h"
#include "interface/ui.h"
#include "levels/common/motions.h"
#include "levels/common/side_place.h"
#include "services/rules.h"

namespace wendlecott {

namespace fs = std::filesystem;

namespace {

constexpr double just_over = 0.01;
constexpr double use_time = 0.8;

}  // namespace

// The base reads the name from the parameter before table is moved into table_; what follows has
// to use table_.
SearchScene::SearchScene(Story& story, SearchSceneTable table)
    : Room(Join("ho_", NameIn(story, table.name))),
      story_(story),
      table_(std::move(table)),
      search_(NameIn(story, table_.name)),
      win_(Join("win_", search_)),
      stage_(StageOf(table_, story, "", table_.notes)),
      place_(MakeRoomSite(story, stage_, Name())) {
  if (!table_.reward.empty()) story.plan.Add({.event = win_, .gives = {table_.reward}});
}

std::string SearchScene::NameOf(std::string_view prop) const {
  // In a table named attic, use_rope becomes obj_attic_use_rope and rope becomes spr_attic_rope.
  const bool is_place = prop.starts_with("use_") || prop.starts_with("clk_");
  return Join(is_place ? "obj_" : "spr_", table_.name, "_", prop);
}

void SearchScene::Init() {
  place_.Init();
  // The props come first, as the presses, tools and switches below look them up by name.
  SetProps();
  for (const std::string& task : table_.tasks) Get(task).On(Touch::Press, [this, task] { Find(task); });
  for (const SearchTool& tool : table_.tools) AddTool(tool);
  for (const std::string& prop : table_.later) Get(prop).Switch(false);
  line_ = story_.scene.Add({.name = Join("obj_", table_.name, "_taskpanel"), .input = false})
              .Add({.kind = Kind::Text, .style = theme::Wrapped(theme::body, 700)});
  Build();
  reaches_ = story_.platform.pointer.pressed_anywhere.Subscribe([this] { MakeWayInHand(); });

  if (story_.IsReplay()) return;
  story_.rules.searches.SetExitRoom(Name(), table_.host);
  if (table_.reward.empty()) return;
  story_.scene[Name()].Add({.name = NameOf("win"),
                            .kind = Kind::Picture,
                            .size = {100, 100},
                            .visible = false,
                            .input = false,
                            .picture = std::string(GetObjectName(table_.reward))});
  story_.events.AddSubscriber(win_, [this] {
    if (story_.Done(win_)) story_.ui.hud.inventory.Add(table_.reward, NameOf("win"));
  });
}

void SearchScene::SetProps() {
  const Object room = story_.scene[Name()];
  AddDrawn(table_.backdrop, room);
  for (const auto& [name, picture, at] : table_.props) {
    room.Add({.name = NameOf(name),
              .kind = Kind::Picture,
              .at = *at.at,
              .size = at.size,
              .depth = Nearer::not_drawn + at.depth,
              .picture = picture});
  }
}

void SearchScene::AddDrawn(const fs::path& place, Object parent) const {
  const auto add = [&](const fs::path& picture) {
    const std::optional<DrawnPlace> drawn = story_.platform.shapes.DrawnAt(picture);
    if (!drawn) return Object();
    const std::string name = NameOf(picture.stem().string());
    Object object = story_.scene.Find(name);  // a note is there already
    if (!object) object = parent.Add({.name = name, .kind = Kind::Picture});
    const Spot at = *drawn;
    return object.SetPicture(picture.string())
        .SetPosition(parent.FromField(*at.at))
        .SetSize(at.size)
        .SetDepth(at.depth);
  };
  // A backdrop pictures/rooms/attic.svg takes its things from pictures/things/attic and its front
  // from pictures/rooms/attic_front.svg, which takes no input.
  const fs::path things = "pictures/things" / place.stem();
  std::error_code none;
  const fs::directory_iterator files(story_.platform.options.assets / things, none);
  // A folder is read in no fixed order; the set sorts the files, so objects are added in the same
  // order everywhere.
  for (const fs::path& file : std::set<fs::path>(begin(files), end(files))) add(things / file.filename());
  add(place.parent_path() / (place.stem().string() + "_front.svg")).SetInput(false);
}

void SearchScene::AddTool(const SearchTool& tool) {
  Get(tool.task).Switch(false);
  const Object object = Get(tool.name), place = Get(Join("use_", tool.name));
  const auto use = [this, object, place, home = place.Position(), &tool] {
    if (!object.Hits(place)) return false;
    story_.PlaySound(tool.sound);
    story_.ui.remark_bar.Hide();  // it told what was missing
    // A half that was carried to the other one takes it home.
    const Vec way = place.Position() - home;
    // If the place was carried from home (100, 50) to (300, 200), way is (200, 150): both halves
    // are set home and slide there from that offset. A place that never moved gives (0, 0).
    for (const Object& half : {place, object}) {
      half.SetInput(false).SetPosition(home).Animate(
          Property::Position, {{0, softly, way.x, way.y}, {use_time / 2, softly, 0, 0}}, {},
          {.offset = true});
    }
    object.SetDepth(place.Depth() + just_over);
    const double rest = object.Angle();
    // Swings 0.4 to one side at 0.2 seconds, 0.4 to the other at 0.6, and rests at 0.8.
    object.Animate(Property::Angle, {{0, softly, rest},
                                     {use_time / 4, softly, rest + 0.4},
                                     {use_time * 3 / 4, softly, rest - 0.4},
                                     {use_time, softly, rest}});
    // The tool counts as used only after the swing, and Reveal, which deletes both objects, has to
    // wait for it too.
    HoldPlayer(story_, use_time, [this, &tool] {
      story_.rules.searches.Unmark(search_, tool.task);
      Reveal(tool);
      Arrange();
    });
    return true;
  };
  MakeTool(object, Cursor::Get, use);
  // Either half can be carried to the other, so both share use; a fixed place only answers a tap.
  if (tool.is_half) {
    return MakeTool(place, Cursor::Get, use, [this, &tool] { story_.rules.remarks.Show(tool.remark); });
  }
  story_.ShowCursorOver(place, Cursor::Use);
  place.On(Touch::Press, [this, place, &tool] { Tap(place, tool.remark, tool.remark_sound); });
}

void SearchScene::MakeTool(Object tool, Cursor cursor, std::function<bool()> use, Callback lifted) const {
  // The use is tried first. If the pointer is pressed, as when MakeWayInHand lets go, the tool
  // only makes way and nothing is looked for under it. A drop within the tool's own area around
  // its first place puts it back: for a tool from (100, 50), a pointer at (110, 55) is tested as
  // (10, 5).
  const auto use_or_find = [this, tool, at = tool.Position(), use = std::move(use)] {
    const Pointer& pointer = story_.platform.pointer;
    const bool makes_way = pointer.IsPressed();
    const bool is_put_back = tool.Area().Contains(tool.Parent().FromField(pointer.OnField()) - at);
    return use() || makes_way || (!is_put_back && FindWith(tool));
  };
  MakeDraggable(story_, tool, cursor, use_or_find, std::move(lifted));
}

bool SearchScene::FindWith(Object tool) const {
  const Object under = story_.scene.TakerAt(story_.platform.pointer.OnField(), tool);
  const bool is_asked_for = std::ranges::any_of(
      table_.tasks, [this, under](const std::string& task) { return under == Get(task) && !IsFound(task); });
  // Runs the thing's own press handler, so it is found the same way as by a click.
  if (is_asked_for) under.Get(Touch::Press)(under);
  return is_asked_for;
}

void SearchScene::MakeWayInHand() const {
  const Object held = story_.platform.pointer.Dragged();
  if (!held || story_.rooms.Current() != Name()) return;
  // Only a press on another thing that can be dragged lets go of the held one, and only in this
  // room.
  if (story_.scene.TakerAt(story_.platform.pointer.OnField(), held).Draggable())
    story_.platform.pointer.Drop();
}

void SearchScene::Reveal(const SearchTool& tool) const {
  Get(tool.name).Delete();
  Get(Join("use_", tool.name)).Delete();
  if (!IsFound(tool.task)) Get(tool.task).Switch(true);
}

void SearchScene::BeginAnew() {
  Searches& searches = story_.rules.searches;
  story_.progress.Table().events[win_].done = false;
  searches.StartAnew(search_);
  // From here ToolFor gives the tool again until its use takes the mark away.
  for (const SearchTool& tool : table_.tools) searches.Mark(search_, tool.task);
  if (!story_.IsReplay()) story_.progress.SetDone(Join("opn_", table_.name));
  Begin();
}

void SearchScene::PreOpen() {
  // Asked before BeginAnew, while Started still tells of earlier visits.
  const bool is_greeted = !story_.IsReplay() && !story_.Started(win_) && !table_.greeting.empty();
  EnterOnMap(story_, table_);
  // A replay that was won can be played again.
  if (!story_.Started(win_) || (story_.IsReplay() && story_.Done(win_))) BeginAnew();
  // Restore has to come before Reveal, which asks what has been found.
  story_.rules.searches.Restore(search_, Tasks());
  for (const SearchTool& tool : table_.tools) {
    if (!ToolFor(tool.task)) Reveal(tool);
  }
  story_.rules.searches.ShowList(Tasks());
  Arrange();
  story_.audio.PlayMusic("search", Audio::forever);
  story_.audio.PlayAmbience(AmbienceOf(table_, story_), 1);
  if (is_greeted) story_.rules.remarks.Show(table_.greeting);
}

void SearchScene::PreClose() {
  LeaveOnMap(story_, table_);
  story_.rules.searches.HideList();
}

void SearchScene::Close() {
  story_.audio.PlayMusic();
}

void SearchScene::AllFound() {
  story_.rules.achievements.SearchWon();
}

bool SearchScene::EndsItself() {
  // With a reward the scene leaves the end to its caller; without one it fires the win and returns
  // to the host itself.
  if (!table_.reward.empty()) return false;
  story_.events.Fire(win_, Name());
  story_.rooms.GoTo(table_.host);
  return true;
}

std::vector<SearchTask> SearchScene::Tasks() const {
  std::vector<SearchTask> tasks;
  for (const std::string& name : table_.tasks) {
    SearchTask task = {.name = name, .hint = {{{NameOf(name)}}}};
    for (const SearchTool& tool : table_.tools) {
      if (tool.task != name) continue;
      task.marked = true;
      // The hint for the tool and its place goes before the thing itself: knife with use_knife
      // first, then rope.
      task.hint.insert(task.hint.begin(), {{NameOf(tool.name), NameOf(Join("use_", tool.name))}});
    }
    tasks.push_back(std::move(task));
  }
  return tasks;
}

const SearchTool* SearchScene::ToolFor(std::string_view task) const {
  for (const SearchTool& tool : table_.tools) {
    if (tool.task == task && !story_.rules.searches.IsUnmarked(search_, task)) return &tool;
  }
  return nullptr;
}

void SearchScene::Find(const std::string& task, bool no_animation) {
  if (IsFound(task)) return;
  story_.rules.searches.FindInScene(NameOf(task), task, no_animation);
  Found(task);
}

bool SearchScene::IsFound(std::string_view task) const {
  return story_.rules.searches.IsFound(search_, NameOf(task));
}

void SearchScene::ShowInList(std::string_view group) const {
  story_.ui.hud.task_panel.ShowPictures(group);
}

void SearchScene::Ask(std::string_view text, std::vector<std::string> parameters) const {
  line_.SetText(text, std::move(parameters));
  ShowInList(line_.Parent().Name());
}

bool SearchScene::AskForLast(std::string_view text) const {
  const int left = LeftBeforeLast();
  // With 8 tasks, 5 found leave 2 and the last stays shut; 7 leave 0 and it opens; 8 leave -1, so
  // it takes no input but the text is still asked.
  Get(table_.tasks.back()).SetInput(left == 0);
  if (left <= 0) Ask(text);
  return left <= 0;
}

int SearchScene::LeftBeforeLast() const {
  // The size is made an int first, since an unsigned one could not go below 0.
  return static_cast<int>(Tasks().size()) - 1 - story_.rules.searches.FoundCount(search_);
}

void SearchScene::Tap(Object object, std::string_view remark, std::string_view sound) const {
  AnswerTap(story_, object, remark, sound);
}

}  // namespace wendlecott
