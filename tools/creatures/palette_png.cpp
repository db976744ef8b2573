/*
 * Builds PNG files in memory as strings of chunks, with zlib for compression and checksums. Plain
 * pictures store four bytes per pixel; indexed ones store palette numbers, and both files share
 * the same head and compressed rows around their own palette.
 */
#include "creatures/palette_png.h"

#include <zlib.h>

#include <stdexcept>

namespace {

std::string big_endian(uint32_t n) {
  return {char(n >> 24), char(n >> 16), char(n >> 8), char(n)};
}

// The length counts the data alone, while the checksum covers kind and data.
std::string chunk(const std::string& kind, const std::string& data) {
  std::string body = kind + data;
  auto sum = crc32(0, reinterpret_cast<const Bytef*>(body.data()), uInt(body.size()));
  return big_endian(uint32_t(data.size())) + body + big_endian(uint32_t(sum));
}

std::string pack(const std::string& bytes) {
  constexpr int COMPRESSION_LEVEL = 6;
  uLongf size = compressBound(uLong(bytes.size()));
  std::string packed(size, '\0');
  if (compress2(reinterpret_cast<Bytef*>(packed.data()), &size,
                reinterpret_cast<const Bytef*>(bytes.data()), uLong(bytes.size()),
                COMPRESSION_LEVEL) != Z_OK)
    throw std::runtime_error("a sheet could not be packed");
  // compress2 has replaced the upper bound in size with the real length; the unused rest must go.
  packed.resize(size);
  return packed;
}

// `kind` is what PNG calls its colour type.
std::string head_of(int w, int h, char kind) {
  return "\x89PNG\r\n\x1a\n" + chunk("IHDR", big_endian(uint32_t(w)) + big_endian(uint32_t(h)) +
                                                 '\x08' + kind + std::string(3, '\0'));
}

}  // namespace

std::string write_plain_png(const Pixels& pixels) {
  std::string rows;
  for (int y = 0; y < pixels.h; ++y) {
    rows += '\0';  // no filter
    for (int x = 0; x < pixels.w; ++x) {
      Rgba c = pixels.at(x, y);
      rows += {char(c.r), char(c.g), char(c.b), char(c.a)};
    }
  }
  return head_of(pixels.w, pixels.h, '\6') + chunk("IDAT", pack(rows)) + chunk("IEND", "");
}

PalettePngs write_palette_pngs(int w, int h, const std::vector<Ink>& inks, const Colouring& own,
                               const Colouring& other) {
  // Only the inks in use get a number, nothing first.
  int number[256] = {};
  std::vector<Ink> used = {0};
  // Inks 0, 7, 7, 3 become 0, 1, 1, 2, and used ends as 0, 7, 3.
  for (Ink i : inks)
    if (i && !number[i]) number[i] = int(used.size()), used.push_back(i);

  std::string rows;
  rows.reserve(size_t((w + 1) * h));
  for (int y = 0; y < h; ++y) {
    rows += '\0';  // no filter
    for (int x = 0; x < w; ++x) rows += char(number[inks[size_t(y * w + x)]]);
  }
  std::string head = head_of(w, h, '\3');
  // The single tRNS byte makes entry 0 transparent; later entries stay opaque. PNG wants the
  // palette before this chunk.
  std::string tail =
      chunk("tRNS", std::string(1, '\0')) + chunk("IDAT", pack(rows)) + chunk("IEND", "");
  auto file = [&](const Colouring& colouring) {
    std::string palette;
    for (Ink i : used)
      palette += {char(colouring[i].r), char(colouring[i].g), char(colouring[i].b)};
    return head + chunk("PLTE", palette) + tail;
  };
  return {file(own), file(other)};
}
