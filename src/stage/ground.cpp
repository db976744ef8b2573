#include "stage/ground.h"

#include <climits>

#include "stage/drift.h"
#include "stage/noise.h"
#include "stage/tiles.h"

namespace {

constexpr int KNOWN_SIDE = 16;  // chunks
constexpr float FADE = 2.6f;    // seconds

// In tiles.
constexpr double CLEARING = 9, WALLS_IN_FULL = 17, SHORE_ROCKS_FROM = 12, LAKES_FROM = 15;
constexpr int LAKE_CELL = 30;  // a square that holds one lake at most

double from_origin(Tile tile) {
  double x = tile.x + 0.5, y = tile.y + 0.5;
  return std::sqrt(x * x + y * y);
}

int floor_div(int a, int b) {
  return a / b - (a % b < 0);
}

// What is known of a tile, in two bits each: 0 when unknown, else one more than the answer.
constexpr int RAW = 0, FULL = 2, DIRT = 4;

int recall(uint8_t known, int what) {
  return (known >> what & 3) - 1;
}
uint8_t remember(int what, int answer) {
  return uint8_t((answer + 1) << what);
}

// The value between four known ones, of which `know(x, y)` tells each.
template <class Know>
float between_four(Vec2 at, Know know) {
  int x = int(std::floor(at.x)), y = int(std::floor(at.y));
  float right = at.x - float(x), down = at.y - float(y);
  return mix(mix(know(x, y), know(x + 1, y), right), mix(know(x, y + 1), know(x + 1, y + 1), right),
             down);
}

}  // namespace

Tile tile_of(Vec2 at) {
  return {int(std::floor(at.x / TILE)), int(std::floor(at.y / TILE))};
}
Tile chunk_of(Vec2 at) {
  return {int(std::floor(at.x / CHUNK)), int(std::floor(at.y / CHUNK))};
}

