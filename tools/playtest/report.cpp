/*
 * Gathers the figures of a trial run and writes them out as JSON. note reads the run after each
 * frame: it overwrites the current values, raises the maxima, counts the starts of powers and adds
 * to the curve at intervals. Timings and allocations are series filled from outside and are
 * condensed to median, 99th percentile and maximum only in json. Menu texts that didn't fit come
 * in separately through note_tight, which keeps the worst case of each.
 */
#include "playtest/report.h"

#include <sys/resource.h>

#include <algorithm>
#include <cstdio>
#include <nlohmann/json.hpp>
#include <utility>

#include "playtest/crowding.h"
#include "run/combat/shots.h"
#include "run/ending.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/powers/giant.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/results/tally.h"
#include "run/run.h"
#include "run/tower/tower.h"
#include "run/world/pickups.h"

namespace {

// Moves, allies and others are kept apart in the tally, so the total has to add all three.
double damage_of(const Tally& tally) {
  Dealt all = tally.allies;
  all += tally.others;
  for (const Dealt& dealt : tally.moves) all += dealt;
  return all.damage;
}

}  // namespace

// Picks the value at a rank, without interpolation. The position is rounded down: of 10 values,
// 0.5 gives index 4 and 0.99 gives index 8, not the maximum. The part must lie between 0 and 1; an
// empty series gives 0.
float Figures::share(double part) const {
  if (values.empty()) return 0;
  // Works on a copy, since nth_element reorders its input and this method is const.
  std::vector<float> sorted = values;
  auto at = sorted.begin() + std::ptrdiff_t(part * double(sorted.size() - 1));
  std::nth_element(sorted.begin(), at, sorted.end());
  return *at;
}

void Report::note(const Run& run) {
  const Player& p = *run.player;
  // Until the run has ended, the outcome keeps its initial "time", which is then also the result
  // of a trial that is stopped early.
  if (has_ended(run)) outcome = run.ending->survived ? "won" : "dead";
  run_time = run.run_time;
  hp = p.health.hp();
  level = p.level;
  kills = times(run, Deed::creature_felled);
  evolved = times(run, Deed::move_evolved);
  fused = times(run, Deed::moves_fused);
  // Counts only the change from off to on: false < true holds in the first frame of a super move,
  // and true < true in the next ones doesn't. The exchange stores the new state in every frame,
  // which makes the next start countable.
  if (bool rages = is_super_running(run); std::exchange(super_before_, rages) < rages)
    ++super_moves;
  if (bool giant = is_giant(run); std::exchange(giant_before_, giant) < giant) ++giants;
  // Stays at 0 outside the tower.
  if (run.tower) floor = run.tower->floor;
  enemies_max = std::max(enemies_max, run.enemies->alive.alive());
  bullets_max = std::max(bullets_max, run.shots->flying.alive());
  orbs_max = std::max(orbs_max, run.pickups->all.alive());
  if (run_time >= next_look_) {
    // Counted from now and not from the planned time, so a long frame isn't followed by several
    // looks in a row.
    next_look_ = run_time + 1;
    // A negative share is no measurement and would spoil the median.
    if (float share = hidden_share(run); share >= 0) hidden.add(double(share));
  }
  // The number of moments so far sets the time of the next: with 3 in the curve, at 0, 10 and 20
  // seconds, it is due at 30.
  if (run_time < double(curve.size()) * 10) return;
  curve.push_back({.time = run_time,
                   .level = level,
                   .hp = hp,
                   .kills = kills,
                   .damage = damage_of(*run.tally),
                   .enemies = run.enemies->alive.alive()});
  moves = result_of(run).moves;
}

void Report::note_tight(std::string_view text, float share, bool cut) {
  // A new text starts with share 1 and not cut, so the first note already lowers it properly.
  Tight& known = tight[std::string(text)];
  known.share = std::min(known.share, share);
  // Once cut, a text stays marked, even if it fits better later.
  known.cut |= cut;
}

void Report::print_tight() const {
  for (const auto& [text, how] : tight) {
    // For a text that was cut off the share is not printed; otherwise 0.85 appears as "at 85%".
    if (how.cut)
      std::printf("cut      %s\n", text.c_str());
    else
      std::printf("at %2.0f%%   %s\n", 100 * how.share, text.c_str());
  }
}

std::string Report::json() const {
  auto spread = [](const Figures& f) {
    return nlohmann::ordered_json{
        {"median", f.share(0.5)}, {"p99", f.share(0.99)}, {"max", f.share(1)}};
  };
  rusage usage{};
  getrusage(RUSAGE_SELF, &usage);
  // The ordered kind of JSON keeps the keys in this order. The lists start as explicit arrays, so
  // that an empty one is written as [] and not as null.
  nlohmann::ordered_json report = {{"outcome", outcome},
                                   {"run_time", run_time},
                                   {"level", level},
                                   {"kills", kills},
                                   {"hp", hp},
                                   {"floor", floor},
                                   {"evolved", evolved},
                                   {"fused", fused},
                                   {"super_moves", super_moves},
                                   {"giants", giants},
                                   {"enemies_max", enemies_max},
                                   {"bullets_max", bullets_max},
                                   {"orbs_max", orbs_max},
                                   {"hidden", spread(hidden)},
                                   {"step_ms", spread(step_ms)},
                                   {"draw_ms", spread(draw_ms)},
                                   {"draw_calls_max", draw_calls_max},
                                   {"triangles_max", triangles_max},
                                   {"allocations_median", allocations.share(0.5)},
                                   {"memory_mb", double(usage.ru_maxrss) / 1024},
                                   {"moves", nlohmann::ordered_json::array()},
                                   {"tight", nlohmann::ordered_json::array()},
                                   {"curve", nlohmann::ordered_json::array()}};
  for (const auto& [text, how] : tight)
    report["tight"].push_back({{"text", text}, {"share", how.share}, {"cut", how.cut}});
  for (const RunMove& move : moves)
    report["moves"].push_back({{"name", move.name},
                               {"level", move.level},
                               {"evolved", move.evolved},
                               {"damage", move.damage},
                               {"kills", move.kills}});
  for (const Moment& m : curve)
    report["curve"].push_back({{"time", m.time},
                               {"level", m.level},
                               {"hp", m.hp},
                               {"kills", m.kills},
                               {"damage", m.damage},
                               {"enemies", m.enemies}});
  return report.dump(2) + "\n";
}
