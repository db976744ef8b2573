#pragma once

// Everything that is seen in a frame is drawn on the canvas. It only prepares: shapes become
// vertices in memory, sorted by place and packed into few draw calls, which the graphics card gets
// at the end.

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/maths.h"
#include "engine/picture.h"
#include "engine/text.h"

// Where the next shapes belong: their z-order. A higher order number lies in front, whatever the
// layer; then the layer decides, then the height of the foot; among equals what is drawn later.
struct Place {
  int order = 0;  // -4096 to 4095
  int layer = 0;  // -1024 to 1023
  float foot = 0;
};

// How a picture is drawn.
struct Look {
  Rect part;        // in its own pixels; all of it when empty
  Colour tint;      // above 1 brightens
  float flash = 0;  // 1: all white, before the tint
  bool mirror = false;
};

struct Corners {
  Colour top_left, top_right, bottom_right, bottom_left;
};

// Something drawn that is kept for later frames.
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
  // Places count anew: what follows lies in front of all that was drawn so far.
  void raise();
  // A canvas in the canvas, for a screen, a piece of land or a creature on a panel. Until
  // `pop_view` the rectangle is all that is drawn on: its corner is 0, 0, nothing shows outside,
  // and only there do places count. What follows lies in front of it. Its units may have another
  // size: `scale` of those around it.
  void push_view(const Rect& r, float scale = 1);
  void pop_view();

  // What follows is moved, turned, scaled and faded, on top of what already holds. `pop` brings
  // back what held at `push`, the glow too.
  void push();
  void pop();
  void move(Vec2 by);
  void turn(float angle);
  void scale(Vec2 by);
  void scale(float by) { scale({by, by}); }
  void set_fade(float alpha);  // times what held at `push`
  void set_glow(bool on);      // adds light instead of covering
  float pixel() const;         // of the device, in what is a unit just now
  // Into device pixels and rounded there, so that borders of equal width look equal.
  Rect snap(const Rect& r) const;

  // What follows shows only inside; also inside the clip that already holds.
  void push_clip(const Rect& r);
  void pop_clip();

  void box(const Rect& r, Colour colour);
  void box(const Rect& r, const Corners& colours);
  void frame(const Rect& r, float width, Colour colour);  // inside the rectangle
  void disc(Vec2 centre, float radius, Colour colour);
  void ring(Vec2 centre, float radius, float width, Colour colour);  // the line's middle at radius
  void arc(Vec2 centre, float radius, float from, float to, float width, Colour colour);
  void pie(Vec2 centre, float radius, float from, float to, Colour colour);
  void line(Vec2 from, Vec2 to, float width, Colour colour);
  void lines(std::span<const Vec2> points, float width, Colour colour, bool closed = false);
  void triangle(Vec2 a, Vec2 b, Vec2 c, Colour colour);
  void polygon(std::span<const Vec2> points, Colour colour);  // also hollow ones, never crossing

  // Large pictures that are new may show a few frames late.
  void picture(const Picture& picture, const Rect& to, const Look& look = {});
  // `anchor` in the part's pixels comes to lie on `at`; `scale` in units a pixel.
  void picture(const Picture& picture, Vec2 at, Vec2 anchor, float scale, float angle = 0,
               const Look& look = {});

  // `at` is the left end, the middle or the right end of the first line's top, as the style says.
  void text(const TextStyle& style, Vec2 at, std::string_view text);
  // Wrapped into the rectangle's width and cut at its foot, centred in its height when asked.
  void text_in(const TextStyle& style, const Rect& r, std::string_view text, bool middle = true);
  // One line in the middle of the rectangle's height, fitted into its width: see `fit_line`.
  void line_in(TextStyle style, const Rect& r, std::string_view line);

  // What is drawn until `end_picture` goes into `target` (in its pixels) instead of the screen. It
  // stays there; draw it anew when `target.drawn()` says no. One picture at a time.
  void begin_picture(Picture& target);
  void end_picture();

  // What is drawn until `end_recording` can be shown again in the frames after this one, for a
  // fraction of the work. `replay` says no when it would not fit any more: when it would lie
  // elsewhere, be faded otherwise, or its pictures have left the graphics card. It is read when the
  // frame ends, and holds no other.
  void record(Recording& to);
  void end_recording();
  bool replay(const Recording& recording);

  struct Counts {
    int draw_calls = 0, triangles = 0;
  };
  Counts counts();  // of all that was drawn: the frame ends here

 private:
  friend class Gpu;
  std::unique_ptr<struct DrawList> list_;
};
