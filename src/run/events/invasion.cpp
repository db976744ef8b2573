/*
 * Runs invasions as a cycle of three states, none, warned and active, kept in the one Invasion of
 * the map events. Starting one chooses the kind and its candidate species and begins the warning;
 * update_invasion counts each state down, brings invaders while the wave is active, and at its end
 * sends them away and pays the player. Invaders are ordinary spawned enemies that are given a
 * candidate's looks and remembered by handle. The vignette and the line of text read the same
 * state, and colours, names and prizes come from the row of its kind.
 */
#include "run/events/invasion.h"

#include <algorithm>
#include <set>

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "engine/contains.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/countdown.h"
#include "run/draw_order.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/events/alpha.h"
#include "run/events/map_events.h"
#include "run/events/reward.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/day_night.h"
#include "run/world/veil.h"
#include "stage/particles.h"

namespace {

constexpr float WARNING_SECONDS = 5, INVASION_SECONDS = 60;
constexpr float INVADER_INTERVAL = 1.1f;         // seconds
// One more is allowed every 120 seconds, so the maximum is reached after 24 minutes of the run.
constexpr int FIRST_COUNT = 10, MAX_COUNT = 22;  // invaders at once
constexpr double ONE_MORE_INTERVAL = 120;        // seconds of the run
constexpr float GHOST_OPACITY = 0.7f;
constexpr int FREE_PLACES = 3;  // left under the cap

enum Prize : uint8_t { common, rare, special };

// What sets one kind apart. A weight of 0 keeps a kind from being drawn at that time of day, as
// with the nightmare by day.
struct Row {
  InvasionKind kind;
  const char* name;
  EnumSet<Type> types;  // of the invaders; none: any
  Colour colour;
  Prize prize;
  int day_weight = 1, night_weight = 1;
};
using enum Type;
// Counted from the last kind, so a kind added after nightmare has to take its place here.
constexpr int KINDS = int(InvasionKind::nightmare) + 1;
constexpr EnumArray<InvasionKind, Row, KINDS> ROWS = {{
    {InvasionKind::ghost, "Invasión fantasma", {ghost}, Colour(0x8a7bd9), common, 1, 2},
    {InvasionKind::dark, "Invasión siniestra", {dark}, Colour(0x7a6a8a), common, 1, 2},
    {InvasionKind::electric, "Invasión eléctrica", {electric}, Colour(0xffe14d), common},
    {InvasionKind::stampede, "Estampida", {}, AMBER, rare},
    {InvasionKind::shiny, "Invasión brillante", {}, Colour(0x7fe8ff), rare},
    {InvasionKind::mixed, "Invasión mixta", {ghost, dark, electric}, PINK, rare},
    {InvasionKind::alpha, "Invasión Alfa", {}, CORAL, special},
    {InvasionKind::nightmare, "Horda de pesadilla", {ghost, dark}, Colour(0x6a5acd), special, 0, 3},
}};
// ROWS is indexed by kind, so a row in the wrong place would give an invasion the name, types and
// prize of another.
static_assert(in_order(ROWS, &Row::kind));

Invasion& invasion(Run& run) {
  return *run.map_events->invasion;
}
const Row& row_of(const Run& run) {
  return ROWS[run.map_events->invasion->kind];
}
bool is_night(const Run& run) {
  return day_phase(run) == DayPhase::night;
}

// By night, if an alpha can be met, the weights add up to 12 and the nightmare holds 3 of them; by
// day the other seven kinds weigh the same.
InvasionKind draw_kind(Run& run) {
  auto weight = [&](const Row& row) {
    if (row.kind == InvasionKind::alpha && !can_meet_alpha(run)) return 0;
    return is_night(run) ? row.night_weight : row.day_weight;
  };
  return run.rng.weighted(ROWS, weight).kind;
}

// --- Species

bool fits(const Species& species, EnumSet<Type> types) {
  // An empty set lets every species in. The second type is only asked for if the species has one.
  return types.empty() || types.has(species.types[0]) ||
         (species.types[1] != Type::none && types.has(species.types[1]));
}

// Species of this biome with these types, or from elsewhere if there are none. Common species are
// listed more than once.
std::vector<const Species*> find_invaders(Run& run, EnumSet<Type> types) {
  constexpr size_t MAX_STRANGERS = 4;
  // A species with weight 3 is entered three times, so a plain random pick from the list later
  // favours it threefold.
  std::vector<const Species*> all;
  for (const Roster::Candidate& one : spawn_candidates(run, run.run_time))
    if (fits(*one.def->species, types)) all.insert(all.end(), size_t(one.weight), one.def->species);
  if (!all.empty()) return all;
  // Nothing nearby fits, so the tiers are searched from the current one upwards, wrapping round to
  // the lowest, until one has a match.
  for (int i = 0; i < TIER_COUNT && all.empty(); ++i) {
    all = wild_species(run, (tier_at(run.run_time) + i) % TIER_COUNT);
    std::erase_if(all, [&](const Species* one) { return !fits(*one, types); });
  }
  // Shuffled before the cut, so that chance decides which four stay. The minimum keeps resize from
  // filling a short list with null pointers.
  run.rng.shuffle(all);
  all.resize(std::min(all.size(), MAX_STRANGERS));
  return all;
}

// Changes the species and looks of an enemy that has already been spawned.
void dress(Run& run, Enemy& enemy) {
  const bool shiny = invasion(run).kind == InvasionKind::shiny;
  const std::vector<const Species*>& candidates = invasion(run).candidates;
  const Species* species = candidates.empty() ? nullptr : run.rng.pick(candidates);
  // Without a candidate, or while its pictures are still missing, the enemy keeps the species it
  // was spawned with and only gets the invasion's rim.
  if (!species || !is_downloaded(*species)) species = enemy.def.species;
  enemy.def.species = species;
  enemy.flying = species->hovers;
  become(enemy.body, *species, shiny && species->has_shiny);
  enemy.body.rim = row_of(run).colour;
  if (species->has(ghost)) enemy.body.tint.a = GHOST_OPACITY;
}

void bring_invader(Run& run) {
  Invasion& now = invasion(run);
  // Needs a free place among the enemies, which go_on has checked before.
  Enemy& enemy = spawn_one(run, {.near = true});
  dress(run, enemy);
  if (now.kind == InvasionKind::stampede) enemy.speed *= 1.35f;
  run.particles->ring(enemy.body.at, 6, 44, row_of(run).colour, 0.4f);
  // A handle rather than a pointer, since the enemy may be gone by the time the list is read.
  now.invaders.push_back(run.enemies->alive.handle(enemy));
}

// Also drops the handles of enemies that no longer exist, so the list stays as short as the wave.
int count_invaders(Run& run) {
  std::vector<Handle<Enemy>>& all = invasion(run).invaders;
  std::erase_if(all, [&](Handle<Enemy> one) { return !run.enemies->alive.get(one); });
  return int(all.size());
}

// --- Its course

void begin_wave(Run& run) {
  // next_in is still 0 from the start of the invasion, so the first invader comes with the next
  // update.
  Invasion& now = invasion(run);
  now.state = Invasion::active;
  now.left = INVASION_SECONDS;
  headline(run, {.title = std::string(t("¡Te están invadiendo!")),
                 .line = std::string(t("Sobrevive hasta que se acabe el tiempo")),
                 .colour = row_of(run).colour,
                 .seconds = 5,
                 .alarm = true});
  shake(run, 8);
  if (now.kind == InvasionKind::alpha) start_alpha(run);
}

void go_on(Run& run, float dt) {
  Invasion& now = invasion(run);
  // After 300 seconds of the run this is 10 + 2 = 12.
  int most = std::min(FIRST_COUNT + int(run.run_time / ONE_MORE_INTERVAL), MAX_COUNT);
  // The timer runs on even while the wave is full, so a beaten invader is replaced at once if the
  // interval is already over.
  if ((now.next_in -= dt) > 0 || count_invaders(run) >= most) return;
  // Leaves room under the cap for enemies that come from elsewhere.
  if (run.enemies->alive.alive() >= ENEMY_CAP - FREE_PLACES) return;
  restart_timer(now.next_in, INVADER_INTERVAL);
  bring_invader(run);
}

void pay_for_invasion(Run& run) {
  Vec2 at = run.player->body.at;
  switch (row_of(run).prize) {
    case common:
      return leave_reward(run, at, {.coins = 24});
    case rare:
      // The chance counts as one ticket or none.
      return leave_reward(run, at, {.coins = 24, .tickets = run.rng.chance(0.35f)});
    case special:
      return leave_reward(run, at, {.coins = 16, .items = 1, .levels = 0.25f});
  }
}

// Victory: a wave of light from the player removes all invaders.
void survive(Run& run) {
  constexpr float WAVE_RADIUS = 700;
  Invasion& now = invasion(run);
  const Vec2 at = run.player->body.at;
  // An enemy led by an invader goes with it, though it isn't in the list itself.
  auto belongs = [&](Handle<Enemy> one) { return contains(now.invaders, one); };
  run.enemies->alive.each([&](Enemy& enemy) {
    // Enemies leave in step with the ring of light: the value is 0.6 at a distance of 350 and 1
    // from 700 onwards.
    if (belongs(run.enemies->alive.handle(enemy)) || belongs(enemy.leader))
      send_away(run, enemy, 0.2f + 0.8f * std::min(1.f, distance(enemy.body.at, at) / WAVE_RADIUS));
  });
  // Only now, because belongs reads the list during the loop above.
  now.invaders.clear();
  run.particles->ring(at, 10, WAVE_RADIUS, row_of(run).colour, 1, 8);
  // The kind stays as it was, so the prize and the deeds below can still be taken from it.
  now.state = Invasion::none;

  pay_for_invasion(run);
  say(run, t("¡Sobreviviste a la invasión!"), 3);
  play(Sfx::bossDown);
  happened(run, Deed::invasion_survived);
  // Counts only if it is still night when the invasion ends.
  if (now.kind == InvasionKind::nightmare && is_night(run)) happened(run, Deed::nightmare_survived);
}

}  // namespace

