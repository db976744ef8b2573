/*
 * Connects the name of each drawing operation in a recipe with the function that paints it and
 * with the way its part is laid on the picture by default.
 */
#include "things/ops.h"

namespace {

// An empty second entry means no edge, laid over everything, without a shadow. The 1 of bramble
// and leaf is a shadow: the pixel below their dark line gets one tone darker.
const std::map<std::string, Op> OPS = {
    {"put", {put_drawing, {Edge::dark}}},
    {"word", {write_word, {Edge::dark}}},
    {"dots", {paint_dots, {}}},
    {"bar", {paint_bar, {}}},
    {"panel", {paint_panel, {Edge::dark}}},
    {"oval", {paint_oval, {}}},
    {"ball", {paint_ball, {Edge::dark}}},
    {"boards", {paint_boards, {Edge::dark}}},
    {"area", {paint_area, {}}},
    {"rim", {paint_rim, {}}},
    {"seed", {paint_seed, {Edge::dark}}},
    {"capsule", {paint_capsule, {}}},
    {"dial", {paint_dial, {}}},
    {"coin", {paint_coin, {}}},
    {"disc", {paint_disc, {}}},
    {"folds", {paint_folds, {}}},
    {"gild", {gild, {}}},
    {"press", {press, {}}},
    {"sky", {paint_sky, {}}},
    {"rays", {paint_rays, {}}},
    {"rock", {paint_rock, {Edge::dark}}},
    {"rocks", {paint_rocks, {Edge::dark}}},
    {"spire", {paint_spire, {Edge::dark}}},
    {"crystal", {paint_crystal, {Edge::dark}}},
    {"slabs", {paint_slabs, {}}},
    {"box", {paint_box, {Edge::dark}}},
    {"plate", {paint_plate, {Edge::dark}}},
    {"tank", {paint_tank, {Edge::dark}}},
    {"tiles", {paint_tiles, {}}},
    {"bramble", {paint_bramble, {Edge::dark, Where::over, 1}}},
    {"leaf", {paint_leaf, {Edge::dark, Where::over, 1}}},
};

}  // namespace

// Gives null for an unknown name, so callers must check. The table never changes, so the pointer
// stays valid while the program runs.
const Op* find_op(const std::string& name) {
  auto found = OPS.find(name);
  return found == OPS.end() ? nullptr : &found->second;
}
