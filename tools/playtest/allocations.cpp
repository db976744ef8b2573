/*
 * Replaces the global operators new and delete, so that allocations made through them anywhere in
 * the program are counted.
 */
#include "playtest/allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

namespace {
std::atomic<long> count;
}

long allocations() {
  return count.load(std::memory_order_relaxed);
}

void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
  count.fetch_add(1, std::memory_order_relaxed);
  // malloc may return null for size 0, which the throwing form below would take for a lack of
  // memory.
  return std::malloc(size ? size : 1);
}
void* operator new(std::size_t size) {
  if (void* memory = operator new(size, std::nothrow)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
  std::free(memory);
}
