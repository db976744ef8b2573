#include "run/draw.h"

#include "engine/window.h"
#include "progress/save.h"
#include "run/aim.h"
#include "run/eye.h"
#include "run/hud/signs.h"
#include "run/hud/stick.h"
#include "run/hud/team_button.h"
#include "run/hurt.h"
#include "run/partner.h"
#include "run/player.h"
#include "run/run.h"
#include "run/shield.h"
#include "stage/layers.h"
#include "stage/scenery.h"

namespace {

// The player is never lost among others.
constexpr int PLAYER_ORDER = 13, SHIELD_ORDER = 15, AIM_ORDER = 50, SCREEN_ORDER = 100;
constexpr float CALM_FLASH = 0.35f;
constexpr float WHOLE_SHIELD = 0.35f;  // of the player's full health

// It stands on whole device pixels, as the ground does, and in the water that is there.
Creature placed(Canvas& canvas, const Run& run, Creature body) {
  body.at = on_pixels(run, canvas, body.at);
  stand_on(body, run.world->ground);
  return body;
}

void draw_body(Canvas& canvas, const Run& run, const Creature& body) {
  draw_creature(canvas, body, saved().settings.shake_level() == 0 ? 1 : CALM_FLASH);
  draw_grass_before(canvas, *run.world, body);
}

void draw_shield(Canvas& canvas, const Run& run) {
  const Creature& body = run.player->body;
  float left = run.guard->shield / std::max(1.f, run.player->max_hp * WHOLE_SHIELD);
  if (left > 0 && !run.player->dead)
    draw_bubble(canvas, body.body(), std::max(body.radius, body.body_height / 2) + 12, body.bob / 6,
                std::min(left, 1.f));
}

void draw_creatures(Canvas& canvas, const Run& run) {
  if (run.partner && !run.player->dead) {
    canvas.place({0, LAYER_WORLD, run.partner->body.at.y});
    draw_body(canvas, run, placed(canvas, run, run.partner->body));
  }
  if (is_down(run)) return;
  canvas.place({PLAYER_ORDER, LAYER_WORLD, run.player->body.at.y});
  Creature player = placed(canvas, run, run.player->body);
  draw_body(canvas, run, player);
  draw_trees_before(canvas, *run.world, player);
  canvas.place({SHIELD_ORDER});
  draw_shield(canvas, run);
}

}  // namespace

void paint_ahead(const Run& run) {
  Vec2 seen = View{}.size() / run.eye->cam_zoom;  // other windows paint what is missing
  Vec2 corner = run.player->body.at - seen / 2;
  paint_ahead(*run.world, {corner.x, corner.y, seen.x, seen.y});
}

void draw_run(Canvas& canvas, const Run& run) {
  Camera eye = camera(run, canvas);
  eye.look(canvas);
  draw_world(canvas, *run.world, eye.view(canvas));
  draw_creatures(canvas, run);
  canvas.place({AIM_ORDER});
  draw_aim_mark(canvas, run);
  canvas.pop();

  canvas.place({SCREEN_ORDER});
  draw_stick(canvas, run);
  draw_team_button(canvas, run);
  draw_signs(canvas, run);
}
