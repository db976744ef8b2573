/*
 * Runs the co-op partner, which walks by gamepad or on its own and shoots at the nearest enemy.
 * Each update turns, walks, fights and animates it, in that order, and then either carries the
 * fallen player or catches up with a standing one. enter_down begins the carrying and gives the
 * partner health of its own, which hurt_partner drains. If it lasts for DOWN_SECONDS the player is
 * revived beside it; if it falls first, the run ends in final_death.
 */
#include "run/player/partner.h"

#include <algorithm>

#include "content/species.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/collection.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/shots.h"
#include "run/combat/targets.h"
#include "run/countdown.h"
#include "run/ending.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/input_state.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "run/world/weather.h"
#include "stage/particles.h"

namespace {

constexpr float SPEED = 118;  // pixels a second
constexpr float PAD_DEAD_ZONE = 0.22f;
constexpr float FOLLOW_DISTANCE = 150, MAX_DISTANCE = 520;  // pixels from the player
constexpr float MAX_OFF_SCREEN = 60;                        // pixels
constexpr float FLEE_REACH = 190, APPROACH_REACH = 240, ROAMING_RADIUS = 120;
constexpr float SHOT_REACH = 520;
// Relative to the same move of the player.
constexpr float DAMAGE_FACTOR = 0.8f, COOLDOWN_FACTOR = 1.15f;
constexpr Colour TINT{0.85f, 0.95f, 1};
constexpr float TAKEN_FACTOR = 0.8f;  // on hits that it takes

// Its movement without a gamepad: it flees while carrying the player, otherwise stays close and
// approaches enemies.
Vec2 own_way(Run& run) {
  Vec2 at = run.partner->body.at, to_player = run.player->body.at - at;
  if (run.partner->down) {
    const Enemy* enemy = nearest(run, at, FLEE_REACH);
    return enemy ? direction(at - enemy->body.at) : Vec2{};
  }
  if (length(to_player) > FOLLOW_DISTANCE) return direction(to_player);
  // Between ROAMING_RADIUS and FOLLOW_DISTANCE it stands still, which keeps it from switching back
  // and forth between chasing an enemy and returning. It approaches at half speed.
  const Enemy* enemy =
      length(to_player) < ROAMING_RADIUS ? nearest(run, at, APPROACH_REACH) : nullptr;
  return enemy ? direction(enemy->body.at - at) / 2 : Vec2{};
}

void turn(Run& run, float dt) {
  Vec2& heading = run.partner->heading;
  if (int pad = partners_pad(run); pad != NO_PAD) {
    // The stick sets the heading directly, so letting go stops the partner at once.
    heading = without_dead_zone(run.input->pads[size_t(pad)].left, PAD_DEAD_ZONE);
    return;
  }
  // On its own it turns gradually: a step of 0.02 seconds covers a tenth of the difference. The
  // min keeps a long step from overshooting.
  heading = mix(heading, own_way(run), std::min(1.f, dt * 5));
}

// The nearest position that is completely on the screen and not too far from the player.
Vec2 on_the_screen(const Run& run, Vec2 at) {
  constexpr float MIN_MARGIN = 36;
  const Vec2 picture = run.partner->picture;
  const float margin = std::max(MIN_MARGIN, picture.x / 2);
  Rect seen = in_sight(run);
  Vec2 player = run.player->body.at;
  at.x = std::clamp(at.x, seen.x + margin, seen.right() - margin);
  // A whole picture height stays free above the position, but only the smallest margin below it.
  at.y = std::clamp(at.y, seen.y + picture.y, seen.bottom() - MIN_MARGIN);
  float far = distance(at, player);
  // Pulls the position along the line to the player: at 1038 pixels the factor is 519 / 1038 =
  // 0.5. One pixel less than MAX_DISTANCE keeps the result within the limit that catch_up checks.
  // The max avoids dividing by zero when both stand on the same spot.
  return mix(player, at, std::min(1.f, (MAX_DISTANCE - 1) / std::max(far, 1.f)));
}

// The screen's edge stops it, and pushes it along when the player walks away.
void walk_on(Run& run, float dt) {
  Partner& partner = *run.partner;
  Vec2 way = length(partner.heading) > 0.05f ? partner.heading : Vec2{};
  Creature& body = partner.body;
  // The step is what remains after the screen's limits, so it can be nonzero without any input,
  // when the screen has moved on.
  Vec2 from = body.at, by = on_the_screen(run, from + way * SPEED * dt) - from;
  body.at = walk(run, from, by, body.radius * BODY_SHARE);
  // When it is only pushed, it faces and walks the way it is pushed instead of sliding.
  if (way == Vec2{}) way = by;
  if (way != Vec2{}) face(body, angle(way));
  // The legs get the distance really covered, not the one wished for.
  move_legs(body, way != Vec2{}, distance(from, body.at), dt);
}

void catch_up(Run& run) {
  Vec2 player = run.player->body.at, at = run.partner->body.at;
  // It jumps to the player when it is too far away or too far off the screen; a little beyond the
  // edge is left to walk_on.
  if (distance(at, player) <= MAX_DISTANCE && distance(at, on_the_screen(run, at)) < MAX_OFF_SCREEN)
    return;
  Vec2 beside = player + from_angle(run.rng.range(0, TAU)) * 70;
  run.partner->body.at = free_spot(run, beside, 14);
  run.particles->ring(run.partner->body.at, 6, 80, Colour(0x9ad0ff), 0.5f);
}

// The first projectile of its type, or a plain one.
MoveId move_of(const Species& species) {
  // The type is the outer loop, so any projectile of the species' first type wins over a normal
  // one, wherever it stands in MOVES. A second type isn't considered.
  for (Type type : {species.types[0], Type::normal})
    for (const Move& move : MOVES)
      if (move.kind == MoveKind::projectile && move.type == type) return move.id;
  return "fire-bolt";
}

// Its move levels up with the player.
PlayerMove& present_move(Run& run) {
  PlayerMove*& move = run.partner->move;
  // One level for every six of the player: level 5 gives 1, level 12 gives 3, up to TOP_LEVEL.
  int level = std::clamp(1 + run.player->level / 6, 1, TOP_LEVEL);
  // Made on first use. The reference writes the pointer back to the partner, so later calls find
  // the same move and only raise its level.
  if (!move) move = &new_move(run, move_of(*run.partner->body.species));
  while (move->level < level) level_up_move(*move);
  return *move;
}

void shoot_at_place(Run& run, Vec2 at) {
  Partner& partner = *run.partner;
  PlayerMove& move = present_move(run);
  restart_timer(partner.shot_t, move.numbers[Num::cd] * COOLDOWN_FACTOR);
  const Creature& body = partner.body;
  float aim = angle(at - body.at);
  // number adds the run's bonuses, so these help the partner with count and pierce. Cooldown,
  // spread, speed and life come from the move's plain numbers.
  int count = std::max(1, int(number(run, move, Num::count)));
  for (int i = 0; i < count; ++i) {
    // Spreads the shots evenly from -0.5 to 0.5: three with a spread of 0.1 fly at -0.15, 0 and
    // 0.15 radians from the aim, plus a little chance. A single shot goes straight and would
    // otherwise divide by zero.
    float aside = count == 1 ? 0 : float(i) / float(count - 1) - 0.5f;
    Vec2 way = from_angle(aim + aside * move.numbers[Num::spread] * float(count) +
                          run.rng.range(-0.03f, 0.03f));
    // The damage is lowered on the launched shot, so the move itself keeps its numbers.
    launch(run, move, body.at + way * 3, way * move.numbers[Num::speed], move.numbers[Num::life],
           int(number(run, move, Num::pierce)))
        .blow.damage *= DAMAGE_FACTOR;
  }
  run.particles->spark(body.at + from_angle(aim) * body.radius - Vec2{0, SHOT_HEIGHT},
                       colour_of(run, move), from_angle(aim), 3);
  do_attack(partner.body, Clip::shoot, partner.shot_t, aim);
}

void fight(Run& run, float dt) {
  Partner& partner = *run.partner;
  partner.shot_t -= dt;
  const Enemy* enemy = nearest(run, partner.body.at, SHOT_REACH);
  // The timer runs on below zero without a target, so the first enemy in reach is shot at
  // immediately.
  if (!enemy) return;
  // While walking, walk_on has already set where it faces.
  if (partner.body.base != Clip::walk) face(partner.body, angle(enemy->body.at - partner.body.at));
  if (partner.shot_t <= 0) shoot_at_place(run, enemy->body.at);
}

void tell(Run& run, std::string_view text, Colour colour, float reach) {
  const Creature& body = run.partner->body;
  float_text(run, body.head(14), text, colour, LOUD_TEXT);
  run.particles->ring(body.at, 8, reach, colour, 0.8f);
}

void revive_from_down(Run& run) {
  constexpr float REACH = 220;  // world pixels that it keeps from enemies
  // Ends first, so that everything called below finds the player no longer down.
  end_down(run);
  place_player(run, free_spot(run, run.partner->body.at + Vec2{-50, 10}, 14));
  revive(run, run.player->health.max() / 2, REVIVE_PROTECTION);
  shake(run, 4);
  play(Sfx::legend);
  tell(run, t("¡Tu compañero te ha revivido!"), MINT, REACH);
  push_back(run, player_at(run), REACH, 450);
}

void carry_to_partner(Run& run, float dt) {
  Partner& partner = *run.partner;
  partner.down_t += dt;
  count_down(partner.invuln, dt);
  // The player is moved along in every step, because on_the_screen measures from its position.
  move_player(run, partner.body.at, dt);
  if (partner.down_t >= DOWN_SECONDS) revive_from_down(run);
}

}  // namespace

