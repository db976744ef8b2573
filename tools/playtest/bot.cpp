#include "playtest/bot.h"

#include <SDL_scancode.h>

#include "content/held_items.h"
#include "engine/window.h"
#include "kit/language.h"
#include "run/cards/cards.h"
#include "run/cards/layout.h"
#include "run/combat/casts.h"
#include "run/combat/warning.h"
#include "run/enemies/enemy.h"
#include "run/enemies/enemy_shots.h"
#include "run/events/map_events.h"
#include "run/events/shop.h"
#include "run/events/trade.h"
#include "run/hud/hud.h"
#include "run/player.h"
#include "run/powers/giant.h"
#include "run/purse.h"
#include "run/run.h"
#include "run/slots.h"
#include "run/stats.h"
#include "run/visits/rifts.h"
#include "run/visits/visit.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"

namespace {

constexpr int STANDS = -1, NONE = -1;
constexpr float SLOW = 20;  // pixels a second: something is in the way
constexpr float PATIENCE = 0.3f, PATIENCE_TO_STAND = 1;
constexpr float REACTION = 0.2f;  // seconds that a person needs
constexpr float AHEAD = 0.6f;     // seconds that it looks ahead

// From how far the moves in use strike.
float reach(const Run& run) {
  float least = 1e9f;
  for (const PlayerMove* move : active_group(run)) least = std::min(least, reach_of(run, *move));
  return least;
}

// How good it would be to stand there in a moment: out of everyone's touch, but near enough to
// strike many, and on the way to what lies about.
float worth(const Run& run, Vec2 at) {
  constexpr float CLOSE = 20, FAR = 900;
  const Player& player = *run.player;
  const float strikes = 0.85f * reach(run);
  float sum = 0, target = FAR;
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.damage <= 0) return;
    float far = distance(enemy.body.at, at);
    float room = far - enemy.body.radius - player.body.radius - enemy.speed * AHEAD;
    if (room < CLOSE) sum -= (enemy.boss ? 3 : 1) * (CLOSE - room) * (CLOSE - room) / 180;
    if (far < strikes) sum += 1.6f;
    target = std::min(target, far);
  });
  sum -= std::max(0.f, target - strikes) / 10;
  run.warnings->all.each([&](const Warning& warning) {
    if (warning.ally_damage <= 0 && warning.area.has(at, player.body.radius + 12)) sum -= 200;
  });
  run.enemy_shots->flying.each([&](const EnemyShot& shot) {
    if (distance_to_segment(at, shot.at, shot.at + shot.velocity * 0.5f) < 26) sum -= 60;
  });
  float pickup = FAR, find = FAR;
  run.pickups->all.each([&](const Pickup& one) {
    if (!one.pulled) pickup = std::min(pickup, distance(one.at, at));
  });
  for (const Mark& mark : run.hud->marks)
    if (mark.calls) find = std::min(find, distance(mark.at, at));
  if (is_portal_open(run) && !is_inside(run))
    sum -= distance(run.map_events->rifts->portal->at, at) / 12;
  return sum - pickup / 15 - find / 15;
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

void use_powers(std::vector<Event>& events, const Run& run) {
  Event event = of_kind(EventKind::key_down);
  event.key = can_use_super(run) ? SDL_SCANCODE_Z : SDL_SCANCODE_C;
  if (can_use_super(run) || can_become_giant(run)) events.push_back(event);
}

// The dearest ware that it can pay: those that help most cost most.
int best_ware(const Run& run) {
  const Trade& trade = *run.map_events->trade;
  int best = NONE, price = 0;
  for (int i = 0; i < int(trade.offers.size()) && !trade.sold; ++i) {
    int costs = price_of(run, trade.offers[size_t(i)]);
    if (costs > price && costs <= run.purse->coins) best = i, price = costs;
  }
  return best;
}

void buy_ware(std::vector<Event>& events, const Run& run) {
  int ware = best_ware(run);
  if (ware != NONE) events.push_back(key_of_card(ware));
}

// It opens, buys and helps wherever it can.
void act_on_place(std::vector<Event>& events, const Run& run) {
  const std::optional<Prompt>& prompt = run.hud->prompt;
  if (!prompt || prompt->refused) return;
  if (prompt->act == open_shop && best_ware(run) == NONE) return;
  events.push_back(of_kind(EventKind::key_down));
  events.back().key = SDL_SCANCODE_RETURN;
}

void drag(std::vector<Event>& events, int from, int way) {
  const Vec2 thumb{view().safe.left + 190, view().size().y - 170};
  auto touch = [&](EventKind kind, Vec2 at) {
    events.push_back(of_kind(kind));
    events.back().at = at;
  };
  if (from == STANDS) touch(EventKind::touch_down, thumb);
  if (way == STANDS)
    touch(EventKind::touch_up, thumb);
  else
    touch(EventKind::touch_move, thumb + from_angle(PI / 4 * float(way)) * 80);
}

// It wears down whoever strikes fast.
bool costs_health(const Card& card) {
  for (int i = 0; i < held_items; ++i) {
    const HeldItemRow& row = row_of(HeldItem(i));
    if (row.fx.cast_cost > 0 && card.title == t(row.name)) return true;
  }
  return false;
}

