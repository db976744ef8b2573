/*
 * Paints icons by name and keeps them for good. icon() looks in the library's cache; for a new
 * name, paint() picks a painter by prefix, which uses the drawings, signs and colours of
 * data/icons.json or a PNG from the assets, with simpler pictures as a fallback. The icon_of
 * overloads build such names once and remember the resulting pointers in static tables, so that
 * later calls skip the string work. size_of decides the drawn size for both the canvas and
 * controls.
 */
#include "kit/icons.h"

#include <algorithm>
#include <cstdio>

#include "content/enum_array.h"
#include "content/fusions.h"
#include "engine/by_name.h"
#include "engine/files.h"
#include "engine/json_reader.h"
#include "engine/random.h"
#include "kit/emblems.h"

namespace {

constexpr Colour HEART_COLOUR{0xff6fa8}, GOODS_COLOUR{0xb0a99f};
const Sign HEART = {".##.##.", "#######", "#######", ".#####.", "..###..", "...#..."};

struct Library {
  std::string text;  // the file's content, to which the signs refer
  ByName<Sign> types, kinds;
  ByName<Pixels> drawings, goods, moves;
  ByName<Colour> diamonds;  // colours of wares without a drawing
  ByName<Icon> icons;       // created on first use
  std::vector<std::string> unknown;
};

Sign read_sign(JsonReader& file) {
  Sign rows;
  file.items([&] { rows.push_back(file.text()); });
  return rows;
}

Colour read_colour(JsonReader& file) {
  return colour_of(read_hex(file.text()).value_or(packed(GOODS_COLOUR)));
}

// Gathers rows and colours in whatever order the file has them and paints afterwards. A key other
// than "rows" is read as a palette from letters to colours; a letter without a colour gives
// Rgba{}.
Pixels read_drawing(JsonReader& file) {
  std::array<Rgba, 256> colours{};
  Sign rows;
  file.members([&](std::string_view key) {
    if (key == "rows") {
      rows = read_sign(file);
    } else {
      file.members([&](std::string_view letter) {
        // A key counts by its first byte. The cast keeps bytes above 127 from becoming negative
        // indices, so the 256 entries cover whatever the file holds.
        colours[letter.empty() ? 0 : uint8_t(letter[0])] = read_hex(file.text()).value_or(Rgba{});
      });
    }
  });
  // Set after the file's palette, so that k is the ink even in a drawing that lists its own.
  colours['k'] = packed(INK);
  // The longest row sets the width. Shorter rows leave the rest of their line as Pixels created
  // it.
  size_t w = 0;
  for (std::string_view row : rows) w = std::max(w, row.size());
  Pixels pixels(int(w), int(rows.size()));
  for (size_t y = 0; y < rows.size(); ++y)
    for (size_t x = 0; x < rows[y].size(); ++x)
      pixels.at(int(x), int(y)) = colours[uint8_t(rows[y][x])];
  return pixels;
}

void read_table(Library& library, JsonReader& file, std::string_view table) {
  auto read = [&](auto& to, auto read_one) {
    // The entry is read before it is inserted, so the reader also moves past a repeated name, of
    // which the first one stays.
    file.members([&](std::string_view name) { to.try_emplace(std::string(name), read_one(file)); });
  };
  if (table == "type") return read(library.types, read_sign);
  if (table == "kind") return read(library.kinds, read_sign);
  if (table == "diamond") return read(library.diamonds, read_colour);
  if (table == "move") return read(library.moves, read_drawing);
  // Tables with other names than these end up among the plain drawings.
  read(table == "goods" ? library.goods : library.drawings, read_drawing);
}

Library& library() {
  static Library& all = *[] {
    // Never destroyed, because pictures may be drawn until the program ends.
    auto* fresh = new Library;
    // Has to be in its final place before it is parsed, because the rows of signs point into it.
    fresh->text = read_game_file("data/icons.json").value_or("");
    try {
      JsonReader file(fresh->text);
      file.members([&](std::string_view table) { read_table(*fresh, file, table); });
    } catch (const std::exception& fault) {
      // Entries read before the fault stay in use, and the game goes on with them.
      std::fprintf(stderr, "The icons in data/icons.json: %s\n", fault.what());
    }
    return fresh;
  }();
  return all;
}

// Tries `instead` when `name` is missing and returns null when both are. The result points into
// the table.
template <class T>
const T* find(const ByName<T>& among, std::string_view name, std::string_view instead = {}) {
  auto found = among.find(name);
  if (found == among.end()) found = among.find(instead);
  return found == among.end() ? nullptr : &found->second;
}

const Sign* sign_of(std::string_view type) {
  return find(library().types, type, "normal");
}
Colour colour_of_id(std::string_view type) {
  // An unknown type looks like the normal one, here as in sign_of.
  return colour_of(find_type(type).value_or(Type::normal));
}

Pixels type_emblem(std::string_view type, bool gold_rim = false) {
  return paint_emblem({colour_of_id(type), sign_of(type), gold_rim});
}

// Empty without the file.
Pixels painted(std::string_view folder, std::string_view name) {
  auto file = read_game_file("assets/" + std::string(folder) + "/" + std::string(name) + ".png");
  return file ? read_png(*file) : Pixels();
}

Pixels type_picture(std::string_view type) {
  // The type is checked first, so only names of real types become part of a path.
  Pixels pixels = find_type(type) ? painted("ui/types", type) : Pixels();
  return pixels.empty() ? type_emblem(type) : pixels;
}

// Drawn moves come first, then fusions, which are composed from the emblems of their two parts. An
// id that is neither gets the emblem of the normal type.
Pixels move_picture(std::string_view id, MoveIcon form) {
  MoveId move = find_move(id);
  if (const Pixels* drawing = find(library().moves, id); drawing && move) {
    if (form == MoveIcon::plain) return *drawing;
    const Colour type = colour_of(row_of(move).type);
    return form == MoveIcon::medal ? paint_medal(*drawing, type) : paint_plaque(*drawing, type);
  }
  auto half = [](MoveId part) {
    Type type = row_of(part).type;
    return Emblem{colour_of(type), sign_of(id_of(type))};
  };
  // Fusions have two shapes: plain and medal both ask for the coin. The hash depends on the id
  // alone, so a fusion passes the same number each time.
  if (const Fusion* fusion = find_fusion(id))
    return paint_fusion(half(fusion->a), half(fusion->b), fusion->colour, hash_text(id),
                        form == MoveIcon::plaque ? FusionShape::plaque : FusionShape::coin);
  return type_emblem("normal");
}

Pixels kind_plate(std::string_view kind) {
  const Sign* sign = find(library().kinds, kind);
  return sign ? paint_plate(*sign) : Pixels(1, 1);
}

Pixels goods_picture(std::string_view id) {
  // A drawing wins over a colour from the diamond table, and GOODS_COLOUR serves ids that have
  // neither.
  if (const Pixels* drawing = find(library().goods, id)) return *drawing;
  const Colour* colour = find(library().diamonds, id);
  return paint_goods(colour ? *colour : GOODS_COLOUR, hash_text(id));
}

Pixels ware_picture(std::string_view id) {
  Pixels pixels = painted("shop/wares", id);
  return pixels.empty() ? goods_picture(id) : pixels;
}

Pixels crystal(std::string_view type) {
  return paint_crystal(colour_of_id(type), sign_of(type));
}

Pixels drawing(std::string_view name) {
  const Pixels* found = find(library().drawings, name);
  if (!found && !name.empty()) {
    std::fprintf(stderr, "data/icons.json has no icon %s\n", std::string(name).c_str());
    library().unknown.emplace_back(name);
  }
  // If even the star is missing, a single pixel still gives the caller a picture to work with.
  if (!found) found = find(library().drawings, "star");
  return found ? *found : Pixels(1, 1);
}

// The first prefix that matches decides, and the painter gets the name without it: "evo:fire-bolt"
// calls move_picture with "fire-bolt" and the medal. Names that match none are looked up among the
// drawings, so a mistyped prefix ends as a star.
Pixels paint(std::string_view name) {
  struct Painter {
    std::string_view prefix;
    Pixels (*paint)(std::string_view id);
  };
  constexpr Painter PAINTERS[] = {
      {"move:", [](std::string_view id) { return move_picture(id, MoveIcon::plain); }},
      {"evo:", [](std::string_view id) { return move_picture(id, MoveIcon::medal); }},
      {"slot:", [](std::string_view id) { return move_picture(id, MoveIcon::plaque); }},
      {"kind:", kind_plate},
      {"ti_", [](std::string_view id) { return type_emblem(id, true); }},
      {"type:", type_picture},
      {"crestc:", crystal},
      {"mrk:", goods_picture},
      {"ware:", ware_picture},
  };
  if (name == "st:charm") return paint_emblem({HEART_COLOUR, &HEART});
  for (const Painter& painter : PAINTERS)
    if (name.starts_with(painter.prefix)) return painter.paint(name.substr(painter.prefix.size()));
  return drawing(name);
}

const char* prefix_of(MoveIcon form) {
  // In the order of MoveIcon, whose value is the index.
  constexpr const char* PREFIXES[] = {"move:", "evo:", "slot:"};
  return PREFIXES[size_t(form)];
}

using ByType = EnumArray<Type, const Icon*, TYPE_COUNT + 1>;

// The caller's static table holds a null until a type is first asked for. Keeping pointers is
// possible because entries of the icon cache are not removed; ByName must not move them when it
// grows, either.
const Icon& look_up(ByType& known, const char* kind, Type type) {
  const Icon*& found = known[type];
  if (!found) found = &icon(kind + std::string(id_of(type)));
  return *found;
}

}  // namespace

