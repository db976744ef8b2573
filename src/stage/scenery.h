#pragma once

// Draws the land and what stands on it. Trees, rocks and grass change their look with the land.

#include <array>
#include <memory>

#include "stage/camera.h"
#include "stage/creature.h"
#include "stage/ground_pictures.h"
#include "stage/sprites.h"
#include "stage/world.h"

// The canvas takes world pixels, as after `Camera::look`; `view` is what it shows of them.
void draw_world(Canvas& canvas, const World& world, const Rect& view);
// The first picture takes a while to paint. This does it before there is a canvas, on any core.
void paint_ahead(const World& world, const Rect& view);
// Only a little of it, for a place that someone may soon enter: once a frame, until it says that
// all is there.
bool paint_some(const World& world, const Rect& view);

// The grass that a creature walks through covers its feet: drawn after it, at the same place.
// With a look, its shape in that colour is all that is drawn, to bring light to it.
void draw_grass_before(Canvas& canvas, const World& world, const Creature& creature,
                       const Look& look = {});
// Whoever is drawn over everything, to be seen in any crowd, is behind the nearer trees and rocks
// after all, but shines through them.
void draw_trees_before(Canvas& canvas, const World& world, const Creature& creature);
// `draw` draws one of them, or a house.
template <class Draw>
void draw_veiled(Canvas& canvas, const Creature& behind, Draw draw) {
  constexpr float VEIL = 0.3f;  // how much is seen of what stands before the creature
  canvas.push_clip(extent(behind));
  canvas.push();
  canvas.set_fade(VEIL);
  draw();
  canvas.pop();
  canvas.pop_clip();
}

// It sinks into the water that it stands in, or rises above it on its wings.
void stand_on(Creature& creature, const Ground& ground);

// The painted things of one land.
struct Sprites {
  explicit Sprites(const Biome& biome);
  std::array<Picture, TREE_LOOKS> trees;
  std::array<Picture, ROCK_LOOKS> rocks;
  std::array<Picture, GRASS_LOOKS> grass;
};

// What a world keeps in order to be drawn.
struct Scenery {
  GroundPictures ground;
  std::array<std::unique_ptr<Sprites>, LAND_COUNT> sprites;  // of each land that was seen
};
const Sprites& sprites_of(const World& world, int biome);  // painted when first asked for
