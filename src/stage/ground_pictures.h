#pragma once

// Cached pictures of the ground, one for each chunk near the view. They are painted ahead of the
// player, a few tiles in each frame, and again when the biome changes, while the old ones fade out.

#include <memory>
#include <vector>

#include "engine/canvas.h"
#include "stage/ground.h"

class GroundPictures {
 public:
  // Call once a frame, before drawing, with the visible part of the world. Returns whether there
  // was anything to paint.
  bool prepare(const Ground& ground, const Rect& view);
  // Paints only a few tiles, for a place that isn't shown yet.
  bool paint_some(const Ground& ground, const Rect& view);
  void draw(Canvas& canvas, const Ground& ground, const Rect& view) const;

 private:
  using Owned = std::unique_ptr<Picture>;
  // Tiles of a chunk; the last of each row and column is excluded.
  struct Part {
    int left = 0, top = 0, right = CHUNK_TILES, bottom = CHUNK_TILES;
    bool holds(const Part& o) const;
  };
  struct Piece {
    Tile chunk;
    Owned shown, last;  // `last` lies below while the biome changes
    int biome;          // of `shown`
    float since;        // how far the change was when `shown` was ready
    Part painted;       // after a jump of the camera, at first only the visible part
  };
  struct Work {
    Tile chunk;
    int biome = -1;
    int tile = 0;   // the next one; 0 when nothing is under way
    Pixels pixels;  // allocated row by row, because touching new memory takes time too
  };

  Piece* find(Tile chunk);
  void forget_far(const Rect& view);
  void paint_part(const Ground& ground, Tile chunk, const Part& part);
  void start(const Ground& ground, Tile chunk);
  void paint_tiles(const Ground& ground, int count);
  void finish(const Ground& ground);
  void show(const Ground& ground, Piece fresh);
  static Part part_in(Tile chunk, const Rect& view);
  Owned take_spare();
  void recycle(Owned& picture);

  std::vector<Piece> pieces_;
  Work work_;
  std::vector<Owned> spare_;  // for reuse
};

Rect rect_of_chunk(Tile chunk);
