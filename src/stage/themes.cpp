/*
 * Keeps the looks of the places in constant tables and turns them into one list of Biomes that is
 * read by number. Three hand-painted rows carry nearly all their colours outright; the theme rows
 * carry a few base colours, and make_palette works out a palette from them. A biome's number is
 * its place in the two tables laid end to end, so the hand-painted ones are 0 to 2 and the themes
 * begin at 3; biome_of and theme_of convert between that number and a theme. The list is built
 * when a biome is first asked for and does not change afterwards.
 */
#include "stage/themes.h"

#include <vector>

namespace {

// clang-format off
constexpr Theme THEMES[] = {
    // key, name, liquid, trees, thicket, cliff, pools, pillars, weather, tree, rock, grass, clearing,
    //  floor, wall, liquid, foam, leaf, trunk, grass, rock, flowers
    {"normal", "Pradera Eterna", Liquid::water, TreeStyle::leafy, Thicket::grass, Cliff::turf, 0, 0.035, Weather::none, 0.025, 0, 0.05, 0,
     {0x6f8a4f, 0x8a7f6a, 0x4f8fd0, 0, 0x5aa04a, 0x6b4a2a, 0x5a9a40, 0x8a8a8a, {0xf4d65c, 0xffffff, 0xf39ac0}}},
    {"fire", "Volcán Ígneo", Liquid::lava, TreeStyle::dead, Thicket::thorns, Cliff::columns, 0.31, 0.03, Weather::sun, 0.01, 0, 0, 0,
     {0x5b3a2e, 0x3a2826, 0xe45a1f, 0xffd46a, 0x5e4a3c, 0x3a2e27, 0x94693a, 0x6a605b, {0xff8d3d, 0xffc45e, 0xe06a4a}}},
    {"water", "Gruta Marina", Liquid::water, TreeStyle::crystal, Thicket::kelp, Cliff::strata, 0.33, 0.02, Weather::rain, 0.015, 0, 0, 0,
     {0x3c6a80, 0x2a4660, 0x2f86d6, 0xbfeaff, 0x5fd0e8, 0x2a4a78, 0x3f8a9a, 0x5d7a90, {0xff9ec4, 0x7ef0d0, 0xffffff}}},
    {"grass", "Selva Esmeralda", Liquid::swamp, TreeStyle::leafy, Thicket::grass, Cliff::hedge, 0.22, 0, Weather::none, 0.05, 0, 0.12, 0,
     {0x3a7a32, 0x4a6a36, 0x4f6b2a, 0x9ac25a, 0x3f9a3a, 0x5b3b22, 0x4caa3f, 0x6a7a5a, {0xf4d65c, 0xff8ad8, 0xffffff}}},
    {"electric", "Central Voltio", Liquid::spark, TreeStyle::crystal, Thicket::wires, Cliff::plates, 0.28, 0.04, Weather::rain, 0.01, 0, 0, 0,
     {0x4a4840, 0x3a3a48, 0xe8c020, 0xfff6c0, 0xffd23f, 0x5a5030, 0x8a8a40, 0x70707a, {0xffe14d, 0xffffff, 0x7fd0ff}}},
    {"ice", "Glaciar Eterno", Liquid::ice, TreeStyle::crystal, Thicket::crystals, Cliff::ice, 0.36, 0.02, Weather::snow, 0.02, 0, 0, 0,
     {0xb8cfe0, 0x7f9fc0, 0x9fd8f0, 0xffffff, 0xbfe8ff, 0x6f8fb0, 0x9fc0d8, 0x8fa8c0, {0xffffff, 0x9fe0ff, 0xd8f1ff}}},
    {"fighting", "Dojo Ancestral", Liquid::water, TreeStyle::leafy, Thicket::grass, Cliff::planks, 0, 0.075, Weather::none, 0.008, 0, 0, 0,
     {0x8a6a46, 0x5e4232, 0x4f8fd0, 0, 0x4f8a3a, 0x5b3b22, 0x6a8a40, 0x8a7a6a, {0xff5f6d, 0xf4d65c, 0xffffff}}},
    {"poison", "Ciénaga Tóxica", Liquid::poison, TreeStyle::dead, Thicket::thorns, Cliff::stones, 0.31, 0.015, Weather::none, 0.02, 0, 0, 0,
     {0x46384f, 0x33263f, 0x9a4fc0, 0xe0a6ff, 0x5a4a6a, 0x3a2f45, 0x6a5a8a, 0x5a4f6a, {0xc86bdc, 0x8bd94a, 0xe0a6ff}}},
    {"ground", "Desierto Rojo", Liquid::swamp, TreeStyle::dead, Thicket::grass, Cliff::strata, 0.25, 0.04, Weather::sand, 0.01, 0.015, 0, 0,
     {0xb08a52, 0x8a5e34, 0x9a7a48, 0xd6b98a, 0x8a6a40, 0x6a4a2a, 0xb0904a, 0x9a7a5a, {0xe06a4a, 0xf4d65c, 0xffffff}}},
    {"flying", "Pico Celeste", Liquid::water, TreeStyle::leafy, Thicket::grass, Cliff::cloud, 0, 0.02, Weather::none, 0.025, 0, 0, 0,
     {0x9fb8d8, 0xdfe8f4, 0x7fb8ff, 0, 0xe8f2ff, 0x9aa8c0, 0xb8d0e8, 0xc0ccdc, {0xffffff, 0xffe14d, 0xbfe0ff}}},
    {"psychic", "Templo Mental", Liquid::water, TreeStyle::crystal, Thicket::crystals, Cliff::masonry, 0, 0.045, Weather::none, 0.02, 0, 0, 0,
     {0x5e4470, 0x3e2a55, 0x8a5ad0, 0, 0xff8ad8, 0x5a3a7a, 0x8a5a9a, 0x7a6a8a, {0xff8ad8, 0xc9a6ff, 0xffffff}}},
    {"bug", "Bosque Colmena", Liquid::swamp, TreeStyle::leafy, Thicket::grass, Cliff::comb, 0.2, 0, Weather::none, 0.04, 0, 0.12, 0,
     {0x5a6a2a, 0x5e4a26, 0x6a7a2a, 0xc4d65a, 0x8aaa30, 0x5b3b22, 0x8aaa30, 0x7a7a5a, {0xf4d65c, 0xffffff, 0xc4d65a}}},
    {"rock", "Cantera Antigua", Liquid::water, TreeStyle::dead, Thicket::thorns, Cliff::stones, 0, 0.08, Weather::sand, 0, 0.03, 0, 0,
     {0x7a6a58, 0x55473a, 0x4f8fd0, 0, 0x6a5a4a, 0x4a3e32, 0x8a7a5a, 0x8a7a6a, {0xc9b28a, 0xffffff, 0xa89070}}},
    {"ghost", "Cementerio Sombrío", Liquid::water, TreeStyle::dead, Thicket::bones, Cliff::masonry, 0, 0.03, Weather::fog, 0.03, 0, 0, 0,
     {0x383447, 0x24202e, 0x3a3a6a, 0, 0x4a4060, 0x2e2838, 0x4a4a60, 0x5a5670, {0x9a8ad0, 0x5fe0c0, 0xc9cfdc}}},
    {"dragon", "Santuario Dragón", Liquid::lava, TreeStyle::crystal, Thicket::bones, Cliff::crystals, 0.22, 0.04, Weather::none, 0.015, 0, 0, 0,
     {0x363a5e, 0x24264a, 0x7b5cff, 0xc9a6ff, 0x7b5cff, 0x2a2a5a, 0x4a4a8a, 0x5a5a8a, {0x7b5cff, 0xffd23f, 0xffffff}}},
    {"dark", "Callejón Oscuro", Liquid::water, TreeStyle::dead, Thicket::thorns, Cliff::masonry, 0, 0.05, Weather::none, 0.02, 0, 0, 0,
     {0x2c282e, 0x1c181f, 0x2a2a3a, 0, 0x3a3040, 0x241e28, 0x3a343a, 0x4a444a, {0xff5f6d, 0x6b5c52, 0x9a8a9a}}},
    {"steel", "Fortaleza de Acero", Liquid::water, TreeStyle::crystal, Thicket::wires, Cliff::plates, 0, 0.08, Weather::none, 0.01, 0, 0, 0,
     {0x6d7888, 0x465060, 0x4f8fd0, 0, 0xc9d2de, 0x5d6773, 0x8a96a6, 0x9aa6b5, {0xc9d2de, 0xffd23f, 0xffffff}}},
    {"fairy", "Bosque Encantado", Liquid::water, TreeStyle::leafy, Thicket::grass, Cliff::hedge, 0.16, 0, Weather::none, 0.05, 0, 0.1, 0,
     {0x4f7f5a, 0x7a5a8a, 0x8fd8ff, 0xffe0f4, 0xe08ad0, 0x6b4a5a, 0xc48ad8, 0x9a8aa8, {0xff8ad8, 0xffffff, 0xc9a6ff}}},
    {"judgment", "Ruinas del Juicio", Liquid::lava, TreeStyle::dead, Thicket::bones, Cliff::masonry, 0, 0.03, Weather::none, 0.012, 0.02, 0, 4.5,
     {0x4a4240, 0x2e2829, 0xe8a82a, 0xfff1b8, 0x3e3633, 0x2a2321, 0x5e544c, 0x6a625c, {0x8a7f76, 0xe8a82a, 0x5a514c}}},
};
// clang-format on

// The first three biomes have hand-picked colours.
struct HandPainted {
  // These rows have no pools, pillars, weather or chances, so theme_of has nothing to give for
  // biomes 0 to 2. The lengths of the colour arrays must match those in BiomePalette, because
  // palette_of assigns them whole.
  std::string_view key, name;
  Liquid liquid;
  TreeStyle trees;
  Thicket thicket;
  Cliff cliff;
  struct {
    uint32_t floor[3], dirt[3], speck, light, shore, flowers[3];
    uint32_t wall_top[3], wall_light, wall_edge, wall_face[2], wall_face_dark;
    uint32_t liquid, liquid_deep, foam, leaf[4], trunk[2], rock[3], grass[3];
  } colours;
};
// clang-format off
constexpr HandPainted NORMAL[] = {
    {"forest", "Bosque Umbrío", Liquid::water, TreeStyle::leafy, Thicket::grass, Cliff::turf,
     {.floor = {0x3e7a39, 0x44813d, 0x397134}, .dirt = {0x7d6742, 0x735e3b, 0x86704a},
      .speck = 0x2f5f2b, .light = 0x5f9d50, .shore = 0x2b5b2a,
      .flowers = {0xf4d65c, 0xf39ac0, 0xeef2ff},
      .wall_top = {0x5d6e49, 0x677a50, 0x566544}, .wall_light = 0x88a06e,
      .wall_edge = 0x26301f, .wall_face = {0x3e4934, 0x363f2d}, .wall_face_dark = 0x232a1d,
      .liquid = 0x3b7fc6, .liquid_deep = 0x2c64a6, .foam = 0xb3defa,
      .leaf = {0x235a2b, 0x2f7535, 0x45943f, 0x64b252}, .trunk = {0x5b3b22, 0x7a5130},
      .rock = {0x5e6670, 0x7f8893, 0xa1aab4}, .grass = {0x2f6b2c, 0x4c9a3f, 0x7cc45a}}},
    {"cave", "Cueva Cristal", Liquid::water, TreeStyle::crystal, Thicket::crystals, Cliff::crystals,
     {.floor = {0x4d5778, 0x535e81, 0x47506f}, .dirt = {0x3c4462, 0x424a69, 0x37405b},
      .speck = 0x3b4363, .light = 0x6a78a4, .shore = 0x33405e,
      .flowers = {0x8fe3ff, 0xc9a6ff, 0x7ef0d0},
      .wall_top = {0x5f5089, 0x695996, 0x56497d}, .wall_light = 0xa08ddc,
      .wall_edge = 0x1f1934, .wall_face = {0x3f3463, 0x382e59}, .wall_face_dark = 0x221c3a,
      .liquid = 0x2a9cab, .liquid_deep = 0x1d7c8a, .foam = 0xaaf4f7,
      .leaf = {0x5ad1e8, 0x8fe7f5, 0xc8f7ff, 0xffffff}, .trunk = {0x3a4a78, 0x4e64a0},
      .rock = {0x555d79, 0x737c9c, 0x959fc0}, .grass = {0x3d5c8a, 0x5a86c0, 0x8ab8ee}}},
    {"volcano", "Volcán Ceniza", Liquid::lava, TreeStyle::dead, Thicket::grass, Cliff::stones,
     {.floor = {0x5b4537, 0x644c3c, 0x533f32}, .dirt = {0x403530, 0x473b34, 0x392f2b},
      .speck = 0x47362b, .light = 0x806452, .shore = 0x3a2a22,
      .flowers = {0xff8d3d, 0xffc45e, 0xe06a4a},
      .wall_top = {0x3c3634, 0x443d3a, 0x35302e}, .wall_light = 0x625752,
      .wall_edge = 0x141110, .wall_face = {0x2b2624, 0x25201f}, .wall_face_dark = 0x151211,
      .liquid = 0xe45a1f, .liquid_deep = 0xb9401a, .foam = 0xffd46a,
      .leaf = {0x4a3a30, 0x5e4a3c, 0x6f5a49, 0x806a58}, .trunk = {0x3a2e27, 0x52423a},
      .rock = {0x4e4642, 0x6a605b, 0x877c76}, .grass = {0x6b4a2a, 0x94693a, 0xc4914e}}},
};
// clang-format on

constexpr int FIRST_THEME = std::size(NORMAL);
// Both tables together must fill the numbers that the header promises: 3 + 19 = 22. This checks
// the count, not the order: the ruins have to stay the last row, since BIOME_COUNT leaves out just
// the highest number, 21.
static_assert(FIRST_THEME + std::size(THEMES) == ALL_BIOME_COUNT);

// Takes the array by reference so that its length is deduced, and the result is exactly as long as
// the table's array. A row of three colours therefore can't be assigned to a palette field of
// four: it fails to compile instead of leaving one colour unset.
template <size_t n>
std::array<Rgba, n> all_packed(const uint32_t (&colours)[n]) {
  std::array<Rgba, n> all;
  for (size_t i = 0; i < n; ++i) all[i] = packed(Colour(colours[i]));
  return all;
}

// Converts field by field, since the table keeps plain hex numbers and the palette keeps packed
// pixels. A field added to BiomePalette needs a line here too, as nothing else sets it for the
// hand-painted biomes.
BiomePalette palette_of(const HandPainted& biome) {
  const auto& c = biome.colours;
  auto one = [](uint32_t colour) { return packed(Colour(colour)); };
  BiomePalette p;
  p.floor = all_packed(c.floor);
  p.dirt = all_packed(c.dirt);
  p.speck = one(c.speck);
  p.light = one(c.light);
  p.shore = one(c.shore);
  p.flowers = all_packed(c.flowers);
  p.wall_top = all_packed(c.wall_top);
  p.wall_light = one(c.wall_light);
  // The backdrop has no entry of its own in the table and shares the colour of the wall's edge,
  // 0x26301f in the forest.
  p.wall_edge = p.backdrop = one(c.wall_edge);
  p.wall_face = all_packed(c.wall_face);
  p.wall_face_dark = one(c.wall_face_dark);
  p.liquid = one(c.liquid);
  // Derived, not picked: the highlight comes from the liquid and its foam, so a change to either
  // in the table changes it too.
  p.liquid_light = glint(Colour(c.liquid), Colour(c.foam));
  p.liquid_deep = one(c.liquid_deep);
  p.foam = one(c.foam);
  p.leaf = all_packed(c.leaf);
  p.trunk = all_packed(c.trunk);
  p.rock = all_packed(c.rock);
  p.grass = all_packed(c.grass);
  return p;
}

// Joins the tables in the order of the numbering, so that a theme lands at FIRST_THEME plus its
// row. With the loops swapped, biome and theme_of would disagree about the same number.
std::vector<Biome> make_biomes() {
  std::vector<Biome> all;
  // The values are given by position. Key and name have the same type, so swapping them would
  // still compile. Both are views of string literals, which last as long as the program, so it is
  // enough to store the views.
  for (const HandPainted& biome : NORMAL)
    all.push_back({biome.key, biome.name, biome.liquid, biome.trees, biome.thicket, biome.cliff,
                   palette_of(biome)});
  // Only the look of a theme goes into its Biome. Pools, pillars, weather and the chances stay in
  // the Theme, to be read through theme_of or themes.
  for (const Theme& t : THEMES)
    all.push_back({t.key, t.name, t.liquid, t.trees, t.thicket, t.cliff, make_palette(t.colours)});
  return all;
}

}  // namespace

// A view of the constant table itself, ruins included. An index into it is a biome's number less
// 3.
std::span<const Theme> themes() {
  return THEMES;
}

// Compares whole keys row by row and returns a number for biome, not an index into themes. "ice"
// is row 5 counted from 0, so it gives 3 + 5 = 8.
int biome_of(std::string_view theme) {
  for (int biome = FIRST_THEME; biome < ALL_BIOME_COUNT; ++biome)
    if (theme_of(biome).key == theme) return biome;
  // Also reached for "forest", "cave" and "volcano", because the search starts after the
  // hand-painted rows.
  return FIRST_THEME;
}

// Takes the offset off again: biome 3 is row 0 and biome 21 is row 18, the ruins. The number must
// be at least 3, as a smaller one would index before the table.
const Theme& theme_of(int biome) {
  return THEMES[biome - FIRST_THEME];
}

// The number is used as an index without a check, so it must lie within 0 and ALL_BIOME_COUNT - 1.
// The reference stays good until the program ends, since nothing changes the vector once it is
// built.
const Biome& biome(int number) {
  // A local static is built on the first call, and the language makes other threads wait for it,
  // so the palettes are computed just once.
  static const std::vector<Biome> all = make_biomes();
  return all[size_t(number)];
}
