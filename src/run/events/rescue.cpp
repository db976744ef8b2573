/*
 * Plays one rescue at a time, kept in run.map_events->rescue: a creature waits for help, then
 * gives thanks and leaves, or leaves unhelped. start_rescue finds a place and sets the scene;
 * update_rescue then has to keep running to count the time and judge the help. Staying near,
 * getting rid of the attackers and using the prompt all end in succeed, which drops one drawn
 * reward, while a timeout or a closed map ends in leave_victim. The drawing, marking and prompt
 * functions only read the state.
 */
#include "run/events/rescue.h"

#include "content/enum_array.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/events/balloon.h"
#include "run/events/map_events.h"
#include "run/events/reward.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/layers.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"

namespace {

struct PleaRow {
  Plea plea;
  const char *name, *call;
  Colour colour;
  float nearest, farthest;  // from the player
  float patience;           // seconds
};
// Indexed by Plea, so the rows must follow the order of the enum; the assertion below stops the
// build otherwise.
constexpr EnumArray<Plea, PleaRow, 3> ROWS = {{
    {Plea::company, "Vorlan herido", "Un Vorlan herido pide ayuda: quédate a su lado.", PALE_RED,
     300, 460, 70},
    {Plea::defence, "Vorlan amenazado", "¡Un Vorlan está amenazado! Derrota a sus atacantes.",
     AMBER, 300, 460, 70},
    {Plea::guide, "Vorlan perdido", "Hay un Vorlan perdido por la zona: encuéntralo.",
     Colour(0x7fd4ff), 650, 850, 90},
}};
static_assert(in_order(ROWS, &PleaRow::plea));
constexpr float HELP_RADIUS = 80, FINDING_RADIUS = 62;  // pixels
constexpr float HELP_SECONDS = 6, THANKS_SECONDS = 2.4f, LEAVING_SECONDS = 0.9f;
constexpr Colour FRIEND{0xffd9f2};

// The attackers, until the player comes near or hits one of them.
constexpr float CIRCLE_RADIUS = 92, BITE_RADIUS = 46, NOTICE_RADIUS = 190;  // pixels
constexpr float CIRCLING_SPEED = 0.7f;                                      // radians a second
constexpr float MAX_SPEED = 190;                                            // pixels a second
constexpr float BITE_INTERVAL = 1.6f;                                       // seconds

const PleaRow& row_of(const Rescue& rescue) {
  return ROWS[rescue.plea];
}

void end(Run& run, Rescue::State state, float seconds) {
  Rescue& r = *run.map_events->rescue;
  r.state = state;
  r.left = seconds;
  r.age = 0;
}

// --- The attackers

template <class Do>
void each_attacker(Run& run, Do act) {
  Rescue& r = *run.map_events->rescue;
  // A handle to an enemy that is gone yields null and is skipped. The index is the slot in
  // attackers, so the survivors keep their numbers when another falls.
  for (int i = 0; i < r.attacker_count; ++i)
    if (Enemy* enemy = run.enemies->alive.get(r.attackers[size_t(i)])) act(*enemy, i);
}

bool surround(Run& run) {
  Rescue& r = *run.map_events->rescue;
  const int wished = int(r.attackers.size()), room = ENEMY_CAP - run.enemies->alive.alive();
  // Spawns no more than ENEMY_CAP leaves room for: with room for 2 of the 4, attacker_count is 2.
  // The angles still divide the circle by 4, so those two begin 90 degrees apart.
  r.attacker_count = std::clamp(room, 0, wished);
  for (int i = 0; i < r.attacker_count; ++i) {
    Enemy& enemy = spawn_one(run, {.near = true});
    Vec2 wish = r.body.at + from_angle(TAU * float(i) / float(wished)) * CIRCLE_RADIUS;
    put(enemy, free_spot(run, wish, enemy.body.radius));
    enemy.scripted = true;
    r.attackers[size_t(i)] = run.enemies->alive.handle(enemy);
  }
  r.besieged = true;
  return r.attacker_count > 0;
}

void release_attackers(Run& run) {
  Rescue& r = *run.map_events->rescue;
  r.besieged = false;
  each_attacker(run, [](Enemy& enemy, int) { enemy.scripted = false; });
}

// Only for show: the victim flashes and flinches, but no health is taken from it here.
void bite(Run& run, Enemy& enemy) {
  Creature& victim = run.map_events->rescue->body;
  strike_pose(enemy, angle(victim.at - enemy.body.at));
  victim.flash = 1;
  if (victim.has(Clip::hurt)) do_once(victim, Clip::hurt);
  run.particles->burst(victim.body(), ROWS[Plea::defence].colour, 6, 90);
}

// They take turns: one attacks, the others circle.
void circle(Run& run, float dt) {
  Rescue& r = *run.map_events->rescue;
  bool disturbed = distance(run.player->body.at, r.body.at) < NOTICE_RADIUS;
  // Each turn of 1.6 seconds belongs to one slot, which closes in during the first half. At age
  // 3.5, turn is 2.19, so slot 2 is the one near the victim. The turn of a fallen attacker passes
  // without a bite. The modulo needs attacker_count above zero, which start_rescue ensures by
  // giving up when surround placed none.
  const float turn = r.age / BITE_INTERVAL, part = turn - std::floor(turn);
  each_attacker(run, [&](Enemy& enemy, int i) {
    disturbed = disturbed || enemy.health.share() < 1;
    const bool bites = int(turn) % r.attacker_count == i && part < 0.5f;
    Vec2 way = from_angle(TAU * float(i) / float(r.attacker_count) + CIRCLING_SPEED * r.age);
    Vec2 place = r.body.at + Vec2{way.x, 0.8f * way.y} * (bites ? BITE_RADIUS : CIRCLE_RADIUS);
    Vec2 was = enemy.body.at, by = place - was;
    // Slows down near its place: from 20 pixels away it goes 100 pixels a second, and from 38 on
    // the limit applies.
    drift(run, enemy, direction(by) * std::min(MAX_SPEED, 5 * length(by)), dt);
    face(enemy.body, angle(r.body.at - enemy.body.at));
    move_legs(enemy.body, true, distance(enemy.body.at, was), dt);
    // True just in the frame where part passes 0.3, so a turn brings no more than one bite.
    if (bites && part - dt / BITE_INTERVAL < 0.3f && part >= 0.3f) bite(run, enemy);
  });
  if (!disturbed) return;
  release_attackers(run);
  each_attacker(run, [&](Enemy& enemy, int) {
    float_text(run, enemy.head(10), "!", row_of(r).colour, LOUD_TEXT);
  });
}

int count_attackers(Run& run) {
  int count = 0;
  each_attacker(run, [&](const Enemy&, int) { ++count; });
  return count;
}

// --- How it ends

void succeed(Run& run) {
  Rescue& r = *run.map_events->rescue;
  const Build& build = *run.build;
  Vec2 at = r.body.at;
  // Weights, not percentages. With health at 85% or more and the first item slot filled, the last
  // two are 0, and coins come up 35 times in 72, about 49%.
  const Lot lots[] = {{35, {.coins = 10}},
                      {25, {.levels = 0.1f}},
                      {12, {.tickets = 1}},
                      {run.player->health.share() < 0.85 ? 20.f : 0, {.berries = 1}},
                      {build.items[0] == HeldItem::none ? 10.f : 0, {.items = 1}}};
  end(run, Rescue::thanking, THANKS_SECONDS);
  leave_reward(run, at, draw_lot(run, lots));
  happened(run, Deed::creature_rescued);
  say(run, t("¡Rescate completado!"), 2);
  run.particles->burst(at - Vec2{0, 24}, PINK, 26, 150);
  run.particles->ring(at, 8, 80, PINK, 0.5f, 4);
  play(Sfx::shinyGet);
}

// Frees the attackers first, or they would stay scripted with no one to circle.
void leave_victim(Run& run, bool told) {
  release_attackers(run);
  if (told) say(run, t("¡El Vorlan se ha ido!"), 2);
  end(run, Rescue::leaving, LEAVING_SECONDS);
}

void end_search(Run& run) {
  // Asks again, as the player may have moved off or the creature left since the prompt was made.
  if (rescue_prompt(run)) succeed(run);
}

void comfort(Run& run, Vec2 at) {
  constexpr Colour GREEN{0x8ff0a0};
  run.particles->pixel(at + Vec2{run.fx_rng.range(-24, 24), -12}, GREEN,
                       {.velocity = {0, -60}, .life = 0.8f, .size = 2, .drag = 1});
}

void help(Run& run, float dt) {
  Rescue& r = *run.map_events->rescue;
  if (r.plea == Plea::company && distance(run.player->body.at, r.body.at) < HELP_RADIUS) {
    // Progress is kept when the player steps away, so the 6 seconds may be gathered in several
    // stays.
    r.helped += dt / HELP_SECONDS;
    for (int i = 0; i < run.particles->ticks(); ++i)
      if (run.fx_rng.chance(0.15f)) comfort(run, r.body.at);
  }
  if (r.plea == Plea::defence) {
    if (r.besieged) circle(run, dt);
    // Worked out afresh from who is left: of 4 attackers, 1 alive gives 0.75 and none gives 1,
    // which succeeds. A guide plea gains no progress in this method; its success comes from
    // end_search.
    r.helped = 1 - float(count_attackers(run)) / float(r.attacker_count);
  }
  if (r.helped >= 1) succeed(run);
}

// Looks left and right.
void look_out(Rescue& r) {
  constexpr float LOOK_SECONDS = 0.9f;  // each way
  r.body.facing = int(hash_unit(int(r.age / LOOK_SECONDS), r.body.species->number, 5) * 8);
}

void wait_for_help(Run& run, float dt) {
  Rescue& r = *run.map_events->rescue;
  // A closed map is checked first and ends the wait without a message. The timeout comes before
  // help, so whatever would have been achieved in that last frame doesn't count.
  if (is_map_closed(run)) return leave_victim(run, false);
  if (r.left <= 0) return leave_victim(run, true);
  if (r.plea == Plea::guide) look_out(r);
  help(run, dt);
}

void hop_for_joy(Rescue& r) {
  constexpr float HOP_HEIGHT = 9, HOP_SPEED = 9;
  // The absolute value turns the sine into hops that never dip below the ground, one about every
  // 0.35 seconds.
  r.body.lift = HOP_HEIGHT * std::abs(std::sin(HOP_SPEED * r.age));
  keep_doing(r.body, Clip::idle);
}

void draw_progress(Canvas& canvas, const Rescue& r) {
  constexpr float RADIUS = 38;
  Vec2 middle = r.body.at - Vec2{0, 16};
  Colour colour = row_of(r).colour;
  draw_pixel_ring(canvas, middle, RADIUS, colour.alpha(0.35f));
  if (r.helped > 0) canvas.arc(middle, RADIUS, -PI / 2, -PI / 2 + TAU * r.helped, 4, colour);
}

}  // namespace

