#pragma once

// A creature as one sees it: where it stands and looks, what it is doing, its shadow, and the white
// flash of a hit.

#include "content/species.h"
#include "engine/canvas.h"
#include "engine/maths.h"
#include "stage/pixel_shapes.h"

struct Creature {
  const Species* species = nullptr;
  bool alternate = false;  // in its other colours
  float size = 1;
  Vec2 stretch{1, 1};  // of its picture, for a while
  Vec2 at;             // its foot, in world pixels

  // What follows from the species.
  float radius = 12;       // of the body when others run into it
  float body_height = 40;  // texts, bars and effects stand on it
  float shadow = 16;

  Clip clip = Clip::idle;
  Clip base = Clip::idle;  // what it goes back to after a single movement
  bool once = false;       // a single movement is running
  bool held = false;       // and stays on its last frame
  int frame = 0;
  float ticks = 0;  // sixtieths of a second spent in the frame
  float pace = 1;
  int facing = 0;  // eighths of a turn from "towards the viewer", against the clock

  // Who attacks while it walks goes on walking, and only leans into the blow.
  float gait = 0;  // sixtieths of a second into the round of its steps
  float gait_pace = 1;
  Vec2 strikes = {};  // the way of the attack, 1 long

  float flash = 0;     // 1: white
  float fade = -1;     // seconds until it is gone; negative: it stays
  float bob = 0;       // its own clock, for hovering
  float lift = 0;      // pixels above the ground, in a leap
  bool active = true;  // false: it stands still as if frozen
  Colour tint;
  Colour dye{1, 1, 1, 0};  // what its green coat has become: see dye.h
  float wading = 0;        // into a lake: 0 at the shore, 1 where it is deep
  Colour foam;             // of that lake
  Colour pool = SHADOW;    // around its foot; on dark ground a pale light
  Colour rim{1, 1, 1, 0};  // a line around it, where it would be lost otherwise …
  bool framed = false;     // … and a dark one around that, for grounds as pale as the line
  bool half_rim = false;   // the line runs only where light falls, so that those of many don't join
  bool hat = false;        // a witch's, from Halloween
  float stride = 0;        // pixels a second that its legs make

  bool gone() const { return fade == 0; }
  bool has(Clip which) const { return sheet(which).frames > 0; }
  const Sheet& sheet(Clip clip) const;
  Vec2 body() const { return at - Vec2{0, body_height / 2}; }
  Vec2 head(float above = 0) const { return at - Vec2{0, body_height + above}; }
};

// Its radius stays as it is.
void stretch(Creature& creature, Vec2 by);
// The size nearest to the wished one in which its pixels are as large as the ground's, or else a
// whole number of them wide.
float painted_size(const Species& species, float wished);
Creature make_creature(const Species& species, float size = 1, bool alternate = false);
// Another species takes its place, in the same size.
void become(Creature& creature, const Species& species, bool alternate = false);

int facing_of(float angle);
void face(Creature& creature, float angle);
// What it does until told otherwise. A single movement that is running ends first.
void keep_doing(Creature& creature, Clip clip, float pace = 1);
// It wants to walk or not, and has really come so many pixels. Legs don't run on the spot.
void move_legs(Creature& creature, bool walks, float came, float dt);
// A single movement. It doesn't break off another in its first two thirds, unless it is to be held.
void do_once(Creature& creature, Clip clip, float pace = 1, bool hold = false);
// An attack toward `angle` that is over before the move can be used again.
void do_attack(Creature& creature, Clip clip, float cooldown, float angle);
bool lies_still(const Creature& creature);  // it has fallen, or does something else
float progress(const Creature& creature);   // of the present movement, 0 to 1
bool strikes_in_stride(const Creature& creature);

void step_creature(Creature& creature, float dt);

// What of which picture shows it just now, looking into one of the eight directions.
struct CreatureFrame {
  const Picture* picture = nullptr;  // none while it is being read
  Rect part;
  Vec2 foot;          // in the part
  float painted = 1;  // times its usual size: bosses and giants have pictures of their own
  float scale = 1;    // pixels of the ground that each of its pixels is wide, before stretching
};
CreatureFrame frame_of(const Creature& creature, int facing);

Rect extent(const Creature& creature);  // of its picture, from its foot upwards

// Wings carry it over what others wade through.
float height_above_ground(const Creature& creature);  // world pixels
int sunk_pixels(const Creature& creature);            // of its picture, hidden by a liquid

void draw_creature(Canvas& canvas, const Creature& creature);
bool has_come(const Creature& creature);    // its pictures are here; asking brings them
bool is_here(const Species& species);       // on a page: it has been fetched
bool is_coming(const Species& species);     // … or is on its way
bool out_of_reach(const Species& species);  // a page without a network can't bring them
void want_pictures(const Species& species, bool alternate = false);  // shortly before it appears
