#pragma once

// The button that brings in the next creature of the team, for thumbs.

#include "engine/canvas.h"
#include "engine/event.h"

struct Run;

bool take_team_button(Run& run, const Event& event);
void draw_team_button(Canvas& canvas, const Run& run);
