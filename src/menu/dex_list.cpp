/*
 * Turns a DexFilter into the ordered list that the collection page shows. One pass over
 * all_species() drops what the filter leaves out, and one stable sort then orders the rest. The
 * list holds pointers to the species themselves, not copies, so callers can compare creatures by
 * address.
 */
#include "menu/dex_list.h"

#include <algorithm>

#include "engine/format.h"
#include "engine/utf8.h"
#include "kit/language.h"
#include "progress/collection.h"
#include "progress/save.h"

bool matches(const Species& species, std::string_view search, bool known) {
  search = trimmed(search);
  if (search.empty()) return true;
  // The comparison counts as 0 or 1 characters to skip. A lone "#" leaves an empty text, which is
  // found in every number.
  std::string_view digits = search.substr(search[0] == '#');
  // Looks anywhere in the number, so "42" also finds 142 and 420.
  if (std::to_string(species.number).find(digits) != std::string::npos) return true;
  if (!known) return false;
  auto has = [&](std::string_view text) { return contains_text(text, search); };
  return has(species.name) || std::any_of(species.types.begin(), species.types.end(), [&](Type t) {
           return t != Type::none && has(::t(name_of(t)));
         });
}

std::vector<const Species*> listed_species(const DexFilter& filter) {
  std::vector<const Species*> listed;
  for (const Species& species : all_species()) {
    if (!species.painted || (filter.region && species.region != filter.region) ||
        (filter.type != Type::none && !species.has(filter.type)))
      continue;
    bool owned = owns(species.number);
    if ((owned || !filter.only_owned) && matches(species, filter.search, owned || filter.all_known))
      listed.push_back(&species);
  }

  // A stable sort, so that equal ones stay sorted by number.
  auto sort_by = [&](auto rank) {
    std::stable_sort(listed.begin(), listed.end(),
                     [&](const Species* a, const Species* b) { return rank(*a) < rank(*b); });
  };
  switch (filter.order) {
    case DexOrder::number:
      break;
    case DexOrder::number_down:
      // Negated, because sort_by() only sorts upwards.
      sort_by([](const Species& s) { return -s.number; });
      break;
    case DexOrder::name:
      // The return type is spelled out to avoid copying two strings in each comparison.
      sort_by([](const Species& s) -> const std::string& { return s.name; });
      break;
    case DexOrder::rarity:
      sort_by([](const Species& s) { return -s.rarity; });
      break;
    case DexOrder::favourites:
      // False sorts before true, so favourites come first.
      sort_by([](const Species& s) { return !saved().favourites.contains(s.number); });
      break;
  }
  return listed;
}

std::string dex_number(const Species& species) {
  return fill("#%03d", species.number);
}
