/*
 * Paints one frame of the machine from the state that the animation keeps, and changes none of it
 * but the cached rays. paint() goes from back to front: stage, creature, cabinet, lamps, reels,
 * window, tray, lever and sparks, so later parts cover earlier ones. Up to the pop, coordinates
 * are the machine's own pixels; the words and the hint follow in the control's units. A win_t_ of
 * 0 or more brings the win's colour to lamps and marks, and cheers() also changes the stage and
 * lights the tray.
 */
#include <algorithm>
#include <cmath>

#include "kit/language.h"
#include "menu/draw_machine.h"
#include "menu/machine_parts.h"
#include "menu/slot_machine.h"

// Draws the slot machine, in its own pixels.

namespace {

using namespace slot_machine;

// Indexed by the symbol numbers of STRIP, 0 to 5, so the order must stay as it is.
constexpr std::array SYMBOLS = {"ball", "ball2", "ball3", "ball4", "ballGild", "shiny"};
constexpr float MIN_BLUR_SPEED = 300;  // pixels a second
constexpr Colour MARKS_COLOUR{0xff5f6d};
constexpr float HEIGHT_ABOVE_MIDDLE = 14;  // units

using SymbolPieces = std::array<PictureId, SYMBOLS.size()>;
SymbolPieces for_symbols(const char* piece) {
  SymbolPieces all{};
  for (size_t i = 0; i < all.size(); ++i) all[i] = machine_piece(piece + std::string(SYMBOLS[i]));
  return all;
}

struct Pieces {
  PictureId slots = machine_piece("slots"), reel = machine_piece("reel"),
            reel_shade = machine_piece("reel_shade"), reel_glass = machine_piece("reel_glass"),
            to_right = machine_piece("to_right"), to_left = machine_piece("to_left"),
            lamp_on = machine_piece("lamp_on"), lamp_off = machine_piece("lamp_off"),
            lamp_halo = machine_piece("lamp_halo"), shaft = machine_piece("shaft"),
            knob = machine_piece("knob");
  SymbolPieces seeds = for_symbols("seed_"), won = for_symbols("won_"),
               beads = for_symbols("bead_");
  struct Stage {
    PictureId wall, floor, left, right, swag;
    explicit Stage(const std::string& light)
        : wall(machine_piece("stage_wall_" + light)),
          floor(machine_piece("stage_floor_" + light)),
          left(machine_piece("drape_left_" + light)),
          right(machine_piece("drape_right_" + light)),
          swag(machine_piece("swag_" + light)) {}
  } night{"night"}, win{"win"};
};
const Pieces& pieces() {
  static const Pieces ALL;
  return ALL;
}

Look tinted(Colour colour, float flash = 0) {
  Look look;
  look.tint = colour;
  look.flash = flash;
  return look;
}

// The order of the lamps, clockwise from the upper left.
constexpr std::array<int, LAMPS.size()> LAMP_ORDER = [] {
  // LAMPS lists the upper and lower lamp of each column in turn, then the left and right lamp of
  // each side row. The upper row gets 0 to 18 from the left, the right side 19 to 21 downwards,
  // the lower row 40 to 22 from the left, and the left side 43 to 41 downwards. Lamp 3, second in
  // the lower row, gets 2 * 19 + 3 - 1 - 1 = 39.
  std::array<int, LAMPS.size()> all{};
  constexpr int ROW = 19, SIDE = 3;
  for (int i = 0; i < 2 * ROW; ++i) {
    int from_left = i / 2;
    all[size_t(i)] = i % 2 ? 2 * ROW + SIDE - 1 - from_left : from_left;
  }
  for (int i = 0; i < 2 * SIDE; ++i) {
    int from_top = i / 2;
    all[size_t(2 * ROW + i)] = i % 2 ? ROW + from_top : 2 * ROW + 2 * SIDE - 1 - from_top;
  }
  return all;
}();

}  // namespace

void SlotMachine::want_pieces() {
  pieces();
}

