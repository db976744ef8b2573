// Gifts that hit areas, mostly with a closing ring as a telegraph.

#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/powers/evolved_gifts.h"
#include "run/powers/evolved_look.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// The shared strike of most gifts here: one burst, sparks, and a larger show from a radius of 80
// up. The limit itself counts as great, so a glaive echo with radius 80 gets it and a mark with 70
// does not.
void strike_place(Run& run, const Cast& c, Vec2 at, float radius, float k, int sparks) {
  constexpr float GREAT = 80;  // pixels
  burst(run, *c.move, at, radius, k);
  puff(run, *c.move, at, sparks);
  if (radius >= GREAT) show_great_blow(run, *c.move, at, radius);
}

// Hits an enemy after a delay, wherever it is by then.
void strike_later(Run& run, const Cast& c, const Enemy& enemy, float shown, float after,
                  const Gift& is) {
  // The warning is placed where the enemy stands now, while the strike looks up its position once
  // the delay is over.
  show_place(run, *c.move, enemy.body.at, shown, after);
  // A handle is kept instead of the reference, because the enemy may be gone when the delay ends.
  // The lookup then yields null and the strike is dropped. The cast and the gift are captured by
  // value, so they outlast this call.
  later(run, after, [c, is, who = run.enemies->alive.handle(enemy)](Run& then) {
    if (const Enemy* still = then.enemies->alive.get(who))
      strike_place(then, c, still->body.at, is.r, is.k, 10);
  });
}

// The delays are staggered so that the strikes land one after another: four marks hit after 0.9,
// 1.02, 1.14 and 1.26 seconds. With nobody within 360 pixels the loop does nothing.
void marks(Run& run, const Cast& c, const Gift& is) {
  float after = 0.9f;
  for (const Enemy* enemy : nearest(run, is.n, c.from, 360)) {
    strike_later(run, c, *enemy, 46, after, is);
    after += 0.12f;
  }
}

// Like marks, but quicker and with enemies from some() instead of the nearest ones. Five drops
// land between 0.35 and 0.75 seconds after the cast.
void rain(Run& run, const Cast& c, const Gift& is) {
  float after = 0.35f;
  for (const Enemy* enemy : some(run, is.n, c.from, 360)) {
    strike_later(run, c, *enemy, 34, after, is);
    after += 0.1f;
  }
}

void echo(Run& run, const Cast& c, const Gift& is) {
  // Counting from 1 leaves half a second between the cast and its first repeat; three echoes come
  // after 0.5, 1 and 1.5 seconds. They strike around the origin stored in the cast, even if the
  // player has moved on.
  for (int i = 1; i <= is.n; ++i)
    later(run, 0.5f * float(i), [c, is](Run& then) {
      strike_place(then, c, c.from, is.r, is.k, 14);
      // Two slashes half a turn apart close the circle. They are only drawn; the strike above does
      // the hitting.
      for (float half : {0.f, PI})  // it cuts all around
        then.particles->slash(c.from - Vec2{0, LIFT / 2}, c.aim + half, is.r, 2.8f,
                              look_of(then, *c.move));
    });
}

void pillars(Run& run, const Cast& c, const Gift& is) {
  // Places lie 34 pixels apart along the aim, from 50 pixels for i = 0 to 254 for i = 6. The radii
  // are 40 and more, so neighbouring strikes overlap and one enemy can be hit by several.
  in_turn(run, is.n, 0.07f, [c, is](Run& then, int i) {
    strike_place(then, c, c.ahead(50 + 34 * float(i)), is.r, is.k, 10);
  });
}

void slam(Run& run, const Cast& c, const Gift& is) {
  // The ring and the strike share the 0.3 seconds, so that the blow lands as the ring closes.
  // Change both together.
  show_place(run, *c.move, c.from, is.r, 0.3f);
  later(run, 0.3f, [c, is](Run& then) {
    strike_place(then, c, c.from, is.r, is.k, 24);
    // A weaker wave carries on past the burst: with a radius of 110 and a factor of 2.4 it runs
    // out to 187 pixels with a factor of 0.96.
    add_wave(then, *c.move,
             {.from = 10,
              .to = 1.7f * is.r,
              .lasts = 0.45f,
              .width = 16,
              .factor = 0.4f * is.k,
              .follows = false});
    shake(then, 6);
  });
}

