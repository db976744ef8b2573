// The attack functions of moves without a pattern of their own: one for each kind.

#include <iterator>

#include "content/enum_array.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/fields.h"
#include "run/combat/reach.h"
#include "run/moves/casts.h"
#include "run/player/damage.h"
#include "run/player/pacts.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "stage/particles.h"

namespace {

// Carries out one cast of a move, with one function for each kind, and attack_of hands the caller
// the function to use. A function takes origin, aim, radius and arc from the Cast and the other
// values from the move, either directly from move.numbers or through number(), which also takes
// the run. Some strike at once, while others leave shots or fields behind that go on by
// themselves. None keeps state between casts, so limits on mines, turrets and patches are applied
// to the run's fields after adding.
constexpr float CHAIN_FACTOR = 0.85f;  // on the damage, with every jump

// From -0.5 to 0.5 for the first to the last of a fan.
float place_in_fan(int i, int count) {
  // Three shots get -0.5, 0 and 0.5. A single one gets 0, straight ahead, which also avoids
  // dividing by zero.
  return count < 2 ? 0 : float(i) / float(count - 1) - 0.5f;
}

// Drops the fraction, so 2.9 counts as 2, and never gives less than the least.
int count_of(const Run& run, const PlayerMove& move, int least = 1) {
  return std::max(least, int(number(run, move, Num::count)));
}

void strike_melee(Run& run, const Cast& c) {
  swipe(run, *c.move, c.aim, c.radius, c.arc);
  if (c.move->id != MoveId("normal-crush")) return;
  Colour colour = colour_of(run, *c.move);
  // Only for show: the ring grows to one and a half times the radius given to swipe, which has
  // already dealt the damage.
  run.particles->ring(c.from, 10, 1.5f * c.radius, colour, 0.35f, 5);
  run.particles->burst(c.from, colour, 10, 150);
  shake(run, 5);
}

void strike_beam(Run& run, const Cast& c) {
  beam(run, *c.move, c.aim, c.radius, number(run, *c.move, Num::width));
  if (c.move->id == MoveId("steel-wide-ray"))
    run.particles->ring(c.from - Vec2{0, SHOT_HEIGHT}, 6, 70, {}, 0.25f, 4);
}

void shoot_fan(Run& run, const Cast& c) {
  PlayerMove& move = *c.move;
  int count = count_of(run, move);
  // The fan widens with the number of shots. With a spread of 0.1, three shots cover 0.3 radians
  // and five cover 0.5, so extra shots widen the fan more than they fill it.
  float fan = move.numbers[Num::spread] * float(count);
  for (int i = 0; i < count; ++i) {
    // The small random turn, under 2 degrees either way, keeps volleys from looking identical.
    Vec2 way = from_angle(c.aim + place_in_fan(i, count) * fan + run.rng.range(-0.03f, 0.03f));
    launch(run, move, c.from + way * 3, way * move.numbers[Num::speed], move.numbers[Num::life],
           int(number(run, move, Num::pierce)));
  }
  run.particles->spark(c.ahead(run.player->body.radius) - Vec2{0, SHOT_HEIGHT},
                       colour_of(run, move), from_angle(c.aim), 3);
}

void shoot_nova(Run& run, const Cast& c) {
  PlayerMove& move = *c.move;
  // At least three shots, so that even a weak move spreads around the player.
  int count = count_of(run, move, 3);
  for (int i = 0; i < count; ++i) {
    Vec2 way = from_angle(TAU * float(i) / float(count) + run.rng.range(-0.06f, 0.06f));
    launch(run, move, c.from + way * 3, way * move.numbers[Num::speed], move.numbers[Num::life],
           int(number(run, move, Num::pierce)));
  }
  float radius = run.player->body.radius;
  run.particles->ring(c.from, radius, 4 * radius, colour_of(run, move));
}

void shoot_cone(Run& run, const Cast& c) {
  PlayerMove& move = *c.move;
  // At least two, as a single shot would go straight ahead and leave the arc empty.
  int count = count_of(run, move, 2);
  for (int i = 0; i < count; ++i) {
    // Unlike in shoot_fan, the angle covered is fixed by the arc, so more shots make the cone
    // denser.
    Vec2 way = from_angle(c.aim + place_in_fan(i, count) * c.arc + run.rng.range(-0.05f, 0.05f));
    // Speed and life vary separately, so the shots end at different distances, from about 72% to
    // 115% of the plain range.
    float speed = move.numbers[Num::speed] * run.rng.range(0.85f, 1.1f);
    launch(run, move, c.from + way * 4, way * speed,
           move.numbers[Num::life] * run.rng.range(0.85f, 1.05f),
           int(number(run, move, Num::pierce)));
  }
}

void throw_boomerangs(Run& run, const Cast& c) {
  PlayerMove& move = *c.move;
  int count = count_of(run, move);
  // The time to reach the radius. The floor of 1 guards against dividing by a speed of zero.
  float speed = move.numbers[Num::speed], out = c.radius / std::max(1.f, speed);
  for (int i = 0; i < count; ++i) {
    // The fan stops widening at three: with a spread of 0.2, three or more boomerangs share 0.6
    // radians.
    float aside = place_in_fan(i, count) * move.numbers[Num::spread] * float(std::min(count, 3));
    // The life must cover the way out and back with time to spare, as the player may have moved
    // away: if the way out takes 0.5 seconds, it is 3.5 seconds.
    Shot& shot = launch(run, move, c.from, from_angle(c.aim + aside) * speed, 4 * out + 1.5f,
                        Shot::THROUGH_ALL);
    shot.return_after = out;
    shot.return_speed = 1.1f * speed;
  }
}

void show_aura(Run& run, const Cast& c) {
  const MoveLook& look = look_of(run, *c.move);
  run.particles->ring(c.from, c.radius / 2, c.radius, colour_of(run, *c.move), 0.28f, 2);
  if (look.aura == EffectShape::none) return;
  // Decoration draws from its own generator, so it does not shift the random numbers that decide
  // the fight.
  Random& chance = run.fx_rng;
  for (int i = 0; i < 5; ++i) {
    float a = chance.range(0, TAU), far = c.radius * chance.range(0.45f, 1);
    Vec2 around{std::cos(a), std::sin(a)};
    // Inward sprites get a speed that grows with their distance: in their 0.42 seconds they cover
    // about 92% of the way across and stop just short of the middle. The others rise, or circle at
    // right angles to their offset.
    Vec2 velocity = look.inward ? Vec2{-2.2f * around.x, -1.8f * around.y} * far
                    : look.rise ? Vec2{chance.range(-10, 10), -55}
                                : Vec2{-70 * around.y, 55 * around.x};
    run.particles->sprite(
        look.aura, look.palette,
        c.from + Vec2{around.x, 0.8f * around.y} * far - Vec2{0, SHOT_HEIGHT / 2},
        {.velocity = velocity,
         .life = 0.42f,
         .spin = row_of(look.aura).flight == Flight::spinning ? chance.range(-6, 6) : 0});
  }
}

void strike_aura(Run& run, const Cast& c) {
  PlayerMove& move = *c.move;
  show_aura(run, c);
  // The price is paid once per cast, before the strikes and whether or not anyone is in reach.
  if (float share = move.numbers[Num::recoil]; share > 0) sacrifice(run, share);
  bool dreams = move.numbers[Num::dream] > 0;
  each_reached(run, disc(c.from, c.radius), move, 0.5f, [&](Enemy& enemy) {
    // A move with dream passes over enemies that are awake, and they give no healing either.
    if (dreams && !enemy.ailments.has(Status::sleep)) return;
    strike(run, enemy, move, 1, enemy.body.at - c.from);
    // Heals for each enemy struck: a share of 0.02 and three enemies give 6% of the maximum
    // health.
    if (float share = move.numbers[Num::heal]; share > 0)
      heal_shown(run, run.player->health.max() * double(share));
  });
}

void show_buff(Run& run, const Cast& c) {
  const Creature& body = run.player->body;
  const MoveLook& look = look_of(run, *c.move);
  // Shrinks from 2.4 to 1.1 times the body's radius, so the ring closes in on the player.
  run.particles->ring(c.from, 2.4f * body.radius, 1.1f * body.radius, colour_of(run, *c.move),
                      0.35f, 2.5f);
  for (int i = 0; i < 3; ++i) {
    Vec2 above{run.fx_rng.range(-1.4f, 1.4f) * body.radius,
               -run.fx_rng.range(0, 0.8f) * body.body_height};
    run.particles->sprite(look.buff, look.palette, c.from + above,
                          {.velocity = {0, -70}, .life = 0.6f});
  }
}

void cast_buff(Run& run, const Cast& c) {
  constexpr float LIGHT_RADIUS = 40;  // pixels
  const PlayerMove& move = *c.move;
  Buff buff = row_of(move.id).buff;
  show_buff(run, c);
  // A buff strikes nobody, so lanterns close to the player are lit explicitly.
  light_lanterns(run, disc(c.from, LIGHT_RADIUS), move);
  // Healing works at once and has no duration, so it alone skips add_buff and goes on to the lines
  // below.
  if (buff != Buff::heal)
    return add_buff(run, buff, move.numbers[Num::amount], move.numbers[Num::dur],
                    int(move.numbers[Num::stacks]));
  heal_shown(run, run.player->health.max() * healing_share(run, double(move.numbers[Num::amount])));
  play(Sfx::heal);
}

void strike_chain(Run& run, const Cast& c) {
  PlayerMove& move = *c.move;
  Struck struck;
  Vec2 from = c.from - Vec2{0, SHOT_HEIGHT};
  float factor = 1;
  // The first enemy is sought within the reach of the move, the later ones within c.radius of the
  // enemy just struck.
  Enemy* enemy = nearest(run, c.from, reach_of(run, move));
  for (int i = count_of(run, move); enemy && i > 0; --i) {
    // Entered before the next search, or the chain would find the same enemy again at distance 0.
    struck.add(run.enemies->alive.handle(*enemy));
    // Two points of the same enemy: the search for the next one measures from its place on the
    // ground, while the beam is drawn to its body.
    Vec2 at = enemy->body.at, to = enemy->body.body();
    run.particles->beam(from, angle(to - from), distance(from, to), 10, look_of(run, move));
    // Multiplies the damage against enemies that suffer from an ailment; zero means that the move
    // has no malice.
    float malice = move.numbers[Num::malice];
    bool meaner = malice > 0 && enemy->ailments.suffers();
    strike(run, *enemy, move, factor * (meaner ? malice : 1), to - from);
    // The hits fall to 1, 0.85, 0.7225 and so on.
    factor *= CHAIN_FACTOR;
    from = to;
    enemy = nearest(run, at, c.radius, &struck);
  }
  shake(run, 1);
}

void lay_mines(Run& run, const Cast& c) {
  int count = count_of(run, *c.move);
  for (int i = 0; i < count; ++i) {
    // A single mine lies exactly at the origin; several are strewn 18 to 46 pixels around it.
    float far = count == 1 ? 0 : run.rng.range(18, 46);
    Vec2 aside = from_angle(run.rng.range(0, TAU)) * far;
    lay_mine(run, *c.move, c.from + Vec2{aside.x, 0.8f * aside.y});
  }
  // The limit grows with the move: three mines per cast allow 10 to lie at once.
  keep_fields(run, FieldKind::mine, 4 + 2 * count);
}

void drop_meteors(Run& run, const Cast& c) {
  int count = count_of(run, *c.move);
  Targets near = some(run, count, c.from, reach_of(run, *c.move));
  for (int i = 0; i < count; ++i) {
    // There may be fewer enemies than meteors. The surplus falls at random in a rectangle of 280
    // by 220 pixels around the origin.
    Vec2 at = i < near.count ? near[i].body.at + Vec2{run.rng.range(-8, 8), run.rng.range(-6, 6)}
                             : c.from + Vec2{run.rng.range(-140, 140), run.rng.range(-110, 110)};
    drop_meteor(run, *c.move, at,
                {.radius = c.radius, .fall_seconds = 0.5f, .delay = 0.09f * float(i)});
  }
}

void place_turret(Run& run, const Cast& c) {
  // Behind the player, up to 0.6 radians to either side, so that turrets do not block the view
  // ahead or stack on one spot.
  Vec2 behind = from_angle(c.aim + PI + run.rng.range(-0.6f, 0.6f));
  Vec2 at = c.from + Vec2{26 * behind.x, 20 * behind.y};
  add_field(run, FieldKind::turret, *c.move, at).life = c.move->numbers[Num::dur];
  // Applied after adding, so the new turret counts towards the limit.
  keep_fields(run, FieldKind::turret, count_of(run, *c.move));
  run.particles->ring(at, 4, 30, colour_of(run, *c.move));
}

void leave_patch(Run& run, const Cast& c) {
  constexpr int MAX_PATCHES = 18;
  // Standing still or moving slowly would otherwise pile patches on top of each other and use up
  // the limit.
  if (has_fresh_patch(run, c.from, 0.9f * c.radius)) return;
  MoveField& patch = add_field(run, FieldKind::patch, *c.move, c.from);
  patch.life = c.move->numbers[Num::dur];
  patch.radius = c.radius;
  keep_fields(run, FieldKind::patch, MAX_PATCHES);
}

void rush(Run& run, const Cast& c) {
  // dash takes a list of points; a plain rush has just one, straight ahead at the full radius.
  Vec2 to[] = {c.ahead(c.radius)};
  dash(run, *c.move, to, number(run, *c.move, Num::width));
}

// Gives orbit a real function in the table, so the result of attack_of can be called for it too.
void nothing(Run&, const Cast&) {}  // orbs circle by themselves

}  // namespace

// The enumerators are brought in only inside this function, because names such as beam and dash
// hide the functions of the same name that are called above.
AttackFunction attack_of(MoveKind kind) {
  using enum MoveKind;
  // Pairs each kind with its function by name, so the rows do not depend on the order of the enum.
  // A new kind needs a row here.
  constexpr EnumArray<MoveKind, AttackFunction, MOVE_KINDS> ATTACKS =
      by_id<MoveKind, AttackFunction>({{melee, strike_melee},
                                       {projectile, shoot_fan},
                                       {aura, strike_aura},
                                       {nova, shoot_nova},
                                       {beam, strike_beam},
                                       {dash, rush},
                                       {buff, cast_buff},
                                       {cone, shoot_cone},
                                       {boomerang, throw_boomerangs},
                                       {meteor, drop_meteors},
                                       {mine, lay_mines},
                                       {orbit, nothing},
                                       {trail, leave_patch},
                                       {turret, place_turret},
                                       {chain, strike_chain}});
  return ATTACKS[kind];
}
