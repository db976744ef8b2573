/*
 * Decides which species a run can meet and which one spawns next. `roll_roster` draws a cast for
 * each tier, and the bosses; the natives of a biome are drawn when first asked for.
 * `spawn_candidates` weighs casts and natives into a list that it keeps until its key changes, and
 * `draw_enemy` picks from that list, or from the horde while there is one. Candidates point into
 * the lists of the roster, so those lists must not change while candidates to them are in use.
 */
#include "run/enemies/roster.h"

#include <algorithm>
#include <utility>

#include "content/roles.h"
#include "content/species.h"
#include "engine/contains.h"
#include "run/modes.h"
#include "run/run.h"
#include "run/world/biome_cycle.h"
#include "run/world/day_night.h"
#include "run/world/halloween.h"
#include "run/world/terrain.h"
#include "stage/biomes.h"
#include "stage/creature.h"

namespace {

constexpr int NATIVES_PER_TIER = 2;    // added by a biome
constexpr float NATIVE_FACTOR = 1.6f;  // on their frequency in their own biome
constexpr double FRESH_SECONDS = 260;  // after which a tier becomes rare
constexpr int FRESH_WEIGHT = 10, RARE_WEIGHT = 3;

using SpeciesList = std::vector<const Species*>;
using Candidate = Roster::Candidate;
using Candidates = std::vector<Candidate>;

Type only_type(const Run& run) {
  return mode_of(run).one_type ? run.setup.type : Type::none;
}

// Removes what it returns, so that repeated calls can't give the same entry twice. Null if the
// list is empty.
const Species* take(SpeciesList& from, Random& chance) {
  if (from.empty()) return nullptr;
  size_t at = size_t(chance.below(int(from.size())));
  const Species* taken = from[at];
  from.erase(from.begin() + std::ptrdiff_t(at));
  return taken;
}

template <class Suits>
SpeciesList filtered(const SpeciesList& list, Suits suits) {
  SpeciesList found;
  std::copy_if(list.begin(), list.end(), std::back_inserter(found),
               [&](const Species* species) { return suits(*species); });
  return found;
}

// Picks the species of a tier: one supporter, one with a special skill, and random ones. The first
// tier has no special skills and at most one supporter.
SpeciesList draw_cast(int tier, SpeciesList pool, Random& chance) {
  SpeciesList cast;
  // Draws from a filtered copy, so the species has to be erased from the pool as well, or it could
  // be drawn again. Does nothing if none suits.
  auto pick = [&](auto suits) {
    SpeciesList fitting = filtered(pool, suits);
    const Species* picked = take(fitting, chance);
    if (!picked) return;
    cast.push_back(picked);
    pool.erase(std::find(pool.begin(), pool.end(), picked));
  };
  // Lists just the kinds that the pool offers. Thus the draw below can't choose a missing one, and
  // each kind is as likely as the others, however many species it has.
  std::vector<Behaviour> helpers;
  for (Behaviour helper : {Behaviour::healer, Behaviour::shielder, Behaviour::summoner})
    if (!filtered(pool, [&](const Species& s) { return behaviour_of(s) == helper; }).empty())
      helpers.push_back(helper);
  if (!helpers.empty()) {
    Behaviour helper = chance.pick(helpers);
    pick([&](const Species& s) { return behaviour_of(s) == helper; });
  }
  if (tier > 0) pick([](const Species& s) { return is_special(behaviour_of(s)); });
  // Comes after the choice of the supporter, because from here on only plain species are left to
  // fill the cast.
  if (tier == 0) pool = filtered(pool, [](const Species& s) { return is_plain(behaviour_of(s)); });
  while (int(cast.size()) < SPECIES_PER_TIER && !pool.empty()) cast.push_back(take(pool, chance));
  return cast;
}

// Turns the fastest chaser into a runner.
void make_runner(std::vector<EnemyDef>& cast) {
  // Points into the cast, which keeps its size here. Of equally fast ones the first is taken; a
  // cast without any walker stays as it is.
  EnemyDef* fastest = nullptr;
  for (EnemyDef& def : cast) {
    bool walks = def.behaviour == Behaviour::chase || def.behaviour == Behaviour::charger ||
                 def.behaviour == Behaviour::tank;
    if (walks && (!fastest || def.speed > fastest->speed)) fastest = &def;
  }
  if (!fastest) return;
  fastest->behaviour = Behaviour::runner;
  // Trades toughness for speed: 50 and 60 health become 80 and 42.
  fastest->speed = std::round(1.6f * fastest->speed);
  fastest->health = std::round(0.7f * fastest->health);
}

// Picks a boss without repeats; weaker species fill in if the strength range has none left.
const Species& draw_boss(const BossSlot& slot, Type only, SpeciesList& free, Random& chance) {
  auto between = [&](int weakest, int strongest, Type type) {
    return filtered(free, [&](const Species& s) {
      return s.strength >= weakest && s.strength <= strongest &&
             (type == Type::none || s.has(type));
    });
  };
  // The type matters more than the strength: with `only` set, species of any strength are tried
  // before other types. Needs at least one species in `free`.
  constexpr int ANY_STRENGTH = 10000;
  SpeciesList pool = between(slot.weakest, slot.strongest, only);
  if (pool.empty()) pool = between(580, ANY_STRENGTH, only);
  if (pool.empty() && only != Type::none) pool = between(0, ANY_STRENGTH, only);
  if (pool.empty()) pool = between(480, ANY_STRENGTH, Type::none);
  if (pool.empty()) pool = free;
  const Species* boss = take(pool, chance);
  // `take` has only shortened the copy. The last species stays in `free`, so that later slots
  // still find a boss, even if it is the same one.
  if (free.size() > 1) free.erase(std::find(free.begin(), free.end(), boss));
  return *boss;
}

void roll_bosses(Run& run) {
  SpeciesList free;
  for (const Species& species : all_species())
    if (species.painted && !species.legendary && species.number != roles().merchant)
      free.push_back(&species);
  free = available(free);
  // All slots draw from the same `free`, which keeps a species from filling two of them while
  // others are left.
  for (size_t i = 0; i < BOSS_SLOTS.size(); ++i)
    run.roster->bosses[i] =
        boss_of(draw_boss(BOSS_SLOTS[i], only_type(run), free, run.rng), BOSS_SLOTS[i]);
}

bool is_listed(const Species& species, const Biome& home) {
  // Biomes without a list of their own have a null pointer here.
  return home.more_natives && contains(roles().*home.more_natives, species.number);
}

bool lives_in(const Species& species, const Biome& home) {
  return home.natives.has(species.types[0]) || home.natives.has(species.types[1]) ||
         is_listed(species, home);
}

// Draws the natives of a biome for a tier on the first call and returns the same ones from then
// on.
const std::vector<EnemyDef>& natives(Run& run, int tier, int biome) {
  Roster::Tier& of = run.roster->tiers[size_t(tier)];
  std::vector<EnemyDef>& list = of.natives[biome];
  // Marks the list as rolled and returns what the mark was. An empty list needs the mark, too, or
  // it would be drawn again at each call.
  if (std::exchange(of.rolled[biome], true)) return list;
  const Biome& home = ::biome(biome);
  SpeciesList pool = filtered(wild_species(run, tier), [&](const Species& s) {
    auto same = [&](const EnemyDef& def) { return def.species == &s; };
    bool is_there = std::any_of(of.cast.begin(), of.cast.end(), same);
    Behaviour behaviour = behaviour_of(s);
    // Leaves out species that the cast has already, and supporters; the first tier also takes
    // nothing but plain ones.
    return !is_there && lives_in(s, home) &&
           (tier == 0 ? is_plain(behaviour) : !is_support(behaviour));
  });
  // Prefers species listed for the biome to those that only have its type.
  SpeciesList listed = filtered(pool, [&](const Species& s) { return is_listed(s, home); });
  std::erase_if(pool, [&](const Species* s) { return is_listed(*s, home); });
  // Listed ones go first: with a single listed species, the second place goes to one that shares a
  // type with the biome.
  for (SpeciesList* from : {&listed, &pool})
    while (int(list.size()) < NATIVES_PER_TIER && !from->empty())
      list.push_back(enemy_of(*take(*from, run.rng), tier));
  return list;
}

void fill_candidates(Run& run, int biome, double seconds) {
  Roster& r = *run.roster;
  r.candidates.clear();
  auto put = [&](const EnemyDef& def, float weight) {
    // The hour and Halloween change how often members of the cast come. Natives, added below, go
    // without these factors.
    float frequency = at_this_hour(run, *def.species) * at_halloween(run, *def.species);
    r.candidates.push_back({&def, int(std::lround(weight * frequency))});
  };
  bool at_home = !mode_of(run).one_type;
  for (int tier = 0; tier < TIER_COUNT && TIERS[size_t(tier)].from <= seconds; ++tier) {
    // A tier that began at 100 seconds has a weight of 10 until 360 and of 3 after that. For those
    // at home in the biome this becomes 16, and 4.8, rounded to 5.
    float weight = seconds - TIERS[size_t(tier)].from <= FRESH_SECONDS ? FRESH_WEIGHT : RARE_WEIGHT;
    for (const EnemyDef& def : r.tiers[size_t(tier)].cast)
      put(def, weight * (at_home && lives_in(*def.species, ::biome(biome)) ? NATIVE_FACTOR : 1));
    if (!at_home) continue;
    for (const EnemyDef& def : natives(run, tier, biome))
      r.candidates.push_back({&def, int(std::lround(weight * NATIVE_FACTOR))});
  }
}

// A key that changes whenever the candidates do: with the biome, the time of day, and the tiers.
int key_of_candidates(const Run& run, int biome, double seconds) {
  // Each tier adds a digit in base 3: 0 before it begins, 1 while fresh, 2 when rare. Biome 2 in
  // phase 1 starts with 103; a rare tier makes it 311, and a fresh one after that 934.
  int key = 1 + biome + 100 * int(day_phase(run));
  for (const Tier& tier : TIERS)
    key = key * 3 + (tier.from > seconds ? 0 : seconds - tier.from <= FRESH_SECONDS ? 1 : 2);
  return key;
}

// Empty if none of them has the type.
Candidates of_type(const Roster& roster, const Candidates& candidates, Type type) {
  // If no current candidate has the type, the casts of these tiers are searched, even if they
  // haven't begun yet. All found there are equally likely.
  constexpr size_t FIRST_TIERS = 3;
  Candidates found;
  if (type == Type::none) return found;
  for (const Candidate& one : candidates)
    if (one.def->species->has(type)) found.push_back(one);
  if (!found.empty()) return found;
  for (size_t tier = 0; tier < FIRST_TIERS; ++tier)
    for (const EnemyDef& def : roster.tiers[tier].cast)
      if (def.species->has(type)) found.push_back({&def, 1});
  return found;
}

const EnemyDef& draw_from(const Candidates& candidates, Random& chance) {
  // The list must not be empty. The replacement below is the first downloaded one in the list,
  // regardless of weight; if there is none, the drawn one comes anyway.
  const EnemyDef* drawn = chance.weighted(candidates, &Candidate::weight).def;
  if (is_downloaded(*drawn->species)) return *drawn;
  // Skips species whose sprites are still being downloaded.
  for (const Candidate& one : candidates)
    if (is_downloaded(*one.def->species)) return *one.def;
  return *drawn;
}

}  // namespace