// Ring after ring breaks out around the player.
void shocks(Run& run, const Cast& c, const Gift& is) {
  // The rows for this gift give no radius, since sizes follow from the ring's number: ring 0 has 6
  // places at 70 pixels, ring 3 has 15 at 235.
  in_turn(run, is.n, 0.22f, [c, k = is.k](Run& then, int ring) {
    float radius = 70 + 55 * float(ring);
    int places = 6 + 3 * ring;
    for (int i = 0; i < places; ++i) {
      // Adding the ring's number as radians turns the rings against each other, so that their
      // places don't line up.
      Vec2 at = c.from + from_angle(TAU * float(i) / float(places) + float(ring)) * radius;
      strike_all(then, disc(at, 34), *c.move, k);
      puff(then, *c.move, at, 3);
    }
    then.particles->ring(c.from, 0.8f * radius, radius, colour_of(then, *c.move));
  });
}

void cage(Run& run, const Cast& c, const Gift& is) {
  // The beams are only drawn. Damage comes from the discs at their far ends, 100 pixels out; with
  // six of them they stand 60 degrees apart.
  in_turn(run, is.n, 0.08f, [c, is](Run& then, int i) {
    constexpr float FAR = 100;
    float way = TAU * float(i) / float(is.n);
    Vec2 at = c.from + from_angle(way) * FAR;
    then.particles->beam(c.from - Vec2{0, LIFT}, way, FAR, 6, look_of(then, *c.move));
    strike_all(then, disc(at, 44), *c.move, is.k);
    puff(then, *c.move, at, 6);
  });
}

void snap_freeze(Run& run, const Cast& c, const Gift& is) {
  constexpr float HOLDS = 1.2f;
  hold_all(run, c.from, is.r, Status::freeze, HOLDS);
  run.particles->ring(c.from, 10, is.r, colour_of(run, *c.move), 0.4f, 5);
  // The burst waits exactly as long as the hold, so that enemies caught in the radius are still
  // there when it breaks. Both use HOLDS for that reason.
  later(run, HOLDS, [c, is](Run& then) {
    strike_place(then, c, c.from, is.r, is.k, 26);
    shake(then, 4);
  });
}

void implode(Run& run, const Cast& c, const Gift& is) {
  add_zone(run, *c.move, c.from,
           {.radius = is.r, .life = 0.9f, .every = 0.3f, .factor = 0.1f, .pull = 260});
  // The zone's life and this delay must match. By then the pull has drawn enemies inwards, so the
  // final strike covers only 0.7 of the radius, 91 of 130 pixels.
  later(run, 0.9f, [c, is](Run& then) {
    strike_place(then, c, c.from, 0.7f * is.r, is.k, 24);
    shake(then, 5);
  });
}

void eddy(Run& run, const Cast& c, const Gift& is) {
  // The target is chosen once and captured below, so that the final strike lands on the zone even
  // if the enemy has left it.
  Vec2 at = target_of(run, c);
  add_zone(run, *c.move, at,
           {.radius = is.r, .life = 2.2f, .every = 0.3f, .factor = 0.25f * is.k, .pull = 140});
  later(run, 2.2f, [c, is, at](Run& then) {
    strike_place(then, c, at, 1.2f * is.r, 1.8f * is.k, 22);
    shake(then, 4);
  });
}

// Teleports the player to the nearest enemy.
void blink(Run& run, const Cast& c, const Gift& is) {
  const Enemy* enemy = nearest(run, c.from, 300);
  // Without an enemy within 300 pixels the gift does nothing, not even protect.
  if (!enemy) return;
  Vec2 at = enemy->body.at;
  run.particles->ring(c.from, 4, 40, colour_of(run, *c.move), 0.25f);
  // Stops 26 pixels short of the enemy, on the side that the cast came from, instead of on top of
  // it.
  leap(run, at - direction(at - c.from) * 26);
  protect_by(run, *c.move, 0.35f);
  strike_place(run, c, at, 80, is.k, 16);
  shake(run, 3);
}

