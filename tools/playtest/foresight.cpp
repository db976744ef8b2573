#include "playtest/foresight.h"

#include <vector>

#include "content/species.h"
#include "engine/random.h"
#include "playtest/errand.h"
#include "run/camera.h"
#include "run/combat/warning.h"
#include "run/enemies/enemy.h"
#include "run/enemies/enemy_shots.h"
#include "run/moves/casts.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/world/terrain.h"

namespace {

constexpr float STEP = 0.15f;         // seconds
constexpr int TURNS = 3, STEPS = 13;  // one change of direction is simulated
constexpr float SAFE_AFTER_HIT = 0.45f, TOUCHES_EVERY = 0.55f;
constexpr float CLOSE = 9,
                CAREFUL = 24;  // distances in pixels from the marked area that count as half a hit
constexpr float HIT = 23;      // distance in pixels at which a projectile hits
constexpr float ELBOWS = 7;    // pixels that a crowd may push someone farther
// Points for losing all health, for a defeat, and for a second with an enemy in reach.
constexpr float HARM = 90, DEATH = 200, STRIKES = 14;
constexpr float DEADLY = 0.9f;
constexpr float MAP = 900;  // pixels: as far as the minimap shows creatures

// An enemy with contact damage.
struct Foe {
  Vec2 at;
  float speed, radius, harm;  // share of the player's health
  float keeps;                // its preferred distance
  float leads;                // seconds by which it predicts the player's position
  float waits;                // seconds until it can hurt
  bool boss;
};
// A telegraphed attack.
struct Blow {
  Area area;
  float in, harm;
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
          .harm = float(double(enemy.damage) / health),
          .keeps = keeps_distance(enemy.def.behaviour) ? 0.8f * enemy.def.range : 0,
          .leads = enemy.def.behaviour == Behaviour::runner ? 1.4f : 0,
          .waits = std::max(enemy.touch_wait, enemy.appear_t),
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
    if (enemy.damage > 0 && distance(enemy.body.at, here) < MAP)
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
    safe = SAFE_AFTER_HIT;
  }

  void meet_foes() {
    constexpr int MOST = 9;
    int reached = 0;
    for (Foe& foe : foes) {
      Vec2 to = at - foe.at;
      float far = length(to), ahead = std::min(foe.leads, far / std::max(60.f, foe.speed));
      if (far > std::max(foe.radius, foe.keeps))
        foe.at += direction(to + velocity * ahead) * std::min(foe.speed * STEP, far);
      foe.waits -= STEP;
      reached += far < sight.strikes;
      if (far > foe.radius + ELBOWS || foe.waits > 0) continue;
      suffer(foe.harm);
      foe.waits = TOUCHES_EVERY;
    }
    strikes += std::sqrt(float(std::min(reached, MOST))) * STEP;
  }

  // The invulnerable moments after a hit are ignored here, because they can't be relied on.
  void meet_blows() {
    for (const Blow& blow : sight.blows) {
      if (blow.in <= t - STEP || blow.in > t) continue;
      Vec2 then = mix(before, at, (blow.in - t + STEP) / STEP);
      for (float room : {CLOSE, CAREFUL})
        if (blow.area.has(then, room)) harm += blow.harm / 2;
    }
  }

  void meet_missiles() {
    for (const Missile& one : sight.missiles) {
      Vec2 now = one.at + one.velocity * t, then = now - one.velocity * STEP;
      if (distance_to_segment({}, then - before, now - at) < HIT) suffer(one.harm);
    }
  }

  void go(int way, int steps) {
    const float radius = run.player->body.radius * BODY_SHARE;
    velocity = way == STAND_STILL ? Vec2{} : from_angle(PI / 4 * float(way)) * walking_speed(run);
    for (int i = 0; i < steps; ++i) {
      t += STEP;
      safe -= STEP;
      before = at;
      if (way != STAND_STILL) at = walk(run, at, velocity * STEP, radius);
      misses = std::min(misses, distance(errand.next, at) + 40 * t);
      meet_foes();
      meet_blows();
      meet_missiles();
    }
  }
};

// Rates the final position: away from crowds, but with enemies in reach.
float worth(const Sight& sight, const std::vector<Foe>& foes, Vec2 at) {
  constexpr float CROWD = 200, FAR = 900;
  float sum = 0, target = FAR;
  for (const Foe& foe : foes) {
    float far = distance(foe.at, at), near = std::max(0.f, 1 - far / CROWD);
    sum -= (foe.boss ? 140 : 50) * std::min(1.f, foe.harm) * near * near;
    target = std::min(target, far);
  }
  return sum - std::max(0.f, target - sight.strikes) / 10;
}

float value_of_way(const Run& run, const Sight& sight, const Errand& errand, int first, int then) {
  Walker walker{run, sight, errand, sight.foes, run.player->body.at};
  walker.safe = run.player->invuln;
  walker.go(first, TURNS);
  walker.go(then, STEPS - TURNS);
  float detour = errand.worth > 0 ? walker.misses / 8 : 0;
  float courage = std::clamp(1.5f * float(run.player->health.share()), 0.3f, 1.f);
  return worth(sight, walker.foes, walker.at) - detour + courage * STRIKES * walker.strikes -
         HARM * walker.harm - (walker.harm > DEADLY ? DEATH : 0);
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
  constexpr float GOES_ON = 2;
  const Sight sight = look(run);
  int best = STAND_STILL;
  float most = value_of_way(run, sight, errand, STAND_STILL, STAND_STILL);
  for (int way = 0; way < 8; ++way) {
    const float seems = random.range(0, error) + (way == current ? GOES_ON : 0);
    for (int turn = -2; turn <= 2; ++turn) {
      float value = value_of_way(run, sight, errand, way, (way + turn + 8) % 8) + seems;
      if (value <= most) continue;
      best = way;
      most = value;
    }
  }
  return best;
}
