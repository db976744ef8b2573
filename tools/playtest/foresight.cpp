#include "playtest/foresight.h"

#include <vector>

#include "content/species.h"
#include "engine/random.h"
#include "playtest/errand.h"
#include "run/camera.h"
#include "run/combat/warning.h"
#include "run/enemies/enemy.h"
#include "run/enemies/enemy_shots.h"
#include "run/enemies/touch.h"
#include "run/moves/casts.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/world/terrain.h"

namespace {

constexpr float STEP_SECONDS = 0.15f;
constexpr int STEPS_TO_TURN = 3, STEPS = 13;  // one change of direction is simulated
// Pixels around a marked area: each counts as half a hit.
constexpr float NARROW_MARGIN = 9, WIDE_MARGIN = 24;
constexpr float MISSILE_REACH = 23;  // pixels
constexpr float CROWD_PUSH = 7;      // pixels that a crowd may push someone farther
// Points for losing all health, for a defeat, and for a second with an enemy in reach.
constexpr float HARM_POINTS = 90, DEATH_POINTS = 200, STRIKE_POINTS = 14;
constexpr float DEADLY_HARM = 0.9f;  // share of the health that is left
constexpr float MAP_REACH = 900;     // pixels: as far as the minimap shows creatures

// An enemy with contact damage.
struct Foe {
  Vec2 at;
  float speed, radius, harm;  // share of the player's health
  float kept_distance;        // from the player
  float lead_seconds;         // by which it predicts the player's position
  float touch_wait;           // seconds until it can hurt
  bool boss;
};
// A telegraphed attack.
struct Blow {
  Area area;
  float delay, harm;  // seconds; share of the health
};
struct Missile {
  Vec2 at, velocity;
  float harm;
};

struct Sight {
  std::vector<Foe> foes;
  std::vector<Blow> blows;
  std::vector<Missile> missiles;
  float strikes = 0;  // reach of the active moves
};

float reach(const Run& run) {
  float least = 300;
  for (const PlayerMove* move : active_group(run))
    if (row_of(move->id).kind != MoveKind::buff) least = std::min(least, strikes_from(run, *move));
  return least;
}

Foe foe_of(const Run& run, const Enemy& enemy, double health) {
  const Ailments& a = enemy.ailments;
  return {.at = enemy.body.at,
          .speed = a.helpless() ? 0 : enemy.speed * (1 - a.slow),
          .radius = enemy.body.radius + run.player->body.radius,
          .harm = float(double(damage_now(enemy)) / health),
          .kept_distance = keeps_distance(enemy.def.behaviour) ? 0.8f * enemy.def.range : 0,
          .lead_seconds = enemy.def.behaviour == Behaviour::runner ? 1.4f : 0,
          .touch_wait = std::max(enemy.touch_wait, enemy.appear_t),
          .boss = enemy.boss};
}

// Creatures are also visible on the minimap, attacks only on the screen.
Sight look(const Run& run) {
  const double health = run.player->health.hp() / double(1 - damage_reduction(run));
  const Vec2 here = run.player->body.at;
  const Rect seen = in_sight(run);
  Sight sight;
  sight.strikes = 0.9f * reach(run);
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.damage > 0 && distance(enemy.body.at, here) < MAP_REACH)
      sight.foes.push_back(foe_of(run, enemy, health));
  });
  run.warnings->all.each([&](const Warning& w) {
    if (w.ally_damage <= 0)
      sight.blows.push_back({w.area, w.delay - w.age, float(double(w.harm.amount) / health)});
  });
  run.enemy_shots->flying.each([&](const EnemyShot& shot) {
    if (seen.has(shot.at))
      sight.missiles.push_back({shot.at, shot.velocity, float(double(shot.damage) / health)});
  });
  return sight;
}

// Simulates a walk: its damage, and how many enemies can be hit meanwhile.
struct Walker {
  const Run& run;
  const Sight& sight;
  const Errand& errand;
  std::vector<Foe> foes;  // they come along
  Vec2 at, before = {}, velocity = {};
  float t = 0, safe = 0;  // seconds on the way, and until something can hurt again
  float harm = 0;         // share of its health
  float strikes = 0;      // seconds with an enemy in reach; a crowd counts more
  float misses = 1e9f;  // the least distance in pixels to its waypoint; later ones count as farther

  void suffer(float share) {
    if (safe > 0) return;
    harm += share;
    safe = HIT_PROTECTION;
  }

