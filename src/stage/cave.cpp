/*
 * Furnishes the hall of an elemental cave and draws its entrance on the map. make_cave returns a
 * Room whose altar waits with an unlit beacon; is_on_altar tells whether a point is close enough
 * to it, and light_altar and spend_altar then change its tint and beacon. These two find the altar
 * as the first piece of furniture and the first beacon, so that order must be kept. The drawing
 * functions keep no state of the cave: the caller passes whether it is spent.
 */
#include "stage/cave.h"

#include <string>

#include "content/enum_array.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

constexpr Vec2 HALF_SIZE{420, 330};
// The opening is centred on x = 0, so it is 212 wide, and the walls on both sides begin where it
// ends.
constexpr float GATE_HALF_WIDTH = 106, GATE_DEPTH = 30;
constexpr Vec2 ALTAR{0, -240};
// Shared by the beacon and is_on_altar, so that the marked circle is also the one that counts.
constexpr float ALTAR_RADIUS = 46;
// In the painting's pixels: the centre of the room, and the first row of the lower wall.
constexpr Vec2 PAINTING_MIDDLE{272, 218};
constexpr float FRONT_ROW = 330;

// Tints of the altar, which is the room's first piece of furniture and has its only lamp.
constexpr Colour ALTAR_WAITING{0.7f, 0.7f, 0.78f}, ALTAR_AWAKE{1.2f, 1.2f, 1.2f},
    ALTAR_SPENT{0.6f, 0.6f, 0.66f};

constexpr Colour LANTERN{1.35f, 1.16f, 0.88f}, DAYLIGHT{1.6f, 1.55f, 1.3f};

PictureId file(const std::string& name) {
  return picture_id("assets/world/cave/" + name + ".png");
}

using TypePictures = EnumArray<Type, PictureId, TYPE_COUNT>;
TypePictures one_of_each(const std::string& path) {
  TypePictures all;
  for (int i = 0; i < TYPE_COUNT; ++i)
    all[Type(i)] = picture_id(path + std::string(id_of(Type(i))) + ".png");
  return all;
}

// A type without a case of its own gets the dusk floor.
std::string_view floor_of(Type type) {
  switch (type) {
    case Type::ground:
    case Type::rock:
    case Type::fire:
    case Type::fighting:
    case Type::steel:
      return "earth";
    case Type::water:
    case Type::ice:
      return "frost";
    default:
      return "dusk";
  }
}

// Places stones, but not on the path from the entrance to the gate.
void scatter_stones(Room& cave, Random& random) {
  // A place without room costs a try, so a crowded cave may end up with fewer than nine stones,
  // but the loop ends after 80 tries at the latest.
  constexpr int STONE_COUNT = 9, MAX_TRIES = 80;
  constexpr float STONE_RADIUS = 20, PATH_HALF_WIDTH = 130, ENTRY_DISTANCE = 120,
                  STONE_DISTANCE = 90;
  constexpr const char* LOOKS[] = {"spires_0", "spires_1", "boulder_0", "boulder_1"};
  auto has_room = [&](Vec2 at) {
    if (std::abs(at.x) < PATH_HALF_WIDTH && at.y < 40) return false;
    if (distance(at, CAVE_ENTRY) < ENTRY_DISTANCE) return false;
    // Stones placed earlier are in this list too, so they also keep their distance from each
    // other. Pieces with a radius of 0 don't count.
    for (const Furniture& other : cave.furniture)
      if (other.radius > 0 && distance(at, other.middle()) < STONE_DISTANCE) return false;
    return true;
  };
  for (int tries = 0, stones = 0; tries < MAX_TRIES && stones < STONE_COUNT; ++tries) {
    // Braces are evaluated from left to right, so x always takes its random number before y.
    Vec2 at{random.range(-370, 370), random.range(-100, 240)};
    if (!has_room(at)) continue;
    cave.furniture.push_back(
        {file(LOOKS[random.between(0, 3)]), at + Vec2{0, STONE_RADIUS / 2}, STONE_RADIUS, {}});
    ++stones;
  }
}

}  // namespace

