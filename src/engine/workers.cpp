#include "engine/workers.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <unordered_set>
#include <vector>

namespace {

struct Task {
  uint64_t number = 0;
  std::function<void()> work, done;
};

class Crew {
 public:
  Crew() {
    // One core stays with the game, one with the system.
    int spare = int(std::thread::hardware_concurrency()) - 2;
    for (int i = 0; i < std::clamp(spare, 1, 4); ++i) threads_.emplace_back([this] { labour(); });
  }
  ~Crew() {
    {
      std::lock_guard lock(mutex_);
      closing_ = true;
    }
    wake_.notify_all();
    for (std::thread& thread : threads_) thread.join();
  }

  Job add(Task task) {
    std::lock_guard lock(mutex_);
    task.number = ++last_;
    open_.insert(last_);
    waiting_.push_back(std::move(task));
    wake_.notify_one();
    return {last_};
  }

  void wait_for(uint64_t number) {
    std::unique_lock lock(mutex_);
    worked_.wait(lock, [&] { return !open_.count(number); });
  }

  // True when anything was there.
  bool hand_over() {
    std::deque<Task> finished;
    {
      std::lock_guard lock(mutex_);
      finished.swap(finished_);
    }
    for (Task& task : finished)
      if (task.done) task.done();
    return !finished.empty();
  }

  void finish() {
    do {
      std::unique_lock lock(mutex_);
      worked_.wait(lock, [&] { return open_.empty(); });
    } while (hand_over());
  }

 private:
  void labour() {
    std::unique_lock lock(mutex_);
    while (true) {
      wake_.wait(lock, [&] { return closing_ || !waiting_.empty(); });
      if (waiting_.empty()) return;
      Task task = std::move(waiting_.front());
      waiting_.pop_front();
      lock.unlock();
      task.work();
      task.work = nullptr;
      lock.lock();
      open_.erase(task.number);
      finished_.push_back(std::move(task));
      worked_.notify_all();
    }
  }

  std::mutex mutex_;
  std::condition_variable wake_, worked_;
  std::deque<Task> waiting_, finished_;
  std::unordered_set<uint64_t> open_;  // not worked off yet
  uint64_t last_ = 0;
  bool closing_ = false;
  std::vector<std::thread> threads_;
};

Crew& crew() {
  static Crew the_crew;
  return the_crew;
}

}  // namespace

Job run_aside(std::function<void()> work, std::function<void()> done) {
  return crew().add({0, std::move(work), std::move(done)});
}

void wait_for(Job job) { crew().wait_for(job.number); }

void update_workers() { crew().hand_over(); }

void finish_workers() { crew().finish(); }
