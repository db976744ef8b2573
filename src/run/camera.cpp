/*
 * Works out which part of the world a run shows. Functions such as `pan_to` and `shake` only store
 * a wish in `run.camera`, `update_camera` advances it with time, and the view is derived from it
 * at each call. Drawing, screen positions and the visible area all build on `zoom` and `centre`,
 * so they agree, except that the shake offset enters only in `camera_for`.
 */
#include "run/camera.h"

#include "engine/window.h"
#include "kit/actions.h"
#include "progress/save.h"
#include "run/countdown.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/world.h"

namespace {

constexpr int ZOOM_STEP = 5;       // percent
constexpr float SHAKE_DECAY = 30;  // units of shaking a second
constexpr float PAN_SECONDS = 0.5f;

// 1 to zoom in, -1 to zoom out.
int zoom_steps(const Event& event) {
  if (event.kind == EventKind::wheel) return event.by.y > 0 ? 1 : event.by.y < 0 ? -1 : 0;
  auto pressed = [&](Action action) {
    return event.kind == EventKind::key_down && means(event, action);
  };
  return int(pressed(Action::nearer)) - int(pressed(Action::farther));
}

// The zoom setting, adjusted slightly so that each painted pixel covers whole device pixels. `unit`
// is device pixels per unit. It never shows more than the generated part of the world.
float zoom(const Run& run, Vec2 screen, float unit) {
  constexpr float MAX_ADJUSTMENT = 0.03f;
  // At this zoom, the longer side of the screen spans exactly `WORLD_ALIVE` units.
  float least = std::max(screen.x, screen.y) / WORLD_ALIVE;
  float wished = std::max(run.camera->zoom, least);
  // If a painted pixel would cover 4.1 device pixels, 4 is only 2.4% away and is taken. From 3.4
  // to 3 would be 12%, so the wished zoom stays.
  float even = std::round(wished * GROUND_SCALE * unit) / (GROUND_SCALE * unit);
  const float usual =
      even >= least && std::abs(even / wished - 1) <= MAX_ADJUSTMENT ? even : wished;
  const float most = run.camera->zoom_limit;
  // The limit can only zoom out: one of 0, or above the usual zoom, changes nothing. Blending by
  // `panned` lets the zoom change in step with the pan.
  if (most <= 0 || most >= usual) return usual;
  return std::max(least, mix(usual, most, smooth(run.camera->panned)));
}

// The world position at the centre of the screen.
Vec2 centre(const Run& run) {
  const FollowCamera& camera = *run.camera;
  const Vec2 player = seen_player(run).at;
  return mix(player, camera.relative ? player + camera.target : camera.target,
             smooth(camera.panned));
}

Vec2 rounded(Vec2 v) {
  return {std::round(v.x), std::round(v.y)};
}

}  // namespace

void apply_zoom_setting(Run& run) {
  run.camera->zoom =
      float(std::clamp(saved().settings.camera_zoom, MIN_CAMERA_ZOOM, MAX_CAMERA_ZOOM)) / 100;
}

bool take_zoom(Run& run, const Event& event) {
  int wish = zoom_steps(event);
  if (!wish || on_phone() || phase(run) != Phase::playing) return false;
  // Counts in whole percent, so 1.65 becomes 165 and then 170 or 160, and rounding errors don't
  // add up over many steps.
  int percent = int(std::lround(run.camera->zoom * 100)) + wish * ZOOM_STEP;
  run.camera->zoom = float(std::clamp(percent, MIN_CAMERA_ZOOM, MAX_CAMERA_ZOOM)) / 100;
  change_save().settings.camera_zoom = int(std::lround(run.camera->zoom * 100));
  return true;
}

void shake(Run& run, float strength) {
  run.camera->shake = std::max(run.camera->shake, strength);
}

void pan_to(Run& run, Vec2 target, float seconds) {
  run.camera->target = target;
  run.camera->pan_t = seconds;
  // Clears what an earlier pan may have left. `pan_toward` and `show_with_player` therefore set
  // their own values after calling this.
  run.camera->relative = false;
  run.camera->zoom_limit = 0;
}