  void meet_foes() {
    constexpr int MAX_COUNTED = 9;
    int reached = 0;
    for (Foe& foe : foes) {
      Vec2 to = at - foe.at;
      float far = length(to), ahead = std::min(foe.lead_seconds, far / std::max(60.f, foe.speed));
      if (far > std::max(foe.radius, foe.kept_distance))
        foe.at += direction(to + velocity * ahead) * std::min(foe.speed * STEP_SECONDS, far);
      foe.touch_wait -= STEP_SECONDS;
      reached += far < sight.strikes;
      if (far > foe.radius + CROWD_PUSH || foe.touch_wait > 0) continue;
      suffer(foe.harm);
      foe.touch_wait = TOUCH_INTERVAL;
    }
    strikes += std::sqrt(float(std::min(reached, MAX_COUNTED))) * STEP_SECONDS;
  }

  // The invulnerable moments after a hit are ignored here, because they can't be relied on.
  void meet_blows() {
    for (const Blow& blow : sight.blows) {
      if (blow.delay <= t - STEP_SECONDS || blow.delay > t) continue;
      Vec2 then = mix(before, at, (blow.delay - t + STEP_SECONDS) / STEP_SECONDS);
      for (float room : {NARROW_MARGIN, WIDE_MARGIN})
        if (blow.area.has(then, room)) harm += blow.harm / 2;
    }
  }

  void meet_missiles() {
    for (const Missile& one : sight.missiles) {
      Vec2 now = one.at + one.velocity * t, then = now - one.velocity * STEP_SECONDS;
      if (distance_to_segment({}, then - before, now - at) < MISSILE_REACH) suffer(one.harm);
    }
  }

  void go(int way, int steps) {
    const float radius = run.player->body.radius * BODY_SHARE;
    velocity = way == STAND_STILL ? Vec2{} : from_angle(PI / 4 * float(way)) * walking_speed(run);
    for (int i = 0; i < steps; ++i) {
      t += STEP_SECONDS;
      safe -= STEP_SECONDS;
      before = at;
      if (way != STAND_STILL) at = walk(run, at, velocity * STEP_SECONDS, radius);
      misses = std::min(misses, distance(errand.next, at) + 40 * t);
      meet_foes();
      meet_blows();
      meet_missiles();
    }
  }
};

// Rates the final position: away from crowds, but with enemies in reach.
float worth(const Sight& sight, const std::vector<Foe>& foes, Vec2 at) {
  constexpr float CROWD_REACH = 200, MAX_DISTANCE = 900;
  float sum = 0, target = MAX_DISTANCE;
  for (const Foe& foe : foes) {
    float far = distance(foe.at, at), near = std::max(0.f, 1 - far / CROWD_REACH);
    sum -= (foe.boss ? 140 : 50) * std::min(1.f, foe.harm) * near * near;
    target = std::min(target, far);
  }
  return sum - std::max(0.f, target - sight.strikes) / 10;
}

float value_of_way(const Run& run, const Sight& sight, const Errand& errand, int first, int then) {
  Walker walker{run, sight, errand, sight.foes, run.player->body.at};
  walker.safe = run.player->invuln;
  walker.go(first, STEPS_TO_TURN);
  walker.go(then, STEPS - STEPS_TO_TURN);
  float detour = errand.worth > 0 ? walker.misses / 8 : 0;
  float courage = std::clamp(1.5f * float(run.player->health.share()), 0.3f, 1.f);
  return worth(sight, walker.foes, walker.at) - detour + courage * STRIKE_POINTS * walker.strikes -
         HARM_POINTS * walker.harm - (walker.harm > DEADLY_HARM ? DEATH_POINTS : 0);
}

}  // namespace

float strikes_from(const Run& run, const PlayerMove& move) {
  using enum MoveKind;
  auto of = [&](Num which) { return number(run, move, which); };
  switch (row_of(move.id).kind) {
    case aura:
    case trail:
    case mine:
    case orbit:
      return of(Num::radius) + of(Num::size);
    case projectile:
    case nova:
      return std::min(reach_of(run, move), of(Num::speed) * of(Num::life));
    case turret:
      return of(Num::range);
    default:
      return reach_of(run, move);
  }
}

int best_way(const Run& run, const Errand& errand, int current, float error, Random& random) {
  constexpr float SAME_WAY_POINTS = 2;
  const Sight sight = look(run);
  int best = STAND_STILL;
  float most = value_of_way(run, sight, errand, STAND_STILL, STAND_STILL);
  for (int way = 0; way < 8; ++way) {
    const float seems = random.range(0, error) + (way == current ? SAME_WAY_POINTS : 0);
    for (int turn = -2; turn <= 2; ++turn) {
      float value = value_of_way(run, sight, errand, way, (way + turn + 8) % 8) + seems;
      if (value <= most) continue;
      best = way;
      most = value;
    }
  }
  return best;
}
