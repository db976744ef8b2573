#include "playtest/bot.h"

#include <SDL_scancode.h>

#include "engine/window.h"
#include "run/player.h"
#include "run/run.h"

namespace {

constexpr float SLOW = 20;  // pixels a second: something is in the way
constexpr float PATIENCE = 0.3f;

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
  if (!roams_ || phase(run) != Phase::playing) return events;
  turns_in_ -= dt;
  stuck_ = length(run.player->velocity) < SLOW ? stuck_ + dt : 0;
  if (turns_in_ <= 0 || stuck_ > PATIENCE) turn(events, way_ + random_.between(1, 7));
  return events;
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
