/*
 * Decides where trees, rocks, finds and grass stand, in two steps for each chunk. plan_props
 * writes a chunk's plan from the seed and the ground alone, without looking at other chunks. plant
 * then needs the finished plans of all the neighbours it is given: it leaves out props that give
 * way to theirs, puts the rest into the pool and sows grass around what was planned. It doesn't
 * change any plan, so the order in which chunks are planted doesn't matter. Arenas are furnished
 * completely in the first step, apart from the pool.
 */
#include "stage/planting.h"

#include "stage/noise.h"
#include "stage/sprites.h"
#include "stage/tiles.h"
#include "stage/wear.h"

namespace {

constexpr float TREE_RADIUS = 15, ROCK_RADIUS = 18;

Tile first_tile(const Chunk& chunk) {
  return {chunk.at.x * CHUNK_TILES, chunk.at.y * CHUNK_TILES};
}

// `room` is in ground pixels.
bool on_path(const Ground& ground, Vec2 at, double room) {
  // `room` widens the path: with 10, places up to 10 ground pixels outside it count as on it.
  return path_depth(ground, at.x / TILE, at.y / TILE) > -room;
}

// The distance that a prop keeps from others, in world pixels.
float room_of(const Prop& prop) {
  // More than the radius of a tree or rock, which is 15 or 18, so that scenery doesn't stand trunk
  // to trunk.
  if (prop.kind == PropKind::tree) return 28;
  return prop.kind == PropKind::rock ? 24 : prop.radius;
}

// The area of its picture with a small margin, relative to its foot.
Rect picture_of(const Prop& prop) {
  switch (prop.kind) {
    case PropKind::tree:
      return int(prop.look * TREE_LOOKS) == OLD_TREE ? Rect{-65, -150, 130, 176}
                                                     : Rect{-50, -122, 100, 148};
    case PropKind::rock:
      return {-48, -62, 96, 74};
    case PropKind::chest:
      return prop.chest == Chest::big ? Rect{-42, -66, 84, 78} : Rect{-30, -50, 60, 62};
    case PropKind::spring:
      return {-38, -28, 76, 56};
    case PropKind::altar:
      return prop.legend ? Rect{-112, -206, 224, 300} : Rect{-36, -84, 72, 96};
    case PropKind::trap:
      break;
  }
  return {-30, -30, 60, 60};
}

// Whether two props are too close. Only treetops may overlap.
bool crowd(const Prop& a, const Prop& b) {
  // Two trees need 28 + 28 + 6 = 62 world pixels between their feet, a tree and a rock 58.
  float room = room_of(a) + room_of(b) + 6;
  if (distance2(a.at, b.at) < room * room) return true;
  return (a.kind != PropKind::tree || b.kind != PropKind::tree) &&
         picture_of(a).moved(a.at).meets(picture_of(b).moved(b.at));
}

// Which of two conflicting props is removed: scenery before finds, finds before altars, otherwise
// the lower one. It doesn't matter whether the other one is removed too, so a chunk only needs its
// neighbours' plans.
bool gives_way(const Prop& prop, const Prop& to) {
  if (!crowd(prop, to)) return false;
  auto worth = [](const Prop& p) {
    return p.is_solid() ? 0 : p.legend ? 3 : p.kind == PropKind::altar ? 2 : 1;
  };
  // The comparison gives opposite answers for the two props, so chunks that look at the same pair
  // from either side agree on which one stays. The position settles equal worth.
  if (worth(prop) != worth(to)) return worth(prop) < worth(to);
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
    // Finds come first because `add` refuses whatever crowds an earlier prop; otherwise trees
    // could take their places. Only finds draw from `random_`, while scenery uses hashes of its
    // position.
    finds();
    for (int y = 0; y < CHUNK_TILES; ++y)
      for (int x = 0; x < CHUNK_TILES; ++x) wood_and_rocks({corner_.x + x, corner_.y + y});
    // True for the four chunks whose corners touch at the origin; each plants its own quarter.
    auto meets_origin = [](int corner) { return corner == 0 || corner == -CHUNK_TILES; };
    if (meets_origin(corner_.x) && meets_origin(corner_.y)) plant_first_view();
  }

