#include "engine/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <cstdio>
#include <map>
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
  bool pixels = false;  // drawn on a grid
};

struct Library {
  FT_Library library = nullptr;
  std::vector<Face> faces;
  std::map<std::pair<int, int>, std::unique_ptr<Letters>> sizes;  // by em and outline
};

Library& all() {
  static Library& library = *new Library;
  return library;
}

// Letters drawn on a grid have no curves, not even an o.
bool without_curves(FT_Face face) {
  if (FT_Load_Char(face, 'o', FT_LOAD_NO_SCALE)) return false;
  const FT_Outline& o = face->glyph->outline;
  return o.n_points > 0 && std::all_of(o.tags, o.tags + o.n_points, [](char tag) {
           return FT_CURVE_TAG(tag) == FT_CURVE_TAG_ON;
         });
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
  face.pixels = face.face && without_curves(face.face);
  return face.face;
}

const Face* face_with(char32_t letter) {
  for (Face& face : all().faces)
    if (opened(face) && FT_Get_Char_Index(face.face, letter)) return &face;
  return nullptr;
}

bool any_face() {
  return std::any_of(all().faces.begin(), all().faces.end(), [](Face& f) { return opened(f); });
}

uint8_t cover(const FT_Bitmap& bitmap, int x, int y) {
  const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
  if (bitmap.pixel_mode == FT_PIXEL_MODE_MONO) return row[x / 8] & (128 >> x % 8) ? 255 : 0;
  return row[x];
}

Pixels picture_of(const FT_Bitmap& bitmap) {
  Pixels picture(int(bitmap.width), int(bitmap.rows));
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x) picture.at(x, y) = {255, 255, 255, cover(bitmap, x, y)};
  return picture;
}

// Grown to all sides, and as much again below, which gives letters a foot. Hard, whatever the face.
Pixels outline_of(const FT_Bitmap& bitmap, int grow) {
  constexpr Rgba ink{255, 255, 255, 255};
  int w = int(bitmap.width), h = int(bitmap.rows);
  if (w == 0 || h == 0) return {};
  Pixels wide(w + 2 * grow, h), grown(w + 2 * grow, h + 3 * grow);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x)
      if (cover(bitmap, x, y) > 80)
        for (int i = x; i <= x + 2 * grow; ++i) wide.at(i, y) = ink;
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < wide.w; ++x)
      if (wide.at(x, y) == ink)
        for (int i = y; i <= y + 3 * grow; ++i) grown.at(x, i) = ink;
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

// At whole multiples of its grid a pixel face needs no smoothing. Between them its strokes are
// moved onto whole pixels.
int way_to_load(const Face& face, int em) {
  if (!face.pixels || &face != &all().faces[0]) return FT_LOAD_TARGET_LIGHT;
  return em % GRID ? FT_LOAD_FORCE_AUTOHINT : FT_LOAD_NO_HINTING | FT_LOAD_TARGET_MONO;
}

void make_glyph(Glyph& glyph, char32_t letter, int em, int outline) {
  if (const Face* face = face_with(letter)) {
    FT_Set_Pixel_Sizes(face->face, 0, FT_UInt(em));
    if (FT_Load_Char(face->face, letter, way_to_load(*face, em) | FT_LOAD_RENDER)) return;
    const FT_GlyphSlot slot = face->face->glyph;
    glyph.picture.replace(outline ? outline_of(slot->bitmap, outline) : picture_of(slot->bitmap));
    glyph.left = slot->bitmap_left - outline;
    glyph.top = -slot->bitmap_top - outline;
    glyph.advance = int(slot->advance.x + 32) / 64;
  } else if (letter >= 32 && any_face()) {
    glyph.picture.replace(unknown_letter(em));
    glyph.top = -glyph.picture.h();
    glyph.advance = em * 2 / 3;
  }
}

}  // namespace

void set_faces(const std::vector<std::string>& paths) {
  Library& l = all();
  for (Face& face : l.faces)
    if (face.face) FT_Done_Face(face.face);
  l.faces.clear();
  l.sizes.clear();
  for (const std::string& path : paths) l.faces.emplace_back().path = path;
}

Letters& letters(float size, float outline) {
  float pixel = size / GRID, whole = std::round(pixel);
  bool close = whole >= 1 && std::abs(pixel - whole) <= 0.08f * pixel;
  int em = std::clamp(int(std::round(close ? whole * GRID : size)), 4, LARGEST);
  int grow = outline > 0 ? std::clamp(int(std::round(outline)), 1, em) : 0;

  std::unique_ptr<Letters>& known = all().sizes[{em, grow}];
  if (!known) known = std::make_unique<Letters>(em, grow);
  return *known;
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
