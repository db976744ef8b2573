/*
 * Keeps the drawings of all ground marks as rows of letters and paints them into the pixels of a
 * tile. `MarkColours` first turns a biome's palette into one colour per letter, mixed with the
 * floor's colour. `paint_mark` then looks up each letter there, except for those that shade the
 * ground already painted or depend on the kind of flower. Callers can ask `size_of` for a mark's
 * extent before placing it.
 */
#include "stage/marks.h"

#include <algorithm>
#include <string_view>

#include "content/enum_array.h"

namespace {

// One entry of the table. The mark is stored next to its rows only so that the order of the table
// can be checked while compiling.
struct Drawing {
  GroundMark mark;
  // Rows that a drawing doesn't use stay empty, and the first empty one marks its end. A drawing
  // therefore can't have an empty row in between; a blank line has to be written as dots.
  std::array<std::string_view, LARGEST_MARK.h> rows;
};

// d and l are darker and lighter than what is below. From dark to light, 1 to 3 are grass, 4 to 6
// stone, 7 and 8 bark, x to z leaves or crystals, u to w what the lakes hold. k is an outline. f is
// a flower's colour, p its shade, m its middle.
constexpr EnumArray<GroundMark, Drawing, int(GroundMark::grave) + 1> DRAWINGS = {{
    {GroundMark::none, {}},
    {GroundMark::tuft, {{"l....l..", ".l..l..l", ".ld.l.l.", "..dldld.", "...dd..."}}},
    {GroundMark::blades,
     {{"....3....", ".3..2..3.", ".2.32.32.", "..2122.2.", "3.212221.", ".2111111.", "..d111dd."}}},
    {GroundMark::clover,
     {{".ll..ll.", "ldllldl.", ".dl.dl..", "..ll.ll.", ".lddldd.", "..d..d.."}}},
    {GroundMark::flower,
     {{".f......", "fmf..f..", ".p..fmf.", ".1...p..", "21.2.1..", ".1..21.."}}},
    {GroundMark::mushroom,
     {{"..fff..", ".fmffp.", "ffffmfp", "pfmfpfp", "..ccc..", "..c66..", ".dcc6d."}}},
    {GroundMark::fern,
     {{".3...3...3.", "..2.32.32..", "3..22222..3", ".22.121.22.", "..2211122..", "...11111...",
       "....d1d...."}}},
    {GroundMark::leaves,
     {{"..8......", ".878..8..", "..7..877.", "8.....7..", "78..8....", "...877..."}}},
    {GroundMark::twig,
     {{".......8.", "8....87..", "787.87...", "..7877...", "....7887.", ".d.dd..7d"}}},
    {GroundMark::pebbles,
     {{".66......", "6554..66.", "55544.544", "d444d.d4d", "..d.65...", "....44d.."}}},
    {GroundMark::stone,
     {{"...6666....", "..665555...", ".66555554..", ".655555544.", "6555554444.", "5554444444d",
       ".dd44444dd."}}},
    {GroundMark::crack,
     {{"d..........", "ddl........", "..dd....d..", "..ldd..dd..", "....lddd...", "......ldd..",
       ".......l.dd"}}},
    {GroundMark::embers, {{"..d....", ".fpd...", "dpfd.d.", "..d.pf.", ".....d."}}},
    {GroundMark::dune,
     {{".....lllllllll....", "..llll.......lll..", "lll..ddddddd....ll", "..dddd.....dddd...",
       "dd............ddd."}}},
    {GroundMark::starfish,
     {{"...f...", "...f...", "fffffff", ".ffmfp.", "..fffp.", ".ff.pp.", ".f...p."}}},
    {GroundMark::coral,
     {{"f..f...f", "f..f.f.f", "ff.fff.p", ".f.f.fpp", ".ffffpp.", "..ffpp..", "...fp...",
       "..dppd.."}}},
    {GroundMark::bone, {{"cc.....cc.", "ccccccccc6", ".66666666.", ".6.....66.", "..ddddddd."}}},
    {GroundMark::shards,
     {{"...z.....", "...zy....", "...zy..z.", "z..zyx.zy", "zy.zyx.zy", "zyxzyxzyx", "xyxxyxxyx",
       ".dxxxxxdd"}}},
    {GroundMark::snowdrift,
     {{"....lllll....", "..llllllllll.", "lllllllllllll", ".lllddddllldd", "...ddddddd..."}}},
    {GroundMark::frost,
     {{"...l...", ".l.l.l.", "..lll..", "lllllll", "..lll..", ".l.l.l.", "...l..."}}},
    {GroundMark::wisp,
     {{"....llll.......", "..lllllll.lll..", ".lllllllllllll.", "lllllllllllllll",
       ".lllllddlllddl.", "...dddd..ddd..."}}},
    {GroundMark::feather,
     {{"......cc", "....cccc", "..ccccc.", ".cccc6..", ".cc66...", ".566....", "5......."}}},
    {GroundMark::petals,
     {{".ff.....", ".pf...f.", ".....ff.", "ff...p..", ".p..f...", "....pf.."}}},
    {GroundMark::rune,
     {{"....l....", "...l.l...", "..l...l..", ".l..l..l.", "l..l.l..l", ".l..l..l.", "..l...l..",
       "...l.l...", "....l...."}}},
    {GroundMark::wax,
     {{".lll.lll..", "lmmmldddl.", "lmmmldddl.", ".lll.lll..", "..lmmml...", "..lmmml...",
       "...lll...."}}},
    {GroundMark::bolts, {{"65......", "44..65..", "d...44..", "..65..d.", "..44.65.", "...d.44."}}},
    {GroundMark::grate,
     {{"lllllllllllll", "ldldldldldldl", "ldldldldldldl", "ldldldldldldl", "ldldldldldldl",
       "ddddddddddddd"}}},
    {GroundMark::puddle,
     {{"....ddddddd....", "..dduuuuuuudd..", ".duuuuuuuuuuud.", "duuuvvvuuuuuuud",
       "duuuuuuuuuwwuul", "duuuuuuuuuuuul.", ".luuuuuuuuuull.", "..lluuuuulll...",
       "....lllll......"}}},
    {GroundMark::bubbles,
     {{"..vvv....", ".v.ww.v..", ".v..w..vv", "..vvv.v.w", ".v....v.v", "vwv....v.", ".v......."}}},
    {GroundMark::lily,
     {{"..33333..", ".3222223.", "32222.11.", "3222.1122", "22222222.", ".1222221.", "..11111.."}}},
    {GroundMark::reeds,
     {{"....8....", ".8..8..3.", ".8.38..2.", ".83.2.32.", "..2.2.2..", "..21212..", "..12111..",
       "w.dd1dd.w"}}},
    {GroundMark::wave, {{"..vvvv......", "vvv..vvv....", "......vvvvv.", "...vv.....vv"}}},
    {GroundMark::floe,
     {{"...wwwww....", "..wwwwwwww..", ".wvvwvvvvvw.", "wvvvvvvvvvvw", "uvvvvvvvvvvu",
       ".uuvvvvvuuu.", "...uuuuuu..."}}},
    {GroundMark::slag,
     {{"...ddddd...", ".dddddddd..", "ddddddddddd", "lddddddddd.", ".lldddddll.", "...lllll..."}}},
    {GroundMark::moss,
     {{"..2.22....", ".22322.22.", "2232122212", ".21212212.", "2.12.121.1", "...1..1..."}}},
    {GroundMark::shrub,
     {{"....kkk..kk....", "..kkzzzkkzykk..", ".kzzzyyzzzyyyk.", "kzzyyyzzyyyxyyk",
       "kzyyxzzzyyxxyxk", "kyyxyzyyxyyyxxk", "kyxxyyyxxyxxxxk", ".kxxyxxxxxxxxk.",
       "..kkkkkkkkkkk.."}}},
    {GroundMark::boulder,
     {{"....kkkkkk....", "..kk666655kk..", ".k6666655554k.", "k666665555544k", "k666555555444k",
       "k665555554444k", "k555555444444k", ".k5544444444k.", "..kkkkkkkkkk.."}}},
    {GroundMark::stump,
     {{"..kkkkkkk..", ".kccccccck.", "kcc88888cck", "kc8cccc8cck", "kcc8888ccck", "k8cccccc87k",
       "k878787877k", ".k7878777k.", "..kkkkkkk.."}}},
    {GroundMark::spires,
     {{"......k......", ".....kzk.....", "..k..kzyk....", ".kzk.kzyk.k..", ".kzykkzyxkzk.",
       ".kzykzzyxkzyk", "kkzyxzzyxzzyk", "kzkyxzzyxzyxk", "kzyyxzzyxzyxk", "kkyxxyyxxyxxk",
       "..kkkkkkkkkk."}}},
    {GroundMark::grave,
     {{"..kkkkkk..", ".k666655k.", "k66666554k", "k66446554k", "k64444554k", "k66445554k",
       "k66445554k", "k66665554k", "k66655544k", "kkkkkkkkkk"}}},
}};
// Entries are looked up by the mark's number, so each has to stand at the place of its mark in the
// enum. The table's length comes from `grave`, so a mark added behind that one needs the length
// changed as well.
static_assert(in_order(DRAWINGS, &Drawing::mark));
// Only the first row is measured, as in `size_of`. The rows of a drawing should all have the same
// length, because mirroring goes by the length of each single row. The height needs no check: the
// array has no space for more than 11 rows.
static_assert(std::all_of(std::begin(DRAWINGS), std::end(DRAWINGS), [](const Drawing& drawing) {
  return drawing.rows[0].size() <= size_t(LARGEST_MARK.w);
}));

}  // namespace

