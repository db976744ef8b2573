// Gifts that place zones, waves or fields, or hold enemies.

#include "kit/colours.h"
#include "run/combat/fields.h"
#include "run/enemies/enemy.h"
#include "run/moves/evolved_gifts.h"
#include "run/moves/evolved_look.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// A random point within a circle on the ground, which is squashed by the viewing angle.
Vec2 within(Run& run, float radius) {
  // A radius of 100 gives up to 60 pixels to the side, but only 30 up or down.
  return {run.fx_rng.range(-0.6f, 0.6f) * radius, run.fx_rng.range(-0.3f, 0.3f) * radius};
}

// --- Zones

void spores(Run& run, const Cast& c, const Gift& gift) {
  // Chosen once, so the confusion and the puffs stay with the zone when the enemy walks away.
  Vec2 at = target_of(run, c);
  add_zone(run, *c.move, at,
           {.radius = gift.radius, .life = 3, .interval = 0.5f, .factor = gift.factor});
  // Five turns from 0 to 2 s, with 1 s of confusion each, cover the 3 s of the zone. The later
  // calls need copies of the cast and the gift, as the references may be gone by then; the move
  // itself stays where it is for the whole run.
  in_turn(run, 5, 0.5f, [c, gift, at](Run& then, int) {
    afflict_all(then, at, gift.radius, Status::conf, 1);
    puff(then, *c.move, at + within(then, gift.radius), 6);
  });
}

void stun(Run& run, const Cast& c, const Gift& gift) {
  add_zone(run, *c.move, c.from,
           {.radius = gift.radius, .life = 2.5f, .interval = 0.5f, .factor = gift.factor});
  // Happens once, at the cast. Enemies that enter later get just the zone's damage.
  afflict_all(run, c.from, gift.radius, Status::para, 1.4f);
  puff(run, *c.move, c.from, 18);
}

// It heals the player who stays on it.
void bloom(Run& run, const Cast& c, const Gift& gift) {
  // Six turns heal up to 10.8% in all: with 200 health, 3.6 each time. Below about 56 health the
  // minimum of 1 point applies.
  constexpr double HEALING_SHARE = 0.018;  // of full health
  add_zone(run, *c.move, c.from,
           {.radius = gift.radius, .life = 3, .interval = 0.5f, .factor = gift.factor});
  in_turn(run, 6, 0.5f, [c, gift](Run& then, int) {
    // Measures from the place of the cast, where the zone stays, to where the player is at that
    // moment.
    if (distance(player_at(then), c.from) <= gift.radius)
      heal_shown(then, std::max(1.0, HEALING_SHARE * then.player->health.max()));
    puff(then, *c.move, c.from + within(then, gift.radius), 5);
  });
}

// The centres are 95 pixels from the player. Six zones are thus also 95 apart, and with a radius
// of 38 they leave gaps of 19 pixels between them.
void ring_of_fire(Run& run, const Cast& c, const Gift& gift) {
  for (int i = 0; i < gift.count; ++i)
    add_zone(run, *c.move, c.from + from_angle(TAU * float(i) / float(gift.count)) * 95,
             {.radius = gift.radius, .life = 2.5f, .interval = 0.4f, .factor = gift.factor});
  puff(run, *c.move, c.from, 20);
}

void splashes(Run& run, const Cast& c, const Gift& gift) {
  // The middle is fixed when the gift starts, so all splashes gather around the same place even if
  // the target moves on.
  in_turn(run, gift.count, 0.1f, [c, gift, middle = target_of(run, c)](Run& then, int) {
    // Uses the run's own random numbers, not those for effects, because the place decides who is
    // hit.
    Vec2 at = middle + then.rng.in_ring(10, 80);
    add_zone(then, *c.move, at,
             {.radius = gift.radius, .life = 3, .interval = 0.45f, .factor = 0.4f * gift.factor});
    puff(then, *c.move, at, 8);
  });
}

