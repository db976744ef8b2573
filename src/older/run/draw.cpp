/*
 * Draws one frame of a run in two stages: the world through the camera, then the screen layers
 * from the sky to the cards. Before each stage the canvas is placed at that stage's order, and
 * some of the functions called place it again for themselves. The camera's view holds until the
 * pop in draw_world, so the floaters and what follows are laid out in screen pixels.
 */
#include "older/run/draw.h"

#include "engine/glyphs.h"
#include "older/run/scene.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/notices.h"
#include "run/stick.h"
#include "stage/layers.h"
#include "stage/particles.h"

namespace older {

namespace {

void draw_floaters(Canvas& canvas, const Run& run, const Camera& camera) {
  constexpr float SIZE = 18, LOUD_SIZE = 24;  // world pixels
  for (const Floater& one : run.notices->floaters) {
    // Squared for the alpha, so a floater halfway through its time is still 75% opaque and fades
    // mostly at the end.
    const float part = one.age / FLOATER_SECONDS;
    const float size = (one.size > 2 * LETTER_GRID ? LOUD_SIZE : SIZE) * camera.zoom;
    // The camera's view is gone by now, so place and size are scaled by hand: at zoom 2, 10 world
    // pixels right of the camera become 20 from the centre.
    const Vec2 foot = canvas.size() / 2 + (one.at - camera.at) * camera.zoom;
    canvas.text({.size = size,
                 .colour = one.colour.alpha(1 - part * part),
                 .align = Align::centre,
                 .outline = 1,
                 .outline_colour = Colour(0x000000)},
                foot - Vec2{0, size}, one.text);
  }
}

void draw_world(Canvas& canvas, const Scene& scene) {
  const Run& run = scene.run;
  const Camera camera = camera_for(run, canvas);
  const Rect seen = camera.view(canvas);
  camera.look(canvas);
  draw_terrain(canvas, scene, seen);
  draw_marks(canvas, scene);
  draw_creatures(canvas, scene);
  canvas.place({ORDER_WORLD, LAYER_EFFECTS});
  draw_pickups(canvas, scene);
  draw_shots(canvas, scene);
  canvas.place({ORDER_WORLD, LAYER_PARTICLES});
  run.particles->draw(canvas, seen);
  canvas.pop();
  canvas.place({ORDER_FLOATERS});
  draw_floaters(canvas, run, camera);
}

}  // namespace

void draw_run(Canvas& canvas, const Scene& scene) {
  draw_world(canvas, scene);
  canvas.place({ORDER_TINT});
  draw_sky(canvas, scene);
  canvas.place({ORDER_HUD});
  draw_hud(canvas, scene);
  canvas.place({ORDER_STICK});
  draw_stick(canvas, scene.run);
  canvas.place({ORDER_SLOTS});
  draw_slot_bar(canvas, scene);
  canvas.place({ORDER_CARDS});
  draw_cards(canvas, scene);
}

}  // namespace older