// Keeps the species that can come now. If none is left, it takes any that can come from all
// species, and as a last resort the pool unchanged, so the result is empty only if the pool was.
std::vector<const Species*> available(const std::vector<const Species*>& pool) {
  auto can_come = [](const Species& s) {
    return s.painted && s.number != roles().merchant && !is_unavailable(s);
  };
  SpeciesList here = filtered(pool, can_come);
  if (here.empty())
    for (const Species& species : all_species())
      if (can_come(species)) here.push_back(&species);
  return here.empty() ? pool : here;
}

// Adds to the casts without clearing them, so it is meant to be called once for a run. The
// candidates have to wait for it, as they are built from these casts.
void roll_roster(Run& run) {
  for (int tier = 0; tier < TIER_COUNT; ++tier) {
    std::vector<EnemyDef>& cast = run.roster->tiers[size_t(tier)].cast;
    for (const Species* species : draw_cast(tier, wild_species(run, tier), run.rng))
      cast.push_back(enemy_of(*species, tier));
    make_runner(cast);
  }
  roll_bosses(run);
}

// Relies on `TIERS` being sorted by their start. Before the second one begins, the result is 0.
int tier_at(double seconds) {
  int tier = 0;
  while (tier + 1 < TIER_COUNT && TIERS[size_t(tier + 1)].from <= seconds) ++tier;
  return tier;
}

