#pragma once

// The parts of a run that are asked for an event, in that order, and what keys and buttons do.

#include "engine/event.h"

struct Run;

bool take_event(Run& run, const Event& event);  // true: nobody else sees it
