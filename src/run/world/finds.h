#pragma once

// What happens when somebody comes to a find on the way: chests open, springs heal, altars lend a
// power or call a legend, traps go off.

#include "stage/prop.h"

struct Run;

// Lent by an altar.
struct AltarPower {
  Power kind = Power::fury;
  float left = 0;  // seconds
};
bool has_power(const Run& run, Power power);
void update_power(Run& run, float dt);

void update_finds(Run& run, float dt);
