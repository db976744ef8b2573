#pragma once

// Body parts: ears, horns, crests, backs, tails, collars, wings. Each kind is a row of simple
// pieces. A new row is a new kind, which all body plans can use.

#include <string>
#include <vector>

#include "creatures/figure.h"

// Written in the words of pieces.h, which tells how they are measured.
struct Piece {
  enum Kind : uint8_t { CARD, BALL, STONE, STROKE, FEELER, EYEBALL } kind = CARD;
  Vec3 at;
  float side = 0, back = 0;
  Vec3 size;              // cards: half width, -, length; balls and stones: half sizes
  uint8_t colour = NONE;  // a role; NONE is the part's own colour
  Outline outline;
  std::span<const Plane> planes;
  std::vector<Knot> knots;
  float spin = 0;  // degrees about its own length: 90 shows its flat side in profile
  uint8_t inner_colour = NONE;
  float inner = 0;
  Matter matter = FUR;
  uint8_t darker = 0;  // tones, for what lies under its neighbour
};

// What is known of a kind beside its pieces: each wear asks something else. A colour counts when
// the row names none; `place` is degrees from the top of the skull to the side.
struct EarWay {
  float place = 0;
  bool broad = false;  // they lie on the head in profile
};
struct HornWay {
  float place = 0;
  int count = 1;  // one or a pair
  uint8_t colour = ACCENT;
  bool snout = false;  // they grow on it
};
struct CrestWay {
  uint8_t colour = ACCENT;
  bool behind = false;  // it stands behind the head
  bool open = false;    // it turns to the viewer, as a flower to the sun
};
struct BackWay {
  int count = 1;      // how often the pieces come
  bool fits = false;  // sizes are shares of the trunk's, not pixels
  uint8_t colour = ACCENT;
  bool stands = false;  // one thing that stays upright however the body leans
  bool hides = false;   // so high that it hides the head from behind
  bool open = false;    // it turns to the viewer
  bool shines = false;  // a glow around the creature, from all sides
};
struct TailWay {
  uint8_t colour = ACCENT;
  bool upright = false;  // it stands, from whichever side it is seen
  bool flush = false;    // no line parts it from the body
};
struct CollarWay {
  int count = 1;  // how often the pieces come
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

std::vector<Named<int>> part_words(Wear wear);  // its kinds' names, and their rows

// Draws all parts of the look, attached to trunk and skull.
void dress(Figure& figure);
// Only ears, horns and crest, for one head of several.
void dress_head(Figure& figure);

// Parts by stage: a cub's horns are small.
float part_scale(const Look& look);
void grow(Figure& figure, const Frame& root, const std::vector<Piece>& pieces, float size,
          const Stuff& stuff);
// True if something on its back is so high that it hides the head from behind.
bool carries_much(const Look& look);
// Eyes that sit on stalks are not printed on the face.
bool has_stalks(const Look& look);