// The zones stand in a row across the aim, centred on it: five have offsets of -88, -44, 0, 44 and
// 88 pixels. With a radius of 40, neighbours overlap, and each has half of the gift's factor.
void wall(Run& run, const Cast& c, const Gift& gift) {
  for (int i = 0; i < gift.count; ++i)
    add_zone(run, *c.move, c.ahead(110, 44 * (float(i) - float(gift.count - 1) / 2)),
             {.radius = 40, .life = 3, .interval = 0.4f, .factor = gift.factor / 2});
  puff(run, *c.move, c.ahead(110), 14);
}

void quicksand(Run& run, const Cast& c, const Gift& gift) {
  // The centre doesn't follow the enemy; the pull belongs to the zone at this place.
  Vec2 at = target_of(run, c);
  add_zone(
      run, *c.move, at,
      {.radius = gift.radius, .life = 3.5f, .interval = 0.4f, .factor = gift.factor, .pull = 70});
  puff(run, *c.move, at, 16);
}

// --- Waves

void pulses(Run& run, const Cast& c, const Gift& gift) {
  // Each wave takes 0.5 s and the next starts after 0.3 s, so two are on their way at once for a
  // moment. Three are over after 1.1 s.
  in_turn(run, gift.count, 0.3f, [c, gift](Run& then, int) {
    add_wave(
        then, *c.move,
        {.from = 10, .to = gift.radius, .duration = 0.5f, .half_width = 16, .factor = gift.factor});
  });
}

void gusts(Run& run, const Cast& c, const Gift& gift) {
  // Closer together than the pulses and slower to end: with 0.6 s for each and 0.25 s between
  // them, up to three overlap.
  in_turn(run, gift.count, 0.25f, [c, gift](Run& then, int) {
    add_wave(
        then, *c.move,
        {.from = 20, .to = gift.radius, .duration = 0.6f, .half_width = 14, .factor = gift.factor});
  });
}

// Applies sleep after the wave's hit, which would wake the enemy up.
void lullaby(Run& run, const Cast& c, const Gift& gift) {
  // Used for both the wave and the delay, so that sleep can't come before the wave has ended if
  // the number changes.
  constexpr float WAVE_SECONDS = 0.5f;
  add_wave(run, *c.move,
           {.from = 10,
            .to = gift.radius,
            .duration = WAVE_SECONDS,
            .half_width = 18,
            .factor = gift.factor});
  later(run, WAVE_SECONDS, [c, gift](Run& then) {
    // Centred on where the player is when the wave ends, not on the place of the cast.
    afflict_all(then, player_at(then), gift.radius, Status::sleep, 1.5f);
    puff(then, *c.move, player_at(then), 18);
  });
}

void shell(Run& run, const Cast& c, const Gift& gift) {
  // This is a request: with a cooldown of 1 s the cap leaves 0.6 s.
  protect_by(run, *c.move, 0.8f);
  // The larger wave also takes longer, so both spread at nearly the same speed. A radius of 80
  // gives waves to 80 and 120 pixels, in 0.4 and 0.6 s.
  for (float larger : {1.f, 1.5f})
    add_wave(run, *c.move,
             {.from = 10,
              .to = larger * gift.radius,
              .duration = 0.4f * larger,
              .half_width = 18,
              .factor = gift.factor});
  puff(run, *c.move, c.from, 16);
}

void set_all_on_fire(Run& run, const Cast& c, const Gift& gift) {
  // Everyone in the radius is struck at once, before the wave spreads. The wave carries just a
  // tenth of the damage and mainly shows the reach.
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, c.from) > gift.radius) return;
    // Built separately for each enemy. Without the push they stay in place while they burn.
    Blow blow = blow_of(run, *c.move, gift.factor);
    blow.push = 0;
    blow.effects.burn = 4;
    strike(run, enemy, blow, enemy.body.at - c.from);
  });
  add_wave(run, *c.move,
           {.from = 10, .to = gift.radius, .duration = 0.45f, .half_width = 16, .factor = 0.1f});
  puff(run, *c.move, c.from, 22);
}

// --- Fields, roots, and the rest

void starfall(Run& run, const Cast& c, const Gift& gift) {
  Vec2 middle = target_of(run, c);
  for (int i = 0; i < gift.count; ++i) {
    // Alternates between an inner distance of 30 and an outer one of 90 pixels. Four meteors come
    // down right, below, left and above, at 30, 90, 30 and 90.
    Vec2 aside = from_angle(TAU * float(i) / float(gift.count)) * (i % 2 ? 90.f : 30.f);
    drop_meteor(run, *c.move, middle + aside,
                {.radius = gift.radius,
                 .fall_seconds = 0.5f,
                 .delay = 0.1f * float(i),
                 .factor = gift.factor});
  }
}