const Icon& icon(std::string_view name) {
  ByName<Icon>& icons = library().icons;
  if (auto known = icons.find(name); known != icons.end()) return known->second;
  // The entry is made even when a star has to stand in, so an unknown name is painted and reported
  // once.
  Icon& fresh = icons[std::string(name)];
  fresh.picture.replace(paint(name));
  fresh.picture.any_size = name.starts_with("type:");
  // At least 1, since size_of divides by it.
  fresh.side = float(std::max(fresh.picture.w(), 1));
  if (name.starts_with("evo:") || name.starts_with("move:") || name.starts_with("slot:"))
    fresh.side = 16;  // coins and frames extend beyond the nominal size
  if (name.starts_with("ware:")) fresh.side = std::min(fresh.side, 24.f);  // in the stall's pixels
  return fresh;
}

std::vector<std::string> drawn_icons() {
  std::vector<std::string> names;
  for (const auto& [name, drawing] : library().drawings) names.push_back(name);
  for (const auto& [name, drawing] : library().goods) names.push_back("mrk:" + name);
  for (const auto& [name, colour] : library().diamonds) names.push_back("mrk:" + name);
  // The tables are joined one after the other, so the names are sorted together at the end.
  std::sort(names.begin(), names.end());
  return names;
}

const std::vector<std::string>& unknown_icons() {
  return library().unknown;
}

