// Sprites of the strongest attacks: spirits, beasts, and eruptions.

#include "stage/effect_shapes.h"

namespace {

using enum Flight;
using S = EffectShape;
using Grid = LetterGrid;

// Rows run from the top, one letter per pixel. The outline is made last, from what the grid holds
// by then, so pixels set after this call take no part in it.
void draw(Grid& g, std::initializer_list<std::string_view> rows) {
  g.draw(rows);
  g.outline();
}

// --- Spirits and beasts

void paint_ghost(Grid& g, int f) {
  draw(g, {"...............", ".....lllll.....", "...lwwwllllm...", "..lwwlllllllm..",
           "..lwllllllllmm.", ".lwloollloolmm.", ".lwloollloolmm.", ".lllooww.oolmm.",
           ".llllllllllmmm.", ".llllooooolmmd.", ".lllllooollmmd.", ".llllllllmmmmd.",
           ".lllllllmmmmdd."});
  // Both frames share the body in rows 0 to 12, and only the hem moves. Thirteen empty strings
  // skip the body, so that the hem lands in rows 13 to 15; a row added to the body needs another
  // one in both lists. The list type is spelt out because a braced list cannot be an operand of
  // `?:`.
  draw(g, f ? std::initializer_list<std::string_view>{"", "", "", "", "", "", "", "", "", "", "",
                                                      "", "", ".ll.lllmm.mmd..", ".l...lm...dd...",
                                                      "......m........"}
            : std::initializer_list<std::string_view>{"", "", "", "", "", "", "", "", "", "", "",
                                                      "", "", ".lll.lmmm.mdd..", "..ll..mm...dd..",
                                                      "...l........d.."});
}

// Drawn in profile, looking right like the ram, the other `ahead` shape. The empty letters in row
// 10 are the open mouth between two rows of teeth.
void paint_dragon(Grid& g, int) {
  draw(g,
       {"...................", "..ll...............", "...lll.............", "....llll.lmm.......",
        ".ll...lllllllmm....", "..lll.mllllllllmm..", "...llmmllwwlllllllm", "..mmmmmlloollllllwl",
        ".ddmmmmmllllllllllm", "..dmmmmmmlwmwlwmwm.", ".ddmmmmmmm.........", "..ddmmmmmmwmwmwm...",
        "....ddmmmmmmmmmm...", "......dddddddd.....", "..................."});
}

void paint_ram(Grid& g, int) {
  draw(g,
       {"...................", ".....wwwww.........", "...wwwwwwww........", "..wwwodddoww.......",
        "..wwodoooowwmmm....", ".lwwodowwowwmllmm..", ".lwwodowwowmmooolm.", ".mlwwodddowmmwollll",
        ".mllwwwwwwmmlllllll", ".ddmllwwwmmmllllloo", "..ddmmmmmmmmmlllll.", "....ddmmmmmmmmooo..",
        "......ddddddddd....", "..................."});
}

// One empty pixel is kept on all four sides, so the egg itself is 9 by 10 in a grid of 11 by 12.
void paint_egg(Grid& g, int) {
  draw(g,
       {"...........", "....lll....", "...lwwll...", "..lwwllll..", "..lwlllll..", ".lwlllllmm.",
        ".lmllmllmm.", ".mlmmlmmlm.", ".lllllmmmm.", "..lllmmmd..", "...mmmdd...", "..........."});
}

// --- From the ground

void paint_bloom(Grid& g, int) {
  draw(g, {".................", "......llll.......", "..lll.lwwl.lll...", ".lwwllwllllwwll..",
           ".lwllmlllmllllm..", "..llmmmwwmmmlmm..", "...lmmwwwwwmmm...", ".lllmwwllwwmlll..",
           "lwwllmwwwwmllwwl.", "lwllmmmwwmmmlllm.", ".lllmmllllmmmlm..", "..mm.lwwllm.mm...",
           ".....lwlllm......", "......mllm..ll...", ".ll....dd..llm...", ".mlll..dd.llm....",
           "..mmll.dllmm.....", "....mmddmm.......", ".......dd........"});
}

void paint_spire(Grid& g, int) {
  draw(g, {"...............", ".......w.......", "......wlm......", "......wlm......",
           ".....wllmm.....", ".....wllmm.....", ".....wlllmd....", "....wllllmd....",
           "..l.wlllmmd....", ".wl.wlllmmdd...", ".wlmwllllmmd...", ".wlmwllllmmd.l.",
           ".wlmwllllmmdwl.", "wllmwllllmmdwlm", "wllmdllllmmdwlm", "wllmmdlllmmdwlm",
           "wlllmdllmmddwlm", "wlllmdllmmdwllm", "dlllmmdlmmdwlmm", "ddlmmmdlmdwllmd",
           ".ddmmddddddmmd."});
}

// Five thorns grow from one base, with their tips at staggered heights: rows 1, 4, 5, 9 and 11.
void paint_thorns(Grid& g, int) {
  draw(
      g,
      {"...................", "..........w........", ".........wl........", ".........wl........",
       "...w.....wlm.......", "...wl....wlm....w..", "...wl...wllm...wl..", "...wlm..wllm...wl..",
       "....lm..wllmm.wlm..", "w...llm.wllmm.wlm..", "wl..llm.wllmmwllm..", ".lm.wlmmwllmmwlm..w",
       ".llm.lldwllmmdlm.wl", "..lmdlldllmmddmmwlm", "..dmmdlldlmmdmmdlmd", "...ddddddddddddddd."});
}

void paint_root(Grid& g, int f) {
  draw(g, {"...............", "..ll...........", ".lmml....lll...", ".m..lm..lmmml..",
           "....lm.lm...m..", "....lm.lm......", "...lmd.lmd.....", "..lmd...lmd....",
           "..lmd....lm..l.", "..lmmd...lm.lm.", "...lmmd.lmd.lm.", "....lmd.lmd.lmd",
           ".l..lmdlmd..lmd", ".lm.lmdlmd.lmd.", ".lmdlmlmmdlmd..", "..lmmllmmdlmd..",
           "...dmmmmmmdd...", "....ddddddd...."});
  // The second frame differs by one pixel, at a place that is empty in the drawing. It comes after
  // the outline and so replaces whatever that left there.
  if (f) g.set(3, 3, 'l');
}

// The frames are two complete drawings, but rows 12 to 18, the mound, are equal letter for letter,
// so that only the water above moves. A change to the mound has to be made in both.
void paint_geyser(Grid& g, int f) {
  if (f)
    draw(g, {"......l........", "..l.....l......", ".....lwl...l...", "....lwwwl......",
             "...lwwwwll.....", "....lwwwwl.....", "....lwwwwl.....", "....lwwwll.....",
             ".....wwwl......", "....lwwwl......", "....lwwwwl.....", "....lwwwwl.....",
             "...dmlwwlmd....", "...dmmllmmdd...", "..dddmmmmddd...", "..doddmmddood..",
             ".dooddddddoood.", ".ddooodddoooddd", "ddddooooooddddd"});
  else
    draw(g, {"...l.....l.....", "......l........", "....l.wl..l....", ".....lwwl......",
             "....lwwwl......", "...llwwwwl.....", "....lwwwwl.....", ".....wwwwl.....",
             "....lwwwl......", "....lwwwl......", "....lwwwl......", "...llwwwwl.....",
             "...dmlwwlmd....", "...dmmllmmdd...", "..dddmmmmddd...", "..doddmmddood..",
             ".dooddddddoood.", ".ddooodddoooddd", "ddddooooooddddd"});
}

void paint_crystal(Grid& g, int) {
  draw(g, {"...........", ".....w.....", "....wll....", "...wwllm...", "...wwllmm..", "..wwwllmm..",
           "..wwlllmm..", "..wwlllmmd.", "..wlwllmmd.", "..wllllmmd.", "..wllwlmmd.", "..wllllmmd.",
           "..wllllmmd.", "w.wlllwmmd.", "wlwllllmmdm", "wlmlllmmddm", "llmlllmmdmm", ".lmmlmmddd.",
           "..ddddddd.."});
}

void paint_rod(Grid& g, int f) {
  draw(g, {".........", "...lll...", "..lwwll..", "..lwwlm..", "..lllmm..", "...mmm...",
           "...wmd...", "..lllmd..", "...wmd...", "..lllmd..", "...wmd...", "..lllmd..",
           "...wmd...", "...wmd...", "...wmd...", "...wmd...", "..llmmd..", ".lllmmdd."});
  // Three single pixels, set after draw() and therefore not outlined. The commas keep them in one
  // statement, all under the `if`.
  if (f) g.set(1, 1, 'w'), g.set(7, 3, 'w'), g.set(4, 0, 'w');
}

// A sword pointing down.
void paint_sword(Grid& g, int) {
  // Rows 8 to 16 of the blade are identical, so its length can change by adding or removing such
  // rows, along with the height of 20 in ROWS.
  draw(g, {".............", ".....lwm.....", ".....mlm.....", "......m......", "......m......",
           "..l...m...m..", ".lwllllllmmm.", "..m..wlm..d..", ".....wlm.....", ".....wlm.....",
           ".....wlm.....", ".....wlm.....", ".....wlm.....", ".....wlm.....", ".....wlm.....",
           ".....wlm.....", ".....wlm.....", "......l......", "......w......", "............."});
}

// Name, width, height, number of frames, flight and painter. Width and height have to match the
// drawing, as 11 letters by 12 rows do for the egg. The four painters that read `f` have 2 frames;
// the others leave it unnamed and have 1.
constexpr ShapeRow ROWS[] = {
    {S::ghost, 15, 16, 2, upright, paint_ghost},   {S::dragon, 19, 15, 1, ahead, paint_dragon},
    {S::ram, 19, 14, 1, ahead, paint_ram},         {S::egg, 11, 12, 1, upright, paint_egg},
    {S::bloom, 17, 19, 1, upright, paint_bloom},   {S::spire, 15, 21, 1, upright, paint_spire},
    {S::thorns, 19, 16, 1, upright, paint_thorns}, {S::root, 15, 18, 2, upright, paint_root},
    {S::geyser, 15, 19, 2, upright, paint_geyser}, {S::crystal, 11, 19, 1, upright, paint_crystal},
    {S::rod, 9, 18, 2, upright, paint_rod},        {S::sword, 13, 20, 1, upright, paint_sword},
};

}  // namespace

// The span owns nothing, but ROWS has static storage, so the view stays valid, and its length
// follows from the array.
const std::span<const ShapeRow> GREAT_SHAPES = ROWS;
