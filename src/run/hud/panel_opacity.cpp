/*
 * Works out how opaque a panel is from its distance to the nearest creature that counts, after
 * turning each body into a rectangle on the HUD.
 */
#include "run/hud/panel_opacity.h"

#include "run/enemies/enemy.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/run.h"

namespace {

Rect body_on_hud(const HudLayout& layout, const Run& run, const Creature& body) {
  // From the top left of the head to the feet, where the creature's position is.
  Vec2 half{body.radius, 0}, head = on_hud(layout, run, body.at - half - Vec2{0, body.body_height});
  return {head.x, head.y, (on_hud(layout, run, body.at + half) - head).x,
          (on_hud(layout, run, body.at) - head).y};
}

}  // namespace

float panel_opacity(const Run& run, const HudLayout& layout, const Rect& panel, Behind who,
                    float least) {
  constexpr float FADE_DISTANCE = 30;  // units
  // Starting at the full distance means that creatures farther away change nothing.
  float free = FADE_DISTANCE;
  auto spare = [&](const Creature& body) {
    Rect place = body_on_hud(layout, run, body);
    // The gap along each axis, 0 where the two overlap. If both are 0, the creature is behind the
    // panel.
    float x = std::max({0.f, place.x - panel.right(), panel.x - place.right()}),
          y = std::max({0.f, place.y - panel.bottom(), panel.y - place.bottom()});
    free = std::min(free, length({x, y}));
  };
  spare(run.player->body);
  if (run.partner && !is_down(run)) spare(run.partner->body);
  if (who != Behind::players)
    run.enemies->alive.each([&](const Enemy& enemy) {
      if (enemy.boss || who == Behind::anybody) spare(enemy.body);
    });
  // With a least opacity of 0.35, a creature 15 units away gives 0.675.
  return mix(least, 1, free / FADE_DISTANCE);
}
