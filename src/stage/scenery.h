#pragma once

// Draws the terrain and its props. Trees, rocks and grass change their look with the biome.

#include <array>
#include <memory>

#include "stage/camera.h"
#include "stage/creature.h"
#include "stage/ground_pictures.h"
#include "stage/sprites.h"
#include "stage/world.h"

// The canvas must be in world pixels, as after `Camera::look`; `view` is the visible part.
void draw_world(Canvas& canvas, const World& world, const Rect& view);
// Paints the first picture of the ground, which takes a while. It needs no canvas and can run on
// any thread.
void paint_ahead(const World& world, const Rect& view);
// The same in small steps, for a place that may soon be entered: call it once a frame until it
// returns true.
bool paint_some(const World& world, const Rect& view);

// Draws the grass in front of a creature's feet. Call it right after drawing the creature. With a
// look, only the grass's shape in that colour is drawn, to light it.
void draw_grass_before(Canvas& canvas, const World& world, const Creature& creature,
                       const Look& look = {});
// The player is drawn on top of everything, to be visible in any crowd. This draws the trees and
// rocks in front of it again, translucent.
void draw_trees_before(Canvas& canvas, const World& world, const Creature& creature);
// `draw` draws one of them, or a house.
template <class Draw>
void draw_veiled(Canvas& canvas, const Creature& behind, Draw draw) {
  constexpr float VEIL = 0.3f;  // opacity of what stands in front of the creature
  canvas.push_clip(extent(behind));
  canvas.push();
  canvas.set_fade(VEIL);
  draw();
  canvas.pop();
  canvas.pop_clip();
}

// Makes it sink into the water it stands in, or hover above it.
void stand_on(Creature& creature, const Ground& ground);

// The painted things of one biome.
struct Sprites {
  explicit Sprites(const Biome& biome);
  std::array<Picture, TREE_LOOKS> trees;
  std::array<Picture, ROCK_LOOKS> rocks;
  std::array<Picture, GRASS_LOOKS> grass;
};

// The drawing caches of a world.
struct Scenery {
  GroundPictures ground;
  std::array<std::unique_ptr<Sprites>, ALL_BIOME_COUNT> sprites;  // of each biome that was seen
};
const Sprites& sprites_of(const World& world, int biome);  // painted when first asked for
