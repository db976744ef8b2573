/*
 * Keeps the short-lived effects of a fight: loose pixels, sprites, rings, slashes and beams, each
 * kind in its own list. Calls from the game add to the lists, thinned out at random according to
 * the quality; blows and beams with a look also add sprites of their own. Each step first drops
 * the oldest effects above the limit, then ages, moves and expires the rest. Drawing changes
 * nothing and fades many of them by the share of life that is left.
 */
#include "stage/particles.h"

#include "stage/effect_sprites.h"

namespace {

// Even at the highest quality only a share of small lights is created, so that they don't hide the
// fight.
constexpr float MAX_DENSITY = 0.3f;
// Slashes and beams have no limit of their own; make_room bounds them together with the rest.
constexpr size_t MAX_PIXELS = 450, MAX_SPRITES = 100, MAX_RINGS = 40;
constexpr float TICK = 1 / 60.f;

// Updates a list and removes expired particles.
template <class List, class Move>
void pass(List& list, float dt, Move move) {
  // Keeps the order of the survivors, on which make_room relies. What has expired goes before it
  // is moved, so after a step each age is below its life.
  std::erase_if(list, [&](auto& one) {
    one.age += dt;
    if (one.age >= one.life) return true;
    move(one);
    return false;
  });
}

}  // namespace

Particles::Particles() {
  set_quality(1);
  pixels_.reserve(MAX_PIXELS);
  sprites_.reserve(MAX_SPRITES);
  rings_.reserve(MAX_RINGS);
}

void Particles::set_quality(float share) {
  // At a share of 1 this is 0.3, at a third or less 0.1.
  density_ = std::clamp(share * MAX_DENSITY, 0.1f, 1.f);
  // The chance that a single pixel is dropped even so: 0.65 at full quality. A burst of 20 is
  // thinned to 6, of which about 2 appear.
  left_out_ = std::clamp(1 - 0.35f * share, 0.5f, 0.85f);
  // Low quality still leaves 35% of the room, 157 pixels.
  float room = std::clamp(share, 0.35f, 1.f);
  max_pixels_ = size_t(float(MAX_PIXELS) * room);
  max_sprites_ = size_t(float(MAX_SPRITES) * room);
}

int Particles::thinned(int n) const {
  // At least one, so that small bursts don't vanish by rounding.
  return std::max(1, int(std::round(float(n) * density_)));
}

int Particles::effects() const {
  return int(sprites_.size() + rings_.size() + slashes_.size() + beams_.size());
}

void Particles::make_room() {
  // Taking the larger number first keeps the unsigned difference from wrapping around when there
  // is room left.
  size_t surplus = std::max(size_t(effects()), max_effects_) - max_effects_;
  auto drop = [&](auto& list) {  // each is in the order in which it came
    // With a surplus of 30 and 12 rings, all the rings go and 18 remain to be taken from the next
    // lists.
    const size_t gone = std::min(surplus, list.size());
    list.erase(list.begin(), list.begin() + std::ptrdiff_t(gone));
    surplus -= gone;
  };
  drop(rings_);
  drop(slashes_);
  drop(beams_);
  drop(sprites_);  // last: they show the blows
}

void Particles::pixel(Vec2 at, Colour colour, const PixelMotion& how) {
  if (pixels_.size() >= max_pixels_ || random_.chance(left_out_)) return;
  pixels_.push_back({how, at, colour});
}

void Particles::burst(Vec2 at, Colour colour, int n, float power) {
  for (int i = thinned(n); i > 0; --i) {
    Vec2 way = from_angle(random_.range(0, TAU));
    pixel(at, colour,
          {.velocity = way * random_.range(0.35f * power, power),
           .life = random_.range(0.22f, 0.5f),
           .size = random_.chance(0.35f) ? 2.f : 1.f});
  }
}

void Particles::spark(Vec2 at, Colour colour, Vec2 way, int n) {
  for (int i = thinned(n); i > 0; --i) {
    // Up to 0.9 radians, about 52 degrees, to either side. Only the direction of `way` counts, not
    // its length.
    Vec2 aside = from_angle(angle(way) + random_.range(-0.9f, 0.9f));
    pixel(at, colour,
          {.velocity = aside * random_.range(60, 170), .life = random_.range(0.14f, 0.32f)});
  }
}

void Particles::sprite(EffectShape shape, Palette palette, Vec2 at, const SpriteMotion& how) {
  bool room = sprites_.size() < max_sprites_ && !random_.chance(left_out_ * 0.9f);
  // A `certain` sprite ignores both chance and limit, so the list may exceed max_sprites_ until
  // make_room trims it.
  if (room || how.certain) sprites_.push_back({how, at, shape, palette});
}

