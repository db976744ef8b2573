#pragma once

// What loading a save and doing a deed change in the player's missions. Only for files in
// progress/.

#include <ctime>

#include "content/deed.h"
#include "progress/save.h"

struct DeedDetails;

void forget_old_missions(int64_t now = std::time(nullptr));
void advance_missions(Deed deed, const DeedDetails& details);
void recognise(MissionsBlock& missions);  // links missions loaded from a file to their definitions
