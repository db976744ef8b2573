#pragma once

// What the player holds at the moment. A screen that opens, or is on top again, has missed the
// events that tell.

#include <vector>

#include "engine/event.h"

// The last event of every key and button that is down and of every axis that is pushed.
const std::vector<Event>& held_input();
void note_held_input(const Event& event);  // must see every event, before any screen takes it