void SlotMachine::paint(Canvas& canvas, const ControlState&) const {
  if (!playing_) return;
  const Rect all = rect();
  // Leaves 40 units of width and 110 of height free. Even a machine that took all the rest would
  // have 110 / 2 + 14 = 69 units below it, and the hint needs 10 + 26 = 36.
  const float scale = machine_scale(canvas, all.size() - Vec2{40, 110}, SIZE);
  const Vec2 corner = all.centre() - SIZE * scale / 2 - Vec2{0, HEIGHT_ABOVE_MIDDLE};
  push_machine(canvas, corner, scale);
  const Vec2 seen_from = (all.at() - corner) / scale, seen = all.size() / scale;
  paint_stage(canvas, {seen_from.x, seen_from.y, seen.x, seen.y});
  paint_creature(canvas);
  draw_piece(canvas, pieces().slots, {});
  paint_lamps(canvas);
  for (size_t i = 0; i < reels_.size(); ++i) paint_reel(canvas, i);
  paint_window(canvas);
  paint_tray(canvas);
  paint_lever(canvas);
  for (const Spark& spark : sparks_)
    canvas.box({std::round(spark.at.x), std::round(spark.at.y), 2, 2}, spark.colour);
  canvas.pop();

  // Text uses the normal font, not the machine's pixels.
  if (!tension_ || int(time_ * 10) % 2 == 0) {
    TextStyle style{.size = std::round(9 * scale), .colour = words_colour_};
    style.align = Align::centre;
    constexpr float WIDTH = 84, HEIGHT = 12;
    const Vec2 at = corner + (WORDS - Vec2{WIDTH, HEIGHT} / 2) * scale;
    canvas.line_in(style, {at.x, at.y, WIDTH * scale, HEIGHT * scale}, words_);
  }
  TextStyle hint{.size = 20, .colour = Colour(0.72f, 0.8f, 0.94f, 0.8f), .align = Align::centre};
  canvas.line_in(hint, {all.x, corner.y + SIZE.y * scale + 10, all.w, 26},
                 t("Toca o pulsa un botón para acelerar"));
}

void SlotMachine::paint_stage(Canvas& canvas, const Rect& seen) const {
  const Pieces::Stage& stage = cheers() ? pieces().win : pieces().night;
  constexpr float MIDDLE_X = 88, HALF_WIDTH = 360, WALL_HEIGHT = 226, DRAPE_WIDTH = 64,
                  DRAPE_HEIGHT = 236;
  canvas.box(seen, Colour(0x120d22));
  draw_piece(canvas, stage.wall, {MIDDLE_X - HALF_WIDTH, STAGE_ROW - WALL_HEIGHT});
  if (cheers()) paint_rays(canvas, seen);
  draw_piece(canvas, stage.floor, {MIDDLE_X - HALF_WIDTH, STAGE_ROW});
  const float left = std::floor(seen.x), right = std::ceil(seen.right()), top = std::floor(seen.y),
              drape = STAGE_ROW + DRAPE_FOOT - DRAPE_HEIGHT;
  draw_piece(canvas, stage.left, {left, drape});
  draw_piece(canvas, stage.right, {right - DRAPE_WIDTH, drape});
  for (float x = left; x < right; x += SWAG_STEP) draw_piece(canvas, stage.swag, {x, top});
}

