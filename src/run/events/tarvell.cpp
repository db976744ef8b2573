/*
 * Runs the visit of a single strong enemy that takes one of four forms at random. Its state is
 * shared through run.map_events->tarvell, and time left above 0 means that the visit is on. Each
 * update finds the enemy by its handle, starts dashes whose warning is over, and alternates
 * between the two attacks of its form. If the enemy is gone while time is left, it counts as
 * beaten and the reward drops; if the time runs out first, it leaves without one.
 */
#include "run/events/tarvell.h"

#include "content/roles.h"
#include "content/species.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/later.h"
#include "run/combat/warning.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/events/map_events.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "stage/particles.h"

namespace {

constexpr float STAY_SECONDS = 140, FIRST_ATTACK_SECONDS = 1.8f, DASH_SECONDS = 0.22f;
constexpr float BODY_RADIUS = 14;  // pixels

// --- What its attacks are made of

Tarvell& visitor(Run& run) {
  return *run.map_events->tarvell;
}

// Null once the enemy is gone. Delayed attacks can run after that, so they have to look it up and
// check again each time.
Enemy* find_tarvell(Run& run) {
  return run.enemies->alive.get(visitor(run).enemy);
}

// Grows with the length of the run: half as much again after 450 seconds, double after 900.
double power(const Run& run, const Enemy& enemy) {
  return double(damage_now(enemy)) * (1 + run.run_time / 900);
}

// Declared ahead because the attacks need it, while the table it reads needs the attacks.
Colour colour_of_form(Run& run);

// Warns of an area that does the enemy's present power times the factor once the delay is over.
// Returns an empty handle if the enemy is gone.
Handle<Warning> mark(Run& run, const Area& area, float delay, float factor) {
  const Enemy* enemy = find_tarvell(run);
  if (!enemy) return {};
  Harm harm{.amount = float(power(run, *enemy) * double(factor)), .type = Type::psychic};
  return run.warnings->all.handle(warn(run, {.area = area,
                                             .delay = delay,
                                             .harm = harm,
                                             .colour = colour_of_form(run),
                                             .attacker = visitor(run).enemy}));
}

void dash_to(Run& run, Vec2 to) {
  if (Enemy* enemy = find_tarvell(run))
    jump_to(*enemy, free_spot(run, to, BODY_RADIUS), 0, DASH_SECONDS);
}

// Vanishes, and attacks where it reappears.
void blink(Run& run, float radius, float delay) {
  Enemy* enemy = find_tarvell(run);
  if (!enemy) return;
  Colour colour = colour_of_form(run);
  run.particles->burst(enemy->body.at - Vec2{0, 20}, colour, 18, 160);
  Vec2 near = player_at(run) + run.rng.in_ring(120, 190);
  // Moved before the warning is made, so that the disc lies around the new place.
  put(*enemy, free_spot(run, near, BODY_RADIUS));
  // Shorter than the delays in use, 0.55 and 0.8, so it is in full view again before the blow.
  visitor(run).hidden_t = 0.45f;
  mark(run, disc(enemy->body.at, radius), delay, 1);
  run.particles->ring(enemy->body.at, 6, 1.2f * radius, colour, 0.5f, 4);
}

// --- Its attacks. Each returns the seconds until the next one.

float three_beams(Run& run, Enemy& enemy) {
  float aim = angle(player_at(run) - enemy.body.at);
  // One beam at the player and one about 22 degrees to either side.
  for (float aside : {-0.38f, 0.f, 0.38f})
    mark(run, strip(enemy.body.at, aim + aside, 540, 44), 1.1f, 1.2f);
  return 3.4f;
}

float one_blink(Run& run, Enemy&) {
  blink(run, 110, 0.8f);
  return 3;
}

float cross(Run& run, Enemy&) {
  float first = run.rng.range(0, PI);
  // Each strip starts 320 before the player and is 640 long, so the two cross where the player
  // stands. Half a turn covers all directions, as a strip looks the same from both ends.
  for (float aim : {first, first + PI / 2})
    mark(run, strip(player_at(run) - from_angle(aim) * 320, aim, 640, 40), 0.95f, 1.5f);
  return 3;
}

void dash_at_player(Run& run) {
  constexpr float WARNING_SECONDS = 0.55f, OVERSHOOT = 120, MAX_LENGTH = 520;  // pixels
  const Enemy* enemy = find_tarvell(run);
  if (!enemy) return;
  Vec2 way = player_at(run) - enemy->body.at;
  // Goes 120 past the player, up to a limit: from a distance of 200 it dashes 320, from 450 only
  // 520.
  float far = std::min(length(way) + OVERSHOOT, MAX_LENGTH);
  // The dash isn't started here. It waits with the handle of its warning, and update_tarvell
  // starts it when that warning is gone.
  visitor(run).dashes.push_back(
      {.announced = mark(run, strip(enemy->body.at, angle(way), far, 46), WARNING_SECONDS, 1.3f),
       .to = enemy->body.at + direction(way) * far});
}

float three_dashes(Run& run, Enemy&) {
  // Each dash aims at where the player is when its own turn comes, not when the attack began.
  for (float delay : {0.f, 0.9f, 1.8f}) later(run, delay, [](Run& then) { dash_at_player(then); });
  return 4.6f;
}

float ring_of_circles(Run& run, Enemy& enemy) {
  constexpr int CIRCLE_COUNT = 10;
  constexpr double SHIELD = 450;
  // Neighbouring centres are about 93 apart and the radii are 52, so the ring has no gaps. Between
  // its inner edge, 98 from the enemy, and the middle disc of 70 lies a ring left free.
  for (int i = 0; i < CIRCLE_COUNT; ++i) {
    Vec2 at = enemy.body.at + from_angle(float(i) * TAU / CIRCLE_COUNT) * 150;
    mark(run, disc(at, 52), 1 + 0.04f * float(i), 1.1f);
  }
  mark(run, disc(enemy.body.at, 70), 1, 1.1f);
  // Asks for what is left if that is more than 450, so that a fresh shield of 650 isn't replaced
  // by a smaller one.
  give_shield(enemy, std::max(enemy.shield.left, SHIELD), 0);
  return 3.6f;
}

float heavy_circle(Run& run, Enemy& enemy) {
  constexpr double HEALTH_SHARE = 0.4;
  // At least 40 percent of the player's full health: with 200 health, a power of 60 still does 80.
  double damage = std::max(power(run, enemy), HEALTH_SHARE * run.player->health.max());
  warn(run, {.area = disc(player_at(run), 175),
             .delay = 1.3f,
             .harm = {.amount = float(damage)},
             .slow_seconds = 2,
             .colour = colour_of_form(run),
             .attacker = visitor(run).enemy});
  return 3.4f;
}

float trail_of_circles(Run& run, Enemy& enemy) {
  constexpr int CIRCLE_COUNT = 6;
  constexpr float MAX_LENGTH = 420;
  Vec2 way = player_at(run) - enemy.body.at;
  float far = std::min(length(way), MAX_LENGTH);
  // With the player at the same spot there is no direction to take, so it falls back to the right.
  Vec2 to = enemy.body.at + (far < 1 ? Vec2{1, 0} : direction(way)) * far;
  // Counts from 1, so no circle lies at the start and the last lies at the target. Over 420 pixels
  // they are 70 apart and go off one after another, from 0.8 to 1.6 seconds.
  for (int i = 1; i <= CIRCLE_COUNT; ++i)
    mark(run, disc(mix(enemy.body.at, to, float(i) / CIRCLE_COUNT), 54),
         0.8f + 0.16f * float(i - 1), 1);
  dash_to(run, to);
  return 2.8f;
}

float three_blinks(Run& run, Enemy&) {
  // Each disc goes off after 0.55 seconds, just before the next blink at 0.6.
  for (float delay : {0.f, 0.6f, 1.2f})
    later(run, delay, [](Run& then) { blink(then, 80, 0.55f); });
  return 3.4f;
}

// --- Its forms

struct Form {
  const char* name;
  Colour tint;
  float size, speed;
  double health;
  float damage;
  Colour colour;
  float (*attacks[2])(Run& run, Enemy& enemy);
  const char* shout;  // with the first of them
};
// clang-format off
constexpr Form FORMS[] = {
    {"Forma Normal",    {},                  1,     82,  1,   1,    Colour(0xff6bd6), {three_beams, one_blink},          "¡Tridente de luz!"},
    {"Forma Ataque",    {1.35f, 0.7f, 0.7f}, 1.05f, 104, 0.8, 1.5f, Colour(0xff5d5d), {cross, three_dashes},             "¡Tijera estelar!"},
    {"Forma Defensa",   {0.7f, 0.9f, 1.35f}, 1.25f, 62,  1.5, 0.9f, Colour(0x5db8ff), {ring_of_circles, heavy_circle},   "¡Corona de hierro!"},
    {"Forma Velocidad", {1.35f, 1.3f, 0.65f}, 0.95f, 130, 0.9, 1,   Colour(0xffe14d), {trail_of_circles, three_blinks},  nullptr},
};
// clang-format on
constexpr int FORM_COUNT = int(std::size(FORMS));
// The row of this form in FORMS; it has to follow if the rows are reordered.
constexpr int DEFENCE = 2;

Colour colour_of_form(Run& run) {
  return FORMS[visitor(run).form].colour;
}

void take_form(Run& run, Enemy& enemy, int form) {
  const Form& row = FORMS[form];
  visitor(run).form = form;
  grow(enemy, row.size);
  enemy.body.tint = row.tint;
  enemy.speed = row.speed;
  // Multiplies what is already there, so a form may be taken only once after each spawn; a second
  // call would compound it.
  enemy.damage *= row.damage;
  toughen(enemy, row.health);
  if (form == DEFENCE) give_shield(enemy, 650, 0);
  run.particles->ring(enemy.body.at, 10, 130, row.colour, 0.7f, 6);
  run.particles->burst(enemy.body.at - Vec2{0, 20}, row.colour, 30, 220);
  play(Sfx::legend);
}

void attack(Run& run, Enemy& enemy) {
  Tarvell& tarvell = visitor(run);
  const Form& form = FORMS[tarvell.form];
  // The shout belongs to the first attack, and a form may have none.
  if (!tarvell.second_next && form.shout) say(run, t(form.shout), 1.2f);
  tarvell.attacks_in = form.attacks[tarvell.second_next](run, enemy);
  tarvell.second_next = !tarvell.second_next;
}

void leave_fight(Run& run, Enemy& enemy) {
  // Cleared before the enemy is sent away, so that the next update doesn't take its absence for a
  // defeat and pay the reward.
  visitor(run) = {};
  send_away(run, enemy, 0.6f);
  say(run, t("¡Tarvell escapó!"));
}

void reward(Run& run, Vec2 at) {
  drop(run, PickupKind::ticket, at, 3);
  drop(run, PickupKind::item, at + Vec2{14, 0});
  drop(run, PickupKind::item, at - Vec2{14, 0});
  scatter(run, PickupKind::coin, at, 30, 5, {50, 36});
  say(run, t("¡Tarvell derrotado! Premio especial."), 3.4f);
  happened(run, Deed::tarvell_beaten);
}

}  // namespace

