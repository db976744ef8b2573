/*
 * Works out the terrain of a tile from the seed, or from an arena's plan, and answers questions
 * about depth, collision and blocked shots with it. Terrain comes in two layers: first floor,
 * lakes and walls from noise, then extra rocks near the shores, which depend on the first layer of
 * the tiles around. Answers are kept in a cache that even const methods write to. The biome and
 * its fade are separate state and do not affect the shape.
 */
#include "stage/ground.h"

#include <climits>

#include "stage/noise.h"
#include "stage/shore.h"

namespace {

// known() masks with 15 to find a slot, so this has to stay 16.
constexpr int CACHE_SIDE = 16;  // chunks
constexpr float FADE_SECONDS = 2.6f;

// In tiles.
constexpr double CLEARING_RADIUS = 9, FULL_WALLS_FROM = 17, SHORE_ROCKS_FROM = 12, LAKES_FROM = 15;
constexpr int LAKE_CELL = 30;  // size of a cell with at most one lake

}  // namespace

// Rounds down rather than toward zero, so that half a tile left of the origin is tile -1, not 0.
Tile tile_of(Vec2 at) {
  return {int(std::floor(at.x / TILE)), int(std::floor(at.y / TILE))};
}
Vec2 middle_of(Tile tile) {
  return {(float(tile.x) + 0.5f) * TILE, (float(tile.y) + 0.5f) * TILE};
}
double from_origin(Tile tile) {
  double x = tile.x + 0.5, y = tile.y + 0.5;
  return std::sqrt(x * x + y * y);
}
Tile chunk_of(Vec2 at) {
  return {int(std::floor(at.x / CHUNK)), int(std::floor(at.y / CHUNK))};
}

Vec2 push_rect(Vec2 at, float radius, const Rect& r) {
  Vec2 nearest{std::clamp(at.x, r.x, r.right()), std::clamp(at.y, r.y, r.bottom())};
  // The centre is inside or on the border, where there is no direction to push along, so it leaves
  // by the nearest side; ties go to left, right, top, bottom in that order.
  if (nearest == at) {
    float left = at.x - r.x, right = r.right() - at.x, top = at.y - r.y, bottom = r.bottom() - at.y;
    float least = std::min({left, right, top, bottom});
    if (left == least) return {r.x - radius, at.y};
    if (right == least) return {r.right() + radius, at.y};
    if (top == least) return {at.x, r.y - radius};
    return {at.x, r.bottom() + radius};
  }
  if (distance2(nearest, at) >= radius * radius) return at;
  return nearest + direction(at - nearest) * radius;
}

// `otherwise` should have length 1, or the point does not end up at `room` from the centre.
Vec2 push_disc(Vec2 at, Vec2 centre, float room, Vec2 otherwise) {
  Vec2 from = at - centre;
  if (length2(from) >= room * room) return at;
  return centre + (length2(from) < 0.0001f ? otherwise : direction(from)) * room;
}

// INT_MIN marks a slot as empty: chunk numbers are tile numbers divided by 16 and never get that
// low.
Ground::Ground(int seed)
    : seed_(seed), known_(CACHE_SIDE * CACHE_SIDE, Known{INT_MIN, INT_MIN, {}}) {}

Ground::Ground(const Arena& arena) : Ground(arena.seed()) {
  arena_ = arena;
  biome_ = last_biome_ = arena.biome();
}

uint8_t& Ground::known(Tile tile) const {
  Tile chunk = chunk_of(tile);
  Known& k = known_[size_t((chunk.y & 15) * CACHE_SIDE + (chunk.x & 15))];
  // Chunks 3 and 19 share a slot, and the newcomer wipes all answers of the other. A reference
  // from here is therefore only good until the next lookup in another chunk.
  if (k.x != chunk.x || k.y != chunk.y) k = {chunk.x, chunk.y, {}};
  return k.tiles[(tile.y & 15) * CHUNK_TILES + (tile.x & 15)];
}

template <class Answer>
Answer Ground::recall(Tile tile, Bits what, Answer (Ground::*find_out)(Tile) const) const {
  if (int answer = known(tile) >> what.from & what.mask) return Answer(answer - 1);
  Answer answer = (this->*find_out)(tile);
  // Looks the tile up again, because find_out may have asked about other chunks and replaced the
  // slot. The field is still 0 here, so `|=` is enough; an answer of 2 is stored as 3.
  known(tile) |= uint8_t((int(answer) + 1) << what.from);
  return answer;
}

Terrain Ground::terrain(Tile tile) const {
  return recall(tile, TERRAIN, &Ground::find_terrain);
}

Terrain Ground::find_terrain(Tile tile) const {
  return arena_ ? arena_->terrain(tile) : line_shores(tile);
}

Terrain Ground::line_shores(Tile tile) const {
  Terrain bare = bare_terrain(tile);
  if (bare != Terrain::floor || from_origin(tile) < SHORE_ROCKS_FROM) return bare;
  if (fbm(tile.x / 3.5, tile.y / 3.5, seed_ + 910) <= 0.66) return bare;
  return near_lake(tile) ? Terrain::wall : bare;
}

Terrain Ground::bare_terrain(Tile tile) const {
  return recall(tile, BARE, &Ground::work_out);
}

// Tests the 13 tiles within two steps, counted along rows and columns. It has to ask for the bare
// terrain: terrain() would come back here through line_shores() and might never end.
bool Ground::near_lake(Tile tile) const {
  for (int dy = -2; dy <= 2; ++dy)
    for (int dx = std::abs(dy) - 2; dx <= 2 - std::abs(dy); ++dx)
      if (bare_terrain({tile.x + dx, tile.y + dy}) == Terrain::liquid) return true;
  return false;
}

