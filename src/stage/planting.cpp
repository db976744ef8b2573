#include "stage/planting.h"

#include "stage/noise.h"

namespace {

// World pixels that a prop keeps free around itself.
struct Placed {
  Vec2 at;
  float room;
  PropKind kind;
};

float seen_radius(PropKind kind, float radius) {
  if (kind == PropKind::tree) return 28;
  return kind == PropKind::rock ? 24 : radius;
}

// Nothing worth finding stands behind a crown or in front of a trunk.
bool hides(const Placed& tree, const Placed& find) {
  if (tree.kind != PropKind::tree || find.kind == PropKind::tree || find.kind == PropKind::rock)
    return false;
  Vec2 from = find.at - tree.at;
  return std::abs(from.x) < 38 + 0.9f * find.room && from.y > -110 && from.y < 50 + find.room;
}

double from_origin(Tile tile) {
  double x = tile.x + 0.5, y = tile.y + 0.5;
  return std::sqrt(x * x + y * y);
}

class Planting {
 public:
  Planting(World& world, Chunk& chunk)
      : world_(world),
        ground_(world.ground),
        chunk_(chunk),
        seed_(world.ground.seed()),
        corner_{chunk.at.x * CHUNK_TILES, chunk.at.y * CHUNK_TILES},
        random_(own_seed()) {}

  void all() {
    remember_neighbours();
    for (int y = 0; y < CHUNK_TILES; ++y)
      for (int x = 0; x < CHUNK_TILES; ++x) wood_and_rocks({corner_.x + x, corner_.y + y});
    finds();
    grass();
  }

 private:
  uint64_t own_seed() const {
    int64_t mixed = int64_t(chunk_.at.x) * 73856093 ^ int64_t(chunk_.at.y) * 19349663 ^
                    int64_t(seed_) * 83492791;
    return uint64_t(std::abs(mixed)) + 1;
  }

  void remember_neighbours() {
    world_.each_prop_near(
        {(float(chunk_.at.x) + 0.5f) * CHUNK, (float(chunk_.at.y) + 0.5f) * CHUNK},
        [&](const Prop& prop) { remember(prop); });
  }
  void remember(const Prop& prop) {
    placed_.push_back(
        {prop.at, std::max(prop.radius, seen_radius(prop.kind, prop.radius)), prop.kind});
  }

  void wood_and_rocks(Tile tile) {
    double chance = hash_unit(tile.x, tile.y, seed_ + 404);
    bool rock = chance > 0.994;
    if (!rock && chance >= 0.045) return;
    if (from_origin(tile) < 8 || !ground_.is_open(tile)) return;
    bool tree = chance < 0.004 || (!rock && fbm(tile.x / 10.0, tile.y / 10.0, seed_ + 505) > 0.62);
    if (!tree && !rock) return;
    float x = (float(tile.x) + 0.5f) * TILE + random_.range(-8, 8);
    float y = (float(tile.y) + 0.5f) * TILE + random_.range(-6, 6);
    if (rock) add(PropKind::rock, {x, y}, 18);
    if (tree && ground_.has_tree_room(tile)) add(PropKind::tree, {x, y}, 15);
  }

  void finds() {
    const Finds& wanted = world_.finds;
    if (random_.chance(0.22f * wanted.chests) && wanted.any) find(PropKind::chest, 16, 7);
    if (random_.chance(0.08f) && wanted.any) find(PropKind::spring, 40, 10);
    if (random_.chance(0.08f) && wanted.any) {
      legend_ = random_.chance(0.25f) && wanted.legends;
      find(PropKind::altar, legend_ ? 100 : 18, 10);
    }
    if (random_.chance(0.3f)) find(PropKind::trap, 16, 13);
  }

  // Ten places are tried, never on the chunk's rim.
  void find(PropKind kind, float radius, double tiles_from_origin) {
    for (int attempt = 0; attempt < 10; ++attempt) {
      int x = corner_.x + random_.between(1, 14);
      int y = corner_.y + random_.between(1, 14);
      if (from_origin({x, y}) < tiles_from_origin || !ground_.is_open({x, y})) continue;
      Vec2 at{(float(x) + 0.5f) * TILE, (float(y) + 0.5f) * TILE + 10};
      if (add(kind, at, radius)) return;
    }
  }

