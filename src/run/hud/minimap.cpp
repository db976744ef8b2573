// The minimap: terrain around the player and points of interest. North is up.

#include "kit/colours.h"
#include "kit/language.h"
#include "run/enemies/enemy.h"
#include "run/hud/parts.h"
#include "run/hud/round.h"
#include "run/marks.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "stage/portrait.h"

namespace {

// Scale of the whole map: one tile is 4 units wide, so the large map with its radius of 92 units
// reaches 23 tiles from the player, and the small one with 60 units reaches 15.
constexpr float TILE_UNITS = 4;
constexpr float RIM = 4;            // units of the ring around the map
constexpr float PIN_MARGIN = 12;    // marks that are too far away stay this far inside the ring
constexpr float PULSE_RADIUS = 20;  // tiles
constexpr Colour BLUE{0x5fb7e8};

// The fixed overlay: the ring, and shade over the area outside the player's view.
struct Frame {
  float radius;  // of the map
  Picture shade, ring;

  explicit Frame(float r) : radius(r) {
    // Clear as far as the player sees, 40% dark from there to the edge of the map, and clear again
    // beyond the edge.
    shade.replace(paint_round(radius, [&](Vec2 at) {
      float far = length(at);
      bool lies_in_view = far < float(SIGHT_RADIUS) * TILE_UNITS;
      return lies_in_view || far > radius ? NOTHING : OUTLINE.alpha(0.4f);
    }));
    ring.replace(paint_round(radius + 2 * RIM, [&](Vec2 at) {
      // Measured outwards from the edge of the map: dark from -2 to 1, blue from 1 to 5, and dark
      // again up to 7.
      float out = length(at) - radius;
      // Overlaps the edge of the terrain, because their pixels can be off by one device pixel.
      if (out < -2 || out > 2 * RIM - 1) return NOTHING;
      if (out < 1 || out > RIM + 1) return OUTLINE;
      return at.y < 0 ? lighter(BLUE, 0.35f) : BLUE;
    }));
  }
};

// Both sizes are painted once, at the first call, and kept from then on; later calls only choose
// between them.
const Frame& frame(bool small) {
  static const Frame LARGE(92), SMALL(60);
  return small ? SMALL : LARGE;
}

// Draws a strip for each step of the round edge, so that nothing is drawn outside.
void draw_map(Canvas& canvas, const Run& run, Vec2 middle, float radius) {
  const ExploredMap& map = run.hud->explored;
  constexpr float CELL = TILE_UNITS / ExploredMap::PIXELS_PER_TILE;
  // The player's place in tiles from the middle of the explored area. The next line moves the
  // origin to the corner of the picture and turns tiles into its pixels.
  Vec2 tiles = run.player->body.at / TILE - Vec2{float(map.middle.x), float(map.middle.y)};
  Vec2 centre = (tiles + Vec2{1, 1} * (ExploredMap::TILES / 2)) * ExploredMap::PIXELS_PER_TILE;
  // Half the width of the circle at the height y, rounded down to a multiple of GRID. The max
  // keeps the root from a negative number if y lies past the radius.
  auto half = [&](float y) {
    return GRID * std::floor(std::sqrt(std::max(0.f, radius * radius - y * y)) / GRID);
  };
  for (float top = -radius; top < radius;) {
    // The width is measured at the middle of a row. Neighbouring rows of the same width become one
    // strip, which saves draw calls where the edge is steep.
    float wide = half(top + GRID / 2), bottom = top + GRID;
    while (bottom < radius && half(bottom + GRID / 2) == wide) bottom += GRID;
    Look look;
    // The same strip in pixels of the explored picture. Dividing by CELL turns units into pixels,
    // so the player's place always falls on the middle of the map.
    look.part = {centre.x - wide / CELL, centre.y + top / CELL, 2 * wide / CELL,
                 (bottom - top) / CELL};
    canvas.picture(map.picture, {middle.x - wide, middle.y + top, 2 * wide, bottom - top}, look);
    top = bottom;
  }
}

class Map {
 public:
  Map(Canvas& canvas, const Run& run, Vec2 middle, float radius)
      : canvas_(canvas), run_(run), middle_(middle), radius_(radius) {}

  // Offset from the centre, in units.
  Vec2 place(Vec2 at) const { return (at - run_.player->body.at) * (TILE_UNITS / TILE); }
  // The margin is what a mark needs around its centre to stay within the circle.
  bool shows(Vec2 off, float margin) const { return length(off) <= radius_ - margin; }

  void dot(Vec2 at, Colour colour, float size = 3) const {
    Vec2 off = place(at);
    if (!shows(off, size)) return;
    Vec2 corner = middle_ + off - Vec2{size, size} / 2;
    canvas_.box(canvas_.snap({corner.x, corner.y, size, size}), colour);
  }

