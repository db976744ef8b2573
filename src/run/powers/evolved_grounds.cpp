// Gifts that place zones, waves or fields, or hold enemies.

#include "kit/colours.h"
#include "run/combat/fields.h"
#include "run/enemies/enemy.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/powers/evolved_gifts.h"
#include "run/powers/evolved_look.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// A random point within a circle on the ground, which is squashed by the viewing angle.
Vec2 within(Run& run, float radius) {
  // Draws from `fx_rng`, not from the `rng` that decides where splashes and mines go, so these
  // puffs don't change the course of play. A radius of 100 gives up to 60 pixels sideways and 30
  // up or down.
  return {run.fx_rng.range(-0.6f, 0.6f) * radius, run.fx_rng.range(-0.3f, 0.3f) * radius};
}

// --- Zones

void spores(Run& run, const Cast& c, const Gift& is) {
  // The place is chosen once and captured below, so the zone and the five later steps stay
  // together even if the enemy walks off.
  Vec2 at = target_of(run, c);
  add_zone(run, *c.move, at, {.radius = is.r, .life = 3, .every = 0.5f, .factor = is.k});
  // The captures are copies because the steps run after this function has returned, when
  // references to its parameters would dangle. The run is handed in again as `then`. The copied
  // cast still points to the same move, which has to exist until the last step.
  in_turn(run, 5, 0.5f, [c, is, at](Run& then, int) {
    hold_all(then, at, is.r, Status::conf, 1);
    puff(then, *c.move, at + within(then, is.r), 6);
  });
}

void stun(Run& run, const Cast& c, const Gift& is) {
  add_zone(run, *c.move, c.from, {.radius = is.r, .life = 2.5f, .every = 0.5f, .factor = is.k});
  hold_all(run, c.from, is.r, Status::para, 1.4f);
  puff(run, *c.move, c.from, 18);
}

// It heals the player who stays on it.
void bloom(Run& run, const Cast& c, const Gift& is) {
  constexpr double HEALS = 0.018;  // share of full health
  add_zone(run, *c.move, c.from, {.radius = is.r, .life = 3, .every = 0.5f, .factor = is.k});
  in_turn(run, 6, 0.5f, [c, is](Run& then, int) {
    // Compares where the player is at this step with where the cast began, so leaving the zone
    // stops the healing and coming back resumes it. Staying for all six steps heals 6 * 1.8% =
    // 10.8% of full health, or more where the minimum of one point applies.
    if (distance(here(then), c.from) <= is.r)
      heal_shown(then, std::max(1.0, HEALS * then.player->health.max()));
    puff(then, *c.move, c.from + within(then, is.r), 5);
  });
}

void ring_of_fire(Run& run, const Cast& c, const Gift& is) {
  // Spreads the zones evenly on a circle of 95 pixels. Six zones are 60 degrees and 95 pixels
  // apart, so with a radius of 38 they leave gaps of 19 pixels; eight with a radius of 40 overlap.
  for (int i = 0; i < is.n; ++i)
    add_zone(run, *c.move, c.from + from_angle(TAU * float(i) / float(is.n)) * 95,
             {.radius = is.r, .life = 2.5f, .every = 0.4f, .factor = is.k});
  puff(run, *c.move, c.from, 20);
}

void splashes(Run& run, const Cast& c, const Gift& is) {
  in_turn(run, is.n, 0.1f, [c, is, middle = target_of(run, c)](Run& then, int) {
    // Each splash lands 10 to 80 pixels from the middle, which was fixed at the cast. The place
    // decides who gets hit, so it comes from `rng` and not from `fx_rng`.
    Vec2 at = middle + from_angle(then.rng.range(0, TAU)) * then.rng.range(10, 80);
    // Splashes can overlap, and each has only 0.4 of the gift's share: 0.9 in the table becomes
    // 0.36.
    add_zone(then, *c.move, at, {.radius = is.r, .life = 3, .every = 0.45f, .factor = 0.4f * is.k});
    puff(then, *c.move, at, 8);
  });
}

