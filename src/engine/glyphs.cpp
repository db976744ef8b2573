/*
 * Renders letters with FreeType and keeps them by size, outline and weight. `set_faces` chooses a
 * stack of fallback faces and starts jobs that read their files; a face is opened only when a
 * letter is looked up. `font_of_size` hands out a `Font`, whose `find` draws a letter at its first
 * use through `make_glyph`. Fonts are destroyed by `drop_unused_fonts` and when a late face
 * arrives, so a reference to one must not be kept across frames.
 */
#include "engine/glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <algorithm>
#include <cstdio>
#include <map>
#include <optional>
#include <tuple>

#include "engine/fetch.h"
#include "engine/files.h"
#include "engine/pixel_letters.h"
#include "engine/text.h"
#include "engine/utf8.h"
#include "engine/workers.h"

namespace {

constexpr int GRID = LETTER_GRID;
constexpr int MAX_EM = 400;
constexpr uint64_t UNUSED_FRAMES = 600;

struct Face {
  std::string path;
  std::string bytes;  // only accessed by the worker until the job is over
  Job reading;
  bool tried = false;
  // FreeType reads from `bytes` without copying them, so they must stay unchanged while this is
  // open.
  FT_Face face = nullptr;
  bool pixels = false;  // drawn on a grid
};

// The fallback fonts of a language, and rendered fonts by size, outline and weight.
struct FontStack {
  std::vector<Face*> faces;
  std::map<std::tuple<int, int, bool>, std::unique_ptr<Font>> sizes;
};

struct Library {
  FT_Library library = nullptr;
  // Jobs and stacks keep pointers to these entries, which a map doesn't move when it grows.
  std::map<std::string, Face> faces;  // by path
  std::map<std::vector<std::string>, FontStack> stacks;
  // An empty stack serves until `set_faces` is called. `stacks` must be declared above, because
  // members are initialized in that order.
  FontStack* stack = &stacks[{}];
  uint64_t frame = 0;
  int late_faces = 0;
};

Library& all() {
  static Library& library = *new Library;
  return library;
}

// Detects pixel fonts, which have no curves.
bool without_curves(FT_Face face) {
  // Loaded without scaling, the outline can be checked before any size is set.
  if (!FT_Get_Char_Index(face, 'o') || FT_Load_Char(face, 'o', FT_LOAD_NO_SCALE)) return false;
  const FT_Outline& o = face->glyph->outline;
  return o.n_points > 0 && std::all_of(o.tags, o.tags + o.n_points, [](char tag) {
           return FT_CURVE_TAG(tag) == FT_CURVE_TAG_ON;
         });
}

void read_aside(Face& face) {
  face.reading = start_job([&face] {
    if (std::optional<std::string> bytes = read_game_file(face.path))
      face.bytes = *std::move(bytes);
  });
}

// Letters are rendered again once it is loaded.
void fetch(Face& face) {
  when_downloaded(face.path, [&face] {
    read_aside(face);
    face.tried = false;
    for (auto& [paths, stack] : all().stacks) stack.sizes.clear();
    ++all().late_faces;
  });
}

FT_Face opened(Face& face) {
  if (face.tried) return face.face;
  // Set before anything can fail, so that a broken face is reported only once and a download is
  // requested only once. `fetch` clears it when the file has arrived.
  face.tried = true;
  if (!is_downloaded(face.path)) {
    fetch(face);
    return nullptr;
  }
  if (!all().library && FT_Init_FreeType(&all().library)) return nullptr;
  if (!face.reading.number) read_aside(face);  // it came after `set_faces`
  wait_for(face.reading);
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
  // The order of the paths is the order of preference. A later face isn't opened until the earlier
  // ones lack a letter.
  for (Face* face : all().stack->faces)
    if (opened(*face) && FT_Get_Char_Index(face->face, letter)) return face;
  return nullptr;
}

bool any_face() {
  const std::vector<Face*>& faces = all().stack->faces;
  return std::any_of(faces.begin(), faces.end(), [](Face* face) { return opened(*face); });
}

uint8_t coverage_at(const FT_Bitmap& bitmap, int x, int y) {
  const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
  // Eight pixels share a byte, the leftmost in the highest bit: x = 10 is tested with 32 in
  // `row[1]`.
  if (bitmap.pixel_mode == FT_PIXEL_MODE_MONO) return row[x / 8] & (128 >> x % 8) ? 255 : 0;
  return row[x];
}

Pixels picture_of(const FT_Bitmap& bitmap) {
  Pixels picture(int(bitmap.width), int(bitmap.rows));
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x)
      picture.at(x, y) = {255, 255, 255, coverage_at(bitmap, x, y)};
  return picture;
}