void Particles::trail(Trail kind, Palette palette, Vec2 at, Vec2 velocity) {
  // pixel() draws lots again, so at full quality about one call in ten leaves something.
  if (!random_.chance(density_)) return;
  auto around = [&](float far) { return Vec2{random_.range(-far, far), random_.range(-far, far)}; };
  auto either = [&](Tone one, Tone other) {
    return tone_of(palette, random_.chance(0.5f) ? one : other);
  };
  auto size = [&](float large) { return random_.chance(large) ? 2.f : 1.f; };
  // The horizontal part of the way back, so that particles drift off behind the shot. Upward
  // speeds below are negative, as y grows downward.
  const float back = direction(-velocity).x;
  const Vec2 near = at + around(3), far = at + around(6);
  switch (kind) {
    case Trail::none:
      return;
    case Trail::ember:
      return pixel(near, either(Tone::light, Tone::middle),
                   {.velocity = {30 * back, -40}, .life = 0.35f});
    case Trail::flame: {
      // Together with the even choice below: half light, 30% middle and 20% white.
      Tone hot = random_.chance(0.6f) ? Tone::middle : Tone::white;
      return pixel(far, either(Tone::light, hot),
                   {.velocity = Vec2{18 * back, -55} + Vec2{around(12).x, around(15).y},
                    .life = 0.5f,
                    .size = size(0.5f)});
    }
    case Trail::drip:
      return pixel(near, tone_of(palette, Tone::light),
                   {.velocity = {20 * back, 10}, .life = 0.35f, .gravity = 260});
    case Trail::spark:
      return pixel(far, either(Tone::white, Tone::light), {.velocity = around(60), .life = 0.16f});
    case Trail::bubbles:
      return pixel(near, tone_of(palette, Tone::light),
                   {.velocity = {0, -35}, .life = 0.45f, .size = size(0.3f)});
    case Trail::dirt:
      // Thrown up a little, then gravity turns it around within 0.07 seconds.
      return pixel(near, either(Tone::middle, Tone::dark),
                   {.velocity = {25 * back, -20}, .life = 0.35f, .gravity = 300});
    case Trail::wisp:
      return pixel(far, either(Tone::dark, Tone::middle),
                   {.velocity = {0, -30}, .life = 0.5f, .size = 2});
  }
}

void Particles::ring(Vec2 at, float from, float to, Colour colour, float life, float width) {
  // When full, the new ring is left out, not an old one.
  if (rings_.size() >= MAX_RINGS) return;
  // By position, with width before life, the reverse of the parameters.
  rings_.push_back({at - Vec2{0, SHOT_HEIGHT / 2}, from, to, colour, width, life});
}

void Particles::slash(Vec2 at, float angle, float radius, float full_angle, const MoveLook& look) {
  bool whip = look.melee == EffectShape::vine;
  slashes_.push_back({.at = at,
                      .angle = angle,
                      .radius = radius,
                      .full_angle = full_angle,
                      .palette = look.palette,
                      .whip = whip,
                      .life = whip ? 0.3f : 0.22f,
                      .chance = random_.below(100)});
  // The reference stays valid because add_blow adds only to the sprites, never to the slashes.
  add_blow(slashes_.back(), look.melee);
}

void Particles::add_blow(const Slash& slash, EffectShape shape) {
  Vec2 middle = slash.at + from_angle(slash.angle) * (0.7f * slash.radius);
  auto add = [&](const SpriteMotion& how) { sprite(shape, slash.palette, middle, how); };
  switch (shape) {
    case EffectShape::none:
    // These show the slash alone, without a sprite.
    case EffectShape::blob:
      return;
    case EffectShape::vine:
      return add_leaves(slash, slash.palette);
    case EffectShape::feather:
      return add_leaves(slash, palette_of(Type::flying));
    case EffectShape::impact:
      // 12 frames a second over 0.2 seconds show frames 0 to 2.
      return add({.life = 0.2f, .scale = 1.5f, .frames = 12, .fades = false, .certain = true});
    case EffectShape::jaws:
      return add({.life = 0.24f, .scale = 1.5f, .frames = 9, .fades = false, .certain = true});
    case EffectShape::claw:
      return add({.life = 0.2f, .scale = 1.5f, .angle = slash.angle - PI / 4, .certain = true});
    default:
      // One large sprite that is sure to appear, and up to three small ones in the outer part of
      // the slash.
      add({.life = 0.26f, .scale = 2, .certain = true});
      for (int i = 0; i < 3; ++i)
        sprite(shape, slash.palette, within(slash, 0.55f).at, {.life = 0.2f});
  }
}

