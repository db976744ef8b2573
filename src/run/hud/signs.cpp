/*
 * Writes over a darkened screen during a pause, and at the end of a run once may_leave allows
 * going on. draw_signs chooses the title and the prompt; draw_sign lays them out and picks the
 * prompt by the tool that was used last. A gamepad gets the picture of its button, a finger the
 * words for touching, and other tools the key text that was handed in.
 */
#include "run/hud/signs.h"

#include "engine/window.h"
#include "kit/actions.h"
#include "kit/language.h"
#include "kit/letters.h"
#include "run/ending.h"
#include "run/hands.h"
#include "run/run.h"

namespace {

// Units from the middle of the screen, where the creature stands: below its shadow.
constexpr float BELOW = 80;

// Centred, with the picture of a button in the place of "%s".
void draw_hint(Canvas& canvas, Vec2 at, std::string_view text, const Picture& button) {
  constexpr float SIDE = 36;
  TextStyle style{.size = text_size(22), .outline = 2};
  // In "Pulsa %s para seguir" the mark is at 6 and the rest begins at 8. Without a mark, find
  // returns npos; both limits then make `before` the whole text and `after` empty, where substr
  // would otherwise throw.
  size_t mark = std::min(text.find("%s"), text.size());
  std::string_view before = text.substr(0, mark),
                   after = text.substr(std::min(mark + 2, text.size()));
  float wide = text_width(style, before), all = wide + SIDE + text_width(style, after);
  at.x -= all / 2;
  canvas.text(style, at, before);
  // The picture is centred on the height of the line, and may stand out above and below it.
  canvas.picture(button, {at.x + wide, at.y + (line_height(style) - SIDE) / 2, SIDE, SIDE});
  canvas.text(style, at + Vec2{wide + SIDE, 0}, after);
}

void draw_sign(Canvas& canvas, const Run& run, std::string_view title, std::string_view keys,
               Action button) {
  Vec2 at = canvas.size() / 2 + Vec2{0, BELOW};
  canvas.box({0, 0, canvas.size().x, canvas.size().y}, Colour(0x060a18, 0.55f));
  canvas.text({.size = text_size(55),
               .colour = Colour(0xffd33d),
               .align = Align::centre,
               .outline = 3,
               .outline_colour = Colour(0x7a3a10)},
              at, t(title));
  // From here `at` is the place of the prompt, below the title.
  at.y += text_size(55) + 15;
  if (run.hands->last == Tool::pad)
    return draw_hint(canvas, at, t("Pulsa %s para seguir"), picture_of(button));
  bool touches = run.hands->last == Tool::finger;
  canvas.text({.size = text_size(22), .align = Align::centre, .outline = 2}, at,
              touches ? t("Toca la pantalla para seguir") : keys);
}

}  // namespace

void draw_signs(Canvas& canvas, const Run& run) {
  if (phase(run) == Phase::paused)
    draw_sign(canvas, run, "Pausa", fill(t("Pulsa %s para seguir"), key_name(Action::pause)),
              Action::pause);
  if (!may_leave(run)) return;
  const LastWords& words = run.ending->words;
  draw_sign(canvas, run, words.title.empty() ? "Fin de la partida" : words.title,
            t("Pulsa una tecla para seguir"), Action::confirm);
  // The line about the ending stands two text sizes above the top of the title.
  float above = BELOW - 2 * text_size(22);
  canvas.text({.size = text_size(22), .align = Align::centre, .outline = 2},
              canvas.size() / 2 + Vec2{0, above}, words.line);
}
