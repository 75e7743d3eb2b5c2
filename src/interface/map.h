// The map: where the player can go, and where something waits. It is drawn anew from its records each time it
// opens; nothing of it is saved but which clouds have left.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "interface/kit.h"
#include "interface/map_drawing.h"
#include "interface/widget.h"

namespace wendlecott {

struct MapRecord {
  bool visited = false;
  bool locked = false;
  bool task = false;  // a step can be done there
  bool coin = false;  // a coin lies there
};

MapMarkers MarkersOf(const MapRecord& record, bool shows_tasks);

class GameMap : public Widget {
 public:
  explicit GameMap(Chapter& chapter) : Widget(chapter, "int_map") {}

  // Before the first place is visited.
  void SetAtlas(const Atlas& atlas) { atlas_ = &atlas; }

  void Show();
  void Hide();
  // From the start of its opening to the start of its closing.
  bool IsOpen() const { return sheet_.IsUp(); }
  // It comes or goes, or its clouds are about to leave.
  bool IsMoving() const { return sheet_.IsMoving() || (IsOpen() && chapter_.locks.IsLocked()); }

  // Locations are rooms without their prefix. The map shows what they are told when it next opens.
  void Visit(std::string_view location);  // the player is there now
  void Bar(std::string_view location, bool barred);
  void MarkTask(std::string_view location, bool active);
  void MarkCollectible(std::string_view location, bool active);

  // The buttons that lead to the collections of the collector's edition; the map has just closed.
  std::function<void(const std::string& room)> on_bonus_room;

 private:
  void Build() override;
  void BuildPopup(Object board);
  const MapPart* PartWith(std::string_view location) const;
  MapRecord* RecordOf(std::string_view location);

  void Draw();
  void DrawPlace(const MapPlace& place, bool shows_tasks);
  void MoveClouds();

  void Press(const MapPlace& place, Object light);
  void Release(const MapPlace& place);
  void HidePopup();

  const Atlas* atlas_ = nullptr;
  std::map<std::string, MapRecord, std::less<>> records_;
  const MapPart* part_ = nullptr;  // where the player is
  const MapPlace* player_ = nullptr;

  Transition sheet_;
  Object drawing_;  // what changes from one opening to the next
  Object hands_;
  Object held_room_;  // stands still under the map

  Object popup_;
  Object popup_picture_;
  Object popup_title_;
  Object popup_light_;
  const MapPlace* pressed_ = nullptr;
};

}  // namespace wendlecott
