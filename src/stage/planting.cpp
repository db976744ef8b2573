#include "stage/planting.h"

#include "stage/noise.h"

namespace {

double from_origin(Tile tile) {
  double x = tile.x + 0.5, y = tile.y + 0.5;
  return std::sqrt(x * x + y * y);
}

Tile first_tile(const Chunk& chunk) {
  return {chunk.at.x * CHUNK_TILES, chunk.at.y * CHUNK_TILES};
}

// World pixels that a prop keeps free around itself.
float room_of(const Prop& prop) {
  if (prop.kind == PropKind::tree) return 28;
  return prop.kind == PropKind::rock ? 24 : prop.radius;
}

// Nothing worth finding stands behind a crown or in front of a trunk.
bool hides(const Prop& tree, const Prop& find) {
  if (tree.kind != PropKind::tree || find.is_solid()) return false;
  Vec2 from = find.at - tree.at;
  return std::abs(from.x) < 38 + 0.9f * find.radius && from.y > -110 && from.y < 50 + find.radius;
}

bool crowd(const Prop& a, const Prop& b) {
  float room = room_of(a) + room_of(b) + 6;
  return distance2(a.at, b.at) < room * room || hides(a, b) || hides(b, a);
}

// Scenery gives way to finds, and else who stands further down. That the other one may have to give
// way itself doesn't matter: so no chunk needs to know more than its neighbours' plans.
bool gives_way(const Prop& prop, const Prop& to) {
  if (!crowd(prop, to)) return false;
  if (prop.is_solid() != to.is_solid()) return prop.is_solid();
  return prop.at.y != to.at.y ? prop.at.y > to.at.y : prop.at.x > to.at.x;
}

// --- The plan

class Plan {
 public:
  Plan(Chunk& chunk, const Ground& ground, const Finds& wanted)
      : props_(chunk.plan),
        ground_(ground),
        wanted_(wanted),
        corner_(first_tile(chunk)),
        random_(own_seed(chunk.at)) {}

  void all() {
    for (int y = 0; y < CHUNK_TILES; ++y)
      for (int x = 0; x < CHUNK_TILES; ++x) wood_and_rocks({corner_.x + x, corner_.y + y});
    finds();
  }

 private:
  uint64_t own_seed(Tile chunk) const {
    int64_t mixed = int64_t(chunk.x) * 73856093 ^ int64_t(chunk.y) * 19349663 ^
                    int64_t(ground_.seed()) * 83492791;
    return uint64_t(std::abs(mixed)) + 1;
  }

  void wood_and_rocks(Tile tile) {
    double chance = hash_unit(tile.x, tile.y, ground_.seed() + 404);
    bool rock = chance > 0.994;
    if (!rock && chance >= 0.045) return;
    if (from_origin(tile) < 8 || !ground_.is_open(tile)) return;
    bool grove = fbm(tile.x / 10.0, tile.y / 10.0, ground_.seed() + 505) > 0.62;
    if (!rock && !grove && chance >= 0.004) return;
    Vec2 at{(float(tile.x) + 0.5f) * TILE + random_.range(-8, 8),
            (float(tile.y) + 0.5f) * TILE + random_.range(-6, 6)};
    if (rock)
      add({.kind = PropKind::rock, .radius = 18}, at);
    else if (ground_.has_tree_room(tile))
      add({.kind = PropKind::tree, .radius = 15}, at);
  }

  void finds() {
    if (random_.chance(0.22f * wanted_.chests) && wanted_.any) find(any_chest(), 7);
    if (random_.chance(0.08f) && wanted_.any)
      find({.kind = PropKind::spring, .radius = 40, .charge = SPRING_HEALTH}, 10);
    if (random_.chance(0.08f) && wanted_.any) find(any_altar(), 10);
    if (random_.chance(0.3f))
      find({.kind = PropKind::trap, .trap = Trap(random_.below(trap_count)), .radius = 16}, 13);
  }

  Prop any_chest() {
    Prop chest{.kind = PropKind::chest, .radius = 16};
    float chance = random_.unit();
    if (chance < 0.2f) {
      chest.chest = Chest::big;
      chest.radius = 22;
    } else if (chance < 0.32f) {
      chest.chest = Chest::paid;
    } else if (chance < 0.42f) {
      chest.chest = random_.chance(0.5f) ? Chest::trap : Chest::trapv;
    }
    return chest;
  }

