/*
 * Holds the biomes as constant rows and hands them out by number. A biome's number is the index of
 * its row in ROWS: biome_of finds it for a key, and `biome` returns the finished entry. The first
 * call of `biome` copies the rows and works out their palettes, from hand-picked colours where a
 * row has them and otherwise from its few base colours; after that, a lookup is a plain index. The
 * order of the rows therefore matters, and the first BIOME_COUNT of them must pass is_complete
 * when this is compiled.
 */
#include "stage/biomes.h"

#include <algorithm>
#include <vector>

#include "content/roles.h"

namespace {

// Kinds of weather that come to a biome, and how often each.
// clang-format off
constexpr WeatherChance FOREST_WEATHER[] = {{Weather::rain, 3}, {Weather::fog, 2}, {Weather::sun, 1.5},
                                  {Weather::snow, 0.5}, {Weather::sand, 0.5}};
// The weights needn't add up to anything in particular, as only their proportions count. Here they
// make 7.5: fog comes in 3 of 7.5 cases, or 40%, snow in a third, rain and sand in about 13% each.
constexpr WeatherChance CAVE_WEATHER[] = {{Weather::fog, 3}, {Weather::snow, 2.5}, {Weather::rain, 1},
                                  {Weather::sand, 1}};
// Shared by the rows from the volcano to the fairy biome, so a change here reaches them all. Sun
// and sand come in 3 of 7 cases each and fog in 1. Rain and snow are absent, so a roll can't bring
// them there.
constexpr WeatherChance USUAL_WEATHER[] = {{Weather::sun, 3}, {Weather::sand, 3}, {Weather::fog, 1}};

// A palette with every colour chosen by hand, not derived from a few.
struct HandPicked {
  // The tables below name these fields, which C++ allows only in the order of their declaration,
  // so moving one here means moving it in all three. A field that is left out there becomes 0
  // without an error.
  uint32_t floor[3], dirt[3], speck, light, shore, flowers[3];
  // wall_edge is used twice: palette_of also makes it the palette's backdrop.
  uint32_t wall_top[3], wall_light, wall_edge, wall_face[2], wall_face_dark;
  // The light tone of the liquid has no field, because palette_of derives it from `liquid` and
  // `foam`.
  uint32_t liquid, liquid_deep, foam, leaf[4], trunk[2], rock[3], grass[3];
};
// Its row in ROWS keeps a pointer to this, as do the rows of the next two. They must therefore
// stay objects that live as long as the program, not temporaries.
constexpr HandPicked FOREST = {
    .floor = {0x3e7a39, 0x44813d, 0x397134}, .dirt = {0x7d6742, 0x735e3b, 0x86704a},
    .speck = 0x2f5f2b, .light = 0x5f9d50, .shore = 0x2b5b2a,
    .flowers = {0xf4d65c, 0xf39ac0, 0xeef2ff},
    .wall_top = {0x5d6e49, 0x677a50, 0x566544}, .wall_light = 0x88a06e,
    .wall_edge = 0x26301f, .wall_face = {0x3e4934, 0x363f2d}, .wall_face_dark = 0x232a1d,
    .liquid = 0x3b7fc6, .liquid_deep = 0x2c64a6, .foam = 0xb3defa,
    .leaf = {0x235a2b, 0x2f7535, 0x45943f, 0x64b252}, .trunk = {0x5b3b22, 0x7a5130},
    .rock = {0x5e6670, 0x7f8893, 0xa1aab4}, .grass = {0x2f6b2c, 0x4c9a3f, 0x7cc45a}};
// The fields keep their names whatever a biome grows. The trees here are of TreeStyle::crystal, so
// `leaf` goes from light blue to white and `trunk` is blue as well.
constexpr HandPicked CAVE = {
    .floor = {0x4d5778, 0x535e81, 0x47506f}, .dirt = {0x3c4462, 0x424a69, 0x37405b},
    .speck = 0x3b4363, .light = 0x6a78a4, .shore = 0x33405e,
    .flowers = {0x8fe3ff, 0xc9a6ff, 0x7ef0d0},
    .wall_top = {0x5f5089, 0x695996, 0x56497d}, .wall_light = 0xa08ddc,
    .wall_edge = 0x1f1934, .wall_face = {0x3f3463, 0x382e59}, .wall_face_dark = 0x221c3a,
    .liquid = 0x2a9cab, .liquid_deep = 0x1d7c8a, .foam = 0xaaf4f7,
    .leaf = {0x5ad1e8, 0x8fe7f5, 0xc8f7ff, 0xffffff}, .trunk = {0x3a4a78, 0x4e64a0},
    .rock = {0x555d79, 0x737c9c, 0x959fc0}, .grass = {0x3d5c8a, 0x5a86c0, 0x8ab8ee}};
// Liquid and foam are orange and yellow because the row has Liquid::lava. The row "fire" repeats
// some of these values as its base colours, such as 0xe45a1f for the liquid and the three flowers,
// but holds its own copies: a change here doesn't reach it.
constexpr HandPicked VOLCANO = {
    .floor = {0x5b4537, 0x644c3c, 0x533f32}, .dirt = {0x403530, 0x473b34, 0x392f2b},
    .speck = 0x47362b, .light = 0x806452, .shore = 0x3a2a22,
    .flowers = {0xff8d3d, 0xffc45e, 0xe06a4a},
    .wall_top = {0x3c3634, 0x443d3a, 0x35302e}, .wall_light = 0x625752,
    .wall_edge = 0x141110, .wall_face = {0x2b2624, 0x25201f}, .wall_face_dark = 0x151211,
    .liquid = 0xe45a1f, .liquid_deep = 0xb9401a, .foam = 0xffd46a,
    .leaf = {0x4a3a30, 0x5e4a3c, 0x6f5a49, 0x806a58}, .trunk = {0x3a2e27, 0x52423a},
    .rock = {0x4e4642, 0x6a605b, 0x877c76}, .grass = {0x6b4a2a, 0x94693a, 0xc4914e}};

// A biome together with the source of its palette. The rows leave the palette inside `biome`
// unset; make_biomes fills it in on a copy.
struct Row {
  Biome biome;
  // Filled in by position, so two colours in the wrong order still compile and only show on the
  // screen. Rows with hand-picked colours leave it empty.
  BaseColours colours;  // floor, wall, liquid, foam, leaf, trunk, grass, rock, flowers
  // Null, as in most rows, means that the palette is made from `colours`. If it is set, `colours`
  // isn't looked at.
  const HandPicked* hand_picked = nullptr;  // in place of them
};
using enum Paving;
using enum GroundMark;
using enum Soil;
// Weather, music and motes are those of the endless map, where they form a cycle of their own: from
// the volcano on the weather is the same everywhere, and music and motes come round every three
// biomes. An arena has its own weather.
// The cover: paving, its share, soil, overhang, often, also, gathered, rare, aloft, afloat, daylight.
constexpr Row ROWS[] = {
    {{.key = "forest", .name = "Bosque Umbrío",
      .natives = {Type::bug, Type::grass}, .weather = FOREST_WEATHER, .music = Music::forest, .motes = Motes::seeds,
      .liquid = Liquid::water, .trees = TreeStyle::leafy, .thicket = Thicket::grass, .cliff = Cliff::turf,
      .cover = {bare, 0, earth, 4, tuft, blades, flower, mushroom, shrub, lily, 32}},
     {}, &FOREST},
    {{.key = "cave", .name = "Cueva Cristal",
      .natives = {Type::rock, Type::ground}, .more_natives = &Roles::cave_natives,
      .weather = CAVE_WEATHER, .music = Music::cave, .motes = Motes::dust,
      .liquid = Liquid::water, .trees = TreeStyle::crystal, .thicket = Thicket::crystals, .cliff = Cliff::crystals,
      .cover = {slabs, 0.62, dust, 0, pebbles, moss, shards, crack, spires, wave}},
     {}, &CAVE},
    {{.key = "volcano", .name = "Volcán Ceniza",
      .natives = {Type::fire}, .hazard = Type::fire,
      .weather = USUAL_WEATHER, .music = Music::volcano, .motes = Motes::embers,
      .liquid = Liquid::lava, .trees = TreeStyle::dead, .thicket = Thicket::grass, .cliff = Cliff::stones,
      .cover = {bare, 0, ash, 0, dune, pebbles, dune, twig, boulder, slag}},
     {}, &VOLCANO},
    {{.key = "normal", .name = "Pradera Eterna",
      .natives = {Type::normal}, .weather = USUAL_WEATHER, .music = Music::forest, .motes = Motes::seeds,
      .liquid = Liquid::water, .trees = TreeStyle::leafy, .thicket = Thicket::grass, .cliff = Cliff::turf,
      .cover = {bare, 0, earth, 4, tuft, clover, flower, blades, shrub, lily, 20},
      .arena = {.pillars = 0.035, .trees = 0.025, .grass = 0.05}},
     {0x6f8a4f, 0x8a7f6a, 0x4f8fd0, 0, 0x5aa04a, 0x6b4a2a, 0x5a9a40, 0x8a8a8a, {0xf4d65c, 0xffffff, 0xf39ac0}}},
    {{.key = "fire", .name = "Volcán Ígneo",
      .natives = {Type::fire}, .hazard = Type::fire, .weather = USUAL_WEATHER, .music = Music::cave, .motes = Motes::dust,
      .liquid = Liquid::lava, .trees = TreeStyle::dead, .thicket = Thicket::thorns, .cliff = Cliff::columns,
      .cover = {crust, 0.8, dust, 0, crack, pebbles, embers, bone, boulder, slag},
      .arena = {.weather = Weather::sun, .pools = 0.31, .pillars = 0.03, .trees = 0.01}},
     {0x5b3a2e, 0x3a2826, 0xe45a1f, 0xffd46a, 0x5e4a3c, 0x3a2e27, 0x94693a, 0x6a605b, {0xff8d3d, 0xffc45e, 0xe06a4a}}},
    {{.key = "water", .name = "Gruta Marina",
      .natives = {Type::water}, .weather = USUAL_WEATHER, .music = Music::volcano, .motes = Motes::embers,
      .liquid = Liquid::water, .trees = TreeStyle::crystal, .thicket = Thicket::kelp, .cliff = Cliff::strata,
      .cover = {slabs, 0.4, sand, 1, pebbles, moss, coral, starfish, spires, wave},
      .arena = {.weather = Weather::rain, .pools = 0.33, .pillars = 0.02, .trees = 0.015}},
     {0x3c6a80, 0x2a4660, 0x2f86d6, 0xbfeaff, 0x5fd0e8, 0x2a4a78, 0x3f8a9a, 0x5d7a90, {0xff9ec4, 0x7ef0d0, 0xffffff}}},
    {{.key = "grass", .name = "Selva Esmeralda",
      .natives = {Type::grass}, .weather = USUAL_WEATHER, .music = Music::forest, .motes = Motes::seeds,
      .liquid = Liquid::swamp, .trees = TreeStyle::leafy, .thicket = Thicket::grass, .cliff = Cliff::hedge,
      .cover = {bare, 0, earth, 4, fern, blades, flower, leaves, shrub, lily, 20},
      .arena = {.pools = 0.22, .trees = 0.05, .grass = 0.12}},
     {0x3a7a32, 0x4a6a36, 0x4f6b2a, 0x9ac25a, 0x3f9a3a, 0x5b3b22, 0x4caa3f, 0x6a7a5a, {0xf4d65c, 0xff8ad8, 0xffffff}}},
    {{.key = "electric", .name = "Central Voltio",
      .natives = {Type::electric}, .hazard = Type::electric,
      .weather = USUAL_WEATHER, .music = Music::cave, .motes = Motes::dust,
      .liquid = Liquid::spark, .trees = TreeStyle::crystal, .thicket = Thicket::wires, .cliff = Cliff::plates,
      .cover = {plates, 0.55, rust, 0, none, pebbles, bolts, grate, boulder, wave},
      .arena = {.weather = Weather::rain, .pools = 0.28, .pillars = 0.04, .trees = 0.01}},
     {0x4a4840, 0x3a3a48, 0xe8c020, 0xfff6c0, 0xffd23f, 0x5a5030, 0x8a8a40, 0x70707a, {0xffe14d, 0xffffff, 0x7fd0ff}}},
    {{.key = "ice", .name = "Glaciar Eterno",
      .natives = {Type::ice}, .hazard = Type::ice,
      .weather = USUAL_WEATHER, .music = Music::volcano, .motes = Motes::embers,
      .liquid = Liquid::ice, .trees = TreeStyle::crystal, .thicket = Thicket::crystals, .cliff = Cliff::ice,
      .cover = {bare, 0, snow, 2, snowdrift, crack, frost, snowdrift, spires, floe},
      .arena = {.weather = Weather::snow, .pools = 0.36, .pillars = 0.02, .trees = 0.02}},
     {0xb8cfe0, 0x7f9fc0, 0x9fd8f0, 0xffffff, 0xbfe8ff, 0x6f8fb0, 0x9fc0d8, 0x8fa8c0, {0xffffff, 0x9fe0ff, 0xd8f1ff}}},
    {{.key = "fighting", .name = "Dojo Ancestral",
      .natives = {Type::fighting}, .weather = USUAL_WEATHER, .music = Music::forest, .motes = Motes::seeds,
      .liquid = Liquid::water, .trees = TreeStyle::leafy, .thicket = Thicket::grass, .cliff = Cliff::planks,
      .cover = {boards, 0.5, sand, 1, tuft, leaves, petals, twig, stump, lily},
      .arena = {.pillars = 0.075, .trees = 0.008}},
     {0x8a6a46, 0x5e4232, 0x4f8fd0, 0, 0x4f8a3a, 0x5b3b22, 0x6a8a40, 0x8a7a6a, {0xff5f6d, 0xf4d65c, 0xffffff}}},
    {{.key = "poison", .name = "Ciénaga Tóxica",
      .natives = {Type::poison}, .hazard = Type::poison,
      .weather = USUAL_WEATHER, .music = Music::cave, .motes = Motes::dust,
      .liquid = Liquid::poison, .trees = TreeStyle::dead, .thicket = Thicket::thorns, .cliff = Cliff::stones,
      .cover = {bare, 0, dust, 1, tuft, moss, mushroom, puddle, shrub, bubbles},
      .arena = {.pools = 0.31, .pillars = 0.015, .trees = 0.02}},
     {0x46384f, 0x33263f, 0x9a4fc0, 0xe0a6ff, 0x5a4a6a, 0x3a2f45, 0x6a5a8a, 0x5a4f6a, {0xc86bdc, 0x8bd94a, 0xe0a6ff}}},
    {{.key = "ground", .name = "Desierto Rojo",
      .natives = {Type::ground}, .weather = USUAL_WEATHER, .music = Music::volcano, .motes = Motes::embers,
      .liquid = Liquid::swamp, .trees = TreeStyle::dead, .thicket = Thicket::grass, .cliff = Cliff::strata,
      .cover = {bare, 0, dust, 0, dune, crack, tuft, bone, boulder, wave},
      .arena = {.weather = Weather::sand, .pools = 0.25, .pillars = 0.04, .trees = 0.01, .rocks = 0.015}},
     {0xb08a52, 0x8a5e34, 0x9a7a48, 0xd6b98a, 0x8a6a40, 0x6a4a2a, 0xb0904a, 0x9a7a5a, {0xe06a4a, 0xf4d65c, 0xffffff}}},
    {{.key = "flying", .name = "Pico Celeste",
      .natives = {Type::flying}, .weather = USUAL_WEATHER, .music = Music::forest, .motes = Motes::seeds,
      .liquid = Liquid::water, .trees = TreeStyle::leafy, .thicket = Thicket::grass, .cliff = Cliff::cloud,
      .cover = {bare, 0, chalk, 1, wisp, tuft, flower, feather, wisp, wave},
      .arena = {.pillars = 0.02, .trees = 0.025}},
     {0x9fb8d8, 0xdfe8f4, 0x7fb8ff, 0, 0xe8f2ff, 0x9aa8c0, 0xb8d0e8, 0xc0ccdc, {0xffffff, 0xffe14d, 0xbfe0ff}}},
    {{.key = "psychic", .name = "Templo Mental",
      .natives = {Type::psychic}, .weather = USUAL_WEATHER, .music = Music::cave, .motes = Motes::dust,
      .liquid = Liquid::water, .trees = TreeStyle::crystal, .thicket = Thicket::crystals, .cliff = Cliff::masonry,
      .cover = {slabs, 0.55, dust, 1, tuft, petals, rune, shards, spires, wave},
      .arena = {.pillars = 0.045, .trees = 0.02}},
     {0x5e4470, 0x3e2a55, 0x8a5ad0, 0, 0xff8ad8, 0x5a3a7a, 0x8a5a9a, 0x7a6a8a, {0xff8ad8, 0xc9a6ff, 0xffffff}}},
    {{.key = "bug", .name = "Bosque Colmena",
      .natives = {Type::bug}, .weather = USUAL_WEATHER, .music = Music::volcano, .motes = Motes::embers,
      .liquid = Liquid::swamp, .trees = TreeStyle::leafy, .thicket = Thicket::grass, .cliff = Cliff::comb,
      .cover = {bare, 0, earth, 4, tuft, clover, wax, flower, stump, lily, 20},
      .arena = {.pools = 0.2, .trees = 0.04, .grass = 0.12}},
     {0x5a6a2a, 0x5e4a26, 0x6a7a2a, 0xc4d65a, 0x8aaa30, 0x5b3b22, 0x8aaa30, 0x7a7a5a, {0xf4d65c, 0xffffff, 0xc4d65a}}},
    {{.key = "rock", .name = "Cantera Antigua",
      .natives = {Type::rock}, .weather = USUAL_WEATHER, .music = Music::forest, .motes = Motes::seeds,
      .liquid = Liquid::water, .trees = TreeStyle::dead, .thicket = Thicket::thorns, .cliff = Cliff::stones,
      .cover = {slabs, 0.45, dust, 0, pebbles, crack, pebbles, moss, boulder, wave},
      .arena = {.weather = Weather::sand, .pillars = 0.08, .rocks = 0.03}},
     {0x7a6a58, 0x55473a, 0x4f8fd0, 0, 0x6a5a4a, 0x4a3e32, 0x8a7a5a, 0x8a7a6a, {0xc9b28a, 0xffffff, 0xa89070}}},
    {{.key = "ghost", .name = "Cementerio Sombrío",
      .natives = {Type::ghost}, .weather = USUAL_WEATHER, .music = Music::cave, .motes = Motes::dust,
      .liquid = Liquid::water, .trees = TreeStyle::dead, .thicket = Thicket::bones, .cliff = Cliff::masonry,
      .cover = {cobbles, 0.4, dust, 1, tuft, twig, leaves, bone, grave, wave},
      .arena = {.weather = Weather::fog, .pillars = 0.03, .trees = 0.03}},
     {0x383447, 0x24202e, 0x3a3a6a, 0, 0x4a4060, 0x2e2838, 0x4a4a60, 0x5a5670, {0x9a8ad0, 0x5fe0c0, 0xc9cfdc}}},
    {{.key = "dragon", .name = "Santuario Dragón",
      .natives = {Type::dragon}, .weather = USUAL_WEATHER, .music = Music::volcano, .motes = Motes::embers,
      .liquid = Liquid::lava, .trees = TreeStyle::crystal, .thicket = Thicket::bones, .cliff = Cliff::crystals,
      .cover = {slabs, 0.6, dust, 0, pebbles, crack, shards, rune, spires, wave},
      .arena = {.pools = 0.22, .pillars = 0.04, .trees = 0.015}},
     {0x363a5e, 0x24264a, 0x7b5cff, 0xc9a6ff, 0x7b5cff, 0x2a2a5a, 0x4a4a8a, 0x5a5a8a, {0x7b5cff, 0xffd23f, 0xffffff}}},
    {{.key = "dark", .name = "Callejón Oscuro",
      .natives = {Type::dark}, .weather = USUAL_WEATHER, .music = Music::forest, .motes = Motes::seeds,
      .liquid = Liquid::water, .trees = TreeStyle::dead, .thicket = Thicket::thorns, .cliff = Cliff::masonry,
      .cover = {cobbles, 0.5, dust, 0, pebbles, crack, leaves, puddle, boulder, wave},
      .arena = {.pillars = 0.05, .trees = 0.02}},
     {0x2c282e, 0x1c181f, 0x2a2a3a, 0, 0x3a3040, 0x241e28, 0x3a343a, 0x4a444a, {0xff5f6d, 0x6b5c52, 0x9a8a9a}}},
    {{.key = "steel", .name = "Fortaleza de Acero",
      .natives = {Type::steel}, .weather = USUAL_WEATHER, .music = Music::cave, .motes = Motes::dust,
      .liquid = Liquid::water, .trees = TreeStyle::crystal, .thicket = Thicket::wires, .cliff = Cliff::plates,
      .cover = {plates, 0.65, rust, 0, none, bolts, crack, grate, boulder, wave},
      .arena = {.pillars = 0.08, .trees = 0.01}},
     {0x6d7888, 0x465060, 0x4f8fd0, 0, 0xc9d2de, 0x5d6773, 0x8a96a6, 0x9aa6b5, {0xc9d2de, 0xffd23f, 0xffffff}}},
    {{.key = "fairy", .name = "Bosque Encantado",
      .natives = {Type::fairy}, .weather = USUAL_WEATHER, .music = Music::volcano, .motes = Motes::embers,
      .liquid = Liquid::water, .trees = TreeStyle::leafy, .thicket = Thicket::grass, .cliff = Cliff::hedge,
      .cover = {bare, 0, earth, 4, clover, tuft, flower, mushroom, shrub, lily, 20},
      .arena = {.pools = 0.16, .trees = 0.05, .grass = 0.1}},
     {0x4f7f5a, 0x7a5a8a, 0x8fd8ff, 0xffe0f4, 0xe08ad0, 0x6b4a5a, 0xc48ad8, 0x9a8aa8, {0xff8ad8, 0xffffff, 0xc9a6ff}}},
    {{.key = "judgment", .name = "Ruinas del Juicio",
      .natives = {}, .weather = {}, .music = Music::judgment, .motes = Motes::seeds,
      .liquid = Liquid::lava, .trees = TreeStyle::dead, .thicket = Thicket::bones, .cliff = Cliff::masonry,
      .cover = {slabs, 0.6, ash, 0, pebbles, crack, pebbles, rune, grave, slag},
      .arena = {.pillars = 0.03, .trees = 0.012, .rocks = 0.02, .clearing = 4.5}},
     {0x4a4240, 0x2e2829, 0xe8a82a, 0xfff1b8, 0x3e3633, 0x2a2321, 0x5e544c, 0x6a625c, {0x8a7f76, 0xe8a82a, 0x5a514c}}},
};
// clang-format on

static_assert(std::size(ROWS) == ALL_BIOME_COUNT, "BIOME_COUNT in biomes.h counts the rows");

// Checked by the compiler for the first BIOME_COUNT rows. The last row, "judgment", has neither
// natives nor weather and would fail, so it has to stay behind them, and a new biome that should
// meet these demands goes before it.
constexpr bool is_complete(const Row& row) {
  const Biome& b = row.biome;
  // A floor of 0 counts as not given, so a row without hand-picked colours can't have a pure black
  // floor. The upper limit on the overhang is tested here too, so a value that is too large stops
  // the build.
  return !b.key.empty() && !b.name.empty() && !b.natives.empty() && !b.weather.empty() &&
         b.music != Music::none && b.cover.rare != GroundMark::none &&
         b.cover.overhang <= MAX_OVERHANG && (row.colours.floor || row.hand_picked);
}
// Takes in BIOME_COUNT rows and not the whole table, while the assertion above compares the
// table's full length with ALL_BIOME_COUNT. A new row therefore needs its count raised as well.
static_assert(std::all_of(ROWS, ROWS + BIOME_COUNT, is_complete),
              "a biome lacks its natives, weather, music, ground cover or colours");

// The length is deduced from the array passed in. If a field of HandPicked and its counterpart in
// the palette differ in length, the assignment in palette_of doesn't compile, so no shade can be
// lost or left unset.
template <size_t n>
std::array<Rgba, n> all_packed(const uint32_t (&colours)[n]) {
  std::array<Rgba, n> all;
  for (size_t i = 0; i < n; ++i) all[i] = packed(Colour(colours[i]));
  return all;
}

// Converts the colours field by field into the packed form of the palette. A field that is added
// to BiomePalette must be set here too, or the biomes with hand-picked colours get no more than
// its default.
BiomePalette palette_of(const HandPicked& c) {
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
  // One colour for both, so the backdrop matches the edges of the walls.
  p.wall_edge = p.backdrop = one(c.wall_edge);
  p.wall_face = all_packed(c.wall_face);
  p.wall_face_dark = one(c.wall_face_dark);
  p.liquid = one(c.liquid);
  // The one tone that isn't picked by hand: it is worked out from the liquid and its foam, and
  // follows when either is changed.
  p.liquid_light = glint(Colour(c.liquid), Colour(c.foam));
  p.liquid_deep = one(c.liquid_deep);
  p.foam = one(c.foam);
  p.leaf = all_packed(c.leaf);
  p.trunk = all_packed(c.trunk);
  p.rock = all_packed(c.rock);
  p.grass = all_packed(c.grass);
  return p;
}

// Keeps the order of ROWS, so that an index into the result is the same number that biome_of
// returns.
std::vector<Biome> make_biomes() {
  std::vector<Biome> all;
  for (const Row& row : ROWS) {
    all.push_back(row.biome);
    // Set on the copy just added, since the rows themselves are constant. Hand-picked colours take
    // precedence over the base colours.
    all.back().palette = row.hand_picked ? palette_of(*row.hand_picked) : make_palette(row.colours);
  }
  return all;
}

}  // namespace

const Biome& biome(int number) {
  // Built during the first call, whichever thread makes it; C++ lets others wait until it is done.
  // The vector isn't changed afterwards, so the returned references stay valid until the program
  // ends.
  static const std::vector<Biome> all = make_biomes();
  // The number isn't checked. It must lie from 0 to ALL_BIOME_COUNT - 1, as those from biome_of
  // do; a negative one would turn into a huge index.
  return all[size_t(number)];
}

// Searches the constant rows and not the finished biomes, so it doesn't cause the palettes to be
// made. "forest" gives 0, "cave" 1 and "water" 5. The search goes row by row, so if two rows had
// the same key, the first would win.
int biome_of(std::string_view key) {
  for (int number = 0; number < ALL_BIOME_COUNT; ++number)
    if (ROWS[number].biome.key == key) return number;
  // An unknown key, the empty one included, ends up at the meadow, number 3. The row "normal" must
  // therefore keep its key: the second call relies on finding it, and without it the function
  // would go on calling itself.
  return biome_of("normal");
}
