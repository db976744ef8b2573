/*
 * Shows swipes, beams, rings and bursts side by side on a small piece of meadow, so that their
 * looks can be compared. step() moves the world and the particles on and calls show() at
 * intervals, which sets off the whole set again at fixed places. draw() looks at the same spot all
 * the time.
 */
#include "playtest/sheets.h"
#include "stage/particles.h"
#include "stage/scenery.h"

namespace {

// Swipes, beams and rings of many moves on a meadow, repeatedly.
class ParticleSheet : public Screen {
 public:
  ParticleSheet() : world_(7) {
    world_.ground.set_biome(0, true);
    world_.fill(MIDDLE);
  }
  bool take(const Event&) override { return false; }

  void step(float dt) override {
    world_.follow(MIDDLE, dt);
    particles_.step(dt);
    wait_ -= dt;
    // The first step shows the set at once, as wait_ begins at 0, and then about every 15 steps at
    // 60 a second. New particles are made after the old ones have moved, so they are first drawn
    // unmoved.
    if (wait_ > 0) return;
    wait_ = 0.25f;
    show();
  }

  void draw(Canvas& canvas) const override {
    Camera camera{MIDDLE, ZOOM};
    Rect view = camera.view(canvas);
    camera.look(canvas);
    draw_world(canvas, world_, view);
    canvas.place({1});
    particles_.draw(canvas, view);
    canvas.pop();
  }

 private:
  void show() {
    constexpr MoveId SWINGS[] = {"normal-crush", "steel-talon",  "grass-tendril", "dark-snap",
                                 "normal-shove", "flying-sweep", "fighting-blow", "ghost-grasp"};
    constexpr MoveId BEAMS[] = {"water-jet",      "electric-chain", "psychic-ray",
                                "steel-wide-ray", "ice-ray",        "fire-spray"};
    // The top left corner of a picture of 1280 x 720 around MIDDLE: 640 / 1.65 is about 388 and
    // 360 / 1.65 about 218. These numbers must follow a change of ZOOM.
    Vec2 corner = MIDDLE - Vec2{388, 218};
    // The count must match the length of SWINGS, as must the 6 below that of BEAMS. The last swipe
    // is at 708 of about 776, still inside the picture.
    for (int i = 0; i < 8; ++i)
      particles_.slash(corner + Vec2{50 + 94 * float(i), 70}, float(i) * 0.8f, 56,
                       1.2f + float(i) * 0.3f, look_of(SWINGS[i]));
    for (int i = 0; i < 6; ++i)
      particles_.beam(corner + Vec2{30, 140 + 36 * float(i)}, 0.08f * float(i), 300,
                      10 + 5 * float(i), look_of(BEAMS[i]));
    particles_.slash(corner + Vec2{640, 250}, 0, 110, 7, look_of("fire-bolt"));
    particles_.ring(corner + Vec2{450, 250}, 4, 90, Colour(0xffe14d), 0.4f);
    particles_.ring(corner + Vec2{450, 250}, 4, 60, Colour(0x8fe3ff), 0.4f, 5);
    for (int i = 0; i < 12; ++i)
      particles_.burst(corner + Vec2{60 + 60 * float(i), 400}, tone_of(Palette(i), Tone::light),
                       10 + 3 * i, 80 + 10 * float(i));
  }

  static constexpr Vec2 MIDDLE{700, 300};
  static constexpr float ZOOM = 1.65f;
  World world_;
  Particles particles_;
  float wait_ = 0;
};

}  // namespace

std::unique_ptr<Screen> particle_sheet() {
  return std::make_unique<ParticleSheet>();
}
