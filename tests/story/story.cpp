// Plays a whole chapter, from a file of steps or without one:
//   story --chapter level1 FILE.tsv [--edition collector|standard] [--mode casual|advanced|hardcore]
//         [--reload] [--solve] [--hints] [--bot] [--chance SEED] [--damage SEED] [--hasty] [--quick]
//         [--pictures DIR] [--sounds]
// It ends with the number of steps and the time in the game, or with an error: the first step that fails and
// why, and all mistakes of the log.
//
// Each line of the file is a step, in the order in which they are played:
//   event   what happens then
//   action  `click` a thing, `drop` an item, win a `search` or a `puzzle`; without one it happens by itself
//   object  what is clicked, where no hint of the game shows it
// The game itself knows where it happens and with what. A step that is done otherwise is an error, and so is
// one of the chapter that the file leaves out.
#include <algorithm>
#include <fstream>
#include <iostream>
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

struct Row {
  std::string event;
  std::string action = {};
  std::string object = {};
};

std::vector<Row> ReadRows(const std::string& file) {
  std::ifstream in(file);
  std::vector<Row> rows;
  std::string line;
  std::getline(in, line);  // what the columns are called
  while (std::getline(in, line)) {
    Row row;
    std::istringstream(line) >> row.event >> row.action >> row.object;
    rows.push_back(std::move(row));
  }
  if (rows.empty()) throw Stuck(Join("there are no steps in '", file, "'"));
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

// The prize of a search comes with the win, which gives its item.
bool IsPrize(const Story& chapter, const std::string& event) {
  const std::vector<std::string> givers = chapter.plan.GiversOf(Join("inv_", GetObjectName(event)));
  return GetObjectPrefix(event) == "get" && !givers.empty() && std::ranges::count(givers, event) == 0;
}

// All other steps need a row.
void CheckThatAllAreTold(const Story& chapter, const std::vector<Row>& rows) {
  std::string untold;
  for (const Step& step : chapter.progress.steps) {
    const bool is_told = std::ranges::count(rows, step.event, &Row::event) > 0;
    if (!is_told && !IsPrize(chapter, step.event)) untold += Join(" ", step.event);
  }
  if (!untold.empty()) throw Stuck(Join("the file tells nothing of", untold));
}

// To the place where the game has the step. Some searches and puzzles are places themselves.
void GoTo(StoryPlayer& player, const Row& row, const HintRecord* hint) {
  const Story& chapter = player.Chapter();
  for (const char* kind : {"ho_", "mg_"}) {
    const std::string place = Join(kind, GetObjectName(row.event));
    if (chapter.rooms.Find(place)) return player.GoTo(place, "");
  }
  if (hint) return player.GoTo(hint->room, hint->inner.empty() ? hint->closeup : hint->inner);
  const Step* step = chapter.StepOf(row.event);
  if (!step) throw Stuck("the chapter has no such step");
  std::string closeup;
  for (Object above = chapter.scene.Find(row.object); above; above = above.Parent()) {
    if (GetObjectPrefix(above.Name()) == "zz") closeup = above.Name();
  }
  player.GoTo(step->room, closeup);
}

std::string ThingToClick(const Row& row, const HintRecord* hint) {
  if (!hint) return row.object;
  if (!row.object.empty()) throw Stuck(Join("a hint shows what to click, ", row.object, " is too much"));
  if (hint->type == HintType::Get) return hint->get_obj;
  return hint->type == HintType::Click ? hint->use_place : "";
}

void Play(StoryPlayer& player, const Row& row, bool solves) {
  const std::string &event = row.event, &action = row.action;
  if (player.IsDone(event)) throw Stuck("it has happened by itself");
  const HintRecord* hint = player.Chapter().rules.steps.HintOf(event);
  GoTo(player, row, hint);
  if (action == "click") {
    const std::string thing = ThingToClick(row, hint);
    if (thing.empty()) throw Stuck("the game has nothing to click for it");
    player.Click(thing);
  } else if (action == "drop") {
    if (!hint || hint->type != HintType::Use) throw Stuck("the game has nothing to drop for it");
    player.Drop(hint->inv_obj, hint->use_place);
  } else if (action == "search") {
    player.Search(event);
  } else if (action == "puzzle") {
    WinPuzzle(player, std::string(GetObjectName(event)), solves);
  } else if (!action.empty()) {
    throw Stuck(Join("there is no action '", action, "'"));
  }
  for (int wait = 0; wait < 20 && !player.IsDone(event); ++wait) player.Settle();
  if (!player.IsDone(event)) throw Stuck("the event has not happened");
}

// The same game from the disk must look the same.
void Compare(const std::vector<std::string>& before, const std::vector<std::string>& after) {
  std::vector<std::string> lost, come;
  std::set_difference(before.begin(), before.end(), after.begin(), after.end(), std::back_inserter(lost));
  std::set_difference(after.begin(), after.end(), before.begin(), before.end(), std::back_inserter(come));
  if (!lost.empty()) throw Stuck(Join("after a reload it is lost that ", lost[0]));
  if (!come.empty()) throw Stuck(Join("only after a reload ", come[0]));
}

void TellTime(double seconds, int count, const char* what) {
  std::cout << count << ' ' << what << ", " << static_cast<int>(seconds / 60) << " minutes of the game\n";
}

// Plays the rows of the file, one after the other.
class FilePlayer {
 public:
  explicit FilePlayer(const Command& command) : command_(command) { Start(); }

  void PlayAll() {
    int steps = 0;
    const std::vector<Row> rows = ReadRows(command_.file);
    CheckThatAllAreTold(player_->Chapter(), rows);
    for (const Row& row : rows) {
      if (!command_.wishes.collectors && row.event.starts_with("get_collect")) continue;
      try {
        // Who puts a finished item away before he saves takes what it became.
        const bool may_be_done = row.action.empty() || command_.reload;
        if (!may_be_done || !player_->IsDone(row.event)) Play(*player_, row, command_.solve);
        if (command_.reload && player_->Chapter().name == command_.wishes.chapter) Reload();
      } catch (const Stuck& stuck) {
        TakePicture("stuck");
        throw Stuck(Join(row.event, ": ", stuck.what()));
      }
      if (std::string place = Place(); place != pictured_) TakePicture(pictured_ = std::move(place));
      ++steps;
    }
    TellTime(time_ + player_->Time(), steps, "steps");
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
    player_->GoTo(player_->Chapter().rooms.Current(), "");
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
    std::string place = chapter.rooms.Current();
    for (const std::string& above : {chapter.closeups.Current(), chapter.ui.hud.item_panel.Current()}) {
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

void FollowHints(const Command& command) {
  StoryPlayer player(command.wishes);
  HintFollower follower(player, command.solve);
  while (player.Chapter().name == command.wishes.chapter) follower.GoOn();
  TellTime(player.Time(), follower.Hints(), "hints");
}

void LetTheBotPlay(const Command& command) {
  StoryPlayer player(command.wishes);
  const int solved = PlayByBot(player, command.solve);
  TellTime(player.Time(), solved, "puzzles were left to handlers");
}

std::ptrdiff_t StepsDone(StoryPlayer& player) {
  const std::vector<Step>& steps = player.Chapter().progress.steps;
  return std::count_if(steps.begin(), steps.end(),
                       [&](const Step& step) { return player.IsDone(step.event); });
}

// Fits of pressing anything, and between them the way to the end of the chapter. Each seed is another player.
void PlayByChance(const Command& command) {
  constexpr int acts[] = {1, 5, 12, 40};  // in each fit, in turn
  StoryPlayer player(command.wishes);
  ChancePlayer chance(player, *command.chance);
  const auto is_away = [&] { return player.Chapter().name != command.wishes.chapter; };
  const auto do_next_step = [&] {
    chance.ComeToRest();
    player.game.profile.gamemode = GameMode::Casual;  // with hints, whatever was chosen
    player.Chapter().UpdateGameMode();
    HintFollower follower(player, false);
    for (const auto before = StepsDone(player); !is_away() && StepsDone(player) == before;) follower.GoOn();
  };
  int done = 0;
  try {
    for (std::size_t fit = 0; !is_away(); ++fit) {
      for (int act = 0; act < acts[fit % std::size(acts)] && !is_away(); ++act, ++done) chance.Act();
      if (is_away()) {
        // Through the options into the menu, or by the end of the story.
        if (player.game.profile.Current().chapter != command.wishes.chapter) break;
        player.game.SwitchTo(command.wishes.chapter);
        player.platform.Advance(1);
      }
      try {
        do_next_step();
      } catch (const Stuck&) {
        do_next_step();  // an item, a window or a notice came late; a mistake would still be there
      }
    }
  } catch (const Stuck& stuck) {
    throw Stuck(Join("after ", std::to_string(done), " acts of chance in ", player.Chapter().rooms.Current(),
                     ": ", stuck.what()));
  }
  TellTime(player.Time(), done, "acts of chance");
}

// The menu has no end, and whoever gets out of it comes back.
void PressInMenu(const Command& command) {
  constexpr int acts = 3000;
  StoryPlayer player(command.wishes);
  ChancePlayer chance(player, *command.chance);
  for (int act = 0; act < acts; ++act) {
    if (player.Chapter().name != command.wishes.chapter) player.game.SwitchTo(command.wishes.chapter);
    chance.Act();
  }
  TellTime(player.Time(), acts, "acts of chance");
}

void Run(const Command& command) {
  if (command.wishes.chapter == "levelscr") {
    std::cout << PlayReplays(command.wishes) << " replays\n";
  } else if (command.hints) {
    FollowHints(command);
  } else if (command.bot) {
    LetTheBotPlay(command);
  } else if (command.chance) {
    command.wishes.chapter == "menu" ? PressInMenu(command) : PlayByChance(command);
  } else if (command.damage) {
    std::cout << PlayDamaged(command.wishes, *command.damage) << " damaged records\n";
  } else {
    FilePlayer(command).PlayAll();
  }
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
    } else if (word == "--quick") {
      command.wishes.quick = true;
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
  bool is_well = true;
  try {
    Command command = Read(count, arguments);
    const Folder folder;
    command.wishes.data = folder.path;
    Run(command);
  } catch (const std::exception& error) {
    std::cout << error.what() << '\n';
    is_well = false;
  }
  for (const std::string& mistake : MistakeKeeper::All()) std::cout << "mistake: " << mistake << '\n';
  return is_well && MistakeKeeper::All().empty() ? 0 : 1;
}
