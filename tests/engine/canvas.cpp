/*
 * Draws small scenes on a canvas of 16 x 16 pixels and compares single pixels of the result. The
 * first at() of a frame captures the canvas and later ones read the same capture, so a frame's
 * drawing has to be done before its first at(); begin() starts the next frame. The store of
 * pictures on the graphics card outlives a test, so tests that depend on what it holds empty or
 * fill it themselves.
 */
#include "engine/canvas.h"

#include <gtest/gtest.h>

#include <array>
#include <functional>

#include "engine/atlas.h"
#include "engine/drawing.h"

namespace {

// The capitals are pixels as they are read back, the small names below are colours to draw with.
constexpr Rgba RED{255, 0, 0, 255}, GREEN{0, 255, 0, 255}, BLUE{0, 0, 255, 255},
    BLACK{0, 0, 0, 255}, WHITE{255, 255, 255, 255};
const Colour red(0xff0000), green(0x00ff00), blue(0x0000ff);

Pixels row(std::initializer_list<Rgba> colours) {
  Pixels pixels(int(colours.size()), 1);
  pixels.data = colours;
  return pixels;
}

using Canvases = Drawing;

}  // namespace

TEST_F(Canvases, SortByOrderThenLayerThenFootThenTime) {
  // Each pair is drawn wrongly round: the first belongs in front.
  const struct {
    Place front, back;
  } pairs[] = {
      {{1, 0, 0}, {0, 9, 9}},    {{0, 1, 0}, {0, 0, 9}},   {{0, 0, 1}, {0, 0, -1}},
      {{0, 0, 9.5f}, {0, 0, 9}}, {{-1, 0, 0}, {-2, 5, 5}}, {{0, 0, -1e5f}, {0, 0, -2e5f}},
  };
  // Each pair gets a column of its own. Red is drawn last, so it would win if the order of the
  // calls decided.
  int x = 0;
  for (const auto& pair : pairs) {
    canvas.place(pair.front);
    canvas.box({float(x), 0, 1, 1}, green);
    canvas.place(pair.back);
    canvas.box({float(x++), 0, 1, 1}, red);
  }
  // With equal places the later call lies in front.
  canvas.place({});
  canvas.box({float(x), 0, 1, 1}, red);
  canvas.box({float(x), 0, 1, 1}, green);
  for (int i = 0; i <= x; ++i) EXPECT_EQ(at(i, 0), GREEN) << i;
  // x is 6 now: two boxes for each of the 6 pairs and two more make 14, at two triangles each 28,
  // or 4 * 6 + 4. Sorting must not split them into several calls.
  EXPECT_EQ(canvas.counts().draw_calls, 1);
  EXPECT_EQ(canvas.counts().triangles, 4 * x + 4);
}

TEST_F(Canvases, AreSortedAnewInEachFrame) {
  // The order both changes and stays the same from one frame to the next, so an order kept from
  // the last frame would show.
  for (int swapped : {0, 1, 0, 1, 1, 0}) {
    begin();
    canvas.box({0, 0, 1, 1}, blue);
    canvas.place({swapped});
    canvas.box({1, 0, 1, 1}, green);
    canvas.place({1 - swapped});
    canvas.box({1, 0, 1, 1}, red);
    EXPECT_EQ(at(0, 0), BLUE);
    EXPECT_EQ(at(1, 0), swapped ? GREEN : RED);
  }
}

TEST_F(Canvases, MoveTurnAndScale) {
  // Applied to the box from the last call to the first: scaled to 4 x 1, turned to 1 x 4 and
  // moved. A point (u, v) ends at (4 - v, 4 + 2u), so the box covers column 3 and rows 4 to 7.
  canvas.push();
  canvas.move({4, 4});
  canvas.turn(PI / 2);
  canvas.scale({2, 1});
  canvas.box({0, 0, 2, 1}, red);  // now points down
  canvas.pop();
  canvas.box({0, 0, 1, 1}, green);
  EXPECT_EQ(at(3, 4), RED);
  EXPECT_EQ(at(3, 7), RED);
  EXPECT_EQ(at(3, 8), BLACK);
  EXPECT_EQ(at(4, 4), BLACK);
  EXPECT_EQ(at(0, 0), GREEN);
}

TEST_F(Canvases, ShowOnlyWhatIsInsideAllClips) {
  canvas.push_clip({2, 2, 6, 6});
  // Clips are cut with each other. The first leaves 2 to 8 both ways, the second columns 4 to 13
  // and rows 0 to 4; together columns 4 to 8 and rows 2 to 4, ends excluded.
  canvas.push_clip({4, 0, 9, 4});
  canvas.box({0, 0, 16, 16}, red);
  canvas.pop_clip();
  canvas.box({7, 7, 9, 9}, green);
  canvas.pop_clip();
  canvas.box({15, 15, 1, 1}, blue);
  EXPECT_EQ(at(3, 3), BLACK);
  EXPECT_EQ(at(4, 3), RED);
  EXPECT_EQ(at(4, 4), BLACK);
  EXPECT_EQ(at(7, 7), GREEN);
  EXPECT_EQ(at(8, 8), BLACK);
  EXPECT_EQ(at(15, 15), BLUE);
}

