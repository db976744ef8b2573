/*
 * Looks up how wading through a liquid changes a creature's speed and what damage it does. Players
 * and enemies have a table each, with a row for each liquid; the lookup picks the row, then drops
 * its effects if either of the creature's types is spared. Players can also be at home in a
 * liquid, which makes them faster.
 */
#include "stage/footing.h"

#include "content/enum_array.h"
#include "content/enum_set.h"

namespace {

using Set = EnumSet<Type>;

struct LiquidRow {
  Liquid liquid;
  Footing footing = {};
  Set spared = {};
  Set home = {};
};

// `spark` has to stay the last liquid, since it sizes both tables.
constexpr int LIQUIDS = int(Liquid::spark) + 1;
constexpr EnumArray<Liquid, LiquidRow, LIQUIDS> FOR_PLAYERS = {{
    {Liquid::none},
    {Liquid::water, {0.72f}, {Type::water, Type::flying}, {Type::water}},
    {Liquid::lava, {0.85f, 0.5f, 3, 0.035f}, {Type::fire, Type::flying}, {Type::fire}},
    {Liquid::swamp, {0.7f}, {Type::poison, Type::water, Type::flying}, {Type::poison, Type::water}},
    {Liquid::ice, {0.85f}, {Type::ice, Type::flying}, {Type::ice}},
    {Liquid::poison,
     {0.8f, 0.6f, 2, 0.025f},
     {Type::poison, Type::steel, Type::flying},
     {Type::poison}},
    {Liquid::spark,
     {0.9f, 0.8f, 3, 0.03f},
     {Type::electric, Type::ground, Type::flying},
     {Type::electric}},
}};
static_assert(in_order(FOR_PLAYERS, &LiquidRow::liquid));
constexpr EnumArray<Liquid, LiquidRow, LIQUIDS> FOR_ENEMIES = {{
    {Liquid::none},
    {Liquid::water, {0.55f}, {Type::water, Type::flying}},
    {Liquid::lava, {0.8f, 0.6f, 6, 0.04f}, {Type::fire}},
    {Liquid::swamp, {0.55f}, {Type::poison, Type::water}},
    {Liquid::ice},
    {Liquid::poison},
    {Liquid::spark},
}};
static_assert(in_order(FOR_ENEMIES, &LiquidRow::liquid));

// No set here lists `none`, so a missing second type matches nothing.
bool any_in(const Types& types, const Set& set) {
  return set.has(types[0]) || set.has(types[1]);
}

}  // namespace

Footing player_footing(Liquid liquid, const Types& types) {
  if (liquid == Liquid::none) return {};
  const LiquidRow& row = FOR_PLAYERS[liquid];
  Footing footing = any_in(types, row.spared) ? Footing{} : row.footing;
  footing.at_home = any_in(types, row.home);
  // Each home type is also spared in its row, so the bonus starts from speed 1: a water type in
  // water gets 1 * 1.12 = 1.12.
  if (footing.at_home) footing.speed *= 1.12f;
  return footing;
}

Footing enemy_footing(Liquid liquid, const Types& types) {
  if (liquid == Liquid::none) return {};
  const LiquidRow& row = FOR_ENEMIES[liquid];
  return any_in(types, row.spared) ? Footing{} : row.footing;
}
