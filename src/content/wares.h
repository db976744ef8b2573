#pragma once

// Wares of the travelling merchant, which help for the rest of a run. There are six merchants in
// different colours with different wares.

#include <string_view>
#include <vector>

#include "engine/maths.h"

// clang-format off
enum class Ware : uint8_t {
  fortune, sprout, thornscarf, opener, canteen, magnetite, notebook,
  afterimage, ribbon, gustback, veil, tailwind, shellplate, swiftboots,
  mystic, hexing, echo, binding, expandlens, sandglass,
  ember, executioner, berserk, shatter, drum, dragonfire, warhorn, bloodstone,
  royal, tmap, seal, dice, crown, coinpurse, luckycharm,
  chrono, infinity, mirror, starfall, aurora, comet
};
// clang-format on
constexpr int WARE_COUNT = int(Ware::comet) + 1;

enum class Merchant : uint8_t { green, blue, purple, red, gold, shiny };
constexpr int MERCHANT_COUNT = int(Merchant::shiny) + 1;

struct MerchantRow {
  Merchant merchant;
  std::string_view id, name;  // the name to be translated
  Colour colour;              // accent colour
  Colour coat;                // replaces the green of its sprite
  float weight;               // relative frequency; the last one has a separate chance
};
const MerchantRow& row_of(Merchant merchant);

// Its purpose, which decides the colour of its card.
enum class WareKind : uint8_t { damage, defence, healing, status, money, special, none };

struct WareRow {
  Ware ware;
  std::string_view id, name;
  Merchant seller;
  int price, most;  // how many of it a run can have
  WareKind kind;
  std::string_view description;
  float each = 0;  // share that every copy adds
};
const WareRow& row_of(Ware ware);
Colour colour_of(Ware ware);