void wall(Run& run, const Cast& c, const Gift& is) {
  // Taking off half of `n - 1` centres the row: five zones get the offsets -88, -44, 0, 44 and 88.
  // With a radius of 40 and 44 pixels between them they overlap, so a wider spacing could open
  // gaps in the wall.
  for (int i = 0; i < is.n; ++i)
    add_zone(run, *c.move, c.ahead(110, 44 * (float(i) - float(is.n - 1) / 2)),
             {.radius = 40, .life = 3, .every = 0.4f, .factor = is.k / 2});
  puff(run, *c.move, c.ahead(110), 14);
}

void quicksand(Run& run, const Cast& c, const Gift& is) {
  Vec2 at = target_of(run, c);
  add_zone(run, *c.move, at,
           {.radius = is.r, .life = 3.5f, .every = 0.4f, .factor = is.k, .pull = 70});
  puff(run, *c.move, at, 16);
}

// --- Waves

void pulses(Run& run, const Cast& c, const Gift& is) {
  // A wave lasts longer than the pause before the next, 0.5 against 0.3 seconds, so two are under
  // way at times.
  in_turn(run, is.n, 0.3f, [c, is](Run& then, int) {
    add_wave(then, *c.move, {.from = 10, .to = is.r, .lasts = 0.5f, .width = 16, .factor = is.k});
  });
}

void gusts(Run& run, const Cast& c, const Gift& is) {
  in_turn(run, is.n, 0.25f, [c, is](Run& then, int) {
    add_wave(then, *c.move, {.from = 20, .to = is.r, .lasts = 0.6f, .width = 14, .factor = is.k});
  });
}

// Applies sleep after the wave's hit, which would wake the enemy up.
void lullaby(Run& run, const Cast& c, const Gift& is) {
  constexpr float SPREADS = 0.5f;
  add_wave(run, *c.move, {.from = 10, .to = is.r, .lasts = SPREADS, .width = 18, .factor = is.k});
  // Wave and delay share SPREADS, so they stay in step when it is changed. The sleep is centred on
  // where the player is by then, not on the place of the cast.
  later(run, SPREADS, [c, is](Run& then) {
    hold_all(then, here(then), is.r, Status::sleep, 1.5f);
    puff(then, *c.move, here(then), 18);
  });
}

void shell(Run& run, const Cast& c, const Gift& is) {
  protect_by(run, *c.move, 0.8f);
  // The duration grows with the reach, so both waves spread at nearly the same speed: for a radius
  // of 80, one gets to 80 pixels in 0.4 seconds and the other to 120 in 0.6.
  for (float larger : {1.f, 1.5f})
    add_wave(
        run, *c.move,
        {.from = 10, .to = larger * is.r, .lasts = 0.4f * larger, .width = 18, .factor = is.k});
  puff(run, *c.move, c.from, 16);
}

void set_all_on_fire(Run& run, const Cast& c, const Gift& is) {
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, c.from) > is.r) return;
    // Builds the blow here, instead of handing the move to `strike` as `yank` does, so that its
    // push and burn can be replaced before it lands.
    Blow blow = blow_of(run, *c.move, is.k);
    blow.push = 0;
    blow.leaves.burn = 4;
    strike(run, enemy, blow, enemy.body.at - c.from);
  });
  // This wave has a fixed factor of 0.1: the gift's own share is already in the blows above.
  add_wave(run, *c.move, {.from = 10, .to = is.r, .lasts = 0.45f, .width = 16, .factor = 0.1f});
  puff(run, *c.move, c.from, 22);
}

// --- Fields, roots, and the rest

