#include "progress/save_file.h"

#include <atomic>
#include <ctime>
#include <mutex>
#include <optional>

#include "engine/files.h"
#include "engine/workers.h"
#include "progress/save_code.h"

namespace {

constexpr size_t largest = 2 * largest_code;  // no imported save outgrows it

struct Text {
  std::string folder, text;
};

std::mutex disk, desk;  // one writes at a time; `waiting` is touched by two cores
std::optional<Text> waiting;
std::atomic<bool> failed = false;
std::atomic<bool> untouchable = false;  // a file that could not be read is still in its place
Job newest;

bool write(const Text& save) {
  const std::string& folder = save.folder;
  if (untouchable || !write_file(folder + "save.tmp", save.text)) return false;
  move_file(folder + "save.json", folder + "save.bak");  // there is none at the first time
  return move_file(folder + "save.tmp", folder + "save.json");
}

void write_waiting() {
  std::lock_guard one(disk);
  Text save;
  {
    std::lock_guard lock(desk);
    save = std::move(*waiting);
    waiting.reset();
  }
  failed = !write(save);
}

// "save.json" to "save.bad-1767225600.json"
bool move_aside(const std::string& folder, const std::string& name) {
  std::string aside;
  int64_t now = std::time(nullptr);
  do {
    aside = folder + "save.bad-" + std::to_string(now++) + name.substr(name.rfind('.'));
  } while (file_exists(aside));
  return move_file(folder + name, aside);
}

}  // namespace

SaveFound read_save_file(const std::function<bool(const std::string& text)>& accept) {
  const std::string& folder = user_folder();
  SaveFound found = SaveFound::nothing;
  untouchable = false;
  for (std::string name : {"save.json", "save.tmp", "save.bak"}) {
    ReadResult file = read_file(folder + name, largest);
    if (file.fault == ReadFault::missing) continue;
    bool good = file.fault == ReadFault::none && accept(file.bytes);
    if (name == "save.tmp") {
      // The game was killed between the two last steps of writing. A part of a file is no loss:
      // what it should have replaced is still there.
      if (!good) continue;
      move_file(folder + name, folder + "save.json");
      return SaveFound::newest;
    }
    if (good) return name == "save.json" ? SaveFound::newest : SaveFound::backup;
    if (!move_aside(folder, name)) untouchable = true;
    found = SaveFound::damaged;
  }
  return found;
}

void write_save_file(std::string text) {
  {
    std::lock_guard lock(desk);
    bool queued = waiting.has_value();
    waiting = Text{user_folder(), std::move(text)};
    if (queued) return;
  }
  newest = run_soon(write_waiting);
}

bool finish_save_file() {
  wait_for(newest);
  return !failed;
}

bool save_file_failed() {
  return failed;
}
