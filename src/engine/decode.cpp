/*
 * Decodes PNG files in a single call, so the result is never "not ready".
 */
#include "engine/decode.h"

#include "engine/files.h"

bool decode(Decoding& picture) {
  picture.pixels = read_png(read_game_file(picture.path).value_or(""));
  premultiply(picture.pixels.data);
  return true;
}
