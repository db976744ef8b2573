#include <string>

#include "playtest/sheets.h"
#include "stage/scenery.h"

namespace {

// A whole screen of one land, or all of them side by side.
class BiomeSheet : public Screen {
 public:
  BiomeSheet(int number, uint64_t seed) : seed_(int(seed % 100000)) {
    int first = number < 0 ? 0 : number, last = number < 0 ? biome_count - 1 : number;
    for (int i = first; i <= last; ++i) {
      World& world = *worlds_.emplace_back(std::make_unique<World>(seed_));
      world.ground.set_biome(i, true);
      world.fill(MIDDLE);
    }
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override {
    for (auto& world : worlds_) world->follow(MIDDLE, dt);
  }

  void draw(Canvas& canvas) const override {
    int columns = worlds_.size() > 1 ? 6 : 1, rows = (int(worlds_.size()) + columns - 1) / columns;
    Vec2 size{canvas.size().x / float(columns), canvas.size().y / float(rows)};
    for (int i = 0; i < int(worlds_.size()); ++i) {
      const World& world = *worlds_[size_t(i)];
      Rect part{float(i % columns) * size.x, float(i / columns) * size.y, size.x, size.y};
      Rect view{MIDDLE.x - size.x / 2, MIDDLE.y - size.y / 2, size.x, size.y};
      canvas.push_clip(part);
      canvas.push();
      canvas.move(part.at() - view.at());
      draw_world(canvas, world, view);
      canvas.pop();
      canvas.place({1});
      canvas.text({.size = 22, .shadow = {2, 2}}, part.at() + Vec2{8, 4}, world.ground.look().name);
      canvas.pop_clip();
    }
  }

 private:
  static constexpr Vec2 MIDDLE{700, 300};
  int seed_;
  std::vector<std::unique_ptr<World>> worlds_;
};

}  // namespace

std::unique_ptr<Screen> biome_sheet(int number, uint64_t seed) {
  return std::make_unique<BiomeSheet>(number, seed);
}
