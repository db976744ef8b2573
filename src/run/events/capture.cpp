/*
 * Runs one capture at a time through the states kept in run.map_events->capture. offer_capture
 * lays a beaten alpha, giant or first boss down, throw_prompt offers throw_sphere as its action,
 * and a throw that hits rolls the outcome at once. update_capture then advances the sphere's clock
 * until make_friend fills a place in friends or escape sends the creature fleeing. It also looks
 * after allies already won, whatever the state.
 */
#include "run/events/capture.h"

#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/events/alpha.h"
#include "run/events/map_events.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/particles.h"

namespace {

// The texts in call_to_throw spell out these 8 seconds, so both have to change together.
constexpr float CAPTURABLE_SECONDS = 8;
constexpr float ALPHA_CHANCE = 0.8f, BOSS_CHANCE = 0.6f, GIANT_CHANCE = 0.75f;
constexpr float THROW_REACH = 560;      // pixels
constexpr float THROW_INTERVAL = 0.4f;  // seconds
// How far beside and behind its target a throw by hand still hits, and how far a miss flies.
constexpr float SIDE_TOLERANCE = 46, REACH_TOLERANCE = 20, MISS_DISTANCE = 260;
constexpr float FLEEING_SECONDS = 0.9f;
constexpr float HEALING_SHARE = 0.006f;  // of an ally's health, in a second
constexpr float HAND_HEIGHT = 16;        // pixels above the ground
constexpr int SHAKE_COUNT = 3;
constexpr Colour MISS_COLOUR = PALE_RED;

Capture& capture(Run& run) {
  return *run.map_events->capture;
}
const Capture& capture(const Run& run) {
  return *run.map_events->capture;
}

Filled name_of(const Capture& c) {
  return c.is_alpha ? name_of_alpha(*c.body.species) : fill("%s", c.body.species->name);
}

void escape(Run& run) {
  run_off(run, capture(run).body, t("¡Se ha escapado!"));
}

// --- While it can be captured

Filled call_to_throw(const Capture& c) {
  if (c.is_alpha) return fill(t("¡Alfa derrotado! Lanza una Esfera Vorla (8 s)."));
  return fill(t("¡%s debilitado! Lanza una Esfera Vorla (8 s)."), c.body.species->name);
}

// Works on a copy of the fallen body, so the capture doesn't depend on the enemy staying in its
// pool. The age restarts to time the pulsing ring in draw_lying.
void lie_down(Run& run, const Enemy& fallen, bool is_alpha, float chance) {
  Capture& c = capture(run);
  c.state = Capture::lying;
  c.is_alpha = is_alpha;
  c.chance = chance;
  c.left = CAPTURABLE_SECONDS;
  c.age = 0;
  c.body = fallen.body;
  c.body.flash = 0;
  do_once(c.body, Clip::faint, 1, true);
  run.particles->burst(c.body.at - Vec2{0, 20}, GOLD, 22, 160);
  run.particles->ring(c.body.at, 8, 90, GOLD, 0.5f, 4);
  say(run, call_to_throw(c), 3);
}

bool can_throw(const Run& run) {
  const Capture& c = capture(run);
  return c.state == Capture::lying && run.purse->spheres > 0 && can_capture(run) &&
         distance(c.body.at, run.player->body.at) < THROW_REACH;
}

// With manual aim a throw can miss.
bool flies_past(const Run& run, Vec2 way) {
  // Splits the way to the target into a part along the aim and the rest beside it. A target 300
  // pixels ahead and 40 aside is hit, but 50 aside is more than 46 and a miss. Automatic aim can't
  // miss.
  if (!run.player->aims_by_hand) return false;
  Vec2 aim = from_angle(run.player->aim);
  float along = dot(way, aim);
  return along < 0 || along > THROW_REACH + REACH_TOLERANCE ||
         distance(way, aim * along) > SIDE_TOLERANCE;
}

void throw_sphere(Run& run) {
  Capture& c = capture(run);
  if (!can_throw(run) || c.missed_t < THROW_INTERVAL) return;
  const Creature& player = run.player->body;
  c.from = player.at - Vec2{0, HAND_HEIGHT};
  c.to = c.body.at - Vec2{0, HAND_HEIGHT};
  play(Sfx::ball);
  if (flies_past(run, c.to - c.from)) {
    // A miss costs no sphere and leaves the creature lying. The zeroed clock blocks the next throw
    // for 0.4 seconds and also drives the miss flight in draw_capture, which needs the new end
    // point.
    c.missed_t = 0;
    c.to = c.from + from_angle(run.player->aim) * MISS_DISTANCE;
    return float_text(run, player.head(20), t("¡Fallaste! Apunta al Alfa."), MISS_COLOUR, 20);
  }
  pay(run, &Purse::spheres, 1);
  c.state = Capture::in_sphere;
  // Has to build the same text that lie_down announced, so species and is_alpha must not change in
  // between.
  unsay(run, call_to_throw(c));
  c.thrown_t = 0;
  // The result is fixed here, before the shaking starts; update_sphere merely reveals it at the
  // end.
  c.caught = run.rng.chance(c.chance);
  pan_toward(run, c.to, 2);
}

// --- While the sphere shakes

void make_friend(Run& run) {
  Capture& c = capture(run);
  const Colour colour = colour_of(c.body.species->types[0]);
  const float minutes = float(run.run_time / 60), level = float(run.player->level);
  Ally* place = &c.friends[0];
  // can_capture let the throw through with fewer than two captures, so at most one place was
  // filled by an earlier one.
  if (place->here) place = &c.friends[1];
  *place = {.here = true,
            .captured = true,
            .beside = place == &c.friends[0] ? Vec2{70, 30} : Vec2{0, 70},
            .body = make_creature(*c.body.species),
            .health = {},
            .damage = 22 + 4 * level + 1.8f * minutes,
            .attack_t = 1};
  // Strength is set once, from the moment of capture. At level 10 and minute 5 the damage is 22 +
  // 40 + 9 = 71 and the health 450 + 600 + 200 = 1250.
  place->body.at = c.body.at;
  place->body.flash = 1;
  place->health.begin(std::round(450.0 + 60.0 * double(level) + 40.0 * double(minutes)));
  // Counts captures, not allies still present. Nothing here lowers it, so losing an ally doesn't
  // allow another capture.
  ++c.captured;
  c.state = Capture::nobody;

  run.particles->ring(c.to, 6, 70, GOLD, 0.45f, 4);
  run.particles->ring(c.body.at, 8, 130, colour, 0.7f, 5);
  run.particles->burst(c.to, colour, 36, 240);
  run.particles->burst(c.to, GOLD, 26, 210);
  run.particles->burst(c.to, {}, 14, 120);
  play(Sfx::legend);
  headline(run, {.title = std::string(fill(t("%s se ha unido a ti"), name_of(c))),
                 .line = std::string(t("¡FELICIDADES!")),
                 .colour = colour,
                 .alarm = true,
                 .who = place->body});
  if (c.is_alpha) happened(run, Deed::alpha_captured);
}

// Each one higher than the last.
void shake_sphere(Run& run, int i) {
  play(Sfx::shake, 1 + 0.12f * float(i));
  // The sphere's target lies HAND_HEIGHT above the ground; adding it back puts the sparks at the
  // creature's feet.
  run.particles->burst(capture(run).to + Vec2{0, HAND_HEIGHT}, GOLD, 4 + 2 * i, 70);
}

void update_sphere(Run& run, float dt) {
  Capture& c = capture(run);
  const float was = c.thrown_t;
  c.thrown_t += dt;
  // True in the one update that crosses the moment, however long dt is. The sphere opens at 0.45
  // seconds, shakes at 0.75, 1.10 and 1.45, and the result comes at 1.80.
  auto passes = [&](float moment) { return was < moment && c.thrown_t >= moment; };
  if (passes(SPHERE_FLIGHT_SECONDS)) {
    run.particles->burst(c.to, CORAL, 16, 140);
    run.particles->ring(c.to, 50, 6, {}, 0.3f, 4);
  }
  for (int i = 0; i < SHAKE_COUNT; ++i)
    if (passes(SPHERE_LANDING_SECONDS + SPHERE_SHAKE_SECONDS * float(i))) shake_sphere(run, i);
  if (!passes(SPHERE_LANDING_SECONDS + SPHERE_SHAKE_SECONDS * SHAKE_COUNT)) return;
  if (c.caught)
    make_friend(run);
  else
    escape(run);
}

void update_friends(Run& run, float dt) {
  constexpr float MAX_DISTANCE = 900;  // from the player
  for (Ally& one : capture(run).friends) {
    if (!one.here) continue;
    // An ally left more than 900 pixels behind is put back at its own side of the player instead
    // of walking.
    if (distance(one.body.at, run.player->body.at) > MAX_DISTANCE)
      one.body.at = free_spot(run, run.player->body.at + one.beside, one.body.radius);
    one.health.heal(one.health.max() * double(HEALING_SHARE * dt));
    update_ally(run, one, dt);
  }
}

float chance_of(const Enemy& boss) {
  if (boss.role == EnemyRole::giant) return GIANT_CHANCE;
  // Zero means not capturable, and offer_capture stops on it.
  return boss.role == EnemyRole::first_boss ? BOSS_CHANCE : 0;
}

}  // namespace

