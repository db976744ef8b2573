/*
 * Starts the timed events of a run and later rolls for roaming bosses. give_cues goes through ROWS
 * and brings at most one event per call, noting it in run.director. Once the biome cue is done,
 * roll_roaming_bosses checks for giants and wild legends at intervals. Both hold back while a boss
 * is alive.
 */
#include "run/events/director.h"

#include "content/roles.h"
#include "content/species.h"
#include "engine/format.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/ally.h"
#include "run/enemies/encounters.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/events/map_events.h"
#include "run/events/rifts.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/biome_cycle.h"
#include "run/world/terrain.h"
#include "stage/biomes.h"
#include "stage/creature.h"

namespace {

constexpr float MIN_CUE_INTERVAL = 4, ROAMING_BOSS_INTERVAL = 20;  // seconds
constexpr double LATEST_WAVE = 180;  // second of a run: later it would only disturb the boss

void bring_wave(Run& run) {
  spawn_front(run, 10, 0.5f);
  play(Sfx::surge);
  say(run, t("¡Pequeña oleada!"), 2.4f);
}

void open_first_rift(Run& run) {
  // If a rift is already open it serves as the first one, and the cue still counts as done.
  if (is_on(run, MapEvent::rift)) return;
  open_rift(run);
  wait_for_next_rift(run);
}

void bring_first_boss(Run& run) {
  // The role also matters after its defeat: it gives this boss its chance of being captured.
  bring_next_boss(run).role = EnemyRole::first_boss;
}

struct Row {
  Cue cue;
  double at;  // seconds
  void (*bring)(Run& run);
};
// Must stay sorted by time, because give_cues stops at the first row that isn't due yet.
constexpr Row ROWS[] = {{Cue::wave, 30, bring_wave},
                        {Cue::rift, 60, open_first_rift},
                        {Cue::thief, 120, spawn_coin_thief},
                        {Cue::boss, 180, bring_first_boss},
                        {Cue::biome, LAST_CUE_AT, go_to_next_biome}};

void give_cues(Run& run, float dt) {
  Director& d = *run.director;
  d.rest_t -= dt;
  for (const Row& row : ROWS) {
    bool& done = d.done[row.cue];
    if (done) continue;
    if (run.run_time < row.at) return;
    // A wave held up until after 180 seconds is marked as done without coming, and the next line
    // passes over it.
    if (row.cue == Cue::wave && run.run_time > LATEST_WAVE) done = true;
    // The biome waits for the boss to have come, and the next check for it to be gone. A boss from
    // second 180 still alive at 240 delays the change.
    if (row.cue == Cue::biome && !is_done(run, Cue::boss)) return;
    if (done || d.rest_t > 0 || boss_alive(run)) continue;
    // Only the wave waits for the ally to leave; later cues may overtake it.
    if (row.cue == Cue::wave && has_ally(run)) continue;
    row.bring(run);
    done = true;
    d.rest_t = MIN_CUE_INTERVAL;
    return;
  }
}

// A random one whose sprites can be loaded; null if there is none.
const Species* any_of(Run& run, const std::vector<int>& numbers) {
  std::vector<const Species*> all;
  for (int number : numbers)
    if (const Species* species = find_species(number); species && !is_unavailable(*species))
      all.push_back(species);
  return all.empty() ? nullptr : run.rng.pick(all);
}

// Spawns a much stronger and larger version of a species.
Enemy& spawn_roaming_boss(Run& run, const Species& species, Vec2 at, EnemyRole role,
                          const EnemyDef& def) {
  float lateness = late_share(run);
  EnemyDef great = def;
  great.species = &species;
  want_pictures(species);
  // Grows with the run's time: a giant's 1500 becomes 3000 at 600 seconds. The factors from
  // lateness are passed on separately.
  great.health = std::round(def.health * (1 + float(run.run_time) / 600));
  play(Sfx::boss);
  return make_enemy(run, great, at, {1.0 + double(lateness), 1 + 0.4f * lateness, 1}, role, true);
}

void bring_giant(Run& run) {
  constexpr double BIOME_INTERVAL = 300;  // seconds between two in the same biome
  // The cycle's number can exceed the number of biomes, so the remainder finds the entry. Zero
  // means that no giant has come here yet.
  double& last = run.director->last_giant[run.biome_cycle->current % BIOME_COUNT];
  if ((last > 0 && run.run_time - last < BIOME_INTERVAL) || !run.rng.chance(0.18f)) return;
  const Species* species = any_of(run, roles().mini_giants);
  if (!species) return;
  Vec2 wished = run.player->body.at + run.rng.in_ring(420, 560);
  Enemy& giant = spawn_roaming_boss(run, *species, free_spot(run, wished, 60), EnemyRole::giant,
                                    {.health = 1500, .speed = 46, .damage = 46, .experience = 900});
  grow(giant, 1.5f);
  // Set only after a giant has come, so a failed roll doesn't start the 300 seconds of waiting.
  last = run.run_time;
  announce(run, giant, fill(t("¡Un %s gigante apareció!"), species->name));
}

void bring_legend(Run& run) {
  constexpr double EARLIEST = 1800, LATEST = 3480;  // seconds of a run
  Director& d = *run.director;
  // next_legend starts at zero, so the first can come from minute 30 on, and none after minute 58.
  if (run.run_time < std::max(EARLIEST, d.next_legend) || run.run_time > LATEST) return;
  for (MapEvent event : {MapEvent::alpha, MapEvent::capture, MapEvent::invasion})
    if (is_on(run, event)) return;
  const Species* species = run.rng.chance(0.25f) ? any_of(run, roles().wild_legendaries) : nullptr;
  if (!species) return;
  // A legend at 1800 seconds rules out the next until somewhere between 2280 and 2520.
  d.next_legend = run.run_time + double(run.rng.range(480, 720));
  const Enemy& legend = spawn_roaming_boss(
      run, *species, ring_point(run, run.rng.range(0, TAU)), EnemyRole::wild_legend,
      {.health = 1800, .speed = 52, .damage = 48, .experience = 1200});
  announce(run, legend, fill(t("¡Un %s legendario irrumpe en el mapa!"), species->name));
  shake(run, 10);
}

void roll_roaming_bosses(Run& run, float dt) {
  if (!is_done(run, Cue::biome)) return;
  struct Look {
    float& wait;
    void (*bring)(Run& run);
  };
  for (Look look :
       {Look{run.director->giant_t, bring_giant}, {run.director->legend_t, bring_legend}}) {
    if ((look.wait -= dt) > 0) continue;
    // Restarted even if a boss or an ally prevents the roll, so a missed check isn't made up for
    // but waits another 20 seconds.
    look.wait = ROAMING_BOSS_INTERVAL;
    if (!boss_alive(run) && !has_ally(run)) look.bring(run);
  }
}

}  // namespace

void update_director(Run& run, float dt) {
  give_cues(run, dt);
  roll_roaming_bosses(run, dt);
}

bool is_done(const Run& run, Cue cue) {
  // Also true for a wave dropped as too late, so it doesn't prove that the event took place.
  return run.director->done[cue];
}
