/*
 * Builds one square of the world from its spot and the seed: ponds, flat decoration, solid props
 * and plants. Maker draws everything from a single Random seeded by the spot, so the order of the
 * draws is part of the result: one draw more or less alters what follows it. Ponds and solid props
 * are entered in taken_ as they are placed, and later ponds and props are tested against that
 * list, so the earlier kinds win the room. What finds no room is dropped without a second try,
 * which makes the counts upper limits.
 */
#include "older/run/make_chunk.h"

#include <array>
#include <string>

#include "engine/random.h"

namespace older {

namespace {

constexpr float START_CLEARING = 260;  // world pixels around the place where the run begins
constexpr float MIN_GAP = 8;           // world pixels between two props

struct Taken {
  Vec2 at;
  float radius;
};

class Maker {
 public:
  Maker(World::Spot spot, int seed)
      : corner_(Vec2{float(spot.first), float(spot.second)} * CHUNK_SIDE),
        chance_(seed_of(spot, seed)) {}

  Chunk make(bool may_have_lava) {
    const float many = chance_.unit();
    // A draw of 0.2 gives one pond, 0.35 gives two and 0.5 none.
    for (int i = many < 0.3f ? 1 : many < 0.42f ? 2 : 0; i > 0; --i) add_pond(may_have_lava);
    add_flat();
    add_grove();
    for (int i = chance_.between(2, 5); i > 0; --i) {
      // Drawn in a statement of its own, because C++ leaves the order in which arguments are
      // evaluated open, and the same seed must use its draws in the same order everywhere.
      const float radius = chance_.range(16, 27);
      add(PropKind::rock, anywhere(30, 610), radius);
    }
    add_finds();
    add_plants();
    // This empties the Maker, so it is good for one call.
    return std::move(chunk_);
  }

 private:
  static uint64_t seed_of(World::Spot spot, int seed) {
    const int64_t mixed = (int64_t(spot.first) * 73856093) ^ (int64_t(spot.second) * 19349663) ^
                          (int64_t(seed) * 83492791);
    // With a 32-bit int each product stays within 2^58, so abs can't overflow. The added 1 keeps
    // the seed from being 0.
    return uint64_t(std::abs(mixed)) + 1;
  }

  Vec2 anywhere(float from, float to) {
    const float x = chance_.range(from, to);
    return corner_ + Vec2{x, chance_.range(from, to)};
  }
  Vec2 around(Vec2 middle, float wide, float high) {
    const float x = chance_.range(-wide, wide);
    return middle + Vec2{x, chance_.range(-high, high)};
  }

  bool is_free(Vec2 at, float radius, float gap) const {
    // Measured from the origin of the world, not from the corner of the chunk: a tree of radius 15
    // must be at least 275 away from it.
    if (length(at) < START_CLEARING + radius) return false;
    for (const Taken& other : taken_)
      if (distance(at, other.at) < radius + other.radius + gap) return false;
    return true;
  }

  void add_pond(bool may_be_lava) {
    Pond pond;
    if (may_be_lava && chance_.chance(0.4f)) pond.liquid = Liquid::lava;
    const float look = chance_.unit();
    pond.look = look < 0.2f ? 0 : look < 0.5f ? 1 : look < 0.8f ? 2 : 3;
    // radius_of gets the pond itself, so liquid and look are set before it is called.
    pond.radius = radius_of(pond);
    pond.at = anywhere(90, 550);
    if (!is_free(pond.at, pond.radius, 0)) return;
    // Props keep away from 95% of the radius: with a pond of radius 100, a rock of radius 20 must
    // be at least 95 + 20 + 8 = 123 from its middle.
    taken_.push_back({pond.at, 0.95f * pond.radius});
    chunk_.ponds.push_back(pond);
  }

  void add_flat() {
    static const PictureId earth[] = {picture_id("assets/older/dirt_0.png"),
                                      picture_id("assets/older/dirt_1.png"),
                                      picture_id("assets/older/dirt_2.png")};
    static const PictureId pink = picture_id("assets/older/flower_pink.png"),
                           yellow = picture_id("assets/older/flower_yellow.png");
    for (int i = chance_.between(0, 2); i > 0; --i) {
      // Flat things aren't tested for room and don't enter taken_, so they can overlap with the
      // rest.
      const Vec2 at = anywhere(40, 600);
      chunk_.flat.push_back({earth[chance_.below(3)], at});
    }
    for (int i = chance_.between(5, 12); i > 0; --i) {
      const Vec2 at = anywhere(10, 630);
      chunk_.flat.push_back({chance_.chance(0.6f) ? pink : yellow, at});
    }
  }

  void add_grove() {
    if (!chance_.chance(0.6f)) return;
    const Vec2 middle = anywhere(60, 580);
    for (int i = chance_.between(2, 4); i > 0; --i) add(PropKind::tree, around(middle, 90, 70), 15);
  }

  void add_finds() {
    if (chance_.chance(0.45f)) add(PropKind::chest, anywhere(60, 580), 16);
    if (chance_.chance(0.14f)) add(PropKind::spring, anywhere(60, 580), 20);
    if (chance_.chance(0.12f)) add(PropKind::altar, anywhere(60, 580), 18);
    if (!chance_.chance(0.3f)) return;
    for (int i = chance_.between(1, 2); i > 0; --i) add(PropKind::trap, anywhere(60, 580), 16);
  }

  void add_plants() {
    for (int i = chance_.between(2, 4); i > 0; --i) {
      const Vec2 middle = anywhere(40, 600);
      for (int j = chance_.between(2, 5); j > 0; --j)
        add(PropKind::tuft, around(middle, 40, 26), 8);
    }
    for (int i = chance_.between(1, 3); i > 0; --i) add(PropKind::bush, anywhere(40, 600), 14);
    for (int i = chance_.between(2, 5); i > 0; --i) add(PropKind::pebble, anywhere(40, 600), 6);
  }

  // Plants may overlap one another.
  void add(PropKind kind, Vec2 at, float radius) {
    if (!is_free(at, radius, MIN_GAP)) return;
    Prop prop{.kind = kind, .at = at, .radius = radius, .look = chance_.unit()};
    if (kind == PropKind::trap) prop.trap_kind = TrapKind(chance_.below(TRAP_KINDS));
    if (kind == PropKind::altar) prop.power = Power(chance_.below(POWER_COUNT));
    // Plants need room beside ponds and solid props but take none themselves, so they must leave
    // before taken_ grows.
    if (prop.is_plant()) return chunk_.plants.push_back(prop);
    taken_.push_back({at, radius});
    chunk_.props.push_back(prop);
  }

  Vec2 corner_;
  Random chance_;
  std::vector<Taken> taken_;
  Chunk chunk_;
};

}  // namespace

Chunk make_chunk(World::Spot spot, int seed, bool may_have_lava) {
  return Maker(spot, seed).make(may_have_lava);
}

}  // namespace older