  bool add(PropKind kind, Vec2 at, float radius) {
    Placed wish{at, seen_radius(kind, radius), kind};
    for (const Placed& other : placed_) {
      float room = other.room + wish.room + 6;
      if (distance2(other.at, at) < room * room || hides(other, wish) || hides(wish, other))
        return false;
    }
    bool scenery = kind == PropKind::tree || kind == PropKind::rock;
    if (grass_near(at, scenery ? 30 : radius + 34)) return false;

    Prop prop;
    prop.at = at;
    prop.kind = kind;
    prop.radius = radius;
    prop.look = random_.unit();
    if (kind == PropKind::chest) {
      prop.chest = any_chest();
      if (prop.chest == Chest::big) prop.radius = 22;
    }
    if (kind == PropKind::spring) prop.charge = SPRING_HEALTH;
    if (kind == PropKind::trap) prop.trap = Trap(random_.below(trap_count));
    if (kind == PropKind::altar) {
      prop.power = Power(random_.below(power_count));
      prop.legend = legend_;
    }
    if (prop.is_solid() || prop.legend) chunk_.obstacles.push_back({at, radius, prop.legend});
    remember(prop);
    chunk_.props.push_back(world_.props.handle(world_.props.add(prop)));
    return true;
  }

  Chest any_chest() {
    float chance = random_.unit();
    if (chance < 0.2f) return Chest::big;
    if (chance < 0.32f) return Chest::paid;
    if (chance < 0.42f) return random_.chance(0.5f) ? Chest::trap : Chest::trapv;
    return Chest::plain;
  }

  // Of the neighbours: this chunk's own comes last.
  bool grass_near(Vec2 at, float radius) const {
    for (int y = chunk_.at.y - 1; y <= chunk_.at.y + 1; ++y)
      for (int x = chunk_.at.x - 1; x <= chunk_.at.x + 1; ++x)
        if (const Chunk* near = world_.chunk({x, y}))
          for (const GrassTuft& tuft : near->grass)
            if (distance2(tuft.foot - Vec2{0, FOOT}, at) <= radius * radius) return true;
    return false;
  }

  // In patches, on a lattice of half tiles whose odd rows are shifted.
  void grass() {
    for (int j = 0; j < 2 * CHUNK_TILES; ++j)
      for (int i = 0; i < 2 * CHUNK_TILES; ++i) {
        if (hash_unit(i + 2 * corner_.x, j + 2 * corner_.y, seed_ + 808) > 0.38) continue;
        double x = corner_.x * double(TILE) + i * 24 + (j % 2 ? 24 : 12);
        double y = corner_.y * double(TILE) + j * 24 + 12;
        if (x * x + y * y < 384 * 384) continue;
        if (fbm(x / 240, y / 240, seed_ + 707) < 0.66) continue;
        if (!open_around(tile_of({float(x), float(y)}))) continue;
        x += hash_unit(i, j + corner_.x, seed_ + 909) * 6 - 3;
        y += hash_unit(j, i + corner_.y, seed_ + 919) * 4 - 2;
        Vec2 at{float(x), float(y)};
        if (has_room(at)) chunk_.grass.push_back({at + Vec2{0, FOOT}, random_.unit() * TAU});
      }
    std::sort(chunk_.grass.begin(), chunk_.grass.end(), [](const GrassTuft& a, const GrassTuft& b) {
      return a.foot.y != b.foot.y ? a.foot.y < b.foot.y : a.foot.x < b.foot.x;
    });
  }
  bool open_around(Tile tile) const {
    for (int y = tile.y - 2; y <= tile.y + 2; ++y)
      for (int x = tile.x - 2; x <= tile.x + 2; ++x)
        if (!ground_.is_floor({x, y})) return false;
    return true;
  }
  bool has_room(Vec2 at) const {
    for (const Placed& other : placed_) {
      float room = other.room + (other.kind == PropKind::tree ? 22.f : 40.f);
      if (distance2(other.at, at) < room * room) return false;
    }
    return true;
  }

  static constexpr float FOOT = 14;  // from the place that needs room down to a tuft's foot

  World& world_;
  const Ground& ground_;
  Chunk& chunk_;
  int seed_;
  Tile corner_;
  Random random_;
  bool legend_ = false;
  std::vector<Placed> placed_;
};

}  // namespace

void plant(World& world, Chunk& chunk) {
  Planting(world, chunk).all();
}
