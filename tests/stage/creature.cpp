/*
 * Checks how a creature turns, walks, strikes, grows, leans and fades, mostly on a made-up species
 * with plain sheets, so that the expected frames can be reckoned by hand. Time is passed in by
 * step_creature() or move_legs(), and the tests then read clip, frame, pace and facing. Two kinds
 * of movement meet in one creature: a lasting one set by keep_doing() and a single one that covers
 * it until it has run out. The last tests look at the pictures themselves, at their size, colours
 * and contour.
 */
#include "stage/creature.h"

#include <gtest/gtest.h>

#include "stage/contour.h"
#include "stage/dye.h"
#include "stage/lean.h"

namespace {

// Four frames of a tenth of a second, an attack of six.
Species walker() {
  Species species;
  Sheet sheet{32, 32, 16, 28, 4, 8, {}};
  // Six ticks make the tenth of a second, so a tick is a sixtieth.
  sheet.ticks.fill(6);
  // Both take their copy here, before the sheet gets the six frames of the attack.
  species.sheets[Clip::idle] = species.sheets[Clip::walk] = sheet;
  sheet.frames = 6;
  species.sheets[Clip::attack] = sheet;
  return species;
}

}  // namespace

TEST(Creature, LooksWhereItIsTold) {
  // Angles grow clockwise on the screen, as y points down, while the numbers fall by one for each
  // eighth: 2 - angle / (PI / 4), modulo 8, gives 0, 2, 4 and 6 here.
  EXPECT_EQ(facing_of(PI / 2), 0);   // towards the viewer
  EXPECT_EQ(facing_of(0), 2);        // right
  EXPECT_EQ(facing_of(-PI / 2), 4);  // away
  EXPECT_EQ(facing_of(PI), 6);       // left
  EXPECT_EQ(facing_of(-PI), 6);

  Species species = walker();
  Creature c = make_creature(species);
  // Three full turns, so that angles beyond one turn are covered as well.
  for (int eighth = 0; eighth < 24; ++eighth) {
    face(c, PI / 4 * float(eighth));
    int before = c.facing;
    EXPECT_EQ(before, facing_of(PI / 4 * float(eighth)));
    // The border between two ways is at PI / 8, about 0.39. Angles of 0.41 lie just past it and
    // still must not turn the creature, or it would flicker when aiming near the border; 0.6 is
    // far enough.
    for (float aside : {0.41f, 0.37f, -0.41f, -0.37f}) face(c, PI / 4 * float(eighth) + aside);
    EXPECT_EQ(c.facing, before) << "between two ways";
    face(c, PI / 4 * float(eighth) + 0.6f);
    EXPECT_NE(c.facing, before);
  }
}

// Along a rock it comes ahead in some frames and is held back in others.
TEST(Creature, MovesItsLegsAsFarAsItComes) {
  Species species = walker();
  species.step = 20;  // in 0.4 s: 120 world pixels a second
  Creature c = make_creature(species);
  // Plays the given time at 60 frames a second, with a speed for each frame, and returns how often
  // the clip changed. More than one change would show as twitching legs.
  auto walk = [&](float seconds, auto speed_in) {
    int changes = 0;
    for (int frame = 0; frame < int(std::lround(seconds * 60)); ++frame) {
      Clip before = c.clip;
      move_legs(c, true, speed_in(frame) / 60, 1 / 60.f);
      changes += c.clip != before;
    }
    return changes;
  };
  EXPECT_EQ(walk(0.05f, [](int) { return 120.f; }), 1) << "starts at once";
  EXPECT_EQ(walk(0.5f, [](int) { return 120.f; }), 0);
  EXPECT_NEAR(c.pace, 1, 0.01f);
  // Four times the speed gives 2.8 times the pace, not 4.
  walk(0.5f, [](int) { return 4 * 120.f; });
  EXPECT_NEAR(c.pace, 2.8f, 0.05f) << "in haste steps grow longer, too";
  // Back to the ordinary speed first, so that the next case does not start from haste.
  walk(0.5f, [](int) { return 120.f; });
  // One frame in three moves, which makes 40 a second on average and a pace of a third. Judged
  // frame by frame, the clip would jump between walking and standing.
  EXPECT_EQ(walk(1, [](int frame) { return frame % 3 ? 0.f : 120.f; }), 0);
  EXPECT_NEAR(c.pace, 1 / 3.f, 0.15f);
  // Still told to walk but getting nowhere, it stops once, and the pace returns to 1 for the idle
  // clip.
  EXPECT_EQ(walk(1, [](int) { return 0.f; }), 1);
  EXPECT_EQ(c.clip, Clip::idle);
  EXPECT_EQ(c.pace, 1);

  walk(1, [](int) { return 120.f; });
  // Without the wish to move, one frame is enough to stop; no averaging delays it.
  move_legs(c, false, 0, 1 / 60.f);
  EXPECT_EQ(c.clip, Clip::idle) << "the player has let go";
}

