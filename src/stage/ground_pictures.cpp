/*
 * Keeps a painted picture for each chunk around the view and draws them as the ground. prepare()
 * first paints visible gaps at once, then paint_some() carries on with one chunk in work_, a few
 * tiles per call, and show() swaps the finished picture in. A replaced picture stays beneath the
 * new one until the biome's fade ends. Pictures that are no longer needed go to spare_ and are
 * taken from there again. Pointers from find() hold only until pieces_ changes, so they are looked
 * up anew after forget_far() or show().
 */
#include "stage/ground_pictures.h"

#include <cmath>

#include "stage/ground_painter.h"
#include "stage/tiles.h"

namespace {

// Tiles painted per frame: whole rows in few frames are better for the cache than parts in many.
// More are painted during a change of biome, or while a part of the view is missing.
constexpr int TILES_PER_FRAME = CHUNK_TILES, AWAITED_TILES_PER_FRAME = 32;
constexpr int CHUNK_TILE_COUNT = CHUNK_TILES * CHUNK_TILES;
// Margin around such a part, large enough until everything is painted.
constexpr float FIRST_MARGIN = 2 * TILE;
constexpr float PAINTED_MARGIN = 288;                      // world pixels beyond the view
// Must not be less than PAINTED_MARGIN, or a chunk could be painted ahead, forgotten and painted
// again.
constexpr float KEPT_MARGIN = PAINTED_MARGIN + CHUNK / 2;  // for when the player turns back
constexpr int MAX_CHUNK_DISTANCE = 3;  // from the middle, however wide the window
constexpr int CHUNK_PIXELS = CHUNK_TILES * TILE_PIXELS;

// Calls for every chunk that overlaps the rectangle, within the maximum distance.
template <class Do>
void each_chunk(const Rect& r, Do act) {
  // Counting from the middle chunk limits the calls to 7 by 7 chunks, even for a huge rectangle.
  Tile middle = chunk_of(r.centre()), from = chunk_of(r.at());
  Tile to = chunk_of(Vec2{r.right(), r.bottom()});
  for (int y = std::max(from.y, middle.y - MAX_CHUNK_DISTANCE);
       y <= std::min(to.y, middle.y + MAX_CHUNK_DISTANCE); ++y)
    for (int x = std::max(from.x, middle.x - MAX_CHUNK_DISTANCE);
         x <= std::min(to.x, middle.x + MAX_CHUNK_DISTANCE); ++x)
      act(Tile{x, y});
}

}  // namespace

Rect rect_of_chunk(Tile chunk) {
  return {float(chunk.x) * CHUNK, float(chunk.y) * CHUNK, CHUNK, CHUNK};
}

// A default Part spans the whole chunk, so holds({}) asks whether everything is painted.
bool GroundPictures::Part::holds(const Part& o) const {
  return left <= o.left && top <= o.top && right >= o.right && bottom >= o.bottom;
}

GroundPictures::Part GroundPictures::part_in(Tile chunk, const Rect& view) {
  auto tile = [](float at) { return std::clamp(int(std::floor(at / TILE)), 0, CHUNK_TILES); };
  Rect inside = view.moved(Vec2{} - rect_of_chunk(chunk).at());
  return {tile(inside.x), tile(inside.y), tile(inside.right() + TILE),
          tile(inside.bottom() + TILE)};
}

bool GroundPictures::prepare(const Ground& ground, const Rect& view) {
  // Paints missing visible parts at once, so that there are never holes.
  each_chunk(view, [&](Tile chunk) {
    const Piece* piece = find(chunk);
    if (piece && piece->painted.holds(part_in(chunk, view))) return;
    // Comes before painting so that pictures of distant chunks can be reused. It may move the
    // pieces, so `piece` must not be used after it.
    forget_far(view);
    paint_part(ground, chunk, part_in(chunk, view.grown(FIRST_MARGIN)));
  });
  bool busy = paint_some(ground, view);
  // Old pictures are still drawn beneath until the fade is complete. After that, those under
  // pieces of the current biome can go.
  if (ground.fade() < 1) return busy;
  for (Piece& piece : pieces_)
    if (piece.biome == ground.biome()) recycle(piece.last);
  return busy;
}

