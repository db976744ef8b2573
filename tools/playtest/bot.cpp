/*
 * Plays a run by making the same key and touch events as a person. act is called with the time
 * passed, answers card offers and shops, and while the run is being played decides on movement,
 * moves and actions whenever turns_in_ has run out. A roaming bot wanders at random and flees from
 * damage; a fighting one asks best_way and best_card. The movement goes through turn, which keeps
 * way_ in step with the keys or the finger held down.
 */
#include "playtest/bot.h"

#include <SDL_scancode.h>
#include <algorithm>

#include "engine/window.h"
#include "playtest/card_choice.h"
#include "playtest/foresight.h"
#include "run/cards/cards.h"
#include "run/cards/layout.h"
#include "run/enemies/enemy.h"
#include "run/events/map_events.h"
#include "run/events/shop.h"
#include "run/events/trade.h"
#include "run/hud/hud.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/slots.h"
#include "run/player/stats.h"
#include "run/powers/giant.h"
#include "run/run.h"

namespace {

constexpr int NO_WARE = -1;
constexpr float BLOCKED_SPEED = 20;                            // pixels a second
constexpr float BLOCKED_SECONDS = 0.3f, STANDING_SECONDS = 1;  // until it turns
constexpr float BOT_REACTION = 0.2f, PERSON_REACTION = 1;      // seconds
constexpr float PERSON_ERROR = 10;                             // points

void press(std::vector<Event>& events, int way, EventKind kind) {
  if (way < 0) return;
  // Ways are eighths of a turn: 0 is right, 1 right and down, which holds D and S. The limit of
  // 0.1 absorbs rounding, as the cosine of a quarter turn is not exactly 0. A negative way holds
  // no key.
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
  // The super goes first if both powers are ready, with one key a call.
  event.key = can_use_super(run) ? SDL_SCANCODE_Z : SDL_SCANCODE_C;
  if (can_use_super(run) || can_become_giant(run)) events.push_back(event);
}

// The most expensive ware that it can afford: price reflects usefulness.
int best_ware(const Run& run) {
  const Trade& trade = *run.map_events->trade;
  int best = NO_WARE, price = 0;
  for (int i = 0; i < int(trade.offers.size()) && !trade.sold; ++i) {
    int costs = price_of(run, trade.offers[size_t(i)]);
    // Of equal prices the first ware wins, and one that costs nothing is not chosen. Once the
    // trade is sold the loop does not start.
    if (costs > price && costs <= run.purse->coins) best = i, price = costs;
  }
  return best;
}

void buy_ware(std::vector<Event>& events, const Run& run) {
  int ware = best_ware(run);
  if (ware != NO_WARE) events.push_back(key_of_card(ware));
}

// Uses the action button whenever possible.
void act_on_place(std::vector<Event>& events, const Run& run) {
  const std::optional<Prompt>& prompt = run.hud->prompt;
  if (!prompt || prompt->refused) return;
  // Does not enter a shop in which it can afford nothing.
  if (prompt->act == open_shop && best_ware(run) == NO_WARE) return;
  events.push_back(of_kind(EventKind::key_down));
  events.back().key = SDL_SCANCODE_RETURN;
}

void drag(std::vector<Event>& events, int from, int way) {
  constexpr float THUMB_WAY = 130;  // beyond the ring of the stick, as players do in a fight
  const Vec2 thumb{view().safe.left + 190, view().size().y - 170};
  auto touch = [&](EventKind kind, Vec2 at) {
    events.push_back(of_kind(kind));
    events.back().at = at;
  };
  // The finger goes down only when starting from a standstill; between two ways it stays down and
  // slides.
  if (from == STAND_STILL) touch(EventKind::touch_down, thumb);
  if (way == STAND_STILL)
    touch(EventKind::touch_up, thumb);
  else
    touch(EventKind::touch_move, thumb + from_angle(PI / 4 * float(way)) * THUMB_WAY);
}

}  // namespace

Event key_of_card(int i) {
  Event event = of_kind(EventKind::key_down);
  // The scancodes of 1 to 9 and then 0 follow each other, so the index can be added.
  event.key = SDL_SCANCODE_1 + i;
  return event;
}

Bot::Bot(const std::string& kind, bool touches, uint64_t seed)
    : roams_(kind == "roam"),
      fights_(kind == "fight" || kind == "person"),
      touches_(touches),
      reaction_(kind == "person" ? PERSON_REACTION : BOT_REACTION),
      error_(kind == "person" ? PERSON_ERROR : 0),
      random_(seed) {}

