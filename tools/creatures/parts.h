#pragma once

// What creatures wear: ears, horns, crests, backs, tails, collars, wings. Every kind is a row of
// simple pieces; a new row is a new kind, and every plan can wear it at once.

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

struct PartKind {
  struct Way {
    float place = 0;          // ears, horns: degrees from the top of the skull to the side
    bool broad = false;       // ears: lie on the head in profile
    int count = 1;            // horns: one or a pair; backs, collars: how often the pieces come
    bool fits = false;        // backs: sizes are shares of the trunk's, not pixels
    uint8_t colour = ACCENT;  // when the row names none
    bool snout = false;       // horns: grow on the snout
    bool behind = false;      // crests: stand behind the head
    bool stands = false;      // backs: one thing that stays upright however the body leans
    bool hides = false;       // backs: so high that they hide the head from behind
    bool open = false;        // crests, backs: turn to the viewer, as a flower to the sun
    bool shines = false;      // backs: light around who wears it, from whichever side
    bool upright = false;     // tails: stand, from whichever side they are seen
    bool flush = false;       // tails: no line parts them from the body
  };
  const char* name;
  Way way;
  std::vector<Piece> pieces;
};
extern const std::vector<PartKind> EAR_KINDS, HORN_KINDS, CREST_KINDS, BACK_KINDS, TAIL_KINDS,
    COLLAR_KINDS, WING_KINDS;

const std::vector<PartKind>& part_kinds(Wear wear);
std::vector<std::string> part_names(Wear wear);

// Puts on everything that the look names, where trunk and skull are.
void dress(Figure& figure);
// Only ears, horns and crest, for one head of several.
void dress_head(Figure& figure);

// Parts by stage: a cub's horns are small.
float part_scale(const Look& look);
void grow(Figure& figure, const Frame& root, const std::vector<Piece>& pieces, float size,
          const Stuff& stuff);
// Something on its back is so high that nobody sees the head from behind.
bool carries_much(const Look& look);
// Eyes that sit on stalks are not printed on the face.
bool has_stalks(const Look& look);
