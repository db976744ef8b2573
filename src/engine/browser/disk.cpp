// A page has its files in memory only. What a disk does besides, the browser does here.

#include <emscripten.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <cerrno>

// Starts to store the player's files. False when that last failed, as without room.
EM_JS(bool, page_store, (), { return page.store(); });
EM_JS(bool, page_is_alone, (), { return page.isAlone; });

extern "C" {

int fsync(int file) {
  if (page_store()) return 0;
  // A file must still reach its place, so that there is something to store when there is room
  // again. Its folder tells of the failure.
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
