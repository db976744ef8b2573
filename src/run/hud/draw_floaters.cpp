#include "engine/glyphs.h"
#include "run/hud/draw_notices.h"
#include "run/player/player.h"
#include "run/run.h"

void draw_floaters(Canvas& canvas, const Run& run, const Camera& camera) {
  constexpr float POP_SECONDS = 0.07f;  // in which it is larger at first
  const Rect seen = camera.view(canvas).grown(60);
  const std::vector<Floater>& all = run.notices->floaters;
  // With many numbers at once they become translucent, so that creatures stay visible.
  constexpr float MAX_OPAQUE = 12, MIN_OPACITY = 0.45f;
  const float faint = std::clamp(MAX_OPAQUE / float(all.size() + 1), MIN_OPACITY, 1.f);
  // Damage to enemies fades the nearer it is to the player, whose face stays visible.
  constexpr float MIN_FACE_OPACITY = 0.15f;
  const Creature player = seen_player(run);
  for (const Floater& one : all) {
    if (!seen.has(one.at)) continue;
    float part = one.age / FLOATER_SECONDS;
    float strong = one.sign == '-' || one.size > 2 * LETTER_GRID ? 1 : faint;
    if (one.is_damage_to_enemies()) {
      const float apart = distance(one.at, player.body()) / player.body_height;
      strong *= std::clamp(apart * apart, MIN_FACE_OPACITY, 1.f);
    }
    float size = one.age < POP_SECONDS ? one.size + LETTER_GRID : one.size;
    Vec2 foot = canvas.size() / 2 + (one.at - camera.at) * camera.zoom;
    if (one.picture) {
      draw_icon(canvas, *one.picture, foot - Vec2{0, size / 2}, 32,
                Colour().alpha(strong * (1 - part * part)));
      continue;
    }
    // Numbers fade from the start, so that the next ones are seen; words are read to the end.
    constexpr float WORDS_FADE_SHARE = 0.15f;  // of their time
    const float left =
        one.number != 0 ? 1 - part * part : std::min(1.f, (1 - part) / WORDS_FADE_SHARE);
    canvas.text({.size = size,
                 .colour = one.colour.alpha(strong * left),
                 .align = Align::centre,
                 .outline = one.plain ? 0.f : 2.f},
                foot - Vec2{0, size}, one.text);
  }
}
