#pragma once

// Filtering and sorting of the collection.

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "content/species.h"

enum class DexOrder : uint8_t { number, number_down, name, rarity, favourites };
constexpr std::array<std::string_view, 5> DEX_ORDER_NAMES = {
    "Número (asc.)", "Número (desc.)", "Nombre (A-Z)", "Rareza", "Favoritos primero"};

struct DexFilter {
  int region = 0;           // 0: all
  Type type = Type::none;   // any
  std::string search = {};  // as typed
  DexOrder order = DexOrder::number;
  bool only_owned = false;
  bool all_known = false;  // creatures that aren't owned can also be found by name
};
std::vector<const Species*> listed_species(const DexFilter& filter);

// Matches "42", "#42", and parts of its name or of its types' names. Unknown creatures only match
// by number.
bool matches(const Species& species, std::string_view search, bool known);

std::string dex_number(const Species& species);  // "#042"
