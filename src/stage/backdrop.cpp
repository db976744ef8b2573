/*
 * Moves and draws the landscape behind the menus. `step` sets the biome, moves the camera, lets
 * the world follow it and then moves the creatures, while `draw` changes nothing. Opening a scene
 * stops the clock and sends the camera to a clearing nearby; until it is closed, `place` counts
 * from that clearing and not from the camera. The zoom is fitted anew in each step, as the window
 * may change and `seen` depends on it.
 */
#include "stage/backdrop.h"

#include <array>

#include "content/roles.h"
#include "engine/window.h"
#include "stage/backdrop_light.h"
#include "stage/layers.h"
#include "stage/scenery.h"

namespace {

constexpr float UNITS_PER_PIXEL = 3;  // of the ground
constexpr float BIOME_SECONDS = 30;
constexpr float SCROLL_SPEED = 26;  // world pixels a second
constexpr int CREATURE_COUNT = 20;
constexpr float MAX_START_DISTANCE = 3000;  // from the origin

// By turns, from the forest on, whose meadow suits scenes.
int biome_at(float time) {
  // Time 0 gives the forest, 30 the cave, 60 the volcano and 90 the forest again.
  static const std::array BIOMES = {biome_of("forest"), biome_of("cave"), biome_of("volcano")};
  return BIOMES[size_t(time / BIOME_SECONDS) % BIOMES.size()];
}

Vec2 gliding_way(float time) {
  // The angle swings between -0.6 and 1.2 radians and takes about 126 seconds to come round.
  return from_angle(0.3f + 0.9f * std::sin(0.05f * time));
}

std::vector<const Species*> cast(bool halloween) {
  std::vector<const Species*> all;
  if (halloween) {
    for (const Species& species : all_species())
      if (species.painted && species.has(Type::ghost)) all.push_back(&species);
    return all;
  }
  // Numbers without a species, or with one that isn't painted, are skipped, so the cast may be
  // shorter than the list.
  for (int number : roles().menu_backdrop)
    if (const Species* species = find_species(number); species && species->painted)
      all.push_back(species);
  return all;
}

// Rates a place for the first picture: a lake, some rocks, and much meadow.
float beauty(const Ground& ground, Vec2 at) {
  constexpr int HALF_WIDTH = 10, HALF_HEIGHT = 6;  // tiles
  int water = 0, rock = 0, all = 0;
  Tile middle = tile_of(at);
  // Looks at every second tile, 11 by 7, which makes 77 samples.
  for (int y = -HALF_HEIGHT; y <= HALF_HEIGHT; y += 2)
    for (int x = -HALF_WIDTH; x <= HALF_WIDTH; x += 2, ++all) {
      Terrain terrain = ground.terrain({middle.x + x, middle.y + y});
      water += terrain == Terrain::liquid;
      rock += terrain == Terrain::wall;
    }
  auto near = [&](int count, float share) { return std::abs(float(count) / float(all) - share); };
  // At best about 0: 8 samples of water among 77 are 0.104, only 0.004 off. A plain meadow without
  // either gets -0.18.
  return -near(water, 0.1f) - near(rock, 0.08f);
}

Vec2 choose_start(const Ground& ground, Random& random) {
  Vec2 best;
  // Below the worst possible rating, so the first attempt is always taken.
  float most = -9;
  for (int attempt = 0; attempt < 12; ++attempt) {
    Vec2 at{random.range(-MAX_START_DISTANCE, MAX_START_DISTANCE),
            random.range(-MAX_START_DISTANCE, MAX_START_DISTANCE)};
    if (float beautiful = beauty(ground, at); beautiful > most) most = beautiful, best = at;
  }
  return best;
}

}  // namespace

