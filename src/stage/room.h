#pragma once

// A room that one walks through: walls, things to walk behind, lamps, perhaps a gate, and a way out
// in the wall below. Caves and laboratories are rooms. The middle of each is 0, 0.

#include <memory>
#include <optional>
#include <vector>

#include "stage/creature.h"

struct Furniture {
  PictureId picture = NO_PICTURE;
  Vec2 foot;
  float radius = 0;  // nobody gets so near to its middle, which lies half of that above its foot
  Colour tint;

  Vec2 middle() const { return foot - Vec2{0, radius / 2}; }
};

struct Lamp {
  Vec2 at;
  float radius;
  Colour colour;  // of what it shines on; white changes nothing
};

// It calls for whoever steps there: an altar, an open door, a paper to read.
struct Beacon {
  Vec2 at;
  float radius = 0;
  Colour colour;
  bool lit = true;
  PictureId picture = NO_PICTURE;  // floats over it
};

// Bars that rise into their frame.
struct Gate {
  Rect at;  // what they close
  PictureId bars = NO_PICTURE, frame = NO_PICTURE;
  bool opens = false;
  float open = 0;   // 0 to 1
  float shake = 0;  // while it starts to move

  static constexpr float PASSABLE = 0.9f;
};

// A pixel is as large as one of the ground.
struct Painting {
  PictureId picture = NO_PICTURE;
  Vec2 corner;
  struct Lit {  // as the lamps show it
    Pixels pixels;
    int rows = 0;  // that are done
    Picture picture;
  };
  std::unique_ptr<Lit> lit = std::make_unique<Lit>();
};

struct Room {
  Vec2 half;            // of its floor, as far as the walls
  float exit_half = 0;  // of the way out

  Painting back, front;  // floor and walls; the wall below, which hides who stands behind it
  Colour shade;          // of what no lamp shines on

  std::vector<Rect> rocks;  // what juts into it
  std::vector<Furniture> furniture;
  std::vector<Lamp> lamps;
  std::vector<Beacon> beacons;
  std::optional<Gate> gate;
  float time = 0;
};

// For `rocks`: all above that line, from one side to another. It goes on beyond the room, so that
// nobody is pushed out there.
Rect wall_above(const Room& room, float left, float right, float line);

void step_room(Room& room, float dt);
void open_gate(Room& room);
bool is_at_exit(const Room& room, Vec2 at);

// Where a body ends up that wants to go there. It slides along walls and furniture.
Vec2 walk(const Room& room, Vec2 from, Vec2 by, float radius);
Vec2 collide(const Room& room, Vec2 at, float radius);      // pushed out of all that is solid
Vec2 keep_within(const Room& room, Vec2 at, float radius);  // only by the walls and the gate
bool is_blocked(const Room& room, Vec2 at, float radius);
Vec2 free_spot(const Room& room, Vec2 near, float radius);
bool wall_between(const Room& room, Vec2 from, Vec2 to);  // also a gate; furniture stops no shots

void draw_room(Canvas& canvas, const Room& room, const Rect& view);
// Does a little of the work ahead: once a frame for a place that someone may soon enter.
void prepare(const Room& room);
// The lamps shine on it as well.
void light_up(Creature& creature, const Room& room);
// Whoever is drawn over everything shines through what it stands behind.
void draw_furniture_before(Canvas& canvas, const Room& room, const Creature& creature);
