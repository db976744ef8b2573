#include "playtest/sheets.h"
#include "stage/creature.h"
#include "stage/layers.h"
#include "stage/scenery.h"

namespace {

// One land as a run shows it, with some creatures to see whether they stand out; or a piece of all.
class BiomeSheet : public Screen {
 public:
  BiomeSheet(int number, uint64_t seed) {
    bool one = number >= 0 && number < biome_count;
    for (int i = one ? number : 0; i <= (one ? number : biome_count - 1); ++i) {
      World& world = *worlds_.emplace_back(std::make_unique<World>(int(seed % 100000)));
      world.ground.set_biome(i, true);
      world.fill(MIDDLE);
    }
    Random random(seed);
    for (int i = 0; i < 24; ++i) {
      const Species* species = find_species(random.between(1, int(all_species().size())));
      if (!species || !species->painted) continue;
      Creature& creature = creatures_.emplace_back(make_creature(*species));
      Vec2 at = MIDDLE + Vec2{random.range(-380, 380), random.range(-200, 220)};
      creature.at = worlds_[0]->free_spot(at, creature.radius, random);
      face(creature, random.range(0, TAU));
    }
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override {
    for (auto& world : worlds_) world->follow(MIDDLE, dt);
    for (Creature& creature : creatures_) step_creature(creature, dt);
  }

  void draw(Canvas& canvas) const override {
    int columns = worlds_.size() > 1 ? 6 : 1, rows = (int(worlds_.size()) + columns - 1) / columns;
    Vec2 size{canvas.size().x / float(columns), canvas.size().y / float(rows)};
    float zoom = columns == 1 ? ZOOM : 0.5f;
    for (int i = 0; i < int(worlds_.size()); ++i)
      draw_land(canvas, *worlds_[size_t(i)],
                {float(i % columns) * size.x, float(i / columns) * size.y, size.x, size.y}, zoom);
  }

 private:
  void draw_land(Canvas& canvas, const World& world, const Rect& part, float zoom) const {
    Vec2 size = part.size() / zoom;
    Rect view{MIDDLE.x - size.x / 2, MIDDLE.y - size.y / 2, size.x, size.y};
    canvas.push_clip(part);
    canvas.push();
    canvas.move(part.at() - view.at() * zoom);
    canvas.scale(zoom);
    draw_world(canvas, world, view);
    for (Creature creature : creatures_) {
      stand_on(creature, world.ground);
      canvas.place({0, LAYER_WORLD, creature.at.y});
      draw_creature(canvas, creature);
      draw_grass_before(canvas, world, creature);
    }
    canvas.pop();
    canvas.place({1});
    canvas.text({.size = 22, .shadow = {2, 2}}, part.at() + Vec2{8, 4}, world.ground.look().name);
    canvas.pop_clip();
  }

  static constexpr Vec2 MIDDLE{700, 300};
  static constexpr float ZOOM = 1.65f;
  std::vector<std::unique_ptr<World>> worlds_;
  std::vector<Creature> creatures_;
};

}  // namespace

std::unique_ptr<Screen> biome_sheet(int number, uint64_t seed) {
  return std::make_unique<BiomeSheet>(number, seed);
}
