#include "progress/save_file.h"

#include <atomic>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <optional>

#include "engine/files.h"
#include "engine/workers.h"
#include "progress/save_code.h"

namespace {

constexpr size_t MAX_FILE_BYTES = 2 * MAX_CODE_BYTES;  // larger than any imported save

struct Text {
  std::string folder, text;
};

std::mutex disk, desk;  // `disk` serialises writes, `desk` protects `waiting`
std::optional<Text> waiting;
std::atomic<bool> failed = false;
std::atomic<bool> untouchable = false;  // a file that could not be read is still in its place
bool ours = true;
std::atomic<size_t> known = 0;  // the hash of what "save.json" holds as far as this game knows

size_t hash_of(const std::string& text) {
  return std::hash<std::string>()(text);
}

// The player may have deleted the folder while the game was running, and the lock with it.
void restore_folder(const std::string& folder) {
  if (!file_exists(folder) && make_folder(folder)) lock_file(folder);
}

bool write(const Text& save) {
  const std::string json = save.folder + "save.json", bak = save.folder + "save.bak",
                    tmp = save.folder + "save.tmp";
  if (untouchable) return false;
  restore_folder(save.folder);
  std::remove(tmp.c_str());  // removes one that can't be opened, which would block all writes
  if (!write_file(tmp, save.text)) return false;
  move_file(json, bak);  // fails the first time, when there is none
  bool done = move_file(tmp, json);
  if (file_exists(tmp))
    move_file(bak, json);
  else
    known = hash_of(save.text);
  return done;
}

void write_waiting() {
  std::lock_guard one(disk);
  std::optional<Text> save;
  {
    std::lock_guard lock(desk);
    save.swap(waiting);
  }
  if (save) failed = !write(*save);
}

// "save.bad-1767225600.json", or a later second when there is one already
std::string name_for_damaged(const std::string& folder, const std::string& ending) {
  std::string name;
  int64_t now = std::time(nullptr);
  do {
    name = folder + "save.bad-" + std::to_string(now++) + ending;
  } while (file_exists(name));
  return name;
}

}  // namespace

SaveFound read_save_file(const std::function<bool(const std::string& text)>& accept) {
  const std::string& folder = user_folder();
  SaveFound found = SaveFound::nothing;
  untouchable = failed = false;
  constexpr double LOCK_SECONDS = 1;  // for another instance that is just closing
  // The folder itself, because a file in it could be deleted, and then locked twice.
  ours = lock_file(folder, LOCK_SECONDS);
  known = hash_of("");
  for (std::string name : {"save.json", "save.tmp", "save.bak"}) {
    ReadResult file = read_file(folder + name, MAX_FILE_BYTES);
    if (file.fault == ReadFault::missing) continue;
    bool good = file.fault == ReadFault::none && accept(file.bytes);
    if (good) known = hash_of(file.bytes);
    if (name == "save.tmp") {
      // The game was killed between the last two steps of writing. An incomplete file can be
      // ignored: the one it should have replaced is still there.
      if (!good) continue;
      if (ours && !untouchable) move_file(folder + name, folder + "save.json");
      return found == SaveFound::damaged ? SaveFound::backup : SaveFound::newest;
    }
    if (good) return name == "save.json" ? SaveFound::newest : SaveFound::backup;
    if (ours && !move_file(folder + name, name_for_damaged(folder, name.substr(name.rfind('.')))))
      untouchable = true;
    found = SaveFound::damaged;
  }
  return found;
}

SaveOwner owner_of_save_file() {
  if (ours) return SaveOwner::this_game;
  const std::string& folder = user_folder();
  // If the folder was deleted, the other instance makes it and the lock again when it saves.
  if (!file_exists(folder) || !lock_file(folder)) return SaveOwner::another_game;
  ours = hash_of(read_file(folder + "save.json", MAX_FILE_BYTES).bytes) == known;
  if (ours) return SaveOwner::this_game;
  unlock_file();
  return SaveOwner::nobody;
}

bool owns_save_file() {
  return ours;
}

void release_save_file() {
  ours = false;
  unlock_file();
}

void write_save_file(std::string text) {
  {
    std::lock_guard lock(desk);
    bool queued = waiting.has_value();
    waiting = Text{user_folder(), std::move(text)};
    if (queued) return;
  }
  start_urgent_job(write_waiting);
}

bool finish_save_file() {
  write_waiting();
  return !failed;
}

bool save_file_failed() {
  return failed;
}

bool keep_old_save(const std::string& text) {
  constexpr int BACKUP_COUNT = 5;
  auto name = [](int age) { return user_folder() + "save.old-" + std::to_string(age) + ".json"; };
  std::lock_guard one(disk);
  restore_folder(user_folder());
  if (!write_file(name(0), text)) {
    std::remove(name(0).c_str());  // removes the incomplete file
    return false;
  }
  for (int age = BACKUP_COUNT; age > 1; --age) move_file(name(age - 1), name(age));
  return move_file(name(0), name(1));
}