Room make_cave(Type type, Colour colour, Random& random) {
  std::string id(id_of(type));
  Room cave;
  cave.half = HALF_SIZE;
  cave.exit_half = 46;
  cave.back.picture = file("hall_" + std::string(floor_of(type)));
  // Puts the painting's middle at the room's origin, from which all positions here are measured.
  // The front picture is moved by the same amount, but starts at its own row.
  cave.back.corner = -PAINTING_MIDDLE * GROUND_SCALE;
  cave.front.picture = file("front");
  cave.front.corner = Vec2{-PAINTING_MIDDLE.x, FRONT_ROW - PAINTING_MIDDLE.y} * GROUND_SCALE;
  cave.shade = {0.74f, 0.71f, 0.84f};
  cave.rocks = {wall_above(cave, -HALF_SIZE.x, -GATE_HALF_WIDTH, CAVE_GATE_Y),
                wall_above(cave, GATE_HALF_WIDTH, HALF_SIZE.x, CAVE_GATE_Y)};
  cave.gate = {.at = {-GATE_HALF_WIDTH, CAVE_GATE_Y - GATE_DEPTH, 2 * GATE_HALF_WIDTH, GATE_DEPTH},
               .bars = file("gate_" + id),
               .frame = file("gate_frame")};
  // The altar must stay first, for light_altar and spend_altar.
  cave.furniture = {{file("altar_" + id), ALTAR, 20, ALTAR_WAITING},
                    {file("pond"), {-250, 120}, 60, {}},
                    {file("cart"), {285, 70}, 42, {}},
                    {file("crystals_" + id), {-370, -60}, 26, {}},
                    {file("crystals_" + id), {360, 200}, 26, {}},
                    {file("crystals_" + id), {-150, 262}, 26, {}},
                    {file("crystals_" + id), {250, -90}, 26, {}}};
  Colour own = mix(Colour(), colour, 0.6f);
  Colour glow{own.r * 1.3f, own.g * 1.3f, own.b * 1.3f};
  // The daylight comes from y = 440, which is 110 beyond the lower edge of the room.
  cave.lamps = {{{-144, -130}, 330, LANTERN},
                {{144, -130}, 330, LANTERN},
                {{0, HALF_SIZE.y + 110}, 340, DAYLIGHT},
                {ALTAR_STEP, 190, glow}};
  // Finds the crystals by their picture, so one added to the furniture above gets its lamp without
  // further changes.
  for (const Furniture& piece : cave.furniture)
    if (piece.picture == file("crystals_" + id)) cave.lamps.push_back({piece.foot, 130, glow});
  cave.beacons = {{.at = ALTAR_STEP, .radius = ALTAR_RADIUS, .colour = colour, .lit = false}};
  // Must come after the furniture is set, because the stones avoid what is already there.
  scatter_stones(cave, random);
  return cave;
}

// The gate's lower edge is 56 below ALTAR_STEP and the radius is 46, so nobody in front of the
// gate counts as being on the altar.
bool is_on_altar(Vec2 at) {
  return distance(at, ALTAR_STEP) < ALTAR_RADIUS;
}

// Needs a room from make_cave: front() on an empty list is undefined.
void light_altar(Room& cave) {
  cave.furniture.front().tint = ALTAR_AWAKE;
  cave.beacons.front().lit = true;
}

void spend_altar(Room& cave) {
  cave.furniture.front().tint = ALTAR_SPENT;
  cave.beacons.front().lit = false;
}

// Draws on whatever layer the caller has placed the canvas. The pictures are looked up by name
// once, at the first call; while one is null, nothing is drawn.
void draw_cave_rocks(Canvas& canvas, Vec2 at, Type type, bool spent) {
  constexpr Vec2 THRESHOLD{64, 84};  // of the picture's pixels
  static const TypePictures MOUTHS = one_of_each("assets/world/cave/mouth_");
  Look look;
  if (spent) look.tint = {0.55f, 0.55f, 0.55f};
  if (const Picture* mouth = picture(MOUTHS[type]))
    canvas.picture(*mouth, on_ground_pixel(at), THRESHOLD, GROUND_SCALE, 0, look);
}

void draw_cave_mouth(Canvas& canvas, Vec2 at, Type type, Colour colour, float time, bool spent) {
  constexpr Vec2 SIGN_OFFSET{0, -50};
  static const TypePictures SIGNS = one_of_each("assets/ui/types/");
  // Swings between -1 and 1, so the pool's radius goes from 72 to 84, and the sign moves up and
  // down by 4 in time with it.
  float beat = std::sin(3 * time);
  if (!spent) {
    canvas.place({0, LAYER_MARKS});
    draw_pool(canvas, at + Vec2{0, 6}, 78 + 6 * beat, colour.alpha(0.25f));
    draw_ripple(canvas, at + Vec2{0, 6}, 70 + 4 * beat, colour.alpha(0.6f), Ripple::whole);
  }
  // The glow was placed on the layer for marks; the rocks and the sign need the world's layer,
  // with a depth that sorts them among the creatures.
  canvas.place({0, LAYER_WORLD, at.y - CAVE_MOUTH_DEPTH});
  draw_cave_rocks(canvas, at, type, spent);
  // A spent cave shows only its darkened rocks, without glow or sign.
  if (spent) return;
  draw_pixel_disc(canvas, at + SIGN_OFFSET, 34 + 4 * beat, colour.alpha(0.2f));
  if (const Picture* sign = picture(SIGNS[type]))
    canvas.picture(*sign, on_ground_pixel(at + SIGN_OFFSET - Vec2{0, 4 * beat}),
                   Vec2{float(sign->w()), float(sign->h())} / 2, GROUND_SCALE);
}
