#include "engine/workers.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <system_error>
#include <thread>
#include <unordered_set>
#include <utility>
#include <vector>

#include "engine/clock.h"

namespace {

struct Task {
  uint64_t number = 0;
  std::function<bool()> work;
  std::function<void()> done;
};

// Without threads, work runs between frames: at most this many seconds at a time, and on average
// this share of the time.
constexpr double MAX_WORK_SECONDS = 0.0005, WORK_SHARE = 0.06;

class ThreadPool {
 public:
  explicit ThreadPool(int count) {
    try {
      for (int i = 0; i < count; ++i) threads_.emplace_back([this] { run_worker(); });
    } catch (const std::system_error&) {
      // The system allows no more threads. Any number is fine, even none.
    }
  }
  ~ThreadPool() {
    {
      std::lock_guard lock(mutex_);
      closing_ = true;
    }
    wake_.notify_all();
    for (std::thread& thread : threads_) thread.join();
  }

  Job add(Task task, bool soon) {
    std::unique_lock lock(mutex_);
    const Job job{task.number = ++last_};
    open_.insert(last_);
    (soon ? urgent_ : waiting_).push_back(std::move(task));
    lock.unlock();  // or the woken thread would have to wait for it at once
    wake_.notify_one();
    return job;
  }

  void wait_for(uint64_t number) {
    std::unique_lock lock(mutex_);
    auto task = std::find_if(waiting_.begin(), waiting_.end(),
                             [&](const Task& t) { return t.number == number; });
    if (task != waiting_.end()) {
      urgent_.push_front(std::move(*task));
      waiting_.erase(task);
    }
    while (open_.count(number)) wait_or_work(lock);
  }

  void update() {
    if (threads_.empty()) work_between_frames();
    hand_over();
  }

  void finish() {
    do {
      std::unique_lock lock(mutex_);
      while (!open_.empty()) wait_or_work(lock);
    } while (hand_over());
  }

 private:
  // Long pieces of work are followed by frames without any.
  void work_between_frames() {
    std::unique_lock lock(mutex_);
    if (urgent_.empty() && waiting_.empty()) return;
    double start = seconds_now(), now = start;
    lent_ = std::max(0.0, lent_ - (start - updated_) * WORK_SHARE);
    for (size_t i = urgent_.size() + waiting_.size(); i > 0 && lent_ < MAX_WORK_SECONDS; --i) {
      work(lock);
      double then = std::exchange(now, seconds_now());
      lent_ += now - then;
    }
    updated_ = start;
  }

  // True if any task was finished.
  bool hand_over() {
    std::vector<Task> finished;
    {
      std::lock_guard lock(mutex_);
      finished.swap(finished_);
    }
    for (Task& task : finished)
      if (task.done) task.done();
    return !finished.empty();
  }

  // Runs one task, without holding the lock. False if none is waiting.
  bool work(std::unique_lock<std::mutex>& lock) {
    std::deque<Task>& from = urgent_.empty() ? waiting_ : urgent_;
    if (from.empty()) return false;
    Task task = std::move(from.front());
    from.pop_front();
    lock.unlock();
    bool over = task.work();
    if (over) task.work = nullptr;  // frees its captures on this thread
    lock.lock();
    if (!over) {
      from.push_back(std::move(task));
      return true;
    }
    open_.erase(task.number);
    finished_.push_back(std::move(task));
    worked_.notify_all();
    return true;
  }

  void wait_or_work(std::unique_lock<std::mutex>& lock) {
    if (threads_.empty())
      work(lock);
    else
      worked_.wait(lock);
  }

  void run_worker() {
    std::unique_lock lock(mutex_);
    while (work(lock) || !closing_)
      wake_.wait(lock, [&] { return closing_ || !urgent_.empty() || !waiting_.empty(); });
  }

  std::mutex mutex_;
  std::condition_variable wake_, worked_;
  std::deque<Task> urgent_, waiting_;
  std::vector<Task> finished_;
  std::unordered_set<uint64_t> open_;  // unfinished tasks
  uint64_t last_ = 0;
  bool closing_ = false;
  double lent_ = 0, updated_ = 0;  // the time debt, and when it was last updated
  std::vector<std::thread> threads_;
};

std::unique_ptr<ThreadPool>& pool() {
  // Leaves one core for the game and one for the system, but uses at least two workers: one may be
  // blocked by opening the audio device.
  static auto the_pool =
      std::make_unique<ThreadPool>(std::clamp(int(std::thread::hardware_concurrency()) - 2, 2, 4));
  return the_pool;
}

}  // namespace

Job start_job(Work work, std::function<void()> done) {
  return pool()->add({0, std::move(work.piece), std::move(done)}, false);
}

Job start_urgent_job(Work work, std::function<void()> done) {
  return pool()->add({0, std::move(work.piece), std::move(done)}, true);
}

void wait_for(Job job) {
  pool()->wait_for(job.number);
}

void update_workers() {
  pool()->update();
}

void finish_workers() {
  pool()->finish();
}

void set_workers(int count) {
  finish_workers();
  pool() = std::make_unique<ThreadPool>(count);
}
