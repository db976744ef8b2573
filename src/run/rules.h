#pragma once

// Balance numbers. The earlier revisions of the game bring others.
struct Rules {
  float cooldown = 0.9f;             // factor on the cooldown of every move
  bool easy_first_levels = true;     // they need less experience
  float strong_on_player = 1.3f;     // a hit of a type that beats the player's …
  float strongest_on_player = 1.6f;  // … and both of them
};
inline constexpr Rules PRESENT_RULES;
