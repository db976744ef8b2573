/*
 * Plays a mode's scene as a loop on a clearing of a small world. `show` picks the cast and
 * restarts the clock; `step`, which needs the size of the control, places the actors for the
 * current time, lets the duels fire and fades in the first biome; `draw` paints the result.
 * Positions and shots follow from `t_` rather than from a simulation, so events such as a hit are
 * found by comparing the time before and after a step. Biome pictures come from a worker, and
 * until they arrive the preview keeps the former land, or at first draws nothing.
 */
#include "menu/mode_preview.h"

#include <array>
#include <cmath>
#include <utility>

#include "engine/window.h"
#include "engine/workers.h"
#include "progress/save.h"
#include "stage/backdrop_light.h"
#include "stage/effect_sprites.h"
#include "stage/ground_style.h"
#include "stage/layers.h"
#include "stage/portal.h"
#include "stage/scenery.h"

namespace {

constexpr int SEED = 7;
constexpr float LOW_BOX_HEIGHT = 220;    // units; lower boxes get smaller pixels
constexpr Vec2 CLEARING_SIZE{420, 240};  // world pixels in the middle kept free of props
constexpr float FADE_IN_SECONDS = 0.2f;
// Seconds before the biome changes, so that it stays while scrolling through the list.
constexpr float BIOME_DELAY = 0.15f;

// The area without rocks and lakes that is nearest to the origin.
Vec2 find_clearing(const Ground& ground) {
  constexpr int HALF_WIDTH = 6, HALF_HEIGHT = 3, MAX_RINGS = 40;  // tiles
  // Searches square rings around the origin. The top and bottom rows of a ring are walked tile by
  // tile, the rows between only at both ends: in ring 2 at y = 0, x is -2 and then 2.
  for (int ring = 0; ring < MAX_RINGS; ++ring)
    for (int y = -ring; y <= ring; ++y)
      for (int x = -ring; x <= ring; x += std::abs(y) == ring ? 1 : 2 * std::max(ring, 1))
        if (ground.is_floor({x - HALF_WIDTH, y - HALF_HEIGHT}, {x + HALF_WIDTH, y + HALF_HEIGHT}))
          return middle_of({x, y});
  // Nothing found within the rings: the origin is used.
  return {};
}

// The point where projectiles start and hit.
Vec2 hit_point(const Creature& body) {
  // Up is negative y. Tall bodies are capped at `SHOT_HEIGHT`, low ones are hit at half their
  // height.
  return body.at - Vec2{0, std::min(body.body_height / 2, SHOT_HEIGHT)};
}

// Seconds since its last shot; negative before the first one.
float since(const Duel& duel, float t) {
  // With a first shot at 0.5 and an interval of 2, a time of 3.1 gives 0.6.
  return t < duel.first ? -1 : std::fmod(t - duel.first, duel.interval);
}

}  // namespace

// Pictures painted on another thread, because they take longer than a frame.
struct ModePreview::Painted {
  std::array<std::unique_ptr<Sprites>, ALL_BIOME_COUNT> all;
  std::array<bool, ALL_BIOME_COUNT> wanted{};
};

ModePreview::~ModePreview() = default;

bool ModePreview::is_biome_painted(int biome) {
  std::unique_ptr<Sprites>& here = world_.scenery().sprites[size_t(biome)];
  if (!here) here = std::move(painted_->all[size_t(biome)]);
  // `wanted` is set by the first call, so asking again in later frames doesn't start a second job.
  if (here || std::exchange(painted_->wanted[size_t(biome)], true)) return here != nullptr;
  // Both functions copy the outer pointer; that is how the pictures painted by the first reach the
  // second.
  auto sprites = std::make_shared<std::unique_ptr<Sprites>>();
  start_job(
      [sprites, biome] {
        ground_style(biome);
        *sprites = std::make_unique<Sprites>(::biome(biome));
      },
      [sprites, biome, painted = painted_] { painted->all[size_t(biome)] = std::move(*sprites); });
  return false;
}

ModePreview::ModePreview()
    : painted_(std::make_shared<Painted>()), world_(SEED, {.any = false, .traps = false}) {
  // The clearing has to be known before props are removed around it and the world is filled there.
  clearing_ = find_clearing(world_.ground);
  world_.clear({clearing_.x - CLEARING_SIZE.x / 2, clearing_.y - CLEARING_SIZE.y / 2,
                CLEARING_SIZE.x, CLEARING_SIZE.y});
  world_.fill(clearing_);
  world_.expects_next_biome = false;
}

void ModePreview::show(PlayEntry entry) {
  entry_ = entry;
  scene_ = scene_of(entry).cast();
  world_.halloween = saved().settings.halloween;
  // `fade_in_` is left alone, so a change of mode doesn't fade in again.
  t_ = 0;
}

Stage ModePreview::stage() const {
  Stage stage = stage_of(entry_, size_, pixel_, t_);
  stage.actors = int(scene_.cast.size());
  // World pixels for each unit, the same factor as in `place`. `base` is then the world y of the
  // control's upper edge, which lets props sort among the creatures.
  stage.per_unit = GROUND_SCALE / pixel_;
  stage.base = clearing_.y - size_.y / 2 * stage.per_unit;
  return stage;
}

