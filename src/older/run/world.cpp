/*
 * Keeps the chunks around the player in existence and answers what the ground does at a place.
 * update_world makes and deletes chunks when the player enters another one. The queries look only
 * at chunks that exist, in the three by three around the place, so far from the player they find
 * neither obstacles nor liquid. begin_world must come first, as it sets the seed that chunks are
 * made from.
 */
#include "older/run/world.h"

#include "older/run/hits.h"
#include "older/run/make_chunk.h"
#include "older/run/player.h"
#include "older/run/scene.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"

namespace older {

namespace {

// Keeping one ring more than is made stops chunks from being deleted and made again when the
// player walks to and fro over a border. 25 are made around the player, and up to 49 are kept.
constexpr int MADE_AROUND = 2, KEPT_AROUND = 3;  // chunks around the player's
constexpr double LAVA_START = 720;               // seconds of the run
constexpr float MIN_LAVA_DISTANCE = 1600;        // world pixels from where the run began
constexpr Colour LAVA{0xff7b3d};

bool may_have_lava(const Scene& scene, World::Spot spot) {
  // Measured from the chunk's middle, hence the halves. The answer is used when a chunk is made,
  // so one that already exists gets no lava when the time comes.
  const Vec2 middle = Vec2{float(spot.first) + 0.5f, float(spot.second) + 0.5f} * CHUNK_SIDE;
  return length(middle) > MIN_LAVA_DISTANCE && scene.run.run_time >= LAVA_START;
}

int chunks_between(World::Spot a, World::Spot b) {
  // The larger of both differences, so equal distances form square rings: from (0, 0) to (2, 3) is
  // 3.
  return std::max(std::abs(a.first - b.first), std::abs(a.second - b.second));
}

bool is_taken(const World& world, Vec2 at, float radius) {
  // push_out returns the very same position if nothing overlaps, which makes the exact comparison
  // valid.
  return push_out(world, at, radius) != at || liquid_at(world, at) == Liquid::lava;
}

}  // namespace

World::Spot chunk_at(Vec2 at) {
  // Rounds down rather than towards zero. Otherwise the chunks left and right of zero would both
  // be number 0.
  return {int(std::floor(at.x / CHUNK_SIDE)), int(std::floor(at.y / CHUNK_SIDE))};
}

void begin_world(Scene& scene) {
  scene.world.seed = scene.run.rng.below(100000);
  update_world(scene);
}

void update_world(Scene& scene) {
  World& world = scene.world;
  const World::Spot here = chunk_at(scene.run.player->body.at);
  // An empty centre equals no spot, so the first call for a new world always generates.
  if (here == world.centre) return;
  world.centre = here;
  for (int x = here.first - MADE_AROUND; x <= here.first + MADE_AROUND; ++x)
    for (int y = here.second - MADE_AROUND; y <= here.second + MADE_AROUND; ++y)
      if (const World::Spot spot{x, y}; !world.chunks.contains(spot))
        world.chunks.emplace(spot, make_chunk(spot, world.seed, may_have_lava(scene, spot)));
  std::erase_if(world.chunks,
                [&](const auto& chunk) { return chunks_between(chunk.first, here) > KEPT_AROUND; });
}

Vec2 push_out(const World& world, Vec2 at, float radius) {
  each_chunk_near(world, at, [&](const Chunk& chunk) {
    for (const Prop& prop : chunk.props) {
      const float room = prop.radius + radius;
      // Compares squares to spare a root. Merely touching doesn't count as overlapping.
      if (!prop.is_solid() || distance2(at, prop.at) >= room * room) continue;
      const Vec2 way = at - prop.at;
      // On the very middle of a prop there is no direction to push in, so right is taken. Later
      // props see the moved position, but one pass is made, so the last push can lead back into an
      // earlier prop.
      at = prop.at + (length2(way) < 0.0001f ? Vec2{1, 0} : direction(way)) * room;
    }
  });
  return at;
}

Liquid liquid_at(const World& world, Vec2 at) {
  Liquid found = Liquid::none;
  each_chunk_near(world, at, [&](const Chunk& chunk) {
    for (const Pond& pond : chunk.ponds)
      if (found == Liquid::none && pond.has(at)) found = pond.liquid;
  });
  return found;
}

Vec2 free_spot(Scene& scene, Vec2 near, float radius) {
  constexpr int MAX_TRIES = 10;
  Random& chance = scene.run.rng;
  Vec2 at = near;
  for (int i = 0; i < MAX_TRIES && is_taken(scene.world, at, radius); ++i)
    at = near + chance.in_ring(40, 170);
  // The last try hasn't been tested by the loop. If it is taken too, the wanted place is returned
  // although it is occupied.
  return is_taken(scene.world, at, radius) ? near : at;
}

float ground_of_player(Scene& scene, float dt) {
  constexpr float LAVA_INTERVAL = 0.5f;
  const Player& p = *scene.run.player;
  const Species& species = *p.body.species;
  const Liquid liquid = liquid_at(scene.world, p.body.at);
  // Flying players ignore both liquids; flying enemies are spared by water alone.
  if (liquid == Liquid::none || species.has(Type::flying)) return 1;
  if (liquid == Liquid::water) return species.has(Type::water) ? 1 : 0.72f;
  if (species.has(Type::fire)) return 1;
  // The timer runs only while the player stands in lava. A burn costs 3.5 at 100 maximum health,
  // and 3 at 50, where the share would be 1.75.
  if (timer_fires(scene.world.lava_t, LAVA_INTERVAL, dt))
    hurt_player(scene, {.amount = std::max(3.f, 0.035f * float(p.health.max())),
                        .ignores_invulnerability = true});
  return 0.85f;
}

float ground_of_enemy(Scene& scene, Enemy& enemy, float dt) {
  constexpr float LAVA_INTERVAL = 0.6f;
  const Species& species = *enemy.def.species;
  const Liquid liquid = liquid_at(scene.world, enemy.body.at);
  if (liquid == Liquid::none) return 1;
  if (liquid == Liquid::water)
    return species.has(Type::water) || species.has(Type::flying) ? 1 : 0.55f;
  if (species.has(Type::fire)) return 1;
  // Each enemy has its own timer, as many can burn at once. At 100 maximum health a burn costs 10.
  if (timer_fires(enemy.lava_wait, LAVA_INTERVAL, dt))
    hurt_enemy(scene, enemy, {.amount = 6 + 0.04 * enemy.health.max(), .colour = LAVA});
  return 0.8f;
}

}  // namespace older
