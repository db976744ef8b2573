/*
 * Drives the events of the map from one table. Each frame update_map_events goes through the
 * events that the mode has, updates each one, then lets schedule count down its entry in `waits`
 * and call its start function. A start is held back by a boss, a closed map or an event that the
 * row excludes, and is tried again after 20 seconds if it fails. Drawing, collision, marks and
 * spacing go through the same rows, where a null function is skipped.
 */
#include "run/events/map_events.h"

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "run/combat/ally.h"
#include "run/ending.h"
#include "run/enemies/spawner.h"
#include "run/events/alpha.h"
#include "run/events/capture.h"
#include "run/events/caves.h"
#include "run/events/invasion.h"
#include "run/events/lab_boss.h"
#include "run/events/labs.h"
#include "run/events/merchant.h"
#include "run/events/meteor.h"
#include "run/events/rescue.h"
#include "run/events/rifts.h"
#include "run/events/secrets.h"
#include "run/events/shop.h"
#include "run/events/supplies.h"
#include "run/events/tarvell.h"
#include "run/events/trade.h"
#include "run/judgment/judgment.h"
#include "run/modes.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/scenery.h"
#include "stage/world.h"

namespace {

constexpr float RETRY_INTERVAL = 20;                  // seconds
constexpr float SPOT_RADIUS = 26, MIN_SPACING = 110;  // pixels

// A row without `start`, such as supplies, is never scheduled here. One without `is_on`, such as
// secret, never counts as on: its timer doesn't pause and it holds up no other event.
struct Row {
  MapEvent event = {};
  float first = 0;  // seconds until the first try
  // Seconds between two of them, a random time between these.
  float min_interval = RETRY_INTERVAL, max_interval = RETRY_INTERVAL;
  // Works one way: laboratories wait for an open cave, but the cave's row doesn't name lab, so a
  // cave may open while laboratories stand.
  EnumSet<MapEvent> not_during = {};    // events that must be over first
  bool (*start)(Run& run) = nullptr;    // false if it can't now
  bool (*is_on)(const Run&) = nullptr;  // true while it runs, which pauses its timer
  // Every frame on the endless map, also while it isn't running.
  void (*update)(Run& run, float dt) = nullptr;
  void (*draw)(Canvas& canvas, const Run& run) = nullptr;
  // Draws only what is in front of the creature.
  void (*draw_before)(Canvas& canvas, const Run& run, const Creature& behind) = nullptr;
  // Whether it has anything within `far` of a place.
  bool (*has_near)(const Run& run, Vec2 at, float far) = nullptr;
  Vec2 (*push_out)(const Run& run, Vec2 at, float radius) = nullptr;  // collision with its walls
  void (*mark)(const Run& run, std::vector<Mark>& marks) = nullptr;
};

using enum MapEvent;

// They are updated in the order of `MapEvent`.
constexpr EnumArray<MapEvent, Row, MAP_EVENT_COUNT> ROWS = {{
    {.event = rift,
     .is_on = is_portal_open,
     .update = update_rifts,
     .draw = draw_portals,
     .has_near = has_portal_near},
    {.event = supplies,
     .is_on = is_crate_here,
     .update = update_supplies,
     .draw = draw_supplies,
     .has_near = has_supply_near,
     .mark = mark_supplies},
    {.event = merchant,
     .first = 210,
     .min_interval = 150,
     .max_interval = 240,
     .not_during = {supplies},
     .start = start_merchant,
     .is_on = is_merchant_here,
     .update = update_merchant,
     .draw = draw_merchant,
     .has_near = is_merchant_near,
     .mark = mark_merchant},
    {.event = rescue,
     .first = 200,
     .min_interval = 200,
     .max_interval = 320,
     .not_during = {supplies, merchant},
     .start = start_rescue,
     .is_on = needs_rescue,
     .update = update_rescue,
     .draw = draw_rescue,
     .has_near = is_rescue_near,
     .mark = mark_rescue},
    {.event = alpha,
     .first = 360,
     .min_interval = 480,
     .max_interval = 720,
     .not_during = {supplies, merchant, rescue, capture},
     .start = start_alpha,
     .is_on = is_alpha_on,
     .update = update_alpha,
     .has_near = is_alpha_near,
     .mark = mark_alpha},
    {.event = capture,
     .is_on = is_capturable,
     .update = update_capture,
     .draw = draw_capture,
     .has_near = is_capture_near,
     .mark = mark_capture},
    {.event = cave,
     .first = 240,
     .min_interval = 170,
     .max_interval = 260,
     .not_during = {supplies, merchant, rescue, alpha, capture, invasion},
     .start = open_cave,
     .is_on = is_cave_here,
     .update = update_caves,
     .draw = draw_cave,
     .draw_before = draw_cave_before,
     .has_near = has_cave_near,
     .push_out = push_from_cave,
     .mark = mark_cave},
    {.event = invasion,
     .first = 420,
     .min_interval = 300,
     .max_interval = 420,
     .not_during = {supplies, merchant, rescue, alpha, capture, cave},
     .start = start_invasion,
     .is_on = is_invaded,
     .update = update_invasion,
     .draw = draw_invasion},
    {.event = meteor,
     .first = 420,
     .min_interval = 480,
     .max_interval = 720,
     .not_during = {supplies, rescue, alpha, capture, cave, invasion, lab},
     .start = start_meteor,
     .is_on = is_meteor_here,
     .update = update_meteor,
     .draw = draw_meteor,
     .has_near = has_meteor_near,
     .mark = mark_meteor},
    {.event = lab,
     .first = 360,
     .not_during = {rescue, alpha, capture, cave, invasion, meteor},
     .start = open_labs,
     .is_on = are_labs_here,
     .update = update_labs,
     .draw = draw_labs,
     .draw_before = draw_labs_before,
     .has_near = has_lab_near,
     .push_out = push_from_labs,
     .mark = mark_labs},
    {.event = secret,
     .first = 150,
     .min_interval = 130,
     .max_interval = 210,
     .not_during = {invasion},
     .start = start_secret,
     .update = update_secrets,
     .draw = draw_secrets,
     .has_near = is_secret_near,
     .mark = mark_secrets},
}};
// ROWS is indexed by MapEvent, so a row out of order would run under another event's timer and
// mode check.
static_assert(in_order(ROWS, &Row::event));

bool may_begin(const Run& run, const Row& row) {
  for (MapEvent other : row.not_during)
    if (is_on(run, other)) return false;
  return !is_map_busy(run);
}

// Its timer stands still while it is on.
void schedule(Run& run, const Row& row, float dt) {
  // For the merchant the wait starts at 210. When it runs out and the start succeeds, a new one is
  // drawn from 150 to 240, say 180. It stays at 180 while the merchant is here and counts down
  // afterwards.
  float& wait = run.map_events->waits[row.event];
  bool begun = is_on(run, row.event);
  if (!begun) {
    if ((wait -= dt) > 0) return;
    // The start function is called only if nothing stands in the way. It may still return false,
    // for example for lack of a place.
    begun = may_begin(run, row) && row.start(run);
  }
  // Also reached in every frame while the event is on. A wait of at least min_interval is kept, so
  // it isn't drawn anew each time. A shorter one, as when a merchant is brought by other means
  // with 40 seconds to go, is replaced by a full interval.
  if (!begun)
    wait = RETRY_INTERVAL;
  else if (wait < row.min_interval)
    wait = run.rng.range(row.min_interval, row.max_interval);
}

bool is_near_find(const Run& run, Vec2 at) {
  bool near = false;
  constexpr Vec2 FAR{MIN_SPACING, MIN_SPACING};
  // Chunks are a coarse filter: a square reaching 110 pixels each way picks them, then the
  // distance to each prop decides. A handle may no longer lead to a prop, hence the null test.
  run.world->each_chunk(at - FAR, at + FAR, [&](const Chunk& chunk) {
    for (Handle<Prop> handle : chunk.finds) {
      const Prop* prop = run.world->props.get(handle);
      near = near || (prop && distance(prop->at, at) < MIN_SPACING);
    }
  });
  return near;
}

}  // namespace

