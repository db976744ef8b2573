#pragma once

// Props on the endless map: trees and rocks, and interactive ones: chests, springs, altars, traps.

#include <string_view>

#include "engine/maths.h"

enum class PropKind : uint8_t { tree, rock, chest, spring, altar, trap };
// Big ones open slowly. The last two are fake chests, of which `obvious_trap` is easy to recognise.
enum class Chest : uint8_t { plain, big, paid, trap, obvious_trap };
enum class Trap : uint8_t { poison, sticky, fire, freeze, shock, sleep, confuse };
constexpr int TRAP_COUNT = 7;

// The temporary power that an altar gives.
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
  float look = 0.5f;  // [0, 1): picks its picture and the start of its animation
  float charge = 0;   // seconds the player has stood there; for a spring, the health left in it
  float leaving = 0;  // seconds until it despawns, 0 while it stays
  float fade = 0;     // the last seconds of `leaving`, in which it fades out

  bool is_solid() const { return kind == PropKind::tree || kind == PropKind::rock; }
  // Interactive, not just scenery.
  bool is_special() const { return !is_solid(); }
};
constexpr float SPRING_HEALTH = 120;
// Seconds of standing still until it opens, or calls the legendary creature.
constexpr float CHEST_HOLD_SECONDS = 3.5f, LEGEND_HOLD_SECONDS = 4;

Colour colour_of(const Prop& altar);