// The rays turn by ten degrees every tenth of a second, and repeat after three frames.
void SlotMachine::paint_rays(Canvas& canvas, const Rect& seen) const {
  constexpr Vec2 CENTRE{88, 78};
  constexpr float RAY_ANGLE = 10 * TAU / 360;
  const int w = int(std::ceil(seen.w)) + 1, h = int(STAGE_ROW - std::floor(seen.y));
  const Vec2 at{std::floor(seen.x), std::floor(seen.y)};
  // Working out an angle for each pixel is slow, so the frames are kept until the size changes.
  // They are white and get their colour from the tint, so another win colour needs no new ones.
  if (rays_[0].w() != w || rays_[0].h() != h) {
    std::array<Pixels, 3> painted{Pixels(w, h), Pixels(w, h), Pixels(w, h)};
    for (int y = 0; y < h; ++y)
      for (int x = 0; x < w; ++x) {
        Vec2 way = at + Vec2{float(x) + 0.5f, float(y) + 0.5f} - CENTRE;
        // A full turn is 36 units of ten degrees. Adding TAU avoids negative values, whose
        // remainders would all count as lit. Of every three units 1.5 are lit, which makes twelve
        // rays of 15 degrees, without a seam because 36 divides by 3.
        float turns = (std::atan2(way.y, way.x) + TAU) / RAY_ANGLE;
        for (size_t i = 0; i < painted.size(); ++i)
          if (std::fmod(turns + float(i), 3.f) < 1.5f) painted[i].at(x, y) = {255, 255, 255, 255};
      }
    for (size_t i = 0; i < painted.size(); ++i) rays_[i].replace(std::move(painted[i]));
  }
  const Picture& rays = rays_[size_t(win_t_ * 10) % rays_.size()];
  canvas.picture(rays, {at.x, at.y, float(w), float(h)}, tinted(win_colour_.alpha(0.2f)));
}

void SlotMachine::paint_creature(Canvas& canvas) const {
  constexpr Vec2 FOOT{-34, 165};
  draw_creature(canvas, creature_, FOOT, 1);
}

void SlotMachine::paint_lamps(Canvas& canvas) const {
  const bool all_lit = win_t_ >= 0 && int(win_t_ * 8) % 2 == 0;
  for (size_t i = 0; i < LAMPS.size(); ++i) {
    // Normally two of three lamps burn, under tension every second one. Subtracting the time moves
    // the pattern clockwise: the dark lamps are 0, 3 and 6, and one step later 1, 4 and 7. 3000
    // divides by both 2 and 3, so it shifts neither pattern.
    int on_way = 3000 + LAMP_ORDER[i] - int(time_ * (tension_ ? 14 : 4));
    bool lit = all_lit || (tension_ ? on_way % 2 == 0 : on_way % 3 != 0);
    draw_piece(canvas, lit ? pieces().lamp_on : pieces().lamp_off, LAMPS[i],
               lit ? tinted(all_lit ? win_colour_ : LAMPLIGHT) : Look{});
    if (!lit) continue;
    canvas.push();
    canvas.set_glow(true);
    draw_piece(canvas, pieces().lamp_halo, LAMPS[i] - Vec2{2, 2},
               tinted((all_lit ? win_colour_ : LAMPLIGHT).alpha(0.5f)));
    canvas.pop();
  }
}

