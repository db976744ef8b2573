/*
 * Opens portals into boss arenas during a run, keeps them until they time out or the player steps
 * in, and draws and marks them. update_rifts drives this: it steps an open portal first, then lets
 * the last rift go before ordinary ones, then counts next_t down to the next chance. Portals are
 * made in open, which picks the place, builds the arena and announces it; there is room for one at
 * a time, in run.map_events->rifts. take_portal hands the portal and its arena over to the visit,
 * and the two wait functions set when another may come.
 */
#include "run/events/rifts.h"

#include "content/roles.h"
#include "content/species.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/ending.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/events/director.h"
#include "run/events/map_events.h"
#include "run/events/rift_fight.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/powers/giant_look.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/layers.h"
#include "stage/portal.h"
#include "stage/scenery.h"

namespace {

// Seconds of a run: after the latest one the judgment is near.
constexpr double EARLIEST_DEN = 120, LATEST_RIFT = 1680;
constexpr float DEN_CHANCE = 0.05f;  // instead of a rift
constexpr float SHINY_CHANCE = 1 / 512.f;
constexpr float STAY_SECONDS = 45, DEN_STAY_SECONDS = 30;
constexpr float NEAREST = 380, FARTHEST = 560;  // pixels from the player
constexpr float PORTAL_RADIUS = 30;             // pixels
constexpr Colour PURPLE{0xa06bff};

bool is_race(const Run& run) {
  return mode_of(run).race;
}

// --- Opening

const Species* any_legend(Run& run) {
  constexpr int NEW_WEIGHT = 4;  // of creatures that weren't beaten yet
  std::vector<const Species*> all;
  // A species is listed once if its number is in saved().legends and four times otherwise, so
  // between one of each the new one is drawn 4 times out of 5.
  for (const Species& species : all_species())
    if (species.legendary && species.painted)
      all.insert(all.end(), saved().legends.count(species.number) ? 1 : NEW_WEIGHT, &species);
  all = available(all);
  return all.empty() ? nullptr : run.rng.pick(all);
}

const Species* any_giant(Run& run) {
  std::vector<const Species*> all = wild_species(run, tier_at(run.run_time));
  return all.empty() ? nullptr : run.rng.pick(all);
}

Vec2 portal_spot(Run& run) {
  // If no event spot is found between the two distances, the portal goes near a point NEAREST
  // pixels away in a random direction, so there is a position in either case.
  if (std::optional<Vec2> found = find_event_spot(run, NEAREST, FARTHEST, 14)) return *found;
  return free_spot(run, player_at(run) + from_angle(run.rng.range(0, TAU)) * NEAREST,
                   PORTAL_RADIUS);
}

std::unique_ptr<World> make_arena(Run& run, const Species& boss) {
  // The arena takes its theme from one of the boss's types: half the time from the second if it
  // has one, otherwise from the first.
  Type theme = boss.types[1] != Type::none && run.rng.chance(0.5f) ? boss.types[1] : boss.types[0];
  return std::make_unique<World>(Arena(id_of(theme), run.rng.below(100000)));
}

void tell(Run& run, bool den) {
  play(Sfx::rift);
  headline(run, {.title = std::string(t(den ? "¡SE HA ABIERTO UNA GUARIDA BULKFORM!"
                                            : "¡SE HA ABIERTO UNA GRIETA!")),
                 .line = std::string(t(den ? "Sigue la flecha roja: dentro te espera un Vorlan "
                                             "gigante"
                                           : "Sigue la flecha morada: dentro te espera un "
                                             "legendario")),
                 .colour = den ? CRIMSON : PURPLE,
                 .seconds = 4.5f,
                 .alarm = true});
}

void open(Run& run, const Species* boss, PortalKind kind) {
  using enum PortalKind;
  // Without a usable boss nothing has been changed or announced yet, so the chance simply passes.
  // The pickers return null when they have no candidates.
  if (!boss || is_unavailable(*boss)) return;
  // This would destroy a portal that is still there, along with its arena. update_rifts only gets
  // here while none is open.
  Portal& portal = run.map_events->rifts->portal.emplace();
  portal.kind = kind;
  portal.at = portal_spot(run);
  portal.boss = boss;
  portal.shiny = kind == rift && boss->has_shiny && run.rng.chance(SHINY_CHANCE);
  // Infinity minus dt stays infinity, so the last rift never reaches the time limit in
  // update_portal.
  portal.left = kind == rift ? STAY_SECONDS : kind == den ? DEN_STAY_SECONDS : INFINITY;
  portal.arena = make_arena(run, *boss);
  want_pictures(*boss, portal.shiny);
  tell(run, kind == den);
}

// Decides whether an ordinary portal may come now. In a race the clock decides: one of 300 seconds
// would get no new portal from second 260. In directed modes, chances only count once the
// director's rift cue is done.
bool may_open(const Run& run) {
  constexpr double MIN_SECONDS_LEFT = 40;  // of a race
  if (is_portal_open(run) || boss_alive(run) || run.run_time >= LATEST_RIFT) return false;
  if (is_race(run)) return run.run_time < mode_of(run).seconds - MIN_SECONDS_LEFT;
  return !mode_of(run).directed || is_done(run, Cue::rift);
}

void open_by_chance(Run& run) {
  Rifts& rifts = *run.map_events->rifts;
  if (is_race(run)) return open_rift(run);
  // The den is rolled first and leaves missed as it is, so it doesn't use up the rising chance of
  // a rift.
  if (run.run_time >= EARLIEST_DEN && run.rng.chance(DEN_CHANCE)) return open_den(run);
  // The chance rises by 0.2 with each failure: 0.2, 0.4, 0.6, 0.8, then 1, so the fifth roll in a
  // row succeeds. missed goes up before open_rift sets it back to 0.
  if (run.rng.chance(0.2f * float(1 + rifts.missed++))) open_rift(run);
}

bool is_time_for_last(const Run& run) {
  return mode_of(run).directed && run.run_time >= run.map_events->rifts->last_from &&
         !is_portal_open(run) && !boss_alive(run);
}

// --- While it is open

// Prepares the arena in advance, so that entering doesn't have to wait.
void prepare_arena(World& arena, float dt) {
  arena.follow(RIFT_ENTRANCE, dt);
  paint_some(arena, {RIFT_ENTRANCE.x, RIFT_ENTRANCE.y, 0, 0});
}

// Ages the portal and closes it or lets the player in. Closing destroys the object that the
// parameter refers to, so nothing may read portal after these branches.
void update_portal(Run& run, Portal& portal, float dt) {
  constexpr float FORMING_SECONDS = 1, ENTRY_RADIUS = 42;
  portal.t += dt;
  portal.left -= dt;
  prepare_arena(*portal.arena, dt);
  if (portal.left <= 0)
    run.map_events->rifts->portal.reset();
  else if (portal.t > FORMING_SECONDS && distance(portal.at, player_at(run)) < ENTRY_RADIUS &&
           can_enter(run))
    enter_rift(run);
}

}  // namespace

