/*
 * Combines clock ticks with 32 system bits in the upper half.
 */
#include "engine/random.h"

#include <chrono>
#include <random>

uint64_t fresh_seed() {
  auto now = std::chrono::steady_clock::now().time_since_epoch().count();
  return uint64_t(now) ^ uint64_t(std::random_device{}()) << 32;
}
