#pragma once

// The texture atlas: where pictures lie on the graphics card, on a few large pages that all of them
// share, so that a whole fight is drawn in a handful of calls. Only keeps the books; `Gpu` carries
// out `uploads`.

#include <cstdint>
#include <vector>

#include "engine/picture.h"

class Atlas {
 public:
  using Place = Picture::Place;
  static constexpr int PAGE_W = 2048, PAGE_H = 1024;  // texels: 8 MB
  static constexpr int MOST_PAGES = 8;

  // Places belong to pictures, so there is one atlas for all canvases.
  static Atlas& get();

  void begin_frame();
  void hurry() { patience_ = false; }  // the next frame may take as long as it wants
  // Finds the picture's place, and brings it to the card if it isn't there. False: not in this
  // frame, because there is no room or enough was brought already.
  bool find(const Picture& picture) {
    if (picture.changed() || !has(picture)) return bring(picture);
    pages_[size_t(picture.place_.page)].drawn = frame_;
    return true;
  }
  bool has(const Picture& picture) const {
    const Picture::Place& at = picture.place_;
    return at.page >= 0 && pages_[size_t(at.page)].birth == at.birth;
  }
  const Picture::Place& place(const Picture& picture) const { return picture.place_; }
  // The same for a picture that is about to be drawn into: its pixels stay here.
  bool find_target(const Picture& picture);
  void spoil(const Picture& target) { target.drawn_ = false; }  // something was missing
  void release(const Picture& picture);
  void forget();  // the card lost everything
  // Rises when a place that was in use may get another picture: what was drawn from it is void.
  uint32_t changes() const { return changes_; }
  void use(uint32_t pages) {  // a bit for each: something in this frame shows what lies there
    for (size_t i = 0; i < pages_.size(); ++i)
      if (pages >> i & 1) pages_[i].drawn = frame_;
  }

  struct Upload {
    int page, x, y, w, h;
    size_t first;  // in `texels`
  };
  std::vector<Upload> uploads;
  std::vector<Rgba> texels;  // premultiplied
  bool has_card = false;     // else nothing is uploaded
  int pages() const { return int(pages_.size()); }

 private:
  struct Shelf {
    int y, h, filled;
  };
  struct Page {
    uint32_t birth = 1;
    uint64_t drawn = 0;  // the last frame that drew from it
    int64_t in_use = 0;  // texels of living pictures
    std::vector<Shelf> shelves;
  };
  struct Gap {
    int page, x, y, w, h;
  };

  bool bring(const Picture& picture);
  bool has_time_for(int64_t size);
  bool settle(const Picture& picture);
  bool fill_gap(Picture::Place& place, int w, int h);
  bool fill_page(Picture::Place& place, int page, int w, int h);
  void clear(Page& page);
  void stage(const Picture& picture, int top, int bottom);

  std::vector<Page> pages_;
  std::vector<Gap> gaps_;  // left by pictures that are gone
  uint64_t frame_ = 1;
  bool patience_ = true;
  int64_t allowance_ = 0;  // texels that may still be brought in this frame
  bool large_came_ = false;
  uint32_t changes_ = 0;
  int worn_ = -1;  // a page to be emptied before the next frame
};
