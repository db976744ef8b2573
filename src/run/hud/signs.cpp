#include "run/hud/signs.h"

#include "engine/window.h"
#include "kit/language.h"
#include "kit/letters.h"
#include "run/ending.h"
#include "run/run.h"

namespace {

void draw_sign(Canvas& canvas, std::string_view title, std::string_view hint) {
  Vec2 middle = canvas.size() / 2;
  canvas.box({0, 0, canvas.size().x, canvas.size().y}, Colour(0x060a18, 0.55f));
  canvas.text({.size = text_size(55),
               .colour = Colour(0xffd33d),
               .align = Align::centre,
               .outline = 3,
               .outline_colour = Colour(0x7a3a10)},
              middle - Vec2{0, 190}, t(title));
  canvas.text({.size = text_size(22), .align = Align::centre, .outline = 2},
              middle - Vec2{0, 175 - text_size(55)}, t(hint));
}

}  // namespace

void draw_signs(Canvas& canvas, const Run& run) {
  if (phase(run) == Phase::paused)
    draw_sign(canvas, "Pausa",
              has_touch() ? "Toca la pantalla para seguir" : "Pulsa Escape para seguir");
  if (may_leave(run))
    draw_sign(canvas, "Fin de la partida",
              has_touch() ? "Toca la pantalla para seguir" : "Pulsa una tecla para seguir");
}
