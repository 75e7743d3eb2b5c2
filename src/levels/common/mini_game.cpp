/*
 * Wraps a Puzzle in a Room and sends the player on after the win. PreOpen loads the puzzle and
 * sets the music and the map, Open enters it, PreClose hides it, and Close undoes music and map. A
 * win comes back through host_.won and LeadOn to GoOn.
 */
#include "levels/common/mini_game.h"

#include <utility>

#include "core/names.h"
#include "levels/common/played_place.h"
#include "levels/common/side_place.h"

namespace wendlecott {

namespace {

class MiniGame : public Room {
 public:
  MiniGame(Story& story, MiniGameTable table, std::unique_ptr<Puzzle> puzzle)
      : Room(Join("mg_", NameIn(story, table.name))),
        story_(story),
        table_(std::move(table)),
        stage_(StageOf(table_, story, "way_out_sign")),
        place_(MakeRoomSite(story, stage_, Name())),
        host_(story, NameIn(story, table_.name), std::move(puzzle)) {}

  void Init() override {
    place_.Init();
    host_.Build(story_.scene[Name()]);
    host_.won = [this] { story_.LeadOn([this] { GoOn(); }); };
  }

  void PreOpen() override {
    host_.Load();
    const bool is_danger = table_.is_dangerous && !story_.IsReplay();
    story_.audio.PlayMusic(is_danger ? "danger" : "puzzle", Audio::forever);
    if (const Names tracks = AmbienceOf(table_, story_); !tracks.empty())
      story_.audio.PlayAmbience(tracks, 1);
    EnterOnMap(story_, table_);
  }
  void Open() override { host_.Enter(); }
  void PreClose() override { host_.Hide(); }
  void Close() override {
    story_.audio.PlayMusic();
    LeaveOnMap(story_, table_);
  }

  void Reset(std::string_view) override { host_.Reset(); }
  void Skip(std::string_view) override { host_.Skip(); }

 private:
  void GoOn() {
    // A deed in the table replaces the way on altogether: neither leads_to nor host is looked at
    // then.
    if (table_.won) return table_.won(story_);
    story_.rooms.GoTo(table_.leads_to.empty() ? table_.host : table_.leads_to);
  }

  Story& story_;
  // Members are initialised in the order of declaration: stage_ is made from table_, and place_
  // from stage_, so these three must keep their order.
  const MiniGameTable table_;
  const PlaceTable stage_;
  PlayedPlace place_;
  PuzzleHost host_;
};

}  // namespace

std::unique_ptr<Room> MakeMiniGame(Story& story, MiniGameTable table, std::unique_ptr<Puzzle> puzzle) {
  return std::make_unique<MiniGame>(story, std::move(table), std::move(puzzle));
}

}  // namespace wendlecott