// As a piece of the world on a panel is drawn.
TEST_F(Canvases, HoldOthersWithASizeAndPlacesOfTheirOwn) {
  canvas.place({9});
  canvas.box({0, 0, 16, 16}, red);
  // Inside, coordinates start at the view's corner, and places are only compared with each other:
  // 5 and 1 are both lower than the 9 outside, yet the view covers the red box. It covers pixels 4
  // to 11, which also cuts the huge blue box.
  canvas.push_view({4, 4, 8, 8});
  EXPECT_EQ(canvas.size(), (Vec2{8, 8}));
  canvas.place({5});
  canvas.box({0, 0, 2, 2}, green);
  canvas.place({1});
  canvas.box({-9, -9, 99, 99}, blue);
  canvas.pop_view();
  EXPECT_EQ(canvas.size(), (Vec2{16, 16}));
  // Place 9 holds again without being set anew, and as the later call this box lies over the view.
  canvas.box({10, 10, 1, 1}, red);
  EXPECT_EQ(at(3, 4), RED);
  EXPECT_EQ(at(5, 5), GREEN);
  EXPECT_EQ(at(6, 5), BLUE);
  EXPECT_EQ(at(10, 10), RED);
  EXPECT_EQ(at(11, 11), BLUE);
  EXPECT_EQ(at(12, 11), RED);
}

TEST_F(Canvases, TintFlashGlowFadeAndMirrorPictures) {
  Picture dim(row({{100, 50, 0, 255}, {0, 0, 0, 0}}));
  // A ground of 32, 64, 96 for the pictures that glow or fade.
  canvas.box({0, 5, 16, 1}, Colour(0x204060));
  auto draw = [&](float x, float y, const Look& look) { canvas.picture(dim, {x, y, 2, 1}, look); };
  Look bright, white, mirrored;
  // Multiplies: 100 and 50 become 200 and 100, and 0 stays 0 even at 9.
  bright.tint = {2, 2, 9};
  // The flash turns the pixel white and the tint comes after it, so half of the green is left:
  // 128.
  white.flash = 1;
  white.tint = {1, 0.5f, 1};
  mirrored.mirror = true;
  draw(0, 0, bright);
  draw(0, 1, white);
  draw(0, 2, mirrored);
  canvas.push();
  // Glowing adds to the ground: 32 + 100, 64 + 50 and 96 + 0. The pop takes it back, or the next
  // picture would glow too.
  canvas.set_glow(true);
  draw(0, 5, {});
  canvas.pop();
  canvas.set_fade(0.5f);
  draw(4, 5, {});
  canvas.push();
  // Fades multiply with the one that held at the push, not with the last one set, or this 0 would
  // stick.
  canvas.set_fade(0);
  canvas.set_fade(0.5f);  // with the half that already holds: a quarter
  draw(8, 5, {});
  canvas.pop();
  draw(12, 5, {});
  EXPECT_EQ(at(0, 0), (Rgba{200, 100, 0, 255}));
  EXPECT_EQ(at(0, 1), (Rgba{255, 128, 255, 255}));
  EXPECT_EQ(at(1, 1), BLACK);  // what is clear stays clear
  EXPECT_EQ(at(0, 2), BLACK);
  EXPECT_EQ(at(1, 2), (Rgba{100, 50, 0, 255}));
  EXPECT_EQ(at(0, 5), (Rgba{132, 114, 96, 255}));
  EXPECT_NEAR(at(4, 5).r, (0x20 + 100) / 2, 1);
  EXPECT_NEAR(at(4, 5).b, 0x60 / 2, 1);
  // The picture has no blue, so at a quarter three quarters of the ground's 96 remain: 72.
  EXPECT_NEAR(at(8, 5).b, 0x60 * 3 / 4, 1);
  EXPECT_EQ(at(12, 5), at(4, 5));
}

TEST_F(Canvases, MixTheCornersOfABox) {
  canvas.box({0, 0, 16, 16}, Corners{red, red, blue, blue});
  EXPECT_GT(at(8, 0).r, 240);
  // Rows 7 and 8 lie equally far from the middle, so one has as much red as the other has blue.
  EXPECT_NEAR(at(8, 8).r, at(8, 7).b, 2);
  EXPECT_GT(at(8, 15).b, 240);
}

