// Plays a whole chapter from a file of steps:
//   story --chapter level1 FILE.tsv [--edition collector|standard] [--mode casual|advanced|hardcore]
//         [--reload] [--solve] [--hints] [--bot] [--chance SEED] [--damage SEED] [--hasty]
//         [--pictures DIR] [--sounds]
// It ends with the number of steps and the time in the game, or with the first step that fails and why.
#include <algorithm>
#include <fstream>
#include <iostream>
#include <map>
#include <memory>
#include <optional>
#include <sstream>

#include "core/names.h"
#include "interface/ui.h"
#include "platform/folder.h"
#include "platform/window/window.h"
#include "services/rules.h"
#include "story/bot_run.h"
#include "story/chance.h"
#include "story/damage.h"
#include "story/hints.h"
#include "story/replays.h"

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
  // These need no file.
  bool hints = false;              // does only what the hints say
  bool bot = false;                // lets the bot of the developer tools play
  std::optional<unsigned> damage;  // tries damaged records on the way
  std::optional<unsigned> chance;  // presses anything between the hints
};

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

bool TellMistakes(const StoryPlayer& player) {
  const std::vector<std::string>& mistakes = player.platform.log.Mistakes();
  for (const std::string& mistake : mistakes) std::cout << "mistake: " << mistake << '\n';
  return !mistakes.empty();
}

void TellTime(double seconds, int count, const char* what) {
  std::cout << count << ' ' << what << ", " << static_cast<int>(seconds / 60) << " minutes of the game\n";
}

// Plays the rows of the file, one after the other.
class FilePlayer {
 public:
  explicit FilePlayer(const Command& command) : command_(command) { Start(); }

  int PlayAll() {
    int steps = 0;
    for (const Row& row : ReadRows(command_.file)) {
      const std::string& event = row.at("event");
      if (!command_.wishes.collectors && event.starts_with("get_collect")) continue;
      try {
        Play(*player_, row, command_.solve);
        if (command_.reload && player_->Chapter().name == command_.wishes.chapter) Reload();
      } catch (const Stuck& stuck) {
        std::cout << "step " << row.at("step") << " (" << event << ", " << row.at("action") << " "
                  << row.at("object") << "): " << stuck.what() << '\n';
        TakePicture("stuck");
        return 1;
      }
      if (std::string place = Place(); place != pictured_) TakePicture(pictured_ = std::move(place));
      ++steps;
    }
    TellTime(time_ + player_->Time(), steps, "steps");
    return TellMistakes(*player_) ? 1 : 0;
  }

 private:
  void Start() {
    player_ = std::make_unique<StoryPlayer>(command_.wishes);
    if (!command_.wishes.pictures.empty()) window_ = std::make_unique<Window>(player_->platform);
  }

  // Until the story waits for nothing but the player. He reads remarks and papers, and answers the rest.
  void Rest() {
    constexpr double reading_time = 7;
    player_->platform.Advance(reading_time);
    while (player_->hands.IsBusy()) {
      player_->Settle();
      player_->platform.Advance(reading_time);
    }
  }

  void Reload() {
    Rest();
    player_->GoTo(player_->Chapter().rooms.GetCurrentRoom(), "");
    const std::vector<std::string> before = player_->Look();
    time_ += player_->Time();
    window_.reset();
    player_.reset();
    Start();
    Rest();
    Compare(before, player_->Look());
  }

  // The room, with the close-up or the item that lies over it.
  std::string Place() {
    const Story& chapter = player_->Chapter();
    std::string place = chapter.rooms.GetCurrentRoom();
    for (const std::string& above :
         {chapter.closeups.GetCurrentSubRoom(), chapter.ui.hud.item_panel.GetCurrentInv()}) {
      if (!above.empty()) place += Join("-", above);
    }
    return place;
  }
  void TakePicture(std::string_view name) {
    if (window_) window_->SavePicture(command_.wishes.pictures / Join(name, ".png"));
  }

  const Command& command_;
  std::unique_ptr<StoryPlayer> player_;
  std::unique_ptr<Window> window_;
  double time_ = 0;  // of the players before this one
  std::string pictured_;
};

int FollowHints(const Command& command) {
  StoryPlayer player(command.wishes);
  HintFollower follower(player, command.solve);
  while (player.Chapter().name == command.wishes.chapter) follower.GoOn();
  TellTime(player.Time(), follower.Hints(), "hints");
  return 0;
}