std::vector<Event> Bot::act(const Run& run, float dt) {
  std::vector<Event> events;
  if (phase(run) == Phase::choosing) choose_card(events, run);
  if (phase(run) == Phase::shopping && fights_) buy_ware(events, run);
  // The timers below stand still outside of play, as a choice or a shop should not use up the time
  // to the next turn.
  if (phase(run) != Phase::playing) return events;
  turns_in_ -= dt;
  if (fights_) use_powers(events, run);
  if (fights_ && turns_in_ <= 0) {
    choose_errand(run, errand_);
    int way = best_way(run, errand_, way_, error_, random_);
    // Grows by the reaction time with each decision to stand still. A person's reaches 2 s at the
    // second one, which is over the limit: it then walks a random way for those 2 s, and the count
    // starts again at 0.
    bored_ = way == STAND_STILL ? bored_ + reaction_ : 0;
    turn(events, bored_ > STANDING_SECONDS ? random_.below(8) : way);
    change_slot(events, run);
    act_on_place(events, run);
    turns_in_ = bored_ > STANDING_SECONDS ? std::exchange(bored_, 0.f) : reaction_;
  }
  if (!roams_) return events;
  if (double lost = run.player->health.lost(); lost > lost_) {
    // Kept as the mark that a later loss has to exceed, so one hit causes one flight.
    lost_ = lost;
    turn(events, way_from_danger(run));
    turns_in_ = random_.range(1, 2);
  }
  stuck_ = length(run.player->velocity) < BLOCKED_SPEED ? stuck_ + dt : 0;
  if (turns_in_ > 0 && stuck_ <= BLOCKED_SECONDS) return events;
  // Adding 1 to 7 gives a different way in any case: from 6, adding 5 makes 11 % 8 = 3.
  turn(events, (way_ + random_.between(1, 7)) % 8);
  turns_in_ = random_.range(1, 4);
  return events;
}

void Bot::choose_card(std::vector<Event>& events, const Run& run) {
  const Cards& cards = *run.cards;
  if (cards.wait > 0 || !(fights_ || roams_)) return;
  int i = fights_ ? best_card(run, cards.offer) : random_.below(int(cards.offer.cards.size()));
  // No card is wanted: skips if the offer allows it, and otherwise takes the first.
  if (i == NO_CARD) {
    const auto& buttons = cards.offer.buttons;
    bool can_skip = std::any_of(buttons.begin(), buttons.end(), [](const OfferButton& one) {
      return one.action == OfferAction::skip;
    });
    if (can_skip) {
      events.push_back(of_kind(EventKind::key_down));
      events.back().key = SDL_SCANCODE_BACKSPACE;
      return;
    }
    i = 0;
  }
  constexpr int HEAL_CARD = 0, TRAIN_CARD = 1;
  // At a rest the choice follows from health alone and replaces that of best_card.
  if (fights_ && cards.offer.cards.front().kind == CardKind::rest)
    i = run.player->health.share() < 0.6 ? HEAL_CARD : TRAIN_CARD;
  if (!touches_) return events.push_back(key_of_card(i));
  CardLayout layout = card_layout(cards.offer);
  events.push_back(of_kind(EventKind::touch_down));
  events.back().at = layout.on_screen(layout.card(i)).centre();
}

// Walks away from the source of damage.
int Bot::way_from_danger(const Run& run) const {
  const Vec2 here = run.player->body.at;
  Vec2 danger = here;
  float nearest = INFINITY;
  run.enemies->alive.each([&](const Enemy& enemy) {
    float far = distance(enemy.body.at, here);
    if (far < nearest) danger = enemy.body.at, nearest = far;
  });
  // The angle from the enemy to the player, rounded to eighths, may be negative; adding 8 before
  // the remainder brings it into 0 to 7. An enemy on the right gives half a turn, 4 + 8 = 12, so
  // way 4, to the left.
  return int(std::lround(angle(here - danger) / (PI / 4)) + 8) % 8;
}

void Bot::turn(std::vector<Event>& events, int way) {
  if (way == way_) return;
  if (touches_) {
    drag(events, way_, way);
  } else {
    // The old keys are released before the new ones are pressed. From right to right and down both
    // ways hold D, which would end up released in the other order.
    press(events, way_, EventKind::key_up);
    press(events, way, EventKind::key_down);
  }
  way_ = way;
  stuck_ = 0;
}

// Switches to another move while a strong one recovers, and prefers ranged moves.
void Bot::change_slot(std::vector<Event>& events, const Run& run) const {
  constexpr float SAFE_REACH = 140;  // pixels
  // Adds up the moves of a slot by level, reach and wait. At level 3, with a reach of 70 and no
  // wait, a move is worth 70 / 140 * 3 = 1.5; a wait of 1 s halves that. Buffs add nothing.
  auto worth = [&](int slot) {
    float sum = 0;
    for (const PlayerMove* move : fired_by(run, slot)) {
      if (row_of(move->id).kind == MoveKind::buff) continue;
      // A slot that is not active also pays the time until the next decision, which discourages
      // switching for a small gain.
      float wait = slot == run.slots->active ? move->wait : wait_if_chosen(*move) + reaction_;
      float safe = std::min(1.f, strikes_from(run, *move) / SAFE_REACH);
      sum += safe * float(move->level + (move->evolved ? 4 : 0)) / (1 + std::max(0.f, wait));
    }
    return sum;
  };
  int best = run.slots->active;
  for (int i = 0; i < int(run.slots->all.size()); ++i)
    if (worth(i) > worth(best)) best = i;
  if (best != run.slots->active) events.push_back(key_of_card(best));
}
