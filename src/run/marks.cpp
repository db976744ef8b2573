/*
 * Collects the marks for the minimap and the screen's edge from the current state of the run. The
 * two public functions append to the caller's list and clear nothing; the sources push their marks
 * one after another, so the order of the calls is the order in the list. A mark's `reach` decides
 * how a distant thing shows, and bosses take pointers away from events and from each other. Inside
 * an interior the sources of the open map are left out, while thieves and bosses are still marked.
 */
#include "run/marks.h"

#include <algorithm>
#include <array>

#include "kit/colours.h"
#include "kit/language.h"
#include "run/combat/ally.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/events/capture.h"
#include "run/events/caves.h"
#include "run/events/labs.h"
#include "run/events/map_events.h"
#include "run/events/meteor.h"
#include "run/events/rifts.h"
#include "run/events/tarvell.h"
#include "run/judgment/judgment.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/biome_hazards.h"
#include "run/world/visit.h"
#include "stage/world.h"

namespace {

using Marks = std::vector<Mark>;

constexpr Colour FRIEND{0x4fc3ff}, FOE{0xe0243a}, SPRING{0x2fc6e8}, TRAP{0xff8a2b};

int tiles_to(const Run& run, Vec2 at) {
  // Rounds to the nearest tile; the texts show one tile as one metre.
  return int(std::lround(distance(run.player->body.at, at) / TILE));
}

// --- What stands on the map

Mark mark_of(const Prop& find) {
  // Looked up once. A mark keeps the address of its icon and is told apart by it, so these must be
  // references that last.
  static const Icon &chest = icon("chest"), &spring = icon("spring"), &altar = icon("altar"),
                    &trap = icon("trap"), &crown = icon("crown");
  switch (find.kind) {
    case PropKind::chest:
      return {.at = find.at, .colour = GOLD, .sign = &chest, .pulses = true};
    case PropKind::spring:
      return {.at = find.at, .colour = SPRING, .sign = &spring};
    case PropKind::altar:
      // An altar with a legend still shows at the rim when it is far away; the other finds keep
      // the default reach and then show nowhere.
      if (find.legend)
        return {.at = find.at, .reach = Mark::rim, .colour = GOLD, .sign = &crown, .pulses = true};
      return {.at = find.at, .colour = colour_of(find), .sign = &altar, .pulses = true};
    default:
      return {.at = find.at, .colour = TRAP, .sign = &trap};
  }
}

void mark_hazards(const Run& run, Marks& marks) {
  if (run.biome_hazards->strikes_in > 0)
    marks.push_back(
        {.at = run.biome_hazards->at, .colour = TRAP, .sign = &icon("trap"), .pulses = true});
}

// --- Creatures

void mark_friends(const Run& run, Marks& marks) {
  auto mark = [&](const Creature& who) {
    marks.push_back({.at = who.at, .reach = Mark::rim, .colour = FRIEND, .who = who});
  };
  if (run.ally->here) mark(run.ally->body);
  // Captured friends and the partner are marked on the open map only, while run.ally is marked in
  // both places.
  if (!is_inside(run))
    for (const Ally& one : run.map_events->capture->friends)
      if (one.here) mark(one.body);
  if (run.partner && !is_down(run) && !is_inside(run)) mark(run.partner->body);
}

void mark_thieves(const Run& run, Marks& marks) {
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.def.behaviour != Behaviour::thief) return;
    Filled text =
        fill(t("%s · a %d m · %d s"), enemy.def.species->name, tiles_to(run, enemy.body.at),
             std::ceil(std::max(0.f, enemy.mind.escapes_in)));
    marks.push_back({.at = enemy.body.at,
                     .reach = Mark::edge,
                     .colour = GOLD,
                     .who = enemy.body,
                     .text = text,
                     .left = enemy.mind.escapes_in,
                     .arrow = enemy.body.body_height + 20});
  });
}

// So many bosses can gather that pointers to all of them would cover the fight. Returns how far
// away the first one is that gets none.
float reach_of_pointers(const Run& run) {
  constexpr size_t MAX_POINTERS = 3;
  // The distances of the four nearest bosses, in order. A new one is inserted and pushes the
  // farthest out: 300, 900, 500 and 700 end as 300, 500, 700, 900, so the result is 900 and the
  // first three get pointers. With three bosses or fewer the last entry stays INFINITY and they
  // all get one.
  std::array<float, MAX_POINTERS + 1> nearest;
  nearest.fill(INFINITY);
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (!enemy.boss) return;
    const float far = distance(run.player->body.at, enemy.body.at);
    float* at = std::upper_bound(nearest.begin(), nearest.end(), far);
    if (at == nearest.end()) return;
    std::move_backward(at, nearest.end() - 1, nearest.end());
    *at = far;
  });
  return nearest.back();
}

void mark_bosses(const Run& run, Marks& marks) {
  const float reach = reach_of_pointers(run);
  const Enemy* quorath = run.enemies->alive.get(run.map_events->judgment->quorath);
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (!enemy.boss) return;
    const std::string& name = enemy.def.species->name;
    const int far = tiles_to(run, enemy.body.at);
    const float left = tarvell_leaves_in(run, enemy);
    // The comparison must stay strict, as `reach` is the distance of the first boss without a
    // pointer. Quorath gets one at any distance, which can make four. While its handle finds
    // nothing, `quorath` is null and matches no enemy.
    const bool points = &enemy == quorath || distance(run.player->body.at, enemy.body.at) < reach;
    marks.push_back({.at = enemy.body.body(),
                     .reach = points ? Mark::edge : Mark::rim,
                     .colour = FOE,
                     .who = enemy.body,
                     .text = left > 0 ? fill(t("%s · a %d m · %d s"), name, far, std::ceil(left))
                                      : fill(t("%s · a %d m"), name, far),
                     .left = left > 0 ? left : INFINITY,
                     .since = float(run.run_time - enemy.came_at)});
  });
}

// While a boss is alive, events only show on the minimap, without pointers.
void mark_events(const Run& run, Marks& marks) {
  // Marks from here on are the events' own, so those already in the list keep their reach. min
  // works because Reach is ordered: edge becomes rim, and map stays map.
  const size_t first = marks.size();
  mark_map_events(run, marks);
  if (!boss_alive(run)) return;
  for (size_t i = first; i < marks.size(); ++i)
    marks[i].reach = std::min(marks[i].reach, Mark::rim);
}

}  // namespace

void mark_finds(const Run& run, Marks& marks) {
  if (is_inside(run)) return;
  constexpr Vec2 MAP_RANGE{1200, 1200};  // world pixels: as far as the minimap shows
  Vec2 player = run.player->body.at;
  // Takes the finds chunk by chunk without testing their own distance, so some outside the range
  // can be included. A handle may no longer lead to a prop, hence the null check.
  run.world->each_chunk(player - MAP_RANGE, player + MAP_RANGE, [&](const Chunk& chunk) {
    for (Handle<Prop> handle : chunk.finds) {
      const Prop* prop = run.world->props.get(handle);
      if (prop && !prop->used && prop->leaving <= 0) marks.push_back(mark_of(*prop));
    }
  });
}

void mark_all_else(const Run& run, Marks& marks) {
  if (is_inside(run)) {
    mark_visit(run, marks);
  } else {
    mark_events(run, marks);
    mark_hazards(run, marks);
    mark_portal(run, marks);  // a boss doesn't hide the pointer to it
  }
  mark_friends(run, marks);
  mark_thieves(run, marks);
  mark_bosses(run, marks);
}
