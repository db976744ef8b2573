#include "run/events/alpha.h"

#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/deeds.h"
#include "run/enemies/spawner.h"
#include "run/events/map_events.h"
#include "run/hud/notices.h"
#include "run/modes.h"
#include "run/player.h"
#include "run/purse.h"
#include "run/run.h"
#include "run/visits/visit.h"
#include "run/world/terrain.h"
#include "stage/particles.h"

namespace {

constexpr int MOST_MET = 2;
constexpr float ROAMS = 150, CAPTURABLE = 8;     // seconds
constexpr float NEXT_FROM = 480, NEXT_TO = 720;  // seconds
constexpr float RATE = 0.8f, BOSS = 0.6f, GIANT = 0.75f;
constexpr float REACH = 560;                            // of a throw, in pixels
constexpr float ASIDE = 46, BEYOND = 20, MISSED = 260;  // of one by hand
constexpr float THROWS_EVERY = 0.4f;
constexpr float FLEES = 0.9f;       // seconds in which it is still seen
constexpr float RECOVERS = 0.006f;  // of a friend's health in a second
constexpr float HAND = 16;          // pixels above the ground
constexpr int SHAKINGS = 3;
constexpr float SLOWED = 0.4f;  // the world, while the sphere shakes
constexpr Colour RED{0xff6b6b}, GOLD{0xffd23f}, REFUSED{0xff8a8a};

Alpha& alpha(Run& run) {
  return *run.map_events->alpha;
}
const Alpha& alpha(const Run& run) {
  return *run.map_events->alpha;
}

void end(Run& run) {
  Alpha& a = alpha(run);
  a.state = Alpha::nobody;
  if (a.by_itself) wait_for_next(run, MapEvent::alpha, NEXT_FROM, NEXT_TO);
}

void flee(Run& run, std::string_view told) {
  Alpha& a = alpha(run);
  run.particles->burst(a.body.at - Vec2{0, 20}, {}, 14, 120);
  say(run, told, 2.2f);
  end(run);
  a.state = Alpha::flees;
  a.left = FLEES;
  a.body.once = a.body.held = false;
}

// --- While it roams

void roam(Run& run, float dt) {
  Alpha& a = alpha(run);
  Enemy* enemy = run.enemies->alive.get(a.enemy);
  if (!enemy) return end(run);
  a.body = enemy->body;
  if ((a.left -= dt) > 0) return;
  run.enemies->alive.remove(*enemy);
  flee(run, t("¡El Alfa se ha ido!"));
}

// --- While it lies there

void lie_down(Run& run, const Enemy& fallen, bool by_itself, float rate) {
  Alpha& a = alpha(run);
  a.state = Alpha::lies;
  a.by_itself = by_itself;
  a.rate = rate;
  a.left = CAPTURABLE;
  a.age = 0;
  a.body = fallen.body;
  a.body.flash = 0;
  do_once(a.body, Clip::faint, 1, true);
  run.particles->burst(a.body.at - Vec2{0, 20}, GOLD, 22, 160);
  run.particles->ring(a.body.at, 8, 90, GOLD, 0.5f, 4);
  if (by_itself)
    say(run, t("¡Alfa derrotado! Lanza una Esfera Vorla (8 s)."), 3);
  else
    say(run, fill(t("¡%s debilitado! Lanza una Esfera Vorla (8 s)."), a.body.species->name), 3);
}

bool can_throw(const Run& run) {
  const Alpha& a = alpha(run);
  return a.state == Alpha::lies && run.purse->spheres > 0 && can_capture(run) &&
         !is_map_busy(run) && distance(a.body.at, run.player->body.at) < REACH;
}

// Who aims by hand can miss.
bool flies_past(const Run& run, Vec2 way) {
  if (!run.player->aims_by_hand) return false;
  Vec2 aim = from_angle(run.player->aim);
  float along = dot(way, aim);
  return along < 0 || along > REACH + BEYOND || distance(way, aim * along) > ASIDE;
}

void throw_sphere(Run& run) {
  Alpha& a = alpha(run);
  if (!can_throw(run) || a.missed < THROWS_EVERY) return;
  const Creature& player = run.player->body;
  a.from = player.at - Vec2{0, HAND};
  a.to = a.body.at - Vec2{0, HAND};
  play(Sfx::ball);
  if (flies_past(run, a.to - a.from)) {
    a.missed = 0;
    a.to = a.from + from_angle(run.player->aim) * MISSED;
    return float_text(run, player.at - Vec2{0, player.body_height + 20},
                      t("¡Fallaste! Apunta al Alfa."), REFUSED, 20);
  }
  --run.purse->spheres;
  a.state = Alpha::held;
  a.thrown = 0;
  a.caught = run.rng.chance(a.rate);
  look_at(run, (a.from + a.to) / 2, 2);
}

// --- While the sphere shakes

void make_friend(Run& run) {
  Alpha& a = alpha(run);
  const Colour colour = colour_of(a.body.species->types[0]);
  const float minutes = float(run.run_time / 60), level = float(run.player->level);
  Ally* place = &a.friends[0];
  if (place->here) place = &a.friends[1];
  *place = {.here = true,
            .captured = true,
            .beside = place == &a.friends[0] ? Vec2{70, 30} : Vec2{0, 70},
            .body = make_creature(*a.body.species),
            .health = {},
            .damage = 22 + 4 * level + 1.8f * minutes,
            .strikes_in = 1};
  place->body.at = a.body.at;
  place->body.flash = 1;
  place->health.begin(std::round(450.0 + 60.0 * double(level) + 40.0 * double(minutes)));
  ++a.won;

  run.particles->ring(a.to, 6, 70, GOLD, 0.45f, 4);
  run.particles->ring(a.body.at, 8, 130, colour, 0.7f, 5);
  run.particles->burst(a.to, colour, 36, 240);
  run.particles->burst(a.to, GOLD, 26, 210);
  run.particles->burst(a.to, {}, 14, 120);
  play(Sfx::legend);
  headline(run, {.title = std::string(fill(t("%s se ha unido a ti"), name_of(a))),
                 .colour = colour,
                 .alarm = true});
  happened(run, Deed::alpha_captured);
  end(run);
}

// Each one higher than the last.
void shake_sphere(Run& run, int i) {
  play(Sfx::shake, 1 + 0.12f * float(i));
  run.particles->burst(alpha(run).to + Vec2{0, HAND}, GOLD, 4 + 2 * i, 70);
}

void hold(Run& run, float dt) {
  Alpha& a = alpha(run);
  const float was = a.thrown;
  a.thrown += dt / capture_pace(run);
  auto passes = [&](float moment) { return was < moment && a.thrown >= moment; };
  if (passes(sphere_flies)) {
    run.particles->burst(a.to, RED, 16, 140);
    run.particles->ring(a.to, 50, 6, {}, 0.3f, 4);
  }
  for (int i = 0; i < SHAKINGS; ++i)
    if (passes(sphere_stands + sphere_shakes * float(i))) shake_sphere(run, i);
  if (!passes(sphere_stands + sphere_shakes * SHAKINGS)) return;
  if (a.caught)
    make_friend(run);
  else
    flee(run, t("¡Se ha escapado!"));
}

void update_friends(Run& run, float dt) {
  constexpr float LOST = 900;
  for (Ally& one : alpha(run).friends) {
    if (!one.here) continue;
    if (distance(one.body.at, run.player->body.at) > LOST)
      one.body.at = free_spot(run, run.player->body.at + one.beside, one.body.radius);
    one.health.heal(one.health.max() * double(RECOVERS * dt));
    update_ally(run, one, dt);
  }
}

// Only the first boss of a directed run, and giants.
float rate_of(const Run& run, const Enemy& boss) {
  if (boss.role == EnemyRole::giant) return GIANT;
  bool first = mode_of(run).directed && run.spawner->bosses == 1;
  return boss.role == EnemyRole::clock_boss && first ? BOSS : 0;
}

}  // namespace

