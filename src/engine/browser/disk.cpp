// Replaces the system calls for disks: a page only has its files in memory, and the browser stores
// them.

#include <emscripten.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <cerrno>

// Starts storing the player's files. False if the last attempt failed, for example without free
// space.
EM_JS(bool, page_store, (), { return page.store(); });
EM_JS(bool, page_is_alone, (), { return page.isAlone; });

extern "C" {

int fsync(int file) {
  if (page_store()) return 0;
  // Failures are only reported for folders: the file must still be moved to its place, so that it
  // can be stored once there is space again.
  struct stat about;
  if (fstat(file, &about) == 0 && !S_ISDIR(about.st_mode)) return 0;
  errno = EIO;
  return -1;
}

// Only one window may write the save.
int flock(int, int) {
  if (page_is_alone()) return 0;
  errno = EWOULDBLOCK;
  return -1;
}

}  // extern "C"