void update_capture(Run& run, float dt) {
  Capture& c = capture(run);
  update_friends(run, dt);
  c.age += dt;
  c.missed_t += dt;
  // The despawn time stands still while the creature is in the sphere, since this returns before
  // either countdown.
  if (c.state == Capture::in_sphere) return update_sphere(run, dt);
  if (c.state == Capture::fleeing && (c.left -= dt) <= 0) c.state = Capture::nobody;
  if (c.state == Capture::nobody) return;
  step_creature(c.body, dt);
  if (c.state == Capture::fleeing) return run_away(run, c.body, dt);
  // The countdown is on the right of the condition, so it pauses while a boss is alive.
  if (!boss_alive(run) && (c.left -= dt) <= 0) escape(run);
}

bool can_capture(const Run& run) {
  return mode_of(run).events.has(MapEvent::capture) && capture(run).captured < MAX_FRIENDS;
}

bool has_captured(const Run& run) {
  const auto& friends = capture(run).friends;
  return std::any_of(friends.begin(), friends.end(), [](const Ally& one) { return one.here; });
}

void offer_capture(Run& run, const Enemy& fallen) {
  const bool is_alpha = was_alpha(run, fallen);
  const float chance = is_alpha ? ALPHA_CHANCE : chance_of(fallen);
  if (chance <= 0 || is_map_busy(run)) return;
  const bool free = !is_alpha_on(run) && !is_capturable(run);
  // An alpha lies down even without a sphere or with the limit reached, and mark_capture then
  // tells what is missing. The others need a free field, a sphere and room for an ally.
  if (is_alpha || (free && run.purse->spheres > 0 && can_capture(run)))
    lie_down(run, fallen, is_alpha, chance);
}

