/*
 * Runs an endless exchange of shots between two creatures and paints it into a rectangle. step
 * moves the clocks, the creatures and the particles, while draw only reads them. shot_t_ drives
 * the loop: at zero an attack starts, after the flight time hit lets the particles burst, and
 * after the interval it returns to zero. The saved settings are read again on each draw, so a
 * changed option shows in the next picture without any notification.
 */
#include "menu/settings/small_game.h"

#include "content/roles.h"
#include "kit/effect_quality.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "stage/camera.h"
#include "stage/effect_sprites.h"
#include "stage/layers.h"
#include "stage/scenery.h"
#include "stage/tiles.h"

namespace {

constexpr int SEED = 7;
constexpr Vec2 MIN_VIEW{280, 160};  // world pixels that the screen shows at least
constexpr Vec2 OWN_OFFSET{-34, 14}, WILD_OFFSET{52, 8};        // from the middle
constexpr float HEADROOM = 72;                                 // world pixels above the middle
constexpr float FLIGHT_SECONDS = 0.45f, SHOT_INTERVAL = 1.1f;  // seconds
constexpr float STICK_RADII[] = {30, 40, 54};                  // as the setting says

Rect view_around(Vec2 middle) {
  return {middle.x - MIN_VIEW.x / 2, middle.y - MIN_VIEW.y / 2, MIN_VIEW.x, MIN_VIEW.y};
}

// Takes the first listed number that differs from the player's species, so that the fighters can
// be told apart. If there is none, the player's species meets its own kind.
const Species& opponent() {
  const Species& own = selected_species();
  for (int number : roles().preview_wild)
    if (number != own.number) return playable_species(number);
  return own;
}

Palette palette_of(const Creature& creature) {
  return ::palette_of(creature.species->types[0]);
}

}  // namespace

SmallGame::SmallGame(bool touch)
    : touch_(touch),
      world_(SEED, {.any = false, .traps = false}),
      own_(make_creature(selected_species())),
      wild_(make_creature(opponent())) {
  world_.expects_next_biome = false;
  world_.ground.set_biome(0, true);
  world_.fill(middle_);
  own_.at = middle_ + OWN_OFFSET;
  wild_.at = middle_ + WILD_OFFSET;
  // Tall ones stand lower, or their heads would be out of sight.
  own_.at.y += std::max(0.f, middle_.y - HEADROOM - extent(own_).y);
  face(own_, 0);
  face(wild_, PI);
}

void SmallGame::step(float dt) {
  time_ += dt;
  hit_t_ += dt;
  shake_t_ = std::max(0.f, shake_t_ - dt);
  // Repeated on each step until paint_some reports true. Until then draw fills the view with plain
  // green instead of the world.
  if (!painted_) painted_ = paint_some(world_, view_around(middle_));
  // The exact comparison with 0 holds because the wrap below assigns 0 instead of subtracting the
  // interval. Each round thus starts one attack.
  if (shot_t_ == 0) do_attack(own_, Clip::shoot, SHOT_INTERVAL, 0);
  float before = std::exchange(shot_t_, shot_t_ + dt);
  // Comparing the time before and after the step finds the one step that crosses the end of the
  // flight: from 0.4 to 0.5 it hits, from 0.5 to 0.6 it does not. This must precede the wrap, or a
  // long step could lose the hit.
  if (before < FLIGHT_SECONDS && shot_t_ >= FLIGHT_SECONDS) hit();
  if (shot_t_ >= SHOT_INTERVAL) shot_t_ = 0;
  // Starts at 0.8 on a hit and is gone after about 0.13 seconds. As hit_t_ begins at 9, nothing
  // flashes before the first hit.
  wild_.flash = std::max(0.f, 0.8f - hit_t_ * 6);
  step_creature(own_, dt);
  step_creature(wild_, dt);
  particles_.set_quality(particle_density());
  particles_.step(dt);
}

void SmallGame::hit() {
  hit_t_ = 0;
  particles_.burst(wild_.body(), tone_of(palette_of(own_), Tone::middle), 14);
}

void SmallGame::draw(Canvas& canvas, const Rect& r) const {
  // Inside the pushed view coordinates count from the corner of r, so the helpers work with
  // canvas.size() and don't need r.
  canvas.push_view(r);
  if (!painted_) canvas.box({0, 0, r.w, r.h}, Colour(0x4d9a4a));
  draw_fight(canvas);
  canvas.raise();
  if (touch_) draw_thumbs(canvas);
  draw_figures(canvas);
  canvas.pop_view();
}

