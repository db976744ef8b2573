/*
 * Builds the two kinds of laboratory room as `Room` values and draws the house on the map. Both
 * rooms start from the same walls, whose first beacon is the exit; papers are appended behind it,
 * and the functions for the exit and the papers rely on that order. Breaking the capsule likewise
 * relies on it being the chamber's first piece of furniture. In a laboratory the furniture has to
 * stand before the papers are scattered, because they keep clear of it.
 */
#include "stage/lab.h"

#include <algorithm>
#include <array>
#include <string>

#include "content/enum_array.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

// The origin is the centre of the room, so x runs from -440 to 440 and y from -300 to 300.
constexpr Vec2 HALF_SIZE{440, 300};
constexpr float EXIT_HALF_WIDTH = 44, UPPER_WALL_DEPTH = 40;  // thicker than the others
// In the painting's pixels: the centre of the room, and the first row of the lower wall.
constexpr Vec2 PAINTING_MIDDLE{280, 205};
constexpr float FRONT_ROW = 318;

constexpr Colour PAPER{1, 0.9f, 0.5f}, WAY_OUT{0.5f, 1, 0.7f}, VIOLET{0.75f, 0.4f, 1};

PictureId file(const std::string& name) {
  return picture_id("assets/world/lab/" + name + ".png");
}

struct FurnitureRow {
  const char* picture;
  float radius;
  bool glows = false;
};
constexpr FurnitureRow FURNITURE[] = {
    {"desk_a", 36},         {"desk_b", 36},       {"table_s", 30},       {"shelf_a", 32},
    {"shelf_full", 32},     {"rack_a", 28, true}, {"rack_b", 28, true},  {"terminal", 30, true},
    {"cap_blue", 28, true}, {"cap_br1", 28},      {"cap_br2", 28, true}, {"machine", 42, true},
    {"plant", 20},          {"cab_a", 30},        {"cab_b", 30},
};

// Lamps are copies of the position, not tied to the piece: moving furniture later would leave its
// light behind.
void put(Room& lab, const FurnitureRow& row, Vec2 foot) {
  constexpr Colour SCREENLIGHT{0.95f, 1.12f, 1.3f};
  lab.furniture.push_back({file(row.picture), foot, row.radius, {}});
  if (row.glows) lab.lamps.push_back({foot, 120, SCREENLIGHT});
}

// The result is dereferenced without a check, so the name has to be in FURNITURE. The comparison
// is by text, as one side is a string_view.
const FurnitureRow& row_of(std::string_view picture) {
  return *std::find_if(std::begin(FURNITURE), std::end(FURNITURE),
                       [&](const FurnitureRow& row) { return row.picture == picture; });
}

// The exit must stay the first beacon. It starts unlit, and `light_exit` switches it on.
Room make_walls(const std::string& stripe) {
  Room lab;
  lab.half = HALF_SIZE;
  lab.exit_half = EXIT_HALF_WIDTH;
  lab.back.picture = file("hall_" + stripe);
  lab.back.corner = -PAINTING_MIDDLE * GROUND_SCALE;
  lab.front.picture = file("front");
  // The front picture holds only the lower wall, so its corner is 318 - 205 = 113 painting pixels
  // below the centre before scaling.
  lab.front.corner = Vec2{-PAINTING_MIDDLE.x, FRONT_ROW - PAINTING_MIDDLE.y} * GROUND_SCALE;
  lab.shade = {0.7f, 0.74f, 0.86f};
  lab.rocks = {wall_above(lab, -HALF_SIZE.x, HALF_SIZE.x, UPPER_WALL_DEPTH - HALF_SIZE.y)};
  lab.beacons = {{.at = {0, HALF_SIZE.y - 6}, .radius = 44, .colour = WAY_OUT, .lit = false}};
  return lab;
}

// Shuffling the places and using the first nine leaves five empty and never fills one twice, while
// the same piece may turn up repeatedly. Neighbours in the upper row are 120 apart, so a shift of
// up to 12 each still leaves about 96 between them.
void furnish(Room& lab, Random& random) {
  constexpr size_t PIECE_COUNT = 9;
  std::array<Vec2, 14> places{{{-370, -190},
                               {-250, -190},
                               {-130, -190},
                               {130, -190},
                               {250, -190},
                               {370, -190},
                               {-390, -80},
                               {-390, 30},
                               {-390, 140},
                               {390, -80},
                               {390, 30},
                               {390, 140},
                               {-200, 60},
                               {200, 70}}};
  random.shuffle(places);
  for (size_t i = 0; i < PIECE_COUNT; ++i) {
    const FurnitureRow& row = FURNITURE[random.below(int(std::size(FURNITURE)))];
    put(lab, row, places[i] + Vec2{random.range(-12, 12), random.range(-8, 8)});
  }
}

