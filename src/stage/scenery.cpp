/*
 * Draws a world from the ground up: ground, glints on its liquids, grass, then props, each with
 * its own place in the z-order. Painted sprites and ground pictures are kept in the world's
 * scenery, which is filled even through a const world, either on demand or earlier by the
 * functions that paint ahead. While one biome changes into the next, sprites of both are blended
 * by the ground's fade. After a creature is drawn, grass, trees and altars nearer to the viewer
 * can be drawn over it once more.
 */
#include "stage/scenery.h"

#include <climits>

#include "engine/random.h"
#include "stage/ground_style.h"
#include "stage/halloween.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/prop_pictures.h"
#include "stage/tiles.h"

// A biome is painted in full during the first call that asks for it. The global function needs its
// `::` here, because the parameter has the same name.
const Sprites& sprites_of(const World& world, int biome) {
  std::unique_ptr<Sprites>& found = world.scenery().sprites[size_t(biome)];
  if (!found) found = std::make_unique<Sprites>(::biome(biome));
  return *found;
}

namespace {

// The two biomes that are blended during a change.
struct Change {
  // The order of the fields matters, as `last` reads `done` and `now`. Once the change is over,
  // `last` is simply `now`, so that the former biome isn't painted for nothing.
  explicit Change(const World& world)
      : done(world.ground.eased_fade()),
        now(sprites_of(world, world.ground.biome())),
        last(done < 1 ? sprites_of(world, world.ground.last_biome()) : now),
        graves(world.halloween) {}

  float done;  // 0 to 1
  const Sprites &now, &last;
  bool graves;  // in place of rocks, in every biome
  bool is_grave(const Prop& prop) const { return graves && prop.kind == PropKind::rock; }

