#include "stage/marks.h"

#include <string_view>

namespace {

struct Drawing {
  std::array<std::string_view, 7> rows;
};

// d and l are darker and lighter than what is below. g, G and H are grass from dark to light, r, R
// and S stone, t and T bark, c, C and D leaves or crystals, q, Q and O what the lakes hold; f is a
// flower's colour, F its shade, m its middle. They stand in the order of the marks.
constexpr Drawing DRAWINGS[] = {
    {},
    // tuft
    {{"l...l", ".l.l.", ".dld.", "..d.."}},
    // blades
    {{"...H...", ".G.G.H.", ".gGgG..", "g.ggg.g", ".dgggd."}},
    // clover
    {{".l..l..", "lld.ll.", ".d.l.d.", "..lld..", "...d..."}},
    // flower
    {{".f.", "fmf", ".f.", ".g.", "gg."}},
    // daisies
    {{"f.....", "g...f.", "....g.", ".f....", ".g..."}},
    // mushroom
    {{".ff..", "fmfF.", "FfFF.", ".SR..", ".SRd."}},
    // fern
    {{"G..H..G", ".G.G.G.", "gGgGgGg", "..gGg..", ".g.g.g.", "...g..."}},
    // leaves
    {{"T.....", "tT..T.", "...Tt.", ".T....", ".tT..."}},
    // twig
    {{".....T", "T..Tt.", ".tTt..", "...tT.", "....d."}},
    // pebbles
    {{".SR...", "SRRr..", "drrd.S", "....Rr", ".....d"}},
    // stone
    {{"..SSS...", ".SRRRRr.", "SRRRRrrr", "RRRrrrrd", ".drrrdd."}},
    // crack
    {{"d.......", ".dd.....", ".l.dd..d", "....ldd.", "......dl", "......d."}},
    // ember
    {{"d.......", ".Od.....", "..QO.d..", "...dQOd.", ".....dQ.", "......d."}},
    // ripple
    {{"...llll.....", "lll....lll..", "..dddd....ll", "dd....ddd..."}},
    // dune
    {{"....lllllll...", "..ll.......ll.", "ll..ddddddd..l", ".ddd.......dd."}},
    // shell
    {{".fff.", "fFfFf", "fFfFf", ".fFf.", ".dfd."}},
    // starfish
    {{"..f..", "..f..", "fffFF", ".fFf.", "f...F"}},
    // coral
    {{"f..f..", "f.ff.f", "fff..f", ".fFfF.", "..FF..", "..FF.."}},
    // bone
    {{"S....S.", "SSSSSSS", "R....R.", "d.....d"}},
    // shards
    {{"..D....", "..DC...", "..DC.D.", "D.DC.DC", "DCDcCDc", "cccccdc"}},
    // snow
    {{"...llll...", ".llllllll.", "llllllllll", ".d.dddd.d."}},
    // frost
    {{"..l..", "l.l.l", ".lll.", "l.l.l", "..l.."}},
    // wisp
    {{"..lll.......", ".l...l.lll..", ".l.l..l...l.", "..l.llllll.l", "dd.dddddddd."}},
    // feather
    {{"....SS", "..SSS.", ".SSR..", ".RR...", "r....."}},
    // petals
    {{"f....f", ".F....", "...f..", "f..F..", "....f."}},
    // rune
    {{"..lll..", ".l...l.", "l..l..l", "l.lll.l", "l..l..l", ".l...l.", "..lll.."}},
    // wax
    {{".lll...", "l...lll", "l...l..", "l...l..", ".lll...", "..d...."}},
    // bolts
    {{"SR....", "rd..SR", "....rd", ".SR...", ".rd..."}},
    // grate
    {{"llllllllll", "ldldldldld", "ldldldldld", "ldldldldld", "dddddddddd"}},
    // cable
    {{"..rrrr.......", "rrd..drr....r", "d.......rrrrd", "........dddd."}},
    // puddle
    {{"....dddddd..", "..ddqqqqqqd.", ".dqqqqqqqqqd", "dqqQQqqqqqq.", "dqqqqqOOqql.",
      ".lqqqqqqll..", "..llllll...."}},
    // bubbles
    {{".QQ....", "QO.Q...", "Q..Q.Q.", ".QQ.QOQ", ".....Q."}},
    // lily
    {{"..GGG..", ".GGHGGG", "GGHG.gg", ".ggGGgg", "..ggg.."}},
    // wave
    {{"..QQQQ...", "QQ....QQ.", ".....QQQQ"}},
    // floe
    {{"..OOOO...", ".OQQQQQO.", "OQQQQQQQO", ".qQQQQQq.", "..qqqqq.."}},
    // slag
    {{"..dddd...", ".ddddddd.", "ddddddddd", "lddddddd.", ".lllddll."}},
    // moss
    {{"..G.GG..", ".GgGgGG.", "GgGggGgG", ".gG.gg.g"}},
};
static_assert(std::size(DRAWINGS) == size_t(Mark::moss) + 1);

}  // namespace

MarkColours::MarkColours(const BiomePalette& c) {
  auto set = [&](std::string_view names, const auto& tones, float into_floor) {
    for (size_t i = 0; i < names.size(); ++i)
      letters[size_t(names[i])] = between(tones[i], c.floor[0], into_floor);
  };
  set("gGH", c.grass, 0.25f);
  set("rRS", c.rock, 0.25f);
  set("tT", c.trunk, 0.3f);
  set("cCD", std::array{c.leaf[0], c.leaf[1], c.leaf[3]}, 0.3f);
  set("qQO", std::array{c.liquid_deep, c.liquid, c.liquid_light}, 0.15f);
  for (size_t i = 0; i < flowers.size(); ++i) {
    flowers[i] = between(c.flowers[i], c.floor[0], 0.12f);
    petals[i] = between(flowers[i], c.floor[2], 0.35f);
  }
  letters['m'] = between({0xf0, 0xa8, 0x3c, 255}, c.floor[0], 0.15f);
}

void paint_mark(const TileSpot& spot, int x, int y, Mark mark, const MarkColours& colours,
                size_t kind) {
  const auto& rows = DRAWINGS[size_t(mark)].rows;
  int last = std::min(int(rows.size()), TILE_PIXELS - y);
  for (int j = std::max(0, -y); j < last; ++j) {
    int end = std::min(int(rows[size_t(j)].size()), TILE_PIXELS - x);
    for (int i = std::max(0, -x); i < end; ++i) {
      char letter = rows[size_t(j)][size_t(i)];
      if (letter == '.') continue;
      Rgba& pixel = spot.to.at(spot.x + x + i, spot.y + y + j);
      if (letter == 'd')
        pixel = darker(pixel, 13);
      else if (letter == 'l')
        pixel = lighter(pixel, 2);
      else if (letter == 'f')
        pixel = colours.flowers[kind];
      else if (letter == 'F')
        pixel = colours.petals[kind];
      else
        pixel = colours.letters[size_t(letter)];
    }
  }
}
