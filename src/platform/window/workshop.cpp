/*
 * Runs ordered drawing work on a few threads and hands the results back to the caller. An order
 * enters a table by key and size and a queue by need; a thread takes it, greatest need first,
 * draws with the mutex released, and puts it on a list for collection. One mutex guards the table,
 * the queues and that list. A finished entry stays in the table until its picture is taken, so a
 * repeated order finds it there.
 */
#include "platform/window/workshop.h"

#include <algorithm>
#include <utility>

namespace wendlecott {

namespace {

constexpr unsigned most_threads = 4;

std::string IdOf(const std::string& key, int width, int height) {
  return std::to_string(width) + 'x' + std::to_string(height) + ' ' + key;
}
std::string IdOf(const Workshop::Made& made) {
  return IdOf(made.key, made.width, made.height);
}

}  // namespace

Workshop::Workshop(Fonts& fonts, const std::filesystem::path& assets, bool in_memory)
    : in_memory_(in_memory), own_(fonts, assets) {
  // One less than the machine's threads, between 1 and 4: 8 gives 4, 4 gives 3, and 0, for an
  // unknown number, gives 1.
  const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2U, most_threads + 1) - 1;
  for (unsigned i = 0; i < count; ++i) desks_.push_back(std::make_unique<Desk>(assets));
  for (const auto& desk : desks_) {
    threads_.emplace_back([this, &pictures = desk->pictures] {
      std::unique_lock lock(mutex_);
      while (!closing_) {
        if (const auto job = Next(Need::Later)) {
          Do(job, pictures, lock);
        } else {
          ordered_.wait(lock);
        }
      }
    });
  }
}

Workshop::~Workshop() {
  {
    const std::lock_guard lock(mutex_);
    // Set under the mutex, or a thread that has just read false could miss the notice and wait for
    // ever.
    closing_ = true;
  }
  ordered_.notify_all();
  for (std::thread& thread : threads_) thread.join();
}

void Workshop::Order(const std::string& key, int width, int height, Need need, Work work) {
  const std::lock_guard lock(mutex_);
  std::shared_ptr<Job>& job = jobs_[IdOf(key, width, height)];
  if (job && job->need >= need) return;
  if (!job) job = std::make_shared<Job>(Job{need, false, false, {key, width, height, {}}, std::move(work)});
  job->need = need;
  // Work under way can't be hurried, but the raised need makes Finish wait for it.
  if (job->begun) return;
  queues_[static_cast<std::size_t>(need)].push_back(job);
  ordered_.notify_one();
}

void Workshop::ForgetLater() {
  const std::lock_guard lock(mutex_);
  queues_[static_cast<std::size_t>(Need::Later)].clear();
  std::erase_if(jobs_,
                [](const auto& entry) { return entry.second->need == Need::Later && !entry.second->begun; });
}

std::optional<Workshop::Made> Workshop::Take() {
  const std::lock_guard lock(mutex_);
  if (failure_) std::rethrow_exception(std::exchange(failure_, nullptr));
  if (made_.empty()) return {};
  const std::shared_ptr<Job> job = std::move(made_.front());
  made_.pop_front();
  // Must come before the move below, which takes the key along.
  jobs_.erase(IdOf(job->made));
  return std::move(job->made);
}

void Workshop::Finish(Need need) {
  std::unique_lock lock(mutex_);
  const auto is_missing = [&](const auto& entry) {
    return entry.second->need >= need && !entry.second->ended;
  };
  while (std::any_of(jobs_.begin(), jobs_.end(), is_missing)) {
    if (const auto job = Next(need)) {
      Do(job, own_, lock);
    } else {
      // Nothing is left to begin, so the missing ones are being drawn by other threads.
      finished_.wait(lock);
    }
  }
}

std::shared_ptr<Workshop::Job> Workshop::Next(Need least) {
  for (int need = static_cast<int>(Need::Now); need >= static_cast<int>(least); --need) {
    auto& queue = queues_[static_cast<std::size_t>(need)];
    while (!queue.empty()) {
      const std::shared_ptr<Job> job = std::move(queue.front());
      queue.pop_front();
      if (!std::exchange(job->begun, true)) return job;  // else it was ordered again, for a greater need
    }
  }
  return nullptr;
}

void Workshop::Do(const std::shared_ptr<Job>& job, Pictures& pictures, std::unique_lock<std::mutex>& lock) {
  // Once begun, a job belongs to one thread, which fills in its print without the lock.
  lock.unlock();
  std::exception_ptr failure;
  try {
    Print& print = job->made.print;
    print = job->work(pictures);
    print.opaque = IsOpaque(print.bitmap);
    if (!print.opaque && !(print.layer && in_memory_)) {
      if (print.layer) UndoDimming(print.bitmap);
      SpreadEdges(print.bitmap);
    }
  } catch (...) {
    failure = std::current_exception();
  }
  lock.lock();
  job->ended = true;
  if (failure) {
    // Kept for the next Take, which throws it once; a second failure before that replaces the
    // first.
    failure_ = failure;
    jobs_.erase(IdOf(job->made));
  } else {
    made_.push_back(job);
  }
  finished_.notify_all();
}

}  // namespace wendlecott
