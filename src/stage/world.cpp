/*
 * Keeps a square of chunks generated around a moving centre, in a table of 64 slots. A chunk goes
 * from unknown to planned to made: its props are first planned alone, and once its eight
 * neighbours are planned too, conflicts are resolved between them and it is made. follow spends at
 * most one such step per frame, while fill repeats them until nothing is missing. Distant chunks
 * must be forgotten before new ones are started, or two would meet in one slot.
 */
#include "stage/world.h"

#include "stage/planting.h"
#include "stage/scenery.h"

namespace {

// One more than are made, because making a chunk needs the plans of its neighbours. That is 3 to
// each side, 7 across, so no two kept chunks share a slot of the 8 by 8 table.
constexpr int KEPT_CHUNKS = CHUNKS_ALIVE + 1;  // chunks to each side

int apart(Tile a, Tile b) {
  return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
}

// Offsets to the surrounding chunks, nearest first.
std::vector<Tile> make_ring() {
  std::vector<Tile> ring;
  for (int y = -CHUNKS_ALIVE; y <= CHUNKS_ALIVE; ++y)
    for (int x = -CHUNKS_ALIVE; x <= CHUNKS_ALIVE; ++x) ring.push_back({x, y});
  // Steps along the axes count first and the larger offset breaks ties: {1, 1} gives 9 and comes
  // before {2, 0} with 10.
  auto far = [](Tile t) { return (std::abs(t.x) + std::abs(t.y)) * 4 + apart(t, {}); };
  std::stable_sort(ring.begin(), ring.end(), [&](Tile a, Tile b) { return far(a) < far(b); });
  return ring;
}

// The posts around an altar of legends, with a gap at the front.
struct Posts {
  static constexpr float RADIUS_X = 94, RADIUS_Y = 62, POST_RADIUS = 18;
  std::vector<Vec2> at;

  Posts() {
    for (int i = 0; i < 26; ++i) {
      Vec2 way = from_angle(TAU * float(i) / 26);
      if (way.y <= 0 || std::abs(way.x) >= 0.45f)
        at.push_back({RADIUS_X * way.x, RADIUS_Y * way.y - 4});
    }
  }
};

Vec2 push_from_posts(Vec2 at, Vec2 altar, float radius) {
  static const Posts posts;
  Vec2 inside = at - altar;
  // The outermost post reaches 94 + 18 = 112 pixels to the side, so this shortcut holds for bodies
  // with a radius up to 38.
  if (std::abs(inside.x) > 150 || inside.y < -150 || inside.y > 170) return at;
  for (Vec2 post : posts.at) inside = push_disc(inside, post, Posts::POST_RADIUS + radius, {0, 1});
  return altar + inside;
}

}  // namespace

World::World(int seed, Finds wanted)
    : ground(seed), finds(wanted), scenery_(std::make_unique<Scenery>()) {}
World::World(const Arena& arena) : ground(arena), scenery_(std::make_unique<Scenery>()) {}
World::~World() = default;

const Chunk* World::chunk(Tile at) const {
  // The slot may hold a chunk 8 further on, as {1, 0} and {9, 0} share one, so the position is
  // compared too.
  const Chunk& found = chunks_[slot(at)];
  return found.state == Chunk::made && found.at == at ? &found : nullptr;
}

bool World::is_planned(Tile at) const {
  const Chunk& found = chunks_[slot(at)];
  return found.state != Chunk::unknown && found.at == at;
}

// In an empty world this takes 74 steps: 49 plans for a square of 7 by 7 chunks and 25 chunks made
// inside it.
void World::fill(Vec2 centre) {
  centre_ = centre;
  forget_far_chunks();
  while (make_more()) {
  }
}

void World::follow(Vec2 centre, float dt) {
  centre_ = centre;
  time_ += dt;
  ground.step(dt);
  std::erase_if(leaving_, [&](Handle<Prop> handle) {
    Prop* prop = props.get(handle);
    if (prop && (prop->leaving -= dt) > 0) return false;
    if (prop) props.remove(*prop);
    return true;
  });
  if (whole_around_ != chunk_of(centre_)) {
    forget_far_chunks();
    make_more();
  }
  props.sweep();
}

