#pragma once

// Day, dusk, night and dawn go by while the run lasts. They colour the land, and some creatures are
// out more often at night, others by day.

#include "engine/canvas.h"

struct Run;
struct Species;

enum class DayPhase : uint8_t { day, dusk, night, dawn };

constexpr float MORNING = 8;  // o'clock

struct DayNight {
  float began = MORNING;  // the hour at which the run set out
  DayPhase seen = DayPhase::day, announced = DayPhase::day;
};

void set_hour(Run& run, float hour);  // it is so late now
void update_day_night(Run& run);
DayPhase day_phase(const Run& run);
// How much more often than usual this species is about.
float at_this_hour(const Run& run, const Species& species);

void draw_light(Canvas& canvas, const Run& run, const Rect& seen);