TEST_F(Canvases, DrawSoftRoundShapes) {
  // Pixels are judged by their centres. Pixel 5 has its centre at 5.5, 2.5 to the left and inside
  // the radius of 3; pixel 4 is 3.5 away and outside. Pixel (5, 6) is about 2.9 away, so the soft
  // border covers it in part.
  canvas.disc({8, 8}, 3, red);
  canvas.ring({8, 8}, 6.5f, 1, green);
  EXPECT_EQ(at(8, 8), RED);
  EXPECT_GT(at(5, 8).r, 230);
  EXPECT_LT(at(4, 8).r, 10);
  EXPECT_GT(at(1, 8).g, 230);
  EXPECT_GT(at(5, 6).r, 60);  // the border runs through this pixel
  EXPECT_LT(at(5, 6).r, 200);
}

TEST_F(Canvases, DrawHollowPolygonsAndArcs) {
  // The third corner points inwards. Filling the shape as if it had no hollow would also cover (6,
  // 3).
  const Vec2 arrow[] = {{0, 0}, {8, 0}, {4, 2}, {8, 8}};
  canvas.polygon(arrow, red);
  // A quarter turn from the right goes downwards, as y grows down, so only the lower right quarter
  // is filled.
  canvas.arc({12, 12}, 2, 0, PI / 2, 4, green);
  EXPECT_EQ(at(2, 0), RED);
  EXPECT_EQ(at(4, 3), RED);
  EXPECT_EQ(at(6, 3), BLACK);  // the hollow
  EXPECT_EQ(at(13, 13), GREEN);
  EXPECT_EQ(at(10, 13), BLACK);
  EXPECT_EQ(at(13, 10), BLACK);
}

// At two and a half pixels a texel one screen pixel holds both colours, and all others one alone.
TEST_F(Canvases, KeepPixelsSharpAndFramesApart) {
  Picture sheet(row({RED, WHITE, BLACK, GREEN}));
  Look middle;
  // Two texels on five pixels. White covers 3 to 5.5 and black the rest, so pixel 5 is half of
  // each.
  middle.part = {1, 0, 2, 1};
  canvas.picture(sheet, {3, 0, 5, 4}, middle);
  const Rgba expected[] = {BLACK, WHITE, WHITE, {128, 128, 128, 255}, BLACK, BLACK};
  for (int i = 0; i < 6; ++i) EXPECT_NEAR(at(2 + i, 1).r, expected[i].r, 2) << i;
  // The neighbours in the sheet are red and green, so any of them leaking in would make the two
  // values differ.
  for (int i = 0; i < 6; ++i) EXPECT_EQ(at(2 + i, 1).r, at(2 + i, 1).g) << i;
}

TEST_F(Canvases, ShowRecordingsAgainAsLongAsTheyFit) {
  Picture picture;
  picture.replace(row({RED}));
  Recording recording;
  EXPECT_FALSE(canvas.replay(recording));  // nothing is in it
  canvas.box({0, 0, 1, 1}, blue);
  // What is recorded is drawn in this frame as well. The place and the clip set in between belong
  // to the recording and have to come back with it.
  canvas.record(recording);
  canvas.picture(picture, {1, 0, 1, 1});
  canvas.place({2});
  canvas.push_clip({0, 0, 4, 4});
  canvas.box({3, 3, 9, 9}, green);
  canvas.pop_clip();
  canvas.end_recording();
  canvas.place({1});
  canvas.box({2, 0, 9, 9}, red);
  auto check = [&] {
    // The clip leaves pixel 3 of the green box, which lies over the red one thanks to its place 2.
    // Red goes on to column 10 and row 8.
    const std::pair<int, Rgba> diagonal[] = {{3, GREEN}, {4, RED}, {11, BLACK}};
    for (auto [x, colour] : diagonal) EXPECT_EQ(at(x, x), colour) << x;
    EXPECT_EQ(at(0, 0), BLUE);
    EXPECT_EQ(at(1, 0), RED);
  };
  check();

  begin();
  canvas.box({0, 0, 1, 1}, blue);
  EXPECT_TRUE(canvas.replay(recording));
  // Drawn after the replay with a place between the recorded ones, so the replay has to be sorted
  // in with the rest rather than laid on top.
  canvas.place({1});
  canvas.box({2, 0, 9, 9}, red);
  check();

  // Each of these would make the recording wrong: it would stand elsewhere, be too strong, reach
  // beyond the clip at (3, 3), or point to pictures that are gone. The replay then has to refuse,
  // so that the caller draws anew.
  const std::function<void()> changes[] = {
      [&] {
        canvas.move({1, 0});
      },
      [&] { canvas.set_fade(0.5f); },
      [&] {
        canvas.push_clip({0, 0, 3, 3});
      },
      [&] { Atlas::get().forget(); },
  };
  for (const auto& change : changes) {
    begin();
    change();
    EXPECT_FALSE(canvas.replay(recording)) << &change - changes;
  }
}