// Mixing in the floor's colour ties the marks to the ground they lie on. The shares differ by
// material: leaves and crystals take on the most, liquids the least. There are no entries for d,
// l, f and p, which `paint_mark` handles itself, so a new letter needs either a colour here or a
// case there.
MarkColours::MarkColours(const BiomePalette& c) {
  auto set = [&](std::string_view names, const auto& tones, float into_floor) {
    // The position in `names` selects the tone: in "456", the 4 gets the first rock colour and the
    // 6 the third. Letters index the array by their character code, so they have to be below 128.
    for (size_t i = 0; i < names.size(); ++i)
      letters[size_t(names[i])] = between(tones[i], c.floor[0], into_floor);
  };
  set("123", c.grass, 0.25f);
  set("456", c.rock, 0.3f);
  set("78", c.trunk, 0.3f);
  set("xyz", std::array{c.leaf[0], c.leaf[1], c.leaf[3]}, 0.45f);
  set("uvw", std::array{c.liquid_deep, c.liquid, c.liquid_light}, 0.15f);
  for (size_t i = 0; i < flowers.size(); ++i) {
    flowers[i] = between(c.flowers[i], c.floor[0], 0.35f);
    // Starts from the flower colour that was mixed just before, not from the palette, so the order
    // of these two lines matters. The second mix uses another floor tone.
    petals[i] = between(flowers[i], c.floor[2], 0.35f);
  }
  letters['k'] = between(c.wall_edge, c.floor[0], 0.15f);
  // This colour and the next are fixed rather than taken from the palette, so bones and the
  // middles of flowers differ between biomes only by the floor mixed in.
  letters['c'] = between({0xf2, 0xe6, 0xcc, 255}, c.floor[0], 0.3f);
  letters['m'] = between({0xf0, 0xa8, 0x3c, 255}, c.floor[0], 0.15f);
}

