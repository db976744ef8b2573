#pragma once

// What stands on the grass: trees and rocks, plants, and what is worth a detour.

#include "engine/maths.h"
#include "stage/prop.h"

namespace older {

enum class PropKind : uint8_t { tree, rock, chest, spring, altar, trap, tuft, bush, pebble };
enum class TrapKind : uint8_t { bomb, poison, fire, ice, bolt };
constexpr int TRAP_KINDS = 5;
constexpr float CHEST_FADES = 0.5f, TRAP_FADES = 0.35f;  // seconds, once they were used

struct Prop {
  PropKind kind = PropKind::tree;
  Vec2 at;  // of its foot
  float radius = 15;
  float look = 0.5f;  // [0, 1): which picture, and where its movement begins
  Power power = Power::fury;
  TrapKind trap_kind = TrapKind::bomb;
  float health = 120;  // that a spring still gives
  bool used = false;   // opened, drained, spent or gone off
  float fade = -1;     // seconds until it is gone; negative: it stays

  bool is_solid() const { return kind == PropKind::tree || kind == PropKind::rock; }
  bool is_plant() const { return kind >= PropKind::tuft; }  // or a pebble: it is only seen
  float opacity() const {
    return fade < 0 ? 1 : fade / (kind == PropKind::chest ? CHEST_FADES : TRAP_FADES);
  }
};

}  // namespace older