// A hard outline on all sides, twice as thick at the bottom.
Pixels outline_of(const Pixels& letter, int grow) {
  constexpr Rgba ink{255, 255, 255, 255};
  int w = letter.w, h = letter.h;
  if (letter.empty()) return {};
  // Spreads each pixel sideways first and then downwards, which takes fewer steps than a whole
  // rectangle for each. With `grow` 1 a pixel covers 3 x 4, and `make_glyph` shifts the picture by
  // 1 to the left and up, so 1 pixel is added at the left, right and top and 2 at the bottom.
  Pixels wide(w + 2 * grow, h), grown(w + 2 * grow, h + 3 * grow);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x)
      if (letter.at(x, y).a > 80)
        for (int i = x; i <= x + 2 * grow; ++i) wide.at(i, y) = ink;
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < wide.w; ++x)
      if (wide.at(x, y) == ink)
        for (int i = y; i <= y + 3 * grow; ++i) grown.at(x, i) = ink;
  return grown;
}

// Letters that no font has become an empty box.
Pixels unknown_letter(int em) {
  int w = em / 2, h = em * 7 / GRID, line = std::max(1, em / GRID);
  Pixels box(w, h);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x)
      if (std::min({x, y, w - 1 - x, h - 1 - y}) < line) box.set(x, y, {255, 255, 255, 255});
  return box;
}

bool load(const Face& face, char32_t letter, int em, int way) {
  // All sizes share one face, so the size is set before each letter. The result lies in the face's
  // slot and is overwritten by the next load.
  FT_Set_Pixel_Sizes(face.face, 0, FT_UInt(em));
  return !FT_Load_Char(face.face, letter, way | FT_LOAD_RENDER);
}

void make_glyph(Glyph& glyph, char32_t letter, int em, int outline, bool bold) {
  Pixels picture;
  const Face* face = face_with(letter);
  // Pixel letters are rendered at the grid size without smoothing, and `write_letter` then draws
  // them larger with the pen. Below the grid size they are smoothed like other faces. `bold` has
  // an effect only here.
  if (face && face->pixels && em >= GRID) {
    if (!load(*face, letter, GRID, FT_LOAD_NO_HINTING | FT_LOAD_TARGET_MONO)) return;
    const FT_GlyphSlot slot = face->face->glyph;
    LetterPen pen = letter_pen(float(em) / GRID, bold);
    WrittenLetter written = write_letter(picture_of(slot->bitmap), slot->bitmap_top, pen);
    picture = std::move(written.picture);
    glyph.left = int(std::round(float(slot->bitmap_left) * pen.across));
    glyph.top = -written.above;
    glyph.advance = int(std::round(float(slot->advance.x) / 64 * pen.across)) + pen.w - pen.h;
  } else if (face) {
    if (!load(*face, letter, em, FT_LOAD_TARGET_LIGHT)) return;
    const FT_GlyphSlot slot = face->face->glyph;
    picture = picture_of(slot->bitmap);
    glyph.left = slot->bitmap_left;
    // FreeType measures upwards from the baseline, `top` downwards.
    glyph.top = -slot->bitmap_top;
    // Advances come in 64ths of a pixel: 672 is 10.5 pixels and rounds to 11.
    glyph.advance = int(slot->advance.x + 32) / 64;
  } else if (letter >= 32 && any_face()) {
    // Needs an open face, so that a text stays blank instead of turning into boxes while no face
    // is there. Control characters stay empty, too.
    picture = unknown_letter(em);
    glyph.top = -picture.h;
    glyph.advance = em * 2 / 3;
  }
  // `advance` stays as it was, so that outlined and plain letters line up.
  if (outline) {
    picture = outline_of(picture, outline);
    glyph.left -= outline;
    glyph.top -= outline;
  }
  glyph.picture.replace(std::move(picture));
}

}  // namespace

