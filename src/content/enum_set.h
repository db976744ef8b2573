#pragma once

// Some values of an enum with at most 32 of them, as EnumSet<Type>{Type::fire, Type::ice}.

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
  constexpr bool has(Enum value) const { return bits_ & bit(value); }
  constexpr bool empty() const { return !bits_; }
  constexpr bool operator==(const EnumSet&) const = default;

 private:
  static constexpr uint32_t bit(Enum value) { return uint32_t(1) << int(value); }
  uint32_t bits_ = 0;
};
