#pragma once

// Descriptions of the game mode previews: their actors, movements, attacks and props.

#include <vector>

#include "menu/play_entries.h"
#include "stage/creature.h"

// How an actor moves around its position.
enum class Motion : uint8_t { still, hops, sways, climbs, circles, enters_rift, waits_in_rift };

struct Actor {
  Creature body;
  Motion motion = Motion::still;
  Vec2 anchor;  // of its feet, in shares of the stage
  float phase = 0;
  float pace = 1;
  bool is_player = false;
  PictureId hat = NO_PICTURE;
  bool shown = true;
};

// One actor repeatedly shoots at another.
struct Duel {
  int from = 0, to = 0;              // in the cast
  float first = 0.5f, interval = 2;  // seconds
  bool is_fatal = false;             // the target is defeated
};
constexpr float FLIGHT_SECONDS = 0.5f;

struct Scene {
  std::vector<Actor> cast;
  std::vector<Duel> duels;
};

// The area of a scene: the middle of its control, which shows more of the world at both sides.
struct Stage {
  Vec2 size;                     // of the box, in units
  float pixel = 3;               // units for each pixel of the ground
  Rect middle;                   // the part that is always visible
  float t = 0;                   // seconds since it began
  float base = 0, per_unit = 1;  // world pixels at its upper edge, and for each unit
  int actors = 0;

  Vec2 at(Vec2 share) const { return middle.at() + Vec2{share.x * middle.w, share.y * middle.h}; }
  Vec2 snap(Vec2 at) const;  // to whole pixels of the ground
  // Sort depth of a foot among the creatures.
  float depth(float y) const { return base + y * per_unit; }
};
Stage stage_of(PlayEntry entry, Vec2 size, float pixel, float t);

struct SceneRow {
  int (*biome)();
  Scene (*cast)();
  // Draws props among the creatures, and things on top of everything; both in units of the control.
  void (*things)(Canvas& canvas, const Stage& stage) = nullptr;
  void (*above)(Canvas& canvas, const Stage& stage) = nullptr;
  float left = 0;  // width in units at the left edge, if the rest is covered
};
const SceneRow& scene_of(PlayEntry entry);

// The position of its feet at the stage's time, in units.
Vec2 place_of(const Actor& actor, const Stage& stage);
// Timing of the rift race scene, which loops: the creature enters a rift, and fights on the other
// side.
constexpr float RIFT_LOOP_SECONDS = 8, RIFT_REACHED_AT = 2.6f, RIFT_ENTERED_AT = 3.3f,
                RIFT_FIGHT_AT = 3.9f, RIFT_SHOT_INTERVAL = 1.3f;