// A prop that is already leaving gets the new times but no second entry in leaving_, which would
// make it count down twice as fast.
void World::despawn(Prop& prop, float seconds, float fade) {
  if (seconds <= 0)
    props.remove(prop);
  else if (prop.leaving <= 0)
    leaving_.push_back(props.handle(prop));
  prop.leaving = seconds;
  prop.fade = fade;
}

void World::forget_far_chunks() {
  for (Chunk& c : chunks_) {
    if (c.state == Chunk::unknown || apart(c.at, chunk_of(centre_)) <= KEPT_CHUNKS) continue;
    for (Handle<Prop> handle : c.props)
      if (Prop* prop = props.get(handle)) props.remove(*prop);
    c.state = Chunk::unknown;
    c.plan.clear();
    c.finds.clear();
    c.props.clear();
    c.obstacles.clear();
    c.grass.clear();
  }
}

bool World::make_more() {
  std::optional<Tile> missing = next_missing();
  if (!missing) {
    whole_around_ = chunk_of(centre_);
    return false;
  }
  if (std::optional<Tile> unplanned = next_unplanned(*missing))
    plan(*unplanned);
  else
    make(*missing);
  return true;
}

std::optional<Tile> World::next_missing() const {
  static const std::vector<Tile> ring = make_ring();
  Tile middle = chunk_of(centre_);
  for (Tile way : ring)
    if (Tile at{middle.x + way.x, middle.y + way.y}; !chunk(at)) return at;
  return {};
}

std::optional<Tile> World::next_unplanned(Tile around) const {
  for (int y = around.y - 1; y <= around.y + 1; ++y)
    for (int x = around.x - 1; x <= around.x + 1; ++x)
      if (!is_planned({x, y})) return Tile{x, y};
  return {};
}

void World::plan(Tile at) {
  Chunk& fresh = chunks_[slot(at)];
  fresh.at = at;
  plan_props(fresh, ground, finds);
  fresh.state = Chunk::planned;
}

void World::make(Tile at) {
  Neighbours around;
  // Row by row, with the chunk itself at 4; i = 5 gives offsets 1 and 0, the one to its right.
  for (int i = 0; i < 9; ++i)
    around[size_t(i)] = &chunks_[slot({at.x + i % 3 - 1, at.y + i / 3 - 1})];
  Chunk& fresh = chunks_[slot(at)];
  plant(fresh, around, ground, props);
  fresh.state = Chunk::made;
  // Areas cleared before this chunk existed hold for it too.
  keep_clear(fresh);
}

void World::clear(const Rect& area) {
  cleared_.push_back(area);
  for (Chunk& chunk : chunks_)
    if (chunk.state == Chunk::made) keep_clear(chunk);
}

bool World::is_cleared(Vec2 at) const {
  return std::any_of(cleared_.begin(), cleared_.end(), [&](const Rect& r) { return r.has(at); });
}

// Goes by the centre of an obstacle, so one standing just outside stays even if it reaches in.
void World::keep_clear(Chunk& chunk) {
  for (const Rect& area : cleared_) {
    auto is_inside = [&](const auto& thing) { return area.has(thing.at); };
    std::erase_if(chunk.obstacles, is_inside);
    std::erase_if(chunk.grass, [&](const GrassTuft& tuft) { return area.has(tuft.foot); });
    for (Handle<Prop> handle : chunk.props)
      if (Prop* prop = props.get(handle); prop && is_inside(*prop)) despawn(*prop);
  }
}

void World::cut_grass(Vec2 at, float radius, std::vector<Vec2>& cut) {
  Vec2 reach{radius, radius};
  // A tuft may belong to a chunk that ends up to 10 pixels left of it or above, so the search
  // starts that much earlier.
  each_chunk(at - reach - GRASS_BEYOND, at + reach, [&](const Chunk& near) {
    std::erase_if(chunks_[slot(near.at)].grass, [&](const GrassTuft& tuft) {
      if (distance2(tuft.foot, at) > radius * radius) return false;
      cut.push_back(tuft.foot);
      return true;
    });
  });
}

