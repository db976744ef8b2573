/*
 * Brings a merchant who trades for a while and goes again. bring_merchant begins the visit as
 * arriving, and update_merchant moves it on to trading, leaving and away, with `left` counting
 * down the present stage. The body trots between `road_end` and `spot` and fades in and out at the
 * far end. Who it is and whether something was sold is kept in run.map_events->trade, which the
 * update, the mark and the drawing all read.
 */
#include "run/events/merchant.h"

#include "content/roles.h"
#include "engine/format.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/draw_order.h"
#include "run/enemies/spawner.h"
#include "run/events/map_events.h"
#include "run/events/shop.h"
#include "run/events/trade.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/player/wares.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/layers.h"
#include "stage/particles.h"

namespace {

using enum MerchantVisit::Stage;

constexpr float STAY_SECONDS = 75, TROT_SECONDS = 2;
constexpr float FADE_SECONDS = 0.4f;                   // at the far end of its path
constexpr float ROAD_LENGTH = 260, TRADE_RADIUS = 64;  // pixels
constexpr float NEAREST = 300, FARTHEST = 480;         // from the player

// The chance of the rarest merchant, which grows over time.
float shiny_chance(double seconds) {
  struct Point {
    float at, chance;
  };
  constexpr Point POINTS[] = {{180, 0.01f}, {300, 0.02f}, {480, 0.04f},
                              {720, 0.07f}, {960, 0.1f},  {1200, 0.12f}};
  float now = float(seconds);
  if (now < POINTS[0].at) return 0;
  for (size_t i = 1; i < std::size(POINTS); ++i) {
    const Point &a = POINTS[i - 1], &b = POINTS[i];
    // Linear between two points, which must be in order of time: 390 seconds is halfway from 300
    // to 480, so the chance is halfway from 0.02 to 0.04, 0.03. After 1200 it stays at 0.12.
    if (now < b.at) return mix(a.chance, b.chance, (now - a.at) / (b.at - a.at));
  }
  return std::end(POINTS)[-1].chance;
}

// Picks a merchant that still has something to sell.
std::optional<Merchant> choose_merchant(Run& run) {
  // The shiny merchant gets its own roll before the weighted choice, and only if it has wares. If
  // nobody has any, the result is empty and start_merchant fails.
  if (!wares_of(run, Merchant::shiny).empty() && run.rng.chance(shiny_chance(run.run_time)))
    return Merchant::shiny;
  std::vector<Merchant> ready;
  for (int i = 0; i < MERCHANT_COUNT; ++i)
    if (row_of(Merchant(i)).weight > 0 && !wares_of(run, Merchant(i)).empty())
      ready.push_back(Merchant(i));
  if (ready.empty()) return {};
  return run.rng.weighted(ready, [](Merchant one) { return row_of(one).weight; });
}

// Finds an unobstructed path away from the player.
void lay_road(Run& run, MerchantVisit& visit) {
  // Worked out again on leaving, because the player may have moved since the arrival and the way
  // out should lead away from their present place.
  Vec2 onward = direction(visit.spot - player_at(run));
  visit.road_end = walk(run, visit.spot, onward * ROAD_LENGTH, visit.body.radius);
}

void leave(Run& run, MerchantVisit& visit) {
  lay_road(run, visit);
  visit.stage = leaving;
  visit.left = TROT_SECONDS;
  run.particles->ring(visit.spot, 6, 70, row_of(run.map_events->trade->who).colour, 0.4f);
}

void trot(MerchantVisit& visit, float dt) {
  // `left` can drop below 0 in the last frame; the clamp makes the trot end exactly on the spot or
  // the road's end. With 1 of 2 seconds left the body is halfway.
  float share = std::clamp(visit.left / TROT_SECONDS, 0.f, 1.f);  // share of the path that is left
  Vec2 before = visit.body.at;
  visit.body.at = visit.stage == arriving ? mix(visit.spot, visit.road_end, share)
                                          : mix(visit.road_end, visit.spot, share);
  Vec2 step = visit.body.at - before;
  if (step != Vec2{}) face(visit.body, angle(step));
  move_legs(visit.body, true, length(step), dt);
}

void wait_for_customers(Run& run, MerchantVisit& visit) {
  keep_doing(visit.body, Clip::idle);
  Vec2 to_player = player_at(run) - visit.body.at;
  // Within 3 * 64 = 192 pixels it turns to the player, well before they are close enough to trade.
  face(visit.body, length(to_player) < 3 * TRADE_RADIUS ? angle(to_player) : PI / 2);
}

void glitter(Run& run, const Creature& body) {
  constexpr Colour SHINE{1, 0.95f, 0.55f};
  for (int i = 0; i < run.particles->ticks(); ++i) {
    // Uses fx_rng, so the sparks don't shift the sequence of run.rng, which picks merchants and
    // places.
    if (!run.fx_rng.chance(0.12f)) continue;
    Vec2 at{run.fx_rng.range(-1, 1) * body.radius,
            -run.fx_rng.range(0.1f, 0.9f) * body.body_height};
    run.particles->pixel(body.at + at, SHINE, {.velocity = {0, -22}, .life = 0.8f, .size = 1.5f});
  }
}

bool can_trade(const Run& run) {
  return run.map_events->merchant->stage == trading && !run.map_events->trade->sold;
}

}  // namespace

