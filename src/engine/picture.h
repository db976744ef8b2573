#pragma once

// Pictures that can be drawn, as textures or sprites. Those from the game's files are loaded in the
// background: ask for them by id in every frame, and draw them once they are there.

#include <cstdint>
#include <string>

#include "engine/pixels.h"

// Pixels that are uploaded to the texture atlas when they are first drawn. The canvas refers to
// pictures by address: a picture must not be moved or destroyed while a frame that draws it is
// being prepared. The maximum size is 2048 x 1024.
class Picture {
 public:
  Picture() = default;
  explicit Picture(Pixels pixels, bool premultiplied = false) : premultiplied_(premultiplied) {
    replace(std::move(pixels));
  }
  ~Picture();
  Picture(const Picture&) = delete;
  Picture& operator=(const Picture&) = delete;

  bool any_size = false;  // also looks good when not scaled by a whole number

  int w() const { return pixels_.w; }
  int h() const { return pixels_.h; }
  const Pixels& pixels() const { return pixels_; }  // premultiplied if loaded from a file

  Pixels replace(Pixels pixels);               // any size; returns the old pixels
  void put(int x, int y, const Pixels& part);  // only uploads these rows again
  Pixels& repaint();                           // for changes in place; uploads all of it again

 private:
  friend class Atlas;
  struct Place {
    int page = -1, x = 0, y = 0, w = 0, h = 0;
    uint32_t birth = 0;  // version of the page's content
  };
  bool changed() const { return changed_top_ < changed_bottom_; }

  // The members read when drawing come first, up to the size of its pixels, to share a cache line.
  mutable Place place_;
  mutable int changed_top_ = 0, changed_bottom_ = 0;  // rows to upload again
  bool premultiplied_ = false;
  Pixels pixels_;
};

using PictureId = int;
constexpr PictureId NO_PICTURE = 0;

// The id of a picture file such as "assets/world/ball.png", valid for the whole run of the program.
PictureId picture_id(const std::string& path);

// Null while it is loading, and always if the file is missing or broken. Calling it starts the
// loading and keeps the picture in memory.
const Picture* picture(PictureId id);
bool picture_missing(PictureId id);
inline void want_picture(PictureId id) {
  picture(id);
}

// Call once a frame: takes over loaded pictures, and above the memory limit frees those that
// haven't been used for longest.
void update_pictures();
void set_picture_limit(size_t bytes);
// Waits until everything requested is loaded, and lets the next frame upload all of it, for
// screenshots and tests.
void finish_pictures();
