/*
 * Keeps a set of enum values as the bits of one integer, so that adding, testing and comparing are
 * single operations and a loop strips the bits from the lowest up.
 */
#pragma once

// A set of enum values, as EnumSet<Type>{Type::fire, Type::ice}. The enum has at most 64 of them; a
// loop meets them in its order.

#include <bit>
#include <cstdint>
#include <initializer_list>

template <class Enum>
class EnumSet {
 public:
  constexpr EnumSet() = default;
  constexpr EnumSet(std::initializer_list<Enum> values) {
    for (Enum value : values) add(value);
  }
  constexpr void add(Enum value) { bits_ |= bit(value); }
  constexpr EnumSet with(std::initializer_list<Enum> more) const {
    EnumSet all = *this;
    for (Enum value : more) all.add(value);
    return all;
  }
  constexpr bool has(Enum value) const { return bits_ & bit(value); }
  constexpr bool empty() const { return !bits_; }
  constexpr int size() const { return std::popcount(bits_); }
  constexpr bool operator==(const EnumSet&) const = default;

  struct Iterator {
    uint64_t left;
    constexpr Enum operator*() const { return Enum(std::countr_zero(left)); }
    // Clears the lowest set bit: 1100 becomes 1000, then 0, which equals end().
    constexpr void operator++() { left &= left - 1; }
    constexpr bool operator==(const Iterator&) const = default;
  };
  constexpr Iterator begin() const { return {bits_}; }
  constexpr Iterator end() const { return {0}; }

 private:
  // The 1 must be 64 bits wide before the shift, or high values would overflow an int. Values must
  // lie between 0 and 63.
  static constexpr uint64_t bit(Enum value) { return uint64_t(1) << int(value); }
  uint64_t bits_ = 0;
};
