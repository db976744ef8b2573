#pragma once

// The framework of super moves: each has an update function that is called every frame, and a row
// of balance numbers in super_specs.cpp.

#include <vector>

#include "run/player/player.h"
#include "run/powers/super_might.h"
#include "stage/pixel_pen.h"

struct SuperUse;

struct SuperSpec {
  Type type;
  float duration = 3;     // seconds
  float reach = 500;      // pixels: the maximum distance of targets
  Smash blow, last;       // its repeated hits, and the final one
  float max_healing = 0;  // share of the player's full health
  void (*play)(Run& run, SuperUse& use);
  // Seconds since it began, and the ground's pixels.
  void (*draw)(const PixelPen& pen, const Run& run, const SuperUse& use);
};
const SuperSpec& super_spec_of(Type type);

// An object created by a super move: a flame, an insect, a pool, a crack in the ground.
struct SuperObject {
  Vec2 at = {}, from = {}, to = {};
  Handle<Enemy> enemy = {};  // the enemy that it holds or hunts
  float angle = 0;
  float starts = 0, ends = 0;  // seconds since the super move began
  float next = 0;              // time of its next hit, or of a flame's departure
  int look = 0;                // random seed for its look, or its variant
  int chain = 0, link = 0;     // of a bolt, which strikes only once
  bool struck = false;
};

struct SuperUse {
  const SuperSpec* spec = nullptr;
  Might might;
  Vec2 centre;              // where the player stood
  float t = 0, before = 0;  // seconds since it began: now, and a frame ago
  enum Motion : uint8_t { walking, carried, aloft } motion = walking;  // of the player

  std::vector<SuperObject> objects = {};
  Handle<Enemy> victim = {};              // the enemy that the player lands on
  Vec2 leap_from = {}, destination = {};  // of the player's leap or rush
  Struck struck = {};
  HitCooldowns cooldowns = {};
  Vec2 rush_way = {};
  float rush_speed = 0;  // pixels a second
  float rush_left = 0;   // pixels
  float healed = 0;      // of full health

  bool passes(float moment) const { return before < moment && moment <= t; }
  bool every(float seconds) const { return int(t / seconds) > int(before / seconds); }
  float dt() const { return t - before; }
  SuperObject& add(const SuperObject& object) { return objects.emplace_back(object); }
};

// Helpers shared by several super moves. The position of one of the ten enemies nearest to the
// centre, or a random one around it if there are none.
Vec2 some_target(Run& run, const SuperUse& use, float reach);
void heal_part(Run& run, float share);  // of full health
void tell_healed(Run& run, float share);

// Sets the layer: on the ground, among the creatures, or above them.
void lie_on_ground(const PixelPen& pen);
void stand_at(const PixelPen& pen, float foot);
void fly_over(const PixelPen& pen);
