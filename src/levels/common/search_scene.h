// A hidden-object scene, "ho_<name>": a place full of things, some of which are asked for. Its sketch in
// tools/pictures/ tells what lies there, where, and what lies over what:
//   "pie"                     something to find, a tool or a note is the object "spr_<scene>_pie";
//   "use_knife", "clk_basket" where something is used or clicked is "obj_<scene>_use_knife".
// Its table tells what the list asks for; a scene with a story of its own derives from the class. The same
// scene serves the replays.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "interface/task_list.h"
#include "levels/common/played_place.h"

namespace wendlecott {

// Something that wasn't drawn with the scene. It lies over all that was, or behind that with Nearer{-1}.
struct SearchProp {
  std::string name;
  std::string picture = {};
  Spot at = {};
};

// What is asked for can be hidden in another thing, and comes out when a tool from the scene is used there.
// The tool is the prop "<name>", the thing that it is used on "use_<name>".
struct SearchTool {
  std::string task;  // what comes out
  std::string name;
  std::string sound;
  std::string remark = {};  // to a click on the thing without the tool
  std::string remark_sound = {};
  bool is_half = false;  // of a thing: the other half can be taken to it as well
};

struct SearchSceneTable {
  std::string name;  // "littlepicnic"
  std::string host;  // "rm_park", with the gate "gho_park_littlepicnic"; also where the player goes after it
  std::string reward = {};  // "inv_wendlecottssymbol"

  std::vector<std::string> tasks = {};  // the names of the props to find, in the order of the list
  std::vector<SearchTool> tools = {};
  std::vector<NoteRow> notes = {};
  std::string greeting = {};            // what the detective says when he first comes, not in a replay
  std::vector<std::string> later = {};  // props that are not there before the scene shows them

  std::string backdrop = {};
  std::vector<SearchProp> props = {};
  bool has_way_back = true;
  Spot way_back = {};
  std::vector<std::string> barred = {};  // places that the map bars meanwhile, by their short names
  std::vector<std::string> ambience = {};
  std::optional<std::vector<std::string>> replay_ambience = {};  // the same when left out
};

class SearchScene : public Room {
 public:
  SearchScene(Story& story, SearchSceneTable table);

  void Init() override;
  void PreOpen() override;
  void PreClose() override;
  void Close() override;
  void AllFound() override;
  // A scene that gives nothing ends without the dialog: it leads back, and a film there tells what follows.
  bool EndsItself() override;

 protected:
  // All that lies there; once.
  virtual void SetProps();
  // What was drawn with a place. "<place>_front" is all that lies before the things; clicks go through it.
  void AddDrawn(const std::filesystem::path& place, Object parent) const;
  // The scene's own things, beside those; once.
  virtual void Build() {}
  // The first time that the player comes: what the scene keeps in its record.
  virtual void Begin() {}
  // Shows how far the player is. Called each time the player comes, when the list is there, and as often as
  // the scene likes.
  virtual void Arrange() {}
  // A thing was found just now.
  virtual void Found(const std::string& /*task*/) {}
  // In the order of the list. By itself all tasks of the table.
  virtual std::vector<SearchTask> Tasks() const;

  // The scene object of a prop.
  Object Get(std::string_view prop) const { return story_.scene[NameOf(prop)]; }
  std::string NameOf(std::string_view prop) const;
  void Find(const std::string& task, bool no_animation = false);
  bool IsFound(std::string_view task) const;
  // The tool without which a task can't be found yet.
  const SearchTool* ToolFor(std::string_view task) const;
  Value& Record() const { return story_.progress.StateOf(win_); }
  // A click that changes nothing: a sound, a remark, and the thing shakes.
  void Tap(Object object, std::string_view remark, std::string_view sound) const;
  // Something that the player carries from its place. Where `use` refuses it, it was wrong.
  void MakeTool(Object tool, Cursor cursor, std::function<bool()> use, Callback lifted = {}) const;
  // Shows a group of the scene's own in the list, in place of the texts.
  void ShowInList(std::string_view group) const;
  // The same with a line of text, for what comes after the search itself.
  void Ask(std::string_view text, std::vector<std::string> parameters = {}) const;
  // For Arrange, where the last task can't be found before all others: then this line asks for it.
  bool AskForLast(std::string_view text) const;
  int LeftBeforeLast() const;  // -1 when it is found too

  Story& story_;
  const SearchSceneTable table_;
  const std::string search_;  // the name in the records: "littlepicnic", in the replays "littlepicnic_scr"
  const std::string win_;

 private:
  // With a tool in his hand the player clicks on something that is asked for.
  bool FindWith(Object tool) const;
  void AddTool(const SearchTool& tool);
  void Reveal(const SearchTool& tool) const;
  void BeginAnew();

  // What a click has lifted goes back when the player reaches for the next thing.
  void MakeWayInHand() const;

  const PlaceTable stage_;
  PlayedPlace place_;
  Object line_;  // in the list
  Subscription reaches_;
};

}  // namespace wendlecott
