// Gifts with projectiles.

#include "kit/sounds.h"
#include "run/enemies/enemy.h"
#include "run/moves/evolved_gifts.h"
#include "run/moves/evolved_look.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/run.h"

namespace {

void spiral(Run& run, const Cast& c, const Gift& gift) {
  // Each step fires three shots a third of a turn apart and turns them by half a radian: a count
  // of 14 makes 42 shots. They start from where the player is at that moment, so the spiral moves
  // along.
  in_turn(run, gift.count, 0.045f, [c, k = gift.factor](Run& then, int i) {
    for (int arm = 0; arm < 3; ++arm)
      shoot(then, *c.move, player_at(then), c.aim + 0.5f * float(i) + TAU / 3 * float(arm),
            {.speed = 250, .life = 0.75f, .pierce = 1, .size = 5, .factor = k});
  });
}

void swarm_shots(Run& run, const Cast& c, const Gift& gift) {
  in_turn(run, gift.count, 0.06f, [c, k = gift.factor](Run& then, int) {
    // Directions affect who gets hit, so they come from then.rng and not from fx_rng, which serves
    // the visuals. shoot returns the new shot by reference, which lets homing be set on it
    // afterwards.
    shoot(then, *c.move, player_at(then), c.aim + then.rng.range(-1.2f, 1.2f),
          {.speed = 210, .life = 1.6f, .pierce = 1, .size = 4.5f, .factor = k})
        .homing = 7;
  });
}

// Two projectiles that diverge and meet again on the line of aim.
void curling_pair(Run& run, const Cast& c, const Gift& gift) {
  // The sides mirror each other: the shot that leaves at +0.7 radians turns by -2 and the other
  // the opposite way. Unequal values would break their meeting on the line of aim.
  for (float side : {-1.f, 1.f})
    shoot(run, *c.move, c.from, c.aim + 0.7f * side,
          {.speed = 250, .life = 1.5f, .pierce = 3, .size = 8, .factor = gift.factor})
        .turn = -2 * side;
}

void pinball(Run& run, const Cast& c, const Gift& gift) {
  shoot(run, *c.move, c.from, c.aim, {.speed = 340, .life = 2, .size = 9, .factor = gift.factor})
      .ricochets = 5;
}

void bursting_bomb(Run& run, const Cast& c, const Gift& gift) {
  // gift.count is handed to the burst of a single bomb, not used as a number of bombs. The bomb
  // itself hits harder than the table says: 0.8 becomes 1.28.
  shoot(run, *c.move, c.from, c.aim,
        {.speed = 260, .life = 1.6f, .size = 10, .factor = 1.6f * gift.factor})
      .burst = gift.count;
}

void dripping_orb(Run& run, const Cast& c, const Gift& gift) {
  // Passing through all enemies keeps a hit from ending the flight, and with it the dripping,
  // early.
  shoot(
      run, *c.move, c.from, c.aim,
      {.speed = 190, .life = 1.8f, .pierce = Shot::THROUGH_ALL, .size = 10, .factor = gift.factor})
      .drips = true;
}

// From all around through the target.
void converge(Run& run, const Cast& c, const Gift& gift) {
  // Fixed at the cast, so that shots launched later still cross the same point.
  Vec2 middle = target_of(run, c);
  in_turn(run, gift.count, 0.05f, [c, gift, middle](Run& then, int i) {
    float way = TAU * float(i) / float(gift.count);
    // way + PI points back at the middle. A shot covers 330 * 0.5 = 165 pixels from 150 away, so
    // it ends 15 pixels past the middle; a shorter life or a wider circle would make it fall
    // short.
    shoot(then, *c.move, middle + from_angle(way) * 150, way + PI,
          {.speed = 330, .life = 0.5f, .pierce = 2, .size = 5.5f, .factor = gift.factor});
  });
  // Roughly when the first shots arrive, as 150 pixels take about 0.45 seconds. This is just for
  // show: the damage comes from the shots.
  later(run, 0.5f, [c, middle](Run& then) {
    show_great_blow(then, *c.move, middle, 90);
    puff(then, *c.move, middle, 14);
  });
}

void wisps(Run& run, const Cast& c, const Gift& gift) {
  for (int i = 0; i < gift.count; ++i) {
    // Has to be a reference: homing and turn are set after the launch, and on a copy they would be
    // lost.
    Shot& wisp = shoot(run, *c.move, c.from, TAU * float(i) / float(gift.count),
                       {.speed = 120, .life = 2.4f, .pierce = 2, .size = 7, .factor = gift.factor});
    wisp.homing = 4;
    // Neighbours curl in opposite directions, which spreads them while they home.
    wisp.turn = i % 2 ? -2.2f : 2.2f;
  }
}

void coins(Run& run, const Cast& c, const Gift& gift) {
  // gift.count is the coins earned here; the ring of projectiles below doesn't depend on it. The
  // coins are paid at every cast, hit or miss.
  earn(run, &Purse::coins, gift.count);
  play(Sfx::coin);
  launch_ring(run, *c.move, c.from, 10, 220, 0.6f, gift.factor);
  puff(run, *c.move, c.from, 18);
}

// clang-format off
constexpr GiftRow ROWS[] = {
    {"dragon-spray",         spiral,        {.count = 14, .factor = 0.5f}},
    {"grass-glaive",         spiral,        {.count = 18, .factor = 0.5f}, true},
    {"dragon-volley",        swarm_shots,   {.count = 7, .factor = 0.7f}},
    {"grass-glaive",         swarm_shots,   {.count = 6, .factor = 0.6f}},
    {"poison-needle",        swarm_shots,   {.count = 8, .factor = 0.4f}},
    {"psychic-lock-bolt",    swarm_shots,   {.count = 5, .factor = 0.9f}},
    {"water-spray",          swarm_shots,   {.count = 6, .factor = 0.5f}},
    {"bug-hum",              swarm_shots,   {.count = 9, .factor = 0.4f}},
    {"fire-curl-bolt",       curling_pair,  {.factor = 1.2f}},
    {"flying-loop-glaive",   curling_pair,  {.factor = 1.0f}},
    {"psychic-seeker",       curling_pair,  {.factor = 0.8f}},
    {"psychic-glaive",       curling_pair,  {.factor = 1.1f}},
    {"ice-bounce-orb",       pinball,       {.factor = 1.0f}},
    {"water-bolt",           pinball,       {.factor = 0.9f}},
    {"fighting-homing-orb",  bursting_bomb, {.count = 8, .factor = 0.8f}},
    {"ghost-orb",            bursting_bomb, {.count = 6, .factor = 0.9f}},
    {"rock-hurl",            bursting_bomb, {.count = 5, .factor = 0.7f}},
    {"fire-bolt",            dripping_orb,  {.factor = 0.35f}},
    {"fire-trail",           dripping_orb,  {.factor = 0.6f}, true},
    {"grass-orbit",          converge,      {.count = 10, .factor = 0.9f}, true},
    {"ice-converge",         converge,      {.count = 8, .factor = 0.8f}},
    {"fire-sentry",          wisps,         {.count = 4, .factor = 0.8f}},
    {"ghost-procession",     wisps,         {.count = 5, .factor = 0.9f}},
    {"normal-coin-toss",     coins,         {.count = 4, .factor = 0.6f}},
};
// clang-format on

}  // namespace

// grass-glaive has two rows, swarm_shots and, marked true, spiral, so an id alone doesn't identify
// a row.
const std::span<const GiftRow> SHOT_GIFTS = ROWS;
