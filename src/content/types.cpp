/*
 * Answers questions about types from constant tables: name, colour, id and how well one type's
 * attacks work against another. The matchups are written as rows of characters, which are turned
 * into a table of Match values at compile time, so that a lookup during play is just two array
 * accesses.
 */
#include "content/types.h"

#include "content/enum_array.h"

namespace {

struct TypeRow {
  Type type;
  std::string_view name;
  Colour colour;
};

// One row more than there are types, so that Type::none has an empty name and white as its colour.
constexpr EnumArray<Type, TypeRow, TYPE_COUNT + 1> TYPES = {{
    {Type::normal, "Normal", Colour(0xb0a99f)},
    {Type::fire, "Fuego", Colour(0xff7b3d)},
    {Type::water, "Agua", Colour(0x4b9bff)},
    {Type::electric, "Eléctrico", Colour(0xffd33d)},
    {Type::grass, "Planta", Colour(0x5fcb6a)},
    {Type::ice, "Hielo", Colour(0x7fe0e0)},
    {Type::fighting, "Lucha", Colour(0xe0533d)},
    {Type::poison, "Veneno", Colour(0xb45ec4)},
    {Type::ground, "Tierra", Colour(0xd6b25c)},
    {Type::flying, "Volador", Colour(0x9bb8ff)},
    {Type::psychic, "Psíquico", Colour(0xff5f9e)},
    {Type::bug, "Bicho", Colour(0xa3c43d)},
    {Type::rock, "Roca", Colour(0xbfa96b)},
    {Type::ghost, "Fantasma", Colour(0x7a6bc4)},
    {Type::dragon, "Dragón", Colour(0x6b58ff)},
    {Type::dark, "Siniestro", Colour(0x6b5c52)},
    {Type::steel, "Acero", Colour(0xa8b8c4)},
    {Type::fairy, "Hada", Colour(0xff9ed8)},
    {Type::none, "", Colour(0xffffff)},
}};
// Rows are found by position, so one out of order would mislabel types; this makes it a build
// error.
static_assert(in_order(TYPES, &TypeRow::type));

// One row an attacking type, one column a defending type, both in the order of the enum:
// + strong, - weak, 0 no effect.
constexpr std::string_view CHART[TYPE_COUNT] = {
    "............-0..-.",  // normal
    ".--.++.....+-.-.+.",  // fire
    ".+-.-...+...+.-...",  // water
    "..+--...0+....-...",  // electric
    ".-+.-..-+-.-+.-.-.",  // grass
    ".--.+-..++....+.-.",  // ice
    "+....+.-.---+0.++-",  // fighting
    "....+..--...--..0+",  // poison
    ".+.+-..+.0.-+...+.",  // ground
    "...-+.+....+-...-.",  // flying
    "......++..-....0-.",  // psychic
    ".-..+.--.-+..-.+--",  // bug
    ".+...+-.-+.+....-.",  // rock
    "0.........+..+.-..",  // ghost
    "..............+.-0",  // dragon
    "......-...+..+.-.-",  // dark
    ".---.+......+...-+",  // steel
    ".-....+-......++-.",  // fairy
};

// The attacking type first.
using Matches = EnumArray<Type, EnumArray<Type, Match, TYPE_COUNT + 1>, TYPE_COUNT + 1>;

// For example, row 1 (fire) has + in column 4 (grass), so fire is strong against grass; row 0
// (normal) has 0 in column 13 (ghost), so it has no effect. The entries of Type::none are not set
// here and keep their initial value.
constexpr Matches read_chart() {
  Matches all;
  for (int a = 0; a < TYPE_COUNT; ++a)
    for (int d = 0; d < TYPE_COUNT; ++d) {
      char c = CHART[a][size_t(d)];
      all[Type(a)][Type(d)] = c == '+'   ? Match::strong
                              : c == '-' ? Match::weak
                              : c == '0' ? Match::useless
                                         : Match::neutral;
    }
  return all;
}

constexpr Matches MATCHES = read_chart();

}  // namespace

std::string_view name_of(Type type) {
  return TYPES[type].name;
}
Colour colour_of(Type type) {
  return TYPES[type].colour;
}

// Compares the id with that of each real type in turn. Type::none is left out of the search, so it
// can't be named in a data file.
std::optional<Type> find_type(std::string_view id) {
  for (int i = 0; i < TYPE_COUNT; ++i)
    if (id_of(Type(i)) == id) return Type(i);
  return {};
}

// The order of the arguments matters: normal against ghost is useless, but the other way round is
// a separate entry.
Match match(Type attacking, Type defending) {
  return MATCHES[attacking][defending];
}
