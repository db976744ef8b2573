/*
 * Draws effects on a small black canvas and judges them by how many shapes were drawn and which
 * pixels were lit. A test adds effects to one store of particles, lets time pass with step() and
 * then looks. The picture is captured at the first question and kept, so clear() has to come
 * before the next effect is looked at.
 */
#include "stage/particles.h"

#include "engine/drawing.h"

namespace {

constexpr float SIDE = 300;
constexpr Vec2 MIDDLE{SIDE / 2, SIDE / 2};

class ParticlesSeen : public Drawing {
 protected:
  int shapes(const Rect& view = {0, 0, SIDE, SIDE}) {
    canvas.begin(int(SIDE), int(SIDE), 1, Colour(0x000000));
    particles.draw(canvas, view);
    return canvas.counts().triangles / 2;
  }
  bool lit(Vec2 at) {
    if (shown.empty()) {
      shapes();
      shown = gpu.capture(canvas);
    }
    return shown.get(int(at.x), int(at.y)) != Rgba{0, 0, 0, 255};
  }
  void clear() {
    // Ten seconds in one step leave nothing to be counted in the next round, and the kept picture
    // goes as well.
    particles.step(10);
    shown = {};
  }

  Particles particles;
};

}  // namespace

TEST_F(ParticlesSeen, AreFewerTheLowerTheQuality) {
  const struct {
    // Far more is asked for than fits, so the limits show: 450 * 0.65 = 292.5 gives 292. Quality
    // 0.1 still leaves 35 %, not 10 %.
    float quality;
    int pixels, sprites;
  } rows[] = {{1, 450, 100}, {0.65f, 292, 65}, {0.1f, 157, 35}};
  for (const auto& row : rows) {
    particles.set_quality(row.quality);
    for (int i = 0; i < 10000; ++i) particles.pixel(MIDDLE, {});
    EXPECT_EQ(shapes(), row.pixels);
    clear();
    for (int i = 0; i < 10000; ++i) particles.sprite(EffectShape::star, {}, MIDDLE);
    EXPECT_EQ(shapes(), row.sprites);
    clear();
  }
}

TEST_F(ParticlesSeen, AlwaysShowWhatStruck) {
  particles.set_quality(0.1f);
  for (int i = 0; i < 1000; ++i) particles.sprite(EffectShape::star, {}, MIDDLE);
  for (int i = 0; i < 20; ++i) {
    // The sprites are at their limit by now, yet each strike must still add its shapes in full.
    int before = shapes();
    particles.slash(MIDDLE, 0, 40, 1, look_of("ghost-grasp"));  // nothing but its swipe
    int swipe = shapes() - before;
    particles.slash(MIDDLE, 0, 40, 1, look_of("dark-snap"));
    EXPECT_EQ(shapes(), before + 2 * swipe + 1);
  }
}

TEST_F(ParticlesSeen, EndByThemselvesAndCostNothingOutOfSight) {
  particles.burst(MIDDLE, {}, 100);
  particles.trail(Trail::flame, {}, MIDDLE, {1, 0});
  particles.ring(MIDDLE, 60, 4, {});
  particles.slash(MIDDLE, 0, 50, 7, look_of("grass-tendril"));
  particles.beam(MIDDLE, 1, 80, 20, look_of("water-jet"));
  particles.step(0.1f);
  EXPECT_GT(shapes(), 100);
  EXPECT_EQ(shapes({1000, 1000, SIDE, SIDE}), 0);
  for (int i = 0; i < 60; ++i) particles.step(1 / 60.f);
  EXPECT_EQ(shapes(), 0);
}

// Each drawn column by column or row by row, forward or backward.
TEST_F(ParticlesSeen, PointWhereTheyWereAimed) {
  for (int i = 0; i < 32; ++i) {
    float angle = float(i) * TAU / 32;
    Vec2 way = from_angle(angle), across{-way.y, way.x};
    SCOPED_TRACE(i);
    for (EffectShape shape : {EffectShape::none, EffectShape::lightning}) {
      particles.beam(MIDDLE, angle, 100, 10, {.beam = shape});
      // The beam is 100 long and 10 wide: lit close to both ends, dark 20 behind its start, 25
      // beyond its end and 15 to either side.
      for (float far : {2.f, 97.f}) EXPECT_TRUE(lit(MIDDLE + way * far)) << far;
      for (float far : {-20.f, 125.f}) EXPECT_FALSE(lit(MIDDLE + way * far)) << far;
      for (float far : {-15.f, 15.f}) EXPECT_FALSE(lit(MIDDLE + way * 50 + across * far)) << far;
      clear();
    }
    particles.slash(MIDDLE, angle, 100, 1, look_of("ghost-grasp"));
    particles.step(0.11f);  // open to 86 %
    // The swipe reaches at least 0.4 radians to either side of its aim, but not 0.6.
    for (float aside : {-0.4f, 0.f, 0.4f})
      EXPECT_TRUE(lit(MIDDLE + from_angle(angle + aside) * 86)) << aside;
    for (float aside : {-0.6f, 0.6f, PI})
      EXPECT_FALSE(lit(MIDDLE + from_angle(angle + aside) * 86)) << aside;
    clear();
  }
}