void starfall(Run& run, const Cast& c, const Gift& is) {
  Vec2 middle = target_of(run, c);
  for (int i = 0; i < is.n; ++i) {
    // Even numbers fall 30 pixels from the middle and odd ones 90. Six meteors make two triangles,
    // the inner one at 0, 120 and 240 degrees and the outer one at 60, 180 and 300. They come down
    // one after the other, 0.1 seconds apart.
    Vec2 aside = from_angle(TAU * float(i) / float(is.n)) * (i % 2 ? 90.f : 30.f);
    drop_meteor(run, *c.move, middle + aside,
                {.radius = is.r, .falls = 0.5f, .waits = 0.1f * float(i), .factor = is.k});
  }
}

void ring_of_mines(Run& run, const Cast& c, const Gift& is) {
  constexpr int MOST = 16;
  float first = run.rng.range(0, TAU);
  for (int i = 0; i < is.n; ++i) {
    Vec2 at = c.from + from_angle(first + TAU * float(i) / float(is.n)) * 78;
    // `lay_mine` returns a reference, so the lines below change the mine that was laid and not a
    // copy. Its damage is scaled by the gift's share, and its radius is the cast's, but at least
    // 46 pixels.
    MoveField& mine = lay_mine(run, *c.move, at);
    mine.armed_after = 0.3f;
    mine.life = 7;
    mine.radius = std::max(46.f, c.radius);
    mine.damage *= is.k;
  }
  // The limit goes by kind and not by cast: at six mines a cast, three casts within the 7 seconds
  // that a mine lives would make 18.
  keep_fields(run, FieldKind::mine, MOST);
  run.particles->ring(c.from, 10, 80, colour_of(run, *c.move));
}

// The last parameter is unnamed because nothing here reads it, but `GiftWay` requires it. The row
// in the table leaves out the numbers for the same reason.
void second_turret(Run& run, const Cast& c, const Gift&) {
  constexpr int MOST = 3;
  MoveField& turret = add_field(run, FieldKind::turret, *c.move, c.ahead(0, 40));
  turret.life = 5;
  keep_fields(run, FieldKind::turret, MOST);
  puff(run, *c.move, turret.at, 14);
}

void roots(Run& run, const Cast& c, const Gift& is) {
  for (Enemy* enemy : nearest(run, is.n, c.from, 340)) add_leech(run, *c.move, *enemy, 4);
}

// Pulls enemies to the player, except bosses.
void yank(Run& run, const Cast& c, const Gift& is) {
  constexpr float BEFORE = 46;
  for (Enemy* enemy : nearest(run, is.n, c.from, 340)) {
    // The direction is taken before the enemy moves, and serves for the strike as well. The goal
    // is 46 pixels from the place of the cast: an enemy at 200 pixels is moved 154 inwards, and
    // one at 20 is moved 26 outwards.
    Vec2 way = direction(enemy->body.at - c.from), to = c.from + way * BEFORE;
    // Bosses stay where they are, but the strike below hits them too.
    if (!enemy->boss) shift(run, *enemy, to - enemy->body.at);
    puff(run, *c.move, enemy->body.at, 8);
    strike(run, *enemy, *c.move, is.k, way);
  }
}

// Makes no attack of its own: apart from the effects, it only changes the move that the cast
// points to.
void strike_again(Run& run, const Cast& c, const Gift&) {
  c.move->t = 0.1f;
  run.particles->ring(c.from, 6, 70, GOLD);
  puff(run, *c.move, c.from, 14);
}