void pan_toward(Run& run, Vec2 target, float seconds) {
  constexpr Vec2 MAX_SHARE{0.22f, 0.1f};  // of the picture
  const Vec2 way = target - run.player->body.at, seen = in_sight(run).size();
  // The share shortens the way until it fits both limits. With a view 800 units wide, a target
  // 2000 to the right gets 0.22 * 800 / 2000 = 0.088, a shift of 176 units. The lower bound of 1
  // avoids a division by zero.
  const float share = std::min({1.f, MAX_SHARE.x * seen.x / std::max(1.f, std::abs(way.x)),
                                MAX_SHARE.y * seen.y / std::max(1.f, std::abs(way.y))});
  pan_to(run, way * share, seconds);
  run.camera->relative = true;
}

void show_with_player(Run& run, const Rect& other, float seconds) {
  constexpr float CLOCK_HEIGHT = 110, MOVES_HEIGHT = 180;  // units
  const Creature& player = run.player->body;
  const float top = std::min(other.y, player.head().y),
              bottom = std::max(other.bottom(), player.at.y);
  const float most = (view().size().y - CLOCK_HEIGHT - MOVES_HEIGHT) / (bottom - top);
  const float zoom = std::min(run.camera->zoom, most);
  // The free strip between the panels has its middle (180 - 110) / 2 = 35 screen units above that
  // of the screen, so the camera looks 35 / `zoom` further down in the world.
  pan_to(run,
         {(other.centre().x + player.at.x) / 2,
          (top + bottom + (MOVES_HEIGHT - CLOCK_HEIGHT) / zoom) / 2},
         seconds);
  run.camera->zoom_limit = most;
}

void reset_camera(Run& run) {
  // The target and the zoom limit can stay, since they have no weight while `panned` is 0.
  run.camera->pan_t = run.camera->panned = run.camera->shake = 0;
}

void update_camera(Run& run, float dt) {
  FollowCamera& camera = *run.camera;
  float far = camera.shake * saved().settings.shaking();
  camera.shake_offset =
      far > 0 ? Vec2{run.fx_rng.range(-far, far), run.fx_rng.range(-far, far)} : Vec2{};
  // A shake of 14 fades out in 14 / 30, or about 0.47 seconds.
  camera.shake = std::max(0.f, camera.shake - SHAKE_DECAY * dt);
  count_down(camera.pan_t, dt);
  // Moves there and back at the same speed, half a second for the whole way. A pan shorter than
  // that turns round before it has arrived.
  camera.panned = toward(camera.panned, camera.pan_t > 0 ? 1 : 0, dt / PAN_SECONDS);
}

Camera camera_for(const Run& run, const Canvas& canvas) {
  float near = zoom(run, canvas.size(), canvas.unit()), pixels = near * canvas.unit();
  // The centre of an odd number of pixels lies within a pixel.
  Vec2 middle = canvas.size() * canvas.unit() / 2;
  // A width of 1281 device pixels has its middle at 640.5, so half a pixel is added after the
  // rounding; for even sizes this is 0.
  Vec2 odd = middle - Vec2{std::floor(middle.x), std::floor(middle.y)};
  Vec2 at = on_pixels(run, canvas, centre(run) + run.camera->shake_offset / near);
  return {at + odd / pixels, near};
}

Vec2 on_pixels(const Run& run, const Canvas& canvas, Vec2 at) {
  float pixels = zoom(run, canvas.size(), canvas.unit()) * canvas.unit();
  return rounded(at * pixels) / pixels;
}

Vec2 on_screen(const Run& run, Vec2 at) {
  Vec2 screen = view().size();
  return screen / 2 + (at - centre(run)) * zoom(run, screen, view().unit());
}

Rect in_sight(const Run& run) {
  Vec2 screen = view().size(), size = screen / zoom(run, screen, view().unit());
  Vec2 corner = centre(run) - size / 2;
  return {corner.x, corner.y, size.x, size.y};
}