  // Calls once after a change and twice during it, with the new picture on top: at 0.25 the last
  // biome is drawn with an opacity of 0.75, then the present one with 0.25.
  template <class Draw>
  void draw(Draw draw_picture) const {
    if (done < 1) draw_picture(last, 1 - done);
    draw_picture(now, done);
  }
};

void draw_sprite(Canvas& canvas, const Picture& picture, Vec2 foot, float scale, float alpha) {
  Look look;
  look.tint.a = alpha;
  canvas.picture(picture, foot, {float(picture.w()) / 2, float(picture.h())}, scale, 0, look);
}

// Pulsing highlights on liquids, faster and with sparks on burning ones.
void draw_glints(Canvas& canvas, const World& world, const Rect& view) {
  const Ground& ground = world.ground;
  Liquid liquid = ground.look().liquid;
  bool hot = liquid == Liquid::lava || liquid == Liquid::poison || liquid == Liquid::spark;
  constexpr float PIXEL = GROUND_SCALE;
  float speed = hot ? 2.2f : 1.6f, width = PIXEL * (hot ? 3.f : 4.f);
  Colour foam = colour_of(ground.look().palette.foam);
  Tile from = tile_of(view.at()), to = tile_of({view.right(), view.bottom()});
  for (int y = from.y; y <= to.y; ++y)
    for (int x = from.x; x <= to.x; ++x) {
      if (ground.terrain({x, y}) != Terrain::liquid) continue;
      // Hashes of the tile choose the spot, 2 to 16 ground pixels from its corner, so a glint
      // stays in its place from frame to frame without being stored.
      Vec2 offset{PIXEL * std::floor(15 * float(hash_unit(x, y, 78)) + 2),
                  PIXEL * std::floor(15 * float(hash_unit(x, y, 79)) + 2)};
      // Runs from 0 to 1 and back, with a phase for each tile so that they don't pulse together.
      // It sets the opacity and also shifts the glint by up to two ground pixels.
      float light = (std::sin(world.time() * speed + TAU * float(hash_unit(x, y, 77))) + 1) / 2;
      Vec2 at = Vec2{float(x), float(y)} * TILE + offset;
      if (ground.depth(at) < 3) continue;
      Colour colour = foam.alpha(hot ? 0.35f + 0.5f * light : 0.7f * light);
      canvas.box({at.x + PIXEL * std::round(2 * light), at.y, width, PIXEL}, colour);
      if (hot && light > 0.8f) canvas.box({at.x, at.y - 2 * PIXEL, PIXEL, PIXEL}, colour);
    }
}

// The largest extents around a foot, in world pixels: of grass, of trees and rocks, and of
// interactive props.
constexpr Rect TUFT{-32, -39, 64, 51}, SOLID{-60, -135, 120, 155}, FIND{-120, -220, 240, 340};

// The area of feet whose pictures can reach into the view.
Rect feet_in(const Rect& view, const Rect& around_foot) {
  // A foot to the left of the view still counts if its picture extends far enough to the right,
  // and so on for each side. With TUFT, a view from 0 to 100 gives feet from -32 to 132 across and
  // from -12 to 139 down.
  return {view.x - around_foot.right(), view.y - around_foot.bottom(), view.w + around_foot.w,
          view.h + around_foot.h};
}

// Called for every creature, so tufts further back are skipped quickly.
template <class Do>
void each_tuft(const World& world, const Rect& near, Do act) {
  // The binary search and the early end of the loop both need the grass of a chunk sorted by
  // `foot.y`. Only the tufts between those two heights are then tested sideways.
  auto is_behind = [&](const GrassTuft& tuft) { return tuft.foot.y < near.y; };
  world.each_chunk(near.at() - GRASS_BEYOND, {near.right(), near.bottom()},
                   [&](const Chunk& chunk) {
                     const std::vector<GrassTuft>& all = chunk.grass;
                     auto tuft = std::partition_point(all.begin(), all.end(), is_behind);
                     for (; tuft != all.end() && tuft->foot.y < near.bottom(); ++tuft)
                       if (near.has(tuft->foot)) act(*tuft);
                   });
}

constexpr float TUFT_BELOW = 12;  // world pixels from its foot down to the end of its picture

// At most `rows` pixels high, showing its tips and its roots.
void draw_tuft(Canvas& canvas, const World& world, const GrassTuft& tuft, const Change& change,
               int rows = INT_MAX, Look look = {}) {
  float time = std::floor(world.time() * 4) / 4;  // it sways in steps, as everything painted does
  bool leans = std::sin(2.4f * time + tuft.phase) > 0.55f;
  // Kept apart because the lambda overwrites the alpha of `look` and may run twice; the second
  // biome would otherwise be dimmed by the share of the first.
  const float strength = look.tint.a;
  change.draw([&](const Sprites& sprites, float alpha) {
    const Picture& picture = sprites.grass[leans];
    Vec2 foot = tuft.foot + Vec2{0, TUFT_BELOW};
    look.tint.a = strength * alpha;
    // A shortened tuft loses its middle: of 20 rows, 6 are roots and 14 are tips, drawn directly
    // above them. With zero or negative `rows` neither part is drawn.
    int roots = rows >= picture.h() ? 0 : std::min(rows / 2, 6);
    int tips = std::min(rows, picture.h()) - roots;
    auto draw_rows = [&](int from, int count, int up) {
      // The origin lies `up` rows below the strip, which puts the tips on top of the roots
      // although both are drawn at the same foot.
      look.part = {0, float(from), float(picture.w()), float(count)};
      canvas.picture(picture, foot, {float(picture.w()) / 2, float(count + up)}, GROUND_SCALE, 0,
                     look);
    };
    if (roots > 0) draw_rows(picture.h() - roots, roots, 0);
    if (tips > 0) draw_rows(0, tips, roots);
  });
}

// `look` must be at least 0 and below 1, as it is scaled to an index: 0.5 with four looks gives
// the third. Whatever isn't a tree is taken for a rock.
const Picture& picture_of(const Prop& solid, const Sprites& sprites) {
  return solid.kind == PropKind::tree ? sprites.trees[size_t(solid.look * float(TREE_LOOKS))]
                                      : sprites.rocks[size_t(solid.look * float(ROCK_LOOKS))];
}

void draw_solid(Canvas& canvas, const Prop& prop, const Change& change) {
  // A grave doesn't depend on the biome, so it is drawn once and opaque instead of being blended
  // with itself.
  if (change.is_grave(prop)) return draw_sprite(canvas, grave_for(prop), prop.at, GROUND_SCALE, 1);
  change.draw([&](const Sprites& sprites, float alpha) {
    draw_sprite(canvas, picture_of(prop, sprites), prop.at + Vec2{0, 2 * GROUND_SCALE},
                GROUND_SCALE, alpha);
  });
}

void draw_prop(Canvas& canvas, const World& world, const Prop& prop, const Change& change) {
  if (!prop.is_solid()) {
    // The offset by `look` keeps neighbouring props from moving in step.
    draw_find(canvas, prop, world.time() + prop.look * 10, world.chest_tier, world.halloween);
    return;
  }
  constexpr float SHADOW_SHARE = 0.36f;  // half of its width by the picture's
  // During a change the shadow follows the new biome's picture alone, as two blended shadows would
  // differ in width.
  const Picture& seen = change.is_grave(prop) ? grave_for(prop) : picture_of(prop, change.now);
  draw_shadow(canvas, prop.at, SHADOW_SHARE * GROUND_SCALE * float(seen.w()), 0.8f);
  draw_solid(canvas, prop, change);
}

// Calls for all props that are at least partly visible.
template <class Do>
void each_prop_in(const World& world, const Rect& view, Do act) {
  // Chunks are searched with the larger area, which includes the one for solids; each prop is then
  // tested against the area of its own sort. Handles that no longer lead to a prop are skipped.
  const Rect solids = feet_in(view, SOLID), finds = feet_in(view, FIND);
  world.each_chunk(finds.at(), {finds.right(), finds.bottom()}, [&](const Chunk& chunk) {
    for (Handle<Prop> handle : chunk.props)
      if (const Prop* prop = world.props.get(handle);
          prop && (prop->is_solid() ? solids : finds).has(prop->at))
        act(*prop);
  });
}

// The z-order of a prop. Flat ones are below creatures. Creatures can stand inside the ring of an
// altar of legends, so its depth is at its back.
Place place_of(const Prop& prop) {
  bool flat = prop.kind == PropKind::spring || prop.kind == PropKind::trap;
  return {0, flat ? LAYER_FLOOR : LAYER_WORLD, prop.at.y - (prop.legend ? 60.f : 0.f)};
}

// Paints the next biome in idle frames instead of during the change: first its props, then its
// ground.
void look_ahead(const World& world) {
  // Does one step per call: the sprites if they are missing, otherwise the style of the ground.
  // The modulo leads from the last regular biome back to the first.
  if (world.ground.arena() || !world.expects_next_biome) return;
  int next = (world.ground.biome() + 1) % BIOME_COUNT;
  if (world.scenery().sprites[size_t(next)])
    ground_style(next);
  else
    sprites_of(world, next);
}

// The bright outline of dark creatures on dark floors.
struct Light {
  // On bright floors only the alpha of the rim is set to 0. It keeps its colour, so blending with
  // a dark biome doesn't pass through an unrelated one.
  explicit Light(const Biome& biome) : rim(colour_of(lighter(biome.palette.light, 2))) {
    constexpr float POOL_OPACITY = 0.3f;
    if (biome.dark())
      pool = rim.alpha(POOL_OPACITY);
    else
      rim.a = 0;
  }
  Colour rim, pool = SHADOW;
};

}  // namespace

