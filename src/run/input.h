#pragma once

// Input of a run: which of its parts gets an event first, and what keys and buttons do.

#include "engine/event.h"

struct Run;

bool take_event(Run& run, const Event& event);  // true if it was handled
