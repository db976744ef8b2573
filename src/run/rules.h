#pragma once

// The numbers that another set of rules may have otherwise. All else is the same under each of
// them.
struct Rules {
  float cooldown = 0.9f;             // of every move
  bool easy_first_levels = true;     // they need less experience
  float strong_on_player = 1.3f;     // a hit of a type that beats the player's …
  float strongest_on_player = 1.6f;  // … and both of them
};
inline constexpr Rules PRESENT_RULES;
