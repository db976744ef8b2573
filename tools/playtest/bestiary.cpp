/*
 * Counts the species by region, tier, type and behaviour, and compares the counts with what the
 * game wants at least. The checks gather sentences in one list through need(), in the order in
 * which bestiary_shortfalls calls them. bestiary() prints the tables first and then that same
 * list, so report and checks rest on the same helpers, such as in_tier and is_native.
 */
#include "playtest/bestiary.h"

#include <cstdarg>
#include <cstdio>
#include <functional>
#include <set>

#include "content/abilities.h"
#include "content/behaviour.h"
#include "content/fusions.h"
#include "content/moves.h"
#include "content/roles.h"
#include "content/species.h"
#include "content/tiers.h"

namespace {

// The attribute makes the compiler check the arguments against the format. The result is cut at
// 399 characters, so text of unknown length, such as a list of names, is better appended directly.
[[gnu::format(printf, 1, 2)]] std::string text(const char* format, ...) {
  char line[400];
  va_list values;
  va_start(values, format);
  std::vsnprintf(line, sizeof line, format, values);
  va_end(values);
  return line;
}

using Test = std::function<bool(const Species&)>;

// Counts the species that pass the test; a bool adds 0 or 1.
int count(const Test& test) {
  int n = 0;
  for (const Species& s : all_species()) n += test(s);
  return n;
}

// Both limits are inclusive, so a species belongs to several tiers if their bands overlap.
// Unpainted species and those of rarity 5 belong to none.
bool in_tier(const Species& s, int tier) {
  const Tier& t = TIERS[size_t(tier)];
  return s.painted && s.rarity < 5 && s.strength >= t.weakest && s.strength <= t.strongest;
}

// Whether a biome of this type can add the species to a tier: no supporters, and in the first tier
// only simple behaviours.
bool is_native(const Species& s, int tier, Type type) {
  Behaviour b = behaviour_of(s);
  // Tier 0 takes the strict branch, where a behaviour has to be plain; from tier 1 on it just must
  // not be a support.
  return in_tier(s, tier) && s.has(type) && (tier ? !is_support(b) : is_plain(b));
}

// ---- Shortfalls ----

constexpr int WANTED_IN_REGION = 60, WANTED_LEGENDARIES = 4;  // of a region
constexpr int WANTED_IN_TIER = 12;                            // enough that two runs differ
constexpr int WANTED_NATIVES = 3;  // two come at a time; one may be in the cast already
constexpr int WANTED_BOSSES = 8;
constexpr int STRONGEST_BAND = 640;  // where the bosses of high tower floors and long rushes begin
constexpr int WANTED_OF_THE_STRONGEST = 18;
constexpr int WANTED_OF_TYPE = 10, WANTED_COMMON_OF_TYPE = 6;

// Each check appends to `all` and none stops at the first shortfall, so one report lists
// everything at once.
class Shortfalls {
 public:
  std::vector<std::string> all;

  // The sentence is built by the caller even if the need is met, so its arguments have to be valid
  // in both cases.
  void need(bool met, const std::string& otherwise) {
    if (!met) all.push_back(otherwise);
  }

  void regions() {
    for (const Species& s : all_species()) {
      need(s.painted && s.has_shiny, s.name + " has no pictures");
      need(s.legendary == (s.rarity == 5), s.name + " is legendary in rarity or name only");
    }
    for (int r = 1; r <= REGION_COUNT; ++r) {
      // Regions count from 1 but their names from 0. The name is passed to %s, so it has to end
      // with a null character, as a literal does.
      const char* name = REGION_NAMES[size_t(r - 1)].data();
      int here = count([r](auto& s) { return s.region == r; });
      int legendary = count([r](auto& s) { return s.region == r && s.legendary; });
      need(here >= WANTED_IN_REGION, text("%s has only %d creatures", name, here));
      need(legendary >= WANTED_LEGENDARIES,
           text("%s has only %d legendary creatures", name, legendary));
      // The bare count is taken as a bool: a single species of the rarity is enough.
      for (int rarity = 1; rarity <= 5; ++rarity)
        need(count([&](auto& s) { return s.region == r && s.rarity == rarity; }),
             text("%s has nobody of rarity %d", name, rarity));
    }
  }

  void types() {
    for (int i = 0; i < TYPE_COUNT; ++i) {
      Type type = Type(i);
      const char* id = id_of(type).data();
      need(count([&](auto& s) { return !s.legendary && s.has(type); }) >= WANTED_OF_TYPE,
           text("Few are of type %s", id));
      need(count([&](auto& s) { return s.rarity <= 2 && s.has(type); }) >= WANTED_COMMON_OF_TYPE,
           text("Few common ones are of type %s", id));
      // Looks at the first type alone, so a legendary creature with this as its second type does
      // not help.
      need(count([&](auto& s) { return s.legendary && s.types[0] == type; }),
           text("No legendary creature is of type %s first", id));
      // Late bosses are those strong enough for the last slot. There is no upper limit here,
      // unlike in the check of each slot further down.
      int late_bosses = count([type](auto& s) {
        return !s.legendary && s.has(type) && s.strength >= BOSS_SLOTS.back().weakest;
      });
      need(late_bosses >= 2, text("Only %d late bosses are of type %s", late_bosses, id));
      for (int t = 0; t < TIER_COUNT; ++t) {
        int natives = count([&](auto& s) { return is_native(s, t, type); });
        need(natives >= WANTED_NATIVES, text("Tier %d has %d natives for %s", t, natives, id));
      }
    }
  }

