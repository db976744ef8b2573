#pragma once

// Active pacts of the tower. They last until the climb ends; outside the tower there are none.

#include "content/pacts.h"

struct Run;

float pact_factor(const Run& run, float PactEffects::*factor);  // the product of all active pacts
double healing_share(const Run& run, double share);  // that a berry, a move or a rest really heals
float pact_sum(const Run& run, float PactEffects::*amount);
float reap_factor(const Run& run);  // on all damage, from defeated enemies

bool has_pact(const Run& run, Pact pact);
int risks_taken(const Run& run);  // pacts that cost something
void seal(Run& run, Pact pact);