// The start area around the origin is free; the density of rocks increases from there.
Terrain Ground::work_out(Tile tile) const {
  double far = from_origin(tile);
  if (far < CLEARING_RADIUS) return Terrain::floor;
  if (is_lake(tile)) return Terrain::liquid;
  // Halfway, at 13 tiles, the ramp is 0.5 and noise must exceed 0.865 to make a wall; from 17
  // tiles on, 0.73 is enough.
  double ramp = std::min((far - CLEARING_RADIUS) / (FULL_WALLS_FROM - CLEARING_RADIUS), 1.0);
  bool wall = fbm(tile.x / 8.0, tile.y / 8.0, seed_ + 202) > 1 - 0.27 * ramp;
  return wall ? Terrain::wall : Terrain::floor;
}

bool Ground::is_lake(Tile tile) const {
  double x = tile.x + 0.5, y = tile.y + 0.5;
  int cell_x = floor_div(tile.x, LAKE_CELL), cell_y = floor_div(tile.y, LAKE_CELL);
  // A lake's centre is at least 4.5 tiles inside its cell, and its shore is less than 8.5 tiles
  // from there, so it can reach into the next cell but not beyond. Hence the neighbours are
  // searched too.
  for (int cy = cell_y - 1; cy <= cell_y + 1; ++cy)
    for (int cx = cell_x - 1; cx <= cell_x + 1; ++cx) {
      auto chance = [&](int salt) { return hash_unit(cx, cy, seed_ + salt); };
      if (chance(500) > 0.6) continue;
      double mx = (cx + 0.15 + 0.7 * chance(501)) * LAKE_CELL;
      double my = (cy + 0.15 + 0.7 * chance(502)) * LAKE_CELL;
      if (std::sqrt(mx * mx + my * my) < LAKES_FROM) continue;
      double dx = (x - mx) / (3.4 + 2.6 * chance(503)), dy = (y - my) / (3.0 + 2.2 * chance(504));
      double far = dx * dx + dy * dy;
      if (far >= 2) continue;  // outside, whatever the irregularity of the shore
      double wobble = (fbm(x / 5, y / 5, seed_ + 111) - 0.5) * 1.5 +
                      (fbm(x / 2.2, y / 2.2, seed_ + 113) - 0.5) * 0.5;
      if (far < 1 + wobble) return true;
    }
  return false;
}

bool Ground::is_floor(Tile from, Tile to) const {
  for (int y = from.y; y <= to.y; ++y)
    for (int x = from.x; x <= to.x; ++x)
      if (!is_floor({x, y})) return false;
  return true;
}

Ground::Lakes Ground::count_lakes(Tile tile) const {
  int lakes = 0;
  for (int y = tile.y - 1; y <= tile.y + 1; ++y)
    for (int x = tile.x - 1; x <= tile.x + 1; ++x) lakes += terrain({x, y}) == Terrain::liquid;
  // Nine is the tile and all eight around it; only a mixture makes depth() work out the shore.
  return lakes == 0 ? Lakes::none : lakes < 9 ? Lakes::some : Lakes::all;
}

// Only expensive near a shore.
float Ground::depth(Vec2 at) const {
  Tile tile = tile_of(at);
  Lakes around = recall(tile, LAKES, &Ground::count_lakes);
  if (around == Lakes::none) return -Shore::MAX_DISTANCE;
  if (around == Lakes::all) return Shore::MAX_DISTANCE;
  TilesAround lakes{};
  for (int y = 0; y < 5; ++y)
    for (int x = 0; x < 5; ++x)
      lakes[size_t(y)] |= uint32_t(terrain({tile.x + x - 2, tile.y + y - 2}) == Terrain::liquid)
                          << x;
  Vec2 corner{float(tile.x * TILE_PIXELS), float(tile.y * TILE_PIXELS)};
  return Shore(lakes, tile.x, tile.y).depth(at / GROUND_SCALE - corner);
}

Liquid Ground::liquid_at(Vec2 at) const {
  return depth(at) > 0 ? look().liquid : Liquid::none;
}

// Each push starts from where the last one left the circle, so the order of the tiles matters. The
// tiles themselves are chosen around the starting position.
Vec2 Ground::collide(Vec2 at, float radius) const {
  int reach = 1 + int(radius / TILE);
  Tile middle = tile_of(at);
  for (int y = middle.y - reach; y <= middle.y + reach; ++y)
    for (int x = middle.x - reach; x <= middle.x + reach; ++x)
      if (stops(terrain({x, y})))
        at = push_rect(at, radius, {float(x) * TILE, float(y) * TILE, TILE, TILE});
  return at;
}

// Called for up to a thousand shots, most of which stay within one tile.
bool Ground::wall_between(Vec2 from, Vec2 to) const {
  constexpr Vec2 SHOT_HALF_SIZE{2, 2};
  for (Vec2 at : {from, mix(from, to, 0.5f), to}) {
    Tile first = tile_of(at - SHOT_HALF_SIZE), last = tile_of(at + SHOT_HALF_SIZE);
    for (int y = first.y; y <= last.y; ++y)
      for (int x = first.x; x <= last.x; ++x)
        if (stops(terrain({x, y}))) return true;
  }
  return false;
}

void Ground::set_biome(int number, bool at_once) {
  // The second remainder brings negative numbers into range: -1 becomes the last biome.
  number = (number % BIOME_COUNT + BIOME_COUNT) % BIOME_COUNT;
  // Returning early keeps a fade that is under way from starting again.
  if (number == biome_) return;
  last_biome_ = biome_;
  biome_ = number;
  fade_ = at_once ? 1 : 0;
}

void Ground::step(float dt) {
  fade_ = std::min(fade_ + dt / FADE_SECONDS, 1.f);
}
