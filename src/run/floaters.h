#pragma once

// Floating numbers and short texts in the world, such as damage. The texts must be translated and
// filled in already; they are copied.

#include <string_view>

#include "engine/format.h"
#include "kit/icons.h"

struct Run;

// `at` is the centre of its lower edge in the world. Texts of size `LOUD_TEXT` or more are always
// shown, however many there are.
constexpr int LOUD_TEXT = 24;
void float_text(Run& run, Vec2 at, std::string_view text, Colour colour, int size = 18);
// A word for a status effect. When it hits many creatures in quick succession, only the first one
// shows the word, the others show its icon.
void float_word(Run& run, Vec2 at, std::string_view word, Colour colour, const Icon& sign);
// Shown only if damage numbers are switched on. `sign` is put in front. Overlapping numbers are
// added up, except damage to the player.
void float_number(Run& run, Vec2 at, double number, Colour colour, int size = 18, char sign = 0);

constexpr float FLOATER_SECONDS = 0.7f;

struct Floater {
  Filled text = {};
  const Icon* picture = nullptr;  // in its place
  Vec2 at = {};
  Colour colour = {};
  float size = 0;      // units
  double number = 0;   // that the text shows …
  char sign = 0;       // … with this in front
  bool plain = false;  // without an outline, for slow devices
  float age = 0;
  // Of damage to enemies: 1 while it is among the largest, below 0 once it has made room for
  // others.
  float opacity = 0;

  bool is_damage_to_enemies() const { return number != 0 && !sign; }
};

void update_floaters(Run& run, float dt);
