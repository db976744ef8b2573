#include "engine/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <cstdio>
#include <optional>

#include "engine/files.h"
#include "engine/text.h"

namespace {

constexpr int GRID = 11;  // pixels of the main face's own drawing in an em
constexpr int LARGEST = 400;

struct Face {
  std::string path;
  bool tried = false;
  std::string bytes;
  FT_Face face = nullptr;
};

struct Library {
  FT_Library library = nullptr;
  std::vector<Face> faces;
  std::vector<std::unique_ptr<Letters>> sizes;
  Letters* last = nullptr;
};

Library& all() {
  static Library& library = *new Library;
  return library;
}

// Large faces of far scripts are read only when a text needs them.
FT_Face opened(Face& face) {
  if (face.tried) return face.face;
  face.tried = true;
  if (!all().library && FT_Init_FreeType(&all().library)) return nullptr;
  if (std::optional<std::string> bytes = read_game_file(face.path)) face.bytes = std::move(*bytes);
  if (FT_New_Memory_Face(all().library, reinterpret_cast<const FT_Byte*>(face.bytes.data()),
                         FT_Long(face.bytes.size()), 0, &face.face)) {
    face.face = nullptr;
    std::fprintf(stderr, "The typeface %s is missing or broken; its letters are left out.\n",
                 face.path.c_str());
  }
  return face.face;
}

struct Found {
  FT_Face face = nullptr;
  FT_UInt index = 0;
  bool main = false;
};

Found face_with(char32_t letter) {
  for (Face& face : all().faces)
    if (FT_Face f = opened(face))
      if (FT_UInt index = FT_Get_Char_Index(f, letter)) return {f, index, &face == &all().faces[0]};
  return {};
}

uint8_t cover(const FT_Bitmap& bitmap, int x, int y) {
  const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
  if (bitmap.pixel_mode == FT_PIXEL_MODE_MONO) return row[x / 8] & (128 >> x % 8) ? 255 : 0;
  return row[x];
}

// Grown to all sides, and as much again below, which gives letters a foot.
Pixels picture_of(const FT_Bitmap& bitmap, int grow) {
  int w = int(bitmap.width), h = int(bitmap.rows);
  if (w == 0 || h == 0) return {};
  Pixels wide(w + 2 * grow, h);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x)
      if (uint8_t c = cover(bitmap, x, y))
        for (int i = x; i <= x + 2 * grow; ++i)
          if (Rgba& to = wide.at(i, y); c > to.a) to = {255, 255, 255, c};
  if (grow == 0) return wide;
  Pixels grown(wide.w, h + 3 * grow);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < wide.w; ++x)
      if (Rgba c = wide.at(x, y); c.a)
        for (int i = y; i <= y + 3 * grow; ++i)
          if (Rgba& to = grown.at(x, i); c.a > to.a) to = c;
  return grown;
}

// What no face knows becomes an empty box.
Pixels unknown_letter(int em) {
  int w = em / 2, h = em * 7 / GRID, line = std::max(1, em / GRID);
  Pixels box(w, h);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x)
      if (std::min({x, y, w - 1 - x, h - 1 - y}) < line) box.set(x, y, {255, 255, 255, 255});
  return box;
}

void make_glyph(Glyph& glyph, char32_t letter, int em, int outline) {
  Found found = face_with(letter);
  bool hard = found.main && em % GRID == 0;
  if (found.face) {
    FT_Set_Pixel_Sizes(found.face, 0, FT_UInt(em));
    int how = hard ? FT_LOAD_TARGET_MONO | FT_LOAD_NO_HINTING | FT_LOAD_RENDER
                   : FT_LOAD_NO_HINTING | FT_LOAD_RENDER;
    if (!FT_Load_Glyph(found.face, found.index, how)) {
      const FT_GlyphSlot slot = found.face->glyph;
      glyph.picture.replace(picture_of(slot->bitmap, outline));
      glyph.left = slot->bitmap_left - outline;
      glyph.top = -slot->bitmap_top - outline;
      glyph.advance = float(slot->linearHoriAdvance) / 65536;
      if (found.main) glyph.advance = std::round(glyph.advance);
      return;
    }
  }
  if (letter < 32 || all().faces.empty() || !all().faces[0].face) return;
  glyph.picture.replace(unknown_letter(em));
  glyph.top = -glyph.picture.h();
  glyph.advance = float(em * 2 / 3);
}

}  // namespace

void set_faces(const std::vector<std::string>& paths) {
  Library& l = all();
  for (Face& face : l.faces)
    if (face.face) FT_Done_Face(face.face);
  l.faces.clear();
  l.sizes.clear();
  l.last = nullptr;
  for (const std::string& path : paths) l.faces.emplace_back().path = path;
}

Letters& letters(float size, float outline) {
  float pixel = size / GRID, whole = std::round(pixel);
  bool close = whole >= 1 && std::abs(pixel - whole) <= 0.08f * pixel;
  int em = std::clamp(int(std::round(close ? whole * GRID : size)), 4, LARGEST);
  int grow = outline > 0 ? std::clamp(int(std::round(outline)), 1, em) : 0;

  Library& l = all();
  if (l.last && l.last->em() == em && l.last->outline() == grow) return *l.last;
  for (auto& known : l.sizes)
    if (known->em() == em && known->outline() == grow) return *(l.last = known.get());
  return *(l.last = l.sizes.emplace_back(std::make_unique<Letters>(em, grow)).get());
}

const Glyph& Letters::find(char32_t letter) {
  std::unique_ptr<Glyph>& glyph = all_[letter];
  if (!glyph) {
    glyph = std::make_unique<Glyph>();
    make_glyph(*glyph, letter, em_, outline_);
  }
  if (letter < common_.size()) common_[letter] = glyph.get();
  return *glyph;
}

int Letters::ascent() const {
  return (em_ * 10 + GRID / 2) / GRID;
}
int Letters::line_height() const {
  return (em_ * 13 + GRID / 2) / GRID;
}

char32_t take_letter(std::string_view& text) {
  constexpr char32_t broken = 0xFFFD;
  uint8_t first = uint8_t(text[0]);
  text.remove_prefix(1);
  if (first < 0x80) return first;
  int more = first >= 0xF0 && first < 0xF5 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
  if (more == 0 || first >= 0xF5) return broken;
  char32_t letter = first & (0x3F >> more);
  for (; more > 0; --more) {
    if (text.empty() || (uint8_t(text[0]) & 0xC0) != 0x80) return broken;
    letter = letter << 6 | (uint8_t(text[0]) & 0x3F);
    text.remove_prefix(1);
  }
  return letter;
}