Vec2 World::walk(Vec2 from, Vec2 by, float radius) const {
  // Shorter than the radius of the smallest body, because deeper overlaps would be resolved to the
  // wrong side: it would slip between two rocks that touch at their corners.
  constexpr float MAX_STEP = 4;
  auto in_rock = [&](Vec2 at) { return stops(ground.terrain(tile_of(at))); };
  // At least one step, so that a body at rest is still pushed out; 10 pixels become 3 steps.
  int steps = std::max(1, int(std::ceil(length(by) / MAX_STEP)));
  for (int i = 0; i < steps; ++i) {
    Vec2 next = collide(from + by / float(steps), radius);
    // A body that is already in rock may go on, else it could never leave.
    if (in_rock(next) && !in_rock(from)) break;
    from = next;
  }
  return from;
}

// Each push starts from where the last one ended, in one pass, so a late push can lead back into
// an earlier obstacle. Only made chunks have obstacles here; beyond them just the ground counts.
Vec2 World::collide(Vec2 at, float radius) const {
  at = ground.collide(at, radius);
  float far = Posts::RADIUS_X + Posts::POST_RADIUS + radius;  // the largest collision distance
  Vec2 reach{far, far};
  each_chunk(at - reach, at + reach, [&](const Chunk& near) {
    for (const Obstacle& o : near.obstacles)
      at = o.ring ? push_from_posts(at, o.at, radius)
                  : push_disc(at, o.at, o.radius + radius, {1, 0});
  });
  return at;
}

Vec2 World::push_from_springs(Vec2 at) const {
  constexpr Vec2 SPRING_HALF_SIZE{30, 19};
  each_chunk(at - SPRING_HALF_SIZE, at + SPRING_HALF_SIZE, [&](const Chunk& near) {
    for (Handle<Prop> handle : near.finds) {
      const Prop* prop = props.get(handle);
      if (!prop || prop->kind != PropKind::spring || prop->used) continue;
      Vec2 from = at - prop->at;
      // Scaled so that the ellipse becomes a circle of radius 1: 15 pixels to the right of the
      // centre gives 0.5, which is inside, and the body goes to 30.
      Vec2 round{from.x / SPRING_HALF_SIZE.x, from.y / SPRING_HALF_SIZE.y};
      if (length2(round) >= 1) continue;
      round = length(round) < 0.001f ? Vec2{1, 0} : direction(round);
      at = prop->at + Vec2{round.x * SPRING_HALF_SIZE.x, round.y * SPRING_HALF_SIZE.y};
    }
  });
  return at;
}

bool World::is_blocked(Vec2 at, float radius) const {
  // One radius inside a rock, the pushes of its tiles can cancel each other out.
  return stops(ground.terrain(tile_of(at))) || !(collide(at, radius) == at) ||
         ground.liquid_at(at) == Liquid::lava;
}

Vec2 World::free_spot(Vec2 near, float radius, Random& random) const {
  if (!is_blocked(near, radius)) return near;
  for (int attempt = 0; attempt < 10; ++attempt) {
    Vec2 way = from_angle(random.range(0, TAU));
    Vec2 at = near + way * random.range(40, 170);
    if (!is_blocked(at, radius)) return at;
  }
  // In the middle of rock or lava it searches outwards.
  constexpr float SEARCH_STEP = 24, MAX_SEARCH_DISTANCE = 4000;
  // Rings 24 pixels apart with about 24 pixels between their points: at 48 pixels the angle grows
  // by 0.5, which gives 13 points. If all are blocked, the place itself is returned.
  for (float far = SEARCH_STEP; far < MAX_SEARCH_DISTANCE; far += SEARCH_STEP)
    for (float angle = 0; angle < TAU; angle += SEARCH_STEP / far)
      if (Vec2 at = near + from_angle(angle) * far; !is_blocked(at, radius)) return at;
  return near;
}