 private:
  uint64_t own_seed(Tile chunk) const {
    // Multiplied in 64 bits, so large coordinates can't overflow. The 1 that is added keeps the
    // seed from being 0.
    int64_t mixed = int64_t(chunk.x) * 73856093 ^ int64_t(chunk.y) * 19349663 ^
                    int64_t(ground_.seed()) * 83492791;
    return uint64_t(std::abs(mixed)) + 1;
  }

  void wood_and_rocks(Tile tile) {
    // One number decides everything: above 0.993 is a rock, below 0.005 a tree anywhere, and from
    // there to 0.054 a tree only in a grove. So 0.03 gives a tree where the noise is above 0.62
    // and nothing elsewhere.
    double chance = hash_unit(tile.x, tile.y, ground_.seed() + 404);
    bool rock = chance > 0.993;
    if (!rock && chance >= 0.054) return;
    // These tests and the one above come before the noise, so that it is computed for few tiles.
    if (from_origin(tile) < 7 || !ground_.is_open(tile)) return;
    bool grove = fbm(tile.x / 10.0, tile.y / 10.0, ground_.seed() + 505) > 0.62;
    if (!rock && !grove && chance >= 0.005) return;
    auto aside = [&](int salt) {
      return float(2 * hash_unit(tile.x, tile.y, ground_.seed() + salt) - 1);
    };
    grow(rock, middle_of(tile) + Vec2{8 * aside(606), 6 * aside(607)});
  }

  // Places props in each quarter of the first view, around a free centre.
  void plant_first_view() {
    // Points from the origin into this chunk's quarter, so the same positive offsets serve all
    // four.
    Vec2 way{corner_.x < 0 ? -1.f : 1.f, corner_.y < 0 ? -1.f : 1.f};
    auto chance = [&](int i, int salt) {
      return float(hash_unit(4 * corner_.x + i, corner_.y, ground_.seed() + salt));
    };
    Vec2 first;
    for (int i = 0; i < 8; ++i) {  // the first tries may be on a path
      first = {180 + 180 * chance(i, 610), 90 + 110 * chance(i, 611)};
      if (grow(chance(i, 612) < 0.2f, {way.x * first.x, way.y * first.y})) break;
    }
    // Up to three companions, from 40 before to 140 beyond the first prop across, and from 40
    // before to 90 beyond it down. If all eight tries failed, they gather around the last place
    // tried.
    for (int i = 8; i < 11; ++i) {
      Vec2 next = first + Vec2{180 * chance(i, 610) - 40, 130 * chance(i, 611) - 40};
      if (chance(i, 613) < 0.6f) grow(chance(i, 612) < 0.3f, {way.x * next.x, way.y * next.y});
    }
  }

  bool grow(bool rock, Vec2 at) {
    constexpr float START_CLEARING = 202;  // world pixels around the origin
    if (length(at) < START_CLEARING) return false;
    Tile tile = tile_of(at);
    int crown = rock ? 0 : 1;  // the crown covers what is behind it
    // Needs floor on the tiles all around, and for a tree one more row above, so that no wall is
    // hidden behind its crown.
    if (!ground_.is_floor({tile.x - 1, tile.y - 1 - crown}, {tile.x + 1, tile.y + 1})) return false;
    if (on_path(ground_, at, 10)) return false;
    Prop prop{.kind = rock ? PropKind::rock : PropKind::tree,
              .radius = rock ? ROCK_RADIUS : TREE_RADIUS};
    prop.look = float(hash_unit(int(at.x), int(at.y), ground_.seed() + 608));
    return add(prop, at);
  }

  void finds() {
    if (random_.chance(0.08f) && wanted_.any) find(any_altar(), 10);
    if (random_.chance(0.08f) && wanted_.any)
      find({.kind = PropKind::spring, .radius = 40, .charge = SPRING_HEALTH}, 10);
    if (random_.chance(0.22f * wanted_.chests) && wanted_.any) find(any_chest(), 7);
    if (random_.chance(0.3f) && wanted_.traps)
      find({.kind = PropKind::trap, .trap = Trap(random_.below(TRAP_COUNT)), .radius = 16}, 13);
  }

  Prop any_chest() {
    Prop chest{.kind = PropKind::chest, .radius = 16};
    // Shares of the chests: 20% big, 12% paid, 10% traps of either kind, and the remaining 58%
    // keep the default. For example, 0.25 is a paid one.
    float chance = random_.unit();
    if (chance < 0.2f) {
      chest.chest = Chest::big;
      chest.radius = 22;
    } else if (chance < 0.32f) {
      chest.chest = Chest::paid;
    } else if (chance < 0.42f) {
      chest.chest = random_.chance(0.5f) ? Chest::trap : Chest::obvious_trap;
    }
    return chest;
  }

