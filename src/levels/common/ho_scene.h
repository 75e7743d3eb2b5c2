// A hidden-object scene, "ho_<name>": a field full of things, some of which are asked for. Its table says
// what there is to find; a scene with a story of its own derives from the class. The same scene serves the
// replays.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/names.h"
#include "levels/common/table_place.h"

namespace wendlecott {

// Something to find. Its object is "spr_<scene>_<task>", its text "tsk_<scene>_<task>".
struct HoThing {
  std::string task;
  std::string picture;
  double size = 64;
  std::optional<Vec> at = {};  // somewhere in the field when left out
  bool later = false;          // not there before the scene shows it
};

// A thing that is hidden in another one, and comes out when a tool from the field is used there. The tool is
// "spr_<scene>_<name>", the place "obj_<scene>_use_<name>".
struct HoTool {
  std::string task;
  std::string name;
  std::string picture;
  std::string place_picture;
  std::string sound;              // below "common/audio/"
  std::string remark = {};        // to a click on the place without the tool
  std::string remark_sound = {};  // below "common/audio/"
  double place_size = 84;
};

struct HoSceneTable {
  std::string name;  // "littlepicnic"
  std::string host;  // "rm_park", with the gate "gho_park_littlepicnic"; also where the player goes after it
  std::string reward;  // "inv_wendlecottssymbol"
  std::vector<HoThing> things = {};
  std::vector<HoTool> tools = {};
  std::vector<NoteRow> notes = {};

  std::vector<std::string> clutter = {};  // pictures that nobody asks for
  std::vector<Rect> kept_free = {};       // where the scene puts things itself
  std::string backdrop = "#4a5a3a #26331f";
  std::vector<std::string> ambience = {};
};

class HoScene : public Room {
 public:
  HoScene(Story& story, HoSceneTable table);

  void Init() override;
  void PreOpen() override;
  void PreClose() override;
  void Close() override;
  void HoComplete() override;

 protected:
  // The scene's own things, beside those of the table; once.
  virtual void Build() {}
  // The first time that the player comes: what the scene keeps in its record.
  virtual void Begin() {}
  // Shows how far the player is. Called each time the player comes, when the list is there, and as often as
  // the scene likes.
  virtual void Arrange() {}
  // A thing was found just now.
  virtual void Found(const std::string& /*task*/) {}
  // In the order of the list. By itself all things of the table.
  virtual std::vector<HoTask> Tasks() const;

  // The scene object "spr_<scene>_<name>".
  Object Get(std::string_view name) const { return story_.scene[NameOf(name)]; }
  std::string NameOf(std::string_view name) const { return Join("spr_", table_.name, "_", name); }
  void Find(const std::string& task, bool no_animation = false);
  bool IsFound(std::string_view task) const;
  Value& Record() const { return story_.progress.StateOf(win_); }
  // Plays a sound below "common/audio/".
  void PlaySfx(std::string_view sound) const;
  // A click that changes nothing: a sound, a remark, and the thing shakes.
  void Tap(Object object, std::string remark, std::string sound) const;
  // Something that the player drags from its place. A drop that `use` refuses is a wrong one.
  void MakeTool(Object tool, Cursor cursor, std::function<bool()> use) const;
  // Shows a group of the scene's own in the list, in place of the texts.
  void ShowInList(std::string_view group) const { story_.ui.hud.task_panel.ShowPictures(group); }
  // The same with a line of text, for what comes after the search itself.
  void Ask(std::string_view text, std::vector<std::string> parameters = {}) const;

  Story& story_;
  const HoSceneTable table_;
  const std::string search_;  // the name in the records: "littlepicnic", in the replays "littlepicnic_scr"
  const std::string win_;

 private:
  static PlaceTable StageOf(const HoSceneTable& table, bool is_replay);
  void SetField();
  void AddTool(const HoTool& tool, Vec tool_at, Vec place_at);
  void Reveal(const HoTool& tool) const;

  PlaceTable stage_;
  TablePlace place_;
  Object line_;  // in the list
};

}  // namespace wendlecott