// The place is sought before r is touched, so a failure there leaves the state as it was.
// Assigning r clears progress, age and old handles, and the body must stand in its place before
// surround puts attackers around it. The message and sound come last, so a failed start stays
// silent.
bool start_rescue(Run& run, Plea plea) {
  Rescue& r = *run.map_events->rescue;
  const PleaRow& row = ROWS[plea];
  std::optional<Vec2> at = find_event_spot(run, row.nearest, row.farthest);
  if (!at) return false;
  r = {.state = Rescue::waiting,
       .plea = plea,
       .body = make_creature(*draw_enemy(run, run.run_time).species),
       .left = row.patience};
  r.body.at = *at;
  r.body.rim = FRIEND;
  if (plea != Plea::guide && r.body.has(Clip::hurt)) keep_doing(r.body, Clip::hurt, 0.35f);
  if (plea == Plea::defence && !surround(run)) {
    r = {};
    return false;
  }
  say(run, t(row.call), 3);
  play(Sfx::rift);
  return true;
}

bool start_rescue(Run& run) {
  return start_rescue(run, Plea(run.rng.below(int(std::size(ROWS)))));
}

void update_rescue(Run& run, float dt) {
  Rescue& r = *run.map_events->rescue;
  if (r.state == Rescue::nobody) return;
  r.age += dt;
  // Patience stands still while a boss is alive, but age runs on, so the circling and looking
  // around continue.
  const bool is_patient = r.state == Rescue::waiting && boss_alive(run);
  if (!is_patient) r.left -= dt;
  step_creature(r.body, dt);
  if (r.state == Rescue::waiting) return wait_for_help(run, dt);
  if (r.state == Rescue::thanking) hop_for_joy(r);
  if (r.state == Rescue::leaving) run_away(run, r.body, dt);
  if (r.left > 0) return;
  r.state = r.state == Rescue::thanking ? Rescue::leaving : Rescue::nobody;
  r.left = LEAVING_SECONDS;
}