MapEvents::MapEvents() {
  for (int i = 0; i < MAP_EVENT_COUNT; ++i) waits[MapEvent(i)] = ROWS[MapEvent(i)].first;
}
MapEvents::~MapEvents() = default;

void update_map_events(Run& run, float dt) {
  for (int i = 0; i < MAP_EVENT_COUNT; ++i) {
    const MapEvent event = MapEvent(i);
    const Row& row = ROWS[event];
    if (!mode_of(run).events.has(event)) continue;
    // Comes before scheduling, so an event that starts now gets its first update in the next
    // frame.
    if (row.update) row.update(run, dt);
    if (row.start) schedule(run, row, dt);
  }
}

// Asks neither the mode nor is_on, so a draw function must cope with its event being absent, as
// draw_merchant does by returning early.
void draw_map_events(Canvas& canvas, const Run& run) {
  if (is_inside(run)) return;
  for (const Row& row : ROWS)
    if (row.draw) row.draw(canvas, run);
}

void draw_houses_before(Canvas& canvas, const Run& run, const Creature& creature) {
  if (is_inside(run)) return;
  for (const Row& row : ROWS)
    if (row.draw_before) row.draw_before(canvas, run, creature);
}

// Each row gets the position that the one before it returned, so pushes add up in table order.
Vec2 push_from_houses(const Run& run, Vec2 at, float radius) {
  if (is_inside(run)) return at;
  for (const Row& row : ROWS)
    if (row.push_out) at = row.push_out(run, at, radius);
  return at;
}