void begin_rift_race(Run& run) {
  run.map_events->rifts->next_t = 20;
}

LastWords judge_rift_race(Run& run) {
  play(Sfx::bossDown);
  return {std::string(t("¡TIEMPO!")), fill(t("Grietas ganadas: %d"), times(run, Deed::rift_won)),
          fill(t("Derrotaste %d Vorlan"), times(run, Deed::creature_felled))};
}

void update_rifts(Run& run, float dt) {
  Rifts& rifts = *run.map_events->rifts;
  // This comes first, so a portal that closes here no longer blocks the checks below in the same
  // update.
  if (rifts.portal) update_portal(run, *rifts.portal, dt);
  if (is_time_for_last(run)) return open_last_rift(run);
  if ((rifts.next_t -= dt) > 0) return;
  // The wait restarts before may_open is asked, so a chance that falls into a boss fight is lost
  // rather than saved up, and missed doesn't grow. Outside races, chances come at 75, 105, 135
  // seconds and so on.
  rifts.next_t = is_race(run) ? 8 : 30;
  if (may_open(run)) open_by_chance(run);
}

void open_rift(Run& run) {
  // Reset even if open then finds no boss, so the chances start again from 0.2.
  run.map_events->rifts->missed = 0;
  open(run, any_legend(run), PortalKind::rift);
}

