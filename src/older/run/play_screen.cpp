#include "older/run/play_screen.h"

#include "engine/window.h"
#include "kit/actions.h"
#include "older/run/body.h"
#include "older/run/casts.h"
#include "older/run/dangers.h"
#include "older/run/enemies.h"
#include "older/run/fields.h"
#include "older/run/hud.h"
#include "older/run/shots.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/hud/notices.h"
#include "run/hud/stick.h"
#include "run/player/hands.h"
#include "run/player/player.h"
#include "stage/layers.h"
#include "stage/particles.h"

namespace older {

namespace {

// 1 for the next slot, -1 for the one before it.
int slots_on(const Event& event) {
  return int(asks_for(event, Action::next)) - int(asks_for(event, Action::prev));
}

void choose_move(Scene& scene, const Event& event) {
  const int count = int(scene.run.slots->all.size());
  for (int i = 0; i < count; ++i)
    if (asks_for(event, Action(int(Action::slot1) + i))) return use_slot(scene, i);
  if (const int by = slots_on(event))
    use_slot(scene, (scene.run.slots->active + by + count) % count);
}

void draw_scene(Canvas& canvas, const Scene& scene) {
  const Run& run = scene.run;
  const Camera camera = camera_for(run, canvas);
  const Rect seen = camera.view(canvas);
  camera.look(canvas);
  draw_land(canvas, scene, seen);
  canvas.place({ORDER_WORLD, LAYER_MARKS});
  draw_warnings(canvas, scene);
  draw_fields(canvas, scene);
  draw_enemies(canvas, scene);
  draw_body(canvas, run.player->body);
  canvas.place({ORDER_WORLD, LAYER_EFFECTS});
  draw_pickups(canvas, scene);
  draw_shots(canvas, scene);
  draw_enemy_shots(canvas, scene);
  canvas.place({ORDER_WORLD, LAYER_PARTICLES});
  run.particles->draw(canvas, seen);
  canvas.pop();
  canvas.place({ORDER_FLOATERS});
  draw_floaters(canvas, run, camera);
}

}  // namespace

PlayScreen::PlayScreen(const Revision& revision, int species, uint64_t seed,
                       std::function<void()> leave)
    : scene_(revision, species, seed), leave_(std::move(leave)) {
  dress(revision);
  begin_hands(scene_.run);
}

void PlayScreen::heed_system(const Event& event) {
  const bool over = scene_.run.player->dead;
  if (event.kind == EventKind::background && !scene_.settled) store_run(result_of(scene_));
  if (event.kind == EventKind::background || event.kind == EventKind::focus_lost)
    scene_.run.paused = !over && !scene_.cards.open;
  if (event.kind == EventKind::quit) settle(scene_);
}

void PlayScreen::abandon() {
  settle(scene_);
  leave_();
}

// Cards take every press while they are open. The stick only looks on.
bool PlayScreen::take(const Event& event) {
  heed_system(event);
  watch_hands(scene_.run, event);
  if (!scene_.run.player->dead && take_cards(scene_, event)) return true;
  if (take_slot_bar(scene_, event)) return true;
  watch_stick(scene_.run, event);
  return is_any_press(event) && take_press(event);
}

bool PlayScreen::take_press(const Event& event) {
  if (scene_.run.player->dead) {
    if (scene_.death_t > REST_AFTER_END && !slots_on(event)) leave_();
    return true;
  }
  return scene_.run.paused ? take_in_pause(event) : take_in_play(event);
}

bool PlayScreen::take_in_pause(const Event& event) {
  const Vec2 screen = view().size();
  auto touches = [&](const Rect& r) { return is_press(event) && r.has(event.at); };
  if (asks_for(event, Action::pause) || asks_for(event, Action::confirm) ||
      touches(resume_button(screen)))
    scene_.run.paused = false;
  else if (asks_for(event, Action::cancel) || touches(abandon_button(screen)))
    abandon();
  return true;
}

bool PlayScreen::take_in_play(const Event& event) {
  if (asks_for(event, Action::pause) ||
      (is_press(event) && pause_button(view().size()).has(event.at)))
    scene_.run.paused = true;
  else
    choose_move(scene_, event);
  return true;
}

void PlayScreen::step(float dt) {
  older::step(scene_, dt);
}

void PlayScreen::draw(Canvas& canvas) const {
  draw_scene(canvas, scene_);
  canvas.place({ORDER_TINT});
  draw_sky(canvas, scene_);
  canvas.place({ORDER_HUD});
  draw_hud(canvas, scene_);
  canvas.place({ORDER_STICK});
  draw_stick(canvas, scene_.run);
  canvas.place({ORDER_SLOTS});
  draw_slot_bar(canvas, scene_);
  canvas.place({ORDER_CARDS});
  draw_cards(canvas, scene_);
}

}  // namespace older
