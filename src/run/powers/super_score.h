#pragma once

// Each super move is played from a score: a function that is asked in every frame and says what
// happens at which moment. Its numbers stand in one table, in super_scores.cpp.

#include <vector>

#include "run/player/player.h"
#include "run/powers/super_might.h"
#include "stage/pixel_pen.h"

struct SuperUse;

struct SuperScore {
  Type type;
  float lasts = 3;    // seconds
  float reach = 500;  // pixels: nobody farther away is looked for
  Smash blow, last;   // its many blows, and the one that ends it
  float heals = 0;    // of the player's full health, at most
  void (*play)(Run& run, SuperUse& use);
  // Seconds since it began, and the ground's pixels.
  void (*draw)(const PixelPen& pen, const Run& run, const SuperUse& use);
};
const SuperScore& score_of(Type type);

// A thing that a super move puts into the world: a flame, an insect, a pool, a crack in the ground.
struct Prodigy {
  Vec2 at = {}, from = {}, to = {};
  Handle<Enemy> enemy = {};  // whom it holds or hunts
  float angle = 0;
  float starts = 0, ends = 0;  // seconds since the super move began
  float next = 0;              // when it strikes again
  int look = 0;                // no two are alike
};

struct SuperUse {
  const SuperScore* score = nullptr;
  Might might;
  Vec2 centre;              // where the player stood
  float t = 0, before = 0;  // seconds since it began: now, and a frame ago
  enum Steps : uint8_t { own, carried, aloft } steps = own;  // of the player

  std::vector<Prodigy> things = {};
  Handle<Enemy> victim = {};           // on whom the player itself falls
  Vec2 leaps_from = {}, goes_to = {};  // the player, in a leap or a rush
  Struck struck = {};
  Vec2 rush_way = {};    // the player rushes there …
  float rush_speed = 0;  // … so fast …
  float rush_left = 0;   // … for so many pixels
  float healed = 0;      // of full health

  bool passes(float moment) const { return before < moment && moment <= t; }
  bool every(float seconds) const { return int(t / seconds) > int(before / seconds); }
  float dt() const { return t - before; }
  Prodigy& add(const Prodigy& thing) { return things.emplace_back(thing); }
};

// Words that several scores share.
// Where one of the ten nearest to the centre stands, or anywhere around it when nobody is there.
Vec2 some_target(Run& run, const SuperUse& use, float reach);
void heal_part(Run& run, float share);  // of full health
void tell_healed(Run& run, float share);

// Where they paint: on the ground, among those who stand there, or over them all.
void lie_on_ground(const PixelPen& pen);
void stand_at(const PixelPen& pen, float foot);
void fly_over(const PixelPen& pen);
