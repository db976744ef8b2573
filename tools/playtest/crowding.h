#pragma once

// Measures how well creatures are visible in a crowd.

struct Run;

constexpr int MIN_CROWD = 10;  // creatures on the screen that a measurement needs

// The average share of each enemy that is hidden by others; negative without a crowd.
float hidden_share(const Run& run);