const Icon& icon_of(Type type) {
  static ByType known{};
  return look_up(known, "type:", type);
}

const Icon& crystal_of(Type type) {
  static ByType known{};
  return look_up(known, "crestc:", type);
}

const Icon& icon_of(MoveId move, MoveIcon form) {
  static std::array<std::array<const Icon*, 3>, MOVE_COUNT + 1> known{};
  // The additional last row is for no move, which has no row number of its own.
  const Icon*& found = known[size_t(move ? move.row() : MOVE_COUNT)][size_t(form)];
  if (!found) found = &icon(prefix_of(form) + std::string(id_of(move)));
  return *found;
}

const Icon& icon_of(MoveKind kind) {
  static EnumArray<MoveKind, const Icon*, MOVE_KINDS> known{};
  const Icon*& found = known[kind];
  if (!found) found = &icon("kind:" + std::string(id_of(kind)));
  return *found;
}

const Icon& icon_of(const Fusion& fusion, MoveIcon form) {
  static std::array<std::array<const Icon*, 3>, FUSION_COUNT> known{};
  // The index is the distance from the start of FUSIONS, so `fusion` must be an element of that
  // table; a copy would give an index outside.
  const Icon*& found = known[size_t(&fusion - FUSIONS.data())][size_t(form)];
  if (!found) found = &icon(prefix_of(form) + std::string(fusion.id));
  return *found;
}

const Icon& icon_of(HeldItem item) {
  static EnumArray<HeldItem, const Icon*, HELD_ITEMS + 1> known{};
  const Icon*& found = known[item];
  if (!found) found = &icon(item == HeldItem::none ? "" : row_of(item).id);
  return *found;
}

const Icon& icon_of(Boost boost) {
  static EnumArray<Boost, const Icon*, BOOST_COUNT> known{};
  const Icon*& found = known[boost];
  if (!found) found = &icon(row_of(boost).icon);
  return *found;
}

// Grey pixels don't count.
Colour colour_of(const Icon& icon) {
  Colour sum{0, 0, 0, 1};
  float all = 0;
  for (Rgba pixel : icon.picture.pixels().data) {
    Colour c = colour_of(pixel);
    // The weight of a pixel is its saturation. The small addition keeps the sum above zero for an
    // icon that is grey throughout. One pure red pixel weighs 1.02 and a grey one 0.02, so the two
    // together give a red of about 0.99.
    float saturation = std::max({c.r, c.g, c.b}) - std::min({c.r, c.g, c.b}) + 0.02f;
    // Translucent pixels and the ink of outlines would only dull the result.
    if (pixel.a < 255 || pixel == packed(INK)) continue;
    sum = {sum.r + c.r * saturation, sum.g + c.g * saturation, sum.b + c.b * saturation, 1};
    all += saturation;
  }
  return all > 0 ? Colour{sum.r / all, sum.g / all, sum.b / all} : Colour();
}

Vec2 size_of(const Icon& icon, float size) {
  // Uneven pixels are only visible in small pictures.
  if (icon.picture.any_size && size >= 2 * icon.side) return {size, size};
  // Rounds to the nearest whole factor, at least 1. With a side of 16, a size of 39 gives 2 and 40
  // gives 3. The factor applies to the whole picture, so a medal 22 pixels wide with that side is
  // drawn 44 wide when 32 are wanted.
  float times = std::max(std::floor(size / icon.side + 0.5f), 1.f);
  return Vec2{float(icon.picture.w()), float(icon.picture.h())} * times;
}

void draw_icon(Canvas& canvas, const Icon& icon, Vec2 centre, float size, Colour tint) {
  // The corner is rounded when drawing, because centring can give halves: a width of 33 around 20
  // would begin at 3.5.
  Vec2 shown = size_of(icon, size), corner = centre - shown / 2;
  Look look;
  look.tint = tint;
  canvas.picture(icon.picture, {std::round(corner.x), std::round(corner.y), shown.x, shown.y},
                 look);
}

Control& with_icon(Control& control, const Icon& icon, float size) {
  Vec2 shown = size_of(icon, size);
  return control.picture(icon.picture, shown.x, shown.y);
}
