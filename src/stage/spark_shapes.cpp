// The smallest sprites, a few pixels each, because they appear in large numbers and must not hide
// creatures.

#include "stage/effect_shapes.h"

namespace {

using enum Flight;
using S = EffectShape;
using Grid = LetterGrid;

// Each string is one row of the grid and each letter one pixel, so the strings must agree with the
// size given in ROWS: five strings of four letters here, for 4, 5. The unnamed int is the frame
// number, which a sprite with a single frame has no use for.
void paint_ember(Grid& g, int) {
  g.draw({".l..", ".ll.", "lwwl", "mwwm", ".mm."});
}
void paint_glint(Grid& g, int) {
  g.draw({"..l..", "..w..", "lwwwl", "..w..", "..l.."});
}
void paint_dew(Grid& g, int) {
  g.draw({".l.", ".l.", "lwl", "mlm", ".m."});
}
void paint_froth(Grid& g, int) {
  g.draw({".ll.", "lw.l", "l..m", ".mm."});
}
void paint_leaflet(Grid& g, int) {
  g.draw({"..ll.", ".lwlm", "llmm.", ".m..."});
}
void paint_petal(Grid& g, int) {
  g.draw({".l.l.", "lwwwl", ".www.", "lwwwl", ".l.l."});
}
void paint_zag(Grid& g, int) {
  g.draw({"..ww", ".ww.", "lww.", ".lww", ".ll.", "ll.."});
}
void paint_snow(Grid& g, int) {
  g.draw({"w.w.w", ".www.", "wwlww", ".www.", "w.w.w"});
}
void paint_chip(Grid& g, int) {
  g.draw({"..l..", ".lwm.", "lwwmm", ".lmm.", "..m.."});
}
void paint_flare(Grid& g, int) {
  g.draw({"w...w", ".l.l.", "..w..", ".l.l.", "w...w"});
}
void paint_crumb(Grid& g, int) {
  g.draw({".ll.", "lwlm", "llmd", ".dd."});
}
void paint_plume(Grid& g, int) {
  g.draw({"...ll", ".lwwl", "lwwl.", "ml..."});
}
void paint_sickle(Grid& g, int) {
  g.draw({".wl..", "..wl.", "..wlm", "..wm.", ".mm.."});
}
void paint_pearl(Grid& g, int) {
  g.draw({".ll.", "lwwl", "lwlm", ".mm."});
}
void paint_wisp(Grid& g, int) {
  g.draw({"..l.", ".l..", ".ll.", "lwwl", "mwwm", ".mm."});
}
void paint_gash(Grid& g, int) {
  g.draw({"....w", "..ww.", ".wl..", "ml..."});
}
void paint_kiss(Grid& g, int) {
  g.draw({"ll.ll", "lwlll", "lllll", ".lll.", "..m.."});
}

// Each row gives the shape, the width and height of its grid, the number of frames, how it flies
// and its painter. Whoever redraws a sprite must change its size here too: zag has 4, 6 because it
// is six strings of four letters.
constexpr ShapeRow ROWS[] = {
    {S::ember, 4, 5, 1, upright, paint_ember},    {S::glint, 5, 5, 1, upright, paint_glint},
    {S::dew, 3, 5, 1, upright, paint_dew},        {S::froth, 4, 4, 1, upright, paint_froth},
    {S::leaflet, 5, 4, 1, ahead, paint_leaflet},  {S::petal, 5, 5, 1, spinning, paint_petal},
    {S::zag, 4, 6, 1, upright, paint_zag},        {S::snow, 5, 5, 1, spinning, paint_snow},
    {S::chip, 5, 5, 1, spinning, paint_chip},     {S::flare, 5, 5, 1, spinning, paint_flare},
    {S::crumb, 4, 4, 1, upright, paint_crumb},    {S::plume, 5, 4, 1, ahead, paint_plume},
    {S::sickle, 5, 5, 1, spinning, paint_sickle}, {S::pearl, 4, 4, 1, upright, paint_pearl},
    {S::wisp, 4, 6, 1, upright, paint_wisp},      {S::gash, 5, 4, 1, ahead, paint_gash},
    {S::kiss, 5, 5, 1, upright, paint_kiss},
};

}  // namespace

// The painters and their table are private to this place, so this span is the way to them. It only
// points at ROWS, which lives as long as the program.
const std::span<const ShapeRow> SPARK_SHAPES = ROWS;
