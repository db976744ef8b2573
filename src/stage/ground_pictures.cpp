#include "stage/ground_pictures.h"

#include <utility>

#include "stage/ground_painter.h"
#include "stage/tiles.h"

namespace {

// Rows of tiles in a frame. When the land changes, all that is seen waits for its new look.
constexpr int ROWS_AHEAD = 2, ROWS_CHANGED = 4;
constexpr float AHEAD = 384;               // world pixels beyond the view
constexpr float KEPT = AHEAD + CHUNK / 2;  // so that nobody who turns back waits
constexpr int FARTHEST = 3;                // chunks from the middle, however wide the window
constexpr int SIDE = CHUNK_TILES * TILE_PIXELS;

// Calls for every chunk that meets the rectangle, as far as pictures are made.
template <class Do>
void each_chunk(const Rect& r, Do act) {
  Tile middle = chunk_of(r.centre()), from = chunk_of(r.at());
  Tile to = chunk_of(Vec2{r.right(), r.bottom()});
  for (int y = std::max(from.y, middle.y - FARTHEST); y <= std::min(to.y, middle.y + FARTHEST); ++y)
    for (int x = std::max(from.x, middle.x - FARTHEST); x <= std::min(to.x, middle.x + FARTHEST);
         ++x)
      act(Tile{x, y});
}

}  // namespace

Rect rect_of_chunk(Tile chunk) {
  return {float(chunk.x) * CHUNK, float(chunk.y) * CHUNK, CHUNK, CHUNK};
}

bool GroundPictures::prepare(const Ground& ground, const Rect& view) {
  forget_far(view);
  // Nobody ever sees a hole: what is late is painted now.
  each_chunk(view, [&](Tile chunk) {
    if (!find(chunk)) complete(ground, chunk);
  });
  bool busy = paint_some(ground, view);
  if (ground.fade() < 1) return busy;
  for (Piece& piece : pieces_)
    if (piece.biome == ground.biome()) recycle(piece.last);
  return busy;
}

void GroundPictures::draw(Canvas& canvas, const Ground& ground, const Rect& view) const {
  for (const Piece& piece : pieces_) {
    Rect whole = rect_of_chunk(piece.chunk);
    if (!whole.meets(view)) continue;
    whole = canvas.snap(whole);  // neighbours meet without a seam
    float strength = 1;
    if (piece.last && piece.biome == ground.biome()) {
      canvas.picture(*piece.last, whole);
      strength = smooth(std::clamp((ground.fade() - piece.since) / (1 - piece.since), 0.f, 1.f));
    }
    Look look;
    look.tint.a = strength;
    canvas.picture(*piece.shown, whole, look);
  }
}

GroundPictures::Piece* GroundPictures::find(Tile chunk) {
  for (Piece& piece : pieces_)
    if (piece.chunk == chunk) return &piece;
  return nullptr;
}

void GroundPictures::forget_far(const Rect& view) {
  Rect kept = view.grown(KEPT);
  std::erase_if(pieces_, [&](Piece& piece) {
    if (rect_of_chunk(piece.chunk).meets(kept)) return false;
    recycle(piece.shown);
    recycle(piece.last);
    return true;
  });
}

void GroundPictures::complete(const Ground& ground, Tile chunk) {
  if (work_.row == 0 || !(work_.chunk == chunk) || work_.biome != ground.biome())
    start(ground, chunk);
  paint_rows(ground, CHUNK_TILES);
}

bool GroundPictures::paint_some(const Ground& ground, const Rect& view) {
  Rect wanted = view.grown(AHEAD);
  bool useful =
      work_.row > 0 && work_.biome == ground.biome() && rect_of_chunk(work_.chunk).meets(wanted);
  if (!useful) {
    float nearest = 1e9f;
    Tile next;
    each_chunk(wanted, [&](Tile chunk) {
      const Piece* piece = find(chunk);
      if (piece && piece->biome == ground.biome()) return;
      float far = distance(rect_of_chunk(chunk).centre(), wanted.centre());
      if (piece) far += 1e6f;  // it has at least its old colours
      if (far >= nearest) return;
      nearest = far;
      next = chunk;
    });
    if (nearest == 1e9f) return false;
    start(ground, next);
  }
  paint_rows(ground, ground.fade() < 1 ? ROWS_CHANGED : ROWS_AHEAD);
  return true;
}

void GroundPictures::start(const Ground& ground, Tile chunk) {
  recycle(work_.picture);
  work_.chunk = chunk;
  work_.biome = ground.biome();
  work_.row = 0;
  work_.fresh.data.clear();
  if (spare_.empty()) {
    work_.fresh.data.reserve(size_t(SIDE) * SIDE);
  } else {
    work_.picture = std::move(spare_.back());
    spare_.pop_back();
  }
}

void GroundPictures::paint_rows(const Ground& ground, int count) {
  if (row_.empty()) row_ = Pixels(SIDE, TILE_PIXELS);
  for (; count > 0 && work_.row < CHUNK_TILES; --count, ++work_.row) {
    for (int i = 0; i < CHUNK_TILES; ++i) {
      Tile tile{work_.chunk.x * CHUNK_TILES + i, work_.chunk.y * CHUNK_TILES + work_.row};
      paint_tile(row_, i * TILE_PIXELS, 0, ground, tile);
    }
    if (work_.picture) {
      work_.picture->put(0, work_.row * TILE_PIXELS, row_);
    } else {
      work_.fresh.data.insert(work_.fresh.data.end(), row_.data.begin(), row_.data.end());
    }
  }
  if (work_.row < CHUNK_TILES) return;
  finish(ground);
  work_.row = 0;
}

void GroundPictures::finish(const Ground& ground) {
  if (!work_.picture) {
    work_.fresh.w = work_.fresh.h = SIDE;
    work_.picture = std::make_unique<Picture>(std::exchange(work_.fresh, {}));
  }
  Piece* piece = find(work_.chunk);
  if (!piece) {
    pieces_.push_back({work_.chunk, std::move(work_.picture), nullptr, work_.biome, 0});
    return;
  }
  recycle(piece->last);
  piece->last = std::move(piece->shown);
  piece->shown = std::move(work_.picture);
  piece->biome = work_.biome;
  piece->since = std::min(ground.fade(), 0.9f);
}

void GroundPictures::recycle(Owned& picture) {
  if (picture) spare_.push_back(std::move(picture));
}
