#include "older/run/draw.h"

#include "older/run/scene.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/hud/draw_notices.h"
#include "run/stick.h"
#include "stage/layers.h"
#include "stage/particles.h"

namespace older {

namespace {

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
