/*
 * Asks the page for files and keeps the callbacks of those that are still on their way. A callback
 * runs at once if the page has an answer; otherwise it waits in `awaited`. Between frames,
 * `take_over_files` compares the page's count of arrivals with the last one seen and, if it
 * changed, asks again for each waiting file.
 */
#include "engine/fetch.h"

#include <emscripten.h>

#include <utility>
#include <vector>

#include "engine/browser/page.h"

// True if the file is available, or known to be missing.
EM_JS(bool, page_fetch, (const char* path), { return page.fetch(UTF8ToString(path)); });
EM_JS(bool, page_has, (const char* path), { return page.has(UTF8ToString(path)); });
EM_JS(bool, page_is_connected, (), { return connected; });
EM_JS(bool, page_lacks, (const char* path), { return page.lacks(UTF8ToString(path)); });
EM_JS(int, page_arrivals, (), { return page.arrivals; });

namespace {

struct Awaited {
  std::string path;
  std::function<void()> then;
};
std::vector<Awaited> awaited;
int arrivals = 0;

}  // namespace

bool is_downloaded(const std::string& path) {
  return page_has(path.c_str());
}

void when_downloaded(const std::string& path, std::function<void()> then) {
  if (path.empty() || page_fetch(path.c_str()))
    then();
  else
    awaited.push_back({path, std::move(then)});
}

bool is_unavailable(const std::string& path) {
  return !page_is_connected() && page_lacks(path.c_str());
}

void take_over_files() {
  if (arrivals == page_arrivals()) return;
  arrivals = page_arrivals();
  // The list is emptied before the loop, because `when_downloaded` puts files that still haven't
  // come back into it.
  for (Awaited& file : std::exchange(awaited, {})) when_downloaded(file.path, std::move(file.then));
}