void stand_on(Creature& creature, const Ground& ground) {
  // The depth at which it is fully in the water.
  float deep = std::min(1.3f * creature.shadow, 7 * GROUND_SCALE);
  // The depth is in ground pixels and `deep` in world pixels, hence the scale. A creature with a
  // shadow of 10 is fully in at 13 world pixels, or at seven ground pixels if that is less.
  creature.wading = std::clamp(ground.depth(creature.at) * GROUND_SCALE / deep, 0.f, 1.f);
  creature.foam = colour_of(ground.look().palette.foam);
  Light last(biome(ground.last_biome())), now(ground.look());
  creature.rim = mix(last.rim, now.rim, ground.eased_fade());
  creature.pool = mix(last.pool, now.pool, ground.eased_fade());
}

Sprites::Sprites(const Biome& biome) {
  const BiomePalette& colours = biome.palette;
  for (int i = 0; i < TREE_LOOKS; ++i)
    trees[size_t(i)].replace(paint_tree(colours, biome.trees, i));
  for (int i = 0; i < ROCK_LOOKS; ++i) {
    // Negative for ordinary rocks. The last looks are brambles in leafy biomes: with 6 looks and 2
    // brambles, 4 and 5 become brambles 0 and 1. Elsewhere they are rocks too.
    int bramble = i - (ROCK_LOOKS - BRAMBLE_LOOKS);
    bool grows = bramble >= 0 && biome.trees == TreeStyle::leafy;
    rocks[size_t(i)].replace(grows ? paint_bramble(colours, bramble) : paint_rock(colours, i));
  }
  for (int i = 0; i < GRASS_LOOKS; ++i)
    grass[size_t(i)].replace(paint_thicket(colours, biome.thicket, i));
}

