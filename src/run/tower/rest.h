#pragma once

// Between two floors of the tower the player rests, and may seal a pact.

struct Run;

bool offer_rest(Run& run);
bool offer_pact(Run& run);