Vec2 ModePreview::place(Vec2 units) const {
  // The centre of the stage's middle area falls on the clearing, also when that area is a strip at
  // one side.
  return clearing_ + (units - stage().middle.centre()) * (GROUND_SCALE / pixel_);
}

void ModePreview::move(Actor& actor, float dt) {
  constexpr float MIN_WALKING_SPEED = 12;  // world pixels a second
  Creature& body = actor.body;
  const Vec2 before = body.at;
  const Stage now = stage();
  body.at = place(place_of(actor, now));
  actor.shown = true;
  if (actor.motion == Motion::enters_rift) {
    const float s = std::fmod(t_, RIFT_LOOP_SECONDS);
    // The hero keeps full size up to the rift, shrinks to 0 while entering and grows back to 1
    // until the fight starts. Close to 0 it is hidden.
    const float size =
        s < RIFT_REACHED_AT ? 1
        : s < RIFT_ENTERED_AT
            ? (RIFT_ENTERED_AT - s) / (RIFT_ENTERED_AT - RIFT_REACHED_AT)
            : std::min(1.f, (s - RIFT_ENTERED_AT) / (RIFT_FIGHT_AT - RIFT_ENTERED_AT));
    body.stretch = {size, size};
    actor.shown = size > 0.03f;
  }
  const Vec2 by = body.at - before;
  const bool goes =
      actor.motion == Motion::circles || actor.motion == Motion::climbs ||
      (actor.motion == Motion::enters_rift && std::fmod(t_, RIFT_LOOP_SECONDS) < RIFT_ENTERED_AT);
  if (actor.motion == Motion::climbs) face(body, -PI / 2);
  // Slow movement has no reliable direction, and above 120 pixels a second it is a jump, such as
  // the restart of the rift loop. Neither turns the body.
  if (goes && actor.motion != Motion::climbs && dt > 0 && length(by) / dt > MIN_WALKING_SPEED &&
      length(by) / dt < 10 * MIN_WALKING_SPEED)
    face(body, angle(by));
  move_legs(body, goes, length(by), dt);
  step_creature(body, dt);
}

void ModePreview::face_each_other() {
  for (const Duel& duel : scene_.duels) {
    Creature &from = scene_.cast[size_t(duel.from)].body, &to = scene_.cast[size_t(duel.to)].body;
    face(from, angle(to.at - from.at));
    face(to, angle(from.at - to.at));
  }
}

void ModePreview::fight(const Duel& duel, float before) {
  constexpr float FLASH_SECONDS = 0.18f;
  Actor &from = scene_.cast[size_t(duel.from)], &to = scene_.cast[size_t(duel.to)];
  const float previous = since(duel, before), now = since(duel, t_);
  if (duel.is_fatal)
    to.shown = std::fmod(t_, RIFT_LOOP_SECONDS) > RIFT_ENTERED_AT && now < FLIGHT_SECONDS;
  if (now < 0) return;
  // A shot begins when the time since the last one turns from negative to positive, or drops
  // because the interval restarted, as from 1.99 to 0.01.
  if (previous < 0 || previous > now) {
    const float way = angle(to.body.at - from.body.at);
    face(from.body, way);
    do_once(from.body, from.body.has(Clip::shoot) ? Clip::shoot : Clip::attack);
  }
  // True in the single step in which the projectile arrives, so one hit makes one burst.
  if (previous >= 0 && previous < FLIGHT_SECONDS && now >= FLIGHT_SECONDS)
    particles_.burst(hit_point(to.body),
                     tone_of(palette_of(from.body.species->types[0]), Tone::light));
  // Falls from 1 at the hit to 0 after 0.18 seconds; 0.09 seconds in, it is 0.5. The maximum keeps
  // the stronger flash when several duels share a target.
  to.body.flash = std::max(
      to.body.flash, now >= FLIGHT_SECONDS ? 1 - (now - FLIGHT_SECONDS) / FLASH_SECONDS : 0.f);
}

// At once, like the creatures on it. In a run the land changes slowly.
void ModePreview::show_biome(int biome) {
  const int before = world_.ground.biome();
  world_.ground.set_biome(biome, true);
  // Runs in each step once the biome is ready, so the painted ground is dropped only on a real
  // change.
  if (world_.ground.biome() != before) world_.scenery().ground = {};  // painted anew when drawn
}

