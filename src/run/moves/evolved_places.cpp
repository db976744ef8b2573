// Gifts that hit areas, mostly with a closing ring as a telegraph.

#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/moves/evolved_gifts.h"
#include "run/moves/evolved_look.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// The shared end of most gifts here: damage first, then sparks, then the big flash from 80 pixels
// on. Callers that scale the radius can cross that limit, as implode does with 0.7 * 130 = 91.
void strike_place(Run& run, const Cast& c, Vec2 at, float radius, float factor, int sparks) {
  constexpr float GREAT_RADIUS = 80;  // pixels
  burst(run, *c.move, at, radius, factor);
  puff(run, *c.move, at, sparks);
  if (radius >= GREAT_RADIUS) show_great_blow(run, *c.move, at, radius);
}

// Hits an enemy after a delay, wherever it is by then.
void strike_later(Run& run, const Cast& c, const Enemy& enemy, float shown, float after,
                  const Gift& gift) {
  // The telegraph is placed where the enemy stands now, while the strike reads its position again
  // later. shown sizes just the telegraph; the hit uses gift.radius.
  show_place(run, *c.move, enemy.body.at, shown, after);
  // The enemy may die during the delay, so a handle is kept instead of the reference; if it no
  // longer resolves, the strike is dropped. The cast is copied, but the move it points to must
  // still exist when the timer fires.
  later(run, after, [c, gift, who = run.enemies->alive.handle(enemy)](Run& then) {
    if (const Enemy* still = then.enemies->alive.get(who))
      strike_place(then, c, still->body.at, gift.radius, gift.factor, 10);
  });
}

void marks(Run& run, const Cast& c, const Gift& gift) {
  float after = 0.9f;
  // Each enemy gets its own timer, 0.12 seconds after the one before: four targets are hit at 0.9,
  // 1.02, 1.14 and 1.26 seconds. With no enemy in range nothing happens.
  for (const Enemy* enemy : nearest(run, gift.count, c.from, 360)) {
    strike_later(run, c, *enemy, 46, after, gift);
    after += 0.12f;
  }
}

void rain(Run& run, const Cast& c, const Gift& gift) {
  float after = 0.35f;
  // Works like marks, but with another choice of enemies, a shorter first delay and a quicker
  // rhythm: five targets are hit from 0.35 to 0.75 seconds.
  for (const Enemy* enemy : some(run, gift.count, c.from, 360)) {
    strike_later(run, c, *enemy, 34, after, gift);
    after += 0.1f;
  }
}

void echo(Run& run, const Cast& c, const Gift& gift) {
  // Starts at 1 so that the first repeat comes half a second after the cast. All timers are set at
  // once and strike at c.from, even if the player has moved on by then.
  for (int i = 1; i <= gift.count; ++i)
    later(run, 0.5f * float(i), [c, gift](Run& then) {
      strike_place(then, c, c.from, gift.radius, gift.factor, 14);
      for (float half : {0.f, PI})  // it cuts all around
        then.particles->slash(c.from - Vec2{0, SHOT_HEIGHT / 2}, c.aim + half, gift.radius, 2.8f,
                              look_of(then, *c.move));
    });
}

void pillars(Run& run, const Cast& c, const Gift& gift) {
  in_turn(run, gift.count, 0.07f, [c, gift](Run& then, int i) {
    // Six pillars stand 50 to 220 pixels ahead. Their radii in the table, 40 and 44, exceed the
    // step of 34, so neighbouring strikes overlap and leave no gap along the line.
    strike_place(then, c, c.ahead(50 + 34 * float(i)), gift.radius, gift.factor, 10);
  });
}

void slam(Run& run, const Cast& c, const Gift& gift) {
  // The telegraph lasts as long as the delay below; change both together, or the ring no longer
  // announces the blow at the right moment.
  show_place(run, *c.move, c.from, gift.radius, 0.3f);
  later(run, 0.3f, [c, gift](Run& then) {
    strike_place(then, c, c.from, gift.radius, gift.factor, 24);
    // The wave carries on past the blow with less force: a radius of 110 and a factor of 2.4 give
    // a wave out to 187 with a factor of 0.96.
    add_wave(then, *c.move,
             {.from = 10,
              .to = 1.7f * gift.radius,
              .duration = 0.45f,
              .half_width = 16,
              .factor = 0.4f * gift.factor,
              .follows = false});
    shake(then, 6);
  });
}