void bring_tarvell(Run& run, Vec2 at) {
  if (is_tarvell_here(run)) return;
  // Chosen before the spawn, as the announcement names the form.
  const int form = run.rng.below(FORM_COUNT);
  Enemy* enemy =
      spawn_famous(run, roles().meteor_visitor,
                   {.behaviour = Behaviour::ranged,
                    .health = 4200,
                    .speed = 82,
                    .damage = 30,
                    .experience = 1800,
                    .shot_damage = 20,
                    .shot_wait = 1.5f,
                    .range = 280},
                   fill("%s %s", t("¡Tarvell emerge del meteorito!"), t(FORMS[form].name)));
  if (!enemy) return;
  enemy->role = EnemyRole::event;
  put(*enemy, at - Vec2{0, 20});
  // Replaces the whole state, including old dashes. It has to come before take_form, which stores
  // the form in it.
  visitor(run) = {.enemy = run.enemies->alive.handle(*enemy),
                  .left = STAY_SECONDS,
                  .attacks_in = FIRST_ATTACK_SECONDS,
                  .at = enemy->body.at};
  take_form(run, *enemy, form);
}

bool is_tarvell_here(const Run& run) {
  return run.map_events->tarvell->left > 0;
}

// 0 for every other enemy, and while there is no visit.
float tarvell_leaves_in(const Run& run, const Enemy& enemy) {
  const Tarvell& tarvell = *run.map_events->tarvell;
  return tarvell.left > 0 && run.enemies->alive.get(tarvell.enemy) == &enemy ? tarvell.left : 0;
}

void update_tarvell(Run& run, float dt) {
  if (!is_tarvell_here(run)) return;
  Tarvell& tarvell = visitor(run);
  Enemy* enemy = find_tarvell(run);
  if (!enemy) {
    // Copied because the next line clears it. It is the place stored by the last update, as the
    // enemy can no longer be asked.
    Vec2 fell = tarvell.at;
    tarvell = {};
    return reward(run, fell);
  }
  tarvell.at = enemy->body.at;
  if ((tarvell.left -= dt) <= 0) return leave_fight(run, *enemy);
  count_down(tarvell.hidden_t, dt);
  // After a blink of 0.45 seconds it is invisible for the first 0.3, then faint, then solid.
  enemy->body.tint.a = tarvell.hidden_t > 0.15f ? 0 : tarvell.hidden_t > 0 ? 0.6f : 1;
  // The test also does the work: a dash whose warning no longer exists starts here and is then
  // dropped.
  std::erase_if(tarvell.dashes, [&](const Tarvell::Dash& dash) {
    if (run.warnings->all.get(dash.announced)) return false;
    dash_to(run, dash.to);
    return true;
  });
  if ((tarvell.attacks_in -= dt) <= 0) attack(run, *enemy);
}
