#pragma once

// The button that switches to the next creature of the team.

#include "engine/canvas.h"

struct Run;

bool shows_team_button(const Run& run);
void press_team_button(Run& run);
void draw_team_button(Canvas& canvas, const Run& run, Vec2 middle);
