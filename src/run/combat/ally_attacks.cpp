// Attacks of captured allies: those of bosses, but aimed at enemies. They hit marked areas, and the
// ally never moves for them.

#include "kit/sounds.h"
#include "run/combat/ally.h"
#include "run/combat/warning.h"
#include "run/enemies/boss.h"
#include "run/enemies/enemy.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr float SLAM_RANGE = 150;  // pixels; farther targets are leapt at

}  // namespace

void strike_like_boss(Run& run, Ally& ally, const Enemy& target) {
  using enum BossAttack;
  const Creature& body = ally.body;
  const Vec2 at = body.at, there = target.body.at;
  const float way = angle(there - at);
  const Colour colour = colour_of(body.species->types[0]);
  auto mark = [&](const Area& area, float delay, float factor) {
    warn(run, {.area = area,
               .delay = delay,
               .harm = {},
               .ally_damage = double(ally.damage * factor),
               .colour = colour});
  };
  // The direction of one of several lines beside each other.
  auto fan = [&](int i, int count, float apart) {
    return way + (float(i) - float(count - 1) / 2) * apart;
  };

  const auto attacks = attacks_of(*body.species);
  BossAttack attack = run.rng.pick(attacks);
  if (attack == slam && distance(at, there) > SLAM_RANGE) attack = leap;
  switch (attack) {
    case slam:
      mark(slam_area(body), 0.55f, 1.8f);
      break;
    case dash:
      mark(dash_area(body, way), 0.55f, 1.6f);
      break;
    case leap:
      mark(disc(there, LEAP_RADIUS), 0.65f, 1.7f);
      break;
    case rain:
      mark(rain_area(there), 0.6f, 1.1f);
      for (int i = 1; i < 4; ++i)
        mark(rain_area(there + rain_offset(run.rng)), 0.6f + 0.12f * float(i), 1.1f);
      break;
    case beam:
      for (int i = 0; i < 3; ++i) mark(beam_area(body, fan(i, 3, BEAM_SPACING)), 0.8f, 1.3f);
      break;
    case nova:
      mark(disc(at, 250), 0.7f, 1.2f);
      run.particles->ring(at, body.radius, 250, colour, 0.7f);
      break;
    default:
      for (int i = 0; i < 5; ++i) mark(strip(at, fan(i, 5, 0.27f), 420, 14), 0.5f, 0.9f);
  }
  do_once(ally.body, attack == rain ? Clip::shoot : Clip::charge, 1.3f);
}