// Healing grows with the number struck, up to eight: at 100 full health, three give 3.6 and twelve
// give 9.6. One or more hits restore at least 1, and a miss restores nothing. The wave that
// follows doesn't count towards it.
void drain(Run& run, const Cast& c, const Gift& is) {
  constexpr double FROM_EACH = 0.012;  // share of full health
  constexpr int MOST = 8;
  int struck = burst(run, *c.move, c.from, is.r, is.k);
  if (struck > 0)
    heal_shown(run, std::max(1.0, FROM_EACH * run.player->health.max() * std::min(struck, MOST)));
  add_wave(run, *c.move, {.from = 10, .to = is.r, .lasts = 0.4f, .width = 14, .factor = 0.1f});
}

// clang-format off
constexpr GiftRow ROWS[] = {
    {"electric-chain",        marks,       {.n = 4, .r = 70, .k = 1.8f}},
    {"ghost-malice-chain",    marks,       {.n = 3, .r = 64, .k = 1.9f}},
    {"electric-split-orb",    rain,        {.n = 5, .r = 54, .k = 1.2f}},
    {"ghost-glaive",          echo,        {.n = 2, .r = 90, .k = 1.0f}},
    {"ground-glaive",         echo,        {.n = 3, .r = 80, .k = 0.8f}},
    {"fairy-trio-ray",        pillars,     {.n = 6, .r = 44, .k = 1.2f}},
    {"rock-pillar-spiral",    pillars,     {.n = 7, .r = 40, .k = 1.2f}},
    {"fighting-heel-drop",    slam,        {.r = 110, .k = 2.4f}},
    {"ground-tremor",         slam,        {.r = 130, .k = 1.6f}},
    {"ice-maul",              slam,        {.r = 100, .k = 2.2f}},
    {"normal-shove",          slam,        {.r = 90,  .k = 1.8f}},
    {"normal-crush",          slam,        {.r = 120, .k = 2.2f}},
    {"rock-cleave",           slam,        {.r = 105, .k = 2.3f}},
    {"water-pincer",          slam,        {.r = 100, .k = 2.2f}},
    {"fighting-double-smash", shocks,      {.n = 3, .k = 1.1f}},
    {"fire-nova",             shocks,      {.n = 3, .k = 0.9f}},
    {"ground-dice-tremor",    shocks,      {.n = 4, .k = 0.9f}},
    {"ground-tremor",         shocks,      {.n = 4, .k = 1.0f}, true},
    {"electric-field",        cage,        {.n = 6, .k = 1.2f}, true},
    {"ice-shatter-bolt",      snap_freeze, {.r = 120, .k = 2.0f}},
    {"ice-ray",               snap_freeze, {.r = 150, .k = 1.6f}},
    {"ice-closing-ring",      implode,     {.r = 130, .k = 2.2f}},
    {"steel-skyfall",         implode,     {.r = 120, .k = 2.0f}},
    {"fire-orbit",            eddy,        {.r = 120, .k = 1.5f}, true},
    {"water-eddy",            eddy,        {.r = 130, .k = 1.6f}},
    {"electric-zigzag-dash",  blink,       {.k = 2.0f}},
    {"fighting-leap",         blink,       {.k = 2.4f}},
    {"flying-dive-dash",      blink,       {.k = 1.6f}},
    {"normal-dash",           blink,       {.k = 1.4f}},
    {"dark-blink-strike",     blink,       {.k = 1.8f}},
    {"normal-haste-stance",   blink,       {.k = 2.2f}},
    {"grass-root-snare",      drain,       {.r = 140, .k = 1.1f}},
};
// clang-format on

}  // namespace

// The span only refers to ROWS, which lives as long as the program, so nothing is copied.
const std::span<const GiftRow> PLACE_GIFTS = ROWS;