// Tries random points and keeps those with enough room, so a crowded room can end up with fewer
// than `count` papers after 60 tries.
void scatter_papers(Room& lab, int count, Random& random) {
  constexpr int MAX_TRIES = 60;
  constexpr float ENTRY_DISTANCE = 140, FURNITURE_DISTANCE = 34, PAPER_DISTANCE = 260;
  std::array<const char*, 7> looks{"page_1",      "book_red", "book_blue", "book_teal",
                                   "book_violet", "folder",   "tablet"};
  random.shuffle(looks);
  auto has_room = [&](Vec2 at) {
    if (distance(at, LAB_ENTRY) < ENTRY_DISTANCE) return false;
    for (const Furniture& piece : lab.furniture)
      if (distance(at, piece.middle()) < piece.radius + FURNITURE_DISTANCE) return false;
    // Starts at 1 to skip the exit, which is no paper.
    for (size_t i = 1; i < lab.beacons.size(); ++i)
      if (distance(at, lab.beacons[i].at) < PAPER_DISTANCE) return false;
    return true;
  };
  // The exit counts in the size, hence `<=`: for three papers the loop goes on until there are
  // four beacons. The size also picks the look, so the first seven papers all differ.
  for (int tries = 0; tries < MAX_TRIES && int(lab.beacons.size()) <= count; ++tries) {
    Vec2 at{random.range(-360, 360), random.range(-170, 200)};
    if (has_room(at))
      lab.beacons.push_back({.at = at,
                             .radius = 26,
                             .colour = PAPER,
                             .picture = file(looks[lab.beacons.size() % looks.size()])});
  }
}

}  // namespace

// `number` indexes STRIPES directly and has to be 0 to 2. The random calls happen in a fixed
// order, so changing a step changes the rooms that a given random state leads to.
Room make_lab(int number, int papers, Random& random) {
  constexpr const char* STRIPES[] = {"amber", "teal", "red"};
  constexpr Colour TUBE{1.1f, 1.14f, 1.16f};
  Room lab = make_walls(STRIPES[number]);
  for (float x : {-220.f, 220.f}) lab.lamps.push_back({{x, -60}, 420, TUBE});
  furnish(lab, random);
  scatter_papers(lab, papers, random);
  return lab;
}

Room make_chamber() {
  constexpr Colour GLOW{1.25f, 0.95f, 1.5f};
  Room chamber = make_walls("violet");
  chamber.shade = {0.6f, 0.54f, 0.8f};
  // These two assignments replace whole lists, so they have to come before the calls of `put`, and
  // the capsule has to be first for `break_capsule`.
  chamber.furniture = {{file("capsule_kal"), CAPSULE, 52, {}}};
  chamber.lamps = {{CAPSULE, 460, GLOW}};
  for (float side : {-1.f, 1.f}) {
    put(chamber, row_of("terminal"), {250 * side, -190});
    put(chamber, row_of("rack_b"), {370 * side, -150});
    put(chamber, row_of("cab_a"), {380 * side, 20});
    // Added without `put` and its table row, to give this plant a radius of 0 instead of 20.
    chamber.furniture.push_back({file("plant"), {380 * side, 230}, 0, {}});
  }
  return chamber;
}

void break_capsule(Room& chamber) {
  chamber.furniture.front().picture = file("capsule_ball");
}

void light_exit(Room& lab) {
  lab.beacons.front().lit = true;
}

bool is_exit_lit(const Room& lab) {
  return lab.beacons.front().lit;
}

// All beacons except the first, which is the exit.
std::span<Beacon> papers(Room& lab) {
  // The span refers to the room's own beacons, so changes made through it reach the room. It needs
  // the exit to exist.
  return std::span(lab.beacons).subspan(1);
}

// A paper counts as left for as long as its beacon is lit.
int papers_left(const Room& lab) {
  return int(std::count_if(lab.beacons.begin() + 1, lab.beacons.end(),
                           [](const Beacon& paper) { return paper.lit; }));
}

void draw_lab_walls(Canvas& canvas, Vec2 at, int number, LabHouse look) {
  constexpr Vec2 THRESHOLD{62, 82};  // of the picture's pixels
  // Looked up once, at the first call. `number` is 0 to 2 here too.
  static const std::array<PictureId, 3> HOUSES{file("bld1"), file("bld2"), file("bld3")};
  constexpr EnumArray<LabHouse, Colour, 3> TINTS = {{{}, {1.15f, 0.9f, 1.3f}, {0.6f, 0.6f, 0.6f}}};
  Look tinted;
  tinted.tint = TINTS[look];
  // Without a loaded picture nothing is drawn, and the next call asks again.
  if (const Picture* house = picture(HOUSES[size_t(number)]))
    canvas.picture(*house, on_ground_pixel(at), THRESHOLD, GROUND_SCALE, 0, tinted);
}

void draw_lab_house(Canvas& canvas, Vec2 at, int number, LabHouse look, float time) {
  if (look != LabHouse::empty) {
    Colour glow = look == LabHouse::calls ? PAPER : VIOLET;
    // Swings between -1 and 1, so the pool's radius goes from 41 to 51 and the ripple's from 38 to
    // 46.
    float beat = std::sin(3 * time);
    canvas.place({0, LAYER_MARKS});
    draw_pool(canvas, at, 46 + 5 * beat, glow.alpha(0.25f));
    draw_ripple(canvas, at, 42 + 4 * beat, glow.alpha(0.7f), Ripple::whole);
  }
  canvas.place({0, LAYER_WORLD, at.y - LAB_DEPTH});
  draw_lab_walls(canvas, at, number, look);
}
