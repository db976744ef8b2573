#pragma once

// What stands on the endless land: trees and rocks, and what is worth a detour: chests, springs,
// altars, traps.

#include <string_view>

#include "engine/maths.h"

enum class PropKind : uint8_t { tree, rock, chest, spring, altar, trap };
// Big ones open slowly; the last two are traps that look like chests, one of them badly.
enum class Chest : uint8_t { plain, big, paid, trap, trapv };
enum class Trap : uint8_t { poison, ice, fire, freeze, shock, sleep, confuse };  // `ice` is sticky
constexpr int TRAP_COUNT = 7;

// What an altar lends for a while.
enum class Power : uint8_t { fury, haste, aegis, frenzy };
constexpr int POWER_COUNT = 4;
struct PowerRow {
  Power power;
  std::string_view id, name, description;
  Colour colour;
};
const PowerRow& row_of(Power power);
std::string_view id_of(Trap trap);

struct Prop {
  Vec2 at{};  // of its foot
  PropKind kind = PropKind::tree;
  Chest chest = Chest::plain;
  Trap trap = Trap::poison;
  Power power = Power::fury;
  bool legend = false;  // an altar that calls a legendary creature
  bool used = false;    // opened, drained, spent or triggered
  float radius = 15;
  float look = 0.5f;  // [0, 1): which picture, and where its movement begins
  float charge = 0;   // seconds that someone stood there; a spring's health that is left
  float leaving = 0;  // seconds until it is gone, 0 while it stays
  float fade = 0;     // the last of them, in which it fades

  bool is_solid() const { return kind == PropKind::tree || kind == PropKind::rock; }
  // Something to be found, not scenery.
  bool is_special() const { return !is_solid(); }
};
constexpr float SPRING_HEALTH = 120;
constexpr float CHEST_HOLD = 3.5f, LEGEND_HOLD = 4;  // seconds until it opens, until it calls

Colour colour_of(const Prop& altar);