  void tiers_and_bosses() {
    for (int t = 0; t < TIER_COUNT; ++t) {
      int all_here = 0, plain = 0, support = 0, special = 0;
      for (const Species& s : all_species()) {
        // A species can count in more than one of these groups, so their sums need not add up to
        // all_here.
        if (!in_tier(s, t)) continue;
        Behaviour b = behaviour_of(s);
        ++all_here;
        plain += is_plain(b);
        support += is_support(b);
        special += is_special(b);
      }
      need(all_here >= WANTED_IN_TIER, text("Tier %d has only %d creatures", t, all_here));
      need(plain >= SPECIES_PER_TIER, text("Tier %d has only %d plain ones", t, plain));
      need(support, text("Tier %d has no support", t));
      need(special, text("Tier %d has nobody special", t));
    }
    for (const BossSlot& slot : BOSS_SLOTS) {
      int fit = count([&](auto& s) {
        return s.painted && !s.legendary && s.strength >= slot.weakest &&
               s.strength <= slot.strongest;
      });
      need(fit >= WANTED_BOSSES, text("Only %d can be the boss at %d s", fit, slot.time));
    }
    int strongest = count([](auto& s) { return !s.legendary && s.strength >= STRONGEST_BAND; });
    need(strongest >= WANTED_OF_THE_STRONGEST,
         text("Only %d can be the boss of a high tower floor", strongest));
  }

  // Reports each species of a role that fails the test, as "thieves: NAME is legendary". `what`
  // therefore describes the failure, not the wish.
  void all_are(const char* role, const std::vector<int>& numbers, const char* what,
               const Test& test) {
    for (int number : numbers) {
      const Species& s = *find_species(number);
      need(test(s), text("%s: %s %s", role, s.name.c_str(), what));
    }
  }

  void parts() {
    const Roles& r = roles();
    for (size_t i = 0; i < r.starters.size(); ++i) {
      const Species& s = *find_species(r.starters[i]);
      constexpr Type ORDER[] = {Type::grass, Type::fire, Type::water};
      // The starters are listed region by region, in the order grass, fire, water: number 4 has to
      // be of fire, as 4 % 3 = 1, and from region 4 / 3 + 1 = 2. Those after the last region's
      // three have to be psychic and from region 1.
      bool odd = i >= 3 * REGION_COUNT;
      need(s.types[0] == (odd ? Type::psychic : ORDER[i % 3]) &&
               s.region == (odd ? 1 : int(i / 3) + 1),
           "The starter " + s.name + " has the wrong type or region");
    }
    all_are("sparkbauble", r.sparkbauble, "needs electric moves",
            [](auto& s) { return s.has(Type::electric); });
    all_are("bonecudgel", r.bonecudgel, "needs ground moves",
            [](auto& s) { return s.has(Type::ground); });
    all_are("ghost_banner", r.ghost_banner, "is no ghost",
            [](auto& s) { return s.has(Type::ghost); });
    auto legendary = [](auto& s) { return s.legendary; };
    auto ordinary = [](auto& s) { return !s.legendary; };
    all_are("wild_legendaries", r.wild_legendaries, "is not legendary", legendary);
    all_are("preview_legendaries", r.preview_legendaries, "is not legendary", legendary);
    all_are("banner_legendaries", r.banner_legendaries, "is not legendary", legendary);
    all_are("finales", {r.rift_finale, r.judge, r.lab_boss, r.meteor_visitor}, "is not legendary",
            legendary);
    all_are("mini_giants", r.mini_giants, "is legendary", ordinary);
    all_are("thieves", {r.coin_thief, r.ticket_thief, r.capsule_thief}, "is legendary", ordinary);
    // Two for each region in order, so number 5 belongs to region 5 / 2 + 1 = 3.
    for (size_t i = 0; i < r.banner_legendaries.size(); ++i)
      need(find_species(r.banner_legendaries[i])->region == int(i / 2) + 1,
           "banner_legendaries: " + find_species(r.banner_legendaries[i])->name +
               " lives elsewhere");
    // One for each region, in order.
    for (size_t i = 0; i < r.banner_stars.size(); ++i)
      need(find_species(r.banner_stars[i])->region == int(i) + 1,
           "banner_stars: " + find_species(r.banner_stars[i])->name + " lives elsewhere");
    for (int rarity : {4, 5})
      need(count([&](auto& s) { return s.rarity == rarity && s.has(Type::ghost); }),
           text("No ghost has rarity %d", rarity));
    // One set for all four lists: insert reports false for a number that is already there, which
    // catches a species in two lists and also one listed twice.
    std::set<int> helpers;
    for (auto* list : {&r.healers, &r.shielders, &r.bombers, &r.summoners})
      for (int number : *list)
        need(helpers.insert(number).second, find_species(number)->name + " has two behaviours");
  }