void mark_map_events(const Run& run, std::vector<Mark>& marks) {
  for (const Row& row : ROWS)
    if (row.mark) row.mark(run, marks);
}

bool is_on(const Run& run, MapEvent event) {
  const Row& row = ROWS[event];
  return row.is_on && row.is_on(run);
}

bool is_map_busy(const Run& run) {
  return boss_alive(run) || is_map_closed(run);
}

// Bosses are left out, so a merchant stays through a fight, while is_map_busy adds them to keep
// events from starting. A portal of the last kind closes the map for as long as it exists.
bool is_map_closed(const Run& run) {
  const std::optional<Portal>& portal = run.map_events->rifts->portal;
  return is_inside(run) || has_ally(run) || has_ended(run) ||
         (portal && portal->kind == PortalKind::last);
}

// Heads straight away from the player's present position, about 2 pixels in a frame of 1/60
// second.
void run_away(Run& run, Creature& body, float dt) {
  constexpr float SPEED = 130;
  Vec2 way = direction(body.at - run.player->body.at);
  body.lift = 0;
  body.at = walk(run, body.at, way * SPEED * dt, body.radius / 2);
  face(body, angle(way));
  keep_doing(body, Clip::walk);
}

// Asks the rows of all events, also the one looking for a place. A row may add its own size to the
// spacing: laboratories keep 110 + 60 = 170 pixels free.
bool is_event_spot(const Run& run, Vec2 at) {
  if (blocked(run, at, SPOT_RADIUS) || liquid_at(run, at) != Liquid::none || is_near_find(run, at))
    return false;
  for (const Row& row : ROWS)
    if (row.has_near && row.has_near(run, at, MIN_SPACING)) return false;
  return true;
}

// Draws up to `tries` random angles and distances. An empty result means that none of these
// fitted, not that there is no place, so start functions report false and are tried again later.
std::optional<Vec2> find_event_spot(Run& run, float nearest, float farthest, int tries) {
  while (tries-- > 0) {
    Vec2 way = from_angle(run.rng.range(0, TAU));
    Vec2 at = run.player->body.at + way * run.rng.range(nearest, farthest);
    if (is_event_spot(run, at)) return at;
  }
  return {};
}