// Moves first, and one that is already good before others.
float worth(const Card& card) {
  using enum CardKind;
  switch (card.kind) {
    case evolution:
      return 10;
    case item:
      return costs_health(card) ? -1 : 8;
    case pact:
      return 6;
    case move_level:
    case bond:
      return 5 + 0.5f * float(card.level);
    case boost:
      return 4;
    case new_move:
      return 3;
    default:
      return 0;
  }
}

}  // namespace

int best_card(const Offer& offer) {
  const std::vector<Card>& cards = offer.cards;
  auto less = [](const Card& a, const Card& b) { return worth(a) < worth(b); };
  return int(std::max_element(cards.begin(), cards.end(), less) - cards.begin());
}

Event key_of_card(int i) {
  Event event = of_kind(EventKind::key_down);
  event.key = SDL_SCANCODE_1 + i;
  return event;
}

std::vector<Event> Bot::act(const Run& run, float dt) {
  std::vector<Event> events;
  if (phase(run) == Phase::choosing) choose_card(events, run);
  if (phase(run) == Phase::shopping && fights_) buy_ware(events, run);
  if (phase(run) != Phase::playing) return events;
  turns_in_ -= dt;
  if (fights_) use_powers(events, run);
  if (fights_ && turns_in_ <= 0) {
    int way = best_way(run);
    bored_ = way == STANDS ? bored_ + REACTION : 0;
    turn(events, bored_ > PATIENCE_TO_STAND ? random_.below(8) : way);
    change_slot(events, run);
    act_on_place(events, run);
    turns_in_ = bored_ > PATIENCE_TO_STAND ? std::exchange(bored_, 0.f) : REACTION;
  }
  if (!roams_) return events;
  if (double lost = run.player->health.lost(); lost > lost_) {
    lost_ = lost;
    turn(events, way_from_danger(run));
    turns_in_ = random_.range(1, 2);
  }
  stuck_ = length(run.player->velocity) < SLOW ? stuck_ + dt : 0;
  if (turns_in_ > 0 && stuck_ <= PATIENCE) return events;
  turn(events, (way_ + random_.between(1, 7)) % 8);
  turns_in_ = random_.range(1, 4);
  return events;
}

void Bot::choose_card(std::vector<Event>& events, const Run& run) {
  const Cards& cards = *run.cards;
  if (cards.wait > 0 || !(fights_ || roams_)) return;
  int i = fights_ ? best_card(cards.offer) : random_.below(int(cards.offer.cards.size()));
  if (fights_ && worth(cards.offer.cards[size_t(i)]) < 0) {
    events.push_back(of_kind(EventKind::key_down));
    events.back().key = SDL_SCANCODE_BACKSPACE;
    return;
  }
  constexpr int HEAL = 0, TRAIN = 1;
  if (fights_ && cards.offer.cards.front().kind == CardKind::rest)
    i = run.player->health.share() < 0.6 ? HEAL : TRAIN;
  if (!touches_) return events.push_back(key_of_card(i));
  CardLayout layout = card_layout(cards.offer);
  events.push_back(of_kind(EventKind::touch_down));
  events.back().at = layout.on_screen(layout.card(i)).centre();
}

// Whoever gets hurt walks away from it.
int Bot::way_from_danger(const Run& run) const {
  const Vec2 here = run.player->body.at;
  Vec2 danger = here;
  float nearest = INFINITY;
  run.enemies->alive.each([&](const Enemy& enemy) {
    float far = distance(enemy.body.at, here);
    if (far < nearest) danger = enemy.body.at, nearest = far;
  });
  return int(std::lround(angle(here - danger) / (PI / 4)) + 8) % 8;
}

// Eighths of a turn. It prefers to go on as it goes.
int Bot::best_way(const Run& run) const {
  const Vec2 here = run.player->body.at;
  const float step = AHEAD * spd(run);
  int best = STANDS;
  float most = 2 * worth(run, here);
  for (int way = 0; way < 8; ++way) {
    Vec2 by = from_angle(PI / 4 * float(way)) * step;
    Vec2 there = walk(run, here, by, run.player->body.radius * BODY_SHARE);
    float value = worth(run, there) + worth(run, (here + there) / 2) + (way == way_ ? 2 : 0);
    if (value > most) best = way, most = value;
  }
  return best;
}

void Bot::turn(std::vector<Event>& events, int way) {
  if (way == way_) return;
  if (touches_) {
    drag(events, way_, way);
  } else {
    press(events, way_, EventKind::key_up);
    press(events, way, EventKind::key_down);
  }
  way_ = way;
  stuck_ = 0;
}

// While the moves in use recover, others strike.
void Bot::change_slot(std::vector<Event>& events, const Run& run) const {
  auto wait = [&](int slot) {
    float least = 1e9f;
    for (const PlayerMove* move : fired_by(run, slot)) {
      MoveKind kind = row_of(move->id).kind;
      if (kind == MoveKind::buff) continue;
      least = std::min(least, kind == MoveKind::orbit ? 0.4f : move->t);
    }
    return least;
  };
  int best = run.slots->active;
  for (int i = 0; i < int(run.slots->all.size()); ++i)
    if (wait(i) + REACTION < wait(best)) best = i;
  if (best != run.slots->active) events.push_back(key_of_card(best));
}
