/*
 * Paints the pictures of a cliff in the colours of a biome: its face, its top and the kerb along
 * the edge of the top. paint_cliff mixes a ramp of five tones, brightens it against the floor and
 * then picks a painter for the face and, except for ice, one for the top. They write tones through
 * a Strip, which looks up the colour and wraps it around the sides. Random choices are hashed from
 * fixed numbers, so a material keeps its shapes whatever its colours are. Later strokes cover
 * earlier ones, so their order matters.
 */
#include <algorithm>

#include "engine/random.h"
#include "stage/boulder.h"
#include "stage/cliffs.h"

namespace {

constexpr int FOOT = FACE_HEIGHT - 1;

// Five tones from the dark of the cracks to the light on the edges.
using Ramp = std::array<Rgba, 5>;
using Tops = std::array<Rgba, 3>;  // from dark to light
enum Tone { CRACK, SHADE, BASE, LIGHT, GLINT };

// A picture that tiles horizontally, with the same random numbers in every biome.
struct Strip {
  // References only: picture and ramp must outlive the strip. A temporary ramp in a call lasts
  // until the painter returns.
  Pixels& to;
  const Ramp& ramp;

  void set(int x, int y, int tone) const {
    // The second remainder brings back negative columns: at a width of 128, -1 becomes 127. Rows
    // don't wrap; what sticks out above or below is dropped.
    x = (x % to.w + to.w) % to.w;
    if (y >= 0 && y < to.h) to.at(x, y) = ramp[size_t(std::clamp(tone, 0, 4))];
  }
};

double chance(int number, int salt) {
  return hash_unit(number, 5, salt);
}

// Calls act(number, left, width) for blocks side by side that fill the width.
template <class Act>
void each_block(int whole, int least, int most, int salt, Act act) {
  for (int x = 0, i = 0; x < whole; ++i) {
    int width = least + int((most - least + 1) * chance(i, salt));
    // A rest too narrow for a block goes to this one: at 110 of 128, with a minimum of 8 and a
    // width of 12, 6 would be left, so it gets 18. The last block can thus exceed `most`. `least`
    // must be above 0, so that each block moves on.
    if (whole - x - width < least) width = whole - x;
    act(i, x, width);
    x += width;
  }
}

void fill(const Strip& strip, int from, int tone) {
  for (int y = from; y <= FOOT; ++y)
    for (int x = 0; x < FACE_WIDTH; ++x) strip.set(x, y, tone);
}

// A row of overlapping boulders.
void pile_up(const Strip& strip, int top, int height, int least, int most, int salt) {
  each_block(FACE_WIDTH, least, most, salt, [&](int i, int left, int width) {
    int sunk = int(3 * chance(i, salt + 1));
    // Two pixels wider than its block, so the next boulder, drawn later, covers its edge. A sunk
    // one is as much shorter, so all stand on the same line.
    Boulder boulder = carve_boulder(width + 2, height - sunk, i + salt);
    auto is_there = [&](int x, int y) { return boulder.at(x, y) >= 0; };
    for (int y = -1; y <= boulder.h; ++y)
      for (int x = -1; x <= boulder.w; ++x) {
        if (is_there(x, y))
          strip.set(left + x, top + sunk + y, boulder.at(x, y));
        else if (is_there(x + 1, y) || is_there(x - 1, y) || is_there(x, y + 1))
          strip.set(left + x, top + sunk + y, CRACK);
      }
  });
}

void paint_stones(const Strip& strip) {
  // Rows 0 and 1 stay empty where no boulder reaches, which breaks the upper edge. The front row
  // is painted last and ends at the foot, as 5 + 10 = 15.
  fill(strip, 2, CRACK);
  pile_up(strip, 0, 10, 8, 14, 81);
  pile_up(strip, 5, 10, 9, 19, 83);
}

void paint_columns(const Strip& strip) {
  each_block(FACE_WIDTH, 4, 6, 86, [&](int i, int x, int width) {
    int top = int(4 * chance(i, 87));
    for (int y = top; y <= FOOT; ++y)
      for (int k = 0; k < width; ++k) {
        // With a width of 5 this gives LIGHT, BASE, SHADE, SHADE and CRACK. The next two lines
        // override it for the cut top and the two lowest rows.
        int tone = k == width - 1 ? CRACK : k == 0 ? LIGHT : k < width / 2 ? BASE : SHADE;
        if (y == top) tone = k == width - 1 ? SHADE : GLINT;
        if (y >= FOOT - 1) tone = std::max(0, tone - 1);
        strip.set(x + k, y, tone);
      }
    if (chance(i, 88) < 0.4)
      for (int k = 0; k < width - 1; ++k) strip.set(x + k, top + 4 + int(3 * chance(i, 89)), CRACK);
  });
}

void paint_strata(const Strip& strip) {
  // Two beds, parted by the crack at index 7. The foot row doesn't use the table, so `y + sag`
  // reaches 13 + 2 = 15 at most.
  constexpr int TONES[] = {GLINT, LIGHT, BASE,  SHADE, LIGHT, BASE,  BASE,  CRACK, GLINT,
                           LIGHT, BASE,  SHADE, LIGHT, BASE,  SHADE, SHADE, CRACK, CRACK};
  // Lifts the layers, with one entry for three columns. The pattern of 48 columns doesn't divide
  // 128, yet the seam is level: columns 126 and 127 use entry 42 % 16 = 10, which is 0 like the
  // first.
  constexpr int SAG[] = {0, 0, 1, 1, 2, 2, 2, 1, 1, 0, 0, 0, 1, 1, 1, 0};
  for (int x = 0; x < FACE_WIDTH; ++x) {
    int sag = SAG[x / 3 % 16];
    for (int y = 0; y <= FOOT; ++y) strip.set(x, y, y == FOOT ? CRACK : TONES[y + sag]);
  }
  each_block(FACE_WIDTH, 6, 13, 90, [&](int i, int x, int) {
    // Joints cover entries 1 to 6 or 8 to 13 of the table and move with its layers, so they don't
    // cut the crack at 7.
    int from = chance(i, 91) < 0.5 ? 1 : 8, sag = SAG[x / 3 % 16];
    for (int y = from; y < from + 6; ++y) {
      strip.set(x, y - sag, CRACK);
      strip.set(x + 1, y - sag, LIGHT);
    }
  });
}

// Three rows of regular stone blocks.
void paint_masonry(const Strip& strip) {
  constexpr int COURSE_HEIGHT = FACE_HEIGHT / 3;
  fill(strip, 0, CRACK);
  for (int course : {0, 1, 2})
    each_block(FACE_WIDTH, 8, 15, 93 + course, [&](int i, int x, int width) {
      bool dark = chance(i, 96 + course) < 0.3;
      for (int y = 0; y < COURSE_HEIGHT - 1; ++y)
        for (int k = 0; k < width - 1; ++k) {
          bool corner = (k == 0 || k == width - 2) && (y == 0 || y == COURSE_HEIGHT - 2);
          int tone = y == 0 || k == 0                           ? LIGHT
                     : y == COURSE_HEIGHT - 2 || k == width - 2 ? SHADE
                                                                : BASE;
          // Each course moves on by 5 pixels, so that the joints at its start don't line up. Dark
          // blocks lose one tone except in SHADE, which would turn into mortar.
          if (!corner)
            strip.set(x + k + 5 * course, course * COURSE_HEIGHT + y,
                      tone - (dark && tone > SHADE));
        }
    });
}

// Round logs side by side, sawn off at different heights.
void paint_planks(const Strip& strip) {
  constexpr int LOG_TONES[] = {BASE, LIGHT, LIGHT, BASE, SHADE, CRACK},
                LOG_WIDTH = std::size(LOG_TONES);
  each_block(FACE_WIDTH, LOG_WIDTH, LOG_WIDTH, 97, [&](int i, int x, int width) {
    int top = int(3 * chance(i, 98));
    for (int y = top; y <= FOOT; ++y)
      for (int k = 0; k < width; ++k) {
        // 128 is no multiple of 6, so each_block makes the last log 8 wide. Its extra columns
        // repeat the dark gap instead of reading past the table.
        int inside = std::min(k, LOG_WIDTH - 1);
        bool end = y < top + 3 && k < width - 1;  // with its rings
        bool rope = (y == 8 || y == 9) && k < width - 1;
        bool grain = k == 3 && chance(y / 3 + 9 * i, 99) < 0.4;
        // The first match wins. SHADE * (y != FOOT) is SHADE for the grain but 0, so CRACK, in the
        // lowest row.
        strip.set(x + k, y,
                  end                  ? (y == top + 1 && k > 0 && k < 4 ? BASE : GLINT)
                  : rope               ? (y == 8 ? LIGHT : CRACK)
                  : y == FOOT || grain ? SHADE * (y != FOOT)
                                       : LOG_TONES[inside]);
      }
  });
}

// Plates with a light edge, rivets and a glare across.
void paint_plates(const Strip& strip) {
  for (int x = 0; x < FACE_WIDTH; ++x)
    for (int y = 0; y <= FOOT; ++y) {
      int k = x & 15;
      bool rivet = (k == 2 || k == 13) && (y == 3 || y == FOOT - 3);
      int tone = k == 15 || y == FOOT ? CRACK : y == 0 ? GLINT : k == 0 || y == 1 ? LIGHT : BASE;
      if (k == 14 || y == FOOT - 1) tone = SHADE;
      if (tone == BASE && (k + y == 15 || k + y == 16 || k + y == 19)) tone = LIGHT;
      strip.set(x, y, rivet ? GLINT : tone);
    }
}

void paint_comb(const Strip& strip, const Ramp& honey) {
  constexpr int RIM[8] = {3, 1, 0, 0, 0, 0, 1, 3};  // where a cell begins in each row
  Strip full{strip.to, honey};
  fill(strip, 0, CRACK);
  for (int row = -1; row < 3; ++row)
    for (int cell = 0; cell < FACE_WIDTH / 8; ++cell) {
      const Strip& inside = chance(cell + 20 * row, 98) < 0.45 ? full : strip;
      for (int y = 0; y < 8; ++y)
        for (int x = RIM[y]; x < 8 - RIM[y]; ++x) {
          int left = cell * 8 + (row & 1) * 4, top = row * 6 + 3;
          bool wax = y == 0 || y == 7 || x <= std::max(0, RIM[y] + (y == 1 || y == 6)) ||
                     x >= 7 - RIM[y] - (y == 1 || y == 6);
          if (wax)
            strip.set(left + x, top + y, y > 4 || x > 4 ? BASE : GLINT);
          else
            inside.set(left + x, top + y,
                       &inside == &full ? (y < 4 ? BASE : LIGHT)
                       : y < 4          ? CRACK
                                        : SHADE);
        }
    }
  for (int x = 0; x < FACE_WIDTH; ++x) strip.set(x, FOOT, CRACK);
}

// Tufts of leaves or clouds, from back to front.
void paint_tufts(const Strip& strip, int from, int to, int apart, int down, double radius, int gap,
                 int salt) {
  int row = 0;
  for (int y = from; y <= to; y += down, ++row)
    for (int x = 0; x < strip.to.w; x += apart) {
      int number = x + 131 * y;
      int cx = x + (row & 1) * apart / 2 + int(0.7 * apart * chance(number, salt));
      int cy = y + int(0.6 * down * chance(number, salt + 1));
      double r = radius * (0.75 + 0.5 * chance(number, salt + 2));
      int whole = int(r) + 1;
      for (int dy = -whole; dy <= whole; ++dy)
        for (int dx = -whole; dx <= whole; ++dx) {
          double far = dx * dx + dy * dy;
          // Outside the radius only the upper half keeps a line, which parts the tuft from those
          // behind it.
          if (far > (r + 1) * (r + 1) || (far > r * r && dy >= 0)) continue;
          // How much the surface faces a light from the upper left, from -1 to 1 inside the
          // radius. With r = 5 the pixel at (-3, -4) gets (1.8 + 3.2) / 5 = 1, so GLINT, and the
          // opposite one -1, so SHADE.
          double light = (-0.6 * dx - 0.8 * dy) / r;
          int tone = far > r * r    ? gap
                     : light > 0.5  ? GLINT
                     : light > 0    ? LIGHT
                     : light > -0.6 ? BASE
                                    : SHADE;
          strip.set(cx + dx, cy + dy, tone);
        }
    }
}

void paint_crystals(const Strip& strip, const Ramp& gems) {
  paint_stones(strip);
  Strip bright{strip.to, gems};
  struct Spire {
    int x, top, half;
  };
  constexpr Spire CLUSTER[] = {{7, 5, 1}, {1, 6, 1}, {4, 1, 2}, {9, 9, 1}};  // the nearest last
  each_block(FACE_WIDTH, 14, 26, 101, [&](int i, int left, int) {
    if (chance(i, 102) < 0.2) return;
    for (const Spire& spire : CLUSTER) {
      int top = spire.top + int(3 * chance(i, 103)), middle = left + spire.x;
      for (int y = top; y <= FOOT; ++y) {
        // The tip widens every two rows: with a `half` of 2 the reach is 0, 0, 1, 1 and then 2.
        // The loop adds a dark pixel on each side.
        int reach = std::min(spire.half, (y - top) / 2);
        for (int k = -reach - 1; k <= reach + 1; ++k) {
          bool edge = std::abs(k) > reach || y == FOOT;
          bright.set(middle + k, y, edge ? CRACK : k < 0 ? GLINT : k == 0 ? LIGHT : BASE);
        }
      }
    }
  });
}

void paint_ice(const Strip& strip) {
  each_block(FACE_WIDTH, 5, 11, 104, [&](int i, int x, int width) {
    for (int y = 0; y <= FOOT; ++y)
      for (int k = 0; k < width; ++k) {
        // Facets move one pixel left every three rows. In a block 9 wide the light one covers
        // columns 0 to 2 at the top and is gone from row 9 on.
        int slant = k + y / 3;
        int tone = slant < width / 3 ? LIGHT : slant < width - 1 ? BASE : SHADE;
        if (slant == 2 && y > 3 && y < 12 && chance(i, 105) < 0.6) tone = GLINT;
        if (y >= FOOT - 1) tone = SHADE - (y == FOOT);
        strip.set(x + k, y, tone);
      }
  });
}

// Round stones side by side, with their shadow on the top.
void paint_kerb(const Strip& strip) {
  each_block(FACE_WIDTH, 5, 10, 107, [&](int i, int x, int width) {
    // Stones are 4 or 3 rows deep, followed by a dark row. Behind the shallower ones the last row
    // stays transparent, so that the top shows there.
    int high = KERB - 1 - (chance(i, 108) < 0.4), last = width - 2;
    for (int k = 0; k < width; ++k)
      for (int y = 0; y <= high; ++y) {
        bool corner = (k == 0 || k == last) && y == high - 1;
        bool gap = k > last || y == high || corner;
        bool shade = k == last || y == high - 1;
        strip.set(x + k, y, gap ? CRACK : shade ? SHADE : y == 0 ? GLINT : LIGHT);
      }
  });
}

// --- Details on the tops: few, so that creatures in front of them stand out ---

struct Spot {
  int x, y;
};
// Scatters marks with a minimum distance.
template <class Draw>
void scatter_marks(int apart, double density, int salt, Draw draw) {
  // At most one mark in each square of the grid. It moves by less than 0.7 of the side: with 9,
  // shifts of 0 to 6 leave at least 3 pixels to the start of the next square. `i` counts empty
  // squares too, so another density wouldn't move the marks.
  for (int y = 0, i = 0; y < TOP_SIDE; y += apart)
    for (int x = 0; x < TOP_SIDE; x += apart, ++i)
      if (chance(i, salt) < density)
        draw(i, Spot{x + int(apart * 0.7 * chance(i, salt + 1)),
                     y + int(apart * 0.7 * chance(i, salt + 2))});
}

void paint_blades(const Strip& top) {
  scatter_marks(9, 0.5, 113, [&](int i, Spot s) {
    int tone = chance(i, 116) < 0.5 ? GLINT : SHADE;
    for (int k = 0; k < 3; ++k) top.set(s.x + 2 * k, s.y - (k == 1), tone);
    top.set(s.x + 2, s.y, tone);
  });
}

// Cracks, lit on their nearer side, and some lie beside flat steps in the stone.
void paint_cracks(const Strip& top) {
  scatter_marks(16, 0.6, 117, [&](int i, Spot s) {
    int fall = chance(i, 121) < 0.5 ? 1 : -1, length = 5 + int(9 * chance(i, 122));
    for (int k = 0; k < length; ++k) {
      top.set(s.x + k, s.y, CRACK);
      top.set(s.x + k, s.y + 1, GLINT);
      // `s` is a copy, so the crack can wander by changing it. `fall` is fixed for each crack,
      // which therefore never turns back.
      if (chance(i * 9 + k, 120) < 0.4) s.y += fall;
    }
  });
  scatter_marks(11, 0.3, 124, [&](int i, Spot s) {
    top.set(s.x, s.y, GLINT);
    top.set(s.x + 1, s.y, i % 2 ? GLINT : LIGHT);
    top.set(s.x + 1, s.y + 1, SHADE);
    top.set(s.x + 2, s.y + 1, CRACK);
  });
}

void paint_slabs(const Strip& top, int wide, int high) {
  each_block(TOP_SIDE, high * 3 / 4, high * 5 / 4, 134, [&](int row, int from, int height) {
    each_block(TOP_SIDE, wide * 3 / 4, wide * 5 / 4, 135 + row, [&](int, int left, int width) {
      int aside = left + 7 * row;
      for (int x = 0; x < width; ++x) top.set(aside + x, from, SHADE);
      for (int y = 0; y < height; ++y) top.set(aside, from + y, SHADE);
      for (int x = 1; x < width; ++x) top.set(aside + x, from + 1, GLINT);
      for (int y = 1; y < height; ++y) top.set(aside + 1, from + y, GLINT);
    });
  });
}

void paint_boards(const Strip& top) {
  for (int y = 0; y < TOP_SIDE; ++y) {
    int board = y / 6, joint = int(TOP_SIDE * chance(board, 131));
    for (int x = 0; x < TOP_SIDE; ++x) {
      bool grain = y % 6 == 3 && chance(x / 7 + 9 * board, 132) > 0.7;
      top.set(x, y, y % 6 == 0 || x == joint || grain ? SHADE : BASE + int(2 * chance(board, 133)));
    }
  }
}

// Brightens the tops of walls until they are clearly lighter than the floor: darker ones would look
// like holes.
void stand_out(Rgba floor, Tops& tops, Ramp& ramp, Rgba& rim) {
  constexpr int MIN_CONTRAST = 30, MIN_DARK_CONTRAST = 34, MIN_RIM_CONTRAST = 58;
  int more = 0;
  // Tries an amount on the middle tone without changing it. The loop below raises `more` until
  // this passes, or up to 32: over a floor of 100 that doesn't count as dark, the tone must reach
  // 130.
  auto stands_out = [&] {
    int above = brightness(brighter(tops[1], more)) - brightness(floor);
    return above >= (brightness(floor) < DARK_FLOOR ? MIN_DARK_CONTRAST : MIN_CONTRAST);
  };
  // Much darker ones would turn garish on the way.
  if (brightness(tops[1]) <= brightness(floor) - MIN_CONTRAST)
    for (Rgba& tone : tops) tone = between(tone, floor, 0.6f);
  while (!stands_out() && more < 32) ++more;
  for (Rgba& tone : tops) tone = brighter(tone, more);
  for (size_t tone = SHADE; tone < ramp.size(); ++tone) ramp[tone] = brighter(ramp[tone], more);
  // The limit of 200 ends the loop over bright floors: at 160 the contrast alone would ask for 160
  // + 58 = 218.
  while (brightness(rim) < brightness(floor) + MIN_RIM_CONTRAST && brightness(rim) < 200)
    rim = lighter(rim, 1);
}

// The colours of the material; most biomes use those of their walls.
void choose_colours(const BiomePalette& c, Cliff cliff, CliffPictures& p, Ramp& ramp, Tops& tops) {
  constexpr Rgba WHITE{255, 255, 255, 255};
  ramp = {c.wall_edge, c.wall_face[1], between(c.wall_face[0], c.wall_top[2], 0.45f), c.wall_top[1],
          c.wall_light};
  tops = {c.wall_top[2], c.wall_top[0], c.wall_top[1]};
  if (brightness(c.floor[0]) < DARK_FLOOR)  // these are brightened later, and should stay pale
    for (Rgba& tone : tops) tone = between(tone, c.rock[0], 0.5f);
  p.outline = c.wall_edge;
  p.rim = c.wall_light;
  if (cliff == Cliff::turf) {
    ramp = {c.wall_edge, between(c.rock[0], c.wall_face[1], 0.6f),
            between(c.rock[0], c.wall_top[0], 0.4f), between(c.rock[1], c.wall_top[1], 0.35f),
            between(c.rock[2], c.wall_light, 0.4f)};
    for (Rgba& tone : tops) tone = between(between(tone, c.grass[1], 0.5f), c.grass[2], 0.2f);
    p.rim = between(c.wall_light, c.grass[2], 0.6f);
    // RaisedRocks::front reads the fringe colours only if `overhang` isn't 0, so materials without
    // one leave them unset.
    p.fringe = tops[2];
    p.fringe_dark = between(c.grass[0], c.wall_edge, 0.4f);
    p.overhang = 3;
  } else if (cliff == Cliff::ice) {
    for (Rgba& tone : tops) tone = between(tone, WHITE, 0.55f);
    p.fringe = p.rim = WHITE;
    p.fringe_dark = c.wall_top[1];
    p.overhang = 3;
  } else if (cliff == Cliff::hedge) {
    ramp[CRACK] = between(c.leaf[0], c.wall_edge, 0.7f);
    for (size_t i = 0; i < 4; ++i) ramp[i + 1] = between(c.leaf[i], c.wall_top[0], 0.35f);
    p.rim = ramp[GLINT];
  } else if (cliff == Cliff::cloud) {
    ramp = {c.wall_face[0], between(c.wall_face[0], c.wall_top[0], 0.4f),
            between(c.wall_face[0], c.wall_top[0], 0.75f), c.wall_top[0], WHITE};
    p.outline = c.wall_face[1];
  }
}

}  // namespace

