// How a super move is announced: the world gets dark, and its name bursts across the screen.

#include "content/super_moves.h"
#include "engine/ui/style.h"
#include "engine/random.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "progress/save.h"
#include "run/draw_order.h"
#include "run/hud/notices.h"
#include "run/powers/super_move.h"
#include "run/run.h"

namespace {

constexpr float LASTS = 2.2f;  // seconds
constexpr float DARK = 0.62f;

// Of the world behind those who are steered: 0 to 1.
float darkness(const SuperMove& super) {
  if (super.stage == SuperMove::announced) return DARK * std::clamp(super.t / 0.3f, 0.f, 1.f);
  if (super.stage == SuperMove::rages) return DARK * std::clamp(1 - super.t / 0.9f, 0.f, 1.f);
  return 0;
}

// They race to the left, each at its own speed.
void draw_streaks(Canvas& canvas, float age) {
  constexpr int STREAKS = 22;
  Vec2 size = canvas.size();
  for (int i = 0; i < STREAKS; ++i) {
    float high = float(hash_unit(i, 1, 8)), long_ = float(hash_unit(i, 2, 8)), room = size.x + 300;
    float x = std::fmod(long_ * size.x - age * (900 + 700 * high) + 9 * room, room) - 150;
    canvas.box({std::round(x), std::round(0.36f * size.y - 120 + 240 * high), 90 + 120 * long_, 2},
               Colour(0xffffff, 0.28f));
  }
}

void draw_crystal(Canvas& canvas, Type type, float age) {
  static std::array<const Icon*, type_count> crystals{};
  const Icon*& crystal = crystals[size_t(type)];
  if (!crystal) crystal = &icon("crestc:" + std::string(id_of(type)));
  float opens = std::min(1.f, age / 0.25f), pulse = 1 + 0.08f * std::sin(9 * age);
  Vec2 middle{canvas.size().x / 2, 0.36f * canvas.size().y - 112 * opens};
  canvas.disc(middle, 58 * pulse, colour_of(type).alpha(0.22f * opens));
  canvas.disc(middle, 38 * pulse, Colour(0xffffff, 0.16f * opens));
  draw_icon(canvas, *crystal, middle, 96);
}

}  // namespace

void draw_super_move(Canvas& canvas, const Run& run, const Rect& seen) {
  const SuperMove& super = *run.super_move;
  if (super.stage == SuperMove::rests) return;
  canvas.place({ORDER_LIGHT});
  canvas.box(seen, {0, 0, 0.04f, darkness(super)});
  if (super.stage == SuperMove::rages) super.use.score->draw({canvas, seen}, run, super.use);
}

void draw_announcement(Canvas& canvas, const Run& run) {
  const SuperMove& super = *run.super_move;
  if (super.stage != SuperMove::announced) return;
  Colour colour = colour_of(super.type);
  draw_streaks(canvas, super.t);
  draw_headline(canvas,
                {.title = std::string(t(super_move_of(super.type).name)),
                 .line = std::string(t("MOVIMIENTO Crest")),
                 .colour = colour,
                 .seconds = LASTS},
                super.t);
  draw_crystal(canvas, super.type, super.t);
  float flash = 0.5f * std::clamp(1 - std::abs(super.t - 0.38f) / 0.12f, 0.f, 1.f);
  if (flash > 0 && saved().settings.shake_level() == 0)
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, Colour(0xffffff, flash));
}