TEST(Creature, GoesBackToWhatItDidAfterASingleMovement) {
  Species species = walker();
  Creature c = make_creature(species);
  keep_doing(c, Clip::walk);
  step_creature(c, 0.25f);
  EXPECT_EQ(c.frame, 2);

  do_once(c, Clip::attack);
  step_creature(c, 0.3f);
  do_once(c, Clip::attack);  // half way: nothing breaks it off
  EXPECT_EQ(c.frame, 3);
  // While the attack runs this only settles what follows it.
  keep_doing(c, Clip::idle);
  EXPECT_EQ(c.clip, Clip::attack);
  // 0.3 and 0.35 s make 0.65, just over the 0.6 s of the attack, so idle is in its first frame.
  step_creature(c, 0.35f);
  EXPECT_EQ(c.clip, Clip::idle);
  EXPECT_EQ(c.frame, 0);
}

TEST(Creature, AttacksAsFastAsItsMove) {
  Species species = walker();
  Creature c = make_creature(species);
  // Six frames would take 0.6 s; they are sped up to fit into 0.2 s and are over slightly before
  // that.
  do_attack(c, Clip::attack, 0.2f, 0);
  step_creature(c, 0.19f);
  EXPECT_EQ(c.clip, Clip::idle);
  // Five seconds are longer than the attack needs, but it is not slowed down to fill them.
  do_attack(c, Clip::attack, 5, 0);
  EXPECT_EQ(c.pace, 1);
}

TEST(Creature, GoesOnWalkingWhileItAttacks) {
  Species species = walker();
  Creature walks = make_creature(species);
  keep_doing(walks, Clip::walk, 0.7f);
  // A copy in the same state, so that any later difference comes from the attack alone.
  Creature strikes = walks;
  auto both = [&](float seconds) {
    for (Creature* c : {&walks, &strikes}) step_creature(*c, seconds);
  };
  both(0.25f);
  do_attack(strikes, Clip::attack, 1, 0);
  EXPECT_TRUE(strikes_in_stride(strikes));
  both(0.3f);
  // The same column of the sheet: the legs are in the same frame of the walk although one of the
  // two is striking.
  EXPECT_EQ(frame_of(strikes, 0).part.x, frame_of(walks, 0).part.x);
  keep_doing(strikes, Clip::idle);
  EXPECT_FALSE(strikes_in_stride(strikes)) << "who stands strikes with all of its body";
  keep_doing(strikes, Clip::walk, 0.7f);
  both(0.4f);
  EXPECT_EQ(strikes.clip, Clip::walk);
  // The walk was not begun anew after the attack: 0.95 s at pace 0.7 are 0.665 s, six frames on,
  // which is frame 2 of four.
  EXPECT_EQ(strikes.frame, walks.frame);
}