bool needs_rescue(const Run& run) {
  return run.map_events->rescue->state == Rescue::waiting;
}

bool is_rescue_near(const Run& run, Vec2 at, float far) {
  const Rescue& r = *run.map_events->rescue;
  return r.state != Rescue::nobody && distance(r.body.at, at) < far;
}

std::optional<Prompt> rescue_prompt(const Run& run) {
  const Rescue& r = *run.map_events->rescue;
  if (!needs_rescue(run) || r.plea != Plea::guide || is_map_busy(run)) return {};
  if (distance(r.body.at, run.player->body.at) >= FINDING_RADIUS) return {};
  return Prompt{.label = fill(t("Rescatar")), .at = r.body.head(40), .act = end_search};
}

void mark_rescue(const Run& run, std::vector<Mark>& marks) {
  const Rescue& r = *run.map_events->rescue;
  if (!needs_rescue(run)) return;
  const PleaRow& row = row_of(r);
  Filled name = fill("%s", t(row.name));
  // A search has no measure of progress, so its mark shows just the name and the seconds; the
  // others add a percentage, such as 67% for 0.667.
  if (r.plea != Plea::guide) name = fill(t("%s  %d%%"), t(row.name), std::lround(100 * r.helped));
  marks.push_back({.at = r.body.at,
                   .reach = Mark::edge,
                   .colour = row.colour,
                   .who = r.body,
                   .text = fill(t("%s  %ds"), name, std::ceil(r.left)),
                   .left = r.left,
                   .pulses = true});
}