Backdrop::Backdrop(uint64_t seed, bool halloween)
    : world_(int(seed % 100000), {.any = false, .traps = false}), wanderers_(world_, seed) {
  // world_ is declared before wanderers_, which is built from it. In the body, the start comes
  // before `fill`, which needs the camera's place, and the Halloween flag before `invite`, which
  // picks the cast by it.
  Random random(seed);
  camera_.at = choose_start(world_.ground, random);
  fit(view());
  world_.halloween = halloween;
  world_.fill(camera_.at);
  invite();
}

void Backdrop::invite() {
  wanderers_.invite(cast(world_.halloween), CREATURE_COUNT);
}

void Backdrop::set_halloween(bool on) {
  if (on == world_.halloween) return;
  world_.halloween = on;
  invite();
}

// Sets a zoom at which ground pixels cover whole device pixels.
void Backdrop::fit(const View& window) {
  const Vec2 screen = window.size();
  const float unit = window.unit();
  // No smaller zoom is allowed, so that the longer side of the window shows at most WORLD_ALIVE
  // pixels of the world. Otherwise a ground pixel gets a whole number of device pixels: at a unit
  // of 1.5, 3 * 1.5 = 4.5 is rounded to 5.
  float least = std::max(screen.x, screen.y) / WORLD_ALIVE;
  camera_.zoom =
      std::max(least, std::max(1.f, std::round(UNITS_PER_PIXEL * unit)) / (GROUND_SCALE * unit));
}

Rect Backdrop::seen(const View& window) const {
  Vec2 size = window.size() / camera_.zoom;
  return {camera_.at.x - size.x / 2, camera_.at.y - size.y / 2, size.x, size.y};
}

Vec2 Backdrop::place(Vec2 units) const {
  return (in_scene_ ? scene_ : camera_.at) + units / camera_.zoom;
}

bool Backdrop::paint_some(const View& window) {
  fit(window);
  return ::paint_some(world_, seen(window));
}

void Backdrop::step(float dt) {
  fit(view());
  Vec2 way = gliding_way(time_);
  world_.ground.set_biome(biome_at(time_));
  if (in_scene_) {
    constexpr float CAMERA_RATE = 2.2f;  // share of the remaining distance per second
    // The limit of 1 keeps a long step from overshooting: half a second or more lands on the scene
    // at once, while a step of 0.016 covers about 3.5% of the way.
    camera_.at += (scene_ - camera_.at) * std::min(1.f, CAMERA_RATE * dt);
  } else {
    // Stands still during a scene, which holds the biome and the direction.
    time_ += dt;
    camera_.at += way * (SCROLL_SPEED * dt);
  }
  world_.follow(camera_.at, dt);
  wanderers_.step(dt, seen(view()), way);
}

void Backdrop::draw(Canvas& canvas, bool sunny) const {
  draw_view(canvas, camera_, sunny);
  canvas.raise();
}

void Backdrop::draw_view(Canvas& canvas, const Camera& camera, bool sunny) const {
  // Halloween goes before `sunny`.
  const Daytime daytime = world_.halloween ? Daytime::night
                          : sunny          ? Daytime::morning
                                           : Daytime::plain;
  const Rect seen = camera.view(canvas);
  camera.look(canvas);
  draw_world(canvas, world_, seen);
  canvas.place({0, LAYER_MARKS});
  draw_light_below(canvas, world_.ground, seen, daytime);
  wanderers_.draw(canvas, seen, daytime);
  // What follows is drawn in screen units, no longer through the camera.
  canvas.pop();
  canvas.place({0, LAYER_PARTICLES});
  draw_light_above(canvas, world_.ground, daytime);
  draw_air(canvas, world_.ground, world_.time());
}

// ---- Scenes

void Backdrop::open_scene(Vec2 free_middle) {
  in_scene_ = true;
  // find_clearing searches around the camera, and the two steps after it need the scene_ it sets.
  time_ = 0;  // in the forest
  scene_ = find_clearing();
  mow_scene();
  Vec2 size = free_middle / camera_.zoom;
  wanderers_.keep_free({scene_.x - size.x / 2, scene_.y - size.y / 2, size.x, size.y});
}