// Ring after ring breaks out around the player.
void shocks(Run& run, const Cast& c, const Gift& gift) {
  in_turn(run, gift.count, 0.22f, [c, k = gift.factor](Run& then, int ring) {
    // Rings 0, 1 and 2 have radii 70, 125 and 180 with 6, 9 and 12 places. Discs of the first ring
    // nearly touch, 70 pixels apart and 68 wide; further out the gaps grow.
    float radius = 70 + 55 * float(ring);
    int places = 6 + 3 * ring;
    for (int i = 0; i < places; ++i) {
      // Adding the ring number turns each ring by one more radian, so that the places of
      // successive rings don't line up.
      Vec2 at = c.from + from_angle(TAU * float(i) / float(places) + float(ring)) * radius;
      strike_all(then, disc(at, 34), *c.move, k);
      puff(then, *c.move, at, 3);
    }
    then.particles->ring(c.from, 0.8f * radius, radius, colour_of(then, *c.move));
  });
}

void cage(Run& run, const Cast& c, const Gift& gift) {
  in_turn(run, gift.count, 0.08f, [c, gift](Run& then, int i) {
    constexpr float SPOKE_LENGTH = 100;
    float way = TAU * float(i) / float(gift.count);
    // The beam is just drawn; the damage comes from the disc at its end. That disc spans 56 to 144
    // pixels from the centre, so an enemy right beside the player isn't hit by it.
    Vec2 at = c.from + from_angle(way) * SPOKE_LENGTH;
    then.particles->beam(c.from - Vec2{0, SHOT_HEIGHT}, way, SPOKE_LENGTH, 6,
                         look_of(then, *c.move));
    strike_all(then, disc(at, 44), *c.move, gift.factor);
    puff(then, *c.move, at, 6);
  });
}

void snap_freeze(Run& run, const Cast& c, const Gift& gift) {
  constexpr float FREEZE_SECONDS = 1.2f;
  afflict_all(run, c.from, gift.radius, Status::freeze, FREEZE_SECONDS);
  run.particles->ring(c.from, 10, gift.radius, colour_of(run, *c.move), 0.4f, 5);
  // The same constant times the freeze and the blow, so the blow lands as the freeze runs out. It
  // hits whoever is inside the radius then, frozen or not.
  later(run, FREEZE_SECONDS, [c, gift](Run& then) {
    strike_place(then, c, c.from, gift.radius, gift.factor, 26);
    shake(then, 4);
  });
}

void implode(Run& run, const Cast& c, const Gift& gift) {
  // The zone lives exactly until the final strike. Its own hits are weak; the pull gathers enemies
  // for the blow, which covers just 0.7 of the radius.
  add_zone(run, *c.move, c.from,
           {.radius = gift.radius, .life = 0.9f, .interval = 0.3f, .factor = 0.1f, .pull = 260});
  later(run, 0.9f, [c, gift](Run& then) {
    strike_place(then, c, c.from, 0.7f * gift.radius, gift.factor, 24);
    shake(then, 5);
  });
}

void eddy(Run& run, const Cast& c, const Gift& gift) {
  // Chosen once and captured below, so that the final strike lands on the zone even if the target
  // has moved or died.
  Vec2 at = target_of(run, c);
  add_zone(run, *c.move, at,
           {.radius = gift.radius,
            .life = 2.2f,
            .interval = 0.3f,
            .factor = 0.25f * gift.factor,
            .pull = 140});
  later(run, 2.2f, [c, gift, at](Run& then) {
    // Larger and stronger than the zone: a radius of 130 and a factor of 1.6 end in 156 and 2.88.
    strike_place(then, c, at, 1.2f * gift.radius, 1.8f * gift.factor, 22);
    shake(then, 4);
  });
}

// Teleports the player to the nearest enemy.
void blink(Run& run, const Cast& c, const Gift& gift) {
  const Enemy* enemy = nearest(run, c.from, 300);
  // Without an enemy in range the player neither moves nor gets the protection.
  if (!enemy) return;
  Vec2 at = enemy->body.at;
  run.particles->ring(c.from, 4, 40, colour_of(run, *c.move), 0.25f);
  // Stops 26 pixels short of the enemy, on the side the player came from. The strike below is
  // still centred on the enemy's position.
  leap(run, at - direction(at - c.from) * 26);
  // Comes before the strike because the player now stands among enemies.
  protect_by(run, *c.move, 0.35f);
  strike_place(run, c, at, 80, gift.factor, 16);
  shake(run, 3);
}

