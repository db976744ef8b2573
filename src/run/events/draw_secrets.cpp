// Draws secret places. At first there is only a glimmer in the grass.

#include "kit/colours.h"
#include "kit/language.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/events/balloon.h"
#include "run/events/map_events.h"
#include "run/events/secrets.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/world_picture.h"

namespace {

using enum SecretKind;

// The fade-in is measured against the time since the secret was shown, the fade-out against the
// time it has left.
constexpr float FADE_IN_SECONDS = 0.6f, FADE_OUT_SECONDS = 0.6f;
constexpr Colour MOONLIGHT{0xcfe0ff}, STEPPED{0x6bd66b}, UNTOUCHED{0xb57bff};

// Looked up by member initialisers, so one object holds the whole set; file("lamp") asks for
// assets/world/secret_lamp.png.
struct Files {
  static PictureId file(const char* name) {
    return picture_id("assets/world/secret_" + std::string(name) + ".png");
  }
  PictureId lantern = file("lantern"), lamp = file("lamp"), moon = file("moon"),
            slab = file("slab"), nest = file("nest"), ring = file("ring");
};

void draw_glimmer(Canvas& canvas, const Secret& secret) {
  // Swings between 0 and 1. Squaring it below keeps the glimmer dim for longer than it is bright,
  // with an opacity from 0.15 to 0.6.
  float beat = 0.5f + 0.5f * std::sin(3 * secret.age);
  draw_pixel_disc(canvas, secret.at - Vec2{0, 6}, 3, Colour(1, 1, 1, 0.15f + 0.45f * beat * beat));
}

void draw_clearing(Canvas& canvas, const Files& files, const Secret& secret, float opacity) {
  draw_world_picture(canvas, files.ring, secret.at, Colour().alpha(opacity), LIES);
  // Moves the radius of the outer glow between 16 and 20, while the inner disc keeps its size.
  float beat = 2 * std::sin(4 * secret.age);
  draw_pixel_disc(canvas, secret.at - Vec2{0, 10}, 18 + beat, GOLD.alpha(0.25f * opacity));
  draw_pixel_disc(canvas, secret.at - Vec2{0, 10}, 7, GOLD.alpha(opacity));
}

// The number of bars shows the order of the stones.
void draw_stones(Canvas& canvas, const Files& files, const Secret& secret, float opacity) {
  // Measured in ground pixels, so the bars keep to the same grid as the slab they are drawn on.
  constexpr float BAR_WIDTH = 2 * GROUND_SCALE, BAR_DISTANCE = 4 * GROUND_SCALE,
                  BAR_HEIGHT = 6 * GROUND_SCALE;
  for (int i = 0; i < 3; ++i) {
    const Vec2 at = on_ground_pixel(place_of_stone(secret, i));
    // The place of this stone in the order, counted from 0; it gets one bar more than this number.
    const int number = secret.order[size_t(i)];
    // With next at 1, only the stone numbered 0 counts as stepped on.
    const bool stepped = number < secret.next;
    const Colour colour = (stepped ? STEPPED : UNTOUCHED).alpha(opacity);
    // Drawn before the slab, so that the glow lies beneath it.
    if (stepped) draw_pixel_disc(canvas, at, 30, colour.alpha(0.3f * opacity));
    draw_world_picture(canvas, files.slab, at, Colour().alpha(opacity), LIES);
    // Centres the row of bars on the stone. Number 2 starts 5 ground pixels to the left, and its
    // three bars of width 2 at distance 4 end 5 to the right.
    float x = at.x - float(number) * BAR_DISTANCE / 2 - BAR_WIDTH / 2;
    for (int bar = 0; bar <= number; ++bar, x += BAR_DISTANCE)
      canvas.box({x, at.y - BAR_HEIGHT / 2 - GROUND_SCALE, BAR_WIDTH, BAR_HEIGHT}, colour);
  }
}

void draw_nest(Canvas& canvas, const Run& run, const Files& files, const Secret& secret,
               float opacity) {
  draw_world_picture(canvas, files.nest, secret.at, Colour().alpha(opacity), LIES);
  // A copy, so that the opacity and the hop are only for this picture and the secret itself stays
  // unchanged.
  Creature sleeper = secret.sleeper;
  sleeper.tint.a = opacity;
  // The absolute value turns the wave into hops up to 8 high, one about every 0.35 seconds.
  if (secret.found) sleeper.lift = 8 * std::abs(std::sin(9 * secret.age));
  // The nest lies in the layer for marks, but its sleeper stands, so it moves to the world layer
  // and is sorted by its y.
  canvas.place({ORDER_WORLD, LAYER_WORLD, secret.at.y});
  draw_standing(canvas, run, sleeper);
  if (secret.found) return;
  constexpr float RISE_SECONDS = 1.8f;
  // Runs from 0 to 1 and starts again. At age 2.7 it is 0.5, so the letter has risen 13, drifted 4
  // to the side and is half faded.
  float part = std::fmod(secret.age, RISE_SECONDS) / RISE_SECONDS;
  canvas.text({.size = 14, .colour = Colour(0xcfd8ff).alpha(1 - part), .outline = 1},
              secret.at + Vec2{16 + 8 * part, -sleeper.body_height - 26 * part}, "z");
}

void draw_lantern(Canvas& canvas, const Run& run, const Files& files, const Secret& secret,
                  float opacity) {
  constexpr float HINT_RADIUS = 260;  // within which the player sees what it needs
  Colour colour = colour_of(secret.type);
  draw_shadow(canvas, secret.at, 15, opacity);
  if (secret.found)
    draw_pixel_disc(canvas, secret.at - Vec2{0, 34}, 40, colour.alpha(0.3f * opacity));
  // The light goes under the lantern's frame, dark until the secret is found and then in the full
  // colour of its type.
  draw_world_picture(canvas, files.lamp, secret.at,
                     (secret.found ? colour : darker(colour, 0.45f)).alpha(opacity));
  draw_world_picture(canvas, files.lantern, secret.at, Colour().alpha(opacity));
  // A lit lantern needs no hint, and one far from the player stays quiet.
  if (secret.found || distance(secret.at, run.player->body.at) > HINT_RADIUS) return;
  // The balloon and the words belong to the effects layer, no longer to that of the standing
  // things.
  canvas.place({ORDER_WORLD, LAYER_EFFECTS, secret.at.y});
  draw_balloon(canvas, secret.at - Vec2{0, 58}, icon_of(secret.type));
  const TextStyle words{
      .size = 11, .colour = lighter(colour, 0.6f), .align = Align::centre, .outline = 2};
  canvas.text(words, secret.at + Vec2{0, 6},
              fill(t("Enciéndelo: ataque %s"), t(name_of(secret.type))));
}

void draw_shrine(Canvas& canvas, const Files& files, const Secret& secret, float opacity) {
  draw_shadow(canvas, secret.at, 24, opacity);
  // The halo comes before the picture, so the shrine stands in front of it; its radius moves
  // between 26 and 34.
  draw_pixel_disc(canvas, secret.at - Vec2{0, 52}, 30 + 4 * std::sin(3 * secret.age),
                  MOONLIGHT.alpha(0.25f * opacity));
  draw_world_picture(canvas, files.moon, secret.at, Colour().alpha(opacity));
}

void draw_secret(Canvas& canvas, const Run& run, const Secret& secret) {
  // Built at the first call and kept, so the file names are put together only once.
  static const Files files;
  // The glimmer looks the same for each kind, so it doesn't give away what is hidden.
  if (!secret.shown) return draw_glimmer(canvas, secret);
  float opacity = std::min(1.f, secret.shown_for / FADE_IN_SECONDS);
  // Replaces the fade-in once found: the picture stays full until its last 0.6 seconds, and with
  // 0.3 left it is half visible.
  if (secret.found) opacity = std::min(1.f, secret.left / FADE_OUT_SECONDS);
  switch (secret.kind) {
    case clearing:
      return draw_clearing(canvas, files, secret, opacity);
    case stones:
      return draw_stones(canvas, files, secret, opacity);
    case nest:
      return draw_nest(canvas, run, files, secret, opacity);
    case lantern:
      return draw_lantern(canvas, run, files, secret, opacity);
    case moon:
      return draw_shrine(canvas, files, secret, opacity);
  }
}

}  // namespace

void draw_secrets(Canvas& canvas, const Run& run) {
  // The margin keeps secrets whose point is just outside the view but whose glow or picture
  // reaches into it.
  const Rect seen = in_sight(run).grown(130);
  for (const Secret& secret : run.map_events->secrets->all) {
    if (!seen.has(secret.at)) continue;
    // Upright things share the world layer, where y decides what is in front; the others lie flat
    // beneath it.
    bool stands = secret.kind == lantern || secret.kind == moon;
    canvas.place({ORDER_WORLD, stands ? LAYER_WORLD : LAYER_MARKS, secret.at.y});
    draw_secret(canvas, run, secret);
  }
}

void mark_secrets(const Run& run, std::vector<Mark>& marks) {
  // Looked up once; the marks keep its address, not a copy.
  static const Icon& star = icon("star");
  for (const Secret& secret : run.map_events->secrets->all)
    marks.push_back({.at = secret.at,
                     .reach = Mark::rim,
                     .colour = Colour(0xd59bff),
                     .sign = &star,
                     .pulses = !secret.found});
}
