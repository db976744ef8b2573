#pragma once

// Pictures that can be drawn, as textures or sprites. Those from the game's files are read in the
// background: ask by number in every frame, and draw what is there.

#include <cstdint>
#include <string>

#include "engine/pixels.h"

// Pixels with a place on the graphics card, which the canvas finds when they are first drawn. The
// canvas tells pictures apart by their address: a picture neither moves nor dies while a frame that
// draws it is being prepared. Larger ones than 2048 x 1024 can't be drawn.
class Picture {
 public:
  Picture() = default;
  explicit Picture(Pixels pixels, bool premultiplied = false) : premultiplied_(premultiplied) {
    replace(std::move(pixels));
  }
  ~Picture();
  Picture(const Picture&) = delete;
  Picture& operator=(const Picture&) = delete;

  bool any_size = false;  // also looks well between whole multiples of its own

  int w() const { return pixels_.w; }
  int h() const { return pixels_.h; }
  const Pixels& pixels() const { return pixels_; }  // of a file's picture: times their alpha

  Pixels replace(Pixels pixels);               // any size; gives back what was there
  void put(int x, int y, const Pixels& part);  // brings only these rows to the card again
  Pixels& repaint();                           // in place; brings all of it to the card again

  // What the canvas drew into it lives on the card alone. False: never drawn, lost, or not whole
  // because a picture in it came late.
  bool drawn() const;

 private:
  friend class Atlas;
  struct Place {
    int page = -1, x = 0, y = 0, w = 0, h = 0;
    uint32_t birth = 0;  // of the page's present content
  };
  bool changed() const { return changed_top_ < changed_bottom_; }

  // What is read when it is drawn comes first, and ends with the size of its pixels.
  mutable Place place_;
  mutable int changed_top_ = 0, changed_bottom_ = 0;  // rows to bring again
  mutable bool drawn_ = false;
  bool premultiplied_ = false;
  Pixels pixels_;
};

using PictureId = int;
constexpr PictureId NO_PICTURE = 0;

// The number of a picture file such as "assets/world/ball.png", for the whole life of the program.
PictureId picture_id(const std::string& path);

// Nothing while it is being read, and for ever when the file is missing or broken. Asking is what
// starts the reading, and keeps the picture in memory.
const Picture* picture(PictureId id);
bool picture_missing(PictureId id);
inline void want_picture(PictureId id) {
  picture(id);
}

// Once a frame: takes over what was read; above the limit gives back what was not asked for
// longest.
void update_pictures();
void set_picture_limit(size_t bytes);
// Waits for all that was asked for, and lets the next frame show all of it: still pictures, tests.
void finish_pictures();