  void sign(Vec2 at, const Icon& sign) const {
    constexpr float SIDE = 16;
    Vec2 off = place(at);
    if (shows(off, SIDE / 2))
      draw_icon(canvas_, sign, middle_ + Vec2{std::round(off.x), std::round(off.y)}, SIDE);
  }

  void mark(const Mark& mark) const {
    Vec2 off = place(mark.at);
    // Goes from -1 to 1, so the disc behind a face changes between half and full opacity.
    float pulse = std::sin(6 * run_.hud->time);
    // A mark that only belongs on the map keeps its true place until it is within 6 units of the
    // edge, then vanishes. The others are pulled back along their direction: on the large map they
    // stop 80 units from the middle, which is 20 tiles. The direction exists, because such an
    // offset is never zero.
    if (!shows(off, PIN_MARGIN)) {
      if (mark.reach == Mark::map && !shows(off, 6)) return;
      if (mark.reach != Mark::map) off = direction(off) * (radius_ - PIN_MARGIN);
    }
    Vec2 at = middle_ + Vec2{std::round(off.x), std::round(off.y)};
    if (mark.pulses && length(off) < PULSE_RADIUS * TILE_UNITS)
      canvas_.ring(at, 11 + pulse, 2, mark.colour.alpha(0.5f + 0.3f * pulse));
    // A sign takes the place of both the disc and the face.
    if (mark.sign) return draw_icon(canvas_, *mark.sign, at, 16);
    canvas_.disc(at, 11, OUTLINE);
    canvas_.disc(at, 9, mark.colour.alpha(0.75f + 0.25f * pulse));
    draw_portrait(canvas_, mark.who, {at.x - 10, at.y - 10, 20, 20}, 1);
  }

 private:
  Canvas& canvas_;
  const Run& run_;
  Vec2 middle_;
  float radius_;
};

void draw_dots(const Map& map, const Run& run) {
  // Depends on the order of PickupKind: coins are plain dots, kinds after them get their icon, and
  // kinds before them aren't drawn.
  run.pickups->all.each([&](const Pickup& one) {
    if (one.kind == PickupKind::coin) map.dot(one.at, GOLD, 2);
    if (one.kind > PickupKind::coin) map.sign(one.at, icon_of(one.kind));
  });
  // With a dark edge, because to many eyes red is as bright as grass.
  constexpr float SIZE = 3, EDGE = 1;
  // Draws all foes in one pass. The dark pass comes before the red one for everybody; if each foe
  // got both at once, the edge of one would cover the red of its neighbour in a crowd.
  auto draw_foes = [&](Colour colour, float size) {
    run.enemies->alive.each([&](const Enemy& enemy) {
      if (!enemy.boss) map.dot(enemy.body.at, colour, size);
    });
  };
  draw_foes(OUTLINE, SIZE + 2 * EDGE);
  draw_foes(Colour(0xff5a66), SIZE);
}

void draw_map_ring(Canvas& canvas, const Frame& frame, Vec2 middle) {
  static const Icon& sprig = icon("sprig");
  draw_round(canvas, frame.ring, middle);
  canvas.line_in({.size = 11, .align = Align::centre, .outline = 2},
                 {middle.x - 10, middle.y - frame.radius - 8, 20, 12}, t("N"));
  // 0.7071 is the cosine of 45 degrees, so the sprigs sit on the diagonals of the ring: on the
  // large map about 68 units from the middle along each axis. The two on the right are mirrored.
  float far = (frame.radius + RIM) * 0.7071f;
  for (Vec2 side : {Vec2{-1, -1}, {1, -1}, {-1, 1}, {1, 1}}) {
    Look look;
    look.mirror = side.x > 0;
    Vec2 at = middle + side * far;
    canvas.picture(sprig.picture, canvas.snap({at.x - 16, at.y - 14, 32, 32}), look);
  }
}

}  // namespace

// The order of drawing decides what stays visible: shade darkens only the terrain, marks cover
// dots, the player's face covers the marks, and the ring comes last to hide the stepped edge of
// the terrain. The marks are read from the HUD as they are, so they have to be found before.
void draw_minimap(Canvas& canvas, const Run& run, const HudLayout& layout) {
  const Frame& round = frame(layout.low);
  Vec2 middle = layout.map.centre();
  draw_map(canvas, run, middle, round.radius);
  draw_round(canvas, round.shade, middle);

  Map map(canvas, run, middle, round.radius);
  draw_dots(map, run);
  for (const Mark& mark : run.hud->marks) map.mark(mark);
  canvas.ring(middle, 10, 2, GOLD);
  draw_portrait(canvas, run.player->body, {middle.x - 10, middle.y - 10, 20, 20}, 1);
  draw_map_ring(canvas, round, middle);
}
