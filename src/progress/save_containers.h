#pragma once

// Containers of the save: values by number or by type, and members that are unknown here.

#include <map>
#include <string>

#include "content/enum_array.h"
#include "content/types.h"

// Unknown members, by name, as raw JSON. They are written back unchanged, so that saves of later
// versions lose nothing.
using Foreign = std::map<std::string, std::string>;

// For each species, floor or banner.
template <class T>
using ByNumber = std::map<int, T>;

// One value for each type. `Type::none` also has one, which is never saved.
template <class T>
struct ByType : EnumArray<Type, T, TYPE_COUNT + 1> {
  Foreign foreign = {};

  int filled() const {
    int n = 0;
    for (int i = 0; i < TYPE_COUNT; ++i) n += (*this)[Type(i)] != T{};
    return n;
  }
};
