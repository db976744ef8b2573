#include "playtest/bot.h"

#include <SDL_scancode.h>

#include "engine/window.h"
#include "run/combat/warning.h"
#include "run/enemies/enemy.h"
#include "run/enemies/enemy_shots.h"
#include "run/player.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"

namespace {

constexpr float SLOW = 20;  // pixels a second: something is in the way
constexpr float PATIENCE = 0.3f;
constexpr float REACTION = 0.2f;  // seconds that a person needs

// How good it would be to stand there in a moment.
float worth(const Run& run, Vec2 at) {
  const Player& player = *run.player;
  float sum = 0;
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.damage <= 0) return;
    float room = distance(enemy.body.at, at) - enemy.body.radius - player.body.radius;
    sum -= (enemy.boss ? 4 : 1) * 900 / std::pow(std::max(8.f, room), 1.5f);
  });
  run.warnings->all.each([&](const Warning& warning) {
    if (warning.ally_damage <= 0 && warning.area.has(at, player.body.radius + 12)) sum -= 200;
  });
  run.enemy_shots->flying.each([&](const EnemyShot& shot) {
    if (distance_to_segment(at, shot.at, shot.at + shot.velocity * 0.5f) < 26) sum -= 60;
  });
  float nearest = 1e9f;
  run.pickups->all.each([&](const Pickup& pickup) {
    if (!pickup.pulled) nearest = std::min(nearest, distance(pickup.at, at));
  });
  if (nearest < 900) sum -= nearest / 40;
  return sum;
}

void press(std::vector<Event>& events, int way, EventKind kind) {
  if (way < 0) return;
  Vec2 to = from_angle(PI / 4 * float(way));
  auto key = [&](bool held, int place) {
    Event event;
    event.kind = kind;
    event.key = place;
    if (held) events.push_back(event);
  };
  key(to.x > 0.1f, SDL_SCANCODE_D);
  key(to.x < -0.1f, SDL_SCANCODE_A);
  key(to.y > 0.1f, SDL_SCANCODE_S);
  key(to.y < -0.1f, SDL_SCANCODE_W);
}

void drag(std::vector<Event>& events, int from, int way) {
  Event event;
  event.at = {view().safe.left + 190, view().size().y - 170};
  event.kind = EventKind::touch_down;
  if (from < 0) events.push_back(event);
  event.kind = EventKind::touch_move;
  event.at += from_angle(PI / 4 * float(way)) * 80;
  events.push_back(event);
}

}  // namespace

std::vector<Event> Bot::act(const Run& run, float dt) {
  std::vector<Event> events;
  if (phase(run) != Phase::playing) return events;
  turns_in_ -= dt;
  if (fights_ && turns_in_ <= 0) {
    turn(events, best_way(run));
    turns_in_ = REACTION;
  }
  if (!roams_) return events;
  stuck_ = length(run.player->velocity) < SLOW ? stuck_ + dt : 0;
  if (turns_in_ <= 0 || stuck_ > PATIENCE) turn(events, way_ + random_.between(1, 7));
  return events;
}

// Eighths of a turn. It prefers to go on as it goes.
int Bot::best_way(const Run& run) const {
  constexpr float AHEAD = 70;
  int best = std::max(0, way_);
  float most = -1e9f;
  for (int way = 0; way < 8; ++way) {
    Vec2 here = run.player->body.at, by = from_angle(PI / 4 * float(way)) * AHEAD;
    Vec2 there = walk(run, here, by, run.player->body.radius * BODY_SHARE);
    float value = worth(run, there) + 0.05f * distance(here, there) + (way == way_ ? 2 : 0);
    if (value > most) best = way, most = value;
  }
  return best;
}

void Bot::turn(std::vector<Event>& events, int eighth) {
  eighth %= 8;
  if (touches_) {
    drag(events, way_, eighth);
  } else {
    press(events, way_, EventKind::key_up);
    press(events, eighth, EventKind::key_down);
  }
  way_ = eighth;
  turns_in_ = random_.range(1, 4);
  stuck_ = 0;
}
