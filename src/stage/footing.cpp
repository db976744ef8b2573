#include "stage/footing.h"

#include "content/enum_set.h"

namespace {

using Set = EnumSet<Type>;

struct LiquidRow {
  Footing footing;
  Set spared;
  Set home = {};
};

// In the order of the liquids, but for none.
constexpr LiquidRow FOR_PLAYERS[] = {
    {{0.72f}, {Type::water, Type::flying}, {Type::water}},
    {{0.85f, 0.5f, 3, 0.035f}, {Type::fire, Type::flying}, {Type::fire}},
    {{0.7f}, {Type::poison, Type::water, Type::flying}, {Type::poison, Type::water}},
    {{0.85f}, {Type::ice, Type::flying}, {Type::ice}},
    {{0.8f, 0.6f, 2, 0.025f}, {Type::poison, Type::steel, Type::flying}, {Type::poison}},
    {{0.9f, 0.8f, 3, 0.03f}, {Type::electric, Type::ground, Type::flying}, {Type::electric}},
};
constexpr LiquidRow FOR_ENEMIES[] = {
    {{0.55f}, {Type::water, Type::flying}},
    {{0.8f, 0.6f, 6, 0.04f}, {Type::fire}},
    {{0.55f}, {Type::poison, Type::water}},
    {},
    {},
    {},
};

bool any_in(const Types& types, const Set& set) {
  return set.has(types[0]) || set.has(types[1]);
}

}  // namespace

Footing player_footing(Liquid liquid, const Types& types) {
  if (liquid == Liquid::none) return {};
  const LiquidRow& row = FOR_PLAYERS[size_t(liquid) - 1];
  Footing footing = any_in(types, row.spared) ? Footing{} : row.footing;
  footing.at_home = any_in(types, row.home);
  if (footing.at_home) footing.speed *= 1.12f;
  return footing;
}

Footing enemy_footing(Liquid liquid, const Types& types) {
  if (liquid == Liquid::none) return {};
  const LiquidRow& row = FOR_ENEMIES[size_t(liquid) - 1];
  return any_in(types, row.spared) ? Footing{} : row.footing;
}
