/*
 * Holds the table of medals and keeps the progress towards them in the save, under each medal's
 * id. `earn_medals` finds the medals that a deed concerns and lets `advance` count in their
 * entries, while the other functions only read through `entry_of`. Once earned, a medal is no
 * longer advanced.
 */
#include "progress/medals.h"

#include <algorithm>

#include "engine/contains.h"
#include "progress/save.h"

namespace {

const MedalEntry& entry_of(const Medal& medal) {
  // Static because a reference to it is returned. It stands in for medals without an entry, so
  // that reading adds none to the save.
  static const MedalEntry NONE;
  auto found = saved().medals.find(std::string(medal.id));
  return found == saved().medals.end() ? NONE : found->second;
}

// True if that completed the medal.
bool advance(const Medal& medal, MedalEntry& entry, std::string_view variant) {
  if (entry.earned) return false;
  std::vector<std::string>& seen = entry.variants;
  // For medals that count each variant once, a known variant changes nothing. Meeting the same
  // merchant variant twice thus gives 1 of 6, and `progress` equals the number of different
  // variants seen.
  bool counts = !medal.each_once || !contains(seen, variant);
  if (counts) ++entry.progress;
  if (counts && medal.each_once) seen.emplace_back(variant);
  entry.earned = entry.progress >= medal.goal;
  // True only in the call that reaches the goal, because later ones return at the top. A medal is
  // therefore reported once.
  return entry.earned;
}

}  // namespace

// clang-format off
constexpr std::array<Medal, MEDAL_COUNT> MEDALS = {{
    {"cave1", "Espeleólogo", "Completa una cueva elemental.",
     "lexn_cave", MedalGroup::explore, Deed::cave_won, 1},
    {"cave_master", "Maestro elemental", "Completa cuevas de 14 tipos distintos.",
     "lexn_altar", MedalGroup::mastery, Deed::cave_won, 14, true},
    {"secret1", "Ojo de halcón", "Descubre un secreto.",
     "lexn_secret", MedalGroup::explore, Deed::secret_found, 1},
    {"secret_hunter", "Cazador de secretos", "Descubre 25 secretos.",
     "lexn_pack", MedalGroup::explore, Deed::secret_found, 25},
    {"night", "Superviviente nocturno", "Sobrevive a una noche entera.",
     "lexn_daynight", MedalGroup::events, Deed::night_survived, 1},
    {"inv1", "Frente común", "Sobrevive a una invasión.",
     "lexn_invasion", MedalGroup::events, Deed::invasion_survived, 1},
    {"inv_night", "Pesadilla superada", "Sobrevive a una invasión nocturna.",
     "lexn_noct", MedalGroup::events, Deed::nightmare_survived, 1},
    {"tarvell", "Visitante del espacio", "Derrota a Tarvell.",
     "lexn_meteor", MedalGroup::events, Deed::tarvell_beaten, 1},
    {"kaltros", "Proyecto completado", "Derrota a Kaltros.",
     "lexn_kaltros", MedalGroup::events, Deed::kaltros_beaten, 1},
    {"mrk_col", "Coleccionista de Marrick", "Encuentra las 6 variantes de Marrick.",
     "lexn_paid", MedalGroup::merch, Deed::merchant_met, 6, true},
    {"alpha", "Domador de Alfas", "Captura un Vorlan Alfa.",
     "lexn_ball", MedalGroup::vorlan, Deed::alpha_captured, 1},
    {"alpha10", "Maestro de Alfas", "Captura 10 Vorlan Alfa.",
     "lexn_wildleg", MedalGroup::vorlan, Deed::alpha_captured, 10},
    {"rescue1", "Buen samaritano", "Rescata a un Vorlan herido.",
     "lexn_rescue", MedalGroup::vorlan, Deed::creature_rescued, 1},
    {"guardian", "Guardián de Vorlan", "Rescata a 25 Vorlan.",
     "lexn_crate", MedalGroup::vorlan, Deed::creature_rescued, 25},
}};
// clang-format on
static_assert(std::ranges::all_of(MEDALS, happens_in_runs, &Medal::deed),
              "only `happened` in src/run awards medals");

std::string_view name_of(MedalGroup group) {
  // In the order of the values of `MedalGroup`, which serve as the index.
  constexpr std::string_view NAMES[MEDAL_GROUPS] = {"Exploración", "Vorlan", "Eventos",
                                                    "Comerciantes", "Maestría"};
  return NAMES[size_t(group)];
}

bool is_earned(const Medal& medal) {
  return entry_of(medal).earned;
}

int value_of(const Medal& medal) {
  // Limits what is shown: a saved progress of 12 for a goal of 10 gives 10.
  return std::min(entry_of(medal).progress, medal.goal);
}

// The returned pointers lead into the constant table and stay valid.
std::vector<const Medal*> earn_medals(Deed deed, const DeedDetails& details) {
  std::vector<const Medal*> earned;
  for (const Medal& medal : MEDALS) {
    // Stands before the access to the save, so that a deed without an open medal doesn't mark it
    // as changed.
    if (medal.deed != deed || is_earned(medal)) continue;
    // Creates the entry on the first matching deed. One deed can advance several medals: the first
    // secret completes `secret1` and brings `secret_hunter` to 1 of 25.
    MedalEntry& entry = change_save().medals[std::string(medal.id)];
    if (advance(medal, entry, details.variant)) earned.push_back(&medal);
  }
  return earned;
}