  Prop any_altar() {
    bool legend = random_.chance(0.25f) && wanted_.legends;
    return {.kind = PropKind::altar,
            .power = Power(random_.below(power_count)),
            .legend = legend,
            .radius = legend ? 100.f : 18.f};
  }

  // Ten places are tried, never on the chunk's rim.
  void find(const Prop& prop, double tiles_from_origin) {
    for (int attempt = 0; attempt < 10; ++attempt) {
      Tile tile{corner_.x + random_.between(1, 14), corner_.y + random_.between(1, 14)};
      if (from_origin(tile) < tiles_from_origin || !ground_.is_open(tile)) continue;
      if (add(prop, {(float(tile.x) + 0.5f) * TILE, (float(tile.y) + 0.5f) * TILE + 10})) return;
    }
  }

  bool add(Prop prop, Vec2 at) {
    prop.at = at;
    for (const Prop& other : props_)
      if (crowd(prop, other)) return false;
    prop.look = random_.unit();
    props_.push_back(prop);
    return true;
  }

  std::vector<Prop>& props_;
  const Ground& ground_;
  const Finds& wanted_;
  Tile corner_;
  Random random_;
};

// --- What becomes of it

bool must_go(const Prop& prop, const Chunk& chunk, const Neighbours& around) {
  for (const Chunk* near : around)
    if (near != &chunk)
      for (const Prop& other : near->plan)
        if (gives_way(prop, other)) return true;
  return false;
}

bool has_grass_room(Vec2 at, const Neighbours& around) {
  for (const Chunk* near : around)
    for (const Prop& prop : near->plan) {
      float room = room_of(prop) + (prop.kind == PropKind::tree ? 22.f : 40.f);
      if (distance2(prop.at, at) < room * room) return false;
    }
  return true;
}

bool open_around(const Ground& ground, Tile tile) {
  for (int y = tile.y - 2; y <= tile.y + 2; ++y)
    for (int x = tile.x - 2; x <= tile.x + 2; ++x)
      if (!ground.is_floor({x, y})) return false;
  return true;
}

// In patches, on a lattice of half tiles whose odd rows are shifted.
void sow_grass(Chunk& chunk, const Neighbours& around, const Ground& ground) {
  constexpr float FOOT = 14;  // from the place that needs room down to a tuft's foot
  Tile corner = first_tile(chunk);
  int seed = ground.seed();
  for (int j = 0; j < 2 * CHUNK_TILES; ++j)
    for (int i = 0; i < 2 * CHUNK_TILES; ++i) {
      int column = i + 2 * corner.x, row = j + 2 * corner.y;
      if (hash_unit(column, row, seed + 808) > 0.38) continue;
      double x = corner.x * double(TILE) + i * 24 + (j % 2 ? 24 : 12);
      double y = corner.y * double(TILE) + j * 24 + 12;
      if (x * x + y * y < 384 * 384) continue;
      if (fbm(x / 240, y / 240, seed + 707) < 0.66) continue;
      if (!open_around(ground, tile_of({float(x), float(y)}))) continue;
      x += hash_unit(i, j + corner.x, seed + 909) * 6 - 3;
      y += hash_unit(j, i + corner.y, seed + 919) * 4 - 2;
      Vec2 at{float(x), float(y)};
      if (!has_grass_room(at, around)) continue;
      chunk.grass.push_back({at + Vec2{0, FOOT}, float(hash_unit(column, row, seed + 929)) * TAU});
    }
  std::sort(chunk.grass.begin(), chunk.grass.end(), [](const GrassTuft& a, const GrassTuft& b) {
    return a.foot.y != b.foot.y ? a.foot.y < b.foot.y : a.foot.x < b.foot.x;
  });
}

}  // namespace

void plan_props(Chunk& chunk, const Ground& ground, const Finds& wanted) {
  Plan(chunk, ground, wanted).all();
}

void plant(Chunk& chunk, const Neighbours& around, const Ground& ground, Pool<Prop>& props) {
  for (const Prop& prop : chunk.plan) {
    if (must_go(prop, chunk, around)) continue;
    chunk.props.push_back(props.handle(props.add(prop)));
    if (prop.is_solid() || prop.legend)
      chunk.obstacles.push_back({prop.at, prop.radius, prop.legend});
  }
  sow_grass(chunk, around, ground);
}