Vec2 push_rect(Vec2 at, float radius, const Rect& r) {
  Vec2 nearest{std::clamp(at.x, r.x, r.right()), std::clamp(at.y, r.y, r.bottom())};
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

Ground::Ground(int seed)
    : seed_(seed), known_(KNOWN_SIDE * KNOWN_SIDE, Known{INT_MIN, INT_MIN, {}}) {}

uint8_t& Ground::known(Tile tile) const {
  Tile chunk = chunk_of(tile);
  Known& k = known_[size_t((chunk.y & 15) * KNOWN_SIDE + (chunk.x & 15))];
  if (k.x != chunk.x || k.y != chunk.y) k = {chunk.x, chunk.y, {}};
  return k.tiles[(tile.y & 15) * CHUNK_TILES + (tile.x & 15)];
}

Terrain Ground::terrain(Tile tile) const {
  uint8_t& tile_known = known(tile);
  if (int answer = recall(tile_known, FULL); answer >= 0) return Terrain(answer);
  Terrain answer = work_out(tile);
  tile_known |= remember(FULL, int(answer));
  return answer;
}

Terrain Ground::without_shore(Tile tile) const {
  uint8_t& tile_known = known(tile);
  if (int answer = recall(tile_known, RAW); answer >= 0) return Terrain(answer);
  Terrain answer = work_out_without_shore(tile);
  tile_known |= remember(RAW, int(answer));
  return answer;
}

bool Ground::is_dirt(Tile tile) const {
  uint8_t& tile_known = known(tile);
  if (int answer = recall(tile_known, DIRT); answer >= 0) return answer;
  bool answer = is_floor(tile) && wear(tile.x, tile.y) > WORN;
  tile_known |= remember(DIRT, answer);
  return answer;
}

double Ground::wear(double x, double y) const {
  return fbm(x / 6, y / 6, seed_ + 303);
}

// Rocks line some of the shores.
Terrain Ground::work_out(Tile tile) const {
  Terrain raw = without_shore(tile);
  if (raw != Terrain::floor || from_origin(tile) < SHORE_ROCKS_FROM) return raw;
  if (fbm(tile.x / 3.5, tile.y / 3.5, seed_ + 910) <= 0.66) return raw;
  return near_lake(tile) ? Terrain::wall : raw;
}

bool Ground::near_lake(Tile tile) const {
  for (int dy = -2; dy <= 2; ++dy)
    for (int dx = std::abs(dy) - 2; dx <= 2 - std::abs(dy); ++dx)
      if (without_shore({tile.x + dx, tile.y + dy}) == Terrain::liquid) return true;
  return false;
}

// Around the origin, where everyone starts, nothing is in the way; the rocks grow in from there.
Terrain Ground::work_out_without_shore(Tile tile) const {
  double far = from_origin(tile);
  if (far < CLEARING) return Terrain::floor;
  if (is_lake(tile)) return Terrain::liquid;
  double ramp = std::min((far - CLEARING) / (WALLS_IN_FULL - CLEARING), 1.0);
  bool wall = fbm(tile.x / 8.0, tile.y / 8.0, seed_ + 202) > 1 - 0.27 * ramp;
  return wall ? Terrain::wall : Terrain::floor;
}

bool Ground::is_lake(Tile tile) const {
  double x = tile.x + 0.5, y = tile.y + 0.5;
  int cell_x = floor_div(tile.x, LAKE_CELL), cell_y = floor_div(tile.y, LAKE_CELL);
  for (int cy = cell_y - 1; cy <= cell_y + 1; ++cy)
    for (int cx = cell_x - 1; cx <= cell_x + 1; ++cx) {
      auto chance = [&](int salt) { return hash_unit(cx, cy, seed_ + salt); };
      if (chance(500) > 0.6) continue;
      double mx = (cx + 0.15 + 0.7 * chance(501)) * LAKE_CELL;
      double my = (cy + 0.15 + 0.7 * chance(502)) * LAKE_CELL;
      if (std::sqrt(mx * mx + my * my) < LAKES_FROM) continue;
      double dx = (x - mx) / (3.4 + 2.6 * chance(503)), dy = (y - my) / (3.0 + 2.2 * chance(504));
      double far = dx * dx + dy * dy;
      if (far >= 2) continue;  // more than the wobble can reach
      double wobble = (fbm(x / 5, y / 5, seed_ + 111) - 0.5) * 1.5 +
                      (fbm(x / 2.2, y / 2.2, seed_ + 113) - 0.5) * 0.5;
      if (far < 1 + wobble) return true;
    }
  return false;
}

bool Ground::is_open(Tile tile) const {
  for (int y = tile.y - 1; y <= tile.y + 1; ++y)
    for (int x = tile.x - 1; x <= tile.x + 1; ++x)
      if (!is_floor({x, y})) return false;
  return true;
}

bool Ground::has_tree_room(Tile tile) const {
  for (int y = tile.y - 2; y <= tile.y + 1; ++y)
    for (int x = tile.x - 1; x <= tile.x + 1; ++x)
      if (!is_floor({x, y})) return false;
  return true;
}

// As the painter has it: half way between the middles of wet and dry tiles, and wavering.
float Ground::from_shore(Vec2 pixel) const {
  float waving = between_four(pixel / Field::STEP, [&](int x, int y) {
    Vec2 tiles = Vec2{float(x), float(y)} * Field::STEP / TILE_PIXELS - Vec2{0.5f, 0.5f};
    float wet = between_four(tiles, [&](int tile_x, int tile_y) {
      return wetness(tile_x, tile_y, [&](int i, int j) {
        return terrain({i, j}) == Terrain::liquid;
      });
    });
    return TILE_PIXELS * wet + SHORE_WAVER * float(hash_unit(x, y, 32) - 0.5);
  });
  return waving + SHORE_BAYS * Drift::bay_at(int(std::floor(pixel.x)), int(std::floor(pixel.y)));
}

float Ground::depth(Vec2 at) const {
  constexpr float RIM = 1;  // a dark line
  Tile tile = tile_of(at);
  int lakes = 0;
  for (int y = tile.y - 1; y <= tile.y + 1; ++y)
    for (int x = tile.x - 1; x <= tile.x + 1; ++x) lakes += terrain({x, y}) == Terrain::liquid;
  if (lakes % 9 == 0)
    return lakes ? 0.75f * TILE_PIXELS : -0.75f * TILE_PIXELS;  // no shore is near
  Vec2 pixel = at / GROUND_SCALE;
  return std::min(from_shore(pixel) - RIM, from_shore(pixel - Vec2{0, BANK}));
}

Liquid Ground::liquid_at(Vec2 at) const {
  return depth(at) > 0 ? look().liquid : Liquid::none;
}

Vec2 Ground::collide(Vec2 at, float radius) const {
  int reach = 1 + int(radius / TILE);
  Tile middle = tile_of(at);
  for (int y = middle.y - reach; y <= middle.y + reach; ++y)
    for (int x = middle.x - reach; x <= middle.x + reach; ++x)
      if (terrain({x, y}) == Terrain::wall)
        at = push_rect(at, radius, {float(x) * TILE, float(y) * TILE, TILE, TILE});
  return at;
}

bool Ground::wall_between(Vec2 from, Vec2 to) const {
  for (Vec2 at : {from, mix(from, to, 0.5f), to})
    if (distance2(collide(at, 2), at) > 0.01f) return true;
  return false;
}

void Ground::set_biome(int number, bool at_once) {
  number = (number % biome_count + biome_count) % biome_count;
  if (number == biome_) return;
  last_biome_ = biome_;
  biome_ = number;
  fade_ = at_once ? 1 : 0;
}

void Ground::step(float dt) {
  fade_ = std::min(fade_ + dt / FADE, 1.f);
}
