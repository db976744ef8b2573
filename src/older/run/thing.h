#pragma once

// What stands on the grass: trees and rocks, plants, and what is worth a detour.

#include <array>

#include "engine/canvas.h"
#include "stage/prop.h"

namespace older {

enum class ThingKind : uint8_t { tree, rock, chest, spring, altar, trap, tuft, bush, pebble };
enum class Snare : uint8_t { bomb, poison, fire, ice, bolt };  // kinds of traps

struct Thing {
  ThingKind kind = ThingKind::tree;
  Vec2 at;  // of its foot
  float radius = 15;
  float look = 0.5f;  // [0, 1): which picture, and where its movement begins
  Power power = Power::fury;
  Snare snare = Snare::bomb;
  float health = 120;  // that a spring still gives
  bool used = false;   // opened, drained, spent or gone off
  float fade = -1;     // seconds until it is gone; negative: it stays

  bool is_solid() const { return kind == ThingKind::tree || kind == ThingKind::rock; }
};

constexpr float FADES = 0.35f;  // seconds in which it becomes transparent

void draw_thing(Canvas& canvas, const Thing& thing, float time);

// Three world pixels for each of its own, standing on its foot or lying around its middle.
constexpr float PICTURE_SCALE = 3;
bool draw_on_foot(Canvas& canvas, PictureId id, Vec2 foot, float alpha = 1);
bool draw_flat(Canvas& canvas, PictureId id, Vec2 middle, float alpha = 1);

}  // namespace older
