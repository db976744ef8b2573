#include "engine/decode.h"

#include <emscripten.h>

#include <algorithm>

#include "engine/files.h"

// Returns 0 while the decoder isn't ready; the first pictures are then decoded here instead.
EM_JS(int, page_order_picture, (const char* path),
      { return page.orderPicture(UTF8ToString(path)); });
EM_JS(bool, page_has_picture, (int order), { return page.hasPicture(order); });
EM_JS(int, page_picture_width, (int order), { return page.pictures[order].width; });
EM_JS(int, page_picture_height, (int order), { return page.pictures[order].height; });
EM_JS(void, page_copy_picture, (int order, void* to, int from, int size),
      { HEAPU8.set(page.pictures[order].bytes.subarray(from, from + size), to); });
EM_JS(void, page_drop_picture, (int order), { delete page.pictures[order]; });

bool decode(Decoding& picture) {
  int& order = picture.order;
  if (!order) order = page_order_picture(picture.path.c_str());
  if (!order) {
    picture.pixels = read_png(read_game_file(picture.path).value_or(""));
    premultiply(picture.pixels.data);
    return true;
  }
  if (!page_has_picture(order)) return false;
  // Copied in pieces, because the first access to new memory is slower than the copy itself.
  constexpr size_t PIECE = 1 << 16;  // pixels
  auto& [w, h, data] = picture.pixels;
  if (data.empty()) {
    w = page_picture_width(order);
    h = page_picture_height(order);
    data.reserve(size_t(w) * size_t(h));
  }
  size_t done = data.size(), left = size_t(w) * size_t(h) - done, piece = std::min(left, PIECE);
  data.resize(done + piece);
  page_copy_picture(order, data.data() + done, int(done * sizeof(Rgba)), int(piece * sizeof(Rgba)));
  if (piece < left) return false;
  page_drop_picture(order);
  return true;
}
