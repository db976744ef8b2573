#pragma once

// Reduces effects when the frame rate drops: for a moment, and with automatic quality for the rest
// of the run.

struct Run;

struct EffectLoad {
  float frame = 1 / 60.f;  // recent average duration of a frame in seconds
  float slow_t = 0;        // seconds for which frames have been too slow
  float lasting = 1;       // share of effects for the rest of the run, with automatic quality
  float momentary = 1;     // share of effects while frames are slow
};

void watch_frame_rate(Run& run, float dt);  // `dt` in real time, not in slow motion
float shown_effects(const Run& run);        // a share, including the settings
int most_effects(const Run& run);           // shown at once, by the settings
void thin_effects(Run& run);                // applies both to the particles
