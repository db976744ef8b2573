#pragma once

// An array with one entry for each value of an enum, which is its index:
//   EnumArray<Type, int, TYPE_COUNT> kills;
//   ++kills[Type::fire];
// Tables are written with two braces. Those whose rows begin with their id are checked:
//   static_assert(in_order(ROWS, &Row::id));
// Tables of plain values name the id before each value, in any order:
//   constexpr EnumArray<Trap, Colour, TRAP_COUNT> LIGHTS =
//       by_id<Trap, Colour>({{Trap::sticky, PALE}, {Trap::fire, ORANGE}, ...});

#include <cstddef>

template <class Enum, class T, int COUNT>
struct EnumArray {
  T values[size_t(COUNT)] = {};

  constexpr T& operator[](Enum value) { return values[size_t(value)]; }
  constexpr const T& operator[](Enum value) const { return values[size_t(value)]; }
  constexpr T* begin() { return values; }
  constexpr T* end() { return values + COUNT; }
  constexpr const T* begin() const { return values; }
  constexpr const T* end() const { return values + COUNT; }
  constexpr void fill(const T& value) {
    for (T& one : values) one = value;
  }
  static constexpr int size() { return COUNT; }
  constexpr bool operator==(const EnumArray&) const = default;
};

// False when a row is missing, stands twice or in the wrong place.
template <class Enum, class Row, int COUNT>
constexpr bool in_order(const EnumArray<Enum, Row, COUNT>& rows, Enum Row::*id) {
  for (int i = 0; i < COUNT; ++i)
    if (rows[Enum(i)].*id != Enum(i)) return false;
  return true;
}

template <class Enum, class T>
struct EnumEntry {
  Enum id;
  T value;
};
// Doesn't compile when an id is missing or stands twice.
// untranslated: a message for developers
template <class Enum, class T, size_t COUNT>
consteval EnumArray<Enum, T, int(COUNT)> by_id(const EnumEntry<Enum, T> (&entries)[COUNT]) {
  EnumArray<Enum, T, int(COUNT)> all;
  bool filled[COUNT] = {};
  for (const EnumEntry<Enum, T>& entry : entries) {
    if (filled[size_t(entry.id)]) throw "an id stands twice";
    filled[size_t(entry.id)] = true;
    all[entry.id] = entry.value;
  }
  return all;
}