int late_faces() {
  return all().late_faces;
}

void set_faces(const std::vector<std::string>& paths) {
  Library& l = all();
  l.stack = &l.stacks[paths];
  if (!l.stack->faces.empty()) return;
  for (const std::string& path : paths) {
    Face& face = l.faces[path];
    l.stack->faces.push_back(&face);
    if (!face.path.empty()) continue;
    face.path = path;
    // Fonts of Asian scripts are large, so they are loaded in advance, except in a browser.
    if (is_downloaded(path)) read_aside(face);
  }
}

Font& font_of_size(float size, float outline, bool bold) {
  float pixel = size / GRID, whole = std::round(pixel);
  // Sizes within 8 % of a multiple of the grid snap to it, which gives pixel letters whole pixels.
  // A `pixel` of 2.1 becomes 2, since 0.1 is below 0.168; 2.3 stays, since 0.3 is above 0.184.
  bool close = whole >= 1 && std::abs(pixel - whole) <= 0.08f * pixel;
  int em = std::clamp(whole_pixels(close ? whole * GRID : size), 4, MAX_EM);
  // An outline is at least one pixel wide: 0.3 rounds to 0 and is raised to 1.
  int grow = outline > 0 ? std::clamp(int(std::round(outline)), 1, em) : 0;

  std::unique_ptr<Font>& known = all().stack->sizes[{em, grow, bold}];
  if (!known) known = std::make_unique<Font>(em, grow, bold);
  known->asked = all().frame;
  return *known;
}

void drop_unused_fonts() {
  Library& l = all();
  // Clears up only at each 600th call: at call 1200, a font last asked for at 599 goes and one
  // from 600 stays. Only `font_of_size` renews `asked`; `Font::find` doesn't.
  if (++l.frame % UNUSED_FRAMES) return;
  for (auto& [faces, stack] : l.stacks)
    std::erase_if(stack.sizes,
                  [&](const auto& size) { return size.second->asked + UNUSED_FRAMES < l.frame; });
}

std::string letters_missing(std::string_view text) {
  std::string missing;
  while (!text.empty()) {
    std::string_view all_left = text;
    char32_t letter = take_letter(text);
    // `take_letter` shortens `text`, so the difference in length gives the bytes of this letter.
    std::string_view written = all_left.substr(0, all_left.size() - text.size());
    bool known = letter < 32 || face_with(letter) || missing.find(written) != missing.npos;
    if (!known) missing += written;
  }
  return missing;
}

const Glyph& Font::find(char32_t letter) {
  // Glyphs are held by pointer, so references to them stay valid while more are added.
  std::unique_ptr<Glyph>& glyph = all_[letter];
  if (!glyph) {
    glyph = std::make_unique<Glyph>();
    make_glyph(*glyph, letter, em_, outline_, bold_);
  }
  if (letter < common_.size()) common_[letter] = glyph.get();
  return *glyph;
}

int Font::ascent() const {
  // Adding half the grid rounds to the nearest pixel instead of down.
  return (em_ * 10 + GRID / 2) / GRID;
}
int Font::line_height() const {
  return (em_ * 13 + GRID / 2) / GRID;
}
