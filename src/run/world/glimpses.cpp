/*
 * Keeps short-lived pictures of opened things: show_glimpse adds one, update_glimpses ages it and
 * removes it when its duration is over, and draw_glimpses derives frame, height and opacity from
 * its age.
 */
#include "run/world/glimpses.h"

#include "run/draw_order.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "stage/layers.h"
#include "stage/world_picture.h"

PictureId find_picture(const std::string& name) {
  return picture_id("assets/world/poi_" + name + ".png");
}

void show_glimpse(Run& run, const Glimpse& glimpse) {
  run.glimpses->all.push_back(glimpse);
}

void show_opened(Run& run, const std::string& picture, Vec2 at) {
  show_glimpse(run, {.frames = {find_picture(picture)}, .at = at});
}

void update_glimpses(Run& run, float dt) {
  for (Glimpse& one : run.glimpses->all) one.age += dt;
  std::erase_if(run.glimpses->all, [](const Glimpse& one) { return one.age >= one.duration; });
}

void draw_glimpses(Canvas& canvas, const Run& run) {
  if (is_inside(run)) return;
  for (const Glimpse& one : run.glimpses->all) {
    float share = one.age / one.duration;
    // A share of 0.5 with 5 frames gives frame 2; the minimum keeps the index below the count.
    int frame = std::min(one.count - 1, int(share * float(one.count)));
    canvas.place({ORDER_WORLD, LAYER_WORLD, one.at.y});
    // It rises evenly and stays opaque for two thirds of its time, then fades: at a share of 0.8
    // the alpha is 0.6.
    draw_world_picture(canvas, one.frames[size_t(frame)], one.at - Vec2{0, one.rise * share},
                       Colour().alpha(std::min(1.f, 3 * (1 - share))), STANDS, FIND_SCALE);
  }
}
