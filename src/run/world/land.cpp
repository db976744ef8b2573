/*
 * Works out which biome is due and changes the ground to it. update_land compares it with the
 * current one; on a difference it sets the ground, spares the player from liquids for a moment and
 * announces the land.
 */
#include "run/world/land.h"

#include "kit/language.h"
#include "kit/sounds.h"
#include "run/enemies/spawner.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/visits/visit.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

constexpr int SEEDS = 100000;   // different lands
constexpr float SPARED = 1.5f;  // seconds in a new liquid before it hurts

int biome_now(const Run& run) {
  const ModeRow& mode = mode_of(run);
  // With a land time of 300, a run time of 650 and an offset of 1 this is 1 + 2 = 3. With a land
  // time of 0 the offset alone decides.
  return run.land->biome_offset +
         (mode.land_time > 0 ? int(run.run_time / double(mode.land_time)) : 0);
}

void change_land(Run& run) {
  Land& land = *run.land;
  land.biome = biome_now(run);
  land.liquid_t = SPARED;
  run.world->ground.set_biome(land.biome);
}

void announce_land(Run& run) {
  play(Sfx::biome);
  say(run, "— " + std::string(t(run.world->ground.look().name)) + " —", 3);
  run.particles->ring(run.player->body.at, 10, 520, {}, 0.7f);
}

}  // namespace

void begin_land(Run& run, int biome) {
  run.world = std::make_unique<World>(run.rng.below(SEEDS));
  run.land->biome_offset = run.land->biome = biome;
  run.world->ground.set_biome(biome, true);
  run.world->fill(run.player->body.at);
}

void update_land(Run& run) {
  if (run.land->biome == biome_now(run)) return;
  change_land(run);
  announce_land(run);
}

// Moves just the offset. The next update_land sees the difference, changes the land and announces
// it.
void go_to_next_land(Run& run) {
  ++run.land->biome_offset;
}

// Changes the land at once, so update_land finds no difference and stays silent.
void slip_into_next_land(Run& run) {
  go_to_next_land(run);
  change_land(run);
}

void choose_music(const Run& run) {
  if (is_inside(run)) return play(run.visit->interior->music);
  constexpr Music OF_LAND[] = {Music::forest, Music::cave, Music::volcano};
  play(boss_alive(run) ? Music::boss : OF_LAND[run.land->biome % 3]);
}