Filled name_of(const Alpha& a) {
  const std::string& name = a.body.species->name;
  return a.by_itself ? fill(t("Alfa %s"), name) : fill("%s", name);
}

bool start_alpha(Run& run) {
  Alpha& a = alpha(run);
  constexpr int ROOM = 2;
  if (is_alpha_on(run) || !can_meet_alpha(run)) return false;
  if (run.enemies->alive.alive() >= enemy_cap - ROOM) return false;
  Enemy& enemy = spawn_one(run, {.near = true});
  enemy.role = EnemyRole::event;
  enemy.def.behaviour = Behaviour::chase;
  toughen(enemy, 9);
  enemy.damage *= 1.4f;
  enemy.speed *= 0.92f;
  enemy.experience = std::round(2 * enemy.experience);
  grow(enemy, 1.35f);
  ++a.met;
  a.state = Alpha::roams;
  a.enemy = run.enemies->alive.handle(enemy);
  a.body = enemy.body;
  a.by_itself = true;
  a.left = ROAMS;
  say(run, fill(t("¡Un %s ronda por la zona!"), name_of(a)), 3);
  play(Sfx::boss);
  return true;
}

void update_alpha(Run& run, float dt) {
  Alpha& a = alpha(run);
  update_friends(run, dt);
  a.age += dt;
  a.missed += dt;
  if (a.state == Alpha::roams) return roam(run, dt);
  if (a.state == Alpha::held) return hold(run, dt);
  if (a.state == Alpha::flees && (a.left -= dt) <= 0) a.state = Alpha::nobody;
  if (a.state == Alpha::nobody) return;
  step_creature(a.body, dt);
  if (a.state == Alpha::flees) return run_away(run, a.body, dt);
  if (!is_map_busy(run) && (a.left -= dt) <= 0) flee(run, t("¡Se ha escapado!"));
}

