/*
 * Draws the ground and the props from the chunks of scene.world, and supplies draw_standing and
 * draw_flat, which other drawing code here uses too. Grass fills the view first; then each chunk
 * near enough adds flat pictures, ponds, plants and props, the last two sorted by their y. A
 * picture that is still on its way leaves a gap for the moment, and plain shapes appear only when
 * it is missing for good.
 */
#include "older/run/draw.h"
#include "older/run/flat_shapes.h"
#include "older/run/make_chunk.h"
#include "older/run/scene.h"
#include "older/run/world.h"
#include "run/draw_order.h"
#include "stage/layers.h"

namespace older {

namespace {

void draw_grass(Canvas& canvas, const Rect& seen) {
  constexpr float SQUARE_SIDE = 192;  // world pixels
  static const PictureId grass = picture_id("assets/older/ground_grass.png");
  constexpr Colour DARK{0x1f3d2e}, LIGHT{0x244632};  // without the picture
  const Picture* shown = picture(grass);
  // Tells a late picture from a missing one; without this the chequerboard would flash up while
  // the picture loads.
  if (!shown && !picture_missing(grass)) return;  // it comes late
  // Rounds down for negative places too, so that -10 lies in square -1 and the left and upper
  // edges stay covered.
  auto first = [](float from) { return int(std::floor(from / SQUARE_SIDE)); };
  for (int y = first(seen.y); y <= first(seen.bottom()); ++y)
    for (int x = first(seen.x); x <= first(seen.right()); ++x) {
      const Rect square{float(x) * SQUARE_SIDE, float(y) * SQUARE_SIDE, SQUARE_SIDE, SQUARE_SIDE};
      shown ? canvas.picture(*shown, square) : canvas.box(square, (x + y) % 2 ? LIGHT : DARK);
    }
}

void draw_pond(Canvas& canvas, const Pond& pond) {
  const PictureId id = picture_of(pond);
  // A pond whose picture is still loading also takes this path, and draw_picture then draws
  // nothing.
  if (!picture_missing(id)) return draw_flat(canvas, id, pond.at);
  const Colour colour(pond.liquid == Liquid::lava ? 0xd9531e : 0x2e7bbf);
  draw_lying(canvas, pond.at, POND_SLANT, [&] { canvas.disc({}, pond.radius, colour); });
}

void draw_props(Canvas& canvas, const std::vector<Prop>& props, const Rect& near, float time) {
  for (const Prop& prop : props) {
    if (!near.has(prop.at)) continue;
    canvas.place({ORDER_WORLD, LAYER_WORLD, prop.at.y});
    draw_prop(canvas, prop, time);
  }
}

// `down` is the part of its height that lies above the place.
void draw_picture(Canvas& canvas, PictureId id, Vec2 at, float down, float alpha) {
  // The anchor is the middle of the width and `down` of the height: 1 puts the lower edge at the
  // place, 0.5 the middle.
  if (const Picture* shown = picture(id))
    canvas.picture(*shown, at, {float(shown->w()) / 2, float(shown->h()) * down}, PICTURE_SCALE, 0,
                   {.part = {}, .tint = {1, 1, 1, alpha}});
}

}  // namespace

void draw_standing(Canvas& canvas, PictureId id, Vec2 foot, float alpha) {
  // Lowered by the size of one picture pixel, so the bottom row of the picture covers the foot.
  draw_picture(canvas, id, foot + Vec2{0, PICTURE_SCALE}, 1, alpha);
}

void draw_flat(Canvas& canvas, PictureId id, Vec2 middle, float alpha) {
  draw_picture(canvas, id, middle, 0.5f, alpha);
}

void draw_terrain(Canvas& canvas, const Scene& scene, const Rect& seen) {
  constexpr float MAX_PROP_HEIGHT = 120;
  // Props are tested by their foot, and a tall one just below the view still reaches into it.
  const Rect near = seen.grown(MAX_PROP_HEIGHT);
  canvas.place({ORDER_WORLD, LAYER_GROUND});
  draw_grass(canvas, seen);
  for (const auto& [spot, chunk] : scene.world.chunks) {
    const Vec2 corner = Vec2{float(spot.first), float(spot.second)} * CHUNK_SIDE;
    // The chunk is widened as well, so one up to 240 pixels outside the view is still looked
    // through; draw_props then sorts out its single props.
    if (!near.meets(Rect{corner.x, corner.y, CHUNK_SIDE, CHUNK_SIDE}.grown(MAX_PROP_HEIGHT)))
      continue;
    // Has to be repeated for each chunk, since draw_props moves the canvas on to the world layer.
    canvas.place({ORDER_WORLD, LAYER_GRASS});
    for (const auto& [id, at] : chunk.flat) draw_flat(canvas, id, at);
    canvas.place({ORDER_WORLD, LAYER_FLOOR});
    for (const Pond& pond : chunk.ponds) draw_pond(canvas, pond);
    draw_props(canvas, chunk.plants, near, scene.looks_t);
    draw_props(canvas, chunk.props, near, scene.looks_t);
  }
}

}  // namespace older