void Particles::add_leaves(const Slash& slash, Palette palette) {
  for (int i = 0; i < 4; ++i) {
    auto [at, way] = within(slash, 0.5f);
    sprite(EffectShape::leaf, palette, at,
           {.velocity = way * 40 + Vec2{0, 20},
            .life = 0.45f,
            .spin = random_.range(-8, 8),
            .gravity = 60});
  }
}

Particles::Spot Particles::within(const Slash& slash, float nearest) {
  // Within half the full angle to either side. With a radius of 40 and `nearest` 0.5 the spot lies
  // 20 to 40 from the centre.
  Vec2 way = from_angle(slash.angle + random_.range(-0.5f, 0.5f) * slash.full_angle);
  return {slash.at + way * (slash.radius * random_.range(nearest, 1)), way};
}

void Particles::beam(Vec2 at, float angle, float length, float width, const MoveLook& look,
                     float life) {
  beams_.push_back({.at = at,
                    .angle = angle,
                    .length = length,
                    .width = width,
                    .tones = tones_of(look.palette),
                    .shape = look.beam,
                    .palette = look.palette,
                    .life = life,
                    .chance = random_.below(100)});
  Vec2 way = from_angle(angle);
  // The flash at the start may be thinned out; the one at the far end is certain.
  sprite(EffectShape::impact, look.palette, at + way * 10, {.life = 0.12f});
  sprite(EffectShape::impact, look.palette, at + way * length,
         {.life = 0.18f, .scale = 1.5f, .certain = true});
}

// With given tones instead of a look: no sprites ride on it, and none flash at its ends.
void Particles::beam(Vec2 at, float angle, float length, float width, const Tones& tones,
                     float life) {
  beams_.push_back({.at = at,
                    .angle = angle,
                    .length = length,
                    .width = width,
                    .tones = tones,
                    .life = life,
                    .chance = random_.below(100)});
}

void Particles::step(float dt) {
  since_tick_ += dt;
  // Whole ticks since the last step, the rest being carried over: 0.04 seconds give 2 ticks and
  // leave about 0.007. This comes before the early return so that the count goes on while nothing
  // is shown.
  ticks_ = int(since_tick_ / TICK);
  since_tick_ -= float(ticks_) * TICK;
  if (pixels_.empty() && sprites_.empty() && rings_.empty() && slashes_.empty() && beams_.empty())
    return;
  make_room();
  pass(pixels_, dt, [&](Pixel& one) {
    one.velocity.y += one.gravity * dt;
    one.at += one.velocity * dt;
    // Drag is meant per tick, so the power makes it independent of the frame rate: 0.9 over two
    // ticks leaves 0.81.
    one.velocity *= std::pow(one.drag, dt / TICK);
  });
  pass(sprites_, dt, [&](Sprite& one) {
    one.velocity.y += one.gravity * dt;
    one.at += one.velocity * dt;
    one.angle += one.spin * dt;
  });
  auto stay = [](auto&) {};
  pass(rings_, dt, stay);
  pass(slashes_, dt, stay);
  pass(beams_, dt, stay);
}

void Particles::draw(Canvas& canvas, const Rect& view) const {
  PixelPen pen(canvas, view);
  // Later lists cover earlier ones, so sprites end up on top.
  for (const Beam& beam : beams_) draw_beam(pen, beam);
  for (const Slash& slash : slashes_) draw_slash(pen, slash);
  for (const Ring& ring : rings_) draw_ring(pen, ring);
  for (const Pixel& one : pixels_) {
    int size = std::max(1, int(std::round(one.size)));
    pen.box(pixel_at(one.at.x), pixel_at(one.at.y), size, size,
            one.colour.faded(stepped_alpha(1 - one.age / one.life)));
  }
  for (const Sprite& one : sprites_) {
    // Sprites go straight to the canvas instead of through the pen, so those out of view are
    // skipped here.
    if (!pen.near.has(one.at)) continue;
    draw_effect(canvas, one.at,
                {.shape = one.shape,
                 .palette = one.palette,
                 .frame = int(one.age * one.frames),
                 .angle = one.angle,
                 .scale = one.scale,
                 .alpha = one.fades ? stepped_alpha(1 - one.age / one.life) : 1});
  }
}
