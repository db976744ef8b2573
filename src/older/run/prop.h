#pragma once

// Props on the grass: trees, rocks, plants, chests, springs, altars and traps.

#include "engine/maths.h"
#include "stage/prop.h"

namespace older {

enum class PropKind : uint8_t { tree, rock, chest, spring, altar, trap, tuft, bush, pebble };
enum class TrapKind : uint8_t { bomb, poison, fire, ice, bolt };
constexpr int TRAP_KINDS = 5;
constexpr float CHEST_FADE_SECONDS = 0.5f, TRAP_FADE_SECONDS = 0.35f;  // once they were used

struct Prop {
  PropKind kind = PropKind::tree;
  Vec2 at;  // of its foot
  float radius = 15;
  float look = 0.5f;  // [0, 1): which picture, and where its movement begins
  Power power = Power::fury;
  TrapKind trap_kind = TrapKind::bomb;
  float health = 120;  // health that a spring can still give
  bool used = false;   // it was used: opened, drained or triggered
  float fade = -1;     // seconds until it despawns; negative for never

  bool is_solid() const { return kind == PropKind::tree || kind == PropKind::rock; }
  bool is_plant() const { return kind >= PropKind::tuft; }  // or a pebble: only decoration
  float opacity() const {
    return fade < 0 ? 1 : fade / (kind == PropKind::chest ? CHEST_FADE_SECONDS : TRAP_FADE_SECONDS);
  }
};

}  // namespace older
