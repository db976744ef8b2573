/*
 * Turns a text into a code of printable letters and back: zlib packs it, then it is spelled in
 * Base64. LETTERS serves both directions, since the table for reading is derived from it at
 * compile time. Reading strips blanks and a byte order mark, lets plain JSON through, and
 * otherwise decodes the letters and unpacks the bytes, unless they already start like JSON.
 */
#include "progress/save_code.h"

#include <zlib.h>

#include <array>
#include <cstdint>

#include "engine/utf8.h"

namespace {

constexpr std::string_view LETTERS =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr std::string_view BYTE_ORDER_MARK = "\xef\xbb\xbf";

constexpr std::array<int8_t, 256> read_letters() {
  std::array<int8_t, 256> values{};
  // -1 marks characters that are not in the alphabet, which from_code skips.
  for (int8_t& value : values) value = -1;
  for (size_t i = 0; i < LETTERS.size(); ++i) values[uint8_t(LETTERS[i])] = int8_t(i);
  values['-'] = values['+'];  // also accepts the URL-safe alphabet
  values['_'] = values['/'];
  return values;
}
constexpr std::array<int8_t, 256> VALUE_OF = read_letters();

std::string deflated(std::string_view text) {
  uLongf size = compressBound(uLong(text.size()));
  std::string packed(size, '\0');
  compress(reinterpret_cast<Bytef*>(packed.data()), &size,
           reinterpret_cast<const Bytef*>(text.data()), uLong(text.size()));
  packed.resize(size);
  return packed;
}

// Limits the size, because a short code could expand to more than fits into memory.
std::optional<std::string> inflated(std::string_view packed) {
  // The buffer is the limit: uncompress fails when the output doesn't fit into it.
  uLongf size = MAX_CODE_BYTES;
  std::string text(size, '\0');
  if (uncompress(reinterpret_cast<Bytef*>(text.data()), &size,
                 reinterpret_cast<const Bytef*>(packed.data()), uLong(packed.size())) != Z_OK)
    return {};
  text.resize(size);
  return text;
}

}  // namespace

std::string to_code(std::string_view text) {
  std::string bytes = deflated(text), code;
  code.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    size_t n = std::min<size_t>(3, bytes.size() - i);
    uint32_t bits = 0;
    for (size_t k = 0; k < 3; ++k) bits = bits << 8 | (k < n ? uint8_t(bytes[i + k]) : 0);
    // n bytes fill n + 1 letters: a single last byte gives two letters and "==".
    for (size_t k = 0; k < 4; ++k) code += k <= n ? LETTERS[bits >> (18 - 6 * k) & 63] : '=';
  }
  return code;
}

std::optional<std::string> from_code(std::string_view code) {
  if (code.size() > MAX_CODE_BYTES) return {};
  code = trimmed(code);
  if (code.starts_with(BYTE_ORDER_MARK)) code = trimmed(code.substr(BYTE_ORDER_MARK.size()));
  if (code.starts_with('{')) return std::string(code);

  std::string bytes;
  uint32_t bits = 0;
  size_t count = 0;
  bool ended = false;
  for (char c : code) {
    if (c == '=') ended = true;
    if (VALUE_OF[uint8_t(c)] < 0) continue;
    if (ended) return {};
    bits = bits << 6 | uint32_t(VALUE_OF[uint8_t(c)]);
    // Bits of earlier groups needn't be cleared, because char() keeps the low 8 bits.
    if (++count % 4 == 0) bytes.append({char(bits >> 16), char(bits >> 8), char(bits)});
  }
  // One letter left over holds 6 bits, too few for a byte. Two hold 12, of which the lowest 4 are
  // padding.
  if (count % 4 == 1) return {};
  if (count % 4 == 2) bytes += char(bits >> 4);
  if (count % 4 == 3) bytes.append({char(bits >> 10), char(bits >> 2)});
  // Old codes were not compressed.
  return trimmed(bytes).starts_with('{') ? bytes : inflated(bytes);
}
