/*
 * Casts the front move of the active group whenever its wait is over. `update_casts` counts the
 * wait down and holds aimed moves back until the target is in reach; `fire` then sets the
 * cooldown, starts animation and sound, and calls the function that `FIRINGS` has for the kind.
 * Those functions get a `Volley` with the player's position and aim, and either launch shots,
 * strike enemies at once or add fields to the ground. Orbiting moves leave this path early and are
 * updated each time instead.
 */
#include "older/run/casts.h"

#include "content/enum_array.h"
#include "kit/sounds.h"
#include "older/run/fields.h"
#include "older/run/hits.h"
#include "older/run/scene.h"
#include "older/run/shots.h"
#include "run/camera.h"
#include "run/combat/orbit.h"
#include "run/combat/struck.h"
#include "run/combat/targets.h"
#include "run/enemies/enemy.h"
#include "run/moves/casts.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "stage/particles.h"

namespace older {

namespace {

using enum MoveKind;

// These wait for a target in reach; the other kinds are cast without one.
constexpr EnumSet<MoveKind> AIMED_KINDS{melee, MoveKind::beam, projectile, boomerang,
                                        chain, meteor,         dash,       cone};

// A kind in neither set, such as a beam or projectile, gets the shooting clip.
Clip clip_of(MoveKind kind) {
  constexpr EnumSet<MoveKind> CLOSE_KINDS{melee, nova, dash},
      SLOW_KINDS{aura, buff, orbit, mine, meteor, turret};
  return CLOSE_KINDS.has(kind) ? Clip::attack : SLOW_KINDS.has(kind) ? Clip::charge : Clip::shoot;
}

// One cast of a move. Missing numbers have the usual defaults.
struct Volley {
  Scene& scene;
  PlayerMove& move;
  Vec2 from;
  float aim, radius;  // the player's: its angle, and that of its body

