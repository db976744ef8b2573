/*
 * Reads, writes, moves and locks files with POSIX calls. Game files are looked up in a list of
 * folders, of which the first that yields the whole file wins. `replace_file` chains the steps
 * that keep an old file intact: `write_file` fills and flushes a neighbour, then `move_file`
 * renames it over the old one and flushes the folder. The process holds at most one lock, through
 * `locked_file`.
 */
#include "engine/files.h"

#include <SDL.h>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <vector>

namespace {

// Next to the program if the game is installed; in a checkout, the generated files and the source
// files.
std::vector<std::string>& game_folders() {
  static std::vector<std::string> folders = [] {
    char* base = SDL_GetBasePath();
    std::string here = base ? base : "./";
    SDL_free(base);
    return std::vector{here + "game/", here + "../made/", here + "../../"};
  }();
  return folders;
}

// Used if the player's folder can't be created: writing fails here, which is then reported to the
// player.
const std::string nowhere = "/dev/null/";

std::string& user_folder_setting() {
  static std::string folder;
  return folder;
}

bool write_all(int file, const std::string& bytes) {
  size_t done = 0;
  while (done < bytes.size()) {
    // `write` may take only some of the bytes or be interrupted by a signal, so the loop goes on
    // from `done`.
    ssize_t n = write(file, bytes.data() + done, bytes.size() - done);
    if (n < 0 && errno == EINTR) continue;
    if (n <= 0) return false;
    done += size_t(n);
  }
  return true;
}

// Also true for files that can't be flushed, such as pipes.
bool flush(int file) {
  return fsync(file) == 0 || errno == EINVAL;
}

// Needed after a rename, which a power cut could otherwise undo.
bool flush_folder_of(const std::string& path) {
  size_t slash = path.rfind('/');
  int folder = open(slash == std::string::npos ? "." : path.substr(0, slash + 1).c_str(), O_RDONLY);
  if (folder < 0) return true;
  bool flushed = flush(folder);
  close(folder);
  return flushed;
}

int locked_file = -1;

}  // namespace

std::optional<std::string> read_game_file(const std::string& path) {
  for (const std::string& folder : game_folders()) {
    ReadResult result = read_file(folder + path);
    // A file that is too large or unreadable is passed over like a missing one.
    if (result.fault == ReadFault::none) return std::move(result.bytes);
  }
  return std::nullopt;
}

void set_game_folder(const std::string& folder) {
  game_folders().insert(game_folders().begin(), folder + '/');
}

const std::string& user_folder() {
  std::string& folder = user_folder_setting();
  if (!folder.empty()) return folder;
  // Only absolute paths are valid there, but SDL accepts any.
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && *data != '/') unsetenv("XDG_DATA_HOME");
  char* path = SDL_GetPrefPath("", "brambleroam");
  // The failure isn't remembered, so the next call tries again.
  if (!path) return nowhere;
  folder = path;
  SDL_free(path);
  return folder;
}

void set_user_folder(const std::string& folder) {
  // An empty folder clears the setting, and `user_folder` then asks SDL again.
  user_folder_setting() = folder.empty() || folder.back() == '/' ? folder : folder + '/';
}

ReadResult read_file(const std::string& path, size_t largest) {
  std::FILE* file = std::fopen(path.c_str(), "rb");
  if (!file)
    return {{}, errno == ENOENT || errno == ENOTDIR ? ReadFault::missing : ReadFault::unreadable};
  ReadResult result;
  struct stat info;
  // The size only saves reallocations. The limit is checked against the bytes really read, because
  // a file can grow or report a size of 0.
  bool known = fstat(fileno(file), &info) == 0 && info.st_size > 0;
  if (known) result.bytes.reserve(std::min(size_t(info.st_size), largest));
  char block[1 << 16];
  while (size_t n = std::fread(block, 1, sizeof block, file)) {
    if (result.bytes.size() + n > largest) {
      result = {{}, ReadFault::too_large};
      break;
    }
    result.bytes.append(block, n);
  }
  // `fread` returns 0 both at the end and on an error, so this has to tell them apart.
  if (std::ferror(file)) result = {{}, ReadFault::unreadable};  // a folder, for one
  std::fclose(file);
  return result;
}

bool replace_file(const std::string& path, const std::string& bytes) {
  // It lies in the same folder because a rename can't cross file systems.
  std::string aside = path + ".tmp";
  if (write_file(aside, bytes) && move_file(aside, path)) return true;
  unlink(aside.c_str());
  return false;
}

bool write_file(const std::string& path, const std::string& bytes) {
  int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0644);
  if (file < 0) return false;
  bool whole = write_all(file, bytes) && flush(file);
  // Closing comes first in the condition, so that the file is released even if writing failed.
  return close(file) == 0 && whole;
}

bool file_exists(const std::string& path) {
  struct stat info;
  return stat(path.c_str(), &info) == 0;
}

bool move_file(const std::string& from, const std::string& to) {
  return std::rename(from.c_str(), to.c_str()) == 0 && flush_folder_of(to);
}

bool lock_file(const std::string& path, double patience) {
  unlock_file();
  // Programs started by this one don't inherit the open file, which would keep the lock alive.
  locked_file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  constexpr double RETRY_SECONDS = 0.1;
  // Tries at least once. With a patience of 0.25 it tries four times, after about 0, 0.1, 0.2 and
  // 0.3 seconds, and then gives up.
  for (; locked_file >= 0 && flock(locked_file, LOCK_EX | LOCK_NB) != 0;
       patience -= RETRY_SECONDS) {
    if (errno != EWOULDBLOCK) break;  // this disk doesn't support locks
    if (patience <= 0) {
      unlock_file();
      return false;
    }
    usleep(unsigned(RETRY_SECONDS * 1e6));
  }
  return true;
}

void unlock_file() {
  if (locked_file >= 0) close(locked_file);
  locked_file = -1;
}

bool make_folder(const std::string& path) {
  // Starts at 1 to skip a leading slash: "/a/b" makes "/a", then "/a/b". Errors of `mkdir` are
  // ignored, since a folder may exist already; the `stat` at the end decides.
  for (size_t slash = path.find('/', 1); slash != std::string::npos;
       slash = path.find('/', slash + 1))
    mkdir(path.substr(0, slash).c_str(), 0755);
  mkdir(path.c_str(), 0755);
  struct stat info;
  return stat(path.c_str(), &info) == 0 && S_ISDIR(info.st_mode);
}
