#include "stage/cave.h"

#include <string>

#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

constexpr Vec2 HALF{420, 330};
constexpr float GATE_HALF = 106, GATE_DEPTH = 30;
constexpr Vec2 ALTAR{0, -240}, BEFORE_ALTAR{0, -202};
constexpr float ALTAR_RADIUS = 46;
// Of the painting's pixels, the one in the middle of the room, and the first row of the wall below.
constexpr Vec2 MIDDLE{272, 218};
constexpr float FRONT = 330;

constexpr Colour LANTERN{1.35f, 1.16f, 0.88f}, DAYLIGHT{1.6f, 1.55f, 1.3f};

PictureId file(const std::string& name) {
  return picture_id("assets/world/cave/" + name + ".png");
}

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

// Stones lie anywhere but on the way from the entry to the gate.
void scatter_stones(Room& cave, Random& random) {
  constexpr int STONES = 9, TRIES = 80;
  constexpr float RADIUS = 20, WAY = 130, AROUND_ENTRY = 120, APART = 90;
  constexpr const char* LOOKS[] = {"spires_0", "spires_1", "boulder_0", "boulder_1"};
  auto has_room = [&](Vec2 at) {
    if (std::abs(at.x) < WAY && at.y < 40) return false;
    if (distance(at, CAVE_ENTRY) < AROUND_ENTRY) return false;
    for (const Furniture& other : cave.furniture)
      if (other.radius > 0 && distance(at, other.middle()) < APART) return false;
    return true;
  };
  for (int tries = 0, stones = 0; tries < TRIES && stones < STONES; ++tries) {
    Vec2 at{random.range(-370, 370), random.range(-100, 240)};
    if (!has_room(at)) continue;
    cave.furniture.push_back(
        {file(LOOKS[random.between(0, 3)]), at + Vec2{0, RADIUS / 2}, RADIUS, {}});
    ++stones;
  }
}

}  // namespace

Room make_cave(Type type, Random& random) {
  std::string id(id_of(type));
  Room cave;
  cave.half = HALF;
  cave.exit_half = 46;
  cave.back.picture = file("hall_" + std::string(floor_of(type)));
  cave.back.corner = -MIDDLE * GROUND_SCALE;
  cave.front.picture = file("front");
  cave.front.corner = Vec2{-MIDDLE.x, FRONT - MIDDLE.y} * GROUND_SCALE;
  cave.shade = {0.62f, 0.6f, 0.74f};
  float wide = HALF.x - GATE_HALF, high = CAVE_GATE + HALF.y;
  cave.rocks = {{-HALF.x, -HALF.y, wide, high}, {GATE_HALF, -HALF.y, wide, high}};
  cave.gate = {.at = {-GATE_HALF, CAVE_GATE - GATE_DEPTH, 2 * GATE_HALF, GATE_DEPTH},
               .bars = file("gate_" + id),
               .frame = file("gate_frame")};
  cave.furniture = {{file("altar_" + id), ALTAR, 20, {}},
                    {file("pond"), {-250, 120}, 60, {}},
                    {file("cart"), {285, 70}, 42, {}},
                    {file("crystals_" + id), {-370, -60}, 26, {}},
                    {file("crystals_" + id), {360, 200}, 26, {}},
                    {file("crystals_" + id), {-150, 262}, 26, {}},
                    {file("crystals_" + id), {250, -90}, 26, {}}};
  Colour own = mix(Colour(), colour_of(type), 0.6f);
  Colour glow{own.r * 1.3f, own.g * 1.3f, own.b * 1.3f};
  cave.lamps = {{{-144, -130}, 330, LANTERN},
                {{144, -130}, 330, LANTERN},
                {{0, HALF.y + 110}, 340, DAYLIGHT},
                {BEFORE_ALTAR, 190, glow}};
  for (const Furniture& piece : cave.furniture)
    if (piece.picture == file("crystals_" + id)) cave.lamps.push_back({piece.foot, 130, glow});
  scatter_stones(cave, random);
  return cave;
}

bool is_on_altar(Vec2 at) {
  return distance(at, BEFORE_ALTAR) < ALTAR_RADIUS;
}

void draw_altar_light(Canvas& canvas, const Room& cave, Colour colour) {
  float pulse = 0.5f + 0.5f * std::sin(4 * cave.time);
  canvas.place({0, LAYER_FLOOR});
  for (float far : {1.f, 0.7f, 0.4f})
    draw_pool(canvas, BEFORE_ALTAR, far * (70 + 8 * pulse), colour.alpha(0.22f));
  canvas.place({0, LAYER_EFFECTS});
  constexpr int MOTES = 6;
  for (int i = 0; i < MOTES; ++i) {
    float turn = cave.time * 1.3f + TAU * float(i) / MOTES;
    float up = std::fmod(cave.time * 24 + 17 * float(i), 70.f);
    draw_pixel_disc(canvas, BEFORE_ALTAR + Vec2{44 * std::cos(turn), 18 * std::sin(turn) - up}, 3,
                    colour.alpha(1 - up / 70));
  }
}
