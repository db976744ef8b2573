#pragma once

// Measures how well creatures are visible in a crowd.

struct Run;

constexpr int CROWD = 10;  // minimum number of creatures on the screen for a measurement

// The average share of each enemy that is hidden by others; negative without a crowd.
float hidden_share(const Run& run);
