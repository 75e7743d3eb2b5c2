// Measures what must be fast and prints it beside its aim. A new benchmark is a function that gives its
// seconds, and a line in the table at the end.
#include <SDL.h>
#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/inotify.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <functional>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "core/chapter.h"
#include "interface/ui.h"
#include "interface/video_dialog.h"
#include "platform/window/painter.h"
#include "platform/window/window.h"
#include "story/player.h"

// Runs the measures of a table one after another and prints each result beside its aim, going on
// with the next when one throws. The small ones repeat a piece of work many times and keep the
// median, while the first picture is timed on a child process. The resting loads compare the
// processor time used at two moments of a live window, and the longest frame comes from a software
// renderer that needs no window. Measures that need a display hold a Display while they run, and
// it has to exist before the window or the child that draws on it.
extern char** environ;

namespace wendlecott {
namespace {

using Clock = std::chrono::steady_clock;

// Time on the clock, waiting included, which is what FirstPicture needs for a child process. The
// steady clock doesn't jump when the system's time is set.
double Time(const std::function<void()>& run) {
  const Clock::time_point start = Clock::now();
  run();
  return std::chrono::duration<double>(Clock::now() - start).count();
}

// Takes its own copy, because nth_element reorders it. There must be at least one time. An even
// count gives the upper of the two middle ones: of 1, 2, 3 and 4 it is the one at index 2, so 3.
double Median(std::vector<double> times) {
  const auto middle = times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2);
  std::nth_element(times.begin(), middle, times.end());
  return *middle;
}

// Nothing is reset between the runs, so each goes on from the state that the one before left. The
// median keeps a slow first run or a disturbed one from moving the result.
double MedianTime(int runs, const std::function<void()>& run) {
  std::vector<double> times;
  for (int i = 0; i < runs; ++i) times.push_back(Time(run));
  return Median(std::move(times));
}

struct Crowd {
  // The order of these members matters: strings is built from log, and scene from both.
  Log log;
  Strings strings{log};
  Scene scene{log, strings};
  std::vector<std::string> names;