// The width is that of the first row, the height the number of rows before the first empty one:
// `tuft` is 8 by 5, and `none` is 0 by 0.
MarkSize size_of(GroundMark mark) {
  const auto& rows = DRAWINGS[mark].rows;
  // When all 11 rows are used, as for `spires`, nothing is found and the end of the array gives
  // the right height.
  auto empty = std::find(rows.begin(), rows.end(), std::string_view());
  return {int(rows[0].size()), int(empty - rows.begin())};
}

// `x` and `y` are the mark's upper left corner relative to the tile, and may be negative. A mark
// across an edge can be completed by painting it for the neighbouring tile too, with its corner
// shifted by TILE_PIXELS and the same look.
void paint_mark(const TileSpot& spot, int x, int y, GroundMark mark, const MarkColours& colours,
                int look) {
  const auto& rows = DRAWINGS[mark].rows;
  // Looks 0 to 5 give the flower kinds 0, 0, 1, 1, 2, 2. A higher look would read past the three
  // colours, even for marks that are usually without flowers.
  size_t flower = size_t(look / 2);
  // Clips to the tile before any pixel is touched: at y = -3 painting starts with row 3, and at y
  // = TILE_PIXELS - 2 only rows 0 and 1 remain. Unused rows need no test here, since they are
  // empty and the inner loop ends at once.
  int last = std::min(int(rows.size()), TILE_PIXELS - y);
  for (int j = std::max(0, -y); j < last; ++j) {
    std::string_view row = rows[size_t(j)];
    int end = std::min(int(row.size()), TILE_PIXELS - x);
    for (int i = std::max(0, -x); i < end; ++i) {
      // Only the letter is mirrored, not the position. `i` is still the column on the tile, so the
      // clipping above holds for both directions: in a row of 8, column 0 shows letter 7.
      char letter = look % 2 ? row[row.size() - 1 - size_t(i)] : row[size_t(i)];
      if (letter == '.') continue;
      // A reference, because d and l change the colour that is already there. The ground has to be
      // painted first, and where two marks overlap, the shading adds up and the order of painting
      // shows.
      Rgba& pixel = spot.to.at(spot.x + x + i, spot.y + y + j);
      if (letter == 'd')
        pixel = darker(pixel, 13);
      else if (letter == 'l')
        pixel = lighter(brighter(pixel, 2), 1);
      else if (letter == 'f')
        pixel = colours.flowers[flower];
      else if (letter == 'p')
        pixel = colours.petals[flower];
      else
        pixel = colours.letters[size_t(letter)];
    }
  }
}
