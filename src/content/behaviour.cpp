/*
 * Decides how the enemies of a species fight, and gives each behaviour its text id. `behaviour_of`
 * tries the fixed role lists first, then the species' minion, then `RULES`, and last its health
 * and speed. The first step that answers ends the search, so the order of steps and of rules is
 * part of the result. `runner` and `thief` have ids here but are never returned by `behaviour_of`.
 */
#include "content/behaviour.h"

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/contains.h"
#include "engine/random.h"

namespace {

constexpr EnumArray<Behaviour, std::string_view, BEHAVIOUR_COUNT> IDS =
    by_id<Behaviour, std::string_view>({{Behaviour::chase, "chase"},
                                        {Behaviour::charger, "charger"},
                                        {Behaviour::ranged, "ranged"},
                                        {Behaviour::tank, "tank"},
                                        {Behaviour::healer, "healer"},
                                        {Behaviour::shielder, "shielder"},
                                        {Behaviour::summoner, "summoner"},
                                        {Behaviour::bomber, "bomber"},
                                        {Behaviour::beamer, "beamer"},
                                        {Behaviour::zoner, "zoner"},
                                        {Behaviour::fan, "fan"},
                                        {Behaviour::jumper, "jumper"},
                                        {Behaviour::runner, "runner"},
                                        {Behaviour::thief, "thief"}});

// A hash of the species' number picks among the rules that match its types.
struct Rule {
  EnumSet<Type> types;
  // `from` is included and `below` isn't: a lot of exactly 0.18 misses the beamers' range and
  // falls in that of the fans.
  double from, below;
  Behaviour behaviour;
};

using enum Type;
// The first match wins, so narrow ranges stand before the wide ones they overlap. A pure electric
// species with a lot of 0.1 is a beamer, and only from 0.18 up to 0.4 does it reach `ranged`.
constexpr Rule RULES[] = {
    {{bug}, 0.6, 0.78, Behaviour::summoner},
    {{electric, psychic, dragon, ice}, 0, 0.18, Behaviour::beamer},
    {{fire, ground, poison}, 0, 0.18, Behaviour::zoner},
    {{water, grass, bug, fairy}, 0.18, 0.32, Behaviour::fan},
    {{fighting, ground, normal, rock}, 0.42, 0.56, Behaviour::jumper},
    {{psychic, electric, ghost, fairy}, 0, 0.4, Behaviour::ranged},
    {{fire, water, poison, ice}, 0, 0.22, Behaviour::ranged},
    {{fighting, normal, ground, rock, dragon, steel, dark}, 0, 0.4, Behaviour::charger},
};

}  // namespace

std::string_view id_of(Behaviour behaviour) {
  return IDS[behaviour];
}

Behaviour behaviour_of(const Species& s) {
  const Roles& r = roles();
  if (contains(r.healers, s.number)) return Behaviour::healer;
  if (contains(r.shielders, s.number)) return Behaviour::shielder;
  if (contains(r.bombers, s.number)) return Behaviour::bomber;
  const Species* minion = find_species(minion_of(s.number));
  if (minion && minion->painted) return Behaviour::summoner;

  double lot = hash_unit(s.number, 7, 11);
  for (const Rule& rule : RULES)
    if ((rule.types.has(s.types[0]) || rule.types.has(s.types[1])) && lot >= rule.from &&
        lot < rule.below)
      return rule.behaviour;
  // Reached when no rule fits, such as any lot from 0.78 up. Both limits are strict: health 96
  // with speed 49 makes a tank, health 95 doesn't.
  return s.base_health() > 95 && s.base_speed() < 50 ? Behaviour::tank : Behaviour::chase;
}
