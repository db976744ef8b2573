// The cinematic of a super move: the world darkens, and the name of the move flies across the
// screen.

#include "content/super_moves.h"
#include "engine/random.h"
#include "engine/ui/style.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "progress/save.h"
#include "run/draw_order.h"
#include "run/hud/draw_notices.h"
#include "run/player/player.h"
#include "run/powers/super_move.h"
#include "run/run.h"
#include "stage/portrait.h"

namespace {

constexpr float DARKNESS = 0.62f;
constexpr float NAME_Y = 0.25f;  // its middle, as a share of the screen's height
constexpr float NAME_HALF_HEIGHT = 54;

// Darkness of the world behind the player: 0 to 1.
float darkness(const SuperMove& super) {
  // The clock has to restart with each stage: the darkness comes in over the first 0.3 seconds of
  // the announcement and lifts over the first 0.25 of the move.
  if (super.stage == SuperMove::announced) return DARKNESS * std::clamp(super.t / 0.3f, 0.f, 1.f);
  if (super.stage == SuperMove::active) return DARKNESS * std::clamp(1 - super.t / 0.25f, 0.f, 1.f);
  return 0;
}

// Speed lines that race to the left.
void draw_streaks(Canvas& canvas, float age) {
  constexpr int STREAKS = 22;
  Vec2 size = canvas.size();
  for (int i = 0; i < STREAKS; ++i) {
    // `high` sets both the height and the speed of a streak, so lower ones on the screen move
    // faster, up to 1600 pixels a second.
    float high = float(hash_unit(i, 1, 8)), long_ = float(hash_unit(i, 2, 8)), room = size.x + 300;
    // Adding 9 times the room keeps the value positive for fmod while the age is short, although
    // the streak moves left.
    float x = std::fmod(long_ * size.x - age * (900 + 700 * high) + 9 * room, room) - 150;
    canvas.box({std::round(x), std::round(NAME_Y * size.y - 120 + 240 * high), 90 + 120 * long_, 2},
               Colour(0xffffff, 0.28f));
  }
}

// The portrait flies into the band and keeps drifting slowly.
void draw_hero(Canvas& canvas, const Run& run, float age) {
  constexpr float ENTRY_TIME = 0.15f, STOP_TIME = 0.4f;  // seconds
  constexpr float WIDTH = 270, HEIGHT = 100, PIXEL_SIZE = 6;
  if (age < ENTRY_TIME) return;
  // Falls from 1 to 0 between the two times. It is squared below, so the portrait brakes as it
  // arrives: halfway, at 0.275 seconds, 125 of the 500 pixels are left.
  float still = std::max(0.f, 1 - (age - ENTRY_TIME) / (STOP_TIME - ENTRY_TIME));
  float x = 0.13f * canvas.size().x - 500 * still * still + 12 * age;
  // A copy, so that clearing the flash does not touch the player's own body.
  Creature hero = run.player->body;
  hero.flash = 0;
  draw_portrait(canvas, hero,
                {std::round(x), std::round(NAME_Y * canvas.size().y) - HEIGHT / 2, WIDTH, HEIGHT},
                PIXEL_SIZE);
}

void draw_crystal(Canvas& canvas, Type type, float age) {
  float opens = std::min(1.f, age / 0.25f), pulse = 1 + 0.08f * std::sin(9 * age);
  // Slides in from the right edge to 82% of the width in a quarter of a second.
  Vec2 middle{canvas.size().x * mix(1, 0.82f, opens), NAME_Y * canvas.size().y};
  canvas.disc(middle, 58 * pulse, colour_of(type).alpha(0.22f * opens));
  canvas.disc(middle, 38 * pulse, Colour(0xffffff, 0.16f * opens));
  draw_icon(canvas, crystal_of(type), middle, 96);
}

}  // namespace

void draw_super_move(Canvas& canvas, const Run& run, const Rect& seen) {
  const SuperMove& super = *run.super_move;
  if (super.stage == SuperMove::idle) return;
  canvas.place({ORDER_LIGHT});
  // Drawn before the move's own effects, so that they stay bright over the darkened world.
  canvas.box(seen, {0, 0, 0.04f, darkness(super)});
  if (super.stage == SuperMove::active) super.use.spec->draw({canvas, seen}, run, super.use);
}

void draw_announcement(Canvas& canvas, const Run& run) {
  const SuperMove& super = *run.super_move;
  if (super.stage != SuperMove::announced) return;
  Colour colour = colour_of(super.type);
  // The streaks go first and the portrait and crystal after the name, so that they overlap in this
  // order.
  draw_streaks(canvas, super.t);
  draw_celebration(canvas,
                   {.title = std::string(t(super_move_of(super.type).name)),
                    .line = std::string(t("MOVIMIENTO Crest")),
                    .colour = colour,
                    .seconds = ANNOUNCEMENT_SECONDS},
                   super.t, NAME_Y * canvas.size().y - NAME_HALF_HEIGHT);
  draw_hero(canvas, run, super.t);
  draw_crystal(canvas, super.type, super.t);
  // Peaks at half strength at 0.38 seconds and is gone 0.12 seconds to either side; at 0.44 it is
  // 0.25.
  float flash = 0.5f * std::clamp(1 - std::abs(super.t - 0.38f) / 0.12f, 0.f, 1.f);
  if (flash > 0 && saved().settings.shake_level() == 0)
    canvas.box({0, 0, canvas.size().x, canvas.size().y}, Colour(0xffffff, flash));
}
