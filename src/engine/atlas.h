#pragma once

// The texture atlas: packs all pictures into a few large textures, so that a whole fight is drawn
// in a handful of calls. It only assigns places; `Gpu` carries out the `uploads`.

#include <cstdint>
#include <vector>

#include "engine/picture.h"

class Atlas {
 public:
  using Place = Picture::Place;
  static constexpr int PAGE_W = 2048, PAGE_H = 1024;  // texels: 8 MB
  static constexpr int MAX_PAGES = 7;

  // Pictures store their place, so there is one atlas for all canvases.
  static Atlas& get();

  void begin_frame();
  void lift_upload_limit() { is_limited_ = false; }  // for the next frame
  // Finds the picture's place, and schedules its upload if needed. False if it can't be drawn in
  // this frame, because there is no room or the upload limit is reached.
  bool find(const Picture& picture) {
    if (picture.changed() || !has(picture)) return upload(picture);
    pages_[size_t(picture.place_.page)].drawn = frame_;
    return true;
  }
  bool has(const Picture& picture) const {
    const Picture::Place& at = picture.place_;
    return at.page >= 0 && pages_[size_t(at.page)].birth == at.birth;
  }
  const Picture::Place& place(const Picture& picture) const { return picture.place_; }
  void release(const Picture& picture);
  void forget();  // after the graphics context was lost
  // Changes when a used place may get another picture, which invalidates recordings that drew from
  // it.
  uint32_t changes() const { return changes_; }
  void use(uint32_t pages) {  // bit mask of pages that this frame draws from
    for (size_t i = 0; i < pages_.size(); ++i)
      if (pages >> i & 1) pages_[i].drawn = frame_;
  }

  struct Upload {
    int page, x, y, w, h;
    size_t first;  // in `texels`
  };
  std::vector<Upload> uploads;
  std::vector<Rgba> texels;  // premultiplied
  bool has_card = false;     // otherwise nothing is uploaded
  int pages() const { return int(pages_.size()); }

 private:
  struct Shelf {
    int y, h, filled;
  };
  struct Page {
    uint32_t birth = 1;
    uint64_t drawn = 0;    // the last frame that drew from it
    uint64_t emptied = 0;  // in this frame
    std::vector<Shelf> shelves;
  };
  struct Gap {
    int page, x, y, w, h;
  };

  bool upload(const Picture& picture);
  bool may_upload(int64_t size);
  bool allocate(const Picture& picture);
  bool fill_gap(Picture::Place& place, int w, int h);
  bool fill_page(Picture::Place& place, int page, int w, int h);
  void clear(Page& page);
  void queue_upload(const Picture& picture, int top, int bottom);

  std::vector<Page> pages_;
  std::vector<Gap> gaps_;  // left by pictures that are gone
  uint64_t frame_ = 1;
  bool is_limited_ = true;
  int64_t texels_left_ = 0;  // that may still be uploaded in this frame
  bool uploaded_large_ = false;
  uint32_t changes_ = 0;
  int page_to_clear_ = -1;  // before the next frame
};
