#pragma once

// Interiors such as caves and laboratories: walls, furniture with collision, lamps, perhaps a gate,
// and an exit in the lower wall. The centre of each is 0, 0.

#include <memory>
#include <optional>
#include <vector>

#include "stage/creature.h"

struct Furniture {
  PictureId picture = NO_PICTURE;
  Vec2 foot;
  float radius = 0;  // for collisions; the centre lies half of it above the foot
  Colour tint;

  Vec2 middle() const { return foot - Vec2{0, radius / 2}; }
};

struct Lamp {
  Vec2 at;
  float radius;
  Colour colour;  // of its light; white changes nothing
};

// A marker over something to use: an altar, an open door, a paper to read.
struct Beacon {
  Vec2 at;
  float radius = 0;
  Colour colour;
  bool lit = true;
  PictureId picture = NO_PICTURE;  // floats over it
};

// Bars that rise into their frame.
struct Gate {
  Rect at;  // the area it blocks
  PictureId bars = NO_PICTURE, frame = NO_PICTURE;
  bool opens = false;
  float open = 0;   // 0 to 1
  float shake = 0;  // while it starts to move

  static constexpr float PASSABLE = 0.9f;
};

// Its pixels are as large as the ground's.
struct Painting {
  PictureId picture = NO_PICTURE;
  Vec2 corner;
  struct Lit {  // with the light of the lamps applied
    Pixels pixels;
    int rows = 0;  // that are lit already
    Picture picture;
  };
  std::unique_ptr<Lit> lit = std::make_unique<Lit>();
};

struct Room {
  Vec2 half;            // of its floor, as far as the walls
  float exit_half = 0;  // of the way out

  Painting back, front;  // floor and walls; the lower wall, which hides creatures behind it
  Colour shade;          // of what no lamp shines on

  std::vector<Rect> rocks;  // what juts into it
  std::vector<Furniture> furniture;
  std::vector<Lamp> lamps;
  std::vector<Beacon> beacons;
  std::optional<Gate> gate;
  float time = 0;
};

// For `rocks`: all above that line, from one side to another. It extends beyond the room, so that
// nothing is pushed out on that side.
Rect wall_above(const Room& room, float left, float right, float line);

void step_room(Room& room, float dt);
void open_gate(Room& room);
bool is_at_exit(const Room& room, Vec2 at);

// Moves a body with collision: it slides along walls and furniture.
Vec2 walk(const Room& room, Vec2 from, Vec2 by, float radius);
Vec2 collide(const Room& room, Vec2 at, float radius);      // pushed out of everything solid
Vec2 keep_within(const Room& room, Vec2 at, float radius);  // only by the walls and the gate
bool is_blocked(const Room& room, Vec2 at, float radius);
Vec2 free_spot(const Room& room, Vec2 near, float radius);
bool wall_between(const Room& room, Vec2 from, Vec2 to);  // also a gate; furniture stops no shots

void draw_room(Canvas& canvas, const Room& room, const Rect& view);
// Prepares the pictures bit by bit: call it once a frame for a room that may soon be entered.
void prepare(const Room& room);
// Applies the light of the lamps to a creature.
void light_up(Creature& creature, const Room& room);
// The player is drawn on top of everything, so furniture in front of it is drawn again,
// translucent.
void draw_furniture_before(Canvas& canvas, const Room& room, const Creature& creature);
