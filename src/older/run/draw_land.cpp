/*
 * Draws the ground and what stands on it from the pieces of scene.land. Grass covers the view
 * first; then each piece near enough adds its flat pictures, its ponds, and its plants and things,
 * which are sorted by their y. Ponds and grass have plain shapes to fall back on when there is no
 * picture.
 */
#include "older/run/land.h"
#include "older/run/make_piece.h"
#include "older/run/scene.h"
#include "run/draw_order.h"
#include "stage/layers.h"

namespace older {

namespace {

constexpr float GRASS = 192;  // world pixels of a square

void draw_grass(Canvas& canvas, const Rect& seen) {
  static const PictureId grass = picture_id("assets/world/ground_grass.png");
  constexpr Colour DARK{0x1f3d2e}, LIGHT{0x244632};  // without the picture
  const Picture* shown = picture(grass);
  // Rounds down, not towards zero: -10 belongs to square -1, and a plain cast would give 0 and
  // leave a bare strip at the edge.
  auto first = [](float from) { return int(std::floor(from / GRASS)); };
  for (int y = first(seen.y); y <= first(seen.bottom()); ++y)
    for (int x = first(seen.x); x <= first(seen.right()); ++x) {
      const Rect square{float(x) * GRASS, float(y) * GRASS, GRASS, GRASS};
      // Without the picture the squares form a chequerboard. For negative squares the remainder
      // may be -1, which still counts as light.
      if (shown)
        canvas.picture(*shown, square);
      else
        canvas.box(square, (x + y) % 2 ? LIGHT : DARK);
    }
}

void draw_pond(Canvas& canvas, const Pond& pond) {
  // A true result means the picture was drawn; otherwise a flattened disc takes its place.
  if (draw_flat(canvas, picture_of(pond), pond.at)) return;
  canvas.push();
  canvas.move(pond.at);
  canvas.scale({1, 0.8f});
  canvas.disc({}, pond.radius, Colour(pond.liquid == Liquid::lava ? 0xd9531e : 0x2e7bbf));
  canvas.pop();
}

void draw_things(Canvas& canvas, const std::vector<Thing>& things, const Rect& near, float time) {
  for (const Thing& thing : things) {
    if (!near.has(thing.at)) continue;
    canvas.place({ORDER_WORLD, LAYER_WORLD, thing.at.y});
    draw_thing(canvas, thing, time);
  }
}

}  // namespace

void draw_land(Canvas& canvas, const Scene& scene, const Rect& seen) {
  constexpr float TALLEST = 120;
  // Things are tested by their foot, so the view is widened for tall ones that stand below its
  // edge and reach into it.
  const Rect near = seen.grown(TALLEST);
  canvas.place({ORDER_WORLD, LAYER_GROUND});
  draw_grass(canvas, seen);
  for (const auto& [spot, piece] : scene.land.pieces) {
    const Vec2 corner = Vec2{float(spot.first), float(spot.second)} * PIECE;
    if (!near.meets(Rect{corner.x, corner.y, PIECE, PIECE}.grown(TALLEST))) continue;
    // Placed again for each piece, because the things of the piece before have left the canvas in
    // the world layer.
    canvas.place({ORDER_WORLD, LAYER_GRASS});
    for (const auto& [id, at] : piece.flat) draw_flat(canvas, id, at);
    canvas.place({ORDER_WORLD, LAYER_FLOOR});
    for (const Pond& pond : piece.ponds) draw_pond(canvas, pond);
    draw_things(canvas, piece.plants, near, scene.looks_t);
    draw_things(canvas, piece.things, near, scene.looks_t);
  }
}

}  // namespace older