const Candidates& spawn_candidates(Run& run, double seconds) {
  Roster& r = *run.roster;
  int biome = run.biome_cycle->current % BIOME_COUNT, key = key_of_candidates(run, biome, seconds);
  // Compares the keys before storing the new one. The returned list is refilled in place when the
  // key changes, so callers shouldn't keep it.
  if (r.candidates_key != key) fill_candidates(run, biome, seconds);
  r.candidates_key = key;
  return r.candidates;
}

// Tries candidates of the wanted type first, then the others. A horde replaces the usual
// candidates completely, with equal chances for its species. The result refers into the roster:
// one from a horde is gone after `end_horde`.
const EnemyDef& draw_enemy(Run& run, double seconds, Type only, bool only_fighters) {
  Candidates horde;
  for (const EnemyDef& def : run.roster->horde) horde.push_back({&def, 1});
  const Candidates& all = horde.empty() ? spawn_candidates(run, seconds) : horde;
  Candidates alike = of_type(*run.roster, all, only), others = all;
  if (only_fighters)
    for (Candidates* candidates : {&alike, &others})
      std::erase_if(*candidates,
                    [](const Candidate& one) { return is_support(one.def->behaviour); });
  for (const Candidates& candidates : {alike, others})
    if (!candidates.empty()) return draw_from(candidates, run.rng);
  // Reached when `only_fighters` has emptied both lists. A supporter is then better than nobody.
  return draw_from(all, run.rng);
}