TEST_F(Canvases, BringChangedPicturesAgain) {
  Picture picture(row({RED, RED}));
  auto draw = [&] {
    begin();
    canvas.picture(picture, {0, 0, 2, 1});
  };
  draw();
  EXPECT_EQ(at(1, 0), RED);
  picture.put(1, 0, row({GREEN}));
  draw();
  EXPECT_EQ(at(0, 0), RED);
  EXPECT_EQ(at(1, 0), GREEN);
  // The new picture is also smaller: its one pixel now fills both columns.
  picture.replace(row({BLUE}));
  draw();
  EXPECT_EQ(at(1, 0), BLUE);
  // The card has lost everything, so the picture has to be brought again from the pixels it keeps.
  gpu.forget();
  draw();
  EXPECT_EQ(at(1, 0), BLUE);
}

// Opening a screen full of new pictures must not hold up the game.
TEST_F(Canvases, BringManyPicturesInSeveralFrames) {
  std::vector<std::unique_ptr<Picture>> many;
  for (int i = 0; i < 16; ++i) {
    Pixels pixels(400, 400);
    // The picture is squeezed to one column, so its whole first row is red: whichever texel is
    // taken, the colour is the same.
    for (int x = 0; x < 400; ++x) pixels.set(x, 0, RED);
    many.push_back(std::make_unique<Picture>(std::move(pixels)));
  }
  auto seen = [&] {
    begin();
    for (int i = 0; i < 16; ++i) canvas.picture(*many[size_t(i)], {float(i), 0, 1, 400});
    int count = 0;
    for (int i = 0; i < 16; ++i) count += at(i, 0) == RED;
    return count;
  };
  // A frame brings 1 << 20 pixels at most. A picture has 160000, so 6 come with the first frame,
  // up to 12 are there after the second and all 16 after the third.
  EXPECT_EQ(seen(), (1 << 20) / (400 * 400));
  seen();
  EXPECT_EQ(seen(), 16);
  gpu.forget();
  // Brings all that is waiting, without the limit of a frame.
  finish_pictures();
  EXPECT_EQ(seen(), 16);
}

// Together these need more than all pages; each frame shows the right one all the same.
TEST_F(Canvases, MakeRoomForNewPictures) {
  std::vector<std::unique_ptr<Picture>> large;
  for (int i = 0; i < 9; ++i) {
    Pixels pixels(1030, 600);
    // The red value tells the pictures apart. The last three rounds ask for earlier ones again,
    // which may have had to make room meanwhile.
    pixels.set(0, 0, {uint8_t(i + 1), 0, 0, 255});
    large.push_back(std::make_unique<Picture>(std::move(pixels)));
  }
  for (int i : {0, 1, 2, 3, 4, 5, 6, 7, 8, 0, 4, 8}) {
    begin();
    Look corner;
    corner.part = {0, 0, 1, 1};
    canvas.picture(*large[size_t(i)], {0, 0, 1, 1}, corner);
    EXPECT_EQ(at(0, 0).r, i + 1);
  }
}

// Each page holds something that is drawn in every frame, and otherwise only what no longer is.
TEST_F(Canvases, MakeRoomWhileAllPagesAreInUse) {
  struct Pair {
    // Both are as wide as a page, so nothing fits beside them. The tall picture needs 900 rows,
    // 100 more than an old one gives up.
    Picture drawn{Pixels(Atlas::PAGE_W, 200)}, old{Pixels(Atlas::PAGE_W, 800)};
  };
  Atlas& atlas = Atlas::get();
  // What earlier tests left would take room and change which pictures share a page.
  atlas.forget();
  std::array<Pair, Atlas::MAX_PAGES> pairs;
  Picture tall(Pixels(9, 900));
  auto draw = [&](const Picture& picture) { canvas.picture(picture, {0, 0, 1, 1}); };
  finish_pictures();
  begin();
  for (Pair& pair : pairs) draw(pair.drawn), draw(pair.old);
  gpu.show(canvas);
  int missing = 1;
  // Room may take several frames to find, but no more than there are pages. Missing counts the
  // tall picture and the drawn ones, as making room must not cost a picture that is still in use.
  for (int frame = 0; frame < Atlas::MAX_PAGES && missing; ++frame) {
    finish_pictures();
    begin();
    for (Pair& pair : pairs) draw(pair.drawn);
    draw(tall);
    gpu.show(canvas);
    missing = !atlas.has(tall);
    for (Pair& pair : pairs) missing += !atlas.has(pair.drawn);
  }
  EXPECT_EQ(missing, 0);
}
