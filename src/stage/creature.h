#pragma once

// The body of a creature: its position, direction, animation and collision radius, its shadow, and
// the white flash of a hit.

#include "content/species.h"
#include "engine/canvas.h"
#include "engine/maths.h"
#include "stage/pixel_shapes.h"

// Which part of its outline is drawn: all of it; only where light falls, so that the outlines of
// many don't join; or without the edges of holes.
enum class RimPart : uint8_t { all, lit, outside };

struct Creature {
  const Species* species = nullptr;
  bool shiny = false;  // in its other colours
  float size = 1;
  Vec2 stretch{1, 1};  // of its picture, for a while
  Vec2 at;             // its foot, in world pixels

  // Derived from the species.
  float radius = 12;       // for collisions
  float body_height = 40;  // where health bars, texts and effects start
  float shadow = 16;

  Clip clip = Clip::idle;
  Clip base = Clip::idle;  // the looped clip that it returns to after a one-shot clip
  bool once = false;       // a one-shot clip is playing
  bool held = false;       // and will stay on its last frame
  int frame = 0;
  float ticks = 0;  // sixtieths of a second spent in the frame
  float pace = 1;
  int facing = 0;  // eighths of a turn from "towards the viewer", against the clock

  // A creature that attacks while walking keeps walking and only leans into the attack.
  float gait = 0;  // sixtieths of a second into the round of its steps
  float gait_pace = 1;
  Vec2 attack_way = {};  // the way of the attack, 1 long

  float flash = 0;     // 1: white
  float fade = -1;     // seconds until it has faded out; negative: it stays
  float bob = 0;       // its own clock, for hovering
  float lift = 0;      // pixels above the ground, in a leap
  bool active = true;  // false: it stands still as if frozen
  Colour tint;
  Colour dye{1, 1, 1, 0};  // what its green coat has become: see dye.h
  float wading = 0;        // into a lake: 0 at the shore, 1 where it is deep
  Colour foam;             // of that lake
  Colour pool = SHADOW;    // around its foot; on dark ground a pale light
  Colour rim{1, 1, 1, 0};  // a line around it, where it would be lost otherwise …
  Colour outer_rim{0, 0};  // … and one around that, for grounds as pale as the line
  RimPart rim_part = RimPart::all;
  bool hat = false;  // a witch's, from Halloween
  float stride = 0;  // pixels a second that its legs make

  bool gone() const { return fade == 0; }
  bool has(Clip which) const { return sheet(which).frames > 0; }
  const Sheet& sheet(Clip clip) const;
  Vec2 body() const { return at - Vec2{0, body_height / 2}; }
  Vec2 head(float above = 0) const { return at - Vec2{0, body_height + above}; }
};

// Doesn't change its collision radius.
void stretch(Creature& creature, Vec2 by);
// The size nearest to `wished` at which its pixels match the ground's, or are a whole multiple of
// them.
float painted_size(const Species& species, float wished);
Creature make_creature(const Species& species, float size = 1, bool shiny = false);
// Another species takes its place, in the same size.
void become(Creature& creature, const Species& species, bool shiny = false);

int facing_of(float angle);
void face(Creature& creature, float angle);
// Sets the looped clip. A one-shot clip that is playing ends first.
void keep_doing(Creature& creature, Clip clip, float pace = 1);
// Animates walking by the distance that it really moved, so that legs don't run on the spot.
void move_legs(Creature& creature, bool walks, float came, float dt);
// Plays a clip once. It doesn't interrupt another one in its first two thirds, unless `hold` is
// set.
void do_once(Creature& creature, Clip clip, float pace = 1, bool hold = false);
// Plays an attack toward `angle`, fast enough to end before the cooldown does.
void do_attack(Creature& creature, Clip clip, float cooldown, float angle);
bool lies_still(const Creature& creature);  // its faint animation has ended
float progress(const Creature& creature);   // of the current clip, 0 to 1
bool strikes_in_stride(const Creature& creature);

void step_creature(Creature& creature, float dt);

// The part of the sprite sheet that currently shows it.
struct CreatureFrame {
  const Picture* picture = nullptr;  // null while it is loading
  PictureId sheet = NO_PICTURE;      // the same in all colours
  Rect part;
  Vec2 foot;          // in the part
  float painted = 1;  // size of the sheet: bosses and giants have larger ones
  float scale = 1;    // pixels of the ground that each of its pixels is wide, before stretching
};
CreatureFrame frame_of(const Creature& creature, int facing);

Rect extent(const Creature& creature);  // of its picture, from its foot upwards

// Flying creatures hover over water.
float height_above_ground(const Creature& creature);  // world pixels
int sunk_pixels(const Creature& creature);            // of its picture, hidden by a liquid

void draw_creature(Canvas& canvas, const Creature& creature);
// On a screen instead of in the world: standing at `foot`, with `pixel` units for each of its
// pixels.
void draw_creature(Canvas& canvas, const Creature& creature, Vec2 foot, float pixel);
bool is_loaded(const Creature& creature);  // its sprites are loaded; asking starts the loading
// Always true and false outside of browsers, see engine/fetch.h.
bool is_downloaded(const Species& species);
bool is_unavailable(const Species& species);
void want_pictures(const Species& species, bool shiny = false);  // preloads its sprites