std::vector<const Species*> wild_species(const Run& run, int tier) {
  return available(candidates(tier, only_type(run)));
}

// Fills the roster's horde with up to four species of one type from the current tier, without
// supporters and bombers. A type needs at least three of them to be chosen. If there is no such
// type, it returns `none` and leaves the roster as it was.
Type gather_horde(Run& run) {
  constexpr size_t MIN_SPECIES = 3, MAX_SPECIES = 4;
  int tier = tier_at(run.run_time);
  SpeciesList all = filtered(wild_species(run, tier), [](const Species& s) {
    Behaviour behaviour = behaviour_of(s);
    return !is_support(behaviour) && behaviour != Behaviour::bomber;
  });
  std::vector<Type> common;
  for (int i = 0; i < TYPE_COUNT; ++i)
    if (filtered(all, [&](const Species& s) { return s.has(Type(i)); }).size() >= MIN_SPECIES)
      common.push_back(Type(i));
  if (common.empty()) return Type::none;
  Type type = run.rng.pick(common);
  SpeciesList alike = filtered(all, [&](const Species& s) { return s.has(type); });
  while (run.roster->horde.size() < MAX_SPECIES && !alike.empty())
    run.roster->horde.push_back(enemy_of(*take(alike, run.rng), tier));
  return type;
}

void end_horde(Run& run) {
  run.roster->horde.clear();
}

void preload(Run& run, const Species& species) {
  std::vector<const Species*>& known = run.roster->preloaded;
  // Asks once per run for each species. `make_enemy` asks again at each spawning, so this is just
  // a head start.
  if (contains(known, &species)) return;
  known.push_back(&species);
  want_pictures(species);
}

void want_pictures_of(Run& run, double until) {
  for (int tier = 0; tier < TIER_COUNT && TIERS[size_t(tier)].from <= until; ++tier) {
    for (const EnemyDef& def : run.roster->tiers[size_t(tier)].cast) preload(run, *def.species);
    if (mode_of(run).one_type) continue;
    // Includes the next biome, so that its pictures are on their way before it begins; after the
    // last one, the first follows. Asking for natives also draws them, which settles them for the
    // rest of the run.
    for (int biome : {run.biome_cycle->current, run.biome_cycle->current + 1})
      for (const EnemyDef& def : natives(run, tier, biome % BIOME_COUNT))
        preload(run, *def.species);
  }
  for (size_t i = 0; i < BOSS_SLOTS.size(); ++i)
    if (BOSS_SLOTS[i].time <= until) preload(run, *run.roster->bosses[i].species);
}
