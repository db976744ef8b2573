// Draws mines, meteors, turrets and patches.

#include "run/combat/fields.h"
#include "run/combat/look.h"
#include "run/draw_order.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/effect_sprites.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"

namespace {

void draw_field_patch(Canvas& canvas, const MoveField& field, Colour colour) {
  // Fades in over the first sixth of a second and out over the last half second: with a life of 3,
  // alpha is 0.5 at age 2.75.
  float alpha = std::clamp(std::min(2 * (field.life - field.age), 6 * field.age), 0.f, 1.f);
  draw_area(canvas, field.at, field.radius, colour.alpha(0.32f * alpha));
  draw_area_edge(canvas, field.at, 0.8f * field.radius, colour.alpha(0.5f * alpha));
}

void draw_mine(Canvas& canvas, const MoveField& field, Colour colour, const MoveLook& look) {
  // The disc covers less than half of the blast's radius, 18 of 40 pixels.
  draw_area(canvas, field.at, 0.45f * field.radius, colour.alpha(0.18f));
  // Until it is armed, a mine stays at the dimmer alpha. Its x shifts the phase, so that mines
  // side by side don't blink in step.
  bool blinks = field.age >= field.armed_after && std::sin(8 * field.age + field.at.x) > 0.3f;
  draw_effect(canvas, field.at - Vec2{0, 4},
              {.shape = look.shape,
               .palette = look.palette,
               .angle = look.flip ? PI : 0,
               .alpha = blinks ? 1 : 0.75f});
}

// A growing shadow marks where it will land.
void draw_falling_meteor(Canvas& canvas, const MoveField& field, Colour colour,
                         const MoveLook& look) {
  // Age is negative during the delay, so the clamp holds the shadow at 0.3 of the radius until the
  // fall begins. It has the full radius on impact.
  float fallen = std::clamp(field.age / field.fall_seconds, 0.f, 1.f);
  draw_area(canvas, field.at, field.radius * (0.3f + 0.7f * fallen),
            {0, 0, 0, 0.2f + 0.3f * fallen});
  draw_area_edge(canvas, field.at, field.radius, colour.alpha(0.45f));
  // During the delay only the marks on the ground show.
  if (field.age <= 0) return;
  bool large = field.scale > 1;
  Vec2 way = large ? Vec2{150, -330} : Vec2{40, -170};
  // The offset shrinks to nothing as it falls: halfway down, a great meteor is still 75 pixels to
  // the right and 165 above its end point.
  Vec2 at = field.at + way * (1 - fallen) - Vec2{0, large ? 10.f : 6.f};
  // The tail is drawn from its far end, so that nearer, larger discs cover the farther ones: the
  // radius grows from 7.8 pixels at i = 7 to 23.4 at i = 1.
  if (large)
    for (int i = 7; i > 0; --i) {
      float k = float(i) / 8;
      Vec2 behind = at + direction(way) * 20 * float(i);
      draw_pixel_disc(canvas, behind, 26 * (1 - 0.8f * k),
                      mix(colour, Colour{}, 0.35f * (1 - k)).alpha(0.95f * (1 - k)));
    }
  draw_effect(canvas, at,
              {.shape = large ? EffectShape::lava : look.shape,
               .palette = look.palette,
               .frame = int(12 * field.age),
               .angle = large ? 0 : angle(-way),
               .scale = large ? field.scale : 1.5f});
}

void draw_turret(Canvas& canvas, const MoveField& field, const MoveLook& look) {
  float alpha = std::clamp(std::min(2 * (field.life - field.age), 5 * field.age), 0.f, 1.f);
  draw_shadow(canvas, field.at, 11);
  // A shot jerks the turret up by two pixels for as long as the recoil lasts.
  float bob = 2 * std::sin(4 * field.age + field.at.x) - (field.recoil_t > 0 ? 2 : 0);
  const Vec2 middle = field.at + Vec2{0, bob - 16};
  const EffectSprite sprite{.shape = look.shape,
                            .palette = look.palette,
                            .frame = int(8 * field.age),
                            .scale = 1.5f,
                            .alpha = alpha};
  draw_effect_rim(canvas, middle, sprite);
  draw_effect(canvas, middle, sprite);
}

}  // namespace

void draw_fields(Canvas& canvas, const Run& run) {
  run.fields->all.each([&](const MoveField& field) {
    Colour colour = colour_of(run, *field.move);
    MoveLook look = look_of(run, *field.move);
    // Set anew for each field, because a turret changes the place and the next field would inherit
    // it.
    canvas.place({ORDER_WORLD, LAYER_MARKS});
    switch (field.kind) {
      case FieldKind::patch:
        return draw_field_patch(canvas, field, colour);
      case FieldKind::mine:
        return draw_mine(canvas, field, colour, look);
      case FieldKind::meteor:
        return draw_falling_meteor(canvas, field, colour, look);
      case FieldKind::turret:
        canvas.place({ORDER_WORLD, LAYER_WORLD, field.at.y});
        return draw_turret(canvas, field, look);
    }
  });
}
