/*
 * Draws the display over the run from the state of the scene, which it only reads. draw_hud paints
 * the experience bar, health, strengths, news, purse and clock, and puts the screens for defeat
 * and pause on top. Places are in canvas pixels, counted from the edges or the middle so that they
 * follow the screen's size. The button rectangles are functions of that size alone, so the same
 * call gives the place to draw and the place to press.
 */
#include "older/run/hud.h"

#include <algorithm>
#include <cmath>

#include "engine/text.h"
#include "engine/ui/style.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "older/run/scene.h"
#include "older/run/write.h"
#include "run/player/player.h"
#include "run/world/finds.h"
#include "run/world/weather.h"

namespace older {

namespace {

Colour dark(float alpha) {
  return {0, 0, 0, alpha};
}

void darken(Canvas& canvas, float alpha) {
  canvas.box({0, 0, canvas.size().x, canvas.size().y}, dark(alpha));
}

std::string clock_of(const Scene& scene) {
  // Whole seconds, rounded down: 125.7 shows as 02:05. From 100 minutes on, the text simply grows
  // wider.
  const int seconds = int(scene.run.run_time);
  return fill("%02d:%02d", seconds / 60, seconds % 60);
}

void draw_health(Canvas& canvas, const Scene& scene) {
  const Player& p = *scene.run.player;
  const float share = float(p.health.share());
  canvas.box({16, 16, 240, 18}, dark(0.55f));
  // The full width is 236, the frame's 240 less 2 on either side, so half health fills 118.
  // Exactly a quarter already counts as red, and exactly half as gold.
  canvas.box({18, 18, 236 * share, 14}, share <= 0.25f  ? Colour(0xff6b7a)
                                        : share <= 0.5f ? GOLD_TEXT
                                                        : GREEN);
  // Rounding up keeps a living player with 0.3 health from being shown with 0.
  write(canvas, {16, 54},
        fill(t("%s  PS %d/%d"), scene.played.name, int(std::ceil(p.health.hp())),
             int(std::ceil(p.health.max()))),
        18);
  write(canvas, {16, 76}, fill(t("Nv. %d"), p.level), 18, SKY);
}

// Stacks of buffs, and what an altar has lent.
std::string strengths(const Scene& scene) {
  // The labels are read by the number of the buff, so they must keep the order of Buff, with one
  // for each value before Buff::heal.
  constexpr const char* LABELS[] = {"ATQ", "VEL", "DEF", "REG"};
  const Player& p = *scene.run.player;
  std::string all;
  // Puts the gap before each part except the first, so an empty result means that there is nothing
  // to show.
  auto add = [&](std::string_view text) { all.append(all.empty() ? "" : "  ").append(text); };
  for (int i = 0; i < int(Buff::heal); ++i)
    if (const size_t stacks = p.buffs[Buff(i)].left.size(); stacks > 0)
      add(fill("%s x%d", LABELS[i], int(stacks)));
  const AltarPower& power = *scene.run.altar_power;
  if (power.left > 0) add(fill("%s %ds", row_of(power.kind).name, int(std::ceil(power.left))));
  return all;
}

void draw_held(Canvas& canvas, const Scene& scene) {
  if (const std::string text = strengths(scene); !text.empty())
    write(canvas, {16, 98}, text, 16, GOLD_TEXT);
  if (scene.item == HeldItem::none) return;
  draw_icon(canvas, icon_of(scene.item), {28, 124}, 24);
  write(canvas, {46, 130}, t(row_of(scene.item).name), 16, PINK);
}

// The newest line, or else what the weather brings.
void draw_news(Canvas& canvas, const Scene& scene) {
  const float wide = canvas.size().x;
  const WeatherNow& weather = *scene.run.weather;
  const WeatherRow& row = row_of(weather.kind);
  if (weather_strength(scene.run) > 0)
    write_middle(canvas, {0, 62}, wide,
                 fill("%s  %ds", t(row.name), int(std::ceil(weather.duration - weather.t))), 18,
                 Colour(0xcfe2ff));
  // Both kinds of news share this line. A banner hides the weather's hint, which appears
  // afterwards if its own time hasn't run out.
  if (scene.banner_t > 0)
    write_middle(canvas, {0, 92}, wide, scene.banner, 20);
  else if (weather.kind != Weather::none && weather.news_t > 0)
    write_middle(canvas, {0, 92}, wide, fill("%s: %s", t(row.name), t(row.hint)), 20);
}

// From the right edge to the left.
void draw_purse(Canvas& canvas, const Scene& scene) {
  constexpr float GAP = 10, GAP_BETWEEN_COUNTS = 16;
  float right = canvas.size().x - 16;
  // Each call writes the number, puts the icon to its left and moves the edge on for the next.
  // From 784, a number 20 wide starts at 764; an icon 24 wide is centred at 742, and the next
  // count ends at 714.
  auto count = [&](int number, const char* sign, Colour colour) {
    const std::string text = std::to_string(number);
    right -= text_width({.size = 18}, text);
    write(canvas, {right, 62}, text, 18, colour);
    const Icon& picture = icon(sign);
    const float wide = size_of(picture, 24).x;
    draw_icon(canvas, picture, {right - GAP - wide / 2, 56}, 24);
    right -= GAP + wide + GAP_BETWEEN_COUNTS;
  };
  count(scene.won.tickets, "ticket", PINK);
  count(scene.won.coins, "coin", GOLD);
  // The box starts 236 from the right edge and is 220 wide, so it ends at the same margin of 16 as
  // the counts.
  write_end(canvas, {canvas.size().x - 236, 36}, 220, fill(t("Derrotados: %d"), scene.won.kills),
            20);
}

void draw_pause_button(Canvas& canvas) {
  const Rect r = pause_button(canvas.size());
  paint_box(canvas, r, {.fill = dark(0.45f), .border = Colour(), .width = 2, .radius = 8});
  // Two bars 8 wide at 16 and 30 leave 16 free on either side of a button 54 wide, and a height of
  // 22 leaves 12 above and below. Another button size needs other offsets.
  for (float x : {16.f, 30.f}) canvas.box({r.x + x, r.y + 12, 8, 22}, Colour());
}

void draw_end(Canvas& canvas, const Scene& scene) {
  const Vec2 screen = canvas.size();
  const float middle = 0.45f * screen.y;
  darken(canvas, 0.5f);
  write_middle(canvas, {0, middle}, screen.x, t("Has caído..."), 48);
  write_middle(canvas, {0, middle + 40}, screen.x,
               fill(t("Aguantaste %s y derrotaste %d"), clock_of(scene), scene.won.kills), 22);
  // The hint waits for END_DELAY, the time before a press leads back to the menu, so it doesn't
  // invite one too early.
  if (scene.death_t > END_DELAY)
    write_middle(canvas, {0, middle + 84}, screen.x,
                 t("Pulsa una tecla, un botón o toca la pantalla para volver al menú"), 20,
                 GOLD_TEXT);
}

void draw_choice(Canvas& canvas, const Rect& r, std::string_view text, Colour border) {
  paint_box(canvas, r, {.fill = Colour(0x1c3a8c), .border = border, .width = 3, .radius = 8});
  write_middle(canvas, r.at() + Vec2{0, 38}, r.w, text, 24);
}

void draw_pause(Canvas& canvas) {
  const Vec2 screen = canvas.size();
  darken(canvas, 0.6f);
  write_middle(canvas, {0, screen.y / 2 - 40}, screen.x, t("Pausa"), 56);
  draw_choice(canvas, resume_button(screen), t("Continuar  [Enter / A]"), GOLD_TEXT);
  draw_choice(canvas, abandon_button(screen), t("Abandonar  [X / B]"), Colour(0xff6b7a));
}

}  // namespace

Rect pause_button(Vec2 screen) {
  // The right edge lies 16 from the screen's, and the top at 70 leaves room for the purse above.
  return {screen.x - 70, 70, 54, 46};
}
Rect resume_button(Vec2 screen) {
  // Half the width of 320 is taken off the middle: on a screen 800 wide the button runs from 240
  // to 560.
  return {screen.x / 2 - 160, screen.y / 2, 320, 58};
}
Rect abandon_button(Vec2 screen) {
  // Placed 76 below the top of the resume button, which is 58 high, so 18 stay free between them.
  // A taller button there needs a larger step here.
  return {screen.x / 2 - 160, screen.y / 2 + 76, 320, 58};
}

void draw_hud(Canvas& canvas, const Scene& scene) {
  const Player& p = *scene.run.player;
  const float wide = canvas.size().x;
  canvas.box({0, 0, wide, 8}, dark(0.55f));
  // The clamp keeps the bar within the screen even if the experience is above what the next level
  // needs.
  canvas.box({0, 0, wide * std::clamp(p.xp / p.xp_next, 0.f, 1.f), 8}, SKY);
  draw_health(canvas, scene);
  draw_held(canvas, scene);
  draw_news(canvas, scene);
  draw_purse(canvas, scene);
  draw_pause_button(canvas);
  write_middle(canvas, {0, 36}, wide, clock_of(scene), 28);
  // These come last because their darkening covers whatever has been drawn so far. If the run has
  // ended and is paused too, the pause screen lies on top.
  if (has_ended(scene.run)) draw_end(canvas, scene);
  if (scene.run.paused) draw_pause(canvas);
}

}  // namespace older
