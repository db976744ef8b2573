#include "engine/atlas.h"

#include <limits>
#include <utility>

namespace {

// The upload limit: a quarter of a frame on a slow phone. Letters and icons may use the same amount
// again.
constexpr int64_t TEXELS_PER_FRAME = 1 << 20, SMALL_TEXELS = 1 << 12;
// More than this only piles up when no frames are shown, as in automated runs.
constexpr size_t MAX_WAITING_TEXELS = 8 << 20;

}  // namespace

Atlas& Atlas::get() {
  static Atlas& atlas = *new Atlas;  // never destroyed, because pictures refer to it
  return atlas;
}

void Atlas::begin_frame() {
  ++frame_;
  if (texels.size() > MAX_WAITING_TEXELS) forget();
  if (page_to_clear_ >= 0) clear(pages_[size_t(std::exchange(page_to_clear_, -1))]);
  texels_left_ = is_limited_ ? TEXELS_PER_FRAME : std::numeric_limits<int64_t>::max() / 2;
  uploaded_large_ = false;
  is_limited_ = true;
}

void Atlas::forget() {
  for (Page& page : pages_) clear(page);
  uploads.clear();
  texels.clear();
}

bool Atlas::may_upload(int64_t size) {
  bool large = size > SMALL_TEXELS;
  // Allows one picture above the limit, or very large ones would never be uploaded.
  if (large ? uploaded_large_ && size > texels_left_ : texels_left_ < -TEXELS_PER_FRAME)
    return false;
  uploaded_large_ = uploaded_large_ || large;
  texels_left_ -= size;
  return true;
}

bool Atlas::upload(const Picture& picture) {
  bool here = has(picture);
  int rows = here ? picture.changed_bottom_ - picture.changed_top_ : picture.h();
  // Drawn with its old content until then.
  if (!may_upload(int64_t(picture.w()) * rows)) return here;
  if (!here) {
    if (!allocate(picture)) return false;
    picture.changed_top_ = 0;
    picture.changed_bottom_ = picture.h();
  }
  pages_[size_t(picture.place_.page)].drawn = frame_;
  queue_upload(picture, picture.changed_top_, picture.changed_bottom_);
  picture.changed_top_ = picture.changed_bottom_ = 0;
  return true;
}

void Atlas::release(const Picture& picture) {
  Place& at = picture.place_;
  if (at.page < 0) return;
  Page& page = pages_[size_t(at.page)];
  if (page.birth == at.birth) gaps_.push_back({at.page, at.x, at.y, at.w, at.h});
  at = {};
}

bool Atlas::allocate(const Picture& picture) {
  int w = picture.w(), h = picture.h();
  if (w <= 0 || h <= 0 || w > PAGE_W || h > PAGE_H) return false;
  Place& at = picture.place_;
  at = {};
  if (fill_gap(at, w, h)) return true;
  for (int i = 0; i < pages(); ++i)
    if (fill_page(at, i, w, h)) return true;
  if (pages() < MAX_PAGES) {
    pages_.emplace_back();
    return fill_page(at, pages() - 1, w, h);
  }

  // When all pages are in use, they are emptied in turn, so that what is no longer drawn goes. The
  // emptiest page may hold nothing but what comes back at once.
  int oldest = 0, stalest = 0;
  for (int i = 1; i < pages(); ++i) {
    if (pages_[size_t(i)].drawn < pages_[size_t(oldest)].drawn) oldest = i;
    if (pages_[size_t(i)].emptied < pages_[size_t(stalest)].emptied) stalest = i;
  }
  if (pages_[size_t(oldest)].drawn + 1 >= frame_) {
    page_to_clear_ = stalest;
    return false;
  }
  clear(pages_[size_t(oldest)]);
  return fill_page(at, oldest, w, h);
}

// Reuses the space of removed pictures, which often have the same size.
bool Atlas::fill_gap(Place& place, int w, int h) {
  for (Gap& gap : gaps_) {
    if (gap.w < w || gap.h < h || gap.w * gap.h > w * h * 5 / 4) continue;
    place = {gap.page, gap.x, gap.y, gap.w, gap.h, pages_[size_t(gap.page)].birth};
    ++changes_;
    gap = gaps_.back();
    gaps_.pop_back();
    return true;
  }
  return false;
}

// Shelf packing: pictures are placed side by side on shelves of about their height.
bool Atlas::fill_page(Place& place, int number, int w, int h) {
  Page& page = pages_[size_t(number)];
  Shelf* best = nullptr;
  int floor = 0;
  for (Shelf& shelf : page.shelves) {
    floor = shelf.y + shelf.h;
    if (shelf.h < h || shelf.h > h + h / 4 + 2 || shelf.filled + w > PAGE_W) continue;
    if (!best || shelf.h < best->h) best = &shelf;
  }
  if (!best) {
    if (floor + h > PAGE_H) return false;
    best = &page.shelves.emplace_back(Shelf{floor, h, 0});
  }
  place = {number, best->filled, best->y, w, h, page.birth};
  best->filled += w;
  return true;
}

void Atlas::clear(Page& page) {
  ++changes_;
  ++page.birth;
  page.drawn = 0;
  page.emptied = frame_;
  page.shelves.clear();
  int number = int(&page - pages_.data());
  std::erase_if(gaps_, [&](const Gap& gap) { return gap.page == number; });
}

void Atlas::queue_upload(const Picture& picture, int top, int bottom) {
  if (!has_card) return;
  const Place& at = picture.place_;
  const Pixels& pixels = picture.pixels();
  size_t first = texels.size(), from = size_t(top) * size_t(pixels.w);
  size_t count = size_t(bottom - top) * size_t(pixels.w);
  texels.insert(texels.end(), &pixels.data[from], &pixels.data[from] + count);
  if (!picture.premultiplied_) premultiply(std::span(texels).subspan(first));
  uploads.push_back({at.page, at.x, at.y + top, pixels.w, bottom - top, first});
}
