#pragma once

// Draws the messages of a run: floating texts, the line at the top, titles, alarms and toasts. They
// are sent through run/notices.h.

#include "run/notices.h"
#include "stage/camera.h"

struct HudLayout;

void draw_floaters(Canvas& canvas, const Run& run, const Camera& camera);
void draw_notices(Canvas& canvas, const Run& run);
// The place of the current alarm or toast in the HUD; zero width if there is none.
Rect place_of_notice(const Run& run, const HudLayout& layout);

void draw_celebration(Canvas& canvas, const Headline& headline, float age, float top);
void draw_banner(Canvas& canvas, const Headline& banner, float age, float top);
Rect place_of_banner(const Headline& banner, float wide, float top);  // on a screen so wide
void draw_alarm(Canvas& canvas, const Headline& alarm, float age, const Rect& place);
Rect place_of_alarm(const Headline& alarm, const Rect& place);  // as much of `place` as it needs
