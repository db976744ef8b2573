#pragma once

// Data of the profile page and the trainer card, and the player's choices there. Titles come from
// earned achievements, type medals from unlocked super moves: `super_move_unlocked`.

#include <string_view>
#include <vector>

#include "content/types.h"

int type_medals();  // of 18

struct OwnedType {
  Type type;
  int count;  // creatures with two types count for both
};
std::vector<OwnedType> owned_types();  // the most frequent first
// The chosen type, or the most frequent one, or that of the selected creature.
Type favourite_type();
void change_favourite_type(int steps);  // forwards or back, wrapping around

constexpr int MAX_NICK_LENGTH = 16;  // letters
void set_nick(std::string_view nick);
void set_card_species(int slot, int species);  // 0 to 2; species 0: none
void change_selected_creature(int steps);  // steps through the owned creatures, sorted by number
