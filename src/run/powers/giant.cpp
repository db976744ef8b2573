/*
 * Turns the player into a giant for a limited time, with more health and regular shock waves, and
 * then makes the power recharge. Time left above zero is what marks the form as active; the other
 * functions go by it. become_giant fills the shared GiantForm, update_giant runs it down and calls
 * end_giant, and from then on the same update counts the cooldown. The look has an update and a
 * clock of its own, which restarts on both changes, so that the body can still shrink after the
 * form has ended.
 */
#include "run/powers/giant.h"

#include "content/powers.h"
#include "kit/sounds.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/countdown.h"
#include "run/judgment/judgment.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr float PROTECTION_SECONDS = 1.2f;
constexpr float SHRINKING_SECONDS = 0.35f;
constexpr float PULSE_INTERVAL = 1.5f;  // seconds
constexpr Colour ROSE{1, 0.3f, 0.45f};

// The growth animation: it pulses, larger each time.
struct Growth {
  // Width and height apart, so that the body can widen before it rises.
  Vec2 to;         // shares of the total growth
  float duration;  // seconds
};
// The steps last 0.9 seconds together. The fifth overshoots to 1.2 before the last settles at the
// full growth.
constexpr Growth GROWTH[] = {{{0.33f, 0}, 0.14f},     {{0.08f, 0.08f}, 0.1f},
                             {{0.75f, 0.58f}, 0.16f}, {{0.33f, 0.42f}, 0.1f},
                             {{1.2f, 1.2f}, 0.22f},   {{1, 1}, 0.18f}};
struct Beat {
  float at, strength;
};
constexpr Beat BEATS[] = {{0.14f, 0.4f}, {0.4f, 0.7f}, {0.72f, 1}};

// Finds the step that t falls in and eases towards its target. At 0.2 seconds, 0.06 of the second
// step's 0.1 have passed; the sine gives 0.81, so the width share is about 0.13. Past the last
// step it stays at the full growth.
Vec2 growth_after(float t) {
  Vec2 from;
  for (const Growth& step : GROWTH) {
    if (t < step.duration) return mix(from, step.to, std::sin(PI / 2 * t / step.duration));
    from = step.to;
    t -= step.duration;
  }
  return from;
}

// Small creatures grow the most, and large ones still fit on the screen.
float added_size(const Creature& body) {
  constexpr float WISHED_HEIGHT = 150, MIN_FACTOR = 1.3f, MAX_FACTOR = 2.4f;
  float wished =
      std::clamp(WISHED_HEIGHT * body.stretch.y / body.body_height, MIN_FACTOR, MAX_FACTOR);
  // Less 1, because the look adds the growth to a normal size of 1.
  return painted_size(*body.species, wished) - 1;
}

// The side effects of a shock wave's hit.
HitEffects pulse_effects(Type type) {
  using enum Status;
  switch (type) {
    case Type::water:
      return {.slow = 0.4f};
    case Type::electric:
      return {.status = para};
    case Type::ice:
      return {.status = freeze};
    case Type::poison:
    case Type::grass:
      return {.poison = 1};
    case Type::psychic:
    case Type::fairy:
      return {.status = conf};
    case Type::ghost:
      return {.status = sleep};
    case Type::bug:
      return {.slow = 0.35f};
    case Type::ground:
      return {.slow = 0.3f};
    default:
      return {};
  }
}

// Sends out a shock wave; every third one is stronger.
void pulse(Run& run) {
  GiantForm& giant = *run.giant;
  // Counted before the test, so the third, sixth and ninth waves are the great ones. At level 10
  // the base damage is 110, and 209 for a great one, before attack power.
  bool great = ++giant.pulses % 3 == 0;
  float radius = great ? 420 : 280;
  Vec2 at = run.player->body.at;
  Might might{.type = giant.type,
              .damage = float(30 + 8 * run.player->level) * attack_power(run) * (great ? 1.9f : 1)};
  const Smash smash{
      .factor = 1, .push = great ? 260.f : 140.f, .effects = pulse_effects(giant.type)};
  run.particles->ring(at, 0.15f * radius, radius, might.tone(Tone::light), 0.38f, 5);
  run.particles->ring(at, 0.1f * radius, 0.85f * radius, might.tone(Tone::middle), 0.42f, 3);
  if (great)
    fling(run, might, EffectShape::star, at,
          {.count = 14, .from = 40, .speed = 520, .scale = 1.6f});
  shake(run, great ? 6 : 3);
  hit_all(run, might, disc(at, radius), smash);
}

// Its steps raise dust.
void tread(Run& run, float dt) {
  constexpr float STRIDE = 95;  // pixels
  constexpr Colour DUST{0xd8c8a0};
  GiantForm& giant = *run.giant;
  // Adds up the distance walked and raises dust once it reaches 95 pixels. The surplus is dropped,
  // so one call raises dust once at most.
  if ((giant.walked += length(run.player->velocity) * dt) < STRIDE) return;
  giant.walked = 0;
  Vec2 at = run.player->body.at;
  run.particles->ring(at, 14, 60, DUST.alpha(0.7f), 0.25f);
  run.particles->burst(at, DUST, 10, 130);
}

