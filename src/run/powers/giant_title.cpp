// The title of the giant form, and its remaining time.

#include "content/powers.h"
#include "engine/ui/style.h"
#include "kit/colours.h"
#include "kit/fonts.h"
#include "kit/language.h"
#include "run/hud/layout.h"
#include "run/notices.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "stage/strokes.h"

namespace {

// The last letter lands at 0.35 + 7 * 0.08 + 0.55 = 1.46 seconds, before the fade starts at 2.2. A
// longer word or interval needs this checked again.
constexpr float TITLE_SECONDS = 2.7f;

// Letters fall from above, one after another, and bounce.
void draw_word(Canvas& canvas, float age, float top) {
  constexpr std::string_view WORD = "BULKFORM";
  constexpr float FALL_SECONDS = 0.55f, LETTER_INTERVAL = 0.08f;  // seconds
  constexpr float FALL_HEIGHT = 190, GRID = 2;                    // pixels
  TextStyle style{.size = text_size(84), .outline = 6, .outline_colour = Colour(0x3a0616)};
  Vec2 at{(canvas.size().x - text_width(style, WORD)) / 2, top};
  for (size_t i = 0; i < WORD.size(); ++i) {
    std::string_view letter = WORD.substr(i, 1);
    // Progress of this letter alone, from 0 to 1.
    float k = std::clamp((age - 0.35f - LETTER_INTERVAL * float(i)) / FALL_SECONDS, 0.f, 1.f);
    // Height above the line as a share of the fall: a drop until 0.4, a bounce to 0.24 and one to
    // 0.06. The pieces meet at 0, so the letter does not jump between them.
    float above = k < 0.4f    ? 1 - k * k / 0.16f
                  : k < 0.75f ? 0.24f * (1 - std::pow((k - 0.575f) / 0.175f, 2.f))
                              : 0.06f * (1 - std::pow((k - 0.875f) / 0.125f, 2.f));
    style.colour = mix(Colour(0xff2f63), Colour(0xffd6e0), float(i) / float(WORD.size() - 1));
    if (k > 0)
      canvas.text(style, at - Vec2{0, std::round(std::max(0.f, above) * FALL_HEIGHT / GRID) * GRID},
                  letter);
    // Moves on even when the letter has not appeared yet, so that each one falls to its final
    // place.
    at.x += text_width(style, letter);
  }
}

// The remaining time.
void draw_time(Canvas& canvas, const Run& run, const HudLayout& layout) {
  canvas.push();
  canvas.scale(layout.scale);
  // The bar fits its frame only while the time left is at most GIANT_SECONDS.
  float left = run.giant->left / GIANT_SECONDS;
  Rect bar = layout.giant.grown(-2);
  canvas.box(canvas.snap(bar.grown(2)), Colour(0x0b1424));
  canvas.box(canvas.snap({bar.x, bar.y, bar.w * left, bar.h}), left > 0.25f ? CRIMSON : AMBER);
  canvas.box(canvas.snap({bar.x, bar.y, bar.w * left, 4}), Colour(0xffffff, 0.35f));
  canvas.line_in({.size = layout.letters(16), .align = Align::centre, .outline = 2}, bar,
                 fill(t("BULKFORM  %d s"), std::ceil(run.giant->left)));
  canvas.pop();
}

}  // namespace

// Stays true while the title itself is held back, so that other titles keep waiting for it.
bool is_giant_titled(const Run& run) {
  return is_giant(run) && run.giant->title_t < TITLE_SECONDS;
}

// A headline or toast already on show goes first.
bool is_giant_title_seen(const Run& run) {
  return is_giant_titled(run) && shows_notices(run) && run.notices->headline_t == 0 &&
         run.notices->toast_t == 0;
}

void draw_giant_title(Canvas& canvas, const Run& run) {
  constexpr float FADE_SECONDS = 0.5f;
  // Has to come before draw_time, which reads the giant's state.
  if (!is_giant(run)) return;
  const HudLayout layout = lay_out(run);
  draw_time(canvas, run, layout);
  float age = run.giant->title_t;
  if (!is_giant_title_seen(run)) return;
  canvas.push();
  // The value drops below 1 at an age of 2.2 seconds; at 2.45 it is 0.5.
  canvas.set_fade(stepped_alpha((TITLE_SECONDS - age) / FADE_SECONDS));
  draw_word(canvas, age, layout.title.y * layout.scale);
  canvas.pop();
}
