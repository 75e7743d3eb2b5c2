// Plays a whole chapter from a file of steps:
//   story --chapter level1 FILE.tsv [--reload] [--edition collector|standard] [--mode
//   casual|advanced|hardcore]
//         [--solve] [--hints] [--pictures DIR]
// It ends with the number of steps and the time in the game, or with the first step that fails and why.
#include <stdlib.h>

#include <algorithm>
#include <fstream>
#include <iostream>
#include <map>
#include <memory>
#include <sstream>

#include "core/names.h"
#include "platform/window/window.h"
#include "story/player.h"
#include "story/solutions.h"

namespace wendlecott {
namespace {

using Row = std::map<std::string, std::string, std::less<>>;

std::vector<std::string> Split(const std::string& line, char sign) {
  std::vector<std::string> parts;
  std::stringstream in(line);
  for (std::string part; std::getline(in, part, sign);) parts.push_back(part);
  return parts;
}

std::vector<Row> ReadRows(const std::string& file) {
  std::ifstream in(file);
  if (!in) throw Stuck(Join("can't read ", file));
  std::string line;
  std::getline(in, line);
  const std::vector<std::string> head = Split(line, '\t');
  std::vector<Row> rows;
  while (std::getline(in, line)) {
    const std::vector<std::string> cells = Split(line, '\t');
    Row row;
    for (std::size_t i = 0; i < head.size(); ++i) row[head[i]] = i < cells.size() ? cells[i] : "";
    rows.push_back(std::move(row));
  }
  return rows;
}

struct Command {
  StoryPlayer::Wishes wishes;
  std::string file;
  bool reload = false;
  bool solve = false;  // puzzles by their moves instead of the skip button
  bool hints = false;  // does only what the hints say; the file is not needed
};

void WinPuzzle(StoryPlayer& player, const std::string& name, bool solves) {
  if (!solves) return player.SkipPuzzle();
  const auto solution = Solution::All().find(name);
  if (solution == Solution::All().end()) throw Stuck(Join("nobody knows how to solve ", name));
  solution->second(player);
  player.Settle();
}

void Play(StoryPlayer& player, const Row& row, bool solves) {
  const std::string& event = row.at("event");
  const std::string& action = row.at("action");
  if (event != "-" && player.IsDone(event)) return;
  if (action == "auto" || action == "see") {
    // Comes by itself, here or on the way in.
    player.GoTo(row.at("room"), row.at("closeup"));
    player.Settle();
  } else if (action == "click") {
    const std::string& object = row.at("object");
    const std::string_view kind = GetObjectPrefix(object);
    player.GoTo(row.at("room"), row.at("closeup"));
    if (event != "-" && player.IsDone(event)) return;
    // A big note closes by itself as soon as the player clicks on.
    if (object.ends_with("_big") || (kind == "gzz" && !row.at("closeup").empty())) return player.Settle();
    player.Click(object);
  } else if (action == "drop") {
    player.GoTo(row.at("room"), row.at("closeup"));
    player.Drop(row.at("object"), row.at("target"));
  } else if (action == "ho" || action == "mini" || action == "clue") {
    player.GoTo(row.at("room"), row.at("closeup"));
    player.Search(event);
  } else if (action == "mg") {
    player.GoTo(row.at("room"), row.at("closeup"));
    WinPuzzle(player, std::string(GetObjectName(event)), solves);
  } else {
    throw Stuck(Join("there is no action '", action, "'"));
  }
  for (int wait = 0; wait < 20 && event != "-" && !player.IsDone(event); ++wait) player.Settle();
  if (event != "-" && !player.IsDone(event)) throw Stuck("the event has not happened");
}

// The same game from the disk must look the same.
void Compare(const std::vector<std::string>& before, const std::vector<std::string>& after) {
  std::vector<std::string> lost, come;
  std::set_difference(before.begin(), before.end(), after.begin(), after.end(), std::back_inserter(lost));
  std::set_difference(after.begin(), after.end(), before.begin(), before.end(), std::back_inserter(come));
  if (!lost.empty()) throw Stuck(Join("after a reload it is lost that ", lost[0]));
  if (!come.empty()) throw Stuck(Join("only after a reload ", come[0]));
}

// A player who knows nothing of the story: hints and lists lead to the end of the chapter.
int FollowHints(const Command& command) {
  StoryPlayer player(command.wishes);
  constexpr int patience = 6;  // presses for one step
  std::map<std::string, int> tries;
  int steps = 0;
  while (player.Chapter().name == command.wishes.chapter) {
    Story& chapter = player.Chapter();
    const Hud& hud = chapter.ui.hud;
    const std::string room = chapter.rooms.GetCurrentRoom(), closeup = chapter.closeups.GetCurrentSubRoom();
    if (hud.task_panel.IsShown()) {
      player.Search(Join("win_", GetObjectName(room)));
    } else if (hud.task_mini_panel.IsShown()) {
      player.Search(Join("win_", GetObjectName(closeup)));
    } else if (hud.clue_search.IsShown()) {
      player.Search(chapter.rules.searches.ClueSearch());
    } else if (hud.skip_button.IsShown()) {
      WinPuzzle(player, chapter.rules.puzzles.Current(), command.solve);
    } else {
      const std::string event = player.FollowHint();
      if (event.empty()) throw Stuck(Join("no hint comes in ", room));
      if (++tries[event] > patience) throw Stuck(Join("the hint for ", event, " leads nowhere"));
      ++steps;
    }
  }
  std::cout << steps << " hints, " << static_cast<int>(player.Time() / 60) << " minutes of the game\n";
  return 0;
}

int Run(const Command& command) {
  if (command.hints) return FollowHints(command);
  auto player = std::make_unique<StoryPlayer>(command.wishes);
  const auto window = command.wishes.pictures.empty() ? nullptr : std::make_unique<Window>(player->platform);
  int steps = 0;
  double time = 0;
  std::string last_place;
  for (const Row& row : ReadRows(command.file)) {
    const std::string& event = row.at("event");
    if (!command.wishes.collectors && event.starts_with("get_collect")) continue;
    try {
      Play(*player, row, command.solve);
      if (command.reload && player->Chapter().name == command.wishes.chapter) {
        player->GoTo(player->Chapter().rooms.GetCurrentRoom(), "");
        const std::vector<std::string> before = player->Look();
        time += player->Time();
        player.reset();
        player = std::make_unique<StoryPlayer>(command.wishes);
        Compare(before, player->Look());
      }
    } catch (const Stuck& stuck) {
      std::cout << "step " << row.at("step") << " (" << event << ", " << row.at("action") << " "
                << row.at("object") << "): " << stuck.what() << '\n';
      if (window) window->SavePicture(command.wishes.pictures / "stuck.png");
      return 1;
    }
    const Story& chapter = player->Chapter();
    std::string place = chapter.rooms.GetCurrentRoom();
    for (const std::string& above :
         {chapter.closeups.GetCurrentSubRoom(), chapter.ui.hud.item_panel.GetCurrentInv()}) {
      if (!above.empty()) place += Join("-", above);
    }
    if (window && place != last_place) window->SavePicture(command.wishes.pictures / Join(place, ".png"));
    last_place = place;
    ++steps;
  }
  for (const std::string& mistake : player->platform.log.Mistakes())
    std::cout << "mistake: " << mistake << '\n';
  std::cout << steps << " steps, " << static_cast<int>((time + player->Time()) / 60)
            << " minutes of the game\n";
  return player->platform.log.Mistakes().empty() ? 0 : 1;
}

Command Read(int count, char** arguments) {
  Command command;
  for (int i = 1; i < count; ++i) {
    const std::string word = arguments[i];
    const auto next = [&] {
      if (++i >= count) throw Stuck(Join(word, " needs a value"));
      return std::string(arguments[i]);
    };
    if (word == "--chapter") {
      command.wishes.chapter = next();
    } else if (word == "--reload") {
      command.reload = true;
    } else if (word == "--hints") {
      command.hints = true;
    } else if (word == "--solve") {
      command.solve = true;
    } else if (word == "--edition") {
      command.wishes.collectors = next() != "standard";
    } else if (word == "--mode") {
      const std::string mode = next();
      command.wishes.mode = mode == "hardcore"   ? GameMode::Hardcore
                            : mode == "advanced" ? GameMode::Advanced
                                                 : GameMode::Casual;
    } else if (word == "--pictures") {
      command.wishes.pictures = next();
      std::filesystem::create_directories(command.wishes.pictures);
    } else if (word.starts_with("--")) {
      throw Stuck(Join("there is no option ", word));
    } else {
      command.file = word;
    }
  }
  command.solve |= command.wishes.mode == GameMode::Hardcore;  // which has no skip button
  return command;
}

}  // namespace
}  // namespace wendlecott

int main(int count, char** arguments) {
  using namespace wendlecott;
  std::string folder = (std::filesystem::temp_directory_path() / "wendlecott-story-XXXXXX").string();
  int result = 1;
  try {
    Command command = Read(count, arguments);
    if (!mkdtemp(folder.data())) throw Stuck("there is no place for a player's folder");
    command.wishes.data = folder;
    result = Run(command);
  } catch (const std::exception& error) {
    std::cout << error.what() << '\n';
  }
  std::filesystem::remove_all(folder);
  return result;
}
