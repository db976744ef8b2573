/*
 * Decides how bodies move, stand and are drawn in the place where the run is. Most functions first
 * ask whether the player is in the room of a visit and hand the question to that room; otherwise
 * run.world answers, which is the endless map or, during a visit without a room, its arena. Houses
 * are a separate obstacle, checked after the world itself. Liquids act through a footing, worked
 * out from the liquid under a body and the types of its species, which gives both damage and a
 * speed factor.
 */
#include "run/world/terrain.h"

#include "kit/language.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/events/map_events.h"
#include "run/floaters.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/day_night.h"
#include "run/world/visit.h"
#include "stage/footing.h"
#include "stage/room.h"
#include "stage/scenery.h"

namespace {

constexpr Colour LAVA{0xff7b3d}, AT_HOME{0x8fe0ff};

// The room that the player is in, if any.
const Room* room(const Run& run) {
  // An arena has no room, so this is null there as well, and the callers go on with run.world,
  // which is the arena at that time.
  return is_inside(run) ? run.visit->room.get() : nullptr;
}

}  // namespace

Vec2 walk(const Run& run, Vec2 from, Vec2 by, float radius) {
  if (const Room* inside = room(run)) return walk(*inside, from, by, radius);
  Vec2 to = run.world->walk(from, by, radius);
  Vec2 outside = push_from_houses(run, to, radius);
  // The push out of a house is walked with collision too, because it may lead straight into a
  // rock.
  return outside == to ? to : run.world->walk(to, outside - to, radius);
}

Vec2 fly(const Run& run, Vec2 from, Vec2 by, float radius) {
  Vec2 to = from + by;
  if (!is_inside(run)) return to;
  if (const Room* inside = room(run)) return keep_within(*inside, to, radius);
  to = run.world->ground.collide(to, radius);
  // A step that would end on stopping ground is cancelled as a whole: the body stays where it was.
  return stops(run.world->ground.terrain(tile_of(to))) ? from : to;
}

Vec2 free_spot(Run& run, Vec2 near, float radius) {
  if (const Room* inside = room(run)) return free_spot(*inside, near, radius);
  // What is pushed out of a house may end in a rock beside it.
  constexpr int TRIES = 10;
  for (int i = 0; i < TRIES; ++i) {
    near = run.world->free_spot(near, radius, run.rng);
    const Vec2 outside = push_from_houses(run, near, radius);
    // A spot that the houses leave unmoved has passed both checks. Otherwise the next try starts
    // from where the houses pushed it.
    if (outside == near) break;
    near = outside;
  }
  return near;
}

bool blocked(const Run& run, Vec2 at, float radius) {
  if (const Room* inside = room(run)) return is_blocked(*inside, at, radius);
  return run.world->is_blocked(at, radius) || !(push_from_houses(run, at, radius) == at);
}

bool wall_between(const Run& run, Vec2 from, Vec2 to) {
  if (const Room* inside = room(run)) return wall_between(*inside, from, to);
  // The line is checked in pieces of a tile at most: 2.5 tiles make 3 steps. The minimum of one
  // avoids a division by zero when both points are equal.
  int steps = std::max(1, int(std::ceil(distance(from, to) / TILE)));
  Vec2 step = (to - from) / float(steps);
  for (int i = 0; i < steps; ++i, from += step)
    if (run.world->ground.wall_between(from, from + step)) return true;
  return false;
}

Liquid liquid_at(const Run& run, Vec2 at) {
  return run.world->ground.liquid_at(at);
}

float apply_terrain(Run& run, float dt) {
  const Player& p = *run.player;
  Footing footing = player_footing(liquid_at(run, p.body.at), p.body.species->types);
  // Compared before at_home is overwritten below, so the text appears on arrival and not in every
  // frame spent there.
  if (footing.at_home && !run.player->at_home)
    float_text(run, p.body.head(20), fill("+%s", t("Velocidad")), AT_HOME, 16);
  run.player->at_home = footing.at_home;
  if (footing.period > 0 && timer_fires(run.player->liquid_t, footing.period, dt)) {
    // The player takes the greater of the two amounts, an enemy their sum. With a maximum health
    // of 200, a share of 0.05 and a fixed 6, that is 10 for the player and 16 for an enemy.
    float share = float(p.health.max()) * footing.share;
    hurt_player(run, {.amount = std::max(footing.fixed, share), .tick = true});
  }
  return footing.speed;
}

// Bosses don't mind the terrain: lava would end a fight in an arena by itself.
float apply_terrain(Run& run, Enemy& enemy, float dt) {
  if (enemy.flying || enemy.boss) return 1;
  Footing footing = enemy_footing(liquid_at(run, enemy.body.at), enemy.def.species->types);
  if (footing.period > 0 && timer_fires(enemy.lava_wait, footing.period, dt)) {
    double share = enemy.health.max() * double(footing.share);
    hurt_enemy(run, enemy, {.amount = double(footing.fixed) + share, .colour = LAVA});
  }
  return footing.speed;
}

void draw_terrain(Canvas& canvas, const Run& run, const Rect& seen) {
  if (const Room* inside = room(run)) return draw_room(canvas, *inside, seen);
  draw_world(canvas, *run.world, seen);
}

void draw_standing(Canvas& canvas, const Run& run, Creature body, bool over_all) {
  body.at = on_pixels(run, canvas, body.at);
  const Room* inside = room(run);
  const Colour own_rim = body.rim;
  if (inside)
    light_up(body, *inside);
  else
    stand_on(body, run.world->ground);
  // A visible rim set by the caller wins over whatever light_up or stand_on has left there.
  if (own_rim.a > 0) body.rim = own_rim;
  draw_creature(canvas, body);
  if (inside && over_all) draw_furniture_before(canvas, *inside, body);
  if (inside) return;
  Look grass;
  grass.tint = tint_of_ground(run, body.at);
  draw_grass_before(canvas, *run.world, body, grass);
  if (!over_all) return;
  draw_trees_before(canvas, *run.world, body);
  draw_houses_before(canvas, run, body);
}
