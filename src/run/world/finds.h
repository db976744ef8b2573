#pragma once

// Interactive props: chests open, springs heal, altars give a power or call a legendary creature,
// traps trigger.

#include "stage/prop.h"

struct Run;

// A temporary power from an altar.
struct AltarPower {
  Power kind = Power::fury;
  float left = 0;  // seconds; the clock stands still during a visit
};
void grant_power(Run& run, Power power, float seconds);  // replaces the one before
bool has_power(const Run& run, Power power);
void update_power(Run& run, float dt);

void update_finds(Run& run, float dt);
