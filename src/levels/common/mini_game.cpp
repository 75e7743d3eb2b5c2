#include "levels/common/mini_game.h"

#include <utility>

#include "core/names.h"
#include "levels/common/variant.h"

namespace wendlecott {

namespace {

class MiniGame : public Room {
 public:
  MiniGame(Story& story, MiniGameTable table, std::unique_ptr<Puzzle> puzzle)
      : Room(Join("mg_", table.name, EndingIn(story))),
        story_(story),
        table_(std::move(table)),
        stage_(StageOf(table_, IsReplay(story))),
        place_(story, stage_, Name()),
        host_(story, Join(table_.name, EndingIn(story)), std::move(puzzle)) {}

  void Init() override {
    place_.Init();
    host_.Build(story_.scene[Name()]);
    host_.won = [this] { GoOn(); };
  }

  void PreOpen() override {
    host_.Load();
    story_.audio.PlayMusEnv(table_.music, true);
    if (!table_.ambience.empty()) story_.audio.EnvPlay(table_.ambience, 1);
    story_.rules.map_marks.VisitMapRoom(GetObjectName(table_.host));  // a loaded game may begin here
    BarTheMap(true);
  }
  void Open() override { host_.Enter(); }
  void PreClose() override { host_.Hide(); }
  void Close() override {
    story_.audio.PlayMusEnv();
    BarTheMap(false);
  }

  void Reset(std::string_view) override { host_.Reset(); }
  void Skip(std::string_view) override { host_.Skip(); }

 private:
  static PlaceTable StageOf(const MiniGameTable& table, bool is_replay) {
    PlaceTable stage = {.backdrop = table.backdrop};
    if (table.has_way_back && !is_replay) {
      stage.ways = {{.to = table.host, .at = table.way_back, .cursor = Cursor::Down}};
    }
    return stage;
  }

  void BarTheMap(bool barred) {
    if (IsReplay(story_)) return;  // there is no map
    for (const std::string& place : table_.barred) story_.rules.map_marks.LockMapRoom(place, barred);
  }

  void GoOn() {
    if (IsReplay(story_)) return story_.game.LevelSwitch("menu", "mysteryroom");
    if (table_.won) return table_.won(story_);
    story_.rooms.GotoRoom(table_.leads_to.empty() ? table_.host : table_.leads_to);
  }

  Story& story_;
  MiniGameTable table_;
  PlaceTable stage_;
  TablePlace place_;
  PuzzleHost host_;
};

}  // namespace

std::unique_ptr<Room> MakeMiniGame(Story& story, MiniGameTable table, std::unique_ptr<Puzzle> puzzle) {
  return std::make_unique<MiniGame>(story, std::move(table), std::move(puzzle));
}

}  // namespace wendlecott