// Colours must be final before `quiet` is mixed from them and before anything is painted, because
// the pictures store colours and not tones.
CliffPictures paint_cliff(const BiomePalette& c, Cliff cliff) {
  CliffPictures p;
  Ramp ramp;
  Tops tops;
  choose_colours(c, cliff, p, ramp, tops);
  stand_out(c.floor[0], tops, ramp, p.rim);
  p.tones = tops;
  // The tops have less contrast.
  Ramp quiet = {between(tops[0], ramp[SHADE], 0.55f), between(tops[0], ramp[SHADE], 0.3f), tops[1],
                tops[2], between(tops[2], p.rim, 0.3f)};

  p.kerb = Pixels(FACE_WIDTH, KERB);
  paint_kerb({p.kerb, ramp});
  p.face = Pixels(FACE_WIDTH, FACE_HEIGHT);
  p.top = Pixels(TOP_SIDE, TOP_SIDE);
  Strip face{p.face, ramp}, top{p.top, quiet};
  switch (cliff) {
    case Cliff::turf:
      paint_stones(face);
      paint_blades(top);
      break;
    case Cliff::stones:
      paint_stones(face);
      paint_cracks(top);
      break;
    case Cliff::columns:
      paint_columns(face);
      paint_cracks(top);
      break;
    case Cliff::strata:
      paint_strata(face);
      paint_cracks(top);
      break;
    case Cliff::crystals:
      paint_crystals(face, {c.wall_edge, c.leaf[0], c.leaf[0], c.leaf[1], c.leaf[3]});
      paint_cracks(top);
      break;
    // No painter for the top: it stays transparent, and RaisedRocks::top shows the mottled tones
    // instead.
    case Cliff::ice:
      paint_ice(face);
      break;
    case Cliff::hedge:
      fill(face, 0, CRACK);
      paint_tufts(face, 1, 12, 8, 4, 4.2, CRACK, 121);
      paint_tufts(top, 0, TOP_SIDE - 1, 8, 6, 4.6, SHADE, 123);
      break;
    case Cliff::cloud:
      fill(face, 0, SHADE);
      paint_tufts(face, 1, 11, 14, 6, 7, SHADE, 125);
      paint_tufts(top, 0, TOP_SIDE - 1, 26, 18, 15, BASE, 128);
      break;
    case Cliff::masonry:
      paint_masonry(face);
      paint_slabs(top, 18, 13);
      break;
    case Cliff::planks:
      paint_planks(face);
      paint_boards(top);
      break;
    // The braces are needed, because the next case label may not jump over the initialisation of
    // `amber`.
    case Cliff::comb: {
      Rgba amber = between(c.flowers[0], c.wall_top[0], 0.55f);
      paint_comb(face,
                 {c.wall_edge, c.wall_edge, amber, between(amber, c.flowers[0], 0.5f), amber});
      paint_cracks(top);
      break;
    }
    case Cliff::plates:
      paint_plates(face);
      paint_slabs(top, 32, 20);
      break;
  }
  return p;
}