void open_den(Run& run) {
  open(run, any_giant(run), PortalKind::den);
}

void open_last_rift(Run& run) {
  open(run, find_species(roles().rift_finale), PortalKind::last);
}

bool is_portal_open(const Run& run) {
  return run.map_events->rifts->portal.has_value();
}

Portal take_portal(Run& run) {
  // Leaves the optional empty and moves the portal out, so the caller now owns the arena. There
  // must be an open portal: the optional is dereferenced without a check.
  return *std::exchange(run.map_events->rifts->portal, {});
}

// Clearing missed here means that the first roll after a visit is at 0.2 again, whatever kind of
// portal it was.
void wait_for_next_rift(Run& run) {
  run.map_events->rifts->next_t = is_race(run) ? 6 : 30;
  run.map_events->rifts->missed = 0;
}

void wait_for_last_rift(Run& run) {
  constexpr double RETRY_INTERVAL = 60;  // seconds
  // Moves the earliest time on from now: a call at second 3700 lets the last rift come back from
  // 3760, once no portal is open and no boss alive.
  run.map_events->rifts->last_from = run.run_time + RETRY_INTERVAL;
}

void draw_portals(Canvas& canvas, const Run& run) {
  if (!is_portal_open(run)) return;
  const Portal& portal = *run.map_events->rifts->portal;
  PixelPen pen(canvas, in_sight(run));
  canvas.place({ORDER_WORLD, LAYER_MARKS});
  // A den is drawn only as a mark and a light, so it returns before the upright portal, which is
  // placed by its y. Unlike the rifts' pictures, it doesn't get the time left.
  if (portal.kind == PortalKind::den) {
    draw_den(pen, portal.at, portal.t);
    canvas.place({ORDER_LIGHT});
    draw_den_light(pen, portal.at, portal.t);
    return;
  }
  draw_portal_glow(pen, portal.at, portal.t, portal.left);
  canvas.place({ORDER_WORLD, LAYER_WORLD, portal.at.y});
  draw_portal(pen, portal.at, portal.t, portal.left);
}

bool has_portal_near(const Run& run, Vec2 at, float far) {
  return is_portal_open(run) && distance(run.map_events->rifts->portal->at, at) < far;
}

void mark_portal(const Run& run, std::vector<Mark>& marks) {
  static const Icon &rift = icon("rift"), &den = icon("den");
  if (!is_portal_open(run)) return;
  const Portal& portal = *run.map_events->rifts->portal;
  const bool is_den = portal.kind == PortalKind::den;
  long tiles = std::lround(distance(portal.at, player_at(run)) / TILE);
  // The last rift shows its boss's name and no seconds, as its time is infinite. For the others
  // the time is rounded up, so 0.4 seconds left shows as 1 instead of 0.
  Filled text = portal.kind == PortalKind::last
                    ? fill(t("%s · a %d m"), portal.boss->name, tiles)
                    : fill(t("%s a %d m · %d s"), t(is_den ? "GUARIDA ·" : "GRIETA ·"), tiles,
                           std::ceil(portal.left));
  marks.push_back({.at = portal.at,
                   .reach = Mark::edge,
                   .colour = is_den ? CRIMSON : PURPLE,
                   .sign = is_den ? &den : &rift,
                   .text = text,
                   .left = portal.kind == PortalKind::last ? INFINITY : portal.left,
                   .arrow = 150,
                   .pulses = true});
}
