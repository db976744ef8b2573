/*
 * Converts between PNG files and RGBA pixels with libpng's simplified interface, and prepares
 * colours for the renderer. Reading and writing return something empty when they fail, so callers
 * test for that.
 */
#include "engine/pixels.h"

#include <png.h>

#include <charconv>

namespace {
constexpr unsigned LARGEST_SIDE = 8192;
}

std::optional<Rgba> read_hex(std::string_view text) {
  if (text.size() != 7 || text[0] != '#') return std::nullopt;
  const char* end = text.data() + text.size();
  uint32_t rgb = 0;
  // Parsing stops at the first character that is no hex digit, so "#12x456" ends early and is
  // refused.
  if (std::from_chars(text.data() + 1, end, rgb, 16).ptr != end) return std::nullopt;
  return packed(Colour(rgb));
}

void Pixels::put(int x, int y, const Pixels& from) {
  for (int row = 0; row < from.h; ++row)
    for (int column = 0; column < from.w; ++column) set(x + column, y + row, from.at(column, row));
}

void premultiply(std::span<Rgba> colours) {
  for (Rgba& c : colours) {
    if (c.a == 255) continue;
    // Adding 127 rounds to the nearest level: 3 at alpha 128 gives 511 / 255 = 2, where plain
    // division would give 1.
    auto times_alpha = [&](uint8_t v) { return uint8_t((v * c.a + 127) / 255); };
    c = {times_alpha(c.r), times_alpha(c.g), times_alpha(c.b), c.a};
  }
}

Pixels read_png(const std::string& bytes) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return {};
  if (image.width > LARGEST_SIDE || image.height > LARGEST_SIDE) {
    // Finishing the read would free this, but here it is skipped.
    png_image_free(&image);
    return {};
  }
  image.format = PNG_FORMAT_RGBA;
  Pixels pixels(int(image.width), int(image.height));
  if (!png_image_finish_read(&image, nullptr, pixels.data.data(), 0, nullptr)) return {};
  return pixels;
}

std::string write_png(const Pixels& pixels) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = png_uint_32(pixels.w);
  image.height = png_uint_32(pixels.h);
  image.format = PNG_FORMAT_RGBA;
  png_alloc_size_t size = 0;
  // Without a buffer this only measures the size, for which the second call then gets room.
  if (!png_image_write_to_memory(&image, nullptr, &size, 0, pixels.data.data(), 0, nullptr))
    return {};
  std::string bytes(size, '\0');
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, pixels.data.data(), 0, nullptr))
    return {};
  bytes.resize(size);
  return bytes;
}
