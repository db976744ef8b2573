#include "engine/glyphs.h"
#include "run/hud/draw_notices.h"
#include "run/player/player.h"
#include "run/run.h"

void draw_floaters(Canvas& canvas, const Run& run, const Camera& camera) {
  constexpr float POP_SECONDS = 0.07f;  // in which it is larger at first
  const Rect seen = camera.view(canvas).grown(60);
  const std::vector<Floater>& all = run.notices->floaters;
  // The share of their time at whose end they fade: words take longer to read.
  constexpr float NUMBERS_FADE_SHARE = 0.25f, WORDS_FADE_SHARE = 0.15f;
  // Keeps damage to enemies off the player's face. Both in body heights from the player's middle.
  constexpr float HIDDEN_DISTANCE = 0.6f, CLEAR_DISTANCE = 0.9f;
  const Creature player = seen_player(run);
  for (const Floater& one : all) {
    if (!seen.has(one.at) || (one.is_damage_to_enemies() && one.opacity <= 0)) continue;
    const float left =
        (1 - one.age / FLOATER_SECONDS) / (one.number != 0 ? NUMBERS_FADE_SHARE : WORDS_FADE_SHARE);
    float strong = std::clamp(left, 0.f, 1.f);
    if (one.is_damage_to_enemies()) {
      strong *= one.opacity;
      const float apart = distance(one.at, player.body()) / player.body_height;
      strong *=
          std::clamp((apart - HIDDEN_DISTANCE) / (CLEAR_DISTANCE - HIDDEN_DISTANCE), 0.f, 1.f);
    }
    float size = one.age < POP_SECONDS ? one.size + LETTER_GRID : one.size;
    Vec2 foot = canvas.size() / 2 + (one.at - camera.at) * camera.zoom;
    if (one.picture) {
      draw_icon(canvas, *one.picture, foot - Vec2{0, size / 2}, 32, Colour().alpha(strong));
      continue;
    }
    canvas.text({.size = size,
                 .colour = one.colour.alpha(strong),
                 .align = Align::centre,
                 .outline = one.plain ? 0.f : 2.f},
                foot - Vec2{0, size}, one.text);
  }
}
