/*
 * Checks where the camera looks and how far it zooms, for many screen sizes and settings.
 * camera_for gives the camera for a canvas, while in_sight and on_screen tell what the run shows
 * at the moment. Zoom and shake settings are changed before begin. Leaps, pans and shakes need
 * play to advance, so those tests look during the movement and again after it.
 */
#include "run/camera.h"

#include "engine/window.h"
#include "run/trial.h"
#include "stage/world.h"

using CameraOfRun = RunTest;

// Else the creature in the middle would tremble against the ground while it walks.
TEST_F(CameraOfRun, KeepsThePlayerOnOnePixel) {
  Canvas canvas;
  for (int width : {1280, 1281, 2532})
    for (int percent : {100, 165, 185}) {
      change_save().settings.camera_zoom = percent;
      begin();
      canvas.begin(width, width * 9 / 16, float(width) / 1280, {});
      float pixels = camera_for(*run, canvas).zoom * canvas.unit();
      for (int i = 0; i < 50; ++i) {
        // An uneven step, so that the player keeps landing between pixels.
        player().body.at += Vec2{1.37f, -2.11f};
        Camera camera = camera_for(*run, canvas);
        Vec2 off = (on_pixels(*run, canvas, player().body.at) - camera.at) * pixels;
        // On an odd width the middle of the screen lies within a pixel, hence the half.
        EXPECT_NEAR(off.x, width % 2 ? -0.5f : 0, 0.01f) << width << " " << percent;
        // Where the world's zero falls on the screen. It must be a whole pixel, so that the ground
        // is drawn on the grid too.
        float corner = float(width) / 2 - camera.at.x * pixels;
        EXPECT_NEAR(corner, std::round(corner), 0.01f);
      }
    }
}

TEST_F(CameraOfRun, FillsWholePixelsOfTheScreenWhereThatIsNearTheWish) {
  struct Case {
    float unit;
    int percent;
    float pixel;  // what one of the ground measures on the screen
  };
  // At 100 percent and unit 1 a ground pixel measures 2.4. So 165 gives 3.96 and 170 gives 4.08,
  // both drawn as 4, but 185 gives 4.44, too far from a whole number, and stays.
  for (const Case& c :
       {Case{1, 165, 4}, {1, 170, 4}, {1, 185, 4.44f}, {1.5f, 165, 6}, {2, 180, 8.64f}}) {
    change_save().settings.camera_zoom = c.percent;
    begin();
    Canvas canvas;
    canvas.begin(int(1280 * c.unit), int(720 * c.unit), c.unit, {});
    EXPECT_NEAR(camera_for(*run, canvas).zoom * c.unit * GROUND_SCALE, c.pixel, 0.001f);
  }
}

TEST_F(CameraOfRun, SeesNoFartherThanTheWorldReaches) {
  Canvas canvas;
  change_save().settings.camera_zoom = 100;
  begin();
  for (Vec2 screen : {Vec2{7680, 1080}, {300, 2000}, {64, 64}}) {
    View window;
    window.pixel_w = int(screen.x), window.pixel_h = int(screen.y);
    canvas.begin(window.pixel_w, window.pixel_h, window.unit(), {});
    Rect seen = camera_for(*run, canvas).view(canvas);
    // Pulled in a little, since a corner right on the edge would count to the next chunk.
    for (Vec2 corner : {seen.at(), Vec2{seen.right(), seen.bottom()}})
      EXPECT_TRUE(run->world->chunk(chunk_of(corner * 0.99f))) << screen.x;
  }
}

TEST_F(CameraOfRun, GlidesAfterALeap) {
  begin();
  auto middle = [&] { return in_sight(*run).centre().x; };
  rush_player(*run, {200, 0});
  // The leap is done, but the view has not moved until time passes.
  EXPECT_EQ(middle(), 0);
  EXPECT_EQ(seen_player(*run).at, Vec2());
  play(0.05f);
  EXPECT_GT(middle(), 100);
  EXPECT_LT(middle(), 190);
  play(0.1f);
  EXPECT_NEAR(middle(), 200, 2);
}

TEST_F(CameraOfRun, LooksAtAPlaceAndComesBack) {
  begin();
  pan_to(*run, {300, 0}, 1);
  // After 0.9 seconds the view is still held at the place; after 1.6 it is back.
  play(0.9f);
  EXPECT_EQ(in_sight(*run).centre(), Vec2(300, 0));
  play(0.7f);
  EXPECT_EQ(in_sight(*run).centre(), player().body.at);
}

TEST_F(CameraOfRun, ShowsTwoWhoStandFarApartBetweenThePanels) {
  begin();
  const float usual = in_sight(*run).h;
  show_with_player(*run, {0, -400, 0, 100}, 1);
  play(0.9f);
  EXPECT_NEAR(on_screen(*run, {0, -400}).y, 110, 1);
  EXPECT_NEAR(on_screen(*run, player().body.at).y, 720 - 180, 1);
  play(0.7f);
  EXPECT_EQ(in_sight(*run).h, usual);
  // This place already fits beside the player, so the height in sight must not shrink.
  show_with_player(*run, {0, -50, 0, 20}, 1);
  play(0.9f);
  EXPECT_EQ(in_sight(*run).h, usual);  // never nearer
}

TEST_F(CameraOfRun, ShakesAsMuchAsThePlayerLikes) {
  for (int level : {0, 1, 2}) {
    change_save().settings.chosen_shake = level;
    begin();
    shake(*run, 10);
    float far = 0;
    for (int i = 0; i < 30; ++i) {
      play(1 / 60.f);
      far = std::max(far, std::abs(run->camera->shake_offset.x));
    }
    // Level 0 shakes most and level 2 not at all; level 1 must move, but by no more than 3.5.
    // After half a second the offset is exactly zero again.
    EXPECT_EQ(far > 3.5f, level == 0);
    EXPECT_EQ(far == 0, level == 2);
    EXPECT_EQ(run->camera->shake_offset, Vec2());
  }
}
