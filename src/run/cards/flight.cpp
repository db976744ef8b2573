/*
 * Shows a taken card flying home: its frame shrinks away while its icon and a trail of seeds
 * travel to the spot of the HUD that shows it from then on. `flight_of` fixes start and goal once,
 * `update_flights` advances the age and removes finished flights, and `draw_flights` works out
 * every position from that age, so no seed has state of its own.
 */
#include "run/cards/flight.h"

#include <algorithm>

#include "engine/ui/style.h"
#include "kit/icons.h"
#include "run/cards/card.h"
#include "run/hud/layout.h"
#include "run/moves.h"
#include "run/run.h"

namespace {

constexpr int SEEDS = 12;
constexpr float LASTS = 0.45f, BEHIND = 0.015f;  // seconds, and from one seed to the next
constexpr float SIDE = 48;                       // of the picture as it lies on the card

Vec2 picture_of(const Rect& card) {
  return {card.centre().x, card.y + 0.3f * card.h};
}

// Slow at first, then straight home, in a bow that is different for every seed.
Vec2 along(const CardFlight& flight, float share, float bow) {
  // `across` is the way turned by a quarter and just as long, so `bow` is a share of the distance.
  // The sine is 0 at both ends, so all curves meet at start and goal.
  Vec2 from = picture_of(flight.card), way = flight.to - from, across{-way.y, way.x};
  float eased = share * share * (3 - 2 * share);
  return from + way * eased + across * (bow * std::sin(share * PI));
}

// Where the HUD shows it from now on.
Vec2 home_of(const Run& run, const HudLayout& hud, const Card& card) {
  const auto& slots = run.slots->all;
  auto is_it = [&](const PlayerMove* move) { return move->id == card.move; };
  // A move that is in no slot falls through to the rules by kind below.
  for (size_t i = 0; card.move && i < slots.size(); ++i)
    if (std::any_of(slots[i].begin(), slots[i].end(), is_it))
      return hud.place_of_slot(int(i)).centre();
  if (card.kind == CardKind::item) return hud.items.centre();
  if (card.kind == CardKind::boost) return {hud.boosts.centre().x, hud.boosts.y + 40};
  return hud.player.centre();
}

void draw_seed(Canvas& canvas, Vec2 at) {
  canvas.box(canvas.snap({at.x - 4, at.y - 6, 8, 12}), INK);
  canvas.box(canvas.snap({at.x - 6, at.y - 4, 12, 8}), INK);
  canvas.box(canvas.snap({at.x - 4, at.y - 4, 8, 8}), Colour(0xf6a623));
  canvas.box(canvas.snap({at.x - 4, at.y - 4, 4, 4}), Colour(0xffe08a));
}

void draw_shrinking(Canvas& canvas, const CardFlight& flight) {
  constexpr float SHRINKS = 0.14f, STEPS = 4;
  // Four steps in 0.14 seconds: 1, 0.75, 0.5, 0.25, then gone; at 0.07 seconds half is left.
  float left = 1 - std::floor(STEPS * flight.age / SHRINKS) / STEPS;
  if (left <= 0) return;
  Vec2 middle = mix(picture_of(flight.card), flight.card.centre(), left);
  Vec2 half = flight.card.size() * (left / 2);
  paint_box(canvas, {middle.x - half.x, middle.y - half.y, 2 * half.x, 2 * half.y},
            {.fill = lighter(flight.colour, 0.4f).alpha(0.7f * left),
             .border = flight.colour.alpha(left),
             .width = 4,
             .radius = 10});
}

void draw_flight(Canvas& canvas, const CardFlight& flight) {
  draw_shrinking(canvas, flight);
  for (int i = SEEDS; i > 0; --i) {
    float share = (flight.age - float(i) * BEHIND) / LASTS;
    // Odd seeds swing to one side and even ones to the other, further the later they start: after
    // halving, seed 1 gets 0.025 and seed 12 gets -0.3.
    float bow = 0.05f * float(i % 2 ? i : -i);
    if (share > 0 && share < 1) draw_seed(canvas, along(flight, share, bow / 2));
  }
  float share = flight.age / LASTS;
  if (share < 1)
    draw_icon(canvas, *flight.icon, along(flight, share, 0), share < 0.8f ? SIDE : SIDE * 2 / 3);
}

}  // namespace

CardFlight flight_of(const Run& run, const Card& card, const Rect& place) {
  HudLayout hud = lay_out(run);
  // The goal is found in the HUD's own units, so it is scaled to match `place`.
  return {card.icon, card.colour, place, home_of(run, hud, card) * hud.scale};
}

void update_flights(std::vector<CardFlight>& flights, float dt) {
  for (CardFlight& flight : flights) flight.age += dt;
  // The last seed starts 12 * 0.015 = 0.18 seconds late and flies for 0.45, so nothing is left to
  // draw after 0.63.
  std::erase_if(flights,
                [](const CardFlight& flight) { return flight.age > LASTS + SEEDS * BEHIND; });
}

void draw_flights(Canvas& canvas, const std::vector<CardFlight>& flights) {
  for (const CardFlight& flight : flights) draw_flight(canvas, flight);
}
