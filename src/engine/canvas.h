#pragma once

// The canvas, on which every frame is drawn. It collects shapes as vertices in memory, sorts them
// by depth and batches them into few draw calls, which the graphics card gets at the end of the
// frame.

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/maths.h"
#include "engine/picture.h"
#include "engine/text.h"

// The z-order of the next shapes. A higher `order` is in front; then the higher `layer`, then the
// lower `foot` on the screen; among equals, what is drawn later.
struct Place {
  int order = 0;  // -4096 to 4095
  int layer = 0;  // -1024 to 1023
  float foot = 0;
};

// How a picture is drawn.
struct Look {
  Rect part;        // in its own pixels; empty for the whole picture
  Colour tint;      // above 1 brightens
  float flash = 0;  // 1: all white, before the tint
  bool mirror = false;
};

struct Corners {
  Colour top_left, top_right, bottom_right, bottom_left;
};

// Drawing commands that are kept for later frames.
class Recording {
 public:
  Recording();
  ~Recording();

 private:
  friend class Canvas;
  std::unique_ptr<struct RecordedQuads> quads_;
};

class Canvas {
 public:
  Canvas();
  ~Canvas();

  // One frame. `unit` is the number of device pixels in a unit.
  void begin(int pixel_w, int pixel_h, float unit, Colour background);
  float unit() const;
  Vec2 size() const;  // of the present view, in units

  void place(const Place& place);
  // Everything drawn from here on is in front of everything before, whatever its place.
  void raise();
  // A nested canvas, for a screen, a piece of the world or a creature on a panel. Until `pop_view`,
  // the origin is the rectangle's corner, drawing is clipped to it, and places only sort within it.
  // `scale` is the size of its units in outer units.
  void push_view(const Rect& r, float scale = 1);
  void pop_view();

  // Moves, rotates, scales and fades everything that follows, on top of the current state. `pop`
  // restores the state at `push`, including the glow.
  void push();
  void pop();
  void move(Vec2 by);
  void turn(float angle);
  void scale(Vec2 by);
  void scale(float by) { scale({by, by}); }
  void set_fade(float alpha);  // multiplied with the value at `push`
  void set_glow(bool on);      // additive blending
  float pixel() const;         // size of a device pixel in current units
  // Rounds to device pixels, so that borders of equal width look equal.
  Rect snap(const Rect& r) const;

  // Clips everything that follows, also to the current clip.
  void push_clip(const Rect& r);
  void pop_clip();

  void box(const Rect& r, Colour colour);
  void box(const Rect& r, const Corners& colours);
  void frame(const Rect& r, float width, Colour colour);  // inside the rectangle
  void disc(Vec2 centre, float radius, Colour colour);
  // The radius is at the middle of the line.
  void ring(Vec2 centre, float radius, float width, Colour colour);
  void arc(Vec2 centre, float radius, float from, float to, float width, Colour colour);
  void line(Vec2 from, Vec2 to, float width, Colour colour);
  void lines(std::span<const Vec2> points, float width, Colour colour, bool closed = false);
  void triangle(Vec2 a, Vec2 b, Vec2 c, Colour colour);
  // May be concave, but not self-intersecting.
  void polygon(std::span<const Vec2> points, Colour colour);

  // Large new pictures may appear a few frames late.
  void picture(const Picture& picture, const Rect& to, const Look& look = {});
  // `anchor`, in pixels of the part, is placed at `at`; `scale` is units per pixel.
  void picture(const Picture& picture, Vec2 at, Vec2 anchor, float scale, float angle = 0,
               const Look& look = {});

  // `at` is the left end, centre or right end of the first line's top, by the style's alignment.
  void text(const TextStyle& style, Vec2 at, std::string_view text);
  // Wrapped to the rectangle's width and cut at its bottom; `middle` centres it vertically.
  void text_in(const TextStyle& style, const Rect& r, std::string_view text, bool middle = true);
  // One line, vertically centred and fitted into the width: see `fit_line`.
  void line_in(TextStyle style, const Rect& r, std::string_view line);

  // Records what is drawn until `end_recording`, so that later frames can replay it for a fraction
  // of the work. `replay` returns false when it is out of date: at another position or opacity, or
  // when its pictures have left the graphics card. `to` must live until the end of the frame. Not
  // nestable.
  void record(Recording& to);
  void end_recording();
  bool replay(const Recording& recording);

  struct Counts {
    int draw_calls = 0, triangles = 0;
  };
  Counts counts();  // ends the frame and returns its statistics

 private:
  friend class Gpu;
  std::unique_ptr<struct DrawList> list_;
};