  Crowd() {
    const Object field = scene.AddLayer("field", 0);
    for (int i = 0; i < 1000; ++i) {
      names.push_back("spr_room_object_" + std::to_string(i));
      // A grid of 40 columns and 25 rows: number 41 is in column 1 of row 1, at {25, 30}.
      const Object object =
          field.Add({.name = names.back(), .kind = Kind::Picture, .at = {i % 40 * 25., i / 40 * 30.}});
      // The fades last from 1 s to 1.998 s, so they drift apart instead of turning at the same
      // step. They loop because 5001 steps of 1/60 s are about 83 s, far longer than one fade.
      if (i % 2 == 0)
        object.Animate(Property::Alpha, {{0, evenly, 0.2}, {1 + i * 0.001, softly, 1}}, {}, {.loop = true});
    }
  }
};

double Step() {
  Crowd crowd;
  // The sum gives the values that are read a use, so that the reading can't be optimised away, and
  // it shows afterwards that something was drawn.
  double sum = 0;
  const double seconds = MedianTime(5001, [&] {
    crowd.scene.Advance(1.0 / 60);
    crowd.scene.ForEachDrawn(
        [&](const Drawn& drawn) { sum += drawn.alpha + drawn.transform.x + drawn.transform.y; });
  });
  if (sum == 0) throw std::runtime_error("nothing was drawn");
  return seconds;
}

double LookUps() {
  Crowd crowd;
  int found = 0;
  const double seconds = MedianTime(51, [&] {
    for (int round = 0; round < 100; ++round) {
      for (const std::string& name : crowd.names) found += crowd.scene[name].Exists();
    }
  });
  // 51 runs of 100 rounds over 1,000 names make 5,100,000 hits. A single miss in any run fails the
  // measure; the time returned is that of one run, 100,000 look-ups.
  if (found != 51 * 100'000) throw std::runtime_error("an object was not found");
  return seconds;
}

// 15 rooms with 20 things each, and 230 events of which half have happened; each redraws three things.
class LargeChapter : public Chapter {
 public:
  using Chapter::Chapter;
  // The rooms, steps and finished events are in place before Load, which then starts with a
  // half-played record: the even numbers, 115 of 230, are done.
  void Start(const std::string&) override {
    for (int i = 0; i < 15; ++i) rooms.Define(std::make_unique<Place>(*this, i));
    for (int i = 0; i < 230; ++i) {
      progress.steps.push_back({"get_thing" + std::to_string(i)});
      if (i % 2 == 0) profile().Current().events[progress.steps.back().event] = {.done = true, .start = true};
    }
    Load(ProgressType::Std, "rm_0");
  }

 private:
  struct Place : Room {
    Place(Chapter& its_chapter, int its_number)
        : Room("rm_" + std::to_string(its_number)), chapter(its_chapter), number(its_number) {}
    void Init() override {
      const Object room = chapter.scene[Name()];
      // Every fifteenth thing belongs to this room: room 3 gets 3, 18, 33 and so on up to 288,
      // which makes 20.
      for (int i = number; i < 300; i += 15) {
        const std::string thing = "spr_thing" + std::to_string(i);
        room.Add({.name = thing, .kind = Kind::Picture, .size = {50, 50}, .picture = "x"});
        // There are more things than events, so the numbers wrap: thing 230 in room 5 listens to
        // the same event as thing 0 in room 0.
        const std::string event = "get_thing" + std::to_string(i % 230);
        // The three subscribers differ in their last argument: none, the name of this room, and a
        // name that no room here has. The name of the thing is captured by value, since the string
        // ends with this turn of the loop.
        chapter.events.AddSubscriber(event, [this, thing] { chapter.scene[thing].Delete(); });
        chapter.events.AddSubscriber(
            event, [this, thing] { chapter.scene[thing].SetAlpha(0.5); }, Name());
        chapter.events.AddSubscriber(
            event, [this, thing] { chapter.scene[thing].SetInput(false); }, "zz_elsewhere");
      }
    }
    Chapter& chapter;
    int number;
  };
};

double ChapterStart() {
  Options options;
  options.silent = true;
  Platform platform(options);
  Game game(platform, [](Game& its_game, const std::string& name) -> std::unique_ptr<Chapter> {
    return std::make_unique<LargeChapter>(its_game, name);
  });
  // The chapter writes finished events into the current profile when it starts, so a profile is
  // added and adopted before the first switch.
  platform.profiles.Add("Ada");
  game.AdoptProfile();
  const double seconds = MedianTime(31, [&] {
    game.SwitchTo("level1");
    // A step of no length is part of the measured time, and the check below looks at the chapter
    // of the last run.
    platform.Advance(0);
  });
  if (game.GetChapter()->rooms.Current() != "rm_0") throw std::runtime_error("the chapter did not start");
  return seconds;
}

// Starts a program with the environment as it is at the call, so a DISPLAY set by Display reaches
// it. The caller has to wait for the process that it gets. The command is taken by value because
// the argument list points into its words, which must be writable and live until the spawn
// returns.
pid_t Start(std::vector<std::string> command) {
  std::vector<char*> arguments;
  for (std::string& word : command) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t quiet;
  posix_spawn_file_actions_init(&quiet);
  // Silences the error output alone; the standard output is still shared with this program.
  posix_spawn_file_actions_addopen(&quiet, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
  pid_t process = 0;
  // The error comes back as the result and not in errno.
  const int error = posix_spawnp(&process, arguments[0], &quiet, nullptr, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&quiet);
  if (error != 0) throw std::runtime_error("can't start " + command[0]);
  return process;
}

// The display of the environment, or a hidden one for as long as this lives.
class Display {
 public:
  Display() {
    // With a display in the environment server_ stays 0, and the destructor then leaves the
    // variable alone.
    if (std::getenv("DISPLAY")) return;
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe to a display");
    // Xvfb picks a free display and writes its number and a line end to the pipe, whose writing
    // end it inherits.
    server_ = Start(
        {"Xvfb", "-displayfd", std::to_string(ends[1]), "-screen", "0", "1366x768x24", "-nolisten", "tcp"});
    // Our copy of the writing end must go before the reading. With it open, the loop below would
    // wait forever if Xvfb ended without a number.
    close(ends[1]);
    std::string number;
    for (char letter = 0; read(ends[0], &letter, 1) == 1 && letter != '\n';) number += letter;
    close(ends[0]);
    if (number.empty()) {
      // A constructor that throws gets no destructor call, so the server is ended here.
      Stop();
      throw std::runtime_error("there is no display, and Xvfb did not start");
    }
    setenv("DISPLAY", (":" + number).c_str(), 1);
  }
  // A copy would end the same server twice.
  Display(const Display&) = delete;
  Display& operator=(const Display&) = delete;
  ~Display() {
    if (server_ == 0) return;
    Stop();
    unsetenv("DISPLAY");
  }

 private:
  void Stop() const {
    kill(server_, SIGTERM);
    // Waiting also clears the ended process away, so that none is left over between measures.
    waitpid(server_, nullptr, 0);
  }
  pid_t server_ = 0;
};

// Until the program has drawn its first picture: it then makes the file for it. What it needs to compress the
// picture and to end is not counted.
double FirstPicture() {
  namespace fs = std::filesystem;
  const fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "wendlecott";
  if (!fs::exists(program)) throw std::runtime_error("there is no program beside this one");
  const Display display;
  std::string folder = (fs::temp_directory_path() / "wendlecott-bench-XXXXXX").string();
  if (!mkdtemp(folder.data())) throw std::runtime_error("there is no place for a picture");
  // The pictures have a folder of their own inside the data folder, so other files that the
  // program makes directly in its data folder don't trip the watch.
  const fs::path pictures = fs::path(folder) / "pictures", picture = pictures / "first.png";
  fs::create_directory(pictures);
  // Non-blocking, so that the emptying loop below ends when no event is left. The flag for exec
  // keeps the watch out of the child.
  const int watch = inotify_init1(IN_NONBLOCK | IN_CLOEXEC);
  // Set before the first start, so that a quick child can't make its file unseen.
  inotify_add_watch(watch, pictures.c_str(), IN_CREATE);

  bool drawn = true;
  std::vector<double> times;
  for (int run = 0; run < 15 && drawn; ++run) {
    pid_t process = 0;
    times.push_back(Time([&] {
      process = Start({program, "--data", folder, "--silent", "--picture", picture, "--picture-after", "0"});
      pollfd made{watch, POLLIN, 0};
      // The timing stops when the file appears, or after 5 s without one. Waiting for the child to
      // end comes after it, outside the time.
      drawn = poll(&made, 1, 5000) == 1;
    }));
    if (!drawn) kill(process, SIGTERM);
    int status = 0;
    waitpid(process, &status, 0);
    // The picture must be removed, since the next run is timed by its creation. A child that
    // failed or left no file ends the loop.
    drawn = drawn && status == 0 && fs::remove(picture);
    // Events left in the queue would end the next poll at once and give a time near zero.
    char events[4096];
    while (read(watch, events, sizeof events) > 0) continue;
  }
  close(watch);
  fs::remove_all(folder);
  if (!drawn) throw std::runtime_error("the program gave no picture");
  return Median(times);
}

// The pictures in which most moves.
std::vector<Shot> LivelyFilm(double seconds) {
  return {ShotOf("hall2_moving_2", seconds), ShotOf("backyard_detectionrisk_1", seconds),
          ShotOf("shadowcastle_sabotage_2", seconds), ShotOf("switchoff_outro3_1", seconds),
          ShotOf("intro_ext_3", seconds)};
}

// How long all processors together work for a second of a window that nobody touches.
double RestingLoad(const std::string& chapter, bool hidden = false, const std::vector<Shot>& film = {}) {
  constexpr std::chrono::seconds settling(8), measured(5);
  // Declared first and so destroyed last, after the window and the player that use it.
  const Display display;
  StoryPlayer player({.data = {}, .chapter = chapter});
  Window window(player.platform);
  if (hidden) SDL_HideWindow(SDL_GetWindowFromID(1));
  if (!film.empty()) player.Chapter().ui.films.PlayFilm(film, [](bool) {});
  std::clock_t start = 0, end = 0;
  // By the clock on the wall: a hidden game waits.
  std::thread watch([&] {
    std::this_thread::sleep_for(settling);
    // std::clock counts the processor time of all threads of this process; this one costs next to
    // nothing while it sleeps.
    start = std::clock();
    std::this_thread::sleep_for(measured);
    end = std::clock();
    // Ends window.Run() below, which holds the main thread until then.
    SDL_Event close{SDL_QUIT};
    SDL_PushEvent(&close);
  });
  window.Run();
  // Both readings are written by the other thread, so they may be read only after the join.
  watch.join();
  // 0.75 s of work in the 5 s gives 0.15, just the 150 ms of the table. Several busy threads can
  // bring it above 1.
  return static_cast<double>(end - start) / CLOCKS_PER_SEC / measured.count();
}

double RestingMenu() {
  return RestingLoad("menu");
}
double RestingRoom() {
  return RestingLoad("level1");
}
double HiddenWindow() {
  return RestingLoad("level1", true);
}
// Five shots of 5 s make 25 s, longer than the 13 s of settling and measuring, so the film is
// still running while it is measured.
double FilmLoad() {
  return RestingLoad("level1", false, LivelyFilm(5));
}

// Opens close-ups and rooms and plays a film, at the pace of a player in a hurry. Time that other programs
// take doesn't count.
double LongestFrame() {
  constexpr double step = 1.0 / 60;
  StoryPlayer player({});
  Platform& platform = player.platform;
  Story& chapter = player.Chapter();
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 1366, 768, 32, SDL_PIXELFORMAT_RGB888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  double longest = 0;
  {
    // The painter and fonts live in an inner block, so that they are gone before the renderer is
    // destroyed.
    Fonts fonts;
    Painter painter(renderer, fonts, platform);
    painter.Draw();
    const auto watch = [&](double seconds) {
      const auto working_time = [] {
        // The time of this thread alone, so neither other programs nor the sleep between frames
        // count.
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
      };
      Clock::time_point next = Clock::now();
      for (int frame = 0; frame * step < seconds; ++frame) {
        if (frame % 60 == 0) painter.Prepare();  // every second, as the window does
        const double start = working_time();
        platform.Advance(step);
        painter.Draw();
        // SDL gathers drawing commands; without the flush their work could fall outside this
        // frame's time.
        SDL_RenderFlush(renderer);
        // The painter's own waiting is compared with the working time and not added to it: the
        // larger of the two counts.
        longest = std::max(
            {longest, working_time() - start, std::chrono::duration<double>(painter.Waited()).count()});
        // The times to wake are fixed in advance, so a late frame shortens the next sleep and the
        // pace holds.
        std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
      }
    };
    watch(4);
    for (const char* closeup : {"zz_roses", "zz_truck", "zz_motorbike", "zz_gates"}) {
      chapter.closeups.Open(closeup);
      watch(1.5);
      chapter.closeups.Close();
      watch(1);
    }
    for (const auto& room : chapter.rooms.All()) {
      chapter.rooms.GoTo(room->Name(), true);
      watch(2);
    }
    chapter.ui.hud.map.Show();  // with all of them
    watch(2);
    chapter.ui.hud.map.Hide();
    watch(1);
    chapter.ui.films.PlayFilm(LivelyFilm(2), [](bool) {});
    // Five shots of 2 s, and a second for what follows.
    watch(11);
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(surface);
  return longest;
}

struct Benchmark {
  const char* what;
  double aim;  // in seconds
  double (*measure)();
};

// The aims are in seconds too; for the loads, seconds of work per second of running.
const Benchmark benchmarks[] = {
    {"a step of 1/60 s, 1,000 objects read as drawn, 500 of them fading", 25e-6, Step},
    {"100,000 look-ups of 1,000 names", 3e-3, LookUps},
    {"the start of a chapter of 15 rooms and 230 events", 30e-3, ChapterStart},
    {"from the start of the program to its first picture", 150e-3, FirstPicture},
    {"work of the processor for a second of the resting menu", 150e-3, RestingMenu},
    {"work of the processor for a second of a resting room", 150e-3, RestingRoom},
    {"work of the processor for a second of a hidden window", 10e-3, HiddenWindow},
    {"work of the processor for a second of a film", 500e-3, FilmLoad},
    {"the longest frame while close-ups, places, the map and a film open", 33e-3, LongestFrame},
};

std::string Words(double seconds) {
  char text[32];
  std::snprintf(text, sizeof text, seconds < 1e-3 ? "%.1f us" : "%.2f ms",
                seconds * (seconds < 1e-3 ? 1e6 : 1e3));
  return text;
}

}  // namespace
}  // namespace wendlecott

int main() {
  using namespace wendlecott;
  for (const Benchmark& benchmark : benchmarks) {
    std::printf("%-68s", benchmark.what);
    // The line has no end yet, and without the flush the name could stay unseen while a long
    // measure runs.
    std::fflush(stdout);
    try {
      const double seconds = benchmark.measure();
      std::printf("%10s  (aim: under %s)%s\n", Words(seconds).c_str(), Words(benchmark.aim).c_str(),
                  seconds < benchmark.aim ? "" : "  MISSED");
    } catch (const std::exception& error) {
      // Neither a failure nor a missed aim changes the exit code.
      std::printf("not measured: %s\n", error.what());
    }
  }
}
