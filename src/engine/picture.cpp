/*
 * Keeps the game's picture files in memory, loading them in the background and freeing the longest
 * unused ones above a limit. A path is turned into a number once; the first request by that number
 * starts a download, then a decoding job, and the result lands in the same entry. Entries, byte
 * total and frame counter live in one shared object, which the requests stamp and the update once
 * a frame reads.
 */
#include "engine/picture.h"

#include <cstdio>
#include <deque>
#include <memory>
#include <unordered_map>

#include "engine/atlas.h"
#include "engine/decode.h"
#include "engine/fetch.h"
#include "engine/workers.h"

namespace {

enum class Reading { idle, under_way, over, failed };

struct PictureFile {
  std::string path;
  Reading reading = Reading::idle;
  std::unique_ptr<Picture> picture;
  uint64_t asked = 0;  // the last frame in which it was requested
};

struct Files {
  // A deque, because growing at its end leaves the entries where they are: the loading callbacks
  // hold references to them.
  std::deque<PictureFile> files{1};  // number 0 is no picture
  std::unordered_map<std::string, PictureId> numbers;
  uint64_t frame = 1;
  size_t bytes = 0, limit = size_t(96) << 20;
};

Files& all() {
  // Never destroyed, because pictures may be requested until the program ends.
  static Files& files = *new Files;
  return files;
}

size_t bytes_of(const Picture& picture) {
  return picture.pixels().data.size() * sizeof(Rgba);
}

// A failed file stays failed, since `picture` starts reading only from idle, so the message
// appears once.
void take_over(PictureFile& file, Pixels pixels) {
  bool large = pixels.w > Atlas::PAGE_W || pixels.h > Atlas::PAGE_H;
  const char* fault = pixels.empty() ? "missing or broken" : large ? "too large" : nullptr;
  if (fault) {
    file.reading = Reading::failed;
    std::fprintf(stderr, "The picture %s is %s.\n", file.path.c_str(), fault);
    return;
  }
  file.reading = Reading::over;
  file.picture = std::make_unique<Picture>(std::move(pixels), true);
  all().bytes += bytes_of(*file.picture);
}

void start_reading(PictureFile& file) {
  file.reading = Reading::under_way;
  when_downloaded(file.path, [&file] {
    auto picture = std::make_shared<Decoding>(Decoding{file.path});
    // Both functions share the decoding, which keeps it alive between them. The entry itself is
    // touched only in the second.
    start_job([picture] { return decode(*picture); },
              [picture, &file] { take_over(file, std::move(picture->pixels)); });
  });
}

}  // namespace

Picture::~Picture() {
  Atlas::get().release(*this);
}

Pixels Picture::replace(Pixels pixels) {
  if (pixels.w != w() || pixels.h != h()) Atlas::get().release(*this);
  std::swap(pixels_, pixels);
  changed_top_ = 0;
  changed_bottom_ = h();
  return pixels;
}

void Picture::put(int x, int y, const Pixels& part) {
  pixels_.put(x, y, part);
  // Only rows inside the picture count: with a height of 10, 5 rows put at y = -2 change rows 0 to
  // 3.
  int top = std::clamp(y, 0, h()), bottom = std::clamp(y + part.h, 0, h());
  if (top >= bottom) return;
  changed_top_ = changed() ? std::min(changed_top_, top) : top;
  changed_bottom_ = std::max(changed_bottom_, bottom);
}

Pixels& Picture::repaint() {
  changed_top_ = 0;
  changed_bottom_ = h();
  return pixels_;
}

PictureId picture_id(const std::string& path) {
  // The number offered is the index that the next entry will get, so map and deque must grow
  // together. The first path gets 1.
  auto [entry, fresh] = all().numbers.try_emplace(path, PictureId(all().files.size()));
  if (fresh) all().files.emplace_back().path = path;
  return entry->second;
}

const Picture* picture(PictureId id) {
  if (id <= NO_PICTURE) return nullptr;
  PictureFile& file = all().files[size_t(id)];
  file.asked = all().frame;
  if (file.reading == Reading::idle) start_reading(file);
  return file.picture.get();
}

bool picture_missing(PictureId id) {
  return id <= NO_PICTURE || all().files[size_t(id)].reading == Reading::failed;
}

void set_picture_limit(size_t bytes) {
  all().limit = bytes;
}

void update_pictures() {
  Files& f = all();
  while (f.bytes > f.limit) {
    // Pictures requested in the current frame are never chosen, even if the limit stays exceeded.
    // A freed one becomes idle, so the next request loads it again.
    PictureFile* oldest = nullptr;
    for (PictureFile& file : f.files)
      if (file.picture && file.asked < f.frame && (!oldest || file.asked < oldest->asked))
        oldest = &file;
    if (!oldest) break;
    f.bytes -= bytes_of(*oldest->picture);
    oldest->picture.reset();
    oldest->reading = Reading::idle;
  }
  ++f.frame;
}

void finish_pictures() {
  finish_workers();
  Atlas::get().lift_upload_limit();
}
