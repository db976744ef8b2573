#pragma once

// The pacts that the player has sealed in this climb. They hold until its end. Outside the tower
// there are none.

#include "content/pacts.h"

struct Run;

float pact_times(const Run& run, float PactEffects::*factor);  // all of them together
float pact_plus(const Run& run, float PactEffects::*amount);
float reaped(const Run& run);  // factor on all damage, from those who fell

bool has_pact(const Run& run, Pact pact);
int risks_taken(const Run& run);  // pacts that cost something
void seal(Run& run, Pact pact);
