/*
 * Paints the frames of a wavering oval portal pixel by pixel, once, and draws them with an
 * opening, a fade and drifting motes. Both public functions build the same State from the age and
 * the time left, so the glow on the ground and the portal above it grow and fade together. There
 * is no clock here: motion follows from `t` alone, and only the painted frames are kept between
 * calls.
 */
#include "stage/portal.h"

#include <array>

#include "engine/random.h"
#include "stage/pixel_shapes.h"
#include "stage/strokes.h"

namespace {

constexpr int FRAME_COUNT = 12, WIDTH = 36, HEIGHT = 56;  // the ground's pixels
constexpr int HALF_HEIGHT = HEIGHT / 2;
constexpr float FRAME_RATE = 12, CLOSING_SECONDS = 1.5f;
constexpr Rgba GLOW{0x7b, 0x3c, 0xff, 255}, FAR_GLOW{0x5a, 0x2b, 0xd0, 255},
    RIM{0xb4, 0x8a, 0xff, 255}, DEEP_RIM{0x9a, 0x66, 0xff, 255}, CORE{0x14, 0x0a, 0x26, 255},
    SWIRL{0x2a, 0x15, 0x50, 255}, WHITE{0xf2, 0xe6, 0xff, 255}, PINK{0xe6, 0xc8, 0xff, 255};
constexpr Colour LIGHT{0.78f, 0.6f, 1}, VIOLET{0.5f, 0.25f, 1}, MOTE{0.9f, 0.82f, 1};

// The colour at a point: a dark swirling core, a flickering rim, and single sparks outside. `far`
// is 1 at the edge.
Rgba tone_at(int x, int y, float far, int frame) {
  // Noise by hash: a salt that contains `frame` makes a pixel flicker from frame to frame, a
  // constant one gives it the same value in all of them.
  auto chance = [&](int salt) { return float(hash_unit(x, y, salt)); };
  const float phase = TAU * float(frame) / FRAME_COUNT, right = float(x - WIDTH / 2),
              down = float(y - HALF_HEIGHT);
  if (far <= 0.5f) {
    if (chance(96 + frame % 3) < 0.035f) return WHITE;
    // Twice the angle gives two arms and hides the jump of atan2 at half a turn. The phase enters
    // as a whole multiple, so the last frame leads back into the first.
    float swirl = 2 * std::atan2(down, right) + 0.55f * length({right, down}) - 2 * phase;
    return std::sin(swirl) > 0.5f ? SWIRL : CORE;
  }
  if (far <= 0.82f) {
    if (chance(92 + frame) < 0.13f) return chance(97) < 0.5f ? WHITE : PINK;
    return std::sin(0.3f * down - 3 * phase + 0.35f * right) > 0.1f ? RIM : DEEP_RIM;
  }
  // Up to 1.2 the glow is solid. Farther out 32% of the pixels still have it, and of the others
  // 14% get the fainter tone, up to 1.7.
  if (far <= 1.2f || chance(93 + frame) < 0.32f) return GLOW;
  return far <= 1.7f && chance(98 + frame) < 0.14f ? FAR_GLOW : Rgba{};
}

// One frame of the wavering portal.
Pixels paint_frame(int frame) {
  Pixels pixels(WIDTH, HEIGHT);
  const float phase = TAU * float(frame) / FRAME_COUNT;
  for (int y = 2; y < HEIGHT - 2; ++y) {
    // `down` runs from 0 in row 2 to 1 in row 53, so the half width grows from 1 at the tips to 12
    // in the middle.
    float down = float(y - 2) / float(HEIGHT - 5), half = 11 * std::sin(PI * down) + 1;
    int aside =
        int(std::lround(2.2f * std::sin(9 * down + phase) + 1.2f * std::sin(4 * down - 2 * phase) +
                        1.6f * (float(hash_unit(y, frame, 91)) - 0.5f)));
    int reach = int(std::ceil(half)) + 4;
    // The widest row reaches 16 pixels to each side and may be shifted by 4 more, which is beyond
    // the 18 there are: hence the test of the column. The distance is measured before the shift,
    // so the whole row sways with its rim.
    for (int x = -reach; x <= reach; ++x)
      if (int column = WIDTH / 2 + x + aside; column >= 0 && column < WIDTH)
        pixels.at(column, y) = tone_at(column, y, std::abs(float(x)) / half, frame);
  }
  return pixels;
}

struct Frames {
  std::array<Picture, FRAME_COUNT> all;
  Frames() {
    for (int i = 0; i < FRAME_COUNT; ++i) all[size_t(i)].replace(paint_frame(i));
  }
};

const Picture& frame_at(float t) {
  // Painted on the first call; later ones only look a frame up. `t` must not be negative, as it
  // becomes an index: 1.25 seconds give 15, which wraps to frame 3.
  static const Frames frames;
  return frames.all[size_t(t * FRAME_RATE) % FRAME_COUNT];
}

// Its opening and opacity: 0 to 1.
struct State {
  // Opens fast and settles slowly: halfway through the opening time it is already 0.875 open.
  // Opacity is full after 0.4 seconds and falls in steps over the last 1.5.
  State(float t, float left)
      : open(1 - std::pow(1 - std::min(1.f, t / PORTAL_OPENING_SECONDS), 3.f)),
        seen(std::min(1.f, 2.5f * t) *
             stepped_alpha(std::clamp(left / CLOSING_SECONDS, 0.f, 1.f))) {}
  float open, seen;
};

// The opening animation, starting from the centre.
void draw_tear(Canvas& canvas, Vec2 foot, float t, const State& state) {
  constexpr float FLOATING_HEIGHT = 5;  // pixels
  int half = std::max(3, int(std::round(state.open * HALF_HEIGHT)));
  Look look;
  // Cuts a strip out of the middle of the frame, at least 6 pixels high. The pivot below grows
  // with `half`, so the strip's centre stays 33 pixels above the foot while it opens.
  look.part = {0, float(HALF_HEIGHT - half), WIDTH, float(2 * half)};
  look.tint.a = state.seen;
  canvas.picture(frame_at(t), foot, {WIDTH / 2, float(HALF_HEIGHT + half) + FLOATING_HEIGHT},
                 GROUND_SCALE, 0, look);
}

void draw_motes(const PixelPen& pen, Vec2 foot, float t, const State& state) {
  constexpr int CIRCLING_COUNT = 7, RISING_COUNT = 14;
  for (int i = 0; i < CIRCLING_COUNT; ++i) {
    float way = t * (1.6f + 0.4f * float(i % 3)) + 0.9f * float(i);
    Vec2 at =
        foot + Vec2{std::cos(way) * float(34 + 8 * (i % 2)), -70 + 56 * std::sin(way) * state.open};
    pen.box(pixel_at(at.x), pixel_at(at.y), 1, 1,
            MOTE.alpha((std::sin(way) > -0.2f ? 0.9f : 0.4f) * state.seen));
  }
  for (int i = 0; i < RISING_COUNT; ++i) {
    float rises = std::fmod(0.9f * t + float(hash_unit(i, 0, 5)), 1.f);
    // The whole part of the same sum counts the climbs of this mote, so its sideways place changes
    // only when it starts again at the bottom. With an offset of 0.3, second 1 gives 1.2: climb 1,
    // a fifth of the way up.
    float aside = 40 * (float(hash_unit(i, int(0.9f * t + float(hash_unit(i, 0, 5))), 6)) - 0.5f);
    pen.box(pixel_at(foot.x + aside * (1 + rises / 2)), pixel_at(foot.y - 14 - 90 * rises), 1, 1,
            MOTE.alpha((1 - rises) * state.seen));
  }
}

}  // namespace

void draw_portal_glow(const PixelPen& pen, Vec2 foot, float t, float left) {
  const State state(t, left);
  const float beat = 0.5f + 0.5f * std::sin(4 * t), strength = state.seen * state.open;
  // Radii shrink from 62 to 29 while opacity rises, so the stacked pools are brightest in the
  // centre.
  for (int i = 0; i < 4; ++i)
    draw_pool(pen.canvas, foot, 62 - 11 * float(i) + 4 * beat,
              VIOLET.alpha((0.09f + 0.06f * float(i)) * strength));
  for (int i = 0; i < 2; ++i) {
    // The two ripples are half a cycle apart, and each has faded out by the time it jumps back to
    // its smallest radius.
    float spreads = std::fmod(0.7f * t + 0.5f * float(i), 1.f);
    draw_ripple(pen.canvas, foot, 14 + 62 * spreads, LIGHT.alpha(0.55f * (1 - spreads) * strength),
                Ripple::whole);
  }
}

void draw_portal(const PixelPen& pen, Vec2 foot, float t, float left) {
  const State state(t, left);
  foot = on_ground_pixel(foot);
  draw_tear(pen.canvas, foot, t, state);
  draw_motes(pen, foot, t, state);
}
