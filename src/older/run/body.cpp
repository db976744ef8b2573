#include "older/run/body.h"

#include "run/draw_order.h"
#include "stage/layers.h"
#include "stage/tiles.h"

namespace older {

namespace {
constexpr float PIXEL = 2;  // world pixels
}

Creature body_of(const Species& species, float size, bool alternate) {
  Creature body = make_creature(species, size, alternate);
  measure(body);
  return body;
}

void measure(Creature& body) {
  body.body_height = float(body.species->stance().foot_y) * PIXEL * body.size;
}

// Its picture is drawn as large as the present ones are, and scaled as a whole. Who attacks stands
// still in these pictures.
void draw_body(Canvas& canvas, Creature body) {
  const float scale = body.size * PIXEL / GROUND_SCALE, above = height_above_ground(body);
  canvas.place({ORDER_WORLD, LAYER_WORLD, body.at.y});
  canvas.push();
  canvas.move(body.at);
  canvas.scale(scale);
  body.at = {};
  body.lift += above / scale - above;
  body.shadow /= body.size;
  body.size = 1;
  body.base = Clip::idle;
  draw_creature(canvas, body);
  canvas.pop();
}

}  // namespace older
