#pragma once

// The numbers in which the earlier revisions of the game differ from this one. All other rules are
// the same in each of them.
struct Rules {
  float cooldown = 0.9f;             // of every move
  bool easy_first_levels = true;     // they need less experience
  float strong_on_player = 1.3f;     // a hit of a type that beats the player's …
  float strongest_on_player = 1.6f;  // … and both of them
};
inline constexpr Rules present_rules;
