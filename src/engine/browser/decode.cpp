#include "engine/decode.h"

#include <emscripten.h>

#include "engine/files.h"

// 0 as long as there is no decoder: the first pictures don't wait for it.
EM_JS(int, page_order_picture, (const char* path),
      { return page.orderPicture(UTF8ToString(path)); });
EM_JS(bool, page_has_picture, (int order), { return page.hasPicture(order); });
EM_JS(int, page_picture_width, (int order), { return page.pictures[order].width; });
EM_JS(int, page_picture_height, (int order), { return page.pictures[order].height; });
EM_JS(void, page_take_picture, (int order, void* to), { HEAPU8.set(page.takePicture(order), to); });

bool decode(Decoding& picture) {
  int& order = picture.order;
  if (!order) order = page_order_picture(picture.path.c_str());
  if (!order) {
    picture.pixels = read_png(read_game_file(picture.path).value_or(""));
    premultiply(picture.pixels.data);
    return true;
  }
  if (!page_has_picture(order)) return false;
  picture.pixels = Pixels(page_picture_width(order), page_picture_height(order));
  page_take_picture(order, picture.pixels.data.data());
  return true;
}