void SmallGame::draw_fight(Canvas& canvas) const {
  Camera camera{middle_, 3 / GROUND_SCALE};
  // The swing shrinks with the time left: right after shake() it is 9 * 0.5 = 4.5 world pixels,
  // times the factor from the setting. Different rates for x and y keep it from being a plain back
  // and forth.
  float far = 9 * shake_t_ * saved().settings.shaking();
  camera.at += Vec2{std::sin(time_ * 71), std::cos(time_ * 83)} * far;
  const Rect seen = camera.view(canvas);
  camera.look(canvas);
  if (painted_) draw_world(canvas, world_, seen);
  for (const Creature* one : {&own_, &wild_}) {
    canvas.place({0, LAYER_WORLD, one->at.y});
    draw_creature(canvas, *one);
  }
  canvas.place({0, LAYER_EFFECTS});
  // The dots and the shot share these two ends. With manual aim, seven dots stand at 0.1, 0.24 and
  // so on up to 0.94 of the way.
  const Vec2 from = own_.body() + Vec2{24, 0}, to = wild_.body();
  if (saved().settings.manual_aim)
    for (float way = 0.1f; way < 1; way += 0.14f)
      canvas.disc(mix(from, to, way), 2.4f, Colour(0xffffff, 0.8f));
  if (shot_t_ < FLIGHT_SECONDS) {
    canvas.push();
    canvas.set_fade(attack_opacity());
    draw_effect(canvas, mix(from, to, shot_t_ / FLIGHT_SECONDS),
                {.shape = EffectShape::orbelec,
                 .palette = palette_of(own_),
                 .frame = int(time_ * 12),
                 .scale = 1.5f});
    canvas.pop();
  }
  canvas.place({0, LAYER_PARTICLES});
  particles_.draw(canvas, seen);
  canvas.pop();
  if (saved().settings.damage_numbers && hit_t_ < 0.7f) {
    // The camera's transform is already popped here, so the world position is converted by hand:
    // distance from the camera times zoom, counted from the middle of the view. The number keeps
    // its text size this way and climbs 14 units in its 0.7 seconds.
    Vec2 foot = canvas.size() / 2 + (wild_.head(8) - camera.at) * camera.zoom;
    canvas.raise();
    canvas.text({.size = 22, .colour = Colour(0xffe27a), .align = Align::centre, .outline = 2},
                foot - Vec2{0, 22 + 20 * hit_t_}, "24");
  }
}

void SmallGame::draw_thumbs(Canvas& canvas) const {
  const SettingsRecord& settings = saved().settings;
  const Vec2 size = canvas.size();
  // The clamp keeps the index inside the table whatever number was saved.
  const float radius = STICK_RADII[std::clamp(settings.stick, 0, 2)];
  // A floating stick appears at changing places.
  Vec2 stick{radius + 12, size.y - radius - 12};
  // The place changes every 3 seconds, between 25 % and 16 % of the width.
  if (!settings.stick_fixed)
    stick = Vec2{size.x * (int(time_ / 3) % 2 ? 0.16f : 0.25f),
                 size.y * (int(time_ / 3) % 2 ? 0.62f : 0.54f)};
  canvas.disc(stick, radius, Colour(0, 0, 0, 0.25f));
  canvas.ring(stick, radius, 3, Colour(0xffffff, 0.85f));
  Vec2 thumb = stick + from_angle(time_ * 1.4f) * radius * 0.6f;
  canvas.disc(thumb, 13, Colour(0xffffff, 0.9f));
  draw_icon(canvas, icon("hand"), thumb + Vec2{8, 16}, 32);

  Vec2 action{settings.action_side == 1 ? 26.f : size.x - 26, size.y * 0.48f};
  canvas.disc(action, 20, Colour(0x2b1a00));
  canvas.disc(action, 18, Colour(0xf6c433));
  draw_icon(canvas, icon("ball"), action, 16);

  // Four slots of 24 at steps of 28 take up 108, so starting 54 left of the middle centres them.
  // The first has the gold frame.
  for (int i = 0; i < 4; ++i) {
    Rect slot{size.x / 2 - 54 + 28 * float(i), size.y - 30, 24, 24};
    canvas.box(slot, Colour(0x0d1c2e));
    canvas.frame(slot, 2, i ? Colour(0x7fa8f5) : Colour(0xf6c433));
  }
  canvas.box({size.x - 26, 8, 18, 18}, Colour(0x0d1c2e));
  for (float x : {21.f, 15.f}) canvas.box({size.x - x, 12, 3, 10}, Colour(0xffffff));
}

void SmallGame::draw_figures(Canvas& canvas) const {
  // The figures are fixed samples that show how the readouts look; nothing is measured here.
  TextStyle small{.size = 11, .shadow = {1, 1}};
  if (saved().settings.fps_shown) {
    small.align = Align::right;
    canvas.text(small, {canvas.size().x - 34, 8}, fill(t("%d FPS"), 60));
    small.align = Align::left;
  }
  if (!saved().settings.stats_shown) return;
  const Rect box{6, 6, 74, 52};
  canvas.box(box, Colour(0x0d1c2e, 0.9f));
  canvas.frame(box, 2, Colour(0xdfe9f2));
  for (int i = 0; i < 3; ++i) {
    float y = 14 + 14 * float(i);
    canvas.box({14, y, 8, 8}, i == 0   ? Colour(0x5fe08a)
                              : i == 1 ? Colour(0x7fe0ff)
                                       : Colour(0xff6b6b));
    canvas.text(small, {28, y - 2}, i == 0 ? "100" : i == 1 ? "110%" : "125%");
  }
}
