#pragma once

// Enemy behaviours: each species keeps one way of moving and attacking in every run.

#include <string_view>

struct Species;

enum class Behaviour {
  chase,     // walks straight at the player
  charger,   // aims, then dashes
  ranged,    // stands off and shoots
  tank,      // slow and bulky
  healer,    // heals those around it
  shielder,  // shields those around it
  summoner,  // calls smaller ones
  bomber,    // lights a fuse beside the player
  beamer,    // stands off and fires beams
  zoner,     // stands off and marks the ground that will burst
  fan,       // stands off and shoots in fans
  jumper,    // jumps onto the player
  runner,    // a chaser that heads the player off; made by the run
  thief,     // flees with its loot; made by the thief's encounter
};
constexpr int BEHAVIOUR_COUNT = 14;
std::string_view id_of(Behaviour behaviour);

Behaviour behaviour_of(const Species& species);

constexpr bool is_plain(Behaviour b) {
  return b <= Behaviour::tank;
}
constexpr bool is_support(Behaviour b) {
  return b >= Behaviour::healer && b <= Behaviour::summoner;
}
constexpr bool is_special(Behaviour b) {
  return b >= Behaviour::bomber;
}
constexpr bool keeps_distance(Behaviour b) {
  return b == Behaviour::ranged || b == Behaviour::fan || b == Behaviour::beamer ||
         b == Behaviour::zoner || b == Behaviour::healer || b == Behaviour::summoner;
}
