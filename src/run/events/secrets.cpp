/*
 * Places hidden spots around the player, watches for the player solving them, and pays a reward.
 * start_secret adds an entry to run.map_events->secrets, and update_secrets ages the entries,
 * tests them through meet and removes them. Lanterns are the exception: they are solved by moves
 * that hit them, through light_lanterns. Both ways end in claim, which marks the secret as found
 * and starts the countdown to its removal, so found has to be checked before calling it.
 */
#include "run/events/secrets.h"

#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/enemies/roster.h"
#include "run/events/map_events.h"
#include "run/events/reward.h"
#include "run/notices.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/day_night.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/particles.h"

namespace {

using enum SecretKind;

// The first limit counts secrets that are not yet found, the second each one placed, even if it
// despawned unseen.
constexpr int MAX_AT_ONCE = 3, MAX_IN_RUN = 10;
// Distances in pixels.
constexpr float NEAREST = 380, FARTHEST = 700, MIN_SPACING = 260, DESPAWN_DISTANCE = 2400;
constexpr float CLEARING_SIGHT_RADIUS = 150, CLEARING_RADIUS = 36, SHRINE_RADIUS = 40,
                NEST_RADIUS = 70;
// A wrong stone needs a closer step than the right one, so brushing past it on the way doesn't
// reset the sequence.
constexpr float STONE_RADIUS = 24, WRONG_STONE_RADIUS = 20, STONE_CIRCLE_RADIUS = 70;
constexpr float LANTERN_RADIUS = 22;
constexpr float OWN_TYPE_SHARE = 0.75f;  // of the lanterns: they need a type that the player has

// Lanterns are twice as likely as others.
constexpr std::array KINDS{clearing, stones, nest, lantern, lantern, moon};
constexpr EnumSet<Type> LANTERN_TYPES{Type::fire,   Type::water, Type::electric, Type::psychic,
                                      Type::ice,    Type::grass, Type::ghost,    Type::fairy,
                                      Type::dragon, Type::rock,  Type::ground};

// How long each stays visible after it was used.
float stay_seconds(SecretKind kind) {
  return kind == lantern ? 5.6f : kind == nest ? 1.9f : 0.8f;
}

void claim(Run& run, Secret& secret) {
  // The weights add up to 1. Stones, which take the most steps, give 20 coins instead of 12 in the
  // most likely lot.
  const Lot lots[] = {{0.45f, {.coins = secret.kind == stones ? 20 : 12}},
                      {0.3f, {.levels = 0.2f}},
                      {0.15f, {.coins = 6, .berries = 1}},
                      {0.1f, {.tickets = 1}}};
  secret.found = true;
  secret.left = stay_seconds(secret.kind);
  leave_reward(run, secret.at, draw_lot(run, lots));
  run.particles->burst(secret.at - Vec2{0, 16}, GOLD, 24, 170);
  run.particles->ring(secret.at, 8, 90, GOLD, 0.5f, 4);
  play(Sfx::shinyGet);
  say(run, t("¡Secreto descubierto!"), 2.2f);
  happened(run, Deed::secret_found);
}

// order[i] is the turn of the stone at place i, and next the turn that is due. With order {2, 0,
// 1} the player must step on places 1, 2 and 0; next then reaches 3 and the secret is claimed.
void step_on_stones(Run& run, Secret& secret) {
  const Vec2 player = run.player->body.at;
  for (int i = 0; i < 3; ++i) {
    const int number = secret.order[size_t(i)];
    const float far = distance(player, place_of_stone(secret, i));
    if (number == secret.next && far < STONE_RADIUS) {
      ++secret.next;
      play(Sfx::confirm, 1 + 0.15f * float(number));
      run.particles->ring(place_of_stone(secret, i), 6, 40, Colour(0x6bd66b), 0.4f);
      break;
    }
    // Only stones whose turn is still to come reset the sequence. The one just stepped on has a
    // number below next, so standing on it does no harm, and before the first right step there is
    // nothing to reset.
    if (secret.next > 0 && number > secret.next && far < WRONG_STONE_RADIUS) {
      secret.next = 0;
      play(Sfx::error);
      say(run, t("La secuencia se reinicia."), 1.4f);
      break;
    }
  }
  if (secret.next == 3) claim(run, secret);
}

void meet(Run& run, Secret& secret) {
  const float far = distance(run.player->body.at, secret.at);
  switch (secret.kind) {
    case clearing:
      // A clearing has to be noticed from within 150 pixels before it can be claimed at 36; both
      // can happen in one call if the player is already that close.
      if (!secret.shown && far < CLEARING_SIGHT_RADIUS) {
        secret.shown = true;
        say(run, t("Has encontrado un claro oculto."), 2);
      }
      if (secret.shown && far < CLEARING_RADIUS) claim(run, secret);
      return;
    case moon:
      // shown is never taken back here, so a shrine that appeared at night can still be claimed by
      // day.
      if (day_phase(run) == DayPhase::night) secret.shown = true;
      if (secret.shown && far < SHRINE_RADIUS) claim(run, secret);
      return;
    case nest:
      if (far < NEST_RADIUS) claim(run, secret);
      return;
    case stones:
      return step_on_stones(run, secret);
    case lantern:
      return;  // see light_lanterns
  }
}

// Mostly a type that the player has.
Type draw_type(Run& run) {
  EnumSet<Type> known;
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* move : slot) {
      known.add(row_of(move->id).type);
      // The second part of a fused move counts too, since suits accepts either part.
      if (const PlayerMove* second = move->parts[1]) known.add(row_of(second->id).type);
    }
  std::vector<Type> own, all;
  for (Type type : LANTERN_TYPES) {
    all.push_back(type);
    if (known.has(type)) own.push_back(type);
  }
  // The quarter that draws from all can hit an own type as well: with 2 of the 11 types known, an
  // own one comes up in about 80% of cases (0.75 + 0.25 * 2 / 11).
  return run.rng.pick(!own.empty() && run.rng.chance(OWN_TYPE_SHARE) ? own : all);
}