TEST(Creature, KeepsItsPixelsAsLargeAsTheGrounds) {
  Species small = walker(), tall = walker();
  tall.larger = {{135, tall.sheets}};
  small.larger = {{135, small.sheets}, {200, small.sheets}};
  struct Case {
    const Species& species;
    float wished, painted, steps;
  };
  // The wished size becomes a painted size times a whole number of steps, so 3.6 turns into 2
  // times 2. It is not simply the nearest product: 2.4 stays at 2 in one step, although 1.35 times
  // 2 would be closer.
  const Case cases[] = {
      {small, 1, 1, 1},    {small, 1.3f, 1.35f, 1}, {small, 1.8f, 2, 1},    {small, 2.4f, 2, 1},
      {small, 3.6f, 2, 2}, {tall, 1.05f, 1, 1},     {tall, 1.5f, 1.35f, 1}, {tall, 2.7f, 1.35f, 2},
  };
  for (const Case& c : cases) {
    EXPECT_FLOAT_EQ(painted_size(c.species, c.wished), c.painted * c.steps) << c.wished;
    Creature body = make_creature(c.species, c.wished);
    CreatureFrame waits = frame_of(body, 0);
    EXPECT_EQ(waits.painted, 1) << "until its picture has come";
    // Until then the small picture is enlarged by a whole number, never below 1: 1.3 gives 1, 2.7
    // gives 3.
    EXPECT_EQ(waits.scale, std::max(1.f, std::round(c.wished)));
  }
  Creature grows = make_creature(small);
  stretch(grows, {1.2f, 1.1f});
  EXPECT_EQ(frame_of(grows, 0).scale, 1) << "the rest is stretched, so that growing is smooth";
}

TEST(Creature, IsLargeInItsOtherColoursToo) {
  constexpr Rgba RED{200, 0, 0, 255}, BLUE{0, 0, 200, 255}, PALE{250, 250, 250, 255},
      GOLD{250, 200, 0, 255}, NEARLY_RED{190, 10, 0, 255};
  Pixels own(2, 1), other(2, 1), large(4, 1);
  own.data = {RED, PALE}, other.data = {BLUE, GOLD};
  large.data = {{}, RED, NEARLY_RED, PALE};
  // Colours are matched through the small pictures: red lies where the other has blue. The large
  // picture's near red occurs in neither and goes with red, the closest; transparent pixels stay
  // transparent.
  EXPECT_EQ(recolour(large, own, other).data, (std::vector<Rgba>{{}, BLUE, BLUE, GOLD}));
}

TEST(Creature, LeansIntoABlowAndBack) {
  constexpr float TALL = 30;
  for (Vec2 way : {Vec2{1, 0}, Vec2{-1, 0}, Vec2{0, 1}, Vec2{0, -1}}) {
    // The dot product measures the lean along the blow, so one check serves all four directions.
    // At the start and the end there is no lean, which leaves no jump to the next clip.
    EXPECT_GT(dot(lean_of(Clip::attack, 0.4f, 0.5f, way, TALL), way), 2);
    EXPECT_EQ(lean_of(Clip::attack, 0, 0.5f, way, TALL), Vec2{});
    EXPECT_EQ(lean_of(Clip::attack, 1, 0.5f, way, TALL), Vec2{});
  }
}

TEST(Creature, StaysOnTheLastFrameOfAHeldMovement) {
  Species species = walker();
  Creature c = make_creature(species);
  do_once(c, Clip::attack, 1, true);
  c.active = false;
  step_creature(c, 0.1f);
  // Over two seconds, far beyond the 0.6 s of the attack, and still its last frame, 5 of 0 to 5.
  for (int i = 0; i < 20; ++i) step_creature(c, 0.1f);
  EXPECT_EQ(c.clip, Clip::attack);
  EXPECT_EQ(c.frame, 5);
  c.fade = 0.2f;
  step_creature(c, 0.3f);
  EXPECT_TRUE(c.gone());
}

TEST(Creature, ItsContourLeavesHolesOut) {
  constexpr std::string_view BODY[] = {"####.",  //
                                       "#..#.",  //
                                       "####.",  //
                                       "...#."};
  // The first frame stays empty, so reading from the wrong place would find no body.
  Pixels sheet(10, 4);  // the second of two frames
  for (int y = 0; y < 4; ++y)
    for (int x = 0; x < 5; ++x)
      if (BODY[y][size_t(x)] == '#') sheet.at(5 + x, y).a = 255;
  // The contour has a margin of one pixel on every side: a frame of 5 by 4 gives 7 by 6, and pixel
  // (x, y) of the body lies at (x + 1, y + 1).
  const Pixels contour = paint_contour(sheet, {5, 0, 5, 4});
  std::string lines;
  for (int y = 0; y < contour.h; ++y, lines += '\n')
    for (int x = 0; x < contour.w; ++x) lines += contour.at(x, y).a ? 'o' : '.';
  EXPECT_EQ(lines,
            ".oooo..\n"
            "o....o.\n"
            "o....o.\n"
            "o....o.\n"
            ".ooo.o.\n"
            "....o..\n");
}
