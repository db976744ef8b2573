#pragma once

// What a new level brings: a new move, a better one, its evolution, or more strength.

struct Run;

bool offer_level(Run& run);
