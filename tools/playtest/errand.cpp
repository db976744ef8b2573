/*
 * Picks where the bot walks and the point to head for on the way. choose_errand() rates what
 * each_wish() reports by points less distance, then goes straight if the line is free, or asks
 * way_around() for a waypoint. The errand is input and output at once: its destination, start time
 * and last plan carry over, so the same object has to be passed at each call.
 */
#include "playtest/errand.h"

#include <algorithm>
#include <array>
#include <deque>

#include "kit/icons.h"
#include "run/events/rifts.h"
#include "run/hud/hud.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"

namespace {

constexpr float PIXELS_PER_POINT = 15;
constexpr float SAME_PLACE_REACH = 40;     // pixels
constexpr double MAX_SECONDS = 12;         // for one destination
constexpr float CELL = 32;                 // pixels of a square of the grid in which it plans
constexpr double PLANNING_INTERVAL = 0.7;  // seconds
constexpr int GRID_REACH = 40, GRID_SIDE = 2 * GRID_REACH + 1;  // squares

bool is_experience(const Pickup& one) {
  return one.kind == PickupKind::xp || one.kind == PickupKind::big_xp;
}

// The value of a heap of gems: the share of a level that it gives.
float worth_of_heap(const Run& run, Vec2 at) {
  constexpr float HEAP_REACH = 90;  // pixels
  double sum = 0;
  run.pickups->all.each([&](const Pickup& one) {
    if (is_experience(one) && distance(one.at, at) < HEAP_REACH) sum += one.value;
  });
  // Gems for half a level give 45 points; a whole level or more gives 70.
  return 20 + 50 * std::min(1.f, float(sum) / run.player->xp_next);
}

float worth(const Run& run, const Pickup& one) {
  if (is_experience(one)) return worth_of_heap(run, one.at);
  float hurt = 1 - float(run.player->health.share());
  // Nothing at full health, 35 points at half.
  if (one.kind == PickupKind::heal) return 70 * hurt;
  return one.kind == PickupKind::magnet ? 60 : 30;
}

// Whether it is strong enough for the boss behind a portal.
bool is_ready(const Run& run) {
  const auto& slots = run.slots->all;
  return std::any_of(slots.begin(), slots.end(),
                     [](const auto& slot) { return slot.front()->evolved; });
}

// Calls act(place, points) for each possible destination in view or on the minimap.
template <class Do>
void each_wish(const Run& run, Do act) {
  static const Icon& trap = icon("trap");
  run.pickups->all.each([&](const Pickup& one) {
    if (!one.pulled) act(one.at, worth(run, one));
  });
  for (const Mark& mark : run.hud->marks) {
    bool portal = has_portal_near(run, mark.at, 1);
    if (mark.pulses && mark.sign != &trap && (!portal || is_ready(run)))
      act(mark.at, portal ? 80.f : 45.f);
  }
}

bool is_free(const Run& run, Vec2 from, Vec2 to) {
  // Tries the step with walk(), so whatever stops or diverts the player there makes the line count
  // as blocked.
  float radius = run.player->body.radius * BODY_SHARE;
  return distance(walk(run, from, to - from, radius), to) < 1;
}

bool leads_straight(const Run& run, Vec2 from, Vec2 to) {
  // The added 1 keeps a step within one square and prevents a division by zero at distance 0: 100
  // pixels give 4 steps of 25.
  int steps = int(distance(from, to) / CELL) + 1;
  Vec2 step = (to - from) / float(steps);
  for (int i = 0; i < steps; ++i, from += step)
    if (!is_free(run, from, from + step)) return false;
  return true;
}

// The next waypoint on the shortest path over free squares, as far as they are known.
Vec2 way_around(const Run& run, Vec2 here, Vec2 to) {
  constexpr int UNSEEN = -1, MIDDLE = GRID_REACH * GRID_SIDE + GRID_REACH;
  constexpr size_t SQUARES_AHEAD = 3;
  auto place = [&](int cell) {
    return here +
           Vec2{float(cell % GRID_SIDE - GRID_REACH), float(cell / GRID_SIDE - GRID_REACH)} * CELL;
  };
  // Breadth-first search from the player in the middle. Each entry holds the square from which it
  // was reached, which also marks it as seen. If the destination can't be reached, the way leads
  // to the reached square nearest to it.
  std::array<int, GRID_SIDE * GRID_SIDE> from;
  from.fill(UNSEEN);
  from[MIDDLE] = MIDDLE;
  std::deque<int> open{MIDDLE};
  int nearest = MIDDLE;
  while (!open.empty()) {
    int cell = open.front();
    open.pop_front();
    if (distance(place(cell), to) < distance(place(nearest), to)) nearest = cell;
    for (int by : {1, -1, GRID_SIDE, -GRID_SIDE}) {
      int next = cell + by;
      // Without the column check, a step of 1 from column 80 would wrap round to column 0 of the
      // next row.
      bool inside =
          next >= 0 && next < int(from.size()) && std::abs(next % GRID_SIDE - cell % GRID_SIDE) < 2;
      if (!inside || from[size_t(next)] != UNSEEN || !is_free(run, place(cell), place(next)))
        continue;
      from[size_t(next)] = cell;
      open.push_back(next);
    }
  }
  std::vector<int> way;
  for (int cell = nearest; cell != MIDDLE; cell = from[size_t(cell)]) way.push_back(cell);
  // The way runs backwards, so its last entries are the first steps: of 10 entries it takes index
  // 7, three squares ahead, and of 2 entries index 0, the end.
  return way.empty() ? to : place(way[way.size() - std::min(way.size(), SQUARES_AHEAD)]);
}

}  // namespace

void choose_errand(const Run& run, Errand& errand) {
  Vec2 here = run.player->body.at;
  Errand best;
  best.since = run.run_time;
  float most = -INFINITY;
  // Past this time the bonus of 10 for the same destination turns into a penalty of 60, so that an
  // unreachable one gives way to others.
  bool tired = run.run_time - errand.since > MAX_SECONDS;
  each_wish(run, [&](Vec2 at, float points) {
    bool same = distance(at, errand.to) < SAME_PLACE_REACH;
    float value =
        points - distance(here, at) / PIXELS_PER_POINT + (same ? tired ? -60.f : 10.f : 0.f);
    if (value > most) most = value, best.to = at, best.worth = points;
  });
  // Keeps the clock running for the same destination. The equal start time also lets the branch
  // below reuse the last waypoint, because a new search may cover all 6561 squares.
  if (distance(best.to, errand.to) < SAME_PLACE_REACH) best.since = errand.since;
  if (best.worth == 0 || leads_straight(run, here, best.to)) {
    best.next = best.to;
  } else if (best.since == errand.since && run.run_time < errand.planned + PLANNING_INTERVAL) {
    best.next = errand.next, best.planned = errand.planned;
  } else {
    best.next = way_around(run, here, best.to);
    best.planned = run.run_time;
  }
  errand = best;
}
