#pragma once

// Elemental types of creatures and moves, and the type chart.

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>

#include "content/enum_array.h"
#include "engine/maths.h"

// `none` stands for a missing second type; it is neutral against everything.
enum class Type : uint8_t {
  normal,
  fire,
  water,
  electric,
  grass,
  ice,
  fighting,
  poison,
  ground,
  flying,
  psychic,
  bug,
  rock,
  ghost,
  dragon,
  dark,
  steel,
  fairy,
  none
};
constexpr int TYPE_COUNT = 18;
inline constexpr EnumArray<Type, std::string_view, TYPE_COUNT + 1> TYPE_IDS = {
    "normal", "fire",   "water",  "electric", "grass", "ice",  "fighting",
    "poison", "ground", "flying", "psychic",  "bug",   "rock", "ghost",
    "dragon", "dark",   "steel",  "fairy",    ""};

// Another order, which lists of achievements use, and missions to pick a type by its index.
inline constexpr std::array<Type, TYPE_COUNT> GOAL_TYPES = {
    Type::normal,   Type::fire,   Type::water,  Type::grass,  Type::electric, Type::ice,
    Type::fighting, Type::poison, Type::ground, Type::flying, Type::psychic,  Type::bug,
    Type::rock,     Type::ghost,  Type::dragon, Type::dark,   Type::steel,    Type::fairy};

constexpr std::string_view id_of(Type type) {
  return TYPE_IDS[type];
}
std::optional<Type> find_type(std::string_view id);  // for what comes from files
std::string_view name_of(Type type);                 // "Fuego", to be translated
Colour colour_of(Type type);

// The effectiveness of a type against another. The damage factors belong to the code of hits.
enum class Match : uint8_t { neutral, strong, weak, useless };
Match match(Type attacking, Type defending);