void GroundPictures::draw(Canvas& canvas, const Ground& ground, const Rect& view) const {
  for (const Piece& piece : pieces_) {
    Rect whole = rect_of_chunk(piece.chunk);
    if (!whole.meets(view)) continue;
    whole = canvas.snap(whole);  // avoids seams between neighbours
    float strength = 1;
    // A piece that still has its old biome is drawn at full strength, without a fade, until its
    // new picture is ready.
    if (piece.last && piece.biome == ground.biome()) {
      canvas.picture(*piece.last, whole);
      // The fade starts at 0 when the new picture appears, however late that is. With since at 0.4
      // and fade() at 0.7, half of the remaining way is done.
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
  Rect kept = view.grown(KEPT_MARGIN);
  // The pictures are moved to spare_ before the piece is erased, which would otherwise free them.
  std::erase_if(pieces_, [&](Piece& piece) {
    if (rect_of_chunk(piece.chunk).meets(kept)) return false;
    recycle(piece.shown);
    recycle(piece.last);
    return true;
  });
}

// Paints the part in one go, without the limit on tiles per frame, because it is about to be seen.
void GroundPictures::paint_part(const Ground& ground, Tile chunk, const Part& part) {
  Pixels seen((part.right - part.left) * TILE_PIXELS, (part.bottom - part.top) * TILE_PIXELS);
  for (int y = part.top; y < part.bottom; ++y)
    for (int x = part.left; x < part.right; ++x)
      paint_tile(seen, (x - part.left) * TILE_PIXELS, (y - part.top) * TILE_PIXELS, ground,
                 {chunk.x * CHUNK_TILES + x, chunk.y * CHUNK_TILES + y});
  // A spare picture may still show another place outside the part. The part stored with the piece
  // tells which tiles are valid.
  Owned picture = take_spare();
  if (!picture) picture = std::make_unique<Picture>(Pixels(CHUNK_PIXELS, CHUNK_PIXELS));
  picture->put(part.left * TILE_PIXELS, part.top * TILE_PIXELS, seen);
  show(ground, {chunk, std::move(picture), nullptr, ground.biome(), 0, part});
}

bool GroundPictures::paint_some(const Ground& ground, const Rect& view) {
  Rect wanted = view.grown(PAINTED_MARGIN);
  // Work under way is dropped when the biome has changed or the chunk has moved out of reach. A
  // tile of 0 means that there is none.
  bool useful =
      work_.tile > 0 && work_.biome == ground.biome() && rect_of_chunk(work_.chunk).meets(wanted);
  if (!useful) {
    float nearest = 1e9f;
    Tile next;
    each_chunk(wanted, [&](Tile chunk) {
      const Piece* piece = find(chunk);
      bool whole = piece && piece->painted.holds({});
      if (whole && piece->biome == ground.biome()) return;
      // The nearest chunk wins, within three ranks set by the large offsets. At a distance of 500,
      // a partly painted chunk scores -999500, a missing one 500 and one in old colours 1000500.
      float far = distance(rect_of_chunk(chunk).centre(), wanted.centre());
      if (whole) far += 1e6f;            // can wait: it still has its old colours
      if (piece && !whole) far -= 1e6f;  // urgent: it ends close to the view
      if (far >= nearest) return;
      nearest = far;
      next = chunk;
    });
    // The start value is still there, so each chunk in reach is whole and in the current biome.
    if (nearest == 1e9f) return false;
    forget_far(view);
    start(ground, next);
  }
  const Piece* piece = find(work_.chunk);
  bool awaited = ground.fade() < 1 || (piece && !piece->painted.holds({}));
  paint_tiles(ground, awaited ? AWAITED_TILES_PER_FRAME : TILES_PER_FRAME);
  return true;
}

void GroundPictures::start(const Ground& ground, Tile chunk) {
  work_.chunk = chunk;
  work_.biome = ground.biome();
  work_.tile = 0;
  // The size is set to the full chunk while the data is still empty. Reserving all of it lets
  // paint_tiles() extend the data without moving it.
  work_.pixels.w = work_.pixels.h = CHUNK_PIXELS;
  work_.pixels.data.clear();
  work_.pixels.data.reserve(size_t(CHUNK_PIXELS) * CHUNK_PIXELS);
}

void GroundPictures::paint_tiles(const Ground& ground, int count) {
  for (; count > 0 && work_.tile < CHUNK_TILE_COUNT; --count, ++work_.tile) {
    int x = work_.tile % CHUNK_TILES, y = work_.tile / CHUNK_TILES;
    // The first tile of a row adds the memory for that whole row of tiles, so tiles must be
    // painted in order.
    if (x == 0) work_.pixels.data.resize(size_t(CHUNK_PIXELS) * size_t((y + 1) * TILE_PIXELS));
    paint_tile(work_.pixels, x * TILE_PIXELS, y * TILE_PIXELS, ground,
               {work_.chunk.x * CHUNK_TILES + x, work_.chunk.y * CHUNK_TILES + y});
  }
  if (work_.tile == CHUNK_TILE_COUNT) finish(ground);
}

void GroundPictures::finish(const Ground& ground) {
  Owned picture = take_spare();
  if (!picture) picture = std::make_unique<Picture>();
  // The picture hands back its old pixels, and start() reuses their memory for the next chunk.
  work_.pixels = picture->replace(std::move(work_.pixels));
  work_.tile = 0;
  show(ground, {work_.chunk, std::move(picture), nullptr, work_.biome, 0, {}});
}

// Takes over the fresh piece. If the chunk had one already, its picture becomes the lower one of
// the fade, and the lower one from before is recycled.
void GroundPictures::show(const Ground& ground, Piece fresh) {
  Piece* piece = find(fresh.chunk);
  if (!piece) {
    pieces_.push_back(std::move(fresh));
    return;
  }
  recycle(piece->last);
  fresh.last = std::move(piece->shown);
  // Stays below 1 because draw() divides by 1 - since.
  fresh.since = std::min(ground.fade(), 0.9f);
  *piece = std::move(fresh);
}

GroundPictures::Owned GroundPictures::take_spare() {
  if (spare_.empty()) return nullptr;
  Owned picture = std::move(spare_.back());
  spare_.pop_back();
  return picture;
}

// Leaves the pointer null, which draw() takes as no lower picture. Null is ignored.
void GroundPictures::recycle(Owned& picture) {
  if (picture) spare_.push_back(std::move(picture));
}
