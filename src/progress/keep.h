#pragma once

// Containers of the save: values by number or by type, and members that are unknown here.

#include <array>
#include <map>
#include <string>

#include "content/types.h"

// What only a later version of the game understands, name by name as it stands in the file: it
// goes back there untouched.
using Foreign = std::map<std::string, std::string>;

// For each species, floor or banner.
template <class T>
using ByNumber = std::map<int, T>;

// One value for each type; a missing second type has one too, which is never kept.
template <class T>
struct ByType {
  std::array<T, TYPE_COUNT + 1> values{};
  Foreign foreign = {};

  T& operator[](Type type) { return values[size_t(type)]; }
  const T& operator[](Type type) const { return values[size_t(type)]; }
  int filled() const {
    int n = 0;
    for (int i = 0; i < TYPE_COUNT; ++i) n += values[size_t(i)] != T{};
    return n;
  }
};