// clang-format off
constexpr GiftRow ROWS[] = {
    {"poison-trail",        spores,          {.r = 120, .k = 0.4f}},
    {"ground-nova",         spores,          {.r = 110, .k = 0.5f}},
    {"psychic-fog-burst",   spores,          {.r = 130, .k = 0.5f}},
    {"electric-snare-ring", stun,            {.r = 130, .k = 0.5f}},
    {"bug-snare",           stun,            {.r = 120, .k = 0.4f}},
    {"dragon-spiral-nova",  bloom,           {.r = 110, .k = 0.4f}},
    {"poison-trail",        bloom,           {.r = 150, .k = 0.6f}, true},
    {"normal-slow-mend",    bloom,           {.r = 120, .k = 0.2f}},
    {"water-mend-stance",   bloom,           {.r = 140, .k = 0.5f}},
    {"fire-cinder-pools",   ring_of_fire,    {.n = 6, .r = 38, .k = 0.5f}},
    {"fire-spray",          ring_of_fire,    {.n = 8, .r = 40, .k = 0.6f}, true},
    {"poison-lob",          splashes,        {.n = 5, .r = 44, .k = 0.9f}},
    {"poison-glob",         splashes,        {.n = 3, .r = 40, .k = 0.8f}},
    {"normal-bounce-bomb",  splashes,        {.n = 4, .r = 50, .k = 1.0f}},
    {"water-ink-shot",      splashes,        {.n = 4, .r = 46, .k = 0.9f}},
    {"poison-mire-wall",    wall,            {.n = 5, .k = 0.9f}},
    {"ground-hot-mounds",   quicksand,       {.r = 100, .k = 0.5f}},
    {"normal-shout",        pulses,          {.n = 3, .r = 190, .k = 0.7f}},
    {"dark-nova",           pulses,          {.n = 3, .r = 170, .k = 0.8f}},
    {"water-nova",          pulses,          {.n = 3, .r = 180, .k = 0.6f}},
    {"fairy-nova",          gusts,           {.n = 3, .r = 90,  .k = 0.8f}},
    {"fire-orbit",          gusts,           {.n = 3, .r = 70,  .k = 0.9f}},
    {"flying-orbit",        gusts,           {.n = 3, .r = 80,  .k = 0.7f}},
    {"grass-orbit",         gusts,           {.n = 4, .r = 85,  .k = 0.8f}},
    {"dragon-might-stance", gusts,           {.n = 4, .r = 115, .k = 0.9f}},
    {"fairy-glow-field",    lullaby,         {.r = 150, .k = 0.9f}},
    {"dark-umbra-field",    lullaby,         {.r = 160, .k = 0.8f}},
    {"psychic-lull",        lullaby,         {.r = 170, .k = 0.7f}},
    {"flying-quick-mend",   shell,           {.r = 80, .k = 0.8f}},
    {"normal-guard-stance", shell,           {.r = 95, .k = 1.1f}},
    {"fire-spray",          set_all_on_fire, {.r = 170, .k = 0.7f}},
    {"dragon-flame-ray",    starfall,        {.n = 4, .r = 50, .k = 0.9f}},
    {"fire-lava-burst",     starfall,        {.n = 6, .r = 56, .k = 1.2f}},
    {"ice-skyfall",         starfall,        {.n = 8, .r = 46, .k = 0.9f}},
    {"rock-skyfall",        starfall,        {.n = 7, .r = 50, .k = 1.0f}},
    {"ground-caltrops",     ring_of_mines,   {.n = 6, .k = 0.9f}},
    {"rock-hidden-mine",    ring_of_mines,   {.n = 6, .k = 1.1f}},
    {"normal-decoy",        second_turret},
    {"ghost-grasp",         roots,           {.n = 3}},
    {"grass-sapper",        roots,           {.n = 5}},
    {"psychic-sleep-feast", roots,           {.n = 5}},
    {"fairy-flurry",        yank,            {.n = 4, .k = 1.4f}},
    {"flying-orbit",        yank,            {.n = 5, .k = 1.0f}, true},
    {"grass-tendril",       yank,            {.n = 3, .k = 1.2f}},
    {"steel-hook",          yank,            {.n = 4, .k = 1.5f}},
    {"electric-stun-waves", strike_again},
    {"psychic-nova",        strike_again},
};
// clang-format on

}  // namespace

// A view of the table and not a copy, valid for the whole program because `ROWS` has static
// storage. A move can have two rows, told apart by `alt`: "poison-trail" has spores, and bloom the
// other way. A row for a new gift needs the numbers that its function reads; those left out keep
// the defaults of `Gift`, so a missing `n` would mean no zones, waves or mines at all.
const std::span<const GiftRow> GROUND_GIFTS = ROWS;
