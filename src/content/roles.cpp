/*
 * Turns the names in data/roles.json into species numbers. Two tables tie each key to a member of
 * Roles, so the same loops that read the values can afterwards check that none was left out. The
 * file is read once, on the first call of an accessor, and the outcome is kept with its fault
 * text. The species must load without a fault first, because names are resolved through them.
 */
#include "content/roles.h"

#include <map>

#include "content/species.h"
#include "engine/files.h"
#include "engine/json_reader.h"

namespace {

// The member pointer lets one loop store and check every single role, so a new role needs just a
// field and a row here.
struct SingleRole {
  const char* key;
  int Roles::*role;
};
constexpr SingleRole SINGLE_ROLES[] = {
    {"default_species", &Roles::default_species},
    {"any_start_move", &Roles::any_start_move},
    {"never_sleeps", &Roles::never_sleeps},
    {"merchant", &Roles::merchant},
    {"coin_thief", &Roles::coin_thief},
    {"ticket_thief", &Roles::ticket_thief},
    {"capsule_thief", &Roles::capsule_thief},
    {"halloween_giant", &Roles::halloween_giant},
    {"rift_finale", &Roles::rift_finale},
    {"judge", &Roles::judge},
    {"lab_boss", &Roles::lab_boss},
    {"meteor_visitor", &Roles::meteor_visitor},
    {"preview_stand_in", &Roles::preview_stand_in},
    {"preview_boss", &Roles::preview_boss},
};

struct RoleList {
  const char* key;
  std::vector<int> Roles::*role;
  size_t count = 0;  // the required length, for lists whose order matters; 0 for any
};
constexpr RoleList ROLE_LISTS[] = {
    {"starters", &Roles::starters, 3 * REGION_COUNT + 2},
    {"coop_partners", &Roles::coop_partners, 2},
    {"sparkbauble", &Roles::sparkbauble},
    {"bonecudgel", &Roles::bonecudgel},
    {"healers", &Roles::healers},
    {"shielders", &Roles::shielders},
    {"bombers", &Roles::bombers},
    {"cave_natives", &Roles::cave_natives},
    {"mini_giants", &Roles::mini_giants},
    {"wild_legendaries", &Roles::wild_legendaries},
    {"night", &Roles::night},
    {"day", &Roles::day},
    {"menu_backdrop", &Roles::menu_backdrop},
    {"preview_wild", &Roles::preview_wild, 8},
    {"preview_rift_foes", &Roles::preview_rift_foes, 3},
    {"preview_legendaries", &Roles::preview_legendaries, 3},
    {"banner_legendaries", &Roles::banner_legendaries, 2 * REGION_COUNT},
    {"banner_stars", &Roles::banner_stars, REGION_COUNT},
    {"ghost_banner", &Roles::ghost_banner, 3},
};

// untranslated from here on: error messages for developers
const RolesFile& file() {
  static const RolesFile file = [] {
    // With faulty species no name could be resolved, so their fault is passed on instead of a
    // misleading one about roles.
    if (!species_fault().empty()) return RolesFile{{}, species_fault()};
    std::optional<std::string> json = read_game_file("data/roles.json");
    return json ? read_roles(*json, all_species()) : RolesFile{{}, "data/roles.json is missing"};
  }();
  return file;
}

}  // namespace

RolesFile read_roles(const std::string& json, const std::vector<Species>& species) {
  RolesFile result;
  std::map<std::string_view, int> numbers;
  // The keys are views into the species' own names, so `species` must outlive this map.
  for (const Species& s : species) numbers[s.name] = s.number;
  std::string reading;
  JsonReader file(json);
  auto number_of = [&](std::string_view name) {
    auto found = numbers.find(name);
    if (found == numbers.end())
      throw std::runtime_error("no creature is called " + std::string(name));
    return found->second;
  };
  auto read = [&](std::string_view key) {
    // Remembered outside the lambda so that the catch below can say at which key the reading
    // stopped.
    reading = key;
    for (const SingleRole& one : SINGLE_ROLES)
      if (key == one.key) result.roles.*one.role = number_of(file.text());
    for (const RoleList& list : ROLE_LISTS)
      if (key == list.key)
        file.items([&] { (result.roles.*list.role).push_back(number_of(file.text())); });
    if (key == "summoners")
      file.members([&](std::string_view summoner) {
        // Each pair adds to both lists, which keeps a summoner and its minion at the same index
        // for minion_of.
        result.roles.summoners.push_back(number_of(summoner));
        result.roles.minions.push_back(number_of(file.text()));
      });
  };

  try {
    file.members(read);
    // A key absent from the file raises no error while reading; it shows here as a number still 0
    // or a list still empty.
    for (const SingleRole& one : SINGLE_ROLES) {
      reading = one.key;
      if (!(result.roles.*one.role)) throw std::runtime_error("names nobody");
    }
    for (const RoleList& list : ROLE_LISTS) {
      reading = list.key;
      size_t count = (result.roles.*list.role).size();
      if (!count) throw std::runtime_error("names nobody");
      // With 9 regions the starters must number 3 * 9 + 2 = 29.
      if (list.count && count != list.count)
        throw std::runtime_error("should name " + std::to_string(list.count));
    }
  } catch (const std::exception& e) {
    result.fault = "data/roles.json, " + reading + ": " + e.what();
  }
  return result;
}

const Roles& roles() {
  return file().roles;
}
const std::string& roles_fault() {
  return file().fault;
}

int minion_of(int summoner) {
  const Roles& r = roles();
  auto found = std::find(r.summoners.begin(), r.summoners.end(), summoner);
  // 0 is no species number, since those start at 1, so it can stand for no minion.
  return found == r.summoners.end() ? 0 : r.minions[size_t(found - r.summoners.begin())];
}