void draw_rescue(Canvas& canvas, const Run& run) {
  constexpr float FADE_SECONDS = 0.3f;
  const Rescue& r = *run.map_events->rescue;
  if (r.state == Rescue::nobody || !in_sight(run).grown(120).has(r.body.at)) return;
  // The fading is done on a copy, so that the real creature keeps its own tint.
  Creature body = r.body;
  if (r.state == Rescue::waiting) body.tint.a = std::min(1.f, r.age / FADE_SECONDS);
  if (r.state == Rescue::leaving) body.tint.a = std::min(1.f, r.left / LEAVING_SECONDS);
  canvas.place({ORDER_WORLD, LAYER_WORLD, body.at.y});
  if (r.state == Rescue::waiting && r.plea != Plea::guide) draw_progress(canvas, r);
  draw_standing(canvas, run, body);
  canvas.place({ORDER_WORLD, LAYER_EFFECTS, body.at.y});
  Vec2 head = body.head(body.lift + 6);
  if (r.state == Rescue::waiting && r.plea == Plea::guide) draw_balloon(canvas, head, "?");
  if (r.state == Rescue::waiting && r.plea != Plea::guide)
    draw_balloon(canvas, head, icon(r.plea == Plea::company ? "heart" : "fist"));
  if (r.state == Rescue::thanking) draw_balloon(canvas, head, t("¡Gracias!"));
}
