#pragma once

// Body parts: ears, horns, crests, backs, tails, collars and wings. Each kind of part is a row of
// simple pieces in one of the files kinds_. A new row is a new kind, which all body plans can use.

#include <string>
#include <vector>

#include "creatures/figure.h"

// One simple shape of a part. pieces.h has a short function for each sort and explains the units.
struct Piece {
  enum Kind : uint8_t { CARD, BALL, STONE, STROKE, FEELER, EYEBALL } kind = CARD;
  Vec3 at;
  float side = 0, back = 0;
  Vec3 size;              // of a card: half width, unused, length; of others: half sizes
  uint8_t colour = NONE;  // a role; NONE: the colour of the whole part
  Outline outline;
  std::span<const Plane> planes;
  std::vector<Knot> knots;
  float spin = 0;  // degrees about its own length: 90 shows its flat side in profile
  uint8_t inner_colour = NONE;
  float inner = 0;
  Matter matter = FUR;
  uint8_t darker = 0;  // by how many tones, for pieces under others
};

// What else a kind of part can say, which depends on where it is worn. `colour` is used when the
// creature's row names none. `place` is the angle from the top of the skull to the side, in
// degrees.
struct EarWay {
  float place = 0;
  bool broad = false;  // so broad that they lie on the head in profile
};
struct HornWay {
  float place = 0;
  int count = 1;  // 2: a pair
  uint8_t colour = ACCENT;
  bool snout = false;  // attached to the snout instead of the skull
};
struct CrestWay {
  uint8_t colour = ACCENT;
  bool behind = false;  // attached further back on the head
  bool open = false;    // turns towards the viewer, like a flower
};
struct BackWay {
  int count = 1;      // how often the pieces are repeated along the back
  bool fits = false;  // its sizes are shares of the trunk's size, not pixels
  uint8_t colour = ACCENT;
  bool stands = false;  // stays upright when the body leans
  bool hides = false;   // hides the head when seen from behind
  bool open = false;    // turns towards the viewer
  bool shines = false;  // drawn as a glow around the whole creature
};
struct TailWay {
  uint8_t colour = ACCENT;
  bool upright = false;  // stands upright in all directions
  bool flush = false;    // without a line between it and the body
};
struct CollarWay {
  int count = 1;  // how often the pieces are repeated around the neck
  uint8_t colour = ACCENT;
};
struct WingWay {
  uint8_t colour = ACCENT;
};

template <class Way>
struct PartKind {
  const char* name;
  Way way;
  std::vector<Piece> pieces;
};
extern const std::vector<PartKind<EarWay>> EAR_KINDS;
extern const std::vector<PartKind<HornWay>> HORN_KINDS;
extern const std::vector<PartKind<CrestWay>> CREST_KINDS;
extern const std::vector<PartKind<BackWay>> BACK_KINDS;
extern const std::vector<PartKind<TailWay>> TAIL_KINDS;
extern const std::vector<PartKind<CollarWay>> COLLAR_KINDS;
extern const std::vector<PartKind<WingWay>> WING_KINDS;

std::vector<Named<int>> part_words(Wear wear);  // the names of its kinds and their row numbers

// Draws all parts of the look, attached to trunk and skull.
void dress(Figure& figure);
// Draws only ears, horns and crest: for the other heads of creatures with several.
void dress_head(Figure& figure);

// The size of parts by evolution stage: a young creature has small horns.
float part_scale(const Look& look);
void grow(Figure& figure, const Frame& root, const std::vector<Piece>& pieces, float size,
          const Stuff& stuff);
// True if something on its back is so high that it hides the head from behind.
bool carries_much(const Look& look);
// Eyes that sit on stalks are not printed on the face.
bool has_stalks(const Look& look);