bool start_invasion(Run& run, InvasionKind kind) {
  // Replaces the whole state, so the timer and the handles of an earlier invasion are gone too.
  invasion(run) = {.state = Invasion::warned,
                   .kind = kind,
                   .left = WARNING_SECONDS,
                   .invaders = {},
                   .candidates = find_invaders(run, ROWS[kind].types)};
  const Row& row = row_of(run);
  const std::vector<const Species*>& candidates = invasion(run).candidates;
  // The set removes the repeated entries, so each species is asked for once. Asking now gives the
  // pictures the time of the warning to arrive.
  for (const Species* one : std::set(candidates.begin(), candidates.end()))
    want_pictures(*one, kind == InvasionKind::shiny);
  say(run, fill(t("¡%s en camino! Sobrevive hasta que termine."), t(row.name)), 3.2f);
  play(Sfx::boss);
  return true;
}

bool start_invasion(Run& run) {
  return start_invasion(run, draw_kind(run));
}

void update_invasion(Run& run, float dt) {
  Invasion& now = invasion(run);
  if (now.state == Invasion::none) return;
  // The same counter serves the warning and the wave; begin_wave fills it again.
  now.left -= dt;
  // Comes before the check for the end, so an invader brought in the last moment is still sent
  // away by survive.
  if (now.state == Invasion::active) go_on(run, dt);
  if (now.left > 0) return;
  if (now.state == Invasion::warned)
    begin_wave(run);
  else
    survive(run);
}

