#pragma once

// The day-night cycle. It tints the world, and some species are more frequent at night, others by
// day.

#include "engine/canvas.h"

struct Run;
struct Species;

enum class DayPhase : uint8_t { day, dusk, night, dawn };

constexpr float MORNING = 8;  // o'clock

struct DayNight {
  float start_hour = MORNING;
  DayPhase seen = DayPhase::day, announced = DayPhase::day;
};

void set_hour(Run& run, float hour);  // sets the time of day
void update_day_night(Run& run);
DayPhase day_phase(const Run& run);
// Factor on the frequency of a species at this hour.
float at_this_hour(const Run& run, const Species& species);

// The factor by which the light of the hour changes the colours of the ground.
Colour tint_of_ground(const Run& run, Vec2 at);
void draw_light(Canvas& canvas, const Run& run, const Rect& seen);