bool is_alpha_on(const Run& run) {
  Alpha::State state = alpha(run).state;
  return state != Alpha::nobody && state != Alpha::flees;
}

bool is_alpha_near(const Run& run, Vec2 at, float far) {
  return is_alpha_on(run) && distance(alpha(run).body.at, at) < far;
}

bool can_meet_alpha(const Run& run) {
  return alpha(run).met < MOST_MET;
}

bool can_capture(const Run& run) {
  return belongs_here(run, MapEvent::alpha) && alpha(run).won < most_friends;
}

void offer_capture(Run& run, const Enemy& fallen) {
  const Alpha& a = alpha(run);
  if (a.state == Alpha::roams) {
    bool alpha_fell = fallen.role == EnemyRole::event && !run.enemies->alive.get(a.enemy);
    if (alpha_fell && !is_map_busy(run)) lie_down(run, fallen, true, RATE);
    return;
  }
  float rate = rate_of(run, fallen);
  if (rate > 0 && !is_alpha_on(run) && run.purse->spheres > 0 && can_capture(run) &&
      !is_map_busy(run))
    lie_down(run, fallen, false, rate);
}

bool is_sphere_shaking(const Run& run) {
  const Alpha& a = alpha(run);
  return a.state == Alpha::held && a.thrown > sphere_flies && !is_inside(run);
}

float capture_pace(const Run& run) {
  return is_sphere_shaking(run) && phase(run) == Phase::playing ? SLOWED : 1;
}

std::optional<Prompt> offer_of_throw(const Run& run) {
  static const Icon& sphere = icon("ball");
  const Creature& body = alpha(run).body;
  if (!can_throw(run)) return {};
  return Prompt{.label = fill(t("Lanzar Esfera Vorla")),
                .at = body.at - Vec2{0, 60},
                .act = throw_sphere,
                .sign = &sphere};
}
