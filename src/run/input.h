#pragma once

// Who in a run is asked for an event, one after the other, and what keys and buttons do.

#include "engine/event.h"

struct Run;

bool take_event(Run& run, const Event& event);  // true: nobody else sees it