  void abilities_and_fusions() {
    std::set<std::string_view> used;
    for (const Species& s : all_species()) {
      used.insert(s.ability->id);
      const AbilityEffects& fx = s.ability->fx;
      // An ability is idle if it boosts a type whose moves the species cannot learn, or if it has
      // a list of damage types that includes neither type of the species. An empty list and a
      // pinch of none ask for nothing.
      bool idle =
          (fx.pinch != Type::none && !can_learn(s, fx.pinch)) ||
          (!fx.dmg_types.empty() && !fx.dmg_types.has(s.types[0]) && !fx.dmg_types.has(s.types[1]));
      need(!idle, s.name + " has no moves for its ability");
    }
    // Up to this many abilities may stay without an owner before it counts as a shortfall.
    constexpr int UNUSED_ABILITIES = 7;
    need(int(used.size()) >= ABILITY_COUNT - UNUSED_ABILITIES,
         text("Only %d abilities belong to somebody", int(used.size())));
    // One ordinary species that can learn both moves is enough for a fusion; legendary ones do not
    // count.
    for (const Fusion& fusion : FUSIONS)
      need(count([&](auto& s) {
             return !s.legendary && can_learn(s, row_of(fusion.a).type) &&
                    can_learn(s, row_of(fusion.b).type);
           }),
           text("Nobody can learn both moves of %s", fusion.name.data()));
  }

 private:
  // Moves of type normal are open to everybody, others just to species of that type.
  static bool can_learn(const Species& s, Type type) { return type == Type::normal || s.has(type); }
};

// ---- The overview ----

void show_regions(std::string& out) {
  for (int r = 1; r <= REGION_COUNT; ++r) {
    out += text("\n%s\n", REGION_NAMES[size_t(r - 1)].data());
    for (int rarity = 1; rarity <= 5; ++rarity) {
      out += text("  rarity %d:", rarity);
      // Names are added to the string directly, as a long list would not fit into the buffer of
      // text().
      for (const Species& s : all_species())
        if (s.region == r && s.rarity == rarity) out += " " + s.name;
      out += "\n";
    }
  }
}

void show_behaviours(std::string& out) {
  // The heading fills ten characters and each number five, to match the %-10s and %5d of the rows.
  // Rows begin with their line break, so the last one is closed after the loop.
  out += "\nTier      ";
  for (int t = 0; t < TIER_COUNT; ++t) out += text("%5d", t);
  for (int b = 0; b < BEHAVIOUR_COUNT; ++b) {
    out += text("\n%-10s", id_of(Behaviour(b)).data());
    for (int t = 0; t < TIER_COUNT; ++t)
      out += text("%5d",
                  count([&](auto& s) { return in_tier(s, t) && behaviour_of(s) == Behaviour(b); }));
  }
  out += "\n";
}

void show_types(std::string& out) {
  out += "\nNatives   ";
  for (int t = 0; t < TIER_COUNT; ++t) out += text("%5d", t);
  out += "  all  legendary";
  for (int i = 0; i < TYPE_COUNT; ++i) {
    Type type = Type(i);
    out += text("\n%-10s", id_of(type).data());
    for (int t = 0; t < TIER_COUNT; ++t)
      out += text("%5d", count([&](auto& s) { return is_native(s, t, type); }));
    // The widths 5 and 11 are those of "  all" and "  legendary" in the heading.
    out += text("%5d%11d", count([&](auto& s) { return s.has(type); }),
                count([&](auto& s) { return s.legendary && s.has(type); }));
  }
  out += "\n";
}

}  // namespace

std::vector<std::string> bestiary_shortfalls() {
  // A fault in the roles is reported alone, because parts() dereferences what find_species returns
  // for their numbers and so relies on them being valid.
  if (!roles_fault().empty()) return {roles_fault()};
  Shortfalls shortfalls;
  shortfalls.regions();
  shortfalls.types();
  shortfalls.tiers_and_bosses();
  shortfalls.parts();
  shortfalls.abilities_and_fusions();
  return shortfalls.all;
}

std::string bestiary() {
  std::string out = text("%d creatures\n", int(all_species().size()));
  show_regions(out);
  show_behaviours(out);
  show_types(out);
  std::vector<std::string> shortfalls = bestiary_shortfalls();
  out += shortfalls.empty() ? "\nNothing falls short.\n" : "\nFalls short:\n";
  for (const std::string& line : shortfalls) out += "  " + line + "\n";
  return out;
}
