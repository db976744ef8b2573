#pragma once

// How well one still sees who stands in a crowd.

struct Run;

constexpr int CROWD = 10;  // creatures on the screen; fewer seldom hide one another

// The share of the wild creatures on the screen that others hide, on average; negative without a
// crowd.
float hidden_share(const Run& run);