  // Zero means missing, so a move can't ask for a real zero where the usual value is another.
  float number(Num which, float usual = 0) const {
    const float own = move.numbers[which];
    return own != 0 ? own : usual;
  }
  // The fraction is cut off before the minimum applies: with `count(3, 8)`, a missing number gives
  // 8 and 2.9 gives 3.
  int count(int least, int usual) const {
    return std::max(least, int(number(Num::count, float(usual))));
  }
  Random& chance() const { return scene.run.rng; }
  Particles& looks() const { return *scene.run.particles; }
  Colour colour() const { return colour_of(row_of(move.id).type); }
  MoveLook look() const { return look_of(row_of(move.id).type); }
};

// Hits all enemies for which `is_struck(enemy)` is true, and pushes them `along`, or away from the
// player.
template <class Test>
void strike_those(const Volley& v, Test is_struck, Vec2 along = {}) {
  // Built once per cast, so that all enemies it strikes get the same blow.
  const Blow blow = blow_of(v.scene, v.move);
  v.scene.run.enemies->alive.each([&](Enemy& enemy) {
    if (is_struck(enemy))
      strike(v.scene, enemy, blow, along != Vec2{} ? along : enemy.body.at - v.from);
  });
}

// ---- What flies

void fire_shot(const Volley& v, float angle, float ahead, float speed, float life) {
  const Vec2 way = from_angle(angle);
  launch(v.scene, v.move, v.from + way * ahead, way * speed, life, int(v.number(Num::pierce)));
}

void fire_projectiles(const Volley& v) {
  const int n = v.count(1, 1);
  for (int i = 0; i < n; ++i) {
    // The fan widens with the count: three shots with a spread of 0.2 cover 0.6 radians, at -0.3,
    // 0 and 0.3. A single shot flies straight, which also avoids dividing by zero.
    const float aside =
        n == 1 ? 0 : (float(i) / float(n - 1) - 0.5f) * v.number(Num::spread) * float(n);
    fire_shot(v, v.aim + aside + v.chance().range(-0.03f, 0.03f), 3, v.number(Num::speed),
              v.number(Num::life, 1.4f));
  }
}

void fire_nova(const Volley& v) {
  const int n = v.count(3, 8);
  // Spaced evenly over the full circle, whatever the aim: eight shots are 45 degrees apart before
  // the jitter.
  for (int i = 0; i < n; ++i)
    fire_shot(v, TAU * float(i) / float(n) + v.chance().range(-0.06f, 0.06f), 3,
              v.number(Num::speed), v.number(Num::life, 1.2f));
  v.looks().ring(v.from, v.radius, 4 * v.radius, v.colour());
}

void fire_cone(const Volley& v) {
  // At least two, as the angle is divided by `n - 1`.
  const int n = v.count(2, 5);
  for (int i = 0; i < n; ++i) {
    // Here the arc is the whole width, whatever the count: five shots over 0.9 radians start from
    // -0.45, -0.225, 0, 0.225 and 0.45.
    const float aside = (float(i) / float(n - 1) - 0.5f) * v.number(Num::arc, 0.9f);
    const float life = v.number(Num::life, 0.5f) * v.chance().range(0.85f, 1.05f);
    const float speed = v.number(Num::speed) * v.chance().range(0.85f, 1.1f);
    fire_shot(v, v.aim + aside + v.chance().range(-0.05f, 0.05f), 4, speed, life);
  }
}

void throw_boomerangs(const Volley& v) {
  constexpr int PIERCE_ALL = 999;
  const int n = v.count(1, 1);
  // `out` is the time to cover the radius: 300 pixels at a speed of 400 take 0.75 seconds, which
  // gives a life of 4 * 0.75 + 1.5 = 4.5 to leave time for the way back. The minimum of 1 prevents
  // a division by zero.
  const float speed = v.number(Num::speed), out = v.number(Num::radius) / std::max(1.f, speed);
  for (int i = 0; i < n; ++i) {
    // The fan stops widening at three, so with the usual spread five boomerangs also share 1.5
    // radians.
    const float aside = n == 1 ? 0
                               : (float(i) / float(n - 1) - 0.5f) * v.number(Num::spread, 0.5f) *
                                     float(std::min(n, 3));
    Shot& shot = launch(v.scene, v.move, v.from, from_angle(v.aim + aside) * speed, 4 * out + 1.5f,
                        PIERCE_ALL);
    shot.return_after = out;
    shot.return_speed = 1.1f * speed;
  }
}

// ---- What strikes at once

void strike_in_front(const Volley& v) {
  const float reach = v.number(Num::radius), arc = std::min(TAU, v.number(Num::arc, 1.6f));
  v.looks().slash(v.from, v.aim, reach, arc, v.look());
  strike_those(v, [&](const Enemy& enemy) {
    return sector(v.from, v.aim, reach, arc).has(enemy.body.at, enemy.body.radius / 2);
  });
}

// Pushes along the beam instead of away from the player, so enemies beside its axis aren't driven
// sideways.
void fire_beam(const Volley& v) {
  const float length = v.number(Num::radius), width = v.number(Num::width, 30);
  v.looks().beam(v.from, v.aim, length, width, v.colour());
  shake(v.scene.run, 1.5f);
  strike_those(
      v,
      [&](const Enemy& enemy) {
        return strip(v.from, v.aim, length, width).has(enemy.body.at, enemy.body.radius);
      },
      from_angle(v.aim));
}

void burst_out(const Volley& v) {
  const float reach = v.number(Num::radius);
  v.looks().ring(v.from, reach / 2, reach, v.colour(), 0.28f);
  strike_those(v, [&](const Enemy& enemy) {
    // Half the body counts: with a reach of 100, an enemy of radius 20 is struck up to a distance
    // of 110.
    return distance(enemy.body.at, v.from) <= reach + enemy.body.radius / 2;
  });
}

// Each cast renews the duration of the whole stack. Healing moves only show a ring here.
void strengthen(const Volley& v) {
  v.looks().ring(v.from, 2.4f * v.radius, 1.1f * v.radius, v.colour(), 0.35f);
  const Buff kind = row_of(v.move.id).buff;
  // Relies on the order of `Buff`: `heal` and whatever follows it end here.
  if (kind >= Buff::heal) return;
  const float duration = v.number(Num::dur);
  add_buff(v.scene.run, kind, v.number(Num::amount), duration, int(v.number(Num::stacks)));
  for (float& left : v.scene.run.player->buffs[kind].left) left = duration;
}

// Goes from enemy to enemy, each time to the nearest one not yet struck, until the count is used
// up or none is in reach.
void strike_in_a_row(const Volley& v) {
  constexpr float FIRST_REACH = 280, DAMAGE_FACTOR = 0.85f;  // pixels; from one enemy to the next
  Run& run = v.scene.run;
  Struck struck;
  Blow blow = blow_of(v.scene, v.move);
  const float usual = blow.damage;
  float strength = 1;
  // `SHOT_HEIGHT` is added again when the beam is drawn, so the first beam starts exactly at
  // `v.from`.
  Vec2 from = v.from - Vec2{0, SHOT_HEIGHT};
  Enemy* link = nearest(run, v.from, FIRST_REACH);
  for (int left = v.count(1, 1); link && left > 0; --left) {
    struck.add(run.enemies->alive.handle(*link));
    // Position and ailments are read before the strike, so what it does to the enemy can't
    // influence this hit or the search for the next.
    const Vec2 to = link->body.body(), foot = link->body.at;
    v.looks().beam(from + Vec2{0, SHOT_HEIGHT}, angle(to - from), distance(from, to), 5,
                   v.colour());
    const bool suffers = link->ailments.suffers();
    // Computed from `usual` each time, so the bonus against one suffering enemy isn't passed on.
    // Without it, 100 damage becomes 100, 85, 72.25.
    blow.damage = usual * strength * (suffers ? v.number(Num::malice, 1) : 1);
    strike(v.scene, *link, blow, to - from);
    strength *= DAMAGE_FACTOR;
    from = to;
    // `struck` keeps the chain from returning to an enemy; null ends the loop.
    link = nearest(run, foot, v.number(Num::radius, 140), &struck);
  }
  shake(run, 1);
}

void rush(const Volley& v) {
  constexpr float RING_GAP = 22;  // pixels
  const float far = v.number(Num::radius), width = v.number(Num::width, 34);
  const Vec2 way = from_angle(v.aim), to = v.from + way * far;
  // The player is at the far end at once. `v.from` is a copy and still holds the start, which the
  // rings and the strike along the way need.
  v.scene.run.player->body.at = to;
  for (float gone = 0; gone <= far; gone += RING_GAP)
    v.looks().ring(v.from + way * gone, 10, 4, v.colour(), 0.22f);
  v.looks().slash(to, v.aim, 34, 2.2f, v.look());
  // `fire` has already passed on the move's own number; this call supplies 0.3 seconds where it is
  // missing.
  protect(v.scene.run, v.number(Num::iframes, 0.3f));
  shake(v.scene.run, 3);
  strike_those(
      v,
      [&](const Enemy& enemy) {
        return distance_to_segment(enemy.body.at, v.from, to) <= width / 2 + enemy.body.radius;
      },
      way);
}

// ---- What lies on the ground

void lay_mines(const Volley& v) {
  const int n = v.count(1, 1);
  for (int i = 0; i < n; ++i) {
    // A single mine lies right at the player's place; several are scattered 18 to 46 pixels away,
    // slightly flattened in height.
    const float far = n == 1 ? 0 : v.chance().range(18, 46);
    const Vec2 way = from_angle(v.chance().range(0, TAU)) * far;
    add_field(v.scene, FieldKind::mine, v.move, v.from + Vec2{way.x, 0.8f * way.y}).life =
        v.number(Num::dur, 7);
  }
  // The limit grows with the count: 6 for one mine a cast, 10 for three.
  keep_fields(v.scene, FieldKind::mine, 4 + 2 * n);
}

void call_meteors(const Volley& v) {
  constexpr float REACH = 340, METEOR_INTERVAL = 0.09f;  // pixels; seconds
  const Targets targets = some(v.scene.run, v.count(1, 1), v.from, REACH);
  // The full number falls even if fewer targets were found. The surplus comes down around the
  // player, with a much wider scatter than the aimed ones.
  for (int i = 0; i < v.count(1, 1); ++i) {
    const bool aimed = i < targets.count;
    const Vec2 wide = aimed ? Vec2{8, 6} : Vec2{140, 110};
    const Vec2 aside{v.chance().range(-wide.x, wide.x), v.chance().range(-wide.y, wide.y)};
    MoveField& rock = add_field(v.scene, FieldKind::meteor, v.move,
                                (aimed ? targets[i].body.at : v.from) + aside);
    // Negative ages stagger the rocks: the third starts at -0.18 and so reaches its life of zero
    // 0.18 seconds after the first.
    rock.age = -METEOR_INTERVAL * float(i);
    rock.life = 0;
  }
}

void plant_turret(const Volley& v) {
  // Behind the player: opposite to the aim, give or take 0.6 radians.
  const Vec2 way = from_angle(v.aim + PI + v.chance().range(-0.6f, 0.6f));
  MoveField& turret =
      add_field(v.scene, FieldKind::turret, v.move, v.from + Vec2{26 * way.x, 20 * way.y});
  turret.life = v.number(Num::dur, 6);
  turret.attack_t = 0.3f;
  keep_fields(v.scene, FieldKind::turret, v.count(1, 1));
  v.looks().ring(turret.at, 4, 30, v.colour());
}

void leave_trail(const Volley& v) {
  // Patches may overlap only a little, so standing still doesn't pile them up. The cooldown has
  // been set by then, even if nothing is laid.
  if (has_fresh_patch(v.scene, v.from, 0.9f * v.number(Num::radius))) return;
  add_field(v.scene, FieldKind::patch, v.move, v.from).life = v.number(Num::dur, 3);
  keep_fields(v.scene, FieldKind::patch, 18);
}

void nothing(const Volley&) {}  // orbs circle by themselves

using Firing = void (*)(const Volley&);
// `fire` calls the entry without a check, so a new kind needs one here, even if it does nothing.
constexpr EnumArray<MoveKind, Firing, MOVE_KINDS> FIRINGS =
    by_id<MoveKind, Firing>({{melee, strike_in_front},
                             {projectile, fire_projectiles},
                             {aura, burst_out},
                             {nova, fire_nova},
                             {MoveKind::beam, fire_beam},
                             {dash, rush},
                             {buff, strengthen},
                             {cone, fire_cone},
                             {boomerang, throw_boomerangs},
                             {meteor, call_meteors},
                             {mine, lay_mines},
                             {orbit, nothing},
                             {trail, leave_trail},
                             {turret, plant_turret},
                             {chain, strike_in_a_row}});

void fire(Scene& scene, PlayerMove& move) {
  constexpr float AIM_SECONDS = 0.35f;
  Run& run = scene.run;
  Player& p = *run.player;
  const Move& row = row_of(move.id);
  const float cooldown = cooldown_of(run, move);
  // Set rather than added, so time by which the last wait was overrun is lost.
  move.wait = cooldown;
  // Trails are exempt from the cost of this item, and below from the attack animation.
  if (auto* prism = item_with(run, &ItemEffects::cast_cost); prism && row.kind != trail)
    sacrifice(run, prism->fx.cast_cost);
  protect(run, move.numbers[Num::iframes]);
  if (row.kind != trail) {
    scene.aim_t = AIM_SECONDS;
    do_attack(p.body, clip_of(row.kind), cooldown, p.aim);
  }
  play_shot(row.kind, row.type);
  // Position, aim and radius are copied for this cast, while scene and move are references and can
  // be changed by it.
  FIRINGS[row.kind]({scene, move, p.body.at, p.aim, p.body.radius});
}

}  // namespace

void update_casts(Scene& scene, float dt) {
  constexpr float RETRY_SECONDS = 0.05f;
  Run& run = scene.run;
  // The active group must hold at least one move. Only its front one is cast and has its wait
  // counted down here.
  PlayerMove& move = *active_group(run).front();
  const MoveKind kind = row_of(move.id).kind;
  if (kind == orbit) return update_orbit(scene, move, dt);
  run.orbit->satellites.clear();  // of a move that is no longer in use
  if ((move.wait -= dt) > 0) return;
  // Out of reach, the cooldown isn't spent; the distance is merely tested again 0.05 seconds
  // later.
  if (AIMED_KINDS.has(kind) && run.player->target_far > reach_of(run, move))
    move.wait = RETRY_SECONDS;
  else
    fire(scene, move);
}

}  // namespace older
