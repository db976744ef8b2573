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
#include "run/world/visit.h"
#include "stage/particles.h"

namespace {

using enum SecretKind;

constexpr int MOST_AT_ONCE = 3, MOST = 10;       // in a run
constexpr float NEXT_FROM = 130, NEXT_TO = 210;  // seconds
constexpr float NEAREST = 380, FARTHEST = 700, APART = 260, FORGOTTEN = 2400;
constexpr float CLEARING_SEEN = 150, CLEARING = 36, SHRINE = 40, NEST = 70;
constexpr float STONE = 24, WRONG_STONE = 20, AROUND = 70;
constexpr float LANTERN = 22,
                OWN_TYPE = 0.75f;  // share of lanterns that need a type the player has

// Lanterns are twice as likely as others.
constexpr std::array KINDS{clearing, stones, nest, lantern, lantern, moon};
constexpr EnumSet<Type> LIGHTS{Type::fire,   Type::water, Type::electric, Type::psychic,
                               Type::ice,    Type::grass, Type::ghost,    Type::fairy,
                               Type::dragon, Type::rock,  Type::ground};

// How long each stays visible after it was used.
float stays(SecretKind kind) {
  return kind == lantern ? 5.6f : kind == nest ? 1.9f : 0.8f;
}

void claim(Run& run, Secret& secret) {
  const Lot lots[] = {{0.45f, {.coins = secret.kind == stones ? 20 : 12}},
                      {0.3f, {.levels = 0.2f}},
                      {0.15f, {.coins = 6, .berries = 1}},
                      {0.1f, {.tickets = 1}}};
  secret.found = true;
  secret.leaves = stays(secret.kind);
  leave_reward(run, secret.at, draw_lot(run, lots));
  run.particles->burst(secret.at - Vec2{0, 16}, GOLD, 24, 170);
  run.particles->ring(secret.at, 8, 90, GOLD, 0.5f, 4);
  play(Sfx::shinyGet);
  say(run, t("¡Secreto descubierto!"), 2.2f);
  happened(run, Deed::secret_found);
}

void step_on_stones(Run& run, Secret& secret) {
  const Vec2 player = run.player->body.at;
  for (int i = 0; i < 3; ++i) {
    const int number = secret.order[size_t(i)];
    const float far = distance(player, place_of_stone(secret, i));
    if (number == secret.next && far < STONE) {
      ++secret.next;
      play(Sfx::confirm, 1 + 0.15f * float(number));
      run.particles->ring(place_of_stone(secret, i), 6, 40, Colour(0x6bd66b), 0.4f);
      break;
    }
    if (secret.next > 0 && number > secret.next && far < WRONG_STONE) {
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
      if (!secret.shown && far < CLEARING_SEEN) {
        secret.shown = true;
        say(run, t("Has encontrado un claro oculto."), 2);
      }
      if (secret.shown && far < CLEARING) claim(run, secret);
      return;
    case moon:
      if (day_phase(run) == DayPhase::night) secret.shown = true;
      if (secret.shown && far < SHRINE) claim(run, secret);
      return;
    case nest:
      if (far < NEST) claim(run, secret);
      return;
    case stones:
      return step_on_stones(run, secret);
    case lantern:
      return;  // see light_lanterns
  }
}

// Mostly a type that the player has.
Type draw_type(Run& run) {
  std::vector<Type> own, all;
  for (Type type : LIGHTS) all.push_back(type);
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* move : slot)
      if (Type type = row_of(move->id).type; LIGHTS.has(type)) own.push_back(type);
  return run.rng.pick(!own.empty() && run.rng.chance(OWN_TYPE) ? own : all);
}

// Rock and ground count as the same, and fused moves as both of their parts.
bool suits(Type light, const PlayerMove& move) {
  if (move.parts[0]) return suits(light, *move.parts[0]) || suits(light, *move.parts[1]);
  auto earthy = [](Type type) { return type == Type::rock || type == Type::ground; };
  const Type type = row_of(move.id).type;
  return light == type || (earthy(light) && earthy(type));
}

int hidden(const Run& run) {
  const std::vector<Secret>& all = run.map_events->secrets->all;
  return int(std::count_if(all.begin(), all.end(), [](const Secret& s) { return !s.found; }));
}

}  // namespace

Vec2 place_of_stone(const Secret& secret, int i) {
  return secret.at + from_angle(TAU * float(i) / 3 - PI / 2) * AROUND;
}

bool start_secret(Run& run, SecretKind kind) {
  Secrets& s = *run.map_events->secrets;
  if (hidden(run) >= MOST_AT_ONCE || s.placed >= MOST) return false;
  std::optional<Vec2> at = find_event_spot(run, NEAREST, FARTHEST, 10);
  if (!at || is_secret_near(run, *at, APART)) return false;
  Secret& made = s.all.emplace_back(Secret{.kind = kind, .at = *at});
  made.shown = kind != clearing && kind != moon;
  if (kind == stones) run.rng.shuffle(made.order);
  if (kind == lantern) made.type = draw_type(run);
  if (kind == nest) {
    made.sleeper = make_creature(*draw_enemy(run, run.run_time).species);
    made.sleeper.at = *at;
    do_once(made.sleeper, Clip::faint, 1, true);
  }
  ++s.placed;
  wait_for_next(run, MapEvent::secret, NEXT_FROM, NEXT_TO);
  return true;
}

bool start_secret(Run& run) {
  return start_secret(run, run.rng.pick(KINDS));
}

void update_secrets(Run& run, float dt) {
  std::vector<Secret>& all = run.map_events->secrets->all;
  for (Secret& secret : all) {
    secret.age += dt;
    if (secret.shown) secret.shown_for += dt;
    if (secret.kind == nest) step_creature(secret.sleeper, dt);
    if (secret.found)
      secret.leaves -= dt;
    else if (can_collect(run))
      meet(run, secret);
  }
  std::erase_if(all, [&](const Secret& secret) {
    return (secret.found && secret.leaves <= 0) ||
           distance(secret.at, run.player->body.at) > FORGOTTEN;
  });
}

bool is_secret_near(const Run& run, Vec2 at, float far) {
  for (const Secret& secret : run.map_events->secrets->all)
    if (distance(secret.at, at) < far) return true;
  return false;
}

void light_lanterns(Run& run, const Area& area, const PlayerMove& move) {
  if (is_inside(run)) return;
  for (Secret& secret : run.map_events->secrets->all) {
    if (secret.kind != lantern || secret.found || !suits(secret.type, move)) continue;
    if (!area.has(secret.at, LANTERN)) continue;
    run.particles->ring(secret.at, 4, 90, colour_of(secret.type), 0.5f, 4);
    return claim(run, secret);
  }
}
