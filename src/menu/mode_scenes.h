#pragma once

// What happens in the small scenes that show the ways to play: who is there, how they move, who
// strikes whom, and what stands or is written there besides.

#include <vector>

#include "menu/play_entries.h"
#include "stage/creature.h"

// How it moves around its place.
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

// One throws something at another, again and again.
struct Duel {
  int from = 0, to = 0;           // in the cast
  float first = 0.5f, every = 2;  // seconds
  bool fells = false;             // the other one is gone then
};
constexpr float FLIES = 0.5f;  // seconds

struct Scene {
  std::vector<Actor> cast;
  std::vector<Duel> duels;
};

// Where a scene takes place: the middle of its box, which shows more of the land at both sides.
struct Stage {
  Vec2 size;                     // of the box, in units
  float pixel = 3;               // units for each pixel of the ground
  Rect middle;                   // where all happens that matters
  float t = 0;                   // seconds since it began
  float base = 0, per_unit = 1;  // world pixels at its upper edge, and for each unit
  int actors = 0;

  Vec2 at(Vec2 share) const { return middle.at() + Vec2{share.x * middle.w, share.y * middle.h}; }
  Vec2 snap(Vec2 at) const;                                   // to whole pixels of the ground
  float depth(float y) const { return base + y * per_unit; }  // of a foot, among the creatures
};
Stage stage_of(PlayEntry entry, Vec2 size, float pixel, float t);

struct SceneRow {
  int (*land)();
  Scene (*cast)();
  // Things among the creatures, and what lies over all; both in units of the box.
  void (*things)(Canvas& canvas, const Stage& stage) = nullptr;
  void (*above)(Canvas& canvas, const Stage& stage) = nullptr;
  float left = 0;  // units at the left edge that it keeps to, where the rest is covered
};
const SceneRow& scene_of(PlayEntry entry);

// From where its feet are at that second, in units.
Vec2 place_of(const Actor& actor, const Stage& stage);
// In the mode with the rifts, all begins anew after so many seconds: it walks into one, and fights
// on the other side.
constexpr float RIFT_ROUND = 8, RIFT_REACHED = 2.6f, RIFT_LEFT = 3.3f, RIFT_FIGHT = 3.9f,
                RIFT_EACH = 1.3f;