void ring_of_mines(Run& run, const Cast& c, const Gift& gift) {
  constexpr int MAX_MINES = 16;
  // One random turn for the whole ring, so the mines stay evenly spread, while rings laid from the
  // same place differ.
  float first = run.rng.range(0, TAU);
  for (int i = 0; i < gift.count; ++i) {
    Vec2 at = c.from + from_angle(first + TAU * float(i) / float(gift.count)) * 78;
    MoveField& mine = lay_mine(run, *c.move, at);
    mine.armed_after = 0.3f;
    mine.life = 7;
    mine.radius = std::max(46.f, c.radius);
    // Multiplies what lay_mine has set, so the strength of the move is kept.
    mine.damage *= gift.factor;
  }
  // Must follow the loop, so that the new mines are counted too. With six per gift, a third ring
  // would make 18, more than the limit.
  keep_fields(run, FieldKind::mine, MAX_MINES);
  run.particles->ring(c.from, 10, 80, colour_of(run, *c.move));
}

constexpr float FIRST_DELAY = 0.2f;  // seconds until a turret or a root begins

void second_turret(Run& run, const Cast& c, const Gift&) {
  constexpr int MAX_TURRETS = 3;
  // Stands 40 pixels to the right of the aim, as seen by the player, and not ahead.
  MoveField& turret = add_field(run, FieldKind::turret, *c.move, c.ahead(0, 40));
  turret.life = 5;
  turret.attack_t = FIRST_DELAY;
  // The limit includes the turret just added.
  keep_fields(run, FieldKind::turret, MAX_TURRETS);
  puff(run, *c.move, turret.at, 14);
}

void roots(Run& run, const Cast& c, const Gift& gift) {
  // The count is a maximum: with fewer enemies in reach there are fewer roots, and with none
  // nothing happens.
  for (Enemy* enemy : nearest(run, gift.count, c.from, 340))
    add_leech(run, *c.move, *enemy, 4).drain_t = FIRST_DELAY;
}

// Pulls enemies to the player, except bosses.
void yank(Run& run, const Cast& c, const Gift& gift) {
  constexpr float STOP_DISTANCE = 46;  // pixels from the player
  for (Enemy* enemy : nearest(run, gift.count, c.from, 340)) {
    // The goal lies on the line from the player to the enemy. One at 200 pixels is pulled in by
    // 154, while one closer than 46 is moved out to that distance.
    Vec2 way = direction(enemy->body.at - c.from), to = c.from + way * STOP_DISTANCE;
    if (!enemy->boss) shift(run, *enemy, to - enemy->body.at);
    puff(run, *c.move, enemy->body.at, 8);
    // Comes after the pull, so the puff and the hit happen at the new place. Bosses stay where
    // they are but are struck all the same.
    strike(run, *enemy, *c.move, gift.factor, way);
  }
}

void strike_again(Run& run, const Cast& c, const Gift&) {
  // Overrides the cooldown that the cast has just started, so the move is ready again after 0.1 s.
  // The gift is then still on its own cooldown, so the second cast keeps its full wait and the
  // move doesn't repeat endlessly.
  c.move->wait = 0.1f;
  run.particles->ring(c.from, 6, 70, GOLD);
  puff(run, *c.move, c.from, 14);
}

