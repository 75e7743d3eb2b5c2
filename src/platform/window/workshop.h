// Makes bitmaps beside the game, in a few threads, so that pictures are ready before they are seen.
#pragma once

#include <array>
#include <condition_variable>
#include <deque>
#include <exception>
#include <filesystem>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <unordered_map>
#include <vector>

#include "platform/window/pictures.h"

namespace wendlecott {

using Work = std::function<Print(Pictures&)>;

class Workshop {
 public:
  enum class Need { Later, Soon, Now };
  struct Made {
    std::string key;
    int width = 0;
    int height = 0;
    Print print;
  };

  // The window's own fonts serve the thread that waits. What is drawn in memory may keep its colours dimmed.
  Workshop(Fonts& fonts, const std::filesystem::path& assets, bool in_memory = false);
  ~Workshop();
  Workshop(const Workshop&) = delete;
  Workshop& operator=(const Workshop&) = delete;

  // Ordered twice, a picture is made once, for the greater need.
  void Order(const std::string& key, int width, int height, Need need, Work work);
  // Takes back what is needed later only and not begun.
  void ForgetLater();
  // What has been made, each once.
  std::optional<Made> Take();
  // Works along until everything is made that has at least this need.
  void Finish(Need need);

 private:
  struct Job {
    Need need;
    bool begun = false;
    bool ended = false;
    Made made;
    Work work;
  };
  // What each thread works with, as fonts can't be shared.
  struct Desk {
    explicit Desk(const std::filesystem::path& assets) : pictures(fonts, assets) {}
    Fonts fonts;
    Pictures pictures;
  };

  std::shared_ptr<Job> Next(Need least);
  void Do(const std::shared_ptr<Job>& job, Pictures& pictures, std::unique_lock<std::mutex>& lock);

  const bool in_memory_;
  Pictures own_;
  std::mutex mutex_;
  std::condition_variable ordered_;
  std::condition_variable finished_;
  std::unordered_map<std::string, std::shared_ptr<Job>> jobs_;  // not yet taken, by key and size
  std::array<std::deque<std::shared_ptr<Job>>, 3> queues_;      // by need
  std::deque<std::shared_ptr<Job>> made_;
  std::exception_ptr failure_;
  bool closing_ = false;
  std::vector<std::unique_ptr<Desk>> desks_;
  std::vector<std::thread> threads_;
};

}  // namespace wendlecott
