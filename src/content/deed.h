#pragma once

// Deeds: events that count for statistics, missions and achievements, and during runs for medals.

#include <cstdint>

enum class Deed : uint8_t {
  creature_felled,  // any kind, including bosses
  boss_beaten,
  chest_opened,
  item_taken,
  move_evolved,
  moves_fused,
  rift_won,
  den_won,
  cave_won,
  secret_found,
  night_survived,
  invasion_survived,
  nightmare_survived,  // an invasion of that kind, by night
  merchant_met,
  alpha_captured,
  creature_rescued,
  tarvell_beaten,
  kaltros_beaten,
  nocthar_beaten,
  judgment_begun,
  quorath_judged,
  // None of these happens during a run.
  run_ended,
  daily_claimed,  // a mission's reward
  weekly_claimed
};
constexpr int DEED_COUNT = int(Deed::weekly_claimed) + 1;
constexpr bool happens_in_runs(Deed deed) {
  return deed < Deed::run_ended;
}
