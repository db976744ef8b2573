#include "engine/memory.h"

#include <cstdint>
#include <cstdlib>

#ifdef __GLIBC__

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/workers.h"

namespace {

constexpr uintptr_t LARGE_PAGE = 2 << 20;  // bytes

// The system needs up to 5 ms to find each of them, so another thread asks for them, before the
// game does.
void fetch_pieces(uintptr_t from, uintptr_t end) {
#ifdef MADV_POPULATE_WRITE
  start_job([from, end] {
    for (uintptr_t piece = from; piece + LARGE_PAGE <= end; piece += LARGE_PAGE)
      madvise(reinterpret_cast<void*>(piece), LARGE_PAGE, MADV_POPULATE_WRITE);
  });
#endif
}

}  // namespace

void use_huge_pages() {
  constexpr int RESERVE = 48 << 20;  // the size of a run including its pictures
  constexpr int USUAL_PAD = 128 << 10;
  mallopt(M_MMAP_THRESHOLD, 32 << 20);     // so that large blocks also come from the reserve
  mallopt(M_TRIM_THRESHOLD, 2 * RESERVE);  // which is kept
  auto end = [] { return uintptr_t(sbrk(0)); };
  uintptr_t from = (end() + LARGE_PAGE - 1) / LARGE_PAGE * LARGE_PAGE;
  mallopt(M_TOP_PAD, RESERVE);
  // Allocates the reserve; volatile, or the compiler would remove it.
  void* volatile first = std::malloc(LARGE_PAGE);
  std::free(first);
  mallopt(M_TOP_PAD, USUAL_PAD);
  // With a memory checker's malloc the end may not move.
  if (end() <= from) return;
  madvise(reinterpret_cast<void*>(from), end() - from, MADV_HUGEPAGE);
  fetch_pieces(from, end());
}

#else

void use_huge_pages() {}

#endif
