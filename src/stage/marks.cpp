#include "stage/marks.h"

#include <string_view>

namespace {

struct Drawing {
  std::array<std::string_view, 7> rows;
};

// d and l are darker and lighter than what is below. From dark to light, 1 to 3 are grass, 4 to 6
// stone, 7 and 8 bark, x to z leaves or crystals, u to w what the lakes hold. f is a flower's
// colour, p its shade, m its middle. They stand in the order of the marks.
constexpr Drawing DRAWINGS[] = {
    {},
    // tuft
    {{"l...l", ".l.l.", ".dld.", "..d.."}},
    // blades
    {{"...3...", ".2.2.3.", ".1212..", "1.111.1", ".d111d."}},
    // clover
    {{".l..l..", "lld.ll.", ".d.l.d.", "..lld..", "...d..."}},
    // flower
    {{".f.", "fmf", ".f.", ".1.", "11."}},
    // mushroom
    {{".ff..", "fmfp.", "pfpp.", ".cc..", ".c6d."}},
    // fern
    {{"2..3..2", ".2.2.2.", "1212121", "..121..", ".1.1.1.", "...1..."}},
    // leaves
    {{"8.....", "78..8.", "...87.", ".8....", ".78..."}},
    // twig
    {{".....8", "8..87.", ".787..", "...78.", "....d."}},
    // pebbles
    {{".65...", "6554..", "d44d.6", "....54", ".....d"}},
    // stone
    {{"..666...", ".655554.", "65555444", "5554444d", ".d444dd."}},
    // crack
    {{"d.......", ".dd.....", ".l.dd..d", "....ldd.", "......dl", "......d."}},
    // ripple
    {{"...llll.....", "lll....lll..", "..dddd....ll", "dd....ddd..."}},
    // dune
    {{"....lllllll...", "..ll.......ll.", "ll..ddddddd..l", ".ddd.......dd."}},
    // starfish
    {{"..f..", "..f..", "fffpp", ".fpf.", "f...p"}},
    // coral
    {{"f..f..", "f.ff.f", "fff..f", ".fpfp.", "..pp..", "..pp.."}},
    // bone
    {{"c....c.", "ccccccc", "6....6.", "d.....d"}},
    // shards
    {{"..z....", "..zy...", "..zy.z.", "z.zy.zy", "zyzxyzx", "xxxxxdx"}},
    // snow
    {{"...llll...", ".llllllll.", "llllllllll", "..dddddd.."}},
    // frost
    {{"..l..", "l.l.l", ".lll.", "l.l.l", "..l.."}},
    // wisp
    {{"..lll.......", ".l...l.lll..", ".l.l..l...l.", "..l.llllll.l", "...ddddddd.."}},
    // feather
    {{"....cc", "..ccc.", ".cc6..", ".66...", "5....."}},
    // petals
    {{"f....f", ".p....", "...f..", "f..p..", "....f."}},
    // rune
    {{"..lll..", ".l...l.", "l..l..l", "l.lll.l", "l..l..l", ".l...l.", "..lll.."}},
    // wax
    {{".ll.ll.", "lmmlddl", "lmmlddl", ".ll.ll.", "..lddl.", "..lddl.", "...ll.."}},
    // bolts
    {{"65....", "4d..65", "....4d", ".65...", ".4d..."}},
    // grate
    {{"llllllllll", "ldldldldld", "ldldldldld", "ldldldldld", "dddddddddd"}},
    // cable
    {{"..4444.......", "44d..d44....4", "d.......4444d", "........dddd."}},
    // puddle
    {{"....dddddd..", "..dduuuuuud.", ".duuuuuuuuud", "duuvvuuuuuu.", "duuuuuwwuul.",
      ".luuuuuull..", "..llllll...."}},
    // bubbles
    {{".vv....", "vw.v...", "v..v.v.", ".vv.vwv", ".....v."}},
    // lily
    {{"..222..", ".223222", "2232.11", ".112211", "..111.."}},
    // reeds
    {{"...8...", "...8.3.", ".8.2.2.", ".2.1.2.", ".2.11..", "..111..", "w.ddd.w"}},
    // wave
    {{"..vvvv...", "vv....vv.", ".....vvvv"}},
    // floe
    {{"..wwww...", ".wvvvvvw.", "wvvvvvvvw", ".uvvvvvu.", "..uuuuu.."}},
    // slag
    {{"..dddd...", ".ddddddd.", "ddddddddd", "lddddddd.", ".lllddll."}},
    // moss
    {{"..2.22..", ".212122.", "21211212", ".12.11.1"}},
};
static_assert(std::size(DRAWINGS) == size_t(Mark::moss) + 1);

}  // namespace

MarkColours::MarkColours(const BiomePalette& c) {
  auto set = [&](std::string_view names, const auto& tones, float into_floor) {
    for (size_t i = 0; i < names.size(); ++i)
      letters[size_t(names[i])] = between(tones[i], c.floor[0], into_floor);
  };
  set("123", c.grass, 0.25f);
  set("456", c.rock, 0.25f);
  set("78", c.trunk, 0.3f);
  set("xyz", std::array{c.leaf[0], c.leaf[1], c.leaf[3]}, 0.45f);
  set("uvw", std::array{c.liquid_deep, c.liquid, c.liquid_light}, 0.15f);
  for (size_t i = 0; i < flowers.size(); ++i) {
    flowers[i] = between(c.flowers[i], c.floor[0], 0.2f);
    petals[i] = between(flowers[i], c.floor[2], 0.35f);
  }
  letters['c'] = between({0xf2, 0xe6, 0xcc, 255}, c.floor[0], 0.3f);
  letters['m'] = between({0xf0, 0xa8, 0x3c, 255}, c.floor[0], 0.15f);
}

void paint_mark(const TileSpot& spot, int x, int y, Mark mark, const MarkColours& colours,
                int look) {
  const auto& rows = DRAWINGS[size_t(mark)].rows;
  size_t flower = size_t(look / 2);
  int last = std::min(int(rows.size()), TILE_PIXELS - y);
  for (int j = std::max(0, -y); j < last; ++j) {
    std::string_view row = rows[size_t(j)];
    int end = std::min(int(row.size()), TILE_PIXELS - x);
    for (int i = std::max(0, -x); i < end; ++i) {
      char letter = look % 2 ? row[row.size() - 1 - size_t(i)] : row[size_t(i)];
      if (letter == '.') continue;
      Rgba& pixel = spot.to.at(spot.x + x + i, spot.y + y + j);
      if (letter == 'd')
        pixel = darker(pixel, 13);
      else if (letter == 'l')
        pixel = lighter(pixel, 2);
      else if (letter == 'f')
        pixel = colours.flowers[flower];
      else if (letter == 'p')
        pixel = colours.petals[flower];
      else
        pixel = colours.letters[size_t(letter)];
    }
  }
}
