/*
 * Draws one or several worlds side by side with the same crowd, pickups, finds and a danger ring
 * on top, to compare how well they stand out. The constructor sets everything out once from the
 * seed, step lets worlds and creatures move on, and draw splits the canvas into a grid with one
 * cell for each world. Positions are shared by all the worlds and centred on middle_, so the cells
 * differ in their ground and not in what stands on it.
 */
#include "playtest/sheets.h"
#include "stage/creature.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/prop_pictures.h"
#include "stage/scenery.h"

namespace {

// One biome during a busy run, or a piece of each, to check the contrast of the player, enemies,
// warnings and pickups against the ground.
class BiomeSheet : public Screen {
 public:
  BiomeSheet(int number, uint64_t seed, bool arenas)
      : middle_(arenas ? middle_of(Tile{}) : RICH_PLACE), zoom_(arenas ? 0.6f : 5 / 3.f) {
    int first = arenas ? biome_of("normal") : 0,
        last = arenas ? ALL_BIOME_COUNT - 1 : BIOME_COUNT - 1;
    // A number picks a single biome. In the arenas one below the first arena is raised to it; a
    // negative number shows the whole range.
    if (number >= 0) first = last = std::max(number, first);
    for (int biome = first; biome <= last; ++biome) {
      // The remainder keeps the 64-bit seed within an int. All worlds get the same one.
      int own_seed = int(seed % 100000);
      if (arenas) {
        // The colons reach the function biome, which the loop variable hides.
        worlds_.push_back(std::make_unique<World>(Arena(::biome(biome).key, own_seed)));
      } else {
        worlds_.push_back(std::make_unique<World>(own_seed));
        worlds_.back()->ground.set_biome(biome, true);
      }
      worlds_.back()->fill(middle_);
    }
    Random random(seed);
    auto somewhere = [&] {
      return middle_ + Vec2{random.range(-380, 380), random.range(-200, 215)};
    };
    // One more than CROWD_SIZE, as the first is the steered creature. Missing and unpainted
    // species are drawn again, so the loop ends only if some species are painted.
    while (crowd_.size() < CROWD_SIZE + 1) {
      const Species* species = find_species(random.between(1, int(all_species().size())));
      if (!species || !species->painted) continue;
      Creature& creature = crowd_.emplace_back(make_creature(*species));
      // Free places are sought in the first world and then used in all of them.
      creature.at = worlds_[0]->free_spot(somewhere(), creature.radius, random);
      face(creature, random.range(0, TAU));
    }
    // Replaces the random place. draw_one recognises the steered creature by this exact position.
    crowd_[0].at = middle_;
    for (Vec2& orb : orbs_) orb = worlds_[0]->free_spot(somewhere(), 6, random);
    for (Prop find : {Prop{.kind = PropKind::chest},
                      {.kind = PropKind::altar},
                      {.kind = PropKind::trap, .trap = Trap::fire}}) {
      find.at = on_ground_pixel(worlds_[0]->free_spot(somewhere(), 40, random));
      finds_.push_back(find);
    }
  }
  bool take(const Event&) override { return false; }
  void step(float dt) override {
    for (auto& world : worlds_) world->follow(middle_, dt);
    for (Creature& creature : crowd_) step_creature(creature, dt);
  }

  void draw(Canvas& canvas) const override {
    // Rows are rounded up: 14 worlds in 6 columns give (14 + 5) / 6 = 3 rows.
    int columns = worlds_.size() > 1 ? 6 : 1, rows = (int(worlds_.size()) + columns - 1) / columns;
    Vec2 size{canvas.size().x / float(columns), canvas.size().y / float(rows)};
    float zoom = columns == 1 ? zoom_ : zoom_ * 0.3f;
    for (int i = 0; i < int(worlds_.size()); ++i)
      draw_biome(canvas, *worlds_[size_t(i)],
                 {float(i % columns) * size.x, float(i / columns) * size.y, size.x, size.y}, zoom);
  }

 private:
  void draw_biome(Canvas& canvas, const World& world, const Rect& part, float zoom) const {
    // The part of the world that fits into the cell: at a zoom of 5/3, a cell 1280 wide shows 768
    // pixels of the ground.
    Vec2 size = part.size() / zoom;
    Rect view{middle_.x - size.x / 2, middle_.y - size.y / 2, size.x, size.y};
    canvas.push_clip(part);
    canvas.push();
    // Puts the upper left corner of the view on that of the cell. The clip set before keeps the
    // drawing out of its neighbours.
    canvas.move(part.at() - view.at() * zoom);
    canvas.scale(zoom);
    draw_world(canvas, world, view);
    canvas.place({0, LAYER_MARKS});
    draw_pixel_disc(canvas, middle_ + Vec2{110, 60}, 60, DANGER.alpha(0.3f));
    draw_pixel_ring(canvas, middle_ + Vec2{110, 60}, 60, DANGER);
    for (const Prop& find : finds_) {
      canvas.place({0, LAYER_WORLD, find.at.y});
      draw_find(canvas, find, world.time(), 0);
    }
    for (const Creature& creature : crowd_) draw_one(canvas, world, creature);
    canvas.place({0, LAYER_EFFECTS});
    static const PictureId GEM = picture_id("assets/world/xp_big.png");
    // The orbs are left out if there is no picture. Its anchor is the middle of the lower edge, so
    // an orb stands on its place.
    if (const Picture* gem = picture(GEM))
      for (Vec2 orb : orbs_)
        canvas.picture(*gem, orb, {float(gem->w()) / 2, float(gem->h())}, GROUND_SCALE);
    canvas.pop();
    canvas.place({100});
    canvas.text({.size = 22, .shadow = {2, 2}}, part.at() + Vec2{8, 4}, world.ground.look().name);
    canvas.pop_clip();
  }

  // Takes the creature by value, because stand_on and the rim change it for one world while the
  // crowd serves all of them.
  void draw_one(Canvas& canvas, const World& world, Creature creature) const {
    bool steered = creature.at == middle_;
    stand_on(creature, world.ground);
    if (steered) creature.rim = {1, 0.98f, 0.92f, 0.9f};
    canvas.place({steered, LAYER_WORLD, creature.at.y});
    draw_creature(canvas, creature);
    draw_grass_before(canvas, world, creature);
    if (steered) draw_trees_before(canvas, world, creature);
  }

  static constexpr Vec2 RICH_PLACE{4000, 4800};  // trees, grass, rocks and a lake
  static constexpr size_t CROWD_SIZE = 30;
  static constexpr Colour DANGER{0xff4a3d};
  std::vector<std::unique_ptr<World>> worlds_;
  std::vector<Creature> crowd_;
  std::array<Vec2, 24> orbs_;
  std::vector<Prop> finds_;
  Vec2 middle_;
  float zoom_;
};

}  // namespace

std::unique_ptr<Screen> biome_sheet(int number, uint64_t seed) {
  return std::make_unique<BiomeSheet>(number, seed, false);
}

std::unique_ptr<Screen> arena_sheet(int number, uint64_t seed) {
  return std::make_unique<BiomeSheet>(number, seed, true);
}
