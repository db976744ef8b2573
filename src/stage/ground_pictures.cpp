#include "stage/ground_pictures.h"

#include <utility>

#include "engine/random.h"

namespace {

constexpr int ROWS_A_FRAME = 4;            // of tiles
constexpr float AHEAD = 384;               // world pixels beyond the view
constexpr float KEPT = AHEAD + CHUNK / 2;  // so that nobody who turns back waits
constexpr int FARTHEST = 3;                // chunks from the middle, however wide the window
constexpr int SIDE = CHUNK_TILES * TILE_PIXELS;

int variant_of(Tile tile, int count, int salt) {
  return int(count * hash_unit(tile.x, tile.y, salt));
}

template <class Same>
int sides_of(Tile t, Same same) {
  auto side = [&](int dx, int dy, int flag) { return same(Tile{t.x + dx, t.y + dy}) ? flag : 0; };
  return side(0, -1, N) | side(0, 1, S) | side(-1, 0, W) | side(1, 0, E) | side(-1, -1, NW) |
         side(1, -1, NE) | side(-1, 1, SW) | side(1, 1, SE);
}

// Of the whole tile set, one for this place.
int floor_number(Tile t) {
  double chance = hash_unit(t.x, t.y, 14);
  if (chance < 0.14) return TileSet::PLAIN + variant_of(t, TileSet::SPROUTS, 15);
  if (chance < 0.2) return TileSet::PLAIN + TileSet::SPROUTS + variant_of(t, TileSet::FLOWERS, 17);
  if (chance < 0.25)
    return TileSet::PLAIN + TileSet::SPROUTS + TileSet::FLOWERS +
           variant_of(t, TileSet::PEBBLES, 18);
  return variant_of(t, TileSet::PLAIN, 16);
}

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

void GroundPictures::prepare(const Ground& ground, const Rect& view) {
  if (tiles_biome_ != ground.biome()) {
    tiles_ = std::make_unique<TileSet>(ground.look());
    tiles_biome_ = ground.biome();
  }
  forget_far(view);
  // Nobody ever sees a hole: what is late is painted now.
  each_chunk(view, [&](Tile chunk) {
    if (!find(chunk)) complete(ground, chunk);
  });
  work_on(ground, view.grown(AHEAD));
  if (ground.fade() < 1) return;
  for (Piece& piece : pieces_)
    if (piece.biome == ground.biome()) recycle(piece.last);
}

void GroundPictures::draw(Canvas& canvas, const Ground& ground, const Rect& view) const {
  for (const Piece& piece : pieces_) {
    Rect whole = rect_of_chunk(piece.chunk);
    if (!whole.meets(view)) continue;
    whole = canvas.snap(whole);  // neighbours meet without a seam
    float strength = 1;
    if (piece.last && piece.biome == ground.biome()) {
      canvas.picture(*piece.last, whole);
      float part = std::clamp((ground.fade() - piece.since) / (1 - piece.since), 0.f, 1.f);
      strength = part * part * (3 - 2 * part);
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

void GroundPictures::work_on(const Ground& ground, const Rect& wanted) {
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
    if (nearest == 1e9f) return;
    start(ground, next);
  }
  paint_rows(ground, ROWS_A_FRAME);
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
      row_.put(i * TILE_PIXELS, 0, tile_picture(ground, tile));
      if (ground.is_floor(tile) && ground.terrain({tile.x, tile.y - 1}) == Terrain::wall)
        paint_shadow(row_, i * TILE_PIXELS, 0, tiles_->colours());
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

// Each quarter has the tone of its place.
const Pixels& GroundPictures::floor_picture(const Ground& ground, Tile tile) {
  if (floor_.empty()) floor_ = Pixels(TILE_PIXELS, TILE_PIXELS);
  int number = floor_number(tile);
  for (int top : {0, 1})
    for (int left : {0, 1}) {
      double tone = floor_tone(tile.x * 2 + left, tile.y * 2 + top, ground.seed());
      const Pixels& from = tiles_->floor(number, int(tone * (TileSet::TONES - 0.001)));
      for (int y = top * BLOCK_PIXELS; y < (top + 1) * BLOCK_PIXELS; ++y)
        std::copy_n(&from.at(left * BLOCK_PIXELS, y), BLOCK_PIXELS,
                    &floor_.at(left * BLOCK_PIXELS, y));
    }
  wear_off(ground, tile);
  return floor_;
}

// The rim of worn earth runs freely across the tiles. Wear is known at every fourth pixel.
void GroundPictures::wear_off(const Ground& ground, Tile tile) {
  constexpr int STEP = 4, KNOWN = TILE_PIXELS / STEP + 1;
  constexpr double A_PIXEL = 0.01;  // of wear, about
  constexpr double A_TILE = 0.25;   // at most, from its middle to a corner
  if (ground.wear(tile.x, tile.y) < Ground::WORN - A_TILE) return;

  float known[KNOWN][KNOWN];
  for (int y = 0; y < KNOWN; ++y)
    for (int x = 0; x < KNOWN; ++x) {
      double wear = ground.wear(tile.x - 0.5 + x / 4.0, tile.y - 0.5 + y / 4.0);
      known[y][x] = float((wear - Ground::WORN) / A_PIXEL);
    }
  Depths depths;
  for (int y = 0; y < TILE_PIXELS; ++y)
    for (int x = 0; x < TILE_PIXELS; ++x) {
      int i = x / STEP, j = y / STEP;
      float right = (float(x % STEP) + 0.5f) / STEP, down = (float(y % STEP) + 0.5f) / STEP;
      depths[size_t(y * TILE_PIXELS + x)] =
          mix(mix(known[j][i], known[j][i + 1], right),
              mix(known[j + 1][i], known[j + 1][i + 1], right), down);
    }
  paint_dirt({floor_, 0, 0, tile.x * TILE_PIXELS, tile.y * TILE_PIXELS}, tiles_->colours(), depths);
  auto chance = [&](int salt) { return hash_unit(tile.x, tile.y, salt); };
  if (depths[depths.size() / 2] > 5 && chance(38) < 0.35)
    paint_detail(floor_, 4 + int(8 * chance(39)), 5 + int(7 * chance(40)), Detail::pebble,
                 tiles_->colours());
}

const Pixels& GroundPictures::tile_picture(const Ground& ground, Tile tile) {
  Terrain terrain = ground.terrain(tile);
  if (terrain == Terrain::floor) return floor_picture(ground, tile);
  int sides = sides_of(tile, [&](Tile t) { return ground.terrain(t) == terrain; });
  if (terrain == Terrain::liquid) return tiles_->liquid(sides, variant_of(tile, 2, 32));
  return tiles_->wall(sides & (N | S | W | E), variant_of(tile, 3, 21));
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
