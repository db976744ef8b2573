/*
 * Draws one frame of a run: the shop alone while it is open, otherwise the world and then what
 * lies over it on the screen. `draw_fight` looks through the camera for everything in the world
 * and leaves that view before the floaters. `canvas.place` sets the order for the calls after it,
 * so a new call has to stand behind the right `place`.
 */
#include "run/draw.h"

#include "engine/window.h"
#include "kit/effect_quality.h"
#include "run/camera.h"
#include "run/cards/draw_cards.h"
#include "run/combat/ally.h"
#include "run/combat/fields.h"
#include "run/combat/orbit.h"
#include "run/combat/shots.h"
#include "run/combat/warning.h"
#include "run/combat/zones.h"
#include "run/draw_order.h"
#include "run/ending.h"
#include "run/enemies/draw_enemies.h"
#include "run/enemies/enemy_shots.h"
#include "run/events/map_events.h"
#include "run/events/shop.h"
#include "run/hud/draw_notices.h"
#include "run/hud/hud.h"
#include "run/judgment/judgment.h"
#include "run/moves/evolved_look.h"
#include "run/moves/fused.h"
#include "run/player/aim.h"
#include "run/player/draw_player.h"
#include "run/player/player.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "run/stick.h"
#include "run/world/day_night.h"
#include "run/world/glimpses.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "run/world/weather.h"
#include "stage/layers.h"
#include "stage/particles.h"
#include "stage/scenery.h"

namespace {

// Draws the player's own attacks translucent, so that they don't hide enemies.
void draw_pale(Canvas& canvas, const Run& run, void (*draw)(Canvas&, const Run&)) {
  // The fade is set between `push` and `pop`, so it ends with this attack and doesn't reach the
  // enemies drawn next.
  canvas.push();
  canvas.set_fade(attack_opacity());
  draw(canvas, run);
  canvas.pop();
}

}  // namespace

void paint_ahead(const Run& run) {
  // A higher zoom shows less of the world: at zoom 2, a view 800 wide covers 400 pixels of ground.
  Vec2 seen = View{}.size() / run.camera->zoom;  // larger windows paint the rest later
  Vec2 corner = run.player->body.at - seen / 2;
  paint_ahead(*run.world, {corner.x, corner.y, seen.x, seen.y});
}

void draw_fight(Canvas& canvas, const Run& run) {
  Camera camera = camera_for(run, canvas);
  Rect seen = camera.view(canvas);
  camera.look(canvas);
  draw_terrain(canvas, run, seen);
  draw_light(canvas, run, seen);
  draw_weather(canvas, run, seen);
  fused::draw_pieces(canvas, run, seen);  // below warnings
  draw_super_move(canvas, run, seen);
  draw_giant(canvas, run, seen);
  canvas.place({ORDER_WORLD, LAYER_MARKS});
  draw_zones(canvas, run, seen);
  draw_seals(canvas, run);
  draw_pale(canvas, run, draw_fields);
  draw_warnings(canvas, run);
  draw_pickups(canvas, run);
  draw_map_events(canvas, run);
  draw_glimpses(canvas, run);
  draw_visit(canvas, run);
  draw_enemies(canvas, run);
  draw_ally(canvas, run, *run.ally);
  canvas.place({ORDER_WORLD, LAYER_EFFECTS});
  draw_pale(canvas, run, draw_shots);
  draw_pale(canvas, run, draw_orbit);
  canvas.place({ORDER_WORLD, LAYER_PARTICLES});
  run.particles->draw(canvas, seen);
  canvas.place({ORDER_SKY});  // the player must not hide what is about to hit it
  draw_enemy_shots(canvas, run);
  draw_partner(canvas, run);
  draw_player(canvas, run);
  canvas.place({ORDER_AIM});
  draw_aim_mark(canvas, run);
  // Ends the view that `camera.look` began. The floaters come after it and therefore get the
  // camera as an argument, to find their places on the screen.
  canvas.pop();

  canvas.place({ORDER_FLOATERS});
  draw_floaters(canvas, run, camera);
}

void draw_run(Canvas& canvas, const Run& run) {
  // Returns early, so the HUD, notices and cards are left out too while the shop is open.
  if (run.map_events->shop->open) return draw_shop(canvas, run);
  draw_fight(canvas, run);
  canvas.place({ORDER_TINT});
  draw_arrival(canvas, run);
  canvas.push();
  // The stick lies inside the same `push` and fades along with the HUD. During a descent both are
  // invisible.
  canvas.set_fade(is_descending(run) ? 0 : hud_fade(run));
  draw_hud(canvas, run);
  canvas.place({ORDER_STICK});
  draw_stick(canvas, run);
  // Must come before the announcements, which would otherwise vanish with the HUD at the end of a
  // run.
  canvas.pop();
  canvas.place({ORDER_CINEMATIC});
  draw_announcement(canvas, run);
  draw_judgment(canvas, run);
  if (!is_descending(run)) draw_giant_title(canvas, run);
  // Called after the cinematic but drawn below it, since ORDER_NOTICES comes before
  // ORDER_CINEMATIC: the order decides, not the sequence of calls.
  canvas.place({ORDER_NOTICES});
  draw_notices(canvas, run);
  canvas.place({ORDER_CARDS});
  draw_cards(canvas, run);
}
