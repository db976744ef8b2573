#pragma once

// What the player's profile and trainer card tell, and what is chosen there. Titles are those of
// earned achievements, and a type's medal is had with its super move: `crest_unlocked`.

#include <string_view>
#include <vector>

#include "content/types.h"

int type_medals();  // of 18

struct OwnedType {
  Type type;
  int count;  // creatures with two types count for both
};
std::vector<OwnedType> owned_types();  // the most frequent first
// As chosen; else the most frequent one, else that of the partner.
Type favourite_type();
void change_favourite_type(int steps);  // forwards or back, round the circle

void set_nick(std::string_view nick);
void set_favourite(int slot, int species);  // 0 to 2; species 0: none
void change_partner(int steps);             // among those that are owned, by number