void beat(Run& run, float strength) {
  Creature& body = run.player->body;
  body.flash = 1;
  shake(run, 4 + 5 * strength);
  play(Sfx::levelup);
  run.particles->ring(body.at, 8, 90 + 110 * strength, mix(ROSE, {}, 0.4f), 0.45f, 4);
  run.particles->burst(body.body(), ROSE, int(10 + 14 * strength), 220);
}

}  // namespace

bool is_giant(const Run& run) {
  return run.giant->left > 0;
}

float giant_factor(const Run& run) {
  return is_giant(run) ? 1 + GIANT_BONUS : 1;
}

bool can_become_giant(const Run& run) {
  return giant_state(run).ready && phase(run) == Phase::playing && can_act(run);
}

void become_giant(Run& run) {
  // Checked here too, so that a call at the wrong moment can't overwrite a running form and lose
  // its health bonus.
  if (!can_become_giant(run)) return;
  Player& p = *run.player;
  Type type = p.body.species->types[0];
  // The rounded bonus is stored in the form, so that the end takes away exactly what was added,
  // even if full health has changed since.
  double bonus = std::round(p.health.max() * double(GIANT_BONUS));
  *run.giant = {.left = GIANT_SECONDS,
                .since = 0,
                .growth = added_size(p.body),
                .health_bonus = bonus,
                .type = type,
                .pulse_t = 0.6f};
  raise_max_health(run, bonus);
  protect(run, PROTECTION_SECONDS);
  shake(run, 9);
  Colour colour = colour_of(type);
  run.particles->ring(p.body.at, 10, 360, colour, 0.7f, 6);
  run.particles->ring(p.body.at, 10, 240, {}, 0.5f, 4);
  run.particles->burst(p.body.at, colour, 28, 260);
  play(Sfx::legend);
}

void end_giant(Run& run) {
  if (!is_giant(run)) return;
  GiantForm& giant = *run.giant;
  Player& p = *run.player;
  // Zero time left ends the form, and the look's clock restarts for the shrinking.
  giant.left = giant.since = 0;
  giant.wait = giant.skips_cooldown ? 0 : POWER_COOLDOWN;
  // Shrinking starts from the size the body has now, which may be in the middle of its growth.
  giant.end_size = p.body.stretch;
  lower_max_health(run, giant.health_bonus);
  Colour colour = colour_of(giant.type);
  run.particles->ring(p.body.at, 10, 200, colour, 0.5f, 4);
  run.particles->burst(p.body.at, colour, 14, 160);
}

// Ends a wait that is running, and lets a form that is still active end without one, since its
// cooldown is only set in end_giant.
void reset_giant_cooldown(Run& run) {
  run.giant->wait = 0;
  run.giant->skips_cooldown = true;
}

void update_giant(Run& run, float dt) {
  GiantForm& giant = *run.giant;
  if (!is_giant(run)) return recharge(run, giant.wait, dt, "¡Bulkform listo!", Colour(0xff5a8a));
  tread(run, dt);
  if (timer_fires(giant.pulse_t, PULSE_INTERVAL, dt)) pulse(run);
  // The last frame goes through end_giant instead of the subtraction; if the time merely ran down
  // to zero, the health bonus would stay.
  if (giant.left <= dt)
    end_giant(run);
  else
    giant.left -= dt;
}

void update_giant_look(Run& run, float dt) {
  GiantForm& giant = *run.giant;
  float before = giant.since;
  giant.since += dt;
  if (is_giant(run)) {
    if (is_giant_title_seen(run)) giant.title_t += dt;
    // A beat falls in the frame that crosses its time. The open lower bound keeps it from playing
    // twice, and a long frame can play several.
    for (const Beat& one : BEATS)
      if (before < one.at && one.at <= giant.since) beat(run, one.strength);
    return stretch(run.player->body, Vec2{1, 1} + growth_after(giant.since) * giant.growth);
  }
  // Squaring makes the shrinking start slowly: halfway through its 0.35 seconds a quarter is done.
  // Afterwards the body is held at its normal size.
  float part = std::min(1.f, giant.since / SHRINKING_SECONDS);
  stretch(run.player->body, mix(giant.end_size, {1, 1}, part * part));
}

// Needs a mode with powers, one den won, and enough time in the run. While the form is active it
// is not shown and hence not ready, which keeps become_giant from starting again.
PowerState giant_state(const Run& run) {
  bool unlocked = mode_of(run).powers && saved().stats[Stat::dens_won] >= 1;
  bool shown = unlocked && !is_giant(run) && !is_judged(run) && run.run_time >= POWERS_START;
  return {.name = "Bulkform",
          .shown = shown,
          .ready = shown && run.giant->wait <= 0,
          .wait = run.giant->wait};
}