// Leaving doesn't count, so the event's timer runs on and events that exclude the merchant may
// start while it trots off.
bool is_merchant_here(const Run& run) {
  MerchantVisit::Stage stage = run.map_events->merchant->stage;
  return stage == arriving || stage == trading;
}

void bring_merchant(Run& run, Merchant who, Vec2 spot) {
  const MerchantRow& row = row_of(who);
  MerchantVisit& visit = *run.map_events->merchant;
  const Species& species = *find_species(roles().merchant);
  const bool shiny = who == Merchant::shiny && species.has_shiny;
  visit.body = make_creature(species, 1, shiny);
  if (!shiny) visit.body.dye = row.coat;
  visit.spot = spot;
  // Needs the spot and the body's radius, so both are set before; the body then starts from the
  // road's far end.
  lay_road(run, visit);
  visit.body.at = visit.road_end;
  visit.stage = arriving;
  visit.left = TROT_SECONDS;
  begin_trade(run, who);

  happened(run, Deed::merchant_met, {.variant = row.id});
  play(Sfx::rift);
  say(run, fill(t("¡Ha llegado un %s!"), t(row.name)), 3);
  run.particles->ring(spot, 6, 90, row.colour, 0.6f, 4);
}

bool start_merchant(Run& run) {
  std::optional<Merchant> who = choose_merchant(run);
  std::optional<Vec2> spot = find_event_spot(run, NEAREST, FARTHEST);
  if (who && spot) bring_merchant(run, *who, *spot);
  return who && spot;
}

void update_merchant(Run& run, float dt) {
  MerchantVisit& visit = *run.map_events->merchant;
  if (visit.stage == away) return;
  // A boss stops the clock of the stay but not the trotting, so the rest of the 75 seconds is kept
  // for after the fight. A closed map ends the stay at once.
  const bool sells_later = visit.stage == trading && boss_alive(run);
  if (!sells_later) visit.left -= dt;
  step_creature(visit.body, dt);
  if (run.map_events->trade->who == Merchant::gold) glitter(run, visit.body);
  if (visit.stage == trading) {
    wait_for_customers(run, visit);
    if (visit.left <= 0 || run.map_events->trade->sold || is_map_closed(run)) leave(run, visit);
    return;
  }
  trot(visit, dt);
  if (visit.left > 0) return;
  visit.left = STAY_SECONDS;
  visit.stage = visit.stage == arriving ? trading : away;
}

std::optional<Prompt> merchant_prompt(const Run& run) {
  static const Icon& bag = icon("bag");
  const MerchantVisit& visit = *run.map_events->merchant;
  if (!can_trade(run) || distance(visit.body.at, player_at(run)) >= TRADE_RADIUS) return {};
  return Prompt{
      .label = fill("%s", t("Comerciar")), .at = visit.body.head(), .act = open_shop, .sign = &bag};
}

void mark_merchant(const Run& run, std::vector<Mark>& marks) {
  const MerchantVisit& visit = *run.map_events->merchant;
  if (!can_trade(run)) return;
  const MerchantRow& row = row_of(run.map_events->trade->who);
  marks.push_back({.at = visit.body.at,
                   .reach = Mark::edge,
                   .colour = row.colour,
                   .who = visit.body,
                   .text = fill("%s  %ds", t(row.name), std::ceil(visit.left)),
                   .left = visit.left,
                   .arrow = visit.body.body_height + 20,
                   .pulses = can_buy(run)});
}

void draw_merchant(Canvas& canvas, const Run& run) {
  const MerchantVisit& visit = *run.map_events->merchant;
  if (visit.stage == away) return;
  // A copy, so the fade and the rim don't stay on the visit's own body.
  Creature body = visit.body;
  // Seconds since it came into view, or until it is gone. With 0.1 seconds left of leaving, 0.1 /
  // 0.4 gives an alpha of 0.25; while trading it is 1.
  float seen = visit.stage == arriving  ? TROT_SECONDS - visit.left
               : visit.stage == leaving ? visit.left
                                        : FADE_SECONDS;
  body.tint.a = std::clamp(seen / FADE_SECONDS, 0.f, 1.f);
  canvas.place({ORDER_WORLD, LAYER_WORLD, body.at.y});
  if (can_trade(run))
    body.rim =
        row_of(run.map_events->trade->who).colour.alpha(0.7f + 0.3f * std::sin(body.bob / 2));
  draw_standing(canvas, run, body);
}

bool is_merchant_near(const Run& run, Vec2 at, float far) {
  const MerchantVisit& visit = *run.map_events->merchant;
  // Measured from the spot and not the body, so the place stays reserved during arrival and
  // departure too.
  return visit.stage != away && distance(visit.spot, at) < far;
}
