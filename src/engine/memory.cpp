#include "engine/memory.h"

#include <cstdint>
#include <cstdlib>

#ifdef __GLIBC__

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

void take_memory_in_large_pieces() {
  constexpr int RESERVE = 48 << 20;  // the size of a run including its pictures
  constexpr uintptr_t PIECE = 2 << 20;
  constexpr int USUAL_PAD = 128 << 10;
  mallopt(M_MMAP_THRESHOLD, 32 << 20);     // so that large blocks also come from the reserve
  mallopt(M_TRIM_THRESHOLD, 2 * RESERVE);  // which is kept
  auto end = [] { return uintptr_t(sbrk(0)); };
  uintptr_t from = (end() + PIECE - 1) / PIECE * PIECE;
  mallopt(M_TOP_PAD, RESERVE);
  // Allocates the reserve; volatile, or the compiler would remove it.
  void* volatile first = std::malloc(PIECE);
  std::free(first);
  mallopt(M_TOP_PAD, USUAL_PAD);
  // With a memory checker's malloc the end may not move.
  if (end() > from) madvise(reinterpret_cast<void*>(from), end() - from, MADV_HUGEPAGE);
}

#else

void take_memory_in_large_pieces() {}

#endif