bool is_capturable(const Run& run) {
  Capture::State state = capture(run).state;
  return state == Capture::lying || state == Capture::in_sphere;
}

bool is_capture_near(const Run& run, Vec2 at, float far) {
  // The body keeps its last position after a capture ends, so the state must be asked first.
  return is_capturable(run) && distance(capture(run).body.at, at) < far;
}

bool is_sphere_shaking(const Run& run) {
  const Capture& c = capture(run);
  // Already true while the creature is being drawn in, 0.3 seconds before the first shake.
  return c.state == Capture::in_sphere && c.thrown_t > SPHERE_FLIGHT_SECONDS && !is_inside(run);
}

std::optional<Prompt> throw_prompt(const Run& run) {
  static const Icon& sphere = icon("ball");
  const Creature& body = capture(run).body;
  // The pause after a miss isn't checked here: the prompt stays, but throw_sphere does nothing
  // until it is over.
  if (!can_throw(run)) return {};
  return Prompt{.label = fill(t("Lanzar Esfera Vorla")),
                .at = body.at - Vec2{0, 60},
                .act = throw_sphere,
                .sign = &sphere};
}

void run_off(Run& run, const Creature& body, std::string_view told) {
  Capture& c = capture(run);
  run.particles->burst(body.at - Vec2{0, 20}, {}, 14, 120);
  say(run, told, 2.2f);
  c.body = body;
  // Drops a clip in progress, such as the faint from lie_down, before it runs.
  c.body.once = c.body.held = false;
  c.state = Capture::fleeing;
  c.left = FLEEING_SECONDS;
}