  Prop any_altar() {
    // The chance is drawn before `wanted_` is looked at, so the power that is drawn next is the
    // same whether legends are wanted or not.
    bool legend = random_.chance(0.25f) && wanted_.legends;
    return {.kind = PropKind::altar,
            .power = Power(random_.below(POWER_COUNT)),
            .legend = legend,
            .radius = legend ? 100.f : 18.f};
  }

  // Tries some random positions, never at the chunk's edge.
  void find(Prop prop, double tiles_from_origin) {
    // After this many failures the find is dropped, so a chunk with little open floor may have
    // none.
    constexpr int MAX_TRIES = 40;
    prop.look = random_.unit();
    for (int attempt = 0; attempt < MAX_TRIES; ++attempt) {
      Tile tile{corner_.x + random_.between(1, 14), corner_.y + random_.between(1, 14)};
      if (from_origin(tile) < tiles_from_origin || !ground_.is_open(tile)) continue;
      Vec2 at = middle_of(tile) + Vec2{0, 10};
      // The whole picture must be over floor, not just the foot, because a find can be much taller
      // than a tile.
      Rect picture = picture_of(prop).moved(at);
      if (!ground_.is_floor(tile_of(picture.at()), tile_of({picture.right(), picture.bottom()})))
        continue;
      if (add(prop, at)) return;
    }
  }

  bool add(Prop prop, Vec2 at) {
    // Snapped before the comparison, so the distances hold for the final position. Only this
    // chunk's props are compared here; `plant` settles conflicts with the neighbours.
    prop.at = on_ground_pixel(at);
    for (const Prop& other : props_)
      if (crowd(prop, other)) return false;
    props_.push_back(prop);
    return true;
  }

  std::vector<Prop>& props_;
  const Ground& ground_;
  const Finds& wanted_;
  Tile corner_;
  Random random_;
};

// --- An arena

// Each prop has its own tile, so there are no conflicts.
void furnish(Chunk& chunk, const Ground& ground, const Arena& arena) {
  constexpr float FOOT_OFFSET = 0.35f * TILE;  // below the middle of a tile
  const ArenaPlan& plan = arena.plan();
  Tile corner = first_tile(chunk);
  for (int y = corner.y; y < corner.y + CHUNK_TILES; ++y)
    for (int x = corner.x; x < corner.x + CHUNK_TILES; ++x) {
      if (!ground.is_floor({x, y}) || !arena.has_room({x, y})) continue;
      double chance = hash_unit(x, y, arena.seed() + 777);
      float look = float(hash_unit(x, y, arena.seed() + 5));
      Vec2 foot = on_ground_pixel(middle_of({x, y}) + Vec2{0, FOOT_OFFSET});
      // Trees take the low end of the chance, rocks the next part and grass the high end. With
      // shares of 0.1, 0.05 and 0.2, a chance of 0.08 is a tree, 0.12 a rock and 0.85 a tuft.
      if (chance < plan.trees + plan.rocks && ground.is_open({x, y})) {
        bool tree = chance < plan.trees;
        chunk.plan.push_back({.at = foot,
                              .kind = tree ? PropKind::tree : PropKind::rock,
                              .radius = tree ? TREE_RADIUS : ROCK_RADIUS,
                              .look = look});
      } else if (chance > 1 - plan.grass) {
        chunk.grass.push_back({foot, look * TAU});
      }
    }
}

// --- Resolving conflicts

bool gives_way_to_neighbours(const Prop& prop, const Chunk& chunk, const Neighbours& around) {
  // Skips the chunk itself, whose props `add` has already kept apart. It reads plans, not planted
  // props, so a neighbour needn't be planted yet.
  for (const Chunk* near : around)
    if (near != &chunk)
      for (const Prop& other : near->plan)
        if (gives_way(prop, other)) return true;
  return false;
}

bool has_grass_room(Vec2 at, const Neighbours& around) {
  for (const Chunk* near : around)
    for (const Prop& prop : near->plan) {
      // Grass may come within 50 pixels of a tree but only within 64 of a rock. Planned props that
      // gave way keep their room too.
      float room = room_of(prop) + (prop.kind == PropKind::tree ? 22.f : 40.f);
      if (distance2(prop.at, at) < room * room) return false;
    }
  return true;
}

