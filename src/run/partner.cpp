/*
 * Moves a second creature beside the player, steered by a second pad or following by itself, and
 * lets it carry the player through a defeat. update_partner turns, walks and animates it, then
 * either carries the player or fetches a partner that was left behind. enter_down starts the
 * carrying: hits then go to hurt_partner, and the player gets up after down_seconds unless the
 * partner falls first, which leads to final_death. run.partner is null without a partner;
 * hurt_partner doesn't check that and relies on is_down having been asked.
 */
#include "run/partner.h"

#include <algorithm>

#include "content/roles.h"
#include "content/species.h"
#include "kit/sounds.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/ending.h"
#include "run/hands.h"
#include "run/player.h"
#include "run/run.h"
#include "run/world/terrain.h"

namespace {

constexpr float SPEED = 118;
constexpr float PAD_DEAD_ZONE = 0.22f;
constexpr float FOLLOWS_FROM = 150, LOST_FROM = 520;  // pixels from the player
constexpr float LEFT_BEHIND = 60;                     // pixels out of the picture
constexpr Colour TINT{0.85f, 0.95f, 1};
constexpr float SOFTER = 0.8f;  // hits on it
constexpr float AFTER_HIT = 0.45f, AFTER_REVIVE = 2.5f;

void turn(Run& run, float dt) {
  Vec2& heading = run.partner->heading;
  if (int pad = second_pad(*run.hands); pad != NO_PAD) {
    heading = pushed(run.hands->pads[size_t(pad)].left, PAD_DEAD_ZONE);
    return;
  }
  Vec2 to_player = run.player->body.at - run.partner->body.at;
  Vec2 follow = length(to_player) > FOLLOWS_FROM ? direction(to_player) : Vec2{};
  // Eases towards the wanted heading: a frame of 0.02 seconds covers a tenth of the difference.
  // The cap keeps a long frame from overshooting.
  heading = mix(heading, follow, std::min(1.f, dt * 5));
}

// The nearest place where all of it is in the picture, and where it isn't lost.
Vec2 in_picture(const Run& run, Vec2 at) {
  constexpr float MARGIN = 36;
  Rect seen = in_sight(run);
  Vec2 player = run.player->body.at;
  at.x = std::clamp(at.x, seen.x + MARGIN, seen.right() - MARGIN);
  at.y = std::clamp(at.y, seen.y + run.partner->body.body_height, seen.bottom() - MARGIN);
  float far = distance(at, player);
  // Pulls a place that is too far away back towards the player: at 1038 pixels the share is 519 /
  // 1038, half the way. The result stays a pixel below LOST_FROM, so that catch_up doesn't take it
  // for lost.
  return mix(player, at, std::min(1.f, (LOST_FROM - 1) / std::max(far, 1.f)));
}

// The edge of the picture stops it, and takes it along when the player walks away.
void walk_on(Run& run, float dt) {
  Partner& partner = *run.partner;
  Vec2 way = length(partner.heading) > 0.05f ? partner.heading : Vec2{};
  Creature& body = partner.body;
  // `by` is the step after the limits of the picture, so it can be nonzero although the heading is
  // zero; the body then faces the way it is taken along.
  Vec2 from = body.at, by = in_picture(run, from + way * SPEED * dt) - from;
  body.at = walk(run, from, by, body.radius * BODY_SHARE);
  if (way == Vec2{}) way = by;
  if (way != Vec2{}) face(body, angle(way));
  move_legs(body, way != Vec2{}, distance(from, body.at), dt);
}

void catch_up(Run& run) {
  Vec2 player = run.player->body.at, at = run.partner->body.at;
  // Terrain can stop walk_on short of where in_picture wants it. Once that gap reaches 60 pixels,
  // the partner reappears about 70 pixels from the player.
  if (distance(at, player) <= LOST_FROM && distance(at, in_picture(run, at)) < LEFT_BEHIND) return;
  Vec2 beside = player + from_angle(run.rng.range(0, TAU)) * 70;
  run.partner->body.at = free_spot(run, beside, 14);
}

void revive_from_down(Run& run) {
  Player& p = *run.player;
  run.partner->down = false;
  p.body.at = free_spot(run, run.partner->body.at + Vec2{-50, 10}, 14);
  p.health.begin(p.health.max() / 2, p.health.max());
  protect(run, AFTER_REVIVE);
  shake(run, 4);
  play(Sfx::legend);
}

void carry_player(Run& run, float dt) {
  Partner& partner = *run.partner;
  partner.down_t += dt;
  partner.invuln = std::max(0.f, partner.invuln - dt);
  move_player(run, partner.body.at, dt);
  if (partner.down_t >= down_seconds) revive_from_down(run);
}

}  // namespace

int coop_dex(const Run& run) {
  auto appears = [](int number) {
    const Species* species = find_species(number);
    return species && species->painted;
  };
  // The saved choice comes first, then a team member other than the player's creature, then the
  // listed partners. The player's own number is the last resort, so there is a result even if both
  // lists are empty.
  if (appears(saved().coop_dex)) return saved().coop_dex;
  for (int number : team_list())
    if (number != run.setup.dex) return number;
  for (int number : roles().coop_partners)
    if (number != run.setup.dex) return number;
  return run.setup.dex;
}

void begin_partner(Run& run) {
  run.partner = std::make_unique<Partner>();
  Creature& body = run.partner->body;
  body = make_creature(playable_species(coop_dex(run)));
  body.tint = TINT;
  body.at = run.player->body.at + Vec2{60, 20};
  want_pictures(*body.species);
}

void update_partner(Run& run, float dt) {
  if (!run.partner || run.player->dead) return;
  Partner& partner = *run.partner;
  turn(run, dt);
  walk_on(run, dt);
  step_creature(partner.body, dt);
  if (partner.down)
    carry_player(run, dt);
  else
    catch_up(run);
}

bool is_down(const Run& run) {
  return run.partner && run.partner->down;
}

// True if the partner takes over, which prevent_defeat counts as a rescue. Its health begins anew
// from the player's maximum each time.
bool enter_down(Run& run) {
  if (!run.partner) return false;
  Player& p = *run.player;
  Partner& partner = *run.partner;
  partner.down = true;
  partner.down_t = partner.invuln = 0;
  partner.health.begin(p.health.max());
  p.body.flash = 0;
  p.body.at = partner.body.at;
  shake(run, 6);
  play(Sfx::hurt);
  return true;
}

void hurt_partner(Run& run, Harm harm) {
  Partner& partner = *run.partner;
  // This timer is separate from the player's and holds off all harm, damage over time included.
  if (partner.invuln > 0) return;
  float damage = harm.amount * types_mult(run.rules, harm.type, *partner.body.species);
  partner.health.hit(std::max(1.f, harm.pure ? damage : damage * SOFTER));
  partner.invuln = AFTER_HIT;
  partner.body.flash = 0.6f;
  shake(run, 4);
  play(Sfx::hurt);
  if (!partner.health.fallen()) return;
  final_death(run);
}
