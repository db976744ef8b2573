#include "engine/memory.h"

#include <cstdint>
#include <cstdlib>

#ifdef __GLIBC__

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

void take_memory_in_large_pieces() {
  constexpr int RESERVE = 48 << 20;  // what a run needs with its pictures
  constexpr uintptr_t PIECE = 2 << 20;
  constexpr int USUAL_PAD = 128 << 10;
  mallopt(M_MMAP_THRESHOLD, 32 << 20);     // large blocks come from the reserve, too
  mallopt(M_TRIM_THRESHOLD, 2 * RESERVE);  // which is kept
  auto end = [] { return uintptr_t(sbrk(0)); };
  uintptr_t from = (end() + PIECE - 1) / PIECE * PIECE;
  mallopt(M_TOP_PAD, RESERVE);
  void* volatile first = std::malloc(PIECE);  // brings the reserve; not volatile, it is left out
  std::free(first);
  mallopt(M_TOP_PAD, USUAL_PAD);
  // Memory checkers bring a malloc that leaves the end where it is.
  if (end() > from) madvise(reinterpret_cast<void*>(from), end() - from, MADV_HUGEPAGE);
}

#else

void take_memory_in_large_pieces() {}

#endif