// Guarantees some tall grass in the first view.
double bed_near_start(double x, double y, int seed) {
  // Loses nothing: a bed reaches at most 390 + 170 = 560 across and 210 + 110 = 320 down.
  if (std::abs(x) > 600 || std::abs(y) > 400) return 0;
  double most = 0;
  for (int i = 0; i < 3; ++i) {
    auto chance = [&](int salt) { return hash_unit(i, 0, seed + salt); };
    double across = (i % 2 ? 1 : -1) * (180 + 210 * chance(711)), down = 420 * chance(712) - 210;
    double dx = (x - across) / (90 + 80 * chance(713)), dy = (y - down) / (60 + 50 * chance(714));
    // 0.8 in the middle of a bed, falling to 0 at its rim. The middle thus passes the limit of
    // 0.66 in sow_grass even where the noise is 0.
    most = std::max(most, 0.8 * (1 - dx * dx - dy * dy));
  }
  return most;
}

// Grass patches on a grid of half tiles with shifted odd rows.
void sow_grass(Chunk& chunk, const Neighbours& around, const Ground& ground) {
  constexpr float TUFT_FOOT = 14;  // from the place that needs room down to a tuft's foot
  Tile corner = first_tile(chunk);
  int seed = ground.seed();
  for (int j = 0; j < 2 * CHUNK_TILES; ++j)
    for (int i = 0; i < 2 * CHUNK_TILES; ++i) {
      int column = i + 2 * corner.x, row = j + 2 * corner.y;
      if (hash_unit(column, row, seed + 808) > 0.38) continue;
      double x = corner.x * double(TILE) + i * 24 + (j % 2 ? 24 : 12);
      double y = corner.y * double(TILE) + j * 24 + 12;
      // A free ellipse around the origin, 130 pixels to each side and about 92 up and down.
      if (x * x + 2 * y * y < 130 * 130) continue;
      if (fbm(x / 240, y / 240, seed + 707) + bed_near_start(x, y, seed) < 0.66) continue;
      if (!ground.is_open(tile_of({float(x), float(y)}), 2)) continue;
      // Moves the tuft by up to 8 pixels across and 6 down, after the noise was read at the
      // regular place.
      x += hash_unit(i, j + corner.x, seed + 909) * 16 - 8;
      y += hash_unit(j, i + corner.y, seed + 919) * 12 - 6;
      Vec2 at{float(x), float(y)};
      if (!has_grass_room(at, around) || on_path(ground, at + Vec2{0, TUFT_FOOT}, 6)) continue;
      chunk.grass.push_back({on_ground_pixel(at + Vec2{0, TUFT_FOOT}),
                             float(hash_unit(column, row, seed + 929)) * TAU});
    }
  // The random shifts left the tufts of a row out of order; this sorts them by foot, from top to
  // bottom.
  std::sort(chunk.grass.begin(), chunk.grass.end(), [](const GrassTuft& a, const GrassTuft& b) {
    return a.foot.y != b.foot.y ? a.foot.y < b.foot.y : a.foot.x < b.foot.x;
  });
}

}  // namespace

// Appends to the chunk, so it must run once for each chunk, and before `plant` is called for it or
// a neighbour.
void plan_props(Chunk& chunk, const Ground& ground, const Finds& wanted) {
  if (const Arena* arena = ground.arena())
    furnish(chunk, ground, *arena);
  else
    Plan(chunk, ground, wanted).all();
}

void plant(Chunk& chunk, const Neighbours& around, const Ground& ground, Pool<Prop>& props) {
  for (const Prop& prop : chunk.plan) {
    if (!ground.arena() && gives_way_to_neighbours(prop, chunk, around)) continue;
    // The pool holds the prop and the chunk keeps its handle; the plan stays as it was for
    // neighbours that are planted later.
    chunk.props.push_back(props.handle(props.add(prop)));
    if (prop.is_special()) chunk.finds.push_back(chunk.props.back());
    // A legend is an obstacle even if it isn't solid, and is marked as such.
    if (prop.is_solid() || prop.legend)
      chunk.obstacles.push_back({prop.at, prop.radius, prop.legend});
  }
  if (!ground.arena()) sow_grass(chunk, around, ground);
}