bool is_invaded(const Run& run) {
  return run.map_events->invasion->state != Invasion::none;
}

void draw_invasion(Canvas& canvas, const Run& run) {
  if (!is_invaded(run)) return;
  const Invasion& now = *run.map_events->invasion;
  constexpr float OPACITY = 0.4f;
  const bool warned = now.state == Invasion::warned;
  // Beats faster during the warning than during the wave.
  const float beat = 0.5f + 0.5f * std::sin((warned ? 7 : 2) * now.left);
  // Grows from nothing to its full strength over the warning, then moves between 0.28 and 0.4.
  const float opacity =
      OPACITY * (warned ? 1 - now.left / WARNING_SECONDS : 1) * (0.7f + 0.3f * beat);
  const Rect seen = in_sight(run);
  const Vec2 middle = seen.centre(), half = seen.size() / 2;
  const Colour colour = row_of(run).colour;
  canvas.place({ORDER_TINT});
  draw_veil(canvas, seen.grown(VEIL_CELL), [&](Vec2 at) {
    // Scaled so that the edges of the view lie at 1 whatever its shape. The middle stays clear,
    // and half-way along an edge the factor is 0.45.
    Vec2 off{(at.x - middle.x) / half.x, (at.y - middle.y) / half.y};
    return colour.alpha(opacity * std::clamp(length2(off) - 0.55f, 0.f, 1.f));
  });
}

Filled text_of_invasion(const Run& run) {
  const Invasion& now = *run.map_events->invasion;
  // Rounded up, so 59.2 seconds show as 1:00 and zero appears only when the time is over.
  int left = int(std::ceil(now.left));
  Filled text = fill("%s  %d:%02d", t(row_of(run).name), left / 60, left % 60);
  return now.state == Invasion::warned ? fill("%s %s", t("¡Se acerca!"), text) : text;
}

Colour colour_of_invasion(const Run& run) {
  return row_of(run).colour;
}