// clang-format off
constexpr GiftRow ROWS[] = {
    {"poison-trail",        spores,          {.radius = 120, .factor = 0.4f}},
    {"ground-nova",         spores,          {.radius = 110, .factor = 0.5f}},
    {"psychic-fog-burst",   spores,          {.radius = 130, .factor = 0.5f}},
    {"electric-snare-ring", stun,            {.radius = 130, .factor = 0.5f}},
    {"bug-snare",           stun,            {.radius = 120, .factor = 0.4f}},
    {"dragon-spiral-nova",  bloom,           {.radius = 110, .factor = 0.4f}},
    {"poison-trail",        bloom,           {.radius = 150, .factor = 0.6f}, true},
    {"normal-slow-mend",    bloom,           {.radius = 120, .factor = 0.2f}},
    {"water-mend-stance",   bloom,           {.radius = 140, .factor = 0.5f}},
    {"fire-cinder-pools",   ring_of_fire,    {.count = 6, .radius = 38, .factor = 0.5f}},
    {"fire-spray",          ring_of_fire,    {.count = 8, .radius = 40, .factor = 0.6f}, true},
    {"poison-lob",          splashes,        {.count = 5, .radius = 44, .factor = 0.9f}},
    {"poison-glob",         splashes,        {.count = 3, .radius = 40, .factor = 0.8f}},
    {"normal-bounce-bomb",  splashes,        {.count = 4, .radius = 50, .factor = 1.0f}},
    {"water-ink-shot",      splashes,        {.count = 4, .radius = 46, .factor = 0.9f}},
    {"poison-mire-wall",    wall,            {.count = 5, .factor = 0.9f}},
    {"ground-hot-mounds",   quicksand,       {.radius = 100, .factor = 0.5f}},
    {"normal-shout",        pulses,          {.count = 3, .radius = 190, .factor = 0.7f}},
    {"dark-nova",           pulses,          {.count = 3, .radius = 170, .factor = 0.8f}},
    {"water-nova",          pulses,          {.count = 3, .radius = 180, .factor = 0.6f}},
    {"fairy-nova",          gusts,           {.count = 3, .radius = 90,  .factor = 0.8f}},
    {"fire-orbit",          gusts,           {.count = 3, .radius = 70,  .factor = 0.9f}},
    {"flying-orbit",        gusts,           {.count = 3, .radius = 80,  .factor = 0.7f}},
    {"grass-orbit",         gusts,           {.count = 4, .radius = 85,  .factor = 0.8f}},
    {"dragon-might-stance", gusts,           {.count = 4, .radius = 115, .factor = 0.9f}},
    {"fairy-glow-field",    lullaby,         {.radius = 150, .factor = 0.9f}},
    {"dark-umbra-field",    lullaby,         {.radius = 160, .factor = 0.8f}},
    {"psychic-lull",        lullaby,         {.radius = 170, .factor = 0.7f}},
    {"flying-quick-mend",   shell,           {.radius = 80, .factor = 0.8f}},
    {"normal-guard-stance", shell,           {.radius = 95, .factor = 1.1f}},
    {"fire-spray",          set_all_on_fire, {.radius = 170, .factor = 0.7f}},
    {"dragon-flame-ray",    starfall,        {.count = 4, .radius = 50, .factor = 0.9f}},
    {"fire-lava-burst",     starfall,        {.count = 6, .radius = 56, .factor = 1.2f}},
    {"ice-skyfall",         starfall,        {.count = 8, .radius = 46, .factor = 0.9f}},
    {"rock-skyfall",        starfall,        {.count = 7, .radius = 50, .factor = 1.0f}},
    {"ground-caltrops",     ring_of_mines,   {.count = 6, .factor = 0.9f}},
    {"rock-hidden-mine",    ring_of_mines,   {.count = 6, .factor = 1.1f}},
    {"normal-decoy",        second_turret},
    {"ghost-grasp",         roots,           {.count = 3}},
    {"grass-sapper",        roots,           {.count = 5}},
    {"psychic-sleep-feast", roots,           {.count = 5}},
    {"fairy-flurry",        yank,            {.count = 4, .factor = 1.4f}},
    {"flying-orbit",        yank,            {.count = 5, .factor = 1.0f}, true},
    {"grass-tendril",       yank,            {.count = 3, .factor = 1.2f}},
    {"steel-hook",          yank,            {.count = 4, .factor = 1.5f}},
    {"electric-stun-waves", strike_again},
    {"psychic-nova",        strike_again},
};
// clang-format on

}  // namespace

// The lookup takes the first row that matches both the move and its way of evolving, so a second
// row for the same pair, here or in a later table, would have no effect. A move can have two rows
// if one is for the alternative evolution, as with the two of fire-spray.
const std::span<const GiftRow> GROUND_GIFTS = ROWS;