void Backdrop::close_scene() {
  in_scene_ = false;
  wanderers_.keep_free({});
  wanderers_.send_all_away();
}

bool Backdrop::is_at_scene() const {
  // The camera covers a share of the remaining way in each step and may never arrive exactly, so 2
  // pixels off will do.
  return in_scene_ && distance(camera_.at, scene_) < 2;
}

// Rates a place for a scene: open ground with grass behind it and nothing else around. Stops early
// if it can't beat `best`.
float Backdrop::calmness(Vec2 at, float best) const {
  constexpr float CLEARING_RADIUS = 150;
  constexpr int MAX_TUFTS = 12;  // more make it no better
  // Every 200 pixels of distance cost one point.
  float calm = -distance(at, camera_.at) / 200;
  for (int i = 0; i < 24; ++i) {
    // From here on only tufts can add points, 12 at most, so a place that can't pass `best` even
    // with them is given up. With a best of 5, that happens at -7 or less.
    if (calm + MAX_TUFTS <= best) return calm;
    // Three rings of eight points, at 50, 100 and 150 pixels. One that is blocked or wet costs 3
    // points.
    Vec2 near = at + from_angle(TAU * float(i) / 8) * (CLEARING_RADIUS * float(1 + i / 8) / 3);
    calm -= 3 * float(world_.is_blocked(near, 20) || world_.ground.liquid_at(near) != Liquid::none);
  }
  int tufts = 0;
  // A strip 180 wide, from 80 to 20 pixels above the place. Grass there counts for it, while a
  // tuft within 40 pixels of the place costs half a point.
  const Rect behind{at.x - 90, at.y - 80, 180, 60};
  world_.each_chunk(behind.at(), {behind.right(), behind.bottom()}, [&](const Chunk& chunk) {
    for (const GrassTuft& tuft : chunk.grass) {
      tufts += behind.has(tuft.foot);
      calm -= 0.5f * float(distance2(tuft.foot, at) < 40 * 40);
    }
  });
  return calm + float(std::min(tufts, MAX_TUFTS));
}

Vec2 Backdrop::find_clearing() const {
  constexpr int SEARCH_STEPS = 14;
  constexpr float STEP = 60;
  Vec2 best = camera_.at;
  float most = -1e9f;
  for (int y = -SEARCH_STEPS; y <= SEARCH_STEPS; ++y)
    for (int x = -SEARCH_STEPS; x <= SEARCH_STEPS; ++x) {
      // Tries 29 by 29 places, up to 840 pixels away on both axes, the camera's own among them.
      Vec2 at = camera_.at + Vec2{float(x), float(y)} * STEP;
      if (float calm = calmness(at, most); calm > most) most = calm, best = at;
    }
  return best;
}

// Removes the grass that would hide the actors. What grows behind them stays.
void Backdrop::mow_scene() {
  constexpr float HALF_WIDTH = 190;  // world pixels
  constexpr float CUT_RADIUS = 44, CUT_DISTANCE = 38, CUT_OFFSET = 12;
  std::vector<Vec2> cut;
  // Eleven round cuts from -190 to 190. Their radius of 44 exceeds the 38 between them, so they
  // overlap. They lie 12 pixels below the middle. The list in `cut` isn't used further.
  for (float x = -HALF_WIDTH; x <= HALF_WIDTH; x += CUT_DISTANCE)
    world_.cut_grass(scene_ + Vec2{x, CUT_OFFSET}, CUT_RADIUS, cut);
}

void Backdrop::step_out(const Species& species) {
  wanderers_.step_out(species, scene_ - Vec2{0, 36}, scene_ + Vec2{0, 6});
}

void Backdrop::draw_close(Canvas& canvas, const Rect& r, float pixel) const {
  canvas.push_view(r);
  draw_view(canvas, {scene_ - Vec2{0, 24}, pixel / GROUND_SCALE}, false);
  canvas.pop_view();
}
