#pragma once

// Level-up offers: a new move, a better one, an evolution, or a stat boost.

struct Run;

bool offer_level(Run& run);