void drain(Run& run, const Cast& c, const Gift& gift) {
  constexpr double HEALING_SHARE = 0.012;  // of full health, for each enemy hit
  constexpr int MAX_HEALING_HITS = 8;
  int struck = burst(run, *c.move, c.from, gift.radius, gift.factor);
  // The check matters because of the minimum of 1, which would otherwise heal on a miss. With 100
  // full health, one hit heals 1.2 and eight or more heal 9.6.
  if (struck > 0)
    heal_shown(run, std::max(1.0, HEALING_SHARE * run.player->health.max() *
                                      std::min(struck, MAX_HEALING_HITS)));
  // Healing is already settled here, so enemies touched by the wave add nothing to it.
  add_wave(run, *c.move,
           {.from = 10, .to = gift.radius, .duration = 0.4f, .half_width = 14, .factor = 0.1f});
}

// clang-format off
constexpr GiftRow ROWS[] = {
    {"electric-chain",        marks,       {.count = 4, .radius = 70, .factor = 1.8f}},
    {"ghost-malice-chain",    marks,       {.count = 3, .radius = 64, .factor = 1.9f}},
    {"electric-split-orb",    rain,        {.count = 5, .radius = 54, .factor = 1.2f}},
    {"ghost-glaive",          echo,        {.count = 2, .radius = 90, .factor = 1.0f}},
    {"ground-glaive",         echo,        {.count = 3, .radius = 80, .factor = 0.8f}},
    {"fairy-trio-ray",        pillars,     {.count = 6, .radius = 44, .factor = 1.2f}},
    {"rock-pillar-spiral",    pillars,     {.count = 7, .radius = 40, .factor = 1.2f}},
    {"fighting-heel-drop",    slam,        {.radius = 110, .factor = 2.4f}},
    {"ground-tremor",         slam,        {.radius = 130, .factor = 1.6f}},
    {"ice-maul",              slam,        {.radius = 100, .factor = 2.2f}},
    {"normal-shove",          slam,        {.radius = 90,  .factor = 1.8f}},
    {"normal-crush",          slam,        {.radius = 120, .factor = 2.2f}},
    {"rock-cleave",           slam,        {.radius = 105, .factor = 2.3f}},
    {"water-pincer",          slam,        {.radius = 100, .factor = 2.2f}},
    {"fighting-double-smash", shocks,      {.count = 3, .factor = 1.1f}},
    {"fire-nova",             shocks,      {.count = 3, .factor = 0.9f}},
    {"ground-dice-tremor",    shocks,      {.count = 4, .factor = 0.9f}},
    {"ground-tremor",         shocks,      {.count = 4, .factor = 1.0f}, true},
    {"electric-field",        cage,        {.count = 6, .factor = 1.2f}, true},
    {"ice-shatter-bolt",      snap_freeze, {.radius = 120, .factor = 2.0f}},
    {"ice-ray",               snap_freeze, {.radius = 150, .factor = 1.6f}},
    {"ice-closing-ring",      implode,     {.radius = 130, .factor = 2.2f}},
    {"steel-skyfall",         implode,     {.radius = 120, .factor = 2.0f}},
    {"fire-orbit",            eddy,        {.radius = 120, .factor = 1.5f}, true},
    {"water-eddy",            eddy,        {.radius = 130, .factor = 1.6f}},
    {"electric-zigzag-dash",  blink,       {.factor = 2.0f}},
    {"fighting-leap",         blink,       {.factor = 2.4f}},
    {"flying-dive-dash",      blink,       {.factor = 1.6f}},
    {"normal-dash",           blink,       {.factor = 1.4f}},
    {"dark-blink-strike",     blink,       {.factor = 1.8f}},
    {"normal-haste-stance",   blink,       {.factor = 2.2f}},
    {"grass-root-snare",      drain,       {.radius = 140, .factor = 1.1f}},
};
// clang-format on

}  // namespace

// The span refers to the static array, so it stays valid for the whole run. An id may occur twice,
// as ground-tremor does: once for slam and once, marked true, for shocks. Rows leave out the
// values their function doesn't read.
const std::span<const GiftRow> PLACE_GIFTS = ROWS;
