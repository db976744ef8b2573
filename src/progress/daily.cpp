/*
 * Derives the day's creature and modifier from the date by fixed arithmetic, without random
 * numbers, so that equal seeds give equal results for the same content.
 */
#include "progress/daily.h"

#include <vector>

#include "content/roles.h"
#include "content/species.h"
#include "progress/period.h"

int daily_seed(int64_t now) {
  std::tm date = date_in_game(now);
  return (date.tm_year + 1900) * 10000 + (date.tm_mon + 1) * 100 + date.tm_mday;
}

int daily_species(int seed) {
  std::vector<int> pool;
  for (const Species& species : all_species())
    if (species.painted && !species.legendary) pool.push_back(species.number);
  if (pool.empty()) return roles().default_species;
  // Needs 64 bits: 20261225 * 7919 is about 160 billion.
  return pool[size_t((int64_t(seed) * 7919 + 13) % int64_t(pool.size()))];
}

Modifier daily_mod(int seed) {
  return Modifier((int64_t(seed) * 31 + 7) % MODIFIER_COUNT);
}