int LetTheBotPlay(const Command& command) {
  StoryPlayer player(command.wishes);
  const int solved = PlayByBot(player, command.solve);
  TellTime(player.Time(), solved, "puzzles were left to handlers");
  return TellMistakes(player) ? 1 : 0;
}

std::ptrdiff_t StepsDone(StoryPlayer& player) {
  const std::vector<Step>& steps = player.Chapter().progress.steps;
  return std::count_if(steps.begin(), steps.end(),
                       [&](const Step& step) { return player.IsDone(step.event); });
}

// Fits of pressing anything, and between them the way to the end of the chapter. Each seed is another player.
int PlayByChance(const Command& command) {
  constexpr int acts[] = {1, 5, 12, 40};  // in each fit, in turn
  StoryPlayer player(command.wishes);
  ChancePlayer chance(player, *command.chance);
  const auto is_away = [&] { return player.Chapter().name != command.wishes.chapter; };
  int done = 0;
  try {
    for (std::size_t fit = 0; !is_away(); ++fit) {
      for (int act = 0; act < acts[fit % std::size(acts)] && !is_away(); ++act, ++done) chance.Act();
      if (is_away()) {
        // Through the options into the menu, or by the end of the story.
        if (player.game.profile.Current().chapter != command.wishes.chapter) break;
        player.game.LevelSwitch(command.wishes.chapter);
        player.platform.Advance(1);
      }
      chance.ComeToRest();
      player.game.profile.gamemode = GameMode::Casual;  // with hints, whatever was chosen
      player.Chapter().UpdateGameMode();
      HintFollower follower(player, false);
      for (const auto before = StepsDone(player); !is_away() && StepsDone(player) == before;) follower.GoOn();
    }
  } catch (const Stuck& stuck) {
    TellMistakes(player);
    throw Stuck(Join("after ", std::to_string(done), " acts of chance in ",
                     player.Chapter().rooms.GetCurrentRoom(), ": ", stuck.what()));
  }
  TellTime(player.Time(), done, "acts of chance");
  return TellMistakes(player) ? 1 : 0;
}

// The menu has no end, and whoever gets out of it comes back.
int PressInMenu(const Command& command) {
  constexpr int acts = 3000;
  StoryPlayer player(command.wishes);
  ChancePlayer chance(player, *command.chance);
  for (int act = 0; act < acts; ++act) {
    if (player.Chapter().name != command.wishes.chapter) player.game.LevelSwitch(command.wishes.chapter);
    chance.Act();
  }
  TellTime(player.Time(), acts, "acts of chance");
  return TellMistakes(player) ? 1 : 0;
}

int Run(const Command& command) {
  if (command.wishes.chapter == "levelscr") {
    std::cout << PlayReplays(command.wishes) << " replays\n";
    return 0;
  }
  if (command.hints) return FollowHints(command);
  if (command.bot) return LetTheBotPlay(command);
  if (command.chance) return command.wishes.chapter == "menu" ? PressInMenu(command) : PlayByChance(command);
  if (command.damage) {
    std::cout << PlayDamaged(command.wishes, *command.damage) << " damaged records\n";
    return 0;
  }
  return FilePlayer(command).PlayAll();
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
    } else if (word == "--bot") {
      command.bot = true;
    } else if (word == "--damage") {
      command.damage = static_cast<unsigned>(std::stoul(next()));
    } else if (word == "--chance") {
      command.chance = static_cast<unsigned>(std::stoul(next()));
    } else if (word == "--hasty") {
      command.wishes.hasty = true;
    } else if (word == "--solve") {
      command.solve = true;
    } else if (word == "--edition") {
      command.wishes.collectors = next() != "standard";
    } else if (word == "--mode") {
      const std::string mode = next();
      command.wishes.mode = mode == "hardcore"   ? GameMode::Hardcore
                            : mode == "advanced" ? GameMode::Advanced
                                                 : GameMode::Casual;
    } else if (word == "--sounds") {
      command.wishes.sounds = true;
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
  try {
    Command command = Read(count, arguments);
    const Folder folder;
    command.wishes.data = folder.path;
    return Run(command);
  } catch (const std::exception& error) {
    std::cout << error.what() << '\n';
    return 1;
  }
}
