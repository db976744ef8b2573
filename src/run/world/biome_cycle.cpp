/*
 * Derives the biome from run time plus an offset and keeps the ground in step with it.
 * update_biome acts only when the derived biome differs from the one in use. begin_world comes
 * first, since it makes the world that the others change or read.
 */
#include "run/world/biome_cycle.h"

#include "kit/language.h"
#include "kit/sounds.h"
#include "run/enemies/spawner.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

constexpr int SEED_COUNT = 100000;            // different maps
constexpr float LIQUID_GRACE_SECONDS = 1.5f;  // in a new liquid before it hurts

// With a biome_time of 120 and an offset of 2, second 250 gives 2 + 2 = 4; without a biome_time
// only the offset counts.
int biome_now(const Run& run) {
  const ModeRow& mode = mode_of(run);
  return run.biome_cycle->offset +
         (mode.biome_time > 0 ? int(run.run_time / double(mode.biome_time)) : 0);
}

void change_biome(Run& run) {
  run.biome_cycle->current = biome_now(run);
  run.player->liquid_t = LIQUID_GRACE_SECONDS;
  run.world->ground.set_biome(run.biome_cycle->current);
}

void announce_biome(Run& run) {
  play(Sfx::biome);
  say(run, "— " + std::string(t(run.world->ground.look().name)) + " —", 3);
  run.particles->ring(run.player->body.at, 10, 520, {}, 0.7f);
}

}  // namespace

void begin_world(Run& run, int biome) {
  run.world = std::make_unique<World>(run.rng.below(SEED_COUNT));
  run.biome_cycle->offset = run.biome_cycle->current = biome;
  run.world->ground.set_biome(biome, true);
  run.world->fill(run.player->body.at);
}

void update_biome(Run& run) {
  if (run.biome_cycle->current == biome_now(run)) return;
  change_biome(run);
  announce_biome(run);
}

void go_to_next_biome(Run& run) {
  // The ground follows at the next update_biome, which also announces it.
  ++run.biome_cycle->offset;
}

void slip_into_next_biome(Run& run) {
  go_to_next_biome(run);
  // Changing at once leaves update_biome no difference to announce.
  change_biome(run);
}

void choose_music(const Run& run) {
  if (is_inside(run)) return play(run.visit->interior->music);
  play(boss_alive(run) ? Music::boss : run.world->ground.look().music);
}
