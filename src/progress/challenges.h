#pragma once

// Which ten-minute challenges can be played now, and what they pay: a coin for the capsule machine,
// once for each occurrence.

#include <ctime>
#include <vector>

#include "content/challenges.h"
#include "progress/run_setup.h"

ChallengeInstance permanent(const Challenge& challenge);
// The same for all players on that day or in that week.
std::vector<ChallengeInstance> daily_challenges(int64_t now = std::time(nullptr));   // three
std::vector<ChallengeInstance> weekly_challenges(int64_t now = std::time(nullptr));  // five

bool is_paid(const ChallengeInstance& challenge);
int permanent_challenges_paid();
bool pay(const ChallengeInstance& challenge);  // false if it was paid before