void ModePreview::step(float dt, Vec2 size) {
  if (size.x < 1 || size.y < 1) return;
  size_ = size;
  const float unit = view().unit();
  // Rounds to whole screen pixels and converts back to units. At 1.25 pixels per unit, 3 units
  // become 3.75, then 4 pixels, which is 3.2 units.
  pixel_ = std::max(1.f, std::round((size.y < LOW_BOX_HEIGHT ? 2 : 3) * unit)) / unit;
  const float before = t_;
  t_ += dt;
  const int biome = scene_of(entry_).biome();
  const bool is_first = fade_in_ == 0;
  // The delay is tested first, so modes that are quickly scrolled past don't start a painting job.
  // The first biome skips the delay, as there is nothing to keep showing.
  const bool is_ready = (is_first || t_ > BIOME_DELAY) && is_biome_painted(biome);
  if (is_ready) show_biome(biome);
  if (is_ready || !is_first) fade_in_ = std::min(1.f, fade_in_ + dt / FADE_IN_SECONDS);
  world_.follow(clearing_, dt);
  for (Actor& actor : scene_.cast) {
    // Cleared before the duels run, because `fight` only ever raises it.
    actor.body.flash = 0;
    move(actor, dt);
  }
  // Needs the positions set by `move`, hence after that loop and in the first step of a scene.
  if (before == 0) face_each_other();
  for (const Duel& duel : scene_.duels) fight(duel, before);
  particles_.step(dt);
}

void ModePreview::draw_actor(Canvas& canvas, const Actor& actor) const {
  if (!actor.shown) return;
  // A copy, since `stand_on` adapts it to the ground while the actor must stay unchanged here.
  Creature body = actor.body;
  stand_on(body, world_.ground);
  if (actor.is_player) body.rim = {};
  canvas.place({0, LAYER_WORLD, body.at.y});
  draw_creature(canvas, body);
  if (const Picture* hat = picture(actor.hat)) {
    constexpr float ABOVE_FACE = 7;  // pixels
    const Vec2 foot = body.at - Vec2{0, height_above_ground(body)};
    canvas.picture(*hat, foot - Vec2{0, (float(body.species->face) + ABOVE_FACE) * GROUND_SCALE},
                   {std::floor(float(hat->w()) / 2), float(hat->h())}, GROUND_SCALE);
  }
  draw_grass_before(canvas, world_, body);
}

void ModePreview::draw_duel(Canvas& canvas, const Duel& duel) const {
  const float t = since(duel, t_);
  if (t < 0 || t > FLIGHT_SECONDS) return;
  const Creature &from = scene_.cast[size_t(duel.from)].body,
                 &to = scene_.cast[size_t(duel.to)].body;
  const MoveLook look = look_of(from.species->types[0]);
  const Vec2 a = hit_point(from), b = hit_point(to);
  constexpr int TRAIL_LENGTH = 3;
  for (int i = 0; i < TRAIL_LENGTH; ++i) {
    // The copies trail by 12% of the way each: halfway through the flight they are at 0.5, 0.38
    // and 0.26. Those that haven't started yet are skipped.
    const float part = t / FLIGHT_SECONDS - 0.12f * float(i);
    if (part <= 0) continue;
    draw_effect(canvas, mix(a, b, part),
                {.shape = look.shape,
                 .palette = look.palette,
                 .frame = int(12 * t) + i,
                 .angle = flying_angle(look.shape, angle(b - a), t),
                 .alpha = 1 - 0.25f * float(i)});
  }
}

void ModePreview::draw(Canvas& canvas, const Rect& r) const {
  if (fade_in_ == 0) return;
  canvas.push_view(r);
  canvas.push();
  canvas.set_fade(fade_in_);
  const Stage now = stage();
  const SceneRow& row = scene_of(entry_);
  const Camera camera{place(size_ / 2), pixel_ / GROUND_SCALE};
  const Rect seen = camera.view(canvas);
  camera.look(canvas);
  draw_world(canvas, world_, seen);
  if (float s = std::fmod(t_, RIFT_LOOP_SECONDS);
      entry_ == PlayEntry::rifts && s < RIFT_ENTERED_AT) {
    constexpr float PORTAL_AGE = 5;  // seconds
    const Vec2 foot = place(now.at({0.7f, 0.8f}));
    const PixelPen pen(canvas, seen);
    canvas.place({0, LAYER_MARKS});
    // The age starts at 5 seconds, so the portal doesn't have to open first. The last argument
    // reaches 0 when the hero is through.
    draw_portal_glow(pen, foot, PORTAL_AGE + s, RIFT_ENTERED_AT - s);
    canvas.place({0, LAYER_WORLD, foot.y});
    draw_portal(pen, foot, PORTAL_AGE + s, RIFT_ENTERED_AT - s);
  }
  for (const Actor& actor : scene_.cast) draw_actor(canvas, actor);
  canvas.place({0, LAYER_EFFECTS});
  if (world_.halloween)  // what is thrown shines in the night
    draw_light_below(canvas, world_.ground, seen, Daytime::night);
  for (const Duel& duel : scene_.duels) draw_duel(canvas, duel);
  canvas.place({0, LAYER_PARTICLES});
  particles_.draw(canvas, seen);
  canvas.pop();
  // The camera is undone by now: props and overlays draw in units of the control. `raise` then
  // puts `above` over the world and the props.
  if (row.things) row.things(canvas, now);
  canvas.raise();
  if (row.above) row.above(canvas, now);
  canvas.pop();
  canvas.pop_view();
}
