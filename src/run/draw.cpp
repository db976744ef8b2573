#include "run/draw.h"

#include "engine/window.h"
#include "progress/save.h"
#include "run/aim.h"
#include "run/camera.h"
#include "run/hud/notices.h"
#include "run/hud/signs.h"
#include "run/hud/stick.h"
#include "run/hud/team_button.h"
#include "run/partner.h"
#include "run/player.h"
#include "run/player_damage.h"
#include "run/run.h"
#include "run/shield.h"
#include "stage/layers.h"
#include "stage/particles.h"
#include "stage/scenery.h"

namespace {

// Nobody who is steered is lost among others.
constexpr int PARTNER_ORDER = 12, PLAYER_ORDER = 13, SHIELD_ORDER = 15, AIM_ORDER = 50,
              FLOATER_ORDER = 60, SCREEN_ORDER = 100;
constexpr Colour STEERED{1, 0.98f, 0.92f, 0.9f};  // the line around them
constexpr float CALM_FLASH = 0.35f;
constexpr double WHOLE_SHIELD = 0.35;  // of the player's full health

void draw_steered(Canvas& canvas, const Run& run, Creature body, int order) {
  canvas.place({order});
  body.at = on_pixels(run, canvas, body.at);
  stand_on(body, run.world->ground);
  body.rim = STEERED;
  draw_creature(canvas, body, saved().settings.shake_level() == 0 ? 1 : CALM_FLASH);
  draw_grass_before(canvas, *run.world, body);
  draw_trees_before(canvas, *run.world, body);
}

void draw_shield(Canvas& canvas, const Run& run) {
  const Creature& body = run.player->body;
  double left = run.defence->shield / (run.player->health.max() * WHOLE_SHIELD);
  if (left > 0 && !run.player->dead)
    draw_bubble(canvas, body.body(), std::max(body.radius, body.body_height / 2) + 12, body.bob / 6,
                std::min(float(left), 1.f));
}

void draw_creatures(Canvas& canvas, const Run& run) {
  if (run.partner && !run.player->dead) draw_steered(canvas, run, run.partner->body, PARTNER_ORDER);
  if (is_down(run)) return;
  draw_steered(canvas, run, run.player->body, PLAYER_ORDER);
  canvas.place({SHIELD_ORDER});
  draw_shield(canvas, run);
}

}  // namespace

void paint_ahead(const Run& run) {
  Vec2 seen = View{}.size() / run.camera->cam_zoom;  // other windows paint what is missing
  Vec2 corner = run.player->body.at - seen / 2;
  paint_ahead(*run.world, {corner.x, corner.y, seen.x, seen.y});
}

void draw_run(Canvas& canvas, const Run& run) {
  Camera seen = camera_for(run, canvas);
  seen.look(canvas);
  draw_world(canvas, *run.world, seen.view(canvas));
  canvas.place({0, LAYER_PARTICLES});
  run.particles->draw(canvas, seen.view(canvas));
  draw_creatures(canvas, run);
  canvas.place({AIM_ORDER});
  draw_aim_mark(canvas, run);
  canvas.pop();

  canvas.place({FLOATER_ORDER});
  draw_floaters(canvas, run, seen);
  canvas.place({SCREEN_ORDER});
  draw_notices(canvas, run);
  draw_stick(canvas, run);
  draw_team_button(canvas, run);
  draw_signs(canvas, run);
}