// Rock and ground count as the same, and fused moves as both of their parts.
bool suits(Type light, const PlayerMove& move) {
  // A move with a first part must have a second as well, as both are dereferenced. The recursion
  // also covers parts that are fused themselves.
  if (move.parts[0]) return suits(light, *move.parts[0]) || suits(light, *move.parts[1]);
  auto earthy = [](Type type) { return type == Type::rock || type == Type::ground; };
  const Type type = row_of(move.id).type;
  return light == type || (earthy(light) && earthy(type));
}

// Whether each of the three can be stepped on.
bool has_free_stones(const Run& run, const Secret& circle) {
  for (int i = 0; i < 3; ++i)
    if (blocked(run, place_of_stone(circle, i), STONE_RADIUS)) return false;
  return true;
}

// Makes ten attempts and returns nothing if each spot is missing, too close to another secret or,
// for stones, partly blocked. place_of_stone only reads the position, so a temporary Secret is
// enough for that test.
std::optional<Vec2> find_spot(Run& run, SecretKind kind) {
  constexpr int TRIES = 10;
  for (int i = 0; i < TRIES; ++i)
    if (std::optional<Vec2> at = find_event_spot(run, NEAREST, FARTHEST, 1);
        at && !is_secret_near(run, *at, MIN_SPACING) &&
        (kind != stones || has_free_stones(run, {.at = *at})))
      return at;
  return {};
}

int count_hidden(const Run& run) {
  const std::vector<Secret>& all = run.map_events->secrets->all;
  // Hidden means not found: a clearing that was already noticed still counts, while a claimed
  // secret that is fading away doesn't.
  return int(std::count_if(all.begin(), all.end(), [](const Secret& s) { return !s.found; }));
}

}  // namespace

Vec2 place_of_stone(const Secret& secret, int i) {
  // Place 0 is straight above the centre and each further one is 120 degrees on. Neighbouring
  // stones are about 121 pixels apart, so the player can't be within reach of two at once.
  return secret.at + from_angle(TAU * float(i) / 3 - PI / 2) * STONE_CIRCLE_RADIUS;
}

// Returns false, with nothing added or counted, if a limit is reached or no spot is found.
bool start_secret(Run& run, SecretKind kind) {
  Secrets& s = *run.map_events->secrets;
  if (count_hidden(run) >= MAX_AT_ONCE || s.placed >= MAX_IN_RUN) return false;
  std::optional<Vec2> at = find_spot(run, kind);
  if (!at) return false;
  Secret& made = s.all.emplace_back(Secret{.kind = kind, .at = *at});
  // Clearings and shrines start unseen, and meet reveals them; the other kinds are visible at
  // once.
  made.shown = kind != clearing && kind != moon;
  if (kind == stones) run.rng.shuffle(made.order);
  if (kind == lantern) made.type = draw_type(run);
  if (kind == nest) {
    made.sleeper = make_creature(*draw_enemy(run, run.run_time).species);
    made.sleeper.at = *at;
    do_once(made.sleeper, Clip::faint, 1, true);
  }
  ++s.placed;
  return true;
}

bool start_secret(Run& run) {
  // With lantern listed twice among six entries, it is picked 1 time in 3 and each other kind 1
  // time in 6.
  return start_secret(run, run.rng.pick(KINDS));
}

void update_secrets(Run& run, float dt) {
  std::vector<Secret>& all = run.map_events->secrets->all;
  for (Secret& secret : all) {
    secret.age += dt;
    if (secret.shown) secret.shown_for += dt;
    if (secret.kind == nest) step_creature(secret.sleeper, dt);
    // A claimed secret only counts down, which keeps it from being claimed again while its effect
    // is still visible.
    if (secret.found)
      secret.left -= dt;
    else if (can_collect(run))
      meet(run, secret);
  }
  // Removal waits until the loop is over, as erasing inside it would invalidate the references.
  // Secrets left too far behind go too, which makes room for new ones near the player.
  std::erase_if(all, [&](const Secret& secret) {
    return (secret.found && secret.left <= 0) ||
           distance(secret.at, run.player->body.at) > DESPAWN_DISTANCE;
  });
}

bool is_secret_near(const Run& run, Vec2 at, float far) {
  for (const Secret& secret : run.map_events->secrets->all)
    if (distance(secret.at, at) < far) return true;
  return false;
}

void light_lanterns(Run& run, const Area& area, const PlayerMove& move) {
  // Secrets lie on the map outside, so a hit inside mustn't be compared with their positions.
  if (is_inside(run)) return;
  for (Secret& secret : run.map_events->secrets->all) {
    if (secret.kind != lantern || secret.found || !suits(secret.type, move)) continue;
    if (!area.has(secret.at, LANTERN_RADIUS)) continue;
    run.particles->ring(secret.at, 4, 90, colour_of(secret.type), 0.5f, 4);
    // One hit lights at most one lantern, even if its area covers several.
    return claim(run, secret);
  }
}