// Fills the caches without a lock, so no other thread may draw or paint this world meanwhile.
void paint_ahead(const World& world, const Rect& view) {
  sprites_of(world, world.ground.biome());
  world.scenery().ground.prepare(world.ground, view);
}

bool paint_some(const World& world, const Rect& view) {
  // The sprites take up one call of their own, which returns false. Later calls paint the ground
  // until nothing is left of it.
  if (world.scenery().sprites[size_t(world.ground.biome())])
    return !world.scenery().ground.paint_some(world.ground, view);
  sprites_of(world, world.ground.biome());
  return false;
}

void draw_world(Canvas& canvas, const World& world, const Rect& view) {
  GroundPictures& ground = world.scenery().ground;
  Change change(world);
  // The next biome gets its turn only if `prepare` returns false, so that their work doesn't add
  // up in one frame.
  if (!ground.prepare(world.ground, view)) look_ahead(world);
  canvas.place({0, LAYER_GROUND});
  ground.draw(canvas, world.ground, view);
  draw_glints(canvas, world, view);
  canvas.place({0, LAYER_GRASS});
  each_tuft(world, feet_in(view, TUFT),
            [&](const GrassTuft& tuft) { draw_tuft(canvas, world, tuft, change); });
  if (world.halloween) draw_scattered(canvas, world, view);
  each_prop_in(world, view, [&](const Prop& prop) {
    canvas.place(place_of(prop));
    // A prop with 0.5 left of a fade of 2 has an opacity of 0.25. The lower limit avoids a
    // division by zero, and the fade is set back below so that the next prop isn't affected.
    if (prop.leaving > 0) canvas.set_fade(std::min(1.f, prop.leaving / std::max(prop.fade, 0.01f)));
    draw_prop(canvas, world, prop, change);
    canvas.set_fade(1);
  });
}

// Limits the height, so that creatures stay visible.
void draw_grass_before(Canvas& canvas, const World& world, const Creature& creature,
                       const Look& look) {
  constexpr float TUFT_HALF_WIDTH = 30, TUFT_HEIGHT = 51;
  // How far up the body grass may reach, in world pixels: 10 for a height of 40, and 6 if it is
  // also lifted by 4.
  float covered = std::min(12.f, creature.body_height / 4) - creature.lift;
  Change change(world);
  Vec2 foot = creature.at;
  float aside = creature.shadow + TUFT_HALF_WIDTH;
  Rect before{foot.x - aside, foot.y - TUFT_BELOW, 2 * aside, TUFT_HEIGHT};
  each_tuft(world, before, [&](const GrassTuft& tuft) {
    // Counts from the lower end of the tuft up to the covered height. A foot 6 below the
    // creature's, with 10 covered, leaves 28 world pixels, which are then turned into picture
    // rows.
    float rows = (tuft.foot.y + TUFT_BELOW - foot.y + covered) / GROUND_SCALE;
    draw_tuft(canvas, world, tuft, change, int(rows), look);
  });
}

void draw_trees_before(Canvas& canvas, const World& world, const Creature& creature) {
  each_prop_in(world, extent(creature), [&](const Prop& prop) {
    bool hides = prop.is_solid() || prop.legend;
    // Compares the depth used for sorting, so an altar of legends counts only if its back is in
    // front of the creature.
    if (!hides || place_of(prop).foot <= creature.at.y) return;
    draw_veiled(canvas, creature, [&] {
      Change change(world);
      // Trees and rocks are repeated without their shadow, which would darken the ground a second
      // time.
      prop.legend ? draw_prop(canvas, world, prop, change) : draw_solid(canvas, prop, change);
    });
  });
}