void SlotMachine::paint_reel(Canvas& canvas, size_t number) const {
  const Reel& reel = reels_[number];
  const float left = REELS[number];
  draw_piece(canvas, pieces().reel, {left, REEL_TOP});
  canvas.push_clip({left, REEL_TOP, REEL_W, REEL_H});
  // Places may lie before or after the strip, and the two remainders wrap them into 0 to 13: place
  // -2 becomes (-2 + 14) % 14 = 12.
  auto symbol = [&](int place, float y, float alpha) {
    constexpr int COUNT = int(STRIP.size());
    int on_strip = (place % COUNT + COUNT) % COUNT;
    draw_piece(canvas, pieces().seeds[size_t(STRIP[size_t(on_strip)])], {left + SYMBOL_X, y},
               tinted(Colour{}.alpha(alpha)));
  };
  if (reel.spins) {
    // Symbols move down as way grows. At way 75, first is 2 and moved is 15, so place 3 stands 15
    // above the line. At 95, first is 3 and moved is 5: the same symbol is now 5 below it, 20
    // pixels further on, without a jump.
    const int first = int(reel.way / SYMBOL_STEP);
    const float moved = reel.way - float(first) * SYMBOL_STEP;
    const bool blurred = reel.speed > MIN_BLUR_SPEED;
    for (int j = -2; j <= 2; ++j) {
      float y = SYMBOL_Y + std::round(float(j) * SYMBOL_STEP + moved);
      if (blurred)
        for (float behind : {15.f, 12.f, 9.f, 6.f, 3.f})
          symbol(first - j, y - behind, 0.28f - behind / 75);
      symbol(first - j, y, blurred ? 0.6f : 1);
    }
  } else {
    // The symbol rolls onto its line with a small bounce.
    const float left_over = reel.bounce;
    // While bounce fades from 1 to 0, the offset goes from -16 through 5 - 2 = 3 at one half to 0:
    // the symbol comes from above, drops slightly too far and settles.
    float y = SYMBOL_Y + std::round(5 * std::sin(left_over * TAU / 2) -
                                    16 * left_over * left_over * left_over);
    int place = place_on_strip(reel.symbol);
    symbol(place + 3, y - SYMBOL_STEP, 0.35f);
    symbol(place + 5, y + SYMBOL_STEP, 0.35f);
    symbol(place, y, 1);
  }
  canvas.pop_clip();
  draw_piece(canvas, pieces().reel_shade, {left, REEL_TOP});
}

void SlotMachine::paint_window(Canvas& canvas) const {
  draw_piece(canvas, pieces().reel_glass, REEL_GLASS);
  Look marks = tinted(win_t_ >= 0 ? win_colour_ : MARKS_COLOUR, 1);
  draw_piece(canvas, pieces().to_right, TO_RIGHT, marks);
  draw_piece(canvas, pieces().to_left, TO_LEFT, marks);
  constexpr float FLASH_SECONDS = 1.2f;
  if (win_t_ >= 0 && win_t_ < FLASH_SECONDS && int(win_t_ * 10) % 2 == 0)
    canvas.frame({22, 40, 118, 54}, 2, win_colour_.alpha(0.5f));
}

void SlotMachine::paint_tray(Canvas& canvas) const {
  constexpr Rect INSIDE{29, 124, 102, 20};
  if (cheers())
    for (float in : {0.f, 10.f, 20.f, 30.f})
      canvas.box({INSIDE.x + in, INSIDE.y, INSIDE.w - 2 * in, INSIDE.h}, win_colour_.alpha(0.14f));
  for (size_t i = 0; i < tray_.size(); ++i) {
    const Ball& ball = tray_[i];
    size_t symbol = size_t(ball.symbol);
    // Ten results fall as beads and stay beads; with any other number, a seed that has come to
    // rest turns into its prize.
    if (results_.size() != 10 && ball.rests) {
      draw_piece(canvas, pieces().won[symbol], PRIZE);  // a creature looks out of the tray
      continue;
    }
    // Hides what is still above the tray's upper edge, so a ball comes into view as it falls in.
    canvas.push_clip({INSIDE.x, INSIDE.y, INSIDE.w, SIZE.y});
    if (results_.size() == 10)
      draw_piece(canvas, pieces().beads[symbol],
                 FIRST_BEAD + Vec2{BEAD_STEP * float(i), ball.y - TRAY_FLOOR});
    else
      draw_piece(canvas, pieces().seeds[symbol], {PRIZE.x, ball.y - 10});
    canvas.pop_clip();
  }
}

void SlotMachine::paint_lever(Canvas& canvas) const {
  const float knob = std::round(mix(KNOB_UP, KNOB_DOWN, lever_));
  Look shaft;
  // The foot of the shaft stays in place: the lower the knob, the less of the picture is used,
  // down to nothing.
  shaft.part = {0, 0, 6, SHAFT_FOOT - (knob + 7)};
  if (shaft.part.h > 0) draw_piece(canvas, pieces().shaft, {SHAFT_X, knob + 7}, shaft);
  draw_piece(canvas, pieces().knob, {KNOB_X, knob});
}