void begin_partner(Run& run) {
  run.partner = std::make_unique<Partner>();
  Creature& body = run.partner->body;
  body = make_creature(playable_species(coop_partner(run.setup.species)));
  body.tint = TINT;
  body.at = run.player->body.at + Vec2{60, 20};
  // Measured once here, after the creature is made; on_the_screen relies on it for its margins.
  run.partner->picture = extent(body).size();
  want_pictures(*body.species);
}

void update_partner(Run& run, float dt) {
  if (!run.partner || has_ended(run) || is_inside(run)) return;
  Partner& partner = *run.partner;
  turn(run, dt);
  walk_on(run, dt);
  fight(run, dt);
  step_creature(partner.body, dt);
  if (partner.down)
    carry_to_partner(run, dt);
  else
    catch_up(run);
}

bool is_down(const Run& run) {
  return run.partner && run.partner->down;
}

bool enter_down(Run& run) {
  // False tells the caller that nobody can carry the player and nothing has changed.
  if (!run.partner) return false;
  end_giant(run);
  Player& p = *run.player;
  Partner& partner = *run.partner;
  partner.down = true;
  // Each fall starts a full countdown, without protection left from an earlier one.
  partner.down_t = partner.invuln = 0;
  // Full health, as much as the player's maximum. begin is needed because heal does nothing for a
  // partner that has fallen.
  partner.health.begin(p.health.max());
  p.body.flash = 0;
  place_player(run, partner.body.at);
  shake(run, 6);
  play(Sfx::hurt);
  tell(run, t("¡Has caído! Mira a tu compañero"), Colour(0xff8a9a), 160);
  return true;
}

void end_down(Run& run) {
  if (run.partner) run.partner->down = false;
}

void hurt_partner(Run& run, Harm harm) {
  Partner& partner = *run.partner;
  if (partner.invuln > 0) return;
  float match = type_factor(run.rules, harm.type, *partner.body.species);
  float damage = harm.amount * match * weather_factor(run, harm.type);
  // A hit of 10 with a match of 2 in neutral weather is 20, reduced to 16. At least 1 is always
  // taken, even where the type or weather factor is 0.
  damage = std::max(1.f, harm.ignores_reduction ? damage : damage * TAKEN_FACTOR);
  partner.health.hit(damage);
  // Ticks give no protection, or a weak lasting effect would keep stronger hits away. They are
  // still blocked by protection from an earlier hit.
  if (!harm.tick) partner.invuln = HIT_PROTECTION;
  partner.body.flash = 0.6f;
  shake(run, 4);
  play(Sfx::hurt);
  show_damage(run, partner.body, damage, match);
  if (!partner.health.fallen()) return;
  final_death(run);
}
